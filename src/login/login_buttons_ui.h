/*
 * Declares the login panel, which is a UI page and also the receiver of the Google sign-in's
 * results.
 */
#pragma once

#include "login/google_sign_in.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace client {

class ButtonPlus;

/// The ways to log in. They work once the player has agreed to the terms.
class LoginButtonsUI : public UIBase, public IGoogleSignInListener {
    // The two OPTIONAL buttons may be missing from the scene, so code has to test them before use.
    // The other fields are used without a test and must be there.
    DESCRIBE(LoginButtonsUI, UIBase,
             FIELDS(btn_Corvane, btn_Google, OPTIONAL(btn_Apple), btn_Guest, txt_Guest, OPTIONAL(btn_Steam),
                    agreementGroup, tgl_Agreement),
             OPERATIONS(OnClickAgreement))

 public:
    void OnGoogleSignInAuthentication(const std::string& displayName, const std::string& email,
                                      const std::string& userId, const std::string& idToken,
                                      const std::string& authCode) override;
    void OnGoogleSignInError(const std::string& error) override;
    void OnGoogleSignInCancel() override;

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    // Takes back the registration made in InitOnceComponents, so that the sign-in manager does not
    // call a panel that is gone.
    void Destroyed() override { GoogleSignInMgr::Get().Forget(this); }
    void OnClickAgreement(bool isOn);
    Task<> SignInWithAccount();

    Ref<ButtonPlus> btn_Corvane, btn_Google, btn_Apple, btn_Guest, btn_Steam;
    Ref<Label> txt_Guest;
    Ref<SceneObject> agreementGroup;
    Ref<Toggle> tgl_Agreement;
};

}  // namespace client
