#pragma once

#include <atomic>
#include <deque>
#include <map>

#include "engine/asset/catalog_index.h"
#include "engine/asset/disk_catalog.h"

namespace engine {

/// The catalog that came with the program, and above it what its publisher has brought out since. Any web server can
/// hand that out:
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
        std::string program;              ///< its version: what another one has downloaded is compared anew
    };
    explicit UpdatedCatalog(Places at);

    Task<std::optional<std::string>> Read(std::string address) override;
    std::optional<std::string> ReadNow(const std::string& address) override;
    bool Has(const std::string& address) const override;

    /// Of the update that is on its way: what is read has all of its files.
    std::optional<int64_t> MissingBytes(const std::string& bundle) override;
    Task<bool> Download(std::string bundle, std::function<void(DownloadProgress)> progress) override;
    Task<> CleanCache() override;
    Task<> ClearCache() override;

    /// A server that cannot be reached, or is silent for 2 s, has none. Raises an error when it answers anything else.
    Task<std::vector<std::string>> FindUpdates() override;
    Task<bool> ApplyUpdates(std::vector<std::string> catalogs) override;

 private:
    /// What was brought out at one time and differs from what is installed.
    struct Edition {
        std::string name;  ///< of its index, and of the program for which it was compared
        std::shared_ptr<const CatalogIndex> files;
    };
    using EditionPtr = std::shared_ptr<const Edition>;
    /// Files on their way, several at a time.
    struct Round {
        std::deque<FileDownload> waiting;
        std::shared_ptr<std::atomic<int64_t>> arrived = std::make_shared<std::atomic<int64_t>>(0);
        DownloadResult result = DownloadResult::Done;
    };

    EditionPtr ReadEdition(const char* list) const;
    bool Save(const char* list, const Edition& edition) const;
    /// Of one bundle, or of all.
    std::deque<FileDownload> Missing(const Edition& edition, std::string_view bundle = {}) const;
    FileDownload DownloadOf(std::string_view hash, int64_t size) const;

    /// Null when it cannot be had; `newest` is the server's line.
    Task<std::shared_ptr<const CatalogIndex>> FetchIndex(std::string newest);
    Task<> Carry(std::shared_ptr<Round> round);
    Task<DownloadResult> Fetch(FileDownload file, std::shared_ptr<std::atomic<int64_t>> arrived);
    /// Reads the update from now on, if nothing of it is missing. False when the device does not take that.
    bool TakeOver();
    void RemoveUnnamed();

    const Places places;
    DiskCatalog installed, downloaded;
    EditionPtr current, next;                             ///< there may be no next one
    std::map<std::string, Task<DownloadResult>> fetched;  ///< by hash: one download serves all who ask meanwhile
};

}  // namespace engine
