/*
 * Fills one row of a quest list and wires its two buttons. SetDataAsync sets the title, buttons,
 * progress, lock and reward; SetLock and SetGotoBtnEnabled then override parts of that, so they
 * have to be called after it.
 */
#include "story/quests/widgets/scroll_quest_item.h"

#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "router/go_to.h"
#include "story/quests/quest_data.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(ScrollQuestItem)

Task<> ScrollQuestItem::SetDataAsync(const QuestItem& quest, QuestClaim claim) {
    questTitle->SetText(quest.Name());
    ShowButtons(quest, std::move(claim));
    ShowProgress(quest.curValue.value_or(0), quest.RequireValue());
    if (lockGO) lockGO->SetActive(false);
    const auto rewards = quest.Reward().AllItemList();
    itemIcon->Object().SetActive(!rewards.empty());
    if (rewards.empty()) return {};
    return itemIcon->SetItemAsync(rewards.front()->gid, rewards.front()->amount, {.showInfoUI = true});
}

void ScrollQuestItem::SetLock(int requireCount) {
    ShowProgress(0, requireCount);
    gotoBtn->Object().SetActive(false);
    if (lockGO) lockGO->SetActive(true);
}

void ScrollQuestItem::SetGotoBtnEnabled(bool isEnabled) {
    gotoBtn->SetInteractable(isEnabled);
}

void ScrollQuestItem::ShowProgress(int now, int required) {
    questNow->SetText(ToText(now));
    questMax->SetText(ToText(required));
    // 3 of 4 gives 0.75, and 5 of 4 is held at 1; with 0 of 0 the test fails too, so the bar is
    // full and nothing is divided by zero.
    scrollbar->SetSize(now < required ? float(now) / float(required) : 1);
}

// ---- what its buttons do

void ScrollQuestItem::ShowButtons(const QuestItem& quest, QuestClaim claim) {
    const bool leadsSomewhere = quest.state == QuestItem::Open && IsValid(quest.QuestAction());
    gotoBtn->Object().SetActive(leadsSomewhere);
    gotoBtn->SetInteractable(leadsSomewhere);
    clearBtn->Object().SetActive(quest.state == QuestItem::Complete);
    clearGroup->SetActive(quest.state == QuestItem::Claimed);

    Extensions::On(*gotoBtn, [to = quest.QuestAction()] { AskToGo(to); });
    // The tap comes after this call has returned, so the handler keeps the id and the claim by
    // value; the quest is only borrowed.
    Extensions::On(*clearBtn, [this, id = quest.questId, claim = std::move(claim)] {
        ButtonExtension::Clear(clearBtn, 1000).Forget();
        // Groups are looked up at the tap, so the list is as new as the tap and not as the row.
        const auto ids =
            claim.groups.empty() ? std::vector{id} : Player().questData->GetQuestCompleteStringList(claim.groups);
        if (ids.empty()) return;
        if (claim.before) claim.before();
        QuestData::SQuestReward(ids);
    });
}

}  // namespace client
