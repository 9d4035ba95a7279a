/*
 * Writes the template nodes for the texts, pictures, objects and controls of a class. The writers
 * take the path of the parent node and record in placed where each part ends up, so the path they
 * compute must match the nodes they nest. Hints override the default looks, pictures and words,
 * and CallsOf turns the hinted or matching operation into an event binding. Where a drawn widget
 * exists the node refers to its address; otherwise a plain Image is put in.
 */
#include <algorithm>

#include "engine/base/split_reader.h"
#include "engine/ui/generated/captions.h"
#include "engine/ui/generated/drawn_widget.h"
#include "engine/ui/generated/part_writer.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"

// How texts, pictures and controls look on a card and in an entry.
namespace engine {

namespace json = boost::json;
using namespace panel_looks;
using Role = FieldNote::Role;

// ---- texts

const ClassPart* PartWriter::MainText() const {
    // A part with the Name role wins even if other labels come before it; without one the first
    // label is taken. The pointer goes into parts, and is null when there is neither.
    auto main = std::ranges::find(parts, Role::Name, &ClassPart::role);
    if (main == parts.end()) main = std::ranges::find_if(parts, &ClassPart::Is<Label>);
    return main == parts.end() ? nullptr : &*main;
}

TemplateNode PartWriter::WriteText(const ClassPart& part, Form form, const std::string& at) {
    const auto lying = LyingOn(part.name);
    const auto words = [&](TextLook look) {
        // The returned writer runs after this lambda has ended, so the look, a parameter, is
        // copied and the rest is referred to. The path comes in late because Captioned may call
        // the writer with a different one.
        return [&, look](const std::string& path) {
            // A text with another part lying on it becomes a fraction with the first of these, in
            // place of a single label.
            if (!lying.empty()) return Fraction(part, *lying[0], path);
            placed[part.name] = Below(path, part.name);
            return TemplateNode{.name = part.name}.With("Label", Words(look));
        };
    };
    if (form == Form::Card) {
        if (part.role == Role::Name) return words({.size = 32, .isBold = true})(at);
        if (CaptionOf(part.name).empty()) return words({.size = 24, .align = isDialog ? "Center" : "Left"})(at);
        return Captioned(part.name, at, words({.size = 24, .isBold = true}));
    }
    if (hints.Find("names", part.name)) {
        TemplateNode named{.name = part.name + " Row"};
        // The row adds a level, so the label has to be recorded below it and not directly below
        // the parent.
        const std::string path = Below(at, named.name);
        named.With("LineLayout", Row(6));
        named.Add({.name = "Caption"}).With("Label", Words({.color = soft}, CaptionOf(part.name)));
        named.Add(words({.isBold = true})(path));
        return named;
    }
    // What stands by itself in the entry is a figure that counts, like a price.
    const bool isByItself = at == place;
    // Compared by address, so the part passed in must be the element of parts itself and not a
    // copy.
    if (&part != MainText())
        return words(isByItself ? TextLook{.size = 26, .isBold = true, .color = accent, .isFigure = true}
                                : TextLook{.color = soft, .align = isCell ? "Center" : "Left"})(at);
    auto main = words({.size = 26, .isBold = true, .align = isCell ? "Center" : "Left", .wraps = false})(at);
    // Directly in the entry, the main text takes the width that its neighbours leave.
    if (isByItself) main.With("LayoutElement", {{"flexible", {1, -1}}});
    return main;
}

/// "3 / 5".
TemplateNode PartWriter::Fraction(const ClassPart& part, const ClassPart& whole, const std::string& at) {
    TemplateNode row{.name = part.name + " Row"};
    const std::string path = Below(at, row.name);
    // One row shows two parts, so both are recorded here; only the slash has a text from the
    // start.
    placed[part.name] = Below(path, part.name);
    placed[whole.name] = Below(path, whole.name);
    row.With("LineLayout", Row(4));
    row.Add({.name = part.name}).With("Label", Words({.size = 24, .isBold = true, .color = accent}));
    row.Add({.name = "Slash"}).With("Label", Words({.color = soft}, "/"));
    row.Add({.name = whole.name}).With("Label", Words({.color = soft}));
    return row;
}

// ---- pictures and objects

TemplateNode PartWriter::WritePicture(const ClassPart& part, Form form, const std::string& at) {
    const std::string path = Below(at, part.name), given = hints.Text("pictures", part.name);
    placed[part.name] = path;
    TemplateNode picture{.name = part.name};
    picture.With(Makeable(*part.type)->name, ImageOf(given.empty() ? StandIn(part.name) : given));
    picture.With("LayoutElement", Exactly(glm::vec2(form == Form::Card ? cardPicture : entryIcon)));
    AddLyingOn(picture, part.name, path);
    return picture;
}

/// An object shows something only if the hints give it words or a picture; code then shows it when it is true.
TemplateNode PartWriter::WriteObject(const ClassPart& part, Form form, const std::string& at) {
    const std::string picture = hints.Text("pictures", part.name);
    const auto words = hints.Words("names", part.name);
    TemplateNode object{.name = part.name};
    placed[part.name] = Below(at, part.name);
    // A picture goes before words when the hints give both. Words become a label on a card and a
    // chip in an entry.
    if (!picture.empty()) {
        object.With("Image", ImageOf(picture));
        object.With("LayoutElement", Exactly(glm::vec2(form == Form::Card ? cardPicture : 40)));
    } else if (words && form == Form::Card) {
        object.With("Label", Words({.size = 24, .color = soft, .align = "Center"}, *words));
    } else if (words) {
        const DrawnWidget chip("Chip");
        object.from = chip.Address();
        object.Add({.name = "Text"}).With("Label", {{"text", *words}});
        // Without a look the chip keeps the colour it was drawn with.
        if (const auto look = hints.Text("looks", part.name); !look.empty())
            object.With("Image", {{"color", ColorOf(look)}});
    } else {
        // Nothing to show, but the node stays because placed refers to it; ignored by the layout,
        // it takes up no room.
        object.With("LayoutElement", {{"isIgnored", true}});
    }
    return object;
}

// ---- controls

TemplateNode PartWriter::WriteControl(const ClassPart& part, Form form, const std::string& at) {
    const auto write = [&](const std::string& in) {
        const std::string path = Below(in, part.name);
        placed[part.name] = path;
        // Whatever passes none of these tests is written as a dropdown.
        const std::string_view look = part.Is<Toggle>()       ? "Switch"
                                      : part.Is<ScrollBar>()  ? "Gauge"
                                      : part.Is<Slider>()     ? "Slider"
                                      : part.Is<InputField>() ? "InputField"
                                                              : "Dropdown";
        const DrawnWidget drawn(look);
        const std::string_view component = drawn.ClassOf(*Makeable(*part.type));
        TemplateNode control{.name = part.name, .from = drawn.Address()};
        if (!drawn.Exists()) control.With("Image");
        // CallsOf gives no fields when no operation fits, so the component is then written without
        // a binding.
        control.With(component, CallsOf(part.name, "changed"));
        if (part.Is<InputField>())
            control.Add({.name = "Hint"}).With("Label", {{"text", InLanguage(json::array{"請輸入", "Type here"})}});
        // Without a drawn widget there is no text label to type into, so one is added and the
        // field is pointed at it by its path.
        if (!drawn.Exists() && part.Is<InputField>()) {
            control.Add({.name = "Text"}).With("Label");
            control.With(component, {{"label", Below(path, "Text")}});
        }
        const auto size = drawn.Size();
        // A switch keeps its drawn size; the others ask for no width of their own and share what
        // is left of the row, so only their height is fixed.
        control.With("LayoutElement",
                     part.Is<Toggle>() ? Exactly(size) : Fields{{"preferred", {0, size.y}}, {"flexible", {1, -1}}});
        return control;
    };
    return form == Form::Card ? Captioned(part.name, at, write) : write(at);
}

TemplateNode PartWriter::WriteChoices(const std::string& name, const std::vector<std::string>& choices, Form form,
                                      const std::string& at) {
    const auto write = [&](const std::string& in) {
        TemplateNode group{.name = name + " Group"};
        const std::string path = Below(in, group.name);
        float longest = 0;
        for (const auto& choice : choices) longest = std::max(longest, WidthOf(CaptionOf(choice), 22));
        // All cells are as wide as the longest caption needs plus 32, within 64 and 240: a caption
        // of 100 gives 132, one of 20 gives 64.
        group.With("GridLayout", Grid({std::clamp(longest + 32, 64.0f, 240.0f), 52}, 8));
        group.With("LayoutElement", {{"preferred", {0, -1}}, {"flexible", {1, -1}}});
        // One choice excludes the others unless the "several" hint lists this name. Only then is
        // the group path left empty, which keeps WriteToggle from tying the toggles together.
        const bool isOneOf = std::ranges::count(hints.Names("several"), name) == 0;
        if (isOneOf) group.With("ToggleGroup");
        for (const auto& choice : choices) group.Add(WriteToggle(choice, "Choice", isOneOf ? path : "", path));
        return group;
    };
    return form == Form::Card ? Captioned(name, at, write) : write(at);
}

TemplateNode PartWriter::WriteToggle(const std::string& name, std::string_view widget, const std::string& group,
                                     const std::string& at) {
    const DrawnWidget drawn(widget);
    TemplateNode toggle{.name = name, .from = drawn.Address()};
    if (!drawn.Exists()) toggle.With("Image");
    const std::string path = Below(at, name);
    // Choices need not be members of the class; only names that a part answers to are recorded.
    if (!Called(name).empty()) placed[name] = path;
    toggle.With("Toggle", CallsOf(name, "changed"));
    if (!group.empty()) toggle.With("Toggle", {{"group", group}});
    if (widget == "Choice" && drawn.Exists()) toggle.With("Toggle", {{"mark", Below(path, "after")}});
    // A switch ends here, without a text or parts lying on it.
    if (widget == "Switch") return toggle.With("LayoutElement", Exactly(drawn.Size()));
    toggle.Add({.name = "Text"}).With("Label", {{"text", CaptionOf(name)}});
    if (widget == "Tab") toggle.Add({.name = "Notice", .isActive = false});  // a red dot is a part of its own
    AddLyingOn(toggle, name, path);
    return toggle;
}

TemplateNode PartWriter::WriteButton(const std::string& name, std::string look, glm::vec2 size, const std::string& at) {
    // The hinted look replaces the caller's before the widget name is made from it.
    if (const auto wanted = hints.Text("looks", name); !wanted.empty()) look = wanted;
    const std::string picture = hints.Text("pictures", name), path = Below(at, name);
    // The capital is needed for the widget's name, "good" giving "GoodButton", and the comparisons
    // with "Spend" and "Tab" below count on it too.
    look[0] = char(std::toupper(look[0]));
    const DrawnWidget drawn(picture.empty() ? look + "Button" : "IconButton");
    const auto called = Called(name);
    // The class of the first part with that name decides which button component is written; a name
    // without a part gets a plain Button.
    const auto& kind = called.empty() ? TypeOf<Button>() : *Makeable(*called[0]->type);

    TemplateNode button{.name = name, .from = drawn.Address()};
    if (!drawn.Exists()) button.With("Image");
    button.With(drawn.ClassOf(kind), CallsOf(name, "clicked"));
    // A button with a picture is a square of the given height: 150 by 64 becomes 64 by 64.
    button.With("LayoutElement", Exactly(picture.empty() ? size : glm::vec2(size.y)));
    if (!called.empty()) placed[name] = path;
    // What a button costs stands beside the currency.
    const bool hasPrice = look == "Spend";
    // The path has to match the nodes inside the widget chosen above, as the caption is written to
    // it.
    const std::string text = hasPrice ? "Face/Price/Text" : look == "Tab" ? "Text" : "Face/Text";
    if (picture.empty())
        button.AddBelow(text).With("Label", {{"text", CaptionOf(name)}});
    else
        button.AddBelow("Face/Icon").With("Image", ImageOf(picture));
    // A label on the button is not given a node here but shares the button's own text; an image
    // does the same with the price icon.
    for (const auto* part : LyingOn(name)) {
        if (part->Is<Label>())
            placed[part->name] = Below(path, text);
        else if (hasPrice && part->Is<Image>())
            placed[part->name] = Below(path, "Face/Price/Icon");
    }
    AddLyingOn(button, name, path);
    return button;
}

json::object PartWriter::CallsOf(const std::string& name, std::string_view event) const {
    const auto called = Called(name);
    // A part may be one of several that share a field, so the field's name can be shorter than the
    // part's. A hint for the part itself goes before one for the field.
    const std::string& field = called.empty() ? name : called[0]->field;
    const auto* hint = hints.Find("calls", hints.Find("calls", name) ? name : field);
    const OperationInfo* operation = hint && hint->is_string() ? type.Operation(hint->get_string()) : nullptr;
    json::object binding{{"target", place.empty() ? "." : place}};
    // The rest of the name after the field is the number: "slot2" of the field "slot" passes 2. A
    // rest that is no number passes 0.
    if (operation && operation->parameter && field != name)  // which one of the list it is, from 1
        binding["constant"] = ToNumber<int>(name.substr(field.size())).value_or(0);
    if (!operation) {
        // The hint named no operation, so the one called like the control is tried, and the hint
        // becomes its argument: 5 under the name "Buy" calls Buy with 5.
        operation = type.Operation(name);
        if (hint && operation) binding["constant"] = *hint;
    }
    // As a last resort an operation with the same caption will do; the first match is kept. The
    // qualified CaptionOf is the free function, not the member.
    for (const auto& other : type.operations)
        if (!operation && engine::CaptionOf(other.name) == engine::CaptionOf(name)) operation = &other;
    // An empty object tells the callers to write the component without an event.
    if (!operation) return {};
    binding["operation"] = operation->name;
    return {{event, json::array{binding}}};
}

}  // namespace engine
