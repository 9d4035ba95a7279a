#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <vector>

#include "engine/render/draw_list.h"
#include "engine/render/gl_pages.h"

namespace engine {

/// Small pictures that follow each other in the world, as people and their shadows do. They go to the graphics card
/// together: one draw call for what lies on up to eight pages.
class GatheredPictures {
 public:
    /// Not for what is large, clipped, or painted by a material.
    static bool IsFor(const DrawList& list);
    /// Whether its pages fit to those of the others.
    bool HasRoomFor(const DrawList& list) const;
    void Add(const DrawList& list, const glm::mat4& toClip);

    bool IsEmpty() const { return indices.empty(); }
    /// Binds what they need. The triangles are then all there are in the array that is bound, and those gathered next
    /// begin anew.
    size_t PutOnCard();

 private:
    struct Corner {
        glm::vec4 position;  // in the card's space
        glm::vec2 uv;
        Color32 color;
        int16_t clip[4];
        int32_t source;
    };
    int PlaceOf(const std::shared_ptr<const TexturePage>& page);

    std::vector<Corner> corners;
    std::vector<uint32_t> indices;
    std::vector<std::shared_ptr<const TexturePage>> pages;
    GlMesh card;
};

}  // namespace engine
