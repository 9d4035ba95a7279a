#include "ui/framework/ui_manager.h"

#include <random>

#include "app/const.h"
#include "core/common_services.h"
#include "core/subscriptions.h"
#include "engine/asset/template.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/image.h"
#include "net/mud_server_mgr.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/pointer.h"
#include "tests/support/test_catalog.h"
#include "ui/framework/global_transition_ui.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/panel.h"
#include "ui/framework/show_at_last.h"

namespace client {
namespace {

using testing::HasSubstr;

std::vector<std::string> heard;

/// Stands for any screen and notes what happens to it.
class TestUI : public UIBase {
    DESCRIBE(TestUI, UIBase)

 public:
    static inline double preloadSeconds = 0;
    static inline bool consumesBack = false, neverReady = false;
    static inline UIType brokenType = UIType::None, emptyType = UIType::None;

 private:
    static Task<> ForEver() { co_await Delay(100); }
    void Note(const char* what) { heard.push_back(std::string(NameOf(type)) + what); }
    void InitOnceEvents() override { Note(" init"); }
    Task<> OnPreLoad(Arg, CancelToken) override {
        if (preloadSeconds > 0) co_await Delay(preloadSeconds);
    }
    void OnShow(const Arg&) override {
        Note(" show");
        if (type == brokenType) throw std::runtime_error("broken");
        if (type == emptyType) Close();
        if (neverReady) loading.Track(ForEver());
    }
    void OnDisplay() override { Note(" display"); }
    void OnHide() override { Note(" hide"); }
    void OnClose() override { Note(" close"); }
    bool TryConsumeUIManagerBack() override { return consumesBack; }
};
REGISTER(TestUI)

class UIManagerTest : public EngineTest {
 protected:
    UIManagerTest() {
        heard.clear();
        TestUI::preloadSeconds = 0;
        TestUI::consumesBack = TestUI::neverReady = false;
        TestUI::brokenType = TestUI::emptyType = UIType::None;
        for (const char* file : {"UI/GlobalTransitionUI.json", "UI/LoadingLongUI.json"}) catalog.TakeFromDisk(file);
        for (const auto type : {UIType::MailUI, UIType::BookUI, UIType::TeamUI, UIType::ConfirmMessage,
                                UIType::DialogueUI, UIType::MainUI3D})
            UseTestScreen(type);
        ui.ActiveLoading(false);
        Step();
    }
    void UseTestScreen(UIType type) {
        catalog.files["UI/" + std::string(NameOf(type)) + ".json"] =
            R"({"name": "Screen", "rect": {}, "components": [{"type": "TestUI"}]})";
    }
    bool Show(UIType type) { return Finish(ui.Show(type)); }
    template <class T>
    T Finish(Task<T> task) {
        EXPECT_TRUE(StepUntil([&] { return task.IsDone(); }));
        return task.Result();
    }

