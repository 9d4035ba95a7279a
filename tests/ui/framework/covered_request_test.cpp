#include "ui/framework/covered_request.h"

#include "core/subscriptions.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "net/network.h"
#include "tests/support/engine_test.h"
#include "tests/support/fake_server.h"
#include "tests/support/log_recorder.h"
#include "tests/support/test_catalog.h"
#include "tests/support/web_socket_peer.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

// The screen that owns the request under test. It can ask by itself as it opens, and it counts the
// texts that are announced to the player. Its subscriptions are declared last, so they are
// destroyed first, before the members that a late notification would touch.
struct AskingUI : UIBase {
    DESCRIBE(AskingUI, UIBase)
    void InitOnceEvents() override { subscriptions.Listen<&AskingUI::Hear>(NotifyKey::AppendTextBuffer); }
    void Hear() { ++wordsToPlayer; }
    // Without a true argument the screen stays quiet and leaves the first task empty; most tests
    // want to send by themselves.
    void OnShow(const Arg& asksAtOnce) override {
        if (asksAtOnce.To<bool>()) first = request.Send({.name = "at once", .ask = [] {}});
    }
    CoveredRequest request{this};
    Task<bool> first;
    int wordsToPlayer = 0;
    Subscriptions subscriptions{this};
};
REGISTER(AskingUI)

class CoveredRequestTest : public EngineTest {
 protected:
    // The catalog has to be filled before the first Show, which reads from it. The curtain and its
    // long-wait part come from disk, while the three other screens share one JSON text whose only
    // component is AskingUI.
    CoveredRequestTest() {
        asked = 0;
        auto& catalog = TestCatalog::Install();
        for (const char* file : {"UI/GlobalTransitionUI.json", "UI/LoadingLongUI.json"}) catalog.TakeFromDisk(file);
        for (const char* file : {"UI/EggFactoryDetailUI.json", "UI/EggCareUI.json", "UI/ConfirmMessage.json"})
            catalog.files[file] = R"({"name": "Screen", "rect": {}, "components": [{"type": "AskingUI"}]})";
        Show(UIType::EggFactoryDetailUI);
        screen = UI().GetComponent<AskingUI>(UIType::EggFactoryDetailUI);
        request = &screen->request;
    }
    static void Show(UIType type) {
        const auto shown = UI().Show(type);
        EXPECT_TRUE(StepUntil([&] { return shown.IsDone(); }));
    }
    // The number of potions travels beside the function instead of being captured, so two orders
    // can be compared: 1 and 1 are the same wish, 1 and 20 are not.
    Task<bool> Pay(int potions = 1) {
        return request->Pay("potions", {[](int) { ++asked; }, potions}, answer);
    }
    // Closing ends the old component, so both pointers have to be fetched again. Callbacks set on
    // the old request are not on the new one; tests set them after this call.
    void LeaveAndComeBack() {
        UI().Close(UIType::EggFactoryDetailUI);
        Show(UIType::EggFactoryDetailUI);
        screen = UI().GetComponent<AskingUI>(UIType::EggFactoryDetailUI);
        request = &screen->request;
    }
    // A refusal is just a popup message. It names no request, which is why later tests treat it as
    // a hint and not as proof that an order was dropped.
    static void Refuse(FakeServer& server) {
        DataPacket::CMsgUI message;
        message.uiType = uint8_t(ProtocolFunc::CMsgUIType::MSG_UI_POPUP);
        server.Send(message);
    }
    /// At the tap; goes on when the server has been asked.
    Task<bool> Ask(CoveredRequest::Cover cover = CoveredRequest::Cover::Curtain) {
        // The counter does not rise at the tap: the curtain falls first, and only then does the
        // request wait for its answer.
        auto result = request->Send({.name = "eggs", .ask = [] { ++asked; }, .cover = cover});
        EXPECT_TRUE(StepUntil([this] { return request->IsWaiting(); }));
        return result;
    }
    // The short limit tells causes apart. A request that ignored an event would go on waiting for
    // its own time limit of many seconds, and this would return false. The curtain must be gone
    // too, not only the task done.
    static bool Lifts(const Task<bool>& result) {
        for (int frame = 0; frame < 60 && !result.IsDone(); ++frame) Step();  // less than a second
        return result.IsDone() && !UI().IsSceneTransitionRunning();
    }

