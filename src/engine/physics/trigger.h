#pragma once

namespace engine {

class Collider;

/// Hears when another collider enters its own, stays in it and leaves it, once per fixed step.
struct TriggerHandler {
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}

 protected:
    ~TriggerHandler() = default;
};

}  // namespace engine
