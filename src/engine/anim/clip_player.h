#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/anim/animated_component.h"
#include "engine/anim/state_machine.h"

namespace engine {

enum class WrapMode { Once, Loop, PingPong, Hold };
ENUM_NAMES(WrapMode, Once, Loop, PingPong, Hold)

/// Plays single clips by name, without states.
class ClipPlayer : public AnimatedComponent {
    DESCRIBE(ClipPlayer, AnimatedComponent, FIELDS(clips, playsAtOnce, wrap))

 public:
    void Play(const std::string& clipName = {}) { Play(Find(clipName)); }
    /// Also one that is not among its own.
    void Play(std::shared_ptr<const AnimationClip> clip);
    void Stop() { playing = nullptr; }
    bool IsPlaying() const { return playing != nullptr; }
    void SetWrap(WrapMode mode) { wrap = mode; }
    /// Of a clip by name, the first one without; 0 when there is none.
    float Length(const std::string& clipName = {}) const;

 private:
    using ClipPtr = std::shared_ptr<const AnimationClip>;

    void Enabled() override;
    void Animate() override;
    ClipPtr Find(const std::string& clipName) const;

    std::vector<ClipPtr> clips;
    bool playsAtOnce = true;
    WrapMode wrap = WrapMode::Once;
    ClipPtr playing;
    double time = 0;  // in the current run
    int64_t runs = 0;
};

}  // namespace engine
