#pragma once

#include <string>

#include "engine/scene/rect_transform.h"

// These keep a rectangle where it belongs on screens of any shape.
namespace client {

using namespace engine;

/// Keeps an image over another object, which may stand on another canvas or in the world.
class ImageAlignToTargetPivot : public Component {
    DESCRIBE(ImageAlignToTargetPivot, Component, FIELDS(OPTIONAL(target), safeAreaObjectName, followEveryFrame))

 public:
    Ref<SceneObject> target;

 private:
    void Started() override;
    void Update() override;
    void Align();

    std::string safeAreaObjectName = "SafeArea";  // the image's position counts in that object
    bool followEveryFrame = true;
    Ref<SceneObject> safeAreaParent;
};

/// Moves a rectangle up or down in proportion to how tall the screen is, against the one it was designed for.
class RecttransformerPositionAdapter : public Component {
    DESCRIBE(RecttransformerPositionAdapter, Component,
             FIELDS(refreshAlways, originSizeX, originSizeY, OPTIONAL(panel)))

    void Created() override;
    void LateUpdate() override;
    void ChangeAnchoredPosition();

    bool refreshAlways = false;
    float originSizeX = 1080, originSizeY = 1920;
    Ref<RectTransform> panel;  // unset: its own
    glm::vec2 originAnchoredPosition{0, 0};
    glm::ivec2 lastSize{0, 0};
};

/// Lets a picture in the upper right corner of the 16 : 9 frame grow to the right edge of a broader screen. Its lower
/// edge stays. For higher screens it has to go on above the frame.
class CornerPicture : public Component {
    DESCRIBE(CornerPicture, Component)

    void Created() override { Grow(); }
    void LateUpdate() override;
    void Grow();

    glm::ivec2 lastSize{0, 0};
};

/// Fits a panel to the part of the screen that is free of notches and rounded corners.
class UGUIAdapter : public Component {
    DESCRIBE(UGUIAdapter, Component, FIELDS(refreshAlways, OPTIONAL(panel)))

    void Started() override { Refresh(); }
    void LateUpdate() override;
    void Refresh();

    bool refreshAlways = false;
    Ref<RectTransform> panel;  // unset: its own
    glm::ivec2 lastSize{0, 0};
};

}  // namespace client
