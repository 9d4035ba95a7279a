/*
 * Fills the page that closes a fight and passes its buttons on to FightController. Most ways on
 * have two buttons, one on the page of a victory and one on that of a defeat, which are wired and
 * switched in pairs. SetPage has to come first: it hides the groups for score, rewards and buffs,
 * and the later calls show those that are needed. ShowBuffers then takes away the ways on, and
 * SelectedBuff reads what was picked.
 */
#include "game/fight/screens/fight_result_info.h"

#include <algorithm>

#include "core/control_bindings.h"
#include "data/tables/rows/melee_buff.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/fight/fight_controller.h"
#include "game/stages/episode.h"

namespace client {

REGISTER(RewardInfo)
REGISTER(BuffItem)
REGISTER(FightResultInfo)

void BuffItem::SetData(const std::string& title, const std::string& value, const std::string& icon) {
    titleText->SetText(title);
    valueText->SetText(value);
    // The icon is a bare name; folder and ending are added here.
    iconImage->Show("FightIsland/Icon_Buff/" + icon + ".png");
}

void FightResultInfo::Created() {
    // The handlers keep this reference, so the controller has to outlive the buttons.
    auto& fight = FightController::Get();
    for (const auto& button : {backButton, loseBackButton}) Extensions::On(*button, [&] { fight.BackToSquare(); });
    for (const auto& button : {mapButton, loseMapButton}) Extensions::On(*button, [&] { fight.BackToMap(); });
    for (const auto& button : {againButton, loseAgainButton}) Extensions::On(*button, [&] { fight.Again(); });
    for (const auto& button : {nextButton, loseNextButton}) Extensions::On(*button, [&] { fight.Next(); });
    Extensions::On(*chooseButton, [&] { fight.Choose(); });

    // Drawn without putting back, so no two texts show the same hint. There are seven, and more
    // texts than that would find the list empty.
    std::vector hints{1, 2, 3, 4, 5, 6, 7};
    for (const auto& text : hintTexts) {
        const auto next = hints.begin() + Random::Range(0, int(hints.size()));
        text->SetText(Text(Format("battle_hnit_0{0}", *next)));
        // After the text is set, because erasing makes the iterator invalid.
        hints.erase(next);
    }
}

void FightResultInfo::SetPage(bool isVictory, const Ways& ways) {
    Object().SetActive(true);
    win->SetActive(isVictory);
    lose->SetActive(!isVictory);
    for (const auto& text : {backButtonText, loseBackButtonText}) text->SetText(Text(ways.backText));
    // The way back and the way to the map exclude each other, so one of the two is shown.
    for (const auto& button : {backButton, loseBackButton}) button->Object().SetActive(!ways.map);
    for (const auto& button : {mapButton, loseMapButton}) button->Object().SetActive(ways.map);
    for (const auto& button : {againButton, loseAgainButton}) button->Object().SetActive(ways.again);
    for (const auto& button : {nextButton, loseNextButton}) button->Object().SetActive(ways.next);
    // A page may be filled again, and nothing of the last fight should remain.
    for (const auto& group : {scoreGroup, rewardGroup, emptyGroup, buffGroup}) group->SetActive(false);
    chooseButton->Object().SetActive(false);
    NameCountdown(ways.startsNext);
}

void FightResultInfo::ShowNext(bool startsByItself) {
    // Shows the victory page's button; the one for a defeat stays as SetPage left it.
    nextButton->Object().SetActive(true);
    NameCountdown(startsByItself);
}

void FightResultInfo::NameCountdown(bool startsNext) {
    countdownName->SetText(Text(startsNext ? "fight_goes_on" : "fight_closes"));
}

void FightResultInfo::SetMissions(const Stage& stage) {
    missions->SetActive(!stage.missions.empty());
    // Goes through all the texts rather than the missions, so that rows left from a stage with
    // more missions are hidden.
    for (size_t i = 0; i < missionTexts.size(); ++i) {
        const bool isThere = i < stage.missions.size();
        // The parent is the whole row, star included in its fate only through the line below for
        // rows that are there.
        missionTexts[i]->Object().Parent()->SetActive(isThere);
        if (!isThere) continue;
        const auto& mission = stage.missions[i];
        missionTexts[i]->SetText(Text(mission.row->challenge_id));
        missionStars[i]->SetActive(stage.IsDone(mission));
    }
}

void FightResultInfo::SetScore(int total, int plus) {
    scoreGroup->SetActive(true);
    totalScoreText->SetText(ToText(total));
    plusScoreText->SetText(ToText(plus));
}

void FightResultInfo::SetRewards(const std::vector<Item>& rewards) {
    rewardGroup->SetActive(true);
    rewardRows.Fill(rewards, [](RewardInfo& row, const Item& item) {
        row.itemIcon->SetItem(item);
        // Rows come from a template, so the mark is switched off for each of them.
        row.bonus->SetActive(false);
    });
}

void FightResultInfo::SetNoRewards() {
    emptyGroup->SetActive(true);
}

void FightResultInfo::ShowBuffers(const std::vector<int>& choices) {
    // The buttons of the victory page; choosing takes their place.
    for (const auto& button : {backButton, mapButton, againButton, nextButton}) button->Object().SetActive(false);
    chooseButton->Object().SetActive(true);
    buffGroup->SetActive(true);
    // Three numbers make one choice, and an incomplete one is left out: of seven numbers, i = 1
    // needs index 5 and is shown, i = 2 needs index 8 and is not.
    for (size_t i = 0; i < buffItem.size() && 3 * i + 2 < choices.size(); ++i) {
        const int id = choices[3 * i], value = choices[3 * i + 1], level = choices[3 * i + 2];
        const auto* row = Find<melee_buff>(id);
        if (!row) {
            Log::Error("there is no buff {} to choose", id);
            // The place is skipped, not closed up, so that the others keep the number that
            // SelectedBuff reports.
            continue;
        }
        constexpr int plainNumber = 1;  // the others are in per cent
        // Any level other than 3 or 2 gets the low icon.
        const std::string icon = level == 3 ? row->High_icon : level == 2 ? row->Medium_icon : row->Low_icon;
        buffItem[i]->SetData(Text(row->name_qq), ToText(value) + (row->index == plainNumber ? "" : "%"), icon);
    }
    // One is chosen from the start, so the player can confirm at once.
    buffItem[0]->toggle->SetOn(true);
}

int FightResultInfo::SelectedBuff() const {
    const auto chosen = std::ranges::find_if(buffItem, [](const auto& item) { return item->toggle->IsOn(); });
    // The place in the list, not the id of the buff. With no toggle on it is the first.
    return chosen == buffItem.end() ? 1 : int(chosen - buffItem.begin()) + 1;
}

}  // namespace client
