#pragma once

#include "net/packets/packet.h"

namespace client {

enum class CTimeBundleCmd {
    UpdateList = 1,
    Increase,
    UpdateState,
};
ENUM_NAMES(CTimeBundleCmd, UpdateList, Increase, UpdateState)

}  // namespace client

/// Messages of the game server: items, rewards, shops, quests, activities, mail, chat and guilds.
namespace DataPacket {

/// The player's materials.
struct CMaterial : FromGameServer<CMaterial, 27> {
    boost::json::array data;
    RECORD(CMaterial, data)
};

/// How much of a material is left.
struct CMaterialUpdate : FromGameServer<CMaterialUpdate, 28> {
    std::string guid;
    int32_t amount = 0;
    RECORD(CMaterialUpdate, guid, amount)
};

/// The player's items.
struct CItem : FromGameServer<CItem, 29> {
    boost::json::array data;
    RECORD(CItem, data)
};

/// How many of an item are left.
struct CItemUpdate : FromGameServer<CItemUpdate, 30> {
    std::string guid;
    int32_t amount = 0;
    RECORD(CItemUpdate, guid, amount)
};

/// Something about the mail.
struct CMail : FromGameServer<CMail, 40> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CMail, cmd, data)
};

/// Someone said something on a channel of the chat.
struct CChannel : FromGameServer<CChannel, 43> {
    uint8_t channel = 0;
    std::string guid;
    int32_t msgId = 0;
    std::string msg, gid;
    int16_t picture = 0, frame = 0;
    int32_t msgTime = 0;
    RECORD(CChannel, channel, guid, msgId, msg, gid, picture, frame, msgTime)
};

/// Something about the daily sign-in.
struct CPunchIn : FromGameServer<CPunchIn, 44> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CPunchIn, cmd, data)
};

/// A step of a storyline.
struct CStoryline : FromGameServer<CStoryline, 47> {
    std::string plotId;
    uint8_t type = 0;
    std::string title, desc;
    boost::json::array args;
    int16_t ownedQty = 0, neededQty = 0;
    std::string itemId;
    int16_t amount = 0;
    uint8_t giveUp = 0;
    RECORD(CStoryline, plotId, type, title, desc, args, ownedQty, neededQty, itemId, amount, giveUp)
};

/// Something about quests.
struct CQuest : FromGameServer<CQuest, 48> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CQuest, cmd, data)
};

/// Which activities are open.
struct CActivityCtl : FromGameServer<CActivityCtl, 53> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CActivityCtl, cmd, data)
};

/// What the player received.
struct CReward : FromGameServer<CReward, 62> {
    boost::json::array data;
    RECORD(CReward, data)
};

/// Something about an activity.
struct CEvent : FromGameServer<CEvent, 63> {
    std::string eventId;
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CEvent, eventId, cmd, data)
};

/// How far the player is with a step of a storyline.
struct CStorylineUpdate : FromGameServer<CStorylineUpdate, 69> {
    std::string guestId;
    int16_t ownedQty = 0;
    RECORD(CStorylineUpdate, guestId, ownedQty)
};

/// Something about the collection book.
struct CBookList : FromGameServer<CBookList, 70> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CBookList, cmd, data)
};

/// Something about the mall.
struct CMall : FromGameServer<CMall, 72> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CMall, cmd, data)
};

/// Something about a store.
struct CStore : FromGameServer<CStore, 74> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CStore, cmd, data)
};

/// What a lucky box held.
struct CLuckyBoxReward : FromGameServer<CLuckyBoxReward, 75> {
    boost::json::array data;
    RECORD(CLuckyBoxReward, data)
};

/// Something about a gacha pool.
struct CGacha : FromGameServer<CGacha, 79> {
    std::string event_id;
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CGacha, event_id, cmd, data)
};

/// Something about the monthly card.
struct CMonthlyCard : FromGameServer<CMonthlyCard, 80> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CMonthlyCard, cmd, data)
};

/// Something about the guild.
struct CGuild : FromGameServer<CGuild, 82> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CGuild, cmd, data)
};

/// Something about the orders of characters of the game.
struct COrder : FromGameServer<COrder, 84> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(COrder, cmd, data)
};

/// Something about the weekly card.
struct CWeeklyCard : FromGameServer<CWeeklyCard, 86> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CWeeklyCard, cmd, data)
};

/// Something about offers for a short time.
struct CTimeBundle : CommandFromGameServer<CTimeBundle, 88, client::CTimeBundleCmd> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CTimeBundle, cmd, data)

    int Key() const { return cmd; }
};

/// The members of a guild. No server sends it: it has no number.
struct CGuildMember : PacketToClient<CGuildMember, 0> {
    uint8_t cmd = 0;
    boost::json::array data;
    RECORD(CGuildMember, cmd, data)
};

}  // namespace DataPacket
