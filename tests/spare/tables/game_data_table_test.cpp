/*
 * Checks two containers for game data: a table read from JSON that is stored by columns, and a
 * dictionary with two keys.
 */
#include "spare/tables/game_data_table.h"

#include <gmock/gmock.h>

#include "spare/tables/multi_key_dictionary.h"

namespace client {
namespace {

using GameData::Table;

TEST(GameDataTable, TakesAsManyRowsAsTheLongestColumnHas) {
    // The row that is there already must be replaced; if it were kept, there would be four.
    Table::qq_data = {{"old", "", ""}};
    Table::Load(R"({"Type": "qq_data", "Fields": {
        "QQ_ID": {"Values": ["A", "B"]}, "TW": {"Values": ["甲", null, "丙"]}, "US": {"Values": []}}})");
    ASSERT_EQ(Table::qq_data.size(), 3u);
    EXPECT_EQ(Table::qq_data[1].QQ_ID, "B");
    EXPECT_EQ(Table::qq_data[2].QQ_ID, "");
    EXPECT_EQ(Table::qq_data[2].TW, "丙");

    // Empty text is no error and leaves the rows alone, unlike broken JSON, an unknown type or a
    // table without columns.
    Table::Load("");
    EXPECT_EQ(Table::qq_data.size(), 3u);
    for (const char* wrong : {"{", R"({"Type": "no_data", "Fields": {}})", R"({"Type": "qq_data", "Fields": {}})"})
        EXPECT_THROW(Table::Load(wrong), std::invalid_argument) << wrong;
}

TEST(MultiKeyDictionary, ReadingMakesTheInnerMapAndAskingDoesNot) {
    MultiKeyDictionary<int, std::string, int> values;
    EXPECT_FALSE(values.ContainsKey(1, "a"));
    EXPECT_TRUE(values.empty());
    // Reading with [] inserts an empty inner map, which is why the size is 1 afterwards.
    EXPECT_TRUE(values[1].empty());
    EXPECT_EQ(values.size(), 1u);
    values[1]["a"] = 5;
    EXPECT_TRUE(values.ContainsKey(1, "a"));
}

}  // namespace
}  // namespace client
