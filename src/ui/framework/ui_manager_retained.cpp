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
    if (constructions.contains(type)) {
        co_await Add(type, doShowLoading, {});
        co_return;
    }
    preloadingRetainedUITypes.insert(type);
    const ScopeExit end([this, type] { preloadingRetainedUITypes.erase(type); });
    const auto ui = co_await Add(type, doShowLoading, {});
    if (ui && !ui->IsDisplayed()) ui->Object().SetActive(false);
}

Task<> UIManager::WaitRetainedPreload(UIType type, CancelToken token) {
    if (preloadingRetainedUITypes.contains(type))
        co_await Until([this, type] { return !preloadingRetainedUITypes.contains(type); }, token);
}

Task<> UIManager::FinishAbandonedPreload(Ref<UIBase> ui, Task<> preload) {
    const ScopeExit release([ui] {
        if (ui) ui->Object().Destroy();
    });
    co_await preload;
}

Task<Ref<UIBase>> UIManager::LoadClone(std::string assetName, Ref<SceneObject> parent, Arg args) {
    const auto clone = co_await Assets::Instantiate(assetName, parent ? parent : Ref<SceneObject>(&Object()));
    if (!clone) co_return nullptr;
    auto* ui = clone->Get<UIBase>();
    if (!ui) {
        clone->Destroy();
        throw std::invalid_argument("[UIManager] " + assetName + " 缺少 UIBase");
    }
    const bool wasActive = clone->IsSwitchedOn();
    ui->Init();
    ui->Show(args);
    if (clone) clone->SetActive(wasActive);
    co_return ui;
}

}  // namespace client
