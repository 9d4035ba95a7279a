/*
 * Builds a scene object tree for a screen class from the description of its fields and operations,
 * with optional JSON hints. Fields are walked first: each reference is bound to a node, an owner,
 * a control or a button, while lists and row templates wait. Operations then join buttons made for
 * fields or add new ones, and extra node paths are filled in. Only then can the
 * popup-or-full-screen choice be made, on which background, cards, title, lists and the final
 * places of the buttons depend, so the steps of Build cannot be reordered freely. Drawn widgets
 * take the place of generated ones while Generate runs, through a pointer shared by the whole
 * namespace.
 */
#include <algorithm>

#include "engine/asset/template.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/base/split_reader.h"
#include "engine/scene/component_type.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/ui/generated/captions.h"
#include "engine/ui/generated/generated_panel.h"
#include "engine/ui/generated/panel_parts.h"
#include "engine/ui/image.h"
#include "engine/ui/virtual_list.h"

namespace engine {
namespace {

namespace json = boost::json;

using Translate = std::function<std::string(const json::value&)>;
// Turns a caption from JSON into text. While it is empty, TextOf falls back to a plain choice of
// its own.
ProcessState<Translate> translate;
// Maps the last part of a template address to a class name. While it is empty, that part is itself
// the class name.
ProcessState<std::function<std::string(const std::string&)>> classOf;
// Set by Generate around one call. A panel made directly through MakeGenerated finds null here and
// gets its widgets built by code.
const TemplateGenerator::Templates* drawnParts = nullptr;  // while a panel is being made

/// A copy of the widget as it was drawn for all screens, or null.
SceneObject* MakeDrawn(const ComponentType& type, SceneObject& parent, const std::string& name) {
    // Null means that the caller must build the widget itself; AddRow and AddPattern both go on to
    // do so.
    if (!drawnParts) return nullptr;
    // The key has to be spelled as Widgets spells it below, or a drawn widget would not be found.
    const auto drawn = drawnParts->find("UI/Widgets/" + std::string(type.name));
    if (drawn == drawnParts->end()) return nullptr;
    auto& made = drawn->second->Make(&parent);
    made.SetName(name);
    return &made;
}
// The first component that is of the class or derives from it, on this object alone; children are
// not searched. Null when there is none, and callers store that null in the field as it is.
Component* PartOf(SceneObject& object, const ComponentType& type) {
    for (auto* component : object.Components())
        if (component->Type().IsA(type)) return component;
    return nullptr;
}

// With a translator set, the caption goes to it whole. Without one, the second entry of a list is
// taken: ["請輸入", "Type here"] gives "Type here". A single value, or a list of fewer than two, is
// handed to ReadText as it stands.
std::string TextOf(const json::value& caption) {
    if (*translate) return (*translate)(caption);
    const auto* both = caption.if_array();
    std::string text;
    ReadText(both && both->size() > 1 ? (*both)[1] : caption, text);
    return text;
}

template <class T>
bool IsKind(const ComponentType& type) {
    return type.IsA(TypeOf<T>());
}

// The order of the questions matters: a label that is also a graphic must be caught as text before
// the question for pictures. Buttons have no kind of their own and come out as Widget, so callers
// that treat them differently ask for Button first.
PanelKind KindOf(const ComponentType& type) {
    if (IsKind<Label>(type)) return PanelKind::Text;
    if (IsKind<Graphic>(type)) return PanelKind::Picture;
    if (IsKind<ScrollBar>(type)) return PanelKind::Gauge;
    if (IsKind<Toggle>(type)) return PanelKind::Toggle;
    if (IsKind<Slider>(type)) return PanelKind::Slider;
    if (IsKind<InputField>(type)) return PanelKind::Input;
    if (IsKind<Dropdown>(type)) return PanelKind::Dropdown;
    return PanelKind::Widget;
}

/// A class that can stand for one that cannot be made itself.
const ComponentType* Makeable(const ComponentType& type) {
    // A class with a make function stands for itself; the substitutes below are for classes
    // without one.
    if (type.make) return &type;
    if (IsKind<Control>(type)) return &TypeOf<Button>();
    if (&type == &TypeOf<Graphic>()) return &TypeOf<Image>();
    // Takes the first fit in the order of the registry. Null after this means that the field stays
    // unset and the callers log a warning.
    for (const auto* other : ComponentType::All())
        if (other->make && other->IsA(type)) return other;
    return nullptr;
}

// The class must have a make function, as it is called unchecked. Classes from fields therefore
// pass through Makeable first.
Component& AddNew(SceneObject& object, const ComponentType& type) {
    auto* made = type.make();
    object.AddComponent(*made);
    return *made;
}

/// Gives a new control its look.
void Dress(SceneObject& object, const ComponentType& type, const std::string& name, float textSize = 28) {
    // Looks first at what the object carries, then at the class. A label or image found here ends
    // the matter, so the branches for controls are reached only by objects without either.
    if (auto* label = object.Get<Label>()) {
        label->SetStyle(
            {.size = textSize, .anchor = TextAnchor::Middle, .wraps = false, .overflow = TextOverflow::Ellipsis});
        label->SetColor(PanelArt::ink);
        label->SetTarget(false);
    } else if (auto* image = object.Get<Image>()) {
        // The colouring follows from the field's name, so fields of the same name get the same
        // placeholder.
        image->SetSprite(PanelArt::Egg(PanelArt::ColoringOf(name)));
        image->SetTarget(false);
    } else if (IsKind<Toggle>(type)) {
        PanelParts::DressToggle(object);
    } else if (IsKind<Slider>(type)) {
        PanelParts::DressSlider(object);
    } else if (IsKind<ScrollBar>(type)) {
        PanelParts::DressGauge(object);
    } else if (IsKind<InputField>(type)) {
        PanelParts::DressInput(object);
        // The child Hint is looked up without a check, so DressInput has to run first and must
        // have made it.
        object.Find("Hint")->Get<Label>()->SetText(TextOf(json::array{"請輸入", "Type here"}));
    } else if (IsKind<Dropdown>(type)) {
        PanelParts::DressDropdown(object);
    } else if (IsKind<Button>(type)) {
        PanelParts::DressButton(object, CaptionOf(name), "plain");
    }
}

/// Visits every reference among a component's fields, those in lists and records too.
struct References {
    using Role = FieldNote::Role;
    // One reference found on the walk. The value points into the component's own storage, so a
    // Place kept for later, as in waiting and ownTitle, holds only while that component lives and
    // the list around it is not resized.
    struct Place {
        std::string name;
        Role role;
        const ValueType* type;
        void* value;
    };
    // The visitor gets a Place with a name built from the path to the reference. The walk is not
    // read-only: lists with a noted count are brought to that size on the way, even if the visitor
    // merely counts.
    template <class Visit>
    static void Of(Component& component, Visit visit) {
        // A component's own fields bring their notes along; these carry the role and the count
        // used below.
        for (const auto& field : component.Type().Fields())
            Walk(std::string(field.name), *field.type, field.In(component), field.note, visit);
    }

