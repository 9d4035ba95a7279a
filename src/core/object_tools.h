#pragma once

#include <map>
#include <stdexcept>

#include "engine/base/color.h"
#include "engine/base/record.h"
#include "engine/scene/layers.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/scene/transform.h"

namespace engine {
class Animator;
class Material;
}  // namespace engine

namespace client {

using namespace engine;

/// Puts models, effects and figures in their place. Each gives back the transform that it was given.
namespace TransformExtension {

/// On its parent's origin, unturned and unscaled; then shown or hidden.
Transform& Zero(Transform& transform, bool show);
Transform& Flip(Transform& transform);
Transform& Scale(Transform& transform, float scale);
Transform& SetRightFacing(Transform& transform, bool isRight);
/// In the world, unturned and unscaled.
Transform& SetPos(Transform& transform, glm::vec3 pos);
/// Grows from nothing over its size and back to it.
Transform& PopInScale(Transform& transform, float maxScale, float time);

}  // namespace TransformExtension

namespace GameObjectUtility {

/// At the end of the frame.
void DestroyChildren(SceneObject& parent);
void DestroyChildrenImmediate(SceneObject& parent);
/// Null, with a line in the log, when it cannot be copied.
SceneObject* InstantiateObject(const Ref<SceneObject>& pattern, SceneObject* parent, bool worldPositionStays = false);

template <class T>
T& GetOrAddComponent(SceneObject& object) {
    return object.GetOrAdd<T>();
}
inline void SetActive(const std::vector<SceneObject*>& objects, bool on) {
    for (auto* object : objects) object->SetActive(on);
}

/// A copy's component. Raises when the copy has none.
template <class T>
T& Instantiate(const SceneObject& pattern, SceneObject* parent) {
    auto& copy = pattern.Copy(parent);
    if (auto* component = copy.Get<T>()) return *component;
    copy.Destroy();
    throw std::invalid_argument("Can't find class " + std::string(Access::Name<T>()) + " on prefab " + pattern.Name());
}

/// The first one on or below the active object of that name. Raises without such an object.
template <class T>
T* GetComponentInChildren(const std::string& rootName) {
    const auto* root = Scenes::Find(rootName);
    if (!root) throw std::invalid_argument("GameObject (" + rootName + ") not found!");
    return root->GetBelow<T>();
}

/// Shows one of several objects and hides the others. Raises for an unknown key, after hiding all.
template <class T>
void SetToggle(const T& on, const std::map<T, SceneObject*>& container) {
    for (const auto& [key, object] : container) object->SetActive(false);
    container.at(on)->SetActive(true);
}

}  // namespace GameObjectUtility

/// Not for one that was never set.
inline bool IsDestroyed(const Ref<SceneObject>& object) {
    return object.WasDestroyed();
}

/// Copies all described fields of one component to another of the same class; false when the classes differ.
bool TransferValuesFrom(Component& component, const Component& other);

namespace Global::GameTools {

/// On the object and everything below it, inactive ones included.
void SetColliderEnabled(SceneObject& object, bool on);
void StopSound(SceneObject& object);
void StopAnimator(SceneObject& object);
/// By the time of play, or else by one that runs on while the game is paused.
void SetAnimatorScaleTimeMode(Animator& animator, bool use);
/// All that are active on the object and below it.
void ParticlePlay(SceneObject& object);
void ParticleStop(SceneObject& object);

/// Moves the texture of that name along.
void SetUV(Material& material, glm::vec2 uv, const std::string& name);
inline Color ColorAlpha(Color color, float a) {
    return color.WithAlpha(a);
}

/// How visible an object is: the greatest alpha of the "_Color" that its active meshes wear, 0 without any.
float MaxAlpha(const SceneObject& object);

/// Writes the name of every active object to the log.
void FindAllObject();

/// The object itself, or the first one below it of that name.
SceneObject* GetChildObject(SceneObject* object, std::string_view name);
/// How many meshes there are on the object and below it, inactive ones included, where the name contains that text.
int GetChildObjects(const SceneObject* object, std::string_view name = {});
/// The object itself, or the nearest one above it of that name.
SceneObject* GetParentObject(SceneObject* object, std::string_view name);
inline bool IsParentObject(SceneObject* object, std::string_view name) {
    return GetParentObject(object, name) != nullptr;
}

}  // namespace Global::GameTools

inline bool Contains(LayerMask mask, const SceneObject& object) {
    return mask.Has(object.Layer());
}

}  // namespace client
