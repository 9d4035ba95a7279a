#include "app/start_up_states.h"

#include "app/assets/atlas_mgr.h"
#include "app/assets/res_manager.h"
#include "app/catalog_update.h"
#include "app/config.h"
#include "app/in_game_states.h"
#include "app/preload_manager.h"
#include "core/common_services.h"
#include "core/service.h"
#include "core/string_manager.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "core/timer.h"
#include "data/state/data_center.h"
#include "data/tables/game_data_manager.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "game/fight/fight_controller.h"
#include "game/fight/fight_manager.h"
#include "login/analytics/analytics_services.h"
#include "login/login_manager.h"
#include "login/notification_manager.h"
#include "story/guide/screens/plot_guide_director.h"
#include "story/guide/screens/tutorial_manager.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/event_center.h"
#include "ui/system/settings/game_setting_ui.h"
#include "world/maps/scene_loader.h"

namespace client {

namespace {

/// The bar rises once over all that is prepared, and then over the tables.
void ShowPreparation(int step) {
    constexpr int steps = 3;
    constexpr float share = 0.1f;
    LoadingUI::SetStage(float(step) * share, float(step + 1) * share);
    PreloadManager::UpdateLoadingBar(step, steps, 0, InLanguage("初始化遊戲資料", "Preparing the game"));
}

/// Tries what the game cannot do without until it works; each failure is told to the player, who answers when ready.
Task<> Insist(AsyncAction step, CancelToken token) {
    for (bool isDone = false; !isDone;) {
        token.ThrowIfCancelled();
        try {
            co_await step();
            isDone = true;
        } catch (const OperationCancelled&) {
            throw;
        } catch (const std::exception& error) {
            Log::Error("{}", error.what());
        }
        if (!isDone) co_await AskToTryAgain();
    }
}

/// The load of the game's data that runs, or the last one.
struct GameDataLoad {
    Task<> task;
    CancelToken untilRestart;
    bool isComplete = false;

    /// Nobody needs another one, until the game restarts or the player throws the files away.
    bool Serves() const {
        const auto* resources = ResManager::Instance();
        const bool isThere = isComplete && resources && resources->DoneInitialize();
        return !untilRestart.IsCancelled() && (isThere || !task.IsDone());
    }
};
ProcessState<GameDataLoad> gameDataLoad;

/// All that the publisher has brought out. It comes before anything is loaded, so that no two versions meet.
Task<> BringUpToDate(CancelToken untilRestart) {
    ShowPreparation(0);
    while (!co_await AddressablesManager::CheckCatalogDownloadWithRetry(3, 2000)) co_await NextFrame(untilRestart);
    const bool isWhole = co_await PreloadManager::DownloadResource("LoginUI") &&
                         co_await PreloadManager::DownloadResource("LocalUI") &&
                         co_await PreloadManager::CalculateKeysDownload(PreloadManager::keys, untilRestart);
    untilRestart.ThrowIfCancelled();
    if (!isWhole) co_await AddressablesManager::TellTrouble();
}

Task<> LoadTexts(CancelToken untilRestart) {
    co_await BringUpToDate(untilRestart);
    co_await Until([] { return StringManager::Instance() != nullptr; }, untilRestart);  // not there in a restart
    co_await StringManager::Instance()->LoadQQData();
}

Task<> Load(CancelToken untilRestart) {
    co_await Insist([untilRestart] { return LoadTexts(untilRestart); }, untilRestart);
    ShowPreparation(1);
    if (auto* resources = ResManager::Instance()) co_await resources->OnLoadAssets();
    untilRestart.ThrowIfCancelled();
    ShowPreparation(2);
    co_await AtlasMgr::Load();
    untilRestart.ThrowIfCancelled();

    LoadingUI::SetStage(0.3f, 0.5f);
    co_await UI().ShowUI({UIType::LoadingScreenUI, UIType::AdvertisementUI, UIType::FreezeUI,
                          UIType::GlobalTransitionUI, UIType::TutorialMaskUI},
                         false, false, &LoadingUI::SetCount);
    untilRestart.ThrowIfCancelled();
    LoadingUI::SetStage(0.5f, 0.9f);
    co_await Tables().ReadData(&LoadingUI::SetCount);
    untilRestart.ThrowIfCancelled();
    LoadingUI::SetStage(0.9f, 1);  // left to the scene that follows
    gameDataLoad->isComplete = true;
}

}  // namespace

Task<> InitState::Enter() {
    co_await Until([] { return StringManager::Instance() && StringManager::Instance()->DoneInitialize(); }, Token());
    RealTime::InitStartupTime();
    LoadingUI::RegisterShowLoadingUI();
    try {
        EventCenter::GetInstance();
        CommonServices::LoginManager();
        ServiceInstance::Default().GetService<FightManager>();  // hears of fights from now on
        FightController::Get();
        ServiceInstance::Default().GetService<TutorialManager>();  // and of the lessons that are done
        ServiceInstance::Default().GetService<PlotGuideDirector>();
        StartAnalytics();
        NotificationManager::Init();
    } catch (const std::exception& error) {
        Log::Error("{}", error.what());
    }
    CommonServices::MainFlowManager().Set<LoginState>();
}

Task<> LoginState::Enter() {
    EnterGameState::WaitSignalOne() = true;
    co_await LoadingUI::ShowAndWait();
    if (!CommonServices::MainFlowManager().IsRestarting()) {
        ShowPreparation(0);
        co_await PreloadManager::DownloadResource("LoginUI");
    }
    ShowPreparation(1);
    co_await Insist([token = Token()] { return SceneLoader::LoadSceneAsync(Config::SceneName::Login, token); },
                    Token());
}

Task<> LoadGameData() {
    if (!gameDataLoad->Serves()) {
        *gameDataLoad = {.untilRestart = Player().UntilRestart()};
        gameDataLoad->task = Load(gameDataLoad->untilRestart);
    } else if (gameDataLoad->task.IsDone()) {
        LoadingUI::SetStage(0, 1);  // the scene that follows has the whole bar
    }
    co_await StopWaiting(gameDataLoad->task, gameDataLoad->untilRestart);
}

Task<> LoadDataWithLoadingUI() {
    co_await LoadingUI::ShowAndWait();
    co_await Tables().ReadData(&LoadingUI::SetCount);
}

Task<> LoadDataState::Enter() {
    co_await LoadingUI::ShowAndWait();
    co_await LoadGameData();
    Token().ThrowIfCancelled();
    Notify(NotifyKey::InitSystemUi);
    CommonServices::MainFlowManager().SetRestarting(false);
    Player().InitData();
    GameSettingUI::lastMainEntryTab = GameSettingUI::TabType::Account;
    if (callback) callback();  // what it shows next takes the loading scene away
}

}  // namespace client
