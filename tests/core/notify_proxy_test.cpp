/*
 * Sends notices through a bus of its own and compares who heard them and in which order. The ears
 * offer handlers with different parameters, so one notice can reach a listener with its values,
 * with their base type or with none. An ear can also run a callback in the middle of a delivery,
 * which lets a test change the list while it is being walked through.
 */
#include "core/notify_proxy.h"

#include "tests/support/engine_test.h"

namespace client {
namespace {

using testing::ElementsAre;

struct Message {
    std::string title;
};
struct Confirm : Message {
    int buttons = 0;
};

// Every ear writes here, so the list shows the order across all listeners; the fixture empties it
// for each test.
std::vector<std::string> seen;

struct Ear {
    std::string name;
    std::function<void()> then;

    void Nothing() {
        seen.push_back(name);
        if (then) then();
    }
    void Object(const Message& message) { seen.push_back(name + " " + message.title); }
    void Any(const Arg& what, int times) { seen.push_back(fmt::format("{} {} {}", name, *what.As<float>(), times)); }
    void Fail() { throw std::runtime_error("no"); }
};

class NotifyProxyTest : public EngineTest {
 protected:
    NotifyProxyTest() { seen.clear(); }
    template <auto method, class... Values>
    void Add(Ear& ear, NotifyKey::Key<Values...> key) {
        bus.AddListener<method>(&ear, key, &ear);
    }

    NotifyProxy bus;
    Ear a{"a", {}}, b{"b", {}}, c{"c", {}}, d{"d", {}};
    static constexpr auto key = NotifyKey::RefreshQuestList;
};

TEST_F(NotifyProxyTest, ANewListenerTakesTheSlotThatWasFreedLast) {
    // The first ear is added twice but must be heard once.
    for (auto* ear : {&a, &b, &c, &a}) Add<&Ear::Nothing>(*ear, key);
    bus.ClearListener(&b);
    // The second slot has just become free, so the new ear is heard between the other two and not
    // at the end.
    Add<&Ear::Nothing>(d, key);
    bus.Send(key);
    EXPECT_THAT(seen, ElementsAre("a", "d", "c"));
    bus.ClearListener(&a);
    bus.Send(key);
    EXPECT_THAT(seen, ElementsAre("a", "d", "c", "d", "c"));
}

TEST_F(NotifyProxyTest, AListenerTakesAllValuesAlsoAsTheirBaseOrNone) {
    static constexpr NotifyKey::Key<Confirm> sure{1};
    static constexpr NotifyKey::Key<float, int> moved{2};
    // Values may pass only as what they are or as their base: numbers are not converted, and a
    // base never stands in for the derived type.
    static_assert(!PassesAs<int, float> && !PassesAs<bool, int> && !PassesAs<Message, Confirm>);
    Add<&Ear::Object>(a, sure);
    Add<&Ear::Nothing>(b, sure);
    Add<&Ear::Any>(c, moved);
    Confirm confirm;
    confirm.title = "sure?";
    bus.Send(sure, confirm);
    bus.Send(moved, 0.5f, 3);
    EXPECT_THAT(seen, ElementsAre("a sure?", "b", "c 0.5 3"));
}

TEST_F(NotifyProxyTest, ListenersMayChangeTheListDuringADelivery) {
    Add<&Ear::Nothing>(a, key);
    Add<&Ear::Nothing>(b, key);
    // Runs inside the delivery: the ear removed here is no longer called, and the one added has to
    // wait for the next notice.
    a.then = [&] {
        bus.ClearListener(&b);
        Add<&Ear::Nothing>(c, key);
        // Keeps the second delivery from changing the list again. It comes last because it
        // destroys the running lambda together with its captures.
        a.then = nullptr;
    };
    bus.Send(key);
    EXPECT_THAT(std::exchange(seen, {}), ElementsAre("a"));
    bus.Send(key);
    EXPECT_THAT(seen, ElementsAre("a", "c"));
}

TEST_F(NotifyProxyTest, AListenerThatFailsSilencesNoOther) {
    Add<&Ear::Fail>(a, key);
    Add<&Ear::Nothing>(b, key);
    // The exception must reach neither the sender nor the listeners that follow.
    bus.Send(key);
    EXPECT_THAT(seen, ElementsAre("b"));
}

}  // namespace
}  // namespace client
