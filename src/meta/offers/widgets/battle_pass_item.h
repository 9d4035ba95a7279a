#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "meta/offers/battle_pass_data.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class ButtonPlus;
class ItemIcon;

/// A level of a pass: its reward for everyone, and the one for those who have bought the pass. Whichever waits lies
/// under a button that claims all that was reached; a tap on the others tells what they are.
class BattlePassItem : public Component {
    DESCRIBE(BattlePassItem, Component,
             FIELDS(BlockGroup, NormalClearGroup, PremiumLockGroup, PremiumClearGroup, NormalItemIcon, PremiumItemIcon,
                    normalRewardButton, premiumRewardButton, PhaseLock, PhaseQuantity))

 public:
    /// Over when its pictures are there.
    Task<> SetDataAsync(const battle_pass& level, const BattlePassData::PassState& pass);
    /// The reward for everyone waits, or was claimed.
    bool HasNormalClaimableOrClaimedReward() const { return isNormalReached; }

 private:
    void Created() override;

    Ref<SceneObject> BlockGroup, PhaseLock;  // while it is not reached
    Ref<SceneObject> NormalClearGroup, PremiumLockGroup, PremiumClearGroup;
    Ref<ItemIcon> NormalItemIcon, PremiumItemIcon;
    Ref<ButtonPlus> normalRewardButton, premiumRewardButton;
    Ref<Label> PhaseQuantity;
    bool isNormalReached = false;
};

}  // namespace client
