#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"

namespace engine {
class Animator;
class Image;
class Label;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;
class SpineMD;
class Stage;

/// One floor of a tower: whether it is open, how well the player did there, and who waits on the newest one.
class TowerFloorInfo : public Component {
    DESCRIBE(TowerFloorInfo, Component,
             FIELDS(image, mask, floorText, COUNT(stars, 2), locked, clear, complete, COUNT(spines, 3), button,
                    animator))

 public:
    void SetUp(std::shared_ptr<const Stage> newStage, const std::shared_ptr<const Sprite>& look,
               std::function<void(const std::string& stageId)> onSelectStage);
    /// As the stage is now; on the newest floor its enemies show.
    void Refresh(bool isLatest);
    /// Draws the eye to it.
    void ShowTip();

 private:
    Task<> ShowEnemies(bool areThere);

    Ref<Image> image, mask;
    Ref<Label> floorText;
    std::vector<Ref<SceneObject>> stars;  // each in a slot of its own, one for each mission
    Ref<SceneObject> locked, clear, complete;
    std::vector<Ref<SpineMD>> spines;
    Ref<ButtonPlus> button;
    Ref<Animator> animator;

    std::shared_ptr<const Stage> stage;
    Generation enemies{this};
};

}  // namespace client
