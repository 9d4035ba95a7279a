#include "app/debug_log_file.h"

#include "engine/base/clock.h"
#include "engine/base/date_time.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(DebugLogFile)

DebugLogFile& DebugLogFile::Get() {
    if (!Instance()) SceneObject::Make("DebugLogFile").Add<DebugLogFile>();
    return *Instance();
}

void DebugLogFile::OnAwake() {
    if (Instance() != this) return;
    file.open(Device::SavedFiles() / logFile);
    Append("===== Log Start =====\n\n");
    listener = Log::AddListener([this](LogLevel level, const std::string& text) {
        constexpr const char* names[] = {"Log", "Warning", "Error"};
        const int64_t now = Clock::UnixMilliseconds() / 1000;
        Append(fmt::format("[{}]\n [{}]\n {}\n\n\n",
                           DateTime::AtUnix(now, Clock::ZoneOffset(now)).Format("yyyy-MM-dd HH:mm:ss"),
                           names[int(level)], text));
    });
}

void DebugLogFile::Destroyed() {
    if (listener) Log::RemoveListener(listener);
}

void DebugLogFile::Log(const std::string& text) {
    Append(text);
    engine::Log::Line(LogLevel::Info, "[DebugLog] " + text);
}

void DebugLogFile::Append(const std::string& text) {
    const std::lock_guard lock(writing);
    file << text << std::flush;  // a crash must not take the last lines along
}

}  // namespace client
