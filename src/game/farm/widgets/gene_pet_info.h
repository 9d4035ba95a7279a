#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class BeastIcon;
class Pet;

/// A pet on a small card: its generation, its skills, and how the player has marked it.
class GenePetInfo : public Component {
    DESCRIBE(GenePetInfo, Component, FIELDS(pet, COUNT(skillIcons, 2), tagIcon, GenerationTxt))

 public:
    void Set(const Pet& shown);

 private:
    Ref<BeastIcon> pet;
    std::vector<Ref<Image>> skillIcons;
    Ref<Image> tagIcon;
    Ref<Label> GenerationTxt;
};

}  // namespace client
