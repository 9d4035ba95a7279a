/*
 * Plays the program from its first scene to the login page and beyond, and checks what its states,
 * loading displays, scene loads and downloads leave behind. Many tests begin with Start, then set
 * a state or ask for a scene and step the engine until a condition holds. Others install a bare
 * TestCatalog instead and set its failures, updates and missing bytes by hand. Each wait that
 * later lines build on stands in an ASSERT, so a test ends at the wait that failed.
 */
#include "app/main_flow.h"

#include "app/assets/res_manager.h"
#include "app/catalog_update.h"
#include "app/in_game_states.h"
#include "app/preload_manager.h"
#include "app/settings/config_setting.h"
#include "app/start_up_states.h"
#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "core/string_manager.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "data/tables/game_data_manager.h"
#include "engine/asset/scene_loader.h"
#include "engine/scene/scenes.h"
#include "net/packet_frame.h"
#include "tests/support/engine_test.h"
#include "tests/support/fake_server.h"
#include "tests/support/log_recorder.h"
#include "tests/support/loopback.h"
#include "tests/support/pointer.h"
#include "tests/support/small_world.h"
#include "tests/support/test_catalog.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "world/maps/scene_data_manager.h"
#include "world/maps/scene_loader.h"
#include "world/maps/scene_root_ctrl.h"

namespace client {
namespace {

using testing::HasSubstr;

/// The program with its own catalog, from the first scene on. The login server keeps silent.
class MainFlowTest : public EngineTest {
 protected:
    void Start() {
        auto config = ConfigSetting::Get();
        config.game = config.review = "ws://" + loginServer.Address();
        // What Get gave is held as a copy, so the new addresses count only once they are set.
        // Whatever a test changed in the config before Start is kept.
        ConfigSetting::Set(config);
        SmallWorld::Install();
        engine::LoadScene("Init").Forget();
        ASSERT_TRUE(StepUntil([] { return AtLogin(); }));
    }
    // All three must hold: the name of a scene changes before its screens are there, and the
    // loading display may still lie over them.
    static bool AtLogin() {
        return Scenes::CurrentName() == "LoginPage" && UI().CheckIsShowing(UIType::LoginUI) && !LoadingUI::Showing();
    }

