#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "game/stages/episode.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class BeastIcon;
class ButtonPlus;

/// The enemies of a stage, wave by wave, and how strong they are. A tap on one tells more.
class StageEnemies : public Component {
    DESCRIBE(StageEnemies, Component,
             FIELDS(stageWave, stageTotalWave, previousWaveButton, nextWaveButton, COUNT(ememyBeastIcons, 3)),
             OPERATIONS(SetPreviousWave, SetNextWave))

 public:
    /// From the first wave on. Over when the pictures are there.
    Task<> Show(const StageData& stage);

 private:
    void SetPreviousWave() { SetWave(waveIndex - 1).Forget(); }
    void SetNextWave() { SetWave(waveIndex + 1).Forget(); }
    Task<> SetWave(int index);

    Ref<Label> stageWave, stageTotalWave;
    Ref<ButtonPlus> previousWaveButton, nextWaveButton;
    std::vector<Ref<BeastIcon>> ememyBeastIcons;

    std::vector<BattlefieldData> waves;
    int waveIndex = 0;
};

}  // namespace client