 private:
    // Recurses through lists and records until it meets references. List elements keep the role of
    // their list but not its count; parts of a record start with an empty note, so a role on the
    // record does not reach them.
    template <class Visit>
    static void Walk(const std::string& name, const ValueType& type, void* value, FieldNote note, Visit& visit) {
        if (type.kind == ValueType::Kind::Reference) {
            visit(Place{name, note.role, &type, value});
        } else if (type.kind == ValueType::Kind::List && type.Element().kind != ValueType::Kind::Plain) {
            // An empty list has nothing to visit, so a noted count makes the places first. A list
            // "slots" with a count of 3 yields slots1, slots2 and slots3; one without a count is
            // visited at the size it has.
            if (note.count > 0) type.Resize(value, static_cast<size_t>(note.count));
            for (size_t i = 0; i < type.Size(value); ++i)
                Walk(name + std::to_string(i + 1), type.Element(), type.At(value, i), {.role = note.role}, visit);
        } else if (type.kind == ValueType::Kind::Record && name != "bindings") {
            // A part's name is added to that of its record, except for "bindings": it stays bare
            // so that the test above recognises it one level down and does not enter that record.
            for (const auto& part : type.Parts(value))
                Walk(part.name == "bindings" ? part.name : name + part.name, *part.type, part.value, {}, visit);
        }
    }
};

/// What a field means that names no part: the object itself, or the screen that a widget is in.
Component* OwnerOf(SceneObject& object, const ComponentType& type) {
    // A picture or text field is a part to be made, so a graphic further up must not be taken for
    // it.
    if (IsKind<Graphic>(type)) return nullptr;
    // Climbs from the object itself. A widget with a field of its own class is thus bound to
    // itself instead of getting a child of that class, which would need another child in turn.
    for (auto* above = &object; above; above = above->Parent()) {
        for (auto* component : above->Components())
            if (component->Type().IsA(type)) return component;
        // For controls the search ends after the object itself: a button above belongs to
        // something else, and the field wants one of its own.
        if (IsKind<Control>(type)) return nullptr;
    }
    return nullptr;
}

/// Puts a cell's text on a dark pill at its lower right corner.
void PutInPill(SceneObject& text) {
    // The pill becomes a sibling of the text, so this must happen while the text still hangs in
    // its cell; the text moves into the pill further down.
    auto& pill = PanelParts::Picture(*text.Parent(), text.Name() + "Pill", PanelArt::Of("round12"),
                                     PanelArt::ink.WithAlpha(0.82f));
    pill.Rect().SetAnchors({1, 0}, {1, 0});
    pill.Rect().SetPivot({1, 0});
    pill.Rect().SetAnchoredPosition({-4, 4});
    pill.Rect().SetSizeDelta({40, 30});
    // Layout and fitter let the pill grow with its text. With 8 on either side, a text 24 wide
    // gives a pill of 24 + 16 = 40, the width it starts with.
    auto& row = static_cast<LineLayout&>(AddNew(pill.Object(), TypeOf<LineLayout>()));
    row.controlsWidth = true;
    row.SetPadding({8, 8, 0, 0});
    auto& fitter = static_cast<SizeFitter&>(AddNew(pill.Object(), TypeOf<SizeFitter>()));
    fitter.fitsWidth = true;
    fitter.fitsHeight = false;
    text.SetParent(&pill.Object(), false);
    text.Rect().SetSizeDelta({24, 30});
    // Replaces the dark ink that Dress gave the label, which would not show on the dark pill.
    // PutInPill has to come after Dress for this to last.
    text.Get<Label>()->SetColor(Color::white);
}

void FillEntry(SceneObject& object, Component& widget, bool isGrid, int depth);

/// A widget whose class is called an icon stands as one: its pictures lie over each other, its texts in the corners,
/// and all of it is its button.
bool IsIcon(const ComponentType& type) {
    return type.name.ends_with("Icon");
}

// Spreads texts by their running number: 0 goes to the top left, 1 to the bottom right, 2 to the
// bottom left, 3 to the top right. From 4 on they land at the bottom right again.
void PutInCorner(SceneObject& text, int place) {
    // A group of the cell's size goes between the cell and its text; the text fills it with a
    // small margin and finds its corner by alignment alone.
    auto& group = PanelParts::Node(*text.Parent(), text.Name() + "Group");
    group.Rect().Fill();
    text.SetParent(&group, false);
    text.Rect().Fill({5, 1}, {5, 1});
    auto& label = *text.Get<Label>();
    const bool isAbove = place == 0 || place == 3, isLeft = place == 0 || place == 2;
    label.SetStyle({.size = 22,
                    .align = isLeft ? TextAlign::Left : TextAlign::Right,
                    .anchor = isAbove ? TextAnchor::Top : TextAnchor::Bottom,
                    .wraps = false});
    label.SetColor(Color::white);
    label.SetOutline({2, PanelArt::ink});
    label.SetTarget(false);
}

// Fills the unset references of an icon with children of the icon's full size, one over the other
// in the order of the fields. Nested icons come back here; other widgets go to FillEntry.
void FillIcon(SceneObject& object, Component& icon) {
    int texts = 0, pictures = 0;
    References::Of(icon, [&](const References::Place& place) {
        const auto* target = place.type->Target();
        // A reference that is already set is left alone, so nothing is made twice for it.
        if (place.type->Get(place.value)) return;
        // A field without a target class wants a bare scene object, and one for a Transform wants
        // that object's transform; either way an empty node is enough.
        const bool isNode = !target || IsKind<Transform>(*target);
        if (auto* owner = isNode ? nullptr : OwnerOf(object, *target)) {
            place.type->Set(place.value, owner);
            return;
        }
        const auto* type = isNode ? nullptr : Makeable(*target);
        if (!isNode && !type) return Log::Warning("{}: nothing can stand for {}", icon.Type().name, place.name);
        auto& child = PanelParts::Node(object, place.name);
        child.Rect().Fill();
        if (isNode) {
            // The cast gives both arms of the choice one pointer type, since a transform and a
            // scene object are different classes.
            place.type->Set(place.value, target ? static_cast<Kept*>(&child.GetTransform()) : &child);
            // Marker nodes start hidden, unlike those in FillEntry, since they would cover the
            // icon. Names that begin with "select" also get a ring to show when they are switched
            // on.
            child.SetActive(false);
            if (place.name.starts_with("select"))
                PanelParts::Picture(child, PanelArt::Of("ring12"), PanelArt::accent).SetType(ImageType::Sliced);
            return;
        }
        auto& made = AddNew(child, *type);
        place.type->Set(place.value, &made);
        // The test is on what the child now carries, not on the declared class, because Makeable
        // may have chosen another one.
        if (child.Get<Label>()) {
            PutInCorner(child, texts++);
        } else if (auto* image = child.Get<Image>()) {
            const bool isPlus = place.name == "plus";
            image->SetSprite(isPlus ? PanelArt::Of("plus") : PanelArt::Egg(PanelArt::ColoringOf(place.name)));
            if (isPlus) image->SetColor(PanelArt::accent);
            image->SetTarget(false);
            // The first picture alone starts switched on, as they cover one another. The component
            // is switched, not its object, which stays active.
            image->SwitchOn(pictures++ == 0);
        } else if (IsKind<Button>(*type)) {
            // The button has no graphic of its own, so it gets a clear one that covers the whole
            // icon without hiding it.
            PanelParts::Picture(child, nullptr, Color::clear, true);
        } else if (IsIcon(*type)) {
            FillIcon(child, made);
        } else {
            // The entry starts at depth 2, one level closer to the limit in FillEntry, and is
            // hidden because it would cover the icon.
            FillEntry(child, made, true, 2);
            child.SetActive(false);
        }
    });
}

/// Fills a widget that stands as one entry of a list, or as one cell: a picture, up to three texts, buttons on the
/// right.
void FillEntry(SceneObject& object, Component& widget, bool isGrid, int depth) {
    // The choice by name comes first, so an icon class is laid out as an icon even when a list
    // asks for a row.
    if (IsIcon(widget.Type())) return FillIcon(object, widget);
    int texts = 0, pictures = 0;
    // The width that controls have taken from the right edge so far. Controls start to its left,
    // and texts visited later end before it.
    float right = 0;
    References::Of(widget, [&](const References::Place& place) {
        const auto* target = place.type->Target();
        if (place.type->Get(place.value)) return;
        if (!target || IsKind<Transform>(*target)) {
            auto& node = PanelParts::Node(object, place.name);
            place.type->Set(place.value, target ? static_cast<Kept*>(&node.GetTransform()) : &node);
            return;
        }
        // Has to come before Makeable: otherwise a reference to the surrounding screen or to the
        // widget itself would get a new component of that class.
        if (auto* owner = OwnerOf(object, *target)) {
            place.type->Set(place.value, owner);
            return;
        }
        const auto* type = Makeable(*target);
        // Callers begin at depth 1, or 2 inside an icon, and each nested widget adds one. Widgets
        // at depth 4 get no parts of their own, which ends chains of classes that refer to one
        // another.
        if (!type || depth > 3) return Log::Warning("{}: nothing can stand for {}", widget.Type().name, place.name);
        auto& child = PanelParts::Node(object, place.name);
        auto& made = AddNew(child, *type);
        place.type->Set(place.value, &made);
        const auto kind = KindOf(*type);
        // Buttons are asked for by class since KindOf reports them as Widget. What is left over
        // counts as a control: toggles, sliders, gauges, inputs and dropdowns.
        if (IsKind<Button>(*type) ||
            (kind != PanelKind::Text && kind != PanelKind::Picture && kind != PanelKind::Widget)) {
            Dress(child, *type, place.name, 22);
            const float width = kind == PanelKind::Toggle ? 76 : 140, height = kind == PanelKind::Toggle ? 42 : 56;
            child.Rect().SetAnchors({1, 0.5f}, {1, 0.5f});
            child.Rect().SetPivot({1, 0.5f});
            child.Rect().SetAnchoredPosition({-right, 0});
            child.Rect().SetSizeDelta({width, height});
            // Two buttons of 140 show the sum: the first ends at the right edge and leaves 152,
            // the second ends 152 from it and leaves 304. A toggle takes 76 + 12 = 88.
            right += width + 12;
        } else if (kind == PanelKind::Text) {
            Dress(child, *type, place.name, texts == 1 || isGrid ? 22 : 28);
            auto* label = child.Get<Label>();
            // Read after Dress, so that it holds the size just chosen. It is written back below,
            // where only the third and later texts have changed their alignment.
            TextStyle style = label->Style();
            if (isGrid) {
                PutInPill(child);
            } else if (texts < 2) {
                child.Rect().SetAnchors({0, 0}, {1, 1});
                // In a row 96 high the first text reaches from 43 to 87 above the bottom and the
                // second from 11 to 45. The left edge of 84 clears the picture, which is 68 wide.
                child.Rect().SetOffsets({84, texts == 0 ? 43.0f : 11.0f}, {-right - 12, texts == 0 ? -9.0f : -51.0f});
                if (texts == 1) label->SetColor(PanelArt::soft);
            } else {
                style.align = TextAlign::Right;
                child.Rect().Fill({84, 0}, {right, 0});
                child.SetActive(texts == 2);  // more have no room: code may show them
            }
            label->SetStyle(style);
            ++texts;
        } else {
            // A nested widget is filled as a cell whatever its parent is, as it gets just the
            // small square of a picture.
            if (kind == PanelKind::Widget) FillEntry(child, made, true, depth + 1);
            Dress(child, *type, place.name);
            child.Rect().SetAnchors({isGrid ? 0.5f : 0, 0.5f}, {isGrid ? 0.5f : 0, 0.5f});
            child.Rect().SetPivot({isGrid ? 0.5f : 0, 0.5f});
            child.Rect().SetAnchoredPosition({0, 0});
            child.Rect().SetSizeDelta(glm::vec2(isGrid ? 80 : 68));
            // Pictures share one spot, so those after the first start hidden.
            child.SetActive(pictures == 0);
            ++pictures;
        }
    });
    // A third text stands on the right, and the first two leave it room.
    if (texts > 2 && !isGrid)
        for (auto* child : object.Children())
            if (child->Get<Label>() && child->Rect().AnchorMax().y == 1 && child->Rect().OffsetMax().y != 0)
                child->Rect().SetOffsets(child->Rect().OffsetMin(), child->Rect().OffsetMax() - glm::vec2(80, 0));
    // Gives the entry a clear graphic over its whole area if it has none, so that the entry itself
    // and not just its parts has one.
    if (!object.Get<Graphic>()) PanelParts::Picture(object, nullptr, Color::clear, true);
}

/// Builds one panel out of a class's description and a file's hints.
class PanelBuilder {
 public:
    // Keeps references to both arguments, so they must outlive the builder. A builder makes one
    // panel: its lists and counters are not reset.
    PanelBuilder(const ComponentType& of, const json::object& given) : type(of), hints(given) {}

