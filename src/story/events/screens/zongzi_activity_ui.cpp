/*
 * Drives three tabs from two sources: the activity_coefficient of the event row, whose
 * comma-separated fields name items and rewards by position, and zongziCoalitionActivityData with
 * the counts of the server. Controls and the notification are bound once; each opening resets the
 * pots and then runs Refresh. The notification runs the same Refresh, so a tap on a cook button
 * only sends a request, and the new totals reach pots, bar and ranking that way. Until
 * HasServerData is set, the contest texts are left alone, the gift count is hidden and the drops
 * use the numbers of the coefficient.
 */
#include "story/events/screens/zongzi_activity_ui.h"

#include <cmath>

#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/tables/rows/mall_data.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/token_info.h"
#include "notices/notice_item.h"
#include "router/ui_arguments.h"
#include "story/events/screens/event_quests.h"
#include "story/events/screens/zongzi_activity_reward_ui.h"
#include "story/events/screens/zongzi_reward_group.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(ZongziPot)
REGISTER(ZongziActivityUI)

// ---- a pot

void ZongziPot::Created() {
    cookNoticeItem->RegisterNotice({{NoticeId::NoticeZongziCoalition, "CookButton"}});
}

// Forgets the last count, so that the first Show after an opening only sets a new starting point.
void ZongziPot::Open() {
    cooked.reset();
    activitySpineAnimator->Play("idle");
}

void ZongziPot::Show(const ZongziCoalitionActivityData::Faction& side, const std::string& rank) {
    playerText->SetText(rank);
    // If the first Show brings 3, it is just stored; a later 4 plays the animation once, and
    // another refresh with 4 does not. Dumplings cooked while the page was closed therefore play
    // nothing.
    if (cooked && *cooked < side.submitCount) activitySpineAnimator->Play("put_in");
    cooked = side.submitCount;
}

// ---- the page

void ZongziActivityUI::InitOnceEvents() {
    // The order of these calls gives the pages their numbers and has to match PageType, which
    // OnPage and ShowNow use.
    tabs.Add(activityToggle, {activityGroup});
    tabs.Add(questToggle, {eventGroup});
    tabs.Add(infoToggle, {infoGroup});
    tabs.opened.Add([this](size_t page) { OnPage(page); });
    activityTabNoticeItem->RegisterNotice({{NoticeId::NoticeZongziCoalition, "ActivityTab"}});
    questTabNoticeItem->RegisterNotice({{NoticeId::NoticeZongziCoalition, "QuestTab"}});

    // Must come before the first rewardGroup->Open in ShowActivity, which shows a view that Bind
    // has added.
    rewardGroup->Bind();
    subscriptions.Listen<&ZongziActivityUI::Refresh>(NotifyKey::RefreshZongziCoalitionActivity);
    Extensions::On(*north->cookButton, [this] { SubmitZongzi(NorthCook); });
    Extensions::On(*south->cookButton, [this] { SubmitZongzi(SouthCook); });
    Extensions::On(*factionRewardButton, [this] { ShowFactionRewardPreview(); });
    Extensions::On(*infoGotoButton, [this] { ShowDailyGiftMallPage(); });
}

std::string ZongziActivityUI::Coefficient(size_t index) const {
    const SplitReader values(Activity().Row().activity_coefficient, ',');
    // A missing field is logged but still read, so callers test the result with IsValid or
    // IsInvalid before they use it.
    if (index >= values.Size())
        Log::Error("[ZongziActivityUI] EVENT018 activity_coefficient 缺少欄位：index={}, coefficient={}", index,
                   Activity().Row().activity_coefficient);
    return values.Text(index);
}

void ZongziActivityUI::ShowActivity() {
    // Both pots are reset before Refresh below, or it would compare the new counts with those of
    // the last opening and play the animation.
    north->Open();
    south->Open();
    for (size_t i = 0; i < sources.size(); ++i) {
        // Fields 0 to 2 are the ids of the three ingredients, in the order of sources. One without
        // a valid id is hidden, and CanCook then refuses as well.
        const auto item = Coefficient(i);
        sources[i]->Object().SetActive(IsValid(item));
        if (IsValid(item)) sources[i]->SetData(item, false, [this] { RefreshCookButtons(); });
    }
    rewardGroup->Open(Activity().Row().activity_coefficient);
    tabs.ShowNow(Contest);
    Refresh();
}

