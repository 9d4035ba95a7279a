#pragma once

#include "engine/scene/component.h"

namespace engine {

/// Moves on once a frame while it is live, after the tweens and before the late updates, by its class's number for
/// those.
class AnimatedComponent : public Component {
    DESCRIBE(AnimatedComponent, Component)

 public:
    /// For the frame loop.
    static void AnimateAll();

 protected:
    virtual void Animate() = 0;
    void Enabled() override;
    void Disabled() override;
};

}  // namespace engine
