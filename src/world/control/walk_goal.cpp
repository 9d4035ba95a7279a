/*
 * Finds what lies under a point of the screen and where on the navigation mesh a walk there can
 * end. HitAt casts the ray, GroundAt uses it to find terrain at or near the pointer, and Reachable
 * turns a wanted place into one he can walk to. No result means that there is no such place.
 */
#include "world/control/walk_goal.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/nav/nav_mesh.h"
#include "engine/render/camera.h"
#include "world/actors/ground_plane.h"

namespace client {
namespace {

constexpr float groundDistance = 500;

/// As far along the straight way as there is ground below it.
glm::vec3 FarthestOnGround(glm::vec3 from, glm::vec3 to) {
    constexpr int halvings = 8;
    float reached = 0, tooFar = 1;
    auto best = from;
    // Each round halves the gap between the farthest place with ground and the nearest without:
    // after 0.5 comes 0.75 on ground and 0.25 off it. Eight rounds narrow it to 1/256 of the way.
    // If no try finds ground, the start is returned.
    for (int i = 0; i < halvings; ++i) {
        const float middle = (reached + tooFar) / 2;
        const auto place = glm::mix(from, to, middle);
        const auto ground = NavMesh::Nearest(place, 1);
        const bool isGround = ground && GroundDistance(place, *ground) <= 0.5f;
        if (isGround) best = *ground;
        (isGround ? reached : tooFar) = middle;
    }
    return best;
}

}  // namespace

std::optional<RayHit> WalkGoal::HitAt(glm::vec2 screenPoint, float distance, LayerMask layers) {
    const auto* camera = Camera::Main();
    if (!camera) {
        Log::Error("[點擊移動] 找不到主鏡頭，無法發射射線");
        return {};
    }
    const bool isOnScreen = screenPoint.x >= 0 && screenPoint.y >= 0 && screenPoint.x <= float(Screen::Width()) &&
                            screenPoint.y <= float(Screen::Height());
    return isOnScreen ? Physics::Raycast(camera->Through(screenPoint), distance, layers) : std::nullopt;
}

std::optional<glm::vec3> WalkGoal::GroundAt(glm::vec2 screenPoint, glm::vec3 player) {
    constexpr float stepPixels = 15;
    constexpr int mostSteps = 25;
    if (const auto hit = HitAt(screenPoint, groundDistance, terrain)) return hit->point;
    if (!Camera::Main()) return {};
    const auto end = Camera::Main()->ToScreen(player);
    // What lies behind the camera has no usable point on the screen to scan towards.
    if (end.z <= 0) {
        Log::Error("[點擊移動] 玩家不在鏡頭前方，無法做 walk_plane 掃描 meScreenPos:{},{},{}", end.x, end.y, end.z);
        return {};
    }
    const auto way = glm::vec2(end) - screenPoint;
    const float length = glm::length(way);
    // A gap of 100 pixels takes 7 steps, the last cut from 105 to 100 so that it ends on the
    // player. The scan covers at most 375 pixels. A length of zero gives no steps, hence no
    // division by zero below.
    const int steps = std::min(int(std::ceil(length / stepPixels)), mostSteps);
    for (int i = 1; i <= steps; ++i) {
        const float gone = std::min(length, stepPixels * float(i));
        if (const auto hit = HitAt(screenPoint + way * (gone / length), groundDistance, terrain)) return hit->point;
    }
    return {};
}

std::optional<glm::vec3> WalkGoal::Reachable(glm::vec3 player, glm::vec3 wanted, bool walksByHimself) {
    const auto nearest = NavMesh::Nearest(wanted, 10);
    // Also returns the empty result when the mesh has nothing near the wanted place.
    if (!nearest || GroundDistance(wanted, *nearest) <= 0.5f) return nearest;
    const auto start = NavMesh::Nearest(player, 5);
    if (!start) return {};
    if (walksByHimself) {
        const auto path = NavMesh::FindPath(*start, *nearest);
        return path.corners.empty() ? nearest : path.corners.back();
    }
    // A walk by hand goes straight, so it ends at the first wall instead of leading round it. With
    // no wall, the ground itself ends somewhere before the wanted place.
    if (const auto blocked = NavMesh::Blocked(*start, wanted)) return blocked;
    return FarthestOnGround(*start, wanted);
}

}  // namespace client
