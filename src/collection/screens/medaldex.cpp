/*
 * Lists kinds of creatures with their medals, filtered and sorted. Show resets the filter and
 * refreshes its widget, which calls back into FilterList; that rebuilds sortList and hands it to
 * the virtual list. A change in the book goes only through RefreshRows, which keeps the order, and
 * a tapped row leaves through the tapped callback.
 */
#include "collection/screens/medaldex.h"

#include <ranges>

#include "collection/book_list_data.h"
#include "collection/screens/medal_icon.h"
#include "core/color_tool.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "game/pets/pet.h"
#include "game/training/training_texts.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/filters/pet_filter_info.h"
#include "ui/widgets/icons/icon_addresses.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(MedaldexItem)
REGISTER(Medaldex)

void MedaldexItem::SetData(const book_pet& row) {
    auto& book = *Player().BookListData;
    const auto& kind = book.GetPet(row.pt_ID)->data;
    Object().SetName(row.pt_ID);
    NameTxt->SetText(Text(kind.Name()));
    icon->Show(kind.IconKey());
    rarityImage->Show(IconAddresses::RarityFrame(kind.Rarity()));

    const int earned = book.GetMedalCount(row.pt_ID);
    Quantity->SetText(ToText(earned));
    Quantity_Max->SetText(ToText(medalCount));
    // The same comparison decides the icon and the background, so both always agree on whether the
    // set is complete.
    ClearIcon->SetActive(earned == medalCount);
    bg->SetColor(ColorTool::HexToRGB(earned == medalCount ? "#FFD99B" : "#FDECD8"));
    medals.Fill(std::views::iota(1, medalCount + 1),
                [&](Comn_MedalIcon& cell, int medal) { cell.Show(row.pt_ID, medal); });
}

void Medaldex::Created() {
    // Has to be set before Show, which relies on this callback to fill the list.
    petFilterInfo->filterAction = [this] { FilterList(); };
}

void Medaldex::Enabled() {
    subscriptions.Listen<&Medaldex::RefreshRows>(BookListData::changed);
}

void Medaldex::Show() {
    sortDescending = true;
    petFilterInfo->petFilter.Reset();
    petFilterInfo->Refresh();  // fills the list
    scroll->ScrollTo(0);
}

void Medaldex::FilterList() {
    // Focus works with a position in sortList, which is about to mean another row.
    scrollFocus->Cancel();
    const auto& filter = petFilterInfo->petFilter;
    sortList = Player().BookListData->GetBookPetMedalSortList(sortDescending, filter);
    // The page blames the filter, so it stays hidden when the list is empty without one.
    filterResultEmptyPage->SetActive(sortList.empty() && !filter.IsAll());
    ArrowImg->GetTransform().SetLocalAngles({0, 0, sortDescending ? 0 : 180});
    // Counts all kinds in the table, whatever the filter leaves out.
    Quantity_Max->SetText(ToText(Rows<book_pet>().size() * medalCount));
    scroll->Show<MedaldexItem>(sortList, [this](MedaldexItem& cell, const book_pet* row) {
        cell.SetData(*row);
        // Captures the row instead of its position, which another sorting would change; Choose
        // looks the position up when tapped.
        Extensions::On(*cell.button, [this, row] { Choose(row); });
    });
    RefreshRows();
}

/// Each stays where it is, also when its last reward was taken.
void Medaldex::RefreshRows() {
    Quantity->SetText(ToText(Player().BookListData->GetMedalCount()));
    scroll->Refresh();
}

void Medaldex::SwitchSort() {
    sortDescending = !sortDescending;
    FilterList();
}

void Medaldex::ShowFilter() {
    UI().Show(UIType::PetFilterUI, petFilterInfo.Get()).Forget();
}

void Medaldex::Choose(const book_pet* row) {
    // The distance from the beginning is the position: the third row gives 2.
    scrollFocus->FocusItem(*scroll, int(std::ranges::find(sortList, row) - sortList.begin()));
    // Calling an empty std::function would throw, so a page without a listener only focuses the
    // row.
    if (tapped) tapped(row->pt_ID);
}

}  // namespace client
