/*
 * Shows the moon festival's page among the events, with one tab for the state of the quiz and one
 * for its quests. Opening the page reads the definition from the activity, then draws the counts
 * and starts loading the quests. Later notices run the same two refresh methods again. The quiz
 * itself is played in MoonFesUI, which also decides the main button's text and whether it can be
 * pressed.
 */
#include "core/control_bindings.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "engine/ui/template_rows.h"
#include "notices/notice_item.h"
#include "story/events/event_definitions.h"
#include "story/events/event_models.h"
#include "story/events/screens/activity_page.h"
#include "story/events/screens/event_quests.h"
#include "story/events/screens/moon_fes_ui.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// The moon festival: how far the player is with its quiz, the way there, and rewards for taking part and for being
/// right.
class MoonFesActivityUI : public ActivityPage {
    DESCRIBE(MoonFesActivityUI, ActivityPage,
             FIELDS(infoToggle, activityToggle, activityToggleNoticeItem, infoPanel, countGroup, buttonGroup,
                    countStatusText, mainButton, mainButtonText, totalCorrectText, totalQuestionCountText, questPanel,
                    ROW(questItemTemplate)))

 private:
    void InitOnceEvents() override;
    void ShowActivity() override;
    void Refresh();
    Task<> RefreshQuests();

    Ref<Toggle> infoToggle, activityToggle;
    Ref<NoticeItem> activityToggleNoticeItem;

    Ref<SceneObject> infoPanel, countGroup, buttonGroup;
    Ref<Label> countStatusText, mainButtonText;
    Ref<ButtonPlus> mainButton;
    Ref<Label> totalCorrectText, totalQuestionCountText;

    Ref<SceneObject> questPanel;
    Ref<ScrollQuestItem> questItemTemplate;
    // Initialised from questItemTemplate, so it must stay declared after it: members are
    // initialised in the order of their declaration.
    TemplateRows<ScrollQuestItem> questItems{questItemTemplate};

    std::optional<MoonFesActivityDefinition> definition;
    PageTabs tabs{this};
    Subscriptions subscriptions{this};
};
REGISTER(MoonFesActivityUI)

void MoonFesActivityUI::InitOnceEvents() {
    tabs.Add(infoToggle, {infoPanel, countGroup, buttonGroup});
    tabs.Add(activityToggle, {questPanel});
    subscriptions.Listen<&MoonFesActivityUI::Refresh>(NotifyKey::RefreshMoonFesUI);
    subscriptions.Listen<&MoonFesActivityUI::RefreshQuests>(NotifyKey::RefreshQuestList);
    Extensions::On(*mainButton, &MoonFesUI::Open);
}

void MoonFesActivityUI::ShowActivity() {
    activityToggleNoticeItem->RegisterNotice({{NoticeId::NoticeMoonFes, Activity().activityId}});
    // Must come before the two refreshes below, as both return at once while definition is empty.
    definition = MoonFesActivityDefinition::Of(Activity());
    tabs.ShowNow(0);
    Refresh();
    Track(RefreshQuests(), "中秋猜謎任務");
}

void MoonFesActivityUI::Refresh() {
    // A notice can come before the page was first shown or after it was closed; then there is
    // nothing to draw.
    if (!IsOpen() || !definition) return;
    const auto& quiz = *Player().moonFesData;
    countStatusText->SetText(
        quiz.IsTodayAnswered() ? Text("activity_10104")
                               : Text("activity_10103", quiz.DisplayedQuestionCount(), definition->DailyQuestionCount));
    totalCorrectText->SetText(ToText(quiz.TotalCorrectCount));
    totalQuestionCountText->SetText(ToText(definition->TotalQuestionCount));
    MoonFesUI::ShowWayIn(*mainButton, *mainButtonText);
    // Compares the finished texts, so ShowWayIn has to run first. With the day answered and
    // nothing to claim, both read activity_10104 and the label is hidden; with a reward waiting,
    // the button reads activity_10107 and the label stays.
    countStatusText->Object().SetActive(countStatusText->Text() != mainButtonText->Text());  // said once is enough
}

/// Those of both groups in one list.
Task<> MoonFesActivityUI::RefreshQuests() {
    if (!IsOpen() || !definition) return {};
    const std::vector groups{definition->ParticipationQuestGroupId, definition->CorrectAnswerQuestGroupId};
    QuestData::QuestList quests;
    for (const int group : groups)
        for (const auto& quest : QuestsToCome(group)) {
            // The player's own record of the quest is preferred; the listed one is used when he
            // has none.
            const auto live = Player().questData->GetQuestData(quest->questId);
            quests.push_back(live ? live : quest);
        }
    // Stable, so quests that IsBefore ranks alike keep the order of their groups, participation
    // first.
    std::ranges::stable_sort(quests, QuestData::IsBefore);
    std::vector<Task<>> pictures;
    questItems.Fill(quests, [&](ScrollQuestItem& row, const std::shared_ptr<QuestItem>& quest) {
        pictures.push_back(ShowEventQuest(row, *quest, {.groups = groups}));
    });
    return All(std::move(pictures));
}

}  // namespace client
