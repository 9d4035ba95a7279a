/*
 * Turns packets about episodes and the surroundings into state, and answers the one that asks for
 * a map height. Handlers find their episode through EpisodeOf, which adds an unknown one, so
 * packets may come in any order. Clear and unlock packets name just the furthest point reached;
 * CheckEpisode spreads them over the earlier adventures. Handlers store new values first and
 * refresh notices or tell the world afterwards, so that whoever reacts reads the new state.
 */
#include "app/common_services.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/stages/episode.h"
#include "net/mud_server_mgr.h"
#include "world/maps/neighbours.h"
#include "world/maps/world_state.h"

// How far the player is in the episodes, and what the world looks like.
namespace client {

// Registers the handlers of this domain. Those that use a model reach it through this at the time
// of the packet, so they follow the models that a restart puts in place.
void DataCenter::ListenToEpisodes() {
    auto& packets = CommonServices::ClientManager();
    Listen(packets.CEpisodeChallenge, [this](const DataPacket::CEpisodeChallenge& packet) {
        EpisodeOf(packet.epId).SetStageMissionsCompleted(packet.data);
    });
    Listen(packets.CEpisodeClear, &DataCenter::CEpisodeClear);
    Listen(packets.CEpisodeUnlock, &DataCenter::CEpisodeUnlock);
    Listen(packets.CEpisodeStat, [this](const DataPacket::CEpisodeStat& packet) {
        auto& episode = EpisodeOf(packet.epId);
        // Stored before the notices below are refreshed.
        episode.timesLeft = packet.timesLeft;
        if (episode.Type() == EpisodeType::Resource) RefreshNotices({NoticeId::NoticeResourceMap});
        if (packet.epId == "EP02001") RefreshNotices({NoticeId::NoticeMiniMapWorldBoss1});
        if (packet.epId == "EP02002") RefreshNotices({NoticeId::NoticeMiniMapWorldBoss2});
    });
    // The command decides the shape of the data: with 2 it is a single pair of episode id and
    // count, with 1 a list of such pairs.
    Listen(packets.CResourceEpisode, [this](const DataPacket::CResourceEpisode& packet) {
        enum { AllAdCounts = 1, OneAdCount = 2 };
        const ArrayReader row(packet.data);
        const auto set = [this](const ArrayReader& pair) {
            std::string episodeId;
            int adCount;
            pair.ReadInto(episodeId, adCount);
            Log::Info(" >>>>>>>>>>>>>> CResourceEpisode -> episodeId : {} , adCount : {}", episodeId, adCount);
            EpisodeOf(episodeId).adCount = adCount;
        };
        if (packet.cmd == OneAdCount) set(row);
        if (packet.cmd == AllAdCounts)
            for (size_t i = 0; i < row.Size(); ++i) set(row.Array(i));
        // Once after the whole list, not for each pair.
        RefreshNotices({NoticeId::NoticeResourceMap});
    });

    Listen(packets.CMapInfo, [](const DataPacket::CMapInfo& packet) {
        Log::Info("[Server請求 客戶端回傳地圖座標點資訊] area_id: {}, x: {}, z: {}", packet.area_id, packet.x,
                  packet.z);
        const auto* characters = ICharacterCtrl::Current();
        // Without a character controller there is nobody to ask for the height, and the server
        // gets no answer.
        if (!characters) return;
        const auto height = characters->GetMapHeight(packet.x, packet.z);
        // When no height is found, 0 is sent with false as the last value, which tells it from a
        // real height of 0.
        CommonServices::ServerManager().SMapInfo.SendData(packet.area_id, packet.x, height.value_or(0), packet.z,
                                                          height.has_value());
    });
    Listen(packets.CDayTime, [this](const DataPacket::CDayTime& packet) {
        // Filled first, because Refresh is handed this same model.
        sceneryData->SetUp(packet.skycolor, packet.weather, packet.falling);
        Tell(&IWeatherCtrl::Refresh, *sceneryData);
        Log::Info("[CDayTime(風景)] 天色: {}, 天氣:{}, 漂落物: {}", packet.skycolor, packet.weather, packet.falling);
    });
    Listen(packets.CEggHunt, [this](const DataPacket::CEggHunt& packet) {
        const ArrayReader row(packet.data);
        Log::Info("[探索] 封包資料 cmd:{}, data:{}", packet.cmd, boost::json::serialize(packet.data));
        if (packet.cmd == int(CEggHuntCmd::ZoneBeasts)) {
            // The zone comes first in the row and the beasts after it; an empty row has no zone to
            // update, so the old list stays.
            if (row.Size() == 0) return Log::Error("[探索] CEggHunt cmd=2 缺少區域編號，無法更新目擊清單");
            exploreData->SetZoneBeasts(row.Get<std::string>(0), row.All<std::string>(1));
        } else if (packet.cmd == int(CEggHuntCmd::ZoneStates)) {
            // One entry for each zone, in the order of the row; 1 means open and any other number
            // closed. The row {1, 0, 1} gives open, closed, open, and replaces the former list as
            // a whole.
            std::vector<bool> open;
            for (size_t i = 0; i < row.Size(); ++i) open.push_back(row.Get<int>(i) == 1);
            exploreData->zoneStates = std::move(open);
        }
    });
    Listen(packets.CMiniMap, [this](const DataPacket::CMiniMap& packet) {
        Log::Info("[小地圖導引NPC紅點旗幟] cmd:{}, flag:{}", packet.cmd, packet.flag);
        miniMap->CMiniMap(packet.cmd, packet.flag);
    });
    Listen(packets.CNavigation,
           [](const DataPacket::CNavigation& packet) { Log::Info("[AI 導航] 封包資料 npc_id:{}", packet.npc_id); });
}

// Adds the episode when it is not known yet, so the result can be used without a check. That also
// makes it visible to everything that walks through episodes.
Episode& DataCenter::EpisodeOf(const std::string& episodeId) {
    if (auto* known = episodes.Find(episodeId)) return **known;
    return *episodes.Set(episodeId, std::make_shared<Episode>(episodeId));
}

// An adventure that the player has reached has all earlier ones behind it, the easy ones too.
std::vector<std::shared_ptr<Episode>> DataCenter::CheckEpisode(const std::string& episodeId, int type) {
    constexpr int episodesOfAdventure = 12;
    std::vector<std::string> ids = {episodeId};
    // Other types have no such chain, so for them the list stays at the one id that was given.
    if (type == EpisodeType::Adventure || type == EpisodeType::HardAdventure) {
        ids.clear();
        // The last two characters are the number within the chain. The maximum keeps the start of
        // the cut at 0 for an id shorter than that.
        int last = Extensions::ToInt(std::string_view(episodeId).substr(std::max<size_t>(episodeId.size(), 2) - 2));
        // The type serves as the number of the chain, and each lower chain is taken in full.
        // "EP00203" with type 2 gives EP00203 to EP00201, then EP00112 to EP00101: 15 ids.
        for (int chain = type; chain >= 1; --chain, last = episodesOfAdventure)
            for (int number = last; number >= 1; --number) ids.push_back(Format("EP00{0}{1:00}", chain, number));
    }
    std::vector<std::shared_ptr<Episode>> covered;
    for (const auto& id : ids) {
        // Called for its effect: it adds a missing episode, so that Find on the next line cannot
        // give null.
        EpisodeOf(id);
        covered.push_back(*episodes.Find(id));
    }
    return covered;
}

// The named episode is cleared at the stage of the packet, each earlier one at its last stage. An
// earlier episode without stages is skipped, as back() on an empty list is undefined.
void DataCenter::CEpisodeClear(const DataPacket::CEpisodeClear& packet) {
    for (const auto& episode : CheckEpisode(packet.epId, packet.epType))
        if (episode->Id() == packet.epId)
            episode->SetStageClear(packet.stageId);
        else if (!episode->stageIds.empty())
            episode->SetStageClear(episode->stageIds.back());
}

// Goes the same way as CEpisodeClear, but opens stages instead of clearing them.
void DataCenter::CEpisodeUnlock(const DataPacket::CEpisodeUnlock& packet) {
    for (const auto& episode : CheckEpisode(packet.epId, packet.epType))
        if (episode->Id() == packet.epId)
            episode->SetStageUnlock(packet.stageId);
        else if (!episode->stageIds.empty())
            episode->SetStageUnlock(episode->stageIds.back());
}

// Walks through all stages of all known episodes and stops at the first match, so the cost grows
// with both.
std::shared_ptr<Stage> DataCenter::GetStage(const std::string& id) const {
    for (const auto& [episodeId, episode] : episodes)
        for (const auto& stage : episode->stages)
            if (stage->data.Id() == id) return stage;
    return nullptr;
}

std::string DataCenter::GetLatestEpisode(int type) const {
    // The empty text is smaller than any id, so the first episode of the type replaces it.
    std::string latest;
    for (const auto& [id, episode] : episodes)
        if (episode->Type() == type) latest = std::max(latest, id);
    return latest;
}

}  // namespace client