    AskingUI* screen;
    CoveredRequest* request;
    // Static because the questions are lambdas without captures and cannot reach the fixture. It
    // therefore survives from test to test and is reset in the constructor.
    static inline int asked;
    Event<> answer;  // of a model
    LogRecorder log;
};

TEST_F(CoveredRequestTest, ItCoversAsksOnceAndLiftsWhenTheAnswerIsOpen) {
    const auto result = request->Send({.name = "eggs", .ask = [] { ++asked; }});
    // Sent while the first is still under way: it ends at once with false and its question is
    // never asked, so the count below stays at 1.
    const auto second = request->Send({.name = "eggs", .ask = [] { ++asked; }});
    EXPECT_TRUE(second.IsDone() && !second.Result()) << "refused at the tap";
    // Nothing has been asked yet while the curtain falls, so an answer now cannot belong to this
    // request.
    EXPECT_FALSE(request->Answer()) << "of something older";
    ASSERT_TRUE(StepUntil([this] { return request->IsWaiting(); }));
    Step(14);
    // Both calls report true because the request is still finishing, but only the first one
    // chooses the screen. Once all is open, a further answer is turned away with false.
    EXPECT_TRUE(request->Answer(UIType::EggCareUI) && request->Answer(UIType::BagUI));
    EXPECT_TRUE(Lifts(result) && result.Result());
    EXPECT_TRUE(UI().CheckIsShowing(UIType::EggCareUI));
    EXPECT_FALSE(UI().GetUI(UIType::BagUI)) << "the first answer counts";
    EXPECT_EQ(asked, 1);
    EXPECT_FALSE(request->Answer(UIType::BagUI));
}

TEST_F(CoveredRequestTest, ItLiftsWhateverHappens) {
    FakeServer server;
    const struct {
        const char* what;
        std::function<void()> happens;
    } cases[] = {
        {"no answer", [] { Step(15); }},
        {"an answer that leads nowhere", [this] { request->GiveUp(); }},
        {"a screen that cannot open", [this] { request->Answer([]() -> Task<> { throw std::runtime_error("no"); }); }},
        {"a refusal", [&] { Refuse(server); }},
        {"a question to the player", [] { Show(UIType::ConfirmMessage); }},
        {"a screen that closes", [] { UI().Close(UIType::EggFactoryDetailUI); }},
    };
    // The same screen serves all cases, so the one that closes it has to stay last; a later round
    // would use a request that is gone. The check after one second shows that the curtain lifts
    // because of the event and not before it.
    for (const auto& [what, happens] : cases) {
        const auto result = Ask();
        Step(1);
        EXPECT_TRUE(request->IsWaiting()) << what;
        happens();
        EXPECT_TRUE(Lifts(result)) << what;
    }
}

// Running out of time ends the task with false and tells the player once, but the question stays
// open. The late answer still opens its screen, and that uses it up: the second one is refused.
TEST_F(CoveredRequestTest, ALateAnswerStillOpensOnce) {
    const auto result = Ask();
    Step(15);
    EXPECT_TRUE(Lifts(result) && !result.Result());
    EXPECT_EQ(screen->wordsToPlayer, 1) << "he has waited in vain";
    EXPECT_TRUE(request->Answer(UIType::EggCareUI));
    EXPECT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::EggCareUI) && !UI().IsSceneTransitionRunning(); }));
    EXPECT_FALSE(request->Answer(UIType::BagUI));
}

