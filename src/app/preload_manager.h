#pragma once

#include <string>
#include <vector>

#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// Downloads bundles of assets before they are needed, and shows that on the loading bar. Each answers whether all
/// came; what cannot be had does not stop the start.
struct PreloadManager {
    /// What the game needs, in order of download.
    static const std::vector<std::string> keys;

    static Task<bool> DownloadResource(std::string key);
    /// Tells the player how much it is and waits for the consent, when anything is missing.
    static Task<bool> CalculateKeysDownload(std::vector<std::string> keys, CancelToken token = {});
    /// Shows "初始化遊戲資料 : 1/3".
    static void UpdateLoadingBar(int value, int total, float part, const std::string& info);

    static std::string GetLoadSize(int64_t bytes);
    static std::string GetSpeedBytesToString(double bytesPerSecond);
};

}  // namespace client
