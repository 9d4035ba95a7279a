/*
 * Writes the server's packets about episodes into the player's Episode objects, which are created
 * when first mentioned. A clear or unlock packet names a single stage, so SetProgress also carries
 * it back over the earlier adventure episodes that EpisodesUpTo lists. The packets with counts set
 * one value per episode and then refresh the notices tied to it. ListenToStages binds the packets
 * to these handlers.
 */
#include "core/value_extensions.h"
#include "data/state/notice_id.h"
#include "data/state/packet_handlers.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "game/stages/episode.h"

// How far the player is in the episodes.
namespace client {

namespace {

Episode& EpisodeOf(const std::string& episodeId) {
    auto& episodes = Player().episodes;
    if (auto* known = episodes.Find(episodeId)) return **known;
    return *episodes.Set(episodeId, std::make_shared<Episode>(episodeId));
}

/// An adventure that the player has reached has all earlier ones behind it, the easy ones too. There is room for twelve
/// of each kind; not all have been told yet.
std::vector<std::string> EpisodesUpTo(const std::string& episodeId, int type) {
    constexpr int episodesOfAdventure = 12;
    // The id itself comes first and is not looked up in the data; for other types it is the whole
    // answer.
    std::vector<std::string> ids{episodeId};
    if (type != EpisodeType::Adventure && type != EpisodeType::HardAdventure) return ids;
    // The last two characters are the number within the chain, less 1 because the episode itself
    // is already in the list. The max keeps the subtraction from wrapping around for an id shorter
    // than two characters.
    int last = Extensions::ToInt(std::string_view(episodeId).substr(std::max<size_t>(episodeId.size(), 2) - 2)) - 1;
    // EP00203 with type 2 gives EP00202 and EP00201, then EP00112 down to EP00101: the first chain
    // starts below the episode, the easier one at its full length. Ids without data are left out.
    for (int chain = type; chain >= 1; --chain, last = episodesOfAdventure)
        for (int number = last; number >= 1; --number)
            if (const auto id = Format("EP00{0}{1:00}", chain, number); Find<episode_data>(id)) ids.push_back(id);
    return ids;
}

/// Calls the method for that stage, and for the last one of each episode before.
template <class Packet>
void SetProgress(const Packet& packet, void (Episode::*set)(const std::string& stageId)) {
    // The stage in the packet belongs to packet.epId alone; earlier episodes take their own last
    // stage. One without stages is passed over, since back() on an empty list is undefined.
    for (const auto& id : EpisodesUpTo(packet.epId, packet.epType)) {
        auto& episode = EpisodeOf(id);
        if (id == packet.epId)
            (episode.*set)(packet.stageId);
        else if (!episode.stageIds.empty())
            (episode.*set)(episode.stageIds.back());
    }
}

void CEpisodeStat(const DataPacket::CEpisodeStat& packet) {
    auto& episode = EpisodeOf(packet.epId);
    // Stored before the notices are refreshed, so that they can go by the new count.
    episode.timesLeft = packet.timesLeft;
    if (episode.Type() == EpisodeType::Resource) RefreshNotices({NoticeId::NoticeResourceMap});
    if (packet.epId == "EP02001") RefreshNotices({NoticeId::NoticeMiniMapWorldBoss1});
    if (packet.epId == "EP02002") RefreshNotices({NoticeId::NoticeMiniMapWorldBoss2});
}

void CResourceEpisode(const DataPacket::CResourceEpisode& packet) {
    enum { AllAdCounts = 1, OneAdCount = 2 };
    const ArrayReader row(packet.data);
    const auto set = [](const ArrayReader& pair) {
        std::string episodeId;
        int adCount;
        pair.ReadInto(episodeId, adCount);
        Log::Info(" >>>>>>>>>>>>>> CResourceEpisode -> episodeId : {} , adCount : {}", episodeId, adCount);
        EpisodeOf(episodeId).adCount = adCount;
    };
    // With OneAdCount the data is itself the pair of id and count; with AllAdCounts it is a list
    // of such pairs.
    if (packet.cmd == OneAdCount) set(row);
    if (packet.cmd == AllAdCounts)
        for (size_t i = 0; i < row.Size(); ++i) set(row.Array(i));
    // Once, after all counts are in, instead of once per row.
    RefreshNotices({NoticeId::NoticeResourceMap});
}

}  // namespace

void PacketHandlers::ListenToStages() {
    Listen(packets.CEpisodeChallenge, [](const DataPacket::CEpisodeChallenge& packet) {
        EpisodeOf(packet.epId).SetStageMissionsCompleted(packet.data);
    });
    Listen(packets.CEpisodeClear,
           [](const DataPacket::CEpisodeClear& packet) { SetProgress(packet, &Episode::SetStageClear); });
    Listen(packets.CEpisodeUnlock,
           [](const DataPacket::CEpisodeUnlock& packet) { SetProgress(packet, &Episode::SetStageUnlock); });
    Listen(packets.CEpisodeStat, CEpisodeStat);
    Listen(packets.CResourceEpisode, CResourceEpisode);
}

}  // namespace client
