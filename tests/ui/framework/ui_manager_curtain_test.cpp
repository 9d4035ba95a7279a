/*
 * Tests the curtain that covers a change of screens: when it falls and lifts, in what order work
 * runs behind it, and what may lie over it. Transitions are started on the shared manager, frames
 * are stepped, and the tests check the returned tasks, the visible screens and the curtain's black
 * image. Many cases use work that fails, hangs or is cut off by a restart, since a curtain that
 * stays down would lock the player out.
 */
#include "engine/device/screen.h"
#include "engine/scene/rect_transform.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "tests/support/pointer.h"
#include "tests/ui/framework/ui_manager_test.h"
#include "ui/framework/global_transition_ui.h"

// The curtain, and what happens behind it.

namespace client {
namespace {

using testing::HasSubstr;

TEST_F(UIManagerTest, TheCurtainLiftsWhenTheScreenIsReady) {
    Show(UIType::MailUI);
    const auto show = ui.ShowNextWithUITransition(UIType::BookUI);
    EXPECT_TRUE(ui.IsSceneTransitionRunning());
    EXPECT_TRUE(Finish(show));
    EXPECT_FALSE(ui.CheckIsShowing(UIType::GlobalTransitionUI));
    EXPECT_FALSE(ui.CheckIsShowing(UIType::MailUI));
    EXPECT_FALSE(ui.IsSceneTransitionRunning());
}

TEST_F(UIManagerTest, ALoadingTransitionMayBeginItsWorkAtOnce) {
    // The curtain is built beforehand so that its black image can be looked up before the
    // transition starts.
    Show(UIType::GlobalTransitionUI);
    const struct {
        Task<> (UIManager::*play)(AsyncAction);
        // The darkness expected when the work begins: 0 means it starts while the picture is still
        // clear, 1 that it waits for full black.
        float alpha;
    } cases[] = {{&UIManager::PlayUILoadingTransition, 0}, {&UIManager::PlayUILoadingEnterTransition, 1}};
    for (const auto& [play, alpha] : cases) {
        const auto* black = ui.GetUI(UIType::GlobalTransitionUI)->Object().FindDeep<Image>("Black");
        // No real alpha is negative, so an action that never ran would show up as a mismatch in
        // both cases.
        float seen = -1;
        const auto all = (ui.*play)([&] {
            seen = black->Alpha();
            return Task<>();
        });
        ASSERT_TRUE(StepUntil([&] { return all.IsDone(); }));
        EXPECT_EQ(seen, alpha);
    }
}

TEST_F(UIManagerTest, AScreenThatNeverGetsReadyLeavesTheOldOne) {
    Show(UIType::MailUI);
    // The new screen is built but never reports ready. The show must give false, remove it again
    // and leave the old screen visible instead of an empty one.
    TestUI::neverReady = true;
    const auto show = ui.ShowNextWithUITransition(UIType::BookUI);
    ASSERT_TRUE(StepUntil([&] { return show.IsDone(); }));
    EXPECT_FALSE(show.Result());
    EXPECT_TRUE(ui.CheckIsShowing(UIType::MailUI));
    EXPECT_FALSE(ui.GetUI(UIType::BookUI));
    EXPECT_FALSE(ui.IsSceneTransitionRunning());
}

TEST_F(UIManagerTest, TransitionsFollowEachOtherWhateverFails) {
    std::string order;
    // The co_return after the throw is never reached, but it makes the lambda a coroutine, so the
    // error lands in its task and not in whoever calls it.
    SceneTransition failing{.event = []() -> Task<> {
        throw std::runtime_error("broken");
        co_return;
    }};
    failing.afterExitAction = [&order] {
        order += "a";
        return Task<>();
    };
    // The work would take 1000 seconds and the transition may wait for 1.
    SceneTransition timed{.event = [] { return []() -> Task<> { co_await Delay(1000); }(); }};
    timed.wait.maximumWaitSeconds = 1;
    timed.exitParallelAction = []() -> Task<> {
        throw std::runtime_error("broken too");
        co_return;
    };
    timed.afterExitAction = [&order] {
        order += "never";
        return Task<>();
    };
    // All three are started in the same frame and run one after the other. The first fails but
    // still runs its last action, giving "a"; the second runs too long, fails on the way out and
    // skips its last action; the third is unharmed and adds "c".
    const std::vector<Task<>> all{ui.PlaySceneTransition(failing), ui.PlaySceneTransition(timed),
                                  ui.PlayUIEnterTransition([&order] {
                                      order += "c";
                                      return Task<>();
                                  })};
    EXPECT_TRUE(StepUntil([&] { return all.back().IsDone(); }));
    EXPECT_EQ(order, "ac");
    EXPECT_FALSE(ui.CheckIsShowing(UIType::GlobalTransitionUI));
}

TEST_F(UIManagerTest, NobodyLooksIntoTheDarkForLongWithoutAWord) {
    const auto isExplained = [&] {
        const auto* curtain = ui.GetUI(UIType::GlobalTransitionUI);
        return curtain && curtain->Object().FindDeep("LoadingLongUI")->IsActive();
    };
    for (const double seconds : {0.5, 3.0}) {
        // The seconds go in as a parameter because a coroutine copies its parameters into its own
        // frame. A capture would live in the inner lambda, which is gone before the delay ends.
        const auto work = [seconds] { return [](double seconds) -> Task<> { co_await Delay(seconds); }(seconds); };
        const auto all = ui.PlayUIEnterTransition(work);
        bool wasExplained = false;
        EXPECT_TRUE(StepUntil([&] {
            // Gathered over all frames, since the explanation disappears with the curtain. Work of
            // 0.5 seconds passes without it, work of 3 seconds must show it.
            wasExplained = wasExplained || isExplained();
            return all.IsDone();
        }));
        EXPECT_EQ(wasExplained, seconds > 1);
        EXPECT_FALSE(isExplained());
    }
}

TEST_F(UIManagerTest, NothingKeepsTheCurtainDownForEver) {
    const auto endless = [] { return []() -> Task<> { co_await Until([] { return false; }); }(); };
    const auto nothing = [] { return Task<>(); };
    // The endless work sits in a different stage each time: the event, before loading, during the
    // exit and after it. A time limit that covered only the event would leave the other three
    // hanging, and 70 seconds must be enough for any of them.
    for (const SceneTransition& play : {SceneTransition{.event = endless},
                                        {.event = nothing, .showLoadingPicture = true, .beforeLoading = endless},
                                        {.event = nothing, .exitParallelAction = endless},
                                        {.event = nothing, .afterExitAction = endless}}) {
        const auto all = ui.PlaySceneTransition(play);
        Pass(70);
        EXPECT_TRUE(all.IsDone());
        EXPECT_FALSE(ui.IsSceneTransitionRunning() || ui.CheckIsShowing(UIType::GlobalTransitionUI));
    }
}

TEST_F(UIManagerTest, WhatThePlayerIsAskedLiesOverTheCurtain) {
    catalog.files["UI/ConfirmMessage.json"] =
        R"({"name": "ConfirmMessage", "rect": {}, "components": [{"type": "TestUI"}], "children": [
            {"name": "Yes", "components": [{"type": "Image"},
                                           {"type": "Button", "clicked": [{"target": ".", "operation": "OnBack"}]}]}]})";
    for (const bool isKey : {false, true}) {
        // The work lasts 5 seconds, so the curtain is still down when the question is answered
        // after about half a second. The answer, by tap or by key, closes the question only and
        // not the transition.
        const auto way = ui.PlayUIEnterTransition([] { return []() -> Task<> { co_await Delay(5); }(); });
        Pass(0.5);
        Show(UIType::ConfirmMessage);
        Step();
        isKey ? Finger::Press(Key::Escape) : Finger().Tap("Yes");
        EXPECT_FALSE(ui.GetUI(UIType::ConfirmMessage)) << isKey;
        EXPECT_TRUE(ui.IsSceneTransitionRunning());
        Finish(way);
    }
}

