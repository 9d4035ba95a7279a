#pragma once

#include "ui/framework/ui_base.h"

namespace engine {
class Image;
}

namespace client {

/// An item in its frame, with all that is told of it. Its argument is an ItemBase.
class ItemPopuplnfo : public UIBase {
    DESCRIBE(ItemPopuplnfo, UIBase, FIELDS(icon, bottomFrame, frame, nameText, aount, categoryDesc, desc))

 private:
    void OnShow(const Arg& obj) override;

    Ref<Image> icon, bottomFrame, frame;
    Ref<Label> nameText, aount, categoryDesc, desc;
};

}  // namespace client
