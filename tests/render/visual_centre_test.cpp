/*
 * Checks how the visible middle and the bounds of a skeleton are measured and whether a point
 * touches what is drawn. The body is a single square of 20 by 20 around (100, 0), so the expected
 * numbers can be worked out by hand.
 */
#include "render/visual_centre.h"

#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "tests/support/engine_test.h"
#include "tests/support/pictures.h"
#include "tests/support/test_catalog.h"

namespace client {
namespace {

using namespace engine;
using namespace SpineVisualCenterSampler;

/// A head of 20 pixels, 100 to the right of the root, that jumps up by 40 during its animation.
struct VisualCentreTest : EngineTest {
    VisualCentreTest() {
        catalog.files["Art.png"] = onePixel;
        catalog.files["Art.png.json"] = R"({"sprites": {"dot": {}}})";
        catalog.files["Body.json"] = R"({"pictures": "Art.png",
            "bones": [{"name": "head", "position": [100, 0]}],
            "slots": [{"name": "head", "bone": "head", "attachment": "head"}],
            "skins": {"default": {"head": {"head": {"picture": "dot", "scale": [20, 20]}}}, "hidden": {}},
            "animations": {"jump": {"length": 1, "bones": {"head": {"position": [[0, 0, 0], [0.5, 0, 40], [1, 0, 0]]}}},
                           "vanish": {"length": 0, "slots": {"head": {"attachment": [[0, ""]]}}}}})";
        const auto loading = Assets::Load<SkeletonData>("Body");
        StepUntil([&] { return loading.IsDone(); });
        view.SetData(loading.Result());
    }

    TestCatalog& catalog = TestCatalog::Install();
    SkeletonGraphic& view = SceneObject::MakeAsleep("view", nullptr, true).Add<SkeletonGraphic>();
};

TEST_F(VisualCentreTest, FindsTheMiddleOfTheFirstFrameAndTheBoundsOfAll) {
    const auto layout = TryCalculateIdleVisualLayout(view, "jump");
    // Taken from the first frame alone, where the head is not lifted yet; the jump must not pull
    // the middle upwards.
    EXPECT_NEAR(layout.centre.x, 100, 0.5);
    EXPECT_NEAR(layout.centre.y, 0, 0.5);
    // The left edge is 100 - 10 = 90. The top is reached half-way through the jump: 40 + 10 = 50.
    EXPECT_NEAR(layout.bounds.x, 90, 0.5);
    EXPECT_NEAR(layout.bounds.Top(), 50, 1);

    EXPECT_THROW(TryCalculateIdleVisualLayout(view, "vanish"), std::runtime_error);
    EXPECT_THROW(TryCalculateIdleVisualLayout(view, "unknown"), std::runtime_error);
    // Comes last, because the view has no skeleton from here on.
    view.SetData(nullptr);
    EXPECT_THROW(TryCalculateIdleVisualLayout(view, "jump"), std::runtime_error);
}

TEST_F(VisualCentreTest, HitsWhatIsDrawnNow) {
    EXPECT_TRUE(TryHitCurrentPosePixel(view, {100, 0}));
    // Just inside the corner at (110, 10); the next point lies 2 beyond the right edge.
    EXPECT_TRUE(TryHitCurrentPosePixel(view, {109, 9}));
    EXPECT_FALSE(TryHitCurrentPosePixel(view, {112, 0}));
    // The two vectors widen the point: 115 - 10 = 105 lies inside the right edge at 110.
    EXPECT_TRUE(TryHitCurrentPosePixel(view, {115, 0}, {10, 0}, {0, 1})) << "a finger is broad";
    // The touched area is round. A box would reach (109, 9), but the corner of the square is about
    // 7.07 away, more than the radius of 6.
    EXPECT_FALSE(TryHitCurrentPosePixel(view, {115, 15}, {6, 0}, {0, 6})) << "only its corner reaches there";
}

}  // namespace
}  // namespace client
