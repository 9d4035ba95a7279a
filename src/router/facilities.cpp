/*
 * Opens facility screens under a cover, either directly in the hub or after the server has moved
 * the player. Both ways go through facilityEntry: a request is sent, and an answer supplies the
 * task that opens the screen. In the hub the request answers itself. By way of the server,
 * pendingSgoto remembers the expected target until the transition ends, and
 * TryHandlePendingSgotoTransition accepts only an answer that matches it.
 */
#include "app/current_scene.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "net/mud_server_mgr.h"
#include "router/neighbours.h"
#include "router/pending_sgoto.h"
#include "router/ui_arguments.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/scene_change_tag_manager.h"

// The hub opens its facilities by itself. In the plaza the server is asked to move the player to whoever keeps one, and
// what it answers opens behind the curtain that is already down: a screen, or a dialogue.
namespace client {

namespace {

using Target = SystemUiManager::SgotoTransitionTarget;

struct Facility {
    Target target;
    std::string_view functionId;
    const char* sceneTag;  ///< its place in the plaza; null when it has none
    UIType screen;
    MapType map = {};
    UIType mapPage = UIType::None;
};

// Looked up by function id when the player asks, and by target when the answer comes. A map page
// marks those that open a map.
constexpr Facility facilities[] = {
    {Target::EggHatchMain, "NC00002", "Incubator", UIType::EggFactoryDetailUI},
    {Target::EggMain, "NC00009", "Explore", UIType::BigMapUI, MapType::Explore, UIType::ExploreMap},
    {Target::GeneMain, "NC00005", "Gene", UIType::FarmGeneUI},
    {Target::AdventureMain, "NC00004", nullptr, UIType::BigMapUI, MapType::Adventure, UIType::AdventureMap},
};

const Facility& Of(Target target) {
    const auto* found = std::ranges::find(facilities, target, &Facility::target);
    if (found == std::end(facilities)) throw std::out_of_range("不支援的 MainScene 設施入口");
    return *found;
}

Task<> WaitUntil(std::function<bool()> condition) {
    constexpr double SgotoTargetReadyTimeoutSeconds = 10;
    // Tested once before waiting. After ten seconds TimedOut leaves through whichever task is
    // opening the screen.
    if (!condition() && !co_await HoldsWithin(SgotoTargetReadyTimeoutSeconds, condition)) throw TimedOut();
}

Task<> Open(Facility facility) {
    const bool isMap = facility.mapPage != UIType::None;
    co_await UI().ShowNext(facility.screen, isMap ? Arg(MapArgs{facility.map}) : Arg());
    co_await WaitUntilUiShowing(facility.screen);
    // A map counts as open only when the page inside it shows too, not just its frame.
    if (isMap) co_await WaitUntilUiShowing(facility.mapPage);
}

Task<> OpenInHub(Facility facility) {
    co_await Open(facility);
    // The scene goes only after the screen is ready, so there is no gap with neither to see.
    UI().HideSceneObjRootForNormalUITransition(facility.screen);
}

}  // namespace

Task<> WaitUntilUiShowing(UIType type) {
    co_await WaitUntil([type] { return UI().CheckIsShowing(type); });
    // Showing is not enough: the screen's own transition has to be ready as well.
    co_await UI().WaitUITransitionReady(type);
}

bool SystemUiManager::TryStartFacilityEntryTransition(const std::string& functionId, std::function<void()> beforeOpen) {
    // The order matters: the hub first, then player navigation, then the server. True means the
    // request is dealt with, false that the caller should find another way, such as walking.
    const bool isInHub = IsInHub();
    if (isInHub && TryEnterFacilityInHub(functionId, beforeOpen)) return true;
    if (TryStartPlayerNavigation(functionId, beforeOpen)) return true;
    const auto* facility = std::ranges::find(facilities, functionId, &Facility::functionId);
    if (facility == std::end(facilities)) return false;
    // A locked NPC counts as dealt with, so that the caller does not send the player there on
    // foot.
    if (!Player().unlockData->IsUnlockNpc(functionId)) return true;
    // NC00004 has no place in the plaza, so outside the hub it ends here with false.
    if (!facility->sceneTag) return false;
    const auto* tag = SceneChangeTagManager::GetSceneTag(facility->sceneTag);
    // Without a tag the id is empty, which StartSgotoTransition logs and refuses.
    StartSgotoTransition(tag ? tag->npcID : "", facility->target, std::move(beforeOpen));
    return true;
}

bool SystemUiManager::TryEnterFacilityInHub(const std::string& functionId, std::function<void()> beforeOpen) {
    const auto* facility = std::ranges::find(facilities, functionId, &Facility::functionId);
    if (facility == std::end(facilities)) return false;
    if (!Player().unlockData->IsUnlockNpc(functionId)) return true;
    // Holds the table row by value under the same name, so the inner answer can carry it on.
    const auto open = [this, facility = *facility, beforeOpen] {
        if (beforeOpen) beforeOpen();
        facilityEntry.Answer([facility] { return OpenInHub(facility); });
    };
    const bool isMap = facility->mapPage != UIType::None;
    // Nothing is asked of the server here: the step before the request gives the answer itself.
    facilityEntry
        .Send({.name = "facility " + functionId,
               .before = open,
               .cover = isMap ? CoveredRequest::Cover::LoadingPicture : CoveredRequest::Cover::Curtain})
        .Forget();
    return true;
}

// ---- by way of the server

bool SystemUiManager::StartSgotoTransition(const std::string& npcId, SgotoTransitionTarget target,
                                           std::function<void()> beforeSend) {
    if (IsInvalid(npcId)) {
        Log::Error("[SystemUiManager] SGoto 轉場失敗：npcId 為空，target:{}", int(target));
        return false;
    }
    // True although nothing new starts: a trip is under way, and the caller must not begin a
    // second one.
    if (facilityEntry.IsPending() || pendingSgoto) {
        Log::Warning("[SystemUiManager] SGoto 轉場仍在進行中，忽略新的請求。target:{}, npc:{}", int(target), npcId);
        return true;
    }
    // Set before the task starts, because answers are compared with it.
    pendingSgoto = std::make_shared<PendingSgoto>(PendingSgoto{target, npcId});
    RunSgotoTransitionAsync(pendingSgoto, std::move(beforeSend)).Forget();
    return true;
}

Task<> SystemUiManager::RunSgotoTransitionAsync(std::shared_ptr<PendingSgoto> pending,
                                                std::function<void()> beforeSend) {
    // Runs on failure as well; a pendingSgoto left behind would make every later transition be
    // ignored.
    const ScopeExit end([this] {
        pendingSgoto = nullptr;
        if (auto* boss = IEventBossStageCinematic::Current())
            boss->ClearPendingLoadedStageUIContext("SGoto transition finished");
    });
    co_await facilityEntry.Send({.name = "SGoto " + pending->npcId,
                                 .before = std::move(beforeSend),
                                 .ask = {CommonServices::ServerManager().SGoto, pending->npcId},
                                 .cover = CoveredRequest::Cover::LoadingPicture});
    // Played while pendingSgoto is still set, as the scope ends only afterwards.
    if (const auto play = pending->afterLoading) co_await play();
}

bool SystemUiManager::TryHandlePendingSgotoTransition(SgotoTransitionTarget facility) {
    // The table is searched only when the answer is actually run.
    return TryHandlePendingSgotoTransition(facility, [facility] { return Open(Of(facility)); });
}

bool SystemUiManager::TryHandlePendingSgotoTransition(SgotoTransitionTarget target, const AsyncAction& open) {
    // The target is compared first, so a screen that belongs to another trip does not use up the
    // answer.
    return pendingSgoto && pendingSgoto->target == target && facilityEntry.Answer(open);
}

}  // namespace client
