#include "game/fight/fight_area.h"

#include "app/assets/object_loader.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "engine/device/screen.h"
#include "engine/scene/register.h"
#include "game/fight/fight_data.h"
#include "game/fight/fighter.h"

namespace client {

REGISTER(FightArea)

void FightArea::Created() {
    virtualCamera->Object().SetActive(PlayerSetting::Fight::BattleCamera());
    ResetCameraPosition();
    ShowScenery().Forget();
}

Task<> FightArea::ShowScenery() {
    const auto stage = Player().fightData->stage;
    if (stage && stage->data.HasData()) co_await GameObjectLoader::Load(stage->data.BgKey(), bg, this);
}

/// Shows as much of the world as a canvas is high, so that sceneries fill displays of any shape.
void FightArea::Update() {
    constexpr float unitsOfCanvas = 100;
    const float size = float(Screen::Height()) / Screen::PixelsPerUnit() / unitsOfCanvas / 2;
    if (virtualCamera->size != size) virtualCamera->size = mainCamera->size = size;
}

// ---- places

glm::vec3 FightArea::GetPosition(int location) const {
    const int index = location - 1;
    if (index >= 0 && index < int(locations.size())) return locations[size_t(index)]->Position();
    Log::Error("Invalid index: {}", index);
    return {0, 0, 0};
}

// ---- what the camera shows

// Numbers jump up over the heads, and the screen's upper edge is not free.
void FightArea::AddMember(const Fighter& fighter) {
    if (auto* head = fighter.PointOf("HEAD")) targetGroup->Add(*head, radius);
}

void FightArea::RemoveMember(const Fighter& fighter) {
    if (const auto* head = fighter.PointOf("HEAD")) targetGroup->Remove(*head);
}

void FightArea::ResetCameraPosition() {
    constexpr float everything = 100;
    targetGroup->Clear();
    targetGroup->Add(GetTransform(), everything);
}

void FightArea::ActiveVolume(bool on) {
    if (volume) volume->SetActive(on);
}

}  // namespace client
