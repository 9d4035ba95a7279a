#pragma once

#include "net/packets/packet.h"

/// Requests to the game server: login, screens, the walking world, accounts and talking.
namespace DataPacket {

/// Logs in with the ticket that the login server gave, or with the one for coming back.
struct SLogin : ToGameServer<SLogin, 1> {
    static constexpr std::string_view summary = "玩家登入認證";

    std::string guid, ticket, platform;
    RECORD(SLogin, guid, ticket, platform)

    void SendData(const std::string& guid, const std::string& ticket);
};

/// Where the player wants to be. `recallFlag` asks to be taken there at once.
struct SMoveTo : ToGameServer<SMoveTo, 2> {
    static constexpr std::string_view summary =
        "人物移動, 傳送玩家要移動的位置資訊到SERVER做檢查, 主要是xyz座標, 面對方向和是否執行傳送的旗幟";

    int16_t x = 0, y = 0, z = 0;
    uint8_t dir = 0, recallFlag = 0;
    RECORD(SMoveTo, x, y, z, dir, recallFlag)

    void SendData(int x, int y, int z, int dir, int recallFlag) {
        this->x = x;
        this->y = y;
        this->z = z;
        this->dir = dir;
        this->recallFlag = recallFlag;
        Send();
    }
};

/// A text for the server's command system: "quit", or "reply " and an answer to a dialogue. An empty one is not sent.
struct SInput : ToGameServer<SInput, 3> {
    static constexpr std::string_view summary = "用於呼叫命令系統指令";

    std::string arg;
    RECORD(SInput, arg)

    void SendData(const std::string& arg);
};

/// A numbered signal, mostly the answer to one of the server's.
struct SSignal : ToGameServer<SSignal, 4> {
    static constexpr std::string_view summary = "約定訊息通知";

    int32_t signalId = 0;
    RECORD(SSignal, signalId)

    void SendData(int signalId) {
        this->signalId = signalId;
        Send();
    }
};

/// The player looked at someone, or at "me".
struct SLook : ToGameServer<SLook, 5> {
    static constexpr std::string_view summary = "玩家點擊玩家或NPC時, 通知SERVER";

    std::string oid;
    RECORD(SLook, oid)

    void SendData(const std::string& oid) {
        this->oid = oid;
        Send();
    }
};

/// The player opens a screen: asks for its data.
struct SClick : ToGameServer<SClick, 10> {
    static constexpr std::string_view summary = "玩家開啟介面時, 通知SERVER傳送對應資料";

    std::string uiId, args;
    RECORD(SClick, uiId, args)

    void SendData(const std::string& uiId, const std::string& args);
};

/// Walks to a character of the game and opens its screen.
struct SGoto : ToGameServer<SGoto, 13> {
    static constexpr std::string_view summary = "玩家移動到指定NPC, 開啟NPC介面";

    std::string npc_id;
    RECORD(SGoto, npc_id)

    void SendData(const std::string& npc_id) {
        this->npc_id = npc_id;
        Send();
    }
};

/// Asks for data of the system, the account or a character.
struct SQuery : ToGameServer<SQuery, 23> {
    static constexpr std::string_view summary = "查詢系統/帳號/人物等有關資料";

    uint8_t cmd = 0;
    Values data;
    RECORD(SQuery, cmd, data)

