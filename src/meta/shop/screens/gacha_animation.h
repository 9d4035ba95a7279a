#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Animator;
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class ItemIcon;
class SpineMD;
struct GachaResultData;
struct ItemBase;
class PetData;

/// One of the stages in the film of a draw.
class GachaAnimationSence : public Component {
    DESCRIBE(GachaAnimationSence, Component, FIELDS(animator1, animator2))

 public:
    /// To the end; the stage shows already.
    Task<> Play(std::string movement, std::string colours, CancelToken token);

 private:
    Ref<Animator> animator1, animator2;
};

/// The stage on which a pet or an item leaps out of the water.
class GachaAnimationMob : public Component {
    DESCRIBE(GachaAnimationMob, Component,
             FIELDS(animator1, animator2, spineMD, MobRare, petName, typeText, subTypeText, rarityImage, elementImage,
                    strategyImage, itemIcon, ItemRare, ItemName))

 public:
    /// Puts it there, while another stage shows. Over when its pictures have come.
    Task<> Load(const GachaResultData& result);
    Task<> Play(std::string colours, CancelToken token);

 private:
    Task<> LoadPet(const PetData& pet);
    Task<> LoadItem(const ItemBase& item);

    Ref<Animator> animator1, animator2;
    Ref<SpineMD> spineMD;
    Ref<SceneObject> MobRare, ItemRare;  ///< what tells of a pet, and of an item
    Ref<Label> petName, typeText, subTypeText, ItemName;
    Ref<Image> rarityImage, elementImage, strategyImage;
    Ref<ItemIcon> itemIcon;
};

}  // namespace client
