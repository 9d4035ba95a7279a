#pragma once

#include <any>
#include <tuple>

#include "core/subscriptions.h"
#include "net/packet_fields.h"

namespace client {

inline bool operator==(const Values& one, const Values& other) {
    return one.Json() == other.Json();
}

/// What the server is asked, as a value: when it is asked again, it is known as the same.
///
///     {server.SUse, itemId, count}             // sends that
///     {&StoreData::SRefreshStoreGoods, store}  // calls that
///     [=] { … }                                // is like no other when it has captured something
class Question {
 public:
    template <class Request, class... Values>
    requires requires(Request& request, const Values&... values) { request.SendData(values...); }
    Question(Request& request, Values... values)
        : Question([](Request* to, const Values&... sent) { to->SendData(sent...); }, &request, std::move(values)...) {}

    template <class Function, class... Values>
    requires std::invocable<const Function&, const Values&...> Question(Function function, Values... values) {
        if constexpr (std::is_empty_v<Function> || std::is_pointer_v<Function>) {
            using What = std::tuple<decltype(NameOf(function)), Values...>;
            what = What(NameOf(function), values...);
            isSame = [](const std::any& one, const std::any& other) {
                const auto* same = std::any_cast<What>(&other);
                return same && *std::any_cast<What>(&one) == *same;
            };
        }
        ask = [=] { function(values...); };
    }

    void operator()() const { ask(); }
    friend bool operator==(const Question& one, const Question& other) {
        return one.isSame && one.isSame(one.what, other.what);
    }

 private:
    template <class Function>
    static auto NameOf(Function function) {
        if constexpr (std::is_pointer_v<Function>)
            return function;
        else
            return &typeid(Function);
    }

    std::function<void()> ask;
    std::any what;
    bool (*isSame)(const std::any& one, const std::any& other) = nullptr;
};

/// What answers it: a message of the server, an event of a model or a key of the event bus, where the condition holds.
///
///     packets.CEggHatch
///     {packets.CEggHunt, [](const DataPacket::CEggHunt& packet) { return packet.cmd == Result; }}
///     Reply(StoreData::goodsArrived).Or(packets.CReward)
///
/// It is heard after the models, and also when whoever has asked is gone. So a condition captures values, never a
/// screen.
class Reply {
    static constexpr auto always = [] { return true; };

 public:
    template <class... Values, class Condition = decltype(always)>
    Reply(Event<Values...>& event, Condition holds = always) {
        Add<Values...>(event, std::move(holds));
    }
    template <class Packet, class Condition = decltype(always)>
    requires requires(Packet& packet) { packet.handler; }
    Reply(Packet& packet, Condition holds = always) : Reply(packet.handler, std::move(holds)) {}
    template <class... Values, class Condition = decltype(always)>
    Reply(const NotifyKey::Key<Values...>& key, Condition holds = always) {
        Add<Values...>(key, std::move(holds));
    }

    Reply Or(const Reply& other) const {
        Reply both = *this;
        both.sources.insert(both.sources.end(), other.sources.begin(), other.sources.end());
        return both;
    }

    using Ears = std::vector<std::shared_ptr<void>>;
    /// As long as these are kept.
    Ears Listen(const std::function<void()>& heard) const {
        Ears ears;
        for (const auto& listen : sources) ears.push_back(listen(heard));
        return ears;
    }

 private:
    template <class Condition, class... Values>
    struct Ear : ProcessWide, std::enable_shared_from_this<Ear<Condition, Values...>> {
        Ear(Condition holds, std::function<void()> heard) : holds(std::move(holds)), heard(std::move(heard)) {}
        void Hear(const Values&... values) {
            const auto kept = this->shared_from_this();  // nobody may want to hear more
            if constexpr (std::invocable<Condition&, const Values&...>) {
                if (holds(values...)) heard();
            } else {
                if (holds()) heard();
            }
        }

        Condition holds;
        std::function<void()> heard;
        Subscriptions subscriptions{this};
    };

    template <class... Values, class Source, class Condition>
    void Add(Source& source, Condition holds) {
        sources.push_back([&source, holds](const std::function<void()>& heard) {
            using Hearer = Ear<Condition, Values...>;
            const auto ear = std::make_shared<Hearer>(holds, heard);
            ear->subscriptions.template Listen<&Hearer::Hear>(source);
            return ear;
        });
    }

    std::vector<std::function<std::shared_ptr<void>(const std::function<void()>& heard)>> sources;
};

}  // namespace client
