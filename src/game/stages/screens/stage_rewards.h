#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "engine/ui/template_rows.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class RewardInfo;
class Stage;

/// What the player can still win on a stage. A tap on something tells more.
class StageRewards : public Component {
    DESCRIBE(StageRewards, Component, FIELDS(rewardText, ROW(rewardInfoPrefab)))

 public:
    /// Over when the pictures are there.
    Task<> Show(const Stage& stage);

 private:
    Ref<Label> rewardText;
    Ref<RewardInfo> rewardInfoPrefab;
    TemplateRows<RewardInfo> rewards{rewardInfoPrefab};
};

}  // namespace client
