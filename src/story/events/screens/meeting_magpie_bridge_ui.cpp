/*
 * Runs an event page with a stage, quests and information on separate tabs. Its main button
 * follows the state in the player's data: it seeks when idle and claims what was found otherwise.
 * The request goes through `asking`, while the stage listens for the answer by itself and raises
 * `changed` when it has come to rest, which frees the button. ShowActivity reads the activity's
 * coefficient first, because the cost, the item to pay with and the mall entry come from it.
 */
#include "story/events/screens/meeting_magpie_bridge_ui.h"

#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "meta/inventory/screens/token_info.h"
#include "meta/shop/mall_data.h"
#include "net/mud_server_mgr.h"
#include "notices/notice_item.h"
#include "router/ui_arguments.h"
#include "story/events/screens/event_quests.h"
#include "story/events/screens/magpie_stage.h"
#include "story/quests/widgets/challenge_acc_item.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(MeetingMagpieBridgeUI)

namespace {

using enum MeetingMagpieBridgeData::ActivityState;
constexpr int dailyGroup = int(QuestType::U_EVENT024_1), totalGroup = int(QuestType::U_EVENT024_2);

const MeetingMagpieBridgeData& Found() {
    return *Player().meetingMagpieBridgeData;
}

}  // namespace

void MeetingMagpieBridgeUI::InitOnceComponents() {
    // The stage goes on and off with the first tab, so its own Enabled and Disabled show the state
    // anew or end the acts.
    const Ref<SceneObject> people = &stage->Object();
    tabs.Add(activityToggle, {people, bottomGroup});
    tabs.Add(questToggle, {eventGroup});
    tabs.Add(infoToggle, {infoGroup});
    activityTabNoticeItem->RegisterNotice({{NoticeId::NoticeMeetingMagpieBridge, "ActivityTab"}});
    questTabNoticeItem->RegisterNotice({{NoticeId::NoticeMeetingMagpieBridge, "QuestTab"}});
}

void MeetingMagpieBridgeUI::InitOnceEvents() {
    subscriptions.Listen<&MeetingMagpieBridgeUI::UpdateMainButtonState>(NotifyKey::RefreshMeetingMagpieBridge);
    subscriptions.Listen<&MeetingMagpieBridgeUI::RefreshQuests>(NotifyKey::RefreshMeetingMagpieBridgeQuest);
    subscriptions.Listen<&MeetingMagpieBridgeUI::UpdateMainButtonState>(NotifyKey::CActivityCtl);
    subscriptions.Listen<&MeetingMagpieBridgeUI::RefreshAfterMallUpdated>(NotifyKey::UpdateMallData);
    subscriptions.Listen<&MeetingMagpieBridgeUI::UpdateMainButtonState>(stage->changed);
    // The button depends on the server's state, the stage, the pending request and what the player
    // owns, so news of each has to lead to UpdateMainButtonState.
    asking.changed = [this] { UpdateMainButtonState(); };
    Extensions::On(*seekButton, [this] { OnMainButtonClicked(); });
    Extensions::On(*infoGotoButton, [this] { OpenEventItemMall(); });
}

void MeetingMagpieBridgeUI::ShowActivity() {
    // Has to come first: the calls below use the ids and the cost that it sets.
    ParseActivityCoefficient();
    tabs.ShowNow(0);
    // The callback judges the button again, since the amount owned decides whether he can pay.
    sourceItem->SetData(sourceItemId, false, [this] { UpdateMainButtonState(); });
    RefreshInfoGiftQuantity();
    Track(RefreshInfoGiftItem(), "gift");
    Track(RefreshQuests(), "quests");
    Track(stage->UntilAtRest(), "鵲橋相遇活動頁");
}

/// What the player pays with, what the mall sells for the festival and its number there, and the price of a step onto
/// the bridge.
void MeetingMagpieBridgeUI::ParseActivityCoefficient() {
    // The names are places in the list. "IT1,IT2,30,0,5" would mean paying 5 of IT1, showing IT2
    // and looking up mall entry 30; the fourth entry is not read.
    enum { Source, Gift, Pack, Unused, Cost, Count };
    const auto& text = Activity().Row().activity_coefficient;
    const SplitReader parts(text, ',');
    constexpr int none = -1;
    // Number gives -1 for a missing or unreadable entry. The members are set only after this
    // check, so a bad text leaves them all as they were.
    if (parts.Size() < Count || parts.Number(Pack, none) == none || parts.Number(Cost, none) == none)
        return Log::Error("[MeetingMagpieBridgeUI] EVENT024 activity_coefficient 欄位不足：{}", text);
    sourceItemId = parts.Text(Source);
    infoDisplayItemId = parts.Text(Gift);
    mallUid = parts.Number(Pack);
    sourceItemCost = parts.Number(Cost);
}

// ---- the bridge

void MeetingMagpieBridgeUI::UpdateMainButtonState() {
    const auto state = Found().State;
    // Closed while the stage is moving or a request is pending, so that he cannot ask twice or
    // claim before the find has appeared.
    const bool isReady = stage->IsAtRest() && !asking.IsPending();
    const bool canPay = Player().GetMaterialAmount(sourceItemId) >= sourceItemCost;
    // The price counts only for setting out; a find can be claimed without the item.
    seekButton->SetInteractable(isReady && (state != Idle || canPay));
    seekButtonText->SetText(Text(state == Idle ? "activity_10095" : state == Encounter ? "activity_10096" : "410018"));
    seekButtonNotice->SetActive(isReady && state != Idle &&
                                Player().activityData->IsActive(MeetingMagpieBridgeData::EventId));
}

