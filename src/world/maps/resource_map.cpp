/*
 * Handles the map of resource places, where tickets and free tries pay for a fight or for a sweep.
 * A press on a place opens a stage, while its sweep button opens a page with the number of sweeps
 * to be had. Both paths count tries in the same way and fall back on an advertisement, then on a
 * message. When the episode state or the owned amounts change, the icons and the ticket display
 * are refreshed together.
 */
#include "world/maps/resource_map.h"

#include <algorithm>

#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/screens/link_info_use_page.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/advertisement_ui.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/maps/big_map_ui.h"

namespace client {

REGISTER(ResourceMap)

namespace {

int TriesOf(const Episode& episode) {
    return Player().GetMaterialAmount(episode.ExpendItemId()) + episode.timesLeft;
}

std::string StageToSweep(const Episode& episode) {
    // The index found in stageIds is used to read stages, so both must keep the same order. A
    // latestClear that is not listed gets the placeholder name.
    const auto stage = std::ranges::find(episode.stageIds, episode.latestClear);
    return stage == episode.stageIds.end()
               ? "未知章節"
               : Text(episode.stages[size_t(stage - episode.stageIds.begin())]->data->stage_name);
}

}  // namespace

void ResourceMap::InitOnceEvents() {
    // TriesOf adds up two sources, so a change in either has to refresh the places.
    subscriptions.Listen<&ResourceMap::OnTriesChanged>(CommonServices::ClientManager().CEpisodeStat);
    subscriptions.Listen<&ResourceMap::OnTriesChanged>(amountsChanged);
}

void ResourceMap::OnTriesChanged() {
    RefreshPlaces();
    if (auto* shell = Shell()) shell->RefreshResourceTicketGroups();
}

void ResourceMap::FillPlace(PlaceIcon& icon, const Episode& episode) {
    auto& place = static_cast<ResourcePlaceIcon&>(icon);
    place.SetData(episode);
    // Keeps the id rather than the reference, so each press looks up the episode as it is then.
    Extensions::On(*place.sweepButton, [this, id = episode.Id()] { Sweep(id); });
}

void ResourceMap::OnPlace(const Episode& episode) {
    // A finished episode opens at its last stage, any other at the latest unlocked one; an empty
    // id opens nothing.
    const auto& stage = episode.clear && !episode.stageIds.empty() ? episode.stageIds.back() : episode.latestUnlock;
    if (TriesOf(episode) > 0) {
        if (!stage.empty()) Visit(episode.Id(), UIType::StageUI, stage);
    } else if (episode.adCount > 0) {
        OfferFilm(episode.Id());
    } else {
        ShowPopupText(Text("stage_maze04"));
    }
}

void ResourceMap::Sweep(const std::string& episodeId) {
    if (MapSidePanel::isEnterPending || !mapControl->canBeMoved) return;  // he is going somewhere
    constexpr int mostAtOnce = 255;                                       // the server reads the number as 8 bits
    const auto episode = EpisodeOf(episodeId);
    const int tries = TriesOf(*episode);
    // Asked before the tries, so nobody is offered a film for a place where he has no stage to
    // repeat.
    if (episode->latestClear.empty() || episode->latestClear == StageData::neverId)
        return ShowPopupText(Text("stage_maze07"));
    if (tries > 0) {
        // With 300 tries the page gets 255, with 40 it gets 40.
        const LinkInfoUsePageData page{.title = UsualTitle(),
                                       .contentTextId = "STG0022",
                                       .contentStageName = StageToSweep(*episode),
                                       .amount = std::min(tries, mostAtOnce),
                                       .epId = episodeId};
        UI().Show(UIType::LinkInfoUsePage, page).Forget();
    } else if (episode->adCount > 0) {
        OfferFilm(episodeId);
    } else {
        ShowPopupText(Text("stage_maze04"));
    }
}

/// Sweeping no times is how the server knows that a film has paid for it.
void ResourceMap::OfferFilm(const std::string& episodeId) {
    const auto reward = [episodeId] { CommonServices::ServerManager().SResourceEpisode.SendData(episodeId, 0); };
    const auto watch = [reward] { WatchAdvertisement(AdvertisementRewardEnum::NONE, {.onRewarded = reward}).Forget(); };
    ShowConfirm(ConfirmMessageArgs{.content = Text("stage_maze14"), .confirm = watch});
}

}  // namespace client
