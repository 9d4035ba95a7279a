/*
 * Keeps one slot per field of a square room and places, turns or removes the building in it. The
 * scene's buttons pass on the field index from Const, and PlayerRoom checks it before touching a
 * slot.
 */
#include "world/triggers/player_room.h"

#include "app/const.h"
#include "engine/scene/register.h"
#include "world/triggers/spawn.h"

namespace client {

REGISTER(PlayerRoom)
REGISTER(SceneCtrl)

void PlayerRoom::Created() {
    // A side of 10 makes 100 slots, and HasCell takes its upper bound from this size.
    clone.resize(size_t(roomSize) * size_t(roomSize));
}

void PlayerRoom::ClearAreaBuf() {
    for (int cell = 0; HasCell(cell); ++cell) RemoveAreaBuf(cell);
}

void PlayerRoom::RemoveAreaBuf(int cell) {
    if (!HasCell(cell)) return;
    // The slot is emptied as the building goes, so later calls find the field free.
    if (const auto building = std::exchange(clone[size_t(cell)], {})) building->Destroy();
}

void PlayerRoom::AddAreaBuf(int building, int cell) {
    if (!HasCell(cell) || building < 0 || size_t(building) >= buildingPrefabs.size()) return;
    // Comes after the checks, so an unknown building leaves the old one standing.
    RemoveAreaBuf(cell);
    clone[size_t(cell)] = &Spawn(*buildingPrefabs[size_t(building)], &Object(), Const::Get().touchTerrainPos);
}

void PlayerRoom::RotAreaBuf(int cell) {
    if (!HasCell(cell) || !clone[size_t(cell)]) return;
    auto& building = clone[size_t(cell)]->GetTransform();
    building.SetLocalRotation(building.LocalRotation() * RotationOf({0, 90, 0}));
}

void PlayerRoom::AddTempObj() {
    constexpr double stays = 50;
    Spawn(*tempPrefabs, nullptr, Const::Get().playerPos + glm::vec3(0, 5, 0), stays);
}

void SceneCtrl::Started() {
    if (!playerRoom) playerRoom = Object().GetBelow<PlayerRoom>();
}

void SceneCtrl::BtnBuilding(int building) {
    playerRoom->AddAreaBuf(building, Const::Get().touchTerrainIndex);
}

void SceneCtrl::BtnClearBuilding() {
    playerRoom->RemoveAreaBuf(Const::Get().touchTerrainIndex);
}

void SceneCtrl::BtnRotBuilding() {
    playerRoom->RotAreaBuf(Const::Get().touchTerrainIndex);
}

}  // namespace client
