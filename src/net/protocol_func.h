#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/describe.h"

namespace client {

/// The two connections.
inline constexpr uint8_t LOGIN_SERVER_ID = 0, GAME_SERVER_ID = 1;

/// Numbers that the client and its servers agree on.
namespace ProtocolFunc {

/// Packets are numbered from these, each group by itself.
namespace PacketId {
inline constexpr int CLIENT_LOGIN_BASE = 0x1000, SERVER_LOGIN_BASE = 0x2000, CLIENT_BASE = 0x8000, SERVER_BASE = 0;
}

/// How a login went: the `errorCode` of `MT_CConnect`.
enum class ErrorCode {
    EOK = 0,
    EVERSION,
    ECHAREXIST,
    EBADID,
    EBADTOKEN,
    EEXPIREDTOKEN,
    EDENYTOKEN,
    EONLINE,
    EFULL,
    EFROZEN,
    EBANNEDIP,
    EBADBIND,
    EDUPCHAR,
    ELOGINPARAMETER,
    ELOGINOTP,
    ELOGINSN,
    EEXPIREDLOGINTOKEN,
    ENOCHAR = 96,
    EBUG,
    EHACK,
    ESYSTEM,
};
ENUM_NAMES(ErrorCode, EOK, EVERSION, ECHAREXIST, EBADID, EBADTOKEN, EEXPIREDTOKEN, EDENYTOKEN, EONLINE, EFULL, EFROZEN,
           EBANNEDIP, EBADBIND, EDUPCHAR, ELOGINPARAMETER, ELOGINOTP, ELOGINSN, EEXPIREDLOGINTOKEN, ENOCHAR, EBUG,
           EHACK, ESYSTEM)

/// How a message is shown: the `uiType` of `CMsgUI`. The last one never travels; the client uses it for messages of its
/// own.
enum class CMsgUIType {
    MSG_UI_GM = 0,
    MSG_UI_NPC,
    MSG_UI_POPUP,
    MSG_UI_ICON,
    MSG_UI_BASIC,
    MSG_UI_SURE,
    MSG_UI_TIP,
    MSG_UI_STR_INPUT,
    MSG_UI_INT_INPUT,
    MSG_UI_MARQUEE,
    MSG_UI_HINT,
    MSG_UI_DAILOG,
    MSG_UI_FLOAT,
    MSG_BG = 999,
};
ENUM_NAMES(CMsgUIType, MSG_UI_GM, MSG_UI_NPC, MSG_UI_POPUP, MSG_UI_ICON, MSG_UI_BASIC, MSG_UI_SURE, MSG_UI_TIP,
           MSG_UI_STR_INPUT, MSG_UI_INT_INPUT, MSG_UI_MARQUEE, MSG_UI_HINT, MSG_UI_DAILOG, MSG_UI_FLOAT, MSG_BG)

}  // namespace ProtocolFunc
}  // namespace client