    // Makes the whole tree and returns its root. Fields are bound before operations, which look
    // for the buttons those made, and hidden parts are bound like the rest.
    SceneObject& Build() {
        auto& root = SceneObject::MakeAsleep(std::string(type.name), &Scenes::Shelf(), true);
        root.SetActive(true);
        root.Rect().Fill();
        // The screen component must be on the root before the fields are walked, both to receive
        // the references and to be found by OwnerOf.
        screen = &AddNew(root, type);
        panel = new GeneratedPanel;
        root.AddComponent(*panel);
        auto& background = PanelParts::Node(root, "Background");
        panel->frame = &PanelParts::Node(root, "Panel");
        panel->frame->Rect().SetSizeDelta({1280, 720});

        References::Of(*screen, [&](const References::Place& place) { AddField(place); });
        for (const auto& operation : type.operations) AddOperation(operation);
        for (const auto path : type.nodes) AddNode(root, std::string(path));
        OrderButtons();

        // By default a popup has no lists, at most three fields and three buttons, and nothing to
        // enter. Two texts with two buttons make a popup; one input field in place of a text makes
        // a full screen. Hidden fields do not count, whereas hidden buttons and the back button
        // do.
        panel->isPopup = waiting.empty() && panel->fields.size() <= 3 && buttonCount <= 3 &&
                         std::ranges::all_of(panel->fields, [](const PanelField& field) {
                             return field.kind == PanelKind::Text || field.kind == PanelKind::Picture ||
                                    field.kind == PanelKind::Widget || field.kind == PanelKind::Gauge;
                         });
        // The hint overrules the guess in either direction. It is read before the background and
        // cards, which are built differently for the two forms.
        ReadFlag("popup", panel->isPopup);
        AddBackground(background);
        AddCards();
        panel->title = &PanelParts::Text(*(panel->isPopup ? panel->fieldCard : panel->frame), "Title", 36,
                                         panel->isPopup ? PanelArt::ink : Color::white,
                                         panel->isPopup ? TextAlign::Center : TextAlign::Left);
        PanelParts::MakeBold(*panel->title);
        if (!panel->isPopup) panel->title->SetOutline({3, PanelArt::ink});
        std::string name(type.name);
        // "ShopUI" becomes "Shop" before it is put in words. The hint for a title, where there is
        // one, wins over the name.
        if (name.ends_with("UI")) name.resize(name.size() - 2);
        const auto* title = hints.if_contains("title");
        panel->title->SetText(title ? TextOf(*title) : InWords(name));
        // A field noted as the title is bound to the panel's own title. It had to wait because
        // that label did not exist while the fields were walked.
        if (ownTitle) ownTitle->type->Set(ownTitle->value, panel->title.Get());
        AddLists();
        // Until now the buttons hung directly in the frame, where AddOperation looks for them.
        // Their final parents came into being in AddCards, so the move has to be late.
        for (auto& button : panel->buttons) button.button->Object().SetParent(ButtonParent(button), false);
        if (panel->back)
            panel->back->Object().SetParent(panel->isPopup ? panel->fieldCard.Get() : panel->frame.Get(), false);
        return root;
    }

