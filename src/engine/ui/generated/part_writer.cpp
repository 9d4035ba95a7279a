/*
 * Turns the parts of one reflected class, arranged by panel hints, into a tree of template nodes
 * and the component that refers to them. Write chooses a writer by hint, role and type; the group
 * and list writers call on it or its siblings again for what they hold. A node's path is fixed
 * before its children are written, because they are given it as the place they stand in. These
 * paths go into `placed`, which lets AddItems skip what already stands somewhere and gives
 * Component its references, so Component has to come last. A nested class gets a writer of its
 * own, linked back through `around`.
 */
#include "engine/ui/generated/part_writer.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/log.h"
#include "engine/ui/generated/captions.h"
#include "engine/ui/generated/drawn_widget.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"

namespace engine {

namespace json = boost::json;
using namespace panel_looks;
using Role = FieldNote::Role;

// The members are set in the order of their declaration, so `isDialog` and `isCell` can already
// read `hints`. `type` is a reference and must outlive the writer. `parts` does not change
// afterwards, so pointers into it hold as long as the writer does.
PartWriter::PartWriter(const ComponentType& of, PanelHints given, std::string where, const PartWriter* holder)
    : type(of),
      hints(std::move(given)),
      parts(PartsOf(of)),
      isDialog(hints.Flag("popup", false)),
      isCell(hints.Find("size") && CellOf({.type = &of}).x > 0),
      place(std::move(where)),
      around(holder) {}

// One element is found by its own name, a whole list by the field that its elements share. The
// result is empty for an operation, which is how Write tells the two apart.
PartWriter::PartList PartWriter::Called(const std::string& name) const {
    PartList called;
    for (const auto& part : parts)
        if (part.name == name || part.field == name) called.push_back(&part);
    return called;
}

std::string PartWriter::CaptionOf(const std::string& name) const {
    return hints.Words("names", name).value_or(engine::CaptionOf(name));
}

// The search starts with this writer and goes outward, so the nearest class that fits wins. An
// empty place becomes ".", because an empty result means that there is no owner. Graphics and
// controls are left out: they are parts to draw, even if a class around this one is of that type.
std::string PartWriter::OwnerOf(const ClassPart& part) const {
    if (!part.type || part.Is<Graphic>() || part.Is<Control>()) return {};
    for (const auto* one = this; one; one = one->around)
        if (one->type.IsA(*part.type)) return one->place.empty() ? "." : one->place;
    return {};
}

json::object PartWriter::Component() const {
    std::map<std::string, std::string> paths = placed;
    // An owner replaces a path that was recorded for the same part.
    for (const auto& part : parts)
        if (auto owner = OwnerOf(part); !owner.empty()) paths[part.name] = std::move(owner);
    auto component = ReferringTo(type, [&](const std::string& name) {
        const auto path = paths.find(name);
        return path == paths.end() ? std::string() : path->second;
    });
    // Set after the references, so a value from the hint wins over a reference in the same field.
    if (const auto* values = hints.Find("values"); values && values->is_object())
        for (const auto& [field, value] : values->get_object()) component[field] = value;
    return component;
}

// ---- what an item becomes

TemplateNode PartWriter::Write(const PanelItem& item, Form form, bool isInColumn, const std::string& at) {
    if (item.IsGroup()) return WriteGroup(item, form, isInColumn, at);
    // Asked before the parts are, so a name with choices becomes a set of choices even if a part
    // is called the same.
    if (const auto* choices = hints.Find("choices", item.name)) {
        std::vector<std::string> names;
        for (const auto& one : ReadItems(*choices)) names.push_back(one.name);
        return WriteChoices(item.name, names, form, at);
    }
    const auto called = Called(item.name);
    if (called.size() == 1) return Write(*called[0], form, isInColumn, at);
    if (!called.empty()) return WriteSeveral(item.name, called, form, at);
    if (const auto* operation = type.Operation(item.name)) {
        // An operation that takes a bool needs something that can be on or off, hence a switch;
        // others get a button.
        if (operation->parameter != &ValueTypeOf<bool>()) return WriteButton(item.name, "plain", buttonSize, at);
        return Captioned(item.name, at,
                         [&](const std::string& in) { return WriteToggle(item.name, "Switch", "", in); });
    }
    // The caller still gets a node, so a wrong name in a hint costs a warning and leaves an empty
    // place in the layout.
    Log::Warning("{}: a hint names {}, which the class does not have", type.name, item.name);
    return {.name = item.name};
}

// The order of the tests matters. Roles come first, as a list is written as a whole; then parts
// without a type, since WriteNested needs one; and Button before the more general Control.
TemplateNode PartWriter::Write(const ClassPart& part, Form form, bool isInColumn, const std::string& at) {
    if (part.role == Role::Row || part.role == Role::Rows) return WriteList(part, form, at);
    if (!part.type) return WriteObject(part, form, at);
    if (part.Is<Label>()) return WriteText(part, form, at);
    if (part.Is<Graphic>()) return WritePicture(part, form, at);
    if (part.Is<Button>()) return WriteButton(part.name, "plain", buttonSize, at);
    if (part.Is<Control>()) return WriteControl(part, form, at);
    // A column would stretch it.
    if (isInColumn && CellOf(part).x > 0 && !hints.Find("names", part.name))
        return WriteSeveral(part.name, {&part}, form, at);
    // In an entry the hint adds no caption, as things stand close together there.
    if (form == Form::Card && hints.Find("names", part.name))
        return Captioned(part.name, at, [&](const std::string& in) { return WriteNested(part, form, in); });
    return WriteNested(part, form, at);
}

TemplateNode PartWriter::WriteGroup(const PanelItem& item, Form form, bool isInColumn, const std::string& at) {
    // A list turns from side by side to below each other, or back; an object holds things as they would stand without
    // it.
    const bool isColumn = item.name.empty() ? !isInColumn : isInColumn;
    TemplateNode group{.name = item.name};
    // Rows and columns share one counter, so names stay distinct within this writer: "Row 1" may
    // be followed by "Column 2".
    if (item.name.empty()) group.name = fmt::format("{} {}", isColumn ? "Column" : "Row", ++groups);
    const std::string path = Below(at, group.name);
    if (!item.name.empty()) placed[item.name] = path;
    AddItems(group, item.items, form, isColumn, path);

    const bool isWide = form == Form::Card;
    auto layout = isColumn ? Column(isWide ? 8 : 4) : Row(isWide ? 8 : 12);
    // Columns side by side may differ in height; this lines them up at the top.
    if (!isColumn && std::ranges::all_of(item.items, &PanelItem::IsGroup)) layout["align"] = "UpperLeft";
    if (!isColumn && std::ranges::all_of(group.children, [](const auto& one) { return one.Has("CaptionLayout"); }))
        layout["expandsHeight"] = true;
    return group.With("LineLayout", std::move(layout));
}

TemplateNode PartWriter::WriteSeveral(const std::string& name, const PartList& several, Form form,
                                      const std::string& at) {
    // The first part decides the layout for the whole list, so the list must not be empty.
    const auto& first = *several[0];
    if (first.Is<Toggle>()) {
        std::vector<std::string> names;
        for (const auto* part : several) names.push_back(part->name);
        return WriteChoices(name, names, form, at);
    }
    TemplateNode group{.name = name + " Group"};
    const std::string path = Below(at, group.name);
    if (const auto cell = CellOf(first); form == Form::Card && cell.x > 0) {
        group.With("GridLayout", Grid(cell, 10, isDialog ? "UpperCenter" : "UpperLeft"));
    } else if (form == Form::Card && !first.Is<Button>() && first.type) {
        // Five texts, for example, make rows of two, two and one; other things get a row each.
        const size_t perRow = first.Is<Label>() ? 2 : 1;  // short texts go two by two
        group.With("LineLayout", Column(8));
        for (size_t i = 0; i < several.size(); i += perRow) {
            PanelItem row;
            for (size_t k = i; k < std::min(i + perRow, several.size()); ++k)
                row.items.push_back({several[k]->name, {}});
            // The row has no name and is written as if in a column, which is what makes WriteGroup
            // lay it out sideways.
            group.Add(Write(row, form, true, path));
        }
        return group;
    } else {
        group.With("LineLayout", Row(8));
    }
    // Passing false for the column matters: Write sends a part with a cell size here when it is in
    // a column, and would do so again without end.
    for (const auto* part : several) group.Add(Write(*part, form, false, path));
    return group;
}

void PartWriter::AddItems(TemplateNode& node, const std::vector<PanelItem>& items, Form form, bool areInColumn,
                          const std::string& path) {
    for (const auto& item : items) {
        const auto called = Called(item.name);
        // Looked up anew for each item, as writing the one before may have placed more parts. A
        // list is skipped only if all its elements stand somewhere; groups and operations are not
        // skipped.
        const bool isThere = !called.empty() && item.items.empty() &&
                             std::ranges::all_of(called, [&](const auto* part) { return IsPlaced(*part); });
        if (!isThere) node.Add(Write(item, form, areInColumn, path));
    }
}

/// Rows that all show, as a part of something larger.
TemplateNode PartWriter::WriteList(const ClassPart& part, Form form, const std::string& at) {
    TemplateNode holder{.name = part.name + " List"};
    const std::string path = Below(at, holder.name);
    const auto isFree = [&](Role role) {
        // The role is copied, because the returned test outlives the call that it was passed to.
        return [&, role](const ClassPart& one) { return one.role == role && !IsPlaced(one); };
    };
    // The first that is to hold rows also has what they are copied from.
    const auto rows = part.role == Role::Rows ? parts.begin() + (&part - parts.data())
                                              : std::ranges::find_if(parts, isFree(Role::Rows));
    // Recorded so that the component refers to this holder as the place for its rows.
    if (rows != parts.end()) placed[rows->name] = path;
    PartList patterns;
    // A given row is a pattern in any case. Other free rows join it only if there is something to
    // hold rows, so a row without a holder stands alone.
    for (const auto& one : parts)
        if (&one == &part ? part.role == Role::Row : rows != parts.end() && isFree(Role::Row)(one))
            patterns.push_back(&one);

    if (form == Form::Entry)
        holder.With("LineLayout", Row(6));
    else if (const auto cell = patterns.empty() ? glm::vec2(0, 0) : CellOf(*patterns[0]); cell.x > 0)
        holder.With("GridLayout", Grid(cell, 10, isDialog ? "UpperCenter" : "UpperLeft"));
    else
        holder.With("LineLayout", Column(8));
    for (const auto* pattern : patterns) holder.Add(WritePattern(*pattern, form, path));
    return holder;
}

TemplateNode PartWriter::WritePattern(const ClassPart& row, Form form, const std::string& at) {
    auto pattern = row.Is<Button>() ? WriteButton(row.name, "plain", buttonSize, at) : WriteNested(row, form, at);
    // The pattern is there to be copied and must not show itself.
    pattern.isActive = false;
    return pattern;
}

TemplateNode PartWriter::Captioned(const std::string& name, const std::string& at, const WriteValue& write) {
    TemplateNode field{.name = name + " Field", .from = DrawnWidget("Field").Address()};
    const std::string path = Below(at, field.name), caption = CaptionOf(name);
    // With an empty caption the node is still made but inactive, so the path in the layout below
    // leads somewhere.
    TemplateNode words{.name = "Caption", .isActive = !caption.empty()};
    field.Add(words.With("Label", {{"text", caption}}));
    // The value is written with the field's path, and its name is read afterwards, since only
    // `write` knows what it called the node. Nothing is added to the field after this, which keeps
    // the reference good.
    const auto& value = field.Add(write(path));
    field.With("CaptionLayout", {{"caption", Below(path, "Caption")}, {"value", Below(path, value.name)}});
    return field;
}

// ---- widgets

TemplateNode PartWriter::WriteNested(const ClassPart& part, Form form, const std::string& at) {
    const std::string path = Below(at, part.name);
    // Recorded before it is known whether anything can be made, so the component refers to this
    // node even if it stays empty.
    placed[part.name] = path;
    const auto* made = Makeable(*part.type);
    if (!made) {
        Log::Warning("{}: nothing can stand for {}", type.name, part.name);
        return {.name = part.name};
    }
    const DrawnWidget drawn(made->name);
    // The inner writer has no hints and knows this one, so its parts can refer to the classes
    // around it.
    PartWriter inner(*made, PanelHints({}), path, this);
    if (!drawn.Exists()) {
        // Without a drawn widget, a class with parts is put together here as an entry, and one
        // without parts is just a component that takes no room in the layout.
        if (!inner.parts.empty()) return inner.WriteEntry(part.name, form == Form::Card ? "Entry" : "");
        return TemplateNode{.name = part.name}.With(made->name).With("LayoutElement", {{"isIgnored", true}});
    }
    TemplateNode widget{.name = part.name, .from = drawn.Address()};
    json::object owners;  // the drawn one does not know where it will stand
    for (const auto& field : inner.parts)
        if (auto owner = inner.OwnerOf(field); !owner.empty()) owners[field.name] = owner;
    if (!owners.empty()) widget.With(made->name, std::move(owners));
    if (const auto cell = CellOf(part); cell.x > 0)
        widget.With("LayoutElement", Exactly(form == Form::Entry && IsIcon(part) ? glm::vec2(entryIcon) : cell));
    else if (const auto size = drawn.Size(); size.y > 0)
        widget.With("LayoutElement", {{"preferred", {size.x, size.y}}, {"least", {0, size.y}}});
    AddLyingOn(widget, part.name, path);
    return widget;
}

TemplateNode PartWriter::WriteEntry(const std::string& name, std::string_view frame) {
    TemplateNode entry{.name = name, .from = frame.empty() ? std::string() : DrawnWidget(frame).Address()};
    if (entry.from.empty()) entry.rect = TemplateNode::At(0, 0, 600, 104);
    // Parts laid on "." are components of the entry's own node. They are placed before the items
    // are chosen, so that EntryItems passes over them.
    for (const auto* part : LyingOn("."))
        if (part->type) {
            entry.With(Makeable(*part->type)->name);
            placed[part->name] = place.empty() ? "." : place;
        }
    // A size hint replaces the 600 by 104 set above; anything but two numbers is ignored.
    if (const auto size = hints.Numbers("size"); size.size() == 2) {
        entry.rect = TemplateNode::At(0, 0, size[0], size[1]);
        entry.With("LayoutElement", {{"preferred", {size[0], size[1]}}});
    }
    if (entry.from.empty()) entry.With("LineLayout", Row(12));
    const auto* layout = hints.Find("layout");
    // The entry itself is a row, so the unnamed group of texts from EntryItems becomes a column,
    // and the small texts within it a row.
    AddItems(entry, layout ? ReadItems(*layout) : EntryItems(), Form::Entry, false, place);
    // Comes after the items, as it collects what they left over, and before Component, which needs
    // those paths too.
    if (auto rest = WriteRest(place); !rest.children.empty()) entry.Add(std::move(rest));
    entry.components.push_back(Component());
    return entry;
}

/// A picture on the left, the texts beside it, further pictures, and on the right what can be pressed.
std::vector<PanelItem> PartWriter::EntryItems() const {
    std::vector<PanelItem> entry, right, controls;
    PanelItem words, small, bars;
    std::string last;
    for (const auto& part : parts) {
        // The elements of a list follow each other with the same field, so the first one adds the
        // item for them all. What lies on another part is added with that part.
        if (IsPlaced(part) || part.field == last || !hints.Text("on", part.name).empty()) continue;
        last = part.field;
        const bool isAlone = Called(part.field).size() == 1;
        // A lone object without a type has nothing to show unless a hint names it or it holds
        // rows; it ends up in Rest.
        const bool shows = part.type || !isAlone || hints.Find("names", part.name) || part.role == Role::Rows;
        // Only the first lone icon goes to the left; later ones go to the right. An icon, a main
        // text, two small texts and a toggle give: icon, a column of the main text above a row of
        // the two, toggle.
        auto& group = &part == MainText()                         ? words.items
                      : part.Is<Label>()                          ? small.items
                      : part.Is<ScrollBar>() || part.Is<Slider>() ? bars.items
                      : part.Is<Control>()                        ? controls
                      : entry.empty() && isAlone && IsIcon(part)  ? entry
                                                                  : right;
        if (shows) group.push_back({part.field, {}});
    }
    // A single small text goes straight into the column, which saves a row around it.
    if (small.items.size() == 1) words.items.push_back(small.items[0]);
    if (small.items.size() > 1) words.items.push_back(small);
    words.items.insert(words.items.end(), bars.items.begin(), bars.items.end());
    if (!words.items.empty()) entry.push_back(words);
    entry.insert(entry.end(), right.begin(), right.end());
    entry.insert(entry.end(), controls.begin(), controls.end());
    return entry;
}

TemplateNode PartWriter::WriteRest(const std::string& at) {
    TemplateNode rest{.name = "Rest", .isActive = false};
    const std::string path = Below(at, rest.name);
    // Asked part by part, since writing one can place others, as a list does with its rows.
    for (const auto& part : parts) AddItems(rest, {{part.name, {}}}, Form::Entry, false, path);
    return rest;
}

// ---- one part on another

PartWriter::PartList PartWriter::LyingOn(const std::string& name) const {
    PartList lying;
    for (const auto& part : parts)
        if (hints.Text("on", part.name) == name) lying.push_back(&part);
    return lying;
}

void PartWriter::AddLyingOn(TemplateNode& node, const std::string& name, const std::string& path) {
    for (const auto* part : LyingOn(name)) {
        // Tested in each round, because writing one part may have placed the next.
        if (IsPlaced(*part)) continue;
        auto lying = Write(*part, Form::Entry, false, path);
        if (part->Is<Label>()) {
            lying.rect = TemplateNode::Fill(6, 2, 6, 2);
            lying.With("Label", BadgeWords());
        } else if (lying.from.empty()) {
            // What comes from a shared widget keeps the rectangle of that widget; this is for
            // nodes made here.
            lying.rect = part->type ? TemplateNode::Fill() : TemplateNode::OnCorner(36);
        }
        node.Add(std::move(lying));
    }
}

}  // namespace engine
