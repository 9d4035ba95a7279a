/*
 * Builds the scene objects of generated panels from a few primitives. Node makes a child, Picture
 * and Text put graphics on it, and the Dress methods arrange these and hand them to the control by
 * field name. That control has to be on the object before it is dressed, otherwise only the looks
 * are made. Scroll wires a view, its content, two fades and a bar to a ScrollEdges, which updates
 * them in LateUpdate.
 */
#include "engine/ui/generated/panel_parts.h"

#include "engine/scene/component_type.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace engine {
namespace {

/// Sets fields that only templates can set, by their names.
template <class T>
void SetField(Component& component, std::string_view name, T value) {
    // The name must be a described field and T its exact type, because neither the lookup nor the
    // cast is checked. That is why callers spell out Ref<Graphic>(&face) instead of passing the
    // image.
    const auto* field = component.Type().Field(name);
    *static_cast<T*>(field->In(component)) = std::move(value);
}

template <class T>
T& AddAsleep(SceneObject& object) {
    auto* made = new T;
    object.AddComponent(*made);
    return *made;
}

}  // namespace

REGISTER(ScrollEdges)

void PanelParts::Put(SceneObject& object, float x, float y, float width, float height) {
    auto& rect = object.Rect();
    // The caller's y counts downwards and the anchored position upwards, hence the minus:
    // Put(object, 3, 3, 36, 36) sets the position (3, -3). Rounding keeps edges on whole units.
    const glm::vec2 place(std::round(x), -std::round(y)), size(std::round(width), std::round(height));
    // ScrollEdges calls this from LateUpdate, so an unchanged place returns before any setter
    // runs.
    if (rect.AnchorMin() == glm::vec2(0, 1) && rect.AnchorMax() == glm::vec2(0, 1) && rect.Pivot() == glm::vec2(0, 1) &&
        rect.AnchoredPosition() == place && rect.SizeDelta() == size)
        return;
    // With both anchors in the same corner the size delta is the plain size, and with the pivot
    // there too the position is that of the upper left corner.
    rect.SetAnchors({0, 1}, {0, 1});
    rect.SetPivot({0, 1});
    rect.SetAnchoredPosition(place);
    rect.SetSizeDelta(size);
}

SceneObject& PanelParts::Node(SceneObject& parent, const std::string& name) {
    auto& node = SceneObject::MakeAsleep(name, &parent, true);
    node.SetActive(true);
    return node;
}

Image& PanelParts::Picture(SceneObject& object, PanelArt::Picture sprite, Color color, bool isTarget) {
    // An Image that is already there is restyled, so the object does not get a second one.
    auto* known = object.Get<Image>();
    auto& image = known ? *known : AddAsleep<Image>(object);
    image.SetSprite(std::move(sprite));
    image.SetType(ImageType::Sliced);
    image.SetColor(color);
    image.SetTarget(isTarget);
    return image;
}

Image& PanelParts::Picture(SceneObject& parent, const std::string& name, PanelArt::Picture sprite, Color color) {
    // The target flag keeps its default of false, so the child does not take input meant for the
    // control's own Image.
    return Picture(Node(parent, name), std::move(sprite), color);
}

Label& PanelParts::Text(SceneObject& parent, const std::string& name, float size, Color color, TextAlign align) {
    auto& label = AddAsleep<Label>(Node(parent, name));
    label.SetStyle({.size = size,
                    .align = align,
                    .anchor = TextAnchor::Middle,
                    .wraps = false,
                    .overflow = TextOverflow::Ellipsis});
    label.SetColor(color);
    label.SetTarget(false);
    return label;
}

void PanelParts::MakeBold(Label& label) {
    TextStyle style = label.Style();
    style.isBold = true;
    label.SetStyle(style);
}

void PanelParts::SetWords(Label& label, const std::string& text, float width, float size) {
    TextStyle style = label.Style();
    style.size = size;
    style.wraps = false;
    // A label may still carry the tighter or wider spacing of an earlier two-line text, so it is
    // reset before measuring.
    style.lineSpacing = 1;
    label.SetText(text);
    // The text has to be set before this, as the layout measures the label's own text. A text
    // exactly as wide as the limit stays on one line.
    if (label.Layout().PreferredSize(style, 0).x > width) {
        style.size = 22;
        style.wraps = true;
        // Chosen so that 22 * lineHeight * lineSpacing is 28, whatever the line height of the
        // font.
        style.lineSpacing = 28 / (22 * Font::lineHeight);
    }
    label.SetStyle(style);
}

