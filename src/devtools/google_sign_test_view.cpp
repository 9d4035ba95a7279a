/*
 * Connects three buttons to the one GoogleSignInMgr and shows what it reports. The manager's
 * messages come back through its AddMessage callback, go to the log, and appear in the label with
 * the newest on top. The callback points to this component, so it is set on creation and taken
 * away on destruction.
 */
#include <deque>

#include "core/control_bindings.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "login/google_sign_in.h"

namespace client {
namespace {

/// Signs in and out with a Google account, and shows what the service says: `./play --screen GoogleSignTestView`.
class GoogleSignTestView : public Component {
    DESCRIBE(GoogleSignTestView, Component, FIELDS(btn_SignIn, btn_SignOut, btn_Disconnect, txt_Message))

 private:
    void Created() override {
        googleSignInMgr.AddMessage = [this](const std::string& message) { AddMessage(message); };
        Extensions::On(*btn_SignIn, [this] { googleSignInMgr.OnSignIn(); });
        Extensions::On(*btn_SignOut, [this] { googleSignInMgr.OnSignOut(); });
        Extensions::On(*btn_Disconnect, [this] { googleSignInMgr.OnDisconnect(); });
    }
    // The manager is shared and may outlive this view; a callback left behind would call into a
    // destroyed object.
    void Destroyed() override { googleSignInMgr.AddMessage = {}; }
    void AddMessage(const std::string& message) {
        Log::Line(LogLevel::Info, message);
        messages.push_front(message);
        // One message is added at a time, so dropping one is enough to keep ten. The oldest is at
        // the back.
        if (messages.size() > 10) messages.pop_back();
        txt_Message->SetText(fmt::format("{}", fmt::join(messages, "\n")));
    }

    Ref<Button> btn_SignIn, btn_SignOut, btn_Disconnect;
    Ref<Label> txt_Message;

    GoogleSignInMgr& googleSignInMgr = GoogleSignInMgr::Get();
    std::deque<std::string> messages;  // the newest first
};
REGISTER(GoogleSignTestView)

}  // namespace
}  // namespace client
