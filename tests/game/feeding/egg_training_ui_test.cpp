/*
 * Plays the feeding screen against a simulated hatchery: a test sets up box 1 on the server's
 * side, opens the screen, taps as a player would and compares what is shown with what the box
 * holds. Open has to come first, as it fills the box, tells the client about it and waits until
 * the screen can be tapped. Choose and Feed then act on what is offered. Some tests raise lateness
 * to hold the server's answers back. The last two tests need no screen and check ratings and texts
 * directly.
 */
#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/feeding/egg_feed_module_board_bg.h"
#include "game/feeding/feed_preview.h"
#include "game/feeding/traning_scroll_item.h"
#include "game/training/widgets/training_power.h"
#include "standin/domains/hatchery.h"
#include "tests/support/standin_test.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {
namespace {

/// A player who feeds a creature that was trained.
class FeedingTest : public StandinTest {
 protected:
    FeedingTest() : StandinTest(UIType::ShowTraningAnimation) {
        for (const auto* food : {"IT00700", "IT00701"}) account.Add(food, 5);
        // The food is given on the server's side, so wait until the client knows both kinds; the
        // menu could otherwise open without them.
        EXPECT_TRUE(PlayUntil([] { return Player().petPotions.Size() == 2; }));
    }

    /// What the last round has brought is known only if the player has just seen it.
    void Open(const boost::json::array& lastRound = {}) {
        // Assigning a whole new box puts the fields that are not named back to their defaults, so
        // a second Open in one test keeps no meals from the first visit.
        box = {.creature = account.NewPet("PT00001"), .rounds = standin::mostRounds};
        standin::TellBox(account, 1);
        enum { AllRounds = 5 };
        // Sent before the screen is shown, so that the round is already known when it opens. The
        // leading 1 is the box.
        if (!lastRound.empty())
            account.Send<DataPacket::CEggHatch>(AllRounds, boost::json::array{1, boost::json::array(), lastRound});
        UI().ShowFirst(UIType::EggTrainingUI, 1).Forget();
        ASSERT_TRUE(
            PlayUntil([] { return UI().CheckIsShowing(UIType::EggTrainingUI) && !UI().IsSceneTransitionRunning(); }));
    }
    /// What the menu offers, the first at the top.
    static std::vector<TraningScrollItem*> Offers() {
        auto offers = Scenes::FindAll<TraningScrollItem>();
        // Inactive items are found too; without this step an index given to Choose could hit one
        // that the player does not see.
        std::erase_if(offers, [](const auto* one) { return !one->Object().IsActive(); });
        return offers;
    }
    static bool HasWish() { return Scenes::Find("QnA") && Scenes::Find("QnA")->IsActive(); }
    // A missing offer makes at() throw, which fails the test instead of tapping something else.
    void Choose(size_t offer) { Finger().Tap(Offers().at(offer)->Object()); }
    void Feed() {
        // Counted before the press, so that the wait below ends with this meal and not with an
        // earlier one.
        const int meals = box.feeds;
        Press("ButtonTrain");
        ASSERT_TRUE(PlayUntil([&] { return box.feeds > meals && UI().CheckIsShowing(UIType::ShowTraningAnimation); }));
        UI().CloseTopPopup();
    }

    // A reference into the hatchery: writing to it changes what the server holds, and reading it
    // shows what the server has accepted.
    standin::Box& box = account.Of<standin::Hatchery>().boxes[1];
};

TEST_F(FeedingTest, GivesEachMealOnceAndChoosesItAgain) {
    Open();
    EXPECT_FALSE(CanPress("ButtonTrain")) << "nothing is chosen";
    Choose(1);
    ASSERT_TRUE(CanPress("ButtonTrain"));
    // The answer has to be late for the second tap to fall between the request and its answer.
    lateness = 1;
    for (int tap = 0; tap < 2; ++tap) Finger().Tap("ButtonTrain");
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ShowTraningAnimation); }));
    UI().CloseTopPopup();
    EXPECT_EQ(box.feeds, 1) << "the second tap came before the answer";
    EXPECT_TRUE(CanPress("ButtonTrain")) << "there is more of it";

    UI().Close(UIType::EggTrainingUI);
    // A copy, because Open below overwrites the box.
    const auto eaten = box.food;
    Open();
    ASSERT_TRUE(CanPress("ButtonTrain")) << "what it ate last is chosen";
    Feed();
    // Both sides are the index of the first food with a count other than zero, so equal numbers
    // mean that the second visit fed the same kind as the first.
    EXPECT_EQ(std::ranges::find_if(box.food, std::identity()) - box.food.begin(),
              std::ranges::find_if(eaten, std::identity()) - eaten.begin());
}

