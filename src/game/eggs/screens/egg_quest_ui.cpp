/*
 * Lists the egg search quests and claims the finished ones together. OnShow asks the server for
 * the quests but draws at once from what is already known; the RefreshQuestList event then draws
 * again. The button and its notice show only while something can be claimed.
 */
#include "game/eggs/screens/egg_quest_ui.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/virtual_list.h"
#include "net/mud_server_mgr.h"
#include "story/quests/widgets/scroll_quest_item.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(EggQuestUI)

void EggQuestUI::InitOnceEvents() {
    subscriptions.Listen<&EggQuestUI::RefreshUi>(NotifyKey::RefreshQuestList);
    Extensions::On(*collectAllBtn, [this] { OnOneTouchReward(); });
}

void EggQuestUI::OnShow(const Arg&) {
    CommonServices::ServerManager().SClick.SendData("ui_quest", "");
    RefreshUi();
}

void EggQuestUI::RefreshUi() {
    scroll->Show<ScrollQuestItem>(
        Player().questData->GetUiGroupList(int(QuestType::U_EGG_SEARCH)),
        [](ScrollQuestItem& row, const std::shared_ptr<QuestItem>& quest) { row.SetData(*quest); });
    const bool canCollect = !Collectable().empty();
    collectAllBtn->Object().SetActive(canCollect);
    toggleNoticeItem->SetActive(canCollect);
}

std::vector<std::string> EggQuestUI::Collectable() {
    return Player().questData->GetQuestCompleteStringList({int(QuestType::U_EGG_SEARCH)});
}

void EggQuestUI::OnOneTouchReward() {
    // The list is made anew at the press, as quests may have changed since the last refresh; an
    // empty one sends nothing.
    if (const auto quests = Collectable(); !quests.empty()) QuestData::SQuestReward(quests);
}

}  // namespace client
