/*
 * Fetches asset bundles and draws the progress on the loading bar. CalculateKeysDownload first
 * sums what the catalog lacks, asks the player, then fetches key after key and passes the running
 * byte count to ShowProgress; DownloadResource fetches a single key without asking. Sizes come
 * from the catalog as optionals: no value means unknown, and that is kept apart from 0, which
 * means nothing is missing.
 */
#include "app/preload_manager.h"

#include "core/string_tool.h"
#include "engine/asset/assets.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "ui/framework/loading_ui.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

namespace {

constexpr double megabyte = 1 << 20;

void ShowProgress(const std::string& key, float part, std::string speed = {}) {
    LoadingUI::SetProgress(
        part, Format(InLanguage("載入資源包({0})資料 : {1}%", "Loading files ({0}): {1}%"), key, int(part * 100)),
        std::move(speed));
}

/// What is still missing of all of them; nothing when the catalog cannot tell.
std::optional<int64_t> MissingBytes(const std::vector<std::string>& keys) {
    // One unknown size makes the whole sum unknown, since a partial sum would promise too little.
    int64_t total = 0;
    for (const auto& key : keys) {
        const auto bytes = Assets::GetCatalog().MissingBytes(key);
        if (!bytes) return std::nullopt;
        total += *bytes;
    }
    return total;
}

}  // namespace

const std::vector<std::string> PreloadManager::keys{"Atlas",    "MainUI", "PreloadUI", "Fight",   "Beast",
                                                    "SceneVFX", "Scene",  "UI",        "ArtIcon", "Emoji"};

Task<bool> PreloadManager::DownloadResource(std::string key) {
    // An unknown size is not equal to 0, so the download is tried then, too.
    if (Assets::GetCatalog().MissingBytes(key) == 0) co_return true;
    Log::Warning("[Patcher] Download key [{}]", key);
    const bool isDone = co_await Assets::GetCatalog().Download(
        key, [key](DownloadProgress progress) { ShowProgress(key, progress.fraction); });
    if (!isDone) Log::Error("[Patcher] Download key [{}] failed", key);
    co_return isDone;
}

Task<bool> PreloadManager::CalculateKeysDownload(std::vector<std::string> wanted, CancelToken token) {
    auto total = MissingBytes(wanted);
    // Three queries at most: the one above, then one each for retry 1 and 2, with a pause before
    // them.
    for (int retry = 1; !total && retry < 3; ++retry) {
        Log::Error("Total size calc failed: try {}", retry);
        co_await Delay(2, token);
        total = MissingBytes(wanted);
    }
    if (!total) {
        co_await AskToTryAgain();
        token.ThrowIfCancelled();
        co_return co_await CalculateKeysDownload(wanted, token);
    }
    if (*total == 0) co_return true;
    // A rest of 1000 bytes would read 0.00 MB, so 0.01 is the least that is shown.
    co_await AskOptions({.content = Format(InLanguage("需要下載 {0:0.00} MB 資料", "{0:0.00} MB must be downloaded"),
                                           std::max(double(*total) / megabyte, 0.01)),
                         .optionTexts = {InLanguage("下載", "Download")}});
    token.ThrowIfCancelled();
    LoadingUI::SetStage(0, 1);  // this may take longer than all else

    // Bytes of the finished keys. With keys of 10 and 20 MB, half of the second gives (10 + 10) /
    // 30, shown as 66%.
    int64_t accumulated = 0;
    for (const auto& key : wanted) {
        const auto size = Assets::GetCatalog().MissingBytes(key);
        if (size == 0) continue;
        // The callback copies the count as it stands before this key and adds progress.bytes to
        // it. Held by reference, it could count this key twice once the sum below has grown.
        const bool isDone = co_await Assets::GetCatalog().Download(key, [=](DownloadProgress progress) {
            const int64_t bytes = accumulated + progress.bytes;
            const float part = *total > 0 ? float(double(bytes) / double(*total)) : 1;
            if (!token.IsCancelled())
                ShowProgress(key, part, "(" + GetLoadSize(bytes) + "/" + GetLoadSize(*total) + ")");
        });
        token.ThrowIfCancelled();
        if (!isDone) {
            Log::Error("[Patcher] Download key [{}] failed", key);
            co_return false;
        }
        accumulated += size.value_or(0);
    }
    co_return true;
}

void PreloadManager::UpdateLoadingBar(int value, int total, float part, const std::string& info) {
    LoadingUI::SetProgress(part, Format("{0} : {1}/{2}", info, value, total));
}

std::string PreloadManager::GetLoadSize(int64_t bytes) {
    return Format("{0:0.00}MB", double(bytes) / megabyte);
}

std::string PreloadManager::GetSpeedBytesToString(double bytesPerSecond) {
    // 512 bytes a second read 0.50KB/s, and 1572864 read 1.50MB/s.
    if (bytesPerSecond < megabyte) return Format("{0:0.00}KB/s", bytesPerSecond / 1024);
    if (bytesPerSecond < megabyte * 1024) return Format("{0:0.00}MB/s", bytesPerSecond / megabyte);
    return Format("{0:0.00}GB/s", bytesPerSecond / megabyte / 1024);
}

}  // namespace client
