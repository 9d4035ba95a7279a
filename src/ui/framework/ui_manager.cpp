/*
 * Builds screens on request and puts them on show. Show looks in uiBases and otherwise goes
 * through Add, where all callers for one type share a single UIConstruction; Build runs it, and
 * Create loads templates one at a time. Build registers a screen only after Init and PreLoad have
 * ended, so that GetUI does not find it half built. A wait can outlast the screen or the manager,
 * which is why lookups are repeated afterwards.
 */
#include "ui/framework/ui_manager.h"

#include "core/common_services.h"
#include "engine/asset/borrow.h"
#include "engine/asset/template.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/loading_ui.h"

namespace client {

REGISTER(UIManager)

struct UIManager::UIConstruction {
    // The 10 seconds start here, before the turn in Create comes: a screen that waits 4 seconds
    // for another template has 6 left for its own load and PreLoad. The manager's token ends the
    // work too.
    explicit UIConstruction(CancelToken manager) : cancellation({manager}) { cancellation.CancelAfter(10); }

    CancelSource cancellation;
    Task<Ref<UIBase>> completion;
    int waiters = 0;
    bool explicitlyCanceled = false;  ///< not by the time limit
};

namespace {

std::string TemplateOf(UIType type) {
    return "UI/" + std::string(NameOf(type));
}

/// What a screen needs that took too long is loaded all the same, and waits a minute for the next try.
Task<> KeepForNextTry(UIType type, CancelToken token) {
    // Takes no token, so the load runs to its end; the token can only cut short the minute in
    // which kept holds the template.
    const auto kept = co_await Borrow<Template>(TemplateOf(type));
    co_await UnscaledDelay(60, token);
}

}  // namespace

UIManager& UI() {
    auto* manager = UIManager::Instance();
    return manager ? *manager : UIManager::Make();
}

void UIManager::Started() {
    subscriptions.Listen<&UIManager::OnShowUI>(NotifyKey::ShowUI);
    subscriptions.Listen<&UIManager::OnShowFirstUI>(NotifyKey::ShowFirstUI);
    subscriptions.Listen<&UIManager::OnShowNextUI>(NotifyKey::ShowNextUI);
    subscriptions.Listen<&UIManager::OnCheckShowUI>(NotifyKey::CheckShowUI);
    subscriptions.Listen<&UIManager::OnShowUIs>(NotifyKey::ShowUIs);
    subscriptions.Listen<&UIManager::OnBackUI>(NotifyKey::BackUI);
    subscriptions.Listen<&UIManager::Display>(NotifyKey::DisplayUI);
    subscriptions.Listen<&UIManager::Hide>(NotifyKey::HideUI);
    subscriptions.Listen<&UIManager::HideAll>(NotifyKey::HideAllUI);
    subscriptions.Listen<&UIManager::Close>(NotifyKey::CloseUI);
    subscriptions.Listen<&UIManager::OnCloseAllUI>(NotifyKey::CloseAllUI);
    subscriptions.Listen<&UIManager::OnCloseLoadingSenceUi>(NotifyKey::CLOSE_LOADING_SENCE_UI);
    subscriptions.Listen(CommonServices::ServerManager().SFight.activeLoading, [this] { ActiveLoading(true); });
}

void UIManager::OnCheckShowUI(UIType type, bool isFirst) {
    (isFirst ? ShowFirst(type) : ShowNext(type)).Forget();
}

void UIManager::OnCloseLoadingSenceUi() {
    if (auto* screen = GetComponent<LoadingScreenUI>(UIType::LoadingScreenUI)) screen->CloseLoadingSence().Forget();
}

void UIManager::Destroyed() {
    uiBases.clear();
}

UIBase* UIManager::GetUI(UIType type) const {
    const auto found = uiBases.find(type);
    return found == uiBases.end() ? nullptr : found->second.Get();
}

bool UIManager::CheckIsShowing(UIType type) const {
    const auto* ui = GetUI(type);
    return ui && ui->Object().IsSwitchedOn();
}

Task<bool> UIManager::Show(UIType type, Arg obj, bool doShowLoading, CancelToken token) {
    Ref<UIBase> ui;
    try {
        co_await WaitRetainedPreload(type, token);
        ui = GetUI(type);
        if (!ui) ui = co_await Add(type, doShowLoading, token);
        token.ThrowIfCancelled();
    } catch (const OperationCancelled&) {
        co_return false;
    }
    // The screen may have been closed or replaced during the wait, so only the one that is still
    // registered is shown.
    if (!ui || GetUI(type) != ui.Get()) co_return false;
    const bool isNew = !ui->IsDisplayed();
    isNew ? BeginDisplay(*ui) : MoveToTop(*ui);
    ui->Show(obj);
    const bool stays = ui && ui->IsDisplayed();
    if (isNew && stays) CheckHideMainUi(*ui);
    co_return stays;
}

Task<> UIManager::ShowAll(std::vector<UIType> types) {
    for (const auto type : types) co_await Show(type);
}

Task<> UIManager::ShowUI(std::vector<UIType> types, bool active, bool doShowLoading,
                         std::function<void(int done, int all)> count) {
    for (size_t i = 0; i < types.size(); ++i) {
        if (IsDestroyed()) co_return;  // the program has been restarted
        const auto type = types[i];
        try {
            if (active && CheckIsShowing(type) && GetUI(type)->IsDisplayed()) {
                GetUI(type)->Display();
            } else if (active) {
                co_await Show(type, {}, doShowLoading);
            } else if (const auto ui = co_await Add(type, doShowLoading, {}); ui && !ui->IsDisplayed()) {
                ui->Hide();
            }
            // Show gives false instead of throwing when a template is missing, so such a screen is
            // counted too: of three types with a bad second one, this still tells 1, 2 and 3 of 3.
            if (count) count(int(i + 1), int(types.size()));
        } catch (const OperationCancelled&) {  // goes on all the same
        } catch (const std::exception& error) {
            Log::Error("[UIManager] {} 場景介面載入失敗：{}", NameOf(type), error.what());
        }
    }
}

Task<Ref<UIBase>> UIManager::Add(UIType type, bool doShowLoading, CancelToken token) {
    token.ThrowIfCancelled();
    if (auto* ui = GetUI(type)) co_return ui;
    auto work = constructions[type];
    if (!work) {
        work = constructions[type] = std::make_shared<UIConstruction>(Token());
        work->completion = Build(type, doShowLoading, work);
    }
    ++work->waiters;
    // Runs however the wait ends. With two callers, the first to give up takes waiters from 2 to 1
    // and the build goes on; the second takes it to 0 and the build is cancelled.
    const ScopeExit leave([this, type, work] {
        if (--work->waiters > 0) return;
        const auto pending = constructions.find(type);
        // A build that has ended has removed its entry, and after a cancellation a newer
        // construction may stand under the same type; neither is to be cancelled here.
        const bool isUnwanted = pending != constructions.end() && pending->second == work;
        work->completion = {};  // which holds the construction itself
        if (isUnwanted) CancelConstruction(type);
    });
    co_return co_await StopWaiting(work->completion, token);
}

Task<Ref<UIBase>> UIManager::Build(UIType type, bool doShowLoading, std::shared_ptr<UIConstruction> work) {
    const auto token = work->cancellation.Token();
    const ScopeExit end([this, type, work] {
        const auto pending = constructions.find(type);
        if (pending != constructions.end() && pending->second == work) constructions.erase(pending);
    });
    Ref<UIBase> ui;
    try {
        ui = co_await Create(type, doShowLoading, token);
        if (!ui) co_return nullptr;
        ui->Init();
        const auto preload = ui->PreLoad({}, token);
        if (!preload.IsDone()) {
            ui->Object().SetActive(false);
            // When the time limit or a cancellation ends the wait, PreLoad may still be working on
            // the screen. The screen is handed over with that task, and ui becomes null so that
            // the end of Build does not destroy it.
            const ScopeExit abandon([&ui, preload] {
                if (!preload.IsDone()) FinishAbandonedPreload(std::exchange(ui, nullptr), preload).Forget();
            });
            co_await StopWaiting(preload, token);
        }
        // Throws what PreLoad threw, also when it ended at once and was never awaited.
        preload.Result();
        token.ThrowIfCancelled();
        if (ui) uiBases[type] = ui;
        co_return ui;
    } catch (const OperationCancelled&) {
        // Leaves only the time limit: CancelConstruction sets the flag, and the end of the manager
        // shows in its own token.
        if (!work->explicitlyCanceled && !Token().IsCancelled()) {
            Log::Error("[UIManager] {} 建立逾時，已停止登記與顯示。", NameOf(type));
            KeepForNextTry(type, this).Forget();
        }
    } catch (const std::exception& error) {
        Log::Error("[UIManager] {} 建立失敗：{}", NameOf(type), error.what());
    }
    if (ui) ui->Object().Destroy();
    co_return nullptr;
}

Task<Ref<UIBase>> UIManager::Create(UIType type, bool doShowLoading, CancelToken token) {
    // Held until this returns, so the next template waits for this one; Init and PreLoad run
    // outside it.
    const auto permit = co_await creating.Enter(token);
    loadingInputBlockers += doShowLoading;
    ApplyLoadingState();
    const ScopeExit unblock([this, doShowLoading] {
        loadingInputBlockers -= doShowLoading;
        ApplyLoadingState();
    });
    const auto made = Assets::Instantiate(TemplateOf(type), &ContainerOf(SettingsOf(type)), token);
    const auto object = co_await StopWaiting(made, token);  // a load that hangs holds up no other screen
    if (!object) co_return nullptr;
    auto* ui = object->Get<UIBase>();
    if (ui) {
        ui->type = type;
        if (const int order = SettingsOf(type).canvasOrder) StandAt(*object, order);
    } else {
        Log::Error("UIManager - Create {}: 沒有UIBase", NameOf(type));
        object->Destroy();
    }
    co_return ui;
}

void UIManager::CancelConstruction(UIType type) {
    // Taken out before the cancellation, so that a new request starts a construction of its own,
    // and flagged first, so that Build does not report a time limit.
    const auto pending = constructions.extract(type);
    if (pending.empty()) return;
    pending.mapped()->explicitlyCanceled = true;
    pending.mapped()->cancellation.Cancel();
}

// The first rule that fits decides: a screen with canvasOrder 5 hangs under the manager itself
// even if it is a popup, and a popup with a fixed ratio goes to the popup layer.
SceneObject& UIManager::ContainerOf(const ScreenSettings& settings) const {
    using Layer = ScreenSettings::LayerType;
    if (settings.canvasOrder != 0) return Object();
    if (settings.isPopup) return *popup;
    if (settings.isFixedRatio) return *fixedRatio;
    switch (settings.layer) {
        case Layer::Foreground:
            return *foreground;
        case Layer::Popup:
            return *popup;
        case Layer::Exclusive:
            return Object();
        default:
            return *background;
    }
}

void UIManager::ActiveLoading(bool value) {
    isLoadingVisualActive = value;
    ApplyLoadingState();
}

// Callers must give back what they add: after +1, +1 and -1 the count is 1 and the word stays.
void UIManager::CountWaiting(int difference) {
    waiting += difference;
    waitingWord->SetActive(waiting > 0);
}

void UIManager::ApplyLoadingState() {
    if (!loading) return;
    // Blockers alone switch the object on with alpha 0: with the flag off and one blocker it is
    // active but not seen.
    loading->SetActive(isLoadingVisualActive || loadingInputBlockers > 0);
    loading->GetOrAdd<CanvasGroup>().SetAlpha(isLoadingVisualActive ? 1 : 0);
}

}  // namespace client
