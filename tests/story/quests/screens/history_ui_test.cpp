/*
 * Checks when a film of the history screen is unlocked and in which order the chapter cards stand.
 */
#include "story/quests/screens/history_ui.h"

#include "data/tables/rows/unlock.h"
#include "data/tables/table.h"
#include "engine/ui/label.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;

class HistoryUITest : public PlayerStateTest {
 protected:
    void ReachStep(const std::string& plotId) {
        DataPacket::CStoryline step;
        step.plotId = plotId;
        step.type = 1;
        step.neededQty = 1;
        Receive(step);
    }
};

TEST_F(HistoryUITest, AFilmIsThereOnceTheMainStoryHasComeToIt) {
    const auto isUnlocked = [](const char* step) {
        return HistoryVideoItem::IsVideoUnlocked({.video_id = 1, .video_unlock = step});
    };
    EXPECT_FALSE(isUnlocked("PL1")) << "there is no story yet";
    ReachStep("PL0012");
    // Steps are compared by number, so PL12 equals PL0012 in spite of the zeros, and PL0005 is
    // already past. Refused below are a later step, a missing or foreign prefix, the number 0 and
    // an empty text.
    EXPECT_TRUE(isUnlocked("PL12"));
    EXPECT_TRUE(isUnlocked("PL0005"));
    for (const char* step : {"PL13", "0", "PL0", "XX5", ""}) EXPECT_FALSE(isUnlocked(step)) << step;
}

TEST_F(HistoryUITest, StepsStandInTheOrderOfTheStoryWithoutTheStoryItself) {
    // As text QG10 would come before QG2; by number it comes after. QGx has no number and goes
    // last, and the row of the main story gets no card.
    for (const auto& [system, step] : {std::pair("a", "QG10"), {"b", "QGx"}, {"c", "QG2"}, {"storyline_mian", "QG1"}}) {
        unlock row;
        row.unlock_sys_id = system;
        row.unlock_function_01 = step;
        Table<unlock>().Alter(row);
    }
    Player().unlockData->InitUnlockData();
    UI().Show(UIType::HistoryUI).Forget();
    ASSERT_TRUE(Shows(UIType::HistoryUI));
    std::vector<std::string> titles;
    for (const auto* card : Scenes::Find("Chapter")->Parent()->Children())
        if (card->IsSwitchedOn()) titles.push_back(card->FindDeep<Label>("Title")->Text());
    // Three cards are from the rows above, in places 0, 1 and 5; others fill the places between.
    ASSERT_EQ(titles.size(), 6u);
    EXPECT_THAT(titles[0], testing::HasSubstr("QG2"));
    EXPECT_THAT(titles[1], testing::HasSubstr("QG10"));
    EXPECT_THAT(titles[5], testing::HasSubstr("QGx"));
}

}  // namespace
}  // namespace client
