#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/egg_care_list.h"
#include "data/tables/rows/egg_hatch_data.h"
#include "data/tables/rows/egg_zone_base.h"
#include "data/tables/rows/event_mating.h"
#include "data/tables/rows/idle_income_data.h"
#include "data/tables/rows/idle_income_type.h"
#include "data/tables/rows/incubate_slot.h"
#include "data/tables/rows/mating_group.h"
#include "data/tables/rows/mating_probability.h"
#include "data/tables/rows/mating_slot.h"
#include "data/tables/rows/pet_battle_test.h"
#include "data/tables/rows/pet_common_event.h"
#include "data/tables/rows/pet_event.h"
#include "data/tables/rows/pet_feed_event.h"
#include "data/tables/rows/pet_option_event.h"
#include "data/tables/rows/training_restrict.h"

// Tables of training, eggs, breeding and income.
namespace client {

class PetEventManager : public NumberedTable<&pet_event::uid> {
 public:
    using NumberedTable::NumberedTable;
};

class PetBattleTestManager : public KeyedTable<&pet_battle_test::uid> {
 public:
    using KeyedTable::KeyedTable;
};

class PetCommonEventManager : public KeyedTable<&pet_common_event::uid> {
 public:
    using KeyedTable::KeyedTable;
};

class PetFeedEventManager : public NumberedTable<&pet_feed_event::uid> {
 public:
    using NumberedTable::NumberedTable;
};

class PetOptionEventManager : public KeyedTable<&pet_option_event::uid> {
 public:
    using KeyedTable::KeyedTable;
};

class TrainingRestrictManager : public NumberedTable<&training_restrict::uid> {
 public:
    using NumberedTable::NumberedTable;
};

class egg_zone_base_DataMgr : public KeyedTable<&egg_zone_base::zone_id> {
 public:
    using KeyedTable::KeyedTable;
};

class Incubate_slot_dataMgr : public NumberedTable<&Incubate_slot::number> {
 public:
    using NumberedTable::NumberedTable;
};

class egg_hatch_dataMgr : public KeyedTable<&egg_hatch_data::egg_item_id> {
 public:
    using KeyedTable::KeyedTable;
};

class egg_care_list_dataMgr : public KeyedTable<&egg_care_list::care_id> {
 public:
    using KeyedTable::KeyedTable;
};

class idle_income_dataMgr : public KeyedTable<&idle_income_data::episode_id> {
 public:
    using KeyedTable::KeyedTable;
};

class idle_income_typeMgr : public NumberedTable<&idle_income_type::race_rank> {
 public:
    using NumberedTable::NumberedTable;
};

class mating_slot_dataMgr : public NumberedTable<&mating_slot::mat_number> {
 public:
    using NumberedTable::NumberedTable;
};

class mating_probability_dataMgr : public KeyedTable<&mating_probability::uid> {
 public:
    using KeyedTable::KeyedTable;
};

class mating_groupMgr : public NumberedTable<&mating_group::uid> {
 public:
    using NumberedTable::NumberedTable;

    void Initialize() override;

    std::unordered_map<std::string, std::vector<const mating_group*>> MatingGroup;
};

class event_mating_dataMgr : public KeyedTable<&EVENT_mating::num> {
 public:
    static constexpr std::string_view AddressableName = "event_mating";

    explicit event_mating_dataMgr(IDataManagerListener* listener) : KeyedTable(listener, AddressableName) {}
};

}  // namespace client
