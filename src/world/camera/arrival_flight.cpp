/*
 * Plays a camera flight once for each owner key, as a saved local record marks it as seen. Update
 * waits until the player's character is ready, then Begin either switches the object off or starts
 * the flight, and from the next frame on IsOver decides when it ends. Ending means switching the
 * object off, and Disabled then stops the flight.
 */
#include "world/camera/arrival_flight.h"

#include <glm/geometric.hpp>

#include "app/const.h"
#include "core/settings/player_setting.h"
#include "engine/device/input.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "world/actors/character_ctrl.h"
#include "world/camera/camera_move.h"
#include "world/camera/start_camera.h"

namespace client {

REGISTER(ArrivalFlight)

void ArrivalFlight::Update() {
    const auto* me = CharacterCtrl::GetMePlayer();
    if (!me || !me->IsReady()) return;
    if (!isFlying) return Begin();
    if (IsOver()) Object().SetActive(false);
}

/// The camera stands where it belongs by now, which is where the flight leads.
void ArrivalFlight::Begin() {
    const std::string record = "VisitedPlaza." + PlayerSetting::Login::OwnerKey();
    const auto* camera = Camera::Main();
    if (!camera || !CameraMove::Instance() || LocalRecord::Load<bool>(record)) return Object().SetActive(false);
    // Saved before the flight starts, so one that is cut short does not come again either.
    LocalRecord::Save(record, true);
    const auto& me = *CharacterCtrl::GetMePlayer();
    start = me.GetTransform().Position();
    // Both end points are set before the flight is switched on, since from then on it moves this
    // same camera.
    lastEye->SetPosition(camera->GetTransform().Position());
    lastLook->SetPosition(me.cameraTarget->Position());
    flight->SwitchOn(true);
    isFlying = true;
}

/// A tap counts at its release, so that it still hits what the player saw.
bool ArrivalFlight::IsOver() const {
    constexpr float step = 0.1f;
    const auto& world = Const::Get();
    return flight->HasLanded() || Input::WasReleased(leftMouse) || world.isDialogue ||
           CameraMove::Instance()->isCinematicMode ||
           glm::distance(CharacterCtrl::GetMePlayer()->GetTransform().Position(), start) > step;
}

void ArrivalFlight::Disabled() {
    isFlying = false;
    flight->SwitchOn(false);
}

}  // namespace client
