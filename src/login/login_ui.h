#pragma once

#include "engine/task/generation.h"
#include "login/login_manager.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Label;
}

namespace client {

class ButtonPlus;

/// The login page. Each time it is shown a login begins; the start button appears once the server knows the player.
class LoginUI : public UIBase, public ILoginListener {
    DESCRIBE(LoginUI, UIBase,
             FIELDS(go_StartOp, go_LoadingBar, btn_StartGame, btn_Announcement, btn_CustomerService, btn_Repair,
                    btn_ChangeAcc, txt_Version, OPTIONAL(connecting), bgmKey))

 public:
    void DoCreateChar() override;
    void OnLoginSuccess(int loginType) override;
    void RePairLogin() override;
    void OnShowLoadingBar(bool isShow) override;

    /// Tells that the server could not be reached; not when that only led to the one for store reviews.
    void HandleErrorMessageDisplay();
    /// Before the game opens for everyone, the player is told when that is.
    static Task<> CheckGameOpenTime();

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;

    /// Says that it still tries while a server keeps the player waiting.
    void Update() override;

    void PreLogin();
    Task<> DelayRePairLogin();
    void ShowStart(bool isShown);
    void StartGame();
    void ChangeAccount();
    static void Repair();
    static Task<> PlayWorldviewThenCreateChar();

    Ref<SceneObject> go_StartOp, go_LoadingBar;
    Ref<ButtonPlus> btn_StartGame, btn_Announcement, btn_CustomerService, btn_Repair, btn_ChangeAcc;
    Ref<Label> txt_Version;
    Ref<SceneObject> connecting;
    std::string bgmKey;
    Generation repairs{this};
    bool isFirstReconnectInReview = true;
};

/// What the login page's own buttons do beside the login.
class LoginUIUpdate : public Component {
    DESCRIBE(LoginUIUpdate, Component, OPERATIONS(OnSetting, OnCloseGame))

 private:
    void OnSetting();
    void OnCloseGame();
};

}  // namespace client
