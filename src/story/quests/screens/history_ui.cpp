/*
 * Fills a screen with two tabs: cards for what each story step has opened, and a list of films.
 * Showing it fills both, opens the first tab and scrolls to the furthest step reached. A tap on a
 * film checks the main story's progress, asks the player, and then starts either the game's own
 * film or a web page. Progress is compared by the plot number taken from quest ids.
 */
#include "story/quests/screens/history_ui.h"

#include <limits>

#include "app/assets/atlas_mgr.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "router/go_to.h"
#include "story/quests/story_gate.h"
#include "story/quests/storyline_group.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/video_player_ui.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/maps/scene_root_ctrl.h"

namespace client {

REGISTER(HistorySystem)
REGISTER(HistoryItem)
REGISTER(HistoryVideoItem)
REGISTER(HistoryUI)

// ---- what a step of the story has opened

void HistorySystem::SetData(const UnlockInfo& system) {
    icon->Show(AtlasMgr::GetSpritePath(eAtlasType::Unlock, system.unlockIcon));
    systemName->SetText(system.unlockSystemName);
    buttonPlus->SetInteractable(IsValid(system.sysSRC));
    // The source is copied into the handler, which runs long after the reference to system has
    // ended.
    Extensions::On(*buttonPlus, [source = system.sysSRC] { AskToGo(source); });
}

// Needs at least one entry, since the first gives the title and the last decides the lock.
// GetOrderedUnlockInfos leaves empty steps out.
void HistoryItem::SetData(const UnlockData::Infos& infos) {
    Title->SetText(Text("UL0001", Text(infos.front()->questGroupId)));
    systems.Fill(infos, [](HistorySystem& row, const auto& system) { row.SetData(*system); });
    LockGroupObj->SetActive(!Player().unlockData->IsUnlockSystem(infos.back()->systemId));
}

// ---- films

bool HistoryVideoItem::IsVideoUnlocked(const video_data& video) {
    const auto story = Player().storylineGroup->GetStoryLineData(int(StorylineType::Main));
    const auto orderOf = [](const std::string& questId) {
        return questId.starts_with("PL") ? PlotNumber(questId).value_or(0) : 0;
    };
    // An id that does not start with PL, or has no number, gives 0, and such a film stays locked.
    // If 12 is needed, the story at 12 unlocks it and at 11 does not. Without main story data
    // everything is locked.
    const int needed = orderOf(video.video_unlock);
    return story && needed > 0 && orderOf(story->GuestId) >= needed;
}

void HistoryVideoItem::SetData(const video_data& video) {
    title->SetText(Text(IsVideoUnlocked(video) ? video.video_name : "history_006"));
}

// ---- the screen

namespace {

/// In the order of the story.
std::vector<UnlockData::Infos> GetOrderedUnlockInfos() {
    std::vector<UnlockData::Infos> steps;
    for (const auto& [questGroupId, infos] : Player().unlockData->All()) {
        // The story's own entry opens nothing that the player could go to.
        const auto isStory = [](const auto& info) { return info->systemId == "storyline_mian"; };
        if (!infos.empty() && std::ranges::none_of(infos, isStory)) steps.push_back(infos);
    }
    // Sorted by number, since as text 12 would come before 3. Steps without a number get the
    // largest int and so go last, ordered by id among themselves.
    std::ranges::sort(steps, {}, [](const UnlockData::Infos& infos) {
        const auto& id = infos.front()->questGroupId;
        return std::pair(PlotNumber(id).value_or(std::numeric_limits<int>::max()), id);
    });
    return steps;
}

}  // namespace

void HistoryUI::InitOnceComponents() {
    // The order of these calls numbers the pages; OnShow opens page 0, the history.
    tabs.Add(historyToggle, {&historyScrollRect->Object()});
    tabs.Add(memoryToggle, {&memoryScrollRect->Object()});
}

void HistoryUI::OnShow(const Arg&) {
    ShowVideos();
    // The history page is opened before ShowHistory measures its cards for scrolling.
    tabs.ShowNow(0);
    ShowHistory();
}

void HistoryUI::ShowHistory() {
    const HistoryItem* lastUnlocked = nullptr;
    historyItems.Fill(GetOrderedUnlockInfos(), [&](HistoryItem& item, const UnlockData::Infos& infos) {
        item.SetData(infos);
        // Each step reached overwrites the one before, so the last in story order remains. The
        // pointer is used only within this call, before the rows can be filled again.
        if (IsStoryBeyond(infos.front()->questGroupId)) lastUnlocked = &item;
    });
    // A swing left over from an earlier drag would carry the list away from the position set
    // below.
    historyScrollRect->StopMovement();
    if (lastUnlocked)
        ScrollToHistoryItem(*lastUnlocked);
    else
        historyScrollRect->SetPosition({0, 1});
}

/// To the left edge.
void HistoryUI::ScrollToHistoryItem(const HistoryItem& item) {
    const auto& content = *historyScrollRect->Content();
    // The cards have just been filled, so their places must be worked out before they are
    // measured.
    LayoutNow(historyScrollRect->Object());
    // The position is a share of the hidden width. With content 3000 wide and a viewport of 1000,
    // 2000 is hidden, so a card at 500 gives 0.25. One at 2500 would give 1.25 and is held at 1.
    // If nothing is hidden, 0 avoids a division by zero.
    const float left = item.Object().Rect().BoundsIn(content).x - content.Bounds().x;
    const float hidden = content.Width() - historyScrollRect->Viewport().Width();
    historyScrollRect->SetPosition({hidden > 0 ? std::clamp(left / hidden, 0.0f, 1.0f) : 0, 1});
}

void HistoryUI::ShowVideos() {
    auto videos = Rows<video_data>();
    std::ranges::sort(videos, {}, &video_data::video_id);
    videoItems.Fill(videos, [this](HistoryVideoItem& item, const video_data* video) {
        item.SetData(*video);
        Extensions::On(*item.button, [this, video] { OnVideoClicked(*video).Forget(); });
    });
}

// The film is taken by value, so the coroutine has its own copy while it waits for the answer.
Task<> HistoryUI::OnVideoClicked(video_data video) {
    if (videoFlowPending || UI().CheckIsShowing(UIType::WebViewerUI)) co_return;
    if (!HistoryVideoItem::IsVideoUnlocked(video)) {
        ShowConfirm(ConfirmMessageArgs{.title = Text("history_003"), .content = Text("history_005")});
        co_return;
    }
    const auto display = DisplayToken();
    videoFlowPending = true;
    // The answer is compared with these values, so they must keep the order of optionTexts below.
    enum { Cancel, Play };
    const int answer = co_await AskOptions({.title = Text("history_003"),
                                            .content = Text("history_004"),
                                            .optionTexts = {Text("410004"), Text("410002")}});
    if (display.IsCancelled()) co_return;
    videoFlowPending = false;
    if (answer == Play) PlayVideo(video);
}

void HistoryUI::PlayVideo(const video_data& video) {
    constexpr std::string_view ownFilm = "film:";  // one that the game brings itself
    const auto& address = video.video_web;
    if (address.starts_with(ownFilm)) {
        const auto playMusic = [] {
            if (auto* scene = SceneRootCtrl::Instance()) scene->PlayBGM();
        };
        // An address of "film:intro" plays the film named "intro".
        const VideoPlayerDefine film{.VideoName = address.substr(ownFilm.size()), .ActionEvent = playMusic};
        return UI().Show(UIType::VideoPlayerUI, film).Forget();
    }
    // Other addresses are logged and not opened.
    if (!address.starts_with("https://") && !address.starts_with("http://"))
        return Log::Error("[HistoryUI] Video {} failed: Invalid video URL", video.video_id);
    // The web viewer may close after this screen has gone, so the token is checked before this is
    // touched.
    const auto refresh = [this, display = DisplayToken()] {
        if (!display.IsCancelled()) ShowVideos();  // the story may have gone on
    };
    UI().Show(UIType::WebViewerUI, WebViewerData{.url = address, .closeCallBack = refresh}).Forget();
}

}  // namespace client
