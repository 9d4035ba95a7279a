/*
 * Shows ways to feed a VirtualList. MyTest gives it functions that read a vector on demand, so
 * changing the vector and refreshing is enough; the other views hand it a set of entries and a
 * function that fills a cell. In BagScrollView a pressed cell sends its index as a notification,
 * and the view hears it and draws again with that entry marked. DemoView feeds two lists with
 * different cells from the same table.
 */
#include <numeric>

#include "core/subscriptions.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/table.h"
#include "devtools/older_entries.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "ui/widgets/icons/item_icon.h"

/// What long lists can do: `./play --screen MyTest` has rows of two heights and loads more when it is pulled down,
/// BagScrollView changes an entry, DemoView shows all items as a grid and as a list.
namespace client {
namespace {

struct MyItemData {
    std::string name;
    int score = 0;
};

class DynamicItemData : public Component {
    DESCRIBE(DynamicItemData, Component, FIELDS(goName, goScore))

 public:
    void Show(const MyItemData& data) {
        goName->SetText(data.name);
        goScore->SetText(ToText(data.score));
    }

 private:
    Ref<Label> goName, goScore;
};
REGISTER(DynamicItemData)

class MyTest : public Component {
    DESCRIBE(MyTest, Component, FIELDS(scroll, item, item2, loading),
             OPERATIONS(OnAddData, ResetData, OnChangeTemplate))

 private:
    // Rows with an odd index are twice as high as the others, by place alone and not by what they
    // hold.
    static float HeightOf(int index) { return index % 2 == 1 ? 200 : 100; }

    // The pattern and the source have to be set before the list is refreshed, and it is refreshed
    // at once so that the jump to the last row, 29, finds the rows in place.
    void Started() override {
        for (int i = 0; i < 30; ++i) data.push_back({"Name_" + ToText(i), i});
        LoadOlderWhenPulled(*scroll, *loading, [this] { return AddOlder(); });
        scroll->SetPattern(item.Get());
        Show(data);
        scroll->Refresh();
        scroll->ScrollTo(int(data.size()) - 1);
    }
    // The list keeps functions that refer to `rows`, not a copy, so pass only a vector that lives
    // as long as the list does, such as data or data2. Entries added later are then counted
    // without a new call.
    void Show(const std::vector<MyItemData>& rows) {
        scroll->SetSource(
            {.count = [&rows] { return int(rows.size()); },
             .fill = [&rows](SceneObject& cell, int index) { cell.Get<DynamicItemData>()->Show(rows[size_t(index)]); },
             .length = &HeightOf});
        scroll->RefreshLater();
    }

    void OnAddData() {
        // Both uses of size() come before the entry is added, so the name and the score agree:
        // after 30 entries the next is Name_30 with 30.
        for (int i = 0; i < 10; ++i) data.push_back({"Name_" + ToText(data.size()), int(data.size())});
        scroll->RefreshLater();
    }
    void ResetData() {
        for (int i = 0; i < 50; ++i) data2.push_back({"Name2_" + ToText(i), i});
        Show(data2);
    }
    void OnChangeTemplate() {
        // Copies of either pattern need a DynamicItemData, as the fill function asks each cell for
        // it.
        scroll->SetPattern(item2.Get());
        Show(data);
    }

    // Heights go by index, yet this returns the one for the entry's number. The sum is right
    // because ten entries come at a time: any ten numbers in a row hold five even and five odd
    // ones, 5 * 100 + 5 * 200 = 1500. Ten is even, too, so the rows that were there keep their
    // heights when their indices move by ten. Adding an odd number at a time would break both.
    float AddOlder() {
        const int number = int(data.size());
        data.insert(data.begin(), {"Name_" + ToText(number), number});
        return HeightOf(number);
    }

    Ref<VirtualList> scroll;
    Ref<SceneObject> item, item2;
    Ref<Label> loading;

    std::vector<MyItemData> data, data2;
};
REGISTER(MyTest)

/// Tells its number when it is pressed.
class IndexData : public Component, public ClickHandler {
    DESCRIBE(IndexData, Component, FIELDS(data, OPTIONAL(mobId)))

