/*
 * Measures meshes, gives each renderer materials of its own, and keeps a list of the enabled suns.
 */
#include "engine/render/mesh.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/asset/texture.h"
#include "engine/base/process_state.h"
#include "engine/render/material.h"
#include "engine/scene/register.h"

namespace engine {

REGISTER(MeshRenderer)
REGISTER(SunLight)

namespace {

ProcessState<std::vector<SunLight*>> suns;

}  // namespace

glm::vec3 Mesh::Lowest() const {
    // Starts from a real corner, as starting from 0 would stretch the bounds of a mesh far from
    // the origin.
    glm::vec3 lowest = corners.empty() ? glm::vec3(0) : corners.front().position;
    for (const Corner& corner : corners) lowest = glm::min(lowest, corner.position);
    return lowest;
}

glm::vec3 Mesh::Highest() const {
    glm::vec3 highest = corners.empty() ? glm::vec3(0) : corners.front().position;
    for (const Corner& corner : corners) highest = glm::max(highest, corner.position);
    return highest;
}

void MeshRenderer::Created() {
    for (size_t part = materials.size(); part < looks.size(); ++part)
        materials.push_back(looks[part] ? std::make_shared<Material>(*looks[part]) : nullptr);
    // Goes on where the looks ended: with one look and three textures, only the second and third
    // texture get a material here.
    for (size_t part = materials.size(); part < textures.size(); ++part) {
        materials.push_back(Material::Make("World/Lit"));
        materials.back()->SetTexture("_BaseMap", textures[part]);
    }
}

const std::array<glm::vec3, 8>& MeshRenderer::Box() const {
    // Measures again only when another mesh is set. The bits of i choose the sides: 5 is high x,
    // low y, high z.
    if (mesh && boxed != mesh) {
        boxed = mesh;
        const glm::vec3 low = mesh->Lowest(), high = mesh->Highest();
        for (size_t i = 0; i < box.size(); ++i)
            box[i] = {i & 1 ? high.x : low.x, i & 2 ? high.y : low.y, i & 4 ? high.z : low.z};
    }
    return box;
}

SunLight* SunLight::Now() {
    // The sun enabled last wins; when it is disabled, the one before it takes over.
    return suns->empty() ? nullptr : suns->back();
}
void SunLight::Enabled() {
    suns->push_back(this);
}
void SunLight::Disabled() {
    std::erase(*suns, this);
}

}  // namespace engine
