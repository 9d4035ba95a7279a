/*
 * Checks that one button claims the finished egg quests in a single request, and is there only
 * while something can be claimed.
 */
#include "data/tables/rows/quest_data.h"
#include "data/tables/table.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;

TEST_F(PlayerStateTest, OneButtonClaimsAllEggQuestsThatAreDone) {
    constexpr int eggSearch = 6;
    for (const char* id : {"QE001", "QE002", "QE003"})
        Table<quest_data>().Alter({.quest_id = id, .ui_group = eggSearch, .quest_require = 10});
    const auto isOffered = [] { return Scenes::Find("collectAllBtn") != nullptr; };

    // A row holds the id, the state and the progress. State 0 is still running, 1 is done and 2 is
    // claimed.
    Receive<DataPacket::CQuest>(1, {eggSearch, Rows({{"QE001", 0, 3}, {"QE002", 0, 9}, {"QE003", 1, 10}})});
    UI().Show(UIType::EggQuestUI).Forget();
    ASSERT_TRUE(Shows(UIType::EggQuestUI));
    EXPECT_TRUE(isOffered());
    Receive<DataPacket::CQuest>(3, Rows({{eggSearch, "QE002", 1, 10}}));
    Step();
    server.TakeRequests();
    Finger().Tap("collectAllBtn");
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SQuest(2, ["QE002","QE003"]))"));

    // QE001 is left at 3 of 10, so there is nothing more to claim.
    Receive<DataPacket::CQuest>(3, Rows({{eggSearch, "QE002", 2, 10}, {eggSearch, "QE003", 2, 10}}));
    EXPECT_FALSE(isOffered());
}

}  // namespace
}  // namespace client
