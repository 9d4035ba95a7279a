/*
 * Finds where a resident is and where a walker can stop to talk to him, and turns him and the
 * player towards each other along x. A position comes from the actor in the scene or else from the
 * table row; a stopping place comes from the navigation mesh or else from a straight line. Without
 * a resident or a player the caller gets an empty optional or false.
 */
#include "world/actors/meeting_places.h"

#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/split.hpp>
#include <boost/algorithm/string/trim.hpp>

#include "data/tables/rows/npc_data.h"
#include "data/tables/table.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/nav/nav_mesh.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/ground_plane.h"
#include "world/actors/npc_ctrl.h"

namespace client {

// ---- where residents are

namespace {

/// "12, 0.5, -3"
std::optional<glm::vec3> ReadPlace(const std::string& text) {
    std::vector<std::string> parts;
    boost::split(parts, text, boost::is_any_of(","));
    const auto number = [&](size_t i) {
        // One missing or unreadable part spoils the whole place: "12, 0.5" has no third part and
        // gives nothing. Parts after the third are ignored.
        return i < parts.size() ? ToNumber<float>(boost::trim_copy(parts[i])) : std::nullopt;
    };
    const auto x = number(0), y = number(1), z = number(2);
    return x && y && z ? std::optional(glm::vec3(*x, *y, *z)) : std::nullopt;
}

/// Where the way to somebody first comes that near to him, or ends.
std::optional<glm::vec3> FirstNear(glm::vec3 from, glm::vec3 to, float radius) {
    const auto start = NavMesh::Nearest(from, 5), end = NavMesh::Nearest(to, 10);
    if (!start || !end) return std::nullopt;
    const auto way = NavMesh::FindPath(*start, *end).corners;
    if (way.empty()) return std::nullopt;
    // The radius is measured from his real place, not from the mesh point near it, so a way may
    // end without coming near enough; its last corner then has to do.
    return FirstWithin(way, to, radius).value_or(way.back());
}

}  // namespace

std::optional<glm::vec3> NpcPositionTool::TryGetNpcWorldPos(const std::string& npcID) {
    const auto* npcs = NpcCtrl::Instance();
    if (const auto* actor = npcs ? npcs->FindActor(npcID) : nullptr) return actor->Position();
    const auto* row = Find<npc_data>(npcID);
    const auto place = row ? ReadPlace(row->npc_position) : std::nullopt;
    if (!place) Log::Error("[NPC 座標] 找不到 NPC 位置 npcID:{}", npcID);
    return place;
}

std::optional<glm::vec3> NpcPositionTool::TryGetNpcApproachPos(const std::string& npcID, glm::vec3 from,
                                                               float npcTalkRadius) {
    const auto npc = TryGetNpcWorldPos(npcID);
    if (!npc) return std::nullopt;
    // Aims 0.2 inside the talk radius, because IsInTalkRange asks for strictly less than the full
    // one. A radius of 3 becomes 2.8, and one of 0.1 becomes 0 instead of negative.
    const float far = GroundDistance(from, *npc), radius = std::max(npcTalkRadius - 0.2f, 0.0f);
    if (far <= radius || far <= 0.001f) return from;
    if (const auto place = FirstNear(from, *npc, radius)) return place;
    // With him at x 10, the walker at x 0 and radius 2.8, far is 10 and x becomes 10 - 10 * 0.28 =
    // 7.2.
    const auto straight = *npc + (from - *npc) * (radius / far);
    return glm::vec3(straight.x, npc->y, straight.z);
}

// ---- how the player and somebody look at each other

namespace {

constexpr float least = 0.001f;

/// How far the player stands to the right.
std::optional<float> PlayerBeside(glm::vec3 target) {
    const auto* me = CharacterCtrl::GetMePlayer();
    if (me) return me->GetTransform().Position().x - target.x;
    Log::Error("[對話面向] 找不到本機玩家");
    return std::nullopt;
}

}  // namespace

std::optional<bool> SceneCharacterFacingTool::TryGetIsPlayerOnRightOfTarget(glm::vec3 target) {
    const auto beside = PlayerBeside(target);
    return beside ? std::optional(*beside > -least) : std::nullopt;
}

bool SceneCharacterFacingTool::TryFaceToFace(SceneActor& target) {
    const auto beside = PlayerBeside(target.Position());
    if (!beside) return false;
    // With hardly any difference in x there is no side to turn to: both stay as they are, and that
    // counts as success.
    if (std::abs(*beside) <= least) return true;
    const bool isRight = *beside > 0;
    CharacterCtrl::GetMePlayer()->SetFacing(isRight ? Facing::Left : Facing::Right);
    target.SetFacing(isRight ? Facing::Right : Facing::Left);
    return true;
}

}  // namespace client
