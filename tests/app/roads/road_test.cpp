/*
 * Runs short texts of commands such as press, wait, drag and follow through Road and checks what
 * they touch on a small screen. The fixture builds that screen from a scrolled list of rows and a
 * button beside it, whose clicks are noted in pressed in their order. Walk plays a text to its end
 * and returns a word for the outcome. Tests that change the screen from outside during a walk, or
 * expect it not to end, start the Road themselves and pass the time by hand.
 */
#include "app/roads/road.h"

#include <sstream>

#include "engine/base/clock.h"
#include "engine/physics/collider.h"
#include "engine/physics/collider_pointer.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/virtual_list.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

using namespace engine;
using testing::ElementsAre;

/// Notes each click on something in the world.
class Stone : public ColliderPointer {
    DESCRIBE(Stone, ColliderPointer)

 public:
    void OnClick() override { ++clicks; }
    int clicks = 0;
};
REGISTER(Stone)

/// A screen with a list of a hundred rows and a button, in front of a world.
class RoadTest : public EngineTest {
 protected:
    RoadTest() {
        canvas.Add<Canvas>();
        // The canvas is made asleep and woken here, so its Canvas is there before it becomes
        // active.
        canvas.SetActive(true);
        auto& view = Make("list", &canvas, {-300, 0}, {200, 400});
        auto& content = SceneObject::Make("content", &view);
        view.Add<ScrollArea>().SetContent(&content.Rect());
        // Anchors and pivot lie in the upper left corner, so scrolling down the list raises the y
        // of the content, which DragsAndHolds reads.
        content.Rect().SetAnchors({0, 1}, {0, 1});
        content.Rect().SetPivot({0, 1});
        content.Rect().SetSizeDelta({200, 0});
        view.Add<Mask>();
        auto& row = MakeButton("row", &SceneObject::Make("shelf", &canvas), {0, 0}, "");
        // The pattern rests under a sleeping parent, so only the cells made from it can be seen
        // and pressed.
        row.Parent()->SetActive(false);
        auto& list = view.Add<VirtualList>();
        list.SetPattern(&row);
        list.SetSource({.count = [] { return 100; },
                        .fill =
                            [this](SceneObject& cell, int index) {
                                cell.SetName("row" + std::to_string(index));
                                auto& clicked = cell.Get<Button>()->clicked;
                                // A cell can be filled again for another row. Without this, one
                                // press would also note the rows that it showed before.
                                clicked.RemoveListeners();
                                clicked.Add([this, index] { pressed.push_back(std::to_string(index)); });
                            },
                        .length = {},
                        .updated = {}});
        list.Refresh();
        MakeButton("go", &canvas, {300, 0}, "Go now").Get<Button>()->clicked.Add([this] { pressed.push_back("go"); });
    }
    static SceneObject& Make(const char* name, SceneObject* parent, glm::vec2 place, glm::vec2 size) {
        auto& object = SceneObject::Make(name, parent);
        object.Rect().SetAnchoredPosition(place);
        object.Rect().SetSizeDelta(size);
        // The image makes the object a target for touches, which is why a cover blocks what lies
        // under it.
        object.Add<Image>();
        return object;
    }
    static SceneObject& MakeButton(const char* name, SceneObject* parent, glm::vec2 place, const char* text) {
        auto& button = Make(name, parent, place, {200, 50});
        button.Add<Button>();
        auto& label = SceneObject::Make("text", &button).Add<Label>();
        label.SetText(text);
        // Touches pass through the text to the button, so go/text can be seen but never be hit
        // itself.
        label.SetTarget(false);
        return button;
    }
    /// Walks the whole road; its end, or where it is stuck.
    static std::string Walk(const std::string& lines) {
        std::istringstream text(lines);
        const auto walk = Road(text).Walk();
        if (!StepUntil([&] { return walk.IsDone(); })) return "still walking";
        try {
            // Throws what stopped the walk. Its message becomes the answer, so a failed comparison
            // shows where the road got stuck.
            walk.Result();
            return "arrived";
        } catch (const std::exception& error) {
            return error.what();
        }
    }

