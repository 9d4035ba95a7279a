/*
 * Checks where a way first comes within a radius of a point, measured on the ground without regard
 * to height.
 */
#include "world/actors/ground_plane.h"

#include <gmock/gmock.h>

namespace client {
namespace {

TEST(GroundPlaneTest, AWayEntersACircleOnce) {
    const std::vector<glm::vec3> way{{0, 0, 0}, {10, 10, 0}, {10, 10, 10}};
    const auto on = [&](glm::vec3 center, float radius) { return FirstWithin(way, center, radius); };
    // The first leg climbs as x grows. It enters at x 8 - 4 = 4, where its height is 4.
    EXPECT_EQ(on({8, 0, 0}, 4), glm::vec3(4, 4, 0)) << "its height lies on the way";
    EXPECT_EQ(on({10, 0, 8}, 2), glm::vec3(10, 10, 6));
    EXPECT_EQ(on({1, 0, 0}, 2), glm::vec3(0, 0, 0)) << "he stands there already";
    // The way stays at least 8 units away.
    EXPECT_EQ(on({0, 0, 8}, 2), std::nullopt);
    EXPECT_EQ(FirstWithin({}, {0, 0, 0}, 1), std::nullopt);
    EXPECT_EQ(FirstWithin({{0, 0, 0}}, {0, 5, 0}, 1), glm::vec3(0, 0, 0));
}

}  // namespace
}  // namespace client
