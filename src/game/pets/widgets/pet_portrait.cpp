/*
 * Loads a creature with its pictures and shows them in two steps, so that the slow part can happen
 * out of sight. Prepare changes none of the texts or images; Apply writes them at once and starts
 * the creature from the prepared model. The Prepared value carries the pet along, so both steps
 * speak of the same one.
 */
#include "game/pets/widgets/pet_portrait.h"

#include "core/string_tool.h"
#include "engine/anim/skeleton.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "render/spine_md.h"
#include "ui/widgets/icons/icon_addresses.h"

namespace client {

REGISTER(PetPortrait)

namespace {

constexpr const char* context = "[PetPortrait]";

/// The creature stays as long as its kind is shown.
std::shared_ptr<const BeastData> KindOf(const std::shared_ptr<const Pet>& pet) {
    // Points to the data inside the pet but shares ownership of the whole pet.
    return {pet, &pet->data};
}

}  // namespace

Task<PetPortrait::Prepared> PetPortrait::Prepare(std::shared_ptr<const Pet> pet) {
    // Asked for before the model is awaited, so that the two loads can overlap.
    const auto loadingPictures =
        PreparedPictures::Load({IconAddresses::RarityBadge(pet->data.Rarity()), pet->data.StrategyIconKey()});
    Prepared next{.pet = pet};
    try {
        next.model = co_await SpineGraphicTransition::PrepareBeastAsync(spine.Get(), KindOf(pet), context);
    } catch (const std::exception& error) {  // all the rest can be shown
        // The model stays null, and Apply then resets the spine instead.
        Log::Error("{} {}", context, error.what());
    }
    // Outside the try block: an exception from here reaches the caller.
    next.pictures = co_await loadingPictures;
    co_return next;
}

void PetPortrait::Apply(const Prepared& next) {
    const auto& kind = next.pet->data;
    nameText->SetText(next.pet->Nickname());
    typeText->SetText(kind.GetTypeText());
    subTypeText->SetText(Text(kind.SubType()));
    if (generationText) generationText->SetText(Text("pet_generation01", next.pet->generation));
    // This address and the next must match those that Prepare loads, or the pictures loaded ahead
    // are not the ones shown.
    rarityImage->Show(IconAddresses::RarityBadge(kind.Rarity()));
    strategyImage->Show(kind.StrategyIconKey());

    // Element 1 takes the first sprite; 0 wraps round to a huge index and so switches the
    // background off.
    const auto land = size_t(kind.Element()) - 1;
    elementBgImage->SwitchOn(land < elementBgSprites.size());
    if (land < elementBgSprites.size()) elementBgImage->SetSprite(elementBgSprites[land]);
    if (next.model)
        SpineGraphicTransition::ApplyPreparedBeastAsync(spine.Get(), KindOf(next.pet), next.model, context).Forget();
    else
        spine->ResetData();
}

void PetPortrait::Clear() {
    spine->ResetData();
    // The generation text is optional, hence the check. The background is left as it is.
    for (const auto& text : {nameText, typeText, subTypeText, generationText})
        if (text) text->SetText("");
    for (const auto& image : {rarityImage, strategyImage}) image->Show("");
}

void PetPortrait::PlayOnce(const std::string& animation) {
    spine->SkeletonGraphicPlayOnce(animation);
}

}  // namespace client
