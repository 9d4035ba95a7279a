/*
 * Checks what three festival pages show for the quest states and finds that the server tells.
 * Quests are sent first, then Open starts the activity and waits for its page, and Listed reads
 * the rows back from the screen as quest ids. Later packets arrive with the page open, so the
 * tests also cover how it refreshes. In a quest row the number after the id is the state: 0 is
 * still open, 1 can be claimed, 2 is claimed.
 */
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "story/quests/quest_data.h"
#include "story/quests/widgets/scroll_quest_item.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {
namespace {

using testing::ElementsAre;

/// With the game's own tables.
class FestivalsTest : public PlayerStateTest {
 protected:
    FestivalsTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {}

    /// `part` is one of what its page shows.
    void Open(const std::string& eventId, const char* part = "Tabs") {
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        Receive<DataPacket::CActivityCtl>(1, {eventId, 1, now - 9, now + 99, now + 99, boost::json::array{}});
        auto opening = UI().Show(UIType::ActivityListUI, eventId);
        // The screen can be done opening before its page is there, so this also waits for the
        // banner and for the part that the test is about to use.
        ASSERT_TRUE(StepUntil([&] { return opening.IsDone() && Scenes::Find("Banner") && Scenes::Find(part); }));
        Pass(1.2);
    }
    /// From the first to the last row, as "QR001".
    static std::vector<std::string> Listed() {
        // Tapping the tab makes the list visible, so Listed can be called again after a change.
        Finger().Tap(*Scenes::Find("Tabs")->Find("Mission"));
        Pass(0.6);
        std::vector<std::string> listed;
        // A row shows no id, so its title is compared with the names of the quests in groups 86 to
        // 88. The outer loop runs over the rows, which keeps the order on the screen.
        for (const auto* row : Scenes::Find("Quests")->GetAllBelow<ScrollQuestItem>())
            for (const auto* quest : Rows<quest_data>())
                if (quest->ui_group >= 86 && quest->ui_group <= 88 &&
                    row->Object().Find("questTitle")->Get<Label>()->Text() == QuestItem(quest->quest_id).Name())
                    listed.push_back(quest->quest_id);
        return listed;
    }
};

TEST_F(FestivalsTest, TheTravellersQuestsStandByWhatCanBeDone) {
    Receive<DataPacket::CQuest>(1, {87, Rows({{"QR003", 0, 3}, {"QR001", 2, 5}, {"QR002", 0, 3}})});
    Receive<DataPacket::CQuest>(1, {88, Rows({{"QQ001", 1, 5}, {"QQ002", 0, 9}})});
    Open("EVENT027");
    // Claimable QQ001 leads, then come the open ones, then claimed QR001. Within a state, group 87
    // stands before group 88, and QR002 before QR003 although they were sent the other way round.
    EXPECT_THAT(Listed(), ElementsAre("QQ001", "QR002", "QR003", "QQ002", "QR001"));
    // Command 3 changes single quests, so each row begins with its group. QQ001 is now claimed and
    // drops to the end, behind QR001 of the earlier group.
    Receive<DataPacket::CQuest>(3, Rows({{88, "QQ001", 2, 5}}));
    EXPECT_THAT(Listed(), ElementsAre("QR002", "QR003", "QQ002", "QR001", "QQ001"));
}

TEST_F(FestivalsTest, OfEachChainOfPairsTheNextQuestShows) {
    Receive<DataPacket::CQuest>(1, {86, Rows({{"QO001", 2, 1},
                                              {"QO002", 0, 1},
                                              {"QO003", 0, 1},
                                              {"QO004", 2, 5},
                                              {"QO005", 2, 15},
                                              {"QO006", 2, 30},
                                              {"QO007", 1, 1}})});
    Open("EVENT021");
    // QO001 is claimed, so QO002 takes its place while QO003 stays hidden. QO004 to QO006 are all
    // claimed, and the last of them remains. State does not sort here: claimed QO006 stands before
    // claimable QO007.
    EXPECT_THAT(Listed(), ElementsAre("QO002", "QO006", "QO007"));
}

TEST_F(FestivalsTest, ThePicnicTellsWhatWasFound) {
    const auto amounts = [] {
        std::vector<std::string> shown;
        for (const auto* icon : Scenes::Find("Things")->GetAllBelow<ItemIcon>())
            shown.push_back(icon->amountText->Text() + "/" + icon->amountSpentText->Text());
        return shown;
    };
    Open("EVENT020", "Things");
    EXPECT_THAT(amounts(), ElementsAre("1/10", "1/10", "1/5")) << "the server has not told";
    DataPacket::CPropMix found;
    found.propId = int16_t(CPropMixType::Event020);
    // Pairs of found and needed, one for each icon: 3 of 10, 4 of 10, 0 of 5. A found 0 must show
    // as 0 and not fall back to the 1 from before.
    found.data = {3, 10, 4, 10, 0, 5};
    Receive(found);
    EXPECT_THAT(amounts(), ElementsAre("3/10", "4/10", "0/5"));
}

}  // namespace
}  // namespace client
