/*
 * Builds scroll views in code and checks which records have a cell and where it stands. MakeView
 * puts together viewport, content, cell template and view, and wakes them once the fields are set.
 * Fill adds records of given sizes and refreshes once at the end. Seen then reads the cells back
 * from the content, so the tests judge what is laid out and not the view's own bookkeeping.
 */
#include "ui/widgets/infinite_scroll/infinite_scroll_views.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/log_recorder.h"
#include "tests/support/screens.h"

namespace client::Tessaly {
namespace {

using testing::ElementsAre;

// Adds nothing to the base cell; it gives the tests a concrete type to place and to search for.
class NumberCell : public InfiniteCell {
    DESCRIBE(NumberCell, InfiniteCell)
};
REGISTER(NumberCell)

class InfiniteScrollViewsTest : public EngineTest {
 protected:
    /// A viewport of 200 x 200 and a pool of six cells.
    template <class View>
    View& MakeView() {
        auto& object = SceneObject::MakeAsleep("View", &TestCanvas(), true);
        object.Rect().SetSizeDelta({200, 200});
        auto& content = SceneObject::MakeAsleep("Content", &object, true);
        // Anchor and pivot in the upper left corner make the content's position equal to the
        // scroll offset: y grows when scrolling down, x falls when scrolling right.
        content.Rect().SetAnchors({0, 1}, {0, 1});
        content.Rect().SetPivot({0, 1});
        content.Rect().SetSizeDelta({200, 200});
        content.SetActive(true);
        auto& pattern = SceneObject::MakeAsleep("Cell", &content, true);
        object.Add<ScrollArea>().SetContent(&content.Rect());
        auto& view = object.Add<View>();
        SetField(view, "cellTemplate", Ref<InfiniteCell>(&pattern.Add<NumberCell>()));
        // Few enough that lists longer than the viewport have to use their cells again.
        SetField(view, "cellPoolSize", 6);
        SetField(view, "padding", Padding{5, 5, 5, 5});
        object.SetActive(true);
        return view;
    }
    static void Fill(InfiniteScrollViewBase& view, std::vector<glm::vec2> sizes) {
        for (const auto& size : sizes) view.Add(std::make_shared<InfiniteCellData>(size));
        view.Refresh();
    }
    static RectTransform& ContentOf(const InfiniteScrollViewBase& view) { return *view.Get<ScrollArea>()->Content(); }
    /// Records in sight with their place along the list.
    static std::vector<std::pair<int, int>> Seen(const InfiniteScrollViewBase& view, int axis) {
        std::vector<std::pair<int, int>> seen;
        // Cells lie below the upper edge at negative y, so the absolute value serves both axes.
        for (const auto* cell : ContentOf(view).Object().GetAllBelow<NumberCell>())
            seen.emplace_back(cell->CellData()->index, int(std::abs(cell->Rect().AnchoredPosition()[axis])));
        return seen;
    }
};

TEST_F(InfiniteScrollViewsTest, ShowsRowsOfAnyHeightWhereTheyBelong) {
    auto& view = MakeView<VerticalInfiniteScrollView>();
    view.spacing = 10;
    Fill(view, {{200, 100}, {200, 50}, {200, 100}});
    // Rows of 250, spacing of 10 after each of the three, the last included, and padding of 5 at
    // both ends: 250 + 30 + 10.
    EXPECT_EQ(ContentOf(view).Height(), 290);
    // Each row starts one height and one spacing after the last: 5, then 5 + 100 + 10 = 115, then
    // 115 + 50 + 10 = 175.
    EXPECT_THAT(Seen(view, 1), ElementsAre(std::pair(0, 5), std::pair(1, 115), std::pair(2, 175)));
    EXPECT_TRUE(view.isAtStart);
    EXPECT_FALSE(view.isAtEnd);

    view.SnapLast(0);
    // The furthest offset is the content less the viewport: 290 - 200.
    EXPECT_EQ(ContentOf(view).AnchoredPosition().y, 90);
    EXPECT_TRUE(view.isAtEnd);
    view.Remove(0);
    EXPECT_THAT(Seen(view, 1), ElementsAre(std::pair(0, 5), std::pair(1, 65)));
    // The two rows left need 180, less than the viewport, so the offset goes back to 0.
    EXPECT_EQ(ContentOf(view).AnchoredPosition().y, 0);
    view.Clear();
    EXPECT_THAT(Seen(view, 1), ElementsAre());
}

TEST_F(InfiniteScrollViewsTest, CellsComeBackFromTheirPool) {
    auto& view = MakeView<HorizontalInfiniteScrollView>();
    Fill(view, std::vector(1000, glm::vec2(60, 100)));
    const int objects = ContentOf(view).Object().ChildCount();
    // Jumps far in both directions and to both ends, where the offset is limited, yet the record
    // asked for has to be in sight.
    for (const int index : {500, 3, 999, 0}) {
        view.Snap(index, 0);
        EXPECT_THAT(Seen(view, 0), testing::Contains(testing::Key(index)));
    }
    // A thousand records must not create objects beyond those made at the start.
    EXPECT_EQ(ContentOf(view).Object().ChildCount(), objects);

    view.Snap(100, 0.5f);
    // 0.8 s in all, enough for the 0.5 s movement to finish.
    for (int i = 0; i < 8; ++i) Step(0.1);
    // Record 100 begins after the padding and a hundred cells of 60: 5 + 6000.
    EXPECT_EQ(ContentOf(view).AnchoredPosition().x, -6005);
    // Removing without a refresh takes records away while their cells are in use. With six cells
    // in the pool, losing even a few would leave fewer than the four needed to fill 200 at 60
    // each.
    for (int i = 0; i < 20; ++i) view.Remove(100, false);  // none may be lost to the pool
    view.Refresh();
    EXPECT_GE(Seen(view, 0).size(), 4u);
}

TEST_F(InfiniteScrollViewsTest, GridFillsLineAfterLine) {
    auto& view = MakeView<VerticalGridInfiniteScrollView>();
    view.columeCount = 2;
    Fill(view, std::vector(5, glm::vec2(90, 60)));
    // Five cells in two columns make three lines: 3 * 60 + 10 of padding.
    EXPECT_EQ(ContentOf(view).Height(), 190);
    EXPECT_THAT(Seen(view, 1),
                ElementsAre(std::pair(0, 5), std::pair(1, 5), std::pair(2, 65), std::pair(3, 65), std::pair(4, 125)));
    // Zero columns cannot hold a line, so Refresh raises the count to 1.
    view.columeCount = 0;
    view.Refresh();
    EXPECT_EQ(view.columeCount, 1);
}

TEST_F(InfiniteScrollViewsTest, TooSmallAPoolLeavesPlacesEmptyAndSaysSo) {
    auto& view = MakeView<VerticalInfiniteScrollView>();
    const LogRecorder log;
    // About twenty rows of 10 fit into the viewport, far more than the six cells there are.
    Fill(view, std::vector(20, glm::vec2(200, 10)));
    EXPECT_EQ(Seen(view, 1).size(), 6u);
    view.SnapLast(0);
    // The layout runs again after the jump, but the shortage is reported once.
    EXPECT_EQ(log.errors.size(), 1u);
    EXPECT_THROW(view.Remove(20), std::out_of_range);
}

}  // namespace
}  // namespace client::Tessaly
