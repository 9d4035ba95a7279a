#pragma once

#include "engine/task/task.h"

namespace client {

using namespace engine;

/// Brings the list of all assets up to date before anything of it is loaded.
struct AddressablesManager : ProcessWide {
    /// False when the server could not be asked, or the update failed.
    static Task<bool> CheckCatalogDownload();
    /// A device that has a catalog goes on with it when this fails, and the player hears why. Without one new tries
    /// follow, and after the last of them he is asked to try again; that begins anew by itself.
    static Task<bool> CheckCatalogDownloadWithRetry(int maxRetry, int delayMs);
    /// Why an update is not complete. He plays without it.
    static Task<> TellTrouble();
    /// Loads what lies below the catalog's path from another place. False for no path.
    static bool SetAddressablesRemoteLoadPath(const std::string& oldPath, const std::string& newPath);
};

}  // namespace client
