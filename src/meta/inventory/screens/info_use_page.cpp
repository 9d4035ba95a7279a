/*
 * Lets the player choose a count of one item, previews the gain and sends the use. OnShow works
 * out the gain once, as a function of the count; RefreshPreviewContent calls that function
 * whenever the count or the state of the request changes. Refresh follows the owned amount, which
 * sets the upper limit and closes the page at zero.
 */
#include "meta/inventory/screens/info_use_page.h"

#include "app/assets/atlas_mgr.h"
#include "app/config.h"
#include "core/number_tools.h"
#include "core/popup_text.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/buff_base.h"
#include "data/tables/rows/idle_income_data.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/stages/episode.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/packet_data.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(InfoUsePage)

void InfoUsePage::Created() {
    subscriptions.Listen<&InfoUsePage::Refresh>(amountsChanged);
    countAdjust->updateHandler = [this] { RefreshPreviewContent(); };
    use.changed = [this] { RefreshPreviewContent(); };
}

void InfoUsePage::OnShow(const ItemBase& item) {
    Object().SetActive(true);
    itemGid = item.gid;
    itemIcon->SetItem(itemGid);
    itemIcon->SetRarity(item.rank);
    titleSecond->SetText(item.name);
    detailContent->SetText(item.desc);

    // Set before the count, whose handler reads it for the preview. Other use types have no gain,
    // and their group is hidden.
    gain = GainOf(item);
    buffContentTop->Object().SetActive(gain.has_value());
    gainGroup->SetActive(gain.has_value());
    if (gain) {
        buffContentTop->SetText(Text(gain->heading));
        detailIcon->Show(gain->picture);
    }
    countAdjust->SetCount(1, 1, 1);
    Refresh();
}

void InfoUsePage::Refresh() {
    // The subscription lasts as long as the page, so amounts also change while it is hidden and
    // itemGid is out of date.
    if (!Object().IsSwitchedOn()) return;
    const int owned = Player().packetData->AmountOf(itemGid);
    if (owned < 1) return Close();
    titleItem->SetText(Text("400006", owned));
    // The count has to fit into one request: of 40000 owned, 32767 can be chosen at once.
    countAdjust->SetLimits(1, std::min(owned, ItemUse::mostAtOnce));
}

// ---- what it brings

std::optional<InfoUsePage::Gain> InfoUsePage::GainOf(const ItemBase& item) const {
    switch (ItemUseType(item.useType)) {
        case ItemUseType::IdleIncome:
            return IncomeOf(item);
        case ItemUseType::Buff:
            return BuffOf(item);
        default:
            return {};
    }
}

/// The farm's income of some time, at once. Of an item that brings several things its own words tell.
std::optional<InfoUsePage::Gain> InfoUsePage::IncomeOf(const ItemBase& item) const {
    enum { Coins = 1, MasterExperience = 2, Several = 3 };
    constexpr int minutesOfReward = 5;
    const int kind = NumberOf(item, 1);
    if (kind == Several) return {};
    const TableRow<idle_income_data> income(Player().GetLatestEpisode(EpisodeType::Adventure), "InfoUsePage");
    const int64_t each = kind == Coins ? income->coin : kind == MasterExperience ? income->sync_exp : 0;
    // Whole rewards only: 64 minutes / 5 gives 12, and the remaining 4 minutes are dropped. With
    // 100 coins a reward and a count of 2 the preview says 100 * 12 * 2 = 2400, reckoned in 64
    // bits.
    const int64_t rewards = NumberOf(item, 0) / minutesOfReward;
    const char* brought = kind == Coins ? Config::GameValues::coinGid : kind == MasterExperience ? "IT00004" : nullptr;
    return Gain{.heading = "item_obtain",
                .picture = brought ? ItemData(brought).SmallIconKey() : "",
                .words = [=](int count) { return UnitConverter::NumUnitToString(each * rewards * count); }};
}

InfoUsePage::Gain InfoUsePage::BuffOf(const ItemBase& item) const {
    // The first value names the buff's row and the second its hours, so 2 hours and a count of 3
    // announce 6.
    const TableRow<buff_base> buff(ItemData(item.gid).Attributes()[0], "InfoUsePage");
    return {.heading = "item_buff_obtain",
            .picture = buff ? AtlasMgr::GetSpritePath(eAtlasType::FarmIcon, buff->buff_icon) : "",
            .words = [hours = NumberOf(item, 1)](int count) { return Text("item_buff_time", hours * count); }};
}

int InfoUsePage::NumberOf(const ItemBase& item, size_t attribute) const {
    const auto text = ItemData(item.gid).Attributes()[attribute];
    const auto number = ToNumber<int>(text);
    // The log counts from 1 where the code counts from 0: index 1 is reported as IT_ATTR02.
    if (!number) Log::Warning("InfoUsePage {} IT_ATTR{:02} 不是數字：{}", item.gid, attribute + 1, text);
    return number.value_or(0);
}

void InfoUsePage::RefreshPreviewContent() {
    if (gain) buffContentBottom->SetText(gain->words(countAdjust->Count()));
    // Grey until the answer is there; use.changed brings us back here when that state changes.
    useButton->SetInteractable(!use.IsPending());
}

// ---- using it

void InfoUsePage::OnUse() {
    // By the answer he may be looking at another item.
    use.answered = [this, used = itemGid] {
        // The message belongs to the item that was used, so it appears even if the page now shows
        // another. Closing is for the used item alone.
        if (ItemData(used).UseType() == int(ItemUseType::Buff)) ShowPopupText(Text("item_buff"));
        if (used == itemGid) Close();
    };
    use.Use(itemGid, countAdjust->Count());
}

}  // namespace client
