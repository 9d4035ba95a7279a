/*
 * Saves preferences to a real file in a temporary folder and opens them again, also after a failed
 * write and with a damaged file. Preferences is shared by the whole program, so each test opens
 * its own file first and the fixture lets go of it at the end.
 */
#include "engine/device/preferences.h"

#include <gtest/gtest.h>

#include <fstream>

namespace engine {
namespace {

namespace fs = std::filesystem;

struct PreferencesTest : testing::Test {
    // The process id keeps test runs at the same time out of each other's folders.
    fs::path folder = fs::temp_directory_path() / ("preferences-" + std::to_string(getpid()));
    fs::path file = folder / "saved" / "preferences.json";

    ~PreferencesTest() override {
        // Leaves the file before its folder is deleted, so that later tests do not work on a path
        // that is gone.
        Preferences::Open({});
        fs::remove_all(folder);
    }
};

TEST_F(PreferencesTest, ComeBackAsTheyWereSaved) {
    Preferences::Open(file);
    Preferences::Set("", 10);
    Preferences::Set("ends in a blank ", 1);
    Preferences::Set("whole fraction", 1.f);
    Preferences::Set("fraction", 0.1f);
    // JSON has no NaN; this entry must not make Save fail or spoil the others.
    Preferences::Set("no number", NAN);
    Preferences::Set("empty", std::string());
    Preferences::Set("not UTF-8 \xff", std::string("\xfe"));
    ASSERT_TRUE(Preferences::Save());

    // Opening again makes the values below come from the disk.
    Preferences::Open(file);
    EXPECT_EQ(Preferences::Int(""), 10);
    EXPECT_EQ(Preferences::Int("ends in a blank "), 1);
    EXPECT_EQ(Preferences::Int("ends in a blank"), std::nullopt);
    EXPECT_EQ(Preferences::Float("whole fraction"), 1.f);
    EXPECT_EQ(Preferences::Float("fraction"), 0.1f);
    EXPECT_EQ(Preferences::Text("empty"), "");
    EXPECT_EQ(Preferences::Text("missing"), std::nullopt);
    EXPECT_EQ(Preferences::Text("not UTF-8 \xff"), "\xfe");
}

TEST_F(PreferencesTest, AFullDiskLeavesTheOldFile) {
    Preferences::Open(file);
    Preferences::Set("level", 1);
    ASSERT_TRUE(Preferences::Save());

    // Every write to /dev/full fails for lack of space. Save writes to the ".new" file first, so
    // the link makes it fail before the old file is touched.
    fs::create_symlink("/dev/full", file.string() + ".new");
    Preferences::Set("level", 2);
    EXPECT_FALSE(Preferences::Save());
    Preferences::Open(file);
    EXPECT_EQ(Preferences::Int("level"), 1);
}

TEST_F(PreferencesTest, ABrokenFileIsSetAside) {
    fs::create_directories(file.parent_path());
    // The stream is a temporary and closes at the end of the statement, so the text is on disk
    // before Open reads it.
    std::ofstream(file) << R"({"level": 1, "na)";
    Preferences::Open(file);
    EXPECT_FALSE(Preferences::Has("level"));
    EXPECT_TRUE(fs::exists(file.string() + ".broken"));
    Preferences::Set("level", 2);
    EXPECT_TRUE(Preferences::Save());
}

}  // namespace
}  // namespace engine
