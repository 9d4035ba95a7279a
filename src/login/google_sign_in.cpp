#include "login/google_sign_in.h"

#include "core/string_tool.h"
#include "engine/base/process_state.h"

namespace client {

namespace {
ProcessState<GoogleSignInMgr> manager;
}

GoogleSignInMgr& GoogleSignInMgr::Get() {
    return *manager;
}

void GoogleSignInMgr::OnSignIn() {
    Report("Calling SignIn");
    if (listener) listener->OnGoogleSignInError(Text("login_not_on_this_platform"));
}

void GoogleSignInMgr::OnSignOut() {
    Report("Calling SignOut");
}

void GoogleSignInMgr::OnDisconnect() {
    Report("Calling Disconnect");
}

}  // namespace client
