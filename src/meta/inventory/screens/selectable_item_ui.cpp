/*
 * Shows what a box holds and sends the request to open it. OnShow takes the box from its argument
 * and fills the list of its contents or, for a lucky bag, that of the chances. For a selection the
 * number is the sum of the rows' picks, otherwise that of countAdjust; Count hides this difference
 * from the rest. Changes of a number, of the owned amounts or of the request lead to RefreshCount,
 * which sets limits, text and button anew.
 */
#include "meta/inventory/screens/selectable_item_ui.h"

#include "data/state/data_center.h"
#include "data/tables/rows/draw_rates.h"
#include "data/tables/rows/drop_group_data.h"
#include "data/tables/table.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "meta/inventory/item_list.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_server_mgr.h"
#include "router/ui_arguments.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(BagItemSetting)
REGISTER(ComnItemBag)
REGISTER(SelectableItemUI)

// ---- what is inside

void BagItemSetting::Show(const ItemBase& thing, bool isChosen) {
    gid = thing.gid;
    amount = thing.amount;
    Object().SetName(gid);
    itemIcon->SetItem(gid, amount, {.showInfoUI = true});
    itemIcon->SetRarity(thing.rank);
    picks->Object().SetActive(isChosen);
    // The limit of 0 is provisional: RefreshCount raises it to what the boxes allow.
    picks->SetCount(0, 0, 0);
}

void ComnItemBag::Show(const ItemBase& thing, float percent) {
    itemIcon->SetItem(thing.gid, thing.amount, {.showInfoUI = true});
    itemIcon->SetRarity(thing.rank);
    percentage->SetText(ToText(percent) + "%");
}

// ---- the screen

void SelectableItemUI::InitOnceEvents() {
    subscriptions.Listen<&SelectableItemUI::OnAmounts>(amountsChanged);
    use.answered = [this] { Close(); };
    use.changed = [this] { RefreshCount(); };
    countAdjust->updateHandler = [this] { RefreshCount(); };
}

void SelectableItemUI::OnShow(const Arg& obj) {
    const auto* args = obj.As<SelectableItemUIArgs>();
    if (!args || !args->item) return Close();
    const auto& box = *args->item;
    itemGid = box.gid;
    // Must be set before the rows are filled, because IsChoice reads it to decide whether they
    // show their picks.
    useType = ItemUseType(box.useType);
    max = std::clamp(box.amount, 0, ItemUse::mostAtOnce);
    titleItem->SetText(box.name);
    titleSecond->SetText(box.name);
    detail->SetText(box.desc);
    itemIcon->SetItem(itemGid);
    itemIcon->SetRarity(box.rank);

    const std::string inside = ItemData(itemGid).Attributes()[0];
    const bool isLuckyBag = useType == ItemUseType::LuckyBag;
    SetGrid(isLuckyBag ? *longItemSetting : *commonItemSetting);
    ShowContents(isLuckyBag ? "" : inside);
    // For other boxes the list is filled with nothing, which removes the chances of a lucky bag
    // shown before.
    ShowChances(isLuckyBag ? inside : "");
    countAdjust->Object().SetActive(!IsChoice());
    countAdjust->SetCount(std::min(max, 1), max, std::min(max, 1));
    // Comes last, as it needs the filled rows and raises the counts that were set above.
    ChooseMissing(args->missingItems);
}

void SelectableItemUI::SetGrid(const GridLayout& like) {
    gridLayoutGroups->SetCellSize(like.CellSize());
    gridLayoutGroups->SetSpacing(like.Spacing());
    gridLayoutGroups->SetFixedCount(like.FixedCount());
}

void SelectableItemUI::ShowContents(const std::string& rewardId) {
    contents.Fill(GetRewardItemData(rewardId).AllItemList(), [this](BagItemSetting& row, const auto& thing) {
        row.picks->updateHandler = [this] { RefreshCount(); };
        row.Show(*thing, IsChoice());
    });
}

void SelectableItemUI::ShowChances(const std::string& groupId) {
    chances.Fill(groupId.empty() ? std::vector<SingleDrawRateData>() : ReadChances(groupId),
                 [](ComnItemBag& row, const SingleDrawRateData& chance) { row.Show(*chance.item, chance.rate); });
}