/// The rewards stay below the pots alone.
void ZongziActivityUI::OnPage(size_t page) {
    constexpr float RewardGroupFadeDuration = 0.2f;
    const bool isShown = page == Contest;
    auto& group = rewardGroup->Object().GetOrAdd<CanvasGroup>();
    // Without this, leaving the tab and coming back within 0.2 seconds would let the old fade
    // finish and hide the group that has just been shown again.
    rewardFade.Kill();
    group.SetInteractable(isShown);
    if (isShown) rewardGroup->Object().SetActive(true);
    rewardFade = TweenAlpha(group, isShown ? 1 : 0, RewardGroupFadeDuration).SetEase(Ease::OutCubic);
    // Switched off only after the fade, to keep it visible until then; taps are already refused
    // from the start of the fade.
    if (!isShown) rewardFade.OnComplete([this] { rewardGroup->Object().SetActive(false); });
}

void ZongziActivityUI::Refresh() {
    // The notification can arrive while the page is closed.
    if (!IsOpen()) return;
    RefreshCookButtons();
    RefreshContest();
    Track(rewardGroup->Refresh(), "rewards");
    constexpr int daily = int(QuestType::U_DUANWU_DAILY);
    Track(ShowEventQuests(dailyQuestItems, EventQuests(daily), {daily}), "quests");
    RefreshDrops();
    RefreshGift();
}

// ---- cooking

bool ZongziActivityUI::CanCook() const {
    // One of each ingredient is needed, so a single missing one is enough to refuse.
    for (size_t i = 0; i < sources.size(); ++i)
        if (const auto item = Coefficient(i); IsInvalid(item) || Player().GetMaterialAmount(item) < 1) return false;
    return true;
}

/// Also as what he owns changes, which may be while the page goes.
void ZongziActivityUI::RefreshCookButtons() {
    if (!IsOpen()) return;
    const bool canCook = CanCook();
    north->cookButton->SetInteractable(canCook);
    south->cookButton->SetInteractable(canCook);
}

/// Each tap is a dumpling; the server counts them.
void ZongziActivityUI::SubmitZongzi(CookEventIndex side) {
    // Checked again at the tap, since the buttons only reflect what was owned at their last
    // refresh. The value of side, 1 or 2, tells the server which pot is meant.
    if (!CanCook()) return ShowPopupText(Text("410033"));
    ActivityData::SActivityReward(Activity().activityId, side);
}

std::pair<int, int> ZongziActivityUI::CalculateVersusPercent(int northTotal, int southTotal) {
    // Negative totals count as 0, and 64 bits keep the sum of two large totals from overflowing.
    const int64_t north = std::max(0, northTotal), south = std::max(0, southTotal);
    // Also catches 0 against 0, which would divide by zero below.
    if (north == south) return {50, 50};
    // Only the larger share is rounded and the smaller gets the rest, so the sum stays 100: 2
    // against 1 gives 66.7, thus 67 and 33. Rounding both could miss it, as 62.5 and 37.5 may go
    // either way.
    const int more = int(std::nearbyint(float(std::max(north, south)) / float(north + south) * 100));
    return north > south ? std::pair(more, 100 - more) : std::pair(100 - more, more);
}

void ZongziActivityUI::RefreshContest() {
    const auto& contest = *Player().zongziCoalitionActivityData;
    if (!contest.HasServerData) return;
    // Rates are fractions and are shown as percent with at most one decimal: 0.125 becomes 12.5.
    const auto rank = [](float rate) { return Format("{0:0.#}", rate * 100); };
    north->Show(contest.North, Text("activity_10063", rank(contest.NorthRankingRate())));
    south->Show(contest.South, Text("activity_10064", rank(contest.SouthRankingRate())));
    rewardGroup->ShowPlace(Text("activity_10076", rank(contest.ServerRankingRate())));
    const auto [northShare, southShare] = CalculateVersusPercent(contest.North.totalCount, contest.South.totalCount);
    versusNorthText->SetText(fmt::format("{}%", northShare));
    versusSouthText->SetText(fmt::format("{}%", southShare));
    // The bar takes the share of the north as a fraction, so 67 percent sets 0.67.
    versusBar->SetSize(float(northShare) / 100);
}

