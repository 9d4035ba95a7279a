/*
 * Takes the server's packets about the world and passes them on to the player's state, the weather
 * or a reply. ListenToWorld ties each packet to its handler. The handlers keep nothing themselves:
 * scenery, exploration and the mini map hold the data that others read later.
 */
#include "core/common_services.h"
#include "data/state/notice_id.h"
#include "data/state/packet_handlers.h"
#include "engine/base/array_reader.h"
#include "net/mud_server_mgr.h"
#include "world/maps/neighbours.h"
#include "world/maps/world_state.h"

// What the world looks like.
namespace client {

namespace {

void CMapInfo(const DataPacket::CMapInfo& packet) {
    Log::Info("[Server請求 客戶端回傳地圖座標點資訊] area_id: {}, x: {}, z: {}", packet.area_id, packet.x, packet.z);
    const auto* characters = ICharacterCtrl::Current();
    // Without a character controller no height can be measured, and the request stays unanswered.
    if (!characters) return;
    // Where no height is found, 0 is sent along with false, so the flag tells it apart from ground
    // that really lies at 0.
    const auto height = characters->GetMapHeight(packet.x, packet.z);
    CommonServices::ServerManager().SMapInfo.SendData(packet.area_id, packet.x, height.value_or(0), packet.z,
                                                      height.has_value());
}

void CDayTime(const DataPacket::CDayTime& packet) {
    auto& scenery = *Player().sceneryData;
    // The state is stored first, because the weather control is refreshed from this same object.
    scenery.SetUp(packet.skycolor, packet.weather, packet.falling);
    Tell(&IWeatherCtrl::Refresh, scenery);
    Log::Info("[CDayTime(風景)] 天色: {}, 天氣:{}, 漂落物: {}", packet.skycolor, packet.weather, packet.falling);
}

void CEggHunt(const DataPacket::CEggHunt& packet) {
    const ArrayReader row(packet.data);
    Log::Info("[探索] 封包資料 cmd:{}, data:{}", packet.cmd, boost::json::serialize(packet.data));
    if (packet.cmd == int(CEggHuntCmd::ZoneBeasts)) {
        // The first value names the zone and the rest are its beasts. Without it there is nothing
        // to file them under, so the known lists stay untouched.
        if (row.Size() == 0) return Log::Error("[探索] CEggHunt cmd=2 缺少區域編號，無法更新目擊清單");
        Player().exploreData->SetZoneBeasts(row.Get<std::string>(0), row.All<std::string>(1));
    } else if (packet.cmd == int(CEggHuntCmd::ZoneStates)) {
        // Only the value 1 means open: 1, 0, 2 becomes true, false, false. The new list replaces
        // the old one whole, so zones that are not sent do not linger.
        std::vector<bool> open;
        for (size_t i = 0; i < row.Size(); ++i) open.push_back(row.Get<int>(i) == 1);
        Player().exploreData->zoneStates = std::move(open);
    }
}

void CMiniMap(const DataPacket::CMiniMap& packet) {
    Log::Info("[小地圖導引NPC紅點旗幟] cmd:{}, flag:{}", packet.cmd, packet.flag);
    Player().miniMap->CMiniMap(packet.cmd, packet.flag);
}

}  // namespace

void PacketHandlers::ListenToWorld() {
    Listen(packets.CMapInfo, CMapInfo);
    Listen(packets.CDayTime, CDayTime);
    Listen(packets.CEggHunt, CEggHunt);
    Listen(packets.CMiniMap, CMiniMap);
    // This packet is only written to the log; no state changes.
    Listen(packets.CNavigation,
           [](const DataPacket::CNavigation& packet) { Log::Info("[AI 導航] 封包資料 npc_id:{}", packet.npc_id); });
}

}  // namespace client
