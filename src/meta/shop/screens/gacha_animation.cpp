/*
 * Plays the stages of a draw's film and fills the one that shows a pet or an item. Both Play
 * methods go through PlayStage, which drives two animators and ends with the movement of the
 * first. Load switches the fitting half on, sets the texts at once and returns a task for the
 * pictures, so that another stage can play while they come.
 */
#include "meta/shop/screens/gacha_animation.h"

#include "app/config.h"
#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "meta/shop/gacha_data.h"
#include "render/spine_md.h"
#include "ui/widgets/icons/icon_addresses.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(GachaAnimationSence)
REGISTER(GachaAnimationMob)

namespace {

/// To the end, from the first pose on. One state machine moves the stage, the other one says in which colours.
Task<> PlayStage(Animator& stage, std::string movement, Animator& light, const std::string& colours,
                 CancelToken token) {
    light.SetTrigger(colours);
    stage.SetTrigger(movement);
    // A trigger alone changes nothing yet. Advancing by zero time makes both state machines take
    // it now, so no frame shows the pose or colour left from before.
    for (auto* animator : {&light, &stage}) animator->Advance(0);
    return stage.Through(std::move(movement), std::move(token));
}

}  // namespace

Task<> GachaAnimationSence::Play(std::string movement, std::string colours, CancelToken token) {
    return PlayStage(*animator1, std::move(movement), *animator2, colours, std::move(token));
}

Task<> GachaAnimationMob::Load(const GachaResultData& result) {
    for (auto* ofPet : {&spineMD->Object(), MobRare.Get()}) ofPet->SetActive(result.pet != nullptr);
    for (auto* ofItem : {&itemIcon->Object(), ItemRare.Get()}) ofItem->SetActive(result.item != nullptr);
    // Without a pet the result must hold an item, as it is dereferenced unchecked.
    return result.pet ? LoadPet(result.pet->data) : LoadItem(*result.item);
}

Task<> GachaAnimationMob::LoadPet(const PetData& pet) {
    petName->SetText(Text(pet.Name()));
    typeText->SetText(pet.GetTypeText());
    subTypeText->SetText(Text(pet.SubType()));
    // The skeleton gets its own shared copy of the pet, so it does not depend on how long the
    // caller's reference lives.
    return All({Image::ShowAll({{rarityImage, IconAddresses::RarityFrame(pet.Rarity())},
                                {elementImage, pet.ElementIconKey()},
                                {strategyImage, pet.StrategyIconKey()}}),
                spineMD->SetSkeletonGraphic(std::make_shared<const PetData>(pet))});
}

Task<> GachaAnimationMob::LoadItem(const ItemBase& item) {
    ItemName->SetText(item.name);
    const auto icon = itemIcon->SetItemAsync(item.gid, item.amount);
    return All({icon, itemIcon->SetRarityAsync(item.rank)});
}

Task<> GachaAnimationMob::Play(std::string colours, CancelToken token) {
    // This runs for an item too; Load has then switched the spineMD object off.
    spineMD->SkeletonGraphicPlayOnce("MM_i_happy_001");
    return PlayStage(*animator1, Config::GachaAnimationSenceAnimatorDefine::stage3, *animator2, colours,
                     std::move(token));
}

}  // namespace client