 public:
    const std::string& MobileId() const { return mobId; }
    void OnPointerClick(PointerEvent&) override { Notify(NotifyKey::OnIndexData, data); }

    // Set by BagScrollView when it fills the cell; -1 until then.
    int data = -1;

 private:
    std::string mobId;
};
REGISTER(IndexData)

class DynamicBagItemData : public Component {
    DESCRIBE(DynamicBagItemData, Component, FIELDS(itemIcon, tmpText))

 public:
    Ref<ItemIcon> itemIcon;
    Ref<Label> tmpText;
};
REGISTER(DynamicBagItemData)

/// A grid that shows a change of one of its entries, and marks the one that was pressed.
class BagScrollView : public Component {
    DESCRIBE(BagScrollView, Component, FIELDS(scroll), OPERATIONS(OnUpdateData, OnInitData))

 private:
    void Started() override {
        // The press is heard as a notification, so cells need no reference to this view.
        subscriptions.Listen<&BagScrollView::OnIndexData>(NotifyKey::OnIndexData);
        OnInitData();
    }
    void OnIndexData(int index) {
        pressed = index;
        Draw();
    }
    void OnInitData() {
        // Fills the data only once, so a later press draws again but keeps changed scores. Entry i
        // starts with a score of i + 1.
        if (data.empty())
            for (int i = 0; i < 50; ++i) data.push_back({"Name_" + ToText(i), i + 1});
        Draw();
    }
    void OnUpdateData() {
        // Entry 3 starts at 4, so the first press shows 104. Started has filled the list by then,
        // and at() would throw if it were shorter than four.
        data.at(3).score += 100;
        Draw();
    }
    void Draw() {
        // The list gets the numbers 0 to size - 1 as its entries instead of the data, so that each
        // cell learns its index and can report it when pressed.
        std::vector<int> places(data.size());
        std::iota(places.begin(), places.end(), 0);
        scroll->Show<DynamicBagItemData>(places, [this](DynamicBagItemData& cell, int index) {
            cell.Object().GetBelow<IndexData>(Among::All)->data = index;
            cell.itemIcon->SetItem("IT00002");
            cell.tmpText->SetText((index == pressed ? "▸ " : "") + ToText(data[size_t(index)].score));
        });
    }

    Ref<VirtualList> scroll;
    std::vector<MyItemData> data;
    // -1 matches no index, so nothing is marked before the first press.
    int pressed = -1;
    Subscriptions subscriptions{this};
};
REGISTER(BagScrollView)

class ItemInfoCell : public Component {
    DESCRIBE(ItemInfoCell, Component, FIELDS(pic_Icon, txt_Name, txt_Desc))

 public:
    void SetData(const item_data& row) {
        pic_Icon->SetItem(row.IT_ID);
        txt_Name->SetText(Text(row.IT_NAME));
        txt_Desc->SetText(Text(row.IT_DESC));
    }

 private:
    Ref<ItemIcon> pic_Icon;
    Ref<Label> txt_Name, txt_Desc;
};
REGISTER(ItemInfoCell)

class DemoView : public Component {
    DESCRIBE(DemoView, Component, FIELDS(mItemScroll, mItemVertScroll), OPERATIONS(OnClickResetPosition))

 private:
    void Started() override {
        // Cells get pointers to the rows of the table, so nothing is copied for either list.
        mItemScroll->Show<ItemIcon>(Rows<item_data>(),
                                    [](ItemIcon& cell, const item_data* row) { cell.SetItem(row->IT_ID); });
        mItemVertScroll->Show<ItemInfoCell>(Rows<item_data>(),
                                            [](ItemInfoCell& cell, const item_data* row) { cell.SetData(*row); });
    }
    void OnClickResetPosition() {
        for (auto* list : {mItemScroll.Get(), mItemVertScroll.Get()}) list->ScrollTo(0);
    }

    Ref<VirtualList> mItemScroll, mItemVertScroll;
};
REGISTER(DemoView)

}  // namespace
}  // namespace client
