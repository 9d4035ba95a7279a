#include "engine/ui/label.h"
#include "game/farm/idle_income.h"
#include "game/pets/pet.h"
#include "game/training/beast_master_data.h"
#include "net/mud_server_mgr.h"
#include "tests/support/standin_test.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {
namespace {

using testing::ElementsAre;

/// One pet has worked on the farm for an hour, and there is a place for another one.
class FarmIdleInComeUITest : public StandinTest {
 protected:
    FarmIdleInComeUITest() : StandinTest(UIType::FarmIdleInComeUI) {
        game.Welcome(account);
        Wait(3);
        UI().Show(UIType::FarmIdleInComeUI).Forget();
        EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::FarmIdleInComeUI); }));
        Wait();
        requests.clear();
    }

    int Requests() { return requests[DataPacket::SGarden().Id()]; }
    // Looks below this one screen, so that equal names on dialogs are not hit. The screen has to
    // be open, and the path must exist.
    static SceneObject& On(const char* path) { return *UI().GetUI(UIType::FarmIdleInComeUI)->Object().Find(path); }
    static bool CanPressOn(const char* path) {
        return On(path).IsActive() && On(path).Get<Control>()->IsInteractable();
    }
    // Waits until the button can be pressed. Tests that want to tap while the server is being
    // asked use Finger().Tap(On(...)) instead.
    void PressOn(const char* path) {
        ASSERT_TRUE(PlayUntil([path] { return CanPressOn(path); })) << path;
        Finger().Tap(On(path));
        Wait(0.5);
    }
    void TapPet(const std::string& guid) {
        const auto icons = On("Picker/Pets").GetAllBelow<BeastIcon>();
        const auto icon = std::ranges::find(icons, guid, &BeastIcon::guid);
        ASSERT_NE(icon, icons.end()) << guid;
        Finger().Tap((*icon)->Object());
        Wait(0.5);
    }
    /// Of those who are to work there, as the player sees them.
    static std::vector<std::string> Helpers() {
        std::vector<std::string> guids;
        for (const auto* icon : On("Lineup/Places").GetAllBelow<BeastIcon>()) guids.push_back(icon->guid);
        return guids;
    }
    // Holds open places only, so it is one entry shorter than Helpers().
    static const IdleInCome::Lineup& Saved() { return Player().idleInCome->petGuids; }

    const std::string worker = account.pets.at(4).guid, other = account.pets.at(0).guid;
};

TEST_F(FarmIdleInComeUITest, GivesWhatTheyEarnedOnce) {
    const int before = account.Has("IT00002");
    isDeaf = true;
    PressOn("Claim");
    EXPECT_FALSE(CanPressOn("Claim")) << "the server is being asked";
    Wait(16);
    EXPECT_TRUE(CanPressOn("Claim")) << "nobody has answered";
    isDeaf = false;
    lateness = 1;
    // Three taps may add only one request. With the one that nobody answered, that makes two.
    for (int tap = 0; tap < 3; ++tap) Finger().Tap(On("Claim"));
    Press("Close");
    EXPECT_EQ(Requests(), 2);
    EXPECT_GT(account.Has("IT00002"), before);
    EXPECT_TRUE(Player().idleInCome->unclaimedRewards.empty());
    EXPECT_FALSE(CanPressOn("Claim"));
}

TEST_F(FarmIdleInComeUITest, ShowsWhatWaitsNow) {
    const auto waiting = [] {
        std::vector<std::string> amounts;
        for (const auto* icon : On("Lineup/Waiting/Content").GetAllBelow<ItemIcon>())
            amounts.push_back(icon->Object().FindDeep("Amount")->Get<Label>()->Text());
        return amounts;
    };
    const auto earned = waiting();
    EXPECT_THAT(earned, testing::Not(testing::IsEmpty()));
    UI().Close(UIType::FarmIdleInComeUI);
    // Puts in an old amount of 1. The screen has to fetch the current rewards when it opens, or it
    // would show this one.
    Player().idleInCome->unclaimedRewards = {{"IT00002", 1}};  // as it was at the last visit
    UI().Show(UIType::FarmIdleInComeUI).Forget();
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::FarmIdleInComeUI); }));
    Wait();
    EXPECT_EQ(waiting(), earned);
}