    TestCatalog& catalog = TestCatalog::Install();
    UIManager& ui = UI();
    LogRecorder log;
};

TEST_F(UIManagerTest, TwoShowsOfAScreenBuildItOnce) {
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
    Const::Get().canMove = false;
    EXPECT_EQ(ui.Back(), UIType::None);
    EXPECT_TRUE(ui.CheckIsShowing(UIType::MainUI3D));
    EXPECT_TRUE(Const::Get().canMove);
}

TEST_F(UIManagerTest, WhoeverLeavesShowsWhatItCovered) {
    const std::function<Task<bool>(UIType)> ways[] = {[&](UIType type) { return ui.ShowNext(type); },
                                                      [&](UIType type) { return ui.ShowNextWithUITransition(type); }};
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

            TestUI::emptyType = UIType::TeamUI;
            EXPECT_FALSE(Finish(open(UIType::TeamUI))) << "it has closed itself at once";
            EXPECT_TRUE(ui.CheckIsShowing(UIType::MailUI));
            TestUI::emptyType = UIType::None;
            heard.clear();
            ui.CloseNormalAll();
            Step();
            EXPECT_THAT(heard, testing::ElementsAre("MailUI close"));
        }
}

TEST_F(UIManagerTest, AScreenShownAgainComesToTheTop) {
    for (const auto type : {UIType::MailUI, UIType::BookUI, UIType::MailUI}) Show(type);
    EXPECT_EQ(ui.Back(), UIType::BookUI);
    EXPECT_FALSE(ui.GetUI(UIType::MailUI));
}

TEST_F(UIManagerTest, OnlyFullScreensTakeThePlaceOfOthers) {
    Show(UIType::MailUI);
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
    ui.HideNormalAll();
    Show(UIType::FightUI);
    EXPECT_EQ(ui.Back(), UIType::StageUI);
    EXPECT_TRUE(ui.CheckIsShowing(UIType::StageUI));
}

TEST_F(UIManagerTest, AFightThatWasAskedForCoversTheScreen) {
    const auto& cover = *ui.Object().Find("Loading");
    EXPECT_FALSE(cover.IsSwitchedOn());
    CommonServices::ServerManager().SFight.SendData("stage");
    EXPECT_TRUE(cover.IsSwitchedOn());
}

TEST_F(UIManagerTest, TheBackKeyClosesPopupsFirst) {
    Show(UIType::MailUI);
    Show(UIType::ConfirmMessage);
    ui.TryHandleEscape();
    EXPECT_FALSE(ui.GetUI(UIType::ConfirmMessage));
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

TEST_F(UIManagerTest, TheBackKeyLeavesNothingBehindTheCurtain) {
    Show(UIType::MailUI);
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
    ui.Close(UIType::MailUI);
    catalog.Finish("UI/MailUI.json");
    EXPECT_FALSE(Finish(show));
    EXPECT_FALSE(ui.GetUI(UIType::MailUI));
    EXPECT_THAT(log.lines, testing::Not(testing::Contains(HasSubstr("逾時"))));
}

TEST_F(UIManagerTest, AScreenThatTakesTooLongIsGivenUp) {
    TestUI::preloadSeconds = 12;
    const auto show = ui.Show(UIType::MailUI);
    for (int i = 0; i < 11; ++i) Step(1);
    ASSERT_TRUE(show.IsDone());
    EXPECT_FALSE(show.Result());
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("MailUI 建立逾時")));
    for (int i = 0; i < 3; ++i) Step(1);
    EXPECT_THAT(Assets::Held(), testing::Not(testing::Contains(HasSubstr("MailUI"))));
}

TEST_F(UIManagerTest, WhatThePlayerCannotDoWithoutIsBuiltAnew) {
    TestUI::preloadSeconds = 12;
    const auto show = ShowAtLast(UIType::MailUI, {}, [] { return true; });
    Step();
    Step(60);  // the device was put away
    EXPECT_FALSE(show.IsDone());
    TestUI::preloadSeconds = 0;
    EXPECT_TRUE(Finish(show));
}

TEST_F(UIManagerTest, ALoadThatHangsHoldsUpNoOtherScreen) {
    Show(UIType::TeamUI);
    catalog.Hold("UI/MailUI.json");
    const auto hanging = ui.Show(UIType::MailUI);
    for (int i = 0; i < 11; ++i) Step(1);
    ASSERT_TRUE(hanging.IsDone());
    EXPECT_TRUE(Show(UIType::BookUI));
    EXPECT_EQ(ui.Back(), UIType::TeamUI);
    catalog.Finish("UI/MailUI.json");
    Step();
    EXPECT_FALSE(ui.GetUI(UIType::MailUI));
}

