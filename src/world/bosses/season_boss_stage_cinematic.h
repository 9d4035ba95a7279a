#pragma once

#include "router/neighbours.h"

namespace client {

class SceneActor;

/// Brings the player to a boss of the season whom he has addressed, once the server has opened that boss's stage.
class SeasonBossStageCinematic : public ISeasonBossStageCinematic {
 public:
    /// To be told of everybody whom the player addresses, just before the server hears of it: it takes what the server
    /// answers for the last one's. Only bosses in a scene of the season count.
    static void RegisterPendingStageUIContext(SceneActor& who);

    void ClearPendingStageUIContext(const std::string& reason) override;
    std::string TryConsumePendingNpcDialogueContext(const std::string& reason) override;
    bool TryPlayPendingStageUI(const std::string& stageId) override;
};

}  // namespace client
