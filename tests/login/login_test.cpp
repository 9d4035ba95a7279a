/*
 * Drives the login from its first page to the hub against a server whose behaviour can be changed
 * while it runs. A typical test calls Start() or Begin(), signs in as a guest or by name, and
 * leaves the remaining way to PlayToHub(). On that way it restarts the game, refuses the login,
 * holds back a load or lets the server fall silent, and then requires that the player still
 * arrives, with the data of the right account. Pass() is used where a delay or a time limit has to
 * run out. A change to the server must come before the step it is meant to affect.
 */
#include "tests/login/login_test.h"

#include "app/main_flow.h"
#include "core/common_services.h"
#include "data/state/data_center.h"
#include "engine/ui/canvas.h"
#include "login/ambrelle_sdk.h"
#include "login/change_server_transition.h"
#include "login/login_ui.h"
#include "net/mud_server_mgr.h"
#include "tests/support/fake_server.h"
#include "tests/support/log_recorder.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

using State = LoginManager::State;
using namespace DataPacket;
using testing::HasSubstr;

TEST_F(LoginTest, AGuestArrivesInTheHubWithAllThatIsHis) {
    Start();
    PlayToHub();
    // The reference is read again after the restart. The coins must then be 1000 once more, so the
    // second login neither adds to them nor leaves them empty.
    const auto& state = Player();
    EXPECT_EQ(PlayerSetting::Login::nid, "Lin");
    EXPECT_EQ(state.coin, 1000);
    EXPECT_FALSE(UI().GetUI(UIType::LoginUI));

    // The same in place, now without being asked.
    CommonServices::MainFlowManager().RestartGame();
    ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); }));
    // The account is remembered, so the start button comes without the choice of sign-ins before
    // it.
    EXPECT_FALSE(UI().CheckIsShowing(UIType::LoginButtonsUI));
    PlayToHub();
    EXPECT_EQ(state.coin, 1000);
    EXPECT_EQ(server.GameLogins(), 2);
    EXPECT_EQ(Canvas::Of(UI().Object())->Order(), 0) << "the bar on the login page has raised nothing";

    // And with another account.
    const std::string before = PlayerSetting::Login::guid;
    CommonServices::MainFlowManager().RestartGame();
    ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); }));
    Press("btn_ChangeAcc");
    ASSERT_TRUE(
        StepUntil([] { return UI().CheckIsShowing(UIType::LoginButtonsUI) && IsIn(State::LoginWaitingForUser); }));
    EXPECT_FALSE(IsThere("btn_StartGame"));
    // Forgets the guest's id. Otherwise the next guest login would lead back to the same account,
    // and the comparison below would fail.
    PlayerSetting::Login::userGuestUUID.Set({});
    PlayToHub();
    EXPECT_NE(PlayerSetting::Login::guid, before);
}

TEST_F(LoginTest, ANewPlayerDownloadsWhatIsMissingThoughItFailsOnce) {
    auto& catalog = SmallWorld::InstallWithTroubles();
    catalog.missingBytes = {{"Fight", 3 << 20}};
    // The number says how often a thing fails: the size query and the download each fail once and
    // then succeed.
    catalog.failures = {{"Fight", 1}, {"size of Atlas", 1}};
    Begin();
    ASSERT_TRUE(StepUntil([] { return IsIn(State::LoginWaitingForUser); }));  // he is new: nothing loads before
    Login().OnClickGuestLogin({});
    ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); }));
    Press("btn_StartGame");
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmOptions); }));
    Pass(0.5);
    Press("Option");
    // The first question must be gone before the next is awaited, or the wait below would be met
    // by the one just answered.
    ASSERT_TRUE(StepUntil([] { return !UI().CheckIsShowing(UIType::ConfirmOptions); }));
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmOptions); })) << "he hears why";
    UI().Close(UIType::ConfirmOptions);
    EXPECT_TRUE(StepUntil(&InHub));
}