void PanelParts::DressButton(SceneObject& object, const std::string& caption, const std::string& look) {
    Picture(object, PanelArt::Of("button_" + look), Color::white, true);
    auto& face = Picture(object, "Face", PanelArt::Of("face_" + look), Color::white);
    face.Rect().Fill({3, 9}, {3, 3});
    const Color color = look == "plain" ? PanelArt::accent : look == "spend" ? PanelArt::ink : Color::white;
    auto& text = Text(face.Object(), "Text", 28, color, TextAlign::Center);
    MakeBold(text);
    text.Rect().Fill({9, 0}, {9, 0});
    text.SetText(caption);
    if (auto* button = object.Get<Button>()) {
        SetField(*button, "target", Ref<Graphic>(&face));
        // It lies under the words, in place of the face, and is darker where they are white.
        auto& cover = Picture(object, "Disabled", PanelArt::Of("button_off"),
                              look == "plain" ? Color::white : Color::Hex(0xC2BFBB));
        cover.Rect().Fill();
        // First among the children, it lies beneath the face. The clear disabled colour set below
        // takes the face away so that the cover is seen, while the words are an object of their
        // own and stay.
        cover.Object().SetIndex(0);
        cover.Object().SetActive(false);
        SetField(*button, "disabledCover", Ref<SceneObject>(&cover.Object()));
        SetField(*button, "look",
                 ControlLook{.pressed = Color(0.9f, 0.93f, 0.98f), .disabled = Color::clear, .sinks = 6});
    }
}

void PanelParts::DressToggle(SceneObject& object) {
    Picture(object, PanelArt::Of("switch"), PanelArt::edge, true);
    auto& on = Picture(object, "On", PanelArt::Of("switch"), PanelArt::good);
    on.Rect().Fill();
    auto& knobOff = Picture(object, "Knob", PanelArt::Of("knob"), Color::white);
    Put(knobOff.Object(), 3, 3, 36, 36);
    // Moved to the front of the children so that the "On" picture, which fills the whole switch,
    // hides this knob when it shows. Left last, it would be drawn over it, and two knobs would be
    // seen.
    knobOff.Object().SetIndex(0);
    auto& cover = Picture(on.Object(), "Knob", PanelArt::Of("knob"), Color::white);
    // The places are fixed for a switch of 76 by 42: 37 + 36 leaves 3 on the right, as the other
    // knob has on the left, and 3 + 36 leaves 3 in height.
    Put(cover.Object(), 37, 3, 36, 36);
    if (auto* toggle = object.Get<Toggle>()) {
        SetField(*toggle, "mark", Ref<Graphic>(&on));
    }
}

void PanelParts::DressSlider(SceneObject& object) {
    // A clear picture makes the whole object a target, not just the track, which is only 12 high.
    Picture(object, nullptr, Color::clear, true);
    auto& track = Picture(object, "Track", PanelArt::Of("round6"), PanelArt::bar);
    track.Rect().SetAnchors({0, 0.5f}, {1, 0.5f});
    track.Rect().SetOffsets({0, -6}, {0, 6});
    auto& area = Node(track.Object(), "Sliding Area");
    // The inset of 20 is half the handle's width, so that the handle stays within the track at
    // both ends.
    area.Rect().Fill({20, 0}, {20, 0});
    auto& fill = Picture(area, "Fill", PanelArt::Of("round6"), PanelArt::accent);
    fill.Rect().SetAnchors({0, 0}, {0, 1});
    // Reaches back over the inset of 20, so the fill begins at the end of the track and not at
    // that of the area.
    fill.Rect().SetOffsets({-20, 0}, {0, 0});
    auto& handle = Picture(area, "Handle", PanelArt::Of("knob"), Color::white);
    handle.Rect().SetAnchors({0, 0.5f}, {0, 0.5f});
    handle.Rect().SetSizeDelta({40, 40});
    if (auto* slider = object.Get<Slider>()) {
        SetField(*slider, "fill", Ref<RectTransform>(&fill.Rect()));
        SetField(*slider, "handle", Ref<RectTransform>(&handle.Rect()));
    }
}

