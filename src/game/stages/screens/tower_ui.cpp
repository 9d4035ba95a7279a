/*
 * Shows a tower as a scrolling column of floors with the stage screen embedded beside it. OnShow
 * finds the episode, builds the floors, scrolls to a starting place and opens the newest stage;
 * tapping a floor puts its stage into the same embedded screen. Clear and unlock packets only
 * redraw the floors from the episode's own state. Places are measured from the laid-out floors, so
 * the layout has to run before PlaceFor whenever floors were rebuilt.
 */
#include "game/stages/screens/tower_ui.h"

#include <algorithm>

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "game/stages/episode.h"
#include "game/stages/screens/stage_ui.h"
#include "net/mud_client_mgr.h"
#include "ui/framework/content_fade.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(TowerUI)

namespace {

/// The last digit of its id is the tower's number.
size_t LookOf(const std::string& episodeId, size_t looks) {
    const int number = episodeId.empty() ? 0 : episodeId.back() - '0';
    // An id ending in 3 gives look 2. A missing digit, a 0 or a number beyond the sprites falls
    // back to look 0.
    return number >= 1 && size_t(number) <= looks ? size_t(number - 1) : 0;
}

}  // namespace

void TowerUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&TowerUI::OnClear>(packets.CEpisodeClear);
    subscriptions.Listen<&TowerUI::OnUnlock>(packets.CEpisodeUnlock);
    stageUI->Init();
    stageUI->exitOfHolder = [this] { ExitToBigMap(); };
}

void TowerUI::OnShow(const Arg& episodeId) {
    const auto id = episodeId.To<std::string>();
    const auto* known = Player().episodes.Find(id);
    // A tower that the server never named has all its floors, locked.
    episode = known ? *known : std::make_shared<Episode>(id);
    // Everything below takes a first floor for granted: BuildFloors reads stages[0], and the
    // newest stage is opened by index.
    if (episode->stages.empty()) {
        Log::Error("[TowerUI] 章節 {} 沒有第一層 stageId，無法準備入口滑動", id);
        return Close();
    }
    Tell(&IPlotGuide::OnHubHide, UIType::TowerMap);
    BuildFloors();
    // The map slides nothing in here but the floors, so the stage beside them must not wait for it.
    const bool comesFromMap = std::exchange(MapSidePanel::isEnterPending, false);
    // Coming from the map, the screen starts unseen and at the bottom floor, and
    // PlayMapEnterTransitionAsync shows it and slides up. Otherwise it stands at the newest floor
    // at once. Reading the flag also cleared it, so the next opening does not count as coming from
    // the map.
    Get<CanvasGroup>()->SetAlpha(comesFromMap ? 0 : 1);
    content->SetAnchoredPosition(PlaceFor(comesFromMap ? 0 : LatestFloor()));
    ShowStageUI(episode->stages[LatestFloor()]->data.Id());
}

// ---- the floors

TowerFloorInfo& TowerUI::Floor(size_t index) const {
    // The first floor is an object of its own and the rest are template rows, so floor 3 is row 2.
    return index == 0 ? *firstFloorInfo : upperFloors[index - 1];
}

size_t TowerUI::LatestFloor() const {
    const auto& ids = episode->stageIds;
    const auto latest = std::ranges::find(ids, episode->latestUnlock);
    // The position among stageIds is used as an index into stages, so both must keep the same
    // order. An unknown id means the first floor.
    return latest == ids.end() ? 0 : size_t(latest - ids.begin());
}

void TowerUI::BuildFloors() {
    const size_t look = LookOf(episode->Id(), firstFloorSprites.size());
    const auto select = [this](const std::string& stageId) { ShowStageUI(stageId); };
    const auto& stages = episode->stages;
    firstFloorInfo->SetUp(stages[0], firstFloorSprites[look], select);
    upperFloors.Fill(std::vector(stages.begin() + 1, stages.end()),
                     [&](TowerFloorInfo& floor, const std::shared_ptr<client::Stage>& stage) {
                         floor.SetUp(stage, floorSprites[look], select);
                     });
    topFloorImage->SetSprite(topFloorSprites[look]);
    // Filling the rows may have added children, so the roof is moved behind them again.
    topFloor->SetIndex(topFloor->Parent()->ChildCount());
    LayoutNow(content->Object());
    RefreshFloors();
}

void TowerUI::RefreshFloors() {
    uncompletedFloors.clear();
    for (size_t i = 0; i < episode->stages.size(); ++i) {
        const auto& stage = *episode->stages[i];
        // Enemies stand only on the newest floor, and only until it is cleared.
        Floor(i).Refresh(i == LatestFloor() && !stage.clear);
        if (stage.clear && !stage.IsCompleted()) uncompletedFloors.push_back(i);
    }
    // Starts at the last entry, which is the highest floor, as the list was filled from the bottom
    // up. jumpIndex counts within this list, not among the floors.
    jumpIndex = uncompletedFloors.empty() ? 0 : uncompletedFloors.size() - 1;
    jump->SetActive(!uncompletedFloors.empty());
}

