#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// One of the mall's panels.
class MallPanel : public Component {
    DESCRIBE(MallPanel, Component)

 public:
    /// Shows what it offers now; over when the pictures are there.
    virtual Task<> Refresh() { co_return; }
};

}  // namespace client
