/*
 * Brings the player to a tagged place or to a character, either by an automatic walk or by asking
 * the server to move him. The plain request looks up the tag, sends the id of who stands there,
 * and leaves a battle first if need be. The request with a transition does the same once the
 * screen is covered, then watches the player's position, his character's id and the server's
 * placing packet until they show the arrival or time runs out. Walk and flight share the state in
 * Const, so a flight ends an automatic walk before it asks.
 */
#include "world/maps/scene_change_tag_manager.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/vec2.hpp>

#include "app/config.h"
#include "app/const.h"
#include "app/move_hold.h"
#include "core/common_services.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/task/waits.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "router/neighbours.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/neighbours.h"
#include "world/maps/scene_data_manager.h"
#include "world/maps/scene_root_ctrl.h"

namespace client {

REGISTER(SceneEventTag)

namespace {

const SceneObject* TagRoot() {
    const auto* scene = SceneRootCtrl::Instance();
    return scene ? scene->SceneEventRoot() : nullptr;
}

void AskServer(const std::string& npcId) {
    Log::Info("[通知server快速切地點] npcID: {}", npcId);
    CommonServices::ServerManager().SClick.SendData("lobby_map", npcId);
}

bool IsNpc(const std::string& tagName) {
    return tagName.starts_with("NC");
}

/// Where to walk to: near enough to talk, if that place can be told, and on the ground.
glm::vec3 StandingPoint(const SceneEventTag& tag) {
    const auto* npcs = INpcCtrl::Current();
    const auto near = npcs ? npcs->GetApproachPos(tag.npcID) : std::nullopt;
    if (!near)
        Log::Error("[小地圖] - 找不到 NPC 站位點，改用 SceneTag 座標 npcID:{}, tagName:{}", tag.npcID, tag.tagName);
    glm::vec3 point = near.value_or(tag.GetTransform().Position());
    const auto* characters = ICharacterCtrl::Current();
    // Height is looked up at whole coordinates, cut towards zero, so 12.7 asks for 12 and -3.4 for
    // -3. x and z themselves stay as they were, and without a height so does y.
    const auto ground = characters ? characters->GetMapHeight(std::trunc(point.x), std::trunc(point.z)) : std::nullopt;
    point.y = ground.value_or(point.y);
    return point;
}

/// A move that the server makes. It ends with the player's character standing somewhere else, or put where he stood.
struct Flight {
    // Either may be empty: without a start just the target counts, without a target just the
    // movement.
    std::optional<glm::vec3> start, target;
    int64_t startCharacter = 0;
    bool isPutThere = false;
    double begun = Clock::RealTime();

