/*
 * Sends HTTP requests and hands the body of a successful answer to a callback. The functions named
 * after HTTP methods build an HttpRequest and start StartRequest without waiting for it, so the
 * callback is the only way back to the caller. Addresses go out as given; only form fields pass
 * through EscapeUrl.
 */
#include "core/web_request.h"

#include <fmt/format.h>

#include "engine/base/log.h"

namespace client {

void WebRequestUtility::Get(const std::string& url, CallBack callback) {
    StartRequest({.url = url}, std::move(callback)).Forget();
}
void WebRequestUtility::Post(const std::string& url, const std::string& json, CallBack callback) {
    StartRequest(GenerateJsonWebRequest(url, "POST", json), std::move(callback)).Forget();
}
void WebRequestUtility::Patch(const std::string& url, const std::string& json, CallBack callback) {
    StartRequest(GenerateJsonWebRequest(url, "PATCH", json), std::move(callback)).Forget();
}
void WebRequestUtility::Put(const std::string& url, const std::string& json, CallBack callback) {
    StartRequest(GenerateJsonWebRequest(url, "PUT", json), std::move(callback)).Forget();
}
void WebRequestUtility::Delete(const std::string& url, CallBack callback) {
    StartRequest({.url = url, .method = "DELETE"}, std::move(callback)).Forget();
}

void WebRequestUtility::PostForm(const std::string& url, const std::map<std::string, std::string>& payload,
                                 CallBack callback) {
    std::string body;
    // Escaping names and values keeps their own & and = apart from the separators: a = "1 2" and b
    // = "x&y" give a=1%202&b=x%26y. The map puts the fields in order of name.
    for (const auto& [name, value] : payload)
        body += (body.empty() ? "" : "&") + EscapeUrl(name) + "=" + EscapeUrl(value);
    StartRequest({.url = url,
                  .method = "POST",
                  .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                  .body = std::move(body)},
                 std::move(callback))
        .Forget();
}

HttpRequest WebRequestUtility::GenerateJsonWebRequest(const std::string& url, const std::string& method,
                                                      const std::string& json) {
    return {.url = url, .method = method, .headers = {{"Content-Type", "application/json"}}, .body = json};
}

// Takes both arguments by value, because the coroutine can outlive the caller's own objects.
Task<> WebRequestUtility::StartRequest(HttpRequest request, CallBack callback) {
    // Copied for the log, since the request is moved away before the answer comes.
    const std::string url = request.url;
    const auto answer = co_await SendHttp(std::move(request));
    if (answer.outcome != HttpAnswer::Outcome::Success)
        Log::Error("{}\nUri: {}", answer.error, url);
    else if (callback)
        callback(answer.body);
}

std::string EscapeUrl(std::string_view text) {
    std::string escaped;
    // Goes byte by byte, so a UTF-8 é becomes %C3%A9. The cast below keeps bytes above 7F from
    // turning negative where char is signed. Meant for single parts, as / and : are escaped too.
    for (const char c : text) {
        const bool isPlain = (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') ||
                             std::string_view("-_.~").find(c) != std::string_view::npos;
        escaped += isPlain ? std::string(1, c) : fmt::format("%{:02X}", static_cast<uint8_t>(c));
    }
    return escaped;
}

}  // namespace client
