#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "app/common_services.h"
#include "core/service.h"
#include "core/subscriptions.h"
#include "data/state/data_observer.h"
#include "data/state/player_data.h"
#include "data/state/server_data.h"
#include "engine/base/log.h"
#include "engine/base/ordered_map.h"
#include "engine/task/cancellation.h"
#include "net/mud_client_mgr.h"
#include "world/actors/scene_npc_button.h"

namespace client {

class ActivityData;
class BattlePassData;
class BeastMasterData;
class BookListData;
class Bundles;
class Channel;
class DailyBase;
class DishOutThePowerActivityData;
class Episode;
class ExploreData;
class FashionBase;
class GachaServerData;
class GachaTicketNotices;
class GuildData;
class IdleInCome;
class MailBoxData;
class MallData;
class MeetingMagpieBridgeData;
class MeleeData;
class MiniMap;
class MobEggFactoryData;
class MoonFesData;
class NightmareStageActivityData;
class OrderData;
class PacketData;
class Pet;
class PetCardData;
class PetGene;
class QuestData;
class SeasonData;
class SkillPoolData;
class Stage;
class StoreData;
class StorylineGroup;
class Team;
class Treasure;
class UnlockData;
class WeatherForecastInformation;
class WishingPoolData;
class ZongziCoalitionActivityData;
struct AdvertisementData;
struct BagData;
struct CommanderSkill;
struct DialogueData;
struct FightData;
struct FightIslandData;
struct FirstRechargeData;
struct PetSpirit;
struct PlayerCardData;
struct Rankings;
struct SceneryData;
struct Skill;

/// The mirror of what the server knows of the player. Packets fill it; screens and the game only read. Each domain has
/// a model of its own, made anew at every start; whoever uses one includes its header.
class DataCenter : public ServiceBase {
 public:
    DataCenter();
    ~DataCenter();

    /// Empties everything and listens to the server; a restart of the game does it again.
    void Initialize() override;
    void Release() override;
    /// What needs the tables.
    void InitData();

    // How far the server has come with the player's data. These outlive a restart, which clears them by itself.
    static inline bool isFinishUserItem = false, isFinishUserQuest = false, isFinishUserChallengeStar = false;
    static inline bool isOnDoneLogoAnimation = false;
    static void ClearData() { isFinishUserItem = isFinishUserQuest = isFinishUserChallengeStar = false; }

    PlayerData playerData;

    DataObserver<ServerData> serverData;
    DataObserver<double> ServerTimeOffset;  ///< in seconds
    DataObserver<DateTime> ServerTime;
    DataObserver<client::ServerTimeData> ServerTimeData{{}, false};

    // ---- creatures and what they carry, each map in the order of the last addition (creature_packets.cpp)
    template <class T>
    using Owned = OrderedMap<std::string, std::shared_ptr<T>>;
    Owned<Pet> pets;
    Owned<Treasure> treasures;
    Owned<PetSpirit> petSpirits;  ///< by kind
    Owned<CommanderSkill> commanderSkills;
    OrderedMap<int, std::shared_ptr<Team>> teams;
    std::map<int, int> teamUses;  ///< the team's number for each use
    std::shared_ptr<SkillPoolData> skillPoolData;
    // What the detail screens leaf through, in that order; whoever opens one sets it before.
    std::vector<std::shared_ptr<Pet>> filterPets;
    std::vector<std::shared_ptr<Treasure>> filterTreasures;

    /// Six pets for the roles wished; when nobody fits a wish is dropped, the last one first.
    std::vector<std::shared_ptr<Pet>> GetBestPets(const std::vector<int>& types, int element, int strategy,
                                                  const std::string& subType) const;
    /// Six treasures for pets with those best skills; null for none.
    std::vector<std::shared_ptr<Treasure>> GetBestTreasures(const std::vector<const Skill*>& skills) const;

    // ---- things (material_packets.cpp)
    std::shared_ptr<PacketData> packetData;  ///< the bag
    std::shared_ptr<BagData> bagData;
    OrderedMap<std::string, Item> materials, petPotions, petMedicines;
    int GetMaterialAmount(const std::string& id) const;
    std::shared_ptr<GachaServerData> gachaServerData;
    std::shared_ptr<GachaTicketNotices> gachaTicketNotices;
    std::shared_ptr<WishingPoolData> wishingPoolData;
    std::shared_ptr<StoreData> storeData;
    std::shared_ptr<client::MallData> MallData;
    std::shared_ptr<Bundles> bundles;
    std::shared_ptr<BattlePassData> battlePassData;
    std::shared_ptr<FirstRechargeData> firstRechargeData;
    std::shared_ptr<AdvertisementData> advertisementData;

