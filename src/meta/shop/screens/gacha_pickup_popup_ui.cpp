/*
 * Lists what can be drawn from a group of things, with the chance of each. OnShow takes the lists
 * from GachaContents, leaves out the empty ones and fills one titled group for each of the rest. A
 * tap on a cell scrolls to it and opens its details.
 */
#include "meta/shop/screens/gacha_pickup_popup_ui.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "meta/shop/gacha_contents.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(GachaPetItem)
REGISTER(GachaPetItemGroup)
REGISTER(GachaPickupPopupUI)

namespace {

std::string NameOf(const std::string& id) {
    // The prefix of the id decides which table is asked: PT means a pet, anything else an item.
    return Text(id.starts_with("PT") ? PetData(id).Name() : ItemData(id).Name());
}

}  // namespace

void GachaPetItem::SetData(const wishing_group_data& row) {
    icon->Show(row.wish_variable, ToNumber<int>(row.wish_amount).value_or(0));
    gachaPetItemName->SetText(NameOf(row.wish_variable));
    // The weight counts hundredths of a percent: 150 shows as 1.5% and 5 as 0.05%.
    probability->SetText(Format("{0:0.##}%", row.wish_weight / 100.0));
    pickUp->SetActive(row.wish_UP == 1);
}

void GachaPickupPopupUI::OnShow(const Arg& group) {
    const auto lists = GachaContents(group.To<std::string>());
    const std::string titles[] = {Text("gacha_10015"), Text("gacha_10016"), Text("gacha_10017"),
                                  Text("gacha_10018"), Text("gacha_10019"), "稀有度為0"};
    // Indexes are kept rather than lists, because the title goes by the original place: if only
    // lists 0 and 3 hold something, the two groups get titles 0 and 3.
    std::vector<size_t> filled;
    for (size_t i = 0; i < lists.size(); ++i)
        if (!lists[i].empty()) filled.push_back(i);
    groups.Fill(filled, [&](GachaPetItemGroup& each, size_t i) {
        each.title->SetText(titles[i]);
        each.cells.Fill(lists[i], [this](GachaPetItem& cell, const wishing_group_data* row) {
            cell.SetData(*row);
            Extensions::On(cell.icon->Button(),
                           [this, place = Ref<RectTransform>(&cell.Rect()), id = row->wish_variable] {
                               scrollFocus->Focus(place, false);
                               ShowGachaDetail(id);
                           });
        });
    });
}

}  // namespace client
