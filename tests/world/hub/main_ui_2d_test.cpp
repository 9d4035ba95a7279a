/*
 * Plays the flat hub as a player would and checks how it answers with pages, menus, locks, unlock
 * presentations, story cards and offers. Input comes from the finger, from packets handed to
 * Receive or from calls on the hub; Step, StepUntil and Pass then let time go by. Results are read
 * from what is active in the scene and from server.TakeRequests. That call empties the record, so
 * several tests drop its result once before the action they want to observe.
 */
#include "world/hub/main_ui_2d.h"

#include "app/config.h"
#include "data/state/unlock_data.h"
#include "engine/device/screen.h"
#include "engine/ui/scroll_area.h"
#include "net/protocol_func.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/hub/lobby_main.h"
#include "world/hub/second_group_fold.h"

namespace client {
namespace {

using testing::Contains;
using testing::Not;

/// The hub of a player who has just come home.
struct MainUI2DTest : PlayerStateTest {
    MainUI2DTest() {
        CommonServices::curSceneName() = Config::SceneName::Main;
        UI().Show(UIType::MainUI2D).Forget();
        EXPECT_TRUE(Shows(UIType::MainUI2D));
        hub = UI().GetComponent<MainUI2D>(UIType::MainUI2D);
        Step();
    }

    // Waits for a running page change to end, so that a swipe is judged by the page where it
    // settles.
    bool IsAt(const char* page) {
        EXPECT_TRUE(StepUntil([] { return !UI().IsSceneTransitionRunning(); }));
        return hub->Object().FindDeep(page)->IsActive();
    }
    /// Over the bare land.
    void Swipe(float way) {
        const glm::vec2 start(Screen::Width() / 2, 60);
        finger.Down(start);
        finger.Up(start + glm::vec2(way, 0));
    }

