#include "engine/scene/register.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/scroll/virtual_scroll_controller.h"

/// Ten thousand things in a list that makes cells only for those in sight: `./play --screen SampleLongListUI`.
namespace client {
namespace {

class SampleItemScroll : public VirtualScrollController<ItemIcon, Item> {
    DESCRIBE(SampleItemScroll, VirtualList, FIELDS(ROW(cellTemplate)))
};
REGISTER(SampleItemScroll)

class SampleLongListUI : public Component {
    DESCRIBE(SampleLongListUI, Component, FIELDS(items), OPERATIONS(ShowFew, ShowMany, OnBack))

 private:
    void Started() override { ShowMany(); }
    void ShowFew() { Show(20); }
    void ShowMany() { Show(10000); }
    void OnBack() { Object().Destroy(); }
    void Show(int count) {
        items->OnCellUpdate = [](ItemIcon& icon, const Item& item) { icon.SetItem(item, true); };
        items->dataList.clear();
        const auto kinds = Rows<item_data>([](const item_data& row) { return row.IT_ID.starts_with("IT"); });
        for (int i = 0; i < count; ++i) items->dataList.emplace_back(kinds[size_t(i) % kinds.size()]->IT_ID, i + 1);
        items->ForceRefresh();
    }

    Ref<SampleItemScroll> items;
};
REGISTER(SampleLongListUI)

}  // namespace
}  // namespace client
