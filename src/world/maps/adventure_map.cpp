/*
 * Shows the story's easy and hard episodes on one shared set of places. Open, OnOption and
 * OnUnlock lead to SetDifficulty, which stores the difficulty, finds the newest episode the player
 * knows, builds the places, sets the clouds and sends the balloon on its way. The stored
 * difficulty is what HasIcon, FillPlace and the guide go by afterwards. A tap on a place ends in
 * OnPlace, which explains, ignores or visits.
 */
#include "world/maps/adventure_map.h"

#include <algorithm>

#include "app/config.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "net/mud_client_mgr.h"
#include "story/quests/story_gate.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/maps/big_map_ui.h"

namespace client {

REGISTER(AdventureMap)

namespace {

constexpr const char *village = "EP00101", *hardVillage = "EP00201";

/// One that will be told later: it has but one stage.
bool IsReserved(const Episode& episode) {
    return episode.stageIds.size() == 1;
}

bool IsLocked(const Episode& episode) {
    return IsReserved(episode) || !episode.unlock;
}

/// Empty while the player knows none.
std::string LatestVisibleEpisode(int type) {
    // Ids are compared as text, which follows their numbers because these are padded with zeros:
    // "EP00110" comes after "EP00109". The empty start is smaller than any id.
    std::string latest;
    for (const auto& episode : Player().episodes.Values())
        if (episode->Type() == type && !IsReserved(*episode)) latest = std::max(latest, episode->Id());
    return latest;
}

/// The city opens only when the story has come that far.
bool IsHeldBackByStory(const std::string& episodeId) {
    // These two are the same place, easy and hard, so both wait for the same point of the story.
    return (episodeId == "EP00102" || episodeId == "EP00202") && !IsStoryBeyond("PL10008");
}

}  // namespace

void AdventureMap::InitOnceEvents() {
    subscriptions.Listen<&AdventureMap::OnUnlock>(CommonServices::ClientManager().CEpisodeUnlock);
}

/// As hard as the player can.
void AdventureMap::Open() {
    const bool isHard = !LatestVisibleEpisode(EpisodeType::HardAdventure).empty();
    if (auto* shell = Shell()) {
        shell->DisplayLocked(!isHard);
        shell->SetOption(isHard ? 1 : 0);
    }
    SetDifficulty(isHard ? EpisodeType::HardAdventure : EpisodeType::Adventure);
}

// BigMapUI::SelectOption calls this and then waits behind its cover until this screen is ready, so
// the loading has to start afresh here.
void AdventureMap::OnOption(int index) {
    loading.Reset("AdventureMap");  // nobody waits for the pictures of places that are gone
    SetDifficulty(index == 0 ? EpisodeType::Adventure : EpisodeType::HardAdventure);
    loading.CompleteWhenIdle();
}

/// The balloon flies from the first place to the newest one.
void AdventureMap::SetDifficulty(int type) {
    // Comes first: HasIcon and FillPlace compare with it while the places are made.
    difficulty = type;
    nowEpisodeId = LatestVisibleEpisode(type);
    CreatePlaces();
    RefreshClouds();
    MoveToPlace(village);
    if (!nowEpisodeId.empty()) MoveToPlace(nowEpisodeId, balloonMoveDuration);
}

void AdventureMap::OnUnlock(const DataPacket::CEpisodeUnlock& packet) {
    const bool isAdventure = packet.epType == EpisodeType::Adventure || packet.epType == EpisodeType::HardAdventure;
    // An episode that is the newest already changes nothing. Otherwise Open chooses the difficulty
    // anew, so the first hard episode that can be played also switches the map to hard.
    if (IsDisplayed() && isAdventure && packet.epId != nowEpisodeId) Open();
}

// ---- places

std::vector<std::string> AdventureMap::EpisodeIds() const {
    auto ids = EpisodeIdsOf(EpisodeType::Adventure);
    const auto hard = EpisodeIdsOf(EpisodeType::HardAdventure);
    ids.insert(ids.end(), hard.begin(), hard.end());
    return ids;
}

/// "EP00203" stands where "EP00103" does.
std::string AdventureMap::PlaceNameOf(const std::string& episodeId) const {
    constexpr std::string_view hard = "EP002";
    return episodeId.starts_with(hard) ? "EP001" + episodeId.substr(hard.size()) : episodeId;
}

void AdventureMap::FillPlace(PlaceIcon& icon, const Episode& episode) {
    // The cast is unchecked: each icon of this map has to be an AdventurePlaceIcon.
    auto& place = static_cast<AdventurePlaceIcon&>(icon);
    place.clear->SetActive(episode.clear && !IsReserved(episode));
    place.locked->SetActive(IsLocked(episode));
    place.newest->SetActive(!IsReserved(episode) && episode.Id() == LatestVisibleEpisode(difficulty));
}

/// There is a cloud for some of the places.
void AdventureMap::RefreshClouds() {
    for (const auto& id : EpisodeIds()) {
        const auto episode = EpisodeOf(id);
        const auto name = "Cloud_" + PlaceNameOf(id);
        // "EP00103" and "EP00203" both lead to "Cloud_EP00103". HasIcon lets only the episode of
        // the present difficulty decide, or the hard one, which comes later in the list, would
        // overrule the easy one.
        for (const auto& cloud : clouds)
            if (HasIcon(*episode) && cloud->Name() == name) cloud->SetActive(IsLocked(*episode));
    }
}

void AdventureMap::OnPlace(const Episode& episode) {
    // Asked before the lock, so that the player gets a reason even where the episode is locked
    // too. Other locked places stay silent.
    if (IsHeldBackByStory(episode.Id())) return ShowConfirm(ConfirmMessageArgs{.content = Text("teachhint001")});
    if (IsLocked(episode)) return;
    // A cleared episode opens at its last stage, one in progress at the stage that was unlocked
    // last.
    Visit(episode.Id(), UIType::StageUI, episode.clear ? episode.stageIds.back() : episode.latestUnlock);
}

Control* AdventureMap::PlotGuideControl(PlotGuideTargetId target) const {
    if (target != PlotGuideTargetId::JienVillage) return nullptr;
    const auto* icon = IconOf(difficulty == EpisodeType::HardAdventure ? hardVillage : village);
    return icon ? icon->button.Get() : nullptr;
}

}  // namespace client
