#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "engine/tween/tween.h"
#include "game/stages/episode.h"

namespace engine {
class Image;
}

namespace client {

using namespace engine;

/// A boss before his place, both as large as the screen, behind the panel of his stage.
///
/// When the player comes to him, the eye passes close by: the boss is a shadow first, and shows himself as it steps
/// back.
class BossStagePicture : public Component {
    DESCRIBE(BossStagePicture, Component, FIELDS(bossStageBackground, bossStageBoss, bossStageImpact, visuals))

 public:
    /// At rest; nothing for None. Over when the pictures are there.
    Task<> Show(BossStagePresentationType boss);

    // ---- the way in, one after the other

    void ComeClose();
    Task<> PassBy();
    Task<> StepBack();
    /// His strength flashes out from him.
    Task<> Flash();
    /// Leaves the way in, wherever it is.
    void Rest();

 private:
    /// Addresses of pictures, and where the boss stands.
    struct BossStageVisualConfig {
        std::string background, boss;
        glm::vec2 bossPosition{650, -100};
        RECORD(BossStageVisualConfig, background, boss, bossPosition)
    };

    void Created() override;

    Ref<Image> bossStageBackground, bossStageBoss, bossStageImpact;  // each on the one before
    std::vector<BossStageVisualConfig> visuals;                      // by BossStagePresentationType, from 1

    glm::vec2 home{0, 0};  // of the background, where all of it shows
    bool isClose = false;
    Tween eye, flash;
};

}  // namespace client
