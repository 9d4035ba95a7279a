/*
 * Tests the manager that opens, stacks, hides and closes the screens. Screens are built from
 * catalog files with a TestUI component, whose static switches make them slow, broken, empty or
 * greedy for the back key, and which writes what happens to it into a shared list. Files can be
 * held back to catch a screen in the middle of loading. The tests then check the stack through
 * Back, the visible screens, the log and the assets that are still held. The last test mixes all
 * operations at random and expects that nothing is left over.
 */
#include "ui/framework/ui_manager.h"

#include <random>

#include "app/move_hold.h"
#include "core/common_services.h"
#include "core/subscriptions.h"
#include "engine/asset/template.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/image.h"
#include "net/mud_server_mgr.h"
#include "tests/support/pointer.h"
#include "tests/ui/framework/ui_manager_test.h"
#include "ui/framework/global_transition_ui.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/panel.h"
#include "ui/framework/show_at_last.h"

namespace client {

// Makes the name "TestUI" in the JSON texts known. The curtain tests use it through the shared
// header and rely on this one registration.
REGISTER(TestUI)

namespace {

using testing::HasSubstr;

auto& heard = TestUI::heard;

TEST_F(UIManagerTest, TwoShowsOfAScreenBuildItOnce) {
    // Both shows are started before the first has finished. They share one build, hence one init
    // but two shows, and one place on the stack: after a single Back nothing is left.
    const auto first = ui.Show(UIType::MailUI), second = ui.Show(UIType::MailUI);
    EXPECT_TRUE(Finish(first) && Finish(second));
    EXPECT_THAT(heard, testing::ElementsAre("MailUI init", "MailUI show", "MailUI show"));
    EXPECT_EQ(ui.Back(), UIType::None);
    EXPECT_FALSE(ui.HasAnyUI()) << "it is on the stack once";
}

TEST_F(UIManagerTest, BackShowsTheScreenBelowAndThenTheHub) {
    Show(UIType::MainUI3D);
    Show(UIType::MailUI);
    EXPECT_FALSE(ui.CheckIsShowing(UIType::MainUI3D));
    Finish(ui.ShowNext(UIType::BookUI));
    EXPECT_FALSE(ui.CheckIsShowing(UIType::MailUI));
    EXPECT_EQ(ui.Back(), UIType::MailUI);
    EXPECT_TRUE(ui.CheckIsShowing(UIType::MailUI));
    EXPECT_FALSE(CanMove());
    // None means that no screen is left on the stack. The hub comes back all the same, and with it
    // the player may move again.
    EXPECT_EQ(ui.Back(), UIType::None);
    EXPECT_TRUE(ui.CheckIsShowing(UIType::MainUI3D));
    EXPECT_TRUE(CanMove());
}

TEST_F(UIManagerTest, WhoeverLeavesShowsWhatItCovered) {
    const std::function<Task<bool>(UIType)> ways[] = {[&](UIType type) { return ui.ShowNext(type); },
                                                      [&](UIType type) { return ui.ShowNextWithUITransition(type); }};
    // Runs each kind of screen through both ways of opening, with and without the curtain.
    // DialogueUI is in the list because it is kept after closing, so a leftover state would show
    // in the next round.
    for (const auto type : {UIType::BookUI, UIType::DialogueUI})
        for (const auto& open : ways) {
            Show(UIType::MailUI);
            Finish(open(type));
            Finish(open(UIType::TeamUI));
            EXPECT_FALSE(ui.CheckIsShowing(UIType::MailUI) || ui.CheckIsShowing(type));
            ui.Close(UIType::TeamUI);
            Step();
            EXPECT_TRUE(ui.CheckIsShowing(type));
            EXPECT_FALSE(ui.CheckIsShowing(UIType::MailUI));
            Finish(ui.CloseWithUITransition(type));
            EXPECT_TRUE(ui.CheckIsShowing(UIType::MailUI));

            // TeamUI now closes itself while it is being shown. The show must report false and
            // bring back what it had covered.
            TestUI::emptyType = UIType::TeamUI;
            EXPECT_FALSE(Finish(open(UIType::TeamUI))) << "it has closed itself at once";
            EXPECT_TRUE(ui.CheckIsShowing(UIType::MailUI));
            TestUI::emptyType = UIType::None;
            heard.clear();
            ui.CloseNormalAll();
            Step();
            // MailUI is the only one to be closed here, so neither the closed screens nor the
            // failed one have left an entry on the stack.
            EXPECT_THAT(heard, testing::ElementsAre("MailUI close"));
        }
}

TEST_F(UIManagerTest, AScreenShownAgainComesToTheTop) {
    // The third show moves MailUI up instead of adding it again. Back closes it and finds BookUI;
    // with two entries a MailUI would still be lying below.
    for (const auto type : {UIType::MailUI, UIType::BookUI, UIType::MailUI}) Show(type);
    EXPECT_EQ(ui.Back(), UIType::BookUI);
    EXPECT_FALSE(ui.GetUI(UIType::MailUI));
}

TEST_F(UIManagerTest, OnlyFullScreensTakeThePlaceOfOthers) {
    Show(UIType::MailUI);
    // A popup leaves the screen below visible, even if it is opened by a call that otherwise
    // replaces it.
    Finish(ui.ShowNext(UIType::ConfirmMessage));
    EXPECT_TRUE(ui.CheckIsShowing(UIType::MailUI));
    ui.Close(UIType::ConfirmMessage);
    Finish(ui.ShowNextWithUITransition(UIType::ConfirmMessage));
    EXPECT_TRUE(ui.CheckIsShowing(UIType::MailUI));
}

TEST_F(UIManagerTest, TheSceneComesBackWithTheHubAndBehindAStage) {
    struct : ISceneObjects {
        void SetSceneObjRootActiveForUITransition(bool isActive) override { isSeen = isActive; }
        bool isSeen = true;
    } scene;
    UseTestScreen(UIType::StageUI);
    // In the first round Back leads to the hub, in the second to StageUI. Both let the scene be
    // seen, while MailUI on top switches it off.
    for (const auto seenBehind : {UIType::None, UIType::StageUI}) {
        if (seenBehind != UIType::None) Show(seenBehind);
        Finish(ui.ShowNextWithUITransition(UIType::MailUI));
        EXPECT_FALSE(scene.isSeen);
        ui.Back();
        EXPECT_TRUE(scene.isSeen);
    }
}

TEST_F(UIManagerTest, WhatLiesOverAllStaysWhenTheOthersHide) {
    Show(UIType::MailUI);
    Show(UIType::GlobalTransitionUI);
    ui.HideAll();
    EXPECT_FALSE(ui.CheckIsShowing(UIType::MailUI));
    EXPECT_TRUE(ui.CheckIsShowing(UIType::GlobalTransitionUI));
}

TEST_F(UIManagerTest, TheHubStaysBehindADialogueUnderTheCurtain) {
    CommonServices::curSceneName() = "MainScene";
    UseTestScreen(UIType::MainUI2D);
    Show(UIType::MainUI2D);
    Show(UIType::DialogueUI);
    const auto curtain = ui.PlayUIEnterTransition([] { return Task<>(); });
    ASSERT_TRUE(StepUntil([&] { return curtain.IsDone(); }));
    EXPECT_TRUE(ui.CheckIsShowing(UIType::MainUI2D));
}

TEST_F(UIManagerTest, AFightGoesBackToItsStage) {
    for (const auto type : {UIType::BigMapUI, UIType::StageUI, UIType::FightUI}) UseTestScreen(type);
    Show(UIType::BigMapUI);
    Show(UIType::StageUI);
    // Hiding keeps the entries on the stack, so Back from the fight finds StageUI, the last one
    // before it, and not BigMapUI.
    ui.HideNormalAll();
    Show(UIType::FightUI);
    EXPECT_EQ(ui.Back(), UIType::StageUI);
    EXPECT_TRUE(ui.CheckIsShowing(UIType::StageUI));
}

TEST_F(UIManagerTest, AFightThatWasAskedForCoversTheScreen) {
    const auto& cover = *ui.Object().Find("Loading");
    EXPECT_FALSE(cover.IsSwitchedOn());
    // Sending the request is enough; the cover must not wait for a fight screen or an answer.
    CommonServices::ServerManager().SFight.SendData("stage");
    EXPECT_TRUE(cover.IsSwitchedOn());
}

TEST_F(UIManagerTest, TheBackKeyClosesPopupsFirst) {
    Show(UIType::MailUI);
    Show(UIType::ConfirmMessage);
    ui.TryHandleEscape();
    EXPECT_FALSE(ui.GetUI(UIType::ConfirmMessage));
    // The screen now handles the key itself, so it has to survive this press and go with the next
    // one.
    TestUI::consumesBack = true;
    ui.TryHandleEscape();
    EXPECT_TRUE(ui.GetUI(UIType::MailUI));
    TestUI::consumesBack = false;
    ui.TryHandleEscape();
    EXPECT_FALSE(ui.GetUI(UIType::MailUI));
}

TEST_F(UIManagerTest, TheBackKeyClosesPanelsBeforeTheirScreen) {
    for (const auto type : {UIType::MailUI, UIType::ConfirmMessage}) {
        Show(type);
        auto& screen = ui.GetUI(type)->Object();
        // Later siblings are drawn in front, so the presses close "In front", then "Behind", then
        // the screen. "Closed" is the last sibling but inactive, and must not swallow a press.
        auto& behind = SceneObject::Make("Behind", &screen).Add<Panel>().Object();
        auto& inFront = SceneObject::Make("In front", &screen).Add<Panel>().Object();
        auto& closed = SceneObject::Make("Closed", &screen).Add<Panel>().Object();
        closed.SetActive(false);
        ui.TryHandleEscape();
        EXPECT_TRUE(behind.IsActive() && !inFront.IsActive());
        ui.TryHandleEscape();
        EXPECT_TRUE(!behind.IsActive() && ui.GetUI(type));
        ui.TryHandleEscape();
        EXPECT_FALSE(ui.GetUI(type));
    }
}

TEST_F(UIManagerTest, ABackPressMeansWhatWasInFrontWhateverOpensMeanwhile) {
    for (const auto inFront : {UIType::MailUI, UIType::ConfirmMessage}) {
        Show(inFront);
        // BookUI is still loading when the key is pressed. The press is meant for what the player
        // sees, so it closes that screen and leaves the coming one alone.
        catalog.Hold("UI/BookUI.json");
        const auto show = ui.Show(UIType::BookUI);
        Step();
        ui.TryHandleEscape();
        EXPECT_FALSE(ui.GetUI(inFront)) << NameOf(inFront);
        catalog.Finish("UI/BookUI.json");
        EXPECT_TRUE(Finish(show));
        ui.Close(UIType::BookUI);
    }
    for (const bool hasGone : {false, true}) {
        Show(UIType::MailUI);
        // The way back settles at the start that MailUI is to leave. If that has gone by itself
        // and BookUI has come in the meantime, the transition must not close BookUI in its place.
        const auto leave = ui.BackWithUITransition();
        if (hasGone) ui.Close(UIType::MailUI);
        ui.Show(UIType::BookUI).Forget();
        Finish(leave);
        EXPECT_FALSE(ui.GetUI(UIType::MailUI));
        EXPECT_TRUE(ui.CheckIsShowing(UIType::BookUI)) << hasGone;
        ui.Close(UIType::BookUI);
    }
}

TEST_F(UIManagerTest, TheBackKeyLeavesNothingBehindTheCurtainOrWhileThePlayerWaits) {
    Show(UIType::MailUI);
    // While either of these covers is shown, the key has no effect on the screen below. The same
    // holds for a running curtain, and the last press shows that the key works again afterwards.
    for (const auto cover : {UIType::FreezeUI, UIType::LoadingScreenUI}) {
        Show(cover);
        ui.TryHandleEscape();
        EXPECT_TRUE(ui.GetUI(UIType::MailUI)) << NameOf(cover);
        ui.Hide(cover);
    }
    const auto transition = ui.PlayUIEnterTransition([] { return Task<>(); });
    ui.TryHandleEscape();
    EXPECT_TRUE(ui.GetUI(UIType::MailUI));
    Finish(transition);
    ui.TryHandleEscape();
    EXPECT_FALSE(ui.GetUI(UIType::MailUI));
}

TEST_F(UIManagerTest, ClosingAScreenOnItsWayEndsItsShowSilently) {
    catalog.Hold("UI/MailUI.json");
    const auto show = ui.Show(UIType::MailUI);
    Step();
    // Closed before its file arrives: the show gives false, nothing is built when the file comes,
    // and the log has no word of a timeout, since giving up was intended.
    ui.Close(UIType::MailUI);
    catalog.Finish("UI/MailUI.json");
    EXPECT_FALSE(Finish(show));
    EXPECT_FALSE(ui.GetUI(UIType::MailUI));
    EXPECT_THAT(log.lines, testing::Not(testing::Contains(HasSubstr("逾時"))));
}

TEST_F(UIManagerTest, AScreenThatTakesTooLongIsGivenUp) {
    // Twelve seconds of preparation are more than a show may take; it must have ended by the
    // eleventh.
    TestUI::preloadSeconds = 12;
    const auto show = ui.Show(UIType::MailUI);
    Pass(11);
    ASSERT_TRUE(show.IsDone());
    EXPECT_FALSE(show.Result());
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("MailUI 建立逾時")));
    Pass(3);
    // The template outlives the failed try for a while, so that another try need not load it
    // again. After a further minute it has to be released.
    EXPECT_THAT(Assets::Held(), testing::Contains("Template UI/MailUI x1")) << "only for the next try";
    Pass(60);
    EXPECT_THAT(Assets::Held(), testing::Not(testing::Contains(HasSubstr("MailUI"))));
}

