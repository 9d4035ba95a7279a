#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class Pet;
class SkillIcon;
class SpineMD;

/// One of the two pets that are to have an egg: how it looks, and what it passes on.
class GeneParent : public Component {
    DESCRIBE(GeneParent, Component, FIELDS(spine, NAME(nameText), generationText, COUNT(statTexts, 6), skillIcons))

 public:
    /// Null for nobody. Over when the creature stands there; one that does so already stays.
    Task<> Show(std::shared_ptr<const Pet> pet);
    /// Whether the creature has loaded.
    bool IsThere() const { return isThere; }

 private:
    void Describe(const Pet& pet);
    Task<> Bring(std::shared_ptr<const Pet> pet);

    Ref<SpineMD> spine;
    Ref<Label> nameText, generationText;
    std::vector<Ref<Label>> statTexts;
    std::vector<Ref<SkillIcon>> skillIcons;

    std::string guid;  // of whom it shows
    bool isThere = false;
};

}  // namespace client