 private:
    // A missing hint leaves the flag as it was, so the caller's value serves as the default.
    void ReadFlag(std::string_view name, bool& flag) const {
        if (const auto* value = hints.if_contains(name)) ReadValue(*value, flag);
    }
    // An entry under "names" in the hints replaces the caption made from the name. The key is the
    // field's or operation's own name, as References or the class gives it.
    std::string CaptionFor(const std::string& name) const {
        const auto* names = hints.if_contains("names");
        const auto* own = names && names->is_object() ? names->get_object().if_contains(name) : nullptr;
        return own ? TextOf(*own) : CaptionOf(name);
    }
    // Hidden parts are still made and bound, so the screen's code finds its references set. They
    // are merely inactive and left out of the lists that the panel lays out.
    bool IsHidden(std::string_view name) const {
        const auto* hidden = hints.if_contains("hide");
        return hidden && hidden->is_array() && std::ranges::any_of(hidden->get_array(), [&](const json::value& one) {
                   return one == json::string(name);
               });
    }

    // Decides in this order: bare node, owner, button, list or row, and then a field with a row of
    // its own. Each earlier answer returns, so a later test can rely on it having failed.
    void AddField(const References::Place& place) {
        auto& frame = *panel->frame;
        const auto* target = place.type->Target();
        if (!target || IsKind<Transform>(*target)) {
            auto& node = PanelParts::Node(frame, place.name);
            place.type->Set(place.value, target ? static_cast<Kept*>(&node.GetTransform()) : &node);
            return;
        }
        if (auto* owner = OwnerOf(screen->Object(), *target)) {
            place.type->Set(place.value, owner);
            return;
        }
        const auto* made = Makeable(*target);
        if (!made) return Log::Warning("{}: nothing can stand for {}", type.name, place.name);
        if (IsKind<Button>(*made)) {
            auto& button = MakeButton(place.name, made);
            place.type->Set(place.value, &button);
            return;
        }
        const bool isList =
            IsKind<VirtualList>(*made) || IsKind<ScrollArea>(*made) || IsKind<LayoutGroup>(*made) || FillsList(*made);
        // The role alone makes a reference a row template; its class may be an ordinary widget.
        const bool isRow = place.role == References::Role::Row;
        if (isList || isRow) {
            // The card that will hold lists does not exist yet, and whether anything waits here is
            // itself part of the choice between popup and full screen.
            waiting.push_back({place, made, isRow});
            return;
        }
        AddRow(place, *made);
    }