TEST_F(UIManagerTest, TheNextTryGoesOnWithWhatTheLastOneHasLoaded) {
    // The file arrives either between the two tries or only during the second. In both rounds it
    // may be read just once, so the second try has to join the load of the first.
    for (const bool isThereByThen : {false, true}) {
        catalog.reads.clear();
        catalog.Hold("UI/MailUI.json");
        EXPECT_FALSE(Finish(ui.Show(UIType::MailUI)));
        if (isThereByThen) catalog.Finish("UI/MailUI.json");
        Pass(5);
        EXPECT_FALSE(ui.GetUI(UIType::MailUI)) << "nobody waits for it now";
        const auto again = ui.Show(UIType::MailUI);
        Step();
        catalog.Finish("UI/MailUI.json");
        EXPECT_TRUE(Finish(again));
        EXPECT_EQ(std::ranges::count(catalog.reads, "UI/MailUI.json"), 1);
        ui.Close(UIType::MailUI);
        Pass(60);
        EXPECT_THAT(Assets::Held(), testing::Not(testing::Contains(HasSubstr("MailUI"))));
    }
}

TEST_F(UIManagerTest, WhatThePlayerCannotDoWithoutIsBuiltAnew) {
    TestUI::preloadSeconds = 12;
    const auto show = ShowAtLast(UIType::MailUI, {}, [] { return true; });
    Step();
    // One long stretch of time, far beyond the limit of a single try. The show must not count as
    // failed; it tries again, and succeeds once preparing takes no time.
    Step(60);  // the device was put away
    EXPECT_FALSE(show.IsDone());
    TestUI::preloadSeconds = 0;
    EXPECT_TRUE(Finish(show));
}

