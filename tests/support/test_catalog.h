#pragma once

#include <fstream>
#include <map>

#include "engine/asset/assets.h"
#include "engine/task/combine.h"

namespace engine {

/// A catalog in a test's hands: it holds the given files, and each load ends at once, when the test says so, or badly.
///
///     auto& catalog = TestCatalog::Install();
///     catalog.files["UI/Gift.json"] = R"({"name": "Gift"})";
///     catalog.Hold("UI/Gift.json");      …      catalog.Finish("UI/Gift.json");
class TestCatalog final : public Catalog {
 public:
    static TestCatalog& Install() {
        auto catalog = std::make_unique<TestCatalog>();
        auto& installed = *catalog;
        Assets::Install(std::move(catalog));
        return installed;
    }

    std::map<std::string, std::string> files;
    std::map<std::string, int> failures;  ///< how many loads of an address still fail
    std::vector<std::string> reads;       ///< every address asked for
    int cacheCleans = 0;
    std::unique_ptr<Catalog> rest;  ///< has the files that are not in the test's hands; none by itself

    /// The game's own file.
    void TakeFromDisk(const std::string& address) {
        std::ifstream file("catalog/" + address, std::ios::binary);
        files[address].assign(std::istreambuf_iterator<char>(file), {});
    }

    void Hold(const std::string& address) { held[address]; }
    /// Ends the loads that wait for that address, in order, and those to come.
    void Finish(const std::string& address) {
        const auto gates = held.extract(address);
        if (gates.empty()) return;
        for (const auto& gate : gates.mapped()) gate->Open();
    }

    Task<std::optional<std::string>> Read(std::string address) override {
        reads.push_back(address);
        if (const auto gates = held.find(address); gates != held.end()) {
            const auto gate = std::make_shared<Gate>();
            gates->second.push_back(gate);
            co_await *gate;
        }
        co_return ReadNow(address);
    }
    std::optional<std::string> ReadNow(const std::string& address) override {
        if (const auto failing = failures.find(address); failing != failures.end() && failing->second-- > 0) return {};
        const auto file = files.find(PlaceOf(address));
        if (file != files.end()) return file->second;
        return rest ? rest->ReadNow(address) : std::nullopt;
    }
    bool Has(const std::string& address) const override {
        return files.contains(PlaceOf(address)) || (rest && rest->Has(address));
    }

    std::map<std::string, int64_t> missingBytes;
    /// Unknown where `failures` says so for "size of" the bundle.
    std::optional<int64_t> MissingBytes(const std::string& bundle) override {
        if (failures["size of " + bundle]-- > 0) return {};
        const auto missing = missingBytes.find(bundle);
        return missing == missingBytes.end() ? 0 : missing->second;
    }
    /// Fails where `failures` says so for the bundle's name.
    Task<bool> Download(std::string bundle, std::function<void(DownloadProgress)> progress) override {
        const int64_t total = missingBytes[bundle];
        for (const float fraction : {0.0f, 0.5f, 1.0f}) {
            if (progress) progress({fraction, static_cast<int64_t>(static_cast<float>(total) * fraction), total});
            co_await NextFrame();
            if (const auto failing = failures.find(bundle); failing != failures.end() && failing->second > 0) {
                --failing->second;
                co_return false;
            }
        }
        missingBytes.erase(bundle);
        co_return true;
    }
    Task<> CleanCache() override {
        ++cacheCleans;
        co_return;
    }
    Task<> ClearCache() override { co_return; }
    std::vector<std::string> updates;  ///< applying them fails where `failures` says so for "updates"
    Task<std::vector<std::string>> FindUpdates() override { co_return updates; }
    Task<bool> ApplyUpdates(std::vector<std::string>) override {
        if (failures["updates"]-- > 0) co_return false;
        updates.clear();
        co_return true;
    }

 private:
    std::map<std::string, std::vector<std::shared_ptr<Gate>>> held;
};

}  // namespace engine
