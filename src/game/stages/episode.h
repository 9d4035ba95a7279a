#pragma once

#include <memory>
#include <vector>

#include "data/tables/rows/battlefield_data.h"
#include "data/tables/rows/episode_data.h"
#include "data/tables/rows/stage_challenge.h"
#include "data/tables/rows/stage_data.h"
#include "data/tables/rows/stage_effect.h"
#include "data/tables/table_row.h"
#include "game/stages/team.h"

namespace client {

/// Kinds of episodes that code knows by name.
namespace EpisodeType {
enum : int {
    Adventure = 1,
    HardAdventure = 2,
    Tower = 5,
    Resource = 7,
    WorldBoss = 20,
    Season = 21,
    WorldBoss2 = 22,
    Explore = 31
};
}

/// The team that the server sends into fights of that episode.
TeamUse TeamUseOf(const episode_data& episode);

/// Weather, terrain or a special rule of a stage. Name and Description are text ids.
class StageEffectData {
 public:
    StageEffectData() = default;
    explicit StageEffectData(const std::string& id);

    explicit operator bool() const { return bool(row); }
    const std::string& Id() const { return row->stage_effect_id; }
    const std::string& Name() const { return row->stage_effect_name; }
    int Type() const { return row->stage_effect_type; }
    const std::string& Description() const { return row->stage_effect_desc; }
    std::string IconKey() const;

 private:
    TableRow<stage_effect> row;
};

/// Something that a stage asks for besides the victory.
struct StageMissionData {
    StageMissionData(const std::string& id, int column);

    TableRow<stage_challenge> row;
    int column;  ///< in the stage's row, from 0; its reward stands at the same place
};

/// One battle as the tables describe it.
class StageData {
 public:
    /// Names no stage.
    static constexpr const char* neverId = "SG000000";
    static const std::vector<std::string> seasonEasyIds, seasonHardIds;

    StageData() = default;
    explicit StageData(const std::string& id);

    bool HasData() const { return bool(row); }
    const stage_data* operator->() const { return &*row; }
    const std::string& Id() const { return id; }
    std::string BgKey() const { return "FightBG/" + row->fight_bg_id + ".prefab"; }
    std::vector<std::string> RepeatRewards() const;
    /// By column, like the missions.
    std::vector<std::string> MissionRewards() const;
    /// That all must have who fight here; 0 when it does not matter.
    int OnlyElement() const;

 private:
    std::string id;
    TableRow<stage_data> row;
};

/// One battle with the player's progress in it.
class Stage {
 public:
    explicit Stage(const std::string& id, TableRow<episode_data> episode = {}, bool isLast = false);

    /// Fills weather, terrain and special.
    void SetEffects();

    const std::string& EpisodeId() const { return attachedEpisode->episode_id; }
    /// 0 without an episode.
    int Type() const { return attachedEpisode->episode_type; }
    const std::string& ExpendItemId() const { return attachedEpisode->expend_it_id; }
    bool IsDone(const StageMissionData& mission) const;
    /// All missions are done.
    bool IsCompleted() const;

    TableRow<episode_data> attachedEpisode;  ///< empty without one
    StageData data;
    StageEffectData weather, terrain, special;
    std::vector<StageMissionData> missions;
    std::vector<int> missionsCompleted{0, 0};
    bool unlock = false, clear = false, isLast;
};

/// A row of stages on a map, with the player's progress.
class Episode {
 public:
    /// Maps show some without stages.
    explicit Episode(const std::string& id, bool hasStages = true);
    Episode(const Episode&) = delete;

    const std::string& Id() const { return id; }
    int Type() const { return row->episode_type; }
    /// A text id.
    const std::string& Name() const { return row->episode_name; }
    const std::string& ExpendItemId() const { return row->expend_it_id; }
    int ClearLimit() const { return row->episode_clear_limit; }
    std::string IconKey() const { return "MapIcon/" + row->episode_icon + ".png"; }
    explicit operator bool() const { return bool(row); }

    /// These open, or clear, the stages up to that one; a later one is locked again.
    void SetStageClear(const std::string& stageId);
    void SetStageUnlock(const std::string& stageId);
    void SetStageMissionsCompleted(const boost::json::array& data);

    std::vector<std::string> stageIds;
    std::vector<std::shared_ptr<Stage>> stages;
    bool unlock = false, clear = false;
    std::string latestUnlock, latestClear;
    int timesLeft = 0, adCount = 0;

 private:
    int IndexOf(const std::string& stageId) const;

    std::string id;
    TableRow<episode_data> row;
};

/// The enemies of one wave, by position; empty where there is none.
struct BattlefieldData {
    BattlefieldData(const std::string& battleground, int wave);

    std::array<std::string, 3> Fighters;
    std::array<int, 3> Levels{};
};

enum class BossStagePresentationType { None = 0, DarkWitch = 1, SleepySheep = 2, Nightmare = 3, AuntTiger = 4 };

/// What the stage screen is opened with.
struct StageUIOpenArgs {
    std::shared_ptr<Stage> stage;
    client::TeamUse TeamUse = client::TeamUse::None;
    BossStagePresentationType BossStagePresentation = BossStagePresentationType::None;
};

}  // namespace client
