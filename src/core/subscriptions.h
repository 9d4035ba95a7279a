#pragma once

#include <type_traits>

#include "app/common_services.h"
#include "core/notify_proxy.h"
#include "engine/scene/component.h"

namespace client {

/// The bus listeners of a component; they end with it.
///
///     Subscriptions subscriptions{this};
///     subscriptions.Listen<&GiftUI::Refresh>(NotifyKey::RefreshGifts);
class Subscriptions {
 public:
    explicit Subscriptions(Component* of) : owner(of) {
        owner->WhenDestroyed([this] { Clear(); });
    }
    Subscriptions(const Subscriptions&) = delete;

    template <auto method>
    void Listen(NotifyKey key) {
        CommonServices::NotifyProxy().AddListener<method>(OwnerAs(method), key, this);
    }
    void Clear() { CommonServices::NotifyProxy().ClearListener(this); }

 private:
    template <class Owner, class Result, class... P>
    Owner* OwnerAs(Result (Owner::*)(P...)) const {
        return static_cast<Owner*>(owner);
    }

    Component* owner;
};

/// Tells everyone who listens to the key, before it returns.
template <class... Values>
void Notify(NotifyKey key, Values&&... values) {
    CommonServices::NotifyProxy().Send(key, std::forward<Values>(values)...);
}

}  // namespace client
