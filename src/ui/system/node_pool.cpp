/*
 * Recycles scene objects. Get takes from the front of the queue, and Put adds at the back,
 * inactive and below this component's own object; Grow uses Put to stock fresh copies of the
 * template. An object that is out is not tracked, so its user has to bring it back by Put.
 */
#include "ui/system/node_pool.h"

#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace client {

REGISTER(NodePool)

void NodePool::Grow(int count) {
    for (int i = 0; i < count; ++i) Put(&go->Copy(&Object()));
}

void NodePool::Put(const Ref<SceneObject>& object) {
    if (!object) return;
    object->SetParent(&Object());
    object->SetActive(false);
    pool.push_back(object);
}

SceneObject* NodePool::Get(SceneObject* parent) {
    // Objects destroyed while they waited go first, so that a pool of nothing else counts as empty
    // and can grow.
    std::erase(pool, nullptr);
    if (pool.empty() && autoPut) Grow(autoPutSize);
    if (pool.empty()) return nullptr;
    auto& object = *pool.front();
    pool.pop_front();
    object.SetParent(parent);
    object.SetActive(true);
    return &object;
}

SceneObject* NodePool::Get(SceneObject* parent, glm::vec3 localPosition) {
    auto* object = Get(parent);
    if (object) object->GetTransform().SetLocalPosition(localPosition);
    return object;
}

SceneObject* NodePool::Get(SceneObject* parent, glm::vec3 localPosition, glm::quat rotation) {
    auto* object = Get(parent, localPosition);
    if (object) object->GetTransform().SetRotation(rotation);
    return object;
}

void NodePool::Clear() {
    for (const auto& object : std::exchange(pool, {}))
        if (object) object->Destroy();
}

}  // namespace client