std::vector<SelectableItemUI::SingleDrawRateData> SelectableItemUI::ReadChances(const std::string& groupId) const {
    const auto* group = Find<drop_group_data>(groupId);
    if (!group) {
        Log::Error("SelectableItemUI 福袋找不到 drop_group_data：groupId={} itemId={}", groupId, itemGid);
        return {};
    }
    std::vector<SingleDrawRateData> drawn;
    for (int id = group->drop_id_min; id <= group->drop_id_max; ++id) {
        const auto* row = Find<draw_rates>(id);
        if (!row) continue;
        const auto percent = ToNumber<float>(row->item_chance);
        // A faulty row costs only itself: it is logged and left out, and the other chances are
        // still shown as the table has them, without being scaled up to 100.
        if (row->item_id.empty())
            Log::Warning("SelectableItemUI 福袋資料 item_id 為空：dropId={} groupId={} itemId={}", id, groupId,
                         itemGid);
        else if (!percent)
            Log::Warning("SelectableItemUI 福袋資料 item_chance 格式不正確：dropId={} chance={}", id, row->item_chance);
        else if (const auto item = ItemBase::Make(row->item_id, row->item_amout))
            drawn.push_back({item, *percent});
    }
    if (drawn.empty())
        Log::Error("SelectableItemUI 福袋內容物為 0 筆：groupId={} range={}-{} itemId={}", groupId, group->drop_id_min,
                   group->drop_id_max, itemGid);
    return drawn;
}

// ---- how many, and of what

void SelectableItemUI::ChooseMissing(const std::map<std::string, int>& missing) {
    std::vector<const BagItemSetting*> wanted;
    for (size_t i = 0; i < contents.Size(); ++i)
        if (missing.contains(contents[i].gid)) wanted.push_back(&contents[i]);
    const auto missingOf = [&](const BagItemSetting* row) { return missing.at(row->gid); };
    // The largest shortage comes first, as it gets its boxes first when there are too few for all.
    std::ranges::stable_sort(wanted, std::greater(), missingOf);
    for (const auto* row : wanted) {
        const int each = std::max(row->amount, 1);
        // Rounds up: 7 missing at 3 a box gives (7 + 3 - 1) / 3 = 3 boxes. The floor of 1 above
        // keeps an amount of 0 from dividing by zero.
        const int boxes = (missingOf(row) + each - 1) / each;
        // Picks share the boxes: with 5 of them, needs of 4 and 3 become 4 and 1. Without a choice
        // one number serves all the things, so the larger need wins: 2 and 3 boxes become 3.
        if (IsChoice())
            row->picks->SetCount(std::min(boxes, max - Count()), max, 0);
        else
            countAdjust->SetCount(std::min(std::max(boxes, Count()), max), max, std::min(max, 1));
    }
}

/// What he has chosen stays, unless there are too few boxes for it by now.
void SelectableItemUI::OnAmounts() {
    max = std::min(Player().packetData->AmountOf(itemGid), ItemUse::mostAtOnce);
    countAdjust->SetLimits(std::min(max, 1), max);
    // Clears rows from the top only until the rest fits: with 5 boxes left, picks of 3 and 4
    // become 0 and 4.
    for (size_t i = 0; IsChoice() && Count() > max && i < contents.Size(); ++i) contents[i].picks->SetCount(0, 0, 0);
    RefreshCount();
}

int SelectableItemUI::Count() const {
    if (!IsChoice()) return countAdjust->Count();
    int picks = 0;
    for (size_t i = 0; i < contents.Size(); ++i) picks += contents[i].picks->Count();
    return picks;
}

void SelectableItemUI::RefreshCount() {
    const int count = Count();
    for (size_t i = 0; i < contents.Size(); ++i) {
        auto& picks = *contents[i].picks;
        // Each row may grow by the boxes still free. Of 10 boxes with picks of 3 and 4, the first
        // may go up to 3 + 10 - 7 = 6 and the second to 7.
        picks.SetMaxCount(picks.Count() + max - count);
    }
    quantity->SetText(Format("{0}/{1}", count, max));
    btnConfirm->SetInteractable(count > 0 && !use.IsPending());
}

void SelectableItemUI::OnUse() {
    constexpr auto biggerBag = "IT93004";
    if (Count() < 1 || use.IsPending()) return;
    boost::json::array choice;
    // Things and numbers alternate in one flat list: two of A and one of B become A, 2, B, 1. For
    // a box without a choice it stays empty.
    for (size_t i = 0; IsChoice() && i < contents.Size(); ++i)
        if (const int picks = contents[i].picks->Count(); picks > 0) {
            choice.emplace_back(contents[i].gid);
            choice.emplace_back(picks);
        }
    use.Use(itemGid, Count(), choice);
    if (itemGid == biggerBag) CommonServices::ServerManager().SClick.SendData("bag_main", "");
}

// ---- the guide

Control* SelectableItemUI::PlotGuideControl(PlotGuideTargetId target) const {
    // The guide gets no target while the button cannot be pressed.
    const bool isShown = target == PlotGuideTargetId::SelectableItemUse && btnConfirm->Object().IsActive() &&
                         btnConfirm->IsInteractable();
    return isShown ? btnConfirm.Get() : nullptr;
}

}  // namespace client
