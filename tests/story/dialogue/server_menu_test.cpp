/*
 * Checks that ServerMenu reads a flat list of strings in order: the number of options, a command
 * and a label for each, the text, and perhaps the id of a speaker.
 */
#include "story/dialogue/server_menu.h"

#include "core/string_tool.h"
#include "data/tables/rows/dialogue_square.h"
#include "data/tables/table.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

class ServerMenuTest : public PlayerStateTest {};

TEST_F(ServerMenuTest, ReadsOptionsTextAndSpeaker) {
    // Angle brackets mark a label to look up, and 0 an empty one. With no speaker id, the text is
    // looked up as well.
    const ServerMenu brief({"2", "a", "<410002>", "b", "0", "410004"});
    ASSERT_EQ(brief.options.size(), 2u);
    EXPECT_EQ(brief.options[0].command, "a");
    EXPECT_EQ(brief.options[0].label, Text("410002"));
    EXPECT_EQ(brief.options[1].label, "");
    EXPECT_EQ(brief.text, Text("410004"));
    EXPECT_EQ(brief.speakerName, Text("NC00000_name"));

    dialogue_square speaker;
    speaker.txt_id = "DS1";
    speaker.speaker_name = "NC00005";
    Table<dialogue_square>().Alter(speaker);
    const ServerMenu full({"1", "a", "Go", "410004", "DS1"});
    EXPECT_EQ(full.text, "410004") << "as it stands";
    EXPECT_EQ(full.speakerId, "DS1");
    EXPECT_EQ(full.speakerName, Text("NC00005"));
}

TEST_F(ServerMenuTest, RefusesWhatLacksLines) {
    // No strings, no number, too few strings, and a negative number. Two options need 1 + 2 * 2 +
    // 1 = 6 strings, and the third list has 4.
    for (const std::vector<std::string>& lines :
         {std::vector<std::string>{}, {"many", "a", "b", "c"}, {"2", "a", "Go", "b"}, {"-1", "a", "Go", "b"}})
        EXPECT_THROW(ServerMenu{lines}, std::invalid_argument);
}

}  // namespace
}  // namespace client
