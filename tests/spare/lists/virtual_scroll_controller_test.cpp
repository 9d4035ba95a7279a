/*
 * Checks that a virtual list shows the data it was given last, whether it was asleep, scrolled to
 * its end or emptied in between. The data belong to the test: show changes dataList directly and
 * then calls ForceRefresh, and seen reads the numbers that OnCellUpdate has written into the
 * cells.
 */
#include "spare/lists/virtual_scroll_controller.h"

#include <numeric>

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/scroll_area.h"
#include "tests/support/engine_test.h"
#include "tests/support/screens.h"

namespace client {
namespace {

using testing::ElementsAre;

class NumberCell : public Component {
    DESCRIBE(NumberCell, Component)

 public:
    // The data begin at 0, so -1 can only mean a cell that was never filled.
    int shown = -1;
};
REGISTER(NumberCell)

class NumberScroll : public VirtualScrollController<NumberCell, int> {
    DESCRIBE(NumberScroll, VirtualList, FIELDS(ROW(cellTemplate)))
};
REGISTER(NumberScroll)

TEST_F(EngineTest, ListShowsWhatItWasGivenLast) {
    auto& view = SceneObject::MakeAsleep("View", &TestCanvas(), true);
    view.Rect().SetSizeDelta({300, 250});
    auto& content = SceneObject::Make("Content", &view);
    content.Rect().SetAnchors({0, 1}, {1, 1});
    content.Rect().SetPivot({0, 1});
    view.Add<ScrollArea>().SetContent(&content.Rect());
    auto& list = view.Add<NumberScroll>();
    auto& cell = SceneObject::Make("Cell", &content);
    cell.Rect().SetSizeDelta({100, 50});
    list.cellTemplate = &cell.Add<NumberCell>();
    list.OnCellUpdate = [](NumberCell& shown, const int& number) { shown.shown = number; };
    const auto show = [&](int count) {
        list.dataList.resize(size_t(count));
        // Each number equals its index, so a cell's number tells which record it shows.
        std::iota(list.dataList.begin(), list.dataList.end(), 0);
        list.ForceRefresh();
    };
    const auto seen = [&] {
        std::vector<int> numbers;
        for (const auto* shown : list.Cells()) numbers.push_back(shown->shown);
        return numbers;
    };

    show(100);  // before it was ever active
    view.SetActive(true);
    // Five cells of 50 fill the 250 of the view exactly.
    EXPECT_THAT(seen(), ElementsAre(0, 1, 2, 3, 4));
    list.ScrollToLast();
    EXPECT_THAT(seen(), ElementsAre(95, 96, 97, 98, 99));
    list.dataList.clear();
    // Moving the area makes the list look for cells while its data are already gone.
    view.Get<ScrollArea>()->SetPosition({0, 0.5f});
    Step();  // nothing is read beyond the end, though nobody has told the list yet
    // Two records are far fewer than the place scrolled to, so the list must also come back to its
    // start.
    show(2);
    EXPECT_THAT(seen(), ElementsAre(0, 1));
}

}  // namespace
}  // namespace client
