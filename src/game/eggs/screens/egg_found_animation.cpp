/*
 * Plays the entrance of the first found item, then closes itself and opens the popup with the
 * whole list. When that item is no egg, or the list is empty, the animation is skipped; an empty
 * list opens no popup either.
 */
#include "game/eggs/screens/egg_found_animation.h"

#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "game/eggs/screens/hatchery_box.h"
#include "game/pets/beast_data.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(EggFoundAnimation)

namespace {

/// Empty for what is no egg.
std::string MovementOf(const ItemBase& item) {
    constexpr const char* eggs[] = {"BlueEgg", "RedEgg", "GreenEgg"};
    constexpr const char* grades[] = {"", "", "_A", "_S", "_SS"};
    const PetData pet(PetInEgg(item.gid));
    const int element = int(pet.Element()), rarity = pet.Rarity();
    if (element < 1 || element > 3 || rarity < 1 || rarity > 5) return {};
    // Element 2 with rarity 4 gives RedEgg_S. Rarities 1 and 2 share the plain name, and the
    // ranges checked above keep both indexes inside the arrays.
    return std::string(eggs[element - 1]) + grades[rarity - 1];
}

}  // namespace

void EggFoundAnimation::OnShow(const Arg& obj) {
    const auto items = obj.To<std::vector<std::shared_ptr<ItemBase>>>();
    Play(items.empty() ? "" : MovementOf(*items.front()), items).Forget();
}

Task<> EggFoundAnimation::Play(std::string movement, std::vector<std::shared_ptr<ItemBase>> items) {
    if (!movement.empty()) {
        spineAnimator->SetTrigger(movement);
        co_await spineAnimator->Through(movement, DisplayToken());
    }
    UI().Close(type);
    if (!items.empty()) UI().Show(UIType::ComnUI_GetEgg, items).Forget();
}

}  // namespace client