void PanelParts::DressGauge(SceneObject& object) {
    Picture(object, PanelArt::Of("gauge"), Color::white);
    auto& area = Node(object, "Sliding Area");
    area.Rect().Fill({4, 4}, {4, 4});
    auto& handle = Picture(area, "Handle", PanelArt::Of("gauge_fill"), PanelArt::good);
    handle.Rect().Fill();
    if (auto* bar = object.Get<ScrollBar>()) {
        SetField(*bar, "handle", Ref<RectTransform>(&handle.Rect()));
        // The gauge is a scroll bar that only displays. As it is permanently disabled, its
        // disabled colour is set to white below, which leaves the fill its own colour.
        bar->SetInteractable(false);
        SetField(*bar, "look", ControlLook{.disabled = Color::white});
    }
}

void PanelParts::DressInput(SceneObject& object) {
    Picture(object, PanelArt::Of("input"), Color::white, true);
    auto& text = Text(object, "Text", 28, PanelArt::ink);
    auto& hint = Text(object, "Hint", 28, PanelArt::hint);
    // Both get the same insets, so the hint stands where the typed text will.
    for (auto* label : {&text, &hint}) label->Rect().Fill({16, 0}, {16, 0});
    auto& cursor = Picture(object, "Cursor", nullptr, PanelArt::accent);
    cursor.Rect().SetSizeDelta({2, 32});
    cursor.Rect().SetPivot({0, 0});
    cursor.Object().SetActive(false);
    if (auto* field = object.Get<InputField>()) {
        SetField(*field, "label", Ref<Label>(&text));
        SetField(*field, "hint", Ref<Graphic>(&hint));
        SetField(*field, "cursorMark", Ref<RectTransform>(&cursor.Rect()));
    }
}

void PanelParts::DressDropdown(SceneObject& object) {
    Picture(object, PanelArt::Of("input"), Color::white, true);
    auto& text = Text(object, "Text", 28, PanelArt::ink);
    // The 44 on the right keep the text off the chevron, which, centred 26 from the edge and 24
    // wide, reaches 38 inwards.
    text.Rect().Fill({16, 0}, {44, 0});
    auto& chevron = Picture(object, "Chevron", PanelArt::Of("chevron"), PanelArt::soft);
    chevron.Rect().SetAnchors({1, 0.5f}, {1, 0.5f});
    chevron.Rect().SetAnchoredPosition({-26, 0});
    chevron.Rect().SetSizeDelta({24, 24});

    auto& list = Node(object, "Template");
    list.Rect().SetAnchors({0, 0}, {1, 0});
    // Anchored to the lower edge with its pivot on top, the list hangs 4 below the control and
    // grows downwards. Its width delta of 0 keeps it as wide as the control.
    list.Rect().SetPivot({0.5f, 1});
    list.Rect().SetAnchoredPosition({0, -4});
    list.Rect().SetSizeDelta({0, 56});
    Picture(list, PanelArt::Of("round12"), Color::white, true);
    auto& layout = list.Add<LineLayout>();
    layout.isColumn = true;
    layout.controlsWidth = layout.expandsWidth = true;
    layout.SetPadding({2, 2, 2, 2});
    list.Add<SizeFitter>();
    auto& edge = Picture(list, "Edge", PanelArt::Of("ring12"), PanelArt::edge);
    edge.Rect().Fill();
    // The column would otherwise line the ring up as if it were another choice; ignored, it can
    // fill the whole list.
    edge.Object().Add<LayoutElement>().SetIgnored(true);
    auto& row = Node(list, "Item");
    row.Rect().SetSizeDelta({196, 56});
    Picture(row, PanelArt::Of("round12"), Color::white, true);
    auto& mark = Picture(row, "Mark", PanelArt::Of("round12"), PanelArt::chosen);
    mark.Rect().Fill();
    auto& choice = Text(row, "Text", 28, PanelArt::ink);
    choice.Rect().Fill({16, 0}, {16, 0});
    SetField(row.Add<Toggle>(), "mark", Ref<Graphic>(&mark));
    // Hidden only after its parts are built; the dropdown receives it as its list.
    list.SetActive(false);
    if (auto* dropdown = object.Get<Dropdown>()) {
        SetField(*dropdown, "caption", Ref<Label>(&text));
        SetField(*dropdown, "list", Ref<SceneObject>(&list));
    }
}

