#include "world/camera/camera_ray_cast_transparent.h"

#include "app/const.h"
#include "core/click_tool.h"
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/render/mesh.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(CameraRayCastTransparent)

void CameraRayCastTransparent::Update() {
    constexpr float sight = 100;
    const auto* camera = Camera::Main();
    if (!camera) return;
    const glm::vec2 middle(Screen::Width() / 2, Screen::Height() / 2);
    const bool isWalking = Const::Get().canMove && Input::IsDown(leftMouse) && !ClickTool::IsPointerInputBlockedByUI();
    if (tinted.empty() && !isWalking) return;
    const auto hit = Physics::Raycast(camera->Through(middle), sight, layerMask);
    if (!hit)
        ResetBuildColor();
    else if (tinted.empty())
        SetBuildColor(hit->collider->Object());
}

void CameraRayCastTransparent::SetBuildColor(const SceneObject& building) {
    constexpr int seeThrough = 3000;
    for (const auto* part : building.GetAllBelow<MeshRenderer>())
        for (const auto& material : part->materials) {
            tinted.emplace_back(material, *material);
            material->SetColor("_Color", color);
            material->renderQueue = seeThrough;
        }
}

void CameraRayCastTransparent::ResetBuildColor() {
    for (auto& [material, before] : tinted) *material = before;
    tinted.clear();
}

}  // namespace client
