#pragma once

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/layers.h"
#include "engine/scene/transform.h"
#include "render/character.h"

namespace client {

using namespace engine;

// Where people are to each other, for whom mostly x and z count. core/ground.h puts them on the ground.

/// What one can stand on.
inline const LayerMask terrain = MaskOf({"terrain"});

/// "(12.5, 0.0, 3.0)", for the log.
std::string InBrackets(glm::vec3 place);

/// As if all ground were flat.
float GroundDistance(glm::vec3 a, glm::vec3 b);

/// Where a way first comes that near to a place; nothing when it never does.
std::optional<glm::vec3> FirstWithin(const std::vector<glm::vec3>& way, glm::vec3 center, float radius);

/// Which way one looks who goes that far along x. Nobody turns for less than a trace.
std::optional<Facing> FacingAlong(float x);

/// Those who are nearer than that, the nearest first; of several at one distance, who stood first in the list.
template <class Actor>
std::vector<Actor*> NearestFirst(const std::vector<Actor*>& all, glm::vec3 place, float range) {
    std::vector<std::pair<float, Actor*>> near;
    for (auto* one : all)
        if (const float far = glm::distance(one->GetTransform().Position(), place); far < range)
            near.emplace_back(far, one);
    std::ranges::stable_sort(near, {}, [](const auto& one) { return one.first; });
    std::vector<Actor*> found;
    for (const auto& [far, one] : near) found.push_back(one);
    return found;
}

}  // namespace client
