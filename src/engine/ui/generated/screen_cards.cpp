/*
 * Sorts a screen's parts and operations onto cards and writes what stands on them. Cards returns
 * the grouping, FillCard turns one group into nodes and hands a list at its end to FillList, and
 * Buttons and AddButtons see to the foot. They share the PartWriter `parts`, whose record of
 * placed parts grows as nodes are written. Buttons leaves out what is in that record, and so does
 * Cards when no hint gives the layout, so the results depend on when they are called.
 */
#include <fmt/format.h>

#include <algorithm>

#include "engine/scene/rect_transform.h"
#include "engine/ui/generated/captions.h"
#include "engine/ui/generated/drawn_widget.h"
#include "engine/ui/generated/screen_writer.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/slider.h"
#include "engine/ui/virtual_list.h"

// What stands on a screen's cards.
namespace engine {

namespace json = boost::json;
using namespace panel_looks;
using Form = PartWriter::Form;
using Role = FieldNote::Role;

namespace {

// The padding is taken off the width twice in FillList and also given to the layout, so both must
// use this value. The height is the one that WriteEntry gives an entry without a frame.
constexpr float padding = 20, cellGap = 10, entryHeight = 104;

/// What follows the scrolling stands on the list's own scroll area.
bool FollowsScrolling(const ClassPart& part) {
    // Scroll areas and controls are ruled out first, as they are handled by their own type. What
    // remains counts if one of its own parts is a scroll area.
    if (!part.type || part.Is<ScrollArea>() || part.Is<Control>()) return false;
    return std::ranges::any_of(PartsOf(*part.type), &ClassPart::Is<ScrollArea>);
}

/// An operation that is told whether something is on.
bool IsSwitch(const OperationInfo& operation) {
    return operation.parameter == &ValueTypeOf<bool>();
}

// The size of one cell and how many stand beside each other.
struct Cells {
    glm::vec2 size;
    int columns;
};

/// What is small stands in a grid that fills the width.
Cells CellsOf(const ClassPart& row, float width) {
    auto size = CellOf(row);
    // Without a cell size a row takes the full width, with the height of its drawn widget or, if
    // that has none, the usual one.
    if (size.x == 0) {
        const float height = row.type ? DrawnWidget(row.type->name).Size().y : 0;
        return {{width, height > 0 ? height : entryHeight}, 1};
    }
    // A gap is added to the width because n cells have only n - 1 gaps. In a width of 460, cells
    // of 140 give 470 / 150, so 3 columns, and (460 - 20) / 3 widens them to 146. A square cell
    // stays square at 146 by 146; one of 140 by 90 becomes 146 by 90.
    const float columns = std::floor((width + cellGap) / (size.x + cellGap));
    const float wide = std::floor((width - (columns - 1) * cellGap) / columns);
    return {{wide, size.x == size.y ? wide : size.y}, int(columns)};
}

// A scroll bar is a control but counts as something that tells.
bool Tells(const ClassPart& part) {
    return !part.Is<Control>() || part.Is<ScrollBar>();
}

}  // namespace

bool ScreenWriter::IsOfList(const ClassPart& part) {
    return part.role == Role::Row || part.role == Role::Rows || part.Is<ScrollArea>() || part.Is<LayoutGroup>() ||
           part.Is<VirtualList>() || FollowsScrolling(part);
}

bool ScreenWriter::HasList(const PanelItem& card) const {
    // Goes through the parts rather than the card's items, since an item has only a name and the
    // part is needed to judge it.
    return std::ranges::any_of(parts.parts,
                               [&](const ClassPart& part) { return IsOfList(part) && card.Has(part.field); });
}

/// Whether a hint gives that part or operation a place of its own.
bool ScreenWriter::IsElsewhere(const std::string& name, const std::string& field) const {
    for (const char* hint : {"hide", "tabs", "top", "layout", "choices"})
        if (const auto* given = parts.hints.Find(hint))
            if (PanelItem all{{}, ReadItems(*given)}; all.Has(name) || all.Has(field)) return true;
    // An operation that a control calls through this hint needs no button of its own.
    if (const auto* calls = parts.hints.Find("calls"); calls && calls->is_object())
        for (const auto& call : calls->get_object())
            if (call.value() == json::string(name)) return true;
    return name == Back() || parts.hints.Find("on", name);
}

std::vector<PanelItem> ScreenWriter::Cards() const {
    // A given layout replaces the sorting below completely.
    if (const auto* layout = parts.hints.Find("layout")) {
        auto given = ReadItems(*layout);
        // FillCard reads the items of a card, so a card that is just one name is wrapped in a
        // group that holds it.
        for (auto& card : given)
            if (card.items.empty()) card = {{}, {card}};
        return given;
    }
    // Lists choose on the left, what else there is tells beside them.
    PanelItem lists, telling, changing, head;
    std::string last;
    for (const auto& part : parts.parts) {
        // Lone buttons are left to Buttons, which uses the same test; a button that is a row
        // belongs to its list.
        const bool isButton = part.Is<Button>() && part.name == part.field && part.role != Role::Row;
        if (part.field == last || part.role == Role::Title || isButton || parts.IsPlaced(part) ||
            IsElsewhere(part.name, part.field) || (part.type && DrawnWidget(part.type->name).IsOverlay()))
            continue;
        last = part.field;
        const bool isAlone = part.name == part.field;
        // An icon joins the head only while the head is empty, so an icon before the name stands
        // beside it, and one after the name does not.
        const bool isHead = part.role == Role::Name || (head.items.empty() && isAlone && IsIcon(part));
        if (IsOfList(part))
            lists.items.push_back({part.field, {}});
        else if (part.type || parts.hints.Find("names", part.name) || !isAlone)
            (isHead ? head : Tells(part) ? telling : changing).items.push_back({part.field, {}});
    }
    // Operations that take a bool become switches on a card; the others are left to Buttons.
    for (const auto& operation : parts.type.operations)
        if (IsSwitch(operation) && !IsElsewhere(std::string(operation.name), {}))
            changing.items.push_back({std::string(operation.name), {}});

    // The head goes in as one unnamed group, which is laid out as a row in the card's column and
    // counts as one item below.
    if (!head.items.empty()) telling.items.insert(telling.items.begin(), head);
    // Six items that tell and three that change make nine, so they get two cards; with eight in
    // all they share one. Beside lists they share one in any case.
    const bool areMany =
        lists.items.empty() && !telling.items.empty() && telling.items.size() + changing.items.size() > 8;
    if (!areMany) {
        telling.items.insert(telling.items.end(), changing.items.begin(), changing.items.end());
        changing.items.clear();
    }
    std::vector<PanelItem> cards;
    for (auto* card : {&lists, &telling, &changing})
        if (!card->items.empty()) cards.push_back(std::move(*card));
    return cards;
}

// ---- a card

void ScreenWriter::FillCard(TemplateNode& card, const PanelItem& content, glm::vec2 size, const std::string& path) {
    // The list that ends a card scrolls by itself, and what stands before it stays in sight.
    Parts list;
    auto items = content.items;
    // Takes items off the end as long as they consist of list parts. Inserting at the front keeps
    // their order. A group or an operation has no part of its name and ends the search.
    while (!items.empty()) {
        const auto called = parts.Called(items.back().name);
        if (called.empty() || !std::ranges::all_of(called, [](const auto* part) { return IsOfList(*part); })) break;
        list.insert(list.begin(), called.begin(), called.end());
        items.pop_back();
    }
    // A card with a height of 0 gives the list no room to scroll in, so it is written below like
    // the other items.
    if (!list.empty() && size.y > 0) {
        auto& head = card.Add({.name = "Head", .isActive = !items.empty()});
        parts.AddItems(head, items, Form::Card, true, Below(path, head.name));
        // Comes after the head is filled, so that what was placed there is not taken a second
        // time.
        for (const auto& part : parts.parts)  // what belongs to it without being named
            if (IsOfList(part) && !parts.IsPlaced(part) && !IsElsewhere(part.name, part.field) &&
                std::ranges::count(list, &part) == 0)
                list.push_back(&part);
        // The path has to match the name that FillList gives its node.
        return FillList(card, list, size.x, Below(path, "View"));
    }
    // The loop above has moved items into the list, so both must be empty before the card counts
    // as empty.
    auto& view = card.Add({.name = "View", .isActive = !items.empty() || !list.empty()});
    const std::string inside = Below(Below(path, view.name), "Content");
    auto& column = view.Add({.name = "Content"});
    auto layout = Column(8);
    layout["padding"] = {20, 20, 6, 12};
    column.With("LineLayout", std::move(layout)).With("SizeFitter");
    parts.AddItems(column, content.items, Form::Card, true, inside);
}

void ScreenWriter::FillList(TemplateNode& card, const Parts& list, float width, const std::string& at) {
    TemplateNode view{.name = "View"}, content{.name = "Content"};
    const std::string inside = Below(at, content.name);
    view.With("ScrollArea", {{"content", inside}, {"isHorizontal", false}});

    // A card 500 wide leaves 460 for the cells.
    const float inner = width - 2 * padding;
    // These measures stay if no row is found.
    Cells cells{{inner, 0}, 1};
    // Takes the writer as an argument, so that a pattern is recorded with the class that refers to
    // it. The last row written decides the cell size for the whole list.
    const auto addPattern = [&](PartWriter& writer, const ClassPart& row) {
        cells = CellsOf(row, inner);
        content.Add(writer.WritePattern(row, Form::Card, inside)).rect =
            TemplateNode::At(0, 0, cells.size.x, cells.size.y);
        return Below(inside, row.name);
    };
    json::object ownList;  // one that makes cells only for what is in sight
    // Set only by a row of the screen itself; a row inside a list widget is referred to by that
    // widget's own component.
    std::string pattern;
    for (const auto* part : list) {
        if (part->role == Role::Row) {
            pattern = addPattern(parts, *part);
        } else if (part->Is<VirtualList>() || FollowsScrolling(*part)) {
            parts.Place(*part, at);
            // Linked to the screen's writer, so that parts of the widget that mean the screen can
            // find it.
            PartWriter widget(*part->type, PanelHints({}), at, &parts);
            for (const auto& own : widget.parts)
                if (own.role == Role::Row)
                    addPattern(widget, own);
                else if (!part->Is<VirtualList>())
                    widget.Place(own, own.role == Role::Rows ? inside : at);
            // Taken only now, when the widget's parts have their paths. A virtual list is held
            // back, because the cell measures are still to be added to it.
            if (part->Is<VirtualList>())
                ownList = widget.Component();
            else
                view.components.push_back(widget.Component());
        } else {
            // Scroll areas stand on the view, while holders of rows and layout groups stand on the
            // content that moves in it.
            parts.Place(*part, part->Is<ScrollArea>() ? at : inside);
        }
    }

    Fields measures{{"padding", {padding, padding, 8, 12}}, {"spacing", {cellGap, cellGap}}};
    // A virtual list lays out its cells itself and gets the measures as fields; otherwise a layout
    // on the content does it with the same ones.
    if (!ownList.empty()) {
        if (!pattern.empty()) ownList["pattern"] = pattern;
        ownList["cellSize"] = {cells.size.x, cells.size.y};
        ownList["columns"] = cells.columns;
        for (const auto& [name, value] : measures) ownList[name] = value;
        view.components.push_back(std::move(ownList));
    } else {
        const bool isGrid = cells.columns > 1;
        auto layout = isGrid ? Grid(cells.size, cellGap) : Column(cellGap);
        layout["padding"] = measures["padding"];
        if (isGrid) layout["fixedCount"] = cells.columns;
        content.With(isGrid ? "GridLayout" : "LineLayout", std::move(layout)).With("SizeFitter");
    }
    view.Add(std::move(content));
    card.Add(std::move(view));
}

// ---- buttons

std::string ScreenWriter::Back() const {
    // A bool of either value means that there is no way back. Otherwise a named operation wins
    // over OnBack, and the result is empty if there is neither.
    const auto* hint = parts.hints.Find("back");
    if (hint && hint->is_bool()) return {};
    const std::string named = parts.hints.Text("back");
    return named.empty() && parts.type.Operation("OnBack") ? "OnBack" : named;
}

std::vector<std::string> ScreenWriter::Buttons() const {
    std::vector<std::string> buttons;
    for (const auto& part : parts.parts)
        if (part.Is<Button>() && part.name == part.field && part.role != Role::Row && !parts.IsPlaced(part) &&
            !IsElsewhere(part.name, part.field))
            buttons.push_back(part.name);
    for (const auto& operation : parts.type.operations) {
        const std::string name(operation.name);
        // A field of the same words calls it.
        const bool isCalled = std::ranges::any_of(
            parts.parts, [&](const ClassPart& part) { return CaptionOf(part.field) == CaptionOf(name); });
        // An operation that needs a value gets a button only if a hint has an entry for it under
        // "calls".
        const bool isCallable = !operation.parameter || parts.hints.Find("calls", name);
        // OnBack is left out by name as well, even where a hint turns it off or names another.
        if (isCallable && !isCalled && name != "OnBack" && !IsElsewhere(name, {})) buttons.push_back(name);
    }
    const std::string main = parts.hints.Text("main");
    const auto place = main.empty() ? buttons.begin() : std::ranges::find(buttons, main);
    // Moves the main button to the end, where AddButtons expects it: A, B, C with A as main
    // becomes B, C, A. Without a hint the first one is taken; if the hint names none of them, the
    // order stays and the last counts as main.
    if (place != buttons.end()) std::rotate(place, place + 1, buttons.end());
    return buttons;
}

/// The main button stands at the lower right; the others to its left, or above it where the card is narrow.
void ScreenWriter::AddButtons(TemplateNode& card, const std::vector<std::string>& buttons, float width,
                              const std::string& path) {
    if (buttons.empty()) return;
    auto& foot = card.Add({.name = "Foot", .isActive = true});
    const std::string at = Below(path, foot.name);
    // A width of 700 allows three in a row, and 400 still allows two.
    const size_t perRow = size_t(std::max(2.0f, width / 230));
    const bool isOneRow = buttons.size() <= perRow && width >= 480;
    std::vector<std::vector<std::string>> rows;
    if (isOneRow) {
        rows.push_back(buttons);
    } else {
        // Stops before the last button, which gets a row to itself. Five buttons at a width of 700
        // give A B C, then D, then the main one.
        for (size_t i = 0; i + 1 < buttons.size(); ++i) {
            if (i % perRow == 0) rows.emplace_back();
            rows.back().push_back(buttons[i]);
        }
        rows.push_back({buttons.back()});
    }
    for (size_t i = 0; i < rows.size(); ++i) {
        TemplateNode row{.name = fmt::format("Buttons {}", i + 1)};
        const bool isLast = i + 1 == rows.size();
        row.With("LineLayout", Row(12, "MiddleRight"));
        for (const auto& name : rows[i]) {
            const bool isMain = isLast && name == buttons.back();
            // In a single row all buttons are as tall as the main one; in several rows those above
            // it are lower.
            const float height = isLast ? 80 : 64;
            auto button = parts.WriteButton(name, isMain ? "main" : "plain", {width, height}, Below(at, row.name));
            // On a wide card they keep a handy size, on others they share the width.
            if (!isOneRow || width < 900)
                button.With("LayoutElement",
                            {{"preferred", {0, height}}, {"least", {0, height}}, {"flexible", {1, -1}}});
            else
                button.With("LayoutElement", Exactly({isMain ? 304 : 220, height}));
            row.Add(std::move(button));
        }
        foot.Add(std::move(row));
    }
}

}  // namespace engine
