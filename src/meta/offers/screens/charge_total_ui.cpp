/*
 * Draws the stages of a running total with their rewards and a bar that shows how far the total
 * has come. Refresh does all of it, when the page opens and when the quests change: it sorts the
 * stages, takes the total from them, drops those without a reward and fills the rows. The order
 * matters, as the total is read from the sorted stages and may come from one that is dropped
 * afterwards.
 */
#include "core/control_bindings.h"
#include "core/game_values.h"
#include "core/number_tools.h"
#include "core/subscriptions.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/template_rows.h"
#include "router/system_ui_manager.h"
#include "story/events/screens/activity_page.h"
#include "story/quests/quest_data.h"
#include "story/quests/widgets/challenge_acc_item.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// Rewards for all that was topped up, or spent, while an activity lasts.
class ChargeTotalUI : public ActivityPage {
    DESCRIBE(ChargeTotalUI, ActivityPage,
             FIELDS(ROW(questItemGO), activityProgressScrollbar, currentTopupText, gotoBtn))

 private:
    void InitOnceEvents() override;
    void ShowActivity() override { Refresh(); }
    void Refresh();

    Ref<ChallengeAccItem> questItemGO;
    Ref<ScrollBar> activityProgressScrollbar;  // below the rewards, as long as they are
    Ref<Label> currentTopupText;
    Ref<ButtonPlus> gotoBtn;
    TemplateRows<ChallengeAccItem> stageRows{questItemGO};
    Subscriptions subscriptions{this};
};
REGISTER(ChargeTotalUI)

namespace {

/// What the server has counted: it goes on only with the first stage that is not reached.
int TotalOf(const QuestData::QuestList& stages) {
    // Expects the stages in ascending order. With 100 and 300 done and a third stage open at 350,
    // the open one decides and 350 is returned. If no open stage has a value, the highest value of
    // the others counts; without values it is 0.
    int highest = 0;
    for (const auto& stage : stages) {
        if (!stage->curValue) continue;
        if (stage->state == QuestItem::Open) return *stage->curValue;
        highest = std::max(highest, *stage->curValue);
    }
    return highest;
}

/// For whom a piece of clothing is; 0 for everyone.
int GenderOf(const ItemBase& item) {
    // Things that are not clothing skip the lookup. A missing row, an attribute that is no number,
    // or a number that is neither gender all end as 0.
    const auto* row = AvatarTool::IsSuitType(item.category) ? Find<item_data>(item.gid) : nullptr;
    const int gender = row ? ToNumber<int>(row->IT_ATTR05).value_or(0) : 0;
    return gender == int(GenderType::Female) || gender == int(GenderType::Male) ? gender : 0;
}

/// The first thing that a stage brings; of an outfit for girls and the same for boys, the player's.
const ItemBase& ShownReward(const std::vector<std::shared_ptr<ItemBase>>& rewards) {
    // The list must not be empty. With one reward both names refer to it, so the genders can't
    // differ and it is no pair.
    const auto &first = *rewards.front(), &second = *rewards[rewards.size() > 1 ? 1 : 0];
    const bool isPair = first.amount == second.amount && first.category == second.category && GenderOf(first) != 0 &&
                        GenderOf(second) != 0 && GenderOf(first) != GenderOf(second);
    // The first stays the choice unless the second of a true pair fits the player, so a gender
    // that matches neither gets the first.
    return isPair && GenderOf(second) == Player().character->gender ? second : first;
}

}  // namespace

void ChargeTotalUI::InitOnceEvents() {
    subscriptions.Listen<&ChargeTotalUI::Refresh>(NotifyKey::RefreshQuestList);
    Extensions::On(*gotoBtn, [] {
        if (auto* router = SystemUiManager::Instance()) router->SetUiEvent("CoinMinePanel");
    });
}

void ChargeTotalUI::Refresh() {
    if (!IsOpen()) return;
    // A coefficient that is no number gives group 0. An empty group is logged but not left early,
    // so rows from before are cleared and the total shows 0.
    const int group = ToNumber<int>(Activity().Row().activity_coefficient).value_or(0);
    auto stages = Player().questData->GetQuestItems(group);
    if (stages.empty())
        Log::Warning("[ChargeTotalUI] 尚未收到 CQuest 階段資料，不建立累積儲值獎勵節點：activityId={}, questGroupId={}",
                     Activity().activityId, group);
    // Stable, so stages with equal requirements keep the order in which they came.
    std::ranges::stable_sort(stages, {}, &QuestItem::RequireValue);
    const int total = TotalOf(stages);
    std::erase_if(stages, [](const auto& stage) {
        const bool isEmpty = stage->Reward().IsEmpty();
        if (isEmpty) Log::Error("[ChargeTotalUI] 累積儲值任務缺少獎勵資料：questId={}", stage->questId);
        return isEmpty;
    });

    std::vector<int> milestones;
    std::vector<Task<>> pictures;
    stageRows.Fill(stages, [&](ChallengeAccItem& row, const std::shared_ptr<QuestItem>& stage) {
        // Kept in a local, because the reference from ShownReward points into these items and is
        // used until the row has its data.
        const auto rewards = stage->Reward().AllItemList();
        const auto& reward = ShownReward(rewards);
        row.Object().SetName(stage->questId);
        milestones.push_back(stage->RequireValue());
        pictures.push_back(
            row.InitAsync(stage->questId, stage->RequireValue(), stage->state, reward.gid, reward.amount));
    });
    Track(All(std::move(pictures)), "累積儲值階段獎勵圖示");
    currentTopupText->SetText(fmt::format("NTD {}", total));
    // The milestones hold the displayed stages alone, in row order, so the bar matches what stands
    // above it.
    activityProgressScrollbar->SetSize(MathUtility::CalculateSegmentedProgress(total, milestones));
}

}  // namespace client
