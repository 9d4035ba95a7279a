#include "engine/device/input.h"
#include "engine/physics/collider.h"
#include "engine/physics/collider_pointer.h"
#include "engine/physics/shape.h"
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
    EXPECT_NEAR(hit->distance, 4.5f, 0.01f);
    EXPECT_EQ(Physics::Raycast(ray, 100, MaskOf({"Default"}))->collider, &box);
    EXPECT_EQ(Physics::RaycastAll(ray, 100).size(), 2u);
    EXPECT_FALSE(Physics::Raycast(ray, 3));
    ball.GetTransform().SetPosition({5, 0, 5});
    box.Object().SetActive(false);
    EXPECT_FALSE(Physics::Raycast(ray, 100));
    hit = Physics::SphereCast(ray, 5, 100);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, &ball);
    ball.Object().DestroyNow();
    EXPECT_FALSE(Physics::SphereCast(ray, 5, 100));
}

TEST_F(PhysicsTest, MeasuresCountFromTheMomentTheyAreSet) {
    const auto distance = [] {
        const auto hit = Physics::Raycast({{0, 0, 0}, {0, 0, 1}}, std::numeric_limits<float>::infinity());
        return hit ? hit->distance : -1;
    };
    auto& box = Make<BoxCollider>({0, 0, 10});
    EXPECT_NEAR(distance(), 9.5f, 0.01f);
    box.size = {1, 1, 4};
    EXPECT_NEAR(distance(), 8, 0.01f);
    box.GetTransform().SetLocalScale({1, 1, 2});
    EXPECT_NEAR(distance(), 6, 0.01f);
    auto& ball = Make<SphereCollider>({0, 0, 5});
    ball.radius = 2;
    EXPECT_NEAR(distance(), 3, 0.01f);
    // Two triangles with a gap between them.
    auto& mesh = Make<MeshCollider>({0, 0, 2});
    mesh.SetCorners({{1, -1, 0}, {1, 1, 0}, {2, 0, 0}, {-1, -1, 0}, {-1, 1, 0}, {-2, 0, 0}});
    EXPECT_NEAR(distance(), 3, 0.01f);
    mesh.GetTransform().SetPosition({1.5f, 0, 2});
    EXPECT_NEAR(distance(), 2, 0.01f);
}

TEST_F(PhysicsTest, FlatShapesAnswerAboutPoints) {
    auto& box = Make<BoxShape>({0, 0, 0});
    auto& circle = Make<CircleShape>({3, 0, 0});
    EXPECT_TRUE(box.Contains({0.4f, 0.4f}));
    EXPECT_FALSE(box.Contains({0.6f, 0}));
    EXPECT_EQ(box.ClosestPoint({5, 0.25f}), glm::vec2(0.5f, 0.25f));
    EXPECT_THAT(Shape::Hits({-5, 0}, {1, 0}, 100), ElementsAre(&box, &circle));
    EXPECT_THAT(Shape::Hits({3, 0}, {0, 0}, 0), ElementsAre(&circle));
    EXPECT_TRUE(Shape::Hits({-5, 0}, {-1, 0}, 100).empty());
}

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
    const auto send = [](InputEvent::Kind kind, glm::vec2 place) {
        Input::Post({.kind = kind, .position = place});
        Step();
        return std::exchange(heard, {});
    };
    for (Component* solid : {static_cast<Component*>(&Make<BoxCollider>({0, 0, 5})),
                             static_cast<Component*>(&Make<CircleShape>({0, 0, 0}))}) {
        solid->Object().Add<PointerEar>();
        EXPECT_THAT(send(InputEvent::PointerMove, middle), ElementsAre("enter"));
        EXPECT_THAT(send(InputEvent::PointerDown, middle), ElementsAre("down", "drag"));
        EXPECT_THAT(send(InputEvent::PointerUp, middle), ElementsAre("up", "click"));
        solid->Object().DestroyNow();
        send(InputEvent::PointerMove, middle);
    }
    Make<BoxCollider>({0, 0, 5}).Object().Add<PointerEar>();
    send(InputEvent::PointerDown, middle);
    EXPECT_THAT(send(InputEvent::PointerMove, edge), ElementsAre("exit", "drag"));
    EXPECT_THAT(send(InputEvent::PointerUp, edge), ElementsAre("up"));
}

}  // namespace
}  // namespace engine
