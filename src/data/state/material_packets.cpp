/*
 * Keeps the player's materials in step with the server. A full list arrives row by row and an
 * update sets one amount; both sort new materials into three lists by category through
 * PutMaterial, and both pass the same data on to packetData. Bag items, rewards and gacha results
 * go straight to their models. Red dots are refreshed after the state has changed, since a refresh
 * carries ids and no amounts.
 */
#include "app/common_services.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/tables/game_data_manager.h"
#include "data/tables/world_tables.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "game/stages/episode.h"
#include "meta/inventory/packet_data.h"
#include "meta/shop/gacha_data.h"
#include "meta/shop/gacha_ticket_notices.h"

// What the player has of things: the bag, and materials by use.
namespace client {

void DataCenter::ListenToMaterials() {
    auto& packets = CommonServices::ClientManager();
    Listen(packets.CMaterial, [this](const DataPacket::CMaterial& packet) {
        bool hasTickets = false;
        ForEachRow("[DataCenter] material", packet.data, [&](const ArrayReader& row) {
            Item item(row.Json());
            // The id is asked for before the item is moved away below. The flag gathers over the
            // rows, so ten tickets in one packet still cause one refresh.
            hasTickets |= GachaTicketNotices::IsToken(item.data.Id());
            PutMaterial(std::move(item));
        });
        packetData->CMaterial(packet.data);
        if (hasTickets) RefreshNotices({NoticeId::NoticeGachaToken});
        RefreshNotices({NoticeId::NoticeZongziCoalition, NoticeId::NoticePetMedicine});
    });
    Listen(packets.CMaterialUpdate, &DataCenter::CMaterialUpdate);
    Listen(packets.CItem, [this](const DataPacket::CItem& packet) { packetData->CItem(packet.data); });
    Listen(packets.CItemUpdate,
           [this](const DataPacket::CItemUpdate& packet) { packetData->CItemUpdate(packet.guid, packet.amount); });
    Listen(packets.CReward, [this](const DataPacket::CReward& packet) { packetData->CReward(packet.data); });
    Listen(packets.CGacha, [this](const DataPacket::CGacha& packet) {
        constexpr int bonus = 3;
        Log::Info("[轉蛋] 封包資料 cmd:{}, data:{}", packet.cmd, boost::json::serialize(packet.data));
        gachaServerData->CGacha(packet.event_id, packet.cmd, packet.data);
        if (packet.cmd == bonus) RefreshNotices({NoticeId::NoticeGachaBonus});
    });
}

// Takes the id before the item is moved into a list. A category other than the two named here
// lands in `materials`.
void DataCenter::PutMaterial(Item item) {
    const auto id = item.data.Id();
    auto& list = item.data.Category() == ItemCategory::PetPotion     ? petPotions
                 : item.data.Category() == ItemCategory::PetMedicine ? petMedicines
                                                                     : materials;
    list.PutLast(id, std::move(item));
}

void DataCenter::CMaterialUpdate(const DataPacket::CMaterialUpdate& packet) {
    const auto& id = packet.guid;
    bool isKnown = false;
    for (auto* list : {&materials, &petPotions, &petMedicines}) {
        auto* item = list->Find(id);
        if (!item) continue;
        isKnown = true;
        // The packet carries the new total, not a difference: with 5 held, an amount of 3 leaves
        // 3, and 0 takes the entry out. The pointer isn't used after Remove.
        item->amount = packet.amount;
        if (packet.amount == 0) list->Remove(id);
        break;
    }
    // An id found in none of the three lists is new, so its category has to decide where it goes.
    if (!isKnown) PutMaterial(Item(id, packet.amount));
    packetData->CMaterialUpdate(id, packet.amount);

    // Some open a resource area, some draw from a gacha pool.
    const auto resources = Tables().episodeDataManager->GetIds(EpisodeType::Resource);
    if (std::ranges::any_of(resources, [&](const auto& episode) {
            return Tables().episodeDataManager->GetData(episode)->expend_it_id == id;
        }))
        RefreshNotices({NoticeId::NoticeResourceMap});
    if (GachaTicketNotices::IsToken(id)) {
        gachaTicketNotices->Refresh();
        RefreshNotices({NoticeId::NoticeGachaToken});
    }
    RefreshNotices({NoticeId::NoticeZongziCoalition, NoticeId::NoticePetMedicine});
}

// Looks in `materials` alone: an id that sits among the pet potions or medicines gives 0, just as
// an unknown one does.
int DataCenter::GetMaterialAmount(const std::string& id) const {
    const auto* item = materials.Find(id);
    return item ? item->amount : 0;
}

}  // namespace client
