#pragma once

#include "ui/framework/ui_base.h"

namespace engine {
class Image;
}

namespace client {

/// Presents one book, by its uid.
class FableBookPopUpUI : public UIBase {
    DESCRIBE(FableBookPopUpUI, UIBase, FIELDS(TITLE(title), text, icon))

 private:
    void OnShow(const Arg& uid) override;

    Ref<Label> title, text;
    Ref<Image> icon;
};

}  // namespace client
