/*
 * Builds debug shapes out of coloured quads in one mesh. Lines, cubes, spheres and arcs all end in
 * Quad, which uses the colour set at that moment, so a change of colour touches only what is drawn
 * afterwards. Finish turns the collected quads into a mesh for a renderer, and MakeView makes the
 * object that shows it; ShowFor does both and removes the object after a delay.
 */
#include "devtools/gizmo_mesh.h"

#include <cstring>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/trigonometric.hpp>

#include "engine/render/material.h"
#include "engine/task/waits.h"

namespace client {

namespace {

/// One of the eight corners of a cube.
glm::vec3 CornerOf(glm::vec3 center, float edge, int number) {
    // Bits 1, 2 and 4 of the number choose the upper side on x, y and z: corner 5 lies at +x, -y,
    // +z.
    return center + edge * glm::vec3(number & 1 ? 0.5f : -0.5f, number & 2 ? 0.5f : -0.5f, number & 4 ? 0.5f : -0.5f);
}

glm::vec3 OnSphere(glm::vec3 center, float radius, float around, float up) {
    return center + radius * glm::vec3(std::cos(up) * std::cos(around), std::sin(up), std::cos(up) * std::sin(around));
}

Task<> DestroyLater(Ref<SceneObject> object, double seconds) {
    co_await Delay(seconds);
    // The object may have been destroyed during the wait, so the Ref is tested first.
    if (object) object->Destroy();
}

}  // namespace

void GizmoMesh::Quad(glm::vec3 a, glm::vec3 b, glm::vec3 c, glm::vec3 d) {
    // Indices count on from the corners already there: a second quad starts at 4 and adds 4, 5, 6
    // and 4, 6, 7.
    const auto first = uint32_t(mesh.corners.size());
    const auto part = [](float value) { return uint8_t(std::clamp(value, 0.0f, 1.0f) * 255); };
    for (const auto& corner : {a, b, c, d})
        mesh.corners.push_back(
            {.position = corner, .color = {part(color.r), part(color.g), part(color.b), part(color.a)}});
    for (const uint32_t index : {0, 1, 2, 0, 2, 3}) mesh.indices.push_back(first + index);
}

/// A thin beam, to be seen from all sides.
void GizmoMesh::Line(glm::vec3 from, glm::vec3 to) {
    constexpr float width = 0.02f;
    const auto way = to - from;
    if (glm::length(way) < 0.0001f) return;
    // The cross product of parallel vectors is zero and cannot be normalised, so a steep line such
    // as (0, 1, 0) is crossed with the x axis instead.
    const auto across = std::abs(way.y) < glm::length(way) * 0.9f ? glm::vec3(0, 1, 0) : glm::vec3(1, 0, 0);
    const auto side = glm::normalize(glm::cross(way, across)) * width;
    const auto up = glm::normalize(glm::cross(way, side)) * width;
    const glm::vec3 rim[] = {side, up, -side, -up};
    for (int i = 0; i < 4; ++i) {
        const auto &one = rim[i], &next = rim[(i + 1) % 4];
        Quad(from + one, to + one, to + next, from + next);
    }
}

void GizmoMesh::Cube(glm::vec3 center, float edge) {
    // Neighbours in each list differ in one bit, so the quad runs round its face; 0, 1, 2, 3 would
    // cross itself.
    constexpr int sides[][4] = {{0, 1, 3, 2}, {4, 5, 7, 6}, {0, 1, 5, 4}, {2, 3, 7, 6}, {0, 2, 6, 4}, {1, 3, 7, 5}};
    const auto at = [&](int number) { return CornerOf(center, edge, number); };
    for (const auto& side : sides) Quad(at(side[0]), at(side[1]), at(side[2]), at(side[3]));
}

void GizmoMesh::WireCube(glm::vec3 center, float edge) {
    // An edge is drawn only from the corner whose bit is clear, which gives 12 lines rather than
    // 24.
    for (int corner = 0; corner < 8; ++corner)
        for (const int direction : {1, 2, 4})
            if (!(corner & direction)) Line(CornerOf(center, edge, corner), CornerOf(center, edge, corner | direction));
}

void GizmoMesh::Sphere(glm::vec3 center, float radius) {
    constexpr int slices = 16, rings = 8;
    const auto at = [&](int slice, int ring) {
        return OnSphere(center, radius, glm::two_pi<float>() * float(slice) / slices,
                        glm::pi<float>() * (float(ring) / rings - 0.5f));
    };
    for (int slice = 0; slice < slices; ++slice)
        for (int ring = 0; ring < rings; ++ring)
            Quad(at(slice, ring), at(slice + 1, ring), at(slice + 1, ring + 1), at(slice, ring + 1));
}

/// A circle around each axis.
void GizmoMesh::WireSphere(glm::vec3 center, float radius) {
    constexpr int steps = 24;
    for (int axis = 0; axis < 3; ++axis) {
        const auto at = [&](int step) {
            const float angle = glm::two_pi<float>() * float(step) / steps;
            glm::vec3 place(0);
            place[(axis + 1) % 3] = std::cos(angle);
            place[(axis + 2) % 3] = std::sin(angle);
            return center + radius * place;
        };
        for (int step = 0; step < steps; ++step) Line(at(step), at(step + 1));
    }
}

void GizmoMesh::Arc(glm::vec3 center, float radius, float degrees) {
    constexpr int steps = 24;
    const auto at = [&](int step) {
        const float angle = glm::radians(degrees) * float(step) / steps;
        return center + radius * glm::vec3(std::sin(angle), std::cos(angle), 0);
    };
    // Steps run to both sides of the top, so 90 degrees fill half a disc. The repeated last corner
    // leaves a single visible triangle.
    for (int step = -steps; step < steps; ++step) Quad(center, at(step), at(step + 1), at(step + 1));
}

std::shared_ptr<const Mesh> GizmoMesh::Finish(const std::shared_ptr<const Mesh>& before) const {
    const auto isSame = [](const Mesh::Corner& one, const Mesh::Corner& other) {
        return one.position == other.position && one.color == other.color;
    };
    // Comparing corners is enough, as Quad derives the indices from their number alone.
    if (before && std::ranges::equal(before->corners, mesh.corners, isSame)) return before;
    auto made = std::make_shared<Mesh>();
    made->name = "gizmos";
    made->corners = mesh.corners;
    made->indices = mesh.indices;
    made->parts = {{0, uint32_t(mesh.indices.size())}};
    return made;
}

MeshRenderer& GizmoMesh::MakeView(const std::string& name) {
    auto& view = SceneObject::Make(name).Add<MeshRenderer>();
    view.materials = {Material::Make("World/Lit")};
    view.materials[0]->renderQueue = 3000;
    return view;
}

// This is no coroutine itself: the mesh is built during the call and the task is given only the
// Ref and the time, so this GizmoMesh may be gone before the delay ends.
Task<> GizmoMesh::ShowFor(double seconds, Ref<SceneObject> parent) const {
    auto& view = MakeView("Gizmo");
    view.mesh = Finish(nullptr);
    const Ref<SceneObject> shown = &view.Object();
    if (parent) shown->SetParent(parent.Get());
    return DestroyLater(shown, seconds);
}

}  // namespace client