TEST_F(FarmIdleInComeUITest, SavesWhomThePlayerChoseAndAsksBeforeThatIsLost) {
    TapPet(other);
    EXPECT_THAT(Helpers(), ElementsAre(worker, other, ""));
    // Leaving with an unsaved choice brings up a question. Its Cancel drops the choice but keeps
    // the screen open.
    UI().Back();
    Press("Cancel");
    Wait();
    EXPECT_THAT(Helpers(), ElementsAre(worker, "", "")) << "everybody is where he was";
    EXPECT_TRUE(UI().CheckIsShowing(UIType::FarmIdleInComeUI));

    // A tap on a pet that is at work takes it out, so the other one moves into the first place.
    TapPet(worker);
    TapPet(other);
    isDeaf = true;
    PressOn("Save");
    Wait(16);
    EXPECT_THAT(Helpers(), ElementsAre(other, "", "")) << "what he chose stays without an answer";
    isDeaf = false;
    PressOn("Save");
    ASSERT_TRUE(PlayUntil([] { return !On("Save").IsActive(); }));
    EXPECT_THAT(Saved(), ElementsAre(other, ""));
}

TEST_F(FarmIdleInComeUITest, ShowsWhatALateAnswerHasSaved) {
    // The answer comes after 20 seconds, when the client has stopped waiting and the player has
    // dropped the choice. The server did save it, so the screen must take it over, and with
    // nothing left to save the button goes.
    lateness = 20;
    TapPet(other);
    PressOn("Save");
    UI().Back();
    Press("Cancel");
    Wait(22);
    EXPECT_THAT(Saved(), ElementsAre(worker, other));
    EXPECT_THAT(Helpers(), ElementsAre(worker, other, ""));
    EXPECT_FALSE(On("Save").IsActive());
}

TEST_F(FarmIdleInComeUITest, AnEmptyFarmIsSavedOnlyWhenThatIsMeant) {
    // With the only worker gone, saving asks first. Cancel leaves the saved lineup alone, and
    // Confirm empties both places.
    TapPet(worker);
    PressOn("Save");
    Press("Cancel");
    Wait();
    EXPECT_THAT(Saved(), ElementsAre(worker, ""));
    PressOn("Save");
    Press("Confirm");
    Wait();
    EXPECT_THAT(Saved(), ElementsAre("", ""));
}

TEST_F(FarmIdleInComeUITest, AnotherPlaceCostsOnePriceAndLeavesTheChoiceAlone) {
    // From 500 one price of 100 leaves 400. The second tap on the lock comes 0.3 seconds after
    // Confirm, before the answer, and must not buy again.
    account.Add("IT00001", 500 - account.Has("IT00001"));
    TapPet(other);
    lateness = 1;
    PressOn("Lineup/Places/Place2/Lock");
    Press("Confirm");
    Wait(0.3);
    Finger().Tap(On("Lineup/Places/Place2/Lock"));
    Wait(3);
    EXPECT_EQ(account.Has("IT00001"), 400);
    // The new place adds a fourth entry, while the pet that was chosen but not saved stays where
    // it was.
    EXPECT_THAT(Helpers(), ElementsAre(worker, other, "", ""));
    EXPECT_TRUE(CanPressOn("Save"));
}

TEST_F(FarmIdleInComeUITest, APlaceThatComesLateIsNotFollowedByADearerOne) {
    account.Add("IT00001", 500 - account.Has("IT00001"));
    // The client gives up before the 18 seconds are over, so the player can ask again. The place
    // then arrives while the second question is open, and its Confirm must not buy the next place.
    lateness = 18;
    PressOn("Lineup/Places/Place2/Lock");
    Press("Confirm");
    Wait(16);
    PressOn("Lineup/Places/Place2/Lock");
    ASSERT_TRUE(UI().CheckIsShowing(UIType::ConfirmSpend));
    Wait(3);
    // Makes the server quick again, so that a second purchase would show in the account before the
    // check.
    lateness = 0.3;
    Press("Confirm");
    Wait();
    EXPECT_EQ(account.Has("IT00001"), 400);
}

TEST_F(FarmIdleInComeUITest, WhoeverIsSentAwayMakesRoomForAnother) {
    // The place is emptied by the server, not by the player. So Claim stays, and no unsaved change
    // is reported.
    account.Send<DataPacket::CPetDel>(worker);
    Wait();
    EXPECT_THAT(Helpers(), ElementsAre("", "", ""));
    EXPECT_TRUE(On("Claim").IsActive()) << "the player has changed nothing";
    TapPet(other);
    EXPECT_THAT(Helpers(), ElementsAre(other, "", ""));
}

TEST_F(FarmIdleInComeUITest, ANewLevelShowsAfterTheRewards) {
    ASSERT_TRUE(ILevelUpHost::Current());
    // The new level is only noted here. It may appear once the rewards have been closed, which the
    // notification stands for.
    ILevelUpHost::Current()->ShowLevelUpLater(2);
    Wait();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::MasterLevelUp));
    Notify(NotifyKey::OnRewardUIClose);
    EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::MasterLevelUp); }, 500));
}

}  // namespace
}  // namespace client
