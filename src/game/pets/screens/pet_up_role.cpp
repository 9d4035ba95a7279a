/*
 * Fills the area that tells how far a kind has been awakened, all from the snapshot given to Show.
 * The texts change at once, while the egg's pictures and the preview panel load side by side, and
 * Show ends when both are done. For null the groups are hidden and the texts fall back to empty or
 * zero values.
 */
#include "game/pets/screens/pet_up_role.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/screens/pet_up_preview_ui.h"
#include "game/pets/widgets/attribute_texts.h"
#include "meta/inventory/item.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/icons/pet_level_star.h"

namespace client {

REGISTER(PetUpRole)

Task<> PetUpRole::Show(std::shared_ptr<const PetUpKind> kind) {
    shown = std::move(kind);
    const int star = shown ? shown->star : 0;
    for (const auto& group : {roleStarGroup, roleAbilityGroup}) group->SetActive(shown != nullptr);
    roleStarLevelDisplay->SetLevelStar(star);
    roleStarNowText->SetText(Format("{0}/{1}", star, PetSpiritData::maxLevel));
    roleStateTitleText->SetText(shown ? Text("pet_up03", shown->pet->Nickname()) : "");
    ShowAttributes(roleStateNumberTexts, shown ? shown->bonuses : PetUpgradeData::Bonuses(), AttributeForm::Gain);
    ShowAbility();
    // Started before the preview is prepared and awaited after it, so that neither load holds up
    // the other.
    const auto egg = ShowEgg();
    if (shown) co_await petUpPreviewUI->PrepareAsync(shown->pet->data.Id(), star);
    co_await egg;
}

void PetUpRole::ShowAbility() {
    // The key is the ability's id with the level for this star appended. Without a kind the empty
    // AbilityData tests false, which blanks the texts and gives level 0.
    const auto ability =
        shown ? AbilityData(shown->pet->data.AbilityId() + ToText(PetSpiritData::GetAbilityLevel(shown->star)))
              : AbilityData();
    roleAbilityNameText->SetText(ability ? Text(ability.Name()) : "");
    roleAbilityLevelText->SetText(ToText(ability ? ability.Level() : 0));
    roleAbilityDescriptionText->SetText(ability ? Text(ability.Description()) : "");
}

Task<> PetUpRole::ShowEgg() {
    const bool hasEgg = shown && !shown->eggId.empty();
    roleEggGroup->SetActive(hasEgg);
    if (!hasEgg) co_return;
    // At least 1 here, because eggId is filled only while stars remain until the egg. The last one
    // has a text of its own without a number.
    const int stars = PetSpiritData::GetRemainingStarsForEgg(shown->star);
    roleEggContentText->SetText(stars == 1 ? Text("pet_up_tip2") : Text("pet_up_tip1", stars));

    const int rarity = shown->pet->data.Rarity();
    // The handler keeps its own copy of the egg's id and rarity, so a tap does not depend on what
    // shown points to by then.
    Extensions::On(*roleEggItemIcon->button, [egg = shown->eggId, rarity] {
        ItemBase item(egg);
        item.rank = rarity;
        UI().Show(UIType::LinkInfoPage, item).Forget();
    });
    const auto picture = roleEggItemIcon->SetItemAsync(shown->eggId);
    co_await roleEggItemIcon->SetRarityAsync(rarity);
    co_await picture;
}

void PetUpRole::ShowPetUpPreview() {
    // May come before PrepareAsync is over; the preview then logs an error and stays closed.
    if (shown) petUpPreviewUI->Show(shown->pet->data.Id());
}

void PetUpRole::Leave() {
    petUpPreviewUI->Close();
}

}  // namespace client