    // Wraps the control in a row with a name label beside it and hands the row to the panel unless
    // it is hidden. Widgets use their drawn form if there is one; other kinds are built here.
    void AddRow(const References::Place& place, const ComponentType& made) {
        if (place.role == References::Role::Title) {
            // Neither row nor label is made; Build binds this place once the title exists.
            ownTitle = place;
            return;
        }
        PanelField field;
        field.kind = KindOf(made);
        field.caption = CaptionFor(place.name);
        field.row = &PanelParts::Node(*panel->frame, place.name + "Row");
        if (auto* drawn = field.kind == PanelKind::Widget ? MakeDrawn(made, *field.row, place.name) : nullptr) {
            place.type->Set(place.value, PartOf(*drawn, made));
            // A drawn widget that is no icon counts as a Block, a kind that the popup rule does
            // not admit. Drawn icons stay Widgets and may stand in a popup.
            if (!IsIcon(made)) field.kind = PanelKind::Block;
            field.control = drawn;
            field.name = &PanelParts::Text(*field.row, "Name", 28, PanelArt::soft);
            field.name->SetText(field.caption);
            if (IsHidden(place.name))
                field.row->SetActive(false);
            else
                panel->fields.push_back(field);
            return;
        }
        auto& control = PanelParts::Node(*field.row, place.name);
        field.control = &control;
        auto& component = AddNew(control, made);
        place.type->Set(place.value, &component);
        // Fills the references inside the widget first; Dress then looks at what the object itself
        // carries.
        if (field.kind == PanelKind::Widget) FillEntry(control, component, true, 1);
        Dress(control, made, place.name);
        field.name = &PanelParts::Text(*field.row, "Name", 28, PanelArt::soft);
        field.name->SetText(field.caption);
        field.isName = place.role == References::Role::Name;
        if (IsHidden(place.name))
            field.row->SetActive(false);
        else
            panel->fields.push_back(field);
    }

    // The class must be Button or derive from it, as the cast is unchecked. The caller binds the
    // result, since a button made for an operation has no field to bind.
    Button& MakeButton(const std::string& name, const ComponentType* kind) {
        auto& object = PanelParts::Node(*panel->frame, name);
        auto& button = static_cast<Button&>(AddNew(object, *kind));
        // One button at most leads back, the first that qualifies. With a hint, only the name it
        // gives qualifies, and a button that LeadsBack would accept stays an ordinary one.
        const bool isBack = !panel->back && (BackHint().empty() ? LeadsBack(name) : BackHint() == name);
        // Hiding is asked for first, so a hidden button does not take the place of the back button
        // and a later one still can.
        if (IsHidden(name))
            object.SetActive(false);
        else if (isBack)
            panel->back = &button;
        else
            panel->buttons.push_back({CaptionFor(name), &button});
        // Counts hidden and back buttons too; the popup rule in Build depends on that.
        ++buttonCount;
        return button;
    }
    std::string BackHint() const {
        std::string name;
        if (const auto* value = hints.if_contains("back")) ReadText(*value, name);
        return name;
    }

    /// An operation and the button field of the same words are one button.
    void AddOperation(const OperationInfo& operation) {
        // An operation that needs something other than a plain value gets no button, since a click
        // has no such object to hand over.
        if (operation.parameter && operation.parameter->kind != ValueType::Kind::Plain) return;
        const std::string name(operation.name), caption = CaptionOf(name);
        Button* button = nullptr;
        // Buttons are compared by caption, not by name, and the last match wins. Hidden buttons
        // are children of the frame as well, so they are found and bound instead of being made
        // again.
        for (auto* child : panel->frame->Children())
            if (auto* known = child->Get<Button>(); known && CaptionOf(child->Name()) == caption) button = known;
        if (!button) button = &MakeButton(name, &TypeOf<Button>());
        // The operation is added to what the button already calls; several operations with one
        // caption end up on the same button.
        button->clicked.bindings.push_back({screen, name, {}});
    }

