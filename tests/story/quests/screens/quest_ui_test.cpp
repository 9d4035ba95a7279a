/*
 * Checks the quest screen's claim button and its countdown. The fixture puts in a clock that moves
 * when the test says so, and Open drops the requests made while opening, so that a test sees those
 * of its own taps.
 */
#include "core/time_tools.h"
#include "engine/ui/label.h"
#include "story/quests/widgets/scroll_quest_item.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

using testing::Contains;
using testing::ElementsAre;

class QuestUITest : public PlayerStateTest {
 protected:
    QuestUITest() { time.Install(); }

    void Open() {
        UI().Show(UIType::QuestUI).Forget();
        ASSERT_TRUE(Shows(UIType::QuestUI));
        Step();
        server.TakeRequests();
    }
    // Hides the function of the same name inside the tests, which is why they write standin::Rows
    // for packet data.
    static size_t Rows() {
        return size_t(std::ranges::count_if(Scenes::FindAll<ScrollQuestItem>(),
                                            [](const auto* row) { return row->Object().IsActive(); }));
    }

    SteppedTime time;
};

TEST_F(QuestUITest, OneButtonClaimsAllOfTheOpenTab) {
    Receive<DataPacket::CQuest>(1, {1, standin::Rows({{"QD001", 1, 3}, {"QD002", 0, 0}})});
    Receive<DataPacket::CQuest>(1, {2, standin::Rows({{"QF001", 1, 1}})});
    Open();
    EXPECT_EQ(Rows(), 2u);
    Finger().Tap("All");
    Finger().Tap("All");
    // QF001 is claimed as well, although the tab shows two rows for three quests; QD002 has state
    // 0 and is left out.
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SQuest(2, ["QD001","QF001"]))"));

    Finger().Tap("Feats");
    EXPECT_FALSE(Scenes::Find("Shelf")->Find("Footer")->IsActive()) << "the list has all the room";
    Receive<DataPacket::CQuest>(1, {12, standin::Rows({{"QC001", 1, 1}})});
    Step(1.1);
    EXPECT_EQ(Rows(), 1u) << "it shows what came meanwhile";
    Finger().Tap("All");
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SQuest(2, ["QC001"]))"));
}

TEST_F(QuestUITest, TellsWhenNewQuestsComeByTheServersClock) {
    constexpr int saturdayAtTen = 1700272800;  // in Taipei
    ServerClock::Last() = {.systemTimestamp = saturdayAtTen,
                           .systemTimestampRefreshTime = TimeHelper::GetUnixTimestamp()};
    Open();
    const auto& label = *Scenes::Find("TimeTitle")->Get<Label>();
    // Midnight is 14 hours away. The weekly tab shows the same time, since the week also ends with
    // Saturday.
    EXPECT_THAT(label.Text(), testing::HasSubstr("13:59:59"));
    Finger().Tap("Weekly");
    EXPECT_THAT(label.Text(), testing::HasSubstr("13:59:59"));
    time.Pass(13 * 3600 + 59 * 60 + 59);
    Step();
    EXPECT_THAT(label.Text(), testing::HasSubstr("--"));
    // This second brings Sunday. The new week has just under seven days left, hence the 6.
    time.Pass(1);
    Step();
    Step();
    EXPECT_THAT(label.Text(), testing::HasSubstr("6 ")) << "days, from Sunday on";
}

}  // namespace
}  // namespace client
