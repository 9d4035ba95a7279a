#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/area_base.h"
#include "data/tables/rows/args.h"
#include "data/tables/rows/book_pet.h"
#include "data/tables/rows/book_pet_medal.h"
#include "data/tables/rows/book_pet_quest.h"
#include "data/tables/rows/book_treasure.h"
#include "data/tables/rows/episode_data.h"
#include "data/tables/rows/illegalword_data.h"
#include "data/tables/rows/qq_data.h"
#include "data/tables/rows/stage_challenge.h"
#include "data/tables/rows/stage_data.h"
#include "data/tables/rows/stage_effect.h"
#include "data/tables/rows/user_bless_info.h"
#include "data/tables/rows/user_fable_detail.h"
#include "data/tables/rows/user_fable_info.h"
#include "data/tables/rows/user_level_exp.h"
#include "data/tables/rows/weather_info.h"

// Tables of places, stages, collections and tuning values.
namespace client {

/// The game's tuning values. Each of these raises when its row is missing.
class ArgsManager : public KeyedTable<&args::args_id> {
 public:
    using KeyedTable::KeyedTable;

    int MaxBlackListCount() const { return Value("black_list_01"); }
    int IdleRewardGapTime() const { return Value("revenu_interval_01"); }
    int IdleRewardMaxTime() const { return Value("idle_time"); }
    int MaxSendHeart() const { return Value("day_send_hearts"); }
    int MaxReceiveHeart() const { return Value("day_collect_hearts"); }
    int ChangeNameCost() const { return Value("VA00019"); }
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
    int ShopUnlockMissionId() const { return Value("shopbtn_plot"); }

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
    const std::string& GetTerrain(const std::string& id) const { return Stage(id).stage_effect_2; }
    const std::string& GetSpecial(const std::string& id) const { return Stage(id).stage_effect_3; }

 private:
    const stage_data& Stage(const std::string& id) const;
};

class StageEffectManager : public KeyedTable<&stage_effect::stage_effect_id> {
 public:
    using KeyedTable::KeyedTable;
};

class StageChallengeManager : public KeyedTable<&stage_challenge::challenge_id> {
 public:
    using KeyedTable::KeyedTable;
};

class book_pet_dataMgr : public KeyedTable<&book_pet::sn> {
 public:
    using KeyedTable::KeyedTable;
};

class book_pet_medal_dataMgr : public KeyedTable<&book_pet_medal::id> {
 public:
    using KeyedTable::KeyedTable;
};

class book_pet_quest_dataMgr : public DataManager<book_pet_quest, std::string> {
 public:
    using DataManager::DataManager;
    std::string GetID(const book_pet_quest& row) const override;
    void Initialize() override;

    std::unordered_map<int, std::vector<const book_pet_quest*>> PetQuestGroup;
};

class book_treasure_dataMgr : public KeyedTable<&book_treasure::sn> {
 public:
    using KeyedTable::KeyedTable;
};

class illegalword_dataMgr : public KeyedTable<&illegalword_data::IW_ID> {
 public:
    using KeyedTable::KeyedTable;
};

class area_baseMgr : public KeyedTable<&area_base::area_id> {
 public:
    using KeyedTable::KeyedTable;
};

class WeatherInfoManager : public KeyedTable<&weather_info::weather_id> {
 public:
    using KeyedTable::KeyedTable;

    /// The first one with that effect, or null.
    const weather_info* GetWeatherByStage(const std::string& stageEffectId) const;
};

class user_fable_info_dataMgr : public KeyedTable<&user_fable_info::id> {
 public:
    using KeyedTable::KeyedTable;
};

class user_bless_info_dataMgr : public KeyedTable<&user_bless_info::id> {
 public:
    using KeyedTable::KeyedTable;
};

class user_fable_detail_DataMgr : public KeyedTable<&user_fable_detail::uid> {
 public:
    using KeyedTable::KeyedTable;
};

class user_level_exp_dataMgr : public KeyedTable<&user_level_exp::player_lv> {
 public:
    using KeyedTable::KeyedTable;
};

class qq_dataMgr : public KeyedTable<&qq_data::QQ_ID> {
 public:
    using KeyedTable::KeyedTable;
};

}  // namespace client
