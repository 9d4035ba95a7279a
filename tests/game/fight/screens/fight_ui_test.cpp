/*
 * Opens the real fight screen and drives it through IFightOverlay, as a fight would, then reads
 * labels, switches and buttons from its objects. The constructor prepares a speed of 3, the name
 * of a fight scene, the open screen and a first Begin, so each test starts from a running overlay.
 * Time passes through Step and Pass, which move countdowns, loading and called out buffs along.
 */
#include "game/fight/screens/fight_ui.h"

#include "game/fight/fight_data.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

/// The screen over a fight, as it is drawn.
class FightUITest : public PlayerStateTest {
 protected:
    FightUITest() {
        PlayerSetting::Fight::Speed.Set(3);
        // Has to be set before Show, because the screen does not open outside a fight scene.
        CommonServices::curSceneName() = "Fight001";
        UI().Show(UIType::FightUI).Forget();
        EXPECT_TRUE(Shows(UIType::FightUI));
        overlay = IFightOverlay::Current();
        overlay->Begin(false);
    }

    static SceneObject& Part(std::string_view path) { return *UI().GetUI(UIType::FightUI)->Object().Find(path); }
    static std::string Reads(std::string_view path) { return Part(path).Get<Label>()->Text(); }
    /// On the left, seen from there.
    static std::shared_ptr<Fighter> PetAt(int location) {
        const boost::json::array row{"pet", "PT00001", location, 1, "0", 1, "SK100001", "0", "0", "0"};
        const auto fighter = std::make_shared<Fighter>(std::make_shared<FighterData>(row), 1);
        // No model is loaded here, so the looks are made by hand, one empty look for each possible
        // skill.
        fighter->skillLooks.resize(size_t(fighter->maxSkill));
        return fighter;
    }
    static int IconsAt(int location) {
        int count = 0;
        // Places have two digits in the path, so 1 is looked up as Fighter01. Icons that are
        // switched off or about to be destroyed do not count.
        for (const auto* icon : Part(Format("Fighters/Fighter{0:00}/Panel/Buffs", location)).Children())
            count += icon->IsSwitchedOn() && !icon->IsDoomed();
        return count;
    }

    IFightOverlay* overlay = nullptr;
};