TEST_F(LoginTest, ALoadThatFailsOrNeverEndsKeepsNobodyFromTheHub) {
    auto& catalog = SmallWorld::InstallWithTroubles();
    // One screen fails on up to 100 reads, so the login has to get by without it, while the table
    // fails once and must be read again.
    catalog.failures = {{"UI/MarqueeUI.json", 100}, {"GameData/npc_data.json", 1}};
    Begin();
    catalog.Hold("Scenes/MainScene.json");
    ASSERT_TRUE(StepUntil([] { return IsIn(State::LoginWaitingForUser); }));
    Login().OnClickGuestLogin({});
    ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); }));
    Press("btn_StartGame");
    // Time may pass only after the scene has been asked for; otherwise the test would not be
    // waiting in the middle of that load.
    ASSERT_TRUE(StepUntil([&] { return std::ranges::count(catalog.reads, "Scenes/MainScene.json") > 0; }));
    Pass(100);
    CommonServices::MainFlowManager().RestartGame();
    ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); }));
    // The load from before the restart ends only now, during the new login, and must not disturb
    // it.
    catalog.Finish("Scenes/MainScene.json");
    PlayToHub();
}

TEST_F(LoginTest, ARestartOnTheWayBeginsAnew) {
    Start();
    PlayToHub();
    // Created after the first arrival, so only errors from the restarts count.
    LogRecorder log;
    const auto restart = [] {
        CommonServices::MainFlowManager().RestartGame();
        Pass(0.05);
    };
    // While the first scenes come, one after the other, and while the game's data loads.
    for (const int frames : {1, 2, 3, 4, 5, 60}) {
        restart();
        // Each pass breaks off twice: after this many steps towards the page, and after twice as
        // many behind the start button. With 5 that is 5 and 10, so the restarts fall into
        // different stages.
        for (int i = 0; i < frames; ++i) Step();
        restart();
        ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); })) << frames;
        Press("btn_StartGame");
        for (int i = 0; i < 2 * frames; ++i) Step();
        restart();
        ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); })) << frames;
        PlayToHub();
    }
    // In the very frame in which the curtain before the hub is down.
    restart();
    ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); }));
    Press("btn_StartGame");
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::GlobalTransitionUI); }));
    Pass(0.2);
    restart();
    ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); }));
    PlayToHub();
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(LoginTest, ARefusalIsToldAndTheLoginBeginsAnew) {
    struct Case {
        int code;
        const char* text;
        int typeAfter;
    };
    for (const auto& [code, text, typeAfter] :
         {Case{9, "suspended", ILoginUser::GUEST}, Case{16, "expired", ILoginUser::NONE}}) {
        // Ends what the previous case left running, so that the second refusal meets a fresh
        // login.
        ProcessStateBase::DropAll();
        // The expected words are in this language, so it has to be set before the message is
        // built.
        PlayerSetting::Localization::SetLanguage(1);
        server.Change({.loginResult = code});
        Start();
        Login().OnClickGuestLogin({});
        ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
        EXPECT_THAT(Message(), HasSubstr(text));
        // After code 9 he is still a guest; after code 16 the kind of login is forgotten and he
        // has to choose again.
        EXPECT_EQ(PlayerSetting::Login::userLoginType(), typeAfter);
        Press("Confirm");
        Pass(4);
        PlayToHub();
    }
}

TEST_F(LoginTest, TheGameCanOnlyBeStartedOnceTheLoginIsAccepted) {
    server.Change({.loginResult = 9});
    Start();
    Login().OnClickGuestLogin({});
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
    // Silent before the message is confirmed, so the login that then begins anew never gets its
    // answer. The page must go on connecting and must not offer the start.
    server.Change({.isSilent = true});
    Press("Confirm");
    Pass(10);
    EXPECT_FALSE(IsThere("btn_StartGame"));
    EXPECT_TRUE(IsThere("Connecting"));
}

TEST_F(LoginTest, WhoIsOnHisFirstTripIsNotAskedToStart) {
    struct Trip : ICharacterCreation {
        void OnAction() override {}
        bool IsOnTrip() const override { return true; }
    };
    // It is handed to nobody: that it exists is enough, so it has to live until the end of the
    // test.
    const Trip trip;
    Start();
    Login().OnClickGuestLogin({});
    // The game login happens here without any press, which shows that the start button was skipped
    // and is not merely late.
    ASSERT_TRUE(StepUntil([this] { return server.GameLogins() == 1; }));
    EXPECT_FALSE(IsThere("btn_StartGame"));
}

