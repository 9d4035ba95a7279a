/*
 * Places, copies, destroys and searches scene objects, and switches the colliders, sounds,
 * animators and particles on them. No state is kept between calls. Several of the switching
 * functions collect the components of one class on and below an object and call one method on
 * them, while the name searches walk down or up the tree and accept null as a starting point.
 */
#include "core/object_tools.h"

#include "core/scene_extensions.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/device/audio.h"
#include "engine/physics/collider.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/particles.h"
#include "engine/scene/component_type.h"
#include "engine/tween/tween.h"

namespace client {

namespace TransformExtension {

Transform& Zero(Transform& transform, bool show) {
    transform.SetLocalPosition({0, 0, 0});
    transform.SetLocalRotation({1, 0, 0, 0});
    transform.SetLocalScale({1, 1, 1});
    // Comes last, so that the object is not shown in its old place.
    transform.Object().SetActive(show);
    return transform;
}

Transform& Flip(Transform& transform) {
    transform.SetLocalScale(transform.LocalScale() * glm::vec3(-1, 1, 1));
    return transform;
}

Transform& Scale(Transform& transform, float scale) {
    transform.SetLocalScale(transform.LocalScale() * scale);
    return transform;
}

Transform& SetRightFacing(Transform& transform, bool isRight) {
    const auto scale = transform.LocalScale();
    // The width is set and not multiplied, so repeated calls agree, unlike with Flip, but an
    // earlier x scale is lost.
    transform.SetLocalScale({isRight ? 1 : -1, scale.y, scale.z});
    return transform;
}

Transform& SetPos(Transform& transform, glm::vec3 pos) {
    transform.SetPosition(pos);
    transform.SetLocalRotation({1, 0, 0, 0});
    transform.SetLocalScale({1, 1, 1});
    return transform;
}

Transform& PopInScale(Transform& transform, float maxScale, float time) {
    // Switching off and on starts the object's components afresh, and the zero scale is in place
    // before it can be seen again.
    transform.Object().SetActive(false);
    transform.SetLocalScale({0, 0, 0});
    transform.Object().SetActive(true);
    // Half of the time goes to each step; the end size is 1, whatever scale the object had before.
    Tween::Sequence(&transform)
        .Append(TweenScale(transform, glm::vec3(maxScale), time / 2).SetEase(Ease::OutBack))
        .Append(TweenScale(transform, glm::vec3(1), time / 2).SetEase(Ease::OutElastic));
    return transform;
}

}  // namespace TransformExtension

namespace GameObjectUtility {

void DestroyChildren(SceneObject& parent) {
    Extensions::DestroyAllChildren(parent);
}
void DestroyChildrenImmediate(SceneObject& parent) {
    // DestroyNow takes children out of the parent's list, so the loop runs over a copy, last child
    // first. The Refs tell when a child has already gone along with another.
    const std::vector<Ref<SceneObject>> children(parent.Children().rbegin(), parent.Children().rend());
    for (const auto& child : children)
        if (child) child->DestroyNow();
}

SceneObject* InstantiateObject(const Ref<SceneObject>& pattern, SceneObject* parent, bool worldPositionStays) {
    try {
        // Beside the pattern, the copied local place means the same spot in the world; the new
        // parent comes afterwards.
        auto& copy = pattern->Copy(worldPositionStays ? pattern->Parent() : parent);
        if (worldPositionStays) copy.SetParent(parent);
        return &copy;
    } catch (const std::exception& error) {
        Log::Info("{}", error.what());
        return nullptr;
    }
}

}  // namespace GameObjectUtility

bool TransferValuesFrom(Component& component, const Component& other) {
    // Types are compared by identity, so a derived class does not match, and nothing has been
    // written when the answer is false.
    if (&component.Type() != &other.Type()) return false;
    for (const auto& field : component.Type().Fields()) field.type->Copy(field.In(other), field.In(component));
    return true;
}

namespace Global::GameTools {

void SetColliderEnabled(SceneObject& object, bool on) {
    for (auto* collider : object.GetAllBelow<Collider>(Among::All)) collider->SwitchOn(on);
}
void StopSound(SceneObject& object) {
    for (auto* source : object.GetAllBelow<AudioSource>()) source->Stop();
}
void StopAnimator(SceneObject& object) {
    if (auto* animator = object.Get<Animator>()) animator->SwitchOn(false);
}

void SetAnimatorScaleTimeMode(Animator& animator, bool use) {
    // The flag is turned round: `use` stands for scaled time.
    animator.SetUnscaled(!use);
}

void ParticlePlay(SceneObject& object) {
    for (auto* system : object.GetAllBelow<ParticleSystem>()) system->Play(false);
}
void ParticleStop(SceneObject& object) {
    for (auto* system : object.GetAllBelow<ParticleSystem>()) system->Stop(false);
}

void SetUV(Material& material, glm::vec2 uv, const std::string& name) {
    // For "_MainTex" this sets "_MainTexOffset".
    material.SetVector(name + "Offset", {uv, 0, 0});
}

float MaxAlpha(const SceneObject& object) {
    float most = 0;
    for (const auto* renderer : object.GetAllBelow<MeshRenderer>())
        for (const auto& material : renderer->materials)
            if (material && material->Has("_Color")) most = std::max(most, material->GetColor("_Color").a);
    return most;
}

void FindAllObject() {
    for (const auto* top : Scenes::Tops())
        for (const auto* transform : top->GetAllBelow<Transform>())
            Log::Info("{} is an active object", transform->Object().Name());
}

SceneObject* GetChildObject(SceneObject* object, std::string_view name) {
    if (!object || object->Name() == name) return object;
    return object->FindDeep(name);
}
int GetChildObjects(const SceneObject* object, std::string_view name) {
    if (!object) return 0;
    const auto renderers = object->GetAllBelow<MeshRenderer>(Among::All);
    return int(std::ranges::count_if(renderers, [&](const MeshRenderer* renderer) {
        // An empty text is found in every name, so the default counts all meshes.
        return renderer->Object().Name().find(name) != std::string::npos;
    }));
}
SceneObject* GetParentObject(SceneObject* object, std::string_view name) {
    while (object && object->Name() != name) object = object->Parent();
    return object;
}

}  // namespace Global::GameTools

}  // namespace client
