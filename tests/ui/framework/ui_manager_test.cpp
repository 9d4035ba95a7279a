#include "ui/framework/ui_manager.h"

#include <random>

#include "app/common_services.h"
#include "app/const.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/test_catalog.h"
#include "ui/framework/global_transition_ui.h"
#include "ui/framework/load_ready_gate.h"

namespace client {
namespace {

using testing::HasSubstr;

std::vector<std::string> heard;

/// Stands for any screen and notes what happens to it.
class TestUI : public UIBase, public IUITransitionLoadReady {
    DESCRIBE(TestUI, UIBase)

 public:
    Task<> WaitUITransitionReady(CancelToken token) override { return gate.WaitAsync(token); }
    std::string GetUITransitionReadyDebugText() const override { return gate.GetDebugText(); }

    static inline double preloadSeconds = 0;
    static inline bool consumesBack = false, neverReady = false;
    UITransitionLoadReadyGate gate;

 private:
    void Note(const char* what) { heard.push_back(std::string(NameOf(type)) + what); }
    void InitOnceEvents() override { Note(" init"); }
    Task<> OnPreLoad(Arg, CancelToken) override {
        if (preloadSeconds > 0) co_await Delay(preloadSeconds);
    }
    void OnShow(const Arg&) override {
        Note(" show");
        if (neverReady) gate.Reset("TestUI");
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
        catalog.TakeFromDisk("UI/GlobalTransitionUI.json");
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
    EXPECT_TRUE(Show(UIType::GachaUI));
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("GachaUI is not available yet")));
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

TEST_F(UIManagerTest, TheCurtainLiftsWhenTheScreenIsReady) {
    Show(UIType::MailUI);
    const auto show = ui.ShowNextWithUITransition(UIType::BookUI);
    EXPECT_TRUE(ui.IsSceneTransitionRunning());
    EXPECT_TRUE(Finish(show));
    EXPECT_FALSE(ui.CheckIsShowing(UIType::GlobalTransitionUI));
    EXPECT_FALSE(ui.CheckIsShowing(UIType::MailUI));
    EXPECT_FALSE(ui.IsSceneTransitionRunning());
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
                                  ui.PlayUITransition([&order] {
                                      order += "c";
                                      return Task<>();
                                  })};
    for (int i = 0; i < 200 && !all.back().IsDone(); ++i) Step(0.05);
    EXPECT_TRUE(all.back().IsDone());
    EXPECT_EQ(order, "ac");
    EXPECT_FALSE(ui.CheckIsShowing(UIType::GlobalTransitionUI));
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
        switch (random() % 8) {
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
    EXPECT_FALSE(ui.CheckIsShowing(UIType::GlobalTransitionUI));
    EXPECT_THAT(Assets::Held(), testing::ElementsAre("Template UI/GlobalTransitionUI x1"));
}

}  // namespace
}  // namespace client
