/*
 * Shows one ranking board with its pages for places, hard places and rewards. OnShow resets the
 * state from its argument, forgets the boards held so far and asks the server; OnAnswer then
 * redraws from the player's rankings. Toggles and pet icons go through Turn, which changes page
 * and entry and either refreshes at once or fades over. Refresh draws what page, entry and
 * fightType say at that moment, so these must be set before it runs.
 */
#include "game/stages/rankings/screens/ranking_ui.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "game/stages/rankings/screens/ranking_info.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "story/events/activity_data.h"
#include "ui/framework/content_fade.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(RankingUI)

namespace {

constexpr float fadeSeconds = 0.1f;

/// How long it is until the board is settled: whole days, below that hours and minutes.
std::string SettlementText(int64_t seconds) {
    // Fractions are cut off: 90000 seconds give 1 day, and the hour left over isn't told. Below a
    // day, 7500 seconds give 7500 / 3600 = 2 hours and 300 / 60 = 5 minutes.
    constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
    if (seconds >= day) return Text("PV00020", std::to_string(seconds / day) + " " + Text("36"));
    return Text("PV00020", Text("activity_10044", ToText(int(seconds / hour), "D2")) +
                               Text("activity_10045", ToText(int(seconds % hour / minute), "D2")));
}

}  // namespace

void RankingUI::InitOnceEvents() {
    const auto turnOn = [this](const Ref<Toggle>& toggle, Page to) {
        Extensions::On(*toggle, [this, to](bool isOn) {
            // Only a toggle that goes on turns the page. The entry stays, so a competition keeps
            // its chosen pet.
            if (isOn) Turn(to, entry);
        });
    };
    turnOn(rankToggle, Page::Ranking);
    turnOn(hardToggle, Page::HardRanking);
    turnOn(rewardToggle, Page::Reward);
    subscriptions.Listen<&RankingUI::OnAnswer>(CommonServices::ClientManager().CQueryResult);
}

void RankingUI::OnShow(const Arg& board) {
    // A competition of an earlier show must not remain, since its mere presence decides the
    // fightType, the activity id and the fade.
    competition.reset();
    if (const auto* context = board.As<TrainingCompetitionRankingContext>()) competition = *context;
    fightType = competition ? FightType::TrainingCompetition : board.To<FightType>();
    kind = BoardKind::Of(fightType);
    if (competition) kind.activityId = competition->ActivityId;
    page = Page::Ranking;
    entry = competition ? competition->CurrentEntryIndex : 0;
    hasShownPage = false;

    titleText->SetText(kind.title);
    const bool isSeason = fightType == FightType::Season;
    // Page and entry are already set, so should a toggle call Turn from here, it finds nothing
    // changed and returns.
    Extensions::SetOnly({rankToggle, hardToggle, rewardToggle}, 0);
    hardToggle->Object().SetActive(isSeason);
    rankToggle->Object().Find("Text")->Get<Label>()->SetText(Text(isSeason ? "SPVE_10031" : "SPVE_10008"));
    ShowPets();
    StopMoving();
    // Hidden until Refresh runs, or the rows of the board shown before would stand there while the
    // answer is on its way.
    for (auto* part : {&rankingList->Object(), &playerInfo->Object(), rewardGroup.Get(), emptyGroup.Get()})
        part->SetActive(false);

    Player().rankings->ForgetBoards();
    const Question ask(CommonServices::ServerManager().SClick, kind.request, kind.argument);
    if (fightType == FightType::MoonFestival) {  // no answer brings its rows
        ask();
        // ShowBoard has no case for this type, so its default draws a board without rows and
        // emptyGroup appears.
        Refresh();
    } else if (!kind.request.empty()) {
        // The rows aren't drawn here: OnAnswer does that when the packet with kind.answer comes.
        asking.Fetch("board", ask, CommonServices::ClientManager().CQueryResult.subHandlers[kind.answer]);
    }
}

// ---- pages

/// The boards of a competition follow each other softly, the others at once.
void RankingUI::Turn(Page toPage, size_t toEntry) {
    if (page == toPage && entry == toEntry) return;
    page = toPage;
    entry = toEntry;
    MarkPet();
    // Before the first Refresh of a show there is no page to fade out, so that one is drawn at
    // once.
    if (competition && hasShownPage)
        FadeOver().Forget();
    else
        Refresh();
}

Task<> RankingUI::FadeOver() {
    // Each fade is a run of its own. One that is no longer current leaves without giving the
    // pointers back, because the newer run or StopMoving does so.
    const auto run = fades.Begin();
    const auto isCurrent = [run] { return bool(run); };
    const CanvasGroupFadeTransition::Groups groups{pageGroup};
    pageGroup->SetBlocksPointers(false);
    if (!co_await CanvasGroupFadeTransition::FadeCheckedAsync(groups, 0, fadeSeconds, isCurrent)) co_return;
    // Redrawn while the group is at alpha 0, so the change itself isn't seen.
    Refresh();
    if (!co_await CanvasGroupFadeTransition::FadeCheckedAsync(groups, 1, fadeSeconds, isCurrent)) co_return;
    pageGroup->SetBlocksPointers(true);
}

void RankingUI::StopMoving() {
    scrollFocus->Cancel();
    fades.End();
    // A fade that ends midway would leave the group half transparent and closed to pointers, so
    // both are put back here.
    CanvasGroupFadeTransition::SetAlpha({pageGroup}, 1);
    pageGroup->SetBlocksPointers(true);
    settlementText->Object().SetActive(false);
}

