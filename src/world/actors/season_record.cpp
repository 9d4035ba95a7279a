/*
 * Shows the season record screen after a won fight against a season boss, matching the stage with
 * the easy or the hard list by the current scene.
 */
#include "world/actors/season_record.h"

#include "app/config.h"
#include "data/state/data_center.h"
#include "game/fight/fight_data.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"

namespace client {

void CheckSeasonRecord() {
    const auto& scene = CommonServices::curSceneName();
    auto* fight = IFight::Current();
    // TakeVictory comes last, so it is only asked in a season scene with a fight.
    if (!Config::SceneName::IsSeasonScene(scene) || !fight || !fight->TakeVictory()) return;
    const auto& stage = Player().fightData->stage;
    if (!stage) return;
    const auto& bosses = scene == Config::SceneName::Season ? StageData::seasonEasyIds : StageData::seasonHardIds;
    if (std::ranges::find(bosses, stage->data.Id()) != bosses.end()) UI().Show(UIType::SeasonRecord).Forget();
}

}  // namespace client
