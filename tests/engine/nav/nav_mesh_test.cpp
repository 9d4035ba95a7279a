#include "engine/nav/nav_mesh.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

using glm::vec3;

struct NavMeshTest : EngineTest {
    /// A surface between four corners that follow each other, around the given place.
    static SceneObject& Surface(vec3 a, vec3 b, vec3 c, vec3 d, vec3 place = {0, 0, 0}) {
        auto& object = SceneObject::MakeAsleep("Ground", nullptr, false);
        object.GetTransform().SetPosition(place);
        object.Add<WalkableGround>().corners = {a, b, c, a, c, d};
        object.SetActive(true);
        return object;
    }
    static SceneObject& Floor(float halfWidth, float halfDepth, vec3 place = {0, 0, 0}) {
        return Surface({-halfWidth, 0, -halfDepth}, {halfWidth, 0, -halfDepth}, {halfWidth, 0, halfDepth},
                       {-halfWidth, 0, halfDepth}, place);
    }
    /// Along z, 3 high, at x = 0.
    static SceneObject& Wall(float from, float to) {
        return Surface({0, 0, from}, {0, 3, from}, {0, 3, to}, {0, 0, to});
    }
};

TEST_F(NavMeshTest, TheNearestPointLiesOnTheGroundWithinTheRadius) {
    EXPECT_FALSE(NavMesh::Nearest({0, 0, 0}, 10));
    auto& floor = Floor(10, 10, {100, 5, 0});
    const auto below = NavMesh::Nearest({103, 8, 2}, 5);
    ASSERT_TRUE(below);
    EXPECT_LT(glm::distance(*below, vec3(103, 5, 2)), 0.06f);
    EXPECT_FALSE(NavMesh::Nearest({103, 8, 2}, 2.9f));

    const auto beside = NavMesh::Nearest({115, 5, 0}, 10);
    ASSERT_TRUE(beside);
    EXPECT_NEAR(beside->x, 109.3f, 0.3f);  // people keep their distance from an edge

    floor.SetActive(false);
    EXPECT_FALSE(NavMesh::Nearest({103, 8, 2}, 5));
}

TEST_F(NavMeshTest, HeightsFollowSlopesThatPeopleCanClimb) {
    Surface({-10, 0, -10}, {10, 10, -10}, {10, 10, 10}, {-10, 0, 10});
    for (const float x : {-6.0f, 0.0f, 6.0f}) {
        const auto ground = NavMesh::Nearest({x, 5 + x / 2, 0}, 5);
        ASSERT_TRUE(ground) << x;
        EXPECT_LT(glm::distance(*ground, vec3(x, 5 + x / 2, 0)), 0.2f) << x;
    }
    Surface({0, 0, 90}, {5, 15, 90}, {5, 15, 110}, {0, 0, 110});
    EXPECT_FALSE(NavMesh::Nearest({2, 6, 100}, 10));
}

TEST_F(NavMeshTest, WaysLeadAroundWallsAndOverNeighbouringGrounds) {
    Floor(10, 10, {-10, 0, 0});
    Floor(10, 10, {10, 0, 0});
    Wall(-10, 5);
    const auto path = NavMesh::FindPath({-5, 0, 0}, {5, 0, 0});
    EXPECT_TRUE(path.isWhole);
    ASSERT_GE(path.corners.size(), 3u);
    EXPECT_LT(glm::distance(path.corners.front(), vec3(-5, 0, 0)), 0.1f);
    EXPECT_LT(glm::distance(path.corners.back(), vec3(5, 0, 0)), 0.1f);
    EXPECT_NEAR(path.Length(), 15, 1);

    const auto straight = NavMesh::FindPath({-5, 0, 8}, {5, 0, 8});
    EXPECT_NEAR(straight.Length(), 10, 0.1f);
}

TEST_F(NavMeshTest, WaysEndWhereTheGroundDoes) {
    Floor(10, 10);
    Floor(10, 10, {30, 0, 0});
    const auto path = NavMesh::FindPath({0, 0, 0}, {30, 0, 0});
    EXPECT_FALSE(path.isWhole);
    ASSERT_FALSE(path.corners.empty());
    EXPECT_NEAR(path.corners.back().x, 9.3f, 0.3f);
    EXPECT_TRUE(NavMesh::FindPath({0, 0, 0}, {0, 0, 50}).corners.empty());
}

TEST_F(NavMeshTest, StraightWaysAreBlockedByWallsAndEdges) {
    Floor(10, 10);
    Wall(-10, 0);
    EXPECT_FALSE(NavMesh::Blocked({-5, 0, 5}, {5, 0, 5}));
    const auto wall = NavMesh::Blocked({-5, 0, -5}, {5, 0, -5});
    ASSERT_TRUE(wall);
    EXPECT_NEAR(wall->x, -0.5f, 0.3f);
    const auto edge = NavMesh::Blocked({0, 0, 5}, {0, 0, 50});
    ASSERT_TRUE(edge);
    EXPECT_LT(glm::distance(*edge, vec3(0, 0, 9.3f)), 0.3f);
}

}  // namespace
}  // namespace engine
