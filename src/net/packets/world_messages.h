#pragma once

#include "net/packets/packet.h"

/// Messages of the game server: people, pets and characters in the walking world, their looks, weather and maps.
namespace DataPacket {

/// Someone walks to a place.
struct CCharMove : FromGameServer<CCharMove, 13> {
    std::string guid;
    int16_t x = 0, y = 0, z = 0;
    RECORD(CCharMove, guid, x, y, z)
};

/// A player comes into sight.
struct CCharShow : FromGameServer<CCharShow, 14> {
    std::string oid, guid, gid;
    int16_t x = 0, y = 0, z = 0;
    uint8_t dir = 0, race = 0, gender = 0;
    int16_t title = 0;
    uint8_t flag = 0;
    boost::json::array data, avatar;
    RECORD(CCharShow, oid, guid, gid, x, y, z, dir, race, gender, title, flag, data, avatar)

    /// The pets that come along.
    boost::json::array PetList() const;
    int Picture() const;
    int Frame() const;
};

/// Someone leaves.
struct CCharQuit : FromGameServer<CCharQuit, 16> {
    std::string guid;
    RECORD(CCharQuit, guid)
};

/// What a player wears.
struct CAvatarList : FromGameServer<CAvatarList, 17> {
    std::string guid, hat, hair, face, suit, back, left, right, floatings, expression, ear;
    RECORD(CAvatarList, guid, hat, hair, face, suit, back, left, right, floatings, expression, ear)
};

/// The colour of the sky, the weather, and what falls from it.
struct CDayTime : FromGameServer<CDayTime, 25> {
    uint8_t skycolor = 0, weather = 0, falling = 0;
    RECORD(CDayTime, skycolor, weather, falling)
};

/// Asks how high the ground is at a place; `SMapInfo` answers.
struct CMapInfo : FromGameServer<CMapInfo, 36> {
    std::string area_id;
    int16_t x = 0, z = 0;
    RECORD(CMapInfo, area_id, x, z)
};

/// A player changed one part of the avatar.
struct CAvatarChange : FromGameServer<CAvatarChange, 41> {
    std::string guid;
    uint8_t idx = 0;
    std::string model;
    RECORD(CAvatarChange, guid, idx, model)
};

/// The player's fashion of one kind.
struct CFashion : FromGameServer<CFashion, 49> {
    uint8_t bagType = 0;
    boost::json::array data;
    RECORD(CFashion, bagType, data)
};

/// The player wears a piece of fashion now.
struct CAvatarWear : FromGameServer<CAvatarWear, 50> {
    std::string guid;
    uint8_t idx = 0;
    RECORD(CAvatarWear, guid, idx)
};

/// The player took a piece of fashion off.
struct CAvatarUnload : FromGameServer<CAvatarUnload, 51> {
    uint8_t idx = 0;
    RECORD(CAvatarUnload, idx)
};

/// A pet comes into sight.
struct CCharShowPet : FromGameServer<CCharShowPet, 58> {
    std::string oid, guid, petId, name, masterId;
    int16_t x = 0, y = 0, z = 0;
    uint8_t dir = 0, medal = 0;
    RECORD(CCharShowPet, oid, guid, petId, name, masterId, x, y, z, dir, medal)
};

/// A character of the game comes into sight.
struct CCharShowNPC : FromGameServer<CCharShowNPC, 59> {
    std::string oid, guid, npcId;
    int16_t x = 0, y = 0, z = 0;
    uint8_t dir = 0, npcType = 0, exclusive = 0;
    RECORD(CCharShowNPC, oid, guid, npcId, x, y, z, dir, npcType, exclusive)
};

/// Someone stands elsewhere at once.
struct CCharForceMove : FromGameServer<CCharForceMove, 60> {
    std::string guid;
    int16_t x = 0, y = 0, z = 0;
    uint8_t dir = 0;
    RECORD(CCharForceMove, guid, x, y, z, dir)
};

/// Something on the mini-map shows or hides.
struct CMiniMap : FromGameServer<CMiniMap, 66> {
    uint8_t cmd = 0, flag = 0;
    RECORD(CMiniMap, cmd, flag)
};

/// Someone performs a gesture.
struct CAnimation : FromGameServer<CAnimation, 67> {
    std::string guid, cmd_list;
    RECORD(CAnimation, guid, cmd_list)
};

/// Leads the player to a character of the game.
struct CNavigation : FromGameServer<CNavigation, 77> {
    std::string npc_id;
    RECORD(CNavigation, npc_id)
};

}  // namespace DataPacket
