/*
 * Hands requests for the login server to the server manager, one call for each. The version text
 * is taken apart and checked first; the other arguments go on as they were given. Nothing here
 * waits for a reply.
 */
#include "spare/tools/lsp.h"

#include "core/colorize.h"
#include "core/common_services.h"
#include "engine/base/split_reader.h"
#include "net/mud_server_mgr.h"

namespace client {

void LSP::MT_LVersion(const std::string& version) {
    const SplitReader parts(version, '.');
    const int v1 = parts.Number(0, -1), v2 = parts.Number(1, -1), v3 = parts.Number(2, -1);
    if (parts.Size() != 3 || std::min({v1, v2, v3}) < 0)
        return LogIn(Colorize::Red, "Version String: Incorrect Format, Must be 3 length");
    CommonServices::ServerManager().MT_LVersion.SendData(v1, v2, v3);
    LogIn(Colorize::Green, "成功驗證版本: {}.{}.{}", v1, v2, v3);
}

void LSP::MT_LLogin(int loginStatus, int loginType, const std::string& loginUUID, const std::string& deviceUUID, int sn,
                    const std::string& otp, const std::string& token) {
    // The line in the log tells only that the request was made, not how it ended.
    CommonServices::ServerManager().MT_LLogin.SendData(loginStatus, loginType, loginUUID, deviceUUID, sn, otp, token);
    LogIn(Colorize("#A675DD"), "請求登入...");
}

void LSP::MT_LToken(const std::string& token, int serverId, const std::string& deviceUUID) {
    CommonServices::ServerManager().MT_LToken.SendData(token, serverId, deviceUUID);
}

void LSP::MT_LRefreshToken(const std::string& oldToken) {
    CommonServices::ServerManager().MT_LRefreshToken.SendData(oldToken);
}

}  // namespace client
