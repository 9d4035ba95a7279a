/*
 * Loads both players' models side by side and reveals the panel only when both attempts are over.
 * Each Show opens a new run that Hide ends, so a load that finishes late cannot bring the panel
 * back.
 */
#include "game/fight/screens/fight_versus_info.h"

#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "render/spine_md.h"
#include "ui/widgets/as_written.h"

namespace client {

REGISTER(FightVersusInfo)

Task<> FightVersusInfo::Show(std::array<FightPlayerData, 2> players) {
    const auto run = shows.Begin();
    std::vector<Task<>> arrivals;
    for (size_t i = 0; i < players.size(); ++i) arrivals.push_back(Stand(characters[i], players[i]));
    co_await All(std::move(arrivals));
    // Checked after the wait and before anything becomes visible, since Hide may have been called
    // meanwhile.
    if (!run) co_return;
    Object().SetActive(true);
    for (size_t i = 0; i < players.size(); ++i) {
        playerIcons[i]->SetUp(players[i].picture, players[i].frame, players[i].guid);
        ShowAsWritten(*nameText[i], players[i].name);
    }
}

void FightVersusInfo::Hide() {
    shows.End();
    Object().SetActive(false);
}

/// The fight goes on without the picture of somebody who can't be shown.
Task<> FightVersusInfo::Stand(Ref<SpineMD> model, FightPlayerData player) {
    const auto& look = player.avatarData;
    const auto character = std::make_shared<Character>(player.guid, player.name, look.race, look.gender);
    character->UpdateModelInfo();
    character->UpdateModeAvatar(look.race, look.gender, look.parts);
    try {
        // A failure ends here and is logged, so All still completes and the other player is shown.
        // Cancelling is no error and passes quietly.
        co_await model->SetSkeletonGraphic(character, {.isAutoPlayIdle = false});
        model->SkeletonGraphicPlayAnim("F_Idle", true);
    } catch (const OperationCancelled&) {
    } catch (const std::exception& error) {
        Log::Error("FightVersusInfo: {}: {}", player.guid, error.what());
    }
}

}  // namespace client
