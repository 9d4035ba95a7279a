/*
 * Checks the camera flight that plays when the player arrives: it begins high up, ends behind him,
 * does not play a second time, and stops at a tap. Arrive builds the flight on a sleeping object,
 * wakes it and lets the player come; the tests then pass time and read the position of the main
 * camera.
 */
#include "world/camera/arrival_flight.h"

#include "engine/render/camera.h"
#include "tests/support/fields.h"
#include "tests/support/pointer.h"
#include "tests/world/actors/meadow_test.h"
#include "world/camera/camera_move.h"
#include "world/camera/start_camera.h"

namespace client {
namespace {

/// The player comes to the meadow, and a flight of four seconds is ready for him.
struct ArrivalFlightTest : MeadowTest {
    ArrivalFlightTest() {
        SceneObject::Make("Main Camera").Add<Camera>();
        AddPart("World/CameraRig");
    }
    static Ref<Transform> Point(glm::vec3 place) {
        auto& point = SceneObject::Make("point").GetTransform();
        point.SetPosition(place);
        return &point;
    }
    void Arrive() {
        if (arrival) arrival->Destroy();
        // Made asleep, so that the fields below are filled before SetActive wakes the components.
        arrival = &SceneObject::MakeAsleep("arrival", nullptr, false);
        const std::vector eyes{Point({90, 90, 90}), Point({0, 0, 0})}, looks{Point({20, 0, 20}), Point({0, 0, 0})};
        auto& flight = arrival->Add<StartCamera>();
        flight.SwitchOn(false);
        SetField(flight, "eye", eyes);
        SetField(flight, "look", looks);
        // A quarter of the way in a second makes 1 / 0.25 = 4 seconds, so after 0.5 the camera is
        // still high, and after 5 more the flight is over.
        SetField(flight, "speed", 0.25f);
        auto& start = arrival->Add<ArrivalFlight>();
        SetField(start, "flight", Ref<StartCamera>(&flight));
        SetField(start, "lastEye", eyes[1]);
        SetField(start, "lastLook", looks[1]);
        arrival->SetActive(true);
        EXPECT_TRUE(Comes("me", 20, 20));
    }
    static glm::vec3 Eye() { return Camera::Main()->GetTransform().Position(); }
    // The player stands at z 20. The flight's own points, at z 90 and z 0, both fall outside the
    // range, so a camera left on either does not pass.
    static bool IsBehindPlayer() { return CameraMove::Instance()->IsSwitchedOn() && Eye().z < 20 && Eye().z > 0; }

    Ref<SceneObject> arrival;
    Finger finger;
};

TEST_F(ArrivalFlightTest, TheCameraComesDownToThePlayerOnce) {
    Arrive();
    Pass(0.5);
    EXPECT_GT(Eye().y, 50);
    Pass(5);
    EXPECT_TRUE(IsBehindPlayer());
    Arrive();
    Pass(0.5);
    EXPECT_TRUE(IsBehindPlayer()) << "he knows the place by now";
}

TEST_F(ArrivalFlightTest, ATapEndsIt) {
    Arrive();
    Pass(0.5);
    finger.Tap(glm::vec2(300, 300));
    Pass(0.5);
    EXPECT_TRUE(IsBehindPlayer());
}

}  // namespace
}  // namespace client
