/*
 * Connects the packets of the server with the models that keep the player's state. The constructor
 * registers the handlers of each domain and then those of HandOver, where most packets go with
 * their command and data to a method of one model. Handlers look the player up when a packet
 * arrives, not when they are registered.
 */
#include "data/state/packet_handlers.h"

#include "collection/book_list_data.h"
#include "collection/fashion_base.h"
#include "data/tables/rows/buff_base.h"
#include "data/tables/table.h"
#include "engine/base/array_reader.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/farm/idle_income.h"
#include "game/farm/pet_gene.h"
#include "game/stages/contests.h"
#include "game/training/beast_master_data.h"
#include "meta/offers/bundle.h"
#include "meta/shop/mall_data.h"
#include "meta/shop/store_data.h"
#include "social/mail_box_data.h"
#include "story/events/daily_base.h"
#include "story/quests/order_data.h"
#include "story/quests/quest_data.h"
#include "story/quests/storyline_group.h"

namespace client {

// Holds a reference to `from`, not a copy, so the packet manager has to outlive this object.
PacketHandlers::PacketHandlers(MudClientMgr& from) : packets(from) {
    ListenToPlayer();
    ListenToProperties();
    ListenToQueries();
    ListenToPets();
    ListenToStages();
    ListenToItems();
    ListenToEvents();
    ListenToWorld();
    HandOver();
}

void PacketHandlers::HandOver() {
    // A command and its data.
    const auto handOver = [this](auto& packet, auto model, auto method) {
        // Both member pointers are captured by value, because the handler outlives this function.
        // For CMail the call becomes Player().mailBoxData->CMail(cmd, data). The model must exist
        // by the time its packet arrives, since its pointer is followed without a test.
        Listen(packet,
               [model, method](const auto& arrived) { ((*(Player().*model)).*method)(arrived.cmd, arrived.data); });
    };
    handOver(packets.CEggHatch, &DataCenter::mobEggFactoryData, &MobEggFactoryData::SetServerData);
    handOver(packets.CBeastMaster, &DataCenter::beastMasterData, &BeastMasterData::CBeastMaster);
    handOver(packets.CPetGene, &DataCenter::petGene, &PetGene::CPetGene);
    handOver(packets.CGarden, &DataCenter::idleInCome, &IdleInCome::CGarden);
    handOver(packets.CMelee, &DataCenter::meleeData, &MeleeData::CMelee);
    handOver(packets.CStore, &DataCenter::storeData, &StoreData::CStore);
    handOver(packets.CMall, &DataCenter::MallData, &client::MallData::CMall);
    handOver(packets.CTimeBundle, &DataCenter::bundles, &Bundles::CTimeBundle);
    handOver(packets.CMail, &DataCenter::mailBoxData, &MailBoxData::CMail);
    handOver(packets.CBookList, &DataCenter::BookListData, &client::BookListData::CBookList);
    handOver(packets.CQuest, &DataCenter::questData, &QuestData::CQuest);
    handOver(packets.COrder, &DataCenter::orderData, &OrderData::COrder);
    // Here the names differ: CPunchIn ends in DailyBase::CDaily.
    handOver(packets.CPunchIn, &DataCenter::dailyData, &DailyBase::CDaily);

    Listen(packets.CStoryline,
           [](const DataPacket::CStoryline& packet) { Player().storylineGroup->SetStoryData(packet); });
    Listen(packets.CStorylineUpdate, [](const DataPacket::CStorylineUpdate& packet) {
        Player().storylineGroup->UpdateStoryData(packet.guestId, packet.ownedQty);
    });
    // The whole list is read before the model is called, so an element that can't be read leaves
    // the model untouched.
    Listen(packets.CFashion, [](const DataPacket::CFashion& packet) {
        Player().fashionBase->CFashion(ArrayReader(packet.data).All<std::string>());
    });
    Listen(packets.CBuff, [](const DataPacket::CBuff& packet) {
        Log::Info("[Buff] 封包資料 buffId:{}, secondsLeft:{}", packet.buffId, packet.secondsLeft);
        // The seconds left count from the arrival, so they become a deadline at once. The buff is
        // stored before the message goes out, and listeners find it there.
        Player().buffs.Set(packet.buffId,
                           {packet.buffId, Deadline(packet.secondsLeft), Find<buff_base>(packet.buffId)});
        Notify(NotifyKey::RefreshBuff);
    });
    // Writes a log line and changes nothing of the player's state.
    Listen(packets.CGuild, [](const DataPacket::CGuild& packet) {
        Log::Warning("[CGuild] 已停用，忽略 cmd:{}。請使用 CQueryResult 5/6 (ui_guild)。", packet.cmd);
    });
}

}  // namespace client
