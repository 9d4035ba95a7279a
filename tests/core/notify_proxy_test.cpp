#include "core/notify_proxy.h"

#include "core/subscriptions.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

using testing::ElementsAre;

struct Message {
    std::string title;
    RECORD(Message, title)
};
struct Confirm : Message {
    int buttons = 0;
    RECORD_FROM(Confirm, Message, buttons)
};

std::vector<std::string> seen;

struct Ear {
    std::string name;
    std::function<void()> then;

    void Nothing() {
        seen.push_back(name);
        if (then) then();
    }
    void Number(int value) { seen.push_back(fmt::format("{} {}", name, value)); }
    void Object(const Message& message) { seen.push_back(name + " " + message.title); }
    void Any(NotifyKey, const Arg& what) { seen.push_back(name + (what.IsEmpty() ? " nothing" : " something")); }
    void Fail() { throw std::runtime_error("no"); }
};

class NotifyProxyTest : public EngineTest {
 protected:
    NotifyProxyTest() { seen.clear(); }
    NotifyProxy bus;
    Ear a{"a", {}}, b{"b", {}}, c{"c", {}}, d{"d", {}};
    static constexpr NotifyKey key = NotifyKey::RefreshQuestList;
};

TEST_F(NotifyProxyTest, ANewListenerTakesTheSlotThatWasFreedLast) {
    for (auto* ear : {&a, &b, &c}) bus.AddListener<&Ear::Nothing>(ear, key);
    bus.AddListener<&Ear::Nothing>(&a, key);
    bus.ClearListener(&b);
    bus.AddListener<&Ear::Nothing>(&d, key);
    bus.Send(key);
    EXPECT_THAT(seen, ElementsAre("a", "d", "c"));
    bus.ClearListener(&a);
    bus.Send(key);
    EXPECT_THAT(seen, ElementsAre("a", "d", "c", "d", "c"));
}

TEST_F(NotifyProxyTest, AWrongCountIsLoggedAndEndsTheDelivery) {
    bus.AddListener<&Ear::Nothing>(&a, key);
    bus.AddListener<&Ear::Number>(&b, key);
    bus.AddListener<&Ear::Nothing>(&c, key);
    std::string line;
    const int listener = Log::AddListener([&](LogLevel, const std::string& text) { line = text; });
    bus.Send(key);
    Log::RemoveListener(listener);
    EXPECT_THAT(seen, ElementsAre("a"));
    EXPECT_EQ(line, "NotifyKey.RefreshQuestList argument count is not matched Ear.Number parameter count");
}

TEST_F(NotifyProxyTest, ValuesMatchExactlyAndObjectsAlsoAsTheirBase) {
    bus.AddListener<&Ear::Object>(&a, key);
    Confirm confirm;
    confirm.title = "sure?";
    bus.Send(key, confirm);
    bus.Send(key, nullptr);
    EXPECT_THROW(bus.Send(key, 5), WrongArgument);
    bus.ClearListener(&a);
    bus.AddListener<&Ear::Number>(&b, key);
    EXPECT_THROW(bus.Send(key, 5.0f), WrongArgument);
    EXPECT_THROW(bus.Send(key, nullptr), WrongArgument);
    bus.AddListener<&Ear::Any>(&c, NotifyKey::ShowUI);
    bus.Send(NotifyKey::ShowUI, key, confirm);
    bus.Send(NotifyKey::ShowUI, key, nullptr);
    EXPECT_THAT(seen, ElementsAre("a sure?", "a ", "c something", "c nothing"));
}

TEST_F(NotifyProxyTest, ListenersMayChangeTheListDuringADelivery) {
    bus.AddListener<&Ear::Nothing>(&a, key);
    bus.AddListener<&Ear::Nothing>(&b, key);
    a.then = [&] {
        bus.ClearListener(&b);
        bus.AddListener<&Ear::Nothing>(&c, key);
        a.then = nullptr;
    };
    bus.Send(key);
    EXPECT_THAT(seen, ElementsAre("a"));
    bus.AddListener<&Ear::Fail>(&d, key);
    EXPECT_THROW(bus.Send(key), std::runtime_error);
    EXPECT_THAT(seen, ElementsAre("a", "a", "c"));
}

class Screen : public Component {
    DESCRIBE(Screen, Component)

 public:
    void Refresh() { seen.push_back("refreshed"); }
    void Created() override { subscriptions.Listen<&Screen::Refresh>(NotifyKey::RefreshQuestList); }

 private:
    Subscriptions subscriptions{this};
};
REGISTER(Screen)

TEST_F(NotifyProxyTest, SubscriptionsEndWithTheirComponent) {
    auto& screen = SceneObject::Make("screen").Add<Screen>();
    Notify(key);
    screen.Object().DestroyNow();
    Notify(key);
    EXPECT_THAT(seen, ElementsAre("refreshed"));
}

}  // namespace
}  // namespace client
