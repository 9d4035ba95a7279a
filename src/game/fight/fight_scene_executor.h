#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// Stands in the scene of a fight: opens the screen over it and lets the fight begin.
class FightSceneExecutor : public Component {
    DESCRIBE(FightSceneExecutor, Component)

 private:
    void Started() override { Lead().Forget(); }
    void Destroyed() override;
    Task<> Lead();

    CancelToken fight;
};

}  // namespace client
