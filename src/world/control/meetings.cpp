#include "world/control/meetings.h"

#include "app/config.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/npc_ctrl.h"
#include "world/actors/player01.h"
#include "world/actors/scene_npc_button.h"
#include "world/bosses/event_boss_stage_cinematic.h"
#include "world/bosses/season_boss_stage_cinematic.h"

namespace client {
namespace {

constexpr float group = 5;  // who is so near to the tapped place may have been meant

/// A second touch is ignored until the server has answered the first.
void Look(const std::string& npcID, const std::string& id) {
    const std::string reason = Format("npcID:{0}, oid:{1}", npcID, id);
    if (IsInvalid(id) || !UI().TryLockDialogueTouch(reason)) return;
    if (const auto* all = NpcCtrl::Instance())
        if (auto* who = all->FindActor(npcID)) {
            SeasonBossStageCinematic::RegisterPendingStageUIContext(*who);
            EventBossStageCinematic::TryRegisterPendingStageUIContext(*who);
        }
    try {
        CommonServices::ServerManager().SLook.SendData(id);
    } catch (...) {
        UI().UnlockDialogueTouch(reason);  // else nobody could be spoken to any more
        throw;
    }
}

bool IsStranger(const CharacterBase& me, const CharacterBase& who) {
    return &who != &me && IsValid(who.record->oid);
}

}  // namespace

bool Meetings::TryMeetTapped(CharacterBase& me, const RayHit& hit) {
    for (auto* player : CharacterCtrl::Instance()->HitCharacters(hit.point, group))
        if (IsStranger(me, *player)) return ShowCard(*player);
    return false;
}

void Meetings::Meet(const SceneNpcButton& who) {
    if (!Player().unlockData->IsUnlockNpc(who.npcID)) return;  // which says what is missing
    Look(who.npcID, who.npcType == NpcType::StaticNpc ? who.npcID : who.oid);
}

/// On the brawl's island the server says what comes of it.
bool Meetings::ShowCard(CharacterBase& player) {
    if (IsInvalid(player.record->oid)) {
        Log::Error("[點擊玩家] 玩家 oid 無效，無法顯示名片 gid:{}", player.record->name);
        return false;
    }
    auto* walker = player.As<Player01>();
    if (CommonServices::curSceneName() == Config::SceneName::BrawlIsland)
        CommonServices::ServerManager().SLook.SendData(player.record->oid);
    else if (walker)
        Notify(OnClickPlayerIcon, Ref<Player01>(walker));
    return true;
}

}  // namespace client