    engine::LoopbackPort loginServer;
};

TEST_F(MainFlowTest, LoadsItsDataAndRestartsInPlace) {
    Start();
    std::vector<size_t> held;
    std::vector<int> coroutines, objects;
    for (int run = 0; run < 10; ++run) {
        bool isLoaded = false;
        const auto state = std::make_shared<LoadDataState>();
        // The callback has to be in place before the flow takes the state, or the end of the load
        // could be missed.
        state->callback = [&] { isLoaded = true; };
        CommonServices::MainFlowManager().SetState(state);
        ASSERT_TRUE(StepUntil([&] { return isLoaded; }));
        EXPECT_TRUE(LoadingUI::Showing()) << "what follows takes its place";
        CommonServices::MainFlowManager().RestartGame();
        Step();
        ASSERT_TRUE(StepUntil([] { return AtLogin(); }));
        Pass(12);  // the time limits of what was built have run out
        held.push_back(Assets::Held().size());
        coroutines.push_back(PromiseBase::Count());
        objects.push_back(Kept::Count());
    }
    EXPECT_EQ(held.front(), held.back());
    // Coroutines and objects are compared from the second of the ten rounds on, so what the first
    // round creates once and keeps does not count as growth.
    EXPECT_EQ(coroutines[1], coroutines.back());
    EXPECT_EQ(objects[1], objects.back());
}

TEST_F(MainFlowTest, ThePlayerReadsOnTheLoginPageThatTheContentServerIsDown) {
    auto config = ConfigSetting::Get();
    // A port of this machine where no content server is expected to answer. It is set before
    // Start, which changes only the game and review addresses.
    config.loadPath = "http://127.0.0.1:1/none";
    ConfigSetting::Set(config);
    Start();
    EXPECT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
}

/// Hears how far the loading bar is.
struct Progress : ProcessWide {
    void Hear(float part) { parts.push_back(part); }
    // Declared before the subscriptions, so it is destroyed after them and is there as long as
    // they are.
    std::vector<float> parts;
    Subscriptions subscriptions{this};
};

TEST_F(MainFlowTest, TheBarMovesWhileTheDataLoads) {
    Start();
    // Begins after Start, so errors on the way to the login page do not count here.
    LogRecorder log;
    Progress progress;
    progress.subscriptions.Listen<&Progress::Hear>(NotifyKey::SET_LOADING_BAR);
    CommonServices::MainFlowManager().Set<LoadDataState>();
    ASSERT_TRUE(StepUntil([] { return Tables().DoneInitialize(); }));
    EXPECT_GT(progress.parts.size(), 100u) << "one step per table at least";
    EXPECT_EQ(progress.parts.back(), 1);
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(MainFlowTest, TheBarMovesWhileTheGameOpensWhoseDataIsThere) {
    Start();
    const auto display = LoadingUI::ShowAndWait();
    // The display has to be up before the listening begins, so that the parts belong to the
    // opening of the game alone.
    ASSERT_TRUE(StepUntil([&] { return display.IsDone(); }));
    Progress progress;
    progress.subscriptions.Listen<&Progress::Hear>(NotifyKey::SET_LOADING_BAR);
    SceneDataManager::LoadScene("MainScene");
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::MainUI2D) && !LoadingUI::Showing(); }));
    // The bar may stand still but not go back: equal neighbours still count as sorted.
    EXPECT_TRUE(std::ranges::is_sorted(progress.parts));
    EXPECT_THAT(progress.parts, testing::Contains(0.5f)) << "the scene is there, its screens are not";
    EXPECT_EQ(progress.parts.back(), 1);
}

TEST_F(MainFlowTest, TheDataLoadsOnceUntilThePlayerThrowsItAway) {
    // Start is not used here, because it keeps the catalog that it installs to itself, and this
    // test has to change it between the loads.
    auto& catalog = SmallWorld::InstallWithTroubles();
    engine::LoadScene("Init").Forget();
    ASSERT_TRUE(StepUntil([] { return AtLogin(); }));
    // Tells whether LoadGameData really loads. It puts an update on offer first: a load that asks
    // the catalog takes it and leaves the list empty, while a load that finds its data in place
    // leaves "main" there.
    const auto loadsAnew = [&] {
        catalog.updates = {"main"};
        const auto load = LoadGameData();
        EXPECT_TRUE(StepUntil([&] { return load.IsDone(); }));
        return catalog.updates.empty();
    };
    EXPECT_TRUE(loadsAnew());
    EXPECT_FALSE(loadsAnew()) << "who is known has waited for it before the login";
    ResManager::Instance()->ClearData();
    EXPECT_TRUE(loadsAnew());
}

TEST_F(MainFlowTest, ARestartTakesUpAnotherLanguage) {
    PlayerSetting::Localization::SetLanguage(0);
    Start();
    EXPECT_EQ(Text("410002"), "確定");
    PlayerSetting::Localization::SetLanguage(1);
    CommonServices::MainFlowManager().RestartGame();
    // The page from before the restart may still pass for AtLogin. Without this step the wait
    // could end at once, with the old texts.
    Step();
    ASSERT_TRUE(StepUntil([] { return AtLogin(); }));
    EXPECT_EQ(Text("410002"), "OK");
}