    bool HasArrived() const;
    /// How long it has taken so far.
    void LogMoment(const char* moment, const std::string& place) const {
        const double now = Clock::RealTime();
        Log::Info("[FlyTicketTransition] {} tag:{} t:{:.3f} elapsed:{:.3f}s", moment, place, now, now - begun);
    }
};

float GroundDistance(const glm::vec3& a, const glm::vec3& b) {
    return glm::distance(glm::vec2(a.x, a.z), glm::vec2(b.x, b.z));
}

std::optional<glm::vec3> MyPosition() {
    const auto* characters = ICharacterCtrl::Current();
    return characters ? characters->GetMePlayerPos() : std::nullopt;
}

bool Flight::HasArrived() const {
    constexpr float arrivalRadius = 2.5f, leastMove = 0.3f, farMove = 5;
    const auto now = MyPosition();
    if (!now) return false;
    const bool isAtTarget = target && GroundDistance(*now, *target) <= arrivalRadius;
    if (!start) return isAtTarget;

    const bool isMadeAnew = startCharacter != 0 && ICharacterCtrl::Current()->GetMePlayerId() != startCharacter;
    const float move = GroundDistance(*start, *now);
    if (isMadeAnew || move >= farMove) return true;
    if (!target) return move >= leastMove;
    // Someone who started 1 unit from the target is within arrivalRadius before the server acts,
    // so nearness alone proves nothing: he must have moved 0.3 or been put there by a packet.
    return isAtTarget && (isPutThere || move >= leastMove || GroundDistance(*start, *target) > arrivalRadius);
}

Task<> Fly(std::string tagName, Flight flight) {
    flight.LogMoment("cover_completed", tagName);
    // Read before the request goes out, since HasArrived measures the move from here.
    flight.start = MyPosition();
    const MoveHold untilThere;
    if (auto* characters = ICharacterCtrl::Current()) {
        flight.startCharacter = characters->GetMePlayerId();
        characters->RemoveOthers();
    }
    auto& world = Const::Get();
    // A walk that went on would shift him by itself, and HasArrived would take that for the
    // server's move.
    world.isAutoWalkByMiniMapMode = world.serverUseCNavigation = false;
    world.AutoWalkByNpcID.clear();
    Tell(&IMyCharacter::StopMePlayerMove, false);
    const auto* tag = SceneChangeTagManager::GetSceneTag(tagName);
    if (!tag) tag = SceneChangeTagManager::GetSceneTagFraomNpcId(tagName);
    if (tag) flight.target = tag->GetTransform().Position();

    // Listening starts before the request so that a quick answer is not missed. The handler refers
    // to this coroutine's flight, so the ScopeExit below has to end it on each way out.
    auto placing = CommonServices::ClientManager().CCharForceMove.handler.Add(
        [&flight](const DataPacket::CCharForceMove& packet) { flight.isPutThere |= packet.guid == Player().Guid(); });
    const ScopeExit endListening([&placing] { placing.End(); });
    CoveredRequest request(&UI());
    const auto move = request.Send(
        {.name = "[SceneChangeTagManager] 飛行券瞬移 " + tagName,
         .ask = {[](const std::string& name) { SceneChangeTagManager::ChangeSceneTagePos(name); }, tagName},
         .seconds = 10,
         .cover = CoveredRequest::Cover::AlreadyDown});
    flight.LogMoment("send_lobby_map", tagName);
    // Checked again and again: the first sign of arrival answers the request, which otherwise ends
    // after its 10 seconds.
    co_await Until([&] {
        if (flight.HasArrived()) request.Answer();
        return move.IsDone();
    });
    const bool hasArrived = co_await move;
    flight.LogMoment(hasArrived ? "waiting_done" : "waiting_timeout", tagName);
    if (hasArrived) co_return;
    CommonServices::ServerManager().SLook.SendData("me");  // nobody else will bring back those who were there
}

}  // namespace

const SceneEventTag* SceneChangeTagManager::GetSceneTag(const std::string& name) {
    if (const auto* root = TagRoot())
        for (const auto* tag : root->GetAllBelow<SceneEventTag>())
            if (tag->tagName == name) return tag;
    return nullptr;
}

// Looks at direct children of the root, while GetSceneTag searches all depths.
const SceneEventTag* SceneChangeTagManager::GetSceneTagFraomNpcId(const std::string& npcId) {
    if (const auto* root = TagRoot())
        for (const auto* child : root->Children())
            if (const auto* tag = child->Get<SceneEventTag>(); tag && tag->npcID == npcId) return tag;
    return nullptr;
}

bool SceneChangeTagManager::WalkTo(const SceneEventTag& place) {
    auto* feet = ITouchCtrl::Current();
    if (!feet) return false;
    auto& world = Const::Get();
    world.StartAutoWalk(place.npcID, MyPosition().value_or(world.aiStartPos), StandingPoint(place));
    if (feet->NavigationMove(world.aiTargetPos) || !MyPosition()) return true;  // he sets out as soon as he is there
    world.StopAutoWalk();
    return false;
}

// A known tag sends its npcID. Without one, an id such as "NC012" is sent as it is, and another
// name ends here without a word. On the way out of a battle asked is not called, since nothing has
// been sent yet.
void SceneChangeTagManager::ChangeSceneTagePos(const std::string& tagName, const std::function<void()>& asked) {
    if (const auto* tag = GetSceneTag(tagName)) {
        AskServer(tag->npcID);
    } else if (!IsNpc(tagName)) {
        return;
    } else if (!IFight::IsOn()) {
        AskServer(tagName);
    } else {
        // Out of the battle first; the new scene asks the server by itself.
        Const::Get().MoveToNpc = tagName;
        CommonServices::mainSceneState() = MainSceneState::WaitToMainScene;
        return SceneDataManager::LoadScene(Config::SceneName::Main, true);
    }
    if (asked) asked();
}

void SceneChangeTagManager::ChangeSceneTagePosWithTransition(const std::string& tagName) {
    if (!GetSceneTag(tagName) && !IsNpc(tagName)) return Log::Error("there is no place {} here", tagName);
    // Created before the curtain falls, so the logged times include it; start and target are
    // filled in later by Fly.
    const Flight flight;
    flight.LogMoment("request_start", tagName);
    UI().PlaySceneTransition(
            {.event = [tagName, flight] { return Fly(tagName, flight); }, .enter = {0.2f}, .exit = {0.2f}})
        .Forget();
}

}  // namespace client
