#pragma once

#include "ui/widgets/icons/item_icon.h"

namespace client {

/// An item of the farm's idle income, with an arrow for how much it adds.
class BuffIcon : public Component {
    DESCRIBE(BuffIcon, Component, FIELDS(itemIcon, additionImage))

 public:
    /// The addition goes from 0, no arrow, to 3.
    void SetItem(const std::string& id, int addition);
    void SetAddition(int addition);

    Ref<ItemIcon> itemIcon;

 private:
    Ref<Image> additionImage;
};

}  // namespace client
