#pragma once

#include <map>
#include <memory>
#include <vector>

#include "data/state/buff_data.h"
#include "data/state/login_stream.h"
#include "data/state/player_data.h"
#include "engine/base/ordered_map.h"
#include "engine/task/cancellation.h"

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
class PacketHandlers;
class Pet;
class PetCardData;
class PetGene;
class QuestData;
class SeasonData;
class SentTeams;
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
struct SceneNpcButton;
struct SceneryData;
struct ServerRecords;
struct Skill;
enum class TeamUse;

/// What the player has of one domain. Its header is needed only where it is read.
template <class T>
class Model {
 public:
    T* operator->() const { return static_cast<T*>(object.get()); }
    T& operator*() const { return *operator->(); }
    Model& operator=(std::shared_ptr<T> made) {
        object = std::move(made);
        return *this;
    }
    explicit operator bool() const { return object != nullptr; }
    /// For whoever keeps it: a restart makes a new one.
    std::shared_ptr<T> Keep() const { return std::static_pointer_cast<T>(object); }

 private:
    std::shared_ptr<void> object;  // a type that is not known here would cost every reader of this header time
};

/// The mirror of what the server knows of the player: his own record, and a model for each domain, whose header whoever
/// uses it includes. Packets fill it (packet_handlers.h); screens and the game only read.
///
///     if (Player().mobi < price) …
///     const auto* pet = Player().pets.Find(guid);
class DataCenter : public PlayerData {
 public:
    DataCenter();
    ~DataCenter();

    /// Empties everything and listens to the server; a restart of the game does it again.
    void Initialize();
    void Release();
    /// What needs the tables.
    void InitData();
    /// For what ends when the game restarts.
    CancelToken UntilRestart() const { return setUp.Token(); }

    // How far the server has come with the player's data. These outlive a restart, which clears them by itself.
    static inline bool isFinishUserItem = false, isFinishUserQuest = false, isFinishUserChallengeStar = false;
    static inline bool isOnDoneLogoAnimation = false;
    static void ClearData() { isFinishUserItem = isFinishUserQuest = isFinishUserChallengeStar = false; }

    std::unique_ptr<ServerRecords> server;
    LoginStream loginStream;
    OrderedMap<std::string, BuffData> buffs;  ///< that the player has now or had before, the latest kind last

    // ---- creatures and what they carry, each map in the order of the last addition
    template <class T>
    using Owned = OrderedMap<std::string, std::shared_ptr<T>>;
    Owned<Pet> pets;
    Owned<Treasure> treasures;
    Owned<PetSpirit> petSpirits;  ///< by kind
    Owned<CommanderSkill> commanderSkills;
    OrderedMap<int, std::shared_ptr<Team>> teams;
    Model<SentTeams> sentTeams;   ///< that are to take their place
    std::map<int, int> teamUses;  ///< the team's number for each use
    /// 0 and null while the server has not said which one it is.
    int TeamNumberOf(TeamUse use) const;
    std::shared_ptr<Team> TeamOf(TeamUse use) const;
    Model<SkillPoolData> skillPoolData;
    // What the detail screens leaf through, in that order; whoever opens one sets it before.
    std::vector<std::shared_ptr<Pet>> filterPets;
    std::vector<std::shared_ptr<Treasure>> filterTreasures;

    /// Six pets for the roles wished; when nobody fits a wish is dropped, the last one first. Some kinds may be left
    /// out.
    std::vector<std::shared_ptr<Pet>> GetBestPets(const std::vector<int>& types, int element, int strategy,
                                                  const std::string& subType,
                                                  const std::vector<std::string>& without = {}) const;
    /// Six treasures for pets with those best skills; null for none.
    std::vector<std::shared_ptr<Treasure>> GetBestTreasures(const std::vector<const Skill*>& skills) const;

    // ---- things
    Model<PacketData> packetData;  ///< the bag
    Model<BagData> bagData;
    OrderedMap<std::string, Item> petPotions, petMedicines;  ///< are in the bag, too
    int GetMaterialAmount(const std::string& id) const;
    Model<GachaServerData> gachaServerData;
    Model<GachaTicketNotices> gachaTicketNotices;
    Model<WishingPoolData> wishingPoolData;
    Model<StoreData> storeData;
    Model<client::MallData> MallData;
    Model<Bundles> bundles;
    Model<BattlePassData> battlePassData;
    Model<FirstRechargeData> firstRechargeData;
    Model<AdvertisementData> advertisementData;

    // ---- stages and the world
    Owned<Episode> episodes;
    /// Null when the player knows no such stage.
    std::shared_ptr<Stage> GetStage(const std::string& id) const;
    /// The last one of that kind; empty without any.
    std::string GetLatestEpisode(int type) const;
    Model<FightData> fightData;  ///< kept over restarts
    Model<MeleeData> meleeData;
    Model<FightIslandData> fightIslandData;
    Model<SeasonData> seasonData;
    Model<Rankings> rankings;
    Model<SceneryData> sceneryData;
    Model<WeatherForecastInformation> weatherForecastInformation;
    Model<ExploreData> exploreData;
    Model<MiniMap> miniMap;
    std::map<std::string, int> titles, flags;    ///< of all who are in sight, by guid
    std::vector<SceneNpcButton> sceneNpcButton;  ///< who can be talked to here, the nearest first

    // ---- eggs, training, farm
    Model<MobEggFactoryData> mobEggFactoryData;
    Model<BeastMasterData> beastMasterData;
    Model<PetGene> petGene;
    Model<IdleInCome> idleInCome;

    // ---- story and events
    Model<QuestData> questData;
    Model<StorylineGroup> storylineGroup;
    Model<UnlockData> unlockData;
    Model<DialogueData> dialogueData;
    Model<ActivityData> activityData;
    Model<DailyBase> dailyData;
    Model<OrderData> orderData;
    Model<MoonFesData> moonFesData;
    Model<MeetingMagpieBridgeData> meetingMagpieBridgeData;
    Model<NightmareStageActivityData> nightmareStageActivityData;
    Model<ZongziCoalitionActivityData> zongziCoalitionActivityData;
    Model<DishOutThePowerActivityData> dishOutThePowerActivityData;

    // ---- people, and the collection
    Model<Channel> chSystem, chWorld, chGuild;
    Model<MailBoxData> mailBoxData;
    Model<GuildData> guildData;
    Model<PlayerCardData> playerCardData;  ///< the last one that was looked at
    Model<PetCardData> petCardData;
    Model<FashionBase> fashionBase;
    Model<client::BookListData> BookListData;

 private:
    void MakeModels();

    std::unique_ptr<PacketHandlers> handlers;
    engine::CancelSource setUp;  // what InitData begins ends with Release
};

/// What everyone reads of the player.
DataCenter& Player();

}  // namespace client
