/*
 * Signs in with an account and password, or takes the result of the embedded web page, and brings
 * both to Accept as the same JSON. Accept checks the answer and then follows the operation type
 * that OnShow stored: it binds the account through the server, or remembers it and starts the
 * login. Closing is left to the callers, since each way in leaves a different screen on top.
 */
#include "login/ambrelle_sign_in_ui.h"

#include "app/settings/config_setting.h"
#include "core/common_services.h"
#include "core/control_bindings.h"
#include "core/settings/player_setting.h"
#include "core/web_request.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/scene/register.h"
#include "login/login_manager.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(AmbrelleSignInUI)

namespace {

/// What the service answers to a sign-in.
struct SignIn {
    static constexpr int success = 100;

    // Starts as 0, which isn't the success code, so an answer that can't be read counts as a
    // refusal.
    int code = 0;
    std::string msg, user_id, account, token;
    RECORD(SignIn, code, msg, user_id, account, token)
};

void ShowFailure(const std::string& message) {
    Log::Warning("登入失敗 : {}", message);
    Notify(NotifyKey::AppendTextBgBuffer, message);
}

}  // namespace

void AmbrelleSignInUI::InitOnceComponents() {
    password->SetKind(InputKind::Password);
    subscriptions.Listen<&UIBase::Close>(NotifyKey::CloseAmbrelleSignInUI);
    subscriptions.Listen<&AmbrelleSignInUI::OnAmbrelleSignIn>(NotifyKey::OnAmbrelleSignIn);
}

void AmbrelleSignInUI::InitOnceEvents() {
    Extensions::On(*signIn, [this] { OnClickSignIn().Forget(); });
    password->submitted.Add([this](const std::string&) { OnClickSignIn().Forget(); });
    Extensions::On(*clearAcc, [this] { account->SetText({}); });
    Extensions::On(*clearPwd, [this] { password->SetText({}); });
    Extensions::On(*forgetPwd, [] { EWebViewerUI::Emit(WebUrlType::ForgotPassword); });
}

void AmbrelleSignInUI::OnShow(const Arg& obj) {
    _operationType = obj.To<OperationType>();
    const auto& service = ConfigSetting::Get().accounts;
    // Without a login page configured, the player stays with the input fields of this screen.
    if (service.loginPage.empty()) return;
    // The app id is escaped because it comes from the settings; the token consists of Base64Url
    // characters and dots, which a URL takes as they are.
    const std::string url = service.loginPage + "/embed/embed_login?appid=" + EscapeUrl(service.pageAppId) +
                            "&token=" + AmbrelleSDK::GetToken();
    UI().ShowNext(UIType::WebViewerUI, WebViewerData{.url = url}).Forget();
}

void AmbrelleSignInUI::OnAmbrelleSignIn(const std::string& json) {
    if (Accept(json)) UI().Back();
}

Task<> AmbrelleSignInUI::OnClickSignIn() {
    // Both the button and the submit of the password field lead here, so a second press during a
    // request is dropped.
    if (asking.IsPending()) co_return;
    // UserLogin makes up to two requests in a row with a timeout of 30 seconds each, and 2 * 30
    // gives 60. Change this along with the timeout in Ask.
    constexpr double patience = 60;  // of two requests, each of which ends by itself
    asking.Send({.name = "sign-in", .seconds = patience, .cover = CoveredRequest::Cover::None, .leavesServer = true})
        .Forget();
    // The screen may be destroyed during the wait. The Ref is tested right after it, before any
    // member is touched again.
    const Ref<AmbrelleSignInUI> self(this);
    const auto response = co_await AmbrelleSDK::UserLogin(account->Text(), password->Text());
    if (!self) co_return;
    // Ends the pending state on success and failure alike; otherwise the check at the top would
    // drop the next try.
    asking.Answer();
    if (!response.isSuccess) co_return ShowFailure(response.text);
    if (!Accept(response.text)) co_return;
    if (_operationType == OperationType::Bind)
        UI().Back();  // to the settings
    else
        Close();
}

bool AmbrelleSignInUI::Accept(const std::string& json) {
    SignIn result;
    const auto parsed = ParseJson(json);
    if (parsed) ReadValue(*parsed, result);
    // Without a user id there is no account to log in with, whatever the code says.
    if (result.code != SignIn::success || result.user_id.empty()) {
        // Prefers the service's own message and falls back to a general text, for example when the
        // answer wasn't JSON and msg stayed empty.
        ShowFailure(result.msg.empty() ? Text("400000") : result.msg);
        return false;
    }
    if (_operationType == OperationType::Bind) {
        CommonServices::ServerManager().SBind.SendData(ILoginUser::CORVANE, result.user_id, result.token);
    } else {
        // The account and user id are stored before the login starts. A binding stores neither,
        // since the server may still refuse it.
        PlayerSetting::Login::userLoginNid.Set(result.account);
        PlayerSetting::Login::userCorvaneUUID.Set(result.user_id);
        CommonServices::LoginManager().OnClickCorvaneLogin(result.token);
    }
    return true;
}

}  // namespace client
