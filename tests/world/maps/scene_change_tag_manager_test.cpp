/*
 * Checks how the player is moved to a named place, both as a bare request and behind a curtain
 * that hides the move. Fly starts a move from a given position and returns once the request is
 * out; Lifts then lets time pass and tells whether the curtain went up. In between, a test changes
 * the fake world or sends a packet to play the server's answer.
 */
#include "world/maps/scene_change_tag_manager.h"

#include "app/const.h"
#include "app/move_hold.h"
#include "tests/support/fake_world.h"
#include "tests/support/player_state.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class SceneChangeTagManagerTest : public PlayerStateTest {
 protected:
    SceneChangeTagManagerTest() { world.AddPlace("Incubator", "NC00002", {9, 0, 0}); }

    /// Whether the curtain lifts within so many seconds.
    static bool Lifts(double seconds) {
        // The loop stops as soon as the transition ends, so a generous limit costs no extra steps.
        // Lifts(2) gives up after about 20 steps of 0.1.
        for (double passed = 0; passed < seconds && UI().IsSceneTransitionRunning(); passed += 0.1) Step(0.1);
        return !UI().IsSceneTransitionRunning();
    }
    /// Asks the server to move the player from `start`, and waits until it has been asked.
    void Fly(glm::vec3 start) {
        // Leftover requests would end the wait below before the move has been asked for.
        server.TakeRequests();
        world.me = start;
        SceneChangeTagManager::ChangeSceneTagePosWithTransition("Incubator");
        ASSERT_TRUE(StepUntil([this] { return !server.TakeRequests().empty(); }));
    }
    FakeWorld world;
};

TEST_F(SceneChangeTagManagerTest, TheServerHearsWhoStandsThere) {
    server.TakeRequests();
    // A known place name is sent as its id, an id goes out as it stands, and an unknown name sends
    // nothing.
    for (const char* place : {"Incubator", "NC00077", "Nowhere"}) SceneChangeTagManager::ChangeSceneTagePos(place);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SClick(lobby_map, NC00002)", "SClick(lobby_map, NC00077)"));
}

TEST_F(SceneChangeTagManagerTest, TheCurtainLiftsWhenThePlayerHasArrived) {
    Fly({0, 0, 0});
    EXPECT_FALSE(Lifts(2));
    // This is about 1.4 away from the Incubator at {9, 0, 0}, so being near it counts as arrival.
    world.me = {8, 0, 1};
    EXPECT_TRUE(Lifts(2));

    Fly({8, 0, 1});
    EXPECT_FALSE(Lifts(2)) << "who was there already has to be moved all the same";
    // The position stays the same here; the new character id alone tells that the move has
    // happened.
    ++world.meId;
    EXPECT_TRUE(Lifts(2)) << "made anew";
    Fly({8, 0, 1});
    DataPacket::CCharForceMove placing;
    placing.guid = Player().Guid();
    Receive(placing);
    EXPECT_TRUE(Lifts(2)) << "put where he stood";

    // Nothing answers this move. The curtain stays down and movement is held until the wait runs
    // out, within 12 seconds, and that leaves one logged error.
    Fly({0, 0, 0});
    EXPECT_FALSE(CanMove());
    EXPECT_THAT(log.errors, IsEmpty());
    EXPECT_TRUE(Lifts(12));
    EXPECT_THAT(log.errors, testing::SizeIs(1)) << "the server never moved him";
    EXPECT_TRUE(CanMove());
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SLook(me)")) << "to see the others again";

    Fly({0, 0, 0});
    // A popup message from the server while the move is pending ends the wait early, without the
    // player having moved.
    DataPacket::CMsgUI refusal;
    refusal.uiType = int(ProtocolFunc::CMsgUIType::MSG_UI_POPUP);
    Receive(refusal);
    EXPECT_TRUE(Lifts(2));
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SLook(me)"));

    SceneChangeTagManager::ChangeSceneTagePosWithTransition("Nowhere");
    EXPECT_FALSE(UI().IsSceneTransitionRunning());
}

TEST_F(SceneChangeTagManagerTest, AWalkWaitsForACharacterThatIsStillToCome) {
    auto& walk = Const::Get().autoWalk;
    walk = AutoWalkMode::walking;
    // With id 0 there is no character yet, so showing the scene must leave the walk mode alone.
    // Once the id is 1, the same call resets it to none.
    world.meId = 0;
    SceneRootCtrl::Instance()->ShowScene(true);
    EXPECT_EQ(walk, AutoWalkMode::walking);
    world.meId = 1;
    SceneRootCtrl::Instance()->ShowScene(true);
    EXPECT_EQ(walk, AutoWalkMode::none);
}

}  // namespace
}  // namespace client
