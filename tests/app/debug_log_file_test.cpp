/*
 * Checks the log file in a folder of its own: a new run replaces the older text, lines come in by
 * a direct call and through Log, and nothing more is written once the object behind the file is
 * destroyed.
 */
#include "app/debug_log_file.h"

#include <fstream>

#include "engine/base/log.h"
#include "engine/device/device.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

TEST_F(EngineTest, TheLogOfARunIsKeptInAFile) {
    const auto folder = std::filesystem::temp_directory_path() / "client-log-test";
    std::filesystem::create_directories(folder);
    // Text of an earlier run, so that StartsWith below proves that the file begins anew and is not
    // added to.
    std::ofstream(folder / "log.txt") << "an older run";
    Device::SetSavedFiles(folder);

    auto& file = DebugLogFile::Get();
    file.Log("by hand");
    Log::Warning("by itself");
    file.Object().DestroyNow();
    Log::Warning("too late");

    std::ifstream written(folder / "log.txt");
    const std::string text(std::istreambuf_iterator<char>(written), {});
    EXPECT_THAT(text, testing::StartsWith("===== Log Start =====\n\nby hand"));
    EXPECT_THAT(text, testing::HasSubstr("[Warning]\n by itself"));
    EXPECT_THAT(text, testing::Not(testing::HasSubstr("too late")));
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace client
