/*
 * Checks which cells a virtual list makes, fills and reuses while its items, viewport and scroll
 * place change. The fixture puts a content under a view 400 high and gives the list a pattern 50
 * high and a source, whose functions the list calls during a refresh; fill logs each index and
 * names the cell after it. A refresh is asked for at once or for the next Step, or follows from a
 * change of size.
 */
#include "engine/ui/virtual_list.h"

#include <numeric>

#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_area.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class VirtualListTest : public EngineTest {
 protected:
    VirtualListTest() {
        canvas.Add<Canvas>();
        canvas.SetActive(true);
        view.Rect().SetSizeDelta({200, 400});
        area.SetContent(&content.Rect());
        content.Rect().SetAnchors({0, 1}, {0, 1});
        content.Rect().SetPivot({0, 1});
        content.Rect().SetSizeDelta({200, 0});
        pattern.Rect().SetSizeDelta({200, 50});
        list.SetPattern(&pattern);
        list.SetSource(source);
    }
    /// Indices of the cells that show, in order.
    std::vector<int> Shown() const {
        std::vector<int> shown;
        // CellOf gives null for an item without a cell, and a cell may be kept inactive, so both
        // are checked. Negative indices of an endless list are not covered.
        for (int i = 0; i < list.Count(); ++i)
            if (const auto* cell = list.CellOf(i); cell && cell->IsActive()) shown.push_back(i);
        return shown;
    }
    // Measured down from the content's top edge, with the sign turned because y grows upward. The
    // item must have a cell.
    float TopOf(int index) const { return -list.CellOf(index)->Rect().OffsetMax().y; }

    SceneObject& canvas = SceneObject::MakeAsleep("canvas", nullptr, true);
    SceneObject& view = SceneObject::Make("view", &canvas);
    ScrollArea& area = view.Add<ScrollArea>();
    SceneObject& content = SceneObject::Make("content", &view);
    SceneObject& pattern = SceneObject::Make("cell", &canvas);
    VirtualList& list = view.Add<VirtualList>();
    int count = 10000, updates = 0;
    std::vector<int> filled;
    VirtualList::Source source{.count = [this] { return count; },
                               .fill =
                                   [this](SceneObject& cell, int index) {
                                       filled.push_back(index);
                                       cell.SetName(std::to_string(index));
                                   },
                               .length = {},
                               .updated = [this] { ++updates; }};
};

TEST_F(VirtualListTest, MakesOnlyWhatIsInSight) {
    list.Refresh();
    EXPECT_THAT(filled, ElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 8));  // eight rows and a spare one
    EXPECT_EQ(list.CellOf(3)->Parent(), &content);
    EXPECT_FLOAT_EQ(content.Rect().Height(), 500000);
    filled.clear();
    // 5000 to 5007 fill the view, with a spare row on either side. At the top there was no row for
    // the upper spare, hence nine cells before and ten now.
    list.ScrollTo(5000);
    EXPECT_THAT(Shown(), ElementsAre(4999, 5000, 5001, 5002, 5003, 5004, 5005, 5006, 5007, 5008));
    EXPECT_EQ(list.CellOf(5000)->Name(), "5000");
    EXPECT_EQ(content.ChildCount(), 10);  // most of them were others before
    list.ScrollTo(count - 1);
    EXPECT_EQ(Shown().back(), count - 1);
    EXPECT_FLOAT_EQ(area.Position().y, 0);
}

TEST_F(VirtualListTest, FollowsItsRowsAndViewport) {
    count = 0;
    list.Refresh();
    EXPECT_THAT(filled, IsEmpty());
    EXPECT_EQ(updates, 1);
    count = 3;
    list.RefreshLater();
    // Two requests before a Step make one refresh, so updates goes from 1 to 2.
    list.RefreshLater();
    Step();
    EXPECT_EQ(updates, 2);
    EXPECT_THAT(Shown(), ElementsAre(0, 1, 2));

    filled.clear();
    count = 100;
    // Leaves the cells of rows 0 to 2 as they are and fills just the added rows within range.
    list.RefreshNew();
    EXPECT_THAT(filled, ElementsAre(3, 4, 5, 6, 7, 8));
    // 500 / 50 = 10 rows and a spare. The list notices the new size in Step, without a refresh
    // being asked for.
    view.Rect().SetSizeDelta({200, 500});
    Step();
    EXPECT_EQ(Shown().size(), 11u);

    list.ScrollTo(99);
    count = 9;  // shorter than the place it was scrolled to
    // Nine rows are 450 high, less than the view's 500, so the content has to return to 0 from far
    // down.
    list.Refresh();
    EXPECT_THAT(Shown(), ElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 8));
    EXPECT_FLOAT_EQ(content.Rect().AnchoredPosition().y, 0);

    view.SetActive(false);
    filled.clear();
    view.SetActive(true);
    Step();
    EXPECT_EQ(filled.size(), 9u);
}

