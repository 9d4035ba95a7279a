/*
 * Passes a sign-in request to the platform and brings its outcome back to the one registered
 * listener, with progress texts going to AddMessage if it is set. Requests are numbered, and an
 * answer counts only while its number is still the newest.
 */
#include "login/google_sign_in.h"

#include "app/settings/config_setting.h"
#include "core/string_tool.h"
#include "engine/base/posted_jobs.h"
#include "engine/base/process_state.h"

namespace client {

namespace {
ProcessState<GoogleSignInMgr> manager;
}

GoogleSignInMgr& GoogleSignInMgr::Get() {
    return *manager;
}

bool GoogleSignInMgr::IsAvailable() const {
    return Platform<SignIn>::Get().IsAvailable();
}

void GoogleSignInMgr::OnSignIn() {
    Report("Calling SignIn");
    // Ends like a failed sign-in, so the screen hears of it through the same path, but before this
    // call returns.
    if (!IsAvailable())
        return OnAuthenticationFinished(SignIn::Outcome::Failed, {}, Text("login_not_on_this_platform"));
    // If a second request begins while the first is open, newest becomes 2 and the answer to 1 is
    // dropped. The posted job copies outcome, account and error, since the references may not
    // outlast the callback. The number is compared inside the job, just before delivery.
    const auto answered = [asked = ++newest](auto outcome, const auto& account, const auto& error) {
        Post([=] {  // it may come on another thread
            if (asked == Get().newest) Get().OnAuthenticationFinished(outcome, account, error);
        });
    };
    Platform<SignIn>::Get().Start(ConfigSetting::Get().googleClientId, answered);
}

void GoogleSignInMgr::OnAuthenticationFinished(SignIn::Outcome outcome, const SignIn::Account& account,
                                               const std::string& error) {
    switch (outcome) {
        case SignIn::Outcome::Failed:
            Report("Got Error: " + error);
            // The listener may be null, as a screen can withdraw through Forget while a request is
            // open.
            if (listener) listener->OnGoogleSignInError(error);
            return;
        case SignIn::Outcome::Cancelled:
            if (listener) listener->OnGoogleSignInCancel();
            return Report("Canceled");
        case SignIn::Outcome::Done:
            if (listener)
                listener->OnGoogleSignInAuthentication(account.displayName, account.email, account.userId,
                                                       account.idToken, account.authCode);
            Report("Welcome: " + account.displayName);
            Report("Email: " + account.email);
    }
}

void GoogleSignInMgr::OnSignOut() {
    Report("Calling SignOut");
    Platform<SignIn>::Get().SignOut();
}

void GoogleSignInMgr::OnDisconnect() {
    Report("Calling Disconnect");
    Platform<SignIn>::Get().Disconnect();
}

}  // namespace client
