/*
 * Checks how the camera trails its target, zooms between its eye points, looks ahead of a walker
 * and is lent to a film. The fixture puts the camera rig together with three eye points and a
 * player at (3, 0, 20); a test calls Follow, moves the player or posts input, and steps frame by
 * frame. The expected places are worked out from those numbers, so a change to the points or to
 * the player's start changes them too.
 */
#include "world/camera/camera_move.h"

#include "app/move_hold.h"
#include "engine/device/input.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"

namespace client {
namespace {

/// A camera whose eyes are 5 units behind its target, or 10, with one between them that is higher.
struct CameraMoveTest : EngineTest {
    CameraMoveTest() {
        auto& object = SceneObject::MakeAsleep("rig", nullptr, false);
        move = &object.Add<CameraMove>();
        for (const auto& [name, place] :
             {std::pair("eyeNear", glm::vec3(0, 0, -5)), {"eyeCenter", {0, 6, -7.5}}, {"eyeFar", {0, 0, -10}}})
            SetField(*move, name, Place(name, place, &object));
        SetField(*move, "moveFollowOffsetEnabled", true);
        object.SetActive(true);
        Step();
    }
    static Ref<Transform> Place(const char* name, glm::vec3 place, SceneObject* parent = nullptr) {
        auto& made = SceneObject::Make(name, parent).GetTransform();
        made.SetLocalPosition(place);
        return &made;
    }
    // The player moves before each frame is stepped, so the camera has already answered the last
    // move when this returns.
    void Frames(int count, glm::vec3 step = {0, 0, 0}) {
        for (int i = 0; i < count; ++i) {
            player->SetPosition(player->Position() + step);
            Step();
        }
    }
    glm::vec3 Eye() const { return camera.GetTransform().Position(); }
    /// On the ground, from the player.
    glm::vec2 LooksAt() const {
        const auto& own = camera.GetTransform();
        // Dividing by the z of the view direction stretches it until it spans the gap in z to the
        // player. What is left in x and y is how far the line of sight passes beside him. The view
        // must not be at right angles to z, or this divides by zero.
        const auto at = own.Position() + own.Forward() * (player->Position().z - own.Position().z) / own.Forward().z;
        return glm::vec2(at - player->Position());
    }

    // Members are made before the constructor's body runs, so the main camera and the player are
    // there when the rig wakes.
    Camera& camera = SceneObject::Make("Main Camera").Add<Camera>();
    Ref<Transform> player = Place("player", {3, 0, 20});
    CameraMove* move;
};

testing::Matcher<glm::vec3> IsNear(glm::vec3 place, float by = 0.01f) {
    return testing::ResultOf([=](glm::vec3 is) { return glm::distance(is, place); }, testing::Le(by));
}

TEST_F(CameraMoveTest, ItIsThereAtOnceAndThenTrailsThePlayer) {
    move->Follow(player);
    EXPECT_THAT(Eye(), IsNear({3, 0, 10}));
    player->SetPosition({13, 0, 20});
    Step();
    // The player jumps 10 to the side. A quarter of that is 2.5 and half of it 1.25, so the eye is
    // at x 4.25 after one frame.
    EXPECT_THAT(Eye(), IsNear({3 + 10 * 0.25f * 0.5f, 0, 10})) << "half the way to a quarter of the way";
    Frames(60);
    EXPECT_THAT(Eye(), IsNear({13, 0, 10}));
    // Lives until the end of the test, so the camera stays where it is although the player has
    // gone to the origin.
    MoveHold screen;
    player->SetPosition({0, 0, 0});
    Frames(5);
    EXPECT_THAT(Eye(), IsNear({13, 0, 10})) << "a screen is open";
}

TEST_F(CameraMoveTest, TwoFingersBringItNearOnACurve) {
    move->Follow(player);
    const auto touch = [](int finger, InputEvent::Kind kind, float x) {
        Input::Post({.kind = kind, .pointer = finger, .position = {x, 300}});
    };
    touch(0, InputEvent::PointerDown, 300);
    touch(1, InputEvent::PointerDown, 400);
    Step();
    touch(1, InputEvent::PointerMove, 490);
    Step();
    // The fingers go from 100 apart to 190. Those 90 take 90 * 2 * 10 / 3600 = 0.5 off the full
    // zoom of 1.
    EXPECT_NEAR(move->curZoom, 1 - 90 * 2 * 10 / 3600.0, 0.001);
    Frames(60);
    // Half way on a curve with the higher eye as its control point: y is half of 6, z is -7.5, and
    // the player's (3, 0, 20) is added.
    EXPECT_THAT(Eye(), IsNear({3, 3, 12.5})) << "half way it is highest";
}

TEST_F(CameraMoveTest, ItLooksAheadOfWhoWalks) {
    move->Follow(player);
    // With a quarter of the gap closed in each frame, the gap settles where d = 0.75 * (d + 0.01),
    // which is 0.03.
    constexpr double lag = 3 * 0.01;  // of what makes a quarter of the way in each frame
    Frames(90, {0.01f, 0, 0});
    EXPECT_NEAR(LooksAt().x, 0.125 - lag, 0.02);
    Frames(90, {0.01f, 0, 0});
    // Twice the frames give four times the lead, 0.125 and then 0.5, so it grows slowly at first.
    EXPECT_NEAR(LooksAt().x, 0.5 - lag, 0.02);
    Frames(120);
    EXPECT_NEAR(LooksAt().x, 0, 0.01) << "he has stood long enough";
}

TEST_F(CameraMoveTest, AFilmTakesItAndGivesItBack) {
    move->Follow(player);
    const auto boss = Place("boss", {30, 0, 30}), eye = Place("eye", {30, 5, 24});
    move->isCinematicMode = true;
    move->SetShiftMove(CameraMove::ZoomIn, eye, boss);
    move->SetCameraZoom();
    EXPECT_THAT(Eye(), IsNear({30, 5, 24})) << "at once";
    move->SetShiftMove(CameraMove::ZoomOut, eye, boss);
    move->CameraLockPlayer();
    EXPECT_EQ(move->target, player);
    player->Object().DestroyNow();
    // Nothing is expected afterwards; the frame just has to pass without its target.
    Step();  // nothing to follow
}

}  // namespace
}  // namespace client
