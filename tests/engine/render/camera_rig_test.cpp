/*
 * Checks how a virtual camera places and sizes the real camera through its framing, a confiner and
 * a target group. The fixture switches damping off, so a step should reach the final place at once
 * and exact positions can be compared. A test moves the target or changes a setting, then steps
 * and reads the camera.
 */
#include "engine/render/camera_rig.h"

#include "engine/physics/shape.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

using glm::vec2;

/// The picture is 16 units wide and 9 high.
struct CameraRigTest : EngineTest {
    CameraRigTest() {
        camera.isOrthographic = true;
        camera.GetTransform().SetPosition({50, 0, -10});
        framing.dampingX = framing.dampingY = framing.dampingZ = 0;
        rig.size = 4.5f;
        rig.follow = &target.GetTransform();
    }
    vec2 After(double seconds = 0.02) {
        Step(seconds);
        return camera.GetTransform().Position();
    }

    // The order of these members matters: the rig needs the camera's object and the framing needs
    // the rig's, and members are made in the order of their declaration.
    Camera& camera = SceneObject::Make("Camera").Add<Camera>();
    VirtualCamera& rig = SceneObject::Make("VCam", &camera.Object()).Add<VirtualCamera>();
    CameraFraming& framing = rig.Object().Add<CameraFraming>();
    SceneObject& target = SceneObject::Make("target");
};

TEST_F(CameraRigTest, KeepsWhatItFollowsAtItsPlaceInThePicture) {
    target.GetTransform().SetPosition({3, 2, 0});
    EXPECT_EQ(After(), vec2(3, 2));
    EXPECT_EQ(camera.size, 4.5f);
    EXPECT_EQ(camera.GetTransform().Position().z, -10);
    // Three quarters across is 4 units right of the middle, so the camera has to move to x = -1.
    framing.screenX = 0.75f;
    After();
    EXPECT_LT(glm::distance(vec2(camera.View().ToViewport({3, 2, 0})), vec2(0.75f, 0.5f)), 1e-5f);

    framing.screenX = 0.5f;
    framing.dampingX = 1;
    // Starts 10 units away from the goal at x = 3. The limits below require a gradual approach
    // that is nearly done after one second.
    rig.ForcePosition({13, 2, -10}, {1, 0, 0, 0});
    EXPECT_LT(After(0.1).x, 12);
    EXPECT_GT(After(0.1).x, 4);
    EXPECT_NEAR(After(0.8).x, 3, 0.2f);

    camera.size = 5;
    rig.SwitchOn(false);
    target.GetTransform().SetPosition({0, 0, 0});
    EXPECT_NEAR(After().x, 3, 0.2f) << "the camera is its own again";
}

TEST_F(CameraRigTest, ShowsNothingBeyondTheBounds) {
    auto& bounds = SceneObject::Make("bounds").Add<BoxShape>();
    bounds.size = {20, 20};
    auto& confiner = rig.Object().Add<CameraConfiner>();
    confiner.bounds = &bounds;
    target.GetTransform().SetPosition({9, -3, 0});
    // The bounds reach 10 to each side and the picture 8, so the centre can go as far as x = 2.
    // Vertically 10 - 4.5 = 5.5 leaves -3 as it is.
    EXPECT_LT(glm::distance(After(), vec2(2, -3)), 0.001f);
    bounds.size.x = 10;
    EXPECT_LT(glm::distance(After(), vec2(0, -3)), 0.001f) << "narrower than the picture";
    // Now the centre alone is kept inside, so it may go to the edge of the bounds at 5.
    confiner.confinesEdges = false;
    EXPECT_LT(glm::distance(After(), vec2(5, -3)), 0.001f);
    bounds.SwitchOn(false);
    EXPECT_EQ(After(), vec2(9, -3));
}

TEST_F(CameraRigTest, KeepsAGroupTogetherInThePicture) {
    auto& group = target.Add<CameraTargetGroup>();
    After();
    // An empty group has no middle, so the camera must keep its place and not jump to the origin.
    EXPECT_EQ(After(), vec2(50, 0)) << "there is nobody yet";
    auto& left = SceneObject::Make("left").GetTransform();
    auto& right = SceneObject::Make("right").GetTransform();
    right.SetPosition({4, 2, 0});
    group.Add(left, 1);
    group.Add(right, 1);
    EXPECT_EQ(After(), vec2(2, 1));
    EXPECT_EQ(camera.size, 2);
    right.SetPosition({40, 2, 0});
    After();
    EXPECT_EQ(camera.size, 4.5f) << "no farther away than its own size";
    // The destroyed member has to drop out of the group. The one left has no extent, yet the size
    // stops at 1 and does not shrink to zero.
    right.Object().DestroyNow();
    EXPECT_EQ(After(), vec2(0, 0));
    EXPECT_EQ(camera.size, 1);
}

}  // namespace
}  // namespace engine
