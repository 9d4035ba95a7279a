#include "world/farm/farm_camera.h"

#include <algorithm>

#include "core/click_tool.h"
#include "engine/base/clock.h"
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/npc_base.h"

namespace client {

REGISTER(FarmCamera)

namespace {

constexpr float slowdown = 0.88f;

UIType ScreenOf(const NpcEventType* house) {
    if (!house) return UIType::None;
    switch (house->objType) {
        case NpcEventType::ObjType::Gene:
            return UIType::FarmGeneUI;
        case NpcEventType::ObjType::IdleInCome:
            return UIType::FarmIdleInComeUI;
        default:
            return UIType::None;
    }
}

}  // namespace

void FarmCamera::Update() {
    constexpr float reach = 0.9f;  // of the way, for a pull over the whole screen: the ground stays under the finger
    const float finger = Input::PointerPosition().x;
    if (Input::WasPressed(leftMouse)) {
        isFarmCameraScenePressActive = !ClickTool::IsPointerInputBlockedByUI();
        touchedAt = finger;
    }
    if (isFarmCameraScenePressActive && Input::IsDown(leftMouse) && !TouchFacility())
        cameraAddMove += (finger - touchedAt) / float(Screen::Width()) * reach * (1 - slowdown);
    touchedAt = finger;
    Slide();
    if (Input::WasReleased(leftMouse)) isFarmCameraScenePressActive = false;
}

bool FarmCamera::TouchFacility() {
    constexpr double interval = 0.5;
    const auto* camera = Camera::Main();
    if (!camera || Clock::UnscaledTime() - lastClickTime < interval) return false;
    lastClickTime = Clock::UnscaledTime();
    const auto hit = Physics::Raycast(camera->Through(Input::PointerPosition()), touchMaxDistance, eventLayerMask);
    const auto screen = hit ? ScreenOf(hit->collider->Object().Get<NpcEventType>()) : UIType::None;
    if (screen == UIType::None || UI().CheckIsShowing(screen)) return false;
    UI().ShowNextWithUITransition(screen).Forget();
    return true;
}

/// It coasts to a stop.
void FarmCamera::Slide() {
    cameraMove = std::clamp(cameraMove - cameraAddMove, 0.0f, 1.0f);
    cameraAddMove *= slowdown;
    if (auto* camera = Camera::Main())
        camera->GetTransform().SetPosition(
            glm::mix(cameraLeftSide->Position(), cameraRightSide->Position(), cameraMove));
}

}  // namespace client
