#pragma once

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// A page over its screen that closes by itself; a tap beside it is bound to Hide.
class SidePage : public Component {
    DESCRIBE(SidePage, Component, OPERATIONS(Hide))

 public:
    void Hide();
};

}  // namespace client