void MeetingMagpieBridgeUI::OnMainButtonClicked() {
    switch (Found().State) {
        case Idle:
            return BeginSeeking();
        case Encounter:
            return ClaimOfEncounter().Forget();
        case GeneralReward:
            return Send(Claim).Forget();
    }
}

void MeetingMagpieBridgeUI::BeginSeeking() {
    // Before the request, so that the stage already knows he is out when the answer comes;
    // otherwise the find would be there without an arrival.
    stage->SetOut();
    Send(Seek).Forget();
}

Task<> MeetingMagpieBridgeUI::ClaimOfEncounter() {
    // Tells after the wait whether the page still exists.
    const Ref<MeetingMagpieBridgeUI> self = this;
    const auto& found = Found();
    // With no valid reward there is nothing to show in the dialog, and no claim is sent.
    if (IsInvalid(found.RewardItemId)) co_return;
    const bool isClaimed = co_await AskConfirm({.title = Text("EVENT024"),
                                                .content = Text("activity_10097", found.PlayerName),
                                                .items = {Item(found.RewardItemId, found.RewardAmount)},
                                                .showItemInfo = true,
                                                .confirmText = Text("410018")});
    // The state is read again, since the encounter may be over by the time he confirms.
    if (isClaimed && self && Found().State == Encounter) Send(Claim).Forget();
}

/// What comes of it shows by itself, also late. In vain, he comes back.
Task<> MeetingMagpieBridgeUI::Send(Wish wish) {
    const Ref<MeetingMagpieBridgeUI> self = this;
    // Waits for the same news that makes the stage refresh, so an answer needs no further step
    // here.
    const bool isAnswered = co_await asking.Pay(
        "magpie bridge", {CommonServices::ServerManager().SEvent, MeetingMagpieBridgeData::EventId, int(wish)},
        NotifyKey::RefreshMeetingMagpieBridge);
    // Without an answer this ends the walk: the stage shows the last known state and comes to
    // rest, which frees the button. An answer that comes later is then shown in place.
    if (self && !isAnswered) stage->Refresh();
}

// ---- quests and information

Task<> MeetingMagpieBridgeUI::RefreshQuests() {
    const auto& steps = Player().questData->GetQuestItems(totalGroup);
    // The quests in this group count towards one total, so the highest count stands for all of
    // them.
    const int count = HighestCount(steps);
    accumulatedRewardAmountText->SetText(ToText(count));
    // A tap on a daily quest claims within the daily group only; the rewards for the total are
    // claimed in their own cells.
    return All({ShowEventQuests(dailyQuestItems, EventQuests(dailyGroup), {dailyGroup}),
                ShowEventRewards(accumulatedRewardItems, *accumulatedRewardScrollbar, steps, count)});
}

Task<> MeetingMagpieBridgeUI::RefreshInfoGiftItem() {
    return All({infoGiftItemIcon->SetItemAsync(infoDisplayItemId, 0, {.showInfoUI = true}),
                infoGiftItemIcon->SetRarityAsync(ItemData(infoDisplayItemId).Rarity())});
}

/// How many he may still buy today.
void MeetingMagpieBridgeUI::RefreshInfoGiftQuantity() {
    const auto pack = Player().MallData->GetMallDataByUid(mallUid);
    const auto stock = Player().MallData->GetStock(mallUid);
    // A limit is shown only when the entry exists, has a positive buy_count and its stock is
    // known.
    const bool isLimited = pack && pack->buy_count > 0 && stock;
    infoGiftQuantityGroup->SetActive(isLimited);
    // Only a missing entry is logged; one without a limit is normal and just hides the group.
    if (!pack) Log::Error("[MeetingMagpieBridgeUI] 找不到 EVENT024 商城資料：mallUid={}", mallUid);
    if (!isLimited) return;
    // What is shown is the number already bought: a limit of 5 with 2 in stock gives 3 of 5. The
    // clamp keeps it between 0 and the limit, so a stock of 7 gives 0.
    const int bought = pack->buy_count - std::clamp(*stock, 0, pack->buy_count);
    infoGiftQuantityText->SetText(UnitConverter::NumUnitToString(bought));
    infoGiftMaxText->SetText(UnitConverter::NumUnitToString(pack->buy_count));
}

void MeetingMagpieBridgeUI::RefreshAfterMallUpdated(int uid) {
    // News with this number concerns the whole mall, other news a single entry.
    constexpr int all = -1;
    if (uid == all || uid == mallUid) RefreshInfoGiftQuantity();
}

void MeetingMagpieBridgeUI::OpenEventItemMall() {
    const auto pack = Player().MallData->GetMallDataByUid(mallUid);
    // The type counts from 1 and the argument from 0: type 3 gives 2, and without the entry the
    // first is opened.
    UI().ShowNextWithUITransition(UIType::MallUI, MallArgs{MallType::GiftPark, pack ? pack->type - 1 : 0}).Forget();
}

}  // namespace client
