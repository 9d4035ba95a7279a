#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/net/http.h"

namespace client {

using namespace engine;

/// One request to a web server. The callback gets the answer; a failure is only logged.
struct WebRequestUtility {
    using CallBack = std::function<void(const std::string& body)>;

    static void Get(const std::string& url, CallBack callback);
    static void Post(const std::string& url, const std::string& json, CallBack callback);
    static void PostForm(const std::string& url, const std::map<std::string, std::string>& payload, CallBack callback);
    static void Patch(const std::string& url, const std::string& json, CallBack callback);
    static void Put(const std::string& url, const std::string& json, CallBack callback);
    static void Delete(const std::string& url, CallBack callback);

    static HttpRequest GenerateJsonWebRequest(const std::string& url, const std::string& method,
                                              const std::string& json);
    static Task<> StartRequest(HttpRequest request, CallBack callback);
};

/// A text as it may stand in a web address or a form.
std::string EscapeUrl(std::string_view text);

}  // namespace client
