#pragma once

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// A creature that walks through a scene. Every creature's model has one; those that show the model elsewhere switch it
/// off.
class PetBase : public Component {
    DESCRIBE(PetBase, Component)
};

}  // namespace client
