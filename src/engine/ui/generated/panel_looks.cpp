#include "engine/ui/generated/panel_looks.h"

#include <boost/json/array.hpp>
#include <cmath>
#include <numeric>

#include "engine/asset/assets.h"
#include "engine/ui/control.h"
#include "engine/ui/generated/class_parts.h"
#include "engine/ui/generated/drawn_widget.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace engine::panel_looks {

Fields Words(const TextLook& look, const std::string& text) {
    Fields style{{"size", look.size}, {"anchor", "Middle"}, {"align", look.align}, {"isBold", look.isBold}};
    // A figure is checked first, so it gets neither a smaller least size nor an ellipsis, whatever
    // wraps says. With wraps true no such field is written at all.
    if (look.isFigure) {
        style["wraps"] = false;
    } else if (!look.wraps) {
        style["wraps"] = false;
        // Size 22 may shrink to 18, since 17.6 is rounded.
        style["leastSize"] = std::round(look.size * 0.8f);
        style["overflow"] = "Ellipsis";
    }
    return {{"text", text}, {"style", std::move(style)}, {"color", look.color}, {"isTarget", false}};
}

Fields BadgeWords() {
    auto words = Words({.isBold = true, .color = "#FFFFFF", .align = "Right", .wraps = false});
    // Words has already written "Middle" here, so the anchor is replaced afterwards.
    words["style"].get_object()["anchor"] = "Bottom";
    words["outline"] = {{"width", 2.5}, {"color", ink}};
    return words;
}

Fields Row(float spacing, std::string_view align) {
    return {{"spacing", spacing}, {"align", align}, {"controlsWidth", true}, {"controlsHeight", true}};
}

Fields Column(float spacing) {
    auto column = Row(spacing);
    column["isColumn"] = column["expandsWidth"] = true;
    return column;
}

Fields Grid(glm::vec2 cell, float spacing, std::string_view align) {
    return {{"align", align}, {"cellSize", {cell.x, cell.y}}, {"spacing", {spacing, spacing}}};
}

Fields Exactly(glm::vec2 size) {
    return {{"least", {size.x, size.y}}, {"preferred", {size.x, size.y}}};
}

Fields ImageOf(const std::string& address) {
    Fields image{{"isTarget", false}, {"keepsShape", true}};
    // The catalog is asked with the file ending, but the sprite field holds the address without
    // it.
    if (Assets::GetCatalog().Has(address + ".png")) image["sprite"] = address;
    return image;
}

std::string StandIn(std::string_view name) {
    // The characters are summed, so a name keeps its picture from run to run: "ab" gives 97 + 98 =
    // 195, and 195 % 6 = 3.
    return "Panel/egg_" + std::to_string(std::accumulate(name.begin(), name.end(), 0) % 6);
}

std::string_view ColorOf(std::string_view look) {
    return look == "good" ? "#2E9E6B" : look == "danger" ? "#E5534B" : look == "spend" ? "#B7791F" : accent;
}

float WidthOf(const std::string& text, float size) {
    TextLayout layout;
    layout.SetText(text);
    return layout.PreferredSize({.size = size, .isBold = true}, 0).x;
}

bool IsIcon(const ClassPart& part) {
    // Graphics other than labels count as icons without a look at their size; other parts need a
    // square drawn widget of at most 120.
    if (part.Is<Graphic>()) return !part.Is<Label>();
    const auto size = part.type ? DrawnWidget(part.type->name).Size() : glm::vec2(0, 0);
    return size.x > 0 && size.x <= 120 && size.x == size.y;
}

glm::vec2 CellOf(const ClassPart& part) {
    if (IsIcon(part)) return glm::vec2(cardIcon);
    const auto size = part.type ? DrawnWidget(part.type->name).Size() : glm::vec2(0, 0);
    // A widget of 150 by 64 keeps its size as the cell; one 320 wide yields 0.
    return size.x > 0 && size.x < 320 && size.y > 0 ? size : glm::vec2(0, 0);
}

const ComponentType* Makeable(const ComponentType& type) {
    if (type.make) return &type;
    // These two have fixed substitutes, so the order of the registered types matters only for
    // other abstract classes, where the first makeable subclass wins.
    if (&type == &TypeOf<Control>()) return &TypeOf<Button>();
    if (&type == &TypeOf<Graphic>()) return &TypeOf<Image>();
    for (const auto* other : ComponentType::All())
        if (other->make && other->IsA(type)) return other;
    return nullptr;
}

}  // namespace engine::panel_looks