TEST_F(LoginTest, WhoFindsTwoServersFullComesBackToThePage) {
    server.Change({.fullServers = 2});
    Start();
    Login().OnClickGuestLogin({});
    ASSERT_TRUE(StepUntil([] { return IsIn(State::GameLoginWaitingForUser); }));
    const int attempts = Login().Attempts();
    Login().EnterToGameServer(0);
    // At most two messages, one for each full server. The loop ends early once the number of
    // attempts has risen, as then the login has begun anew and no further message is due.
    for (int message = 0; message < 2 && Login().Attempts() == attempts; ++message) {
        ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
        EXPECT_THAT(Message(), HasSubstr("full"));
        Press("Confirm");
        Pass(4);
    }
    EXPECT_GT(Login().Attempts(), attempts);
    PlayToHub();
}

TEST_F(LoginTest, ALoginMadeRightAfterARefusalStays) {
    server.Change({.loginResult = 9});
    Start();
    Login().OnClickGuestLogin({});
    AnswerMessage();
    Step();
    Login().OnClickGuestLogin({});
    ASSERT_TRUE(StepUntil([] { return IsIn(State::GameLoginWaitingForUser); }));
    // Long enough for anything the refusal has put off to happen. It belongs to the old login and
    // must not throw the new one back.
    Pass(5);
    EXPECT_TRUE(IsIn(State::GameLoginWaitingForUser));
    PlayToHub();
}

TEST_F(LoginTest, VersionsAreCompared) {
    PlayerSetting::Localization::SetLanguage(1);
    // Newer than the client, whose own version lies between this one and the 0.9.9 used below.
    server.Change({.version = {1, 0, 1}});
    Start();
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
    EXPECT_THAT(Message(), HasSubstr("new version"));
    // Who comes back from the store is asked again, however long he was there, and hears of no lost connection.
    Press("Confirm");
    server.CutConnections();
    // A minute without a connection would normally bring a message about it; here the question
    // about the version has to win.
    Pass(60);
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
    EXPECT_THAT(Message(), HasSubstr("new version"));
    Finger::Press(Key::Escape);
    EXPECT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); })) << "else he waits for nothing";

    // An older server is the one for reviews, where no version is compared.
    ProcessStateBase::DropAll();
    server.Change({.version = {0, 9, 9}});
    Start();
    ASSERT_TRUE(StepUntil([] { return IsIn(State::LoginWaitingForUser); }));
    EXPECT_TRUE(Login().IsReview);
}

TEST_F(LoginTest, TheServersQuestionIsShownAndAnswered) {
    Start();
    PlayToHub();
    CommonServices::ServerManager().SGiftCard.SendData("SURE");
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
    EXPECT_THAT(Message(), HasSubstr("island"));
    Step();
    Press("Confirm");
    EXPECT_TRUE(StepUntil([] {
        // The text holds what the client sent back on "Confirm", so it proves the way in both
        // directions: the question came, and the answer was received.
        return std::ranges::any_of(Scenes::FindAll<Label>(),
                                   [](const Label* label) { return label->Text() == "The server heard: go"; });
    }));
}

TEST_F(LoginTest, AGameAccountSignsInByItsNameAndPassword) {
    Start();
    const auto ask = [](const char* password) {
        auto login = AmbrelleSDK::UserLogin("rich", password);
        // The login runs over several frames, so the result may be read only once the promise is
        // done.
        EXPECT_TRUE(StepUntil([&] { return login.IsDone(); }));
        return login.Result();
    };
    EXPECT_THAT(ask("wrong").text, HasSubstr("401"));
    EXPECT_THAT(ask("rich").text, HasSubstr("user-rich"));

    ShowSignIn();
    const std::string refusal = R"({"code": "100", "msg": "no", "token": "t"})";
    // This notice has a token but lacks the user id, so it must leave the login type as it was.
    // The real sign-in after it still has to work.
    Notify(NotifyKey::OnAmbrelleSignIn, refusal);
    EXPECT_EQ(PlayerSetting::Login::userLoginType(), ILoginUser::NONE) << "without a user id there is no account";
    SignIn("rich");
    EXPECT_EQ(PlayerSetting::Login::userLoginNid(), "rich");
    PlayToHub();
    EXPECT_EQ(Player().pets.Size(), 2000u);
}

