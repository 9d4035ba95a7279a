#pragma once

#include "engine/tween/tween.h"
#include "game/eggs/screens/hatchery_box.h"
#include "ui/widgets/buttons/button_plus.h"

namespace engine {
class Image;
}

namespace client {

/// One box in the row at the foot of the hatchery: what it holds in small, and whether it is chosen.
class HatcherySlot : public Component {
    DESCRIBE(HatcherySlot, Component,
             FIELDS(button, lockIcon, emptyIcon, eggIcon, mobIcon, rareIcon, strategyIcon, selectMarks, noticeItem))

 public:
    void Show(const HatcheryBox& box);
    void Select(bool selected);

    Ref<ButtonPlus> button;
    Ref<SceneObject> noticeItem;  ///< the player can afford to open it

 private:
    Ref<SceneObject> lockIcon, emptyIcon;
    Ref<Image> eggIcon, mobIcon, rareIcon, strategyIcon;
    std::vector<Ref<SceneObject>> selectMarks;
    bool isSelected = false;
    Tween growth;
};

}  // namespace client
