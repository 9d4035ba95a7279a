/*
 * Turns a sideways pull of the finger into a glide of the main camera between two end points, and
 * opens a screen when the press meets a house that has one. While the button is down, Update lets
 * TouchFacility look first and adds the pull to cameraAddMove only if nothing opened. Slide runs
 * in every frame, pressed or not, so the glide outlasts the finger.
 */
#include "world/farm/farm_camera.h"

#include <algorithm>

#include "core/click_tool.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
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

// What is left of the glide after a frame. A push p adds up to p / (1 - 0.88) in the end, hence
// the factor (1 - slowdown) in Update: a pull over half the screen comes to 0.5 * 0.9 = 0.45 of
// the way.
constexpr float slowdown = 0.88f;

/// What a house opens, once the story has led the player to its keeper.
struct Facility {
    NpcEventType::ObjType kind;
    UIType screen;
    const char* keeper;
};
constexpr Facility facilities[] = {{NpcEventType::ObjType::Gene, UIType::FarmGeneUI, "NC00005"},
                                   {NpcEventType::ObjType::IdleInCome, UIType::FarmIdleInComeUI, "NC00007"}};

}  // namespace

void FarmCamera::Update() {
    constexpr float reach = 0.9f;  // of the way, for a pull over the whole screen: the ground stays under the finger
    const float finger = Input::PointerPosition().x;
    if (Input::WasPressed(leftMouse)) {
        isFarmCameraScenePressActive = !ClickTool::IsPointerInputBlockedByUI();
        isLockedTouched = false;
        // The first frame of a press must pull by nothing, wherever the pointer was before.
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
    // The ray is cast at most twice a second while the button is held, and a miss uses up the
    // interval too.
    if (isLockedTouched || !camera || Clock::UnscaledTime() - lastClickTime < interval) return false;
    lastClickTime = Clock::UnscaledTime();
    const auto hit = Physics::Raycast(camera->Through(Input::PointerPosition()), touchMaxDistance, eventLayerMask);
    const auto* house = hit ? hit->collider->Object().Get<NpcEventType>() : nullptr;
    if (!house) return false;
    const auto* facility = std::ranges::find(facilities, house->objType, &Facility::kind);
    if (facility == std::end(facilities) || UI().CheckIsShowing(facility->screen)) return false;
    isLockedTouched = !Player().unlockData->IsUnlockNpc(facility->keeper);  // which says what is missing
    if (isLockedTouched) return false;
    UI().ShowNextWithUITransition(facility->screen).Forget();
    return true;
}

/// It coasts to a stop.
void FarmCamera::Slide() {
    // Minus, since the yard follows the finger: a pull to the right brings the camera nearer to
    // cameraLeftSide.
    cameraMove = std::clamp(cameraMove - cameraAddMove, 0.0f, 1.0f);
    cameraAddMove *= slowdown;
    if (auto* camera = Camera::Main())
        camera->GetTransform().SetPosition(
            glm::mix(cameraLeftSide->Position(), cameraRightSide->Position(), cameraMove));
}

}  // namespace client
