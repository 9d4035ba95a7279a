/*
 * Keeps the stick in step with one finger: IsHeld decides in each frame whether there is a finger
 * to serve, Appear shows the stick once that finger has rested or moved enough, and Follow sets
 * the direction and the knob. PlayerWASDMove reads the direction through TouchDir. Until the stick
 * is shown the direction stays zero, so a short tap does not steer.
 */
#include "world/control/virual_game_pad.h"

#include <glm/geometric.hpp>

#include "app/move_hold.h"
#include "core/click_tool.h"
#include "core/settings/player_setting.h"
#include "engine/base/clock.h"
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER(VirualGamePad)

void VirualGamePad::Update() {
    if (!IsHeld()) return Disappear();
    if (!sphereRoot->IsSwitchedOn()) Appear();
    // Asked anew, not as an else, so the stick already points in the frame in which it appears.
    if (sphereRoot->IsSwitchedOn()) Follow();
}

/// By one finger that did not begin on a control, inside the screen. Two are for the camera.
bool VirualGamePad::IsHeld() {
    const auto finger = Input::PointerPosition();
    const bool isOnScreen =
        finger.x >= 0 && finger.y >= 0 && finger.x < float(Screen::Width()) && finger.y < float(Screen::Height());
    if (!PlayerSetting::Display::UseVirtualGamePad() || !CanMove() || !Input::IsDown(leftMouse) || !isOnScreen ||
        Input::Touches().size() > 1)
        return false;
    // A finger once accepted skips the UI check, so it keeps the stick while it slides over a
    // control.
    if (pendingTouch) return true;
    if (ClickTool::IsPointerInputBlockedByUI()) return false;
    pendingTouch = {finger, Clock::UnscaledTime()};
    return true;
}

/// Where the finger went down, once it rests or draws.
void VirualGamePad::Appear() {
    constexpr double pressEnterSeconds = 0.2;
    constexpr float dragEnterPixelDistance = 60;
    const bool rests = Clock::UnscaledTime() - pendingTouch->time >= pressEnterSeconds;
    if (!rests && glm::distance(Input::PointerPosition(), pendingTouch->position) < dragEnterPixelDistance) return;
    const auto place = ScreenToLocal(Rect(), pendingTouch->position);
    if (!place) return;
    baseSphere->SetLocalPosition(glm::vec3(*place, 0));
    sphereRoot->SetActive(true);
}

void VirualGamePad::Follow() {
    constexpr float maxDistance = 80;
    const auto finger = ScreenToLocal(Rect(), Input::PointerPosition());
    if (!finger) return;
    const auto middle = glm::vec2(baseSphere->LocalPosition());
    const auto way = *finger - middle;
    const float length = glm::length(way);
    // A finger right on the middle has no direction, and dividing by its length would give NaN.
    touchDir = length > 0.00001f ? way / length : glm::vec2(0);
    // The knob stops 80 from the middle, while the direction keeps length 1: a finger 200 to the
    // right puts the knob at 80 and gives (1, 0).
    touchSphere->SetLocalPosition(glm::vec3(middle + touchDir * std::min(length, maxDistance), 0));
}

void VirualGamePad::Disappear() {
    touchDir = {0, 0};
    pendingTouch.reset();
    sphereRoot->SetActive(false);
}

}  // namespace client
