/*
 * Runs the creation page whose two figures stand in the scene behind it. A choice can come from
 * the page's buttons or from a tapped figure, and both arrive in OnClickGender, which moves the
 * camera through AnimatorCtrl. Once the character is accepted, OnAction starts the trip, and the
 * scene's action callback leads to EnterGame.
 */
#include "login/creation/create_char_3d_ui.h"

#include "app/in_game_states.h"
#include "core/common_services.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/task/waits.h"
#include "engine/ui/input_field.h"
#include "login/creation/creation_scene.h"
#include "net/mud_server_mgr.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(CreateChar3dUI)

void CreateChar3dUI::InitOnceComponents() {
    CreateCharUI::InitOnceComponents();
    // The base class begins with Female. With None, the OnClickGender call in OnShow finds no
    // change and returns, so the page opens with nobody chosen and the name box hidden.
    genderType = GenderType::None;
    btnGo->SetActive(false);
    nameBox->SetActive(false);
    selectMale->SetActive(false);
    selectFemale->SetActive(false);
    const auto* scene = Scenes::Find("AnimatorCtrl");
    animatorCtrl = scene ? scene->Get<AnimatorCtrl>() : nullptr;
    if (!animatorCtrl) return Log::Error("there is no scene to choose a character in");
    // The scene keeps these callbacks, so each one checks that the page still exists.
    const Ref<CreateChar3dUI> self = this;
    animatorCtrl->action = [self] {
        if (self) self->EnterGame().Forget();
    };
    animatorCtrl->clickEvent = [self] {
        if (self) self->SetBtnEnable(true);
    };
    animatorCtrl->onClickGender = [self](GenderType gender) {
        if (self) self->OnClickGender(gender);
    };
}

/// Nobody sees the pier before the two stand there.
Task<> CreateChar3dUI::OnPreLoad(Arg, CancelToken) {
    if (animatorCtrl) co_await animatorCtrl->InitSpine();
}

void CreateChar3dUI::InitOnceEvents() {
    CreateCharUI::InitOnceEvents();
    input_name->changed.Add([this](const std::string&) { RefreshGo(); });
}

void CreateChar3dUI::OnClickGender(GenderType gender) {
    if (gender == genderType) return;
    CreateCharUI::OnClickGender(gender);
    nameBox->SetActive(true);
    // The scene's clickEvent makes the buttons usable again.
    SetBtnEnable(false);  // until the camera is there
    if (animatorCtrl) animatorCtrl->OnSelect(gender);
    RefreshGo();
}

void CreateChar3dUI::SetBtnEnable(bool isEnabled) {
    btn_male->SetInteractable(isEnabled);
    btn_female->SetInteractable(isEnabled);
}

// Called after a change of either the name or the gender, because the button needs both.
void CreateChar3dUI::RefreshGo() {
    btnGo->SetActive(!input_name->Text().empty() && genderType != GenderType::None);
}

void CreateChar3dUI::OnAction() {
    isOnTrip = true;
    Object().SetActive(false);
    if (animatorCtrl) animatorCtrl->OnAction();
}

/// After the trip, and not before all of the player's data is there. A login that was lost on the way ends here.
Task<> CreateChar3dUI::EnterGame() {
    // Cleared before the wait, so IsOnTrip is already false while the player's data is still
    // coming in.
    isOnTrip = false;
    co_await Until([] { return CommonServices::LoginManager().HasPlayerData(); }, this);
    EnterGameState::WaitSignalOne() = false;
    CommonServices::LoginManager().RecServerReady();
    CommonServices::ServerManager().SSignal.SendData(2);
    Log::Info("玩家數據接收完成");
}

}  // namespace client
