/*
 * Lists the pets or treasures that pass the page's filter, and lays out the quests that reward
 * collecting them. Show picks the kind and clears the filters; changes of a filter, the book or
 * the quests then lead back to RefreshList or RefreshQuest, which do nothing while no kind is set.
 * RefreshList keeps the ids in shownIds in row order, which is where Focus finds the index to
 * scroll to. Taps leave through tapped, and the frame around a pet comes back in through
 * SetSelectedBeast.
 */
#include "collection/screens/bestiary.h"

#include "collection/book_list_data.h"
#include "collection/screens/dex_items.h"
#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "game/pets/pet.h"
#include "net/mud_client_mgr.h"
#include "story/quests/widgets/reward_bar.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/filters/pet_filter_info.h"
#include "ui/widgets/filters/treasure_filter_info.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(Bestiary)

void Bestiary::Created() {
    petFilterInfo->filterAction = [this] { RefreshList(); };
    treasureFilterInfo->filterAction = [this] { RefreshList(); };
}

// Disabled drops the subscriptions, so whatever changed in the meantime went unheard; that is why
// both halves are drawn anew here.
void Bestiary::Enabled() {
    subscriptions.Listen<&Bestiary::RefreshQuest>(CommonServices::ClientManager().CQuest);
    subscriptions.Listen<&Bestiary::RefreshList>(BookListData::changed);
    subscriptions.Listen<&Bestiary::RefreshList>(BookListData::notesChanged);
    RefreshList();  // also for a page that was chosen before it was ever active
    RefreshQuest();
}

void Bestiary::Show(BestiaryType newType) {
    // If Enabled runs within this call, type and the cell pattern still both belong to the former
    // page, so they match.
    Object().SetActive(true);
    // Stores the new page and compares the old one: showing the same page again keeps its filter
    // and its place in the list.
    if (std::exchange(type, newType) == newType) return;
    const bool isBeast = type == BestiaryType::Beast;
    TitleTxt->SetText(Text(isBeast ? "hb_sheet1" : "hb_1000"));
    MobsSourceIcon->SetActive(isBeast);
    TreasureSourceIcon->SetActive(!isBeast);
    petFilterInfo->Object().SetActive(isBeast);
    treasureFilterInfo->Object().SetActive(!isBeast);
    // The pattern has to be of the cell type that FillBeasts or FillTreasures asks for, so it
    // changes before the list is filled for the new page.
    scroll->SetPattern(isBeast ? beastItem.Get() : TreasureItem.Get());
    petFilterInfo->petFilter.Reset();
    treasureFilterInfo->treasureFilter.Reset();
    if (isBeast)
        petFilterInfo->Refresh();
    else
        treasureFilterInfo->Refresh();
    scroll->ScrollTo(0);
    RefreshQuest();
}

// The type stays, so a later Show of the same page finds its filter as it was, but the preview pet
// has to be set again.
void Bestiary::Hide() {
    scrollFocus->Cancel();
    selectedBeastId.clear();
    gachaDetailPreviewBeastId.clear();
    Object().SetActive(false);
}

// ---- the list

void Bestiary::RefreshList() {
    if (type == BestiaryType::None) return;
    // Ends the run that Focus began: its index belongs to the old order and must not be scrolled
    // to any more.
    lists.End();
    shownIds.clear();
    const bool isBeast = type == BestiaryType::Beast;
    if (isBeast)
        FillBeasts();
    else
        FillTreasures();
    filterResultEmptyPage->SetActive(shownIds.empty());
    Icon_Mobs->SetActive(isBeast);
    Icon_Item->SetActive(!isBeast);
    Text_None->SetText(Text(isBeast ? "book_no_filter_01" : "none010"));
}

void Bestiary::FillBeasts() {
    auto& book = *Player().BookListData;
    const auto rows = book.GetBookPetSortList(petFilterInfo->petFilter, gachaDetailPreviewBeastId);
    for (const auto* row : rows) shownIds.push_back(row->pt_ID);
    // Both numbers ignore the filter: with 12 pets met, 80 rows in the table and 5 passing the
    // filter, they still read 12 and 80.
    Quantity->SetText(ToText(book.BeastdexList.size()));
    Quantity_Max->SetText(ToText(Rows<book_pet>().size()));
    scroll->Show<BeastdexItem>(rows, [this](BeastdexItem& cell, const book_pet* row) {
        const auto& id = row->pt_ID;
        // Cells may be filled after FillBeasts has returned, so the book is fetched again instead
        // of capturing the local reference.
        auto& known = *Player().BookListData;
        cell.SetData(*known.GetPet(id), known.BeastdexList.contains(row->sn) || id == gachaDetailPreviewBeastId);
        // Also called with false, as a reused cell may still wear the frame of the pet it showed
        // before.
        cell.beastIcon->Select(id == selectedBeastId);
        Extensions::On(*cell.beastIcon->button, [this, id] {
            if (tapped) tapped(id);
        });
    });
}