    void AddNode(SceneObject& root, const std::string& path) {
        // "Slot_{1..8}/Icon" stands for eight paths.
        const auto open = path.find('{'), dots = path.find("..", open), close = path.find('}', open);
        // For "Slot_{1..8}/Icon" the brace opens at 5, the dots stand at 7 and the brace closes at
        // 10, which cuts out "1" and "8". A path without a complete range fails this test and is
        // taken literally.
        if (open != std::string::npos && dots < close && close != std::string::npos) {
            const int first = ToNumber<int>(path.substr(open + 1, dots - open - 1)).value_or(0);
            const int last = ToNumber<int>(path.substr(dots + 2, close - dots - 2)).value_or(0);
            // A further range stays in the rest of the path and is opened by the recursive call:
            // two ranges of 2 and 3 give 6 paths. A range that runs downwards makes nothing.
            for (int i = first; i <= last; ++i)
                AddNode(root, path.substr(0, open) + std::to_string(i) + path.substr(close + 1));
            return;
        }
        auto* node = &root;
        for (const auto& name : Split(path, '/')) {
            // Existing nodes are reused, so paths with a common beginning share their parents, and
            // a path may lead into parts built earlier, such as Panel.
            auto* child = node->Find(name);
            node = child ? child : &PanelParts::Node(*node, name);
        }
    }

    /// The main button is the first that does not lead back; help, rules and settings never are.
    void OrderButtons() {
        auto& buttons = panel->buttons;
        std::string main;
        if (const auto* value = hints.if_contains("main")) ReadText(*value, main);
        const auto isMain = [&](const PanelButton& one) {
            const std::string& name = one.button->Object().Name();
            // A hint is compared with the object's name, exactly. Without it, the caption decides,
            // with case respected.
            if (!main.empty()) return name == main;
            const std::string caption = CaptionOf(name);
            return std::ranges::none_of(
                std::initializer_list<std::string_view>{"Help", "Rule", "Setting", "Info", "Question"},
                [&](std::string_view minor) { return caption.find(minor) != std::string::npos; });
        };
        // Brings the main button to the front and keeps the order of the others: Help, Play, Shop
        // becomes Play, Help, Shop. If none qualifies the order stands, and the front button still
        // gets the main look below.
        if (const auto first = std::ranges::find_if(buttons, isMain); first != buttons.end())
            std::rotate(buttons.begin(), first, first + 1);
        for (size_t i = 0; i < buttons.size(); ++i)
            PanelParts::DressButton(buttons[i].button->Object(), buttons[i].caption,
                                    LookOf(buttons[i].button->Object().Name(), i == 0));
    }

    /// What a hint says; else the first button is the main one.
    std::string LookOf(const std::string& name, bool isFirst) const {
        // The default stays in place unless "looks" is an object with an entry for this button.
        std::string look = isFirst ? "main" : "plain";
        const auto* looks = hints.if_contains("looks");
        if (const auto* own = looks && looks->is_object() ? looks->get_object().if_contains(name) : nullptr)
            ReadText(*own, look);
        return look;
    }

    void AddBackground(SceneObject& background) {
        // Reaches 2000 beyond the frame on every side, so that displays of other shapes are
        // covered too.
        background.Rect().Fill({-2000, -2000}, {-2000, -2000});
        bool liesOver = false;
        ReadFlag("overlay", liesOver);
        // An overlay keeps an empty background node without any shade, so what lies behind the
        // panel stays visible.
        if (liesOver) return;
        auto& shade = *new Shade;
        background.AddComponent(shade);
        if (panel->isPopup) {
            const Color dim = Color::Hex(0x0F1E38, 0.6f);
            shade.SetColors(dim, dim);
        } else {
            constexpr Color upper = PanelArt::sky, lower = PanelArt::horizon, grass = Color::Hex(0x9AD592);
            // The gradient goes back to the frame's height but stays wide, so that its end colours
            // fall on the frame's edges, where the plain areas Above and Below carry on.
            background.Rect().SetOffsets({-2000, 0}, {2000, 0});
            shade.SetColors(upper, lower);
            // On displays higher than the frame it goes on in the colours of its edges.
            const auto goOn = [&](const char* name, Color color, float edge, float height) {
                // The sign of the height gives the direction from the edge: 2000 at the top edge
                // spans 0 to 2000 upwards, -2000 at the bottom edge spans -2000 to 0.
                auto& rect = PanelParts::Picture(background, name, nullptr, color).Rect();
                rect.SetAnchors({0, edge}, {1, edge});
                rect.SetOffsets({0, std::min(height, 0.0f)}, {0, std::max(height, 0.0f)});
            };
            goOn("Above", upper, 1, 2000);
            goOn("Below", grass, 0, -2000);
            const auto strip = [&](const char* picture, float edge, float height) {
                auto& image = PanelParts::Picture(background, picture, PanelArt::Of(picture), Color::white);
                image.SetType(ImageType::Tiled);
                image.Rect().SetAnchors({0, edge}, {1, edge});
                image.Rect().SetOffsets({0, std::min(height, 0.0f)}, {0, std::max(height, 0.0f)});
            };
            // Same rule as above, but pointing inwards: the clouds hang 96 down from the top edge
            // and the hills rise 250 from the bottom edge.
            strip("clouds", 1, -96);
            strip("hills", 0, 250);
        }
    }

    void AddCards() {
        auto& frame = *panel->frame;
        const auto card = [&](const char* name) {
            auto& made = PanelParts::Card(frame, name);
            PanelParts::Scroll(made, "View");
            return &made;
        };
        // A popup gets none of these, so its listCard, sideCard and buttonView are not set here;
        // code that uses them has to ask for isPopup first.
        if (!panel->isPopup) {
            panel->listCard = &PanelParts::Card(frame, "Lists");
            panel->sideCard = card("Side");
            auto& rail = PanelParts::Node(frame, "Buttons");
            const auto scroller = PanelParts::Scroll(rail, "View");
            rail.Rect().Fill();
            panel->buttonView = &scroller.area->Object();
            // The fades at the ends of the button rail are made invisible by their alpha and stay
            // in the tree.
            for (const char* fade : {"FadeAbove", "FadeBelow"})
                panel->buttonView->Find(fade)->Get<Shade>()->SetAlpha(0);
        }
        panel->fieldCard = card("Fields");
        if (panel->back && !panel->isPopup) {
            // The back button is not among panel->buttons, so OrderButtons has not dressed it. It
            // must be dressed before the arrow is added, which goes into the Face that this makes.
            PanelParts::DressButton(panel->back->Object(), "", "plain");
            auto& arrow = PanelParts::Picture(*panel->back->Object().Find("Face"), "Arrow", PanelArt::Of("back"),
                                              PanelArt::accent);
            arrow.SetType(ImageType::Simple);
            arrow.Rect().SetSizeDelta({32, 32});
        } else if (panel->back) {
            PanelParts::DressButton(panel->back->Object(), CaptionFor(panel->back->Object().Name()), "plain");
        }
    }
    SceneObject* ButtonParent(const PanelButton& button) const {
        if (panel->isPopup) return panel->fieldCard.Get();
        // Compares addresses, so the argument must be the element of panel->buttons itself and not
        // a copy. The main button stays in the frame; the others go into the scrolling rail.
        if (&button == &panel->buttons.front()) return panel->frame.Get();
        return &panel->buttonView->Get<ScrollArea>()->Content()->Object();
    }

