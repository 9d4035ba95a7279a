/*
 * Drives ModelAnim on a small hand-written state machine and checks which callbacks are heard,
 * which state the animator reaches and how fast it plays. The animator and the AnimEvent share one
 * child object, while ModelAnim is given the parent. A test asks for a movement, steps the engine,
 * then reads the list of what was told or the animator's state.
 */
#include "render/model_anim.h"

#include "engine/anim/animator.h"
#include "engine/base/record.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct ModelAnimTest : EngineTest {
    ModelAnimTest() {
        // The attack raises its events at 0.3, 0.6 and 1, so a single step of one second passes
        // all three. Dance starts only while the number is 2.
        animator.SetMachine(StateMachine::Read("test", *ParseJson(R"({
            "parameters": {"Idle": "Trigger", "F_NorAtk": "Trigger", "F_Hit": "Trigger", "Walk1": "Bool", "dance": "Int"},
            "states": [{"name": "Idle", "clip": {"length": 1, "loops": true}},
                       {"name": "Walk", "clip": {"length": 1, "loops": true}, "transitions": [{"to": "Idle", "when": ["!Walk1"]}]},
                       {"name": "Dance", "clip": {"length": 1}, "transitions": [{"to": "Idle", "after": 1}]},
                       {"name": "Attack", "clip": {"length": 1, "events": [
                           {"at": 0.3, "operation": "OnSlashEvent"}, {"at": 0.6, "operation": "OnHitEvent"},
                           {"at": 1, "operation": "OnEndEvent"}]}}],
            "fromAny": [{"to": "Attack", "when": ["F_NorAtk"]}, {"to": "Idle", "when": ["Idle"]},
                        {"to": "Walk", "when": ["Walk1"]}, {"to": "Dance", "when": ["dance=2"]}]})")));
    }
    ModelAnim::Callback Tell(std::string what) {
        return [this, what] { told.push_back(what); };
    }

    SceneObject& model = SceneObject::Make("model");
    AnimEvent& events = SceneObject::Make("body", &model).Add<AnimEvent>();
    Animator& animator = events.Object().Add<Animator>();
    // Optional, so that a test can destroy it while the animator and its events live on.
    std::optional<ModelAnim> anim{std::in_place, &model};
    std::vector<std::string> told;
};

TEST_F(ModelAnimTest, WhoAskedForAMovementHearsOfItsMoments) {
    // Stays subscribed for the whole test and so proves that the end event fires even when the
    // movement's own callback stays silent.
    const auto beside = events.endCallback.Add(Tell("someone else hears it too"));
    anim->PlayFightAttack1(
        [&] {
            told.push_back("end");
            // Asked for from inside the end event: the new callback must wait for the second
            // attack's own end and not be run by the event being delivered.
            anim->PlayFightAttack1(Tell("second end"), {}, {});
        },
        Tell("slash"), Tell("hit"));
    Step(0);
    Step(1);
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("slash", "hit", "end", "someone else hears it too"));
    Step(1);
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("second end", "someone else hears it too"));

    anim->PlayFightAttack1(Tell("nobody hears it"), {}, {});
    // Destroyed in mid-attack. The event still comes, but the callback handed to ModelAnim must
    // not run any more.
    anim.reset();
    Step(2);
    EXPECT_THAT(told, ElementsAre("someone else hears it too"));
}

TEST_F(ModelAnimTest, EachMovementEndsTheOneBefore) {
    // The speed belongs to the attack; the walk after it has to be back at 1.
    anim->SetAnimSpeed(3);
    anim->PlayFightAttack1({}, {}, {});
    anim->PlayWalk(true, false);
    Step();
    EXPECT_EQ(animator.State(), "Walk");
    EXPECT_EQ(animator.Speed(), 1);
    // The machine has no parameter of this name, so the walk simply goes on.
    anim->PlayTriggerAnim("0", Tell("hit"), Tell("end"));
    Step();
    EXPECT_EQ(animator.State(), "Walk");
    anim->PlayIdle();
    Step();
    EXPECT_EQ(animator.State(), "Idle");
}

TEST_F(ModelAnimTest, AMovementAskedForByNumberPlaysOnce) {
    anim->OnUpdate();
    anim->PlayIntegerAnim("dance", 2, {});
    Step();
    // If the number stayed at 2, the way from any state would lead back into Dance after its
    // second is over, and Idle would not last.
    anim->OnUpdate();
    EXPECT_EQ(animator.State(), "Dance");
    Step(1.1);
    EXPECT_EQ(animator.State(), "Idle");
}

}  // namespace
}  // namespace client
