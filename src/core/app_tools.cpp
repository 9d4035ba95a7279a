/*
 * Passes requests to the engine's device, window, log, screen and delay services, and keeps no
 * state of its own.
 */
#include "core/app_tools.h"

#include "engine/base/log.h"
#include "engine/base/utf16.h"
#include "engine/device/device.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/task/waits.h"

namespace client {

using namespace engine;

std::string Global::GameTools::GetLanguage() {
    return Device::Language();
}

std::string Global::GameTools::GetUUID() {
    return Device::Identifier();
}

bool Global::GameTools::IsNetwork() {
    // Any kind of connection counts; whether a server can be reached is not tested.
    return Device::NetworkState() != Device::Network::None;
}

void Global::GameTools::OpenURL(const std::string& url) {
    Device::OpenAddress(url);
}

void Global::GameTools::SetSystemTimeOut(bool on) {
    Device::LetScreenSleep(on);
}

void Global::GameTools::Quit() {
    Window::AskToClose();
}

void Global::GameTools::EnableDebugLog(bool on) {
    Log::SwitchOn(on);
}

void Global::GameTools::LogLong(std::string_view tag) {
    constexpr size_t piece = 4000;
    // Lengths and positions count UTF-16 units, not bytes, so a text of 9000 units gives three
    // lines that start at 0, 4000 and 8000. An empty text writes no line.
    for (size_t start = 0, length = Utf16Length(tag); start < length; start += piece)
        Log::Line(LogLevel::Info, Utf16Slice(tag, start, start + piece));
}

void Global::GameTools::SetFPSTargetFrameRate(int vSyncCount, int frameRate, int frameInterval) {
    Screen::SetFramePace({vSyncCount, frameRate, frameInterval});
}

Task<> Global::GameTools::WaitSec(float sec) {
    co_await Delay(sec);
}

}  // namespace client
