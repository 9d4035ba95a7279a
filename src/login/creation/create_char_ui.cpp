#include "login/creation/create_char_ui.h"

#include "app/analytics_events.h"
#include "app/in_game_states.h"
#include "core/common_services.h"
#include "core/control_bindings.h"
#include "core/popup_text.h"
#include "core/settings/player_setting.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/task/waits.h"
#include "engine/ui/input_field.h"
#include "login/creation/creation_scene.h"
#include "net/mud_server_mgr.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(CreateChar3dUI)

namespace {

constexpr int human = 1;

}  // namespace

void CreateChar3dUI::InitOnceComponents() {
    input_name->SetCharacterLimit(7);
    btnGo->SetActive(false);
    nameBox->SetActive(false);
    selectMale->SetActive(false);
    selectFemale->SetActive(false);
    const auto* scene = Scenes::Find("AnimatorCtrl");
    animatorCtrl = scene ? scene->Get<AnimatorCtrl>() : nullptr;
    if (!animatorCtrl) return Log::Error("there is no scene to choose a character in");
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
    Extensions::On(*btn_male, [this] { OnClickGender(GenderType::Male); });
    Extensions::On(*btn_female, [this] { OnClickGender(GenderType::Female); });
    Extensions::On(*btn_finish, [this] { OnClickFinishCreate(); });
    input_name->changed.Add([this](const std::string&) { RefreshGo(); });
}

void CreateChar3dUI::OnShow(const Arg&) {
    input_name->SetText({});
    RefreshGo();
}

void CreateChar3dUI::OnClickGender(GenderType gender) {
    if (gender == genderType) return;
    genderType = gender;
    selectMale->SetActive(gender == GenderType::Male);
    selectFemale->SetActive(gender == GenderType::Female);
    nameBox->SetActive(true);
    SetBtnEnable(false);  // until the camera is there
    if (animatorCtrl) animatorCtrl->OnSelect(gender);
    RefreshGo();
}

void CreateChar3dUI::SetBtnEnable(bool isEnabled) {
    btn_male->SetInteractable(isEnabled);
    btn_female->SetInteractable(isEnabled);
}

void CreateChar3dUI::RefreshGo() {
    btnGo->SetActive(!input_name->Text().empty() && genderType != GenderType::None);
}

void CreateChar3dUI::OnClickFinishCreate() {
    const std::string name = input_name->Text();
    ConfirmNewName(name, "creatchar00011", "creatchar00011", [self = Ref<CreateChar3dUI>(this), name] {
        if (self) self->Create(name);
    });
}

void CreateChar3dUI::Create(const std::string& name) const {
    Log::Info(">> 創角完成 : {}", name);
    CommonServices::LoginManager().CreateNewChar(name, human, int(genderType), "", "", "", "", "", "", "", "", "", "");
    AnalyticsEvents::characterRequested(CommonServices::myNid());
    PlayerSetting::NpcButton::hideFinger.Set(0);
}

void CreateChar3dUI::OnAction() {
    isOnTrip = true;
    Object().SetActive(false);
    if (animatorCtrl) animatorCtrl->OnAction();
}

/// After the trip, and not before all of the player's data is there. A login that was lost on the way ends here.
Task<> CreateChar3dUI::EnterGame() {
    isOnTrip = false;
    co_await Until([] { return CommonServices::LoginManager().HasPlayerData(); }, this);
    EnterGameState::WaitSignalOne() = false;
    CommonServices::LoginManager().RecServerReady();
    CommonServices::ServerManager().SSignal.SendData(2);
    Log::Info("玩家數據接收完成");
}

void ConfirmNewName(const std::string& name, const std::string& symbolsText, const std::string& wordsText,
                    std::function<void()> confirm) {
    if (name.empty()) return ShowPopupText(Text("creatchar00022"));
    if (StringTool::CheckSymbols(name)) return ShowPopupText(Text(symbolsText));
    if (StringTool::CheckIllWord(name)) return ShowPopupText(Text(wordsText));
    ShowConfirm(ConfirmMessageArgs{.content = Text("creatchar00012"), .confirm = std::move(confirm), .cancel = [] {}});
}

}  // namespace client
