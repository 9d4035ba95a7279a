#pragma once

#include <string>

#include "engine/task/task.h"

namespace client {

/// The web service of the publisher's game accounts. Its address, ids and key are settings.
struct AmbrelleSDK {
    /// What came back: the service's answer as JSON text, or why there is none.
    struct Response {
        bool isSuccess = false;
        std::string text;
    };

    static engine::Task<Response> UserLogin(std::string account, std::string password);
    static engine::Task<Response> UserInfo(std::string token);
    /// Signed anew at each call; the publisher's login page asks for it.
    static std::string GetToken();

 private:
    static engine::Task<Response> AuthJWT();
};

}  // namespace client
