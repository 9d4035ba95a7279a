// Servers that cut, fall silent or close on the way into the game.

#include "tests/login/login_test.h"

#include "app/main_flow.h"
#include "core/common_services.h"
#include "data/state/data_center.h"
#include "login/change_server_transition.h"
#include "net/mud_server_mgr.h"
#include "tests/support/fake_server.h"
#include "world/maps/scene_data_manager.h"

namespace client {
namespace {

using State = LoginManager::State;
using namespace DataPacket;
using testing::HasSubstr;

class LostConnectionTest : public LoginTest {
 protected:
    /// The connection is cut, and when the player comes back the server does not answer his login.
    void ComeBackToSilence() {
        // The silence is set before the cut, so that the new connection already meets it: the
        // login to the game server goes unanswered, and the state stays at the wait for it.
        server.Change({.silentFrom = SLogin().Id()});
        server.CutConnections();
        AnswerMessage();
        ASSERT_TRUE(StepUntil([] { return IsIn(State::ReconnectGameLoginWaitServerReady); }));
    }
};

TEST_F(LostConnectionTest, ALostConnectionLeadsBackToTheHubWithNothingDoubled) {
    Start();
    ShowSignIn();
    SignIn("settled");
    PlayToHub();
    const auto& state = Player();
    // Both sizes are taken before the cut. If the second login added its data to what is there
    // instead of replacing it, they would have grown by the end.
    const auto pets = state.pets.Size(), treasures = state.treasures.Size();
    ASSERT_GT(pets, 0);
    server.CutConnections();
    AnswerMessage();
    // The two logins are the first one and the one after the cut. The request goes out at each
    // step of the wait, so that some fall into the span where the connection is back but the
    // player is not yet logged in.
    ASSERT_TRUE(StepUntil([&] {
        CommonServices::ServerManager().SLook.SendData("me");  // which the server takes from nobody but a player
        return server.GameLogins() == 2 && IsIn(State::CheckBind);
    }));
    EXPECT_TRUE(StepUntil([] { return InHub(); }));
    EXPECT_EQ(state.pets.Size(), pets);
    EXPECT_EQ(state.treasures.Size(), treasures);

    Login().SetReconnectTicket("");
    EXPECT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); })) << "the server may still dismiss him";
}

TEST_F(LostConnectionTest, NobodyTouchesWhatASlowServerIsAboutToClose) {
    Start();
    ShowSignIn();
    SignIn("settled");
    PlayToHub();
    UI().Show(UIType::MailUI).Forget();
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::MailUI); }));
    // The server turns slow only once the mail page is open, so the way to the hub is quick and
    // the reconnection is not. The ten steps of 0.3 below, 3 in all, then suffice for the login to
    // count as kept waiting.
    server.Change({.latency = 1});
    server.CutConnections();
    AnswerMessage();
    ASSERT_TRUE(StepUntil([] { return IsIn(State::ReconnectGameLoginWaitServerReady); }));
    for (int i = 0; i < 10; ++i) Step(0.3);
    ASSERT_TRUE(Login().IsKeptWaiting());
    // Looked at in each step until the mail page closes: as long as it is open, the freeze must
    // lie over it. HasFailure() ends the wait at the first breach instead of repeating the same
    // failure.
    ASSERT_TRUE(StepUntil([] {
        const bool isOpen = UI().CheckIsShowing(UIType::MailUI);
        EXPECT_TRUE(!isOpen || UI().CheckIsShowing(UIType::FreezeUI));
        return !isOpen || HasFailure();
    }));
    EXPECT_TRUE(StepUntil([] { return !UI().CheckIsShowing(UIType::FreezeUI); }));
}

TEST_F(LostConnectionTest, AServerMaySendAPlayerOnWhoComesBackToIt) {
    Start();
    PlayToHub();
    ComeBackToSilence();
    Pass(0.2);
    // Lifting the silence comes before the move, or the login on server 2 would go unanswered as
    // well. The move reuses the address and the reconnect ticket that the login already holds.
    server.Change({});
    Login().MoveToServer(2, Login().loginData.wsUrl, Login().loginData.reconnectTicket);
    EXPECT_TRUE(StepUntil([this] { return server.GameLogins() == 2 && InHub(); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage));
}

TEST_F(LostConnectionTest, ALossOnTheWayToAnotherServerIsNoneAnyMore) {
    Start();
    PlayToHub();
    const auto change = ChangeServerTransition::Begin(3);
    // The loss is reported while the change is still under way. Passing some time after its end
    // gives a late message the chance to show; without that, its absence would prove little.
    Login().CountAsLost(GAME_SERVER_ID);
    ASSERT_TRUE(StepUntil([&] { return change.IsDone(); }));
    Pass(0.5);
    EXPECT_TRUE(InHub());
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage));
}

