#pragma once

#include "engine/ui/image.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// A player's portrait in its frame. The screen binds the button.
class PlayerIcon : public Component {
    DESCRIBE(PlayerIcon, Component, FIELDS(picture, frame, button))

 public:
    void SetUp(int pictureId, int frameId, std::string playerGuid);

    std::string guid;
    Ref<ButtonPlus> button;

 private:
    Ref<Image> picture, frame;
};

}  // namespace client
