/*
 * Checks the small components that move or animate an object: a bullet that flies to its target, a
 * player that starts a state at a given frame, and a control that passes the ends of movements on
 * to callbacks. The fixture gives each test a fresh object.
 */
#include "spare/widgets/animation_helpers.h"

#include "engine/anim/animator.h"
#include "engine/base/record.h"
#include "engine/physics/collider.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"

namespace client {
namespace {

using glm::vec3;

struct AnimationHelpersTest : EngineTest {
    SceneObject& object = SceneObject::Make("object");
    // Turns false once the object is destroyed, so a test can ask for its end without touching the
    // object.
    Ref<SceneObject> alive = &object;
};

TEST_F(AnimationHelpersTest, ABulletFollowsItsTargetAndEndsThere) {
    auto& target = SceneObject::Make("target");
    target.GetTransform().SetPosition({20, 0, 0});
    auto& bullet = object.Add<ParticleBullet>();
    bullet.target = &target.GetTransform();
    bullet.useArc = true;
    // A step without time lets the bullet start before its flight is measured.
    Step(0);
    Step(1);
    // Half of a flight of two seconds: 10 of the 20 on the way, and the arc at a height of 2.
    EXPECT_EQ(object.GetTransform().Position(), vec3(10, 2, 0));
    target.GetTransform().SetPosition({0, 0, 20});
    Step(0.5);
    // The place is worked out anew between the start and the target as it stands now: after 1.5 of
    // 2 seconds that is 0.75 x 20 = 15.
    EXPECT_EQ(object.GetTransform().Position().z, 15);
    Step(0.5);
    EXPECT_FALSE(alive);
}

TEST_F(AnimationHelpersTest, ABulletWithoutAWayEndsAtOnce) {
    auto& target = SceneObject::Make("target");
    // Target and bullet are in the same place, so there is no way to fly and the bullet ends with
    // the first step. The other one is on its way until its target is destroyed.
    object.Add<ParticleBullet>().target = &target.GetTransform();
    auto& other = SceneObject::Make("other bullet");
    const Ref<SceneObject> otherAlive = &other;
    auto& lost = SceneObject::Make("lost");
    lost.GetTransform().SetPosition({5, 0, 0});
    other.Add<ParticleBullet>().target = &lost.GetTransform();
    Step();
    EXPECT_FALSE(alive);
    EXPECT_TRUE(otherAlive);
    lost.DestroyNow();
    Step();
    EXPECT_FALSE(otherAlive);
}

TEST_F(AnimationHelpersTest, AStateBeginsAtAFrameOfItsClip) {
    auto& animator = object.Add<Animator>();
    animator.SetMachine(StateMachine::Read("test", *ParseJson(R"({"states": [{"name": "Idle"},
        {"name": "Open", "clip": {"length": 1, "curves": [{"value": "position", "keys": [[0, 0], [1, 30]]}]}}]})")));
    auto& player = object.Add<AnimatorPlayFromFrame>();
    // This clip has no curves and only tells the length; the movement comes from the state's own
    // clip.
    auto clip = std::make_shared<AnimationClip>();
    clip->length = 1;
    SetField(player, "clip", std::shared_ptr<const AnimationClip>(clip));
    SetField(player, "frameRate", 30.0f);
    SetField(player, "stateName", std::string("Open"));
    // At 30 frames a second, frame 12 is 0.4 seconds into the clip, where the curve stands at 12.
    // Frames outside the clip are held to its first and last, 0 and 29.
    for (const auto& [frame, place] : {std::pair(12, 12), {45, 29}, {-3, 0}}) {
        player.PlayFromFrame(frame);
        EXPECT_NEAR(object.GetTransform().Position().x, place, 0.001f) << frame;
    }
}

TEST_F(AnimationHelpersTest, EndsOfMovementsReachWhoeverAskedLast) {
    auto& control = object.Add<AnimatorControl>();
    std::string told;
    control.Play(BaseAnimControl::AnimName::Start, [&] { told += "start "; });
    control.Play(BaseAnimControl::AnimName::Loop, [&] { told += "loop "; });
    control.eventClips = {{[&] { told += "once "; }, BaseAnimControl::EventName::Once}};
    // The callback given with Start is told once. The two calls that follow add nothing, and
    // neither does Keep, for which no event is set.
    control._StartAnimationEnd();
    control._EndAnimationEnd();
    control._StartAnimationTrans();
    control._CallEvent(BaseAnimControl::EventName::Once);
    control._CallEvent(BaseAnimControl::EventName::Keep);
    EXPECT_EQ(told, "start once ");
}

}  // namespace
}  // namespace client
