#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/describe.h"

namespace client {

/// The addresses of the servers by purpose.
struct ServerIpData {
    enum class ServerType { Dev, QA, Release };

    struct ServerIpType {
        ServerType serverType = ServerType::Dev;
        std::string URL = "ws://192.168.0.1";

        RECORD(ServerIpType, serverType, URL)
    };

    std::vector<ServerIpType> serverIpList;

    /// Empty when there is none of that type.
    std::string GetURL(ServerType type) const {
        const auto found = std::ranges::find(serverIpList, type, &ServerIpType::serverType);
        return found == serverIpList.end() ? "" : found->URL;
    }

    RECORD(ServerIpData, serverIpList)
};
ENUM_NAMES(ServerIpData::ServerType, Dev, QA, Release)

}  // namespace client
