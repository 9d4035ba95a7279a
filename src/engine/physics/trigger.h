#pragma once

#include <glm/vec3.hpp>

namespace engine {

class Collider;

/// A component that hears when another collider enters its object's own one, stays in it and leaves it, once per fixed
/// step. One of the two must be a trigger.
struct TriggerHandler {
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}

 protected:
    ~TriggerHandler() = default;
};

/// The same for two solid things that touch.
struct CollisionHandler {
    virtual void OnCollisionEnter(Collider&, glm::vec3 /*where*/) {}
    virtual void OnCollisionStay(Collider&, glm::vec3 /*where*/) {}
    virtual void OnCollisionExit(Collider&) {}

 protected:
    ~CollisionHandler() = default;
};

}  // namespace engine
