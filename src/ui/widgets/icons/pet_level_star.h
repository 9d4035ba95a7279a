#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

class Pet;

/// Three stars in one of five colours, for the 15 levels of awakening.
class PetLevelStar : public Component {
    DESCRIBE(PetLevelStar, Component, FIELDS(colorGroup, COUNT(stars, 3), isShow))

 public:
    enum StarColor { Gray = 0, Green = 1, Blue = 2, Purple = 3, Orange = 4, Red = 5 };

    /// Shows as long as nothing else is said; else it stays hidden whatever the level.
    bool isShow = false;

    void SetLevelStar(int level);
    /// From now on it shows how far the player has awakened that kind of pet.
    void SetSpiritLevel(const Pet& pet);
    void SetEmpty();

    std::shared_ptr<const Sprite> GetImage(int color) const;

 private:
    std::vector<std::shared_ptr<const Sprite>> colorGroup;
    std::vector<Ref<Image>> stars;
};

}  // namespace client
