/*
 * Shows activities that are played on other screens and leads the player there. ShowActivity
 * stores the activity's event function in kind, which decides what is visible, how the coefficient
 * is read and where the two buttons lead. The rainbow cup has its own asynchronous entry, guarded
 * by isEntering and a cancel source; it ends in CancelRainbowEntry, whether the page is disabled
 * or the entry has finished. Other kinds go to a place found in a table.
 */
#include "story/events/screens/pve_activity_ui.h"

#include <map>

#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/fight/fight_data.h"
#include "game/stages/episode.h"
#include "router/go_to.h"
#include "router/system_ui_manager.h"
#include "story/events/screens/event_pets.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(PVEActivityUI)

namespace {

constexpr const char *rainbowCup = "Rainbow_Cup", *competitionKey = "Training_Competition";

/// Where the others are played.
const std::map<std::string, const char*> places{{"Training_Competition", "NC00002"},
                                                {"Training_Quest", "NC00002"},
                                                {"Perfect_Harmony", "NC00005"},
                                                {"Ruins_Mania", "NC00015"}};

}  // namespace

void PVEActivityUI::InitOnceEvents() {
    Extensions::On(*gotoBtn, [this] { Go(); });
    Extensions::On(*rankBtn, [this] { ShowRanking(); });
}

void PVEActivityUI::ShowActivity() {
    kind = Activity().EventFunc();
    const bool isRainbowCup = kind == rainbowCup, isCompetition = kind == competitionKey;
    levelGroupRoot->SetActive(isRainbowCup);
    Extensions::SetOnly({normalLevelToggle, hardLevelToggle}, 0);
    buffGroupRoot->SetActive(isRainbowCup);
    mainBeastGroupRoot->SetActive(isRainbowCup || isCompetition);
    secondBeastGroupRoot->SetActive(isRainbowCup);
    rankBtn->Object().SetActive(isRainbowCup || isCompetition);
    if (isRainbowCup) ShowRainbowCup();
    if (isCompetition) ShowCompetition();
}

void PVEActivityUI::ShowRainbowCup() {
    mainBeastTitleText->SetText(Text("SPVE_10039"));
    const SplitReader season(Activity().Row().activity_coefficient, ',');
    const StageEffectData effect(season.Text(2));
    // Nine entries are needed because index 8 is the last one read: the effect is at 2, the main
    // pets at 3 to 5, the second ones at 6 to 8.
    if (season.Size() < 9 || !effect)
        return Log::Error("[PVEActivityUI] activity_group.activity_coefficient 格式錯誤：{} / {}",
                          Activity().activityId, Activity().Row().activity_coefficient);
    buffText->SetText(Text(effect.Description()));
    Track(WithoutResult(buffIcon->ShowAsync(effect.IconKey())), "buff");
    ShowPets(mainBeasts, {season.Text(3), season.Text(4), season.Text(5)});
    ShowPets(secondBeasts, {season.Text(6), season.Text(7), season.Text(8)});
}

void PVEActivityUI::ShowCompetition() {
    mainBeastTitleText->SetText(Text("activity_10084"));
    std::string pairs = Activity().Row().activity_coefficient;
    // Blanks go before the split, so that none sticks to an id. "A, 10, B, 20" gives the pairs A
    // with 10 and B with 20.
    std::erase(pairs, ' ');
    const SplitReader parts(pairs, ',');
    // Replaced as a whole, so that no entries of an earlier show remain. ShowRanking passes it on
    // later.
    competition = {.ActivityId = Activity().activityId, .Entries = {}};
    std::vector<std::string> petIds;
    // Two parts are taken at a time, and one without a partner is left out: five parts give two
    // pairs.
    for (size_t i = 0; i + 1 < parts.Size(); i += 2) {
        competition.Entries.push_back({parts.Text(i), parts.Text(i + 1)});
        petIds.push_back(parts.Text(i));
    }
    ShowPets(mainBeasts, petIds);
}

void PVEActivityUI::ShowPets(TemplateRows<BeastIcon>& rows, const std::vector<std::string>& petIds) {
    // Invalid ids are dropped before the rows are filled, so an unused place in the coefficient
    // leaves no empty icon.
    std::vector<std::string> valid;
    std::ranges::copy_if(petIds, std::back_inserter(valid), [](const auto& id) { return IsValid(id); });
    rows.Fill(valid, [](BeastIcon& icon, const std::string& id) { ShowPetKind(icon, id).Forget(); });
}

// ---- where the page leads

void PVEActivityUI::Go() {
    // Any kind but the rainbow cup must be a key of places, as at() throws for one that is
    // missing.
    if (kind != rainbowCup) return GoTo(places.at(kind));
    auto* router = SystemUiManager::Instance();
    // isEntering keeps a second click from starting another entry. The router is tested here
    // because EnterRainbowMode uses it without a test.
    if (!isEntering && router && router->CheckNavigationUnlocked("NC00012")) EnterRainbowMode().Forget();
}

Task<> PVEActivityUI::EnterRainbowMode() {
    rainbowEntry = CancelSource({CancelToken(this)});
    // A copy of the token is kept across the wait, since rainbowEntry may belong to a newer entry
    // by the time this one resumes.
    const auto token = rainbowEntry.Token();
    isEntering = true;
    gotoBtn->SetInteractable(false);
    co_await SystemUiManager::Instance()->EnterRainbowModeAsync(hardLevelToggle->IsOn(), token);
    // A cancelled entry touches nothing more: the page may be gone, or the button already released
    // by CancelRainbowEntry and used for a new entry, which this call would cancel.
    if (!token.IsCancelled()) CancelRainbowEntry();
}

void PVEActivityUI::CancelRainbowEntry() {
    // Clears the flag and tells whether it was set, so that a call without a running entry does
    // nothing and each entry is ended once.
    if (!std::exchange(isEntering, false)) return;
    rainbowEntry.Cancel();
    if (gotoBtn) gotoBtn->SetInteractable(true);
}

void PVEActivityUI::ShowRanking() {
    // The button is visible for two kinds only, so whatever isn't the competition here is the
    // rainbow cup.
    if (kind == competitionKey)
        UI().ShowNextWithUITransition(UIType::TrainingRankingUI, competition).Forget();
    else
        UI().ShowNextWithUITransition(UIType::RankingUI, FightType::Season).Forget();
}

}  // namespace client
