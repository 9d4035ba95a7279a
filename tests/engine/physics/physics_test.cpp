/*
 * Checks ray and shape queries, pointer events, triggers and falling bodies in small scenes whose
 * answers can be worked out by hand. Queries are asked right after a change, without a step, so
 * they must not depend on what the last step saw. Pointer events, triggers and bodies advance
 * through Step instead. Their handlers write words into one global list, which the tests compare
 * to check order and count.
 */
#include "engine/base/clock.h"
#include "engine/device/input.h"
#include "engine/physics/collider.h"
#include "engine/physics/collider_pointer.h"
#include "engine/physics/rigidbody.h"
#include "engine/physics/shape.h"
#include "engine/physics/trigger.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

using testing::ElementsAre;

class PhysicsTest : public EngineTest {
 protected:
    // Place and layer are set before the component is added, so it starts out on an object that is
    // already where it belongs.
    template <class T>
    static T& Make(glm::vec3 place, std::string_view layer = "Default") {
        auto& object = SceneObject::Make("solid");
        object.GetTransform().SetPosition(place);
        object.SetLayer(layer);
        return object.Add<T>();
    }
};

TEST_F(PhysicsTest, RaysHitTheNearestColliderOfTheirLayersWhereItIsNow) {
    auto& box = Make<BoxCollider>({0, 0, 10});
    auto& ball = Make<SphereCollider>({0, 0, 5}, "pet");
    const Ray ray{{0, 0, 0}, {0, 0, 1}};
    auto hit = Physics::Raycast(ray, 100);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, &ball);
    // The ball's centre is at 5 and its radius is 0.5, so the ray meets its surface at 4.5. The
    // box behind it begins at 9.5.
    EXPECT_NEAR(hit->distance, 4.5f, 0.01f);
    EXPECT_EQ(Physics::Raycast(ray, 100, MaskOf({"Default"}))->collider, &box);
    EXPECT_EQ(Physics::RaycastAll(ray, 100).size(), 2u);
    EXPECT_FALSE(Physics::Raycast(ray, 3));
    // No step follows these changes: the next query must already see the new place and leave out
    // the inactive box.
    ball.GetTransform().SetPosition({5, 0, 5});
    box.Object().SetActive(false);
    EXPECT_FALSE(Physics::Raycast(ray, 100));
    // The ball is now 5 to the side. A thin ray misses it, but a sphere of radius 5 reaches it,
    // since 5 + 0.5 is more than 5.
    hit = Physics::SphereCast(ray, 5, 100);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, &ball);
    ball.Object().DestroyNow();
    EXPECT_FALSE(Physics::SphereCast(ray, 5, 100));
}

TEST_F(PhysicsTest, MeasuresCountFromTheMomentTheyAreSet) {
    // A miss gives -1, which is far from the expected distances and so fails the comparison
    // instead of crashing on an empty hit.
    const auto distance = [] {
        const auto hit = Physics::Raycast({{0, 0, 0}, {0, 0, 1}}, std::numeric_limits<float>::infinity());
        return hit ? hit->distance : -1;
    };
    auto& box = Make<BoxCollider>({0, 0, 10});
    EXPECT_NEAR(distance(), 9.5f, 0.01f);
    // Half of the depth 4 lies in front of the centre: 10 - 2 = 8. The scale of 2 below doubles
    // that half, which gives 10 - 4 = 6.
    box.size = {1, 1, 4};
    EXPECT_NEAR(distance(), 8, 0.01f);
    box.GetTransform().SetLocalScale({1, 1, 2});
    EXPECT_NEAR(distance(), 6, 0.01f);
    auto& ball = Make<SphereCollider>({0, 0, 5});
    ball.radius = 2;
    EXPECT_NEAR(distance(), 3, 0.01f);
    // Two triangles with a gap between them.
    auto& mesh = Make<MeshCollider>({0, 0, 2});
    // The triangles cover x from 1 to 2 and from -2 to -1, so the ray at x = 0 passes between them
    // and still meets the ball at 3. A mesh treated as its convex hull would stop it at 2.
    mesh.SetCorners({{1, -1, 0}, {1, 1, 0}, {2, 0, 0}, {-1, -1, 0}, {-1, 1, 0}, {-2, 0, 0}});
    EXPECT_NEAR(distance(), 3, 0.01f);
    // The left triangle now spans x from -0.5 to 0.5 and closes the way at 2.
    mesh.GetTransform().SetPosition({1.5f, 0, 2});
    EXPECT_NEAR(distance(), 2, 0.01f);
}

