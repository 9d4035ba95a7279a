#include "engine/scene/register.h"
#include "engine/ui/virtual_list.h"
#include "ui/widgets/icons/item_icon.h"

/// Ten thousand things in a list that makes cells only for those in sight: `./play --screen SampleLongListUI`.
namespace client {
namespace {

class SampleLongListUI : public Component {
    DESCRIBE(SampleLongListUI, Component, FIELDS(items, ROW(itemIcon)), OPERATIONS(ShowFew, ShowMany, OnBack))

 private:
    void Started() override { ShowMany(); }
    void ShowFew() { Show(20); }
    void ShowMany() { Show(10000); }
    void OnBack() { Object().Destroy(); }
    void Show(int count) {
        const auto kinds = Rows<item_data>([](const item_data& row) { return row.IT_ID.starts_with("IT"); });
        std::vector<Item> owned;
        for (int i = 0; i < count; ++i) owned.emplace_back(kinds[size_t(i) % kinds.size()]->IT_ID, i + 1);
        items->Show<ItemIcon>(owned, [](ItemIcon& icon, const Item& item) { icon.SetItem(item, true); });
    }

    Ref<VirtualList> items;
    Ref<ItemIcon> itemIcon;
};
REGISTER(SampleLongListUI)

}  // namespace
}  // namespace client
