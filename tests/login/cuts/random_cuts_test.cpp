// A connection that breaks again and again, whatever the player does.

#include <random>

#include "data/state/data_center.h"
#include "meta/inventory/packet_data.h"
#include "meta/shop/gacha_data.h"
#include "net/mud_server_mgr.h"
#include "tests/login/login_test.h"

namespace client {
namespace {

/// A player who opens screens and wishes at a spring.
class RandomCutsTest : public LoginTest {
 protected:
    // The presses are made in order. The screen tells whether the way has led to its end, and also
    // marks the way on which wishes are counted.
    struct Way {
        std::vector<std::string> presses;  ///< from the hub
        UIType screen;
    };

    /// A page that comes just then, as the news do, takes the press; he closes it and presses again.
    void Open(const Way& way) {
        const auto isThere = [&] { return UI().CheckIsShowing(way.screen); };
        // When a popup takes the press, the wait below ends without the screen; the next turn then
        // closes the popup through GoHome() and presses again.
        while (!isThere()) {
            ASSERT_TRUE(GoHome()) << WhatIsOpen();
            for (const auto& name : way.presses) Press(name);
            ASSERT_TRUE(StepUntil([&] { return isThere() || UI().TopPopupUI(); })) << WhatIsOpen();
        }
        ASSERT_TRUE(StepUntil([] { return !UI().IsSceneTransitionRunning(); })) << WhatIsOpen();
    }
    /// Closes all that lies over the hub; false when something stays.
    static bool GoHome() {
        int frame = 0;
        return StepUntil([&] {
            if (InHub() && !UI().TopPopupUI() && !UI().HasAnyUI() && Sight::PlaceOf("Top/Menu")) return true;
            // Escape comes only on every 20th frame, which leaves a screen time to close before
            // the next press, and never during a transition. The check for the hub stands first,
            // so nothing is pressed once he is home.
            if (++frame % 20 == 0 && !UI().IsSceneTransitionRunning()) Finger::Press(Key::Escape);
            return false;
        });
    }
    /// What is in the way.
    static std::string WhatIsOpen() {
        std::string open;
        for (const auto* screen : Scenes::FindAll<UIBase>()) open += screen->Object().Name() + " ";
        return fmt::format("{}{}; the menu: {}", UI().IsSceneTransitionRunning() ? "a curtain, " : "", open,
                           Sight::WhyNot("Top/Menu"));
    }
    static int Wishes() { return Player().gachaServerData->GachaBonusLogs("POOL01").total; }
    static int Tickets() { return Player().packetData->AmountOf("IT00015"); }

    // A seed of 0 means that none was given, so one is drawn. It is printed at the start of the
    // test, and passing it back repeats the same choices.
    const unsigned seed = GTEST_FLAG_GET(random_seed) ? unsigned(GTEST_FLAG_GET(random_seed)) : std::random_device()();
    // Must stay below seed, as members are initialised in the order of their declaration.
    std::mt19937 random{seed};
};

TEST_F(RandomCutsTest, LoseNoPressAndPayForNothingTwice) {
    const Way wish{{"Thumb/Wish"}, UIType::GachaUI};
    const Way ways[] = {wish,
                        {{"Thumb/Pets"}, UIType::BackpackUI},
                        {{"Thumb/Team"}, UIType::TeamUI},
                        {{"Top/Menu", "Grid/Bag"}, UIType::BagUI},
                        {{"Top/Menu", "Grid/Quests"}, UIType::QuestUI},
                        {{"Top/Menu", "Grid/Mail"}, UIType::MailUI}};
    std::printf("--gtest_random_seed=%u\n", seed);
    Start();
    ShowSignIn();
    SignIn("settled");
    PlayToHub();
    CommonServices::ServerManager().SInput.SendData("give IT00015 1000");
    // Above 1000 and not equal to it, so the account must already own at least one ticket.
    ASSERT_TRUE(StepUntil([] { return Tickets() > 1000; }));
    const int wishes = Wishes(), tickets = Tickets();
    int presses = 0;

    for (int cut = 1; cut <= 10 && !HasFailure(); ++cut) {
        SCOPED_TRACE(fmt::format("cut {} of seed {}", cut, seed));
        ASSERT_TRUE(GoHome()) << WhatIsOpen();
        const auto& way = ways[random() % std::size(ways)];
        const int loginsBefore = server.GameLogins();
        size_t next = 0;
        const auto play = [&](int frames) {
            for (int frame = 0; frame < frames; ++frame) {
                if (next < way.presses.size())
                    next += Tap(way.presses[next]);
                else if (way.screen == wish.screen)
                    presses += Tap("One");
                Step();
            }
        };
        int mostLogins = loginsBefore;
        const auto breakOff = [&](int after) {
            play(after);
            server.CutConnections();
            // One cut excuses at most one new login; with two cuts the limit is loginsBefore + 2.
            ++mostLogins;
            play(30);
        };
        breakOff(int(random() % 60));
        if (random() % 2) {  // and once more on the way back
            AnswerMessage();
            breakOff(int(random() % 40));
        }

        ASSERT_TRUE(StepUntil([&] { return IsThere("ConfirmMessageUI") || server.GameLogins() > loginsBefore; }))
            << WhatIsOpen();
        ASSERT_TRUE(GoHome()) << WhatIsOpen();
        // Taken after the connection has recovered, so that the rise awaited below has to come
        // from the one press that follows.
        const int before = Wishes();
        Open(wish);
        // A failed ASSERT inside Open() leaves only Open(), so the test has to stop here itself.
        if (HasFatalFailure()) return;
        Press("One");
        ++presses;
        EXPECT_TRUE(StepUntil([&] { return Wishes() > before; }));
        // Fewer wishes than presses are allowed, as a press can fall into a cut. More would mean
        // that one press was carried out twice.
        EXPECT_LE(Wishes() - wishes, presses);
        // A wish costs one ticket, so the two differences must match exactly.
        EXPECT_EQ(tickets - Tickets(), Wishes() - wishes);
        EXPECT_LE(server.GameLogins(), mostLogins) << "he gave up a connection that was healthy";
    }
    EXPECT_TRUE(GoHome()) << WhatIsOpen();
}

}  // namespace
}  // namespace client