TEST_F(LostConnectionTest, ACutOnTheWayLeadsToAPageThatSaysWhy) {
    for (const State cutAt : {State::LoginGuestWaiting, State::GameLoginWaitingForUser, State::CheckGameConnected}) {
        // Every round starts the program anew within one fixture. The states of the round before
        // have to go first, or they would run on beside the new ones.
        ProcessStateBase::DropAll();
        Start();
        Login().OnClickGuestLogin({});
        // A guest login halts at the page that waits for the player, so the third point is reached
        // only by entering the server from there.
        if (cutAt == State::CheckGameConnected) {
            ASSERT_TRUE(StepUntil([] { return IsIn(State::GameLoginWaitingForUser); }));
            Login().EnterToGameServer(0);
        }
        ASSERT_TRUE(StepUntil([&] { return IsIn(cutAt); }));
        // Again and again: one to the game server may just be on its way, and would take the player into the game.
        ASSERT_TRUE(StepUntil([&] {
            server.CutConnections();
            return UI().CheckIsShowing(UIType::ConfirmMessage);
        })) << int(cutAt);
        // On the way into the game he is asked whether to reconnect if the server has let him in just before.
        EXPECT_THAT(Message(), HasSubstr("was lost")) << int(cutAt);
        Pass(0.05);
        // One round answers with the Escape key and the other two with the button, so both ways
        // out of the message have to lead back to a login that works.
        if (cutAt == State::GameLoginWaitingForUser)
            Finger::Press(Key::Escape);
        else
            Press("Confirm");
        Pass(4);
        PlayToHub();
    }
}

// Each case makes the server fall silent at one request, and its way leads up to that request. The
// common part below then checks three things: no message after 29 steps of 1, a message after 10
// more, and a way into the hub once it is confirmed and the server speaks again.
TEST_F(LostConnectionTest, ASilentServerCountsAsLost) {
    using Options = standin::Server::Options;
    const auto logIn = [] {
        Login().OnClickGuestLogin({});
        ASSERT_TRUE(StepUntil([] { return IsIn(State::GameLoginWaitingForUser); }));
    };
    // The lambdas copy one another by [=], so the cases hold all they need and do not depend on
    // references to these locals.
    const auto enter = [=] {
        logIn();
        Login().EnterToGameServer(0);
    };
    struct Case {
        const char* when;
        Options server;
        std::function<void()> way;  ///< up to the request that gets no answer
    };
    const Case cases[] = {
        {"version", {.isSilent = true}, [] {}},
        {"login", {.silentFrom = MT_LLogin().Id()}, [] { Login().OnClickGuestLogin({}); }},
        {"result that nobody knows",
         {.loginResult = 50},
         [] {
             // Here an answer does come, with a result the login has no use for. The time that
             // passes lets it arrive before the count of silent steps starts; it must end like no
             // answer at all.
             Login().OnClickGuestLogin({});
             ASSERT_TRUE(StepUntil([] { return IsIn(State::LoginGuestWaiting); }));
             Pass(1);
         }},
        {"ticket", {.silentFrom = MT_LToken().Id()}, enter},
        {"full server",
         {.silentFrom = MT_LToken().Id(), .fullServers = 1},
         [=] {
             // The first attempt meets a full server, and its message may stay up for 60 without
             // being replaced. Confirming it leads to the request for a ticket, which gets no
             // answer. The last step lets the dialog go, as one still showing would fail the check
             // after the 29 steps.
             enter();
             ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
             EXPECT_THAT(Message(), HasSubstr("full"));
             Pass(60);
             EXPECT_THAT(Message(), HasSubstr("full")) << "who reads is not hurried";
             Press("Confirm");
             Step();
         }},
        {"game login",
         {.silentFrom = SLogin().Id()},
         [=] {
             enter();
             ASSERT_TRUE(StepUntil([] { return IsIn(State::Done); }));
         }},
        {"area",
         {.silentFrom = SSignal().Id()},
         [=] {
             enter();
             ASSERT_TRUE(StepUntil([] { return Login().HasPlayerData(); }));
         }},
        {"new character",
         {.silentFrom = MT_LNewChar().Id()},
         [] {
             ShowSignIn();
             SignIn("new");
             ASSERT_TRUE(StepUntil([] { return IsIn(State::CreateCharWaitingForUser); }));
             // The same character is asked for twice in a row, and the silence after that must
             // still be noticed in the usual time.
             for (const char* name : {"Mo", "Mo"})
                 Login().CreateNewChar(name, 1, 1, "", "", "", "", "", "", "", "", "", "");
             // PlayToHub() starts a guest login only for this type. With the account left in place
             // it would wait for a login that still lacks its character.
             PlayerSetting::Login::userLoginType.Set(ILoginUser::NONE);  // then a guest goes on
         }},
        {"reconnection",
         {},
         [this] {
             PlayToHub();
             ComeBackToSilence();
         }},
        {"change of the server",
         {},
         [this] {
             PlayToHub();
             // Silent only after the hub is reached, because the first login needs a ticket too.
             server.Change({.silentFrom = MT_LToken().Id()});
             ChangeServerTransition::Begin(3).Forget();
             ASSERT_TRUE(StepUntil([] { return IsIn(State::GameLoginWaitingForUser); }));
         }},
    };
    // The options are set before Start(), as the first case is silent from the very beginning.
    // Cases with empty options start with a server that answers and change it on their way.
    for (const auto& [when, silence, way] : cases) {
        SCOPED_TRACE(when);
        ProcessStateBase::DropAll();
        PlayerSetting::Localization::SetLanguage(1);
        server.Change(silence);
        Start();
        way();
        // The connection stays alive and carries traffic all the while. A time limit that any
        // packet could renew would never run out here.
        for (int i = 0; i < 29; ++i) {
            server.AskWhoIsThere();  // no answer to what the login has asked
            Step(1);
        }
        EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage));
        Pass(10);
        ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
        // The server answers again before the message is confirmed, since confirming may start the
        // next attempt at once.
        server.Change({});
        Press("Confirm");
        // Where the player lands depends on how far he had come: the hub, the page with the start
        // button, or the choice of a login. From the latter two he still has to play on.
        ASSERT_TRUE(StepUntil([] { return InHub() || IsThere("btn_StartGame") || IsIn(State::LoginWaitingForUser); }));
        if (!InHub()) PlayToHub();
    }
}

