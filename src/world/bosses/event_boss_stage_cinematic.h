#pragma once

#include "router/neighbours.h"

namespace client {

class SceneActor;

/// Brings the player to the boss of a nightmare activity, whether he has addressed him or was taken to him.
class EventBossStageCinematic : public IEventBossStageCinematic {
 public:
    /// To be told of everybody whom the player addresses, just before the server hears of it. True for such a boss.
    static bool TryRegisterPendingStageUIContext(SceneActor& who);
    /// The player is about to be taken to that boss.
    static void RegisterPendingLoadedStageUIContext(const std::string& bossNpcId);

    void ClearPendingStageUIContext(const std::string& reason) override;
    bool TryPlayPendingStageUI(const std::string& stageId) override;

    void ClearPendingLoadedStageUIContext(const std::string& reason) override;
    std::optional<Entrance> TryCreatePendingLoadedStageUIEnterAction(const std::string& stageId) override;
};

}  // namespace client
