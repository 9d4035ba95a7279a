#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Image;
class Label;
class PreparedPictures;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

class Pet;
class SpineMD;
struct PreparedBeastSkeletonGraphic;

/// A creature as it lives, before the land of its element, with its name and kind. Whoever swaps it behind a fade loads
/// the next one ahead:
///
///     const auto next = co_await portrait->Prepare(pet);     // while the old one fades out
///     portrait->Apply(next);
class PetPortrait : public Component {
    DESCRIBE(PetPortrait, Component,
             FIELDS(spine, elementBgSprites, elementBgImage, rarityImage, strategyImage, NAME(nameText), typeText,
                    subTypeText, OPTIONAL(generationText)))

 public:
    /// All that it needs, held until nobody wants it any more.
    struct Prepared {
        std::shared_ptr<const Pet> pet;
        std::shared_ptr<PreparedPictures> pictures;
        std::shared_ptr<PreparedBeastSkeletonGraphic> model;  ///< null where it cannot be had
    };

    Task<Prepared> Prepare(std::shared_ptr<const Pet> pet);
    void Apply(const Prepared& next);
    void Clear();

    /// Plays a movement of the creature once, then it stands at ease.
    void PlayOnce(const std::string& animation);

    Ref<SpineMD> spine;

 private:
    std::vector<std::shared_ptr<const Sprite>> elementBgSprites;  // water, fire and wind
    Ref<Image> elementBgImage, rarityImage, strategyImage;
    Ref<Label> nameText, typeText, subTypeText, generationText;
};

}  // namespace client
