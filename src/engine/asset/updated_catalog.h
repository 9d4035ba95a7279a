#pragma once

#include <map>

#include "engine/asset/catalog_index.h"
#include "engine/asset/disk_catalog.h"

namespace engine {

/// The catalog that came with the program, and above it what its publisher has brought out since. Any web server can hand
/// that out:
///
///     newest        one line, "HASH SIZE", for the newest index (CatalogIndex)
///     files/HASH    indexes and files, each under the SHA-256 of its content
///
/// On this device files have the same names. An update is read once all of it is here; until then, and after whatever
/// goes wrong, everything stays as it was.
class UpdatedCatalog final : public Catalog {
 public:
    struct Places {
        std::string server;               ///< the address above "newest"
        std::filesystem::path installed;  ///< the catalog that came with the program
        std::filesystem::path downloads;  ///< a folder of its own
        std::string program;              ///< its version; one that brings a newer catalog is read without old updates
    };
    explicit UpdatedCatalog(Places at);

    Task<std::optional<std::string>> Read(std::string address) override;
    std::optional<std::string> ReadNow(const std::string& address) override;
    bool Has(const std::string& address) const override;

    /// Of the update that is on its way, or else of what is read.
    std::optional<int64_t> MissingBytes(const std::string& bundle) override;
    Task<bool> Download(std::string bundle, std::function<void(DownloadProgress)> progress) override;
    Task<> CleanCache() override;
    Task<> ClearCache() override;

    /// A server that is silent for 2 s has none.
    Task<std::vector<std::string>> FindUpdates() override;
    Task<bool> ApplyUpdates(std::vector<std::string> catalogs) override;
};

}  // namespace engine