TEST_F(UIManagerTest, OneBrokenScreenLeavesTheOthersOfItsScene) {
    struct Bar : ProcessWide {
        void Move(float part) { parts.push_back(part); }
        std::vector<float> parts;
        Subscriptions subscriptions{this};
    } bar;
    bar.subscriptions.Listen<&Bar::Move>(NotifyKey::SET_LOADING_BAR);
    TestUI::brokenType = UIType::MailUI;
    const auto all = ui.ShowUI({UIType::MailUI, UIType::BookUI}, true, false);
    ASSERT_TRUE(StepUntil([&] { return all.IsDone(); }));
    EXPECT_THAT(bar.parts, testing::ElementsAre(1));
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
            {"name": "Comn_Black", "components": [{"type": "Button", "clicked": [{"target": ".", "operation": "OnBack"}]}]}]})";
    const struct {
        float way;
        bool hasPopup, closes;
    } cases[] = {{16, false, false}, {0, true, false}, {15, false, true}};
    for (const auto& [way, hasPopup, closes] : cases) {
        Show(UIType::MailUI);
        if (hasPopup) Show(UIType::ConfirmMessage);
        Finger finger;
        finger.Down({5, 5});
        finger.Up({5 + way, 5});
        EXPECT_EQ(ui.GetUI(UIType::MailUI) == nullptr, closes) << way;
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
    screen.InsertCloseAction([&] { order += "a"; });
    screen.Close();
    EXPECT_EQ(order, "abc");
}

TEST_F(UIManagerTest, WhatIsAddedDuringACloseIsNotKeptForTheNext) {
    Show(UIType::DialogueUI);
    auto& retained = *ui.GetUI(UIType::DialogueUI);
    int late = 0;
    retained.AddCloseAction([&] { retained.AddCloseAction([&] { ++late; }); });
    retained.Close();
    Show(UIType::DialogueUI);
    retained.Close();
    EXPECT_EQ(late, 0);
}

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
    Show(UIType::GlobalTransitionUI);
    const struct {
        Task<> (UIManager::*play)(AsyncAction);
        float alpha;
    } cases[] = {{&UIManager::PlayUILoadingTransition, 0}, {&UIManager::PlayUILoadingEnterTransition, 1}};
    for (const auto& [play, alpha] : cases) {
        const auto* black = ui.GetUI(UIType::GlobalTransitionUI)->Object().FindDeep<Image>("Black");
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
    TestUI::neverReady = true;
    const auto show = ui.ShowNextWithUITransition(UIType::BookUI);
    for (int i = 0; i < 100 && !show.IsDone(); ++i) Step(0.2);
    ASSERT_TRUE(show.IsDone());
    EXPECT_FALSE(show.Result());
    EXPECT_TRUE(ui.CheckIsShowing(UIType::MailUI));
    EXPECT_FALSE(ui.GetUI(UIType::BookUI));
    EXPECT_FALSE(ui.IsSceneTransitionRunning());
}

TEST_F(UIManagerTest, TransitionsFollowEachOtherWhateverFails) {
    std::string order;
    SceneTransition failing{.event = []() -> Task<> {
        throw std::runtime_error("broken");
        co_return;
    }};
    failing.afterExitAction = [&order] {
        order += "a";
        return Task<>();
    };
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
    const std::vector<Task<>> all{ui.PlaySceneTransition(failing), ui.PlaySceneTransition(timed),
                                  ui.PlayUIEnterTransition([&order] {
                                      order += "c";
                                      return Task<>();
                                  })};
    for (int i = 0; i < 200 && !all.back().IsDone(); ++i) Step(0.05);
    EXPECT_TRUE(all.back().IsDone());
    EXPECT_EQ(order, "ac");
    EXPECT_FALSE(ui.CheckIsShowing(UIType::GlobalTransitionUI));
}