TEST_F(PhysicsTest, FlatShapesAnswerAboutPoints) {
    auto& box = Make<BoxShape>({0, 0, 0});
    auto& circle = Make<CircleShape>({3, 0, 0});
    EXPECT_TRUE(box.Contains({0.4f, 0.4f}));
    EXPECT_FALSE(box.Contains({0.6f, 0}));
    // Each axis is clamped on its own: 5 is cut to the edge at 0.5, while 0.25 lies within the box
    // and stays.
    EXPECT_EQ(box.ClosestPoint({5, 0.25f}), glm::vec2(0.5f, 0.25f));
    EXPECT_EQ(box.Bounds(), (Rectangle{-0.5f, -0.5f, 1, 1}));
    EXPECT_THAT(Shape::Hits({-5, 0}, {1, 0}, 100), ElementsAre(&box, &circle));
    // With no direction and no length the query asks about a single point, and (3, 0) lies within
    // the circle but not in the box.
    EXPECT_THAT(Shape::Hits({3, 0}, {0, 0}, 0), ElementsAre(&circle));
    EXPECT_TRUE(Shape::Hits({-5, 0}, {-1, 0}, 100).empty());
}

// The fixture does not empty this, so words that a test leaves behind would turn up in the next
// comparison. Taking them out with std::exchange prevents that.
std::vector<std::string> heard;

class PointerEar : public ColliderPointer {
    DESCRIBE(PointerEar, ColliderPointer)
    void OnEnter() override { heard.push_back("enter"); }
    void OnExit() override { heard.push_back("exit"); }
    void OnDown() override { heard.push_back("down"); }
    void OnDrag() override { heard.push_back("drag"); }
    void OnUp() override { heard.push_back("up"); }
    void OnClick() override { heard.push_back("click"); }
};
REGISTER(PointerEar)

TEST_F(PhysicsTest, CollidersAndFlatShapesHearOfThePointer) {
    SceneObject::Make("Main Camera").Add<Camera>();
    const glm::vec2 middle(640, 360), edge(0, 0);
    // Posts one event, runs one step and hands over the words heard, leaving the list empty for
    // the next call.
    const auto send = [](InputEvent::Kind kind, glm::vec2 place) {
        Input::Post({.kind = kind, .position = place});
        Step();
        return std::exchange(heard, {});
    };
    for (Component* solid : {static_cast<Component*>(&Make<BoxCollider>({0, 0, 5})),
                             static_cast<Component*>(&Make<CircleShape>({0, 0, 0}))}) {
        solid->Object().Add<PointerEar>();
        EXPECT_THAT(send(InputEvent::PointerMove, middle), ElementsAre("enter"));
        // A press already counts as the first drag, in the same step and without any movement.
        EXPECT_THAT(send(InputEvent::PointerDown, middle), ElementsAre("down", "drag"));
        EXPECT_THAT(send(InputEvent::PointerUp, middle), ElementsAre("up", "click"));
        solid->Object().DestroyNow();
        // Runs a step after the solid under the pointer is gone. Its words are dropped, and the
        // next solid must again begin with "enter".
        send(InputEvent::PointerMove, middle);
    }
    Make<BoxCollider>({0, 0, 5}).Object().Add<PointerEar>();
    send(InputEvent::PointerDown, middle);
    // The object that was pressed keeps hearing drags after the pointer has left it, but letting
    // go elsewhere gives no click.
    EXPECT_THAT(send(InputEvent::PointerMove, edge), ElementsAre("exit", "drag"));
    EXPECT_THAT(send(InputEvent::PointerUp, edge), ElementsAre("up"));
}

TEST_F(PhysicsTest, WhatAnOverlayShowsTakesThePointerFirst) {
    auto& camera = SceneObject::Make("Main Camera").Add<Camera>();
    auto& overlay = SceneObject::Make("Map Camera").Add<Camera>();
    overlay.isOverlay = true;
    overlay.layers = MaskOf({"map"});
    // The masks are complements, so the place on the map is shown by the overlay alone.
    camera.layers = LayerMask{~overlay.layers.bits};
    camera.overlays = {&overlay};
    // This box is nearer than the place at 9, yet the place must get the pointer, because the
    // overlay lies on top of the camera's picture.
    Make<BoxCollider>({0, 0, 2});
    auto& place = Make<BoxCollider>({0, 0, 9}, "map");
    place.Object().Add<PointerEar>();
    Input::Post({.kind = InputEvent::PointerMove, .position = {640, 360}});
    Step();
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("enter"));
    // No new pointer event is posted: the step itself has to notice that the place is no longer
    // shown.
    overlay.SwitchOn(false);
    Step();
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("exit"));
}