TEST_F(MainFlowTest, TextsThatCannotBeHadAreAskedForAgain) {
    auto& catalog = TestCatalog::Install();
    for (const char* file : {"Scenes/Loading.json", "Resources/preQQ_data.json", "Language/qq_data.json"})
        catalog.TakeFromDisk(file);
    // Without Start no scene brings the texts and the loading display, so both are set up by hand.
    SceneObject::Make("texts").Add<StringManager>();
    LoadingUI::RegisterShowLoadingUI();
    // The first four requests for the texts fail. The question has to come up on the way, and once
    // it is closed the load must still reach its end.
    catalog.failures["Language/qq_data.json"] = 4;
    bool isLoaded = false;
    const auto state = std::make_shared<LoadDataState>();
    state->callback = [&] { isLoaded = true; };
    CommonServices::MainFlowManager().SetState(state);
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
    EXPECT_TRUE(LoadingUI::Showing());
    UI().Close(UIType::ConfirmMessage);
    EXPECT_TRUE(StepUntil([&] { return isLoaded; }));
}

TEST_F(MainFlowTest, TheGameBeginsWhenTheDataIsComplete) {
    Start();
    FakeServer server;
    Player();
    SceneDataManager::LoadScene("Scene001");
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::MainUI3D); }));
    server.TakeRequests();  // what the hub asks at its opening
    EXPECT_TRUE(CommonServices::MainFlowManager().GetFlow<EnterGameState>());
    DataPacket::CSignal complete;
    // An open hub is not enough: the flow stays in EnterGameState until this signal comes, and
    // only then changes to InGameSceneState.
    complete.signalId = 1;
    server.Send(complete);
    Pass(0.1);
    EXPECT_TRUE(CommonServices::MainFlowManager().GetFlow<InGameSceneState>());
    // The requests of the opening were taken before, so this list holds only what the signal sets
    // off, in the order of sending.
    EXPECT_THAT(server.TakeRequests(), testing::ElementsAre("SSignal(2)", "SLook(me)", "SClick(ui_world_channel, 0)",
                                                            "SClick(ui_system_channel, 0)"));
    // The SLook above has been taken already, so this one must be a further request.
    EXPECT_TRUE(StepUntil([&] { return std::ranges::count(server.TakeRequests(), "SLook(me)") > 0; }))
        << "the player stands nowhere yet";
}

TEST_F(MainFlowTest, EverySceneHasItsOwnRoot) {
    Start();
    // Two scenes in a row, since one alone would not show whether the second root takes the place
    // of the first.
    for (const std::string name : {"Scene001", "Scene002"}) {
        const auto load = SceneDataManager::LoadSceneWithMainUI(name);
        ASSERT_TRUE(StepUntil([&] { return load.IsDone(); }));
        ASSERT_TRUE(SceneRootCtrl::Instance());
        EXPECT_TRUE(SceneRootCtrl::Instance()->IsSceneVisible()) << name;
    }
}

TEST_F(MainFlowTest, TheSceneAskedForLastStays) {
    auto& catalog = TestCatalog::Install();
    catalog.files = {{"Scenes/Slow.json", "{}"}, {"Scenes/Quick.json", "{}"}};
    // Slow is asked for first but cannot come before Finish, so Quick overtakes it.
    catalog.Hold("Scenes/Slow.json");
    SceneDataManager::LoadScene("Slow");
    SceneDataManager::LoadScene("Quick");
    Pass(0.1);
    EXPECT_EQ(Scenes::CurrentName(), "Quick") << "the other one may never come";
    // The late scene arrives now and must be dropped. Neither the scene nor the name in
    // CommonServices, which is kept apart from it, may change.
    catalog.Finish("Scenes/Slow.json");
    Pass(0.2);
    EXPECT_EQ(Scenes::CurrentName(), "Quick");
    EXPECT_EQ(CommonServices::curSceneName(), "Quick");
}

