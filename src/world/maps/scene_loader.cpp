/*
 * Replaces the running scene by another and opens the screens that belong to it, with one progress
 * bar running through both halves. LoadSceneAsync sets the order: cover, close the old screens,
 * load the scene, show its screens, lift the covers. The shared name in
 * CommonServices::curSceneName() is changed before the load begins, and ShowSceneUI later compares
 * with it to see whether its scene is still the wanted one. A cancelled token means that another
 * load has taken over, so this one ends without putting back the name or lifting the covers.
 */
#include "world/maps/scene_loader.h"

#include <map>
#include <stdexcept>

#include "app/config.h"
#include "app/move_hold.h"
#include "core/common_services.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "engine/asset/scene_loader.h"
#include "engine/asset/template.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/scene/scenes.h"
#include "engine/task/combine.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/show_at_last.h"
#include "ui/framework/ui_manager.h"

namespace client {

// The result refers to static data, so callers may keep the reference; an unknown name gives a
// shared empty list. The first screen of an entry also serves ShowSceneUI as the address whose
// progress is shown.
const std::vector<UIType>& SceneLoader::ScreensOf(const std::string& sceneName) {
    using namespace Config::SceneName;
    static const std::map<std::string, std::vector<UIType>> sceneUIs{
        {"Logo", {UIType::LogoUI}},
        {Login, {UIType::LoginUI, UIType::MarqueeUI, UIType::PopupMsgUI}},
        {Main, {UIType::MainUI2D}},
        {Plaza, {UIType::MainUI3D}},
        {"Workshop", {UIType::MainUI3D}},
        {Season, {UIType::MainUI3D}},
        {SeasonHard, {UIType::MainUI3D}},
        {MidAutumnFestival, {UIType::MainUI3D}},
        {Christmas, {UIType::MainUI3D}},
        {BrawlLobby, {UIType::MainUI3D}},
        {BrawlIsland, {UIType::FightIslandBattleUI}},
        {FarmYard, {UIType::FarmMainUI}},
        {Farmhouse, {UIType::FarmDecUI}},
    };
    static const std::vector<UIType> none;
    const auto found = sceneUIs.find(sceneName);
    return found == sceneUIs.end() ? none : found->second;
}

namespace {

/// Tells the player how much is there until the load ends or another takes its place. The scene has the first half of
/// the bar, its screens the second.
template <class T>
Task<T> WithProgress(Task<T> load, std::string address, float from, CancelToken token = {}) {
    // Each stage fills half of the bar, beginning at `from`: with from 0.5 and half of the screens
    // loaded, value is 0.5 + 0.25 and the text says 75%.
    const auto show = [from](float part) {
        const float value = from + part / 2;
        LoadingUI::SetProgress(value, Format(InLanguage("讀取場景 {0}%", "Loading the scene {0}%"), int(100 * value)));
    };
    const auto isOver = [load, token] { return load.IsDone() || token.IsCancelled(); };
    do {
        show(LoadedPart(address));
    } while (!co_await HoldsWithin(0.1, isOver));
    // After a cancellation the bar belongs to the load that took over, so it is not pushed to the
    // end of this stage.
    if (!token.IsCancelled()) show(1);
    co_return co_await StopWaiting(load, token);  // it may never end
}

/// Of the program: 1 before a scene, 3 with it.
void LogMemory(int moment) {
    Log::Info(" >> 當前已指派和已使用的系統記憶體量(MB) {}: {}", moment, Device::MegabytesInUse());
}

/// Popup texts and announcements may come at any time, also while the scene changes, which closes all other screens.
const std::vector<UIType> messageScreens{UIType::MarqueeUI, UIType::PopupMsgUI};

void ShowMessageScreens() {
    for (const auto type : messageScreens)
        if (!UI().CheckIsShowing(type)) UI().Show(type).Forget();
}

}  // namespace

Task<> SceneLoader::ShowSceneUI(std::string sceneName) {
    const auto& screens = ScreensOf(sceneName);
    if (screens.empty()) {
        if (!Config::SceneName::IsFightScene(sceneName)) Log::Warning("[UIManager] {} 不存在", sceneName);
        co_return;
    }
    // Held until the coroutine ends, also when it ends by an exception.
    const MoveHold untilThere;
    co_await WithProgress(UI().ShowUI(screens, true, false), "UI/" + std::string(NameOf(screens.front())), 0.5f);
    const auto isStillThere = [sceneName] { return CommonServices::curSceneName() == sceneName; };
    // A second pass for the screens that are missing or not displayed after the joint call. They
    // are awaited one after the other, each with the check whether the scene is still the current
    // one.
    for (const auto type : screens)
        if (const auto* ui = UI().GetUI(type); !ui || !ui->IsDisplayed()) co_await ShowAtLast(type, {}, isStillThere);
}

Task<bool> SceneLoader::LoadScene(std::string sceneName, SceneLoad how, CancelToken token) {
    return WithProgress(engine::LoadScene(sceneName, how, token), "Scenes/" + sceneName, 0, token);
}

Task<> SceneLoader::LoadSceneAsync(std::string sceneName, CancelToken token) {
    // Asks the engine for the scene that is really open, and does so before the loading display
    // appears, so a needless call shows nothing.
    if (Scenes::CurrentName() == sceneName) co_return;
    co_await LoadingUI::ShowAndWait();
    // Must come before the name is exchanged: a load cancelled while the display was opening then
    // leaves curSceneName as it was.
    token.ThrowIfCancelled();
    const std::string before = std::exchange(CommonServices::curSceneName(), sceneName);
    Log::Info(" >> 系統內存(MB) : {}", Device::MemoryMegabytes());
    LogMemory(1);
    UI().CloseAll(messageScreens);
    const bool isThere = co_await LoadScene(sceneName, SceneLoad::InPlace, token);
    token.ThrowIfCancelled();  // whoever has taken over says what is shown
    // The old name has to be back before ShowSceneUI runs, as that compares its scene with
    // curSceneName. The covers are lifted before raising, or the player would be left behind them.
    if (!isThere) {
        CommonServices::curSceneName() = before;
        co_await ShowSceneUI(before);
        UI().LiftCovers();
        throw std::runtime_error("there is no scene " + sceneName);
    }
    LogMemory(3);
    co_await ShowSceneUI(sceneName);
    ShowMessageScreens();
    UI().LiftCovers();
    Notify(NotifyKey::FORWARD_GAME_ASSET_READY);
}

}  // namespace client
