/*
 * Connects packets to the models that understand them. Those that carry just a command and data go
 * through one helper, handOver, which calls a method of the model; the rest have handlers of their
 * own, because they need other fields, several receivers or a choice by id. Some packets touch no
 * model here: they go on to the interface, the login or the tables, or are only logged. The models
 * are looked up when a packet arrives, so they must exist by then.
 */
#include "app/common_services.h"
#include "app/config.h"
#include "app/login_neighbour.h"
#include "collection/book_list_data.h"
#include "collection/fashion_base.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "data/state/notice_id.h"
#include "data/tables/creature_tables.h"
#include "data/tables/game_data_manager.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/farm/idle_income.h"
#include "game/farm/pet_gene.h"
#include "game/stages/contests.h"
#include "game/training/beast_master_data.h"
#include "meta/offers/bundle.h"
#include "meta/shop/mall_data.h"
#include "meta/shop/store_data.h"
#include "social/mail_box_data.h"
#include "story/events/activity_data.h"
#include "story/events/daily_base.h"
#include "story/events/event_definitions.h"
#include "story/events/event_models.h"
#include "story/events/nightmare_stage.h"
#include "story/quests/order_data.h"
#include "story/quests/quest_data.h"
#include "story/quests/storyline_group.h"

// Packets that one domain alone understands go to its model.
namespace client {

void DataCenter::ListenToModels() {
    auto& packets = CommonServices::ClientManager();
    // A command and its data.
    const auto handOver = [this](auto& packet, auto model, auto method) {
        // Keeps a pointer to the member, not to the model itself. A restart puts new objects into
        // the members, and this way the next packet reaches the new one. For CMelee the call comes
        // down to meleeData->CMelee(cmd, data).
        Listen(packet,
               [this, model, method](const auto& arrived) { ((*(this->*model)).*method)(arrived.cmd, arrived.data); });
    };
    handOver(packets.CEggHatch, &DataCenter::mobEggFactoryData, &MobEggFactoryData::SetServerData);
    handOver(packets.CBeastMaster, &DataCenter::beastMasterData, &BeastMasterData::CBeastMaster);
    handOver(packets.CPetGene, &DataCenter::petGene, &PetGene::CPetGene);
    handOver(packets.CGarden, &DataCenter::idleInCome, &IdleInCome::CGarden);
    handOver(packets.CMelee, &DataCenter::meleeData, &MeleeData::CMelee);
    handOver(packets.CStore, &DataCenter::storeData, &StoreData::CStore);
    // The member has the same name as its class and hides it inside DataCenter, so the class needs
    // its namespace in front. BookListData below is the same case.
    handOver(packets.CMall, &DataCenter::MallData, &client::MallData::CMall);
    handOver(packets.CTimeBundle, &DataCenter::bundles, &Bundles::CTimeBundle);
    handOver(packets.CMail, &DataCenter::mailBoxData, &MailBoxData::CMail);
    handOver(packets.CBookList, &DataCenter::BookListData, &client::BookListData::CBookList);
    handOver(packets.CQuest, &DataCenter::questData, &QuestData::CQuest);
    handOver(packets.COrder, &DataCenter::orderData, &OrderData::COrder);
    // Here the names differ: the punch-in packet is handled by CDaily of the daily model.
    handOver(packets.CPunchIn, &DataCenter::dailyData, &DailyBase::CDaily);

    // The paid cards are entries of an array in the player's record and not models, so handOver
    // does not fit. The card type is the index, for the weekly card below as well.
    Listen(packets.CMonthlyCard, [this](const DataPacket::CMonthlyCard& packet) {
        playerData.paidCardDatas[size_t(PaidCardType::MonthlyCard)].HandlePacket(packet.cmd, packet.data);
    });
    Listen(packets.CWeeklyCard, [this](const DataPacket::CWeeklyCard& packet) {
        playerData.paidCardDatas[size_t(PaidCardType::WeeklyCard)].HandlePacket(packet.cmd, packet.data);
    });
    Listen(packets.CFashion, [this](const DataPacket::CFashion& packet) {
        // The whole data is one list of texts; this packet's command is not passed on.
        fashionBase->CFashion(ArrayReader(packet.data).All<std::string>());
    });
    Listen(packets.CBuff, [](const DataPacket::CBuff& packet) {
        Log::Info("[Buff] 封包資料 buffId:{}, secondsLeft:{}", packet.buffId, packet.secondsLeft);
        // Goes to the manager of the buff table, not to the buffs map of DataCenter.
        Tables().Buff_base_DataMgr->CBuff(packet.buffId, packet.secondsLeft);
    });

    // The player's own look; those of others belong to the world.
    auto& look = playerData.character;
    // These handlers keep a reference to the character, so it has to stay at its place as long as
    // they listen. Initialize keeps to that by assigning new values into the record instead of
    // making another.
    Listen(packets.CAvatarWear,
           [&look](const DataPacket::CAvatarWear& packet) { look.ApplyAvatarPart(packet.idx, packet.guid); });
    // An empty text in place of a guid takes the part off.
    Listen(packets.CAvatarUnload,
           [&look](const DataPacket::CAvatarUnload& packet) { look.ApplyAvatarPart(packet.idx, ""); });
    Listen(packets.CAvatarChange, [&look](const DataPacket::CAvatarChange& packet) {
        // This packet says whose look changes, so one with another guid is left alone here. The
        // two above carry no such check.
        if (packet.guid == look.guid) look.ApplyAvatarPart(packet.idx, packet.model);
    });

    // Takes the packet as a whole, while the update below passes just the step's id and its
    // quantity.
    Listen(packets.CStoryline, [this](const DataPacket::CStoryline& packet) { storylineGroup->SetStoryData(packet); });
    Listen(packets.CStorylineUpdate, [this](const DataPacket::CStorylineUpdate& packet) {
        storylineGroup->UpdateStoryData(packet.guestId, packet.ownedQty);
    });
    Listen(packets.CActivityCtl, [this](const DataPacket::CActivityCtl& packet) {
        // The model comes first: listeners of the notification and the notices may read it, and
        // would otherwise still see the activity's former state.
        activityData->CActivityCtl(packet.cmd, packet.data);
        Notify(NotifyKey::CActivityCtl);
        using enum NoticeId;
        // The command is not looked at, so any activity packet refreshes the whole list. A notice
        // that depends on an activity has to be added here to follow its opening and closing.
        // LoginStream::End uses the same packet to close activities, so these steps run then, too.
        RefreshNotices({NoticeEightDayClick,
                        NoticeChargeTotal,
                        NoticeTopupTotal,
                        NoticeBattlePassReward,
                        NoticeBattlePassQuest,
                        NoticeFirstRecharge,
                        NoticeRecharge690,
                        NoticeRecharge1690,
                        NoticeBiweeklyActivityReward,
                        NoticeSevenDaySignin,
                        NoticeZongziCoalition,
                        NoticeActivityTopupTotal,
                        NoticeMiniMapShuraba,
                        NoticeMainGameUIRightPageEntry,
                        NoticeMiniMapWorldBoss1,
                        NoticeMiniMapWorldBoss2,
                        NoticeNightmareStageActivity,
                        NoticeQixiFestival,
                        NoticeMeetingMagpieBridge,
                        NoticeRemoveActivity,
                        NoticeMoonFes,
                        NoticeGachaToken});
    });
    // The event id chooses the model. The first two belong to one id each and get only command and
    // data; the nightmare stage accepts whatever ids its definition recognises, so it is given the
    // id as well. An event that fits none of them is dropped without a log.
    Listen(packets.CEvent, [this](const DataPacket::CEvent& packet) {
        if (packet.eventId == MoonFesData::EventId)
            moonFesData->CEvent(packet.cmd, packet.data);
        else if (packet.eventId == MeetingMagpieBridgeData::EventId)
            meetingMagpieBridgeData->CEvent(packet.cmd, packet.data);
        else if (NightmareStageActivityDefinition::IsNightmareStageEvent(packet.eventId))
            nightmareStageActivityData->CEvent(packet.eventId, packet.cmd, packet.data);
    });
    // Listens only to log the arrival; guildData is not changed by it.
    Listen(packets.CGuild, [](const DataPacket::CGuild& packet) {
        Log::Warning("[CGuild] 已停用，忽略 cmd:{}。請使用 CQueryResult 5/6 (ui_guild)。", packet.cmd);
    });

    Listen(packets.CMsgUI, [](const DataPacket::CMsgUI& packet) {
        // Null when there are no arguments or the first is not a JSON object, so receivers have to
        // expect that. Otherwise it points into the packet and lasts no longer than the packet
        // does.
        const auto* args = packet.args.empty() ? nullptr : packet.args[0].if_object();
        Tell(&IUiEvents::CMsgUI, packet.uiType, packet.msg, args);
    });
    Listen(packets.CPlayVideo,
           [](const DataPacket::CPlayVideo& packet) { Tell(&IUiEvents::PlayServerVideo, packet.title); });
    // The ticket and the binding below belong to the login, so DataCenter passes them on and keeps
    // neither.
    Listen(packets.CTicket,
           [](const DataPacket::CTicket& packet) { Tell(&ILogin::SetReconnectTicket, packet.ticket); });
    Listen(packets.CBind,
           [](const DataPacket::CBind& packet) { Tell(&ILogin::CBind, packet.bindType, packet.bindUuid); });
}

}  // namespace client
