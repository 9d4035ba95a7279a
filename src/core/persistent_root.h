#pragma once

#include "engine/scene/component.h"

namespace client {

/// Marks an object that outlives scene loads, but not a restart of the game.
class MyPersistentRoot : public engine::Component {
    DESCRIBE(MyPersistentRoot, Component)
};

/// Keeps its object over all scene loads.
class DontDestory : public engine::Component {
    DESCRIBE(DontDestory, Component)

 private:
    void Created() override;
};

}  // namespace client
