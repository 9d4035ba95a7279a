#include "core/ground.h"

#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

struct GroundTest : EngineTest {
    GroundTest() {
        ground.SetLayer("terrain");
        ground.Add<BoxCollider>().size = {10, 2, 10};
        ground.SetActive(true);
    }
    SceneObject& ground = SceneObject::MakeAsleep("Ground", nullptr, false);
    const LayerMask terrain = MaskOf({"terrain"});
};

TEST_F(GroundTest, IsFoundFromAboveAndFromBelow) {
    for (const float height : {30.0f, -30.0f, 49.0f}) {
        const auto hit = VectorExtension::RaycastTerrain({1, height, 0}, terrain);
        ASSERT_TRUE(hit) << height;
        EXPECT_NEAR(hit->point.y, 1, 1e-3) << height;
    }
    EXPECT_FALSE(VectorExtension::RaycastTerrain({1, 60, 0}, terrain));
    EXPECT_FALSE(VectorExtension::RaycastTerrain({1, 5, 0}, MaskOf({"pet"})));
}

TEST_F(GroundTest, AThickColumnStandsOnAnEdge) {
    EXPECT_FALSE(VectorExtension::RaycastTerrain({6, 3, 0}, terrain));
    EXPECT_NEAR(VectorExtension::HitTerrainHeightSphere({6, 3, 0}, terrain).value_or(0), 1, 0.1);
    EXPECT_FALSE(VectorExtension::HitTerrainHeightSphere({9, 3, 0}, terrain));
}

}  // namespace
}  // namespace client
