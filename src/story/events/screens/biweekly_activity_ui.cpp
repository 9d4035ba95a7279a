/*
 * Shows either a rebate on top-ups or a reward for a level, chosen by the activity's id, on the
 * same bar and phase rows. Both read their numbers from the activity's coefficient, each in its
 * own format. Refresh runs at each show and again on a notification, and rebuilds the phases from
 * the player's current data.
 */
#include "story/events/screens/biweekly_activity_ui.h"

#include "app/config.h"
#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "core/rect_extensions.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/training/beast_master_data.h"
#include "router/system_ui_manager.h"
#include "story/quests/quest_data.h"
#include "story/quests/widgets/challenge_acc_item.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(BiweeklyActivityUI)

// ---- the rebate

ChargeRebate ChargeRebate::Parse(const std::string& coefficient) {
    const SplitReader parts(coefficient, ',');
    ChargeRebate rebate;
    int before = 0;
    // Pairs of ratio and target plus a closing ratio make an odd count, and three parts are the
    // least: one bounded tier and the endless one.
    bool isSound = parts.Size() >= 3 && parts.Size() % 2 == 1;
    for (size_t i = 0; isSound && i < parts.Size(); i += 2) {
        const bool isLast = i + 1 == parts.Size();
        const Tier tier{parts.Number(i, -1), isLast ? 0 : parts.Number(i + 1, 0)};
        // A ratio that cannot be read falls back to -1 and is refused. Targets must rise strictly
        // from above 0, since Of() stops at the first tier that adds nothing.
        isSound = tier.ratio >= 0 && (isLast || tier.target > before);
        before = tier.target;
        rebate.tiers.push_back(tier);
    }
    if (isSound) return rebate;
    Log::Error(
        "[BiweeklyActivityUI] 儲值返利 activity_coefficient 格式錯誤，需為 "
        "倍率,門檻,...,最後倍率：activityCoefficient={}",
        coefficient);
    // A fresh value, so tiers read before the mistake are dropped too: the rebate is then 0 and no
    // phases appear.
    return {};
}

// Each tier pays for its own slice only. With "10,1000,15,3000,20", a top-up of 4000 gives 1000 +
// 3000 + 2000 = 6000; one of 2000 gives 1000 + 1500 = 2500 and stops before the last tier.
int64_t ChargeRebate::Of(int64_t topUp) const {
    int64_t sum = 0, before = 0;
    for (const auto& [ratio, target] : tiers) {
        const int64_t until = target > 0 ? std::min<int64_t>(topUp, target) : topUp;
        if (until <= before) break;
        // Multiplied before the division, in 64 bits; a fraction is dropped per tier, not from the
        // sum.
        sum += (until - before) * ratio / 10;
        before = until;
    }
    return sum;
}

std::vector<int> ChargeRebate::Targets() const {
    std::vector<int> targets;
    for (const auto& tier : tiers)
        if (tier.target > 0) targets.push_back(tier.target);
    return targets;
}

// ---- the page

void BiweeklyActivityUI::InitOnceEvents() {
    subscriptions.Listen<&BiweeklyActivityUI::Refresh>(NotifyKey::RefreshBiweeklyActivity);
    Extensions::On(*gotoBtn, [] {
        if (auto* router = SystemUiManager::Instance()) router->SetUiEvent("CoinMinePanel");
    });
}

void BiweeklyActivityUI::Refresh() {
    // The notification can arrive while the page is closed, when there is no activity to read.
    if (!IsOpen()) return;
    const bool isRebate = Activity().activityId == Config::GameValues::onlineBonus;
    countGroup->SetActive(isRebate);
    rewardTitle->SetText(Text(isRebate ? "activity_10050" : "activity_10052"));
    isRebate ? ShowRebate() : ShowLevelGoal();
}

void BiweeklyActivityUI::ShowRebate() {
    constexpr int ChargeRebateProgressMaxCash = 15000;  // where the bar ends
    const auto rebate = ChargeRebate::Parse(Activity().Row().activity_coefficient);
    const int topUp = std::max(0, Player().chargeRebateCash);
    amountCredited->SetText(ToText(topUp));
    countTitleText->SetText(Text("activity_10051"));
    countText->SetText(ToText(rebate.Of(topUp)));

    const auto targets = rebate.Targets();
    std::vector<float> places;
    phases.Fill(targets, [&](ChallengeAccItem& phase, int target) {
        // Spaces the phases evenly, whatever their amounts, and leaves a last stretch free: two
        // targets stand at 1/3 and 2/3. The list grows as the rows are filled, so the bar can be
        // worked out only afterwards.
        places.push_back(float(places.size() + 1) / float(targets.size() + 1));
        RectTransformExtension::PlaceAcross(phase.Object().Rect(), places.back());
        const int state = topUp >= target ? QuestItem::Claimed : QuestItem::Open;  // the server pays by itself
        // The amount shown is the whole rebate up to this target, not the share of its tier.
        Track(phase.InitAsync("", target, state, PlayerData::mobiId, int(rebate.Of(target))), "Biweekly 獎勵圖示");
    });
    float progress = 0;
    // Up to the last target the bar follows the phases' places; from there it runs from the last
    // place to 1 at the maximum. Without targets it stays at 0.
    if (!targets.empty())
        progress = topUp < targets.back() ? MathUtility::CalculateSegmentedProgress(topUp, targets, places, false)
                                          : MathUtility::CalculateRangeProgress(
                                                topUp, targets.back(), ChargeRebateProgressMaxCash, places.back(), 1);
    activityProgressScrollbar->SetSize(progress);
}

void BiweeklyActivityUI::ShowLevelGoal() {
    const auto& id = Activity().activityId;
    const SplitReader goal(Activity().Row().activity_coefficient, ',');
    const int target = goal.Number(0);
    // Also keeps the division below from meeting a target of 0.
    if (target < 1 || goal.Size() < 2)
        return Log::Error("[BiweeklyActivityUI] activity_coefficient 格式錯誤：activityId={}, coefficient={}", id,
                          Activity().Row().activity_coefficient);
    const int level = Player().beastMasterData->PlayerLv;
    amountCredited->SetText(fmt::format("Lv. {}", level));
    // Level 12 of 30 fills 0.4 of the bar; a level above the target counts as the target.
    activityProgressScrollbar->SetSize(float(std::clamp(level, 0, target)) / float(target));

    const int state =
        id == Config::GameValues::eightDaysBonus ? Player().event015RewardState : Player().event016RewardState;
    // A single phase, at the very end of the bar, because the target is where the bar is full.
    phases.Fill(std::vector{target}, [&](ChallengeAccItem& phase, int) {
        RectTransformExtension::PlaceAcross(phase.Object().Rect(), 1);
        // Copies the id, since the claim runs later, when the page's activity may be gone.
        phase.claim = [id] { ActivityData::SActivityReward(id, 0); };
        // Second part: the reward; third: how many, 1 when it is left out.
        Track(phase.InitAsync("", target, state, goal.Text(1), goal.Number(2, 1)), "Biweekly 獎勵圖示");
        phase.accText->SetText(fmt::format("Lv. {}", target));
    });
}

}  // namespace client
