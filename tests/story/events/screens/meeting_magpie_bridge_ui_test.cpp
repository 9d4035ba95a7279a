/*
 * Plays the search on the magpie bridge: a feather lets the player seek, his character walks off,
 * and the server's answer brings nothing, somebody or a present. The tests send these answers
 * early, late or while another tab is open, and then look at the stage and at the requests.
 * Feathers must be told before Open, which waits until the seek button can be pressed. A search
 * from an empty stage sends 0; one that gives up what was found before sends 1.
 */
#include "story/events/screens/meeting_magpie_bridge_ui.h"

#include "core/time_tools.h"
#include "engine/anim/skeleton.h"
#include "story/events/screens/magpie_stage.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;

/// With the game's own tables and pictures.
class MagpieBridgeTest : public PlayerStateTest {
 protected:
    MagpieBridgeTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {
        Player().character->race = Player().character->gender = 1;
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        Receive<DataPacket::CActivityCtl>(1, {"EVENT024", 1, now - 9, now + 99, now + 99, boost::json::array{}});
    }
    // The amount is the new total and not a change, so 0 takes the last feather away.
    void OwnFeathers(int amount) {
        DataPacket::CMaterialUpdate update;
        update.guid = "IT120404";
        update.amount = amount;
        Receive(update);
    }
    // Command 1 says that nothing is there, 2 brings a person, 3 a thing and its amount.
    void Tell(int cmd, boost::json::array found = {}) {
        DataPacket::CEvent news;
        news.eventId = "EVENT024";
        news.cmd = uint8_t(cmd);
        news.data = std::move(found);
        Receive(news);
    }
    void TellNothing() { Tell(1); }
    void TellSomebody() {
        Tell(2, {"IT00503", 2, "mia", "Mia", 1, 1, "0", "0", "0", "0", "0", "0", "0", "0", "0", "0"});
    }
    void TellPresent() { Tell(3, {"IT00910", 2}); }

    void Open() {
        auto opening = UI().Show(UIType::ActivityListUI, std::string("EVENT024"));
        ASSERT_TRUE(StepUntil([&] { return opening.IsDone() && CanPress("Seek"); })) << "once there is a feather";
        Pass(1);
        server.TakeRequests();
    }
    // A button that does not exist counts as one that cannot be pressed, so this may be asked at
    // any moment, even while the stage is being rebuilt.
    static bool CanPress(std::string_view name) {
        const auto* object = Scenes::Find(name);
        return object && object->Get<Control>()->IsInteractable();
    }
    static bool IsThere(std::string_view name) { return Scenes::Find(name) != nullptr; }
    /// What the player's character does.
    static std::string Movement() {
        // Needs the bridge page to be open and an animation to be playing on track 0; nothing here
        // checks for null.
        const auto* skeleton = Scenes::Find("People")->Find("Player")->Get<SkeletonGraphic>();
        return skeleton->Tracks()->Current(0)->animation->name;
    }
};

TEST_F(MagpieBridgeTest, AFeatherLeadsToSomebodyWhoWalksIn) {
    OwnFeathers(1);
    Open();
    // The second tap must do nothing while the first search is on its way, or it would cost
    // another feather.
    for (int tap = 0; tap < 2; ++tap) Finger().Tap("Seek");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT024, 0)"));
    EXPECT_THAT(Movement(), testing::HasSubstr("walk"));

    TellSomebody();
    ASSERT_TRUE(StepUntil([] { return IsThere("Met"); }));
    const auto& met = Scenes::Find("Met")->Rect();
    // A copy of the place where he enters, taken before he moves; `met` is a reference and follows
    // him. He must end more than 100 units further left.
    const float from = met.AnchoredPosition().x;
    EXPECT_FALSE(CanPress("Seek") || CanPress("Card")) << "not before he has come";
    ASSERT_TRUE(StepUntil([] { return CanPress("Seek") && CanPress("Card"); }));
    EXPECT_GT(from, met.AnchoredPosition().x + 100);
    EXPECT_THAT(Movement(), testing::HasSubstr("wave"));

    Finger().Tap("Seek");
    EXPECT_THAT(server.TakeRequests(), ElementsAre()) << "he is asked first";
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    Pass(1);
    Finger().Tap("Confirm");
    Pass(0.5);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT024, 1)"));
    // The answer to the new search is that nobody is there, and this takes the former guest off
    // the stage.
    TellNothing();
    Pass(0.5);
    EXPECT_FALSE(IsThere("Met"));
    OwnFeathers(0);
    EXPECT_FALSE(CanPress("Seek")) << "there is no feather left";
}

TEST_F(MagpieBridgeTest, InVainHeComesBackAndWhatComesLateIsSimplyThere) {
    OwnFeathers(2);
    Open();
    Finger().Tap("Seek");
    // After 10 seconds he still waits for the answer; after 16 he has given up, and the button is
    // free again.
    Pass(10);
    EXPECT_FALSE(CanPress("Seek"));
    Pass(6);
    EXPECT_TRUE(CanPress("Seek"));
    EXPECT_THAT(Movement(), testing::Not(testing::HasSubstr("walk")));

    // The search is already given up, so the present is put on the stage without being carried in.
    TellPresent();
    ASSERT_TRUE(StepUntil([] { return CanPress("Seek"); }));
    EXPECT_TRUE(IsThere("Gift"));
    EXPECT_FALSE(IsThere("GetItem")) << "no magpie brings it";
    server.TakeRequests();
    // A present is given up without the question that a person gets, so the first tap sends at
    // once and the second is ignored.
    for (int tap = 0; tap < 2; ++tap) Finger().Tap("Seek");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SEvent(EVENT024, 1)"));
}

TEST_F(MagpieBridgeTest, WhatComesWhileHeLooksElsewhereWaitsForHim) {
    OwnFeathers(2);
    Open();
    Finger().Tap("Seek");
    // Turning to another tab takes the stage away while the search goes on, so the answer finds no
    // People to act it out.
    Scenes::Find("Tabs")->Find("Quests")->Get<Toggle>()->SetOn(true);
    Pass(1);
    TellPresent();
    Pass(1);
    EXPECT_FALSE(IsThere("People"));
    Scenes::Find("Tabs")->Find("Bridge")->Get<Toggle>()->SetOn(true);
    ASSERT_TRUE(StepUntil([] { return CanPress("Seek"); }));
    EXPECT_FALSE(IsThere("GetItem"));

    // A magpie that is still on its way when he turns away has brought it when he is back.
    TellNothing();
    // Clears the stage of the first present, so that the next tap is a new search with its own
    // magpie.
    Pass(0.5);
    Finger().Tap("Seek");
    TellPresent();
    ASSERT_TRUE(StepUntil([] { return IsThere("GetItem"); }));
    // He leaves in the middle of the flight. On return the flight must not start again, nor may
    // the present be lost with it.
    Scenes::Find("Tabs")->Find("Info")->Get<Toggle>()->SetOn(true);
    Pass(1);
    Scenes::Find("Tabs")->Find("Bridge")->Get<Toggle>()->SetOn(true);
    ASSERT_TRUE(StepUntil([] { return CanPress("Seek"); }));
    EXPECT_FALSE(IsThere("GetItem"));
    EXPECT_TRUE(IsThere("Gift"));
}

}  // namespace
}  // namespace client
