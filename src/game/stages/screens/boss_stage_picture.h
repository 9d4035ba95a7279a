#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "game/stages/episode.h"

namespace engine {
class Image;
}

namespace client {

using namespace engine;

/// A boss before his place, both as large as the screen, behind the panel of his stage.
class BossStagePicture : public Component {
    DESCRIBE(BossStagePicture, Component, FIELDS(bossStageBackground, bossStageBoss, visuals))

 public:
    /// Nothing for None. Over when the pictures are there.
    Task<> Show(BossStagePresentationType boss);

 private:
    /// Addresses of pictures, and where the boss stands.
    struct BossStageVisualConfig {
        std::string background, boss;
        glm::vec2 bossPosition{650, -100};
        RECORD(BossStageVisualConfig, background, boss, bossPosition)
    };

    Ref<Image> bossStageBackground, bossStageBoss;
    std::vector<BossStageVisualConfig> visuals;  ///< by BossStagePresentationType, from 1
};

}  // namespace client
