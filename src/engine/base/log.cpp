/*
 * Passes log lines to the registered listeners. The templates in the header ask Listened before
 * they format, which reads two atomics and takes no lock; Write then formats, and Line calls the
 * listeners under the mutex.
 */
#include "engine/base/log.h"

#include <atomic>
#include <map>
#include <mutex>

namespace engine {
namespace {

struct Listeners {
    std::recursive_mutex mutex;  // a listener may log itself
    std::map<int, Log::Listener> all;
    int lastNumber = 0;
};

Listeners& Everyone() {
    // Never deleted, so that logging still works while static objects are destroyed.
    static auto* listeners = new Listeners;
    return *listeners;
}

std::atomic<int> listenerCount = 0;
std::atomic<bool> isOn = true;

}  // namespace

bool Log::Listened() {
    return listenerCount.load(std::memory_order_relaxed) > 0 && isOn.load(std::memory_order_relaxed);
}

void Log::SwitchOn(bool on) {
    isOn = on;
}

int Log::AddListener(Listener listener) {
    std::lock_guard lock(Everyone().mutex);
    Everyone().all[++Everyone().lastNumber] = std::move(listener);
    ++listenerCount;
    return Everyone().lastNumber;
}

void Log::RemoveListener(int number) {
    std::lock_guard lock(Everyone().mutex);
    listenerCount -= static_cast<int>(Everyone().all.erase(number));
}

void Log::Line(LogLevel level, const std::string& text) {
    if (!isOn) return;
    std::lock_guard lock(Everyone().mutex);
    // A copy, since a listener may add or remove listeners and so change the map during the loop.
    // One removed meanwhile still gets this line.
    const auto listeners = Everyone().all;
    for (const auto& [number, listener] : listeners) listener(level, text);
}

void Log::Write(LogLevel level, fmt::string_view text, fmt::format_args values) {
    Line(level, fmt::vformat(text, values));
}

}  // namespace engine
