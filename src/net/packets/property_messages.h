#pragma once

#include "net/packets/packet.h"

namespace client {

enum class CPropByteType {
    Identity = 1,
    Race,
    Gender,
    PetPartyIdx,
    ShurabaTimes,
    GuildReward,
    Event015,
    Event016,
    Rename,
    RevokeLogin,
    RainbowMode,
    Admob,
    ArenaTimes = 14,
    ArenaRefreshTimes,
    BattlePass,
    ChainPack,
    SeasonBattlePass,
    Event090,
    Plaza,
    PetMedalEffect = 99,
    Wizard,
};
ENUM_NAMES(CPropByteType, Identity, Race, Gender, PetPartyIdx, ShurabaTimes, GuildReward, Event015, Event016, Rename,
           RevokeLogin, RainbowMode, Admob, ArenaTimes, ArenaRefreshTimes, BattlePass, ChainPack, SeasonBattlePass,
           Event090, Plaza, PetMedalEffect, Wizard)

enum class CPropShortType {
    PetCapacity = 1,
    ItemCapacity,
    MatCapacity,
    GemCapacity,
    Picture,
    Frame,
    Title,
    BgImage,
    GuildServer,
};
ENUM_NAMES(CPropShortType, PetCapacity, ItemCapacity, MatCapacity, GemCapacity, Picture, Frame, Title, BgImage,
           GuildServer)

enum class CPropLongType {
    MaxHp = 1,
    Hp,
    Mobi,
    Coin,
    HatchCoin,
    Exp,
    Cash,
    FestivalBpExp,
    SeasonBpExp,
    HeartCoin,
    ChallCoin,
    FablePoint,
    FableRebate,
    Intimacy,
    MateCoin,
    GuildCoin,
    PunchTicket,
    IdleTime,
    Timestamp = 20,
    SeasonCoin,
    WorldBossScore,
    Event001,
    MeleeCoin,
    ArenaCountdown,
    PvpCountdown,
};
ENUM_NAMES(CPropLongType, MaxHp, Hp, Mobi, Coin, HatchCoin, Exp, Cash, FestivalBpExp, SeasonBpExp, HeartCoin, ChallCoin,
           FablePoint, FableRebate, Intimacy, MateCoin, GuildCoin, PunchTicket, IdleTime, Timestamp, SeasonCoin,
           WorldBossScore, Event001, MeleeCoin, ArenaCountdown, PvpCountdown)

enum class CPropStrType {
    NewbieCourse = 1,
    Guild,
    PictureList,
    FrameList,
    TitleList,
    AnimationList = 7,
    GeneralBattlePassRecord,
    SpecialBattlePassRecord,
    Area,
    SeasonGeneralBattlePassRecord,
    SeasonSpecialBattlePassRecord,
};
ENUM_NAMES(CPropStrType, NewbieCourse, Guild, PictureList, FrameList, TitleList, AnimationList, GeneralBattlePassRecord,
           SpecialBattlePassRecord, Area, SeasonGeneralBattlePassRecord, SeasonSpecialBattlePassRecord)

enum class CPropMixType {
    BagInfo = 1,
    Event018,
    Event020,
    EpisodeReward,
    RainbowPets,
    CommandSkill,
    PetMedal = 8,
    RainbowRecord = 11,
    WeatherForcast,
    CrusadeBossInfo,
};
ENUM_NAMES(CPropMixType, BagInfo, Event018, Event020, EpisodeReward, RainbowPets, CommandSkill, PetMedal, RainbowRecord,
           WeatherForcast, CrusadeBossInfo)

enum class CObjPropByteType {
    PetStatus = 1,
    PetAbilityLv,
    GemStatus,
    PlayerFlags = 100,
};
ENUM_NAMES(CObjPropByteType, PetStatus, PetAbilityLv, GemStatus, PlayerFlags)

enum class CObjPropShortType {
    PetIntimacyLv = 1,
    PlayerTitle = 100,
};
ENUM_NAMES(CObjPropShortType, PetIntimacyLv, PlayerTitle)

enum class CObjPropLongType {
    PetIntimacyExp = 1,
};
ENUM_NAMES(CObjPropLongType, PetIntimacyExp)

enum class CObjPropStrType {
    PetNick = 1,
};
ENUM_NAMES(CObjPropStrType, PetNick)

enum class CObjPropMixType {
    PetBaseAttr = 1,
};
ENUM_NAMES(CObjPropMixType, PetBaseAttr)

enum class CQueryResultCmd {
    CharacterCard = 1,
    WorldChannel,
    BeastCard,
    SystemChannel,
    GuildCard,
    GuildCardMember,
    ChatChannel,
    PetUsed,
    GuildSearchList,
    ArenaMain,
    ArenaHistory,
    ArenaRanking,
    ShurabaRanking,
    SearchArenaRival,
    SearchShurabaRival,
    ShurabaMain,
    ShurabaHistory,
    TrainingCompetitionRanking,
    ColosseumRanking,
    SearchMorePepoleUsePet,
    MeleeRanking,
    GuildBoardNow,
    GuildBoardLastWeek,
    GuildLog,
    RainbowEasyRanking = 50,
    RainbowHardRanking,
};
ENUM_NAMES(CQueryResultCmd, CharacterCard, WorldChannel, BeastCard, SystemChannel, GuildCard, GuildCardMember,
           ChatChannel, PetUsed, GuildSearchList, ArenaMain, ArenaHistory, ArenaRanking, ShurabaRanking,
           SearchArenaRival, SearchShurabaRival, ShurabaMain, ShurabaHistory, TrainingCompetitionRanking,
           ColosseumRanking, SearchMorePepoleUsePet, MeleeRanking, GuildBoardNow, GuildBoardLastWeek, GuildLog,
           RainbowEasyRanking, RainbowHardRanking)

}  // namespace client