void ZongziActivityUI::ShowFactionRewardPreview() {
    constexpr size_t NorthFactionReward = 16, SouthFactionReward = 17;
    const ZongziActivityRewardArgs rewards{Coefficient(NorthFactionReward), Coefficient(SouthFactionReward)};
    // With either id missing the popup stays closed, rather than showing one side alone.
    if (IsInvalid(rewards.NorthRewardId) || IsInvalid(rewards.SouthRewardId)) return;
    UI().Show(UIType::ZongziActivityUI_Reward, rewards).Forget();
}

// ---- about it

/// Where the three things are found, and how many of them are left.
void ZongziActivityUI::RefreshDrops() {
    // Groups start at 18, 22, 26 and so on; three of them need 30 fields. An incomplete group at
    // the end is not read.
    constexpr size_t first = 18, groupSize = 4;  // item, rate, count, limit
    const SplitReader values(Activity().Row().activity_coefficient, ',');
    const auto& contest = *Player().zongziCoalitionActivityData;
    // In the order of fields 0 to 2, because the loop below uses the same index for both.
    const CountPair* told[] = {&contest.Rice, &contest.Ingredient, &contest.Leaf};
    struct Drop {
        std::string item;
        CountPair found;
    };
    std::vector<Drop> found;
    for (size_t i = first; i + groupSize <= values.Size(); i += groupSize) {
        const auto& item = values.Text(i);
        const auto rate = ToNumber<int>(values.Text(i + 1)), count = ToNumber<int>(values.Text(i + 2)),
                   limit = ToNumber<int>(values.Text(i + 3));
        // These are empty when the text is no number; a 0 is accepted. The rate is checked but not
        // shown.
        if (IsInvalid(item) || !rate || !count || !limit) {
            Log::Error("[ZongziActivityUI] EVENT018 InfoGroup 掉落物格式錯誤：index={}, coefficient={}", i,
                       Activity().Row().activity_coefficient);
            continue;
        }
        found.push_back({item, {*count, *limit}});
        // The item is matched by id with the three ingredients, so the groups may come in another
        // order. Before the server has told, the numbers of the coefficient stay.
        for (size_t source = 0; contest.HasServerData && source < std::size(told); ++source)
            if (values.Text(source) == item) found.back().found = *told[source];
    }
    drops.Fill(found, [this](ItemIcon& icon, const Drop& drop) {
        Track(icon.SetItemAsync(drop.item, 0, {.showInfoUI = true}), "drops");
        icon.SetAmountAndTotal(drop.found.count, drop.found.max, false);
    });
}

// Used both for the icon and for finding the offer in the mall, so that the button leads to the
// gift that is shown.
constexpr const char* GiftPackItemId = "IT93024";

void ZongziActivityUI::RefreshGift() {
    Track(giftItemIcon->SetItemAsync(GiftPackItemId, 0, {.showInfoUI = true}), "gift");
    giftItemIcon->SetRarity(ItemData(GiftPackItemId).Rarity());
    const auto& contest = *Player().zongziCoalitionActivityData;
    giftQuantityGroup->SetActive(contest.HasServerData);
    giftQuantityText->SetText(UnitConverter::NumUnitToString(contest.GiftPack.count));
    giftMaxText->SetText(UnitConverter::NumUnitToString(contest.GiftPack.max));
}

/// To the tab of the mall that has the gift.
void ZongziActivityUI::ShowDailyGiftMallPage() {
    const auto offers = Rows<mall_data>([](const mall_data& row) { return row.item_id_1 == GiftPackItemId; });
    // Types count from 1 and tabs from 0: an offer of type 3 opens tab 2. The first matching row
    // decides, and without one tab 1 opens.
    const int tab = offers.empty() ? 1 : offers.front()->type - 1;
    UI().ShowNextWithUITransition(UIType::MallUI, MallArgs{MallType::GiftPark, tab}).Forget();
}

}  // namespace client
