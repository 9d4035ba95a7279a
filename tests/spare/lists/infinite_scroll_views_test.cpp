/*
 * Checks the list views that hold records of differing sizes and show cells only for those in
 * sight: vertical, horizontal and as a grid. MakeView builds a view of the wanted kind, Fill gives
 * it records, and Seen tells which record numbers the cells show. The expected offsets all follow
 * from the padding of 5 on each side, the sizes of the records and the spacing.
 */
#include "spare/lists/infinite_scroll_views.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/scroll_area.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"

namespace client::Tessaly {
namespace {

using testing::ElementsAre;

// Adds nothing to InfiniteCell; it gives the tests a registered type to put on the template.
class NumberCell : public InfiniteCell {
    DESCRIBE(NumberCell, InfiniteCell)
};
REGISTER(NumberCell)

class InfiniteScrollViewsTest : public EngineTest {
 protected:
    /// A viewport of 200 x 200.
    template <class View>
    View& MakeView() {
        // The view stays asleep until its content, template and padding are set, so it wakes with
        // all of them in place.
        auto& object = SceneObject::MakeAsleep("View", &TestCanvas(), true);
        object.Rect().SetSizeDelta({200, 200});
        auto& content = SceneObject::MakeAsleep("Content", &object, true);
        content.Rect().SetAnchors({0, 1}, {0, 1});
        content.Rect().SetPivot({0, 1});
        content.Rect().SetSizeDelta({200, 200});
        content.SetActive(true);
        auto& pattern = SceneObject::MakeAsleep("Cell", &content, true);
        pattern.Rect().SetSizeDelta({90, 60});
        object.Add<ScrollArea>().SetContent(&content.Rect());
        auto& view = object.Add<View>();
        SetField(view, "cellTemplate", Ref<InfiniteCell>(&pattern.Add<NumberCell>()));
        view.SetPadding({5, 5, 5, 5});
        object.SetActive(true);
        return view;
    }
    static void Fill(InfiniteScrollViewBase& view, std::vector<glm::vec2> sizes) {
        for (const auto& size : sizes) view.Add(std::make_shared<InfiniteCellData>(size));
        // One Refresh after the last Add is enough to lay out all the records.
        view.Refresh();
    }
    static RectTransform& ContentOf(const InfiniteScrollViewBase& view) { return *view.Get<ScrollArea>()->Content(); }
    /// Records in sight.
    static std::vector<int> Seen(const InfiniteScrollViewBase& view) {
        std::vector<int> seen;
        // The index is read from the record itself, so Seen also shows that records are numbered
        // anew after a removal.
        for (const auto* cell : view.CellsInSight()) seen.push_back(cell->Get<NumberCell>()->CellData()->index);
        return seen;
    }
};

TEST_F(InfiniteScrollViewsTest, EditedRecordsKeepTheirPlaceOnTheScreen) {
    auto& view = MakeView<VerticalInfiniteScrollView>();
    view.SetSpacing({0, 10});
    Fill(view, {{200, 100}, {200, 50}, {200, 100}});
    // 5 + 100 + 10 + 50 + 10 + 100 + 5 = 280. Record 2 begins at 175, within the 200 of the view,
    // but ends at 275, so it is in sight while the end is not yet reached.
    EXPECT_EQ(ContentOf(view).Height(), 280);
    EXPECT_THAT(Seen(view), ElementsAre(0, 1, 2));
    EXPECT_TRUE(view.IsAtStart());
    EXPECT_FALSE(view.IsAtEnd());

    view.SnapLast(0);
    EXPECT_TRUE(view.IsAtEnd());
    // Without the first record and its spacing the content is 170 high, less than the view, so the
    // offset has to return from 80 to 0.
    view.Remove(0);
    EXPECT_EQ(ContentOf(view).AnchoredPosition().y, 0);
    EXPECT_THAT(Seen(view), ElementsAre(0, 1));
    // Two records are left, so 2 is the first index beyond them.
    EXPECT_THROW(view.Remove(2), std::out_of_range);
    view.Clear();
    EXPECT_THAT(Seen(view), ElementsAre());
}

TEST_F(InfiniteScrollViewsTest, SnapsToARecordAndTellsWhichWasChosen) {
    auto& view = MakeView<HorizontalInfiniteScrollView>();
    int chosen = -1;
    view.onCellSelected = [&](InfiniteCell& cell) { chosen = cell.CellData()->index; };
    Fill(view, std::vector(1000, glm::vec2(60, 100)));
    view.Snap(100, 0.5f);
    // Longer than the half second of the snap, so that the movement is over.
    Pass(0.8);
    // A hundred records of 60 and the padding of 5 lie before record 100. Record 99 ends right at
    // the edge, which makes 100 the first cell in sight.
    EXPECT_EQ(ContentOf(view).AnchoredPosition().x, -6005);
    view.CellsInSight().front()->Get<NumberCell>()->InvokeSelected();
    EXPECT_EQ(chosen, 100);
}

TEST_F(InfiniteScrollViewsTest, UprightGridIsAtAnEndWhileThatRecordIsInSight) {
    auto& view = MakeView<VerticalGridInfiniteScrollView>();
    view.SetColumns(2);
    Fill(view, std::vector(9, glm::vec2(90, 60)));
    // Nine records in two columns need five rows: 5 x 60 + 10 = 310.
    EXPECT_EQ(ContentOf(view).Height(), 310);
    // The first row reaches from 5 to 65 and the last from 245 to 305. At 40 the view ends at 240,
    // before the last row; at 60 it covers 60 to 260 and touches both; at 70 the first row has
    // gone.
    for (const auto& [offset, isAtStart, isAtEnd] :
         {std::tuple(0.0f, true, false), {40.0f, true, false}, {60.0f, true, true}, {70.0f, false, true}}) {
        ContentOf(view).SetAnchoredPosition({0, offset});
        EXPECT_EQ(view.IsAtStart(), isAtStart) << offset;
        EXPECT_EQ(view.IsAtEnd(), isAtEnd) << offset;
    }
}

}  // namespace
}  // namespace client::Tessaly
