/*
 * Calls the operations that assets tied to events. A binding finds its operation by name in its
 * target's type, and runs in a guard of its own, so one that throws does not cost the next its
 * turn.
 */
#include "engine/scene/binding.h"

#include "engine/base/log.h"
#include "engine/base/unhandled_error.h"
#include "engine/scene/component_type.h"

namespace engine {

void Binding::Run(const Arg& passed) const {
    if (!target) return;
    const auto* known = target->Type().Operation(operation);
    if (!known) return Log::Warning("{} has no operation {}", target->Place(), operation);
    // A constant from the asset wins over what the event passes.
    known->run(*target, constant.IsEmpty() ? passed : constant);
}

void RunBindings(const std::vector<Binding>& bindings, const Arg& passed) {
    for (const auto& binding : bindings)
        Guard([&] { return (binding.target ? binding.target->Place() : "binding") + "." + binding.operation; },
              [&] { binding.Run(passed); });
}

void GuardListener(const Component* source, const std::function<void()>& call) {
    Guard([&] { return source ? source->Place() : "event"; }, call);
}

}  // namespace engine