    Ref<MainUI2D> hub;
    Finger finger;
};

TEST_F(MainUI2DTest, SwipesLeadFromPageToPageButNotIntoHouses) {
    // A swipe has to cover 15% of the screen's width. At 1280 that is 192, so the first one, 191
    // to the left, stays on the Square and the next, with 192, turns the page.
    const float least = 0.15f * float(Screen::Width());
    Swipe(1 - least);
    EXPECT_TRUE(IsAt("Square"));
    Swipe(-least);
    EXPECT_TRUE(IsAt("Gates"));
    Swipe(-least);
    EXPECT_TRUE(IsAt("Gates")) << "the land ends there";

    const auto house = Finger::PlaceOf(*hub->Object().FindDeep("adventureMapBtn"));
    server.TakeRequests();
    finger.Down(house);
    // Holding still for 0.4 seconds keeps the long movement from being a swipe; without the pause,
    // the same movement below turns the page. Neither release may count as a visit to the house.
    Step(0.4);
    finger.Up(house + glm::vec2(300, 0));
    EXPECT_TRUE(IsAt("Gates")) << "he thought better of it";
    finger.Down(house);
    finger.Up(house + glm::vec2(300, 0));
    EXPECT_TRUE(IsAt("Square"));
    EXPECT_THAT(server.TakeRequests(), Not(Contains("SLook(NC99010)")));
}

TEST_F(MainUI2DTest, AHouseOffersWhatTheServerSaysAndNothingElseIsInTheWay) {
    auto& thumb = *hub->Object().FindDeep("Thumb");
    auto& menu = *hub->Object().FindDeep("EntryMenu");
    auto& popup = *hub->Object().FindDeep("MenuPopup");
    const std::vector<std::string> lines{"1", "spar", "Spar", "NC99010"};
    // The menu turns to the page with the house of NC99010 and puts the Thumb group away while it
    // is open. The second of the lines, "spar", comes back in the reply.
    hub->ShowFloatMenu(lines, "NC99010");
    EXPECT_TRUE(IsAt("Gates")) << "where the house is";
    EXPECT_FALSE(thumb.IsActive());
    finger.Tap("Option");
    EXPECT_TRUE(StepUntil([&] { return std::ranges::count(server.TakeRequests(), "SInput(reply spar)") == 1; }));
    EXPECT_FALSE(menu.IsActive());
    EXPECT_TRUE(thumb.IsActive());
    EXPECT_FALSE(popup.IsActive()) << "it was hidden before";

    EXPECT_THROW(hub->ShowFloatMenu(lines, "NC12345"), std::out_of_range) << "nobody of that name lives here";
    EXPECT_TRUE(thumb.IsActive());
}

TEST_F(MainUI2DTest, WhatIsLockedTellsHowToOpenItAndHasNoRedDot) {
    UI().Show(UIType::PopupMsgUI).Forget();
    ASSERT_TRUE(Shows(UIType::PopupMsgUI));
    const auto& wish = *hub->Object().Find("Thumb/Wish");
    const auto& popups = *UI().GetUI(UIType::PopupMsgUI)->Object().FindDeep("_Node@TextContainer");
    // With ten of IT00015 in hand the red dot stays off because of the lock alone: the same ten
    // light it further down, once PL10004 has been received.
    DataPacket::CMaterialUpdate ticket;
    ticket.guid = "IT00015";
    ticket.amount = 10;
    Receive(ticket);
    finger.Tap(wish);
    EXPECT_TRUE(StepUntil([&] { return popups.ChildCount() > 0; }));
    EXPECT_FALSE(wish.Find("Notice")->IsActive());

    DataPacket::CStoryline story;
    story.plotId = "PL10004";
    story.type = 1;
    story.neededQty = 1;
    Receive(story);
    EXPECT_TRUE(StepUntil([&] { return wish.Get<ButtonPlus>()->CanBeUsed(); }));
    EXPECT_TRUE(wish.Find("Notice")->IsActive());
    finger.Tap(wish);
    EXPECT_TRUE(Shows(UIType::GachaUI));
}

TEST_F(MainUI2DTest, WhatOpenedElsewhereIsPresentedInTheVillage) {
    auto& unlocks = *Player().unlockData;
    // Two equal entries may lead to one request, and LobbyMain has to take them up without a tap
    // although the flag is down.
    unlocks.EnqueueUnlockAni("PL10003", "PL10003");
    unlocks.EnqueueUnlockAni("PL10003", "PL10003");  // an impatient player
    unlocks.isShowUnlockAni = false;                 // he went to the pairing house meanwhile
    SceneObject::Make("Village").Add<LobbyMain>();
    server.TakeRequests();
    EXPECT_TRUE(StepUntil([&] { return !unlocks.HasUnlockAni(); }));
    Step();
    EXPECT_THAT(server.TakeRequests(), Contains(testing::HasSubstr("SStoryline(2")).Times(1));
}

TEST_F(MainUI2DTest, ATapGoesOnWhereSomethingCouldNotBePresented) {
    DataPacket::CStoryline story;
    story.plotId = "PL10003";
    story.type = 1;
    story.neededQty = story.ownedQty = 1;
    Receive(story);
    Step();
    const auto& step = *hub->Object().FindDeep("QuestFollowingGroup")->FindDeep("Main")->Find("Card");
    auto& unlocks = *Player().unlockData;
    finger.Tap(step);
    // Checks that the tap raised the flag and lowers it again, so that the checks below show what
    // later taps do.
    ASSERT_TRUE(std::exchange(unlocks.isShowUnlockAni, false));
    unlocks.PlayUnlockAni();
    UI().Close(UIType::UnlockSystemUI);  // as when it takes too long to load
    Step(1.1);
    finger.Tap(step);
    ASSERT_TRUE(unlocks.HasUnlockAni());
    EXPECT_FALSE(unlocks.isShowUnlockAni) << "for all he knows it is still loading";
    // After 1.1 seconds a tap still left the flag down, since the entry might be loading. With ten
    // more, 11.1 in all, the wait is over and a tap raises it again.
    Step(10);
    finger.Tap(step);
    EXPECT_TRUE(unlocks.isShowUnlockAni);
}

TEST_F(MainUI2DTest, AStepOfTheStoryWaitsForWhatTheLastOneOpened) {
    DataPacket::CStoryline story;
    story.plotId = "PL10999";  // opens nothing itself
    story.type = 1;
    story.neededQty = story.ownedQty = 1;
    Receive(story);
    Step();
    server.TakeRequests();
    auto& unlocks = *Player().unlockData;
    // An entry in the queue holds the story back: the step is complete, 1 of 1, yet the tap sends
    // no SStoryline until the entry has been played.
    unlocks.EnqueueUnlockAni("", "PL10001");
    const auto& step = *hub->Object().FindDeep("QuestFollowingGroup")->FindDeep("Main")->Find("Card");
    finger.Tap(step);
    EXPECT_THAT(server.TakeRequests(), Not(Contains(testing::HasSubstr("SStoryline"))));
    unlocks.PlayUnlockAni();
    server.TakeRequests();
    Step(1.1);
    finger.Tap(step);
    EXPECT_THAT(server.TakeRequests(), Contains(testing::HasSubstr("SStoryline(2")));
    // One request at a time: a second tap stays silent until the server answers. The same story
    // packet received again counts as that answer.
    finger.Tap(step);
    EXPECT_THAT(server.TakeRequests(), Not(Contains(testing::HasSubstr("SStoryline")))) << "it may still answer";
    Receive(story);
    finger.Tap(step);
    EXPECT_THAT(server.TakeRequests(), Contains(testing::HasSubstr("SStoryline(2")));
}

TEST_F(MainUI2DTest, TheCardOfTheStoryStaysBetweenItsSteps) {
    const auto& card = *hub->Object().FindDeep("QuestFollowingGroup")->FindDeep("Main");
    DataPacket::CStoryline story;
    story.plotId = "PL10998";
    story.type = 1;
    story.neededQty = 3;
    story.itemId = "0";
    Receive(story);
    Step();
    EXPECT_FALSE(card.FindDeep("ItemIcon")->IsActive() || card.FindDeep("BeastIcon")->IsActive()) << "no reward";
    DataPacket::CStorylineUpdate over;
    over.guestId = story.plotId;
    // A count of -1 closes PL10998 before its successor has arrived. The card must stay through
    // that gap.
    over.ownedQty = -1;
    Receive(over);
    Step();
    EXPECT_TRUE(card.IsActive());

    story.plotId = "PL10999";  // the end: there is nothing to do
    story.neededQty = 0;
    Receive(story);
    Step();
    server.TakeRequests();
    finger.Tap(*card.Find("Card"));
    EXPECT_THAT(server.TakeRequests(), Contains(R"(SStoryline(2, ["PL10999"]))"));
}

TEST_F(MainUI2DTest, ALineOfTheStoryThatBeginsOrEndsLeadsBackToTheTop) {
    auto& list = *hub->Object().FindDeep("QuestFollowingGroup")->FindDeep("View")->Get<ScrollArea>();
    const auto tell = [&](const char* plotId, uint8_t type, int16_t owned) {
        DataPacket::CStoryline story;
        story.plotId = plotId;
        story.type = type;
        story.neededQty = 3;
        story.ownedQty = owned;
        Receive(story);
        Step();
    };
    tell("PL10998", 1, 0);
    tell("PL10999", 2, 0);
    // Puts the list at the end away from the top, so that a jump would show. Progress on PL10999
    // leaves it at 0, while the new line PL10997 takes it to 1, the top.
    list.SetPosition({0, 0});
    tell("PL10999", 2, 1);
    EXPECT_EQ(list.Position().y, 0) << "he looks at that one";
    tell("PL10997", 3, 0);
    EXPECT_EQ(list.Position().y, 1);
}

TEST_F(MainUI2DTest, OffersTakeAsMuchRoomAsTheyNeedAndFoldAway) {
    auto& group = *hub->Object().FindDeep("SecondGroup");
    auto& fold = *group.Get<MainUI2DSecondGroupFoldController>();
    const auto offers = group.Find("Viewport/Content")->Children();
    for (auto* offer : offers) offer->SetActive(false);
    // Offers stand in two columns: the second widens the group from 164 to 263, and the third and
    // the fifth open new rows of 110. Three offers thus need 263 by 210.
    const glm::vec2 sizes[] = {{164, 100}, {263, 100}, {263, 210}, {263, 210}, {263, 320}, {263, 320}};
    for (size_t shown = 0; shown < std::size(sizes); ++shown) {
        offers[shown]->SetActive(true);
        Step();
        EXPECT_EQ(group.Rect().SizeDelta(), sizes[shown]) << shown + 1;
    }
    fold.ToggleFold();
    Pass(0.5);
    EXPECT_EQ(group.Rect().SizeDelta(), sizes[0]);
    fold.ToggleFold();
    // The hub is switched off before the unfolding has had any time to run. It must come back with
    // a definite size, that of one offer.
    hub->Object().SetActive(false);  // on its way
    hub->Object().SetActive(true);
    EXPECT_EQ(group.Rect().SizeDelta(), sizes[0]) << "five of them don't run";
}

}  // namespace
}  // namespace client
