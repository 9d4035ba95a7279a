/*
 * Checks how a newly opened system is presented: a screen shows its icon, flies it to the hub
 * button, and the lock on that button then plays its animation and frees it. The fixture builds
 * the button with its lock and a table row for the bag, and the tests advance time to look at each
 * stage. The player's UnlockData carries the state between them, including whether the animation
 * has played.
 */
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "data/tables/game_data_manager.h"
#include "engine/anim/animator.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/unlock_icon_animation.h"
#include "ui/system/unlock_system_ui.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {
namespace {

/// The bag, which a quest opens, with its button on the hub.
class UnlockTest : public EngineTest {
 protected:
    UnlockTest() {
        Assets::Install(std::make_unique<DiskCatalog>("catalog"));
        Tables().Initialize();
        unlock row;
        row.unlock_sys_id = "bag_main";
        row.unlock_type = "2";
        row.UI_Entrance = "BagButton";
        Table<unlock>().Alter(row);
        Player().InitData();
        unlocks().ResetKey("bag_main");

        // The screen looks for its goal by this tag; with the tag cleared, as in the last test, it
        // closes.
        button.SetTag("TargetGoal");
        button.Rect().SetAnchoredPosition({400, -200});
        button.Add<Image>();
        button.Add<ButtonPlus>();
        // The fields are filled while both objects are still asleep, so the animation has them
        // when it first wakes.
        SetField(animation, "lockSystemId", std::string("bag_main"));
        SetField(animation, "image", Ref<Image>(button.Get<Image>()));
        SetField(animation, "buttonPlus", Ref<ButtonPlus>(button.Get<ButtonPlus>()));
        SetField(animation, "animator", Ref<Animator>(&lock.Add<Animator>()));
        button.SetActive(true);
        lock.SetActive(true);
        Step();
    }
    static UnlockData& unlocks() { return *Player().unlockData; }
    bool CanBePressed() const { return button.Get<ButtonPlus>()->CanBeUsed(); }
    /// Null when it closes at once.
    static UnlockSystemUI* Present() {
        const auto shown = UI().Show(UIType::UnlockSystemUI, unlocks().GetSystemUnlockInfo("bag_main"));
        EXPECT_TRUE(StepUntil([&] { return shown.IsDone(); }));
        return UI().GetComponent<UnlockSystemUI>(UIType::UnlockSystemUI);
    }

    // The order of these three matters: the lock is made under the button and the animation is
    // added to the lock. All of them exist before the constructor's body runs.
    SceneObject& button = SceneObject::MakeAsleep("BagButton", &TestCanvas(), true);
    SceneObject& lock = SceneObject::MakeAsleep("Lock", &button, true);
    UnlockIconAnimation& animation = lock.Add<UnlockIconAnimation>();
};

TEST_F(UnlockTest, IconFliesToItsButtonAndOpensIt) {
    EXPECT_FALSE(CanBePressed());
    EXPECT_NE(button.Get<Image>()->GetMaterial(), nullptr);
    auto& screen = *Present();
    const auto& icon = *screen.Object().FindDeep("Icon");
    // The icon rests at the middle of the screen for the first 0.9 seconds. By 2.1 it has reached
    // the button, and by 3.1 the lock and the screen are gone.
    Pass(0.9);
    EXPECT_EQ(icon.GetTransform().Position(), screen.GetTransform().Position());
    Pass(1.2);
    EXPECT_NEAR(glm::distance(icon.GetTransform().Position(), button.GetTransform().Position()), 0, 1);
    EXPECT_TRUE(UI().CheckIsShowing(UIType::UnlockSystemUI)) << "it keeps touches away until the lock is gone";
    Pass(1);
    EXPECT_TRUE(CanBePressed());
    EXPECT_EQ(button.Get<Image>()->GetMaterial(), nullptr);
    EXPECT_FALSE(lock.IsActive());
    EXPECT_FALSE(UI().CheckIsShowing(UIType::UnlockSystemUI));
}

TEST_F(UnlockTest, ClosedEarlyTheButtonOpensAtItsNextRefresh) {
    Present()->Close();
    // Closing early skips the flight, and time alone does not open the button; it takes a refresh.
    Pass(2.5);
    EXPECT_FALSE(CanBePressed());
    button.SetActive(false);
    // With the button hidden, a refresh must not mark the animation as played, or the player would
    // miss it.
    animation.RefreshLockState();
    EXPECT_FALSE(unlocks().IsPlayIconUnlockAnimation("bag_main")) << "nobody has seen it yet";
    button.SetActive(true);
    Pass(1);
    EXPECT_TRUE(CanBePressed());

    // Waking a lock whose animation has played turns it off again at once, with no time passing.
    lock.SetActive(true);
    EXPECT_FALSE(lock.IsActive()) << "it has played";
    EXPECT_TRUE(CanBePressed());
}

TEST_F(UnlockTest, WhatOpensOnAnotherPageIsPresentedToo) {
    button.SetActive(false);
    ASSERT_TRUE(Present());
    Pass(0.9);
    EXPECT_TRUE(UI().CheckIsShowing(UIType::UnlockSystemUI));
    // There is no flight to a hidden button, so the screen is gone by 1.5 seconds, while in the
    // flight above it still shows at 2.1.
    Pass(0.6);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::UnlockSystemUI));
    button.SetActive(true);
    Pass(1);
    EXPECT_TRUE(CanBePressed());
}

TEST_F(UnlockTest, WithoutAButtonTheScreenCloses) {
    button.SetTag("");
    Present();
    Step();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::UnlockSystemUI));
    // Only the presentation is dropped; the system itself stays unlocked.
    EXPECT_TRUE(unlocks().IsUnlockSystem("bag_main"));
}

}  // namespace
}  // namespace client
