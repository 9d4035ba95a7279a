#pragma once

#include "engine/scene/transform.h"

namespace client {

using namespace engine;

class SpineMD;

/// A pet that walks up and down in a mine.
class MiningRoom : public Component {
    DESCRIBE(MiningRoom, Component, FIELDS(pet, spineMD, startPos, endPos, speed))

 private:
    void Update() override;

    Ref<Transform> pet, startPos, endPos;
    Ref<SpineMD> spineMD;
    float speed = 0.2f;  // ways a second
    float morph = 0;     // 0 to 1 is the way there, 1 to 2 the way back
};

}  // namespace client
