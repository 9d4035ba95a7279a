#include "engine/scene/register.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/scroll/virtual_scroll_controller.h"

/// Ten thousand things in a list that makes cells only for those in sight: `./play --screen SampleLongListUI`.
namespace client {
namespace {

class SampleItemScroll : public VirtualScrollController<ItemIcon, int> {
    DESCRIBE(SampleItemScroll, VirtualScrollBase, FIELDS(cellTemplate))
};
REGISTER(SampleItemScroll)

class SampleLongListUI : public Component {
    DESCRIBE(SampleLongListUI, Component, FIELDS(items), OPERATIONS(ShowFew, ShowMany, OnBack))

 private:
    void Started() override { ShowMany(); }
    void ShowFew() { Show(60); }
    void ShowMany() { Show(10000); }
    void OnBack() { Object().Destroy(); }
    void Show(int count) {
        items->OnCellUpdate = [](ItemIcon& icon, const int& number) { icon.SetAmount(number, true); };
        items->dataList.clear();
        for (int i = 1; i <= count; ++i) items->dataList.push_back(i);
        items->ForceRefresh();
    }

    Ref<SampleItemScroll> items;
};
REGISTER(SampleLongListUI)

}  // namespace
}  // namespace client
