#pragma once

#include <vector>

#include "core/singleton_base.h"

namespace client {

/// A room of the player's own, on whose fields he puts buildings. Fields count row by row. A field or a building that
/// does not exist changes nothing.
class PlayerRoom : public Component {
    DESCRIBE(PlayerRoom, Component, FIELDS(roomSize, buildingPrefabs, tempPrefabs))

 public:
    enum class RoomSize { size10x10 = 10, size15x15 = 15, size20x20 = 20 };

    void ClearAreaBuf();
    void RemoveAreaBuf(int cell);
    /// Where the player last stepped, in the place of what was there.
    void AddAreaBuf(int building, int cell);
    /// By a quarter.
    void RotAreaBuf(int cell);
    /// Drops something beside the player, for a while.
    void AddTempObj();

 private:
    void Created() override;
    bool HasCell(int cell) const { return cell >= 0 && size_t(cell) < clone.size(); }

    RoomSize roomSize = RoomSize::size10x10;  // fields along each side
    std::vector<Ref<SceneObject>> buildingPrefabs;
    Ref<SceneObject> tempPrefabs;
    std::vector<Ref<SceneObject>> clone;  // what stands on each field
};
ENUM_NAMES(PlayerRoom::RoomSize, size10x10, size15x15, size20x20)

/// Its buttons, which are about the field where the player last stepped.
class SceneCtrl : public SingletonBase<SceneCtrl> {
    DESCRIBE(SceneCtrl, SingletonBase<SceneCtrl>, FIELDS(OPTIONAL(playerRoom)),
             OPERATIONS(BtnBuilding, BtnClearBuilding, BtnClearAllBuilding, BtnRotBuilding, BtnAddTempObj))

 public:
    SceneCtrl() { dontDestroy = false; }

 private:
    void Started() override;

    void BtnBuilding(int building);
    void BtnClearBuilding();
    void BtnClearAllBuilding() { playerRoom->ClearAreaBuf(); }
    void BtnRotBuilding();
    void BtnAddTempObj() { playerRoom->AddTempObj(); }

    Ref<PlayerRoom> playerRoom;
};

}  // namespace client