TEST_F(LostConnectionTest, ASlowWayIntoTheGameIsToldWhereItsBarStands) {
    // The checks compare texts, so the language is fixed to the one they are written in.
    PlayerSetting::Localization::SetLanguage(1);
    server.Change({.silentFrom = MT_LToken().Id()});
    Start();
    Login().OnClickGuestLogin({});
    ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); }));
    Press("btn_StartGame");
    ASSERT_TRUE(StepUntil([] { return Login().IsKeptWaiting(); }));
    Pass(0.05);
    EXPECT_EQ(Scenes::Find("LoadingUI")->FindDeep("Info")->Get<Label>()->Text(), "Connecting…");
    // The loading picture already covers the page and carries the note, so no freeze may lie over
    // it as well.
    EXPECT_FALSE(UI().CheckIsShowing(UIType::FreezeUI));
}

TEST_F(LostConnectionTest, OnlyThePlayerAnswersAMessage) {
    Start();
    ASSERT_TRUE(StepUntil([] { return IsIn(State::LoginWaitingForUser); }));
    server.CutConnections();
    const auto isTold = [] { return UI().CheckIsShowing(UIType::ConfirmMessage); };
    ASSERT_TRUE(StepUntil(isTold));
    // Counted once the message is up, so any rise afterwards is an attempt that nobody asked for.
    // Closing all popups must not pass for an answer either; only the restart below takes the
    // message away.
    const int attempts = Login().Attempts();
    UI().ClosePopupAll();
    Pass(5);
    EXPECT_TRUE(isTold());
    EXPECT_EQ(Login().Attempts(), attempts);

    CommonServices::MainFlowManager().RestartGame();
    ASSERT_TRUE(StepUntil([] { return IsIn(State::LoginWaitingForUser); }));
    EXPECT_FALSE(isTold());
}

