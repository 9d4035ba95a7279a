#include "core/notify_proxy.h"

#include <algorithm>

#include "engine/base/log.h"

namespace client {
namespace {

/// "UIManager.Hide" out of the compiler's text for a function that has &client::UIManager::Hide as its last parameter.
std::string MethodName(std::string_view function) {
    function.remove_prefix(function.rfind('&') + 1);
    function = function.substr(0, function.find_first_of(",]"));
    const auto method = function.rfind("::");
    const auto owner = function.rfind("::", method - 1);
    const auto start = owner == std::string_view::npos ? 0 : owner + 2;
    return fmt::format("{}.{}", function.substr(start, method - start), function.substr(method + 2));
}

}  // namespace

void NotifyProxy::RaiseWrongArgument(std::string_view method) {
    throw WrongArgument(MethodName(method) + " takes arguments of other types");
}

void NotifyProxy::Add(NotifyKey key, const void* owner, const Listener& listener) {
    auto& [slots, freed] = listeners[key];
    const bool isKnown = std::ranges::any_of(slots, [&](const Listener& other) { return other.IsSame(listener); });
    if (!isKnown && freed.empty()) {
        slots.push_back(listener);
    } else if (!isKnown) {
        slots[freed.back()] = listener;
        freed.pop_back();
    }
    owners[owner].push_back({key, listener});
}

void NotifyProxy::Remove(NotifyKey key, const Listener& listener) {
    auto& [slots, freed] = listeners[key];
    for (size_t i = 0; i < slots.size(); ++i) {
        if (!slots[i].IsSame(listener)) continue;
        slots[i] = {};
        freed.push_back(i);
    }
}

void NotifyProxy::ClearListener(const void* owner) {
    const auto registered = owners.extract(owner);
    if (registered.empty()) return;
    for (const auto& [key, listener] : registered.mapped()) Remove(key, listener);
}

void NotifyProxy::Deliver(NotifyKey key, Arguments arguments) {
    // Who joins during the delivery has its turn at the next one; who leaves before its turn is left out.
    const auto snapshot = listeners[key].slots;
    for (const auto& listener : snapshot) {
        if (!listener.method) continue;
        const auto& now = listeners[key].slots;
        const bool isStillHere =
            std::ranges::any_of(now, [&](const Listener& other) { return other.IsSame(listener); });
        if (!isStillHere) continue;
        if (listener.parameterCount != arguments.size()) {
            const auto name = NameOf(key);
            Log::Info("NotifyKey.{} argument count is not matched {} parameter count",
                      name.empty() ? std::to_string(static_cast<int>(key)) : std::string(name),
                      MethodName(listener.name()));
            return;
        }
        listener.call(listener.object, arguments);
    }
}

}  // namespace client
