/*
 * Checks angles, rings of points, curves and per-frame easing against values that can be worked
 * out by hand. The geometry is compared with small tolerances, since it passes through float
 * trigonometry.
 */
#include "core/vectors.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::FloatEq;
using testing::FloatNear;

TEST(Vectors, AnglesWrapOnceAndTurnOneWay) {
    // 370 wraps once to 10 and lies inside; 730 would need two turns, and after one it is still
    // 370.
    EXPECT_TRUE(GameTools::InAngle(370, 0, 20));
    EXPECT_FALSE(GameTools::InAngle(730, 0, 20));
    EXPECT_FLOAT_EQ(GameTools::Angle360({1, 0}, {0, -1}), 270);
    // An angle this close below a full turn would round to 360 as a float; it must read 0.
    EXPECT_EQ(GameTools::Angle360({1, 0}, {1, -1e-9f}), 0);
    EXPECT_FLOAT_EQ(VectorCalculator::CalIncludedAngle({0, 0, 0}, {-1, 0, 5}), 180);
    const vec3 edge = GameTools::ClampAngleOnPlane({1, 0, 0}, {0, 0, 1}, 30, {0, 1, 0});
    EXPECT_THAT(edge.x, FloatNear(0.8660254f, 1e-5f));
    EXPECT_THAT(std::abs(edge.z), FloatNear(0.5f, 1e-5f));
}

TEST(Vectors, RingsTakeTheCosineTwice) {
    // x follows the sine while y and z both follow the cosine, so the ring is tilted: angle 0
    // gives (0, 1, 1) and 90° gives (1, 0, 0).
    const auto ring = VectorCalculator::CalCirclePoints(1, vec3(0), 4, 0);
    ASSERT_EQ(ring.size(), 4u);
    EXPECT_LT(glm::distance(ring[0], vec3(0, 1, 1)), 1e-5f);
    EXPECT_LT(glm::distance(ring[1], vec3(1, 0, 0)), 1e-5f);
    EXPECT_TRUE(VectorCalculator::CalCirclePoints(1, vec3(0), 0, 0).empty());
}

TEST(Vectors, ASmoothPathMeetsItsPointsAndAnArcItsEnds) {
    const std::vector<vec3> path = {{0, 0, 0}, {1, 2, 0}, {3, 1, 0}};
    const auto points = Global::GameTools::PathControlPointGenerator(path);
    for (size_t i = 0; i < path.size(); ++i)
        EXPECT_LT(glm::distance(Global::GameTools::Interp(points, float(i) / 2), path[i]), 1e-5f);
    const vec3 arc = VectorCalculator::CalParabola({0, 0, 0}, {4, 0, 0}, 1, 2, 1);
    EXPECT_LT(glm::distance(arc, vec3(2, 1, 0)), 1e-5f);
}

TEST(Vectors, ValuesTweenByTheFrame) {
    // The step depends on the frame time: 5 × 0.02 = 0.1 of the gap of 10 gives 1, while the small
    // gap of 0.5 is closed at once.
    Clock::BeginFrame(0.02);
    EXPECT_FLOAT_EQ(Global::GameTools::TweenValue(0, 0.5f, 1), 0.5f);
    EXPECT_FLOAT_EQ(Global::GameTools::TweenValue(0, 10, 5), 1);
    EXPECT_FLOAT_EQ(Global::GameTools::PingPong(3, 0, 2), 1);
    EXPECT_FLOAT_EQ(Global::GameTools::Mod(-1, 3), 2);
    EXPECT_FLOAT_EQ(Global::GameTools::Liner_Ease(1, 0.5f), 0.70710678f);
}

}  // namespace
}  // namespace client