TEST_F(LostConnectionTest, TheNoteOfAMaintenanceStaysUntilItIsRead) {
    enum { Maintenance = 99 };
    server.Change({.loginResult = Maintenance});
    Start();
    Login().OnClickGuestLogin({});
    const auto isTold = [] { return UI().CheckIsShowing(UIType::WebViewerUI); };
    ASSERT_TRUE(StepUntil(isTold));
    // The cut comes while the note is open. Even after 100 it must neither be replaced by a
    // message about the loss nor lead to another attempt behind it.
    const int attempts = Login().Attempts();
    server.CutConnections();
    Pass(100);
    EXPECT_TRUE(isTold());
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage));
    EXPECT_EQ(Login().Attempts(), attempts);
    UI().Close(UIType::WebViewerUI);
    PlayToHub();
}

TEST_F(LostConnectionTest, AMaintenanceEndsTheWayToAnotherServer) {
    enum { Maintenance = 99 };
    Start();
    PlayToHub();
    server.Change({.loginResult = Maintenance});
    // The maintenance is set after the hub is reached, so it is the login on the way to server 3
    // that meets it. The change stays unfinished as long as the note is open.
    const auto change = ChangeServerTransition::Begin(3);
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::WebViewerUI); }));
    Pass(0.05);
    EXPECT_FALSE(change.IsDone());
    Finger().Tap(*UI().GetUI(UIType::WebViewerUI)->Object().FindDeep("Close"));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::WebViewerUI)) << "it lies over the loading picture";
    // The change ends only after the note is closed. It leaves the player outside the hub, so once
    // the server accepts logins again he has to go in anew.
    Pass(0.5);
    EXPECT_TRUE(change.IsDone());
    server.Change({});
    PlayToHub();
}

TEST_F(LostConnectionTest, WhatLoadsWhenTheConnectionIsLostServesTheNextLogin) {
    // Begin() instead of Start(), which would install the ordinary world over this one. This
    // catalog can hold a load back and records what is read.
    auto& catalog = SmallWorld::InstallWithTroubles();
    Begin();
    Login().OnClickGuestLogin({});
    ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); }));
    Pass(0.05);
    // Held before the button is pressed, so the cut is sure to fall into the middle of this load.
    // It finishes only after the player is back at the login.
    catalog.Hold("GameData/npc_data.json");
    Press("btn_StartGame");
    const auto loads = [&] { return std::ranges::count(catalog.reads, "GameData/npc_data.json"); };
    ASSERT_TRUE(StepUntil([&] { return loads() == 1; }));
    server.CutConnections();
    AnswerMessage();
    Pass(10);
    catalog.Finish("GameData/npc_data.json");
    ASSERT_TRUE(StepUntil([] { return IsIn(State::GameLoginWaitingForUser) && IsThere("btn_StartGame"); }));
    Pass(2);
    // The finished load belongs to the abandoned login and must not carry the player on. The next
    // login uses its result, hence still one read.
    EXPECT_TRUE(IsIn(State::GameLoginWaitingForUser)) << "nobody has pressed the button again";
    EXPECT_EQ(loads(), 1);
    PlayToHub();
}

TEST_F(LostConnectionTest, TheOpeningFilmEndsWithItsLogin) {
    Start();
    ShowSignIn();
    SignIn("new");
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::VideoPlayerUI); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::LoginButtonsUI));
    server.CutConnections();
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
    Pass(0.05);
    // Forgotten before confirming, so that the login stops and waits for a choice instead of
    // taking up the new account, whose film would start again. PlayToHub() then goes on as a
    // guest.
    PlayerSetting::Login::userLoginType.Set(ILoginUser::NONE);
    Press("Confirm");
    ASSERT_TRUE(StepUntil([] { return IsIn(State::LoginWaitingForUser); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::VideoPlayerUI));
    PlayToHub();
}

TEST_F(LostConnectionTest, WhoIsLostWhileMakingACharacterComesBackToTheLogin) {
    Start();
    Login().OnClickGuestLogin({});
    ASSERT_TRUE(StepUntil([] { return IsIn(State::GameLoginWaitingForUser); }));
    // Loads another scene while the login still waits for the player, so that he is away from its
    // page when the cut comes. Confirming must bring back the scene as well as the button.
    const auto leave = SceneDataManager::LoadSceneWithMainUI("Scene000");
    ASSERT_TRUE(StepUntil([&] { return leave.IsDone(); }));
    server.CutConnections();
    AnswerMessage();
    ASSERT_TRUE(StepUntil([] { return Scenes::CurrentName() == "LoginPage" && IsThere("btn_StartGame"); }));
    PlayToHub();
}

}  // namespace
}  // namespace client
