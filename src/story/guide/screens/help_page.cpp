#include "story/guide/screens/help_page.h"

#include "engine/base/process_state.h"
#include "engine/task/permit.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/web_viewer_ui.h"

namespace client {
namespace {

ProcessState<Turnstile> opening;

}  // namespace

Task<bool> ShowHelpPage(std::string address, CancelToken token) {
    const auto permit = co_await opening->Enter(token);
    co_await Until([] { return !UI().CheckIsShowing(UIType::WebViewerUI); }, token);
    co_return co_await UI().Show(UIType::WebViewerUI, WebViewerData{.url = address});
}

}  // namespace client
