#pragma once

#include <map>
#include <string>

#include "app/settings/web_url.h"

namespace client {

/// What differs between the places where the game is run: addresses of servers and web pages. Read from
/// "Resources/ConfigSetting.json".
struct ConfigSetting {
    static const ConfigSetting& Get();

    /// The build for store reviews has a server of its own.
    const std::string& LoginServerUrl() const;

    std::string game = "ws://127.0.0.1:4021/login", review = "ws://127.0.0.1:4021/login";
    std::string loadPath;  ///< where the catalog's files come from; empty for none but the device's own
    std::map<WebUrlType, std::string> webUrls;
    RECORD(ConfigSetting, game, review, loadPath, webUrls)
};

}  // namespace client
