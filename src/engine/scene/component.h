#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/describe.h"
#include "engine/base/ref.h"
#include "engine/task/cancellation.h"

namespace engine {

class SceneObject;
class Transform;
class RectTransform;

/// A behaviour on a scene object. A class derives from it, describes itself (DESCRIBE in the header, REGISTER in the
/// source) and overrides the hooks it needs; only overridden hooks cost anything. An error that leaves a hook is
/// logged with the class and the object's path, and the frame goes on.
class Component : public Kept {
 public:
    using DescribedAs = Component;
    using DescribedBase = NoBase;
    static constexpr std::string_view describedName = "Component";
    /// Late updates run by this number, lowest first; a class that must follow others hides it with its own.
    static constexpr int lateOrder = 0;

    virtual const ComponentType& Type() const = 0;

    SceneObject& Object() const;
    Transform& GetTransform() const;
    /// Only for objects in a rectangle layout.
    RectTransform& Rect() const;

    /// The first component of that class on the same object, or null.
    template <class T>
    T* Get() const;
    /// Itself as another class or interface, or null. It remembers the answer for each class, which dynamic_cast would
    /// work out anew: scenes ask thousands of times a frame.
    template <class T>
    T* As() {
        static const size_t question = NewQuestion();
        ptrdiff_t& way = WayTo(question);
        if (way == unknownWay) {
            auto* found = dynamic_cast<T*>(this);
            way = found ? reinterpret_cast<char*>(found) - reinterpret_cast<char*>(this) : noWay;
        }
        return way == noWay ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(this) + way);
    }

    bool IsSwitchedOn() const { return switchedOn; }
    void SwitchOn(bool on);
    /// Switched on, on an object that is active together with all above it.
    bool IsLive() const { return live; }

    /// Cancelled when this component is destroyed.
    CancelToken Token();
    /// Cancelled when the object is deactivated or StopRoutines is called; Routine binds its waits to it.
    CancelToken RoutineToken();
    void StopRoutines();

    /// To be called when it may look different on a canvas, or ask for another place there.
    void NoteVisualChange();

    /// For helpers that end with their owner.
    void WhenDestroyed(std::function<void()> action) { endings.push_back(std::move(action)); }

    /// Runs `call` after so many seconds of play, then every `interval` seconds if that is above 0. The name, or the
    /// end of this component, cancels it.
    void CallLater(std::string name, double seconds, std::function<void()> call, double interval = 0);
    void CancelCalls(const std::string& name);

    /// Takes this one component off its object at the end of the frame.
    void Destroy();

    /// "GiftUI at Canvas/GiftUI", for logs.
    std::string Place() const;

 protected:
    Component() = default;
    ~Component() override = default;

    // Created and Enabled run inside the call that creates or first activates the object, Started before the first
    // update.
    virtual void Created() {}
    virtual void Enabled() {}
    virtual void Started() {}
    virtual void FixedUpdate() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}
    virtual void ParentChanged() {}
    /// The rectangle has another size.
    virtual void RectChanged() {}
    /// A camera began or ceased to see the object's picture.
    virtual void BecameVisible() {}
    virtual void BecameInvisible() {}
    /// The program came to the front or left it.
    virtual void FocusChanged([[maybe_unused]] bool focused) {}
    virtual void Quit() {}

 private:
    friend struct Access;
    friend class SceneObject;
    friend class ComponentLife;

    static constexpr ptrdiff_t unknownWay = PTRDIFF_MIN, noWay = PTRDIFF_MAX;
    static size_t NewQuestion();
    ptrdiff_t& WayTo(size_t question) const;

    void EndLife() {
        if (life) life->Cancel();
    }

    Ref<SceneObject> object;
    bool created = false, switchedOn = true, live = false, started = false;
    std::optional<CancelSource> life, routines;
    std::vector<std::function<void()>> endings;
    std::vector<std::pair<std::string, CancelSource>> calls;
};

}  // namespace engine

// It defines Get. Were it left to each file, a forgotten include would fail only in optimised builds.
#include "engine/scene/scene_object.h"
