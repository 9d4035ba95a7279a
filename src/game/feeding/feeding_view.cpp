/*
 * Shows a creature at its meals and forecasts on the rank bar where the chosen food would take it.
 * Begin sets up what belongs to the creature, and Show redraws what changes with each meal or
 * choice. Show takes down the old forecast before it decides on a new one, which runs as an
 * endless tween over two extra bars. That tween stops only when the forecast is hidden, by the
 * next Show or by Leave.
 */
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
#include "game/training/training_texts.h"
#include "game/training/widgets/training_mobview.h"
#include "game/training/widgets/training_modules.h"
#include "game/training/widgets/training_power.h"
#include "game/training/widgets/training_rank_icon.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(FeedingView)

namespace {

// The fades work on the image of the bar's handle, as the bar itself only knows its size.
Image& PictureOf(const Ref<ScrollBar>& bar) {
    return *bar->Handle()->Object().Get<Image>();
}

}  // namespace

Task<> FeedingView::Begin(std::shared_ptr<const HatchData> box) {
    ShowMeadow(CreatureOf(*box).Element());
    moduleMobview->RefreshUI(*box, false);
    moduleAbility->RefreshUI(*box);
    moduleSkill->RefreshUI(*box);
    // The handler holds the pet itself and not the box, so a click opens the creature that was
    // bound here.
    moduleSkill->BindPanelClick([pet = box->pet] { UI().Show(UIType::BeastDetailUI, pet).Forget(); });
    return moduleMobview->ModelLoaded();
}

/// Creatures of no element eat where the wind blows.
void FeedingView::ShowMeadow(ElementType element) {
    if (element < ElementType::Water || element > ElementType::Wind) element = ElementType::Wind;
    // Meadows count from 0 and elements from 1, so the meadow at index 0 belongs to element 1.
    // Just one is active after the loop.
    for (size_t i = 0; i < meadows.size(); ++i) meadows[i]->SetActive(int(i) + 1 == int(element));
}

void FeedingView::Show(const HatchData& box, bool byServer, const TraningItemData* food) {
    using namespace TrainingPowerDisplayHelper;
    board->Refresh(box, byServer, food);
    trainingCountTxt->SetText(Text("Incubate_10019", box.GetRemainingFeedCount()));
    const auto rank = byServer ? BuildFeedPacketRankDisplayData(box) : BuildRankDisplayData(box);
    UpdateTrainingRank(rank);
    // This has to come before the early return. Otherwise the forecast for food that is no longer
    // chosen would go on playing, also once the highest rank is reached.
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

void FeedingView::UpdatePreviewRankBar(const TrainingPowerRankState& rank, int leastPower, int mostPower) {
    const auto placeOf = [&rank](int power) {
        // A place on the bar is the share of the way from the previous threshold to the next. With
        // thresholds 100 and 300, a power of 150 lies at 0.25, and 350 is held at 1, so a forecast
        // beyond the next rank just fills the bar. If the thresholds do not differ, the bar counts
        // as full and nothing is divided by zero.
        const auto way = float(rank.NextThreshold - rank.PreviousThreshold);
        return way < 1 ? 1 : std::clamp(float(power - rank.PreviousThreshold) / way, 0.0f, 1.0f);
    };
    const float least = placeOf(leastPower), most = placeOf(mostPower);
    PreviewRankBarMin->SetSize(least);
    PreviewRankBarMax->SetSize(most);
    // Both bars go on before the style is chosen, because Stretch then turns the lower one off
    // again.
    for (const auto& bar : {PreviewRankBarMin, PreviewRankBarMax}) bar->Object().SetActive(true);
    previewBarSequence = Tween::Sequence(this);
    switch (previewAnimationType) {
        case PreviewAnimationType::Stretch:
            PlayStretchAnimation(least, most);
            break;
        case PreviewAnimationType::Blink:
            PlayBlinkAnimation();
            break;
        case PreviewAnimationType::Sequential:
            PlaySequentialAnimation();
            break;
    }
    // The chosen style has appended one round, and this repeats it until HidePreviewRankBar kills
    // it.
    previewBarSequence.SetLoops(-1);
}

void FeedingView::PlayStretchAnimation(float least, float most) {
    constexpr float seconds = 0.5f, restSeconds = 0.2f;
    const auto resize = [this](float size) { PreviewRankBarMax->SetSize(size); };
    PreviewRankBarMin->Object().SetActive(false);
    PictureOf(PreviewRankBarMax).SetAlpha(1);
    // One pass out and one back, each with a rest, so a round takes 2 x (0.5 + 0.2) = 1.4 seconds.
    for (const auto& [from, to] : {std::pair(least, most), std::pair(most, least)}) {
        previewBarSequence.Append(TweenValue<float>(this, from, to, seconds, resize));
        previewBarSequence.AppendInterval(restSeconds);
    }
}

void FeedingView::PlayBlinkAnimation() {
    // A round lasts 1 + 0.2 + 0.5 + 0.8 = 2.5 seconds, with the lower bar visible throughout.
    constexpr float secondsToCome = 1, staySeconds = 0.2f, secondsToGo = 0.5f, restSeconds = 0.8f;
    auto& most = PictureOf(PreviewRankBarMax);
    PictureOf(PreviewRankBarMin).SetAlpha(1);
    most.SetAlpha(0);
    previewBarSequence.Append(TweenAlpha(most, 1, secondsToCome));
    previewBarSequence.AppendInterval(staySeconds);
    previewBarSequence.Append(TweenAlpha(most, 0, secondsToGo));
    previewBarSequence.AppendInterval(restSeconds);
}

void FeedingView::PlaySequentialAnimation() {
    constexpr float fadeSeconds = 0.5f, staySeconds = 0.3f, restSeconds = 0.2f;
    // Both pictures are made invisible while the sequence is built, and the second waits until the
    // first has gone. Each takes 0.5 + 0.3 + 0.5 = 1.3 seconds, so a round with its rest is 2.8.
    for (const auto& bar : {PreviewRankBarMin, PreviewRankBarMax}) {
        auto& picture = PictureOf(bar);
        picture.SetAlpha(0);
        previewBarSequence.Append(TweenAlpha(picture, 1, fadeSeconds));
        previewBarSequence.AppendInterval(staySeconds);
        previewBarSequence.Append(TweenAlpha(picture, 0, fadeSeconds));
    }
    previewBarSequence.AppendInterval(restSeconds);
}

void FeedingView::HidePreviewRankBar() {
    previewBarSequence.Kill();
    for (const auto& bar : {PreviewRankBarMin, PreviewRankBarMax}) bar->Object().SetActive(false);
}

}  // namespace client
