/*
 * Translates between filter values and what is seen: a badge for a value, and a row of toggles in
 * which the position is the value. Choose and Chosen both pass over toggles whose line is switched
 * off.
 */
#include "ui/widgets/filters/filter_parts.h"

#include "core/control_bindings.h"
#include "engine/ui/image.h"

namespace client::FilterParts {

void ShowBadge(const Ref<Image>& badge, const std::vector<std::shared_ptr<const Sprite>>& sprites, int value,
               int firstValue) {
    if (!badge) return;
    badge->Object().SetActive(value != 0);
    // With a firstValue of 1, value 3 takes sprites[2]. A value below firstValue wraps to a huge
    // number, fails the size test and leaves the sprite alone.
    const auto place = size_t(value - firstValue);
    if (value > 0 && place < sprites.size()) badge->SetSprite(sprites[place]);
}

void MakeChoice(SceneObject& screen, const Toggles& row) {
    auto& group = SceneObject::Make("OneOfRow", &screen).Add<ToggleGroup>();
    for (const auto& toggle : row) toggle->SetGroup(&group);
}

SceneObject& LineOf(const Toggle& toggle) {
    auto& parent = *toggle.Object().Parent();
    // A parent with several toggles is the whole row, and hiding it would hide the others too.
    return parent.GetAllBelow<Toggle>(Among::All).size() == 1 ? parent : toggle.Object();
}

void Choose(const Toggles& row, int value) {
    const auto place = size_t(value);
    const bool exists = place < row.size() && LineOf(*row[place]).IsSwitchedOn();
    Extensions::SetOnly(row, exists ? place : 0);
}

int Chosen(const Toggles& row, int before) {
    for (size_t i = 0; i < row.size(); ++i)
        if (row[i]->IsOn() && LineOf(*row[i]).IsSwitchedOn()) return int(i);
    return before;
}

}  // namespace client::FilterParts
