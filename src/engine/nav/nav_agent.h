#pragma once

#include <glm/vec3.hpp>

#include "engine/nav/nav_mesh.h"

namespace engine {

/// Walks its object over the ground, by the shortest way. Its goal may be set anew in every frame.
class NavAgent : public Component {
    DESCRIBE(NavAgent, Component, FIELDS(speed, angularSpeed, acceleration, stoppingDistance, autoBraking))

 public:
    float speed = 3.5f;        ///< in units a second
    float angularSpeed = 120;  ///< in degrees a second, towards where it goes
    float acceleration = 8;    ///< how much faster it gets in a second
    float stoppingDistance = 0;
    bool autoBraking = true;  ///< slows down before the goal
    bool isStopped = false;   ///< stands still, and keeps its way

    bool IsOnNavMesh() const;
    /// As near to it as one can get. Without any way there it stays where it is.
    void SetDestination(glm::vec3 goal);
    void ResetPath();
    bool HasPath() const { return !path.corners.empty(); }
    /// Along the way; 0 without one.
    float RemainingDistance() const;
    glm::vec3 Velocity() const { return velocity; }

 private:
    void Disabled() override;
    void Update() override;
    void TurnTo(glm::vec3 way);

    NavPath path;  // from where it stands
    glm::vec3 destination{0, 0, 0}, velocity{0, 0, 0};
    glm::vec3 standsAt{0, 0, 0};  // unless something else has moved it
    float pace = 0;               // now
};

}  // namespace engine