TEST_F(UIManagerTest, WhatThePlayerOpensGetsASecondChanceOnABusyPhone) {
    TestUI::preloadSeconds = 12;
    const auto show = ui.ShowNextWithUITransition(UIType::MailUI);
    Pass(1);
    // Too late for the try that has begun with twelve seconds, but in time for another. The show
    // can give true only if it makes that second try by itself.
    TestUI::preloadSeconds = 0;
    EXPECT_TRUE(Finish(show));
}

TEST_F(UIManagerTest, ALoadThatHangsHoldsUpNoOtherScreen) {
    Show(UIType::TeamUI);
    catalog.Hold("UI/MailUI.json");
    const auto hanging = ui.Show(UIType::MailUI);
    Pass(11);
    ASSERT_TRUE(hanging.IsDone());
    EXPECT_TRUE(Show(UIType::BookUI));
    // The screen that was given up has no place on the stack: below BookUI comes TeamUI at once.
    // Its late file must not bring it back either.
    EXPECT_EQ(ui.Back(), UIType::TeamUI);
    catalog.Finish("UI/MailUI.json");
    Step();
    EXPECT_FALSE(ui.GetUI(UIType::MailUI));
}

TEST_F(UIManagerTest, OneBrokenScreenLeavesTheOthersOfItsScene) {
    std::vector<int> counted;
    TestUI::brokenType = UIType::MailUI;
    const auto all =
        ui.ShowUI({UIType::MailUI, UIType::BookUI}, true, false, [&](int done, int) { counted.push_back(done); });
    ASSERT_TRUE(StepUntil([&] { return all.IsDone(); }));
    // MailUI fails and makes no call of its own, but it is counted: the one call, after BookUI,
    // says 2. A progress bar therefore still reaches its end.
    EXPECT_THAT(counted, testing::ElementsAre(2));
    // The failure is only logged. If it came out of the task, one broken screen would stop the
    // whole scene from loading.
    EXPECT_NO_THROW(all.Result());
    EXPECT_TRUE(ui.GetUI(UIType::BookUI));
    EXPECT_THAT(log.errors, testing::Contains(HasSubstr("MailUI 場景介面載入失敗")));
}

