/*
 * Looks for the ground below or above a point, once by colliders and once by walkable ground, and
 * checks which of the two counts. Each test starts with one box on the terrain layer; a second,
 * walkable platform is added where the order between them matters.
 */
#include "core/ground.h"

#include "engine/nav/nav_mesh.h"
#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

struct GroundTest : EngineTest {
    GroundTest() {
        ground.SetLayer("terrain");
        // The box lies around the origin, so its top is at height 1 and its edges are 5 away. It
        // is set up before it becomes active.
        ground.Add<BoxCollider>().size = {10, 2, 10};
        ground.SetActive(true);
    }
    SceneObject& ground = SceneObject::MakeAsleep("Ground", nullptr, false);
    const LayerMask terrain = MaskOf({"terrain"});
};

TEST_F(GroundTest, IsFoundFromAboveAndFromBelow) {
    // Even from below the top is found, not the underside. The search has a limit: 49 is still
    // within it, 60 is not.
    for (const float height : {30.0f, -30.0f, 49.0f}) {
        const auto hit = VectorExtension::RaycastTerrain({1, height, 0}, terrain);
        ASSERT_TRUE(hit) << height;
        EXPECT_NEAR(hit->point.y, 1, 1e-3) << height;
    }
    EXPECT_FALSE(VectorExtension::RaycastTerrain({1, 60, 0}, terrain));
    EXPECT_FALSE(VectorExtension::RaycastTerrain({1, 5, 0}, MaskOf({"pet"})));
}

TEST_F(GroundTest, WalkableGroundCountsBeforeColliders) {
    using namespace VectorExtension;
    const glm::vec3 far(0, 60, 0), beside(3, 4, 0);
    // With nothing below, the position comes back unchanged, whereas the height comes back empty.
    EXPECT_EQ(HitTerrainPos(far, terrain), far);
    EXPECT_FALSE(HitTerrainHeight(far, terrain));
    EXPECT_NEAR(HitTerrainPos(beside, terrain).y, 1, 1e-3);

    // A platform whose edge is some 8 away.
    auto& platform = SceneObject::MakeAsleep("Platform", nullptr, false);
    platform.Add<WalkableGround>().corners = {{10, 4, -9}, {30, 4, -9}, {30, 4, 9},
                                              {10, 4, -9}, {30, 4, 9},  {10, 4, 9}};
    platform.SetActive(true);
    // The point stands above the box, yet the position moves sideways onto the platform, just
    // inside its edge at 10. The height next to it still comes from the box right below.
    EXPECT_NEAR(HitTerrainPos(beside, terrain).x, 10.6f, 0.3f);
    EXPECT_NEAR(HitTerrainHeight(beside, terrain).value_or(0), 1, 1e-3);
    EXPECT_NEAR(HitTerrainHeight({20, 7, 0}, terrain).value_or(0), 4, 0.1f);
}

TEST_F(GroundTest, AThickColumnStandsOnAnEdge) {
    // At 6 the point is 1 beyond the edge: a thin ray misses the box, a sphere still touches it.
    // At 9 even the sphere is too far away.
    EXPECT_FALSE(VectorExtension::RaycastTerrain({6, 3, 0}, terrain));
    EXPECT_NEAR(VectorExtension::HitTerrainHeightSphere({6, 3, 0}, terrain).value_or(0), 1, 0.1);
    EXPECT_FALSE(VectorExtension::HitTerrainHeightSphere({9, 3, 0}, terrain));
}

}  // namespace
}  // namespace client
