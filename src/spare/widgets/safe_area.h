#pragma once

#include "engine/scene/component.h"

namespace engine {
class Canvas;
}

namespace client {

using namespace engine;

/// Keeps a rectangle above and below clear of notches and system bars. Screens do so by themselves; this is for
/// everything else.
class SafeArea : public Component {
    DESCRIBE(SafeArea, Component,
             FIELDS(OPTIONAL(m_safeAreaRect), OPTIONAL(m_parentCanvas), bottomMode, bottomOffsetPixels))

 public:
    enum class BottomMode { UseSafeArea, ManualOnly };

    void SetCanvas(Canvas& canvas);

 private:
    void Created() override;
    void Started() override;
    void ParentChanged() override;
    void FindCanvas();
    void UpdateSizeToSafeArea();

    Ref<RectTransform> m_safeAreaRect;  // its own when there is none
    Ref<Canvas> m_parentCanvas;
    BottomMode bottomMode = BottomMode::UseSafeArea;
    float bottomOffsetPixels = 0;  // more room below
};
ENUM_NAMES(SafeArea::BottomMode, UseSafeArea, ManualOnly)

/// Lets the main camera show only what no notch hides.
class SafeAreaCamera : public Component {
    DESCRIBE(SafeAreaCamera, Component)

 private:
    void Started() override;
};

}  // namespace client
