/*
 * Drives the client's login from its opening scene to the hub, against a server that the fixture
 * owns. Start() installs the small world, then Begin() points the config at that server and loads
 * "Init"; the other helpers build on the page this leads to. Nearly all of them wait by stepping
 * the engine until a state, page or object shows. A fatal assertion leaves just the helper it
 * stands in, so the calling test runs on unless it checks for failures itself.
 */
#pragma once

#include "app/roads/sight.h"
#include "app/settings/config_setting.h"
#include "core/settings/player_setting.h"
#include "core/subscriptions.h"
#include "engine/asset/scene_loader.h"
#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "login/login_manager.h"
#include "standin/server.h"
#include "standin/tables.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"
#include "tests/support/small_world.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"

namespace client {

/// The program with its own catalog, and servers on this machine.
class LoginTest : public EngineTest {
 protected:
    void Start() {
        SmallWorld::Install();
        Begin();
    }
    // Apart from Start() for tests that install a world of their own first. The config must be set
    // before "Init" loads, since the login takes its addresses from there.
    void Begin() {
        auto config = ConfigSetting::Get();
        config.game = config.review = server.LoginUrl();
        config.accounts = {.apiUrl = server.AccountServiceUrl(),
                           .clientId = "client",
                           .appId = "game",
                           .secretKey = "key",
                           .loginPage = "",
                           .pageAppId = ""};
        ConfigSetting::Set(config);
        engine::LoadScene("Init").Forget();
        ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::LoginButtonsUI) && !LoadingUI::Showing(); }));
    }
    static LoginManager& Login() { return CommonServices::LoginManager(); }
    static bool IsIn(LoginManager::State state) { return Login().CurrentState() == state; }
    static bool InHub() {
        return Scenes::CurrentName() == "MainScene" && UI().CheckIsShowing(UIType::MainUI2D) &&
               !UI().IsSceneTransitionRunning();
    }
    static bool Tap(const std::string& name) {
        const auto place = Sight::PlaceOf(name);
        if (place) Finger().Tap(*place);
        return place.has_value();
    }
    /// Once a finger reaches it.
    static void Press(const std::string& name) {
        ASSERT_TRUE(StepUntil([&] { return Tap(name); })) << name << ": " << Sight::WhyNot(name);
    }
    static bool IsThere(const char* name) {
        const auto* object = Scenes::Find(name);
        return object && object->IsActive();
    }
    static void ShowSignIn() {
        const auto show = UI().Show(UIType::AmbrelleSignInUI);
        ASSERT_TRUE(StepUntil([&] { return show.IsDone(); }));
    }
    static void SignIn(const std::string& account) {
        // Reports a finished sign-in without touching the page. The doubled braces are literal
        // ones for fmt: "new" gives user_id "user-new" and account "new".
        Notify(NotifyKey::OnAmbrelleSignIn,
               fmt::format(R"({{"code": "100", "user_id": "user-{0}", "account": "{0}", "token": "t"}})", account));
    }
    /// From the page, as a guest or whoever has logged in already.
    void PlayToHub() {
        // Whoever has a login type already is not logged in again, just waited for. State and
        // button are both awaited, as one may come before the other.
        if (PlayerSetting::Login::userLoginType() == ILoginUser::NONE) Login().OnClickGuestLogin({});
        ASSERT_TRUE(
            StepUntil([] { return IsIn(LoginManager::State::GameLoginWaitingForUser) && IsThere("btn_StartGame"); }));
        Press("btn_StartGame");
        ASSERT_TRUE(StepUntil(&InHub));
    }
    static std::string Message() {
        const auto* dialog = UI().GetUI(UIType::ConfirmMessage);
        // Without a dialog the text is empty, so a check for a part of it fails instead of
        // crashing.
        return dialog ? dialog->Object().FindDeep("Content")->Get<Label>()->Text() : "";
    }
    /// Waits for the message, and confirms it.
    static void AnswerMessage() {
        ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
        Press("Confirm");
    }

    // Declared before the server, so the tables can be read before it is built and until after it
    // is destroyed.
    struct SmallTables {
        SmallTables() { standin::ReadTablesFrom(&SmallWorld::PlaceOf); }
        ~SmallTables() { standin::ReadTablesFrom({}); }
    } tables;
    standin::Server server;
};

}  // namespace client
