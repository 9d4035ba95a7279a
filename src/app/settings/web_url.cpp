/*
 * Builds the address of a web page from the configured ones and the player's account, character
 * and lesson. Both forms of GetEndpoint go through Endpoint, which falls back to the page of None
 * and then to a "page:" address.
 */
#include "app/settings/web_url.h"

#include "app/settings/config_setting.h"
#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "core/web_request.h"

namespace client::Config::WebUrl {
namespace {

std::string Endpoint(WebUrlType type, const std::string& video, int lesson) {
    const auto& pages = ConfigSetting::Get().webUrls;
    if (const auto page = pages.find(type); page != pages.end())
        return fmt::format("{}{}&account={}&guid={}&lesson={}", page->second, video,
                           EscapeUrl(PlayerSetting::Login::account), EscapeUrl(CommonServices::myGuid()), lesson);
    // The page of None is given as it stands, without account or lesson. Without it, Mail becomes
    // "page:Mail".
    const auto none = pages.find(WebUrlType::None);
    return none == pages.end() ? fmt::format("{}{}", ownPage, NameOf(type)) : none->second;
}

}  // namespace

std::string GetEndpoint(WebUrlType type, int lesson) {
    return Endpoint(type, "", lesson);
}

std::string GetEndpoint(WebUrlType type, const std::string& videoId, int lesson) {
    return Endpoint(type, "&gid=" + EscapeUrl(videoId), lesson);
}

}  // namespace client::Config::WebUrl
