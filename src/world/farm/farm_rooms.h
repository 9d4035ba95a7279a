#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "core/singleton_base.h"
#include "engine/task/task.h"

namespace engine {
class Camera;
struct Sprite;
}  // namespace engine

namespace client {

class SpineMD;

/// A room of the farm: its creature walks round, and some things in it have several looks.
class FarmRoomV5 : public Component {
    DESCRIBE(FarmRoomV5, Component, FIELDS(pet, OPTIONAL(spineMD), paths, speed, OPTIONAL(sceneObj)),
             OPERATIONS(BtnRefreshSceneObject))

 public:
    enum class SceneObjType { type1, type2 };
    struct SceneObj {
        SceneObjType sceneObjType = SceneObjType::type1;
        Ref<SceneObject> pointer;  ///< what shows it
        std::vector<std::shared_ptr<const Sprite>> sprites;
        RECORD(SceneObj, sceneObjType, pointer, sprites)
    };

 private:
    void Started() override;
    void Update() override;
    void RefreshSceneObject();
    /// A tap on one of its things: all of them get their other look.
    void BtnRefreshSceneObject();

    Ref<Transform> pet;
    Ref<SpineMD> spineMD;
    std::vector<Ref<Transform>> paths;  // the last point is where the first one is
    float speed = 0.2f;                 // in a frame
    std::vector<SceneObj> sceneObj;
    size_t step = 0;
};
ENUM_NAMES(FarmRoomV5::SceneObjType, type1, type2)

/// The rooms of the farm, one above the other, half of them under the ground. While they are there, the game is at the
/// farm.
class FarmRoomCtrlV5 : public SingletonBase<FarmRoomCtrlV5> {
    DESCRIBE(FarmRoomCtrlV5, SingletonBase<FarmRoomCtrlV5>, FIELDS(rooms, roomAssets, offsetY, OPTIONAL(farmCamera)))

 public:
    enum class RoomType { AboveGroundRoom, UnderGroundRoom };

    FarmRoomCtrlV5() { dontDestroy = false; }

 private:
    void Started() override;
    void Disabled() override;
    Task<> SpawnAllRoom();
    void AddFarmCamera() const;

    std::vector<RoomType> rooms;          // from the top
    std::vector<std::string> roomAssets;  // addresses, by type
    float offsetY = 21.95f;               // from floor to floor
    Ref<Camera> farmCamera;               // draws over the main one
};
ENUM_NAMES(FarmRoomCtrlV5::RoomType, AboveGroundRoom, UnderGroundRoom)

}  // namespace client
