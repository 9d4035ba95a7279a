#include "core/notify_proxy.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/unhandled_error.h"

namespace client {

void NotifyProxy::Add(int key, const void* owner, const Listener& listener) {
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

void NotifyProxy::Remove(int key, const Listener& listener) {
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

void NotifyProxy::Deliver(int key, const void* const* values) {
    // Who joins during the delivery has its turn at the next one; who leaves before its turn is left out.
    const auto snapshot = listeners[key].slots;
    for (const auto& listener : snapshot) {
        if (!listener.method) continue;
        const auto& now = listeners[key].slots;
        const bool isStillHere =
            std::ranges::any_of(now, [&](const Listener& other) { return other.IsSame(listener); });
        if (!isStillHere) continue;
        // An error stays with its listener; the others and the sender go on.
        Guard([key] { return Format("NotifyKey {0}", key); }, [&] { listener.call(listener.object, values); });
    }
}

}  // namespace client
