/*
 * Cuts a rounded hole into a mask through its controller and asks the mask which points it still
 * catches. The controller works on the mask that SetField links to it, so the link is made before
 * the radius and the hole are set.
 */
#include "ui/widgets/effects/mask_image.h"

#include "engine/render/material.h"
#include "engine/scene/rect_transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"

namespace client {
namespace {

class MaskImageTest : public EngineTest {};

TEST_F(MaskImageTest, OnlyTheRoundedHoleLetsPointersThrough) {
    auto& object = SceneObject::Make("Mask", &TestCanvas());
    object.Rect().SetPivot({0, 0});
    object.Rect().SetSizeDelta({1000, 500});
    auto& mask = object.Add<MaskImage>();
    auto& controller = object.Add<RoundedHoleMaskController>();
    SetField(controller, "maskImage", Ref<MaskImage>(&mask));
    controller.SetCornerRadius(50);
    controller.SetHole({500, 200}, {200, 100});
    // The hole spans x 400 to 600 and y 150 to 250. From (403, 153) the centre of the corner's
    // arc, (450, 200), is about 66 away, beyond the radius of 50, so the mask is hit. From (420,
    // 170) it is about 42, so the point passes.
    const struct {
        glm::vec2 point;
        bool isHit;
    } cases[] = {{{500, 200}, false}, {{400.1f, 200}, false}, {{399, 200}, true}, {{500, 251}, true},
                 {{403, 153}, true},  {{597, 247}, true},     {{420, 170}, false}};
    for (const auto& [point, isHit] : cases) EXPECT_EQ(mask.IsHit(point), isHit) << point.x << ", " << point.y;
    // The shader gets the size as a share of the rect: 200 / 1000 and 100 / 500.
    EXPECT_EQ(mask.GetMaterial()->GetVector("_HoleSize"), glm::vec4(0.2f, 0.2f, 0, 0));

    // With a negative radius the corners are square, so a point 1 inside the corner passes.
    controller.SetCornerRadius(-5);
    EXPECT_FALSE(mask.IsHit({401, 151}));
}

}  // namespace
}  // namespace client
