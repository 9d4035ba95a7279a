/*
 * Lets the player pick a number for an item, or for something else such as how often a stage is
 * swept, and passes it on. OnShow copies its argument into data, which the later steps read, while
 * the number itself lives in countAdjust. OnUse then takes one of three ways: a callback, the
 * sweep animation, or using the item through use, whose answer closes the page.
 */
#include "meta/inventory/screens/link_info_use_page.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/packet_data.h"
#include "meta/inventory/screens/owned_count.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(LinkInfoUsePage)

void LinkInfoUsePage::InitOnceEvents() {
    subscriptions.Listen<&LinkInfoUsePage::OnAmounts>(amountsChanged);
    use.answered = [this] { Close(); };
    use.changed = [this] { useButton->SetInteractable(!use.IsPending()); };
}

void LinkInfoUsePage::OnShow(const Arg& obj) {
    const auto* given = obj.As<LinkInfoUsePageData>();
    if (!given) return Close();
    data = *given;
    hasConfirmed = false;
    infoGroup->SetActive(bool(data.item));
    infoGroupNoItem->SetActive(!data.item);
    title->SetText(data.item ? Text("item_how_many") : data.title);
    if (data.item) ShowItem(*data.item);
    const int most = std::clamp(data.item ? data.item->amount : data.amount, 0, ItemUse::mostAtOnce);
    countAdjust->updateHandler = [this] { RefreshCount(); };
    // With an amount of 0 both limits become 0, since a lower limit of 1 would lie above the upper
    // one.
    countAdjust->SetCount(1, most, std::min(most, 1));
    RefreshCount();
}

void LinkInfoUsePage::ShowItem(const ItemBase& item) {
    itemIcon->SetItem(item.gid);
    itemIcon->SetRarity(item.rank);
    titleSecond->SetText(item.name);
    detailContent->SetText(item.desc);
    OwnedCount::On(*itemHave).Show(item);
}

/// What he has chosen stays, as far as he still has it.
void LinkInfoUsePage::OnAmounts() {
    if (!data.item) return;
    const int most = std::min(Player().packetData->AmountOf(data.item->gid), ItemUse::mostAtOnce);
    countAdjust->SetLimits(std::min(most, 1), most);
}

void LinkInfoUsePage::RefreshCount() {
    if (!data.item) noItemContent->SetText(Text(data.contentTextId, countAdjust->Count(), data.contentStageName));
}

void LinkInfoUsePage::OnUse() {
    const int count = countAdjust->Count();
    if (count < 1) return;
    // The page stays open here until the answer comes, and use.changed locks the button meanwhile.
    // The other ways close it at once.
    if (data.item && !data.confirmCount && data.epId.empty()) return use.Use(data.item->gid, count);
    // A second tap ends here, so that the callback or the animation runs once per showing; OnShow
    // resets the flag.
    if (std::exchange(hasConfirmed, true)) return;
    const auto chosen = data;  // closing may show the page again
    Close();
    if (chosen.confirmCount)
        chosen.confirmCount(count);
    else if (!chosen.epId.empty())
        UI().Show(UIType::StageRaidsAnimation, StageRaidsAnimationData{count, chosen.epId}).Forget();
}

}  // namespace client
