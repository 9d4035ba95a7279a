/*
 * Keeps a few screens built between uses and prepares them before they are needed. Preload builds
 * such a screen through Add and leaves it switched off, while preloadingRetainedUITypes lets later
 * callers join the same work. The clone functions create, show and destroy objects without
 * entering them in uiBases.
 */
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/task/waits.h"
#include "ui/framework/ui_manager.h"

// Screens that stay built, and screen-like objects beside the registry.
namespace client {

bool UIManager::ShouldKeepLoaded(UIType type) {
    return type == UIType::MiniMapUI || type == UIType::DialogueUI || type == UIType::ComnUI_Reward ||
           type == UIType::MainUI2D;
}

Task<> UIManager::Preload(UIType type, bool doShowLoading) {
    if (!ShouldKeepLoaded(type)) {
        Log::Error("[UIManager] {} 不在保留介面清單。", NameOf(type));
        co_return;
    }
    if (GetUI(type)) co_return;
    if (preloadingRetainedUITypes.contains(type)) co_return co_await WaitRetainedPreload(type, {});
    // Another caller is already building it, so this joins that work and leaves the finished
    // screen as that caller wants it.
    if (constructions.contains(type)) {
        co_await Add(type, doShowLoading, {});
        co_return;
    }
    preloadingRetainedUITypes.insert(type);
    // Runs on failure and cancellation too; otherwise WaitRetainedPreload would go on waiting for
    // this type.
    const ScopeExit end([this, type] { preloadingRetainedUITypes.erase(type); });
    const auto ui = co_await Add(type, doShowLoading, {});
    // It may have been displayed during the wait, and then it must stay switched on.
    if (ui && !ui->IsDisplayed()) ui->Object().SetActive(false);
}

Task<> UIManager::WaitRetainedPreload(UIType type, CancelToken token) {
    if (preloadingRetainedUITypes.contains(type))
        co_await Until([this, type] { return !preloadingRetainedUITypes.contains(type); }, token);
}

Task<> UIManager::FinishAbandonedPreload(Ref<UIBase> ui, Task<> preload) {
    // The object lives until its preload has ended, and goes even if the preload throws.
    const ScopeExit release([ui] {
        if (ui) ui->Object().Destroy();
    });
    co_await preload;
}

Task<Ref<SceneObject>> UIManager::LoadClone(std::string assetName, Ref<SceneObject> parent) {
    // A parent that was not given becomes the manager's own object. One that was given but
    // destroyed meanwhile is passed on unchanged.
    if (!parent && !parent.WasDestroyed()) parent = &Object();
    return Assets::Instantiate(std::move(assetName), parent, this);
}

void UIManager::ShowClone(SceneObject& clone, UIBase* ui, std::string_view className, const Arg& args) {
    try {
        if (!ui) throw std::invalid_argument(fmt::format("[UIManager] {} 缺少 {}", clone.Name(), className));
        // Init and Show may switch the clone on or off, so its state is read before them and put
        // back afterwards.
        const bool wasActive = clone.IsSwitchedOn();
        ui->Init();
        ui->Show(args);
        clone.SetActive(wasActive);
    } catch (...) {
        clone.Destroy();
        throw;
    }
}

}  // namespace client
