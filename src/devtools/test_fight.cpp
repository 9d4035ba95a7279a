/*
 * Signs in with the account from its fields and lets a tester start fights from the main scene.
 * Started resets what an earlier login left, opens the connection and hands over to Login, which
 * loads the tables, signs in, enters the scene and fills the enemy lists. From then on Update
 * shows the buttons whenever no fight, screen or scene change is in the way. Waves gather in the
 * player's FightData: FakeWaveEnemyUnits adds one from the dropdowns, and Fight sends them all in
 * one command.
 */
#include "devtools/test_fight.h"

#include "app/config.h"
#include "app/settings/config_setting.h"
#include "app/start_up_states.h"
#include "core/notify_key.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "core/timer.h"
#include "data/state/data_center.h"
#include "data/tables/rows/mob_base.h"
#include "data/tables/table.h"
#include "devtools/over_scenes.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "game/fight/fight_data.h"
#include "login/login_manager.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/scene_data_manager.h"

namespace client {

REGISTER(TestFight)

namespace {

// Enemies take the places from 4 on, so three of them stand at 4, 5 and 6.
constexpr int firstLocation = 4, usualLevel = 100;
/// Who stands there unless others are chosen.
constexpr const char* usualEnemies[] = {"MO01206", "MO02306", "MO12002"};

}  // namespace

FightData& TestFight::Data() {
    return *Player().fightData;
}

void TestFight::Started() {
    // Login loads another scene while its task is still running, and this object has to outlast
    // that.
    StayOverScenes(Object());
    buttons->SetActive(false);
    Player();                                          // listens to the server from now on
    CommonServices::ClientManager().CPropStr.Reset();  // but not to where the account is
    RealTime::InitStartupTime();
    CommonServices::LoginManager().loginData.Reset();
    PlayerSetting::Login::account = guid;
    PlayerSetting::Login::serverId = 1;
    auto& network = CommonServices::Network();
    // Both connections go by the same id, so the former one is closed before the new one opens.
    network.CloseConnection(GAME_SERVER_ID);
    network.OpenConnection({.url = ServerUrl(), .autoReconnectCount = -1, .masks = ConfigSetting::Get().cipherMasks},
                           GAME_SERVER_ID);
    Login().Forget();
}

std::string TestFight::ServerUrl() const {
    if (!server.empty()) return server;
    const auto& login = ConfigSetting::Get().LoginServerUrl();
    // Only what follows the last slash is replaced: "a/b/login" becomes "a/b/tester/world_01".
    return login.substr(0, login.rfind('/')) + "/tester/world_01";
}

Task<> TestFight::Login() {
    const auto alive = Token();
    LoadingUI::RegisterShowLoadingUI();
    co_await LoadingUI::ShowAndWait();
    co_await LoadGameData();
    // LoadGameData gets no token, so the task asks here whether it may go on. The same holds for
    // the later waits without one.
    alive.ThrowIfCancelled();
    Notify(NotifyKey::InitSystemUi);
    Player().InitData();
    CommonServices::ServerManager().SLogin.SendData(guid, ticket);
    co_await Delay(3, alive);
    // Waits for the player's data, 20 at most by the real-time clock.
    co_await HoldsWithin(
        20, [] { return CommonServices::LoginManager().HasPlayerData(); }, &Clock::RealTime);
    alive.ThrowIfCancelled();
    for (const auto type : {UIType::LoginUI, UIType::LoginButtonsUI}) UI().Close(type);
    UI().CloseNormalAll();
    UI().ClosePopupAll();
    PlayerSetting::DailyPopup::ConsumeLoginUiQueueSlot();                     // nobody greets who came for a fight
    co_await SceneDataManager::LoadSceneWithMainUI(Config::SceneName::Main);  // where every fight leads back to
    alive.ThrowIfCancelled();
    Notify(NotifyKey::HIDE_LOADING_UI);

    std::vector<std::string> names;
    for (const auto* kind : Rows<mob_base>()) names.push_back(kind->mo_ID + " " + Text(kind->MO_name));
    for (size_t i = 0; i < enemies.size(); ++i) {
        enemies[i]->SetOptions(names);
        // The options were added in the order of the rows, so a row's position is also its option.
        // The three usual enemies repeat if there are more dropdowns.
        const auto usual = std::ranges::find(Rows<mob_base>(), usualEnemies[i % 3], &mob_base::mo_ID);
        enemies[i]->SetValue(int(usual - Rows<mob_base>().begin()));
    }
    level->SetText(ToText(usualLevel));
    // Comes last, because Update then shows the buttons, and a fight reads the lists and the
    // level.
    isReady = true;
}

void TestFight::Update() {
    const bool isFree = isReady && !IFight::IsOn() && !UI().HasAnyUI() && !UI().IsSceneTransitionRunning();
    // This runs every frame, so the buttons are touched only when their state has to change.
    if (buttons->IsSwitchedOn() != isFree) buttons->SetActive(isFree);
}

Task<> TestFight::Formation() {
    CommonServices::ServerManager().SClick.SendData("team_edit", "");
    LoadingUI::RegisterShowLoadingUI();
    co_await UI().ShowUI({UIType::TeamUI}, true, true);
    Notify(NotifyKey::HIDE_LOADING_UI);
}

Task<> TestFight::Fight() {
    // Without a wave, one is made from what the dropdowns show.
    if (Data().waveEnemyUnits.empty()) FakeWaveEnemyUnits();
    std::string waves;
    // A semicolon parts the waves and a space the enemies, each as id, place and level: "waves
    // MO01206,4,100 MO02306,5,100;MO12002,4,100".
    for (const auto& wave : Data().waveEnemyUnits) {
        waves += waves.empty() ? "waves" : ";";
        for (const auto& enemy : wave)
            waves +=
                fmt::format("{}{},{},{}", waves.ends_with(';') ? "" : " ", enemy->id, enemy->location, enemy->level);
    }
    CommonServices::ServerManager().SInput.SendData(waves);
    isReady = false;  // for another one, until this has begun
    co_await HoldsWithin(
        10, [] { return IFight::IsOn(); }, &Clock::RealTime);
    // Once the fight is on, IFight::IsOn keeps the buttons hidden in its place.
    isReady = true;
}

// Each call adds a further wave and keeps the earlier ones, so three calls make three waves.
void TestFight::FakeWaveEnemyUnits() {
    auto& wave = Data().waveEnemyUnits.emplace_back();
    // One enemy for each dropdown, all of the same level; a level that is no number counts as 100.
    for (size_t i = 0; i < enemies.size(); ++i)
        wave.push_back(std::make_shared<FighterData>(Rows<mob_base>().at(size_t(enemies[i]->Value()))->mo_ID,
                                                     firstLocation + int(i),
                                                     ToNumber<int>(level->Text()).value_or(usualLevel)));
    wavesText->SetText(ToText(Data().waveEnemyUnits.size()));
}

}  // namespace client