    // ---- lists

    struct Waiting {
        // The place to bind later, with the role and name it was found under.
        References::Place place;
        // The class that Makeable chose, which may differ from the one the field declares.
        const ComponentType* type;
        bool isRow;
    };

    void AddLists() {
        if (waiting.empty()) return;
        PanelParts::Picture(*panel->listCard, "Head", PanelArt::Of("card_head"), Color::white);
        // A row template and the list that shows it belong together when their names begin alike.
        for (const auto& list : waiting)
            if (!list.isRow) AddList(list.place, list.type, nullptr, nullptr);
        // Row templates come after the lists, each with a tab and a view of its own; the null list
        // type tells AddList that there is no list component to bind.
        for (const auto& row : waiting) {
            if (!row.isRow) continue;
            AddList(row.place, nullptr, row.type, &row.place);
        }
    }

    // Makes a tab and a scrolling view under the place's name, then binds the list component, the
    // row template or both. A row type requires a row place, which is dereferenced without a
    // check.
    void AddList(const References::Place& place, const ComponentType* listType, const ComponentType* rowType,
                 const References::Place* row) {
        auto& card = *panel->listCard;
        PanelList list;
        list.caption = CaptionFor(place.name);
        auto& tab = PanelParts::Node(card, place.name + "Tab");
        AddNew(tab, TypeOf<Button>());
        PanelParts::Picture(tab, nullptr, Color::clear, true);
        list.tab = &tab;
        list.name = &PanelParts::Text(tab, "Name", 28, PanelArt::ink);
        PanelParts::MakeBold(*list.name);
        list.name->SetText(list.caption);
        list.countPill = &PanelParts::Picture(tab, "Count", PanelArt::Of("round12"), PanelArt::chosen).Object();
        list.count = &PanelParts::Text(*list.countPill, "Text", 22, PanelArt::accent, TextAlign::Center);
        list.count->Rect().Fill();
        list.underline = &PanelParts::Picture(tab, "Underline", PanelArt::Of("round6"), PanelArt::accent).Object();

        const auto scroller = PanelParts::Scroll(card, place.name + "View");
        list.view = &scroller.area->Object();
        list.content = scroller.content;
        // A field for a scroll area gets the one just made instead of a second one inside it.
        if (listType && listType->IsA(TypeOf<ScrollArea>())) {
            place.type->Set(place.value, scroller.area);
        } else if (listType && FillsList(*listType)) {
            auto& own = AddNew(*list.view, *listType);
            place.type->Set(place.value, &own);
            ConnectList(own, list, *scroller.area);
        } else if (listType) {
            // A layout group arranges its own children and so belongs on the content; other lists,
            // such as a virtual list, sit on the view.
            auto& holder = listType->IsA(TypeOf<LayoutGroup>()) ? *list.content : *list.view;
            place.type->Set(place.value, &AddNew(holder, *listType));
        }
        if (rowType) {
            // The order is fixed: AddPattern settles whether the list is a grid, and AddLayout
            // needs to know.
            AddPattern(list, *row, *rowType);
            AddLayout(*list.content, list.isGrid);
            AddNew(*list.content, TypeOf<SizeFitter>());
        }
        // The list is stored as a copy, so this has to stay last, after isGrid and the other
        // members are set.
        panel->lists.push_back(list);
    }

    // Puts one inactive model of an entry into the list's content, binds it to the row's place and
    // settles isGrid. A drawn model keeps its own size and look, and is a grid cell only if it is
    // an icon.
    static void AddPattern(PanelList& list, const References::Place& row, const ComponentType& rowType) {
        if (auto* drawn = MakeDrawn(rowType, *list.content, row.name)) {
            row.type->Set(row.value, PartOf(*drawn, rowType));
            drawn->SetActive(false);
            list.isGrid = IsIcon(rowType);
            return;
        }
        auto& pattern = PanelParts::Node(*list.content, row.name);
        auto& component = AddNew(pattern, rowType);
        row.type->Set(row.value, &component);
        // Asked before the entry is filled, because FillEntry lays out cells and rows differently.
        list.isGrid = IsGrid(component);
        FillEntry(pattern, component, list.isGrid, 1);
        if (list.isGrid)
            DressCell(pattern);
        else
            Underline(pattern);
        pattern.Rect().SetSizeDelta({408, 96});
        pattern.SetActive(false);
    }

