/*
 * Opens small demo screens, works them with a simulated finger or by setting a control, and reads
 * the outcome from the labels, lists, log lines and requests. Open builds a canvas, waits for the
 * screen to load on it and steps once more before it is used. The tests then act and, where the
 * screen needs a frame to follow, step again.
 */
#include "engine/asset/assets.h"
#include "engine/render/camera.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/slider.h"
#include "engine/ui/virtual_list.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

class DemosTest : public PlayerStateTest {
 protected:
    SceneObject& Open(const std::string& name) {
        // Made asleep so that the Canvas component is in place before the object becomes active.
        auto& canvas = SceneObject::MakeAsleep("Canvas", nullptr, true);
        canvas.Add<Canvas>();
        canvas.SetActive(true);
        const auto load = Assets::Instantiate("UI/" + name, &canvas);
        EXPECT_TRUE(StepUntil([&] { return load.IsDone(); }));
        Step();
        return *load.Result();
    }
};

// The first two dots show for any coins at all, the third for an even number of them: 1 gives 110
// and 2 gives 111. Neither zero nor a step below it lights a dot.
TEST_F(DemosTest, DotsTellWhetherTheWalletHoldsCoinsAndWhetherTheyAreEven) {
    auto& demo = Open("NoticeDemo");
    const auto shown = [&demo] {
        std::string dots;
        for (const char* thing : {"Thing0/Notice", "Thing1/Notice", "Thing2/Notice"})
            dots += demo.Find(thing)->IsSwitchedOn() ? '1' : '0';
        return dots;
    };
    EXPECT_EQ(shown(), "000");
    Finger().Tap("IncreaseCoin");
    EXPECT_EQ(shown(), "110");
    Finger().Tap("IncreaseCoin");
    EXPECT_EQ(shown(), "111");
    Finger().Tap("ResetCoin");
    Finger().Tap("DecreaseCoin");
    EXPECT_EQ(shown(), "000");
}

TEST_F(DemosTest, RowsStayInPlaceWhenOlderOnesComeAboveThem) {
    auto& demo = Open("MyTest");
    const auto& list = *demo.FindDeep<VirtualList>("Rows");
    auto& area = *list.Get<ScrollArea>();
    ASSERT_EQ(list.Count(), 30);
    // Scrolls to the end where older rows are added, so that the drag below goes beyond it and
    // brings in ten more.
    area.SetPosition({0, 1});
    Step();
    const auto place = Finger::PlaceOf(list.Object());
    Finger().Drag(place, place - glm::vec2(0, 600), 10);
    ASSERT_TRUE(StepUntil([&] { return list.Count() == 40; }));
    Step();
    // The content shifts by the height of the rows added above, which keeps the rows in view where
    // they were.
    EXPECT_NEAR(area.Content()->AnchoredPosition().y, 1500, 5) << "ten rows, of which half are as high again";

    Finger().Tap("ResetData");
    // The second tap starts over and does not add to the first, so 100 rows are left and not 200.
    Finger().Tap("ResetData");
    Step();
    EXPECT_EQ(list.Count(), 100);
}

TEST_F(DemosTest, AnEntryThatIsPressedTellsItsNumber) {
    const auto& demo = Open("BagScrollView");
    auto& cells = *demo.Find("Grid/Content");
    Step();
    Finger().Tap(cells.Child(2));
    Step();
    // Children count from 0 and the numbers shown from 1, so Child(2) shows 3.
    EXPECT_EQ(cells.Child(2).Find("Text")->Get<Label>()->Text(), "▸ 3");
}

TEST_F(DemosTest, TheInspectorKeepsTheEndsOfARangeInOrder) {
    const auto& inspector = Open("SampleInspector");
    const auto& row = inspector.Find("Panel/Fields/Content")->Child(2);
    auto& low = *row.FindDeep<Slider>("Low");
    const auto& value = *row.FindDeep<InputField>("Value");
    EXPECT_EQ(value.Text(), "60, 120");
    // 200 lies above the upper end of 120. The lower end stops there, and the upper one is not
    // pushed along.
    low.SetValue(200);
    Step();
    EXPECT_EQ(value.Text(), "120, 120");
}

TEST_F(DemosTest, ATapIntoTheWorldTellsWhatItHits) {
    Open("TestRaycast");
    for (const char* name : {"Ball", "Npc_007"}) {
        const auto place = Scenes::Find(name)->GetTransform().Position();
        // The place in the world is turned into a point on the screen, so the tap hits the object
        // wherever the camera stands.
        Finger().Tap(glm::vec2(Camera::Main()->ToScreen(place)));
        EXPECT_THAT(log.lines, testing::Contains(testing::HasSubstr("hit name : <color=yellow>" + std::string(name))));
    }
    // Both taps are logged, but together they send a single request.
    EXPECT_EQ(server.TakeRequests(), std::vector<std::string>{"SClick(egg_hatch_main, 0)"});
}

}  // namespace
}  // namespace client
