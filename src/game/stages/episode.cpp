/*
 * Turns table rows into stages and episodes and applies the player's progress to them. An Episode
 * reads its stage ids from its row and builds one Stage for each, at the same index in both lists;
 * a Stage reads its missions from its own row. The progress setters then find stages by that
 * shared index, so neither list may be reordered or filtered alone. Effects are loaded apart, by
 * SetEffects.
 */
#include "game/stages/episode.h"

#include <algorithm>
#include <map>
#include <numeric>

#include "core/string_tool.h"
#include "data/tables/numbered_fields.h"
#include "engine/base/array_reader.h"
#include "engine/base/split_reader.h"

namespace client {

TeamUse TeamUseOf(const episode_data& episode) {
    using enum TeamUse;
    // Towers are told apart by id, since each has a team of its own, and are looked up before the
    // type. EP00502 gives TowerWater whatever its type; an episode of type Tower with an id not
    // listed here ends as None, because the second map has no entry for towers.
    static const std::map<std::string, TeamUse> towers{
        {"EP00501", TowerInfinite}, {"EP00502", TowerWater}, {"EP00503", TowerFire}, {"EP00504", TowerWind}};
    static const std::map<int, TeamUse> others{{EpisodeType::Adventure, Adventure},
                                               {EpisodeType::HardAdventure, Adventure},
                                               {EpisodeType::Resource, Resource},
                                               {EpisodeType::WorldBoss, BossUnlimited},
                                               {EpisodeType::Season, Season}};
    if (const auto tower = towers.find(episode.episode_id); tower != towers.end()) return tower->second;
    const auto other = others.find(episode.episode_type);
    return other == others.end() ? None : other->second;
}

StageEffectData::StageEffectData(const std::string& id) {
    // An id that isn't valid leaves the row empty, which makes the effect false when tested.
    if (IsValid(id)) row = TableRow<stage_effect>(id, "StageEffectData");
}

std::string StageEffectData::IconKey() const {
    const auto& icon = row->stage_effect_icon;
    // The prefix of the icon's name chooses the folder: rainbow_cup_x becomes
    // BuffIcon/rainbow_cup_x.png, other names go to StageIcon.
    return (icon.starts_with("rainbow_cup_") ? "BuffIcon/" : "StageIcon/") + icon + ".png";
}

StageMissionData::StageMissionData(const std::string& id, int column) : row(id, "StageMissionData"), column(column) {}

const std::vector<std::string> StageData::seasonEasyIds{"SG210006", "SG210007", "SG210008", "SG210009", "SG210010"};
const std::vector<std::string> StageData::seasonHardIds{"SG210001", "SG210002", "SG210003", "SG210004", "SG210005"};

StageData::StageData(const std::string& of) : id(of) {
    // Other ids are kept but get no row, so HasData is false while Id still answers.
    if (id.starts_with("SG")) row = {id, "StageData"};
}

std::vector<std::string> StageData::RepeatRewards() const {
    return Split(row->repeat_drop_id, ',');
}

std::vector<std::string> StageData::MissionRewards() const {
    // Both columns stay, even when empty, so that StageMissionData::column can be used as the
    // index.
    return {row->challenge_reward_01_id, row->challenge_reward_02_id};
}

int StageData::OnlyElement() const {
    constexpr int oneElement = 111;
    // The variable names an element only under this type. A type that isn't a number differs from
    // it as well and gives 0.
    if (ToNumber<int>(row->stage_res_type) != oneElement) return 0;
    return ToNumber<int>(row->stage_res_variable).value_or(0);
}

Stage::Stage(const std::string& id, TableRow<episode_data> episode, bool isLast)
    : attachedEpisode(episode), data(id), isLast(isLast) {
    int column = 0;
    for (const auto& mission : {data->stage_challenge_01, data->stage_challenge_02}) {
        if (!mission.empty()) missions.emplace_back(mission, column);
        // Counts empty columns too. If only the second challenge is set, missions has a single
        // entry with column 1, and its flag and reward are found at index 1.
        ++column;
    }
}

void Stage::SetEffects() {
    weather = StageEffectData(data->stage_effect_1);
    terrain = StageEffectData(data->stage_effect_2);
    special = StageEffectData(data->stage_effect_3);
}

bool Stage::IsDone(const StageMissionData& mission) const {
    const auto column = size_t(mission.column);
    // By column and not by place in missions, as the two differ when the first challenge is empty.
    // The server's list may be shorter; what it lacks is not done.
    return column < missionsCompleted.size() && missionsCompleted[column] != 0;
}

bool Stage::IsCompleted() const {
    // Adds up the flags, which must be 0 or 1 for this to count missions: {1, 1} completes two
    // missions, {1, 0} does not. A stage without missions is complete from the start.
    return std::accumulate(missionsCompleted.begin(), missionsCompleted.end(), 0) == int(missions.size());
}

Episode::Episode(const std::string& of, bool hasStages) : id(of), row(of, "EpisodeData") {
    stageIds = NumberedFields<std::string>(*row, "stage_id_");
    // Unused columns go first, so that back() below is the last real stage and gets isLast.
    std::erase(stageIds, "");
    if (!hasStages) return;
    for (const auto& stageId : stageIds)
        stages.push_back(std::make_shared<Stage>(stageId, row, stageId == stageIds.back()));
}

int Episode::IndexOf(const std::string& stageId) const {
    const auto found = std::ranges::find(stageIds, stageId);
    return found == stageIds.end() ? -1 : int(found - stageIds.begin());
}

void Episode::SetStageClear(const std::string& stageId) {
    const int last = IndexOf(stageId);
    // The check for -1 matters when there are no stages: the size less 1 is then -1 too, and an
    // unknown id would clear the episode.
    clear = last >= 0 && last == int(stageIds.size()) - 1;
    latestUnlock = latestClear = stageId;
    // With five stages and the third id, indexes 0 to 2 become clear and open, 3 and 4 neither. As
    // this overwrites unlock, a SetStageUnlock for the next stage must come after it.
    for (int i = 0; i < int(stages.size()); ++i) stages[size_t(i)]->clear = stages[size_t(i)]->unlock = i <= last;
}

void Episode::SetStageUnlock(const std::string& stageId) {
    const int last = IndexOf(stageId);
    unlock = true;
    latestUnlock = stageId;
    // Leaves the clear flags as they are; only SetStageClear changes those.
    for (int i = 0; i < int(stages.size()); ++i) stages[size_t(i)]->unlock = i <= last;
}

void Episode::SetStageMissionsCompleted(const boost::json::array& data) {
    const ArrayReader rows(data);
    std::vector<std::vector<int>> completed;
    // All rows are read before one is stored, so a row that fails to read leaves the stages
    // untouched. Surplus rows are ignored, and stages without a row keep their flags.
    for (size_t i = 0; i < std::min(rows.Size(), stages.size()); ++i)
        completed.push_back(rows.Get<std::vector<int>>(i));
    for (size_t i = 0; i < completed.size(); ++i) stages[i]->missionsCompleted = std::move(completed[i]);
}

BattlefieldData::BattlefieldData(const std::string& battleground, int wave) {
    // The key is the battleground with the wave's number appended: X and 2 read row X2.
    const TableRow<battlefield_data> row(battleground + std::to_string(wave), "BattlefieldData");
    // Index 0 is position 4 of the row, index 2 is position 6; Levels follows the same order.
    Fighters = {row->mob_position4, row->mob_position5, row->mob_position6};
    Levels = {row->mob_lv4, row->mob_lv5, row->mob_lv6};
}

}  // namespace client
