/*
 * Moves an object along a path from NavMesh, a piece in each update. SetDestination stores the
 * path; Update picks the pace, drops the corners it reaches, puts the object on the ground and
 * turns it. A path without corners stands for having none, and a goal set again is searched for
 * only when it or the object has moved.
 */
#include "engine/nav/nav_agent.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/quaternion.hpp>

#include "engine/base/clock.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace engine {

REGISTER(NavAgent)

namespace {

constexpr float reach = 1;  // how far it may stand from the ground

}  // namespace

bool NavAgent::IsOnNavMesh() const {
    return IsLive() && NavMesh::Nearest(GetTransform().Position(), reach).has_value();
}

void NavAgent::SetDestination(glm::vec3 goal) {
    const auto place = GetTransform().Position();
    if (HasPath() && goal == destination && place == standsAt) return;
    destination = goal;
    standsAt = place;
    path = NavMesh::FindPath(place, goal);
}

void NavAgent::ResetPath() {
    path = {};
    velocity = {0, 0, 0};
    pace = 0;
}

void NavAgent::Disabled() {
    ResetPath();
}

float NavAgent::RemainingDistance() const {
    if (!HasPath()) return 0;
    return glm::distance(GetTransform().Position(), path.corners.front()) + path.Length();
}

void NavAgent::Update() {
    const float seconds = Clock::Delta();
    const float rest = RemainingDistance() - stoppingDistance;
    if (isStopped || rest <= 0 || seconds <= 0) {
        velocity = {0, 0, 0};
        pace = 0;
        return;
    }
    pace = std::min(pace + acceleration * seconds, speed);
    // Stopping from pace v takes v * v / (2 * acceleration), so this is the fastest pace that
    // still ends within rest: at acceleration 8 with 0.25 left it is 2.
    if (autoBraking) pace = std::min(pace, std::sqrt(2 * acceleration * rest));

    const auto start = GetTransform().Position();
    auto place = start;
    auto& corners = path.corners;
    // One frame may pass several corners: with 0.5 to go and a corner 0.2 away, that corner is
    // dropped and 0.3 is left for the next. A corner out of reach makes way negative, which ends
    // the loop.
    for (float way = std::min(pace * seconds, rest); way > 0 && !corners.empty();) {
        const float toCorner = glm::distance(place, corners.front());
        place = toCorner > way ? place + (corners.front() - place) * (way / toCorner) : corners.front();
        if (toCorner <= way) corners.erase(corners.begin());
        way -= toCorner;
    }
    velocity = (place - start) / seconds;
    // Between two corners the ground may rise and fall.
    if (const auto ground = NavMesh::Nearest(place, reach)) place.y = ground->y;
    GetTransform().SetPosition(place);
    // SetDestination compares this exactly, so it is read back from the transform, which need not
    // return place to the last bit.
    standsAt = GetTransform().Position();
    TurnTo(velocity);
}

void NavAgent::TurnTo(glm::vec3 way) {
    way.y = 0;
    if (glm::length(way) < 0.001f) return;
    auto& own = GetTransform();
    const float wanted = glm::degrees(std::atan2(way.x, way.z)), most = angularSpeed * Clock::Delta();
    auto angles = own.Angles();
    // The remainder lies within -180 to 180, so it turns the shorter way: from 350 to 10 degrees
    // it is 20, not -340.
    angles.y += std::clamp(std::remainder(wanted - angles.y, 360.0f), -most, most);
    own.SetAngles(angles);
}

}  // namespace engine
