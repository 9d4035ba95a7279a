#pragma once

#include <string>

#include "engine/base/clock.h"
#include "engine/base/log.h"

/// Notes in the log what the program as a whole does. No outside service hears of it.
namespace client::SdkManager {

inline void SendEvent(const std::string& eventId) {
    engine::Log::Info("Send_event: eventId:{}", eventId);
}

/// With the seconds since the program began.
inline void SendAppEnd() {
    engine::Log::Info("send_app_end: duration:{}", int64_t(engine::Clock::RealTime()));
}

}  // namespace client::SdkManager
