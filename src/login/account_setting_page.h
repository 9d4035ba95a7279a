/*
 * Declares the account page as both a scene component and the listener for Google sign-in. Started
 * runs the SetUp methods once; after that, control comes back through button presses, the
 * subscriptions and the listener's overrides. RefreshBind is the one step that others may call,
 * since it just redraws from the login data.
 */
#pragma once

#include "core/subscriptions.h"
#include "login/google_sign_in.h"

namespace DataPacket {
struct CServerList;
}
namespace engine {
class Label;
}

namespace client {

class ButtonPlus;
class ChangeServerUI;
class NoticeItem;
enum class WebUrlType;

/// The settings' page of the account: who plays, by what else he can log in, on which server, and the way out.
class AccountSettingPage : public Component, public IGoogleSignInListener {
    // Each Ref member below is listed here by its own name, so renaming one means changing both
    // places.
    DESCRIBE(AccountSettingPage, Component,
             FIELDS(accountIdText, copyGuidBtn, bindAmbrelleBtn, AlreadyBindAmbrelle, bindGoogle, bindGoogleBtn,
                    AlreadyBindGoogle, ambrelleNotice, googleNotice, changeServerBtn, changeServerText, changeServerUI,
                    announcementBtn, customerServiceBtn, agreementBtn, facebookBtn, discordBtn, versionText,
                    switchAccBtn, deleteAccBtn, deleteAccText))

 public:
    /// Shows what the account is bound to.
    void RefreshBind();

 private:
    void Started() override;
    // Undoes the SetListener of SetUpBindings. Without it a sign-in that ends late could call into
    // a destroyed page.
    void Destroyed() override { GoogleSignInMgr::Get().Forget(this); }

    void SetUpBindings();
    void SetUpServer();
    void SetUpPages();
    void SetUpWaysOut();
    void OnServerList(const DataPacket::CServerList& packet);

    void OnGoogleSignInAuthentication(const std::string& displayName, const std::string& email,
                                      const std::string& userId, const std::string& idToken,
                                      const std::string& authCode) override;
    void OnGoogleSignInError(const std::string& error) override;
    void OnGoogleSignInCancel() override;

    Ref<Label> accountIdText, changeServerText, versionText, deleteAccText;
    Ref<ButtonPlus> copyGuidBtn, bindAmbrelleBtn, bindGoogleBtn, changeServerBtn, announcementBtn, customerServiceBtn,
        agreementBtn, facebookBtn, discordBtn, switchAccBtn, deleteAccBtn;
    // bindGoogle follows whether Google sign-in is available on the device, while bindGoogleBtn
    // follows whether the account is already bound.
    Ref<SceneObject> AlreadyBindAmbrelle, bindGoogle, AlreadyBindGoogle;
    Ref<NoticeItem> ambrelleNotice, googleNotice;
    Ref<ChangeServerUI> changeServerUI;
    Subscriptions subscriptions{this};
};

}  // namespace client
