#include "app/catalog_update.h"

#include "core/string_tool.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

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

Task<bool> AddressablesManager::CheckCatalogDownloadWithRetry(int maxRetry, int delayMs) {
    for (int retry = 1; retry <= maxRetry; ++retry) {
        if (co_await CheckCatalogDownload()) co_return true;
        Log::Warning("[Catalog] 下載失敗，{}秒後重試...（第{}次）", delayMs / 1000, retry);
        co_await Delay(delayMs / 1000.0);
    }
    co_await AskToTryAgain();
    co_return false;
}

bool AddressablesManager::SetAddressablesRemoteLoadPath(const std::string& oldPath, const std::string& newPath) {
    if (IsInvalid(newPath)) return false;
    Assets::GetCatalog().RewritePaths([oldPath, newPath](const std::string& address) {
        return address.starts_with(oldPath) ? newPath + address.substr(oldPath.size()) : address;
    });
    return true;
}

}  // namespace client
