#include "data/state/data_center.h"

#include "app/advertisement_data.h"
#include "app/common_services.h"
#include "app/in_game_states.h"
#include "app/login_neighbour.h"
#include "app/settings/player_setting.h"
#include "collection/book_list_data.h"
#include "collection/fashion_base.h"
#include "collection/player_card_data.h"
#include "data/state/unlock_data.h"
#include "engine/base/log.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/farm/idle_income.h"
#include "game/farm/pet_gene.h"
#include "game/fight/fight_data.h"
#include "game/pets/pet_card_data.h"
#include "game/pets/pet_spirit.h"
#include "game/stages/contests.h"
#include "game/stages/rankings.h"
#include "game/training/beast_master_data.h"
#include "meta/inventory/packet_data.h"
#include "meta/offers/battle_pass_data.h"
#include "meta/offers/bundle.h"
#include "meta/offers/first_recharge_data.h"
#include "meta/shop/gacha_data.h"
#include "meta/shop/gacha_ticket_notices.h"
#include "meta/shop/mall_data.h"
#include "meta/shop/store_data.h"
#include "meta/shop/wishing_pool_data.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "net/packet_frame.h"
#include "social/channels.h"
#include "social/emoji_list.h"
#include "social/guild_data.h"
#include "social/mail_box_data.h"
#include "story/dialogue/dialogue_data.h"
#include "story/events/activity_data.h"
#include "story/events/daily_base.h"
#include "story/events/event_models.h"
#include "story/events/nightmare_stage.h"
#include "story/quests/order_data.h"
#include "story/quests/quest_data.h"
#include "story/quests/storyline_group.h"
#include "world/maps/neighbours.h"
#include "world/maps/world_state.h"

namespace client {

DataCenter::DataCenter() : fightData(std::make_shared<FightData>()) {}
DataCenter::~DataCenter() = default;

void DataCenter::Initialize() {
    playerData = {};
    setUp = CancelSource();
    MakeModels();

    auto& packets = CommonServices::ClientManager();
    Listen(packets.CSignal, &DataCenter::CSignal);
    Listen(packets.CCharScore, &DataCenter::CCharScore);
    Listen(packets.CReLogin, &DataCenter::CReLogin);
    ListenToProperties();
    ListenToCreatures();
    ListenToMaterials();
    ListenToEpisodes();
    ListenToQueries();
    ListenToModels();
}

void DataCenter::MakeModels() {
    serverData.ResetData();
    const auto make = [](auto&... models) {
        ((models = std::make_shared<std::remove_reference_t<decltype(*models)>>()), ...);
    };
    pets = {}, treasures = {}, petSpirits = {}, commanderSkills = {}, episodes = {};
    materials = {}, petPotions = {}, petMedicines = {};
    teams = {};
    teamUses = {{100, 11}, {101, 12}};
    titles = {}, flags = {}, sceneNpcButton = {};
    make(skillPoolData, packetData, bagData, gachaServerData, gachaTicketNotices, wishingPoolData, storeData, MallData,
         bundles, battlePassData, firstRechargeData, advertisementData);
    make(meleeData, fightIslandData, seasonData, rankings, sceneryData, weatherForecastInformation, exploreData,
         miniMap);
    make(mobEggFactoryData, beastMasterData, petGene, idleInCome);
    make(questData, storylineGroup, unlockData, dialogueData, activityData, dailyData, orderData, moonFesData,
         meetingMagpieBridgeData, nightmareStageActivityData, zongziCoalitionActivityData, dishOutThePowerActivityData);
    make(mailBoxData, guildData, playerCardData, petCardData, fashionBase, BookListData);
    chSystem = std::make_shared<Channel>(ChannelType::CHANNEL_SYS);
    chWorld = std::make_shared<Channel>(ChannelType::CHANNEL_WORLD);
    chGuild = std::make_shared<Channel>(ChannelType::CHANNEL_GUILD);
}

void DataCenter::Release() {
    subscriptions.Clear();
    setUp.Cancel();
    bundles->Stop();
    packetData->CancelRewardDisplayHold();
}

void DataCenter::InitData() {
    unlockData->InitUnlockData();
    EmojiList::Load(setUp.Token()).Forget();
}

void DataCenter::CSignal(const DataPacket::CSignal& packet) {
    enum { DataComplete = 1, KeepAlive = 2, ItemsSent = 3, QuestsSent = 4, ChallengeStarsSent = 5, WalkableArea = 6 };
    auto& server = CommonServices::ServerManager();
    switch (packet.signalId) {
        case DataComplete:
            if (CommonServices::curSceneName() == "Scene000") return;  // a character is still being made
            EnterGameState::WaitSignalOne() = false;
            Tell(&ILogin::RecServerReady);
            server.SSignal.SendData(2);
            Log::Info("玩家數據接收完成");
            break;
        case KeepAlive:
            server.SSignal.SendData(1);
            break;
        case ItemsSent:
            isFinishUserItem = true;
            break;
        case QuestsSent:
            isFinishUserQuest = true;
            break;
        case ChallengeStarsSent:
            isFinishUserChallengeStar = true;
            break;
        case WalkableArea: {
            const auto* characters = ICharacterCtrl::Current();
            server.SInput.SendData(characters ? characters->GetAreaHightBug() : "area_high @ @ @ @ @ @ @ @");
            break;
        }
    }
}

void DataCenter::CReLogin(const DataPacket::CReLogin& packet) {
    Log::Info("[重新登入 CReLogin] serverId:{}", packet.serverId);
    CommonServices::ServerManager().SInput.SendData("quit");
    CommonServices::Network().Flush(GAME_SERVER_ID);
    Tell(&ILogin::MoveToServer, packet.serverId, packet.wsUrl, packet.ticket);
}

void DataCenter::CCharScore(const DataPacket::CCharScore& packet) {
    Log::Info("CCharScore - [登入遊戲時, 初始玩家資料] {}", boost::json::serialize(packet.data));
    playerData = PlayerData(packet.data);
    playerData.isActiveTeleport = PlayerSetting::MiniMap::IsActiveTeleport();
}

}  // namespace client