/// The model has read it before.
void RankingUI::OnAnswer(const DataPacket::CQueryResult& packet) {
    // The subscription is made once and lasts from show to show, so answers can also come while
    // the screen is hidden.
    if (!IsDisplayed()) return;
    const auto expected = page == Page::HardRanking ? CQueryResultCmd::RainbowHardRanking : kind.answer;
    if (CQueryResultCmd(packet.cmd) != expected) return;
    // The rewards take nothing from the answer. Turning back to a board calls Refresh, which then
    // finds the new rows.
    if (page != Page::Reward) Refresh();
}

void RankingUI::Refresh() {
    hasShownPage = true;
    scrollFocus->Cancel();
    const bool isReward = page == Page::Reward;
    rankingList->Object().SetActive(!isReward);
    rewardGroup->SetActive(isReward);
    if (isReward)
        ShowRewards();
    else
        ShowBoard();
    ShowSettlement();
}

// ---- the board

void RankingUI::ShowBoard() {
    const auto& boards = *Player().rankings;
    switch (fightType) {
        using enum FightType;
        case Shuraba:
            return ShowRows(boards.shuraba);
        case Arena:
            return ShowRows(boards.arena);
        case UnlimitedBoss:
            return ShowRows(boards.colosseum);
        case Season:
            return ShowRows(page == Page::HardRanking ? boards.seasonHard : boards.seasonEasy);
        case Island:
            return ShowRows(boards.melee);
        case TrainingCompetition:
            if (TrainingBoard()) return ShowRows(*TrainingBoard());
            // A board without rows clears the list of the pet shown before; ShowRows has also
            // switched emptyGroup on, which the next line takes back.
            ShowRows(RankingBoard<TrainingCompetitionRankingData>());
            return emptyGroup->SetActive(false);  // it may still come
        default:
            return ShowRows(RankingBoard<MeleeRankingData>());
    }
}

template <class Row>
void RankingUI::ShowRows(const RankingBoard<Row>& board) {
    // A player with a place of his own is enough to keep emptyGroup away, even when no rows came.
    emptyGroup->SetActive(board.rows.empty() && !board.own);
    playerInfo->Object().SetActive(board.own.has_value());
    if (board.own) playerInfo->SetData(*board.own);

    // The board belongs to the model, so a copy is sorted. Rows of equal rank keep their order:
    // ranks 2, 1, 2 become 1 and then both 2s as they came.
    auto rows = board.rows;
    std::ranges::stable_sort(rows, {}, &Row::rank);
    rankingList->Show<RankingInfo>(std::move(rows), [this](RankingInfo& info, const Row& row) {
        info.SetData(row);
        info.onSelect = [this, place = Ref<RectTransform>(&info.Object().Rect())] { scrollFocus->Focus(place, false); };
    });
    rankingList->ScrollTo(0);
}

const TrainingCompetitionRankingContext::Entry* RankingUI::Entry() const {
    // Null without a competition or when the index is past the end, as 3 is with three entries;
    // callers then fall back on what the board has in common.
    return competition && entry < competition->Entries.size() ? &competition->Entries[entry] : nullptr;
}

const RankingBoard<TrainingCompetitionRankingData>* RankingUI::TrainingBoard() const {
    const auto& boards = Player().rankings->trainingCompetition;
    // The board of the chosen pet comes first, then a second lookup, and null means that neither
    // found one. The pointer leads into the model's map, so it is used at once and not kept.
    auto board = Entry() ? boards.find(Entry()->PetId) : boards.end();
    if (board == boards.end()) board = boards.find("");
    return board == boards.end() ? nullptr : &board->second;
}

void RankingUI::ShowPets() {
    const size_t count = competition ? competition->Entries.size() : 0;
    if (beastIcons.size() < count)
        Log::Error("[RankingUI] {} pets compete, and {} have a place", count, beastIcons.size());
    // Goes over the icons, not the pets, so that those left from a larger competition are hidden:
    // with five icons and three pets, 3 and 4 go. Pets beyond the last icon are only logged.
    for (size_t i = 0; i < beastIcons.size(); ++i) {
        auto& icon = *beastIcons[i];
        icon.Object().SetActive(i < count);
        if (i >= count) continue;
        icon.SetPetDisplay(competition->Entries[i].PetId);
        // The index is fixed now, but page is read at the tap, so another pet opens on the page
        // the player is looking at.
        Extensions::On(*icon.button, [this, i] { Turn(page, i); });
    }
    MarkPet();
}

void RankingUI::MarkPet() {
    for (size_t i = 0; i < beastIcons.size(); ++i) beastIcons[i]->Select(i == entry);
}

// ---- what it pays

void RankingUI::ShowRewards() {
    // Each entry of a competition names its own rewards; other boards use those of their kind. An
    // id that isn't valid gives no tiers, and so emptyGroup.
    const auto& id = Entry() ? Entry()->RewardId : kind.rewardId;
    const auto tiers = IsValid(id) ? RankingReward(id).tiers : std::vector<RankingReward::Tier>();
    playerInfo->Object().SetActive(false);
    emptyGroup->SetActive(tiers.empty());
    rewards.Fill(tiers, [this](RankingRewardEntry& row, const RankingReward::Tier& tier) {
        row.SetData(tier);
        row.Object().GetOrAdd<ScrollFocusRow>().Bind(*rewardFocus);
    });
}

/// How long it is until then, beside the rewards.
void RankingUI::ShowSettlement() {
    // Null on the other pages too, so one test hides the text there and where no activity has this
    // id.
    const auto activity = page == Page::Reward ? Player().activityData->GetActivityById(kind.activityId) : nullptr;
    settlementText->Object().SetActive(activity != nullptr);
    if (activity) Countdown::On(*settlementText, SettlementText).ShowUntil(activity->timeStampActivityEnd);
}

}  // namespace client
