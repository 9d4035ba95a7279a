#pragma once

#include "net/packets/packet.h"

namespace client {

enum class CFightCmd {
    CombatStart = 1,
    CombatEnd,
    PlotDemo,
    RoundStart,
    RoundEnd,
    ActionEnd,
    WaveEnd,
    CommandEnd,
    RoundFight,
    Watch,
};
ENUM_NAMES(CFightCmd, CombatStart, CombatEnd, PlotDemo, RoundStart, RoundEnd, ActionEnd, WaveEnd, CommandEnd,
           RoundFight, Watch)

enum class CFightInfoCmd {
    SetStage = 1,
    SetSide,
    SetCondition,
    SetHp,
    SetSkillCount,
    SetEnemyHp,
    SetCommanderEnergy,
    SetCommanderSkill,
    SetVersus,
    SetMedalAbility,
    SetBossSkill,
    AccumulatedPoints,
};
ENUM_NAMES(CFightInfoCmd, SetStage, SetSide, SetCondition, SetHp, SetSkillCount, SetEnemyHp, SetCommanderEnergy,
           SetCommanderSkill, SetVersus, SetMedalAbility, SetBossSkill, AccumulatedPoints)

enum class CFightRewardType {
    Common = 1,
    IslandBattleground,
    IslandMerits,
};
ENUM_NAMES(CFightRewardType, Common, IslandBattleground, IslandMerits)

enum class CPetPartyCmd {
    LoadTeamUse = 1,
    LoadTeam,
    LoadTeamName,
};
ENUM_NAMES(CPetPartyCmd, LoadTeamUse, LoadTeam, LoadTeamName)

}  // namespace client

/// Messages of the game server: fights, stages and teams.
namespace DataPacket {

/// A fight goes on to its next step.
struct CFight : CommandFromGameServer<CFight, 19, client::CFightCmd> {
    uint8_t cmd = 0, value = 0;
    RECORD(CFight, cmd, value)

    int Key() const { return cmd; }
};

/// Something about the fight: stage, sides, conditions, hit points, skills.
struct CFightInfo : CommandFromGameServer<CFightInfo, 20, client::CFightInfoCmd> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CFightInfo, cmd, data)

    int Key() const { return cmd; }
};

/// The other side of a fight.
struct CFightMob : FromGameServer<CFightMob, 21> {
    boost::json::array mobData;
    RECORD(CFightMob, mobData)
};

/// The player's side of a fight, with treasures.
struct CFightParty : FromGameServer<CFightParty, 22> {
    boost::json::array petAndGemData;
    RECORD(CFightParty, petAndGemData)
};

/// A buff of the player and how long it lasts.
struct CBuff : FromGameServer<CBuff, 23> {
    std::string buffId;
    int32_t secondsLeft = 0;
    RECORD(CBuff, buffId, secondsLeft)
};

/// What happened in the fight, to be shown.
struct CFightEvent : FromGameServer<CFightEvent, 24> {
    boost::json::array data;
    RECORD(CFightEvent, data)
};

/// What a fight brought. The first value says which kind of reward it is.
struct CFightReward : CommandFromGameServer<CFightReward, 37, client::CFightRewardType> {
    std::string stage;
    boost::json::array data;
    RECORD(CFightReward, stage, data)

    int Key() const;
};

/// The player has mastered a stage.
struct CEpisodeClear : FromGameServer<CEpisodeClear, 38> {
    uint8_t epType = 0;
    std::string epId, stageId;
    RECORD(CEpisodeClear, epType, epId, stageId)
};

/// How many tries an episode has left.
struct CEpisodeStat : FromGameServer<CEpisodeStat, 39> {
    uint8_t epType = 0;
    std::string epId;
    uint8_t timesLeft = 0;
    RECORD(CEpisodeStat, epType, epId, timesLeft)
};

/// A stage is open now.
struct CEpisodeUnlock : FromGameServer<CEpisodeUnlock, 54> {
    uint8_t epType = 0;
    std::string epId, stageId;
    RECORD(CEpisodeUnlock, epType, epId, stageId)
};

/// The challenges of an episode.
struct CEpisodeChallenge : FromGameServer<CEpisodeChallenge, 68> {
    std::string epId;
    boost::json::array data;
    RECORD(CEpisodeChallenge, epId, data)
};

/// Something about the resource areas.
struct CResourceEpisode : FromGameServer<CResourceEpisode, 71> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CResourceEpisode, cmd, data)
};

/// Something about the island of the melee.
struct CMelee : FromGameServer<CMelee, 76> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CMelee, cmd, data)
};

/// The player's teams.
struct CPetParty : CommandFromGameServer<CPetParty, 83, client::CPetPartyCmd> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CPetParty, cmd, data)

    int Key() const { return cmd; }
};

}  // namespace DataPacket
