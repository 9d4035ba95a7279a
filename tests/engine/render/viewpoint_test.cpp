/*
 * Turns world points into screen points and back with a known camera and compares the results with
 * values worked out by hand. The second half repeats the round trip for both kinds of lens inside
 * a partial viewport.
 */
#include "engine/render/viewpoint.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

void ExpectNear(glm::vec3 value, glm::vec3 expected, float tolerance = 1e-3f) {
    EXPECT_LE(glm::distance(value, expected), tolerance)
        << value.x << ", " << value.y << ", " << value.z << " instead of " << expected.x << ", " << expected.y << ", "
        << expected.z;
}

TEST(Viewpoint, ProjectsToPixelsAndBack) {
    Viewpoint camera{.position = {0, 0, -10}, .picture = {1560, 720}};
    // At depth 10 half the height spans 10 units, so 360 / 10 = 36 pixels a unit, and 5 units are
    // 180 pixels. The third value is the depth.
    camera.lens.fieldOfView = 90;
    ExpectNear(camera.ToScreen({0, 0, 0}), {780, 360, 10});
    ExpectNear(camera.ToScreen({5, -5, 0}), {780 + 180, 180, 10});
    EXPECT_LT(camera.ToScreen({0, 0, -20}).z, 0) << "behind the camera";

    camera.rotation = glm::angleAxis(glm::radians(90.f), glm::vec3(0, 1, 0));  // looks along x
    ExpectNear(camera.ToScreen({3, 0, -10}), {780, 360, 3});
    camera.lens.viewport = {0.1f, 0.2f, 0.5f, 0.5f};
    for (const bool isOrthographic : {false, true}) {
        camera.lens.isOrthographic = isOrthographic;
        const glm::vec3 point{12, 3, -8};
        ExpectNear(camera.FromScreen(camera.ToScreen(point)), point);
        const Ray ray = camera.Through(glm::vec2(camera.ToScreen(point)));
        // The product is the distance along the ray nearest to the point, so the ray must pass
        // through it.
        ExpectNear(ray.At(glm::dot(point - ray.origin, ray.direction)), point);

        const glm::vec4 clip = camera.ToClip() * glm::vec4(point, 1);  // the graphics card must agree
        const glm::vec3 viewport = camera.ToViewport(point);
        // Dividing by w gives -1 to 1, and halving plus 0.5 brings that to the viewport's 0 to 1.
        ExpectNear({clip.x / clip.w / 2 + 0.5f, clip.y / clip.w / 2 + 0.5f, 0}, {viewport.x, viewport.y, 0}, 1e-5f);
    }
}

}  // namespace
}  // namespace engine
