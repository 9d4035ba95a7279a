/*
 * Connects the buttons of the login panel to the ways of signing in and passes the outcome to the
 * login manager. The guest button goes there directly. The Google button goes through the sign-in
 * manager, whose answer comes back in one of the three listener methods. The account button hands
 * the screen to another page and waits until that page is gone. The agreement toggle stands before
 * them all, since the buttons react only while it is on.
 */
#include "login/login_buttons_ui.h"

#include "core/common_services.h"
#include "core/control_bindings.h"
#include "core/data_tools.h"
#include "core/popup_text.h"
#include "core/settings/player_setting.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "login/ambrelle_sign_in_ui.h"
#include "login/login_manager.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(LoginButtonsUI)

void LoginButtonsUI::InitOnceComponents() {
    // No flow leads to these two.
    for (const auto& hidden : {btn_Apple, btn_Steam})
        if (hidden) hidden->Object().SetActive(false);
    GoogleSignInMgr::Get().SetListener(this);
    txt_Guest->SetText(Text("login00018"));
    agreementGroup->SetActive(true);
    // The toggle can start either way, so its handler runs once by hand to bring the buttons in
    // line with it.
    OnClickAgreement(tgl_Agreement->IsOn());
}

void LoginButtonsUI::InitOnceEvents() {
    const Extensions::Holding once{.blocksRepeat = true};
    constexpr auto sound = ButtonClickSoundType::Common;
    Extensions::On(
        *btn_Corvane, [this] { SignInWithAccount().Forget(); }, sound, once);
    Extensions::On(
        *btn_Guest, [] { CommonServices::LoginManager().OnClickGuestLogin({}); }, sound, once);
    Extensions::On(
        *btn_Google,
        [] {
            auto& google = GoogleSignInMgr::Get();
            google.AddMessage = [](const std::string& message) { Log::Info("GoogleSign:{}", message); };
            google.OnSignIn();
        },
        sound, once);
}

/// Who comes back without having signed in can choose again.
Task<> LoginButtonsUI::SignInWithAccount() {
    // The panel may be destroyed during the waits below, so this reference is tested before
    // Display is called.
    const Ref<LoginButtonsUI> self(this);
    Hide();
    co_await UI().ShowNext(UIType::AmbrelleSignInUI, AmbrelleSignInUI::OperationType::Login);
    const Ref<UIBase> signIn = UI().GetUI(UIType::AmbrelleSignInUI);
    // A page that was destroyed counts as closed, just like one that is only hidden.
    co_await Until([signIn] { return !signIn || !signIn->IsDisplayed(); });
    // LoginManager::Login stores the type as soon as a login begins, so NONE here means that the
    // player turned back.
    if (self && PlayerSetting::Login::userLoginType() == ILoginUser::NONE) Display();
}

void LoginButtonsUI::OnClickAgreement(bool isOn) {
    // The Apple and Steam buttons are left out because InitOnceComponents hides them.
    for (const auto& button : {btn_Corvane, btn_Guest, btn_Google}) button->SetInteractable(isOn);
}

void LoginButtonsUI::OnGoogleSignInAuthentication(const std::string& displayName, const std::string&,
                                                  const std::string& userId, const std::string&,
                                                  const std::string& authCode) {
    // Name and id are stored before the login call: LoginManager::Login stops at an empty Google
    // id, and SendLogin reads the id from the settings.
    PlayerSetting::Login::userLoginNid.Set(displayName);
    PlayerSetting::Login::userGoogleUUID.Set(StringExtensions::ToMD5(userId, false));
    CommonServices::LoginManager().OnClickGoogleLogin(authCode);
    GoogleSignInMgr::Get().OnSignOut();
}

// Nothing is stored on this path or on a cancel, so an earlier login type and id stay as they
// were.
void LoginButtonsUI::OnGoogleSignInError(const std::string& error) {
    Log::Warning("OnGoogleSignInError: {}", error);
    ShowConfirm(ConfirmMessageArgs{.content = Text("Google 登錄失敗!") + "\n" + error});
}

void LoginButtonsUI::OnGoogleSignInCancel() {
    ShowPopupText(Text("341"));
}

}  // namespace client
