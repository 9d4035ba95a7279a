#pragma once

#include <functional>

#include "engine/base/color.h"
#include "engine/scene/component.h"
#include "game/farm/pet_gene.h"

namespace engine {
class Image;
class Label;
class ScrollBar;
}  // namespace engine

namespace client {

using namespace engine;

/// How long a pair takes, or still takes, to have an egg.
class GeneTime : public Component {
    DESCRIBE(GeneTime, Component,
             FIELDS(matingTimeText, matingTimeBar, matingTimeBarImage, countDown, perfectHarmonyCountDown))

 public:
    void Clear();
    /// Of two who have not begun yet.
    void ShowAhead(int seconds);
    /// Counts down from now on.
    void Show(const PetGene::PetGeneMateData& pair);

    std::function<void()> ended;  ///< the egg is ready

 private:
    void Update() override;
    void Write(const std::string& text, float part, Color color);

    Ref<Label> matingTimeText;
    Ref<ScrollBar> matingTimeBar;
    Ref<Image> matingTimeBarImage;
    Ref<SceneObject> countDown, perfectHarmonyCountDown;

    PetGene::PetGeneMateData shown;
    int wholeTime = 0;  // of both pets
    bool isCounting = false;
};

}  // namespace client
