#pragma once

#include <glm/vec2.hpp>

/// Tells presses on controls and screens from presses on the world behind them.
namespace client::ClickTool {

bool IsPointerOverUIObject();
bool IsPointerOverUIObject(glm::vec2 pos);

/// The press that began over a control stays so until the second frame after its release.
bool IsPointerPressStartedFromUI();
inline bool CanContinueScenePointerPress() {
    return !IsPointerPressStartedFromUI();
}
/// The world must not react: the press began over a control, or the pointer is over one now.
bool IsPointerInputBlockedByUI();

/// Follows the press; the questions above do it too. Who asks them only now and then calls this in every frame.
void UpdateMousePointerPressStartedFromUI();

}  // namespace client::ClickTool
