#pragma once

#include <glm/vec2.hpp>
#include <map>
#include <string>

#include "app/advertisement_data.h"
#include "app/settings/web_url.h"
#include "net/mud_cryptogram_tool.h"

namespace client {

/// What differs between the places where the game is run: addresses of servers and web pages. Read from
/// "Resources/ConfigSetting.json".
struct ConfigSetting {
    static const ConfigSetting& Get();
    /// For a start with other servers than the file names.
    static void Set(const ConfigSetting& other);

    /// The build for store reviews has a server of its own.
    const std::string& LoginServerUrl() const;

    std::string game = "ws://127.0.0.1:4021/login", review = "ws://127.0.0.1:4021/login";
    std::string loadPath;  ///< where the catalog's files come from; empty for none but the device's own
    std::map<WebUrlType, std::string> webUrls;
    std::map<AdvertisementRewardEnum, std::string> adUnits;  ///< what the service of films knows each kind by
    std::string testAdUnit;                                  ///< for all kinds, in the build for store reviews
    std::string googleClientId;                              ///< of the game's server, for players with such an account
    std::string storePage;                                   ///< where players get a newer version
    std::string maintenancePage;                             ///< what is being done while the servers are closed

    enum class ServerType { Game = 0, Local = 1, Log = 99 };
    /// "address:port", as the older message layer takes it.
    const std::string& GetHost(ServerType type) const;
    std::map<ServerType, std::string> hosts{{ServerType::Local, "127.0.0.1:4021"}};
    std::string uuid = "gm001";  ///< of the player there

    std::vector<glm::ivec2> resolutions{
        {1280, 720}, {1920, 1080}, {2560, 1440}};  ///< what players at a desk choose among, never empty

    std::string version = "1.0.0";
    CipherMasks cipherMasks;  ///< the servers have the same

    /// The publisher's game accounts.
    struct AccountService {
        std::string apiUrl, clientId, appId, secretKey;
        std::string loginPage, pageAppId;  ///< the publisher's own page; without one players sign in by the fields
        RECORD(AccountService, apiUrl, clientId, appId, secretKey, loginPage, pageAppId)
    } accounts;
    RECORD(ConfigSetting, game, review, loadPath, webUrls, adUnits, testAdUnit, googleClientId, storePage,
           maintenancePage, hosts, uuid, resolutions, version, cipherMasks, accounts)
};
ENUM_NAMES(ConfigSetting::ServerType, Game, Local, Log)

}  // namespace client