TEST_F(UIManagerTest, TheCurtainFallsBetweenAQuestionAndThePopupsBehindIt) {
    const auto seen = [](UIType type) { return &UI().GetUI(type)->Object(); };
    // Each popup gets an image over the whole screen, so all of them are hit at the centre point.
    for (const auto type : {UIType::BeastDetailUI, UIType::ConfirmMessage, UIType::LinkInfoPage})
        catalog.files["UI/" + std::string(NameOf(type)) + ".json"] =
            R"({"name": "Popup", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1]},
                "components": [{"type": "TestUI"}, {"type": "Image"}]})";
    Show(UIType::BeastDetailUI);
    const auto way = ui.PlayUIEnterTransition([] { return []() -> Task<> { co_await Delay(5); }(); });
    for (int i = 0; i < 30; ++i) Step();
    Show(UIType::ConfirmMessage);
    Show(UIType::LinkInfoPage);  // tells more of what the question is about
    Step();
    std::vector<const SceneObject*> inFront;
    // The list runs from front to back, so a smaller index lies nearer to the player. Expected are
    // the link page, the question, the curtain and then the old popup.
    for (const auto* graphic : Canvas::ShownAt(Screen::Now().size / 2)) inFront.push_back(&graphic->Object());
    const auto* curtain = ui.GetUI(UIType::GlobalTransitionUI)->Object().FindDeep("Black");
    // Must hold before places are compared: an object that is not in the list gets the end as its
    // place, and a missing BeastDetailUI would pass as lying behind the curtain.
    EXPECT_THAT(inFront, testing::IsSupersetOf({seen(UIType::BeastDetailUI), seen(UIType::ConfirmMessage)}));
    const auto placeOf = [&](const SceneObject* object) {
        return std::ranges::find(inFront, object) - inFront.begin();
    };
    EXPECT_LT(placeOf(seen(UIType::LinkInfoPage)), placeOf(seen(UIType::ConfirmMessage)));
    EXPECT_LT(placeOf(seen(UIType::ConfirmMessage)), placeOf(curtain));
    EXPECT_LT(placeOf(curtain), placeOf(seen(UIType::BeastDetailUI)));
    Finish(way);
}

