#pragma once

#include "ui/framework/covered_request.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class ButtonPlus;

/// Says how long pets have worked on the farm. Once they have earned something, a chest stands there, which a tap
/// opens.
class IdleInComeReward : public Component {
    DESCRIBE(IdleInComeReward, Component, FIELDS(inComeIcon, inComeTime, rewardBtn), OPERATIONS(BtnReward))

 private:
    void Created() override;
    void Update() override;
    void BtnReward();

    Ref<SceneObject> inComeIcon;
    Ref<Label> inComeTime;
    Ref<ButtonPlus> rewardBtn;

    CoveredRequest claiming{this};
};

}  // namespace client
