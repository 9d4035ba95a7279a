/*
 * Shows an activity about releasing pets and dismantling treasures, with a tab that explains it
 * and a tab of quests. ShowActivity fetches the definition with its two quest groups, and
 * RefreshMissions fills the rows with what Missions gathers and sorts. The same refresh runs when
 * the quest list changes while the page is open, so a claimed quest moves to its new place.
 */
#include "core/control_bindings.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/template_rows.h"
#include "notices/notice_item.h"
#include "story/events/event_definitions.h"
#include "story/events/screens/activity_page.h"
#include "story/events/screens/event_quests.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// For some days the player gets more for creatures that he lets go and treasures that he takes apart. Leads to the
/// bag, where he does so, and lists the quests that count it.
class RemoveActivityUI : public ActivityPage {
    DESCRIBE(RemoveActivityUI, ActivityPage,
             FIELDS(infoToggle, missionToggle, missionToggleNoticeItem, infoPanel, infoPanelBackground, missionPanel,
                    activityGotoButton, ROW(questItemTemplate)))

 private:
    void InitOnceEvents() override;
    void ShowActivity() override;
    void RefreshMissions();
    QuestData::QuestList Missions() const;

    Ref<Toggle> infoToggle, missionToggle;
    Ref<NoticeItem> missionToggleNoticeItem;
    Ref<SceneObject> infoPanel, infoPanelBackground, missionPanel;
    Ref<ButtonPlus> activityGotoButton;
    Ref<ScrollQuestItem> questItemTemplate;
    TemplateRows<ScrollQuestItem> missions{questItemTemplate};

    // Empty if the activity has no definition. Missions then returns an empty list, and no row is
    // filled.
    std::optional<RemoveActivityDefinition> definition;
    PageTabs tabs{this};
    Subscriptions subscriptions{this};
};
REGISTER(RemoveActivityUI)

void RemoveActivityUI::InitOnceEvents() {
    // Tab 0, which ShowActivity opens, because it is added first. The background is listed with
    // its panel so that both come and go together.
    tabs.Add(infoToggle, {infoPanel, infoPanelBackground});
    tabs.Add(missionToggle, {missionPanel});
    Extensions::On(*activityGotoButton, [] { UI().ShowNextWithUITransition(UIType::BackpackUI).Forget(); });
    subscriptions.Listen<&RemoveActivityUI::RefreshMissions>(NotifyKey::RefreshQuestList);
}

void RemoveActivityUI::ShowActivity() {
    // Must be set before RefreshMissions, which reaches it through Missions.
    definition = RemoveActivityDefinition::Of(Activity());
    missionToggleNoticeItem->RegisterNotice({{NoticeId::NoticeRemoveActivity, Activity().activityId}});
    tabs.ShowNow(0);
    RefreshMissions();
}

void RemoveActivityUI::RefreshMissions() {
    // The notification also arrives while the page is closed, and ShowActivity fills the rows at
    // the next opening anyway.
    if (!IsOpen()) return;
    missions.Fill(Missions(), [this](ScrollQuestItem& row, const std::shared_ptr<QuestItem>& quest) {
        Track(row.SetDataAsync(*quest), "虎可的請求任務獎勵:" + quest->questId);
    });
}

/// Those first whose reward waits, and those last that are over.
QuestData::QuestList RemoveActivityUI::Missions() const {
    QuestData::QuestList all;
    if (!definition) return all;
    // Pets come before treasures, and the stable sort below keeps it so among quests of equal
    // state.
    for (const int group : {definition->PetTransferQuestGroupId, definition->TreasureResolveQuestGroupId}) {
        const auto chains = QuestChains(group, true);
        // A group without chains is logged, but doesn't keep the other group from being listed.
        if (chains.empty())
            Log::Error("[RemoveActivityUI] 尚未收到任務群組資料：activityId={}, questGroupId={}", Activity().activityId,
                       group);
        // Every quest of a chain gets a row, not just the one that the player is at.
        for (const auto& chain : chains) std::ranges::copy(chain, std::back_inserter(all));
    }
    // The rank is the place in order: complete 0, open 1, claimed 2, and 3 for a state that isn't
    // named, which therefore comes last. A open, B claimed, C complete, D open becomes C, A, D, B.
    std::ranges::stable_sort(all, {}, [](const auto& quest) {
        constexpr int order[] = {QuestItem::Complete, QuestItem::Open, QuestItem::Claimed};
        return std::ranges::find(order, quest->state) - order;
    });
    return all;
}

}  // namespace client
