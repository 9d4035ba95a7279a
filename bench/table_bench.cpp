/*
 * Times the loading of all tables against the bare parsing of the same texts. Catalog writes
 * enlarged copies of the tables to a temporary folder at its first call, and both benchmarks work
 * on that folder. ParsingOnly reads the texts into memory beforehand, while Loading installs a
 * catalog on the folder and runs frames until the tables are read. The source path is relative, so
 * the program has to start where catalog/GameData can be found.
 */
#include <benchmark/benchmark.h>

#include <boost/json/monotonic_resource.hpp>
#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>
#include <filesystem>
#include <fstream>
#include <map>

#include "data/tables/game_data_manager.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/base/process_state.h"
#include "engine/scene/frame.h"

/// Loading all tables, against parsing their text without reading any row.
namespace {

using namespace client;

/// The game's own tables, each with its rows repeated under new keys up to some thousand.
const std::filesystem::path& Catalog() {
    // A static local, so the tables are written once per run, however often the benchmarks ask for
    // the folder.
    static const auto folder = [] {
        const auto made = std::filesystem::temp_directory_path() / "table_bench";
        std::filesystem::create_directories(made / "GameData");
        for (const auto& entry : std::filesystem::directory_iterator("catalog/GameData")) {
            std::ifstream file(entry.path(), std::ios::binary);
            const auto json = boost::json::parse(std::string(std::istreambuf_iterator<char>(file), {}));
            boost::json::array rows;
            const auto* known = json.if_array();
            // Whole copies are added until there are at least 2000 rows: 300 rows are taken seven
            // times, which makes 2100. A file that holds no array, or an empty one, becomes an
            // empty array.
            for (int copy = 0; known && !known->empty() && rows.size() < 2000; ++copy) {
                for (auto row : *known) {
                    // The first member counts as the key, whatever its name. The first copy keeps
                    // its keys; in copy 2 the key "a" becomes "a_2" and 7 becomes 200007. Number
                    // keys stay distinct as long as those of the source lie less than 100,000
                    // apart.
                    if (auto* object = row.if_object(); object && copy > 0 && !object->empty()) {
                        auto& key = object->begin()->value();
                        if (key.is_string()) key = std::string(key.get_string()) + "_" + std::to_string(copy);
                        if (key.is_int64()) key = key.get_int64() + copy * 100'000;
                    }
                    rows.push_back(std::move(row));
                }
            }
            std::ofstream(made / "GameData" / entry.path().filename(), std::ios::binary)
                << boost::json::serialize(rows);
        }
        return made;
    }();
    return folder;
}

void ParsingOnly(benchmark::State& state) {
    // Filled before the timed loop, so reading from disk is not part of this figure.
    std::vector<std::string> texts;
    for (const auto& entry : std::filesystem::directory_iterator(Catalog() / "GameData")) {
        std::ifstream file(entry.path(), std::ios::binary);
        texts.emplace_back(std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>());
    }
    for ([[maybe_unused]] auto _ : state) {
        for (const auto& text : texts) {
            boost::json::monotonic_resource memory;
            benchmark::DoNotOptimize(boost::json::parse(text, &memory));
        }
    }
}
BENCHMARK(ParsingOnly)->Name("all tables, parsed only")->Unit(benchmark::kMillisecond);

void Loading(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        // Dropping the state of the last round and installing the catalog stay outside the timing.
        // The tables are asked for only after the drop, so each round works with those of the new
        // state.
        state.PauseTiming();
        engine::ProcessStateBase::DropAll();
        engine::Assets::Install(std::make_unique<engine::DiskCatalog>(Catalog().string()));
        auto& tables = Tables();
        state.ResumeTiming();
        // The task advances with the frames, so the loop runs them without a pause until it is
        // done.
        const auto reading = tables.ReadData({});
        while (!reading.IsDone()) engine::Frame::Run(1 / 60.0);
    }
    engine::ProcessStateBase::DropAll();
}
BENCHMARK(Loading)->Name("all tables, loaded")->Unit(benchmark::kMillisecond)->Iterations(30);

}  // namespace
