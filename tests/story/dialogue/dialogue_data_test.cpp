/*
 * Checks how table strings are taken apart: the numbered line ids and event options of a dialogue
 * row, and the comma-separated argument that names a character.
 */
#include "story/dialogue/dialogue_data.h"

#include "core/string_tool.h"
#include "data/tables/rows/dialogue_event_data.h"
#include "data/tables/table.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

class DialogueDataTest : public PlayerStateTest {};

TEST_F(DialogueDataTest, AStoryKeepsThePlacesOfItsLines) {
    dialogue_event_data event;
    event.event_id = "901";
    event.event_desc = "<QD001N>";
    Table<dialogue_event_data>().Alter(event);
    dialogue_data row;
    row.txt_id_0 = "DT1";
    // A 0 means no line, but its place stays: index 1 is empty, DT3 keeps index 2, and the count
    // of 3 covers DT1, DT3 and DT99.
    row.txt_id_1 = "0";
    row.txt_id_2 = "DT3";
    row.txt_id_98 = "DT99";
    // 404 yields no entry, and 901 keeps index 1, its place among the options.
    row.event_options = "[404,\"901\"]";
    const DialogueData::ScriptList story(row);
    EXPECT_EQ(story.count, 3);
    EXPECT_EQ(story.tex_id[1], "");
    EXPECT_EQ(story.tex_id[2], "DT3");
    EXPECT_EQ(story.tex_id[98], "DT99");
    ASSERT_EQ(story.eventDatas.size(), 1);
    EXPECT_EQ(story.eventDatas[0].index, 1);
    EXPECT_EQ(story.eventDatas[0].desc, Text("QD001N"));
}

TEST_F(DialogueDataTest, OnlyThreePartsNameACharacter) {
    using Argument = DialogueData::CharacterArgument;
    EXPECT_TRUE(Argument("CH0001,0,1").isDark);
    EXPECT_EQ(Argument("CH0001,0,0").characterId, "CH0001");
    for (const char* nobody : {"", "0", "CH0001,0", "0,0,1"}) EXPECT_EQ(Argument(nobody).characterId, "") << nobody;
}

}  // namespace
}  // namespace client