TEST_F(CoveredRequestTest, TheAnswerThatAnOrderNamesOpensWhatItNamesWhileThePlayerIsThere) {
    Event<int> boxArrived;
    const auto ask = [&] {
        // The reply is tied to the event and the value 3. An arrival of 2 is somebody else's box
        // and must leave the request waiting.
        return request->Send({.name = "eggs",
                              .ask = {[](int) { ++asked; }, 3},
                              .answer = Reply(boxArrived, 3),
                              .opens = {UIType::EggCareUI, false}});
    };
    const auto isOpen = [] { return UI().CheckIsShowing(UIType::EggCareUI) && !UI().IsSceneTransitionRunning(); };
    // With 1 the answer comes after 1 + 1 = 2 seconds and the task gives true. With 16 it comes
    // after 17, past the limit, so the task gives false although the screen opens all the same.
    for (const double secondsUntilAnswer : {1, 16}) {
        const auto result = ask();
        ASSERT_TRUE(StepUntil([this] { return request->IsWaiting(); }));
        boxArrived(2);
        Step(secondsUntilAnswer);
        Step(1);
        EXPECT_FALSE(isOpen());
        boxArrived(3);
        EXPECT_TRUE(StepUntil([&] { return isOpen(); })) << secondsUntilAnswer;
        EXPECT_EQ(result.Result(), secondsUntilAnswer == 1);
        UI().Close(UIType::EggCareUI);
        Step();
    }
    // The matching answer arrives after the player has left. The curtain must still lift, but
    // nothing may open over the place he has gone to.
    ask().Forget();
    ASSERT_TRUE(StepUntil([this] { return request->IsWaiting(); }));
    UI().Close(UIType::EggFactoryDetailUI);
    boxArrived(3);
    EXPECT_TRUE(StepUntil([] { return !UI().IsSceneTransitionRunning(); }));
    EXPECT_FALSE(UI().GetUI(UIType::EggCareUI));
}

TEST_F(CoveredRequestTest, NothingThatOutlastsAScreenCanHoldOnToIt) {
    // Checked by the compiler alone. A lambda that captures the fixture is refused as a question
    // and as a reply, and so is a pointer argument; a plain function with an int is accepted.
    // Loosening these constructors would let an order keep a dangling screen.
    const auto looksAtScreen = [this] { return screen->wordsToPlayer > 0; };
    static_assert(!std::constructible_from<Question, decltype(looksAtScreen)>);
    static_assert(!std::constructible_from<Reply, Event<>&, decltype(looksAtScreen)>);
    static_assert(!std::constructible_from<Reply, Event<>&, bool (*)(AskingUI*), AskingUI*>);
    static_assert(std::constructible_from<Reply, Event<>&, bool (*)(int), int>);
}

TEST_F(CoveredRequestTest, ALostConnectionEndsIt) {
    WebSocketPeer peer;
    auto& network = Network::Instance();
    network.OpenConnection({peer.Url()}, GAME_SERVER_ID);
    peer.Accept();
    // The connection must stand before the question is asked, or there would be nothing to lose.
    ASSERT_TRUE(StepUntil([&] { return network.IsConnected(GAME_SERVER_ID); }));
    const auto result = Ask();
    peer.Vanish();
    EXPECT_TRUE(StepUntil([&] { return result.IsDone(); }));
    EXPECT_FALSE(result.Result());
}

TEST_F(CoveredRequestTest, ItRunsUnderACurtainThatIsDown) {
    Task<bool> result;
    // The request runs inside the action of a transition and brings no curtain of its own. The
    // transition waits for the request's task, so it can end only after the answer.
    const auto transition = UI().PlayUIEnterTransition([&] {
        result = request->Send({.name = "eggs", .ask = [] { ++asked; }, .cover = CoveredRequest::Cover::AlreadyDown});
        return WithoutResult(result);
    });
    ASSERT_TRUE(StepUntil([this] { return request->IsWaiting(); }));
    EXPECT_FALSE(transition.IsDone());
    request->Answer();
    EXPECT_TRUE(StepUntil([&] { return transition.IsDone(); }));
    EXPECT_TRUE(result.Result());
}

