/*
 * Shows a boss activity inside the common page frame. ShowActivity takes the episode id from the
 * coefficient first, because the tries left, the dates and the drops are all looked up by it, and
 * the buttons pass it on when tapped. The drop icons are tracked, so the curtain waits for them.
 */
#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "data/tables/rows/activity_data.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "engine/ui/template_rows.h"
#include "game/fight/fight_data.h"
#include "game/stages/episode.h"
#include "meta/inventory/item_list.h"
#include "router/system_ui_manager.h"
#include "story/events/screens/activity_page.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

/// A boss who comes to the plaza for some days: when, what he may leave behind, what he can do, and the way to him.
class BossActivityUI : public ActivityPage {
    DESCRIBE(BossActivityUI, ActivityPage, FIELDS(dates, leftTimeText, gotoBtn, rankBtn, detailBtn, ROW(itemIcon)))

 private:
    void InitOnceEvents() override;
    void ShowActivity() override;
    void ShowBossDates();
    Task<> ShowDrops();

    Ref<SceneObject> dates;
    Ref<Label> leftTimeText;  // how often he may still be fought
    Ref<ButtonPlus> gotoBtn, rankBtn, detailBtn;
    Ref<ItemIcon> itemIcon;
    TemplateRows<ItemIcon> drops{itemIcon};
    // Set anew at each show. The button handlers are bound once and read it through the page at
    // the tap, so they follow the current boss.
    std::string episodeId;
};
REGISTER(BossActivityUI)

void BossActivityUI::InitOnceEvents() {
    Extensions::On(*gotoBtn, [this] {
        if (auto* router = SystemUiManager::Instance()) router->OpenWorldBossActivity(episodeId);
    });
    Extensions::On(*rankBtn,
                   [] { UI().ShowNextWithUITransition(UIType::RankingUI, FightType::UnlimitedBoss).Forget(); });
    Extensions::On(*detailBtn, [this] { UI().ShowNextWithUITransition(UIType::BossDetailUI, episodeId).Forget(); });
}

void BossActivityUI::ShowActivity() {
    const SplitReader coefficient(Activity().Row().activity_coefficient, ',');
    episodeId = coefficient.Text(0);
    // The ranking is that of the raid which was looked at last.
    Player().curClickRaid = Activity().activityId;
    // Stored together with the raid's id, so that the two always belong to the same activity.
    Player().curClickRaidReward = coefficient.Text(1);

    const auto* episode = Player().episodes.Find(episodeId);
    // An unknown episode, or an activity that is not active now, shows 0 tries whatever the
    // episode still holds.
    const int triesLeft = episode && Activity().IsActivityActive() ? (*episode)->timesLeft : 0;
    leftTimeText->SetText(Text("stage_maze11", triesLeft));
    ShowBossDates();
    Track(ShowDrops(), "Boss 掉落獎勵圖示");
}

/// Nothing while nobody knows when he comes.
void BossActivityUI::ShowBossDates() {
    // The boss has times of his own, apart from those of the listed activity. The player's data
    // comes first, and the table row serves where it has none.
    const auto boss = Player().activityData->GetActivityCtlBase(episodeId);
    const auto* row = Find<activity_data>(episodeId);
    // Hidden only if the row is all there is and its start time is not valid. With neither source
    // the group stays, with the dates that the page head has already written.
    dates->SetActive(boss || !row || IsValid(row->start_time));
    // Runs after the head is filled, so these dates replace the activity's own.
    if (boss)
        ShowDates(TimeHelper::GetActivityDateTimeByTimestamp(boss->timeStampActivityStart),
                  TimeHelper::GetActivityDateTimeByTimestamp(boss->timeStampActivityEnd));
    else if (row)
        ShowDates(row->start_time, row->end_time);
}

Task<> BossActivityUI::ShowDrops() {
    std::vector<Item> found;
    // Gathers the items of each repeat reward group of the episode's first stage, in order and
    // without merging duplicates. An unknown episode leaves the list empty, and filling with it
    // shows no icons.
    if (const auto* episode = Find<episode_data>(episodeId))
        for (const auto& group : StageData(episode->stage_id_1).RepeatRewards())
            std::ranges::move(DroppedItem(group).items, std::back_inserter(found));
    std::vector<Task<>> pictures;
    drops.Fill(found, [&](ItemIcon& icon, const Item& item) {
        // An amount of 0 is passed because these are possible drops, not a fixed quantity.
        pictures.push_back(icon.SetItemAsync(item.data.Id(), 0, {.showInfoUI = true}));
    });
    // The rows are filled before this returns; what the caller tracks is just the loading of the
    // pictures, joined into one task.
    return All(std::move(pictures));
}

}  // namespace client
