/*
 * Places an actor on the ground, walks him to his goal and keeps his figure turned to the camera.
 * An empty goal means that he was never placed, and until SetPos fills it, Update does nothing.
 * SetPos and SetFacing may come before Created has found the figure, so the facing is kept in
 * looksTo and applied then.
 */
#include "world/actors/scene_actor.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/ground.h"
#include "core/string_tool.h"
#include "engine/base/clock.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "render/model_base.h"
#include "render/spine_md.h"
#include "world/actors/character_info_manager.h"
#include "world/actors/flat_figure.h"
#include "world/actors/ground_plane.h"

namespace client {

REGISTER(SceneActor)

/// Who comes behind a screen awakes when it closes.
void SceneActor::Created() {
    spineMD = Object().GetBelow<SpineMD>(Among::All);
    if (goal) SetFacing(looksTo);
}

void SceneActor::Destroyed() {
    if (auto* plates = CharacterInfoManager::Instance(); plates && goal) plates->RemoveCharacterInfo(guid);
}

void SceneActor::ShowName(InfoType type, const std::string& name) {
    auto* plates = CharacterInfoManager::Instance();
    if (!plates || IsInvalid(name)) return;
    const Ref<Transform> head = spineMD ? spineMD->nameInfoPoint : nullptr;
    plates->AddCharacterInfo(type, guid, name, 0, 0, head ? head : Ref<Transform>(&GetTransform()), false);
}

// ---- where he is

glm::vec3 SceneActor::Position() const {
    return GetTransform().Position();
}

void SceneActor::SetPos(glm::vec3 pos, bool safeMove) {
    // Where no terrain is hit, the given height stands.
    pos.y = VectorExtension::HitTerrainHeight(pos, terrain).value_or(pos.y);
    if (!goal) ModelBase::SetLayerRecursively(Object(), "npc");  // for fingers that tap him
    goal = pos;
    // Otherwise Update covers the way, which needs a figure; without one, only this jump moves the
    // actor.
    if (safeMove) GetTransform().SetPosition(pos);
}

void SceneActor::SetFacing(Facing facing) {
    looksTo = facing;
    if (spineMD) FlatFigure::Look(*spineMD, facing);
}

void SceneActor::CastShadow(const Ref<SceneObject>& pattern) {
    if (!pattern) return;
    auto& made = pattern->Copy(&Object());
    // The copy is switched on, so the pattern itself may stay off.
    made.SetActive(true);
    shadow = &made.GetTransform();
}

void SceneActor::Update() {
    if (!goal || !spineMD) return;
    constexpr float least = 0.1f;
    const auto way = *goal - Position();
    const float far = glm::length(way), step = moveSpeed * Clock::Delta();
    // With moveSpeed 3 and a frame of 0.02 seconds a step is 0.06; from 0.05 away he lands exactly
    // on the goal. At a distance of 0 the division is skipped.
    if (far > 0) GetTransform().SetPosition(far <= step ? *goal : Position() + way * (step / far));
    spineMD->PlayWalk(far > least);
    // The last 0.1 is covered without walking or turning, so tiny corrections do not make him
    // twitch.
    if (const auto facing = FacingAlong(way.x); facing && far > least) SetFacing(*facing);
    FlatFigure::FaceCamera(*spineMD);
    // The shadow hangs under him, so it is laid flat again after he has turned.
    if (shadow) shadow->SetRotation(glm::angleAxis(glm::half_pi<float>(), glm::vec3(1, 0, 0)));
}

}  // namespace client
