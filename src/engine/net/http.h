#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace engine {

struct HttpRequest {
    std::string url;
    std::string method = "GET";
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
    double timeout = 0;   ///< seconds for the whole exchange; 0 waits as long as the connection lasts
    double patience = 0;  ///< seconds in which next to nothing comes after which it ends; 0 for any number
    /// Takes what a good answer brings, piece by piece and on the network's thread, in place of `HttpAnswer::body`.
    /// False ends the exchange.
    std::function<bool(int status, std::string_view bytes)> receive = {};
};

struct HttpAnswer {
    enum class Outcome {
        Success,
        NoConnection,  ///< no whole answer came
        ErrorStatus,   ///< the server answered with a status from 400
        Unusable,      ///< the address or what came from it is no HTTP, or cannot be unpacked
    };
    Outcome outcome = Outcome::Success;
    int status = 0;  ///< 0 when there was no answer
    std::string body;
    std::string error;  ///< in words, unless it went well
};

/// Asks a server and waits for its answer; never raises an error because of either. Cancelling ends the exchange.
Task<HttpAnswer> SendHttp(HttpRequest request, CancelToken token = {});

}  // namespace engine
