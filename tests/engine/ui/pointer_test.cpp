/*
 * Plays finger, mouse and wheel input against small trees of images and checks who hears of it and
 * in what order. The ears append their object's name and the event to one shared list, which a
 * test empties with TakeHeard, so an expectation holds the exact sequence since the last one. The
 * later tests ask the canvases directly what lies under a point, or look at the vertices a canvas
 * draws.
 */
#include "engine/ui/pointer.h"

#include "engine/asset/sprite.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"

namespace engine {
namespace {

using testing::ElementsAre;

// Global because Hear has no way to the fixture. It outlives a test, so the fixture's constructor
// clears it.
std::vector<std::string> heard;

/// Writes down what it hears, with its object's name.
class Ear : public Component {
    DESCRIBE(Ear, Component)

 protected:
    void Hear(const char* what) { heard.push_back(Object().Name() + " " + what); }
};
class ClickEar : public Ear, public PointerDownHandler, public ClickHandler {
    DESCRIBE(ClickEar, Ear)
    void OnPointerDown(PointerEvent&) override { Hear("down"); }
    void OnPointerUp(PointerEvent&) override { Hear("up"); }
    void OnPointerClick(PointerEvent&) override { Hear("click"); }
};
class DragEar : public Ear, public DragHandler, public WheelHandler {
    DESCRIBE(DragEar, Ear)
    void OnBeforeDrag(PointerEvent&) override { Hear("before"); }
    void OnBeginDrag(PointerEvent&) override { Hear("begin"); }
    void OnDrag(PointerEvent&) override { Hear("drag"); }
    void OnEndDrag(PointerEvent&) override { Hear("end"); }
    void OnWheel(PointerEvent&) override { Hear("wheel"); }
};
class DropEar : public Ear, public DropHandler, public PointerEnterHandler {
    DESCRIBE(DropEar, Ear)
    void OnDrop(PointerEvent&) override { Hear("drop"); }
    void OnPointerEnter(PointerEvent&) override { Hear("enter"); }
    void OnPointerExit(PointerEvent&) override { Hear("exit"); }
};
REGISTER(Ear)
REGISTER(ClickEar)
REGISTER(DragEar)
REGISTER(DropEar)

class PointerTest : public EngineTest {
 protected:
    PointerTest() {
        canvas.Add<Canvas>();
        canvas.SetActive(true);
        heard.clear();
    }
    /// From the screen's lower left corner.
    static SceneObject& Make(const std::string& name, SceneObject& parent, Rectangle area) {
        // Anchors and pivot at zero make the area count from the parent's lower left corner: a
        // slot at {0, 0, 50, 50} in a bag at x 200 covers 200 to 250 on the screen.
        auto& object = SceneObject::Make(name, &parent);
        object.Rect().SetAnchors({0, 0}, {0, 0});
        object.Rect().SetPivot({0, 0});
        object.Rect().SetAnchoredPosition(area.LowerLeft());
        object.Rect().SetSizeDelta(area.Size());
        object.Add<Image>();
        return object;
    }
    static std::string FrontAt(glm::vec2 place) {
        const auto hits = Canvas::HitsAt(place);
        return hits.empty() ? "" : hits.front()->Object().Name();
    }
    static std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }

