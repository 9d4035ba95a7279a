/*
 * Fills the bag's grid with the items of the open tab and keeps the side panel in step with the
 * chosen one. Opening a tab runs ShowItems, which refills the grid through Refresh and goes to its
 * top; a change of amounts sets isStale, and the next Update refreshes in place. The choice is
 * kept as an id in selectedGid and looked up by Selected among the grid's entries. From the panel,
 * the use button leads to Use, which picks a dialog by the item's use type.
 */
#include "meta/inventory/screens/bag_ui.h"

#include "app/config.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/packet_data.h"
#include "meta/inventory/screens/bag_capacity.h"
#include "meta/inventory/screens/info_use_page.h"
#include "meta/inventory/screens/item_info.h"
#include "meta/inventory/screens/token_info.h"
#include "net/mud_client_mgr.h"
#include "notices/notice_item.h"
#include "router/ui_arguments.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"
#include "ui/widgets/turning_content.h"

namespace client {

REGISTER(BagGrid)
REGISTER(BagUI)

Task<> BagGrid::ShowEntry(ItemIcon& icon, const std::shared_ptr<ItemBase>& item) const {
    return All({icon.SetItemAsync(item->gid, item->amount), icon.SetRarityAsync(item->rank)});
}

void BagUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&BagUI::OnAmounts>(amountsChanged);
    subscriptions.Listen<&BagUI::RefreshRoom>(packets.CPropShort.subHandlers[CPropShortType::ItemCapacity]);

    page->show = [this](int tab) { return ShowItems(tab); };
    rightInfo->show = [this](int) {
        ShowSelected();
        return Task<>();
    };
    scroll->fill = &BagUI::NameCell;
    scroll->tapped = [this](const auto& item) { OnSelectItem(item); };
    const auto turn = [this](Tab tab) {
        return [this, tab](bool isOn) {
            // A toggle reports being switched off as well; without the test the tab being left
            // would turn the page too.
            if (isOn) page->TurnTo(tab);
        };
    };
    Extensions::On(*btnAddCapacity, [] { CheckAddCapcity(BagData::Storage::Item); });
    Extensions::On(*itemTab, turn(ItemTab));
    Extensions::On(*materialTab, turn(MaterialTab));
}

void BagUI::OnShow(const Arg&) {
    coinInfo->SetData(Config::GameValues::coinGid, true);
    mobiInfo->SetData(PlayerData::mobiId, true);
    itemTabNotice->RegisterNotice({{NoticeId::NoticePropItemBagTab}});
    materialTabNotice->RegisterNotice({{NoticeId::NoticeMatItemBagTab}});
    // Reopening starts at the items, whichever tab was open last. A choice from before survives if
    // it is among them.
    Extensions::SetOnly({itemTab, materialTab}, ItemTab);
    rightInfo->Open(0).Forget();
    loading.Track(page->Open(ItemTab), "items");
}

/// What the player could have looked at is no longer new.
void BagUI::OnClose() {
    Player().packetData->ConfirmAllCurrentItems();
}

// ---- what is in the bag

/// Several packets of one answer are one refresh.
void BagUI::Update() {
    if (std::exchange(isStale, false)) Refresh(page->Shown());
}

std::vector<std::shared_ptr<ItemBase>> BagUI::ItemsOf(int tab) {
    std::vector<std::shared_ptr<ItemBase>> items;
    const auto take = [&](const auto& list) {
        for (const auto& [gid, item] : list) items.push_back(item);
    };
    const auto& bag = *Player().packetData;
    tab == MaterialTab ? take(bag.matItemList) : take(bag.propItemList);
    // Lower bagType first, then higher rank: negated, rank 5 sorts as -5 ahead of rank 3 as -3.
    // The guid settles ties, so equal items keep their places from one refresh to the next.
    std::ranges::sort(items, {}, [](const auto& item) { return std::tuple(item->bagType, -item->rank, item->guid); });
    return items;
}

/// From the top; over when the pictures in sight are there.
Task<> BagUI::ShowItems(int tab) {
    scrollFocus->Cancel();
    Refresh(tab);
    scroll->ScrollTo(0);
    return All(scroll->Pictures());
}