SceneObject& PanelParts::Card(SceneObject& parent, const std::string& name) {
    auto& card = Node(parent, name);
    auto& shadow = Picture(card, "Shadow", PanelArt::Of("shadow"), Color::white);
    // Negative insets let the shadow stick out beyond the card. It is made before the face and so
    // lies beneath it.
    shadow.Rect().Fill({-14, -22}, {-14, -8});
    Picture(card, "Face", PanelArt::Of("card"), Color::white).Rect().Fill();
    return card;
}

PanelParts::Scroller PanelParts::Scroll(SceneObject& card, const std::string& name) {
    auto& view = Node(card, name);
    Picture(view, nullptr, Color::clear, true);
    AddAsleep<Mask>(view);
    auto& content = Node(view, "Content");
    // The content starts without a size; whoever fills it has to give it one, since the scroll
    // range and the bar are worked out from its bounds.
    Put(content, 0, 0, 0, 0);
    auto& area = AddAsleep<ScrollArea>(view);
    area.isHorizontal = false;
    area.SetContent(&content.Rect());

    // It sits on the card and not on the view, because LateUpdate places the bar in the rect of
    // its own object and the bar is a child of the card.
    auto& edges = AddAsleep<ScrollEdges>(card);
    const auto fade = [&](const char* edge, float anchor) -> Shade& {
        auto& shade = AddAsleep<Shade>(Node(view, edge));
        shade.SetTarget(false);
        shade.Rect().SetAnchors({0, anchor}, {1, anchor});
        shade.Rect().SetPivot({0.5f, anchor});
        // Anchor 1 gives a strip from 32 below the upper edge up to it, anchor 0 one from the
        // lower edge to 32 above it. As children made after the content, the strips lie over it.
        shade.Rect().SetOffsets({9, anchor == 0 ? 0.0f : -32.0f}, {-9, anchor == 0 ? 32.0f : 0.0f});
        const Color none = PanelArt::card.WithAlpha(0);
        shade.SetColors(anchor == 0 ? none : PanelArt::card, anchor == 0 ? PanelArt::card : none);
        return shade;
    };
    edges.area = &area;
    edges.upper = &fade("FadeAbove", 1);
    edges.lower = &fade("FadeBelow", 0);
    edges.bar = &Picture(card, "Bar", PanelArt::Of("round6"), PanelArt::bar).Rect();
    return {&area, &content};
}

void ScrollEdges::LateUpdate() {
    // Only the area and its content are checked; the fades and the bar have to be set, as Scroll
    // does.
    if (!area || !area->Content()) return;
    const auto view = area->Viewport().Bounds();
    // Measured in the viewport's own space, so that the edges of both can be compared directly.
    const auto whole = area->Content()->BoundsIn(area->Viewport());
    const float above = whole.Top() - view.Top(), below = view.y - whole.y;
    const bool isActive = area->IsLive();
    upper->Object().SetActive(above > 1);
    lower->Object().SetActive(below > 1);
    const bool scrolls = isActive && whole.height > view.height + 1;
    bar->Object().SetActive(scrolls);
    if (!scrolls) return;
    const float track = view.height - 12;
    // A view of 412 has a track of 400; content of 1000 gives a bar of 400 * 400 / 1000 = 160.
    // Very long content stops at 48, so that the bar stays visible.
    const float length = std::max(48.0f, track * track / whole.height);
    const float room = track - length;
    // The divisor is above 1 here because of the early return. In the example, 294 hidden above
    // out of 588 gives 0.5 of the 240 left, so 120. Clamping keeps the bar on its track when the
    // content is pulled past an end.
    const float at = std::clamp(above / (whole.height - view.height), 0.0f, 1.0f) * room;
    const auto place = area->Viewport().BoundsIn(Object().Rect());
    const auto own = Object().Rect().Bounds();
    // The distance from the card's top is turned into the downward y of Put. The 12 left free
    // above the track match those taken off its length, so the bar ends level with the view.
    PanelParts::Put(bar->Object(), own.width - 11, own.Top() - place.Top() + 12 + at, 6, length);
}

}  // namespace engine
