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

/// In its first pose at once.
Task<> PlayState(Animator& animator, std::string state, CancelToken token) {
    animator.SetTrigger(state);
    animator.Advance(0);
    return animator.Through(std::move(state), std::move(token));
}

}  // namespace

Task<> GachaAnimationSence::Play(std::string movement, std::string colours, CancelToken token) {
    animator2->SetTrigger(colours);
    animator2->Advance(0);
    return PlayState(*animator1, std::move(movement), std::move(token));
}

Task<> GachaAnimationMob::Load(const GachaResultData& result) {
    for (auto* ofPet : {&spineMD->Object(), MobRare.Get()}) ofPet->SetActive(result.pet != nullptr);
    for (auto* ofItem : {&itemIcon->Object(), ItemRare.Get()}) ofItem->SetActive(result.item != nullptr);
    return result.pet ? LoadPet(result.pet->data) : LoadItem(*result.item);
}

Task<> GachaAnimationMob::LoadPet(const PetData& pet) {
    petName->SetText(Text(pet.Name()));
    typeText->SetText(pet.GetTypeText());
    subTypeText->SetText(Text(pet.SubType()));
    return All({Image::ShowAll({{rarityImage, IconAddresses::RarityFrame(pet.Rarity())},
                                {elementImage, pet.ElementIconKey()},
                                {strategyImage, pet.StrategyIconKey()}}),
                spineMD->SetSkeletonGraphic(std::make_shared<const PetData>(pet), true, true)});
}

Task<> GachaAnimationMob::LoadItem(const ItemBase& item) {
    ItemName->SetText(item.name);
    return All({itemIcon->SetItemAsync(item.gid, item.amount, 0, true, false),
                WithoutResult(ItemRareImage->ShowAsync(IconAddresses::RarityFrame(item.rank)))});
}

Task<> GachaAnimationMob::Play(CancelToken token) {
    spineMD->SkeletonGraphicPlayOnce("MM_i_happy_001");
    return PlayState(*animator1, Config::GachaAnimationSenceAnimatorDefine::stage3, std::move(token));
}

}  // namespace client
