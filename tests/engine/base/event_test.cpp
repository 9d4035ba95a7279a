/*
 * Checks that an event keeps its promises when listeners add or end others, throw, or destroy the
 * event during a call.
 */
#include "engine/base/event.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;

TEST(EventTest, ListenersMayComeAndGoDuringACall) {
    std::vector<std::string> seen;
    Event<int> event;
    Subscription first, second;
    first = event.Add([&](int) {
        seen.push_back("first");
        first.End();
        second.End();
        // Added during the call, so it waits for the next one; dropping the returned Subscription
        // does not end it.
        event.Add([&](int) { seen.push_back("new"); });
    });
    second = event.Add([&](int) { seen.push_back("second"); });
    event.Add([&](int value) { seen.push_back("third " + std::to_string(value)); });
    event(1);
    EXPECT_THAT(seen, ElementsAre("first", "third 1"));
    event(2);
    EXPECT_THAT(seen, ElementsAre("first", "third 1", "third 2", "new"));
}

TEST(EventTest, AnErrorEndsTheCallAndReachesTheCaller) {
    int calls = 0;
    Event<> event;
    Subscription broken = event.Add([] { throw std::runtime_error("no"); });
    event.Add([&] { ++calls; });
    EXPECT_THROW(event(), std::runtime_error);
    EXPECT_EQ(calls, 0);
    broken.End();
    event();
    EXPECT_EQ(calls, 1);
}

TEST(EventTest, AListenerMayDestroyTheEvent) {
    auto event = std::make_unique<Event<>>();
    int calls = 0;
    // The call outlives its event: the second listener still runs, and ending it afterwards must
    // do no harm.
    event->Add([&] { event.reset(); });
    Subscription last = event->Add([&] { ++calls; });
    (*event)();
    EXPECT_EQ(calls, 1);
    last.End();
}

TEST(EventTest, WhatAListenerHoldsMayEndOthersAsItGoes) {
    struct Screen {
        Event<> closed;
        Subscription own, other;
        ~Screen() { other.End(); }
    };
    int calls = 0;
    Event<> event;
    auto screen = std::make_shared<Screen>();
    auto& [closed, own, other] = *screen;
    own = event.Add([screen] {});
    other = event.Add([&] { ++calls; });
    event.Add([&] { calls += 10; });
    closed.Add([screen] {});
    // Two listeners still hold the screen. Clear drops one copy and own.End the last, which
    // destroys own itself and ends other on the same event in the midst of that call.
    screen.reset();
    closed.Clear();
    own.End();  // the last to know the screen
    event();
    EXPECT_EQ(calls, 10);

    auto owner = std::make_shared<Event<>>();
    auto& owned = *owner;
    // From the reset on, the event's own listener is its only owner.
    owned.Add([owner] {});
    owner.reset();
    owned.Clear();  // ends the event itself
}

}  // namespace
}  // namespace engine
