#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "data/state/data_observer.h"
#include "engine/base/clock.h"
#include "engine/base/date_time.h"

namespace client {

using namespace engine;

/// The server that the player has chosen.
struct ServerData {
    int serverType = 0;
    int64_t accountId = 0;
    std::string token, serverName = "LoginServer";
    std::string loginServerIP;
    int loginServerPort = 80;
    std::string gameServerIP;
    int gameServerPort = 80;
    std::string playerUUID;
    float lastConnectTime = 0, timeOut = 0.3f;
    int64_t gsGameId = 0;
    std::string gsName;
    int gsHeadIcon = 0;
    std::function<void()> connectedCallback;
};

/// A time that a server told. It goes on by the device's steady clock, also while the game rests.
struct ServerTimeData {
    DateTime baseTime;
    double lastRecvTime = Clock::RealTime();

    DateTime CurrentServerTime() const {
        return {baseTime.milliseconds + static_cast<int64_t>((Clock::RealTime() - lastRecvTime) * 1000)};
    }
};

/// What is known of the server itself.
struct ServerRecords {
    DataObserver<ServerData> serverData;
    DataObserver<double> ServerTimeOffset;  ///< in seconds
    DataObserver<DateTime> ServerTime;
    DataObserver<client::ServerTimeData> ServerTimeData{{}, false};
};

}  // namespace client