TEST_F(FeedingTest, OpensAWishAndLeavesItOnceItIsAnswered) {
    Open();
    Choose(0);
    Feed();
    // The wish comes after the second meal, so both are needed before HasWish can hold.
    Feed();
    ASSERT_TRUE(PlayUntil([] { return HasWish(); }));
    ASSERT_EQ(Offers().size(), 3u);
    Choose(1);
    Press("ButtonTrain");
    ASSERT_TRUE(PlayUntil([&] { return box.feedEvent == 0 && !HasWish(); }));
    EXPECT_TRUE(Scenes::Find("GenusGroup")) << "the food is back";
}

TEST_F(FeedingTest, AWishThatWasLeftTakesNoMoney) {
    account.Add(PlayerData::mobiId, 1000);
    Open();
    Choose(0);
    Feed();
    Feed();
    ASSERT_TRUE(PlayUntil([] { return HasWish(); }));
    // Unlike the offer at index 1 in the test before, this one asks for a confirmation of the
    // price first.
    Choose(2);
    Press("ButtonTrain");
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ConfirmSpend); }));
    UI().CloseNormalAll();  // as when the server leads him elsewhere
    Wait();
    // Read after the screens were closed, so that the comparison covers only what the late Confirm
    // does.
    const int owned = account.Has(PlayerData::mobiId);
    Press("Confirm");
    Wait();
    EXPECT_EQ(account.Has(PlayerData::mobiId), owned);
}

TEST_F(FeedingTest, LetsAWishPass) {
    Open();
    Choose(0);
    Feed();
    Feed();
    ASSERT_TRUE(PlayUntil([] { return HasWish(); }));
    Press("ButtonSkipTrain");
    Press("Confirm");
    EXPECT_TRUE(PlayUntil([&] { return box.feedEvent == 0 && !HasWish(); }));
}

TEST_F(FeedingTest, GivesNoSecondMealWhileTheServerIsSilent) {
    Open();
    Choose(0);
    lateness = 20;
    Finger().Tap("ButtonTrain");
    // 16 stays below the lateness of 20, so the other food is chosen while the first meal is still
    // unanswered.
    Wait(16);
    // The picture is remembered now, while the first offer is the one being given, to tell later
    // which food the animation shows.
    const auto given = Offers()[0]->Object().GetBelow<ItemIcon>()->icon->SpriteName();
    Choose(1);
    Press("ButtonTrain");
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ShowTraningAnimation); }));
    const auto* eaten = UI().GetUI(UIType::ShowTraningAnimation)->Object().FindDeep("Food");
    EXPECT_TRUE(PlayUntil([&] { return eaten->Get<Image>()->SpriteName() == given; })) << "it eats what came first";
    UI().CloseTopPopup();
    EXPECT_EQ(box.feeds, 1);
    lateness = 0;
    Feed();
    EXPECT_EQ(box.feeds, 2);
}

TEST_F(FeedingTest, KeepsAPhotoOfTheLastRound) {
    // Gives the clip's name and its time as one text, so a single comparison notices both another
    // clip and a clip that moves on. It is empty if the photo, its skeleton or its track is
    // missing.
    const auto seen = [] {
        const auto* photo = Scenes::Find("LastRound");
        const auto* graphic = photo ? photo->GetBelow<SkeletonGraphic>() : nullptr;
        const auto play = graphic ? graphic->Tracks()->Current(0) : nullptr;
        return play ? play->animation->name + " " + ToText(play->time) : "";
    };
    enum { Training = 1, Medal = 5, Speed = 7 };
    Open({Training, "", 0, Speed, 12});
    const auto run = seen();
    EXPECT_TRUE(run.starts_with("TSE_spd_S_run")) << run;
    standin::TellBox(account, 1);  // without its rounds
    Wait(1);
    EXPECT_EQ(seen(), run) << "it stays and does not move";

    UI().Close(UIType::EggTrainingUI);
    Open({Medal, "", 6});
    EXPECT_TRUE(seen().starts_with("TBE_agile")) << seen();
    UI().Close(UIType::EggTrainingUI);
    Open();
    EXPECT_EQ(seen(), "");
}

