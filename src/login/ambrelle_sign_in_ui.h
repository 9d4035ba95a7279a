#pragma once

#include "core/subscriptions.h"
#include "login/ambrelle_sdk.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace engine {
class InputField;
}

namespace client {

class ButtonPlus;

/// Signs the player in with the publisher's game account, or binds that account to the character. The publisher's page
/// opens over it where there is one; the fields do the same.
class AmbrelleSignInUI : public UIBase {
    DESCRIBE(AmbrelleSignInUI, UIBase, FIELDS(account, password, clearAcc, clearPwd, forgetPwd, signIn))

 public:
    enum class OperationType { Login = 0, Bind = 1 };

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;

    Task<> OnClickSignIn();
    /// The publisher's page is done.
    void OnAmbrelleSignIn(const std::string& json);
    /// False when the service refused, which the player is told.
    bool Accept(const std::string& json);

    CoveredRequest asking{this};
    OperationType _operationType = OperationType::Login;
    Ref<InputField> account, password;
    Ref<ButtonPlus> clearAcc, clearPwd, forgetPwd, signIn;
    Subscriptions subscriptions{this};
};

}  // namespace client