void TowerUI::OnClear(const DataPacket::CEpisodeClear& packet) {
    if (episode && packet.epId == episode->Id()) RefreshFloors();
}

void TowerUI::OnUnlock(const DataPacket::CEpisodeUnlock& packet) {
    if (episode && packet.epId == episode->Id()) RefreshFloors();
}

glm::vec2 TowerUI::PlaceFor(size_t index) const {
    const auto& window = *content->Object().Parent()->Get<RectTransform>();
    const auto floor = Floor(index).Rect().BoundsIn(window);
    // Moves the content by the gap between the floor's edge and the window's. With the content at
    // -200 and the floor 500 above the window's edge, the result is -700.
    const float y = content->AnchoredPosition().y + window.Bounds().y - floor.y;
    // Keeps the column from leaving a gap: a window of 1000 and content of 3000 allow -2000 to 0.
    // Content shorter than the window stays at 0.
    return {content->AnchoredPosition().x, std::clamp(y, std::min(window.Height() - content->Height(), 0.f), 0.f)};
}

/// From the highest one down to the lowest, and round.
void TowerUI::Jump() {
    if (uncompletedFloors.empty()) return;
    const size_t floor = uncompletedFloors[jumpIndex];
    content->SetAnchoredPosition(PlaceFor(floor));
    Floor(floor).ShowTip();
    // The size is added before subtracting because the index is unsigned. With three floors it
    // runs 2, 1, 0 and then 2 again.
    jumpIndex = (jumpIndex + uncompletedFloors.size() - 1) % uncompletedFloors.size();
}

/// Of this episode's stages, since the player's state has none of a tower that the server never named.
void TowerUI::ShowStageUI(const std::string& stageId) {
    const auto idOf = [](const std::shared_ptr<client::Stage>& of) { return of->data.Id(); };
    // The result is used without a test, so the id must be one of this episode's stages. The calls
    // in this class take it from there.
    const auto& stage = *std::ranges::find(episode->stages, stageId, idOf);
    stageUI->Show(StageUIOpenArgs{.stage = stage, .TeamUse = TeamUseOf(*stage->attachedEpisode)});
    loading.Track(stageUI->WaitUITransitionReady(Token()), "TowerUI 內嵌 StageUI 初始內容 stageId:" + stageId);
}

/// Back from a fight, whose winner may have gone on.
void TowerUI::OnDisplay() {
    // The fight may have changed clears and unlocks, so the floors are redrawn and laid out before
    // the newest one is measured and scrolled to.
    RefreshFloors();
    stageUI->Display();
    LayoutNow(content->Object());
    content->SetAnchoredPosition(PlaceFor(LatestFloor()));
}

// ---- to the map and back

Task<> TowerUI::PlayMapEnterTransitionAsync(float) {
    constexpr float slideSeconds = 0.5f, fadeDelay = 0.2f, fadeSeconds = 0.3f;
    // The whole screen becomes visible now, and only the embedded stage is hidden again to fade in
    // by itself.
    Get<CanvasGroup>()->SetAlpha(1);
    auto& stage = *CanvasGroupFadeTransition::GetOrAddCanvasGroup(&stageUI->Object());
    stage.SetAlpha(0);
    // The slide takes 0.5 seconds, and the fade starts at 0.2 and lasts 0.3, so both end together.
    // The sequence is kept in reveal and not awaited, so the task finishes at once.
    reveal = Tween::Sequence(this)
                 .Append(TweenAnchoredPosition(*content, PlaceFor(LatestFloor()), slideSeconds).SetEase(Ease::OutCubic))
                 .Insert(fadeDelay, TweenAlpha(stage, 1, fadeSeconds))
                 .SetUnscaled();
    co_return;
}

Task<> TowerUI::PlayMapExitTransitionAsync(float seconds) {
    co_await TweenAlpha(*Get<CanvasGroup>(), 0, seconds).SetUnscaled().Ended(Token());
}

bool TowerUI::TryConsumeUIManagerBack() {
    ExitToBigMap();
    // Back is always consumed here, since ExitToBigMap handles leaving with or without a map.
    return true;
}

void TowerUI::ExitToBigMap() {
    // Without a zooming map among the screens there is nothing to zoom out to, and the ordinary
    // way back is taken.
    if (auto* map = dynamic_cast<IZoomingMap*>(UI().GetUI(UIType::TowerMap)))
        LeaveToMap(*this, *map);
    else
        TryConsumeBackWithUITransition();
}

}  // namespace client
