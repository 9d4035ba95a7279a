#pragma once

#include <memory>

#include "ui/framework/panel.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class Stage;
class StageData;

/// Who may fight there.
std::string RestrictionText(const StageData& stage);

/// Tells of a stage in words: its weather, who may fight, how it is won, and its missions with a star for each that is
/// done.
class StageDetailInfo : public Panel {
    DESCRIBE(StageDetailInfo, Panel,
             FIELDS(stageEffectDesc, stageResDesc, winCondDesc, missions, missionTexts, missionStars), OPERATIONS(Hide))

 public:
    /// Hides itself for a stage that the player doesn't know. The type is that of its episode.
    void Show(const std::string& stageId, int type);
    void Show(const std::shared_ptr<const Stage>& stage, int type);
    void Hide() { Close(); }

 private:
    void ShowMissions(const Stage& stage);

    Ref<Label> stageEffectDesc, stageResDesc, winCondDesc;
    Ref<SceneObject> missions;
    std::vector<Ref<Label>> missionTexts;
    std::vector<Ref<SceneObject>> missionStars;
};

}  // namespace client
