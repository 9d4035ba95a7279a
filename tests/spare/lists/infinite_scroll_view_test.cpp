/*
 * Checks three helpers for scrolled content: a vertical list that uses its slots again, a row that
 * hides the items it has no data for, and an area that pans by itself. They share the view,
 * content and slot of one fixture, and each test adds the component it is about. Slots are told
 * apart by their names, into which the delegate writes the index.
 */
#include "spare/lists/infinite_scroll_view.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "spare/lists/auto_scroll_view.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"

namespace client {
namespace {

/// Slots of 90, 10 apart, in a viewport of 300.
class InfiniteScrollViewTest : public EngineTest {
 protected:
    InfiniteScrollViewTest() {
        view.Rect().SetSizeDelta({200, 300});
        content.Rect().SetAnchors({0, 1}, {1, 1});
        content.Rect().SetPivot({0.5f, 1});
        content.Rect().SetSizeDelta({0, 0});
        area.SetContent(&content.Rect());
        pattern.Rect().SetSizeDelta({200, 90});
        view.SetActive(true);
        content.SetActive(true);
    }
    SceneObject& view = SceneObject::MakeAsleep("View", &TestCanvas(), true);
    SceneObject& content = SceneObject::MakeAsleep("Content", &view, true);
    SceneObject& pattern = SceneObject::Make("Slot", &content);
    ScrollArea& area = view.Add<ScrollArea>();
};

TEST_F(InfiniteScrollViewTest, SlotsAreMadeOnceAndFollowThePlayer) {
    auto& layout = content.Add<LineLayout>();
    layout.isColumn = true;
    layout.SetSpacing(10);
    auto& list = content.Add<InfiniteVerticalScroll>();
    int made = 0;
    list.SetDelegate([](int index, SceneObject& slot) { slot.SetName(std::to_string(index)); });
    list.Initialize([&](SceneObject&) { ++made; });
    // The height is 50 x 90 + 49 x 10 = 4990. From the top, slot 2 ends at 290 and slot 3 would
    // begin at 300, just out of sight.
    list.SetLengthAndPosition(50, true);
    EXPECT_EQ(content.Rect().Height(), 4990);
    EXPECT_EQ(list.CellsInSight().back()->Name(), "2");
    // Position 0 is the bottom of the area, so the last record comes into sight.
    area.SetPosition({0, 0});
    Step();
    EXPECT_EQ(list.CellsInSight().back()->Name(), "49");
    // With false the list keeps its place, but twelve records end far above it, so it comes to
    // rest at the new end. With true, below, it goes back to the first record.
    list.SetLengthAndPosition(12, false);
    EXPECT_EQ(list.CellsInSight().back()->Name(), "11");
    list.SetLengthAndPosition(12, true);
    EXPECT_EQ(list.CellsInSight().front()->Name(), "0");
    // Initialize's callback counts the slots that are really made; going through the whole list
    // uses the same few again.
    EXPECT_LE(made, 6);
}

TEST_F(InfiniteScrollViewTest, RowHidesItemsBeyondTheEnd) {
    auto& row = SceneObject::Make("Row", &view).Add<ScrollRow>();
    for (int i = 0; i < 3; ++i) SceneObject::Make("Item", &row.Object());
    row.mItemChanged = [](int index, SceneObject&) { return index < 5; };
    // With three items to a row, row 1 stands for the indexes 3, 4 and 5, and the callback turns
    // down 5. Row 0 must then show its third item again.
    row.ChangeItem(1);
    EXPECT_TRUE(row.Object().Child(1).IsActive());
    EXPECT_FALSE(row.Object().Child(2).IsActive());
    row.ChangeItem(0);
    EXPECT_TRUE(row.Object().Child(2).IsActive());
}

TEST_F(InfiniteScrollViewTest, PannedAreaRestsAtEachEnd) {
    content.Rect().SetAnchors({0, 0}, {0, 1});
    content.Rect().SetPivot({0, 1});
    content.Rect().SetSizeDelta({350, 0});
    content.Rect().SetAnchoredPosition({0, 0});
    auto& pan = view.Add<AutoScrollView>();
    SetField(pan, "scrollRect", Ref<ScrollArea>(&area));
    const auto offset = [&] { return -content.Rect().AnchoredPosition().x; };
    // The content is 350 wide in a view of 200, which leaves 150 to travel at 100 a second. The
    // second step therefore stops at 150 instead of 200, the third finds it still resting there,
    // and the last brings it back to 50.
    for (const auto& [seconds, place] : {std::pair(1.0, 100.0f), {1.0, 150.0f}, {1.5, 150.0f}, {1.0, 50.0f}}) {
        Step(seconds);
        EXPECT_NEAR(offset(), place, 0.01f);
    }
}

}  // namespace
}  // namespace client