TEST_F(MainFlowTest, AQuestionOverALoadingDisplayCanBeAnswered) {
    Start();
    const auto bar = LoadingUI::ShowAndWait();
    // Two displays lie over the page now, the bar and the loading screen. The question must come
    // out above both, or the tap would not reach its button.
    UI().Show(UIType::LoadingScreenUI).Forget();
    ASSERT_TRUE(StepUntil([&] { return bar.IsDone() && UI().CheckIsShowing(UIType::LoadingScreenUI); }));
    const auto answer = AskConfirm({.content = "?"});
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
    Pass(0.05);
    Finger().Tap("Confirm");
    // The answer is read only after the wait has succeeded, because && stops at the first false.
    EXPECT_TRUE(StepUntil([&] { return answer.IsDone(); }) && answer.Result());
}

TEST_F(MainFlowTest, ASceneCanComeBehindTheLoadingScreen) {
    Start();
    const auto build = UI().ShowUI({UIType::LoadingScreenUI}, false, false);
    ASSERT_TRUE(StepUntil([&] { return build.IsDone(); }));
    Notify(NotifyKey::CLOSE_LOADING_SENCE_UI);  // every hub asks for it, also where none covers the scene
    SceneDataManager::LoadScene("MainScene", true);
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::MainUI2D); }));
    EXPECT_TRUE(UI().CheckIsShowing(UIType::LoadingScreenUI)) << "the hub lifts it";
    // Begins only now, so it hears the second load alone. A complaint that the loading screen does
    // not end would mean that the load waits for a cover that is meant to stay.
    LogRecorder log;
    SceneDataManager::LoadScene("Scene001", true);
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::MainUI3D); }));
    EXPECT_THAT(log.errors, testing::Not(testing::Contains(HasSubstr("does not end"))))
        << "it covers the next one, too";
    EXPECT_TRUE(StepUntil([] { return !UI().CheckIsShowing(UIType::LoadingScreenUI); }));
    SceneDataManager::LoadScene("Fight001", true);
    ASSERT_TRUE(StepUntil([] { return Scenes::CurrentName() == "Fight001"; }));
    SceneDataManager::LoadScene("Scene001");  // before the fight has begun
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::MainUI3D); }));
    // Fight001 was left before it could lift the screen itself, so the next scene has to do it,
    // though it was asked for without the cover.
    EXPECT_TRUE(StepUntil([] { return !UI().CheckIsShowing(UIType::LoadingScreenUI); }));
}

TEST_F(MainFlowTest, TheLoadingBarLiesOverTheNextSceneUntilItIsWhole) {
    Start();
    const auto load = SceneLoader::LoadSceneAsync("MainScene", {});
    // The name changes in the middle of the load. At this point the main screen is still missing
    // and the loading scene still lies over everything.
    ASSERT_TRUE(StepUntil([] { return Scenes::CurrentName() == "MainScene"; }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::MainUI2D));
    EXPECT_TRUE(Scenes::Find("LoadingUI"));
    ASSERT_TRUE(StepUntil([&] { return load.IsDone(); }));
    // The loading scene may take one more step to go after the load is done.
    Step();
    EXPECT_TRUE(UI().CheckIsShowing(UIType::MainUI2D));
    EXPECT_FALSE(Scenes::Find("LoadingUI"));
}

TEST_F(MainFlowTest, ALoadThatNobodyWantsAnyMoreOpensNoScreens) {
    Start();
    const CancelSource way;
    const auto load = SceneLoader::LoadSceneAsync("MainScene", way.Token());
    ASSERT_TRUE(StepUntil([] { return CommonServices::curSceneName() == "MainScene"; }));
    // Cancelled between the change of the name and the opening of the screens: too late to keep
    // the old scene, early enough to keep MainUI2D shut.
    way.Cancel();
    ASSERT_TRUE(StepUntil([&] { return load.IsDone(); }));
    EXPECT_THROW(load.Result(), OperationCancelled);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::MainUI2D));
}

TEST_F(MainFlowTest, AMissingSceneLeavesTheOldOne) {
    Start();
    const auto load = SceneDataManager::LoadSceneWithMainUI("Scene099");
    ASSERT_TRUE(StepUntil([&] { return load.IsDone(); }));
    // A failed load also counts as done. The failure reaches the caller only through Result, and
    // both names must still be those of the old scene.
    EXPECT_THROW(load.Result(), std::runtime_error);
    EXPECT_EQ(CommonServices::curSceneName(), "LoginPage");
    EXPECT_EQ(Scenes::CurrentName(), "LoginPage");
}

