/*
 * Checks a quest row by the requests that its button sends, and the reward bar by the size of its
 * scroll bar.
 */
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "story/quests/widgets/reward_bar.h"
#include "story/quests/widgets/scroll_quest_item.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

using testing::ElementsAre;

using QuestWidgetsTest = PlayerStateTest;

TEST_F(QuestWidgetsTest, ARowClaimsItsOwnRewardOrThoseOfAllItsGroups) {
    Receive<DataPacket::CQuest>(1, {1, Rows({{"QD001", 1, 3}, {"QD002", 1, 1}})});
    const auto quest = Player().questData->GetQuestData("QD001");
    auto& row = MakeScreen<ScrollQuestItem>();
    row.SetData(*quest);
    Finger().Tap("clearBtn");
    Finger().Tap("clearBtn");
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SQuest(2, ["QD001"]))"));
    // Of two taps in a row just one is sent, so more than a second passes before the button is
    // tried again.
    const auto rest = [] { Step(1.1); };
    rest();

    int before = 0;
    row.SetData(*quest, {.groups = {1}, .before = [&] { ++before; }});
    Finger().Tap("clearBtn");
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SQuest(2, ["QD001","QD002"]))"));
    EXPECT_EQ(before, 1);
    rest();

    // The row isn't given new data here. The tap has to go by the state that the packet brought,
    // or it would call before a second time.
    Receive<DataPacket::CQuest>(1, {1, Rows({{"QD001", 2, 3}, {"QD002", 2, 1}})});
    Finger().Tap("clearBtn");  // shown as it was
    EXPECT_EQ(before, 1) << "there is nothing left to claim";
}

TEST_F(QuestWidgetsTest, TheBarIsFilledToBetweenItsMilestones) {
    auto& bar = MakeScreen<RewardBar>();
    const auto filled = [&](int count) {
        QuestData::QuestList quests;  // that need 1, 3 and 10
        for (const char* id : {"QD002", "QD001", "QW001"})
            quests.push_back(std::make_shared<QuestItem>(boost::json::array{id, 0, count}));
        bar.SetData(quests);
        return bar.Object().GetBelow<ScrollBar>(Among::All)->Size();
    };
    EXPECT_EQ(filled(0), 0);
    // This fits a third of the bar for each milestone: 1 lies at 1/3 and 3 at 2/3, so 2 lies at
    // 1/2. A plain share of 10 would give 0.2.
    EXPECT_FLOAT_EQ(filled(2), 0.5f);
    EXPECT_EQ(filled(10), 1);
    bar.SetData({});
    EXPECT_FALSE(bar.Object().IsActive());
}

}  // namespace
}  // namespace client