TEST_F(FeedingTest, AGainShowsItsSignAndALossShowsNone) {
    constexpr int fed = 4, attack = 3, speed = 7;
    Open();
    // Sends the result of a meal without any press, so the numbers are free to choose. The popup
    // is closed again before returning, or the next call would find the old one showing and not
    // wait.
    const auto clipFor = [&](int gained, int gain, int lost, int loss) {
        account.Send<DataPacket::CEggHatch>(fed, boost::json::array{1, 1, gained, gain, lost, loss});
        EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ShowTraningAnimation); }));
        const auto clip = Scenes::Find("Meal")->Get<Animator>()->State();
        UI().CloseTopPopup();
        return clip;
    };
    EXPECT_EQ(clipFor(attack, 12, speed, -3), "EggTraining_02");
    // The loss of 3 is the same as above; only the gain of 12 is missing, and the clip changes
    // with it.
    EXPECT_EQ(clipFor(0, 0, speed, -3), "EggTraining_00");
}

TEST_F(FeedingTest, ShowsWhereFoodWouldBringTheRank) {
    Open();
    const auto isPreviewed = [] { return Scenes::Find("Bar_Orange_Max") != nullptr; };
    EXPECT_FALSE(isPreviewed());
    Choose(0);
    EXPECT_TRUE(isPreviewed());

    const auto& creature = *Player().mobEggFactoryData->GetHatchData(1);
    TraningItemData food;
    // The range reaches below and above zero, so the present rank has to lie strictly between the
    // two ends.
    food.Attributes[0] = GainRange(-100, 200);
    const int now = TrainingPowerDisplayHelper::BuildFeedPacketRankDisplayData(creature).TrainingPower;
    const auto [least, most] = FeedPreview::TrainingPower(creature, food);
    EXPECT_LT(least, now);
    EXPECT_GT(most, now);
}

TEST_F(FeedingTest, RatesWhatACreatureWasBornWith) {
    // The limits differ by attribute: 450 still gives attribute 0 one star and 451 gives two,
    // while 90 is already worth four to attribute 4. A value below zero still gets one star.
    const struct {
        int attribute, value, stars;
    } cases[] = {{0, 450, 1}, {0, 451, 2}, {0, 550, 3}, {0, 650, 4}, {1, 55, 1}, {4, 90, 4}, {5, 60, 3}, {5, -1, 1}};
    for (const auto& [attribute, value, stars] : cases)
        EXPECT_EQ(EggFeedModuleBoardBG::CalculateStarRating(attribute, value), stars) << attribute << ": " << value;
}

TEST(FeedPreview, TellsWhatFoodWouldAdd) {
    HatchData box;
    box.BaseAttributes.SetValues(std::array{300, 100, 200, 0, 0, 0});
    box.PacketFeedAttributes.SetValues(std::array{12, -4, 0, 0, 0, 0});
    // A range counts in thousandths of the base value, and fractions are cut off towards zero. For
    // attribute 0 with base 300, -10 gives -3 and 20 gives +6. For attribute 1 with base 100, -15
    // gives -1.5, shown as -1. For attribute 2 with base 200, 1 to 4 gives 0.2 to 0.8, so both
    // ends become a plain 0.
    const struct {
        int attribute;
        std::optional<GainRange> range;
        const char* text;
    } cases[] = {
        {0, GainRange(-10, 20), "12(<color=#FF1212>-3</color>~<color=#5DFF59>+6</color>)"},
        {0, {}, "<color=#5DFF59>12</color>"},
        {1, {}, "<color=#FF1212>-4</color>"},
        {1, GainRange(-15, -15), "-4(<color=#FF1212>-1</color>)"},
        {2, GainRange(5, 5), "0(<color=#5DFF59>+1</color>)"},
        {2, GainRange(1, 4), "0(0)"},
        {3, GainRange(50, 100), "0(0)"},
    };
    for (const auto& [attribute, range, text] : cases)
        EXPECT_EQ(FeedPreview::GainText(box, attribute, range), text) << attribute;
}

}  // namespace
}  // namespace client
