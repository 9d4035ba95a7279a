/*
 * Checks which items are in sight when a vertical list reuses a few slots for many items, and also
 * covers a row of several items and an area that pans by itself. The list's delegate notes the
 * index each slot was given, and Seen combines those notes with the slots' real places in the
 * viewport. The list tests call Initialize first, then set the length, then refresh the cells.
 * Changes to the slot pattern have to come before Initialize.
 */
#include "ui/widgets/scroll/infinite_scroll_view.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/log_recorder.h"
#include "tests/support/screens.h"
#include "ui/widgets/scroll/auto_scroll_view.h"

namespace client {
namespace {

/// Slots of 90, 10 apart, in a viewport of 300.
class InfiniteScrollViewTest : public EngineTest {
 protected:
    InfiniteScrollViewTest() {
        view.Rect().SetSizeDelta({200, 300});
        area.movement = ScrollMovement::Unrestricted;
        content.Rect().SetAnchors({0, 1}, {1, 1});
        content.Rect().SetPivot({0.5f, 1});
        content.Rect().SetSizeDelta({0, 0});
        area.SetContent(&content.Rect());
        pattern.Rect().SetAnchors({0.5f, 1}, {0.5f, 1});
        pattern.Rect().SetPivot({0.5f, 1});
        pattern.Rect().SetSizeDelta({200, 90});
        auto& layout = content.Add<LineLayout>();
        layout.isColumn = true;
        layout.SetSpacing(10);
        // A slot that is filled again overwrites its entry, so the map holds the latest item of
        // each slot.
        list.SetDelegate([this](int index, SceneObject& slot) { shown[&slot] = index; });
        view.SetActive(true);
        content.SetActive(true);
    }
    void ScrollTo(float offset) {
        content.Rect().SetAnchoredPosition({0, offset});
        Step();
    }
    /// The items that the viewport shows, from top to bottom.
    std::vector<int> Seen() {
        std::map<float, int> seen;
        for (const auto& [slot, index] : shown) {
            const auto bounds = slot->Rect().BoundsIn(view.Rect());
            // Hidden slots keep their old entry in the map and must be skipped. The y axis points
            // up, so the negated y sorts the topmost slot first.
            if (slot->IsActive() && bounds.Overlaps(view.Rect().Bounds())) seen[-bounds.y] = index;
        }
        std::vector<int> items;
        for (const auto& [place, index] : seen) items.push_back(index);
        return items;
    }

    SceneObject& view = SceneObject::MakeAsleep("View", &TestCanvas(), true);
    SceneObject& content = SceneObject::MakeAsleep("Content", &view, true);
    SceneObject& pattern = SceneObject::Make("Slot", &content);
    ScrollArea& area = view.Add<ScrollArea>();
    InfiniteVerticalScroll& list = content.Add<InfiniteVerticalScroll>();
    std::map<SceneObject*, int> shown;
};

TEST_F(InfiniteScrollViewTest, EveryItemComesIntoSight) {
    list.Initialize();
    list.SetLengthAndPosition(50, true);
    list.RefreshAllCells();
    EXPECT_EQ(content.ChildCount(), 9);
    // Item n covers 100 * n to 100 * n + 90. At 450 the viewport ends at 750, so items 4 (400 to
    // 490) to 7 (700 to 790) show. At 0 item 3 starts exactly at the lower edge and does not
    // count.
    for (const auto& [offset, first, last] :
         {std::tuple(0.0f, 0, 2), {450.0f, 4, 7}, {4700.0f, 47, 49}, {1250.0f, 12, 15}, {0.0f, 0, 2}}) {
        ScrollTo(offset);
        const auto seen = Seen();
        ASSERT_FALSE(seen.empty()) << offset;
        EXPECT_EQ(seen.front(), first) << offset;
        EXPECT_EQ(seen.back(), last) << offset;
    }
    // The nine slots made at the start serve all offsets.
    EXPECT_EQ(content.ChildCount(), 9);
    // Fifty steps of 100 without the gap after the last item.
    EXPECT_EQ(content.Rect().Height(), 4990);
}

TEST_F(InfiniteScrollViewTest, ShorterListEndsWithItsLastItem) {
    list.Initialize();
    list.SetLengthAndPosition(50, true);
    list.RefreshAllCells();
    ScrollTo(2000);
    // The offset of 2000 now lies beyond the whole list, which is 12 * 100 - 10 = 1190 high.
    list.SetLengthAndPosition(12, false);
    list.RefreshAllCells();
    EXPECT_EQ(content.Rect().Height(), 1190);
    // 1190 - 300 is the furthest offset; item 8 ends exactly at 890 and is out of sight.
    ScrollTo(890);
    EXPECT_THAT(Seen(), testing::ElementsAre(9, 10, 11));
    ScrollTo(0);
    EXPECT_THAT(Seen(), testing::ElementsAre(0, 1, 2));
    list.SetLengthAndPosition(0, true);
    EXPECT_TRUE(Seen().empty());
    EXPECT_EQ(content.Rect().Height(), 0);
}

TEST_F(InfiniteScrollViewTest, SlotWithoutASizeIsReportedAndNotRepeated) {
    const LogRecorder log;
    // -10 and the spacing of 10 cancel out, so no number of slots would fill the viewport. Only
    // the pattern itself remains.
    pattern.Rect().SetSizeDelta({200, -10});
    list.Initialize();
    EXPECT_EQ(content.ChildCount(), 1);
    EXPECT_EQ(log.errors.size(), 1u);
}

TEST_F(InfiniteScrollViewTest, RowHidesItemsBeyondTheEnd) {
    auto& row = SceneObject::Make("Row", &view).Add<ScrollRow>();
    for (int i = 0; i < 3; ++i) SceneObject::Make("Item", &row.Object());
    row.mItemChanged = [](int index, SceneObject&) { return index < 5; };
    // Row 1 of three holds items 3, 4 and 5; the callback returns false for 5, which hides the
    // third child. Row 0 needs that child again, so it must be switched back on.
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
    // The content is 350 wide in a viewport of 200, so it can move by 150. It pans at 100 a
    // second, stops at 150 in the second step, stays there through the next 1.5 s and is 100 back
    // one second later.
    for (const auto& [seconds, place] : {std::pair(1.0, 100.0f), {1.0, 150.0f}, {1.5, 150.0f}, {1.0, 50.0f}}) {
        Step(seconds);
        EXPECT_NEAR(offset(), place, 0.01f);
    }
}

}  // namespace
}  // namespace client
