#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/net/file_download.h"
#include "engine/task/task.h"

namespace engine {

struct DownloadProgress {
    float fraction = 0;
    int64_t bytes = 0, total = 0;
};

/// Where assets come from. The program reads a folder; tests decide what arrives, and when.
class Catalog : public ProcessWide {
 public:
    virtual ~Catalog() = default;

    /// An asset's bytes, or nothing when there is none at that address.
    virtual Task<std::optional<std::string>> Read(std::string address) = 0;
    /// The same, holding up the program until they are there.
    virtual std::optional<std::string> ReadNow(const std::string& address) = 0;
    virtual bool Has(const std::string& address) const = 0;

    /// What a bundle still lacks on this device, answered at once; nothing when it cannot be told.
    virtual std::optional<int64_t> MissingBytes(const std::string& bundle) = 0;
    /// False when the download ended early.
    virtual Task<bool> Download(std::string bundle, std::function<void(DownloadProgress)> progress) = 0;
    /// Why the last update or download ended early; Done when nobody has to know.
    DownloadResult Trouble() const { return trouble; }
    /// Throws away what was downloaded and is of no use, before something that could not be read is tried again.
    virtual Task<> CleanCache() = 0;
    /// Throws away all that was downloaded.
    virtual Task<> ClearCache() = 0;

    /// The names of catalogs that changed on the server.
    virtual Task<std::vector<std::string>> FindUpdates() = 0;
    virtual Task<bool> ApplyUpdates(std::vector<std::string> catalogs) = 0;
    /// Gives each address another place to be loaded from.
    void RewritePaths(std::function<std::string(const std::string&)> rewriter) { rewrite = std::move(rewriter); }

 protected:
    std::string PlaceOf(const std::string& address) const { return rewrite ? rewrite(address) : address; }

    DownloadResult trouble = DownloadResult::NoConnection;

 private:
    std::function<std::string(const std::string&)> rewrite;
};

}  // namespace engine
