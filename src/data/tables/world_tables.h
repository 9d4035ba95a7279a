/*
 * Gives typed access to several tables. ArgsManager and StageDataManager turn an id into a value
 * through a private lookup that raises when the row is missing, so their callers get no null to
 * test. The others select rows or ids by a column that is not the key, and book_pet_quest_dataMgr
 * also keeps its rows grouped, which Initialize has to fill before the groups are read.
 */
#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/args.h"
#include "data/tables/rows/book_pet_quest.h"
#include "data/tables/rows/episode_data.h"
#include "data/tables/rows/stage_data.h"
#include "data/tables/rows/weather_info.h"

// Tables of places, stages, collections and tuning values.
namespace client {

/// The game's tuning values. Each of these raises when its row is missing.
class ArgsManager : public KeyedTable<&args::args_id> {
 public:
    using KeyedTable::KeyedTable;

    // The getters store nothing: each call looks its row up by the key given here, so a key that
    // the table lacks shows only when its getter runs, not when the code is built.
    int MaxBlackListCount() const { return Value("black_list_01"); }
    int IdleRewardGapTime() const { return Value("revenu_interval_01"); }
    int IdleRewardMaxTime() const { return Value("idle_time"); }
    int MaxSendHeart() const { return Value("day_send_hearts"); }
    int MaxReceiveHeart() const { return Value("day_collect_hearts"); }
    int ChangeNameCost() const { return Value("VA00019"); }
    // Capacities go in pairs under one prefix: 01 for the start and 02 for the limit, as in
    // bag_pt01 and bag_pt02.
    int InitialPetCapacity() const { return Value("bag_pt01"); }
    int MaxPetCapacity() const { return Value("bag_pt02"); }
    int InitialTreasureCapacity() const { return Value("bag_tr01"); }
    int MaxTreasureCapacity() const { return Value("bag_tr02"); }
    int InitialMaterialCapacity() const { return Value("bag_rs01"); }
    int MaxMaterialCapacity() const { return Value("bag_rs02"); }
    int InitialItemCapacity() const { return Value("bag_it01"); }
    int MaxItemCapacity() const { return Value("bag_it02"); }
    int UpgradeBagCapacityCount() const { return Value("bag_cost01"); }
    int UpgradeBagCapacityCost() const { return Value("bag_cost02"); }
    int MissedDayCost() const { return Value("daily_it01"); }
    /// The last one, whose pets have no young.
    int MaxGeneration() const { return Value("generation_max"); }
    int PairFinishCost() const { return Value("boost_mobi_count"); }
    /// So many speed-up items it takes at least.
    int PairSpeedUpItems() const { return Value("boost_item_count"); }
    int ShopUnlockMissionId() const { return Value("shopbtn_plot"); }
    int GuildCost() const { return Value("guild_coin"); }
    int GroupCapacity() const { return Value("flamechat_member"); }

 private:
    int Value(const std::string& key) const;
};

class EpisodeDataManager : public KeyedTable<&episode_data::episode_id> {
 public:
    using KeyedTable::KeyedTable;

    std::vector<std::string> GetIds(int type) const;
};

class StageDataManager : public KeyedTable<&stage_data::stage_id> {
 public:
    using KeyedTable::KeyedTable;

    /// These raise for an unknown stage.
    const std::string& GetWeather(const std::string& id) const { return Stage(id).stage_effect_1; }
    // The reference points into the table's row, so no string is copied.
    const std::string& GetTerrain(const std::string& id) const { return Stage(id).stage_effect_2; }
    const std::string& GetSpecial(const std::string& id) const { return Stage(id).stage_effect_3; }

 private:
    const stage_data& Stage(const std::string& id) const;
};

// KeyedTable takes a single member as its key; here two columns together make it, hence
// DataManager and a GetID of its own.
class book_pet_quest_dataMgr : public DataManager<book_pet_quest, std::string> {
 public:
    using DataManager::DataManager;
    std::string GetID(const book_pet_quest& row) const override;
    void Initialize() override;

    // Points at rows that the table keeps. Look a group up with find, since operator[] would add
    // an empty one for an unknown groupid.
    std::unordered_map<int, std::vector<const book_pet_quest*>> PetQuestGroup;
};

class WeatherInfoManager : public KeyedTable<&weather_info::weather_id> {
 public:
    using KeyedTable::KeyedTable;

    /// The first one with that effect, or null.
    const weather_info* GetWeatherByStage(const std::string& stageEffectId) const;
};

}  // namespace client
