/*
 * Shows one tower floor from its Stage: name, stars, lock and marks, and on request the enemies of
 * its first wave. SetUp must come before Refresh, which reads the stored stage anew at every call.
 * The enemies load in a task of their own that nobody waits for, so a later Refresh can overtake
 * it.
 */
#include "game/stages/screens/tower_floor_info.h"

#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/fight/fight_data.h"
#include "game/stages/episode.h"
#include "render/spine_md.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(TowerFloorInfo)

void TowerFloorInfo::SetUp(std::shared_ptr<const Stage> newStage, const std::shared_ptr<const Sprite>& look,
                           std::function<void(const std::string& stageId)> onSelectStage) {
    stage = std::move(newStage);
    image->SetSprite(look);
    mask->SetSprite(look);
    floorText->SetText(Text(stage->data->stage_name));
    // The handler owns a copy of the id and the callback, so it does not depend on this object's
    // stage.
    Extensions::On(*button, [select = std::move(onSelectStage), id = stage->data.Id()] { select(id); });
}

void TowerFloorInfo::Refresh(bool isLatest) {
    for (size_t i = 0; i < stars.size(); ++i) {
        const bool hasMission = i < stage->missions.size();
        // The slot around the star is hidden too: with one mission and two stars, the second
        // leaves no empty frame.
        stars[i]->Parent()->SetActive(hasMission);
        stars[i]->SetActive(hasMission && stage->IsDone(stage->missions[i]));
    }
    locked->SetActive(!stage->unlock);
    button->SetInteractable(stage->unlock);
    clear->Parent()->SetActive(stage->clear);
    // Inside a parent that shows for any cleared stage, this mark gives way once the stage is
    // completed.
    clear->SetActive(!stage->IsCompleted());
    complete->SetActive(stage->IsCompleted());
    ShowEnemies(isLatest).Forget();
}

/// The first wave, as it stands there.
Task<> TowerFloorInfo::ShowEnemies(bool areThere) {
    // Begun before the early return, so that a Refresh without enemies also outdates a load still
    // under way.
    const auto run = enemies.Begin();
    spines[0]->Object().Parent()->SetActive(areThere);
    if (!areThere) co_return;
    const BattlefieldData wave(stage->data->battleground_id, 1);
    for (size_t i = 0; i < spines.size(); ++i) {
        // Hidden before loading, so a place without a valid fighter does not keep an earlier
        // enemy.
        spines[i]->Object().SetActive(false);
        if (!IsValid(wave.Fighters[i])) continue;
        try {
            const auto enemy = std::make_shared<const FighterData>(wave.Fighters[i], wave.Levels[i]);
            co_await spines[i]->SetSkeletonGraphic(enemy, {}, [run] { return bool(run); });
        } catch (const OperationCancelled&) {
            // A cancelled load ends the whole task, while any other error is logged and costs only
            // that one enemy.
            co_return;
        } catch (const std::exception& error) {
            Log::Error("[TowerFloorInfo] {}: {}", wave.Fighters[i], error.what());
        }
    }
}

void TowerFloorInfo::ShowTip() {
    animator->SetTrigger("Select");
}

}  // namespace client
