/*
 * Checks a floating button that can be dragged: it stays in its area, a drag does not count as a
 * click, and it moves along when the screen changes size.
 */
#include "spare/widgets/input_handler_ui.h"

#include "engine/device/screen.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

TEST_F(EngineTest, FloatingElementStaysInItsAreaAndDoesNotClickAfterADrag) {
    const auto make = [](const char* name, glm::vec2 size) -> SceneObject& {
        auto& object = SceneObject::MakeAsleep(name, &TestCanvas(), true);
        object.Rect().SetSizeDelta(size);
        return object;
    };
    Finger finger;
    auto& area = make("Area", {600, 400});
    auto& element = make("Element", {80, 80});
    element.Add<Image>();
    auto& button = element.Add<Button>();
    int clicks = 0;
    button.clicked.Add([&] { ++clicks; });
    auto& handler = element.Add<InputHandlerUI>();
    // Set while the element is still asleep, so the handler wakes with both references.
    SetField(handler, "clampArea", Ref<RectTransform>(&area.Rect()));
    SetField(handler, "button", Ref<Button>(&button));
    element.SetActive(true);

    finger.Tap(element);
    EXPECT_EQ(clicks, 1);
    const auto start = Finger::PlaceOf(element);
    finger.Drag(start + glm::vec2(10, 10), start + glm::vec2(500, 60));
    // The area is 600 wide, so its right edge lies at 300. It is the middle of the element that is
    // held there, not its own edge.
    EXPECT_EQ(element.Rect().LocalPosition().x, 300);
    EXPECT_EQ(clicks, 1);
    EXPECT_TRUE(button.IsSwitchedOn());
    finger.Down(Finger::PlaceOf(element));
    finger.Move(start);
    // The release never reaches the hidden element, so hiding it has to end the drag and leave the
    // button usable.
    element.SetActive(false);
    EXPECT_TRUE(button.IsSwitchedOn()) << "hidden during a drag";
    element.SetActive(true);
    finger.Up(start);

    handler.isOrientationChanged = true;
    element.Rect().SetAnchoredPosition({640, -300});
    Screen::Set({.size = {1560, 720}});
    Step();
    // 780 is half of the new width of 1560, while the height stays as it was.
    EXPECT_EQ(element.Rect().AnchoredPosition(), glm::vec2(780, -300));
}

}  // namespace
}  // namespace client
