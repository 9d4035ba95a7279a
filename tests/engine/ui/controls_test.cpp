#include "engine/base/format.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/slider.h"
#include "engine/ui/virtual_list.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"

namespace engine {
namespace {

using testing::ElementsAre;

class ControlsTest : public EngineTest {
 protected:
    ControlsTest() { canvas.Add<Canvas>(); }

    SceneObject& Make(const std::string& name, SceneObject& parent, Rectangle area, bool isTarget = true) {
        auto& object = SceneObject::Make(name, &parent);
        object.Rect().SetAnchors({0, 0}, {0, 0});
        object.Rect().SetPivot({0, 0});
        object.Rect().SetAnchoredPosition(area.LowerLeft());
        object.Rect().SetSizeDelta(area.Size());
        object.Add<Image>().SetTarget(isTarget);
        return object;
    }
    template <class T>
    T& Control(const std::string& name, Rectangle area) {
        return Make(name, canvas, area).Add<T>();
    }
    std::function<void()> Note(std::string text) {
        return [this, text] { seen.push_back(text); };
    }

    SceneObject& canvas = SceneObject::MakeAsleep("canvas", nullptr, true);
    const bool awake = (canvas.SetActive(true), true);
    Finger finger;
    std::vector<std::string> seen;
};

TEST_F(ControlsTest, AClickGoesToTheFrontControlThatWasPressed) {
    auto& back = Control<Button>("back", {0, 0, 400, 400});
    auto& front = Control<Button>("front", {100, 100, 100, 100});
    back.clicked.Add(Note("back"));
    front.clicked.Add(Note("front"));
    auto& deaf = Make("text", front.Object(), {0, 0, 100, 100}, false);
    finger.Tap(front.Object());
    finger.Tap({20, 20});
    finger.Down({150, 150});  // dragged off: no click
    finger.Up({20, 20});
    EXPECT_THAT(seen, ElementsAre("front", "back"));

    deaf.Get<Image>()->SetTarget(true);  // a child of the button counts as the button
    finger.Tap({150, 150});
    front.SetInteractable(false);
    finger.Tap({150, 150});
    front.SetInteractable(true);
    auto& group = front.Object().Add<CanvasGroup>();
    group.SetInteractable(false);
    finger.Tap({150, 150});
    group.SetBlocksPointers(false);
    finger.Tap({150, 150});
    front.Object().SetActive(false);
    finger.Tap({150, 150});
    EXPECT_THAT(seen, ElementsAre("front", "back", "front", "back", "back"));
}

TEST_F(ControlsTest, AMaskCutsOffPointersToo) {
    auto& view = Make("view", canvas, {100, 100, 100, 100});
    view.Add<Mask>();
    auto& inside = Make("inside", view, {50, 50, 200, 200}).Add<Button>();
    inside.clicked.Add(Note("inside"));
    finger.Tap({180, 180});
    finger.Tap({230, 230});
    EXPECT_THAT(seen, ElementsAre("inside"));
}

TEST_F(ControlsTest, AToggleGroupSetsAllFlagsBeforeItTells) {
    auto& group = canvas.Add<ToggleGroup>();
    Toggle* toggles[3];
    for (int i = 0; i < 3; ++i) {
        toggles[i] = &Control<Toggle>("t" + std::to_string(i), {float(i) * 100, 0, 90, 90});
        toggles[i]->SetGroup(&group);
        toggles[i]->changed.Add([&, i](bool on) {
            seen.push_back(fmt::format("{}{} {}", i, on ? "on" : "off", toggles[0]->IsOn() + toggles[1]->IsOn() * 2));
        });
    }
    finger.Tap("t0");
    finger.Tap("t1");
    finger.Tap("t1");
    toggles[1]->SetOnSilently(false);
    EXPECT_EQ(group.Active(), nullptr);
    EXPECT_THAT(seen, ElementsAre("0on 1", "0off 2", "1on 2"));
}

TEST_F(ControlsTest, SlidersFollowTheFingerAndTellOnlyChanges) {
    auto& slider = Control<Slider>("slider", {100, 0, 200, 40});
    slider.SetRange(0, 10);
    slider.changed.Add([this](float value) { seen.push_back(ToText(value)); });
    finger.Drag({150, 20}, {250, 20}, 2);
    slider.SetValue(7.5f);
    slider.SetValueSilently(1);
    slider.SetValue(99);
    EXPECT_THAT(seen, ElementsAre("2.5", "5", "7.5", "10"));
}

TEST_F(ControlsTest, AFieldTakesTextOnlyWhileItIsSelected) {
    auto& field = Control<InputField>("field", {0, 0, 300, 50});
    field.SetCharacterLimit(4);
    field.changed.Add([this](std::string text) { seen.push_back(text); });
    field.ended.Add([this](std::string text) { seen.push_back("end " + text); });
    Finger::Type("x");
    finger.Tap("field");
    EXPECT_TRUE(Input::TextPlace());
    Input::Post({.kind = InputEvent::Composition, .text = "ㄔ"});
    Step();
    EXPECT_EQ(field.Text(), "");
    Finger::Type("寵😀ab");
    Finger::Press(Key::Backspace);
    Finger::Press(Key::Enter);
    EXPECT_FALSE(Input::TextPlace());
    EXPECT_THAT(seen, ElementsAre("寵😀a", "寵😀", "end 寵😀"));
}

class ScrollTest : public ControlsTest {
 protected:
    ScrollTest() {
        view.Add<Mask>();
        area.SetContent(&content.Rect());
        content.Rect().SetAnchors({0, 1}, {0, 1});
        content.Rect().SetPivot({0, 1});
        content.Rect().SetAnchoredPosition({0, 0});
        content.Rect().SetSizeDelta({200, 1000});
    }
    SceneObject& view = Make("view", canvas, {0, 0, 200, 400});
    ScrollArea& area = view.Add<ScrollArea>();
    SceneObject& content = Make("content", view, {0, 0, 200, 1000}, false);
};

TEST_F(ScrollTest, PositionsAreFractionsAndSpringBack) {
    EXPECT_EQ(area.Position(), glm::vec2(0, 1));
    area.SetPosition({0, 0});
    EXPECT_FLOAT_EQ(content.Rect().AnchoredPosition().y, 600);
    area.SetPosition({0.5f, 0.5f});
    EXPECT_EQ(content.Rect().AnchoredPosition(), glm::vec2(0, 300));
    area.SetPosition({0, 1});
    std::vector<float> heights;
    area.changed.Add([&](glm::vec2) { heights.push_back(content.Rect().AnchoredPosition().y); });
    finger.Drag({100, 380}, {100, 80}, 3);
    EXPECT_LT(content.Rect().AnchoredPosition().y, -50);
    for (int i = 0; i < 120; ++i) Step();
    EXPECT_NEAR(content.Rect().AnchoredPosition().y, 0, 0.001);
    // Who loads older lines at the top waits for a place just above it.
    EXPECT_TRUE(std::ranges::any_of(heights, [](float y) { return y < 0 && y >= -0.05f; }));
}

TEST_F(ScrollTest, AListMakesOnlyTheCellsInSight) {
    auto& pattern = Make("cell", canvas, {0, 0, 200, 50});
    auto& list = view.Add<VirtualList>();
    list.SetPattern(&pattern);
    int count = 10000, filled = 0, updates = 0;
    list.SetSource({.count = [&] { return count; },
                    .fill =
                        [&](SceneObject& cell, int index) {
                            ++filled;
                            cell.SetName(std::to_string(index));
                        },
                    .length = {},
                    .updated = [&] { ++updates; }});
    list.Refresh();
    EXPECT_LE(filled, 12);
    ASSERT_NE(list.Cell(3), nullptr);
    EXPECT_EQ(list.Cell(3)->Parent(), &content);
    EXPECT_FLOAT_EQ(content.Rect().Height(), 500000);
    list.ScrollTo(5000);
    ASSERT_NE(list.Cell(5000), nullptr);
    EXPECT_EQ(list.Cell(5000)->Name(), "5000");
    EXPECT_EQ(list.Cell(3), nullptr);
    EXPECT_LE(content.ChildCount(), 13);
    count = 0;
    list.Refresh();
    EXPECT_EQ(list.Cell(0), nullptr);
    EXPECT_EQ(updates, 2);
    count = 3;
    list.RefreshLater();
    list.RefreshLater();
    Step();
    EXPECT_EQ(updates, 3);
    EXPECT_NE(list.Cell(2), nullptr);
}

}  // namespace
}  // namespace engine
