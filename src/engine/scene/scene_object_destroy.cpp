/*
 * Destroys objects and components in stages. Destroy only queues; DestroyDoomed works the queues
 * off, and DestroyNow does the same for one object at once: sleep, destroyed hooks, detaching,
 * burial. Buried memory is released later by FreeDestroyed, which has to run when no code of the
 * buried objects is still on the stack.
 */
#include <utility>

#include "engine/base/process_state.h"
#include "engine/scene/component_life.h"
#include "engine/scene/destruction.h"
#include "engine/scene/scene_object.h"
#include "engine/task/waits.h"

namespace engine {
namespace {

struct Dying {
    std::vector<Ref<SceneObject>> objects;
    std::vector<Ref<Component>> components;
    std::vector<Kept*> buried;  // destroyed, but code further up the stack may still be theirs

    ~Dying() {
        for (auto* kept : buried) kept->LetGo();
    }
};
ProcessState<Dying> dying;

}  // namespace

void SceneObject::Destroy() {
    if (doomed || IsDestroyed()) return;
    doomed = true;
    NoteVisualChange();
    dying->objects.push_back(this);
}

void SceneObject::DestroyAfter(double seconds) {
    // The object and the delay are parameters rather than captures: a coroutine keeps its
    // parameters, while captures would end with the temporary lambda. The Ref is empty if the
    // object was destroyed during the wait.
    [](Ref<SceneObject> object, double wait) -> Task<> {
        co_await Delay(wait);
        if (object) object->Destroy();
    }(this, seconds)
                                                    .Forget();
}

void SceneObject::ClearChildren() {
    while (!children.empty()) {
        auto& child = *children.back();
        child.Detach();
        // Without a parent the child counts as inactive, so this puts it to sleep now, though its
        // destroyed hooks wait for the queue.
        child.Refresh();
        child.Destroy();
    }
}

void SceneObject::DestroyNow() {
    if (destroying || IsDestroyed()) return;
    // Set before Sleep, so a hook that switches the object on cannot wake it and a nested
    // DestroyNow returns at once.
    destroying = true;
    if (active) Sleep();
    // Runs through the whole subtree before Bury marks anything, so hooks can still reach their
    // neighbours.
    RunDestroyedHooks();
    Detach();
    Bury();
}

void SceneObject::RunDestroyedHooks() {
    destroying = true;
    for (size_t i = 0; i < components.size(); ++i) ComponentLife::RunDestroyedHook(*components[i]);
    for (size_t i = 0; i < children.size(); ++i) children[i]->RunDestroyedHooks();
}

void SceneObject::Bury() {
    for (auto* child : std::exchange(children, {})) child->Bury();
    const auto own = std::exchange(components, {});
    for (auto* component : own) component->MarkDestroyed();
    MarkDestroyed();
    // What waits with their tokens goes on only now, and sees them destroyed.
    for (auto* component : own) component->EndLife();
    dying->buried.insert(dying->buried.end(), own.begin(), own.end());
    dying->buried.push_back(this);
}

void SceneObject::RemoveNow(Component& component) {
    ComponentLife::SetLive(component, false);
    ComponentLife::RunDestroyedHook(component);
    std::erase(components, &component);
    component.MarkDestroyed();
    component.EndLife();
    dying->buried.push_back(&component);
}

void Component::Destroy() {
    dying->components.push_back(this);
}

void DestroyDoomed() {
    // Hooks may queue more while this runs; the index loop takes those in as well. Components
    // queued during the object loop below stay for the next call.
    for (size_t i = 0; i < dying->components.size(); ++i)
        if (const auto component = dying->components[i]) component->Object().RemoveNow(*component);
    dying->components.clear();
    for (size_t i = 0; i < dying->objects.size(); ++i)
        if (const auto object = dying->objects[i]) object->DestroyNow();
    dying->objects.clear();
}

void FreeDestroyed() {
    // The list is emptied first, so anything buried while letting go lands in a fresh one.
    for (auto* kept : std::exchange(dying->buried, {})) kept->LetGo();
}

}  // namespace engine
