/*
 * Chooses the one resident, creature, thing or gathering object that the button is for, and
 * decides whether an automatic walk may stop because its goal is in talk range. For the choice,
 * candidates from NpcCtrl and CollectionMain are ranked, the winner is put into the player's
 * shared sceneNpcButton list, and listeners are notified. The decision reads the state of the walk
 * from Const and logs its reason either way.
 */
#include <algorithm>

#include "app/const.h"
#include "app/move_hold.h"
#include "core/settings/player_setting.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/scene/transform.h"
#include "world/actors/character_base.h"
#include "world/actors/gathering.h"
#include "world/actors/ground_plane.h"
#include "world/actors/npc_ctrl.h"
#include "world/actors/scene_npc_button.h"

// Whom or what the player stands near.
namespace client {

namespace {

template <class Actors>
void AddAll(std::vector<SceneNpcButton>& near, NpcType type, const Actors& actors) {
    for (auto* one : actors) {
        near.push_back({type, one->npcID, one->oid, one->Position(), one->template As<ItemModel>()});
    }
}

std::vector<SceneNpcButton> EveryoneNear(glm::vec3 pos, float talkRadius, float collectionRadius) {
    std::vector<SceneNpcButton> near;
    if (const auto* npcs = NpcCtrl::Instance()) {
        AddAll(near, NpcType::StaticNpc, npcs->HitStateNpc(pos, talkRadius));
        AddAll(near, NpcType::ServerNpc, npcs->HitNpcs(pos, talkRadius));
        AddAll(near, NpcType::ServerPet, npcs->HitPets(pos, talkRadius));
        AddAll(near, NpcType::ServerItem, npcs->HitItems(pos, talkRadius));
    }
    if (const auto* gathering = CollectionMain::Instance())
        AddAll(near, NpcType::CollectionObject, gathering->HitObj(pos, collectionRadius));
    return near;
}

}  // namespace

void CharacterBase::FindNearNpcButton(glm::vec3 pos, bool safe) {
    auto& found = Player().sceneNpcButton;
    found.clear();
    // During an automatic walk a safe call leaves the list empty, while one with safe false
    // searches all the same.
    if (!safe || Const::Get().autoWalk == AutoWalkMode::none) {
        const auto near = EveryoneNear(pos, npcTalkRadius, collectionRadius);
        constexpr float step = 0.5f;
        const bool isVisiting = visit && GroundDistance(visit->place, pos) < step;
        const auto rank = [&](const SceneNpcButton& one) {
            const bool isVisited = isVisiting && one.npcID == visit->npcID;
            // Tuples compare from left to right and false comes before true, so the one being
            // visited wins at 1.4 against another at 0.6. Otherwise distance decides; type, npcID
            // and oid only settle ties, which keeps the choice independent of the order in the
            // list.
            return std::tuple(!isVisited, glm::distance(one.pos, pos), one.npcType, one.npcID, one.oid);
        };
        const auto nearest = std::ranges::min_element(near, {}, rank);
        if (nearest != near.end()) found = {*nearest};
    }
    using Finger = PlayerSetting::NpcButton::Type;
    auto& hint = PlayerSetting::NpcButton::hideFinger;
    // Moves on from None alone, so any other stored value survives further meetings.
    if (!found.empty() && hint() == int(Finger::None)) hint.Set(int(Finger::Show));
    // Sent when nobody was found as well, since the list has been cleared and listeners would
    // otherwise keep the former entry.
    Notify(NotifyKey::ShowSceneNPCButton);
}

bool CharacterBase::AIWalkInNpcRangeStopMoving(glm::vec3 pos) const {
    const auto& world = Const::Get();
    const auto* npcs = NpcCtrl::Instance();
    const auto isNot = [&](const char* reason) {
        LogPendingGotoNavigationState(reason, pos);
        return false;
    };
    if (!world.useAIWalkMode) return isNot("skip-useAIWalkMode=false");
    // Two empty ids are equal too, which is why the test below also asks for an AutoWalkByNpcID.
    const bool isAwaited = world.PendingGotoNpcID == world.AutoWalkByNpcID && !world.PendingGotoUiEventKey.empty();
    const bool isLed =
        world.autoWalk == AutoWalkMode::walking && (world.isAutoWalkByMiniMapMode || world.serverUseCNavigation);
    if (world.AutoWalkByNpcID.empty() || (!isAwaited && !isLed)) return isNot("skip-navigation-state-not-ready");
    // The range is measured from the player's own transform; pos serves only the log here.
    if (!npcs || !npcs->IsInTalkRange(world.AutoWalkByNpcID)) return isNot("skip-no-npc-in-xz-range");
    LogPendingGotoNavigationState("hit-npc-xz", pos);
    return true;
}

/// Once, however often it is asked, until something changes.
void CharacterBase::LogPendingGotoNavigationState(const char* reason, glm::vec3 pos) const {
    static ProcessState<std::string> last;
    const auto& world = Const::Get();
    const bool isOnTheWay = world.autoWalk != AutoWalkMode::none || !world.AutoWalkByNpcID.empty() ||
                            !world.PendingGotoNpcID.empty() || !world.PendingGotoUiEventKey.empty();
    if (!isOnTheWay || !Log::Listened()) return;
    const auto goal =
        fmt::format("pendingNpc:{} pendingUi:{} autoWalk:{} isMiniMap:{} serverNav:{} autoNpc:{} canMove:{}",
                    world.PendingGotoNpcID, world.PendingGotoUiEventKey, int(world.autoWalk),
                    world.isAutoWalkByMiniMapMode, world.serverUseCNavigation, world.AutoWalkByNpcID, CanMove());
    // The key holds neither guid nor pos, so walking on with the same reason and goal adds no
    // line. As last is static, all characters share it.
    if (auto key = reason + goal; std::exchange(*last, key) == key) return;
    Log::Info("[BtnGoto][GotoPending][AIWalkInNpcRangeStopMoving] {} guid:{} isMe:{} isPet:{} pos:{} {} aiTarget:{}",
              reason, Guid(), isMe, isPet, InBrackets(pos), goal, InBrackets(world.aiTargetPos));
}

}  // namespace client