/// "Once its template is loaded" means that somebody holds it.
TEST_F(UIManagerTest, ALargeScreenOpensWithinTwoFrames) {
    std::string children;
    for (int i = 0; i < 200; ++i)
        children += fmt::format(R"({}{{"name": "B{}", "components": [{{"type": "Image"}}, {{"type": "Button"}}]}})",
                                i ? "," : "", i);
    catalog.files["UI/MailUI.json"] =
        R"({"name": "MailUI", "rect": {}, "components": [{"type": "TestUI"}], "children": [)" + children + "]}";
    // Kept until the end of the test, because the template stays loaded only as long as somebody
    // holds it. The two frames below are then spent on building 200 buttons and not on reading.
    const auto held = Assets::Load<Template>("UI/MailUI");
    ASSERT_TRUE(StepUntil([&] { return held.IsDone(); }));
    const auto show = ui.Show(UIType::MailUI);
    Step();
    Step();
    EXPECT_TRUE(show.IsDone() && ui.CheckIsShowing(UIType::MailUI));
}

TEST_F(UIManagerTest, ATapBesideTheTopScreenPressesItsBlankButton) {
    catalog.files["UI/MailUI.json"] =
        R"({"name": "MailUI", "rect": {}, "components": [{"type": "TestUI"}], "children": [
            {"name": "Comn_Black", "components": [{"type": "Button", "clicked": [{"target": ".", "operation": "OnBack"}]}]},
            {"name": "Card"}]})";
    const struct {
        float way;
        bool hasPopup, isHasty, closes;
    } cases[] = {{16, false, false, false}, {0, true, false, false}, {0, false, true, false}, {15, false, false, true}};
    for (const auto& [way, hasPopup, isHasty, closes] : cases) {
        Show(UIType::MailUI);
        if (hasPopup) Show(UIType::ConfirmMessage);
        Pass(isHasty ? 0.1 : 0.4);
        Finger finger;
        finger.Down({5, 5});
        finger.Up({5 + way, 5});
        EXPECT_EQ(ui.GetUI(UIType::MailUI) == nullptr, closes) << way << hasPopup << isHasty;
        ui.ClosePopupAll();
    }
}

