/*
 * Answers lookups on top of the tables' rows. A missing tuning value or stage raises, while a
 * search without a match gives an empty list or null.
 */
#include "data/tables/world_tables.h"

namespace client {

int ArgsManager::Value(const std::string& key) const {
    const auto* row = Find(key);
    if (!row) throw std::out_of_range("args has no " + key);
    return row->args_value;
}

std::vector<std::string> EpisodeDataManager::GetIds(int type) const {
    std::vector<std::string> ids;
    for (const auto* row : Rows())
        if (row->episode_type == type) ids.push_back(row->episode_id);
    return ids;
}

const stage_data& StageDataManager::Stage(const std::string& id) const {
    const auto* row = Find(id);
    if (!row) throw std::out_of_range("stage_data has no " + id);
    return *row;
}

const weather_info* WeatherInfoManager::GetWeatherByStage(const std::string& stageEffectId) const {
    const auto rows = Rows([&](const weather_info& row) { return row.stage_effect_id == stageEffectId; });
    // Rows keep the order of their file, so front is the first match; it must not be called on an
    // empty vector.
    return rows.empty() ? nullptr : rows.front();
}

// A groupid of 3 and a type of 1 give the key 3_1.
std::string book_pet_quest_dataMgr::GetID(const book_pet_quest& row) const {
    return fmt::format("{}_{}", row.groupid, row.type);
}

void book_pet_quest_dataMgr::Initialize() {
    for (const auto* row : Rows()) PetQuestGroup[row->groupid].push_back(row);
}

}  // namespace client
