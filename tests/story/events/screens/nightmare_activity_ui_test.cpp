/*
 * Checks the nightmare boss page: which stages and buttons are offered, and what follows when a
 * try is bought. Tell sends the tries left and the hardest stage won, and the open page must
 * follow at once. Buying goes through a dialog to one request, and the stage opens when the new
 * count arrives. The tests put delays, a new day, another scene or a closed page between request
 * and answer.
 */
#include "story/events/screens/nightmare_activity_ui.h"

#include "app/config.h"
#include "core/time_tools.h"
#include "engine/ui/control.h"
#include "router/system_ui_manager.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class NightmareTest : public PlayerStateTest {
 protected:
    static constexpr const char* eventId = "EVENT030";
    // The order is the value sent: 0 for nothing won, 1 for the normal stage, 2 for the hard one
    // as well.
    enum Won { None, Normal, Hard };

    NightmareTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {
        SceneObject::Make("router").Add<SystemUiManager>();
        // The scene decides where a bought try leads, so it is set before anything opens. One test
        // changes it to the plaza.
        CommonServices::curSceneName() = Config::SceneName::Main;
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        Receive<DataPacket::CActivityCtl>(1, {eventId, 1, now - 9, now + 999, now + 999, boost::json::array{}});
        Player().coin = 1000;
    }
    void Tell(int triesLeft, Won won) {
        DataPacket::CEvent packet;
        packet.eventId = eventId;
        packet.cmd = 1;
        // Tries left comes first and the stage won last; the 1 between them allows a try to be
        // bought.
        packet.data = {triesLeft, 3, 1, int(won)};
        Receive(packet);
    }
    void Open() {
        auto opening = UI().Show(UIType::ActivityListUI, std::string(eventId));
        ASSERT_TRUE(StepUntil([&] { return opening.IsDone() && Scenes::Find("Way"); }));
        Pass(1);
        server.TakeRequests();
    }

    // The path must exist, as the result is dereferenced unchecked. Look it up after Open, which
    // waits for the page.
    static SceneObject& On(const char* path) { return *Scenes::Find("Way")->Find(path); }
    static bool CanPress(const char* path) {
        const auto& object = On(path);
        return object.IsActive() && object.Get<Control>()->IsInteractable();
    }
    /// Agrees to buy the try that he lacks.
    void BuyOnTheWay() {
        Finger().Tap(On("Challenge/Go"));
        ASSERT_TRUE(Shows(UIType::ConfirmSpend));
        Pass(0.5);
        Finger().Tap("Confirm");
        Pass(0.5);
    }
};

TEST_F(NightmareTest, OffersWhatCanBeDone) {
    Tell(2, None);
    Open();
    EXPECT_TRUE(CanPress("Challenge/Go"));
    EXPECT_FALSE(CanPress("Hard"));
    const auto& lock = On("Lock").Rect();
    const auto place = lock.AnchoredPosition();
    // The second tap falls into the shaking of the first. If the lock took its shifted place as
    // the one to return to, it would end up beside where it began.
    for (int i = 0; i < 2; ++i) {
        Finger().Tap(On("Lock"));
        Pass(0.05);
    }
    EXPECT_NE(lock.AnchoredPosition(), place) << "it shakes";
    Pass(0.3);
    EXPECT_EQ(lock.AnchoredPosition(), place);

    Tell(2, Normal);
    EXPECT_TRUE(CanPress("Sweep/Go"));
    Finger().Tap(On("Hard"));
    EXPECT_TRUE(CanPress("Challenge/Go"));
    // With no tries left the sweep button is still shown, since the stage is won, but it is greyed
    // out.
    Tell(0, Hard);
    EXPECT_TRUE(On("Sweep/Go").IsActive());
    EXPECT_FALSE(CanPress("Sweep/Go")) << "no tries are left";
    // The hard stage was chosen. With nothing won it is locked, so the choice must go back to the
    // normal one.
    Tell(2, None);
    EXPECT_TRUE(On("Normal").Get<Toggle>()->IsOn()) << "the hard stage is locked again";
}

TEST_F(NightmareTest, ATryIsBoughtOnceAndLeadsOnHoweverLateItComes) {
    Tell(0, Normal);
    Open();
    Finger().Tap(On("Hard"));
    BuyOnTheWay();
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT030, 0)"));
    // Both ways to buy are shut until the answer comes, so that he does not pay twice.
    EXPECT_FALSE(CanPress("Challenge/Go"));
    EXPECT_FALSE(CanPress("Tries/Buy"));
    Pass(16);
    EXPECT_TRUE(CanPress("Tries/Buy")) << "no answer will come";
    // The count goes from 0 to 1, just what was bought, so the stage opens even after the wait was
    // given up. No second purchase may go out with it.
    Tell(1, Normal);
    EXPECT_TRUE(Shows(UIType::StageUI));
    EXPECT_THAT(server.TakeRequests(), testing::Not(testing::Contains(testing::StartsWith("SEvent"))));
}

TEST_F(NightmareTest, ANewDayEndsTheSweepThatWasBeingChosen) {
    Tell(2, Normal);
    Open();
    Finger().Tap(On("Sweep/Go"));
    ASSERT_TRUE(Shows(UIType::LinkInfoUsePage));
    Pass(0.5);
    // The sweep dialog is open when the win is taken back. Its button must then send nothing,
    // although three tries are there.
    Tell(3, None);
    Finger().Tap("Use");
    Pass(0.5);
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
    EXPECT_TRUE(CanPress("Challenge/Go"));
}

TEST_F(NightmareTest, NothingOpensWhenANewDayBringsTheTries) {
    Tell(0, None);
    Open();
    BuyOnTheWay();
    Pass(16);
    // From 0 to 3 is more than the one try bought. It is a new day and not the answer to the
    // purchase, so the page stays where it is.
    Tell(3, None);
    Pass(2);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::StageUI));
    EXPECT_TRUE(CanPress("Challenge/Go"));
}

TEST_F(NightmareTest, FromThePlazaATryLeadsToTheBossHimself) {
    CommonServices::curSceneName() = Config::SceneName::Plaza;
    Tell(0, None);
    Open();
    BuyOnTheWay();
    Tell(1, None);
    std::vector<std::string> asked;
    EXPECT_TRUE(StepUntil([&] {
        // TakeRequests empties the list at every step, so the requests are gathered until the walk
        // to the boss is among them.
        std::ranges::move(server.TakeRequests(), std::back_inserter(asked));
        return std::ranges::count(asked, "SGoto(NC50007)") > 0;
    }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ActivityListUI));
}

TEST_F(NightmareTest, NothingOpensOnceThePlayerHasLeft) {
    Tell(0, None);
    Open();
    BuyOnTheWay();
    // The purchase is still waiting for its answer. When that comes it must neither open the stage
    // nor touch the closed page, which would show in the error log.
    UI().Close(UIType::ActivityListUI);
    Tell(1, None);
    Pass(2);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::StageUI));
    EXPECT_THAT(log.errors, IsEmpty());
}

}  // namespace
}  // namespace client