void BagUI::Refresh(int tab) {
    // Has to come first, since Items() and Selected() read what the grid holds.
    scroll->Show(ItemsOf(tab));
    emptyPage->SetActive(Items().empty());
    emptyText->SetText(Text(tab == MaterialTab ? "material_empty" : "item_empty"));
    RefreshRoom();
    // An item that is still there is drawn again, as its amount may have changed. One that was
    // used up, or stayed behind on the other tab, is not found although selectedGid still names
    // it; clearing the id empties the side panel.
    if (Selected())
        ShowSelected();
    else if (!selectedGid.empty())
        Select("");
    InviteToChoose();
}

void BagUI::NameCell(ItemIcon& cell, const std::shared_ptr<ItemBase>& item) {
    cell.Object().SetName(item->gid);
    auto* dot = cell.Object().GetBelow<NoticeItem>(Among::All);
    if (!dot) return;
    // A cell is filled again for other items, so its dot first lets go of the one it had.
    dot->DeregisterNotice();
    dot->RegisterNotice({{NoticeId::NoticePropItemBagCell, item}});
}

/// Materials take none of it.
void BagUI::RefreshRoom() {
    const int room = Player().bagData->itemCapacity;
    // The count is of the usable items even while materials are shown. The button goes away once
    // the capacity has reached the table's maximum.
    itemCountText->SetText(Format("{0}/{1}", Player().packetData->propItemList.Size(), room));
    btnAddCapacity->Object().SetActive(page->Shown() == ItemTab && room < Table<ArgsManager>().MaxItemCapacity());
}

// ---- one of the things

std::shared_ptr<ItemBase> BagUI::Selected() const {
    const auto& items = Items();
    const auto found = std::ranges::find(items, selectedGid, [](const auto& item) { return item->gid; });
    return found == items.end() ? nullptr : *found;
}

void BagUI::OnSelectItem(const std::shared_ptr<ItemBase>& item) {
    const auto place = std::ranges::find(Items(), item) - Items().begin();
    Select(item->gid);
    if (const auto* cell = scroll->CellOf(int(place))) scrollFocus->Focus(&cell->Rect(), false);
    auto& readState = Player().packetData->noticeReadState;
    // An item that was already read changes nothing, so tapping it again sends no notification.
    if (!readState.IsUnreadNoticeItem(*item)) return;
    readState.ConfirmItem(*item);
    BagNoticeReadState::NotifyBagNoticeChanged();
}

/// What is told of another one fades in.
void BagUI::Select(const std::string& gid) {
    // The new id is stored before the panel is drawn, because ShowSelected reads it. From "A" to
    // "B" the exchange returns "A", which differs, so the panel is renewed; "B" tapped again is
    // just redrawn.
    const bool isOther = std::exchange(selectedGid, gid) != gid;
    scroll->Mark(gid);
    if (isOther)
        rightInfo->Renew();
    else
        ShowSelected();
}

void BagUI::ShowSelected() {
    const auto item = Selected();
    btnUseRight->Object().SetActive(item && CanBeUsed(*item));
    if (item)
        itemInfoPage->Show(*item);
    else
        itemInfoPage->SetEmpty();
    InviteToChoose();
}

void BagUI::InviteToChoose() {
    chooseText->Object().SetActive(!Selected() && !Items().empty());
}

// ---- using it

bool BagUI::CanBeUsed(const ItemBase& item) {
    using enum ItemUseType;
    // These are the types that Use has a case for. Keep the two in step, or the button appears for
    // an item on which Use does nothing.
    constexpr ItemUseType types[] = {NonSelection, Selection, LuckyBag, GiftSet, PetTicket, Buff, IdleIncome};
    return std::ranges::count(types, ItemUseType(item.useType)) > 0;
}

void BagUI::OnClickUseSelected() {
    if (const auto item = Selected()) Use(item);
}

void BagUI::Use(const std::shared_ptr<ItemBase>& item) {
    using enum ItemUseType;
    switch (ItemUseType(item->useType)) {
        case Selection:
        case LuckyBag:
        case GiftSet:
            return UI().Show(UIType::SelectableItemUI, SelectableItemUIArgs{item, {}}).Forget();
        case NonSelection:
        case Buff:
        case IdleIncome:
            return infoUsePage->OnShow(*item);
        case PetTicket:
            // The ticket needs a free place: with 20 pets and a capacity of 20 it is refused here,
            // before the skill dialog opens.
            if (int(Player().pets.Size()) >= Player().bagData->petCapacity) return ShowPopupText(Text("PB000010"));
            return UI().Show(UIType::PetSkillSelectionUI, item->gid).Forget();
        default:
            return;
    }
}

}  // namespace client