TEST_F(UIManagerTest, ARestartInTheMiddleEndsAllThatRuns) {
    // Restarts at frames 0, 3, 6 and so on up to 39, to hit the transition in its different
    // phases. One show hangs on a held file and one transition waits in the queue, and both must
    // end as well.
    for (int frames = 0; frames < 40; frames += 3) {
        catalog.Hold("UI/TeamUI.json");
        auto& old = UI();
        const auto covered = old.ShowNextWithUITransition(UIType::BookUI), hanging = old.Show(UIType::TeamUI);
        const auto waiting = old.PlayUIEnterTransition([] { return Task<>(); });
        for (int i = 0; i < frames; ++i) Step();
        // From here on the old reference is dead, and the next call of UI() has to give a working
        // manager.
        old.Object().Destroy();
        Pass(10);
        EXPECT_TRUE(covered.IsDone() && hanging.IsDone() && waiting.IsDone()) << frames;
        catalog.Finish("UI/TeamUI.json");
        const auto show = UI().ShowNextWithUITransition(UIType::BookUI);
        EXPECT_TRUE(StepUntil([&] { return show.IsDone(); }) && show.Result());
        UI().CloseAll();
    }
}

TEST_F(UIManagerTest, TheSlidingCurtainComesFromTheSide) {
    const auto slide = ui.PlayUIRightToLeftWipeTransition([] { return Task<>(); });
    const auto* black = static_cast<Image*>(nullptr);
    ASSERT_TRUE(StepUntil([&] {
        auto* curtain = ui.GetUI(UIType::GlobalTransitionUI);
        black = curtain ? curtain->Object().FindDeep<Image>("Black") : nullptr;
        // Stops at the first frame in which the black is opaque. It must already stand off to the
        // side there, or it would flash over the whole screen before sliding in.
        return black && black->Alpha() == 1;
    }));
    EXPECT_GT(black->Rect().AnchoredPosition().x, 0) << "in the very first frame";
    ASSERT_TRUE(StepUntil([&] { return slide.IsDone(); }));
}

TEST_F(UIManagerTest, WithoutACurtainTheWayIsTheSame) {
    // The curtain's file never arrives in time, so the journey has to go on without one. The file
    // is released at the end to check that its late arrival does no harm.
    catalog.Hold("UI/GlobalTransitionUI.json");
    const auto way = ui.PlayUIEnterUntilLoadingTransition({.enterAction = [] { return Task<>(); },
                                                           .targetType = UIType::BookUI,
                                                           .matchesArgs = [](const Arg&) { return true; }});
    Pass(12);
    const auto request = ui.ShowNextWithLoadingTransition(UIType::BookUI);
    EXPECT_TRUE(Finish(way));
    EXPECT_TRUE(ui.CheckIsShowing(UIType::BookUI));
    catalog.Finish("UI/GlobalTransitionUI.json");
    Step();
}

TEST_F(UIManagerTest, AJourneyShowsTheRequestedScreenUnderItsCurtain) {
    const auto way = ui.PlayUIEnterUntilLoadingTransition(
        {.enterAction = [] { return Task<>(); },
         .targetType = UIType::BookUI,
         .matchesArgs = [](const Arg& obj) { return obj.As<int>() && *obj.As<int>() == 7; },
         .showLoadingScreen = false});
    Pass(0.5);
    // This request ends the journey's wait. The curtain is already down, so the screen appears
    // under it, and the request's own task ends too.
    const auto request = ui.ShowNextWithLoadingTransition(UIType::BookUI, 7);
    EXPECT_TRUE(Finish(way));
    EXPECT_TRUE(ui.CheckIsShowing(UIType::BookUI));
    Step();
    EXPECT_TRUE(request.IsDone());
}

}  // namespace
}  // namespace client
