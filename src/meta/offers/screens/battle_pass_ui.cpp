/*
 * Shows one pass from the player's pass model: ShowActivity picks the pass, loads its levels and
 * opens the level tab, and OnTab draws either the levels or the quests. Pass and Progress look up
 * the kind stored by the page, so they don't depend on which pass the model holds as current
 * later. The list of levels and its rows share one order, on which the lock line relies.
 * Notifications redraw levels or quests while the page is open.
 */
#include "meta/offers/screens/battle_pass_ui.h"

#include "app/config.h"
#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/slider.h"
#include "meta/offers/screens/pass_phase_reward_ui.h"
#include "meta/offers/widgets/battle_pass_item.h"
#include "notices/notice_item.h"
#include "story/quests/quest_data.h"
#include "story/quests/widgets/scroll_quest_item.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(BattlePassUI)

void BattlePassUI::InitOnceEvents() {
    // The order of these calls must match the enum Tab, because OnTab and RefreshQuests compare
    // page numbers with it. Both quest tabs open the same group, whose rows are filled anew for
    // each.
    tabs.Add(PassToggle, {PassGroup});
    tabs.Add(DailyQuestToggle, {QuestGroup});
    tabs.Add(SeasonQuestToggle, {QuestGroup});
    subscriptions.Listen<&BattlePassUI::OnTab>(tabs.opened);
    subscriptions.Listen<&BattlePassUI::RefreshLevels>(NotifyKey::RefreshBattlePass);
    subscriptions.Listen<&BattlePassUI::RefreshQuests>(NotifyKey::RefreshQuestList);

    Extensions::On(*specialTrackBtn,
                   [this] { UI().Show(UIType::PassPhaseRewardUI, BuildPassPhaseRewardArgs(levels)).Forget(); });
    Extensions::On(*buyEXPBtn, [this] { UI().Show(UIType::BattlePassBuyEXPUI, Pass().battlePassGroupId).Forget(); });
    Extensions::On(*specialGiftBtn, [this] {
        UI().Show(UIType::LinkInfoPage, std::make_shared<ItemBase>(Pass().purchaseGiftItemId)).Forget();
    });
}

void BattlePassUI::ShowActivity() {
    auto& model = *Player().battlePassData;
    // The model has to know the activity before it is asked for the current kind, and the kind
    // must be stored before the first call of Pass.
    model.SetActivity(Player().activityData->GetActivityById(Activity().activityId));
    kind = model.CurrentKind();
    levels = BattlePassData::GetBattlePassList(Pass().battlePassGroupId);
    ShowNotices();

    const ItemData gift(Pass().purchaseGiftItemId), points(Pass().phaseGiftItemId);
    specialGiftText->SetText(GiftText());
    specialGiftBtn->Object().SetActive(bool(gift));
    passEXPImage->Object().SetActive(bool(points));
    Track(Image::ShowAll(
              {{specialGiftImage, ItemIcon::LoadIconPath(gift)}, {passEXPImage, ItemIcon::LoadIconPath(points)}}),
          "BattlePass icons");
    // A pass with a single type of quests has nothing for the second quest tab, which reads entry
    // 1 of that list.
    SeasonQuestToggle->Object().SetActive(Pass().questTypes.size() > 1);
    tabs.ShowNow(Levels);
}

const BattlePassData::PassState& BattlePassUI::Progress() const {
    return Player().battlePassData->StateOf(kind);
}

const BattlePassData::Configuration& BattlePassUI::Pass() const {
    return Player().battlePassData->ConfigurationOf(kind);
}

void BattlePassUI::ShowNotices() {
    using enum NoticeId;
    const auto& id = Activity().activityId;
    // The page can be shown again for another activity, so the dots let go of the earlier ids
    // before they take the new ones.
    for (const auto& dot : {passNoticeItem, dailyQuestNoticeItem, seasonQuestNoticeItem}) dot->DeregisterNotice();
    passNoticeItem->RegisterNotice({{NoticeBattlePassReward, id}});
    dailyQuestNoticeItem->RegisterNotice({{NoticeBattlePassQuest, id + "_0"}});
    seasonQuestNoticeItem->RegisterNotice({{NoticeBattlePassQuest, id + "_1"}});
}

