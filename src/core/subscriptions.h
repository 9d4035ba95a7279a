#pragma once

#include <concepts>
#include <memory>
#include <stdexcept>
#include <string>
#include <typeinfo>
#include <vector>

#include "core/common_services.h"
#include "core/neighbour.h"
#include "core/notify_proxy.h"
#include "engine/base/event.h"
#include "engine/base/unhandled_error.h"
#include "engine/scene/component.h"

namespace client {

/// What a component or a service listens to: keys of the event bus, packets, and events of models. It all ends with
/// its owner.
///
///     Subscriptions subscriptions{this};
///
///     subscriptions.Listen<&GiftUI::Refresh>(NotifyKey::RefreshGifts);
///     subscriptions.Listen<&GiftUI::OnMail>(packets.CMail);
///     subscriptions.Listen<&GiftUI::OnTeam>(packets.CPetParty.subHandlers[CPetPartyCmd::LoadTeam]);
///     subscriptions.Listen<&GiftUI::Refresh>(GiftData::changed);
///
/// The method takes what is passed on, or nothing. To listen again changes nothing, and an owner that lies in a
/// template hears nothing.
class Subscriptions {
 public:
    explicit Subscriptions(Component* of) : component(of) {
        of->WhenDestroyed([this] { Clear(); });
    }
    template <std::derived_from<ProcessWide> Service>
    explicit Subscriptions(Service* of) : service(of), serviceType(&typeid(Service)) {}
    ~Subscriptions() { Clear(); }
    Subscriptions(const Subscriptions&) = delete;

    template <auto method, class... Values>
    void Listen(NotifyKey::Key<Values...> key) {
        hearsBus = true;
        CommonServices::NotifyProxy().AddListener<method>(OwnerOf(method), key, this);
    }
    template <auto method, class... Values>
    void Listen(Event<Values...>& event) {
        static constexpr char identity = 0;  // an address that only this method has
        for (const auto& known : events)
            if (known.method == &identity && known.event == &event && !known.listener.expired()) return;
        Add(event, &identity, [owner = OwnerOf(method)](Values... values) { Call(method, owner, values...); });
    }
    template <auto method, class Packet>
    requires requires(Packet& packet) { packet.handler; }
    void Listen(Packet& packet) { Listen<method>(packet.handler); }

    /// For what no method fits: each call adds a listener.
    template <class... Values, class Function>
    void Listen(Event<Values...>& event, Function function) {
        Add(event, nullptr, std::move(function));
    }

    /// Ends them all; the owner may listen anew.
    void Clear();
    bool IsEmpty() const { return events.empty() && !hearsBus; }

 private:
    struct EventListener {
        const void *event, *method;
        std::weak_ptr<void> listener;  ///< until the event is gone or has dropped it
        Subscription subscription;
    };

    template <class... Values, class Function>
    void Add(Event<Values...>& event, const void* method, Function function) {
        const auto listener = std::make_shared<Function>(std::move(function));
        auto call = [of = component, type = serviceType, listener](Values... values) {
            // An error stays with its listener; the others and the model behind the event go on.
            if (IsThere(of)) Guard([&] { return PlaceOf(of, type); }, [&] { (*listener)(values...); });
        };
        events.push_back({&event, method, listener, event.Add(std::move(call))});
    }

    template <class Owner, class Result, class... P, class... Values>
    static void Call(Result (Owner::*method)(P...), Owner* owner, Values&... values) {
        if constexpr (sizeof...(P) == 0)
            (void)(owner->*method)();
        else
            (void)(owner->*method)(values...);
    }
    template <class Owner, class Result, class... P>
    Owner* OwnerOf(Result (Owner::*)(P...)) const {
        if constexpr (std::derived_from<Owner, Component>) {
            auto* owner = dynamic_cast<Owner*>(component);
            if (!owner)
                throw std::logic_error(PlaceOf(component, serviceType) +
                                       " listens with a method that it does not have");
            return owner;
        } else {
            return static_cast<Owner*>(service);
        }
    }
    static std::string PlaceOf(const Component* component, const std::type_info* serviceType);

    Component* component = nullptr;
    ProcessWide* service = nullptr;
    const std::type_info* serviceType = nullptr;
    std::vector<EventListener> events;
    bool hearsBus = false;
};

/// Tells everyone who listens to the key, before it returns.
template <class... Values, class... Sent>
requires(PassesAs<Sent, Values>&&...) void Notify(NotifyKey::Key<Values...> key, Sent&&... sent) {
    CommonServices::NotifyProxy().Send(key, std::forward<Sent>(sent)...);
}

}  // namespace client
