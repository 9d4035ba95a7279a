/*
 * Answers who is in the scene and how high the ground is, and turns a navigation packet into a
 * goal for the player's own character. What concerns that character goes through GetMePlayer,
 * which gives null until it is ready, so its callers here handle that case. CNavigation moves
 * nobody itself: it reads the order, picks a goal and writes start, goal and flags into the shared
 * Const. StopMePlayerMove clears the walk there and pulls the follow target back.
 */
#include <algorithm>
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/split.hpp>
#include <cmath>
#include <glm/vec2.hpp>

#include "app/const.h"
#include "core/common_services.h"
#include "core/ground.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/nav/nav_mesh.h"
#include "engine/scene/transform.h"
#include "net/mud_client_mgr.h"
#include "router/neighbours.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/follow_target.h"
#include "world/actors/ground_plane.h"

// Who stands where, how high the ground is, and where the server leads the player.
namespace client {

// ---- the player himself

CharacterBase* CharacterCtrl::GetMePlayer() {
    const auto* all = Instance();
    // Null also stands for a character that is there but not ready yet.
    auto* me = all ? all->characters.Find(CommonServices::myGuid()) : nullptr;
    return me && me->IsReady() ? me : nullptr;
}

int64_t CharacterCtrl::GetMePlayerId() const {
    const auto* me = GetMePlayer();
    // 0 stands for no player.
    return me ? me->Object().Number() : 0;
}

bool CharacterCtrl::IsMePlayerActive() const {
    const auto* me = GetMePlayer();
    return me && me->Object().IsActive();
}

std::optional<glm::vec3> CharacterCtrl::GetMePlayerPos() const {
    const auto* me = GetMePlayer();
    return me ? std::optional(me->GetTransform().Position()) : std::nullopt;
}

void CharacterCtrl::FindNearNpcButton() {
    if (auto* me = GetMePlayer()) me->FindNearNpcButton(me->GetTransform().Position(), true);
}

void CharacterCtrl::StopMePlayerMove(bool safe) {
    auto* me = GetMePlayer();
    if (!me) return;
    auto& world = Const::Get();
    // A safe stop keeps what was to be done on arrival; any other forgets it.
    if (!safe) {
        world.PendingGotoNpcID.clear();
        world.PendingGotoUiEventKey.clear();
    }
    const auto place = me->GetTransform().Position();
    world.autoWalk = AutoWalkMode::none;
    world.isAutoWalkByMiniMapMode = false;
    world.AutoWalkByNpcID.clear();
    // Start and goal in the same place leave no way to go.
    world.aiTargetPos = world.aiStartPos = place;
    me->followTarget->RemoveWalkableVFX();
    // Brings the target back to the character; otherwise FollowTarget would go on walking to the
    // old one.
    me->followTarget->ResetPos(place);
    me->SetSpeed(0);
    me->FindNearNpcButton(place, false);
}

// ---- all of them

std::vector<CharacterBase*> CharacterCtrl::GetPlayerBasesSnapshot(bool includeMe) const {
    auto all = characters.All();
    // This works on a copy of the list, so characters keeps them all.
    if (!includeMe) std::erase_if(all, [](const auto* one) { return one->isMe; });
    return all;
}

std::vector<CharacterBase*> CharacterCtrl::HitCharacters(glm::vec3 pos, float range) const {
    return NearestFirst(characters.All(), pos, range);
}

// ---- the ground

std::optional<float> CharacterCtrl::GetMapHeight(float x, float z) const {
    return VectorExtension::HitTerrainHeight({x, 10, z}, terrain);
}

/// A mark for each of eight places around him: how high he stands, where one can walk.
std::string CharacterCtrl::GetAreaHightBug() const {
    constexpr int directions = 8;
    const auto* asked = characters.Find(Const::Get().guidID);
    std::string report = "area_high";
    for (int i = 0; i < directions; ++i) {
        // Steps of 45 degrees from +z towards +x: the first place is (0, 0, 1) from him, the third
        // (1, 0, 0).
        const float angle = glm::radians(360.0f * float(i) / directions);
        const auto place = asked ? asked->GetTransform().Position() : glm::vec3();
        const auto beside = place + glm::vec3(std::sin(angle), 0, std::cos(angle));
        const bool canWalk = asked && NavMesh::Nearest(beside, 0.5f);
        // The number is his own height cut to a whole one, so 2.7 gives " 2". With nobody found,
        // all eight marks are " @".
        report += canWalk ? Format(" {0}", int(place.y)) : " @";
    }
    return report;
}

// ---- where the server leads the player

namespace {

/// Beside a place, on the player's side if he can get there.
std::optional<glm::vec3> SelectCoordNavigationPos(glm::vec3 from, glm::vec2 to) {
    constexpr float aside = 1.5f;
    const auto beside = [z = to.y](float x) {
        // The height is read at whole coordinates, for x = 12.5 at 12, while the place itself
        // keeps its fractions. Where no ground is found it is 0.
        const auto height = VectorExtension::HitTerrainHeight({std::trunc(x), 10, std::trunc(z)}, terrain);
        return glm::vec3(x, height.value_or(0), z);
    };
    const auto isFree = [](glm::vec3 place) {
        // The search is wide because the height may be off, but what it finds must lie within 0.5
        // of the place on the ground plane.
        const auto near = NavMesh::Nearest(place, 10);
        return near && GroundDistance(*near, place) <= 0.5f;
    };
    // From x = 20 to a goal at 12.5 the first choice is 14 and the other 11.
    const float side = from.x >= to.x ? aside : -aside;
    const auto same = beside(to.x + side), other = beside(to.x - side);
    // The far side is taken only if it is free and the near one is not. With neither free it stays
    // the near one.
    return !isFree(same) && isFree(other) ? other : same;
}

/// To someone, "NC00016", or to a place that is told with him, "NC00016,12.5,0".
struct Order {
    std::string npcId;
    std::optional<glm::vec2> place;

