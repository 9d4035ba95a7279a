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

/// Shows on a list of treasures which ones it holds, and keeps the choice. The screen sets what is to happen when that
/// changes, and opens TreasureFilterUI with this.
class TreasureFilterInfo : public Component {
    DESCRIBE(TreasureFilterInfo, Component, FIELDS(typeSprites, raritySprites, all, typeImage, rarityImage))

 public:
    TreasureFilter treasureFilter;
    std::function<void()> filterAction;

    /// Shows the choice and tells the list.
    void Refresh();

 private:
    std::vector<std::shared_ptr<const Sprite>> typeSprites, raritySprites;  // the first one stands for any
    Ref<SceneObject> all;
    Ref<Image> typeImage, rarityImage;
};

}  // namespace client
