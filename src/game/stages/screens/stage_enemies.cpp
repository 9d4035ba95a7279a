/*
 * Shows the enemies of a stage one wave at a time. Show() builds the battlefield of each wave and
 * goes to the first; the arrow buttons come back through SetWave(), which sets labels, buttons and
 * icons anew. ShowEnemy() fills one icon and links its tap to the detail screen.
 */
#include "game/stages/screens/stage_enemies.h"

#include <algorithm>

#include "core/string_tool.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "game/pets/enemy.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(StageEnemies)

namespace {

template <class Enemy>
Task<> ShowEnemy(BeastIcon& icon, const std::string& id, int level) {
    const auto enemy = std::make_shared<Enemy>(id, level);
    icon.button->SetInteractable(enemy->data.Check());
    if (!enemy->data.Check()) {
        Log::Error("nobody is called {}", id);
        return icon.SetEmptyAsync(false);
    }
    const auto pictures = icon.SetBeastAsync(enemy->data.BeastId(), {}, true);
    icon.ShowPower(enemy->Power());
    // The handler shares ownership, so the enemy outlives this call for a later tap.
    Extensions::On(*icon.button, [enemy] { UI().Show(UIType::BeastDetailUI, enemy).Forget(); });
    return pictures;
}

}  // namespace

Task<> StageEnemies::Show(const StageData& stage) {
    waves.clear();
    // Wave numbers count from 1 here, while waveIndex counts from 0.
    for (int wave = 1; wave <= stage->max_wave; ++wave) waves.emplace_back(stage->battleground_id, wave);
    stageTotalWave->SetText(ToText(waves.size()));
    return SetWave(0);
}

Task<> StageEnemies::SetWave(int index) {
    // Without waves this is 0 and not -1, which keeps the clamp's range valid and turns both
    // buttons off. With three waves it is 2, and a step on from there stays at 2.
    const int last = std::max(0, int(waves.size()) - 1);
    waveIndex = std::clamp(index, 0, last);
    stageWave->SetText(Text("battle_ui_001", waveIndex + 1));
    previousWaveButton->SetInteractable(waveIndex > 0);
    nextWaveButton->SetInteractable(waveIndex < last);

    std::vector<Task<>> pictures;
    for (size_t place = 0; place < ememyBeastIcons.size(); ++place) {
        auto& icon = *ememyBeastIcons[place];
        const bool isThere = !waves.empty() && IsValid(waves[size_t(waveIndex)].Fighters[place]);
        if (!isThere) {
            icon.button->SetInteractable(false);
            pictures.push_back(icon.SetEmptyAsync(false));
            continue;
        }
        const auto& [fighters, levels] = waves[size_t(waveIndex)];
        // Both instances have the same signature, so one pointer can hold either.
        const auto show = fighters[place].starts_with("BO") ? &ShowEnemy<Boss> : &ShowEnemy<Mob>;
        pictures.push_back(show(icon, fighters[place], levels[place]));
    }
    return All(std::move(pictures));
}

}  // namespace client
