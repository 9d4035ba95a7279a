/*
 * Declares a list entry for one feeding choice: its owner fills it through SetData, marks it
 * through SetColor, and reaches the public button directly to react to presses.
 */
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class ButtonPlus;
class ItemIcon;
struct TraningItemData;

/// One thing that a creature can be given.
class TraningScrollItem : public Component {
    DESCRIBE(TraningScrollItem, Component, FIELDS(text, itemIcon, frame_selected, btn))

 public:
    void SetData(const TraningItemData& data);
    void SetColor(bool isSelected) { frame_selected->SetActive(isSelected); }

    Ref<ButtonPlus> btn;

 private:
    Ref<Label> text;
    Ref<ItemIcon> itemIcon;
    Ref<SceneObject> frame_selected;
};

}  // namespace client
