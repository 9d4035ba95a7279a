#pragma once

#include "core/neighbour.h"

namespace client {

using namespace engine;

/// The pages of the hub, from left to right.
enum class HubPlace { Village, Square, Gates };

/// The land behind the hub's pages. What is far away moves less from one to the next.
class HubLandscape : public Component, public Neighbour<HubLandscape> {
    DESCRIBE(HubLandscape, Component, FIELDS(ground, nearHills, farHills))

 public:
    void Show(HubPlace place);

 private:
    Ref<RectTransform> ground, nearHills, farHills;
};

}  // namespace client
