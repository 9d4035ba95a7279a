/*
 * Lays out one row of a caption and its value. Aside decides between side by side and stacked, and
 * both Wish and Arrange go by it, so the height asked for fits the places given. As Aside depends
 * on the room along axis 0, the width must be settled before heights are asked for.
 */
#include "engine/ui/generated/caption_layout.h"

#include <algorithm>

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/graphic.h"

namespace engine {
namespace {

constexpr float gap = 12, lineGap = 2;

}  // namespace

REGISTER(CaptionLayout)

float CaptionLayout::Aside() const {
    if (!HasCaption()) return 0;
    const float room = Room(0), name = LayoutElement::WishOf(*caption, 0).preferred;
    const auto wish = LayoutElement::WishOf(*value, 0);
    // A value of fixed width goes to the right end: with room 300, name 100 and value 50, 100 + 12
    // + 50 fits, so it starts at 250.
    if (wish.flexible <= 0) return name + gap + wish.preferred <= room ? room - wish.preferred : 0;
    // Controls that take what there is begin at one place in all rows.
    const float start = std::max(std::min(room * 0.36f, 240.0f), name + gap);
    // With room 500 and name 100 the start is max(180, 112) = 180. A name of 320 would need 332,
    // more than 300, so the value goes below.
    return start <= room * 0.6f ? start : 0;
}

LayoutWish CaptionLayout::Wish(int axis) const {
    if (!IsShown()) return {};
    if (axis == 0) return {0, 0, 1};
    float height = LayoutElement::WishOf(*value, 1).preferred;
    if (HasCaption()) {
        const float name = LayoutElement::WishOf(*caption, 1).preferred;
        // With a value 30 high and a name 20 high: 30 side by side, 30 + 2 + 20 = 52 stacked.
        height = Aside() > 0 ? std::max(height, name) : height + lineGap + name;
    }
    return {height + PaddingAlong(1), height + PaddingAlong(1), 0};
}

void CaptionLayout::Arrange(int axis) {
    // Done before the early return, so that the graphics go off with the value and come back with
    // it.
    for (auto* part : {&Object(), caption.Get()})
        if (auto* drawn = part ? part->Get<Graphic>() : nullptr) drawn->SwitchOn(IsShown());
    if (auto* element = Object().Get<LayoutElement>()) element->SetIgnored(!IsShown());
    if (!IsShown()) return;
    const float aside = Aside(), room = Room(axis);
    if (axis == 0) {
        if (HasCaption()) Place(*caption, 0, padding.x, aside > 0 ? aside : room);
        const auto wish = LayoutElement::WishOf(*value, 0);
        Place(*value, 0, padding.x + aside, wish.flexible > 0 ? room - aside : std::min(wish.preferred, room - aside));
        return;
    }
    const float name = HasCaption() ? LayoutElement::WishOf(*caption, 1).preferred : 0;
    const float height = LayoutElement::WishOf(*value, 1).preferred;
    if (HasCaption()) Place(*caption, 1, aside > 0 ? padding.z + (room - name) / 2 : padding.z, name);
    Place(*value, 1, aside > 0 || !HasCaption() ? padding.z + (room - height) / 2 : padding.z + name + lineGap, height);
}

}  // namespace engine