    static std::optional<Order> Read(const std::string& text) {
        std::vector<std::string> parts;
        boost::split(parts, text, boost::is_any_of(","));
        // Without a comma the whole text is the id.
        if (parts.size() == 1) return Order{text, {}};
        const auto number = [&](size_t i) { return i < parts.size() ? ToNumber<float>(parts[i]) : std::nullopt; };
        const auto x = number(1), z = number(2);
        // One coordinate alone, or one that cannot be read, makes the whole order invalid.
        if (!x || !z) return std::nullopt;
        // Zero for both coordinates means no place, so "NC00016,0,0" leads to the NPC himself.
        const bool isNowhere = *x == 0 && *z == 0;
        return Order{parts[0], isNowhere ? std::nullopt : std::optional(glm::vec2(*x, *z))};
    }
};

}  // namespace

void CharacterCtrl::CNavigation(const DataPacket::CNavigation& packet) {
    const auto from = GetMePlayerPos();
    if (!from) return Log::Error("[AI 導航] 找不到本機玩家，無法計算導航目標 npc_id:{}", packet.npc_id);
    const auto order = Order::Read(packet.npc_id);
    if (!order) return Log::Error("[AI 導航] npc_id 格式錯誤（需要 NCxxxxx,x,z） value:{}", packet.npc_id);
    const auto* npcs = INpcCtrl::Current();
    // A place in the order goes before the NPC's own approach position. Without an NPC controller
    // the goal stays empty and is reported below.
    auto goal = order->place ? SelectCoordNavigationPos(*from, *order->place)
                : npcs       ? npcs->GetApproachPos(order->npcId)
                             : std::nullopt;
    if (!goal) return Log::Error("[AI 導航] 找不到 NPC 站位點 npc_id:{}", order->npcId);
    // Where no ground is hit, the goal keeps the height it came with.
    goal->y = GetMapHeight(std::trunc(goal->x), std::trunc(goal->z)).value_or(goal->y);

    auto& world = Const::Get();
    // Nothing is written before all checks have passed, so a bad order leaves the present walk as
    // it is.
    world.aiStartPos = *from;
    world.aiTargetPos = *goal;
    // The id is kept only for a walk to the NPC himself; one to a place clears it.
    world.AutoWalkByNpcID = order->place ? "" : order->npcId;
    world.isAutoWalkByMiniMapMode = false;
    world.serverUseCNavigation = true;
}

}  // namespace client