/// What the festival's last level brings, or how often the season has something new.
std::string BattlePassUI::GiftText() const {
    if (Activity().activityId != Config::GameValues::FestivalBattlePassEventName)
        return Text("activity_10074", Pass().phaseGiftBpPoint);
    // The list is searched for the highest points rather than read from its end, so its order
    // doesn't matter here. Without levels the text falls back to the points in the configuration
    // and an empty name.
    const auto last = std::ranges::max_element(levels, {}, &battle_pass::bp_point);
    if (last != levels.end()) return Text("activity_10078", last->bp_point, Text(ItemData(last->sbp_item).Name()));
    Log::Error("[BattlePassUI] 找不到 EVENT005 最大 BP 階段資料，battlePassGroupId:{}", Pass().battlePassGroupId);
    return Text("activity_10078", Pass().phaseGiftBpPoint, "");
}

void BattlePassUI::OnTab(size_t tab) {
    tab == Levels ? RefreshLevels() : RefreshQuests();
}

// ---- levels

void BattlePassUI::RefreshLevels() {
    if (!IsOpen()) return;
    const int points = Progress().exp, most = Pass().maxBpPoint;
    passEXPText->SetText(ToText(points));
    passEXPMaxText->SetText(ToText(most));
    buyEXPBtn->Object().SetActive(points < most);
    specialTrackBtn->Object().SetActive(!Progress().isBuyBattlePass);

    // Collected while the rows are filled, so that entry i belongs to row i and the bar can be
    // measured against the levels in the order shown.
    std::vector<int> milestones;
    std::vector<Task<>> pictures;
    levelRows.Fill(levels, [&](BattlePassItem& row, const battle_pass& level) {
        milestones.push_back(level.bp_point);
        pictures.push_back(row.SetDataAsync(level, Progress()));
    });
    Track(All(std::move(pictures)), "BattlePass levels");
    passScrollbar->SetSize(MathUtility::CalculateSegmentedProgress(points, milestones));
    // Needs the filled rows, since the line is hung into one of them.
    MarkFirstLocked();
    ShowWhatHeReached();
}

void BattlePassUI::MarkFirstLocked() {
    const auto isLocked = [this](const battle_pass& level) { return level.bp_point > Progress().exp; };
    const auto first = std::ranges::find_if(levels, isLocked);
    lockLine->SetActive(first != levels.end());
    if (first != levels.end()) lockLine->SetParent(&levelRows[size_t(first - levels.begin())].Object(), false);
}

/// Begins the list with the level before the last one whose reward he has or can have.
void BattlePassUI::ShowWhatHeReached() {
    // Counts the rows up to the last one with a reward, walking back from the end. If that is row
    // 5, reached is 6 and row 4 comes to the left edge. With 0 or 1 the list stays at its start.
    size_t reached = levelRows.Size();
    while (reached > 0 && !levelRows[reached - 1].HasNormalClaimableOrClaimedReward()) --reached;
    // The rows were only just filled; without a layout at this point the widths and positions read
    // below would be stale.
    LayoutNow(Object());
    const auto& content = *passScrollRect->Content();
    const float spare = content.Width() - passScrollRect->Viewport().Width();
    float position = 0;
    // Without spare width everything fits, and the division below would have no valid divisor.
    if (reached > 1 && spare > 0) {
        const auto& row = levelRows[reached - 2].Object().Rect();
        // The scroll position is a share of the spare width. With content of 2000, a viewport of
        // 800 and a row that begins at 600, it is 600 / 1200 = 0.5. Rows near the end would exceed
        // 1 and are clamped.
        position = std::clamp((row.BoundsIn(content).x - content.Bounds().x) / spare, 0.0f, 1.0f);
    }
    // A scroll still under way would carry the list off the position set next.
    passScrollRect->StopMovement();
    passScrollRect->SetPosition({position, 0});
}

// ---- quests

void BattlePassUI::RefreshQuests() {
    const auto& types = Pass().questTypes;
    const size_t place = tabs.Page() == Season ? 1 : 0;
    if (!IsOpen() || tabs.Page() == Levels) return;
    // A pass without a type for this tab gets 0, which leads to an empty list and clears rows left
    // from the other tab.
    const int type = place < types.size() ? types[place] : 0;
    questRows.Fill(type ? Player().questData->GetQuestItems(type) : QuestData::QuestList(),
                   [type](ScrollQuestItem& row, const std::shared_ptr<QuestItem>& quest) {
                       row.SetData(*quest, {.groups = {type}});
                   });
}

}  // namespace client