TEST_F(FightUITest, IsNothingWithoutAFight) {
    // The constructor has already opened the screen, so it has to go before the refusal can be
    // seen.
    UI().Close(UIType::FightUI);
    CommonServices::curSceneName() = "MainScene";
    const auto show = UI().Show(UIType::FightUI);
    EXPECT_TRUE(StepUntil([&] { return show.IsDone(); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::FightUI));
}

TEST_F(FightUITest, CountsDownInRealSecondsWhateverTheSpeed) {
    int ends = 0;
    overlay->StartCountdown(10, [&] { ++ends; });
    EXPECT_EQ(Reads("Countdown/Text"), "10");
    // Each pass takes half a real second although the game runs at speed 3: 9.5 reads 10, then 9,
    // then 8.5 reads 8, then 8, and 7.5 reads 8 again.
    for (const char* reads : {"10", "9", "8", "8", "8"}) {  // halves go to the even number
        Step(0.25);
        Step(0.25);
        EXPECT_EQ(Reads("Countdown/Text"), reads);
    }
    EXPECT_EQ(Reads("FightResultInfo/Countdown/Text"), "8");
    // More than the 7.5 seconds that are left, to show that the callback runs once and not again
    // afterwards.
    Pass(10);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(Part("Countdown").IsSwitchedOn());
}

TEST_F(FightUITest, ShowsWhoMeetsInADuelOnceBothStandThere) {
    const auto& versus = Part("FightVersusInfo");
    const FightPlayerData ada{.guid = "1", .name = "Ada", .avatarData = {.race = 1, .gender = 1}}, ben = ada;
    const auto dropped = overlay->ShowVersus(ada, ben);
    EXPECT_FALSE(versus.IsSwitchedOn());  // they are still on their way
    // A new Begin drops the picture that is still waiting: its task has to finish, so that nobody
    // waits for it forever, but without showing anything.
    overlay->Begin(false);
    EXPECT_TRUE(StepUntil([&] { return dropped.IsDone(); }));
    EXPECT_FALSE(versus.IsSwitchedOn());

    const auto shown = overlay->ShowVersus(ada, ben);
    EXPECT_TRUE(StepUntil([&] { return shown.IsDone(); }));
    EXPECT_TRUE(versus.IsSwitchedOn());
}

TEST_F(FightUITest, GoesThroughTheSpeedsAndKeepsTheLastOne) {
    EXPECT_EQ(Clock::Scale(), 3);
    Finger().Tap("ChangeSpeed");
    // 3 is the fastest, so the next tap goes round to 1, and the setting follows at once.
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_EQ(PlayerSetting::Fight::Speed(), 1);

    PlayerSetting::Fight::Speed.Set(99);  // as a broken file may say
    overlay->Begin(false);
    // The stored 99 is brought down to the highest speed. In real time the speed is 2, whatever is
    // stored.
    EXPECT_EQ(Clock::Scale(), 3);
    overlay->Begin(true);
    EXPECT_EQ(Clock::Scale(), 2);
}

TEST_F(FightUITest, ShowsWhatTheFighterWhoseMenuIsOpenCanDo) {
    const auto pet = PetAt(2);
    overlay->ShowFighter(*pet, false);
    overlay->DisplayBottom(true);
    overlay->OpenCommands(*pet, 30);
    overlay->SetCommand(*pet);
    EXPECT_FALSE(Part("Fight").IsSwitchedOn());
    // The row in PetAt names a single skill, so Skill1 is usable and Skill2 stays hidden. Swap is
    // locked because the pet was shown with false.
    EXPECT_TRUE(Part("Skills/Fan/Skill1/Back").Get<Button>()->CanBeUsed());
    EXPECT_TRUE(Part("Skills/Fan/Skill1/Back/Select").IsSwitchedOn());
    EXPECT_FALSE(Part("Skills/Fan/Skill2/Back").IsSwitchedOn());  // it has one skill
    EXPECT_FALSE(Part("Skills/Fan/Swap/Back").Get<Button>()->IsInteractable());

    overlay->CloseCommands(*pet);
    EXPECT_TRUE(Part("Fight").IsSwitchedOn());

    // With no uses left the skill stays visible but cannot be pressed; showing the pet with true
    // opens the swap.
    pet->skills.at(1).remainingCount = 0;
    overlay->ShowFighter(*pet, true);
    overlay->OpenCommands(*pet, 30);
    EXPECT_FALSE(Part("Skills/Fan/Skill1/Back").Get<Button>()->IsInteractable());
    EXPECT_TRUE(Part("Skills/Fan/Swap/Back").Get<Button>()->IsInteractable());
}

TEST_F(FightUITest, KeepsOneIconForEachBuffUntilItIsOver) {
    const auto front = PetAt(1), rear = PetAt(7);
    for (const auto& pet : {front, rear}) overlay->ShowFighter(*pet, false);
    const std::string stun = "FightIcon/debuff_stun.png", heal = "FightIcon/buff_heal.png";
    // Each place gets the same buff twice, which must still make one icon.
    for (const int location : {1, 7, 1, 7}) overlay->ShowBuffer(location, stun, "SS000002");
    overlay->ShowBuffer(1, heal, "SS000006");
    EXPECT_EQ(IconsAt(1), 0);  // it is called out first
    EXPECT_EQ(IconsAt(7), 1);

    // The heal is removed while it waits to be called out. It must not turn up later, so after the
    // wait only the stun is left.
    overlay->RemoveBuffer(1, heal);  // in the middle of that
    EXPECT_TRUE(StepUntil([] { return IconsAt(1) > 0; }));
    Pass(2.5);
    EXPECT_EQ(IconsAt(1), 1);
    overlay->ClearBuffers(1);
    EXPECT_EQ(IconsAt(1), 0);
}

}  // namespace
}  // namespace client
