#pragma once

#include <string>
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
    double timeout = 0;  ///< seconds for the whole exchange; 0 waits as long as the connection lasts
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
