#pragma once

#include <memory>
#include <optional>
#include <tuple>

#include "core/subscriptions.h"
#include "net/packet_fields.h"

namespace client {

inline bool operator==(const Values& one, const Values& other) {
    return one.Json() == other.Json();
}

/// What may outlast the screen that gives it: a function that captures nothing, or a value that refers to nobody.
template <class T>
concept Lasting = std::is_empty_v<T> || std::is_function_v<std::remove_pointer_t<T>> ||
    std::convertible_to<T, std::string> ||(std::equality_comparable<T> && !requires(const T& value) { *value; });

/// What the server is asked, as a value: when it is asked again, it is known as the same.
///
///     {server.SUse, itemId, count}                  // sends that
///     {&StoreData::SRefreshStoreGoods, store, how}  // calls that
///     {[](int store) { … }, store}                  // the same
class Question {
 public:
    /// Asks nothing.
    Question() = default;
    template <class Request, Lasting... Values>
    requires requires(Request& request, const Values&... values) { request.SendData(values...); }
    Question(Request& request, Values... values) : wish(WishTo(&request, Kept(std::move(values))...)) {}
    template <Lasting Function, Lasting... Values>
    requires std::invocable<const Function&, const Values&...> Question(Function function, Values... values)
        : wish(WishTo(function, Kept(std::move(values))...)) {}

    void operator()() const {
        if (wish) wish->Ask();
    }
    friend bool operator==(const Question& one, const Question& other) {
        return one.wish && other.wish && one.wish->IsSame(*other.wish);
    }

 private:
    struct Wish {
        virtual ~Wish() = default;
        virtual void Ask() const = 0;
        virtual bool IsSame(const Wish& other) const = 0;
    };

    template <class Target, class... Values>
    static std::shared_ptr<const Wish> WishTo(Target target, Values... values) {
        struct Known final : Wish {
            Known(Target to, Values... with) : target(to), values(std::move(with)...) {}
            void Ask() const override {
                std::apply(
                    [this](const Values&... each) {
                        if constexpr (requires { target->SendData(each...); })
                            target->SendData(each...);
                        else
                            target(each...);
                    },
                    values);
            }
            bool IsSame(const Wish& other) const override {
                const auto* same = dynamic_cast<const Known*>(&other);
                if constexpr (std::is_empty_v<Target>)
                    return same && same->values == values;
                else
                    return same && same->target == target && same->values == values;
            }
            const Target target;
            const std::tuple<Values...> values;
        };
        return std::make_shared<const Known>(target, std::move(values)...);
    }

    /// Texts are copied.
    static std::string Kept(const char* text) { return text; }
    template <class Value>
    static Value Kept(Value value) {
        return value;
    }

    std::shared_ptr<const Wish> wish;
};

/// What answers it: a message of the server, an event of a model or a key of the event bus.
///
///     packets.CEggHatch
///     {StoreData::goodsChanged, store}  // passes that on
///     {packets.CPetTag, [](const std::string& guid, const CPetTag& packet) { return packet.petGuid == guid; }, guid}
///     Reply(StoreData::goodsArrived).Or(packets.CReward)
///
/// A condition gets what follows it, and what is passed on unless it needs none of that. It is heard after the models,
/// and also when whoever has asked is gone.
class Reply {
 public:
    template <class... Passed, Lasting... Condition>
    Reply(Event<Passed...>& event, Condition... holds) {
        Add<Passed...>(event, ConditionOf<Passed...>(std::move(holds)...));
    }
    template <class Packet, Lasting... Condition>
    requires requires(Packet& packet) { packet.handler; }
    Reply(Packet& packet, Condition... holds) : Reply(packet.handler, std::move(holds)...) {}
    template <class... Passed, Lasting... Condition>
    Reply(const NotifyKey::Key<Passed...>& key, Condition... holds) {
        Add<Passed...>(key, ConditionOf<Passed...>(std::move(holds)...));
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
    template <class... Passed>
    using Condition = std::function<bool(const Passed&...)>;

    template <class... Passed>
    struct Ear : ProcessWide, std::enable_shared_from_this<Ear<Passed...>> {
        Ear(Condition<Passed...> holds, std::function<void()> heard)
            : holds(std::move(holds)), heard(std::move(heard)) {}
        void Hear(const Passed&... passed) {
            const auto kept = this->shared_from_this();  // nobody may want to hear more
            if (!holds || holds(passed...)) heard();
        }

        Condition<Passed...> holds;
        std::function<void()> heard;
        Subscriptions subscriptions{this};
    };

    template <class... Passed, class Source>
    void Add(Source& source, const auto& holds) {
        sources.push_back([&source, holds](const std::function<void()>& heard) {
            const auto ear = std::make_shared<Ear<Passed...>>(holds, heard);
            ear->subscriptions.template Listen<&Ear<Passed...>::Hear>(source);
            return ear;
        });
    }

    template <class... Passed>
    static Condition<Passed...> ConditionOf() {
        return {};
    }
    template <class... Passed, class First, class... Values>
    static Condition<Passed...> ConditionOf(First first, Values... values) {
        return [=](const Passed&... passed) mutable -> bool {
            if constexpr (std::invocable<First&, Values&..., const Passed&...>)
                return first(values..., passed...);
            else if constexpr (std::invocable<First&, Values&...>)
                return first(values...);
            else
                return std::get<0>(std::tie(passed...)) == first;
        };
    }

    std::vector<std::function<std::shared_ptr<void>(const std::function<void()>& heard)>> sources;
};

}  // namespace client
