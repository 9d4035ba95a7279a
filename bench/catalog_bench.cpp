/*
 * Prepares a device folder with a download list, ten thousand tiny files stored under their
 * hashes, and one installed file, then times the catalog against it. Start builds a new catalog in
 * each iteration and asks it about all twelve bundles, so its result includes reading the list.
 * Read builds the catalog once, ahead of the loop, and times the reads alone. Both get their
 * folder from the same fixture, which makes it before the clock runs and deletes it at the end.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <fstream>

#include "engine/asset/updated_catalog.h"
#include "engine/base/sha256.h"
#include "engine/device/device.h"

/// A start with an update of 10,000 files on the device, and what it costs to read one.
namespace {

using namespace engine;
namespace fs = std::filesystem;

class Updated {
 public:
    Updated() {
        fs::create_directories(places.downloads / "files");
        std::ofstream list(places.downloads / "current");
        list << "index 1.0.0\n";
        for (int i = 0; i < 10000; ++i) {
            // The content is the number itself, so no two files share a hash and none overwrites
            // another.
            const std::string content = std::to_string(i), hash = Sha256::Of(content);
            std::ofstream(places.downloads / "files" / hash) << content;
            // The remainder deals the files out to the bundles in turn: file 4321 has remainder 1
            // and belongs to LocalUI, with a size of 4 bytes.
            list << CatalogIndex::LineOf({bundles[i % bundles.size()], hash, AddressOf(i), std::ssize(content)});
        }
        fs::create_directories(places.installed);
        std::ofstream(places.installed / "installed") << "1234";
    }
    ~Updated() { fs::remove_all(folder); }

    static std::string AddressOf(int file) { return fmt::format("Icon/{:05}.png", file); }

    const std::vector<std::string> bundles{"LoginUI", "LocalUI",  "Atlas", "MainUI", "PreloadUI", "Fight",
                                           "Beast",   "SceneVFX", "Scene", "UI",     "ArtIcon",   "Emoji"};
    // Must stay declared above places, which is built from it: members are initialized in the
    // order of their declaration.
    const fs::path folder = Device::MakeTemporaryFolder();
    const UpdatedCatalog::Places places{"http://127.0.0.1", folder / "installed", folder / "downloads", "1.0.0"};
};

void Start(benchmark::State& state) {
    const Updated device;
    for ([[maybe_unused]] auto _ : state) {
        UpdatedCatalog catalog(device.places);
        for (const auto& bundle : device.bundles) benchmark::DoNotOptimize(catalog.MissingBytes(bundle));
    }
}
BENCHMARK(Start)->Name("start with 10,000 updated files")->Unit(benchmark::kMillisecond);

void Read(benchmark::State& state, const std::string& address) {
    const Updated device;
    UpdatedCatalog catalog(device.places);
    for ([[maybe_unused]] auto _ : state) benchmark::DoNotOptimize(catalog.ReadNow(address));
}
BENCHMARK_CAPTURE(Read, updated, Updated::AddressOf(4321))->Name("read an updated file");
BENCHMARK_CAPTURE(Read, installed, "installed")->Name("read an installed file");

}  // namespace
