/*
 * Checks buttons, toggles, dropdowns, sliders and text fields by using them as a player does. The
 * controls lie on one canvas, Finger points, taps and types, and the controls answer through
 * signals such as clicked and changed. Listeners write what they hear into seen, so the tests
 * compare the order of the signals and also find those that should not have come. Where a control
 * needs parts of its own, such as a look, a list or a label, SetField puts them in by the name of
 * the field.
 */
#include "engine/asset/sprite.h"
#include "engine/base/format.h"
#include "engine/render/material.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/slider.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/pointer.h"

namespace engine {
namespace {

using testing::ElementsAre;

class ControlsTest : public EngineTest {
 protected:
    ControlsTest() { canvas.Add<Canvas>(); }

    // Anchors and pivot in the lower left corner make the area count from that corner of the
    // parent. Directly on the canvas its numbers are therefore also the points where the finger
    // has to go.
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
    // The comma expression wakes the canvas object. Members are set up in the order of their
    // declaration, so this has to stay below canvas; the body of the constructor adds the Canvas
    // after both.
    const bool awake = (canvas.SetActive(true), true);
    Finger finger;
    std::vector<std::string> seen;
};

TEST_F(ControlsTest, AButtonShowsWhatTheMouseDoesWithIt) {
    auto& button = Control<Button>("button", {0, 0, 100, 100});
    const auto sprite = [](const char* name) { return std::make_shared<Sprite>(Sprite{.name = name}); };
    ControlLook look;
    look.highlightedSprite = sprite("highlighted");
    look.pressedSprite = sprite("pressed");
    look.selectedSprite = sprite("selected");
    SetField(button, "look", look);
    // The finger acts as the mouse, which can hover over a button without pressing it.
    finger.number = leftMouse;
    const auto shown = [&] { return button.Get<Image>()->SpriteName(); };
    finger.Move({50, 50});
    EXPECT_EQ(shown(), "highlighted");
    finger.Down({50, 50});
    EXPECT_EQ(shown(), "pressed");
    finger.Up({50, 50});
    EXPECT_EQ(shown(), "highlighted");
    // The press has selected the button, so it shows that look once the mouse has left; a tap
    // beside it ends the selection and brings back the plain image.
    finger.Move({500, 50});
    EXPECT_EQ(shown(), "selected");
    finger.Tap({500, 50});
    EXPECT_EQ(shown(), "");
}

TEST_F(ControlsTest, AClickGoesToTheFrontControlThatWasPressed) {
    auto& back = Control<Button>("back", {0, 0, 400, 400});
    // Made later, this button lies in front of the other one, which it covers from 100 to 200 in
    // both directions.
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
    // A front button that is not interactable still keeps the tap from the one behind it, so
    // nothing is noted. The same holds for the group below, until it no longer blocks pointers and
    // the tap reaches "back".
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
    // The button reaches from 150 to 350 on the canvas but the mask ends at 200, so 180 hits and
    // 230 does not, though both lie on the button.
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
        // The number at the end adds 1 if the first toggle is on and 2 if the second is. "0off 2"
        // thus proves that the second was already on when the first told of its change.
        toggles[i]->changed.Add([&, i](bool on) {
            seen.push_back(fmt::format("{}{} {}", i, on ? "on" : "off", toggles[0]->IsOn() + toggles[1]->IsOn() * 2));
        });
    }
    finger.Tap("t0");
    finger.Tap("t1");
    finger.Tap("t1");  // one stays on
    // Taking the list out leaves seen empty for the checks that follow.
    EXPECT_THAT(std::exchange(seen, {}), ElementsAre("0on 1", "0off 2", "1on 2"));
    // Setting silently still turns off the others of the group, and it may leave the group with
    // none on, which a tap could not do before SetAllowsNone.
    toggles[2]->SetOnSilently(true);
    EXPECT_FALSE(toggles[1]->IsOn());
    toggles[2]->SetOnSilently(false);
    EXPECT_EQ(group.Active(), nullptr);
    EXPECT_THAT(seen, testing::IsEmpty());
    // Calling the signal directly runs the listener but changes no flag, hence "0on 0".
    toggles[0]->changed(true);  // by hand
    group.SetAllowsNone(true);
    toggles[0]->SetOn(true);
    finger.Tap("t0");
    EXPECT_THAT(seen, ElementsAre("0on 0", "0on 1", "0off 0"));
}

TEST_F(ControlsTest, OfTogglesThatWereSetOutOfSightTheLastOneStaysOn) {
    auto& group = canvas.Add<ToggleGroup>();
    for (const bool isFirstChosen : {true, false}) {
        auto& page = Make("page", canvas, {0, 0, 400, 400});
        page.SetActive(false);
        auto& first = Make("first", page, {0, 0, 90, 90}).Add<Toggle>();
        auto& second = Make("second", page, {100, 0, 90, 90}).Add<Toggle>();
        // While the page is hidden both toggles are set on, the chosen one last. Showing the page
        // must settle this in favor of the last one, whichever was made first.
        for (auto* toggle : {&first, &second}) toggle->SetGroup(&group);
        (isFirstChosen ? second : first).SetOn(true);
        (isFirstChosen ? first : second).SetOn(true);
        page.SetActive(true);
        EXPECT_EQ(first.IsOn(), isFirstChosen);
        EXPECT_EQ(second.IsOn(), !isFirstChosen);
        finger.Tap(isFirstChosen ? "second" : "first");
        EXPECT_EQ(first.IsOn(), !isFirstChosen);
        // Hiding the page keeps its toggles out of the next round, which uses the same names and
        // places.
        page.SetActive(false);
    }
}

TEST_F(ControlsTest, AControlThatIsTakenAwayWhilePressedLooksNormalAgain) {
    auto& button = Control<Button>("button", {0, 0, 100, 100});
    // The button's image is the only one on the canvas, so the first vertex carries its color.
    const auto shade = [&] { return canvas.Get<Canvas>()->Picture().Vertices()[0].color; };
    button.clicked.Add(Note("click"));
    finger.Down({50, 50});
    // Gives the pressed color time to appear. Switching the button off must take it back at once,
    // as no step follows there.
    Step(0.1);
    EXPECT_NE(shade(), Color32(255, 255, 255));
    button.SwitchOn(false);  // shown, and dead
    EXPECT_EQ(shade(), Color32(255, 255, 255));
    finger.Up({50, 50});
    finger.Tap({50, 50});
    // The finger's release and tap do nothing on the switched off button, so the one "click" in
    // the list comes from this call.
    button.Click();  // by code
    EXPECT_THAT(seen, ElementsAre("click"));
}

TEST_F(ControlsTest, CopiesLookAndActAsTheOriginalDoes) {
    auto& button = Control<Button>("button", {0, 0, 100, 100});
    button.clicked.Add(Note("of code"));
    button.Get<Image>()->SetMaterial(Material::Make("Custom/UI/GrayScale"));
    // The copy shares the material, but listeners that were added by code stay with the original.
    auto& copy = button.Object().Copy(&canvas);
    ASSERT_TRUE(copy.Get<Image>()->GetMaterial());
    EXPECT_EQ(copy.Get<Image>()->GetMaterial(), button.Get<Image>()->GetMaterial());
    copy.Get<Button>()->Click();
    EXPECT_THAT(seen, testing::IsEmpty());
}

TEST_F(ControlsTest, ADropdownsListExistsOnlyWhileItIsOpen) {
    auto& dropdown = Control<Dropdown>("dropdown", {0, 0, 200, 40});
    // The list serves as a pattern with a single row. An opened list has a row for each option,
    // and the column layout and the fitter make it as tall as these rows.
    auto& list = Make("list", dropdown.Object(), {0, -50, 200, 50});
    list.Add<LineLayout>().isColumn = true;
    list.Add<SizeFitter>();
    auto& row = Make("row", list, {0, 0, 200, 40});
    row.Add<Toggle>();
    SceneObject::Make("text", &row).Add<Label>().SetTarget(false);
    list.Rect().SetPivot({0, 1});
    SetField(dropdown, "list", Ref<SceneObject>(&list));
    list.SetActive(false);
    dropdown.changed.Add([this](int value) { seen.push_back(ToText(value)); });
    dropdown.SetOptions({"a", "b", "c"});
    // Set without telling, so that seen holds nothing but the choice made by the finger.
    dropdown.SetValueSilently(1);
    finger.Tap({100, 20});
    ASSERT_TRUE(dropdown.IsOpen());
    const auto rows = dropdown.OpenedList()->GetAllBelow<Toggle>();
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_TRUE(rows[1]->IsOn());
    // The bounds are measured from the dropdown itself: three rows of 40 make 120, and a y of 40
    // or more puts the list above the dropdown.
    const auto area = dropdown.OpenedList()->Rect().BoundsIn(dropdown.Rect());
    EXPECT_EQ(area.Size(), glm::vec2(200, 120));
    EXPECT_GE(area.y, 40);  // below there is no room on the screen
    finger.Tap(rows[2]->Object());
    EXPECT_FALSE(dropdown.IsOpen());
    finger.Tap({100, 20});
    EXPECT_TRUE(dropdown.IsOpen());
    // A tap beside the list closes it without choosing, so no further value is told.
    finger.Tap({800, 600});  // beside it
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_THAT(seen, ElementsAre("2"));
}

TEST_F(ControlsTest, SlidersFollowTheFingerAndTellOnlyChanges) {
    auto& slider = Control<Slider>("slider", {100, 0, 200, 40});
    slider.SetRange(0, 10);
    slider.changed.Add([this](float value) { seen.push_back(ToText(value)); });
    // The slider begins at 100 and is 200 wide, so x = 150 gives (150 - 100) / 200 * 10 = 2.5, and
    // the two moves of the drag lead to 5 and 7.5.
    finger.Drag({150, 20}, {250, 20}, 2);
    // The value is 7.5 already, so nothing is told. The 99 below is held to the range and told as
    // 10.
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
    field.selected.Add([this](const std::string&) { seen.emplace_back("in"); });
    field.deselected.Add([this](const std::string&) { seen.emplace_back("out"); });
    // Nothing is selected yet, so this x must not show up in the field.
    Finger::Type("x");
    finger.Tap("field");
    EXPECT_TRUE(Input::TextPlace());
    // Text that is still being composed does not belong to the field's text and is not told as a
    // change.
    Input::Post({.kind = InputEvent::Composition, .text = "ㄔ"});
    Step();
    EXPECT_EQ(field.Text(), "");
    // The limit counts UTF-16 units: 寵 takes one, 😀 two and a one, which makes 4, so b is dropped.
    // Backspace then removes the a and leaves the emoji whole.
    Finger::Type("寵😀ab");
    Finger::Press(Key::Backspace);
    Finger::Press(Key::Enter);
    EXPECT_FALSE(Input::TextPlace());
    EXPECT_THAT(seen, ElementsAre("in", "寵😀a", "寵😀", "end 寵😀", "out"));
}

TEST_F(ControlsTest, AFormIsFilledByKeys) {
    auto& name = Control<InputField>("name", {0, 0, 300, 50});
    auto& word = Control<InputField>("word", {0, 60, 300, 50});
    word.submitted.Add([this](const std::string& text) { seen.push_back("submitted " + text); });
    finger.Tap("name");
    Finger::Type("lin");
    // The key stays down until its KeyUp is posted, so A and C arrive as shortcuts: the first
    // selects the whole text, which "mo" then replaces, and neither types a letter.
    Input::Post({.kind = InputEvent::KeyDown, .key = Key::Control});
    Step();
    for (const Key key : {Key::A, Key::C}) Finger::Press(key);
    Input::Post({.kind = InputEvent::KeyUp, .key = Key::Control});
    Step();
    Finger::Type("mo");
    EXPECT_EQ(name.Text(), "mo");
    // Tab moves on to the next field, so the x goes there and Enter submits that field only.
    Finger::Press(Key::Tab);
    EXPECT_TRUE(word.IsFocused());
    Finger::Type("x");
    Finger::Press(Key::Enter);
    EXPECT_THAT(seen, ElementsAre("submitted x"));
}

TEST_F(ControlsTest, ALongTextShowsWhereTheCursorIs) {
    auto& field = Control<InputField>("field", {0, 0, 100, 40});
    auto& label = SceneObject::Make("text", &field.Object()).Add<Label>();
    label.Rect().Fill();
    label.SetTarget(false);
    label.SetStyle({.size = 20, .overflow = TextOverflow::Ellipsis});
    SetField(field, "label", Ref<Label>(&label));
    finger.Tap({50, 20});
    Finger::Type("一二三四五六七八");
    // Five characters of size 20 fill the width of 100. The cursor stands at the end, so the last
    // five of the eight are shown.
    EXPECT_EQ(label.Text(), "四五六七八");
    // The tap is at a place in the shown part, and the field has to add the three hidden
    // characters before it to find the right place in the whole text.
    finger.Tap({21, 20});  // between 四 and 五
    Finger::Type("x");
    EXPECT_EQ(field.Text(), "一二三四x五六七八");
    Finger::Press(Key::Home);
    EXPECT_EQ(label.Text(), field.Text());
    Finger::Press(Key::Enter);
    // Once the editing is over, the label must have the overflow of its own style.
    EXPECT_EQ(label.Style().overflow, TextOverflow::Ellipsis);
}

}  // namespace
}  // namespace engine