/// Messages of the game server: properties of the player and of others, and the system.
namespace DataPacket {

/// A plain text.
struct CDefaultMsg : FromGameServer<CDefaultMsg, 1> {
    std::string msg;
    RECORD(CDefaultMsg, msg)
};

/// A property of the player that fits into a byte.
struct CPropByte : CommandFromGameServer<CPropByte, 2, client::CPropByteType> {
    int16_t propId = 0;
    uint8_t value = 0;
    RECORD(CPropByte, propId, value)

    int Key() const { return propId; }
};

/// A property of the player that fits into 16 bits.
struct CPropShort : CommandFromGameServer<CPropShort, 3, client::CPropShortType> {
    int16_t propId = 0, value = 0;
    RECORD(CPropShort, propId, value)

    int Key() const { return propId; }
};

/// A property of the player that takes 32 bits.
struct CPropLong : CommandFromGameServer<CPropLong, 4, client::CPropLongType> {
    int16_t propId = 0;
    int32_t value = 0;
    RECORD(CPropLong, propId, value)

    int Key() const { return propId; }
};

/// A text property of the player.
struct CPropStr : CommandFromGameServer<CPropStr, 5, client::CPropStrType> {
    int16_t propId = 0;
    std::string data;
    RECORD(CPropStr, propId, data)

    int Key() const { return propId; }
};

/// A property of the player with several values.
struct CPropMix : CommandFromGameServer<CPropMix, 6, client::CPropMixType> {
    int16_t propId = 0;
    boost::json::array data;
    RECORD(CPropMix, propId, data)

    int Key() const { return propId; }
};

/// A property of a pet, a treasure or another player that fits into a byte.
struct CObjPropByte : CommandFromGameServer<CObjPropByte, 7, client::CObjPropByteType> {
    std::string guid;
    int16_t propId = 0;
    uint8_t value = 0;
    RECORD(CObjPropByte, guid, propId, value)

    int Key() const { return propId; }
};

/// The same in 16 bits.
struct CObjPropShort : CommandFromGameServer<CObjPropShort, 8, client::CObjPropShortType> {
    std::string guid;
    int16_t propId = 0, value = 0;
    RECORD(CObjPropShort, guid, propId, value)

    int Key() const { return propId; }
};

/// The same in 32 bits.
struct CObjPropLong : CommandFromGameServer<CObjPropLong, 9, client::CObjPropLongType> {
    std::string guid;
    int16_t propId = 0;
    int32_t value = 0;
    RECORD(CObjPropLong, guid, propId, value)

    int Key() const { return propId; }
};

/// A text property of a pet, a treasure or another player.
struct CObjPropStr : CommandFromGameServer<CObjPropStr, 10, client::CObjPropStrType> {
    std::string guid;
    int16_t propId = 0;
    std::string data;
    RECORD(CObjPropStr, guid, propId, data)

    int Key() const { return propId; }
};

/// A property of a pet, a treasure or another player with several values.
struct CObjPropMix : CommandFromGameServer<CObjPropMix, 11, client::CObjPropMixType> {
    std::string guid;
    int16_t propId = 0;
    boost::json::array data;
    RECORD(CObjPropMix, guid, propId, data)

    int Key() const { return propId; }
};

/// A numbered signal: 1 means that all of the player's data has come, 2 asks whether the client is alive.
struct CSignal : FromGameServer<CSignal, 12> {
    int32_t signalId = 0;
    RECORD(CSignal, signalId)
};

/// The player's record at login: the base fields, then perhaps the avatar's parts.
struct CCharScore : FromGameServer<CCharScore, 15> {
    boost::json::array data;
    RECORD(CCharScore, data)

    static constexpr int BaseFieldCount = 12, AvatarFieldCount = 10, FullFieldCount = 22;
};

/// Something to show in a dialogue, popup, hint or marquee.
struct CMsgUI : FromGameServer<CMsgUI, 18> {
    uint8_t uiType = 0;
    std::string msg;
    boost::json::array args;
    RECORD(CMsgUI, uiType, msg, args)
};

/// The answer to a `SQuery`.
struct CQueryResult : CommandFromGameServer<CQueryResult, 42, client::CQueryResultCmd> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CQueryResult, cmd, data)

    int Key() const { return cmd; }
};

/// Sends the player to another game server.
struct CReLogin : FromGameServer<CReLogin, 45> {
    int16_t serverId = 0;
    std::string wsUrl, ticket;
    RECORD(CReLogin, serverId, wsUrl, ticket)
};

/// Wants a video played; `SPlayVideo` answers once it is over.
struct CPlayVideo : FromGameServer<CPlayVideo, 52> {
    std::string title;
    RECORD(CPlayVideo, title)
};

/// The game servers that the player can change to.
struct CServerList : FromGameServer<CServerList, 56> {
    boost::json::array serverList;
    RECORD(CServerList, serverList)
};

/// The ticket for coming back after a lost connection.
struct CTicket : FromGameServer<CTicket, 64> {
    std::string ticket;
    RECORD(CTicket, ticket)
};

/// An account of an outside service is bound now.
struct CBind : FromGameServer<CBind, 73> {
    uint8_t bindType = 0;
    std::string bindUuid;
    RECORD(CBind, bindType, bindUuid)
};

}  // namespace DataPacket