    SceneObject& canvas = SceneObject::MakeAsleep("canvas", nullptr, true);
    std::vector<std::string> pressed;
};

TEST_F(RoadTest, FindsRowsFurtherOnInAListAndWhatControlsSay) {
    // The view is 400 high and a row 50, so about eight rows fit. Row 70 has to be scrolled to,
    // and row 40 lies back the other way. "Go now" is what the button says, not its name.
    EXPECT_EQ(Walk("press row2\npress row70\npress row40\npress Go now\n"), "arrived");
    EXPECT_THAT(pressed, ElementsAre("2", "70", "40", "go"));
}

TEST_F(RoadTest, WaitsUntilAThingCanBeUsed) {
    auto& go = *canvas.FindDeep("go");
    go.Get<Button>()->SetInteractable(false);
    auto& cover = Make("cover", &canvas, {300, 0}, {400, 400});
    std::istringstream text("press go");
    const auto walk = Road(text).Walk();
    Pass(2);
    // Two things stand in the way, the cover and the disabled button. With the cover gone the
    // press must still wait for the other.
    cover.Destroy();
    Pass(2);
    EXPECT_THAT(pressed, testing::IsEmpty());
    go.Get<Button>()->SetInteractable(true);
    EXPECT_TRUE(StepUntil([&] { return walk.IsDone(); }));
    EXPECT_THAT(pressed, ElementsAre("go"));
}

TEST_F(RoadTest, SeesWhatTouchesPassThroughButNotWhatIsCovered) {
    EXPECT_EQ(Walk("wait go/text\nreads go now"), "arrived");
    Make("cover", &canvas, {300, 0}, {400, 400});
    // Walked by hand, because this wait is not meant to end while the cover, larger than the
    // button, lies on it.
    std::istringstream text("wait go/text");
    const auto walk = Road(text).Walk();
    Pass(2);
    EXPECT_FALSE(walk.IsDone());
}

TEST_F(RoadTest, FollowsWhatTheGuideShows) {
    auto& next = MakeButton("next", &canvas, {300, 200}, "Next");
    next.Get<Button>()->clicked.Add([&] { Make("goal", &canvas, {}, {9, 9}); });
    auto& glow = Make("GuideGlow", &canvas, {300, 0}, {240, 90});
    // The glow lies over the button that it points to and would catch the press itself if it were
    // a target.
    glow.Get<Image>()->SetTarget(false);
    canvas.FindDeep("go")->Get<Button>()->clicked.Add([&] { glow.Rect().SetAnchoredPosition({300, 200}); });
    EXPECT_EQ(Walk("follow goal"), "arrived");
    // The button next notes nothing here. That it was pressed is proved by the goal, which only
    // its click creates.
    EXPECT_THAT(pressed, ElementsAre("go"));
}

TEST_F(RoadTest, DragsAndHolds) {
    const auto& area = *canvas.FindDeep<ScrollArea>("list");
    EXPECT_EQ(Walk("drag row3 0 120"), "arrived");
    EXPECT_NEAR(area.Content()->AnchoredPosition().y, 120, 15);
    const double start = Clock::Time();
    // The two holds take 2 and 1 seconds of the engine's clock, 3 in all, and letting go of the
    // button counts as a click.
    EXPECT_EQ(Walk("hold W 2\nhold go 1"), "arrived");
    EXPECT_GT(Clock::Time(), start + 3);
    EXPECT_THAT(pressed, ElementsAre("go"));
}

TEST_F(RoadTest, TapsThingsAndPlacesInTheWorld) {
    auto& camera = SceneObject::Make("Main Camera");
    camera.Add<Camera>();
    camera.GetTransform().SetPosition({0, 0, -10});
    auto& stone = SceneObject::Make("stone").Add<Stone>();
    stone.Object().Add<BoxCollider>();
    stone.GetTransform().SetPosition({0, 1, 0});
    // The press and the first tap meet the stone at height 1. The second tap goes three units
    // above its centre and must miss, which leaves 2 clicks.
    EXPECT_EQ(Walk("press stone\ntap 0 1 0\ntap 0 4 0"), "arrived");
    EXPECT_EQ(stone.clicks, 2);
}

}  // namespace
}  // namespace client
