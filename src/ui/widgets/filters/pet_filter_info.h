#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "game/pets/list_filters.h"

namespace engine {
class Image;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

/// Shows on a list of pets which ones it holds, and keeps the choice. The screen sets what is to happen when that
/// changes, and opens PetFilterUI with this.
class PetFilterInfo : public Component {
    DESCRIBE(PetFilterInfo, Component,
             FIELDS(enableGenerationFilter, enableAwakeningFilter, elementSprites, strategySprites, raritySprites,
                    generationSprites, awakeningSprites, all, elementImage, strategyImage, rarityImage,
                    OPTIONAL(generationImage), OPTIONAL(awakeningImage)))

 public:
    PetFilter petFilter;
    std::function<void()> filterAction;
    int GenerationExclusiveMax = 0;  ///< the first generation that cannot be chosen; 0 for no limit

    bool EnableGenerationFilter() const { return enableGenerationFilter; }
    bool EnableAwakeningFilter() const { return enableAwakeningFilter; }

    /// Shows the choice and tells the list.
    void Refresh();

 private:
    using Sprites = std::vector<std::shared_ptr<const Sprite>>;

    bool enableGenerationFilter = false, enableAwakeningFilter = false;
    Sprites elementSprites, strategySprites, raritySprites;  // the first one stands for any
    Sprites generationSprites, awakeningSprites;             // the first one stands for 1
    Ref<SceneObject> all;
    Ref<Image> elementImage, strategyImage, rarityImage, generationImage, awakeningImage;
};

}  // namespace client
