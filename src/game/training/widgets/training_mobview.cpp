/*
 * Shows a creature's texts, badges and element at once, and its animated model as soon as that has
 * loaded. RefreshUI starts ShowModel only when the wanted model differs from the one in `shown`,
 * and keeps the task for callers who wait.
 */
#include "game/training/widgets/training_mobview.h"

#include <algorithm>

#include "collection/book_list_data.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/training/training_texts.h"
#include "render/spine_md.h"
#include "ui/widgets/icons/icon_addresses.h"

namespace client {

REGISTER(TrainingUIModuleMobview)

void TrainingUIModuleMobview::RefreshUI(const HatchData& box, bool isNew) {
    if (newObj) newObj->SetActive(isNew);
    if (IsInvalid(box.PetId)) return;
    const auto creature = std::make_shared<const PetData>(CreatureOf(box));
    ShowElement(*creature);
    mobNameText->SetText(Text(creature->Name()));
    generationText->SetText(Text("pet_generation01", box.Generation));
    StrategyImage->Show(creature->StrategyIconKey());
    RareImage->Show(IconAddresses::RarityBadge(std::clamp(creature->Rarity(), 1, 5)));

    // Its aura shows complete medals.
    const bool hasAura = Player().BookListData->FullMedalPetIds.contains(creature->Id());
    // The suffix makes completing the medals count as a different model, so the creature is loaded
    // again with its aura.
    const std::string wanted = creature->ModelKey() + (hasAura ? "+" : "");
    if (shown == wanted) return;
    shown = wanted;
    loading = ShowModel(creature);
}

Task<> TrainingUIModuleMobview::ShowModel(std::shared_ptr<const PetData> creature) {
    // Remembered across the wait, so that a late failure clears only its own request and not a
    // newer one.
    const auto asked = shown;
    try {
        co_await spine->SetSkeletonGraphic(creature);
    } catch (const OperationCancelled&) {  // another one is on its way
    } catch (const std::exception& error) {
        Log::Error("[TrainingUIModuleMobview] {}", error.what());
        if (shown == asked) shown.clear();  // so that the next refresh tries again
    }
}

}  // namespace client
