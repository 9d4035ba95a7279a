/*
 * Checks the training records that are kept in a file for each player: which one gives way when
 * the list is full, and what happens to a file that cannot be read. Every test works in a
 * temporary folder that is removed afterwards. Kinds reads the file through a fresh manager, so
 * the checks cover what was saved and not what one manager remembers.
 */
#include "game/training/books/fable_training_data.h"

#include <fstream>

#include "engine/device/device.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"

namespace client {
namespace {

using namespace engine;
using testing::ElementsAre;
namespace fs = std::filesystem;

struct FableTrainingDataTest : EngineTest {
    FableTrainingDataTest() { Device::SetSavedFiles(folder); }
    ~FableTrainingDataTest() override { fs::remove_all(folder); }

    /// As the next run of the program reads them.
    static std::vector<std::string> Kinds(const std::string& player) {
        FableTrainingDataManager manager;
        std::vector<std::string> kinds;
        for (const auto& record : manager.GetRecords(player))
            kinds.push_back(record.beastId + (record.isPinned ? "!" : ""));
        return kinds;
    }

    // The process id keeps test runs that go on at the same time out of each other's folder.
    fs::path folder = fs::temp_directory_path() / ("fables-" + std::to_string(getpid()));
    fs::path file = folder / "FableTrainingData.json";
};

TEST_F(FableTrainingDataTest, TheOldestRecordThatIsNotPinnedMakesRoom) {
    FableTrainingDataManager manager;
    for (int i = 0; i < 10; ++i) manager.AddRecord("lin", "FT000011", std::string(1, char('a' + i)), i);
    manager.AddRecord("mei", "FT000011", "a", 1);
    for (const char* kind : {"a", "b"}) manager.SetPinned("lin", kind, true);
    // The ten records a to j fill the list. Since a and b are pinned, k pushes out c; the new
    // record for a then replaces the old one and moves to the end.
    EXPECT_TRUE(manager.AddRecord("lin", "FT000012_FT000021", "k", 11));
    EXPECT_TRUE(manager.AddRecord("lin", "FT000012", "a", 12)) << "its own record makes room, and stays pinned";
    EXPECT_THAT(Kinds("lin"), ElementsAre("b!", "d", "e", "f", "g", "h", "i", "j", "k", "a!"));
    EXPECT_THAT(Kinds("mei"), ElementsAre("a"));

    // Loops over a copy, because SetPinned changes the records that GetRecords refers to.
    for (const auto& record : std::vector(manager.GetRecords("lin"))) manager.SetPinned("lin", record.beastId, true);
    // With all ten pinned none can give way, so the new record is refused.
    EXPECT_FALSE(manager.AddRecord("lin", "FT000011", "z", 13));
    EXPECT_EQ(Kinds("lin").size(), 10u);
}

TEST_F(FableTrainingDataTest, ABrokenFileIsSetAside) {
    const LogRecorder log;
    fs::create_directories(folder);
    // The first text breaks off in the middle; the second is valid JSON, but has a number where
    // the list of users belongs. In the second round a .broken file already exists, and the new
    // one must still be moved.
    for (const char* broken : {R"({"users": [{"ui)", R"({"users": 3})"}) {
        std::ofstream(file) << broken;
        EXPECT_THAT(Kinds("lin"), ElementsAre());
        EXPECT_TRUE(fs::exists(file.string() + ".broken"));
        EXPECT_FALSE(fs::exists(file));
    }
    EXPECT_EQ(log.errors.size(), 2u);

    std::ofstream(file) << R"({"users": [{"uid": "lin"}]})";
    EXPECT_THAT(Kinds("lin"), ElementsAre());
    EXPECT_TRUE(fs::exists(file)) << "a player without records is none";
}

}  // namespace
}  // namespace client