TEST_F(UIManagerTest, RetainedScreensRestAfterTheirClose) {
    const auto preload = ui.Preload(UIType::DialogueUI);
    EXPECT_TRUE(Finish(ui.Show(UIType::DialogueUI)));
    const auto* built = ui.GetUI(UIType::DialogueUI);
    ui.Close(UIType::DialogueUI);
    EXPECT_FALSE(ui.CheckIsShowing(UIType::DialogueUI));
    Show(UIType::DialogueUI);
    // The same address shows that the screen was only put to rest. Anything it stores must
    // therefore be fit for a second show.
    EXPECT_EQ(ui.GetUI(UIType::DialogueUI), built);
}

TEST_F(UIManagerTest, UnbuiltScreensSaySo) {
    catalog.files["UI/BookUI.json"] = R"({"name": "Screen", "rect": {}, "components": [{"type": "UnbuiltUI"}]})";
    EXPECT_TRUE(Show(UIType::BookUI));
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("BookUI is not available yet")));
}

TEST_F(UIManagerTest, CloseActionsKeepTheirOrder) {
    Show(UIType::MailUI);
    std::string order;
    auto& screen = *ui.GetUI(UIType::MailUI);
    screen.AddCloseAction([&] { order += "b"; });
    screen.AddCloseAction([&] { order += "c"; });
    // Goes in front of those already there, so it runs first although it was added last.
    screen.InsertCloseAction([&] { order += "a"; });
    screen.Close();
    EXPECT_EQ(order, "abc");
}

