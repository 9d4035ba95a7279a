#pragma once

#include "engine/scene/component.h"

namespace engine {
class Control;
}

namespace client {

using namespace engine;

class ButtonPlus;
struct HatchData;

/// What became of a creature, and whether the player keeps it.
class EggTrainingResultPanel : public Component {
    DESCRIBE(EggTrainingResultPanel, Component, FIELDS(collectBtn, abandonBtn))

 public:
    /// With which the player keeps it; null while that is not to be seen.
    Control* CollectButton() const;

 private:
    Ref<ButtonPlus> collectBtn, abandonBtn;
};

}  // namespace client
