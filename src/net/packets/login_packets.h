#pragma once

#include "net/packets/packet.h"

/// The packets that the client exchanges with the login server, and the two that open a connection.
namespace DataPacket {

/// Opens the connection to the login server: the version tag goes out in its place.
struct LPCTalkVersion : PacketToServer<LPCTalkVersion, 0, client::LOGIN_SERVER_ID> {
    RECORD(LPCTalkVersion)

    void SendData() { Send(); }
};

/// Opens the connection to the game server: the version tag goes out in its place.
struct LPCTalkVersionGame : PacketToServer<LPCTalkVersionGame, 0, client::GAME_SERVER_ID> {
    RECORD(LPCTalkVersionGame)

    void SendData() { Send(); }
};

/// The client's version, in answer to the server's.
struct MT_LVersion : ToLoginServer<MT_LVersion, 0> {
    int16_t v1 = 0, v2 = 0, v3 = 0;
    RECORD(MT_LVersion, v1, v2, v3)

    void SendData(int v1, int v2, int v3) {
        this->v1 = v1;
        this->v2 = v2;
        this->v3 = v3;
        Send();
    }
};

/// Logs in as a guest or with an account of an outside service, whose user id, number, password and token it carries.
struct MT_LLogin : ToLoginServer<MT_LLogin, 1> {
    uint8_t loginStatus = 0, loginType = 0;
    std::string loginUuid, deviceUuid;
    int32_t sn = 0;
    std::string otp, token;
    RECORD(MT_LLogin, loginStatus, loginType, loginUuid, deviceUuid, sn, otp, token)

    void SendData(int loginStatus, int loginType, const std::string& loginUuid, const std::string& deviceUuid, int sn,
                  const std::string& otp, const std::string& token) {
        this->loginStatus = loginStatus;
        this->loginType = loginType;
        this->loginUuid = loginUuid;
        this->deviceUuid = deviceUuid;
        this->sn = sn;
        this->otp = otp;
        this->token = token;
        Send();
    }
};

/// Asks for a ticket to a game server.
struct MT_LToken : ToLoginServer<MT_LToken, 2> {
    std::string token;
    int16_t serverId = 0;
    std::string deviceUuid;
    RECORD(MT_LToken, token, serverId, deviceUuid)

    void SendData(const std::string& token, int serverId, const std::string& deviceUuid) {
        this->token = token;
        this->serverId = serverId;
        this->deviceUuid = deviceUuid;
        Send();
    }
};

/// Creates a character that looks like this.
struct MT_LNewChar : ToLoginServer<MT_LNewChar, 3> {
    std::string charId;
    uint8_t race = 0, gender = 0;
    std::string hatSlots, hairSlots, fdSlots, suitSlots, bdSlots, leftSlots, rightSlots, floatSlots, facial, ear;
    RECORD(MT_LNewChar, charId, race, gender, hatSlots, hairSlots, fdSlots, suitSlots, bdSlots, leftSlots, rightSlots,
           floatSlots, facial, ear)

    void SendData(const std::string& charId, int race, int gender, const std::string& hatSlots,
                  const std::string& hairSlots, const std::string& fdSlots, const std::string& suitSlots,
                  const std::string& bdSlots, const std::string& leftSlots, const std::string& rightSlots,
                  const std::string& floatSlots, const std::string& facial, const std::string& ear) {
        this->charId = charId;
        this->race = race;
        this->gender = gender;
        this->hatSlots = hatSlots;
        this->hairSlots = hairSlots;
        this->fdSlots = fdSlots;
        this->suitSlots = suitSlots;
        this->bdSlots = bdSlots;
        this->leftSlots = leftSlots;
        this->rightSlots = rightSlots;
        this->floatSlots = floatSlots;
        this->facial = facial;
        this->ear = ear;
        Send();
    }
};

/// Trades an old login token for a new one.
struct MT_LRefreshToken : ToLoginServer<MT_LRefreshToken, 4> {
    std::string token;
    RECORD(MT_LRefreshToken, token)

    void SendData(const std::string& token) {
        this->token = token;
        Send();
    }
};

/// The server's version, to compare with the client's.
struct MT_CVersion : FromLoginServer<MT_CVersion, 0> {
    int16_t v1 = 0, v2 = 0, v3 = 0;
    RECORD(MT_CVersion, v1, v2, v3)
};

/// How a login or the creation of a character went.
struct MT_CConnect : FromLoginServer<MT_CConnect, 1> {
    uint8_t errorCode = 0;
    RECORD(MT_CConnect, errorCode)
};

/// The login token.
struct MT_CToken : FromLoginServer<MT_CToken, 2> {
    std::string token;
    RECORD(MT_CToken, token)
};

/// The character of the account. `binds` lists the outside services that are bound to it, separated by commas.
struct MT_CChar : FromLoginServer<MT_CChar, 3> {
    uint8_t loginType = 0;
    std::string account, guid, nid, binds;
    uint8_t identity = 0;
    RECORD(MT_CChar, loginType, account, guid, nid, binds, identity)
};

/// The game server to connect to, and the ticket that `SLogin` shows there once.
struct MT_CTicket : FromLoginServer<MT_CTicket, 4> {
    int16_t serverId = 0;
    std::string serverName, wsUrl, ticket;
    RECORD(MT_CTicket, serverId, serverName, wsUrl, ticket)
};

}  // namespace DataPacket
