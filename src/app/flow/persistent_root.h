#pragma once

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// Marks an object that lives on when scenes change, but not when the game restarts in place.
class MyPersistentRoot : public Component {
    DESCRIBE(MyPersistentRoot, Component)
};

/// Keeps its object when scenes change.
class DontDestory : public Component {
    DESCRIBE(DontDestory, Component)

    void Created() override;
};

}  // namespace client
