#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/base/ray.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"

class btCollisionObject;
class btCollisionShape;

namespace engine {

/// A solid in the world that rays hit. It follows its object; a cast sees where it is at that moment.
class Collider : public Component {
    DESCRIBE(Collider, Component, FIELDS(isTrigger))

 public:
    ~Collider() override;
    /// A trigger is no obstacle: things only hear that they enter it.
    bool IsTrigger() const { return isTrigger; }
    void SetTrigger(bool trigger) { isTrigger = trigger; }
    /// In the world.
    glm::vec3 Center() const;

 protected:
    /// Of unit size; its measures come with the scale, so that they may change at any time.
    virtual std::shared_ptr<btCollisionShape> MakeShape() const = 0;
    virtual glm::vec3 Middle() const { return {0, 0, 0}; }
    virtual glm::vec3 ScaleOfShape(glm::vec3 ofObject) const { return ofObject; }
    void Enabled() override;
    void Disabled() override;

    bool isTrigger = false;

 private:
    friend struct PhysicsWorld;
    void Follow();

    std::shared_ptr<btCollisionShape> shape;
    std::shared_ptr<btCollisionObject> solid;
    glm::vec3 scaleThen{0, 0, 0};
};

class BoxCollider : public Collider {
    DESCRIBE(BoxCollider, Collider, FIELDS(center, size))

 public:
    glm::vec3 center{0, 0, 0}, size{1, 1, 1};

 private:
    std::shared_ptr<btCollisionShape> MakeShape() const override;
    glm::vec3 Middle() const override { return center; }
    glm::vec3 ScaleOfShape(glm::vec3 ofObject) const override { return ofObject * size; }
};

class SphereCollider : public Collider {
    DESCRIBE(SphereCollider, Collider, FIELDS(center, radius))

 public:
    glm::vec3 center{0, 0, 0};
    float radius = 0.5f;

 private:
    std::shared_ptr<btCollisionShape> MakeShape() const override;
    glm::vec3 Middle() const override { return center; }
    glm::vec3 ScaleOfShape(glm::vec3 ofObject) const override;
};

/// Triangles, three corners each.
class MeshCollider : public Collider {
    DESCRIBE(MeshCollider, Collider, FIELDS(corners))

 public:
    ~MeshCollider() override;
    void SetCorners(std::vector<glm::vec3> newCorners);

 private:
    std::shared_ptr<btCollisionShape> MakeShape() const override;

    std::vector<glm::vec3> corners;
    mutable std::shared_ptr<void> triangles;  // the shape reads them as long as it lives
};

struct RayHit {
    Ref<Collider> collider;
    glm::vec3 point{0, 0, 0}, normal{0, 1, 0};
    float distance = 0;
};

/// Asks the world's colliders.
class Physics {
 public:
    static std::optional<RayHit> Raycast(const Ray& ray, float distance, LayerMask layers = AllLayers);
    /// All hits, the nearest first.
    static std::vector<RayHit> RaycastAll(const Ray& ray, float distance, LayerMask layers = AllLayers);
    /// The first thing that a moving ball touches.
    static std::optional<RayHit> SphereCast(const Ray& ray, float radius, float distance, LayerMask layers = AllLayers);
};

}  // namespace engine
