/*
 * Checks two ways of filling a scrolled list: InfiniteScroll alone, which runs on without an end
 * in both directions, and the same list with ItemControllerLimited, which gives it a last item and
 * several items in a row. The fixture builds everything asleep, so a test can finish the settings
 * before the first frame, and items records the indexes in the order in which the list asks for
 * them.
 */
#include "spare/lists/infinite_scroll.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "spare/lists/infinite_scroll_setups.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"

namespace client {
namespace {

class InfiniteScrollTest : public EngineTest {
 protected:
    InfiniteScrollTest() {
        content.Rect().SetAnchors({0, 1}, {1, 1});
        content.Rect().SetPivot({0.5f, 1});
        view.Rect().SetSizeDelta({200, 300});
        // The content must be free to go beyond its ends, or the area would hold back the move to
        // negative items.
        view.Add<ScrollArea>().movement = ScrollMovement::Unrestricted;
        pattern.Rect().SetSizeDelta({200, 90});
        list.SetPattern(&pattern);
        list.SetSpacing({0, 10});
        list.SetPadding({0, 0, 20, 0});
        list.onUpdateItem = [this](int item, SceneObject&) { items.push_back(item); };
    }
    void Wake() {
        view.SetActive(true);
        content.SetActive(true);
        Step();
    }

    // The order of these members matters: each object is made below the one before it.
    SceneObject& view = SceneObject::MakeAsleep("View", &TestCanvas(), true);
    SceneObject& content = SceneObject::MakeAsleep("Content", &view, true);
    SceneObject& pattern = SceneObject::MakeAsleep("Row", &content, true);
    InfiniteScroll& list = content.Add<InfiniteScroll>();
    std::vector<int> items;
};

TEST_F(InfiniteScrollTest, RunsOnInBothDirections) {
    Wake();
    EXPECT_THAT(items, testing::ElementsAre(-2, -1, 0, 1, 2, 3));
    items.clear();
    // An item takes 90 and 10 of spacing, so 1000 is ten items, and the first one goes from -2 to
    // -12.
    content.Rect().SetAnchoredPosition({0, -1000});
    Step();
    EXPECT_EQ(items.front(), -12);
}

TEST_F(InfiniteScrollTest, ListWithAnEndShowsSeveralItemsInARow) {
    auto& item = SceneObject::MakeAsleep("Item", &view, true);
    item.Add<Label>();
    SetField(item.Add<ScrollItem>(), "uiText", Ref<Label>(item.Get<Label>()));
    auto& limit = content.Add<ItemControllerLimited>();
    SetField(limit, "itemPrototype", Ref<SceneObject>(&item));
    limit.max = 2;
    limit.cell = 3;
    item.SetActive(true);
    view.SetActive(true);
    content.SetActive(true);
    // Two items fit in one row of three, so only row 0 is asked for.
    limit.OnResetView(2);
    Step();
    EXPECT_THAT(items, testing::ElementsAre(0)) << "made before the first frame, and not again";
    const auto seen = [&] {
        std::string texts;
        for (const auto* label : content.GetAllBelow<Label>()) texts += label->Text() + " ";
        return texts;
    };
    EXPECT_EQ(seen(), "01 02 ");
    limit.OnResetView(7);
    Step();
    // Seven items in rows of three make three rows: 3 x 90 + 2 x 10 + 20 of padding = 310.
    EXPECT_EQ(content.Rect().Height(), 310);
    EXPECT_EQ(seen(), "01 02 03 04 05 06 07 ");
}

}  // namespace
}  // namespace client
