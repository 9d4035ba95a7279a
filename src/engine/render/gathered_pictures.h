#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <vector>

#include "engine/render/draw_list.h"
#include "engine/render/gl_pages.h"

namespace engine {

/// Small pictures that follow each other in the world, as people and their shadows do. They go to the graphics card
/// together, and neighbours on the same page are one draw call.
class GatheredPictures {
 public:
    /// Triangles one after the other that look at the same page, if any.
    struct Run {
        std::shared_ptr<const TexturePage> page;
        size_t firstIndex = 0, indexCount = 0;
    };

    /// Not for what is large, clipped, or painted by a material.
    static bool IsFor(const DrawList& list);
    void Add(const DrawList& list, const glm::mat4& toClip);

    /// Binds the triangles, and tells what to draw of them. Those gathered next begin anew.
    std::vector<Run> PutOnCard();

 private:
    struct Corner {
        glm::vec4 position;  // in the card's space
        glm::vec2 uv;
        Color32 color;
        int16_t clip[4];
        int32_t source;
    };

    std::vector<Corner> corners;
    std::vector<uint32_t> indices;
    std::vector<Run> runs;
    GlMesh card;
};

}  // namespace engine
