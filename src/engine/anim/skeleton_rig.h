#pragma once

#include <cstdint>
#include <glm/vec4.hpp>

#include "engine/anim/skeleton.h"

namespace engine {

/// How a skeleton was drawn. Every bone comes after the one that holds it.
struct SkeletonRig {
    struct Bone {
        std::string name;
        int parent = -1;
        BonePlace place;
    };
    struct Slot {
        int bone = 0;
        std::string attachment;
        Color color = Color::white;
    };

    std::vector<Bone> bones;
    std::vector<Slot> slots;  ///< from back to front
};

/// Triangles that move with the bone of their slot.
struct SkeletonAttachment {
    std::string name;
    std::shared_ptr<const Texture> texture;
    std::vector<glm::vec2> corners, uvs;
    std::vector<uint16_t> triangles;  ///< three corners each
};

/// What a timeline does at its moments.
struct SkeletonKeys {
    enum class Value { Position, Angle, Scale, Color, Attachment, Event };
    enum class Way { Straight, Smooth, Step };
    struct Key {
        float time = 0;
        glm::vec4 value{0};
        Way way = Way::Straight;  ///< to the next key
    };

    Value value = Value::Position;
    int bone = -1;
    std::vector<Key> keys;
    std::vector<std::string> attachments;  ///< one for each key
    std::vector<SkeletonEvent> events;     ///< one for each key

    /// The last key at or before that moment, or the first one.
    size_t KeyAt(float time) const;
    glm::vec4 ValueAt(float time) const;
};

}  // namespace engine
