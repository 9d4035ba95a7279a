#pragma once

#include "engine/render/mesh.h"
#include "engine/scene/scene_object.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// Lines and simple shapes in the world, all in one mesh.
class GizmoMesh {
 public:
    Color color = Color::white;

    void Line(glm::vec3 from, glm::vec3 to);
    void Cube(glm::vec3 center, float edge);
    void WireCube(glm::vec3 center, float edge);
    void Sphere(glm::vec3 center, float radius);
    void WireSphere(glm::vec3 center, float radius);
    /// A part of a disc that faces the world's depth, so far to both sides of its top.
    void Arc(glm::vec3 center, float radius, float degrees);

    /// What was shown before, if nothing has changed.
    std::shared_ptr<const Mesh> Finish(const std::shared_ptr<const Mesh>& before) const;
    /// An object that shows meshes in these colours, at the top of the scene.
    static MeshRenderer& MakeView(const std::string& name);
    /// Shows it for a while, below that object if one is given.
    Task<> ShowFor(double seconds, Ref<SceneObject> parent = nullptr) const;

 private:
    void Quad(glm::vec3 a, glm::vec3 b, glm::vec3 c, glm::vec3 d);

    Mesh mesh;
};

}  // namespace client
