/*
 * Builds the farm's rooms one above the other and lets a creature walk a closed path in each.
 * FarmRoomCtrlV5 starts the loading without waiting for it, hangs the farm's camera over the main
 * one and sets the farm state, which it gives up again when it is disabled. Each room then runs by
 * itself, and its things take their pictures from sceneObjType.
 */
#include "world/farm/farm_rooms.h"

#include "app/in_game_states.h"
#include "core/common_services.h"
#include "engine/asset/assets.h"
#include "engine/asset/sprite.h"
#include "engine/render/camera.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "render/spine_md.h"
#include "world/movers/toward.h"

namespace client {

REGISTER(FarmRoomV5)
REGISTER(FarmRoomCtrlV5)

// ---- a room

void FarmRoomV5::Started() {
    if (!paths.empty()) pet->SetLocalPosition(paths.front()->LocalPosition());
    RefreshSceneObject();
}

void FarmRoomV5::Update() {
    constexpr float near = 0.1f;
    if (paths.size() < 2) return;
    // Four points make three stretches, so step 3 begins again at stretch 0. This shows no jump
    // only because the last point lies on the first.
    const size_t from = step % (paths.size() - 1);
    const auto next = paths[from + 1]->LocalPosition();
    if (glm::distance(pet->LocalPosition(), next) < near) ++step;
    pet->SetLocalPosition(Toward(pet->LocalPosition(), next, speed));
    if (!spineMD) return;
    // The stretch decides the facing, not the pet's own place, so it does not flicker close to a
    // point.
    spineMD->SetFacing(next.x < paths[from]->LocalPosition().x ? Facing::Left : Facing::Right);
    spineMD->PlayWalk(true);
}

void FarmRoomV5::RefreshSceneObject() {
    for (const auto& thing : sceneObj) {
        auto* picture = thing.pointer ? thing.pointer->Get<SpriteRenderer>() : nullptr;
        // The type is the index into the sprites. A thing without a renderer or a picture is
        // logged and passed over, and the others still get theirs.
        const auto look = size_t(thing.sceneObjType);
        if (!picture)
            Log::Error("[FarmRoomV5] 地上物件缺少 SpriteRenderer，無法套用圖片。");
        else if (look >= thing.sprites.size() || !thing.sprites[look])
            Log::Error("[FarmRoomV5] 地上物件圖片載入失敗。");
        else
            picture->SetSprite(thing.sprites[look]);
    }
}

void FarmRoomV5::BtnRefreshSceneObject() {
    using enum SceneObjType;
    for (auto& thing : sceneObj) thing.sceneObjType = thing.sceneObjType == type1 ? type2 : type1;
    RefreshSceneObject();
}

// ---- all of them

void FarmRoomCtrlV5::Started() {
    SpawnAllRoom().Forget();
    AddFarmCamera();
    CommonServices::MainFlowManager().Set<FarmState>();
}

/// A game that begins anew has other ways.
void FarmRoomCtrlV5::Disabled() {
    auto& flow = CommonServices::MainFlowManager();
    // Only a game still in the farm state goes to the plaza; a state that was set meanwhile must
    // not be overwritten.
    if (!flow.IsRestarting() && flow.GetFlow<FarmState>()) flow.Set<PlazaState>();
}

/// The middle one stands on the ground.
Task<> FarmRoomCtrlV5::SpawnAllRoom() {
    constexpr float depth = 19.48f;
    const CancelToken life(this);
    for (size_t i = 0; i < rooms.size(); ++i) {
        const auto room = co_await Assets::Instantiate(roomAssets.at(size_t(rooms[i])), &Object(), life);
        // This object may have gone during the loading, so nothing of it is touched before this
        // check.
        if (life.IsCancelled()) co_return;
        // With five rooms, 5 / 2 = 2 puts them at 2, 1, 0, -1 and -2 floors; with four, at 2, 1, 0
        // and -1.
        const float floorsUp = float(rooms.size() / 2) - float(i);
        if (room) room->GetTransform().SetLocalPosition({0, floorsUp * offsetY, depth});
    }
}

void FarmRoomCtrlV5::AddFarmCamera() const {
    auto* camera = Camera::Main();
    if (!camera || !farmCamera) return;
    camera->overlays.push_back(farmCamera);
    Log::Info("[加入 牧場鏡頭]");
}

}  // namespace client