TEST_F(LoginTest, AChangeOfTheServerPassesTheLoginBehindTheCurtain) {
    Start();
    PlayToHub();
    const auto change = ChangeServerTransition::Begin(3);
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::LoginUI); }));
    // The first hit is the topmost. It must belong to the curtain, so that the login page beneath
    // can be neither seen nor pressed during the change.
    const auto hits = Canvas::HitsAt({640, 360});
    ASSERT_FALSE(hits.empty());
    EXPECT_TRUE(hits[0]->Object().IsBelow(UI().GetUI(UIType::GlobalTransitionUI)->Object())) << hits[0]->Place();
    LogRecorder log;
    ASSERT_TRUE(StepUntil([&] { return change.IsDone(); }));
    EXPECT_TRUE(InHub());
    EXPECT_FALSE(LoadingUI::Showing());
    EXPECT_FALSE(ChangeServerTransition::IsRunning());
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(LoginTest, AnotherAccountAfterAFailedChangeOfTheServerFindsNothingOfTheFirst) {
    Start();
    ShowSignIn();
    SignIn("settled");
    PlayToHub();
    // The first account must really own some, or finding none at the end would prove nothing.
    ASSERT_FALSE(Player().petSpirits.IsEmpty());
    // From this message on the server answers nothing, so the change gets as far as the login and
    // is stuck there.
    server.Change({.silentFrom = MT_LToken().Id()});
    ChangeServerTransition::Begin(3).Forget();
    ASSERT_TRUE(StepUntil([] { return IsIn(State::GameLoginWaitingForUser); }));
    // Lets the wait for the server run out, which brings up the message.
    Pass(31);
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
    // The server answers again before the message is confirmed, so the new login can succeed.
    server.Change({});
    Press("Confirm");
    Pass(4);
    ASSERT_TRUE(StepUntil([] { return IsThere("btn_StartGame"); }));
    Press("btn_ChangeAcc");
    ASSERT_TRUE(
        StepUntil([] { return UI().CheckIsShowing(UIType::LoginButtonsUI) && IsIn(State::LoginWaitingForUser); }));
    PlayToHub();
    // The change never finished, so its own clearing cannot be relied on; the guest must still see
    // nothing of the "settled" account.
    EXPECT_TRUE(Player().petSpirits.IsEmpty());
}

TEST_F(EngineTest, RequestsCarryTheirValuesInTheServersOrder) {
    FakeServer server(LOGIN_SERVER_ID);
    // The call takes hair before hat, while the request carries hat before hair. Each value bears
    // the name of its place, so any other exchange would show up as well.
    CommonServices::LoginManager().CreateNewChar("Mo", 1, 2, "hair", "hat", "fd", "suit", "bd", "left", "right",
                                                 "float", "face", "ear");
    EXPECT_THAT(server.TakeRequests(),
                testing::ElementsAre("MT_LNewChar(Mo, 1, 2, hat, hair, fd, suit, bd, left, right, float, face, ear)"));
}

TEST_F(EngineTest, WhoComesBeforeTheOpeningIsToldOfIt) {
    SteppedTime time;
    time.Install();
    time.unixMilliseconds = 1755000000000;  // three days before
    const auto early = LoginUI::CheckGameOpenTime();
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
    // The promise stays open as long as the message does, which holds the login back until the
    // player has closed it.
    EXPECT_FALSE(early.IsDone());
    UI().Close(UIType::ConfirmMessage);
    EXPECT_TRUE(StepUntil([&] { return early.IsDone(); }));
    // Four days on from three days before is one day after the opening. The product is an int and
    // fits at 345,600,000, but from 25 days on it would overflow.
    time.unixMilliseconds += 4 * 86400000;
    // Done at once, without a single step, so no message was shown.
    EXPECT_TRUE(LoginUI::CheckGameOpenTime().IsDone());
}

}  // namespace
}  // namespace client
