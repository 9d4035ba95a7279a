/*
 * Steps small animation components through fixed times and checks rotation, position and opacity.
 * The components are added to a sleeping object and set up before it is activated, while the
 * fading entries are handed to a manager that the test owns and that starts them together.
 */
#include "engine/base/random.h"
#include "engine/scene/rect_transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"
#include "ui/widgets/tweens/fade_effects.h"
#include "ui/widgets/tweens/transform_animators.h"

namespace client {
namespace {

using testing::ElementsAre;

struct AnimatorsTest : EngineTest {
    SceneObject& object = SceneObject::MakeAsleep("Element", &TestCanvas(), true);
};

TEST_F(AnimatorsTest, SpinnerTurnsFromWhereItBegan) {
    auto& spinner = object.Add<RotObj>();
    // A random start angle would make the result of 72 degrees after one second unpredictable.
    SetField(spinner, "initRand", false);
    object.SetActive(true);
    Step(0);
    Step(1);
    EXPECT_NEAR(object.Rect().LocalAngles().y, 72, 0.01);
}

TEST_F(AnimatorsTest, SwingsBetweenTwoPlacesAndNeverBeyond) {
    auto& near = SceneObject::Make("Near", &TestCanvas()).Rect();
    auto& far = SceneObject::Make("Far", &TestCanvas()).Rect();
    far.SetLocalPosition({100, 0, 0});
    auto& swing = object.Add<PingPongRot>();
    SetField(swing, "min", Ref<Transform>(&near));
    SetField(swing, "max", Ref<Transform>(&far));
    auto& between = object.Add<RectScale>();
    SetField(between, "minScale", Ref<Transform>(&near));
    SetField(between, "maxScale", Ref<Transform>(&far));
    object.SetActive(true);
    std::vector<int> places;
    for (int i = 0; i < 4; ++i) {
        // A quarter second covers half the way, so the four steps give 50, 100, 50 and 0: there
        // and back in one second.
        Step(0.25);
        places.push_back(int(std::round(object.Rect().LocalPosition().x)));
    }
    EXPECT_THAT(places, ElementsAre(50, 100, 50, 0));
    // Values above 1 are held at the far place; unclamped, this would be 150.
    between.SetValue(1.5f);
    EXPECT_FLOAT_EQ(object.Rect().LocalPosition().x, 100);
}

TEST_F(AnimatorsTest, EntriesFadeInOneAFrame) {
    ItemAnimationMgr manager;
    std::vector<CanvasGroup*> groups;
    for (int i = 0; i < 3; ++i) {
        auto& entry = SceneObject::Make("Entry", &TestCanvas());
        manager.SetAlpha(entry.Add<ItemAnimation>(), 0);
        // The test adds no CanvasGroup itself, so it can be fetched only after the entry is set
        // up.
        groups.push_back(entry.Get<CanvasGroup>());
    }
    manager.FadeIn();
    for (int frame = 0; frame < 3; ++frame) Step(0.05);
    EXPECT_GT(groups[0]->Alpha(), groups[1]->Alpha());
    // The third entry has not begun after three frames, as the starts are spread over frames.
    EXPECT_EQ(groups[2]->Alpha(), 0);
    Pass(0.3);
    EXPECT_EQ(groups[2]->Alpha(), 1);

    manager.SetIsPostProduction(true);
    // In this state the manager ignores the request, so the opacity stays at 1.
    manager.SetAlpha(*groups[0]->Get<ItemAnimation>(), 0);
    EXPECT_EQ(groups[0]->Alpha(), 1);
}

}  // namespace
}  // namespace client
