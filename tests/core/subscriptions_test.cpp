/*
 * Checks how long an owner keeps hearing what it has subscribed to: global notices, server packets
 * and plain events. The same test component listens to all of them and writes into one list, and
 * TellAll sets off each kind once. The tests then let the owner, the source or both disappear at
 * awkward moments, even during the call itself. Others cover an owner that is no component, one
 * that lies in a template, and listeners that throw.
 */
#include "core/subscriptions.h"

#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "tests/support/engine_test.h"
#include "tests/support/fake_server.h"
#include "tests/support/log_recorder.h"

namespace client {
namespace {

using testing::ElementsAre;

// Shared by all the components in this file; the fixture empties it for each test.
std::vector<std::string> heard;

class NewsUI : public Component {
    DESCRIBE(NewsUI, Component)

 public:
    void Refresh() {
        heard.push_back("refresh");
        // Comes last, because the callback may destroy this very component.
        if (then) then();
    }
    void OnMail(const DataPacket::CMail& packet) { heard.push_back(fmt::format("mail {}", packet.cmd)); }
    void OnTeam(const DataPacket::CPetParty&) { heard.push_back("team"); }
    void OnLevel(int level) { heard.push_back(fmt::format("level {}", level)); }

    std::function<void()> then;
    Subscriptions subscriptions{this};
};
REGISTER(NewsUI)

class SubscriptionsTest : public EngineTest {
 protected:
    SubscriptionsTest() { heard.clear(); }
    static NewsUI& Make() { return SceneObject::Make("news").Add<NewsUI>(); }
    void TellAll() {
        Notify(NotifyKey::RefreshQuestList);
        DataPacket::CMail mail;
        mail.cmd = 3;
        server.Send(mail);
        DataPacket::CPetParty party;
        // The team handler hangs on one subcommand, so the packet has to carry it to arrive there.
        party.cmd = int(CPetPartyCmd::LoadTeam);
        server.Send(party);
        // A test may have removed the event by now; then this kind is left out.
        if (levelUp) (*levelUp)(7);
    }
    void ListenToAll(NewsUI& news) {
        auto& packets = Network::ClientManager();
        news.subscriptions.Listen<&NewsUI::Refresh>(NotifyKey::RefreshQuestList);
        news.subscriptions.Listen<&NewsUI::OnMail>(packets.CMail);
        news.subscriptions.Listen<&NewsUI::OnTeam>(packets.CPetParty.subHandlers[CPetPartyCmd::LoadTeam]);
        news.subscriptions.Listen<&NewsUI::OnLevel>(*levelUp);
    }

    FakeServer server;
    // Optional, so that a test can destroy the event while its listeners still exist.
    std::optional<Event<int>> levelUp{std::in_place};
};

TEST_F(SubscriptionsTest, AllThreeKindsAreHeardOnceUntilTheOwnerIsDestroyed) {
    auto& news = Make();
    ListenToAll(news);
    // Subscribing again with the same method must not make it heard twice.
    ListenToAll(news);
    TellAll();
    EXPECT_THAT(heard, ElementsAre("refresh", "mail 3", "team", "level 7"));
    // Nothing more may arrive from here on, neither in the same frame nor after the next step, so
    // the count stays at 4.
    news.Object().DestroyNow();
    TellAll();
    Step();
    TellAll();
    EXPECT_EQ(heard.size(), 4u);
}

TEST_F(SubscriptionsTest, WhatIsListenedToMayGoOrLoseItsListenersFirst) {
    auto& news = Make();
    ListenToAll(news);
    // The source goes before its listener, whose later subscribing and destruction must cope with
    // that.
    levelUp.reset();
    Network::ClientManager().CMail.Reset();
    Network::ClientManager().CPetParty.Reset();
    TellAll();
    EXPECT_THAT(heard, ElementsAre("refresh"));
    levelUp.emplace();
    // The notice was never lost, so subscribing again must not double it: one "refresh" from
    // before, then one of each.
    ListenToAll(news);
    TellAll();
    EXPECT_THAT(heard, ElementsAre("refresh", "refresh", "mail 3", "team", "level 7"));
}

TEST_F(SubscriptionsTest, AnOwnerMayBeDestroyedByItselfOrByWhoHearsFirst) {
    Event<> changed;
    // If the first destroys itself, the second still hears all three calls: 1 + 3 = 4. If the
    // first destroys the second before its turn, only the first hears the three calls.
    for (const bool byItself : {true, false}) {
        auto& first = Make();
        auto& second = Make();
        for (auto* news : {&first, &second}) {
            news->subscriptions.Listen<&NewsUI::Refresh>(changed);
            news->subscriptions.Listen<&NewsUI::Refresh>(NotifyKey::RefreshQuestList);
        }
        auto& gone = byItself ? first : second;
        first.then = [&gone] {
            // The callback runs at each call, but there is something to destroy only at the first.
            if (!gone.IsDestroyed()) gone.Object().DestroyNow();
        };
        changed();
        changed();
        Notify(NotifyKey::RefreshQuestList);
        EXPECT_EQ(heard.size(), byItself ? 4u : 3u);
        heard.clear();
        (byItself ? second : first).Object().DestroyNow();
    }
}

struct Service : ProcessWide {
    void EndAndFail() {
        // Destroys this object in its own method, so nothing after it may touch a member.
        running.reset();
        throw std::runtime_error("not today");
    }
    Subscriptions subscriptions{this};
    static inline std::unique_ptr<Service> running;
};

TEST_F(SubscriptionsTest, AServiceMayEndInItsOwnCall) {
    Service::running = std::make_unique<Service>();
    // The second call below finds no listener any more, hence a single error. It still names the
    // service, though that was gone before it threw.
    Service::running->subscriptions.Listen<&Service::EndAndFail>(*levelUp);
    LogRecorder log;
    (*levelUp)(1);
    (*levelUp)(2);
    EXPECT_THAT(log.errors, ElementsAre(testing::HasSubstr("Service")));
}

TEST_F(SubscriptionsTest, AnOwnerInATemplateHearsNothing) {
    // On the shelf the component is only a template for copies, so its subscriptions must stay
    // silent.
    auto& pattern = SceneObject::MakeAsleep("news", &Scenes::Shelf(), true).Add<NewsUI>();
    ListenToAll(pattern);
    TellAll();
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(SubscriptionsTest, AnErrorStaysWithItsListener) {
    auto& broken = Make();
    auto& sound = Make();
    // The method takes no value although the event carries a packet. The one that throws
    // subscribes first, so the other shows that the delivery goes on.
    for (auto* news : {&broken, &sound}) news->subscriptions.Listen<&NewsUI::Refresh>(Network::ClientManager().CMail);
    broken.then = [] { throw std::runtime_error("not today"); };
    LogRecorder log;
    server.Send(DataPacket::CMail());
    EXPECT_THAT(heard, ElementsAre("refresh", "refresh"));
    // The error is logged under the component it came from, and only once, as the second listener
    // is well.
    EXPECT_THAT(log.errors, ElementsAre(testing::HasSubstr("NewsUI at")));
}

}  // namespace
}  // namespace client