    // ---- stages and the world (episode_packets.cpp, areas.cpp)
    Owned<Episode> episodes;
    /// Null when the player knows no such stage.
    std::shared_ptr<Stage> GetStage(const std::string& id) const;
    /// The last one of that kind; empty without any.
    std::string GetLatestEpisode(int type) const;
    std::shared_ptr<FightData> fightData;  ///< kept over restarts
    std::shared_ptr<MeleeData> meleeData;
    std::shared_ptr<FightIslandData> fightIslandData;
    std::shared_ptr<SeasonData> seasonData;
    std::shared_ptr<Rankings> rankings;
    std::shared_ptr<SceneryData> sceneryData;
    std::shared_ptr<WeatherForecastInformation> weatherForecastInformation;
    std::shared_ptr<ExploreData> exploreData;
    std::shared_ptr<MiniMap> miniMap;
    std::map<std::string, int> titles, flags;    ///< of all who are in sight, by guid
    std::vector<SceneNpcButton> sceneNpcButton;  ///< who can be talked to here, the nearest first

    // ---- eggs, training, farm
    std::shared_ptr<MobEggFactoryData> mobEggFactoryData;
    std::shared_ptr<BeastMasterData> beastMasterData;
    std::shared_ptr<PetGene> petGene;
    std::shared_ptr<IdleInCome> idleInCome;

    // ---- story and events
    std::shared_ptr<QuestData> questData;
    std::shared_ptr<StorylineGroup> storylineGroup;
    std::shared_ptr<UnlockData> unlockData;
    std::shared_ptr<DialogueData> dialogueData;
    std::shared_ptr<ActivityData> activityData;
    std::shared_ptr<DailyBase> dailyData;
    std::shared_ptr<OrderData> orderData;
    std::shared_ptr<MoonFesData> moonFesData;
    std::shared_ptr<MeetingMagpieBridgeData> meetingMagpieBridgeData;
    std::shared_ptr<NightmareStageActivityData> nightmareStageActivityData;
    std::shared_ptr<ZongziCoalitionActivityData> zongziCoalitionActivityData;
    std::shared_ptr<DishOutThePowerActivityData> dishOutThePowerActivityData;

    // ---- people, and the collection (query_results.cpp)
    std::shared_ptr<Channel> chSystem, chWorld, chGuild;
    std::shared_ptr<MailBoxData> mailBoxData;
    std::shared_ptr<GuildData> guildData;
    std::shared_ptr<PlayerCardData> playerCardData;  ///< the last one that was looked at
    std::shared_ptr<PetCardData> petCardData;
    std::shared_ptr<FashionBase> fashionBase;
    std::shared_ptr<client::BookListData> BookListData;

 private:
    /// Calls the handler for each such packet until Release. A packet that it cannot read costs a line in the log.
    template <class Packet, class Handler>
    void Listen(Packet& packet, Handler handler) {
        subscriptions.Listen(packet.handler, [handler](const Packet& arrived) {
            try {
                handler(arrived);
            } catch (const std::exception& error) {
                Log::Error("[DataCenter] {} {}: {}", Access::Name<Packet>(), boost::json::serialize(ToJson(arrived)),
                           error.what());
            }
        });
    }
    template <class Packet>
    void Listen(Packet& packet, void (DataCenter::*handler)(const Packet&)) {
        Listen(packet, [this, handler](const Packet& arrived) { (this->*handler)(arrived); });
    }
    void MakeModels();
    void ListenToModels();      // hand_over.cpp
    void ListenToProperties();  // property_packets.cpp
    void ListenToCreatures();
    void ListenToMaterials();
    void ListenToEpisodes();
    void ListenToQueries();

    void CSignal(const DataPacket::CSignal& packet);
    void CReLogin(const DataPacket::CReLogin& packet);
    void CCharScore(const DataPacket::CCharScore& packet);

    void CPropByte(const DataPacket::CPropByte& packet);
    void CPropShort(const DataPacket::CPropShort& packet);
    void CPropLong(const DataPacket::CPropLong& packet);
    void CPropStr(const DataPacket::CPropStr& packet);
    void CPropMix(const DataPacket::CPropMix& packet);
    void SetRevokeLogin();
    void SetGuild(const std::string& guildId);
    void SetAnimationList(const std::string& list);
    void SetPetBaseAttr(const DataPacket::CObjPropMix& packet);

    // The server moves the player to another area.
    void SetArea(const std::string& area);
    void TrySyncRainbowSeasonScene();
    Task<> PlayGlobalAreaTransition(std::string sceneName);

    void LoadTeam(const boost::json::array& data);

    void CEpisodeClear(const DataPacket::CEpisodeClear& packet);
    void CEpisodeUnlock(const DataPacket::CEpisodeUnlock& packet);
    std::vector<std::shared_ptr<Episode>> CheckEpisode(const std::string& episodeId, int type);
    Episode& EpisodeOf(const std::string& episodeId);

    void PutMaterial(Item item);
    void CMaterialUpdate(const DataPacket::CMaterialUpdate& packet);
    void CQueryResult(const DataPacket::CQueryResult& packet);

    Subscriptions subscriptions{this};
    CancelSource setUp;  // what InitData begins ends with Release
};

}  // namespace client
