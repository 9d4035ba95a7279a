#pragma once

#include <string>

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

/// A place for a pet on the farm.
class MobItem : public Component {
    DESCRIBE(MobItem, Component, FIELDS(itemIcon, cdTime, itemLock, plusIcon, cdTimeText))

 public:
    enum class ItemType {
        None,
        TypePlug,  ///< free
        TypeUse,
        TypeCD,  ///< free after a while
        TypeLock
    };
    struct MobItemType {
        std::string itemName;  ///< of the pet's model
        ItemType itemType = ItemType::None;
    };

    void SetItem(const MobItemType& item);

 private:
    Ref<Image> itemIcon;
    Ref<SceneObject> cdTime, itemLock, plusIcon;
    Ref<Label> cdTimeText;
};

}  // namespace client
