/*
 * Leads the main camera from eye to eye, with morph as the part of the present way and step as the
 * number of ways done. Started holds back the other camera and the listed actors. Once the ways
 * are done, Update switches them on, and the check that cameraCtrl is off keeps it from doing so
 * again each frame.
 */
#include "world/camera/start_camera.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/base/clock.h"
#include "engine/device/input.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "world/actors/npc_base.h"
#include "world/camera/camera_ctrl.h"
#include "world/camera/camera_move.h"
#include "world/movers/path_movers.h"
#include "world/movers/play_ani.h"

namespace client {

REGISTER(StartCamera)

void StartCamera::Enabled() {
    // Otherwise both would place the main camera in the same frame.
    if (auto* behindPlayer = CameraMove::Instance()) behindPlayer->SwitchOn(false);
}

void StartCamera::Disabled() {
    if (auto* behindPlayer = CameraMove::Instance()) behindPlayer->SwitchOn(true);
}

void StartCamera::Started() {
    if (cameraCtrl) cameraCtrl->SwitchOn(false);
    EnableAllPlayer(false);
}

void StartCamera::Update() {
    if (Input::IsDown(leftMouse)) return;  // so that a tap hits what the player sees
    const size_t count = std::min(eye.size(), look.size());
    morph += Clock::Delta() * speed;
    if (morph > 1) {
        ++step;
        morph = 0;
    }
    // Three eyes make two ways: steps 0 and 1 fly, and step 2 ends it. A loop goes on with the way
    // from the last eye back to the first and does not hand over.
    if (count > 0 && (isLoop || step + 1 < count)) {
        const size_t from = step % count, to = (step + 1) % count;
        auto* camera = Camera::Main();
        if (!camera || !eye[from] || !eye[to] || !look[from] || !look[to]) return;
        const float part = std::min(morph, 1.0f);
        camera->GetTransform().SetPosition(glm::mix(eye[from]->Position(), eye[to]->Position(), part));
        camera->GetTransform().LookAt(glm::mix(look[from]->Position(), look[to]->Position(), part));
    } else if (cameraCtrl && !cameraCtrl->IsSwitchedOn()) {
        cameraCtrl->SwitchOn(true);
        EnableAllPlayer(true);
    }
}

void StartCamera::EnableAllPlayer(bool on) {
    const auto enable = [on](const auto& all) {
        for (const auto& one : all)
            if (one) one->SwitchOn(on);
    };
    enable(npcBase);
    enable(pathMove);
    for (const auto& one : playAni)
        if (one) one->Play(on ? PlayAni::AnimatorState::Run : PlayAni::AnimatorState::Idle);
}

}  // namespace client
