/*
 * Gives a component its way to other classes, its cancel tokens and its delayed calls. The life
 * token ends with the component, the routine token with StopRoutines, and delayed calls hang on
 * the life token. Both sources are made when first asked for.
 */
#include "engine/scene/component.h"

#include "engine/base/unhandled_error.h"
#include "engine/scene/component_life.h"
#include "engine/scene/component_type.h"
#include "engine/scene/transform.h"
#include "engine/task/waits.h"

namespace engine {

SceneObject& Component::Object() const {
    return *object;
}

Transform& Component::GetTransform() const {
    return object->GetTransform();
}

RectTransform& Component::Rect() const {
    return object->Rect();
}

size_t Component::NewQuestion() {
    static size_t count = 0;
    return count++;
}

ptrdiff_t& Component::WayTo(size_t question) const {
    auto& ways = Type().waysToOtherClasses;
    // A question may get its number after this type was first asked, so the list grows on demand.
    // The reference returned holds until the next growth.
    if (question >= ways.size()) ways.resize(question + 1, unknownWay);
    return ways[question];
}

std::string Component::Place() const {
    const std::string path = object ? object->Path() : "a destroyed object";
    return std::string(Type().name) + " at " + path;
}

void Component::SwitchOn(bool on) {
    switchedOn = on;
    if (object && object->IsActive() && created) ComponentLife::SetLive(*this, on);
}

void Component::NoteVisualChange() {
    if (auto* changed = object.Get()) changed->NoteVisualChange();
}

CancelToken Component::Token() {
    if (!life) {
        life.emplace();
        // EndLife cancels only a source that exists, so a token first asked for after destruction
        // has to come cancelled.
        if (IsDestroyed()) life->Cancel();
    }
    return life->Token();
}

CancelToken Component::RoutineToken() {
    if (!routines || routines->IsCancelled()) {
        routines.emplace();
        if (!live) routines->Cancel();
    }
    return routines->Token();
}

void Component::StopRoutines() {
    // Emptied before it is cancelled, so that a token asked for meanwhile comes from a new source.
    if (const auto running = std::exchange(routines, {})) running->Cancel();
}

void Component::CallLater(std::string name, double seconds, std::function<void()> call, double interval) {
    const CancelSource source({Token()});
    // A finished call cancels its own source, which is how it is found and dropped here.
    std::erase_if(calls, [](const auto& old) { return old.second.IsCancelled(); });
    calls.emplace_back(std::move(name), source);
    // The lambda captures nothing: a coroutine keeps its parameters, but captures would be gone
    // with the temporary lambda at the first wait. With seconds 2 and interval 0.5 the action runs
    // at about 2, 2.5 and 3 seconds, and so on.
    [](double first, std::function<void()> action, double pause, CancelSource own) -> Task<> {
        const auto place = [] { return "delayed call"; };
        co_await Delay(first, own.Token());
        Guard(place, action);
        while (pause > 0) {
            co_await Delay(pause, own.Token());
            Guard(place, action);
        }
        own.Cancel();
    }(seconds, std::move(call), interval, source)
                                                                                          .Forget();
}

void Component::CancelCalls(const std::string& name) {
    // Walks a copy, as code that a cancel sets off may change the list.
    for (const auto& [called, source] : std::vector(calls))
        if (called == name) source.Cancel();
}

}  // namespace engine
