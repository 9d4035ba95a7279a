/*
 * Decides whom the player means by a tap and what comes of it: a talk, a walk up to somebody, a
 * list to choose from, or a player's card. TryMeetTapped asks its finders in a fixed order, and
 * the first that finds somebody takes the tap. Residents go through Approach, which either walks
 * there or leads by Address to Talk, where the server is asked; other players go to ShowCard. Meet
 * serves a scene button and checks no distance.
 */
#include "world/control/meetings.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "app/config.h"
#include "app/const.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "data/state/unlock_data.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/device/input.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"
#include "net/mud_server_mgr.h"
#include "router/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/ground_plane.h"
#include "world/actors/meeting_places.h"
#include "world/actors/npc_ctrl.h"
#include "world/actors/pet_ctrl.h"
#include "world/actors/player01.h"
#include "world/actors/scene_npc_button.h"
#include "world/bosses/event_boss_stage_cinematic.h"
#include "world/bosses/season_boss_stage_cinematic.h"
#include "world/control/npc_features.h"
#include "world/control/touch_select_character_ui.h"

namespace client {
namespace {

constexpr float group = 5;  // who is so near to the tapped place may have been meant

bool CanTalk(const CharacterBase& me, const SceneActor& who) {
    return glm::distance(me.GetTransform().Position(), who.GetTransform().Position()) <= me.npcTalkRadius;
}

std::string NameOf(const SceneActor& who) {
    const auto* resident = dynamic_cast<const NpcBase*>(&who);
    return resident && IsValid(resident->npcName) ? resident->npcName : Text(who.npcID);
}

/// False for a second touch, until the server has answered the first. People of the story never refuse one.
bool Talk(SceneActor& who) {
    if (!Player().unlockData->IsUnlockNpc(who.npcID)) return false;  // which says what is missing
    const std::string& id = IsValid(who.oid) ? who.oid : who.npcID;
    const std::string reason = Format("npcID:{0}, oid:{1}", who.npcID, who.oid);
    const bool isOfTheStory = who.npcType == SceneActor::OfTheStory;
    // A lock that is taken stays on after a successful call; here only a throw gives it back.
    if (!isOfTheStory && !UI().TryLockDialogueTouch(reason)) return false;
    try {
        SceneCharacterFacingTool::TryFaceToFace(who);
        if (isOfTheStory) NpcCtrl::Instance()->MarkStoryNpcClicked(who.guid);
        SeasonBossStageCinematic::RegisterPendingStageUIContext(who);
        EventBossStageCinematic::TryRegisterPendingStageUIContext(who);
        // Captured by value, as id itself refers to a string inside who, which a later call could
        // outlive.
        const auto ask = [id] { CommonServices::ServerManager().SLook.SendData(id); };
        isOfTheStory ? ask() : AskFor(id, ask);
        return true;
    } catch (...) {
        UI().UnlockDialogueTouch(reason);  // else nobody could be spoken to any more
        throw;
    }
}

/// Residents who have nothing to say to the server open something by themselves.
void Address(SceneActor& who) {
    const auto* kind = who.Get<NpcEventType>();
    // Anyone with an oid and every Npc goes to Talk, and so does whoever lacks an NpcEventType,
    // since there is nothing to open for him.
    const bool hasWords = IsValid(who.oid) || dynamic_cast<Npc*>(&who);
    if (hasWords || !kind)
        Talk(who);
    else
        NpcFeatures::Open(kind->objType);
}

/// To the place where the player can just talk to him, on the straight way.
void WalkUpTo(const CharacterBase& me, const SceneActor& who) {
    const auto from = me.GetTransform().Position(), to = who.GetTransform().Position();
    // With a radius of 3 and a way of 10, reach is 2.8, and the mix by 0.28 gives a place 2.8 from
    // him, which leaves 0.2 to spare. A way within reach keeps the start, so a way of 0 never gets
    // into the division.
    const float reach = std::max(me.npcTalkRadius - 0.2f, 0.0f), way = GroundDistance(from, to);
    auto place = way <= reach ? from : glm::mix(to, from, reach / way);
    // Looked up by whole coordinates; where the map gives no height, his own serves.
    place.y = CharacterCtrl::Instance()->GetMapHeight(std::trunc(place.x), std::trunc(place.z)).value_or(to.y);
    Const::Get().StartAutoWalk(who.npcID, from, place);
    auto* feet = ITouchCtrl::Current();
    // The walk is declared before it starts, so it has to be taken back when nothing can lead it
    // or the move is refused.
    if (!feet || !feet->NavigationMove(place)) Const::Get().StopAutoWalk();
}

void Approach(const CharacterBase& me, SceneActor& who) {
    if (!CanTalk(me, who)) return WalkUpTo(me, who);
    CharacterCtrl::Instance()->StopMePlayerMove(true);
    Address(who);
}

// ---- several whom a tap may have meant

using Choices = std::vector<SelectCharacterType>;

SelectCharacterType ChoiceOf(SceneActor& who) {
    // The choice may be made long after the tap, so the player is looked up anew, the actor is
    // checked for still being there, and Approach measures the distance afresh.
    return {NameOf(who), [who = Ref<SceneActor>(&who)] {
                auto* me = CharacterCtrl::GetMePlayer();
                if (me && who) Approach(*me, *who);
            }};
}
SelectCharacterType ChoiceOf(CharacterBase& player) {
    return {player.record->name, [player = Ref<CharacterBase>(&player)] {
                if (player) Meetings::ShowCard(*player);
            }};
}

// Players without a valid oid are left out, as ShowCard would turn them down.
bool IsStranger(const CharacterBase& me, const CharacterBase& who) {
    return &who != &me && IsValid(who.record->oid);
}

/// Residents and players who hide each other from the finger, residents first; none when there are only the ones or the
/// others.
Choices FindOverlapping(const CharacterBase& me) {
    std::vector<NpcBase*> residents;
    std::vector<CharacterBase*> players;
    const auto addOnce = [](auto& all, auto* one) {
        // Several colliders on the ray may belong to one body, and a hit may belong to nobody.
        if (one && std::ranges::count(all, one) == 0) all.push_back(one);
    };
    const auto ray = Camera::Main()->Through(Input::PointerPosition());
    for (const auto& hit : Physics::RaycastAll(ray, Meetings::sight, Meetings::everyone)) {
        const auto& object = hit.collider->Object();
        addOnce(residents, object.GetAbove<NpcBase>());
        auto* player = object.GetAbove<CharacterBase>();
        if (player && IsStranger(me, *player)) addOnce(players, player);
    }
    Choices all;
    if (residents.empty() || players.empty()) return all;
    for (auto* one : residents) all.push_back(ChoiceOf(*one));
    for (auto* one : players) all.push_back(ChoiceOf(*one));
    return all;
}

/// Whoever else stands around the tapped place, one of each sort.
Choices FindAround(const CharacterBase& me, const NpcCtrl& npcs, glm::vec3 place) {
    Choices all;
    // Takes just the first of each list. Pets may be out of reach, since the choice leads to
    // Approach, which walks up to them; the others must be near enough to talk.
    const auto add = [&](const auto& near, bool fromAfar) {
        if (!near.empty() && (fromAfar || CanTalk(me, *near[0]))) all.push_back(ChoiceOf(*near[0]));
    };
    add(npcs.HitPets(place, group), true);
    add(npcs.HitNpcs(place, group), false);
    add(npcs.HitStateNpc(place, group), false);
    return all;
}

/// False when there is nobody to choose.
bool Offer(const Choices& all) {
    if (all.empty()) return false;
    // A single choice is acted on at once; with more, the tap counts as used as soon as the list
    // is asked for.
    if (all.size() == 1)
        all[0].action();
    else
        UI().Show(UIType::TouchSelectCharacterUI, all).Forget();
    return true;
}

/// Those of the story come before all others near the tapped place.
SceneActor* FindOfTheStory(const CharacterBase& me, const NpcCtrl& npcs, glm::vec3 place) {
    const auto first = [](const auto& all, auto&& fits) -> SceneActor* {
        const auto found = std::ranges::find_if(
            all, [&](const auto* one) { return one->npcType == SceneActor::OfTheStory && fits(*one); });
        return found == all.end() ? nullptr : *found;
    };
    const auto anywhere = [](const SceneActor&) { return true; };
    // Only people have to be within talking distance; things and pets of the story may be farther
    // off and are walked up to.
    if (auto* who = first(npcs.HitNpcs(place, group), [&](const SceneActor& one) { return CanTalk(me, one); }))
        return who;
    if (auto* thing = first(npcs.HitItems(place, group), anywhere)) return thing;
    return first(npcs.HitPets(place, group), anywhere);
}

}  // namespace

// The order decides who wins a tap: first a ray that meets both residents and players, then the
// story, then a pet of PetCtrl, then the resident who was hit himself, then players around the
// place. Whoever merely stands around comes last, and false means that the tap met nobody.
bool Meetings::TryMeetTapped(CharacterBase& me, const RayHit& hit) {
    if (Offer(FindOverlapping(me))) return true;
    const auto* npcs = NpcCtrl::Instance();
    const auto meet = [&](SceneActor* who) { return who && (Approach(me, *who), true); };
    if (npcs && meet(FindOfTheStory(me, *npcs, hit.point))) return true;
    if (const auto* pets = PetCtrl::Instance(); pets && meet(pets->HitPet(hit.point, group))) return true;
    if (meet(hit.collider->Object().GetAbove<NpcBase>())) return true;
    for (auto* player : CharacterCtrl::Instance()->HitCharacters(hit.point, group))
        if (IsStranger(me, *player)) return ShowCard(*player);
    return npcs && Offer(FindAround(me, *npcs, hit.point));
}

bool Meetings::Meet(const SceneNpcButton& who) {
    // Items need no actor, so they are dealt with before the search, and one whose model is gone
    // still counts as done.
    if (who.npcType == NpcType::ServerItem) {  // which may just have been taken
        if (who.itemModel) who.itemModel->EatItem(CommonServices::myGuid());
        return true;
    }
    const auto* npcs = NpcCtrl::Instance();
    auto* actor = npcs ? npcs->FindActor(who.npcID) : nullptr;
    if (actor) return Talk(*actor);
    // Ends in true all the same, so false comes from Talk alone: for somebody not yet unlocked, or
    // for a touch that the lock refuses.
    Log::Error("[對話面向] 找不到目標 npcType:{}, npcID:{}, oid:{}", int(who.npcType), who.npcID, who.oid);
    return true;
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
