#pragma once

#include <filesystem>

#include "engine/asset/catalog.h"

namespace engine {

/// A catalog that lies in a folder: an address is a path below it. Everything is there already, so bundles lack nothing
/// and there are no updates.
class DiskCatalog final : public Catalog {
 public:
    explicit DiskCatalog(std::filesystem::path of) : folder(std::move(of)) {}

    Task<std::optional<std::string>> Read(std::string address) override;
    std::optional<std::string> ReadNow(const std::string& address) override;
    bool Has(const std::string& address) const override;
    std::optional<int64_t> MissingBytes(const std::string&) override { return 0; }
    Task<bool> Download(std::string bundle, std::function<void(DownloadProgress)> progress) override;
    Task<> CleanCache() override { co_return; }
    Task<> ClearCache() override { co_return; }
    Task<std::vector<std::string>> FindUpdates() override { co_return {}; }
    Task<bool> ApplyUpdates(std::vector<std::string>) override { co_return true; }

 private:
    /// Nothing for an address that would lead out of the folder: servers and tables name some of them.
    std::optional<std::filesystem::path> FileOf(const std::string& address) const;

    std::filesystem::path folder;
};

}  // namespace engine