    void SendData(int cmd, const Values& data = {}) {
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// Says something on a channel of the chat.
struct SChannel : ToGameServer<SChannel, 24> {
    static constexpr std::string_view summary = "對話訊息";

    uint8_t channel = 0;
    std::string msg;
    RECORD(SChannel, channel, msg)

    void SendData(int channel, const std::string& msg) {
        this->channel = channel;
        this->msg = msg;
        Send();
    }
};

/// Sets something about the character or the account.
struct SSet : ToGameServer<SSet, 26> {
    static constexpr std::string_view summary = "設定人物/帳號相關設定或資料";

    uint8_t cmd = 0;
    Values data;
    RECORD(SSet, cmd, data)

    void SendData(int cmd, const Values& data = {}) {
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// Puts a piece of fashion on.
struct SAvatarWear : ToGameServer<SAvatarWear, 33> {
    static constexpr std::string_view summary = "人物穿著時裝";

    std::string guid;
    uint8_t idx = 0;
    RECORD(SAvatarWear, guid, idx)

    void SendData(const std::string& guid, int idx) {
        this->guid = guid;
        this->idx = idx;
        Send();
    }
};

/// Takes a piece of fashion off.
struct SAvatarUnload : ToGameServer<SAvatarUnload, 34> {
    static constexpr std::string_view summary = "人物卸除時裝";

    uint8_t idx = 0;
    RECORD(SAvatarUnload, idx)

    void SendData(int idx) {
        this->idx = idx;
        Send();
    }
};

/// Gives up the login with one kind of account.
struct SRevokeLogin : ToGameServer<SRevokeLogin, 40> {
    static constexpr std::string_view summary = "註銷登入";

    uint8_t bind_type = 0;
    RECORD(SRevokeLogin, bind_type)

    void SendData(int bind_type) {
        this->bind_type = bind_type;
        Send();
    }
};

/// How high the ground is at a place that the server asked about, and whether one can walk there.
struct SMapInfo : ToGameServer<SMapInfo, 42> {
    static constexpr std::string_view summary = "回傳地圖座標點資訊";

    std::string areaId;
    int16_t x = 0, y = 0, z = 0;
    uint8_t walkable = 0;
    RECORD(SMapInfo, areaId, x, y, z, walkable)

    /// Cuts the coordinates to whole numbers.
    void SendData(const std::string& areaId, float x, float y, float z, int walkable);
};

/// Performs a gesture.
struct SAnimation : ToGameServer<SAnimation, 43> {
    static constexpr std::string_view summary = "表演動作";

    std::string cmd_list;
    RECORD(SAnimation, cmd_list)

    void SendData(const std::string& cmd_list) {
        this->cmd_list = cmd_list;
        Send();
    }
};

/// Asks for a ranking.
struct STop : ToGameServer<STop, 44> {
    static constexpr std::string_view summary = "排行榜";

    uint8_t cmd = 0;
    Values data;
    RECORD(STop, cmd, data)

    void SendData(int cmd, const Values& data = {}) {
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// The video that the server wanted played is over.
struct SPlayVideo : ToGameServer<SPlayVideo, 52> {
    static constexpr std::string_view summary = "播放完畢服務器指定的介紹影片";

    std::string title;
    RECORD(SPlayVideo, title)

    void SendData(const std::string& title) {
        this->title = title;
        Send();
    }
};

/// Binds an account of an outside service.
struct SBind : ToGameServer<SBind, 55> {
    static constexpr std::string_view summary = "綁定第三方";

    uint8_t bindType = 0;
    std::string bindUuid, bindToken;
    RECORD(SBind, bindType, bindUuid, bindToken)

    void SendData(int bindType, const std::string& bindUuid, const std::string& bindToken) {
        this->bindType = bindType;
        this->bindUuid = bindUuid;
        this->bindToken = bindToken;
        Send();
    }
};

/// Does something with the mail.
struct SMail : ToGameServer<SMail, 20> {
    static constexpr std::string_view summary = "信件指令";

    uint8_t cmd = 0;
    Values data;
    RECORD(SMail, cmd, data)

    void SendData(int cmd, const Values& data = {}) {
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// Does something with the guild or a group chat.
struct SGuild : ToGameServer<SGuild, 46> {
    static constexpr std::string_view summary = "公會指令 c to s";

    uint8_t cmd = 0;
    Values data;
    RECORD(SGuild, cmd, data)

    /// Tells the analytics what the player does with the guild.
    engine::Event<int> groupActionRequested;

    void SendData(int cmd, const Values& data = {});
};

}  // namespace DataPacket
