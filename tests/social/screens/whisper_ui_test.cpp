/*
 * Moves through the group chat screen and founds a group, with late answers and other screens
 * getting in the way. The fixture waits for the hub, opens the screen above it and gives it a
 * second to load, so tests start on the player's own group. Page changes are read from the title
 * and from which parts are active, and payments from the coins and the number of requests.
 */
#include "social/screens/whisper_ui.h"

#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "social/guild_data.h"
#include "tests/support/standin_test.h"

namespace client {
namespace {

/// In the group "Tides", with money for another one.
class WhisperUITest : public StandinTest {
 protected:
    WhisperUITest() : StandinTest(UIType::WhisperUI) {
        game.Welcome(account);
        // Covers two groups at 20000 each, so a second payment would show in the balance.
        account.Add("IT00002", 50000);
        EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::MainUI2D); }));
        UI().ShowNext(UIType::WhisperUI).Forget();
        EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::WhisperUI); }));
        Play(1);
    }
    static SceneObject& Find(const char* name) { return *UI().GetUI(UIType::WhisperUI)->Object().FindDeep(name); }
    // Searches beside the Leave button, so that a Title in another part of the screen is not taken
    // for that of the group.
    static std::string Title() { return Find("Leave").Parent()->FindDeep("Title")->Get<Label>()->Text(); }
};

TEST_F(WhisperUITest, BackLeadsFromAnotherGroupToAllAndThenToHisOwn) {
    EXPECT_EQ(Title(), "Tides");
    Finger().Tap("CheckWhisperUI");
    Play(1);
    EXPECT_TRUE(Find("Rooms").IsActive());
    Press("guild-6");
    Play(1);
    EXPECT_EQ(Title(), "Moss");
    EXPECT_FALSE(Find("Leave").IsSwitchedOn()) << "he is not in it";
    // The way back is Moss, all rooms, Tides, and only then out of the screen. Nothing is played
    // between the steps, so each page has to change at once.
    UI().Back();
    EXPECT_TRUE(Find("Rooms").IsActive());
    UI().Back();
    EXPECT_EQ(Title(), "Tides");
    UI().Back();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::WhisperUI));
}

TEST_F(WhisperUITest, AGroupIsPaidOnceHoweverLateTheAnswerIs) {
    const int coins = account.Has("IT00002");
    Finger().Tap("CheckWhisperUI");
    Play(0.1);
    Finger().Tap("ShowWhisperCreateUI");
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::WhisperCreateUI); }, 2000));
    // Set only after the screen is open, so that the founding is late and not the loading. The
    // three rounds below play 0.7 each, 2.1 together, and end before an answer that takes 3.
    lateness = 3;
    auto& create = *UI().GetUI(UIType::WhisperCreateUI)->Object().FindDeep("Create");
    for (int i = 0; i < 3; ++i) {
        Finger().Tap(create);
        Play(0.5);
        // From the second round on there may be no question, because the screen is still waiting
        // for its answer.
        if (auto* question = UI().GetUI(UIType::ConfirmMessage))
            if (auto* confirm = question->Object().FindDeep("Confirm")) Finger().Tap(*confirm);
        Play(0.2);
    }
    ASSERT_TRUE(PlayUntil([] { return !UI().CheckIsShowing(UIType::WhisperCreateUI); }));
    EXPECT_EQ(account.Has("IT00002"), coins - 20000);
    EXPECT_EQ(requests[DataPacket::SGuild().Id()], 1);
}

TEST_F(WhisperUITest, ALateAnswerEndsOnlyTheScreenThatAsked) {
    UI().ShowNext(UIType::WhisperCreateUI).Forget();
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::WhisperCreateUI); }, 2000));
    lateness = 3;
    Press("Create");
    Press("Confirm");
    // The chat opens while the founding is unanswered. The answer after 3 falls within the wait of
    // 5 and has to remove the create screen from below without closing the chat.
    UI().ShowNext(UIType::ChatUI).Forget();
    Wait(5);
    EXPECT_TRUE(UI().CheckIsShowing(UIType::ChatUI));
    EXPECT_FALSE(UI().GetUI(UIType::WhisperCreateUI));
}

TEST_F(WhisperUITest, AnEmptyListOfGroupsIsAnAnswer) {
    const int before = requests[DataPacket::SClick().Id()];
    Player().guildData->SetGuildList({});
    Play(0.1);
    // An empty list must not be taken for one that was never fetched, or the screen would ask the
    // server for it again.
    EXPECT_EQ(requests[DataPacket::SClick().Id()], before);
}

TEST_F(WhisperUITest, MembersComeAlsoWhileAnotherScreenCoversThem) {
    lateness = 1;
    UI().GetComponent<WhisperUI>(UIType::WhisperUI)->SwitchPage("guild-6");
    Play(0.1);
    // Only 0.1 has passed since the page was switched, so the members, who take 1, arrive while
    // the chat covers this screen.
    UI().ShowNext(UIType::ChatUI, 1).Forget();
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ChatUI); }));
    Wait(2);
    UI().Back();
    Play(0.1);
    // A number of 0 would mean that the answer was lost while the screen was covered.
    EXPECT_NE(Find("Leave").Parent()->FindDeep("Number")->Get<Label>()->Text(), "0");
}

}  // namespace
}  // namespace client
