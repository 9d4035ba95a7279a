#pragma once

#include <functional>
#include <string>

#include "engine/device/services.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// A screen with a button for a Google account.
struct IGoogleSignInListener {
    virtual void OnGoogleSignInAuthentication(const std::string& displayName, const std::string& email,
                                              const std::string& userId, const std::string& idToken,
                                              const std::string& authCode) = 0;
    virtual void OnGoogleSignInError(const std::string& error) = 0;
    virtual void OnGoogleSignInCancel() = 0;

 protected:
    ~IGoogleSignInListener() = default;
};

/// Signs players in with their Google account, where the platform can.
class GoogleSignInMgr : public ProcessWide {
 public:
    static GoogleSignInMgr& Get();

    bool IsAvailable() const;
    /// The last screen with such a button hears of every outcome.
    void SetListener(IGoogleSignInListener* next) { listener = next; }
    void Forget(const IGoogleSignInListener* gone) {
        if (listener == gone) listener = nullptr;
    }

    void OnSignIn();
    void OnSignOut();
    /// Takes the game out of the account.
    void OnDisconnect();

    std::function<void(const std::string& progress)> AddMessage;

 private:
    void OnAuthenticationFinished(SignIn::Outcome outcome, const SignIn::Account& account, const std::string& error);
    void Report(const std::string& progress) const {
        if (AddMessage) AddMessage(progress);
    }

    IGoogleSignInListener* listener = nullptr;
    int newest = 0;  ///< of all that were begun; only this one counts
};

}  // namespace client
