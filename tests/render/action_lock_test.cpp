/*
 * Checks that the player cannot start another action while his own character plays a listed
 * animation state. The behaviour beside the animator takes canClickAction away when such a state
 * is entered and gives it back when the clip has run through once, the state is left or the object
 * goes. Whose character it is follows from comparing guids.
 */
#include "render/action_lock.h"

#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/base/record.h"
#include "render/spine_md.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"

namespace client {
namespace {

struct ActionLockTest : EngineTest {
    ActionLockTest() {
        PlayerSetting::Login::guid = "me";
        model.mainChar = std::make_shared<Character>();
        model.mainChar->guid = "me";
        animator.SetMachine(StateMachine::Read("test", *ParseJson(R"({"states": [{"name": "Idle"},
            {"name": "Wave", "clip": {"length": 1, "loops": true}}, {"name": "Walk"}]})")));
        SetField(object.Add<LockAnimationStateBehaviour>(), "states", std::vector<std::string>{"Wave"});
    }
    static bool CanClick() { return Player().canClickAction; }

    SceneObject& object = SceneObject::Make("me");
    SpineMD& model = object.Add<SpineMD>();
    Animator& animator = object.Add<Animator>();
};

TEST_F(ActionLockTest, ThePlayersOwnActionKeepsHimFromAnother) {
    animator.Play("Walk");
    EXPECT_TRUE(CanClick());
    animator.Play("Wave");
    EXPECT_FALSE(CanClick());
    Step(0.5);
    EXPECT_FALSE(CanClick());
    // 0.5 and 0.6 make 1.1 seconds, past the clip's length of 1, although the clip loops and the
    // state is still Wave.
    Step(0.6);
    EXPECT_TRUE(CanClick()) << "once through is enough";
    animator.Play("Wave");
    EXPECT_FALSE(CanClick());
    animator.Play("Walk");
    EXPECT_TRUE(CanClick());
    animator.Play("Wave");
    object.DestroyNow();
    EXPECT_TRUE(CanClick()) << "gone in the middle of it";
}

TEST_F(ActionLockTest, ThoseOfOthersDoNot) {
    model.mainChar->guid = "someone else";
    animator.Play("Wave");
    EXPECT_TRUE(CanClick());
    model.mainChar = nullptr;
    // Leaves Wave first, so that playing it again enters the state anew.
    animator.Play("Idle");
    animator.Play("Wave");
    EXPECT_TRUE(CanClick());
}

}  // namespace
}  // namespace client
