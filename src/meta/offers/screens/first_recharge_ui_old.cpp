/*
 * Shows a group of quests as days and lets the player look at each day's rewards and claim them.
 * OnShow reads the quests' table rows into days, and a position in that list ties together a row,
 * a toggle and the marks on it. RefreshDays sets the marks from the player's quests and then hands
 * over to Choose, which fills the rewards and the button for a single day. The button acts on
 * chosenDay, the day Choose was last given.
 */
#include "core/control_bindings.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/template_rows.h"
#include "meta/offers/screens/first_recharge_item.h"
#include "router/system_ui_manager.h"
#include "story/quests/quest_data.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// The first top-up as it looked earlier: day by day. It belongs to no screen type; a template that bears it shows it.
class FirstRechargeUIOld : public UIBase {
    DESCRIBE(FirstRechargeUIOld, UIBase,
             FIELDS(bg, bgList, questToggleList, questLockList, questRedDotList, questClearList,
                    ROW(firstRechargeItemPrefab), Mobi, btn, btnText),
             OPERATIONS(RewardBtnClick))

 public:
    void RewardBtnClick();

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void RefreshDays();
    void Choose(size_t day);
    /// Null for a day that the server has not sent.
    std::shared_ptr<QuestItem> QuestOf(size_t day) const;
    size_t DayToLookAt() const;

    Ref<Image> bg;
    std::vector<std::shared_ptr<const Sprite>> bgList;
    std::vector<Ref<Toggle>> questToggleList;
    // RefreshDays reads these with at() by the toggle's index, so each list needs at least as many
    // entries as questToggleList; a shorter one throws std::out_of_range.
    std::vector<Ref<SceneObject>> questLockList, questRedDotList, questClearList;  // on those toggles
    Ref<FirstRechargeItem> firstRechargeItemPrefab;
    Ref<Label> Mobi;  // how far the first day's quest is
    Ref<ButtonPlus> btn;
    Ref<Label> btnText;

    // Empty until OnShow; a quest message that comes earlier finds no quest for any day and shows
    // them all locked.
    std::vector<const quest_data*> days;
    size_t chosenDay = 0;
    TemplateRows<FirstRechargeItem> rewards{firstRechargeItemPrefab};
    Subscriptions subscriptions{this};
};
REGISTER(FirstRechargeUIOld)

void FirstRechargeUIOld::InitOnceEvents() {
    subscriptions.Listen<&FirstRechargeUIOld::RefreshDays>(NotifyKey::RefreshQuestList);
    for (size_t i = 0; i < questToggleList.size(); ++i)
        Extensions::On(*questToggleList[i], [this, i](bool isOn) {
            // A toggle that goes off is ignored; the one that goes on makes the choice.
            if (isOn) Choose(i);
        });
}

void FirstRechargeUIOld::OnShow(const Arg&) {
    days = Rows<quest_data>([](const quest_data& row) { return row.ui_group == int(QuestType::U_FIRST_TOPUP_ANY); });
    if (!bgList.empty()) bg->SetSprite(bgList.front());
    RefreshDays();
}

std::shared_ptr<QuestItem> FirstRechargeUIOld::QuestOf(size_t day) const {
    // There may be more toggles than rows, so the index is checked before the row is read.
    return day < days.size() ? Player().questData->GetQuestData(days[day]->quest_id) : nullptr;
}

// Ends by choosing a day anew, so a quest message can move the player off the day he had picked.
void FirstRechargeUIOld::RefreshDays() {
    for (size_t i = 0; i < questToggleList.size(); ++i) {
        const auto quest = QuestOf(i);
        questLockList.at(i)->SetActive(!quest);
        questRedDotList.at(i)->SetActive(quest && quest->state == QuestItem::Complete);
        questClearList.at(i)->SetActive(quest && quest->state == QuestItem::Claimed);
    }
    const auto first = QuestOf(0);
    Mobi->Object().SetActive(first && first->curValue);
    // With a current value of 3 and 10 required it reads 3/10; without a current value the label
    // is hidden.
    if (first && first->curValue) Mobi->SetText(fmt::format("{}/{}", *first->curValue, first->RequireValue()));
    Choose(DayToLookAt());
}

/// The first one with something to claim, else the last one that has begun.
size_t FirstRechargeUIOld::DayToLookAt() const {
    // Claimed, complete, open gives 1; claimed, open, none gives 1 as well; with no quest at all
    // it stays 0.
    size_t last = 0;
    for (size_t i = 0; i < questToggleList.size(); ++i) {
        const auto quest = QuestOf(i);
        if (quest && quest->state == QuestItem::Complete) return i;
        if (quest) last = i;
    }
    return last;
}

void FirstRechargeUIOld::Choose(size_t day) {
    chosenDay = day;
    Extensions::SetOnly(questToggleList, day);
    // The rewards come from the table row and not from the quest, so a locked day shows them too.
    // A day past the end gives an empty list.
    const auto things = day < days.size() ? GetRewardItemData(days[day]->quest_reward).AllItemList()
                                          : std::vector<std::shared_ptr<ItemBase>>();
    rewards.Fill(things, [](FirstRechargeItem& slot, const std::shared_ptr<ItemBase>& thing) {
        slot.SetDataAsync(thing->gid, thing->amount).Forget();
    });
    const auto quest = QuestOf(day);
    btn->Object().SetActive(bool(quest));
    if (!quest) return;
    constexpr const char* words[] = {"400115", "410018", "410017"};  // go, claim, claimed
    // The state itself is the index, so the words must keep the order of the states from Open to
    // Claimed. Any other state leaves the text as it was.
    if (quest->state >= QuestItem::Open && quest->state <= QuestItem::Claimed)
        btnText->SetText(Text(words[quest->state]));
    btn->SetInteractable(quest->state != QuestItem::Claimed);
}

void FirstRechargeUIOld::RewardBtnClick() {
    const auto quest = QuestOf(chosenDay);
    if (!quest) return;
    // A complete quest is claimed, an open one leads to the panel below, and a claimed one does
    // neither.
    if (quest->state == QuestItem::Complete) {
        ButtonExtension::Clear(btn, 1000).Forget();
        QuestData::SQuestReward({quest->questId});
    } else if (auto* router = SystemUiManager::Instance(); router && quest->state == QuestItem::Open) {
        router->SetUiEvent("CoinMinePanel");
    }
}

}  // namespace client