// Goes the way of FillBeasts, but treasures have neither a frame nor a preview.
void Bestiary::FillTreasures() {
    auto& book = *Player().BookListData;
    const auto rows = book.GetBookTreasureSortList(treasureFilterInfo->treasureFilter);
    for (const auto* row : rows) shownIds.push_back(row->pt_ID);
    Quantity->SetText(ToText(book.TreasuredexList.size()));
    Quantity_Max->SetText(ToText(Rows<book_treasure>().size()));
    scroll->Show<TreasuredexItem>(rows, [this](TreasuredexItem& cell, const book_treasure* row) {
        auto& known = *Player().BookListData;
        cell.SetData(*known.GetTreasureData(row->pt_ID), known.TreasuredexList.contains(row->sn));
        Extensions::On(*cell.itemIcon->button, [this, id = row->pt_ID] {
            if (tapped) tapped(id);
        });
    });
}

void Bestiary::ShowFilter() {
    if (type == BestiaryType::Beast)
        UI().Show(UIType::PetFilterUI, petFilterInfo.Get()).Forget();
    else
        UI().Show(UIType::TreasureFilterUI, treasureFilterInfo.Get()).Forget();
}

void Bestiary::SetSelectedBeast(const std::string& petId) {
    selectedBeastId = petId;
    // The cells compare their id with selectedBeastId while they are filled, so the id has to be
    // stored before this.
    scroll->Refresh();
}

void Bestiary::Focus(const std::string& id) {
    const auto found = std::ranges::find(shownIds, id);
    // A kind that the filter leaves out is not in shownIds either; the list then stays where it
    // is.
    if (found == shownIds.end()) return Log::Error("[Bestiary] 找不到 {} 在清單的索引，無法移動圖鑑清單", id);
    // A new run ends the one before, so of two quick calls the later decides where the list goes.
    scrollFocus->FocusItem(*scroll, int(found - shownIds.begin()), [list = lists.Begin()] { return bool(list); });
}

// ---- what the player gets for them

void Bestiary::RefreshQuest() {
    if (type == BestiaryType::None) return;
    constexpr float widthOfOne = 150;
    const bool isBeast = type == BestiaryType::Beast;
    auto quests = Player().questData->GetQuestItems(isBeast ? QuestType::U_PET_BOOK : QuestType::U_GEM_BOOK);
    // Stable, so quests with equal requirements keep the order in which the quest data gave them.
    std::ranges::stable_sort(quests, {}, &QuestItem::RequireValue);
    Log::Info("[Bestiary] RefreshQuest 開始執行, Type: {}, 獲取到 {} 個任務", int(type), quests.size());
    for (const auto& quest : quests)
        Log::Info("[Bestiary] 建立 PhaseItem - QuestId: {}, RequireValue: {},curValue: {}, State: {}", quest->questId,
                  quest->RequireValue(), quest->curValue.value_or(0), int(quest->state));
    rewardBar->SetData(quests);

    auto& strip = *rewardBar->Get<RectTransform>();
    strip.SetSizeDelta({widthOfOne * float(quests.size()), strip.SizeDelta().y});
    const float seen = questRewardScrollRect->Viewport().Width(), hidden = strip.Width() - seen;
    // Everything fits, so there is nothing to scroll; this also keeps the division below from a
    // zero.
    if (hidden <= 0) return questRewardScrollRect->SetPosition({0, 0});
    // Puts the place to look at in the middle of the view. With a strip of 1200 and a view of 600,
    // place 0.5 gives left 300 and position 0.5; place 0.9 gives 780 / 600 = 1.3, which is clamped
    // to 1.
    const float left = rewardBar->PlaceToLookAt() * strip.Width() - seen / 2;
    questRewardScrollRect->SetPosition({std::clamp(left / hidden, 0.0f, 1.0f), 0});
    questRewardScrollRect->StopMovement();
}

}  // namespace client
