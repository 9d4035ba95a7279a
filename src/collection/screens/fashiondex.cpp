/*
 * Shows the sets of clothes as a list of rows, with totals of owned and existing pieces above it.
 * FillList rebuilds sortList and everything drawn from it, whether the page is shown, the order
 * switched or the player's clothes change. A tap in a row ends in Choose, which finds the set,
 * brings it into focus and tells the owner through tapped.
 */
#include "collection/screens/fashiondex.h"

#include "collection/screens/fashion_detail_page.h"
#include "core/color_tool.h"
#include "core/control_bindings.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "net/mud_client_mgr.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(FashiondexItem)
REGISTER(Fashiondex)

void FashiondexItem::SetData(const BookAvatarData& set, const std::function<void(const std::string& itemId)>& tapped) {
    NameTxt->SetText(Text(set.Effect->avatar_name));
    ClearIcon->SetActive(set.IsComplete());
    bg->SetColor(ColorTool::HexToRGB(set.IsComplete() ? "#FFD99B" : "#FDECD8"));
    pieces.Fill(set.AllGuids, [&](ItemIcon& piece, const std::string& id) {
        const bool isOwned = std::ranges::count(set.AcquiredGuids, id) > 0;
        piece.SetItem(id);
        piece.icon->SetMaterial(isOwned ? nullptr : ColorTool::ColorManager().GrayScaleMaterial);
        Extensions::On(*piece.button, [tapped, id] { tapped(id); });
    });
    // With pieces a, b and c, of which he owns b and c, a tap beside them chooses b; if he owns
    // none, it chooses a.
    const auto& choice = set.AcquiredGuids.empty() ? set.AllGuids : set.AcquiredGuids;
    button->SetInteractable(!choice.empty());
    if (!choice.empty()) Extensions::On(*button, [tapped, id = choice.front()] { tapped(id); });
}

void Fashiondex::Enabled() {
    // Disabled ends this, so changes in the meantime are picked up by the next FillList.
    subscriptions.Listen<&Fashiondex::FillList>(CommonServices::ClientManager().CFashion);
}

void Fashiondex::Show() {
    sortDescending = true;
    FillList();
    scroll->ScrollTo(0);
}

void Fashiondex::FillList() {
    // A focus still under way aims at an index of the old list.
    scrollFocus->Cancel();
    ArrowImg->GetTransform().SetLocalAngles({0, 0, sortDescending ? 0 : 180});
    sortList = BookListData::GetBookFashionSortList(sortDescending);
    size_t owned = 0, all = 0;
    for (const auto& set : sortList) {
        owned += set.AcquiredGuids.size();
        all += set.AllGuids.size();
    }
    Quantity->SetText(ToText(owned));
    Quantity_Max->SetText(ToText(all));

    // Looks into sortList at the time of the call, so the list's callbacks read the present order
    // and hold no copy.
    const auto setOf = [this](int index) -> const BookAvatarData& { return sortList[size_t(index)]; };
    constexpr size_t inOneLine = 6;
    // Up to 6 pieces fit in one line and make a row 170 high; from 7 on it is 265.
    scroll->SetSource(
        {.count = [this] { return int(sortList.size()); },
         .fill =
             [this, setOf](SceneObject& row, int index) {
                 row.Get<FashiondexItem>()->SetData(setOf(index), [this](const std::string& id) { Choose(id); });
             },
         .length = [setOf](int index) { return setOf(index).AllGuids.size() <= inOneLine ? 170.0f : 265.0f; }});
    scroll->Refresh();
}

void Fashiondex::SwitchSort() {
    sortDescending = !sortDescending;
    FillList();
}

void Fashiondex::OnFashionBuffPopupBtnClick() {
    // The popup gets all sets and leaves out the incomplete ones itself.
    FashionBuffPopup->Show(sortList);
}

void Fashiondex::Choose(const std::string& itemId) {
    // Searches all pieces of a set, owned or not. sortList must have been filled before, or
    // nothing is found.
    const auto set = std::ranges::find_if(
        sortList, [&](const BookAvatarData& one) { return std::ranges::count(one.AllGuids, itemId) > 0; });
    if (set == sortList.end()) return Log::Error("[Fashiondex] 找不到包含指定時裝 {} 的套裝資料", itemId);
    scrollFocus->FocusItem(*scroll, int(set - sortList.begin()));
    // The set is a reference into sortList, good until the next FillList; a receiver that needs it
    // longer must copy it.
    if (tapped) tapped(*set, itemId);
}

}  // namespace client