TEST_F(CoveredRequestTest, WithoutACoverThePlayerGoesOnAndIsToldAfterASecond) {
    const auto* word = UI().Object().Find("Waiting");
    const auto result = Ask(CoveredRequest::Cover::None);
    EXPECT_FALSE(UI().IsSceneTransitionRunning());
    // Half a second is too early for the word; 0.5 + 0.6 = 1.1 seconds is past the mark. The word
    // belongs to the manager's own object, not to the screen.
    Step(0.5);
    EXPECT_FALSE(word->IsActive());
    Step(0.6);
    Step();
    EXPECT_TRUE(word->IsActive());
    EXPECT_TRUE(request->Answer(UIType::EggCareUI));
    EXPECT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::EggCareUI) && !UI().IsSceneTransitionRunning(); }));
    EXPECT_TRUE(result.IsDone() && result.Result());
    EXPECT_FALSE(word->IsActive());
}

TEST_F(CoveredRequestTest, AnAnswerCountsWhoeverIsLooking) {
    // The answer comes while no such screen is open and still settles the order. The next Pay is
    // therefore a new one, and the count reaches 2.
    Pay().Forget();
    UI().Close(UIType::EggFactoryDetailUI);
    answer();
    LeaveAndComeBack();
    Pay().Forget();
    EXPECT_EQ(asked, 2);
}

TEST_F(CoveredRequestTest, WhoLeavesAndPaysAgainGetsTheFirstAnswerIfHeWantsTheSame) {
    // With 1 the second order equals the pending one and shares its answer: true, one call of the
    // callback. With 20 it differs, gets false and no callback, and is not sent while the first is
    // open. Either way the server was asked once, and the first task gives false because its
    // screen has closed.
    for (const int potions : {1, 20}) {
        asked = 0;
        const auto first = Pay();
        Step(2);
        LeaveAndComeBack();
        int received = 0;
        request->answered = [&] { ++received; };
        const auto second = Pay(potions);
        Step(1);
        EXPECT_TRUE(request->IsPending());
        answer();
        EXPECT_FALSE(request->IsPending());
        EXPECT_TRUE(StepUntil([&] { return first.IsDone() && second.IsDone(); }));
        EXPECT_FALSE(first.Result());
        EXPECT_EQ(second.Result(), potions == 1);
        EXPECT_EQ(received, potions == 1);
        EXPECT_EQ(asked, 1);
        Pay(potions).Forget();
        EXPECT_EQ(asked, 2);
        answer();
    }
}

TEST_F(CoveredRequestTest, NobodyPaysTwiceBeforeItIsSureThatTheServerHasDroppedIt) {
    int received = 0, changes = 0;
    request->answered = [&] { ++received; };
    request->changed = [&] { ++changes; };
    // Each try gives up within 16 seconds, yet the order is kept and the repeats send nothing. A
    // late answer still reaches the callback. Without one, the fourth try starts at 3 x 16 = 48
    // seconds and 13 more make 61, so the question goes out again while that try is waiting.
    for (const bool isAnsweredLate : {true, false}) {
        asked = received = changes = 0;
        const auto first = Pay();
        EXPECT_EQ(changes, 1);
        Step(16);
        EXPECT_TRUE(first.IsDone() && !first.Result() && !request->IsPending());
        EXPECT_EQ(changes, 2);
        for (int i = 0; i < 2; ++i) {
            const auto again = Pay();
            EXPECT_TRUE(request->IsPending());
            Step(16);
            EXPECT_TRUE(again.IsDone() && !again.Result());
        }
        EXPECT_EQ(asked, 1);
        if (isAnsweredLate) {
            answer();
            EXPECT_EQ(received, 1);
        } else {
            Pay().Forget();
            Step(13);
            Step();
            EXPECT_EQ(asked, 2) << "by itself, after a minute";
        }
    }
}

TEST_F(CoveredRequestTest, WhoCanGoOnEarlyStillPaysOnce) {
    const auto pay = [this] {
        // After one second the player is free, but the order is not forgotten. The second call
        // joins it without asking again, and it is still pending after 2 seconds, longer than this
        // patience.
        constexpr double patience = 1;
        return request->Pay(
            "potions", [] { ++asked; }, answer, CoveredRequest::Cover::None, patience);
    };
    const auto first = pay();
    Step(1.1);
    EXPECT_TRUE(first.IsDone() && !request->IsPending());
    const auto second = pay();
    Step(2);
    EXPECT_TRUE(request->IsPending());
    answer();
    EXPECT_TRUE(StepUntil([&] { return second.IsDone(); }));
    EXPECT_EQ(asked, 1);
}

