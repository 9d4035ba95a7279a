#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/component.h"

namespace engine {

/// Cameras show all that stands on its object and below it in one go: nothing from outside comes between. Layer and
/// order say where the whole lies among others; within it, those of each picture count.
class SortingGroup : public Component {
    DESCRIBE(SortingGroup, Component, FIELDS(sortingLayer, sortingOrder))

 public:
    int sortingLayer = 0, sortingOrder = 0;
};

}  // namespace engine
