/*
 * Lays simple grounds and walls, then asks NavMesh for near points, ways and obstacles, and lets a
 * NavAgent walk among them. A surface joins the mesh when its object is activated and leaves it
 * when deactivated. Walkable ground ends a little before the edges and walls that are laid, so
 * expected places near them are set back and compared with a tolerance. The agent tests add time,
 * speed and turning on top of the same ground.
 */
#include "engine/nav/nav_mesh.h"

#include "engine/nav/nav_agent.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

using glm::vec3;

struct NavMeshTest : EngineTest {
    /// A surface between four corners that follow each other, around the given place.
    static SceneObject& Surface(vec3 a, vec3 b, vec3 c, vec3 d, vec3 place = {0, 0, 0}) {
        // Made asleep so that the place and corners are set before the ground is activated.
        auto& object = SceneObject::MakeAsleep("Ground", nullptr, false);
        object.GetTransform().SetPosition(place);
        // Two triangles that share the diagonal from a to c; both run through the corners in the
        // same direction.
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
        // Upright, so nobody can stand on it; it serves only to be in the way.
        return Surface({0, 0, from}, {0, 3, from}, {0, 3, to}, {0, 0, to});
    }
};

TEST_F(NavMeshTest, TheNearestPointLiesOnTheGroundWithinTheRadius) {
    EXPECT_FALSE(NavMesh::Nearest({0, 0, 0}, 10));
    auto& floor = Floor(10, 10, {100, 5, 0});
    // The ground lies 3 below this point: a radius of 5 reaches it, 2.9 does not.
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

TEST_F(NavMeshTest, WhoComesBackToAPlaceFindsItsGroundAgain) {
    auto &here = Floor(10, 10), &there = Floor(10, 10, {0, 20, 0});
    // The point asked about is halfway between the grounds at 0 and 20, and both are within reach,
    // so the height tells which one is active. -1 means neither.
    const auto heightNow = [] { return std::lround(NavMesh::Nearest({0, 10, 0}, 30).value_or(vec3(0, -1, 0)).y); };
    for (int trip = 0; trip < 3; ++trip) {
        there.SetActive(false);
        here.SetActive(true);
        Step();
        EXPECT_EQ(heightNow(), 0);
        here.SetActive(false);
        // No frame passes between the change and the question, so switching a ground must count at
        // once.
        EXPECT_EQ(heightNow(), -1);
        there.SetActive(true);
        EXPECT_EQ(heightNow(), 20);
    }
}

TEST_F(NavMeshTest, HeightsFollowSlopesThatPeopleCanClimb) {
    // Rises 10 over a width of 20, about 27 degrees, so the height at x is 5 + x / 2.
    Surface({-10, 0, -10}, {10, 10, -10}, {10, 10, 10}, {-10, 0, 10});
    for (const float x : {-6.0f, 0.0f, 6.0f}) {
        const auto ground = NavMesh::Nearest({x, 5 + x / 2, 0}, 5);
        ASSERT_TRUE(ground) << x;
        EXPECT_LT(glm::distance(*ground, vec3(x, 5 + x / 2, 0)), 0.2f) << x;
    }
    // Rises 15 over 5, about 72 degrees, which is too steep to stand on. The point asked about
    // lies right on it, and the gentler slope is too far away to answer instead.
    Surface({0, 0, 90}, {5, 15, 90}, {5, 15, 110}, {0, 0, 110});
    EXPECT_FALSE(NavMesh::Nearest({2, 6, 100}, 10));
}

TEST_F(NavMeshTest, WaysLeadAroundWallsAndOverNeighbouringGrounds) {
    Floor(10, 10, {-10, 0, 0});
    Floor(10, 10, {10, 0, 0});
    // The two floors meet at x = 0, and the wall stands on that seam. It leaves only the stretch
    // from z = 5 to 10 open.
    Wall(-10, 5);
    const auto path = NavMesh::FindPath({-5, 0, 0}, {5, 0, 0});
    EXPECT_TRUE(path.isWhole);
    ASSERT_GE(path.corners.size(), 3u);
    EXPECT_LT(glm::distance(path.corners.front(), vec3(-5, 0, 0)), 0.1f);
    EXPECT_LT(glm::distance(path.corners.back(), vec3(5, 0, 0)), 0.1f);
    // From (-5, 0) round the wall's end, with some distance kept at about z = 5.7, is 7.6 each
    // way, so about 15. Straight through would be 10.
    EXPECT_NEAR(path.Length(), 15, 1);

    const auto straight = NavMesh::FindPath({-5, 0, 8}, {5, 0, 8});
    EXPECT_NEAR(straight.Length(), 10, 0.1f);
}

TEST_F(NavMeshTest, WaysEndWhereTheGroundDoes) {
    Floor(10, 10);
    // Leaves a gap from x = 10 to 20. The way then leads to the near edge and is marked as not
    // whole.
    Floor(10, 10, {30, 0, 0});
    const auto path = NavMesh::FindPath({0, 0, 0}, {30, 0, 0});
    EXPECT_FALSE(path.isWhole);
    ASSERT_FALSE(path.corners.empty());
    EXPECT_NEAR(path.corners.back().x, 9.3f, 0.3f);
    // Here the goal has no ground near it, so there is not even a part of a way.
    EXPECT_TRUE(NavMesh::FindPath({0, 0, 0}, {0, 0, 50}).corners.empty());
}

TEST_F(NavMeshTest, StraightWaysAreBlockedByWallsAndEdges) {
    Floor(10, 10);
    Wall(-10, 0);
    EXPECT_FALSE(NavMesh::Blocked({-5, 0, 5}, {5, 0, 5}));
    const auto wall = NavMesh::Blocked({-5, 0, -5}, {5, 0, -5});
    ASSERT_TRUE(wall);
    // The wall is at x = 0, and the hit is reported where the walkable ground stops before it.
    EXPECT_NEAR(wall->x, -0.5f, 0.3f);
    const auto edge = NavMesh::Blocked({0, 0, 5}, {0, 0, 50});
    ASSERT_TRUE(edge);
    EXPECT_LT(glm::distance(*edge, vec3(0, 0, 9.3f)), 0.3f);
}

struct NavAgentTest : NavMeshTest {
    NavAgentTest() {
        Floor(20, 20);
        // Reaches the floor's edge at z = 20, so the only way round is past z = -5.
        Wall(-5, 20);
        agent.GetTransform().SetPosition({-5, 0, 0});
        // Full speed is reached almost at once and kept to the end, which keeps the distances
        // below easy to reckon.
        agent.acceleration = 1000;
        agent.autoBraking = false;
    }
    vec3 After(double seconds) {
        Pass(seconds);
        return agent.GetTransform().Position();
    }
    // Initialised before the constructor's body, so the agent exists before there is any ground.
    NavAgent& agent = SceneObject::Make("walker").Add<NavAgent>();
};

TEST_F(NavAgentTest, WalksAroundWhatIsInItsWay) {
    agent.speed = 10;
    agent.stoppingDistance = 0.05f;
    const vec3 goal(5, 0, 0);
    for (int frame = 0; frame < 50; ++frame) {
        // Set anew in every frame: the same goal again must not throw the walk back to its start.
        agent.SetDestination(goal);
        EXPECT_LT(glm::length(agent.Velocity()), 10.1f);
        const auto place = After(0.02);
        // In each frame the agent is either clear of the wall or beyond its end.
        EXPECT_TRUE(std::abs(place.x) > 0.3f || place.z < -5) << place.x << " " << place.z;
    }
    // Fifty frames of 0.02 seconds at speed 10 cover about 10 of the 15 units; the next second
    // covers the rest.
    EXPECT_GT(agent.RemainingDistance(), 1);
    EXPECT_LT(glm::distance(After(1), goal), 0.2f);
    EXPECT_LE(agent.RemainingDistance(), agent.stoppingDistance + 0.01f);
    EXPECT_EQ(agent.Velocity(), vec3(0));
}

TEST_F(NavAgentTest, TakesItsTimeToStartAndTurnsAsItGoes) {
    agent.speed = 4;
    agent.acceleration = 2;
    agent.angularSpeed = 90;
    agent.SetDestination({-5, 0, -15});
    After(1);
    // One second at an acceleration of 2 gives a speed of 2, still below the limit of 4.
    EXPECT_NEAR(glm::length(agent.Velocity()), 2, 0.1f);
    EXPECT_NEAR(agent.GetTransform().Angles().y, 90, 3) << "half of the way round";
    agent.isStopped = true;
    // The stop may take effect within this short step; after it the place must not change, though
    // the path is kept.
    const auto place = After(0.02);
    EXPECT_EQ(After(1), place);
    EXPECT_TRUE(agent.HasPath());
}

TEST_F(NavAgentTest, LooksForItsWayAnewFromWhereItIsPut) {
    agent.SetDestination({-5, 0, 10});
    After(0.5);
    agent.GetTransform().SetPosition({5, 0, 0});
    agent.SetDestination({-5, 0, 10});
    // The straight line would be about 14. Round the wall's end it is about 24, so an old path
    // from the other side would show.
    EXPECT_GT(agent.RemainingDistance(), 20) << "round the wall";
    agent.GetTransform().SetPosition({500, 0, 0});
    EXPECT_FALSE(agent.IsOnNavMesh());
    agent.SetDestination({-5, 0, 10});
    EXPECT_FALSE(agent.HasPath());
    // Without ground under it the agent stays where it was put and is not pulled back to the mesh.
    EXPECT_EQ(After(0.1), vec3(500, 0, 0));
}

}  // namespace
}  // namespace engine
