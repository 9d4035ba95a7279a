#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/mating_group.h"

// Tables of training, eggs, breeding and income.
namespace client {

class mating_groupMgr : public KeyedTable<&mating_group::uid> {
 public:
    using KeyedTable::KeyedTable;

    void Initialize() override;

    std::unordered_map<std::string, std::vector<const mating_group*>> MatingGroup;
};

}  // namespace client