    SceneObject& canvas = SceneObject::MakeAsleep("canvas", nullptr, true);
    Finger finger;
};

TEST_F(PointerTest, EachKindGoesToTheNearestThatHandlesIt) {
    auto& list = Make("list", canvas, {0, 0, 400, 400});
    list.Add<DragEar>();
    auto& button = Make("button", list, {0, 0, 200, 200});
    button.Add<ClickEar>();
    Make("icon", button, {0, 0, 100, 100});

    // The icon lies in front but handles nothing, so the press goes up to the button, and word of
    // a possible drag further up to the list.
    finger.Tap({50, 50});
    EXPECT_THAT(TakeHeard(), ElementsAre("button down", "list before", "button up", "button click"));
    finger.Down({50, 50});
    finger.Move({55, 50});  // not yet far enough
    // 30 units from the press is a drag: the button hears "up" and loses its click, even though
    // the finger is lifted where it was pressed.
    finger.Move({80, 50});
    finger.Up({50, 50});
    EXPECT_THAT(TakeHeard(),
                ElementsAre("button down", "list before", "button up", "list begin", "list drag", "list end"));
    Finger::Wheel({50, 50}, {0, 1});
    EXPECT_THAT(TakeHeard(), ElementsAre("list wheel"));

    button.Add<DragEar>();  // what is dragged and clicked is clicked all the same
    // The button now handles both press and drag, so the press is not taken from it: "up" and
    // "click" come at the release, before "end".
    finger.Drag({50, 50}, {90, 50}, 1);
    EXPECT_THAT(TakeHeard(), ElementsAre("button down", "button before", "button begin", "button drag", "button up",
                                         "button click", "button end"));
}

TEST_F(PointerTest, PointersDoNotMixUp) {
    for (const std::string name : {"a", "b"})
        Make(name, canvas, {name == "a" ? 0.f : 200.f, 0, 100, 100}).Add<ClickEar>();
    Finger second, right;
    second.number = 1;
    right.number = rightMouse;
    finger.Down({50, 50});
    second.Down({250, 50});
    finger.Up({50, 50});
    // Pressed on b and lifted over a: b hears "up" without a click, and a hears nothing of a
    // finger that was not pressed on it.
    second.Up({50, 50});
    right.Tap({50, 50});
    EXPECT_THAT(TakeHeard(), ElementsAre("a down", "b down", "a up", "a click", "b up"));

    finger.Down({50, 50});
    // A lost pointer ends the press with "up" but no click, although its position is still over a.
    Input::Post({.kind = InputEvent::PointerLost, .pointer = 0, .position = {50, 50}});
    Step();
    EXPECT_THAT(TakeHeard(), ElementsAre("a down", "a up"));
}

TEST_F(PointerTest, TellsWhatIsEnteredLeftAndDroppedOn) {
    auto& bag = Make("bag", canvas, {200, 0, 100, 100});
    bag.Add<DropEar>();
    Make("slot", bag, {0, 0, 50, 50}).Add<DropEar>();
    Make("item", canvas, {0, 0, 100, 100}).Add<DragEar>();
    // The drop point lies in slot and bag alike. Both are entered and left, the inner one first,
    // but the drop goes to the nearest handler alone. The exits follow the release.
    finger.Drag({50, 50}, {225, 25}, 2);
    EXPECT_THAT(TakeHeard(), ElementsAre("item before", "item begin", "item drag", "slot enter", "bag enter",
                                         "item drag", "slot drop", "item end", "slot exit", "bag exit"));
}

TEST_F(PointerTest, HitsAreOrderedAsDrawn) {
    Make("behind", canvas, {0, 0, 100, 100});
    auto& raised = Make("raised", canvas, {0, 0, 100, 100});
    auto& front = Make("front", canvas, {0, 0, 100, 100});
    EXPECT_EQ(FrontAt({50, 50}), "front");
    auto& inner = raised.Add<Canvas>();
    inner.SetSortsItself(true);
    // Order 1 lifts the nested canvas over front, which was drawn over it before as the later
    // sibling.
    inner.SetOrder(1);
    EXPECT_EQ(FrontAt({50, 50}), "raised");
    auto& other = SceneObject::MakeAsleep("other", nullptr, true);
    other.Add<Canvas>().SetOrder(2);
    other.SetActive(true);
    Make("above", other, {0, 0, 100, 100});
    // Three images of the first canvas and one of the other: hits are gathered across canvases.
    EXPECT_EQ(Canvas::HitsAt({50, 50}).size(), 4u);
    EXPECT_EQ(FrontAt({50, 50}), "above");
    other.SetActive(false);

    // Groups reach into canvases that sort themselves.
    auto& group = canvas.Add<CanvasGroup>();
    group.SetBlocksPointers(false);
    EXPECT_EQ(FrontAt({50, 50}), "");
    auto& own = front.Add<CanvasGroup>();
    own.SetIgnoresGroupsAbove(true);
    EXPECT_EQ(FrontAt({50, 50}), "front");
}

TEST_F(PointerTest, FaintPixelsLetPointersThrough) {
    auto& image = *Make("image", canvas, {0, 0, 100, 100}).Get<Image>();
    // Two pixels stretched over 100 units: x 25 falls on alpha 20 (20 / 255 = 0.08, under the
    // limit of 0.1 set below) and x 75 on alpha 40 (0.16, over it).
    image.SetSprite(Sprite::Of(
        std::make_shared<Texture>("half", 2, 1, std::vector<Color32>{{255, 255, 255, 20}, {255, 255, 255, 40}})));
    EXPECT_EQ(FrontAt({25, 50}), "image");
    image.SetHitAlpha(0.1f);
    EXPECT_EQ(FrontAt({25, 50}), "");
    EXPECT_EQ(FrontAt({75, 50}), "image");
}

TEST_F(PointerTest, GroupsFadeCanvasesThatSortThemselves) {
    auto& raised = Make("raised", canvas, {0, 0, 100, 100});
    auto& inner = raised.Add<Canvas>();
    inner.SetSortsItself(true);
    auto& group = canvas.Add<CanvasGroup>();
    group.SetAlpha(0.5f);
    // 0.5 * 255 = 127.5, rounded up. At alpha 0 no vertices are left, not even transparent ones.
    EXPECT_EQ(inner.Picture().Vertices()[0].color.a, 128);
    group.SetAlpha(0);
    EXPECT_TRUE(inner.Picture().Vertices().empty());
}

}  // namespace
}  // namespace engine