TEST_F(UIManagerTest, WhatIsAddedDuringACloseIsNotKeptForTheNext) {
    Show(UIType::DialogueUI);
    auto& retained = *ui.GetUI(UIType::DialogueUI);
    int late = 0;
    // The inner action is added while the list is being run. DialogueUI is needed for this because
    // its object survives the close; the action may run neither now nor at the second close, so
    // the count stays at 0.
    retained.AddCloseAction([&] { retained.AddCloseAction([&] { ++late; }); });
    retained.Close();
    Show(UIType::DialogueUI);
    retained.Close();
    EXPECT_EQ(late, 0);
}

TEST_F(UIManagerTest, AnyOrderOfOpeningsLeavesNothingBehind) {
    // A fixed seed gives the same sequence in every run, so a failure can be repeated.
    std::mt19937 random(5);
    std::vector<UIType> types;
    for (int i = 0; i < 20; ++i) {
        types.push_back(static_cast<UIType>(int(UIType::QuestUI) + i));
        UseTestScreen(types.back());
        // Makes 4 of the 20 types popups: numbers 0, 5, 10 and 15.
        if (i % 5 == 0) SetSettings(types.back(), {.isPopup = true});
    }
    std::vector<std::string> held;
    for (int i = 0; i < 1000; ++i) {
        const auto type = types[random() % types.size()];
        const std::string file = "UI/" + std::string(NameOf(type)) + ".json";
        TestUI::preloadSeconds = random() % 2 * 0.1;
        // Twelve equally likely numbers for nine cases and the default, which gets 9, 10 and 11. A
        // quarter of all steps thus opens a screen in the plain way.
        switch (random() % 12) {
            case 0:
                catalog.Hold(file);
                held.push_back(file);
                break;
            case 1:
                // Names are not taken out of the list, so a file may be finished more than once or
                // be held again later.
                if (!held.empty()) catalog.Finish(held[random() % held.size()]);
                break;
            case 2:
                ui.Back();
                break;
            case 3:
                ui.Close(type);
                break;
            case 4:
                ui.Hide(type);
                break;
            case 5:
                ui.ShowNextWithUITransition(type).Forget();
                break;
            case 6:
                ui.BackWithUITransition().Forget();
                break;
            case 7:
                ui.TryHandleEscape();
                break;
            case 8:
                ui.ShowNextWithLoadingTransition(type).Forget();
                break;
            default:
                ui.ShowNext(type).Forget();
        }
        // Much shorter than the 0.1 seconds that some screens need to prepare, so the operations
        // overlap. A thousand steps make 20 seconds.
        Step(0.02);
    }
    // A file still held would keep its show waiting and blur the checks below.
    for (const auto& file : held) catalog.Finish(file);
    // Runs for at least 100 steps, which is 10 seconds, so that quiet leftovers can finish too,
    // and for at most 400 seconds if the curtain does not come to rest.
    for (int i = 0; i < 4000 && (ui.IsSceneTransitionRunning() || i < 100); ++i) Step(0.1);
    EXPECT_FALSE(ui.IsSceneTransitionRunning());
    ui.CloseAll();
    Step();
    EXPECT_FALSE(ui.HasAnyUI());
    EXPECT_FALSE(ui.TopPopupUI());
    EXPECT_THAT(log.errors, testing::Not(testing::Contains(HasSubstr("stale"))));
    EXPECT_FALSE(ui.CheckIsShowing(UIType::GlobalTransitionUI));
    // Only the curtain and its long-wait part remain, held once each. Another line or a higher
    // count would mean that one of the random paths has kept a template.
    EXPECT_THAT(Assets::Held(),
                testing::ElementsAre("Template UI/GlobalTransitionUI x1", "Template UI/LoadingLongUI x1"));
}

}  // namespace
}  // namespace client