class TouchEar : public Component, public TriggerHandler, public CollisionHandler {
    DESCRIBE(TouchEar, Component)
    void OnTriggerEnter(Collider& other) override { heard.push_back("in " + other.Object().Name()); }
    void OnTriggerStay(Collider&) override { heard.push_back("stay"); }
    void OnTriggerExit(Collider& other) override { heard.push_back("out " + other.Object().Name()); }
    void OnCollisionEnter(Collider& other, glm::vec3) override { heard.push_back("on " + other.Object().Name()); }
};
REGISTER(TouchEar)

TEST_F(PhysicsTest, ATriggerHearsOncePerStepWhoIsInIt) {
    auto& gate = Make<BoxCollider>({0, 0, 0});
    gate.SetTrigger(true);
    gate.Object().Add<TouchEar>();
    auto& walker = Make<BoxCollider>({5, 0, 0}, "player");
    walker.Object().SetName("walker");
    const auto after = [&](float place) {
        walker.GetTransform().SetPosition({place, 0, 0});
        Step(Clock::fixedStep);
        return std::exchange(heard, {});
    };
    EXPECT_THAT(after(5), ElementsAre());
    // Two unit boxes overlap while their centres are less than 1 apart, so 0.9 is inside and 1.1
    // is outside.
    EXPECT_THAT(after(0.9f), ElementsAre("in walker"));
    EXPECT_THAT(after(0), ElementsAre("stay"));
    EXPECT_THAT(after(1.1f), ElementsAre("out walker"));
    // Puts the walker back inside. The words are ignored here, but taking them out keeps them from
    // the next comparison.
    after(0);
    walker.Object().SetActive(false);
    EXPECT_THAT(after(0), ElementsAre("out walker"));
    walker.Object().SetActive(true);
    after(0);
    // An exit hands over a reference to the other collider, and after this call there is none
    // left, so nothing may be heard.
    walker.Object().DestroyNow();
    Step(Clock::fixedStep);
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(PhysicsTest, ABodyFallsUntilItLiesOnSomethingSolid) {
    auto& stone = Make<SphereCollider>({0, 5, 0});
    auto& body = stone.Object().Add<Rigidbody>();
    stone.Object().Add<TouchEar>();
    // Lies in the path of the stone and must not hold it up, being a trigger.
    Make<BoxCollider>({0, 3, 0}).SetTrigger(true);
    // Its near face is at 0.9 - 0.4 = 0.5, exactly where the surface of the stone passes.
    Make<BoxCollider>({0.9f, 3, 0}).size = {0.8f, 9, 9};  // a wall that it slides along
    auto& ground = Make<BoxCollider>({0, 0, 0});
    ground.size = {20, 1, 20};
    ground.Object().SetName("ground");
    const auto height = [&] { return stone.GetTransform().Position().y; };
    // The expected drop of 9.81 / 8 is g * t * t / 2 for half a second, so these 25 steps rely on
    // a fixed step of 0.02 seconds.
    for (int i = 0; i < 25; ++i) Step(Clock::fixedStep);
    EXPECT_NEAR(height(), 5 - 9.81f / 8, 0.1f);
    for (int i = 0; i < 100; ++i) Step(Clock::fixedStep);
    // At rest the centre is the ground's upper face at 0.5 plus the radius of 0.5.
    EXPECT_NEAR(height(), 1, 0.03f);
    // The stone lies there for many steps, but the start of the contact is told once. Other words
    // in the list do not matter here.
    EXPECT_EQ(std::ranges::count(std::exchange(heard, {}), "on ground"), 1);
    body.isKinematic = true;
    // With the ground gone, an ordinary body would fall again; a kinematic one must stay where it
    // is.
    ground.Object().DestroyNow();
    Step(1);
    EXPECT_NEAR(height(), 1, 0.03f);
}

}  // namespace
}  // namespace engine
