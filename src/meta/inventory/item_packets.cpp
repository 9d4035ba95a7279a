/*
 * Connects the server's packets about items, materials, rewards and gacha to the player's state.
 * Materials go into the bag and, if they are potions or pet medicines, also into a list of their
 * own. Notices are refreshed only after the data has been written. ListenToItems ties packets to
 * handlers and adds a second listener to the four packets that change amounts, which raises
 * amountsChanged.
 */
#include "data/state/notice_id.h"
#include "data/state/packet_handlers.h"
#include "data/tables/world_tables.h"
#include "engine/base/array_reader.h"
#include "game/stages/episode.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/packet_data.h"
#include "meta/shop/gacha_data.h"
#include "meta/shop/gacha_ticket_notices.h"

// What the player has of things: the bag, and materials by use.
namespace client {

namespace {

/// Potions and medicines have lists of their own beside the bag; null for anything else.
OrderedMap<std::string, Item>* ListOf(const ItemData& data) {
    if (!data) return nullptr;  // the log has told that the tables lack it
    if (data.Category() == ItemCategory::PetPotion) return &Player().petPotions;
    return data.Category() == ItemCategory::PetMedicine ? &Player().petMedicines : nullptr;
}

void CMaterial(const DataPacket::CMaterial& packet) {
    bool hasTickets = false;
    ForEachRow("[DataCenter] material", packet.data, [&](const ArrayReader& row) {
        const Item item(row.Json());
        const auto id = item.data.Id();
        // Gathered over all rows, so that the gacha notice is refreshed once for the packet and
        // not once for each ticket.
        hasTickets |= GachaTicketNotices::IsToken(id);
        if (auto* list = ListOf(item.data)) list->PutLast(id, item);
    });
    Player().packetData->CMaterial(packet.data);
    if (hasTickets) RefreshNotices({NoticeId::NoticeGachaToken});
    RefreshNotices({NoticeId::NoticeZongziCoalition, NoticeId::NoticePetMedicine, NoticeId::NoticeBeastMaster});
}

void CMaterialUpdate(const DataPacket::CMaterialUpdate& packet) {
    auto& player = Player();
    // The guid of this packet is used as an item id: it is looked up in the tables and is the key
    // in the lists.
    const auto& id = packet.guid;
    if (auto* list = ListOf(ItemData(id))) {
        if (packet.amount == 0)
            list->Remove(id);
        else
            list->Set(id, Item(id, packet.amount));
    }
    player.packetData->CMaterialUpdate(id, packet.amount);

    // Some open a resource area, some draw from a gacha pool.
    const auto resources = Table<EpisodeDataManager>().GetIds(EpisodeType::Resource);
    // An episode names what it costs in expend_it_id, so the map notice is refreshed only if some
    // resource episode costs this material.
    if (std::ranges::any_of(resources,
                            [&](const auto& episode) { return Find<episode_data>(episode)->expend_it_id == id; }))
        RefreshNotices({NoticeId::NoticeResourceMap});
    if (GachaTicketNotices::IsToken(id)) {
        player.gachaTicketNotices->Refresh();
        RefreshNotices({NoticeId::NoticeGachaToken});
    }
    RefreshNotices({NoticeId::NoticeZongziCoalition, NoticeId::NoticePetMedicine, NoticeId::NoticeBeastMaster});
}

void CGacha(const DataPacket::CGacha& packet) {
    constexpr int bonus = 3;
    Log::Info("[轉蛋] 封包資料 cmd:{}, data:{}", packet.cmd, boost::json::serialize(packet.data));
    Player().gachaServerData->CGacha(packet.event_id, packet.cmd, packet.data);
    if (packet.cmd == bonus) RefreshNotices({NoticeId::NoticeGachaBonus});
}

}  // namespace

void PacketHandlers::ListenToItems() {
    Listen(packets.CMaterial, CMaterial);
    Listen(packets.CMaterialUpdate, CMaterialUpdate);
    // The handlers ask for Player() when a packet arrives and keep no reference to it from the
    // time of listening.
    Listen(packets.CItem, [](const DataPacket::CItem& packet) { Player().packetData->CItem(packet.data); });
    Listen(packets.CItemUpdate,
           [](const DataPacket::CItemUpdate& packet) { Player().packetData->CItemUpdate(packet.guid, packet.amount); });
    // Adds one more listener to each packet, after those that write the bag, so that whoever hears
    // amountsChanged can read the new amounts, as long as listeners run in the order they were
    // added. The event carries no id, so its listeners have to read again whatever they show.
    const auto tellOfAmounts = [this](auto&... each) { (Listen(each, [](const auto&) { amountsChanged(); }), ...); };
    tellOfAmounts(packets.CMaterial, packets.CMaterialUpdate, packets.CItem, packets.CItemUpdate);

    Listen(packets.CReward, [](const DataPacket::CReward& packet) { Player().packetData->CReward(packet.data); });
    Listen(packets.CGacha, CGacha);
}

}  // namespace client
