#pragma once

#include <array>
#include <map>

#include "game/fight/fight_event.h"
#include "game/pets/beast_data.h"
#include "game/stages/episode.h"
#include "game/stages/fight_type.h"
#include "render/character.h"

namespace client {

enum class FighterType { None = 0, Pet = 1, Mob = 2, Boss = 3 };

/// What the server says of one who fights. Locations are the server's, from 1 to 12.
struct FighterData : BeastData {
    /// A pet. Raises BadElement.
    explicit FighterData(const boost::json::array& partyRow);
    /// An enemy.
    FighterData(const std::string& enemyId, int at, int enemyLevel);
    /// Any kind of creature, outside a fight.
    FighterData(const std::string& creatureId, int creatureLevel);

    std::string Id() const override { return id; }

    FighterType type;
    std::string guid, id;
    int location = 0, level = 0;
    std::string petType, petSubType;  ///< the role of a pet; ready to be shown
    bool hasAbility = true;
    std::string abilityId;
    int abilityLevel = 0;
    std::array<std::string, 4> skillIds;
    std::string treasureId;  ///< "0" for none
    struct TreasureAbility {
        std::string id;
        int level = 0;
    };
    std::array<TreasureAbility, 2> treasureAbilities;
    std::string ultSkillId;  ///< of a boss
    int hp = 0, maxHp = 0;
};

/// One of two players who fight each other.
struct FightPlayerData {
    std::string guid, name;
    int picture = 0, frame = 0;
    AvatarData avatarData;
};

/// A fight as the server told it so far.
struct FightData {
    using Fighters = std::vector<std::shared_ptr<FighterData>>;

    /// For a new fight.
    void Reset();

    FightType type = FightType::None;
    std::shared_ptr<Stage> stage;
    int side = 0;  ///< the player's: 1 left, 2 right
    int countdown = 0, totalWave = 0, maxRound = 0;
    int commanderEnergy = 0;                       ///< up to 100
    std::array<std::string, 2> commanderSkillIds;  ///< left, right
    std::array<FightPlayerData, 2> players;
    Fighters playerUnits;
    std::vector<Fighters> waveEnemyUnits;
    std::map<int, std::shared_ptr<FighterData>> fieldUnits;  ///< by location
    std::vector<FightEvent> events;                          ///< to be played

    std::vector<Item> firstRewards, repeatRewards, missionRewards;
    bool isNext = false;  ///< the stage screen goes on to the next stage
    std::string nextStageId;

    // These outlive a fight; the next one overwrites them.
    std::string bossNextSkill;
    int nextAttackLoc = 0;  ///< of the boss that acts next
    int Score = 0;
    std::string Episode;  ///< of the boss that is challenged
    enum ResultKind { StageResult = 1, BuffChoice = 2, IslandResult = 3 };
    int uiType = 0;                 ///< ResultKind
    std::vector<int> stageRewards;  ///< three choices of id, value and level
};

}  // namespace client
