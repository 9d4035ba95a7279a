/*
 * Shows a web page, or a help text of the game's own when the address begins with
 * Config::WebUrl::ownPage. Open makes the page and sends its reports through Post back to this
 * screen, where OnPageFinished reveals it and OnMessage passes on what it says. page is the
 * current one, against which late reports are checked. OnClose lets go of it, notifies the rest of
 * the game and then runs closeAction.
 */
#include "ui/system/web_viewer_ui.h"

#include <boost/json/parse.hpp>

#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/neighbours.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/posted_jobs.h"
#include "engine/device/services.h"
#include "engine/device/web_page.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(WebViewerUI)
REGISTER(OpenWebViewer)

WebViewerUI::WebViewerUI() = default;
WebViewerUI::~WebViewerUI() = default;

void WebViewerUI::OnShow(const Arg& obj) {
    if (const auto* data = obj.As<WebViewerData>()) {
        checkBoxText->SetText(Text("410059"));
        ShowCheckBox(data->showHideTodayToggle);
        closeAction = data->closeCallBack;
        Open(data->url);
    } else if (const auto* url = obj.As<std::string>()) {
        ShowCheckBox(false);
        Open(*url);
    }
}

void WebViewerUI::ShowCheckBox(bool shows) {
    checkBox->Object().SetActive(shows);
    checkBoxText->Object().SetActive(shows);
}

void WebViewerUI::Open(const std::string& url) {
    if (url.starts_with(Config::WebUrl::ownPage)) return ShowOwnPage(url.substr(Config::WebUrl::ownPage.size()));
    Log::Warning(" >>>> OpenURL >>>>");
    page = Platform<Viewers>::Get().MakeWebPage();
    // A page may report from another thread, and when it has long been replaced.
    const auto whileOpen = [self = Ref<WebViewerUI>(this), from = std::weak_ptr(page)](auto job) {
        // Both tests run with the job, not when it is queued, as screen and page can go in
        // between. The pointer is weak because the page holds these callbacks and would otherwise
        // keep itself alive.
        Post([=] {
            if (self && !from.expired() && from.lock() == self->page) job(*self);
        });
    };
    page->onFinished = [whileOpen](int status, const std::string& address) {
        whileOpen([=](WebViewerUI& viewer) { viewer.OnPageFinished(status, address).Forget(); });
    };
    page->onMessage = [whileOpen](const std::map<std::string, std::string>& arguments) {
        whileOpen([=](WebViewerUI& viewer) { viewer.OnMessage(arguments); });
    };
    const bool opens = page->Load(url);
    // The text is hidden only when a page has opened inside the game.
    stateText->Object().SetActive(!opens || !page->IsEmbedded());
    stateText->SetText(Text(opens ? "web_in_browser" : "web_not_opened"));
}

void WebViewerUI::ShowOwnPage(const std::string& name) {
    // The name picks both texts: "pay" leads to "help_pay_title" and "help_pay_text".
    stateText->Object().SetActive(true);
    stateText->SetText(
        Format("<b><size=36>{0}</size></b>\n\n{1}", Text("help_" + name + "_title"), Text("help_" + name + "_text")));
}

Task<> WebViewerUI::OnPageFinished(int status, std::string url) {
    if (status != 200) co_return;
    // What follows the question mark stays out of the log: "page?x=1" is written as "page".
    Log::Info("Page loaded successfully: {}", url.substr(0, url.find('?')));
    // Kept for comparison, since another page may have taken its place during the frame of
    // waiting.
    const auto finished = page;
    co_await NextFrame(DisplayToken());
    if (finished == page) finished->Show();
}

void WebViewerUI::OnMessage(const std::map<std::string, std::string>& arguments) {
    const auto result = arguments.find("result");
    boost::system::error_code error;
    // A missing result gives a null value, and so does text that cannot be parsed, as the error
    // code keeps parse from throwing. Both end at the check below, like JSON that is not an
    // object.
    const auto message = result == arguments.end() ? boost::json::value() : boost::json::parse(result->second, error);
    const auto* json = message.if_object();
    if (!json) return Log::Warning("[WebView] a message without a result that can be read");
    // A sign-in is a secret and stays out of the log.
    if (json->contains("code")) return Notify(NotifyKey::OnAmbrelleSignIn, result->second);

    Log::Info("[WebView] 收到網頁端訊息: {}", result->second);
    const auto* name = json->if_contains("ui_id");
    auto* events = IUiEvents::Current();
    // The name is optional. Unlike a sign-in, which returns above, any other readable message
    // closes the screen, whether it opened something or not.
    if (events && name && name->is_string()) events->SetUiEvent(std::string(name->get_string()), json);
    Close();
}

void WebViewerUI::OnClose() {
    // The tick counts only if the box was on offer; one left from an earlier page must not hide
    // anything.
    if (checkBox->Object().IsSwitchedOn() && checkBox->IsOn())
        PlayerSetting::DailyPopup::SetAnnouncementHideToday(true);
    if (const auto closed = std::exchange(page, nullptr)) closed->ClearCache();
    Notify(NotifyKey::CloseAmbrelleSignInUI);
    Notify(NotifyKey::CheckUiQueueFlag);
    // Emptied before it runs, so that an action which shows this screen again can leave a new one.
    if (const auto action = std::exchange(closeAction, nullptr)) action();
}

void OpenWebViewer::OpenWebUrl() {
    Notify(NotifyKey::ShowUI, UIType::WebViewerUI, Config::WebUrl::GetEndpoint(urlType, 0));
}

void EWebViewerUI::Emit(const std::string& endpoint) {
    UI().Show(UIType::WebViewerUI, WebViewerData{endpoint}).Forget();
}

}  // namespace client
