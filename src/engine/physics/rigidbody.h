#pragma once

#include "engine/scene/component.h"

namespace engine {

/// Lets its object fall until its collider lies on something solid.
class Rigidbody : public Component {
    DESCRIBE(Rigidbody, Component, FIELDS(useGravity, isKinematic))

 public:
    bool useGravity = true;
    bool isKinematic = false;  ///< stays where code puts it

 private:
    void FixedUpdate() override;

    float speed = 0;
};

}  // namespace engine
