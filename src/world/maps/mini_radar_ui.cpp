/*
 * Draws the surroundings as two layers: a texture filmed from above, and resident marks on a
 * parent that slides against the player's position. Enabling the component chooses the area by the
 * open scene's name, builds its marks and starts a ticker that shows or hides them. Each update
 * moves the marks, then films the ground anew when distance, time and the absence of a fight allow
 * it.
 */
#include "world/maps/mini_radar_ui.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "app/const.h"
#include "core/common_services.h"
#include "core/string_tool.h"
#include "data/tables/rows/area_base.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/table.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "router/neighbours.h"
#include "ui/framework/neighbours.h"

namespace client {

REGISTER(MiniRadarUI)

void MiniRadarUI::Created() {
    constexpr float pixelsPerUnit = 1.5f;
    const auto size = picture->Rect().Size();
    auto& camera = *renderTextureCamera;
    // Half the picture's height in world units, so that ground and marks share one scale: 180
    // canvas units at scale 3 give 30.
    camera.size = size.y / 2 / scale;
    camera.target = std::make_shared<Texture>("MiniRadar", int(size.x * pixelsPerUnit), int(size.y * pixelsPerUnit),
                                              Texture::TargetLook());
    picture->SetSprite(Sprite::Of(camera.target));
}

void MiniRadarUI::Enabled() {
    RefreshAreaDisplay();
    lastRenderedPlayerPos = nowhere;
    seconds.Start(SecondTicker::AtOnce, [this] { ShowWhoIsThere(); });
}

// ---- the residents

void MiniRadarUI::RefreshAreaDisplay() {
    const auto& scene = CommonServices::curSceneName();
    // The name is stored after the marks are built, so a scene without an area row is looked up
    // again next time.
    if (lastAppliedSceneName == scene) return;
    const auto areas = Rows<area_base>([&](const area_base& row) { return row.area_Scene == scene; });
    if (areas.empty()) return Log::Error("[MiniRadarUI] 找不到 area_base 資料 scene:{}", scene);
    areaNameText->SetText(Text(areas[0]->area_name));
    LoadData(areas[0]->area_id);
    lastAppliedSceneName = scene;
}

void MiniRadarUI::LoadData(const std::string& areaId) {
    for (const auto& npc : std::exchange(npcList, {})) npc.mark->Destroy();
    enum { OnRadar = 1 };
    for (const auto* row : Rows<npc_data>()) {
        if (row->npc_type != OnRadar || row->area_id != areaId) continue;
        const SplitReader place(row->npc_position, ',');
        auto& mark = npcObjPrefabs->Copy(&mapRoot->Object());
        // World x and z become x and y here: "12,0,-5" at scale 3 puts the mark at (36, -15).
        mark.GetTransform().SetLocalPosition({scale * float(place.Number(0)), scale * float(place.Number(2)), 0});
        npcList.push_back({row->npc_id, &mark});
    }
    ShowWhoIsThere();
}

void MiniRadarUI::ShowWhoIsThere() {
    const auto* people = INpcCtrl::Current();
    for (const auto& npc : npcList) npc.mark->SetActive(people && people->HasNpc(npc.id));
}

// ---- the ground

void MiniRadarUI::Update() {
    constexpr double renderInterval = 0.1;
    constexpr float leastMove = 0.1f;
    const auto& world = Const::Get();
    const auto place = world.playerPos;
    mapRoot->SetLocalPosition({-scale * place.x, -scale * place.z, 0});

    const double now = Clock::UnscaledTime();
    // Distance counts from the last filmed spot, not from the last frame, so slow steps add up
    // until they pass leastMove.
    if (IFight::IsOn() || glm::distance(place, lastRenderedPlayerPos) <= leastMove || now < nextRenderTime) return;
    renderTextureCamera->GetTransform().SetPosition(place + glm::vec3(0, cameraHeight, 0));
    renderTextureCamera->Film();
    lastRenderedPlayerPos = place;
    nextRenderTime = now + renderInterval;
}

}  // namespace client
