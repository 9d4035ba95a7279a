#pragma once

#include "net/packets/packet.h"

namespace client {

enum class CPetGeneCmd {
    FullMateInfo = 1,
    UpdateMateInfo,
    LockInfo,
    Preview,
    CultivateFinish,
};
ENUM_NAMES(CPetGeneCmd, FullMateInfo, UpdateMateInfo, LockInfo, Preview, CultivateFinish)

enum class CEggHuntCmd {
    ZoneTimes = 1,
    ZoneBeasts,
    Result,
    ZoneStates,
};
ENUM_NAMES(CEggHuntCmd, ZoneTimes, ZoneBeasts, Result, ZoneStates)

}  // namespace client

/// Messages of the game server: eggs, training, pets, treasures and soul beasts.
namespace DataPacket {

/// Something about the egg boxes and the training.
struct CEggHatch : FromGameServer<CEggHatch, 26> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CEggHatch, cmd, data)
};

/// A pet of the player.
struct CPetAdd : FromGameServer<CPetAdd, 31> {
    std::string guid, gid;
    uint8_t status = 0, medal = 0, tag = 0, abilityLv = 0;
    int32_t birthday = 0;
    boost::json::array data;
    RECORD(CPetAdd, guid, gid, status, medal, tag, abilityLv, birthday, data)
};

/// A pet is gone.
struct CPetDel : FromGameServer<CPetDel, 32> {
    std::string guid;
    RECORD(CPetDel, guid)
};

/// New treasures.
struct CGemAdd : FromGameServer<CGemAdd, 33> {
    boost::json::array data;
    RECORD(CGemAdd, data)
};

/// A treasure changed.
struct CGemUpdate : FromGameServer<CGemUpdate, 34> {
    std::string guid, itemId;
    boost::json::array data;
    RECORD(CGemUpdate, guid, itemId, data)
};

/// Something about the farm's breeding places.
struct CPetGene : CommandFromGameServer<CPetGene, 35, client::CPetGeneCmd> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CPetGene, cmd, data)

    int Key() const { return cmd; }
};

/// Something about the search for eggs.
struct CEggHunt : CommandFromGameServer<CEggHunt, 46, client::CEggHuntCmd> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CEggHunt, cmd, data)

    int Key() const { return cmd; }
};

/// A pet's mark.
struct CPetTag : FromGameServer<CPetTag, 55> {
    std::string petGuid;
    uint8_t tagIdx = 0;
    RECORD(CPetTag, petGuid, tagIdx)
};

/// Something about what the farm earns by itself.
struct CGarden : FromGameServer<CGarden, 57> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CGarden, cmd, data)
};

/// What refining a treasure brought.
struct CPetGemRefine : FromGameServer<CPetGemRefine, 65> {
    std::string guid, abilityId;
    uint8_t oldLevel = 0, newLevel = 0, times = 0;
    RECORD(CPetGemRefine, guid, abilityId, oldLevel, newLevel, times)
};

/// A treasure was taken apart.
struct CPetGemDestroy : FromGameServer<CPetGemDestroy, 78> {
    std::string guid;
    RECORD(CPetGemDestroy, guid)
};

/// A treasure's mark.
struct CGemTag : FromGameServer<CGemTag, 81> {
    std::string gemGuid;
    uint8_t tagIdx = 0;
    RECORD(CGemTag, gemGuid, tagIdx)
};

/// Something about the beast master.
struct CBeastMaster : FromGameServer<CBeastMaster, 85> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CBeastMaster, cmd, data)
};

/// A soul beast of the player.
struct CSoulBeastAdd : FromGameServer<CSoulBeastAdd, 89> {
    std::string beastId;
    uint8_t level = 0;
    int16_t intimacyLv = 0;
    int32_t intimacyExp = 0, birthday = 0;
    RECORD(CSoulBeastAdd, beastId, level, intimacyLv, intimacyExp, birthday)
};

/// Something about a soul beast.
struct CSoulBeast : FromGameServer<CSoulBeast, 90> {
    uint8_t cmd = 0;
    std::string beastId;
    boost::json::array data;
    RECORD(CSoulBeast, cmd, beastId, data)
};

}  // namespace DataPacket
