#include "game/fight/fight_scene_executor.h"

#include "app/const.h"
#include "engine/scene/register.h"
#include "game/fight/fight_controller.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(FightSceneExecutor)

Task<> FightSceneExecutor::Lead() {
    auto& controller = FightController::Get();
    fight = controller.Token();
    Const::Get().isFight = true;
    if (controller.IsStageBattle())
        UI().HideNormalAll();
    else
        UI().CloseNormalAll();
    try {
        if (!co_await UI().Show(UIType::FightUI, {}, true, this) || !IFightOverlay::Current())
            throw std::runtime_error("a fight has no screen");
        co_await controller.Run();
        co_return;
    } catch (const OperationCancelled&) {
        throw;
    } catch (const std::exception& error) {
        Log::Error("[FightSceneExecutor] {}", error.what());
    }
    controller.BackToSquare();  // better than a fight that stands still
}

void FightSceneExecutor::Destroyed() {
    // The next fight may have begun already.
    if (FightController::Get().Token() == fight) FightController::Get().Stop();
}

}  // namespace client
