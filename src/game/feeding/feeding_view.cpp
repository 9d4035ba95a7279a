#include "game/feeding/feeding_view.h"

#include <algorithm>

#include "core/string_tool.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/feeding/egg_feed_module_board_bg.h"
#include "game/feeding/feed_preview.h"
#include "game/pets/pet.h"
#include "game/training/widgets/training_mobview.h"
#include "game/training/widgets/training_modules.h"
#include "game/training/widgets/training_power.h"
#include "game/training/widgets/training_rank_icon.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(FeedingView)

Task<> FeedingView::Begin(std::shared_ptr<const HatchData> box) {
    moduleMobview->RefreshUI(*box, false);
    moduleAbility->RefreshUI(*box);
    moduleSkill->RefreshUI(*box);
    moduleSkill->BindPanelClick([pet = box->pet] { UI().Show(UIType::BeastDetailUI, pet).Forget(); });
    return moduleMobview->ModelLoaded();
}

void FeedingView::Show(const HatchData& box, const TraningItemData* food) {
    board->Refresh(box, food);
    trainingCountTxt->SetText(Text("Incubate_10019", box.GetRemainingFeedCount()));
    const auto rank = TrainingPowerDisplayHelper::BuildFeedPacketRankDisplayData(box);
    UpdateTrainingRank(rank);
    HidePreviewRankBar();
    if (!food || rank.IsMaxRank) return;
    const auto [leastPower, mostPower] = FeedPreview::TrainingPower(box, *food);
    UpdatePreviewRankBar(rank, leastPower, mostPower);
}

void FeedingView::Leave() {
    HidePreviewRankBar();
}

// ---- the rank

void FeedingView::UpdateTrainingRank(const TrainingPowerRankState& rank) {
    rankIcon->SetRankIcon(rank.Rank);
    arrowObj->SetActive(!rank.IsMaxRank);
    nextRankIcon->Object().SetActive(!rank.IsMaxRank);
    nextRankIcon->SetRankIcon(rank.Rank + 1);
    rankBar->SetSize(rank.Progress);
    rankValueTxt->SetText(rank.IsMaxRank ? Text("Incubate_10023")
                                         : Text("Incubate_10024", rank.TrainingPower, rank.NextThreshold));
}

/// Shows in turn how far the food would bring it at least and at most.
void FeedingView::UpdatePreviewRankBar(const TrainingPowerRankState& rank, int leastPower, int mostPower) {
    constexpr float fadeSeconds = 0.5f, staySeconds = 0.3f, restSeconds = 0.2f;
    previewBarSequence = Tween::Sequence(this);
    for (const auto& [bar, power] :
         {std::pair(PreviewRankBarMin, leastPower), std::pair(PreviewRankBarMax, mostPower)}) {
        const auto way = float(rank.NextThreshold - rank.PreviousThreshold);
        bar->SetSize(way < 1 ? 1 : std::clamp(float(power - rank.PreviousThreshold) / way, 0.0f, 1.0f));
        bar->Object().SetActive(true);
        auto& picture = *bar->Handle()->Object().Get<Image>();
        picture.SetAlpha(0);
        previewBarSequence.Append(TweenAlpha(picture, 1, fadeSeconds));
        previewBarSequence.AppendInterval(staySeconds);
        previewBarSequence.Append(TweenAlpha(picture, 0, fadeSeconds));
    }
    previewBarSequence.AppendInterval(restSeconds).SetLoops(-1);
}

void FeedingView::HidePreviewRankBar() {
    previewBarSequence.Kill();
    for (const auto& bar : {PreviewRankBarMin, PreviewRankBarMax}) bar->Object().SetActive(false);
}

}  // namespace client
