/*
 * Updates the asset catalog at the start and decides whether the game can go on without the
 * update. CheckCatalogDownload makes one attempt, and CheckCatalogDownloadWithRetry repeats it
 * only on a device that has no catalog yet. With one, the player is told the reason and the result
 * still counts as success.
 */
#include "app/catalog_update.h"

#include "core/string_tool.h"
#include "engine/asset/assets.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

namespace {

/// Whoever has the texts has the rest, too: all of it came with the program, or by an update that is whole.
bool HasCatalog() {
    return Assets::GetCatalog().Has("Language/qq_data.json");
}

std::string InWords(DownloadResult trouble) {
    switch (trouble) {
        case DownloadResult::Refused:
            return InLanguage("伺服器沒有提供檔案", "the server does not have it");
        case DownloadResult::Damaged:
            return InLanguage("收到的檔案有誤", "what came is damaged");
        case DownloadResult::DeviceFull:
            return InLanguage("裝置的儲存空間不足", "this device is full");
        default:
            return InLanguage("連線失敗", "no connection");
    }
}

}  // namespace

// True also when there was nothing to update. Exceptions end here as false, so the retry loop
// needs no handling of its own.
Task<bool> AddressablesManager::CheckCatalogDownload() {
    Log::Info("[Catalog] 開始 Catalog 是否需要更新");
    try {
        const auto updates = co_await Assets::GetCatalog().FindUpdates();
        if (updates.empty()) co_return true;
        Log::Info("[Catalog] {} 個 Catalog 需要更新]", updates.size());
        const bool isUpdated = co_await Assets::GetCatalog().ApplyUpdates(updates);
        if (!isUpdated) Log::Error("[Catalog] 更新失敗]");
        co_return isUpdated;
    } catch (const std::exception& error) {
        Log::Error("[Catalog] 檢查或更新 Catalog 發生例外: {}", error.what());
        co_return false;
    }
}

// With 3 tries and 2000 ms, a device without a catalog waits two seconds after each failure, the
// third included, before the player is asked. With no tries he is asked at once. False comes back
// only after he has answered.
Task<bool> AddressablesManager::CheckCatalogDownloadWithRetry(int maxRetry, int delayMs) {
    for (int retry = 1; retry <= maxRetry; ++retry) {
        if (co_await CheckCatalogDownload()) co_return true;
        // Checked after the failed attempt, so an existing catalog ends the loop in the first
        // round.
        if (HasCatalog()) {
            co_await TellTrouble();
            co_return true;
        }
        Log::Warning("[Catalog] 下載失敗，{}秒後重試...（第{}次）", delayMs / 1000, retry);
        co_await Delay(delayMs / 1000.0);
    }
    co_await AskToTryAgain();
    co_return false;
}

Task<> AddressablesManager::TellTrouble() {
    const auto trouble = Assets::GetCatalog().Trouble();
    // Without a known reason there is nothing to tell, and no dialog opens.
    if (trouble == DownloadResult::Done) co_return;
    co_await AskOptions({.content = Format(InLanguage("更新未能完成：{0}。現在先以原有的內容進行遊戲。",
                                                      "The update is not complete: {0}. You play without it for now."),
                                           InWords(trouble)),
                         .optionTexts = {Text("410002")}});
}

bool AddressablesManager::SetAddressablesRemoteLoadPath(const std::string& oldPath, const std::string& newPath) {
    if (IsInvalid(newPath)) return false;
    // Only the beginning of an address is exchanged: with "a/" and "b/", "a/x" becomes "b/x" and
    // "c/a/x" stays. An empty old path matches every address, so the new one is put in front of
    // them all. The lambda holds copies of both paths and does not depend on the caller's strings.
    Assets::GetCatalog().RewritePaths([oldPath, newPath](const std::string& address) {
        return address.starts_with(oldPath) ? newPath + address.substr(oldPath.size()) : address;
    });
    return true;
}

}  // namespace client