TEST_F(VirtualListTest, RowsMayDifferInLength) {
    source.length = [](int index) { return index % 2 ? 200.f : 100.f; };
    list.SetSource(source);
    list.SetSpacing({0, 10});
    list.SetPadding({0, 0, 20, 30});
    count = 20;
    list.Refresh();
    EXPECT_FLOAT_EQ(content.Rect().Height(), 20 + 10 * 300 + 19 * 10 + 30);
    // Rows begin at 20, 130, 340 and 450: the first three reach into the 400 high view, and row 3
    // is the spare.
    EXPECT_THAT(Shown(), ElementsAre(0, 1, 2, 3));
    EXPECT_FLOAT_EQ(TopOf(0), 20);
    EXPECT_FLOAT_EQ(TopOf(3), 20 + 100 + 200 + 100 + 30);
    EXPECT_FLOAT_EQ(list.CellOf(3)->Rect().Height(), 200);
    list.ScrollTo(4);
    EXPECT_FLOAT_EQ(content.Rect().AnchoredPosition().y, 20 + 600 + 40);
}

TEST_F(VirtualListTest, GridsKeepWhatLiesInTheirLoadRange) {
    auto& range = SceneObject::Make("range", &view);
    range.Rect().SetSizeDelta({200, 600});
    pattern.Rect().SetSizeDelta({60, 100});
    list.SetColumns(3);
    list.SetSpacing({10, 0});
    list.SetLoadRange(&range.Rect());
    count = 50;
    list.Refresh();
    // 50 items in three columns need 17 rows of 100, the last with two cells. Item 4 stands in row
    // 1, column 1: its x is 60 + 10 and its top 100.
    EXPECT_FLOAT_EQ(content.Rect().Height(), 1700);
    EXPECT_EQ(Shown().size(), 15u);  // five rows from the top on, the sixth would lie above it
    EXPECT_FLOAT_EQ(list.CellOf(4)->Rect().OffsetMin().x, 70);
    EXPECT_FLOAT_EQ(TopOf(4), 100);
}

TEST_F(VirtualListTest, AMessageIsMeasuredOnce) {
    std::vector<int> messages(50), measured;
    std::iota(messages.begin(), messages.end(), 100);
    source.count = [&] { return int(messages.size()); };
    // Lengths are remembered by this key, not by index: with 99 put in front each old message has
    // a new index, yet just 99 and 150 are measured. A new content width makes the remembered
    // lengths void, so all 52 are measured again.
    source.key = [&](int index) { return messages[size_t(index)]; };
    source.length = [&](int index) {
        measured.push_back(messages[size_t(index)]);
        return float(messages[size_t(index)]);
    };
    list.SetSource(source);
    list.Refresh();
    EXPECT_EQ(measured.size(), 50u);
    measured.clear();
    messages.insert(messages.begin(), 99);
    messages.push_back(150);
    list.Refresh();
    EXPECT_THAT(measured, ElementsAre(99, 150));
    EXPECT_FLOAT_EQ(TopOf(1), 99);
    content.Rect().SetSizeDelta({300, 0});  // texts wrap elsewhere
    measured.clear();
    list.Refresh();
    EXPECT_EQ(measured.size(), 52u);
}

TEST_F(VirtualListTest, AnEndlessListRunsOnAtBothEnds) {
    source.isEndless = true;
    list.SetSource(source);
    area.movement = ScrollMovement::Unrestricted;
    content.Rect().SetSizeDelta({200, 400});
    // At offset 5025 the view covers 5025 to 5425, rows 100 to 108, and a spare on either side
    // gives 99 to 109. At -1000 it covers rows -20 to -13, hence -21 to -12.
    for (const auto& [offset, first, last] : {std::tuple(0, -1, 8), {-1000, -21, -12}, {5025, 99, 109}}) {
        content.Rect().SetAnchoredPosition({0, offset});
        filled.clear();
        list.Refresh();
        EXPECT_EQ(filled.front(), first);
        EXPECT_EQ(filled.back(), last);
        EXPECT_FLOAT_EQ(TopOf(last), float(50 * last));
    }
    EXPECT_FLOAT_EQ(content.Rect().Height(), 400);
}

