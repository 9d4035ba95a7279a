#pragma once

#include <string>

/// The login server's requests in one call each, for trying them out.
namespace client::LSP {

/// "1.0.0"; any other form is refused, with a line in the log.
void MT_LVersion(const std::string& version);
void MT_LLogin(int loginStatus, int loginType, const std::string& loginUUID, const std::string& deviceUUID, int sn,
               const std::string& otp, const std::string& token);
void MT_LToken(const std::string& token, int serverId, const std::string& deviceUUID);
void MT_LRefreshToken(const std::string& oldToken);

}  // namespace client::LSP
