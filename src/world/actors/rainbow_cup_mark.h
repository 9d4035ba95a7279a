#pragma once

#include <string>

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"

namespace engine {
class SpriteRenderer;
}

namespace client {

class SceneActor;

/// Marks a boss of the rainbow cup: a sticker over his head says whether he was beaten, and in hard mode his feet glow.
class RainbowCupMark : public Component {
    DESCRIBE(RainbowCupMark, Component)

 public:
    /// Nobody else gets one, nor does a boss elsewhere.
    static void AddTo(SceneActor& actor);

    /// The sticker alone; for a film in which he plays.
    void SetRainbowCupEmojiForceHidden(bool isHidden);
    bool IsRainbowCupEmojiForceHidden() const { return isForceHidden; }

 private:
    void Started() override;
    void RefreshEmoji();
    Task<> ShowEmoji(std::string name);
    void RefreshHardModeEffect();
    Task<> LoadHardModeEffect();

    Ref<SceneActor> boss;
    Ref<SpriteRenderer> emoji;
    Ref<SceneObject> hardModeEffect;
    bool isForceHidden = false;
    Generation emojis{this}, effects{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
