#pragma once

#include "engine/render/camera.h"
#include "engine/render/camera_rig.h"
#include "engine/scene/transform.h"
#include "engine/task/task.h"
#include "game/fight/neighbours.h"

namespace client {

/// The place of a fight: where everyone stands, the scenery of the stage behind them, and a camera that closes in on
/// what happens, if the player likes that.
class FightArea : public Component, public IFightField {
    DESCRIBE(FightArea, Component,
             FIELDS(mainCamera, virtualCamera, targetGroup, COUNT(locations, 15), fighters, bg, OPTIONAL(volume),
                    radius))

 private:
    void Created() override;
    void Update() override;
    Task<> ShowScenery();

    SceneObject& Fighters() override { return *fighters; }
    glm::vec3 GetPosition(int location) const override;
    glm::vec3 Right() const override { return mainCamera->GetTransform().Right(); }
    void AddMember(const Fighter& fighter) override;
    void RemoveMember(const Fighter& fighter) override;
    void ClearMembers() override { targetGroup->Clear(); }
    void ResetCameraPosition() override;
    void ActiveVolume(bool on) override;

    Ref<Camera> mainCamera;
    Ref<VirtualCamera> virtualCamera;
    Ref<CameraTargetGroup> targetGroup;
    std::vector<Ref<Transform>> locations;
    Ref<SceneObject> fighters, bg, volume;
    float radius = 1;  ///< around each fighter that the camera keeps in its picture
};

}  // namespace client