TEST_F(MainFlowTest, TheCatalogIsUpdatedWithNewTriesAndThenWithThePlayersHelp) {
    auto& catalog = TestCatalog::Install();
    // Starts an update whose first tries fail. Of the 3 tries allowed, 2 failures leave one that
    // succeeds, while 3 use them all up and bring the question.
    const auto update = [&](int failures) {
        catalog.updates = {"main"};
        catalog.failures["updates"] = failures;
        return AddressablesManager::CheckCatalogDownloadWithRetry(3, 2000);
    };
    const auto first = update(2);
    Pass(5);
    EXPECT_TRUE(first.Result());
    const auto second = update(3);
    Pass(10);
    EXPECT_TRUE(UI().CheckIsShowing(UIType::ConfirmMessage));
    EXPECT_FALSE(second.IsDone());
    UI().Close(UIType::ConfirmMessage);
    Step();
    // The task stays open as long as the question is shown and ends with false once it is closed.
    EXPECT_FALSE(second.Result());
}

TEST_F(MainFlowTest, WhoHasACatalogPlaysWithoutItsUpdate) {
    auto& catalog = TestCatalog::Install();
    // This file makes the difference to the test before: with content at hand, a failed update is
    // only reported and the result is still true.
    catalog.files["Language/qq_data.json"] = "[]";
    catalog.updates = {"main"};
    // Two failures are set so that the rest tells the number of tries: 2 less 1 leaves 1.
    catalog.failures["updates"] = 2;
    const auto update = AddressablesManager::CheckCatalogDownloadWithRetry(3, 2000);
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmOptions); })) << "he hears why";
    UI().Close(UIType::ConfirmOptions);
    EXPECT_TRUE(StepUntil([&] { return update.IsDone(); }) && update.Result());
    EXPECT_EQ(catalog.failures["updates"], 1) << "one try is enough";
}

TEST_F(MainFlowTest, BundlesAreDownloadedWithTheConsentOfThePlayer) {
    auto& catalog = TestCatalog::Install();
    catalog.missingBytes = {{"Fight", 3 << 20}, {"UI", 512 << 10}};
    // One download and one question for a size fail once each. Neither may stop the rest: Fight
    // must still arrive, and the failure of UI goes to the log.
    catalog.failures["UI"] = catalog.failures["size of Atlas"] = 1;
    LogRecorder log;
    const auto load = PreloadManager::CalculateKeysDownload(PreloadManager::keys);
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmOptions); }));
    EXPECT_FALSE(load.IsDone());
    UI().Close(UIType::ConfirmOptions);
    ASSERT_TRUE(StepUntil([&] { return load.IsDone(); }));
    EXPECT_FALSE(catalog.missingBytes.contains("Fight"));
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("[UI] failed")));
}

TEST_F(MainFlowTest, ADownloadFromBeforeARestartGoesNoFurther) {
    auto& catalog = TestCatalog::Install();
    catalog.missingBytes = {{"Fight", 3 << 20}, {"UI", 512 << 10}};
    const CancelSource restart;
    const auto load = PreloadManager::CalculateKeysDownload(PreloadManager::keys, restart.Token());
    ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmOptions); }));
    UI().Close(UIType::ConfirmOptions);
    // One step lets the download begin after the consent, so the cancel meets it under way and UI
    // is still missing at the end.
    Step();
    restart.Cancel();
    ASSERT_TRUE(StepUntil([&] { return load.IsDone(); }));
    EXPECT_TRUE(catalog.missingBytes.contains("UI")) << "the next start asks for it";
    EXPECT_THROW(load.Result(), OperationCancelled);
}

}  // namespace
}  // namespace client
