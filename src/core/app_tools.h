#pragma once

#include <string>
#include <string_view>

#include "engine/task/task.h"

/// What the device and the program as a whole can do.
namespace client::Global::GameTools {

/// As the player set it on the device, "zh-TW".
std::string GetLanguage();
/// The same on every start, different on every device.
std::string GetUUID();
bool IsNetwork();
void OpenURL(const std::string& url);
/// The system's own time until the screen sleeps, or never.
void SetSystemTimeOut(bool on);
/// Ends the program as if the player had closed it.
void Quit();

/// Writes a long text to the log in pieces that it can show.
void LogLong(std::string_view tag);
/// The whole log, for everyone who listens.
void EnableDebugLog(bool on);

/// Draws each `frameInterval`-th frame; with `vSyncCount` above 0 the display sets the pace.
void SetFPSTargetFrameRate(int vSyncCount, int frameRate, int frameInterval);
/// Seconds of play.
engine::Task<> WaitSec(float sec);

}  // namespace client::Global::GameTools
