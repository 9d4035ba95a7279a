/*
 * Fills the account page once, when it starts: the id and version texts, then the buttons in
 * groups, each wired by its own SetUp method. Bindings and the server list can change later, so
 * those two groups also subscribe to messages. A binding goes from a button through a sign-in to
 * the server as SBind, and RefreshBind redraws the buttons from the login data when
 * bindInfoChanged is raised. The Google sign-in manager keeps a pointer to this page until
 * Destroyed takes it back.
 */
#include "login/account_setting_page.h"

#include "app/main_flow.h"
#include "app/settings/config_setting.h"
#include "core/common_services.h"
#include "core/control_bindings.h"
#include "core/data_tools.h"
#include "core/popup_text.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "login/ambrelle_sign_in_ui.h"
#include "login/change_server_ui.h"
#include "login/login_manager.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "notices/notice_item.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(AccountSettingPage)

void AccountSettingPage::Started() {
    accountIdText->SetText(Player().Guid());
    Extensions::On(*copyGuidBtn, [] {
        // Reads the id at the press and not when the page starts, so the clipboard gets the
        // current one.
        Device::SetClipboard(Player().Guid());
        ShowPopupText(Text("settings00003"));
    });
    versionText->SetText(ConfigSetting::Get().version);
    SetUpBindings();
    SetUpServer();
    SetUpPages();
    SetUpWaysOut();
}

// ---- by what else the player can log in

void AccountSettingPage::SetUpBindings() {
    // The Bind argument makes the sign-in screen send the account to the server instead of logging
    // in with it.
    Extensions::On(*bindAmbrelleBtn, [] {
        Notify(NotifyKey::ShowNextUI, UIType::AmbrelleSignInUI, AmbrelleSignInUI::OperationType::Bind);
    });
    auto& google = GoogleSignInMgr::Get();
    // Results come back through the three OnGoogleSignIn methods below, so the listener is set
    // before the button can start a sign-in.
    google.SetListener(this);
    bindGoogle->SetActive(google.IsAvailable());
    Extensions::On(*bindGoogleBtn, [&google] {
        google.AddMessage = [](const std::string& message) { Log::Info("GoogleSign:{}", message); };
        google.OnSignIn();
    });
    for (const auto& notice : {ambrelleNotice, googleNotice}) notice->RegisterNotice({{NoticeId::NoticeGameSettingUI}});
    // Subscribes first and then draws the present state, so a change from here on runs RefreshBind
    // again.
    subscriptions.Listen<&AccountSettingPage::RefreshBind>(LoginManager::bindInfoChanged);
    RefreshBind();
}

// Each service has a bind button and an already-bound mark, and its flag in loginData shows one
// and hides the other. Nothing is remembered here, so a repeated call does no harm.
void AccountSettingPage::RefreshBind() {
    const auto& login = CommonServices::LoginManager().loginData;
    bindAmbrelleBtn->Object().SetActive(!login.isbindAmbrelle);
    AlreadyBindAmbrelle->SetActive(login.isbindAmbrelle);
    bindGoogleBtn->Object().SetActive(!login.isbindGoogle);
    AlreadyBindGoogle->SetActive(login.isbindGoogle);
    RefreshNotices({NoticeId::NoticeGameSettingUI});
}

/// What the device remembers of the account waits for the server's word: it could refuse the binding.
void AccountSettingPage::OnGoogleSignInAuthentication(const std::string&, const std::string&, const std::string& userId,
                                                      const std::string&, const std::string& authCode) {
    // The server gets the MD5 of the Google user id, not the id itself, together with the
    // authorization code.
    CommonServices::ServerManager().SBind.SendData(ILoginUser::GOOGLE, StringExtensions::ToMD5(userId, false),
                                                   authCode);
    // Comes after the code is sent; the Google session on the device isn't needed for the binding
    // any more.
    GoogleSignInMgr::Get().OnSignOut();
}

void AccountSettingPage::OnGoogleSignInError(const std::string& error) {
    Log::Warning("OnGoogleSignInError: {}", error);
    ShowPopupText(Text("Google 登錄失敗!"));
}

void AccountSettingPage::OnGoogleSignInCancel() {
    ShowPopupText(Text("Google 登錄取消。"));
}

// ---- on which server

void AccountSettingPage::SetUpServer() {
    // Listens before AskForServers below, so that the answer finds a listener.
    subscriptions.Listen<&AccountSettingPage::OnServerList>(CommonServices::ClientManager().CServerList);
    changeServerText->SetText(Text("settings00049", PlayerSetting::Login::serverId));
    Extensions::On(*changeServerBtn, [this] { changeServerUI->Show(); });
    ChangeServerUI::AskForServers();
}

void AccountSettingPage::OnServerList(const DataPacket::CServerList& packet) {
    changeServerUI->RefreshUI(packet.serverList);
}

// ---- pages, and the ways out

void AccountSettingPage::SetUpPages() {
    const std::pair<Ref<ButtonPlus>, WebUrlType> pages[] = {{announcementBtn, WebUrlType::Announcement},
                                                            {customerServiceBtn, WebUrlType::CustomerService},
                                                            {agreementBtn, WebUrlType::ServiceAgreement},
                                                            {facebookBtn, WebUrlType::SocialFacebook},
                                                            {discordBtn, WebUrlType::SocialDiscord}};
    // Copies the page type into the handler, because the array is local and gone by the time a
    // button is pressed. Another web page needs just one more pair above.
    for (const auto& [button, page] : pages) Extensions::On(*button, [page = page] { EWebViewerUI::Emit(page); });
}

void AccountSettingPage::SetUpWaysOut() {
    deleteAccText->SetText(Text("settings00017"));
    Extensions::On(*deleteAccBtn, [] {
        // The press alone sends nothing; the request to revoke the login goes out from the confirm
        // handler.
        ShowConfirm(ConfirmMessageArgs{.content = Text("settings00018"),
                                       .confirm = [] { CommonServices::ServerManager().SRevokeLogin.SendData(0); }});
    });
    Extensions::On(*switchAccBtn, [] {
        ShowConfirm(ConfirmMessageArgs{.content = Text("settings00044"), .confirm = [] {
                                           // Both remembered values are cleared before the
                                           // restart, so that the game doesn't come up with the
                                           // old login type and id. Keep RestartGame last.
                                           PlayerSetting::Login::userLoginType.Set(ILoginUser::NONE);
                                           PlayerSetting::Login::userLoginNid.Set({});
                                           CommonServices::MainFlowManager().RestartGame();
                                       }});
    });
}

}  // namespace client