TEST_F(UIManagerTest, NobodyLooksIntoTheDarkForLongWithoutAWord) {
    const auto isExplained = [&] {
        const auto* curtain = ui.GetUI(UIType::GlobalTransitionUI);
        return curtain && curtain->Object().FindDeep("LoadingLongUI")->IsActive();
    };
    for (const double seconds : {0.5, 3.0}) {
        const auto work = [seconds] { return [](double seconds) -> Task<> { co_await Delay(seconds); }(seconds); };
        const auto all = ui.PlayUIEnterTransition(work);
        bool wasExplained = false;
        EXPECT_TRUE(StepUntil([&] {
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
    for (const SceneTransition& play : {SceneTransition{.event = endless},
                                        {.event = nothing, .showLoadingPicture = true, .beforeLoading = endless},
                                        {.event = nothing, .exitParallelAction = endless},
                                        {.event = nothing, .afterExitAction = endless}}) {
        const auto all = ui.PlaySceneTransition(play);
        for (int i = 0; i < 70; ++i) Step(1);
        EXPECT_TRUE(all.IsDone());
        EXPECT_FALSE(ui.IsSceneTransitionRunning() || ui.CheckIsShowing(UIType::GlobalTransitionUI));
    }
}

TEST_F(UIManagerTest, ARestartInTheMiddleEndsAllThatRuns) {
    for (int frames = 0; frames < 40; frames += 3) {
        catalog.Hold("UI/TeamUI.json");
        auto& old = UI();
        const auto covered = old.ShowNextWithUITransition(UIType::BookUI), hanging = old.Show(UIType::TeamUI);
        const auto waiting = old.PlayUIEnterTransition([] { return Task<>(); });
        for (int i = 0; i < frames; ++i) Step();
        old.Object().Destroy();
        for (int i = 0; i < 10; ++i) Step(1);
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
        return black && black->Alpha() == 1;
    }));
    EXPECT_GT(black->Rect().AnchoredPosition().x, 0) << "in the very first frame";
    ASSERT_TRUE(StepUntil([&] { return slide.IsDone(); }));
}

TEST_F(UIManagerTest, WithoutACurtainTheWayIsTheSame) {
    catalog.Hold("UI/GlobalTransitionUI.json");
    const auto way = ui.PlayUIEnterUntilLoadingTransition({.enterAction = [] { return Task<>(); },
                                                           .targetType = UIType::BookUI,
                                                           .matchesArgs = [](const Arg&) { return true; }});
    for (int i = 0; i < 12; ++i) Step(1);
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
    for (int i = 0; i < 30; ++i) Step();
    const auto request = ui.ShowNextWithLoadingTransition(UIType::BookUI, 7);
    EXPECT_TRUE(Finish(way));
    EXPECT_TRUE(ui.CheckIsShowing(UIType::BookUI));
    Step();
    EXPECT_TRUE(request.IsDone());
}

TEST_F(UIManagerTest, AnyOrderOfOpeningsLeavesNothingBehind) {
    std::mt19937 random(5);
    std::vector<UIType> types;
    for (int i = 0; i < 20; ++i) {
        types.push_back(static_cast<UIType>(int(UIType::QuestUI) + i));
        UseTestScreen(types.back());
        if (i % 5 == 0) SetSettings(types.back(), {.isPopup = true});
    }
    std::vector<std::string> held;
    for (int i = 0; i < 1000; ++i) {
        const auto type = types[random() % types.size()];
        const std::string file = "UI/" + std::string(NameOf(type)) + ".json";
        TestUI::preloadSeconds = random() % 2 * 0.1;
        switch (random() % 12) {
            case 0:
                catalog.Hold(file);
                held.push_back(file);
                break;
            case 1:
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
        Step(0.02);
    }
    for (const auto& file : held) catalog.Finish(file);
    for (int i = 0; i < 4000 && (ui.IsSceneTransitionRunning() || i < 100); ++i) Step(0.1);
    EXPECT_FALSE(ui.IsSceneTransitionRunning());
    ui.CloseAll();
    Step();
    EXPECT_FALSE(ui.HasAnyUI());
    EXPECT_FALSE(ui.TopPopupUI());
    EXPECT_THAT(log.errors, testing::Not(testing::Contains(HasSubstr("stale"))));
    EXPECT_FALSE(ui.CheckIsShowing(UIType::GlobalTransitionUI));
    EXPECT_THAT(Assets::Held(),
                testing::ElementsAre("Template UI/GlobalTransitionUI x1", "Template UI/LoadingLongUI x1"));
}

}  // namespace
}  // namespace client
