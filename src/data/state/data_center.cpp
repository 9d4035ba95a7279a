/*
 * Makes the one record of the player's state and answers small questions about it. Player()
 * creates it at the first call; Initialize then clears the inherited record, takes a fresh cancel
 * source and replaces the models before the packet handlers are made. For a restart, Release ends
 * what is still loading and Initialize begins anew. InitData has to follow Initialize, as it uses
 * the new models and the new token. The getters answer with 0, null or an empty text when nothing
 * is found.
 */
#include "data/state/data_center.h"

#include "app/advertisement_data.h"
#include "collection/book_list_data.h"
#include "collection/fashion_base.h"
#include "collection/player_card_data.h"
#include "core/common_services.h"
#include "data/state/packet_handlers.h"
#include "data/state/server_data.h"
#include "data/state/unlock_data.h"
#include "engine/base/process_state.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/farm/idle_income.h"
#include "game/farm/pet_gene.h"
#include "game/fight/fight_data.h"
#include "game/pets/pet_card_data.h"
#include "game/pets/pet_spirit.h"
#include "game/stages/contests.h"
#include "game/stages/episode.h"
#include "game/stages/rankings.h"
#include "game/stages/sent_teams.h"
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
#include "net/network.h"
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
#include "world/actors/scene_npc_button.h"
#include "world/maps/world_state.h"

namespace client {

DataCenter& Player() {
    // Known before it starts: the models that it makes may ask for it.
    static ProcessState<std::unique_ptr<DataCenter>> made;
    // A call from inside Initialize finds the object stored and does not start over, but the
    // models further down in MakeModels are still null for it.
    if (!*made) {
        *made = std::make_unique<DataCenter>();
        (*made)->Initialize();
    }
    return **made;
}

DataCenter::DataCenter() : server(std::make_unique<ServerRecords>()) {
    // Made here and not in MakeModels, which is why it survives another Initialize.
    fightData = std::make_shared<FightData>();
}
// Defined here because the header only forward-declares ServerRecords and PacketHandlers, and a
// unique_ptr needs the full type to destroy its object.
DataCenter::~DataCenter() = default;

void DataCenter::Initialize() {
    // Resets the inherited part alone; the members of DataCenter itself follow in MakeModels.
    static_cast<PlayerData&>(*this) = {};
    // A cancelled source stays cancelled, so work begun after Release needs a new one.
    setUp = CancelSource();
    MakeModels();
    // Once: others who listen to a packet hear of it after the models, also when these are new.
    if (!handlers) handlers = std::make_unique<PacketHandlers>(Network::ClientManager());
}

void DataCenter::MakeModels() {
    server->serverData.ResetData();
    // Puts a new default-made object into each model, from left to right. A plain pointer or
    // reference to the old one does not keep it alive.
    const auto make = [](auto&... models) {
        ((models = std::make_shared<std::remove_reference_t<decltype(*models)>>()), ...);
    };
    pets = {}, treasures = {}, petSpirits = {}, commanderSkills = {}, episodes = {};
    petPotions = {}, petMedicines = {};
    teams = {};
    // Uses 100 and 101 have a number from the start, yet TeamOf gives null for them until teams 11
    // and 12 are in the map.
    teamUses = {{100, 11}, {101, 12}};
    titles = {}, flags = {}, sceneNpcButton = {};
    loginStream = {}, buffs = {}, filterPets = {}, filterTreasures = {};
    make(sentTeams, skillPoolData, packetData, bagData, gachaServerData, gachaTicketNotices, wishingPoolData, storeData,
         MallData, bundles, battlePassData, firstRechargeData, advertisementData);
    make(meleeData, fightIslandData, seasonData, rankings, sceneryData, weatherForecastInformation, exploreData,
         miniMap);
    make(mobEggFactoryData, beastMasterData, petGene, idleInCome);
    make(questData, storylineGroup, unlockData, dialogueData, activityData, dailyData, orderData, moonFesData,
         meetingMagpieBridgeData, nightmareStageActivityData, zongziCoalitionActivityData, dishOutThePowerActivityData);
    make(mailBoxData, guildData, playerCardData, petCardData, fashionBase, BookListData);
    // The three channels share one class and differ by their argument, so they cannot go through
    // make.
    chSystem = std::make_shared<Channel>(ChannelType::CHANNEL_SYS);
    chWorld = std::make_shared<Channel>(ChannelType::CHANNEL_WORLD);
    chGuild = std::make_shared<Channel>(ChannelType::CHANNEL_GUILD);
}

void DataCenter::Release() {
    setUp.Cancel();
    packetData->CancelRewardDisplayHold();
}

void DataCenter::InitData() {
    unlockData->InitUnlockData();
    // Nobody waits for the list; its token is the one that Release cancels.
    EmojiList::Load(setUp.Token()).Forget();
}

int DataCenter::GetMaterialAmount(const std::string& id) const {
    const auto* item = packetData->matItemList.Find(id);
    return item ? (*item)->amount : 0;
}

int DataCenter::TeamNumberOf(TeamUse use) const {
    const auto number = teamUses.find(int(use));
    return number == teamUses.end() ? 0 : number->second;
}

std::shared_ptr<Team> DataCenter::TeamOf(TeamUse use) const {
    // A use without a number looks for team 0, so the null result relies on no team having that
    // number.
    const auto* team = teams.Find(TeamNumberOf(use));
    return team ? *team : nullptr;
}

std::shared_ptr<Stage> DataCenter::GetStage(const std::string& id) const {
    for (const auto& [episodeId, episode] : episodes)
        for (const auto& stage : episode->stages)
            if (stage->data.Id() == id) return stage;
    return nullptr;
}

// The map is ordered by addition, not by id, so every entry is compared. Ids compare as text,
// which fits numbers padded to equal length: "EP00112" is greater than "EP00109".
std::string DataCenter::GetLatestEpisode(int type) const {
    std::string latest;
    for (const auto& [id, episode] : episodes)
        if (episode->Type() == type) latest = std::max(latest, id);
    return latest;
}

}  // namespace client
