#pragma once

#include <array>
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/asset/asset_kind.h"
#include "engine/base/color.h"
#include "engine/render/card.h"
#include "engine/scene/component.h"

namespace engine {

class Material;
class Texture;

/// Triangles in space.
struct Mesh {
    struct Corner {
        glm::vec3 position;
        glm::vec3 normal{0, 1, 0};
        glm::vec2 uv{0, 0};
        Color32 color{255, 255, 255};
    };
    /// Triangles that wear one material.
    struct Part {
        uint32_t firstIndex = 0, indexCount = 0;
    };

    std::string name;
    std::vector<Corner> corners;
    std::vector<uint32_t> indices;
    std::vector<Part> parts;

    glm::vec3 Lowest() const;
    glm::vec3 Highest() const;

    mutable Card card;
};
template <>
inline constexpr std::string_view assetKind<Mesh> = "Mesh";

/// Shows a mesh at its object's place, lit by the sun and the surroundings. It hides what is behind it.
class MeshRenderer : public Component {
    DESCRIBE(MeshRenderer, Component, FIELDS(OPTIONAL(mesh), OPTIONAL(looks), OPTIONAL(textures)))

 public:
    std::shared_ptr<const Mesh> mesh;
    std::vector<std::shared_ptr<const Material>> looks;    ///< the first parts begin with copies of these
    std::vector<std::shared_ptr<const Texture>> textures;  ///< one for each part; of those without a look
    std::vector<std::shared_ptr<Material>> materials;      ///< one for each part, made when it awakes

    /// Corners of a box around the mesh, in its own space.
    const std::array<glm::vec3, 8>& Box() const;

 private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    mutable std::shared_ptr<const Mesh> boxed;
    mutable std::array<glm::vec3, 8> box;
};

/// The one light that comes from a direction: along the z axis of its object.
class SunLight : public Component {
    DESCRIBE(SunLight, Component, FIELDS(color, intensity))

 public:
    Color color = Color::white;
    float intensity = 1;

    /// Null when there is none.
    static SunLight* Now();

 private:
    void Enabled() override;
    void Disabled() override;
};

}  // namespace engine
