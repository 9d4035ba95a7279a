/*
 * Finds out once a frame what lies under the pointer and tells the ColliderPointer components of
 * that object. FollowPointer compares the object with the one of the frame before, kept in `state`
 * along with the pressed one, and derives entering, leaving, dragging and clicking from the two.
 * ObjectAt does the search, camera by camera, and can be asked on its own.
 */
#include "engine/physics/collider_pointer.h"

#include <ranges>

#include "engine/base/process_state.h"
#include "engine/base/unhandled_error.h"
#include "engine/device/input.h"
#include "engine/physics/collider.h"
#include "engine/physics/shape.h"
#include "engine/render/camera.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"

namespace engine {

REGISTER(ColliderPointer)

namespace {

struct State {
    int listeners = 0;  // without any, no ray is cast
    Ref<SceneObject> under, pressed;
};
ProcessState<State> state;

void Tell(const Ref<SceneObject>& object, void (ColliderPointer::*what)()) {
    if (!object) return;
    // Goes through a copy, because a listener may add or remove components of its object.
    for (auto* component : std::vector(object->Components()))
        if (auto* listener = component->IsLive() ? component->As<ColliderPointer>() : nullptr)
            Guard([component] { return "pointer on " + component->Place(); }, [&] { (listener->*what)(); });
}

SceneObject* SeenBy(const Camera& camera, glm::vec2 screenPoint) {
    const Ray ray = camera.Through(screenPoint);
    // Any collider on the camera's layers hides what is behind it, whether it listens or not. Flat
    // shapes are asked only when the ray meets no collider, however near they are.
    if (const auto hit = Physics::Raycast(ray, camera.farthest, camera.layers)) return &hit->collider->Object();
    for (const auto* flat : Shape::Hits(ray.origin, {0, 0}, 0, camera.layers))
        if (flat->Get<ColliderPointer>()) return &flat->Object();  // the others hide nothing
    return nullptr;
}

void FollowPointer() {
    if (state->listeners == 0) return;
    const Ref<SceneObject> under = ColliderPointer::ObjectAt(Input::PointerPosition());
    if (under != state->under) {
        // The new object is stored before anyone is told, and the old one hears OnExit before the
        // new one hears OnEnter.
        Tell(std::exchange(state->under, under), &ColliderPointer::OnExit);
        Tell(under, &ColliderPointer::OnEnter);
    }
    Tell(under, &ColliderPointer::OnOver);
    if (Input::WasPressed(leftMouse)) {
        state->pressed = under;
        Tell(under, &ColliderPointer::OnDown);
    }
    // A copy, since the state is cleared before OnUp and OnClick are told. Pressed on one object
    // and released over another, the first hears OnUp but no OnClick.
    const auto pressed = state->pressed;
    if (Input::IsDown(leftMouse)) Tell(pressed, &ColliderPointer::OnDrag);
    if (!Input::WasReleased(leftMouse)) return;
    state->pressed = nullptr;
    Tell(pressed, &ColliderPointer::OnUp);
    if (pressed == under) Tell(pressed, &ColliderPointer::OnClick);
}
const Frame::Step pointer{Frame::Place::Input, &FollowPointer};

}  // namespace

// Goes through the overlays from the last to the first and ends at the first that shows something
// there; the main camera comes last. Without a main camera there is nothing under the pointer.
SceneObject* ColliderPointer::ObjectAt(glm::vec2 screenPoint) {
    const auto* camera = Camera::Main();
    if (!camera) return nullptr;
    // What an overlay shows lies in front.
    for (const auto& overlay : camera->overlays | std::views::reverse)
        if (overlay && overlay->IsLive() && overlay->isOverlay)
            if (auto* found = SeenBy(*overlay, screenPoint)) return found;
    return SeenBy(*camera, screenPoint);
}

void ColliderPointer::Enabled() {
    // A subclass with its own Enabled or Disabled has to call these, or the count no longer tells
    // whether anyone listens.
    ++state->listeners;
}
void ColliderPointer::Disabled() {
    --state->listeners;
}

}  // namespace engine
