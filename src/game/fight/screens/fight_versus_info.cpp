#include "game/fight/screens/fight_versus_info.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "render/spine_md.h"
#include "ui/widgets/as_written.h"

namespace client {

REGISTER(FightVersusInfo)

void FightVersusInfo::Show(const std::array<FightPlayerData, 2>& players) {
    Object().SetActive(true);
    for (size_t i = 0; i < players.size(); ++i) {
        const auto& player = players[i];
        const auto& look = player.avatarData;
        playerIcons[i]->SetUp(player.picture, player.frame, player.guid);
        ShowAsWritten(*nameText[i], player.name);
        const auto character = std::make_shared<Character>(player.guid, player.name, look.race, look.gender);
        character->UpdateModelInfo();
        character->UpdateModeAvatar(look.race, look.gender, look.parts);
        characters[i]->SetSkeletonGraphic(character, {.isAutoPlayIdle = false}).Forget();
        characters[i]->SkeletonGraphicPlayAnim("F_Idle", true);
    }
}

}  // namespace client
