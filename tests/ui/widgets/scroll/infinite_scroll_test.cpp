/*
 * Scrolls a list that keeps a fixed set of row objects and moves them from one end to the other.
 * The fixture records the item and the distance from the top that the update callback got last,
 * and the tests set offsets and compare that pair. Settings must be in place before Wake, which
 * activates the list.
 */
#include "ui/widgets/scroll/infinite_scroll.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/log_recorder.h"
#include "tests/support/screens.h"
#include "ui/widgets/scroll/infinite_scroll_setups.h"

namespace client {
namespace {

class InfiniteScrollTest : public EngineTest {
 protected:
    InfiniteScrollTest() {
        content.Rect().SetAnchors({0, 1}, {1, 1});
        // With anchor and pivot at the top edge, the anchored y is the scroll offset itself.
        content.Rect().SetPivot({0.5f, 1});
        view.Rect().SetSizeDelta({200, 300});
        // Offsets beyond the ends, such as -1, have to stay as they are set.
        view.Add<ScrollArea>().movement = ScrollMovement::Unrestricted;
        pattern.Rect().SetSizeDelta({200, 90});
        SetField(list, "itemPrototype", Ref<RectTransform>(&pattern.Rect()));
        list.spacing = 10;
        list.spaceTop = 20;
        list.onUpdateItem = [this](int item, SceneObject& row) {
            last = item;
            place = -row.Rect().AnchoredPosition().y;
        };
    }
    void Wake() {
        view.SetActive(true);
        content.SetActive(true);
        Step();
    }
    void ScrollTo(float offset) {
        content.Rect().SetAnchoredPosition({0, offset});
        Step(0);
    }

    SceneObject& view = SceneObject::MakeAsleep("View", &TestCanvas(), true);
    SceneObject& content = SceneObject::MakeAsleep("Content", &view, true);
    SceneObject& pattern = SceneObject::MakeAsleep("Row", &content, true);
    InfiniteScroll& list = content.Add<InfiniteScroll>();
    // A number that no test expects from the callback; -1 would not do, as it is a real item here.
    int last = -100;
    float place = 0;
};

TEST_F(InfiniteScrollTest, RowThatLeavesComesInAtTheOtherEnd) {
    Wake();
    EXPECT_EQ(last, 8);
    const int objects = content.ChildCount();
    // Item n lies at 20 + 100 * n, so item 9 is at 920 and item -1 at -80. The first row changes
    // ends between 219 and 221, and going back to 219 does not return it. From there another row
    // follows every 100: at 1000 the last threshold passed is 920, which brings item 16.
    for (const auto& [offset, item, at] : {std::tuple(219.0f, 8, 820.0f),
                                           {221.0f, 9, 920.0f},
                                           {219.0f, 9, 920.0f},
                                           {-1.0f, -1, -80.0f},
                                           {1000.0f, 16, 1620.0f}}) {
        ScrollTo(offset);
        EXPECT_EQ(last, item) << offset;
        EXPECT_EQ(place, at) << offset;
    }
    EXPECT_EQ(content.ChildCount(), objects);
}

TEST_F(InfiniteScrollTest, RowsWithoutASizeStayWhereTheyAre) {
    const LogRecorder log;
    list.spacing = 0;
    // Row and spacing add up to 0, so moving a row would never catch up with the offset.
    pattern.Rect().SetSizeDelta({200, 0});
    Wake();
    ScrollTo(500);
    EXPECT_EQ(last, 8);
    EXPECT_EQ(log.errors.size(), 1u);
}

TEST_F(InfiniteScrollTest, ListWithAnEndHidesWhatIsBeyondIt) {
    // The prototype hangs under the view, not the content, so its own label is not among the texts
    // collected below.
    auto& item = SceneObject::MakeAsleep("Item", &view, true);
    item.Add<Label>();
    SetField(item.Add<ScrollItem>(), "uiText", Ref<Label>(item.Get<Label>()));
    auto& limit = content.Add<ItemControllerLimited>();
    SetField(limit, "itemPrototype", Ref<SceneObject>(&item));
    limit.max = 2;
    limit.cell = 3;
    item.SetActive(true);
    Wake();
    const auto seen = [&] {
        std::string texts;
        for (const auto* label : content.GetAllBelow<Label>()) texts += label->Text() + " ";
        return texts;
    };
    EXPECT_EQ(seen(), "01 02 ");
    limit.OnResetView(7);
    Step();
    // Seven items at three to a row need three rows: 20 + 3 * 90 + 2 * 10 = 310.
    EXPECT_EQ(content.Rect().SizeDelta().y, 310);
    EXPECT_EQ(seen(), "01 02 03 04 05 06 07 ");
}

}  // namespace
}  // namespace client
