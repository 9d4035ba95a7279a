#include "game/fight/fight_scene_executor.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "game/fight/fight_controller.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

REGISTER(FightSceneExecutor)

Task<> FightSceneExecutor::Lead() {
    auto& controller = FightController::Get();
    fight = controller.Token();
    if (controller.IsStageBattle())
        UI().HideNormalAll();
    else
        UI().CloseNormalAll();
    try {
        // On a busy phone it may take longer than a screen is given. What is loaded by then stays.
        bool isShown = co_await UI().Show(UIType::FightUI, {}, true, this);
        if (!isShown && !fight.IsCancelled()) isShown = co_await UI().Show(UIType::FightUI, {}, true, this);
        if (fight.IsCancelled()) co_return;
        if (!isShown || !IFightOverlay::Current()) throw std::runtime_error("a fight has no screen");
        co_await controller.Run();
        co_return;
    } catch (const OperationCancelled&) {
        throw;
    } catch (const std::exception& error) {
        Log::Error("[FightSceneExecutor] {}", error.what());
    }
    controller.BackToSquare();  // better than a fight that stands still
    ShowConfirm(ConfirmMessageArgs{
        .content = InLanguage("戰鬥畫面載入太久了，請再試一次", "The fight took too long to load. Please try again.")});
}

void FightSceneExecutor::Destroyed() {
    // The next fight may have begun already.
    if (FightController::Get().Token() == fight) FightController::Get().Stop();
}

}  // namespace client
