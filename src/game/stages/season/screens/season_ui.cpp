/*
 * Runs two screens of the season's cup. PVEUI shows the time left and the special rule and lets
 * the player begin anew: OnResetSessionMessage asks for confirmation, the request then goes out
 * through restarting with RefreshRainbowRecord as the notification to wait for, and InitOnceEvents
 * has set the popup for its answer. SeasonRecordUI fills itself from the season team and the
 * current fight; Record sends the stage's id and closes.
 */
#include "game/stages/season/screens/season_ui.h"

#include "app/config.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/fight/fight_data.h"
#include "game/stages/contests.h"
#include "game/stages/screens/stage_effects.h"
#include "net/mud_server_mgr.h"
#include "story/events/activity_data.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(PVEUI)
REGISTER(SeasonRecordUI)

namespace {

enum SRainbowCmd { Restart = 1, Submit = 2 };

}  // namespace

void PVEUI::InitOnceEvents() {
    restarting.answered = [] { ShowPopupText(InLanguage("挑戰已重置", "The challenge begins anew")); };
}

void PVEUI::OnShow(const Arg&) {
    const auto season = Player().activityData->GetActivityById(Config::GameValues::rainbowSession);
    // Without a season the countdown gets 0 as its end.
    Countdown::On(*timerText, TimeHelper::SessionFormatTime).ShowUntil(season ? season->timeStampActivityEnd : 0);
    // All stages of a season share its special rule.
    const auto stage = Player().GetStage(StageData::seasonHardIds.front());
    // With no stage an empty list is passed, so Show is called either way.
    effects->Show(stage ? std::vector{stage->data->stage_effect_3} : std::vector<std::string>()).Forget();
}

void PVEUI::OnResetSessionMessage() {
    // The player may confirm after the screen is gone, so the callback holds a Ref and tests it
    // before use.
    const auto restart = [self = Ref<PVEUI>(this)] {
        if (!self) return;
        self->restarting
            .Ask("new start", {CommonServices::ServerManager().SRainbow, int(Restart), Values{""}},
                 NotifyKey::RefreshRainbowRecord)
            .Forget();
    };
    ShowConfirm(ConfirmMessageArgs{.title = Text("SPVE_10015"), .content = Text("SPVE_CHECK"), .confirm = restart});
}

void PVEUI::OnSearchBoard() {
    UI().ShowWithUITransition(UIType::RankingUI, FightType::Season).Forget();
}

void SeasonRecordUI::OnShow(const Arg&) {
    const auto team = Player().TeamOf(TeamUse::Season);
    SetTeamPets(team ? *team : Team());
    const auto* fight = IFight::Current();
    SetRound(fight ? fight->Round() : 0);
}

void SeasonRecordUI::SetTeamPets(const Team& team) {
    // Slots without a pet are set too, or a pet from an earlier showing would stay in them.
    for (size_t slot = 0; slot < Team::maxField; ++slot) {
        if (const auto& pet = team.pets[slot])
            beastIcons[slot]->SetPet(*pet);
        else
            beastIcons[slot]->SetEmpty(false);
    }
}

void SeasonRecordUI::SetRound(int round) {
    roundText->SetText(Text("SPVE_10027", round));
}

void SeasonRecordUI::Record() {
    // Without a stage nothing is sent, yet the screen still closes.
    if (const auto& stage = Player().fightData->stage)
        CommonServices::ServerManager().SRainbow.SendData(Submit, {stage->data.Id()});
    Close();
}

}  // namespace client
