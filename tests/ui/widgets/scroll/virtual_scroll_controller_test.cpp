/*
 * Runs a pooled scroll controller over a line and a grid layout and checks which data each cell
 * shows, where it lies and how often it is filled or recycled. Make wires the controller to the
 * layout, scroll area and template while the view sleeps, then wakes it. Show replaces the numbers
 * and forces a refresh, and ScrollTo moves the content and lets a frame pass. NumberCell counts
 * what the controller does to it, so the tests can tell a kept cell from one that was filled
 * again.
 */
#include "ui/widgets/scroll/virtual_scroll_controller.h"

#include <numeric>

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {
namespace {

using testing::ElementsAre;

class NumberCell : public Component, public IRecyclableScrollCell {
    DESCRIBE(NumberCell, Component)

 public:
    // -1 marks a cell that no update has reached, as the data starts at 0.
    int shown = -1, fills = 0, recycles = 0;
    void RecycleScrollResources() override { ++recycles; }
};
REGISTER(NumberCell)

class NumberScroll : public VirtualScrollController<NumberCell, int> {
    // Listing cellTemplate here lets SetField reach it by name.
    DESCRIBE(NumberScroll, VirtualScrollBase, FIELDS(cellTemplate))
};
REGISTER(NumberScroll)

/// A viewport of 300 × 250 with cells of 100 × 50.
class VirtualScrollTest : public EngineTest {
 protected:
    VirtualScrollTest() {
        view.Rect().SetSizeDelta({300, 250});
        content.Rect().SetAnchors({0, 0}, {1, 1});
        content.Rect().SetPivot({0, 1});
        content.Rect().SetSizeDelta({0, 0});
        cell.Rect().SetSizeDelta({100, 50});
        cell.Add<NumberCell>();
        area.SetContent(&content.Rect());
        area.movement = ScrollMovement::Unrestricted;
    }
    // The two pool modes differ in what they keep: without buffering the tests see one cell more
    // than the viewport needs, with it only those in sight.
    NumberScroll& Make(LayoutGroup& layout, bool isBuffered) {
        auto& list = view.Add<NumberScroll>();
        SetField(list, "layoutGroup", Ref<LayoutGroup>(&layout));
        SetField(list, "scrollRect", Ref<ScrollArea>(&area));
        SetField(list, "content", Ref<RectTransform>(&content.Rect()));
        SetField(list, "cellTemplate", Ref<NumberCell>(cell.Get<NumberCell>()));
        SetField(list, "preserveBufferedCells", isBuffered);
        list.OnCellUpdate = [](NumberCell& shown, const int& number) {
            shown.shown = number;
            ++shown.fills;
        };
        // All fields have to be set by now, as waking the view starts the controller.
        view.SetActive(true);
        content.SetActive(true);
        return list;
    }
    LineLayout& Column() {
        auto& layout = content.Add<LineLayout>();
        layout.isColumn = true;
        layout.SetSpacing(10);
        return layout;
    }
    static void Show(NumberScroll& list, int count) {
        list.dataList.resize(size_t(count));
        std::iota(list.dataList.begin(), list.dataList.end(), 0);
        // The list is written to directly, so the controller has to be told.
        list.ForceRefresh();
    }
    void ScrollTo(glm::vec2 place) {
        content.Rect().SetAnchoredPosition(place);
        Step();
    }
    static std::vector<int> Seen(const NumberScroll& list) {
        std::vector<int> seen;
        for (const auto* shown : list.Cells())
            if (shown->Object().IsActive()) seen.push_back(shown->shown);
        return seen;
    }

    SceneObject& view = SceneObject::MakeAsleep("View", &TestCanvas(), true);
    SceneObject& content = SceneObject::MakeAsleep("Content", &view, true);
    SceneObject& cell = SceneObject::MakeAsleep("Cell", &view, true);
    ScrollArea& area = view.Add<ScrollArea>();
};

TEST_F(VirtualScrollTest, PoolFollowsTheFirstLine) {
    auto& list = Make(Column(), false);
    Show(list, 100);
    // A line takes 50 + 10, with no gap after the last.
    EXPECT_EQ(content.Rect().Height(), 100 * 60 - 10);
    EXPECT_THAT(Seen(list), ElementsAre(0, 1, 2, 3, 4, 5));
    ScrollTo({0, 130});
    EXPECT_THAT(Seen(list), ElementsAre(2, 3, 4, 5, 6, 7));
    EXPECT_EQ(list.FirstCell().Rect().BoundsIn(content.Rect()), Rectangle(0, -170, 100, 50));
    // Item 5 is at index 3 while the pool begins at 2, and at index 4 once it begins at 1.
    const int fills = list.Cells()[3]->fills;
    ScrollTo({0, 170});
    ScrollTo({0, 70});
    EXPECT_THAT(Seen(list), ElementsAre(1, 2, 3, 4, 5, 6));
    EXPECT_EQ(list.Cells()[4]->fills, fills) << "what stays in sight is not filled again";
    const auto& rows = content.GetAllBelow<NumberCell>();
    // Moved cells must also take their place among the children, or the layout order would be
    // wrong.
    EXPECT_TRUE(std::ranges::is_sorted(rows, {}, [](auto* row) { return row->shown; }));
    list.ScrollToLast();
    EXPECT_EQ(area.Position().y, 0);
    EXPECT_THAT(Seen(list), ElementsAre(95, 96, 97, 98, 99));
    Show(list, 2);
    ScrollTo({0, 0});
    EXPECT_THAT(Seen(list), ElementsAre(0, 1));
}

TEST_F(VirtualScrollTest, BufferedCellsStayWithTheirItems) {
    auto& list = Make(Column(), true);
    Show(list, 100);
    EXPECT_THAT(Seen(list), ElementsAre(0, 1, 2, 3, 4));
    // Held by object, because its index in Cells changes from 4 to 0 with the scrolling.
    const Ref<SceneObject> fifth = &list.Cells()[4]->Object();
    ScrollTo({0, 240});
    // The viewport covers 240 to 490: item 3 ends at 230 and item 8 starts at 480.
    EXPECT_THAT(Seen(list), ElementsAre(4, 5, 6, 7, 8));
    EXPECT_EQ(&list.FirstCell(), fifth.Get());
    EXPECT_EQ(fifth->Get<NumberCell>()->fills, 1);

    const int objects = content.ChildCount();
    ScrollTo({0, 0});
    ScrollTo({0, 240});
    // Scrolling to and fro reuses the hidden cells and makes no new objects.
    EXPECT_EQ(content.ChildCount(), objects);
    int recycles = 0;
    // Hidden cells count too, since recycled ones may be out of sight.
    for (const auto* any : content.GetAllBelow<NumberCell>(Among::All)) recycles += any->recycles;
    EXPECT_EQ(recycles, 3 + 4 + 3);

    view.Rect().SetSizeDelta({300, 130});
    Step();
    // At 130 high the viewport ends at 370, just past the start of item 6 at 360.
    EXPECT_THAT(Seen(list), ElementsAre(4, 5, 6));
    Show(list, 0);
    EXPECT_TRUE(list.Cells().empty());
}

TEST_F(VirtualScrollTest, CallbackThatScrollsStartsNoUpdateWithinTheUpdate) {
    auto& list = Make(Column(), true);
    list.OnCellUpdate = [&](NumberCell& shown, const int& number) {
        shown.shown = number;
        if (number == 3) throw std::runtime_error("broken");
        // The callback runs inside a refresh, so this nested call must return without filling
        // cells, or it would recurse without end.
        list.ForceRefresh();
    };
    EXPECT_THROW(Show(list, 100), std::runtime_error);
    list.OnCellUpdate = [](NumberCell& shown, const int& number) { shown.shown = number; };
    // The exception left the first refresh halfway; the controller must not still believe that an
    // update is running.
    list.ForceRefresh();
    EXPECT_THAT(Seen(list), ElementsAre(0, 1, 2, 3, 4));
}

TEST_F(VirtualScrollTest, GridsFillRowsOrColumnsFirst) {
    auto& grid = content.Add<GridLayout>();
    grid.SetCellSize({90, 90});
    grid.SetSpacing({10, 10});
    grid.SetPadding({5, 0, 7, 0});
    SetField(grid, "isByColumns", true);
    auto& list = Make(grid, true);
    Show(list, 20);
    // Two rows fit into the height; the columns run on to the right.
    EXPECT_EQ(content.Rect().Width(), 10 * 100 - 10 + 5);
    // Item 3 is the second row of the second column: x is 5 + 100, and its lower edge is 7 + 100 +
    // 90 = 197 below the top.
    EXPECT_EQ(list.Cells()[3]->Rect().BoundsIn(content.Rect()), Rectangle(105, -197, 90, 90));
    ScrollTo({-300, 0});
    // Columns 3 to 5 start at 305, 405 and 505. Column 2 ends at 295 and column 6 starts at 605,
    // both outside 300 to 600.
    EXPECT_THAT(Seen(list), ElementsAre(6, 7, 8, 9, 10, 11));
}

}  // namespace
}  // namespace client