    /// Whether a widget is a list by itself.
    static bool FillsList(const ComponentType& type) {
        // The sign is a field noted with the role Rows among the class's own fields; records
        // inside it are not searched.
        return std::ranges::any_of(type.Fields(),
                                   [](const FieldInfo& field) { return field.note.role == FieldNote::Role::Rows; });
    }
    static void ConnectList(Component& own, PanelList& list, ScrollArea& area) {
        // The first pass only makes row templates, skipping the parts that the second pass binds.
        // With several templates, the last one decides whether the list is a grid.
        References::Of(own, [&](const References::Place& place) {
            const auto* target = place.type->Target();
            const bool isPart =
                !target || IsKind<Transform>(*target) || IsKind<LayoutGroup>(*target) || IsKind<ScrollArea>(*target);
            if (const auto* row = isPart ? nullptr : Makeable(*target)) AddPattern(list, place, *row);
        });
        AddLayout(*list.content, list.isGrid);
        // The second pass binds the scroll area, content and layout group. It cannot be merged
        // with the first: the layout group exists only after AddLayout, which needs the finished
        // isGrid.
        References::Of(own, [&](const References::Place& place) {
            const auto* target = place.type->Target();
            if (target && IsKind<ScrollArea>(*target)) place.type->Set(place.value, &area);
            if (target && IsKind<Transform>(*target)) place.type->Set(place.value, &list.content->GetTransform());
            if (target && IsKind<LayoutGroup>(*target)) place.type->Set(place.value, list.content->Get<LayoutGroup>());
        });
    }

    /// Entries with a picture and at most one text stand in a grid.
    static bool IsGrid(Component& row) {
        if (IsIcon(row.Type())) return true;
        int texts = 0, pictures = 0;
        // Counts by the declared classes, before anything has been made for them.
        References::Of(row, [&](const References::Place& place) {
            const auto* target = place.type->Target();
            if (!target || IsKind<Transform>(*target)) return;
            texts += IsKind<Label>(*target) ? 1 : 0;
            pictures +=
                !IsKind<Label>(*target) && (IsKind<Graphic>(*target) || KindOf(*target) == PanelKind::Widget) ? 1 : 0;
            // A control counts as two texts, so one is enough to rule out a grid. A picture with
            // one label gives 1 and 1, a grid; a picture with a button has 2 texts and stands as a
            // row.
            if (IsKind<Control>(*target)) texts += 2;
        });
        return pictures > 0 && texts <= 1;
    }
    static void DressCell(SceneObject& cell) { PanelParts::Picture(cell, PanelArt::Of("cell"), Color::white, true); }
    static void Underline(SceneObject& row) {
        auto& line = PanelParts::Picture(row, "Rule", nullptr, PanelArt::line);
        line.Rect().SetAnchors({0, 0}, {1, 0});
        // A line one unit high along the lower edge, across the full width of the row.
        line.Rect().SetOffsets({0, 0}, {0, 1});
    }
    static void AddLayout(SceneObject& content, bool isGrid) {
        if (isGrid) {
            auto& grid = static_cast<GridLayout&>(AddNew(content, TypeOf<GridLayout>()));
            grid.SetSpacing({12, 12});
            grid.SetPadding({20, 20, 16, 20});
        } else {
            auto& column = static_cast<LineLayout&>(AddNew(content, TypeOf<LineLayout>()));
            column.isColumn = true;
            // Rows take the width of the column, so the width set on the pattern does not decide
            // how wide they end up.
            column.controlsWidth = column.expandsWidth = true;
            column.SetPadding({20, 20, 0, 12});
        }
    }

    const ComponentType& type;
    const json::object& hints;
    Component* screen = nullptr;
    GeneratedPanel* panel = nullptr;
    // Lists and row templates in the order of the fields, from AddField until AddLists makes them.
    std::vector<Waiting> waiting;
    std::optional<References::Place> ownTitle;  // a field for the title itself
    int buttonCount = 0;
};

}  // namespace

// Captions are turned into text while a panel is built, so this affects panels made afterwards. An
// empty function brings back the plain choice in TextOf.
void SetPanelTexts(Translate newTranslate) {
    *translate = std::move(newTranslate);
}

// Used by Generate and Widgets alike, so that both arrive at the same class for an address. An
// empty function means that names are class names.
void SetPanelClasses(std::function<std::string(const std::string&)> newClassOf) {
    *classOf = std::move(newClassOf);
}

// The class needs a make function, which Generate checks before it calls this. The hints are read
// during the call and not kept.
SceneObject& MakeGenerated(const ComponentType& type, const json::object& hints) {
    return PanelBuilder(type, hints).Build();
}

namespace {

/// A template whose file is missing, or holds only hints, is made from the class of its name.
SceneObject* Generate(const std::string& address, const json::value& file, const TemplateGenerator::Templates& parts) {
    // Static because the builder holds a reference to its hints; it serves files that are missing
    // or are not an object.
    static const json::object none;
    // "UI/Panels/ShopUI" gives "ShopUI". Without a slash, rfind returns npos, and adding 1 wraps
    // to 0, so the whole address is the name.
    const std::string name = address.substr(address.rfind('/') + 1);
    const auto* type = ComponentType::Find(*classOf ? (*classOf)(name) : name);
    const auto* hints = file.if_object();
    // Null says that no panel can be made for this address, because the class is unknown or cannot
    // be made itself.
    if (!type || !type->make) return nullptr;
    // MakeDrawn reads this while the panel is being built. It is cleared right after, since the
    // templates are borrowed for this call.
    drawnParts = &parts;
    auto& made = MakeGenerated(*type, hints ? *hints : none);
    drawnParts = nullptr;
    return &made;
}

/// The classes of its widgets may have been drawn.
std::vector<std::string> Widgets(const std::string& address) {
    // Has to find the class exactly as Generate does, or it would list the widgets of another one.
    const std::string name = address.substr(address.rfind('/') + 1);
    const auto* type = ComponentType::Find(*classOf ? (*classOf)(name) : name);
    std::vector<std::string> found;
    // Looks through lists at their elements but does not enter records. The result may repeat an
    // address or name one without a drawing; MakeDrawn copes with a missing entry by returning
    // null.
    const std::function<void(const ValueType&)> look = [&](const ValueType& field) {
        if (field.kind == ValueType::Kind::List) return look(field.Element());
        if (field.kind == ValueType::Kind::Reference && field.Target())
            found.push_back("UI/Widgets/" + std::string(field.Target()->name));
    };
    if (type)
        for (const auto& field : type->Fields()) look(*field.type);
    return found;
}
// Nothing else here refers to this object: its construction at start-up is what hands over the two
// functions.
const TemplateGenerator generator{&Generate, &Widgets};

}  // namespace
}  // namespace engine
