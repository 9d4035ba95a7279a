#include "collection/screens/book_ui.h"

#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "net/mud_server_mgr.h"
#include "story/quests/widgets/challenge_acc_item.h"
#include "tests/support/standin_test.h"

namespace client {
namespace {

class BookUITest : public StandinTest {
 protected:
    BookUITest() : StandinTest(UIType::BookUI) {
        game.Welcome(account);
        Wait();
    }

    void Open(const BookUIOpenArgs& args) {
        UI().ShowNext(UIType::BookUI, args).Forget();
        ASSERT_TRUE(PlayUntil([] { return IsSeen("HelpBtn"); }));
        Wait();
    }
    // Needs the book to be open, because GetUI gives nothing to follow otherwise. IsSeen therefore
    // asks CheckIsShowing first.
    static SceneObject& At(const char* path) { return *UI().GetUI(UIType::BookUI)->Object().Find(path); }
    static bool IsSeen(const char* path) { return UI().CheckIsShowing(UIType::BookUI) && At(path).IsActive(); }
    static std::string Read(const char* path) { return At(path).Get<Label>()->Text(); }
    static void Tap(const char* name) { Finger().Tap(*UI().GetUI(UIType::BookUI)->Object().FindDeep(name)); }

    static constexpr const char *pet = "Details/PetDetailInfo", *nobody = "Details/NoBeast",
                                *petName = "Details/PetDetailInfo/Portrait/nameText",
                                *medals = "Details/MendalDisplayPage/BG/Medals",
                                *claim = "Details/MendalDisplayPage/MendalDetailUI/Claim",
                                *claimText = "Details/MendalDisplayPage/MendalDetailUI/Claim/Face/Text";
};

TEST_F(BookUITest, OfTwoQuickChoicesTheLastOneShows) {
    Open({BestiaryType::Beast});
    Tap("PT00001");
    // No wait in between, so the first choice may still be under way when the second is made.
    Tap("PT00002");
    ASSERT_TRUE(PlayUntil([] { return Read(petName) == "Flametail Fox"; }));
    Wait();
    // Read a second time after a pause, since the first choice could arrive late and replace the
    // name.
    EXPECT_EQ(Read(petName), "Flametail Fox");
    EXPECT_FALSE(IsSeen(nobody));
    Tap("PT00007");  // whom he has not met
    Wait();
    EXPECT_FALSE(IsSeen(pet));
    EXPECT_TRUE(IsSeen(nobody));
}

TEST_F(BookUITest, GoingBackLeavesTheEntryAndThenTheBook) {
    Open({BestiaryType::Beast});
    Tap("PT00001");
    ASSERT_TRUE(PlayUntil([] { return IsSeen(pet); }));
    Wait();
    UI().Back();
    Wait();
    EXPECT_TRUE(IsSeen(nobody));
    Finger().Tap(At("BookSecondPanel/MedalBtn"));
    Step(0.1);
    // Going back in the middle of the turn must neither stop it nor close the book: the medals
    // still have to appear, and only the next Back leaves.
    UI().Back();  // while it turns
    ASSERT_TRUE(PlayUntil([] { return IsSeen("MedalPanel"); }));
    Wait();
    UI().Back();
    EXPECT_TRUE(PlayUntil([] { return !UI().GetUI(UIType::BookUI); }));
}

TEST_F(BookUITest, NobodyIsCaughtInItWhateverComesWhileItOpensAndCloses) {
    // Presses Escape each time it is asked, as an impatient player would, until no screen is left
    // and no transition runs.
    const auto leave = [] {
        Finger::Press(Key::Escape);
        return !UI().HasAnyUI() && !UI().IsSceneTransitionRunning();
    };
    // The other screen comes at 13 moments from 0 to 2.4 seconds after the Escape, once with the
    // book open and once while it is still opening, which makes 26 runs.
    for (const bool isOpen : {false, true})
        for (double secondsUntilNews = 0; secondsUntilNews < 2.5; secondsUntilNews += 0.2) {
            if (isOpen)
                Open({BestiaryType::Beast});
            else
                UI().ShowNextWithUITransition(UIType::BookUI).Forget();
            Finger::Press(Key::Escape);
            Wait(secondsUntilNews);
            UI().Show(UIType::AvatarUI).Forget();  // as when the server leads him on
            Wait(0.5);
            EXPECT_TRUE(PlayUntil(leave, 1000)) << isOpen << " and " << secondsUntilNews;
        }
}

TEST_F(BookUITest, WhatCoversItWhileItTurnsFindsItInOrder) {
    Open({BestiaryType::Beast});
    Finger().Tap(At("BookSecondPanel/ClothBtn"));
    Step(0.1);
    // Hidden in the middle of the turn. When it is shown again the new page must be there, and the
    // next tap must still turn it.
    UI().Hide(UIType::BookUI);
    Wait();
    UI().Display(UIType::BookUI);
    Step(0.1);
    EXPECT_TRUE(IsSeen("ClothPanel"));
    Finger().Tap(At("BookSecondPanel/MedalBtn"));
    EXPECT_TRUE(PlayUntil([] { return IsSeen("MedalPanel"); }));
}

TEST_F(BookUITest, AWishShowsWhoWasNotMetButNotWhereToFindHim) {
    for (const char* kind : {"PT00001", "PT00007"}) {
        Open({.Type = BestiaryType::Beast,
              .TargetPet = std::make_shared<Pet>(kind, PetData::maxAbilityLevel),
              .IsFromGachaDetail = true});
        ASSERT_TRUE(PlayUntil([] { return IsSeen(pet); }));
        // Both pets get their page, but the part on where to find them shows only for the one he
        // has met.
        EXPECT_EQ(IsSeen("Details/PetDetailInfo/ScrollView/Content/ResourceGroup"), kind == std::string("PT00001"));
        // Closed after each round, so the next Open begins with a new book.
        UI().Close(UIType::BookUI);
        Wait();
    }
}

TEST_F(BookUITest, ARewardForNotesTellsWhatItIs) {
    Open({BestiaryType::Beast});
    Tap("PT00001");
    ASSERT_TRUE(PlayUntil([] { return IsSeen(pet); }));
    Wait();
    Finger().Tap("OpenBookNotePopup");
    Wait(2);
    Finger().Tap(At("Notes/Card/Title"));
    Wait();
    EXPECT_TRUE(IsSeen(pet)) << "the notes lie over it";
    const auto rewards = UI().GetUI(UIType::BookUI)->Object().GetAllBelow<ChallengeAccItem>();
    // Stops the test here if there are none, because back() needs at least one element.
    ASSERT_FALSE(rewards.empty());
    Finger().Tap(*rewards.back()->Object().FindDeep("Item"));
    EXPECT_TRUE(PlayUntil([] { return UI().TopPopupUI() != nullptr; }, 100));
}

TEST_F(BookUITest, TheRewardOfAMedalIsTakenOnceHoweverItIsAnswered) {
    Open({BestiaryType::Medal});
    Tap("PT00002");
    ASSERT_TRUE(PlayUntil([] { return IsSeen(medals); }));
    Wait();
    Tap("Medal4");
    Wait();
    const int claims = DataPacket::SReward().Id(), before = account.Has("IT00002");
    // The first claim gets no answer. The second tap falls into that wait and must not send
    // another request.
    account.mishaps["SReward"] = standin::Player::Mishap::Silent;
    for (int tap = 0; tap < 2; ++tap) Finger().Tap(At(claim));
    Wait(2);
    EXPECT_EQ(requests[claims], 1);
    EXPECT_EQ(account.Has("IT00002"), before);
    // After the silence the button has to work again. This claim is answered and brings the 600,
    // once.
    Finger().Tap(At(claim));
    EXPECT_TRUE(PlayUntil([] { return Read(claimText) == "Claimed"; }));
    EXPECT_EQ(account.Has("IT00002"), before + 600);
    Wait(2);
    // A reward that has been taken must leave the button dead, so that no further tap can ask for
    // it.
    EXPECT_FALSE(At(claim).Get<Control>()->IsInteractable());
}

}  // namespace
}  // namespace client
