#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

class CameraCtrl;
class NpcBase;
class PathMove;
class PlayAni;

/// Opens a scene: the camera flies from eye to eye while everybody waits; then they set off, and another camera
/// follows. The one behind the player rests for as long as this one is on.
class StartCamera : public Component {
    DESCRIBE(StartCamera, Component, FIELDS(eye, look, OPTIONAL(cameraCtrl), speed, npcBase, pathMove, playAni, isLoop))

 public:
    /// The last eye is reached.
    bool HasLanded() const { return !isLoop && step + 1 >= eye.size(); }

 private:
    void Enabled() override;
    void Disabled() override;
    void Started() override;
    void Update() override;
    void EnableAllPlayer(bool on);

    std::vector<Ref<Transform>> eye, look;  // in pairs
    Ref<CameraCtrl> cameraCtrl;
    float speed = 2;  // in ways from eye to eye a second
    std::vector<Ref<NpcBase>> npcBase;
    std::vector<Ref<PathMove>> pathMove;
    std::vector<Ref<PlayAni>> playAni;
    bool isLoop = false;

    size_t step = 0;
    float morph = 0;
};

}  // namespace client
