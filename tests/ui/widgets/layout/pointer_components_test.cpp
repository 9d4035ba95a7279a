/*
 * Sends pointer input through the scene and checks the components that react to it: touch effects,
 * nested scrolling and the hint of an input field. Objects are made asleep, linked through their
 * private fields and then activated, so the components find their references when they wake.
 * Gestures go to places computed from the objects, and the results are read from positions and
 * active states.
 */
#include "core/notify_proxy.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/slider.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/widgets/layout/input_signs.h"
#include "ui/widgets/layout/nested_scrolling.h"
#include "ui/widgets/layout/touch_fx.h"

namespace client {
namespace {

struct PointerComponentsTest : EngineTest {
    // Returned asleep; the caller has to activate it once its components and fields are set.
    static SceneObject& MakeRect(const char* name, glm::vec2 size, SceneObject& parent = TestCanvas()) {
        auto& object = SceneObject::MakeAsleep(name, &parent, true);
        object.Rect().SetSizeDelta(size);
        return object;
    }
    Finger finger;
};

TEST_F(PointerComponentsTest, EachTouchOfAScreenPlaysAnEffectForAWhile) {
    auto& container = MakeRect("Effects", {1280, 720});
    auto& effect = MakeRect("Effect", {10, 10}, container);
    auto& touches = container.Add<TouchFX>();
    SetField(touches, "fxContainer", Ref<RectTransform>(&container.Rect()));
    SetField(touches, "effectFX", Ref<SceneObject>(&effect));
    auto& panel = MakeRect("Panel", {400, 400});
    panel.Add<Image>();
    panel.SetActive(true);
    container.SetActive(true);
    const auto playing = [&] {
        // Effects at rest stay in the container as inactive children, so the active ones are those
        // playing.
        return std::ranges::count_if(container.Children(), [](auto* child) { return child->IsActive(); });
    };
    const auto middle = Finger::PlaceOf(panel);
    // Two fingers go down in the same frame, and each must get an effect of its own. They are not
    // lifted, which is why the taps below use pointer 2.
    for (const int number : {0, 1})
        Input::Post(
            {.kind = InputEvent::PointerDown, .pointer = number, .position = middle + glm::vec2(number * 50, 0)});
    Step();
    EXPECT_EQ(playing(), 2);
    // The panel reaches 200 to each side of its middle, so 300 is outside it and starts no effect.
    Finger{.number = 2}.Tap(middle + glm::vec2(300, 0));  // beside the panel
    EXPECT_EQ(playing(), 2);
    // Long enough for both effects to end and become free for the next touch.
    Step(1.1);
    EXPECT_EQ(playing(), 0);
    Finger{.number = 2}.Tap(middle);
    EXPECT_EQ(playing(), 1);
    // The pattern and two more: the last tap took a free effect instead of making another.
    EXPECT_EQ(container.ChildCount(), 3) << "effects are used again";
}

TEST_F(PointerComponentsTest, DragAcrossAnInnerStripMovesTheListAroundIt) {
    // Gives a scroll area its content, fixed to the upper left corner so that an untouched list or
    // strip stands at 0.
    const auto fill = [](SceneObject& view, ScrollArea& area, glm::vec2 size) -> RectTransform& {
        auto& content = MakeRect("Content", size, view);
        content.Rect().SetAnchors({0, 1}, {0, 1});
        content.Rect().SetPivot({0, 1});
        content.SetActive(true);
        area.SetContent(&content.Rect());
        return content.Rect();
    };
    auto& outerView = MakeRect("Outer", {400, 400});
    auto& outer = outerView.Add<ScrollArea>();
    // Each area moves along one axis, so the direction of a drag decides which of the two should
    // answer.
    outer.isHorizontal = false;
    auto& list = fill(outerView, outer, {400, 1000});
    auto& innerView = MakeRect("Inner", {400, 200}, list.Object());
    innerView.Add<Image>();
    innerView.Rect().SetAnchors({0.5f, 1}, {0.5f, 1});
    innerView.Rect().SetAnchoredPosition({0, -100});
    auto& inner = innerView.Add<ScrollEventDrag>();
    inner.isVertical = false;
    // Links the inner strip to the list around it, which is to receive the drags that run across
    // the strip.
    SetField(innerView.Add<ParentScrollRect>(), "scrollRect", Ref<ScrollArea>(&outer));
    auto& strip = fill(innerView, inner, {1000, 200});
    innerView.SetActive(true);
    outerView.SetActive(true);

    const auto middle = Finger::PlaceOf(innerView);
    // Mostly upward, with 3 sideways as a real finger has: the list takes the whole drag and the
    // strip does not move at all.
    finger.Drag(middle, middle + glm::vec2(3, 90));
    EXPECT_GT(list.AnchoredPosition().y, 30);
    EXPECT_EQ(strip.AnchoredPosition().x, 0);
    const float before = list.AnchoredPosition().y;
    // Ends the glide left from the first drag; otherwise the list would move on during the second
    // and spoil the comparison.
    outer.StopMovement();
    finger.Drag(middle, middle + glm::vec2(-90, 3));
    EXPECT_LT(strip.AnchoredPosition().x, -30);
    // The 3 upward must not leak into the list, apart from a tolerance of 1.
    EXPECT_NEAR(list.AnchoredPosition().y, before, 1);
}

TEST_F(PointerComponentsTest, HintGoesWhileThePlayerIsInTheField) {
    auto& screen = MakeRect("Field", {300, 60});
    screen.Add<Image>();
    auto& hint = SceneObject::Make("Hint", &screen).Add<Image>();
    auto& text = SceneObject::Make("Text", &screen).Add<Label>();
    auto& field = screen.Add<InputField>();
    SetField(field, "hint", Ref<Graphic>(&hint));
    SetField(field, "label", Ref<Label>(&text));
    // The controller sits on an object of its own and knows the field just through this link.
    auto& controller = MakeRect("Beside", {0, 0});
    SetField(controller.Add<InputFieldPlaceholderController>(), "inputField", Ref<InputField>(&field));
    controller.SetActive(true);
    screen.SetActive(true);
    finger.Tap(screen);
    EXPECT_FALSE(hint.IsSwitchedOn());
    // Taking the selection away stands for the player leaving the field. The hint must be back at
    // once, without a frame in between.
    Pointers::Select(nullptr);
    EXPECT_TRUE(hint.IsSwitchedOn());
}

}  // namespace
}  // namespace client
