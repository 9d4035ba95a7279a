#pragma once

#include <map>
#include <memory>

#include "app/settings/web_url.h"
#include "engine/ui/control.h"
#include "ui/framework/ui_base.h"

namespace engine {
class WebPage;
}

namespace client {

struct WebViewerData {
    std::string url;
    bool showHideTodayToggle = false;
    std::function<void()> closeCallBack = {};
};

/// Shows a web page, given by WebViewerData or its bare address. Where pages open in the system's browser, it says so.
/// A page within the game can hand over a sign-in, or name something that the game then opens.
class WebViewerUI : public UIBase {
    DESCRIBE(WebViewerUI, UIBase, FIELDS(stateText, checkBox, checkBoxText))

 public:
    WebViewerUI();
    ~WebViewerUI() override;

 private:
    void InitOnceComponents() override { ShowCheckBox(false); }
    void OnShow(const Arg& obj) override;
    void OnClose() override;

    void ShowCheckBox(bool shows);
    void Open(const std::string& url);
    void ShowOwnPage(const std::string& name);
    Task<> OnPageFinished(int status, std::string url);
    void OnMessage(const std::map<std::string, std::string>& arguments);

    Ref<Label> stateText, checkBoxText;
    Ref<Toggle> checkBox;
    std::shared_ptr<WebPage> page;
    std::function<void()> closeAction;
};

/// Opens a page of the game's from a button.
class OpenWebViewer : public Component {
    DESCRIBE(OpenWebViewer, Component, FIELDS(urlType), OPERATIONS(OpenWebUrl))

 public:
    void OpenWebUrl();

 private:
    WebUrlType urlType = WebUrlType::None;
};

/// Opens a page without waiting for its screen: `EWebViewerUI::Emit(WebUrlType::Announcement)`.
struct EWebViewerUI {
    static void Emit(WebUrlType type) { Emit(Config::WebUrl::GetEndpoint(type, 0)); }
    static void Emit(const std::string& endpoint);
};

}  // namespace client