TEST_F(VirtualListTest, CellsStandInTheOrderOfTheirItems) {
    list.Refresh();
    // Jumps in both directions make cells change places, and the children must still stand in item
    // order. CellsInSight leaves out the spares, so it has 8 and begins with the item scrolled to.
    for (const int index : {50, 45, 60, 0}) {
        list.ScrollTo(index);
        std::vector<int> order;
        for (const auto* cell : content.Children())
            if (cell->IsActive()) order.push_back(std::stoi(cell->Name()));
        EXPECT_EQ(order, Shown());
        EXPECT_EQ(list.CellsInSight().size(), 8u);
        EXPECT_EQ(list.CellsInSight().front(), list.CellOf(index));
    }
}

TEST_F(VirtualListTest, AGridTakesAsManyColumnsAsFit) {
    pattern.Rect().SetSizeDelta({60, 100});
    list.SetColumns(0);
    list.SetPadding({5, 5, 0, 0});
    count = 10;
    list.Refresh();
    // 200 less 10 of padding holds three columns of 60. Later 130 - 10 = 120 holds exactly two,
    // and ten items then take five rows of 100.
    EXPECT_EQ(list.Columns(), 3);
    view.Rect().SetSizeDelta({130, 400});
    Step();
    EXPECT_EQ(list.Columns(), 2);
    EXPECT_FLOAT_EQ(content.Rect().Height(), 500);
}

TEST_F(VirtualListTest, ShowsItemsOfAnyKind) {
    pattern.Add<Image>();
    list.Show<Image>(std::vector{0.2f, 0.4f}, [](Image& cell, float alpha) { cell.SetAlpha(alpha); });
    EXPECT_FLOAT_EQ(list.CellOf(1)->Get<Image>()->Alpha(), 0.4f);
    EXPECT_EQ(list.Count(), 2);
}

TEST_F(VirtualListTest, AnotherTemplateBringsItsOwnSize) {
    count = 5;
    list.Refresh();
    auto& tall = SceneObject::Make("tall", &canvas);
    tall.Rect().SetSizeDelta({200, 80});
    list.SetPattern(&tall);
    Step();
    EXPECT_FLOAT_EQ(content.Rect().Height(), 400);
    // Five, not ten: the cells of the old pattern have left the content.
    EXPECT_EQ(content.ChildCount(), 5);
}

TEST_F(VirtualListTest, FillingMayAskForAnotherRefresh) {
    count = 5;
    source.fill = [this](SceneObject&, int index) {
        filled.push_back(index);
        if (index == 1 && filled.size() < 4) {
            count = 1;
            // Asked for in the middle of a pass, so it waits for Step. The running pass still goes
            // through its five items, and the throw at 2 costs that row alone.
            list.Refresh();
        }
        if (index == 2) throw std::runtime_error("a broken row");
    };
    list.SetSource(source);
    list.Refresh();
    EXPECT_EQ(filled.size(), 5u);
    Step();
    EXPECT_THAT(Shown(), ElementsAre(0));
}

TEST_F(VirtualListTest, ACellMayShowOtherItemsWhileItIsFilled) {
    pattern.Add<Image>();
    const auto names = std::make_shared<std::vector<std::string>>();
    list.Show<Image>(std::vector{1, 2, 3}, [this, names](Image&, int item) {
        if (item == 1)
            list.Show<Image>(std::vector{9},
                             [names](Image&, int other) { names->push_back("new " + std::to_string(other)); });
        // Runs after Show has replaced the source this lambda came from, so the list must keep a
        // running fill alive until its pass ends.
        names->push_back("old " + std::to_string(item));
    });
    EXPECT_THAT(*names, ElementsAre("old 1", "old 2", "old 3"));
    Step();
    EXPECT_EQ(names->back(), "new 9");
    EXPECT_EQ(list.Count(), 1);
}

TEST_F(VirtualListTest, ACellMayScrollWhileItIsFilled) {
    source.fill = [this](SceneObject&, int index) {
        filled.push_back(index);
        if (index == 0) list.ScrollTo(50);
        // Scroll and new source both come in mid-pass, and the pass still finishes its nine rows.
        // Step then shows the single item of the new source, which has no fill and so adds nothing
        // to filled.
        if (index == 1) list.SetSource({.count = [] { return 1; }});
        if (index == 1) list.Refresh();
    };
    list.SetSource(source);
    list.Refresh();
    EXPECT_THAT(filled, ElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 8)) << "all that it began";
    Step();
    EXPECT_THAT(Shown(), ElementsAre(0));
}

}  // namespace
}  // namespace engine
