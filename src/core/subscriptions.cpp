/*
 * Ends what an owner listens to and names that owner in errors. The list is emptied before its
 * listeners end, so a nested Clear finds no listener to end twice.
 */
#include "core/subscriptions.h"

#include <utility>

namespace client {

void Subscriptions::Clear() {
    for (auto& listener : std::exchange(events, {})) listener.subscription.End();
    if (std::exchange(hearsBus, false)) CommonServices::NotifyProxy().ClearListener(this);
}

std::string Subscriptions::PlaceOf(const Component* component, const std::type_info* serviceType) {
    return component ? component->Place() : ClassName(*serviceType);
}

}  // namespace client
