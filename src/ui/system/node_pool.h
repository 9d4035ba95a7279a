#pragma once

#include <deque>
#include <glm/gtc/quaternion.hpp>

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace client {

using namespace engine;

/// Keeps copies of a template ready, for what comes and goes often.
class NodePool : public Component {
    DESCRIBE(NodePool, Component, FIELDS(go, initSize, autoPut, autoPutSize))

 public:
    /// The one that has waited longest, active, below that parent; null when there is none and the pool may not grow.
    SceneObject* Get(SceneObject* parent = nullptr);
    SceneObject* Get(SceneObject* parent, glm::vec3 localPosition);
    SceneObject* Get(SceneObject* parent, glm::vec3 localPosition, glm::quat rotation);
    void Put(const Ref<SceneObject>& object);

    int Size() const { return int(pool.size()); }
    void Clear();

 private:
    void Started() override { Grow(initSize); }
    void Grow(int count);

    Ref<SceneObject> go;
    int initSize = 0;
    bool autoPut = true;  // grows when it is empty
    int autoPutSize = 1;
    std::deque<Ref<SceneObject>> pool;
};

}  // namespace client