TEST_F(CoveredRequestTest, WhatWasAskedWithoutAConnectionIsForgottenOnceThereIsOne) {
    Pay().Forget();
    WebSocketPeer peer;
    auto& network = Network::Instance();
    network.OpenConnection({peer.Url()}, GAME_SERVER_ID);
    peer.Accept();
    ASSERT_TRUE(StepUntil([&] { return network.IsConnected(GAME_SERVER_ID); }));
    // The new connection clears the order that was placed without one. If it stayed, the next Pay
    // would only join it and the count would stop at 1.
    ASSERT_TRUE(StepUntil([this] { return !request->IsPending(); }));
    Pay().Forget();
    EXPECT_EQ(asked, 2);
}

TEST_F(CoveredRequestTest, AfterAnotherWordOfTheServerTheAnswerStillCounts) {
    FakeServer server;
    int received = 0;
    request->answered = [&] { ++received; };
    // The popup does not cancel the order, whether the answer follows after 0.1, 1 or 5 seconds.
    // Each round gives one callback, three in all.
    for (const double secondsLater : {0.1, 1.0, 5.0}) {
        Pay().Forget();
        Refuse(server);
        Step(secondsLater);
        answer();
    }
    EXPECT_EQ(received, 3);
}

TEST_F(CoveredRequestTest, WhoIsRefusedUnderACurtainCanAskAgainAtOnceAndStillPaysOnce) {
    FakeServer server;
    const auto draw = [this] {
        return request->Pay(
            "a wish", [] { ++asked; }, answer, CoveredRequest::Cover::Curtain);
    };
    // The second draw brings the curtain down at once but holds its question back, as the first
    // may still be answered. After 1 + 2 = 3 silent seconds it asks, making 2; if the answer comes
    // after one second, the count stays at 1.
    for (const bool isRefused : {true, false}) {
        asked = 0;
        const auto first = draw();
        ASSERT_TRUE(StepUntil([this] { return request->IsWaiting(); }));
        Refuse(server);
        ASSERT_TRUE(Lifts(first));
        const auto second = draw();
        Step(1);
        EXPECT_TRUE(UI().IsSceneTransitionRunning());
        EXPECT_EQ(asked, 1) << "the server may have spoken of something else";
        if (isRefused) {
            Step(2);
            EXPECT_EQ(asked, 2);
        }
        answer();
        EXPECT_TRUE(Lifts(second) && second.Result());
        EXPECT_EQ(asked, isRefused ? 2 : 1);
    }
}

TEST_F(CoveredRequestTest, AScreenThatAsksAsItOpensWaitsForItsCurtain) {
    const auto shown = UI().ShowWithUITransition(UIType::EggCareUI, true);
    ASSERT_TRUE(StepUntil([&] { return shown.IsDone(); }));
    // Hides the fixture's member of the same name, which points to the other screen. This request
    // is pending as soon as the screen has opened, but it waits only once the opening curtain has
    // made way for its own.
    auto& screen = *UI().GetComponent<AskingUI>(UIType::EggCareUI);
    EXPECT_TRUE(screen.request.IsPending());
    ASSERT_TRUE(StepUntil([&] { return screen.request.IsWaiting(); }));
    EXPECT_TRUE(UI().IsSceneTransitionRunning());
    screen.request.Answer();
    EXPECT_TRUE(Lifts(screen.first) && screen.first.Result());
}

TEST_F(CoveredRequestTest, ARestartTakesItAway) {
    const auto result = Ask(CoveredRequest::Cover::AlreadyDown);
    // Destroys the manager together with the screen and its request. The task held here must still
    // end, or whoever awaits it would hang; its result is left open.
    UI().Object().Destroy();
    EXPECT_TRUE(StepUntil([&] { return result.IsDone(); }));
}

}  // namespace
}  // namespace client
