/*
 * Checks which command lines ReadCommandLine accepts and which it refuses with BadOption.
 */
#include "app/command_line.h"

#include <gmock/gmock.h>

namespace client {
namespace {

CommandLine Read(std::vector<const char*> words) {
    return ReadCommandLine(words);
}

TEST(CommandLine, ReadsOptionsInAnyOrder) {
    const auto line = Read({"--picture", "a.png", "--screen", "GachaUI"});
    EXPECT_EQ(line.screen, "GachaUI");
    EXPECT_EQ(line.picture, "a.png");
    EXPECT_TRUE(Read({}).screen.empty());
}

TEST(CommandLine, RefusesWhatItCannotFollow) {
    // In order: an unknown option, a bare word, a missing value, an empty value, and --screen
    // together with --until.
    const std::vector<std::vector<const char*>> cases = {
        {"--scren", "GachaUI"}, {"GachaUI"}, {"--picture"}, {"--screen", ""}, {"--screen", "A", "--until", "hub"}};
    for (const auto& words : cases) EXPECT_THROW(Read(words), BadOption) << words[0];
}

}  // namespace
}  // namespace client
