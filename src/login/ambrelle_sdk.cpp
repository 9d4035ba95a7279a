/*
 * Talks to the account service over HTTP, with requests authorized by a bearer token. A login
 * takes two steps: AuthJWT sends a token signed here with the secret key and gets an access token
 * back, and UserLogin then sends the account and password under that access token. All requests go
 * through Ask, which turns the HTTP outcome into a Response, so callers see either JSON text or an
 * error text.
 */
#include "login/ambrelle_sdk.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include "app/settings/config_setting.h"
#include "engine/base/clock.h"
#include "engine/base/record.h"
#include "engine/net/http.h"

namespace client {

using namespace engine;

namespace {

/// The service's answer to the first request.
struct Access {
    struct Data {
        std::string token;
        RECORD(Data, token)
    } data;
    RECORD(Access, data)
};

const auto& Service() {
    return ConfigSetting::Get().accounts;
}

std::string Base64Url(std::string_view bytes) {
    // Base64 makes 4 characters of every 3 bytes, rounded up. For the 32 bytes of a signature that
    // is 4 * 11 + 1 = 45, of which the encoder reports 44 without the closing zero.
    std::string text(4 * ((bytes.size() + 2) / 3) + 1, '\0');  // the encoder ends it with a zero
    text.resize(size_t(EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()),
                                       reinterpret_cast<const uint8_t*>(bytes.data()), int(bytes.size()))));
    std::ranges::replace(text, '+', '-');
    std::ranges::replace(text, '/', '_');
    // JSON Web Tokens carry no padding, so the text is cut at the first "="; 32 bytes end up as 43
    // characters. Where there is no padding, find gives npos and the whole text stays.
    return text.substr(0, text.find('='));
}

/// A JSON Web Token with these claims.
std::string Sign(const boost::json::object& claims) {
    const std::string token = Base64Url(R"({"typ":"JWT","alg":"HS256"})") + "." + Base64Url(serialize(claims));
    const std::string& key = Service().secretKey;
    char signature[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    HMAC(EVP_sha256(), key.data(), int(key.size()), reinterpret_cast<const uint8_t*>(token.data()), token.size(),
         reinterpret_cast<uint8_t*>(signature), &size);
    // The signature is raw bytes and may contain zeros, so it is passed with its size and not as a
    // C string.
    return token + "." + Base64Url({signature, size});
}

// Whole seconds, as the time claims of a JSON Web Token are counted, where the clock gives
// milliseconds.
int64_t Now() {
    return Clock::UnixMilliseconds() / 1000;
}

// Takes its arguments by value because the coroutine outlives the caller's temporaries. An empty
// body object is sent as no text at all, not as "{}", which the GET request relies on.
Task<AmbrelleSDK::Response> Ask(std::string method, std::string path, std::string bearer, boost::json::object body) {
    const auto answer =
        co_await SendHttp({.url = Service().apiUrl + path,
                           .method = method,
                           .headers = {{"Accept", "application/json"}, {"Authorization", "Bearer " + bearer}},
                           .body = body.empty() ? std::string() : serialize(body),
                           .timeout = 30});
    const bool isSuccess = answer.outcome == HttpAnswer::Outcome::Success;
    co_return {isSuccess, isSuccess ? answer.body : answer.error};
}

}  // namespace

Task<AmbrelleSDK::Response> AmbrelleSDK::AuthJWT() {
    return Ask("GET", "/api/auth", Sign({{"client", Service().clientId}, {"ts", Now()}, {"appid", Service().appId}}),
               {});
}

Task<AmbrelleSDK::Response> AmbrelleSDK::UserLogin(std::string account, std::string password) {
    // A failure here is handed on unchanged, so the caller can't tell which of the two requests
    // failed except by the text.
    const Response auth = co_await AuthJWT();
    if (!auth.isSuccess) co_return auth;
    Access access;
    const auto json = ParseJson(auth.text);
    // Text that isn't JSON, JSON of another shape and an empty token all end here, before the
    // password is sent.
    if (!json || !ReadValue(*json, access) || access.data.token.empty())
        co_return {false, "the account service gave no access token"};
    co_return co_await Ask("POST", "/api/user_login", access.data.token,
                           {{"appid", Service().appId}, {"account", account}, {"password", password}});
}

Task<AmbrelleSDK::Response> AmbrelleSDK::UserInfo(std::string token) {
    return Ask("POST", "/api/user_info", std::move(token), {{"appid", Service().appId}});
}

std::string AmbrelleSDK::GetToken() {
    return Sign({{"appid", Service().appId}, {"ts", Now()}});
}

}  // namespace client
