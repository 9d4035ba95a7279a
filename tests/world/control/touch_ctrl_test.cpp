/*
 * Checks how taps, held fingers and keys become walking, and how a tap on somebody becomes a card,
 * a request to the server or a choice between two. The fixture brings the player to (20, 0, 20)
 * with the camera behind him, so a greater x is further right on the screen and a greater z
 * further away. Tests turn places into screen points with At, let time pass, and then read where
 * the player is or what was sent. Requests are removed when they are read, so each check sees just
 * what was sent since the last one.
 */
#include "world/control/touch_ctrl.h"

#include "app/const.h"
#include "app/move_hold.h"
#include "data/tables/rows/npc_data.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "tests/support/pointer.h"
#include "tests/world/actors/meadow_test.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/actors/follow_target.h"
#include "world/actors/npc_ctrl.h"
#include "world/actors/player01.h"
#include "world/actors/scene_npc_button.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Notes the guid of each player whose card is asked for, in order, so that a test can tell one
// showing from two.
struct Cards : Component {
    DESCRIBE(Cards, Component)
    void Show(const Ref<Player01>& player) { shown.push_back(player->Guid()); }
    std::vector<std::string> shown;
    Subscriptions subscriptions{this};
};
REGISTER(Cards)

struct Meeting : Component {
    DESCRIBE(Meeting, Component)
    void Look() { wasAlone |= Player().sceneNpcButton.empty(); }
    // Gathered with |=, so a single empty moment stays on record even if the list is filled again
    // by the next notice.
    bool wasAlone = false;
    Subscriptions subscriptions{this};
};
REGISTER(Meeting)

/// The player stands in the middle of the meadow, and the camera behind him. Fingers walk him.
struct TouchCtrlTest : MeadowTest {
    TouchCtrlTest() {
        PlayerSetting::Display::SetUseVirtualGamePad(false);
        SceneObject::Make("Main Camera").Add<Camera>();
        AddPart("World/Controls");
        EXPECT_TRUE(Comes("me", 20, 20));
        Pass(1);
        // Drops what was sent while he arrived, so that the tests find only their own requests.
        server.TakeRequests();
    }
    static glm::vec2 At(glm::vec3 place) { return glm::vec2(Camera::Main()->ToScreen(place)); }
    void Tap(glm::vec3 place) {
        Pass(1);  // the pause between two taps
        finger.Tap(At(place));
    }
    // Puts a resident on the meadow and waits until NpcCtrl knows him. His guid and his table row
    // share the id, but requests name the oid: for "solan" the server gets "SLook(oid-solan)".
    void Resident(const std::string& id, int x, int z) {
        Table<npc_data>().Alter({.npc_id = id, .npc_name = id, .npc_model_id = "Npc_001", .scale = 1});
        DataPacket::CCharShowNPC packet;
        packet.guid = packet.npcId = id;
        packet.oid = "oid-" + id;
        packet.npcType = SceneActor::Resident;
        ReceiveAt(packet, x, z);
        EXPECT_TRUE(StepUntil([&] { return NpcCtrl::Instance()->HasNpc(id); }));
    }
    std::vector<std::string> Requests() {
        Pass(0.2);
        return server.TakeRequests();
    }
    /// Keys steer only while nothing but the plaza's own screen shows.
    void Hold(std::initializer_list<Key> keys) {
        UI().Show(UIType::MainUI3D).Forget();
        EXPECT_TRUE(Shows(UIType::MainUI3D));
        // The keys are pressed and not let go, so they steer until the test ends.
        for (const auto key : keys) Input::Post({.kind = InputEvent::KeyDown, .key = key});
    }
    static bool IsMarked() {
        // The mark may be missing altogether, which counts as not marked.
        const auto& mark = Find("me")->followTarget->targetVfx;
        return mark && mark->IsActive();
    }

    Finger finger;
};

TEST_F(TouchCtrlTest, ATapLeadsThePlayerThereAndAMarkShowsWhere) {
    Tap({24, 0, 22});
    EXPECT_TRUE(IsMarked());
    Pass(0.5);
    EXPECT_GT(PlaceOf("me").x, 21);
    Pass(2);
    EXPECT_LT(glm::distance(PlaceOf("me"), {24, 0, 22}), 0.2f);
    EXPECT_FALSE(IsMarked());
}

TEST_F(TouchCtrlTest, WhoHoldsTheFingerDownSteersUntilHeLiftsIt) {
    finger.Down(At({24, 0, 20}));
    Pass(0.5);
    finger.Move(At({16, 0, 20}));
    Pass(1);
    const auto place = PlaceOf("me");
    EXPECT_LT(place.x, 20);
    // The finger leaves at the far right. Taken as a tap, that would turn him round; instead he
    // goes on to the left, towards the last place he was shown.
    finger.Up({Screen::Width() - 1, 1});
    Pass(3);
    EXPECT_LT(PlaceOf("me").x, place.x) << "the release is no tap";
}

TEST_F(TouchCtrlTest, AFingerThatWasLiftedWhileNobodyCouldWalkLeadsNowhere) {
    finger.Down(At({24, 0, 20}));
    CharacterCtrl::Instance()->StopMePlayerMove(false);
    MoveHold screen;
    // Lifted while the hold is still in force. The place is read before the hold ends, so a walk
    // that had merely been put off would show in the second that follows.
    finger.Up(At({24, 0, 20}));
    Pass(0.5);
    const auto place = PlaceOf("me");
    screen.End();
    Pass(1);
    EXPECT_LT(glm::distance(PlaceOf("me"), place), 0.2f);
}

TEST_F(TouchCtrlTest, HeGoesAsNearAsHeCan) {
    // The goal lies 5 units beyond z 40, where he is expected to come to a stop.
    ITouchCtrl::Current()->NavigationMove({20, 0, 45});
    Pass(6);
    EXPECT_LT(glm::distance(PlaceOf("me"), {20, 0, 40}), 1.2f);
    // Clears what the first walk may have logged, so the one error counted below belongs to the
    // target that cannot be reached.
    log.errors.clear();
    Const::Get().aiTargetPos = {200, 0, 0};
    Pass(1);
    EXPECT_THAT(log.errors, testing::SizeIs(1)) << "said once, not in every frame";
}

TEST_F(TouchCtrlTest, ATapOnAnotherPlayerShowsHisCard) {
    auto& cards = SceneObject::Make("cards").Add<Cards>();
    cards.subscriptions.Listen<&Cards::Show>(Meetings::OnClickPlayerIcon);
    ASSERT_TRUE(Comes("ann", 23, 20));
    Pass(1);
    Tap({23, 1, 20});
    EXPECT_THAT(cards.shown, ElementsAre("ann"));
    // Straight through the finger, because Tap would first wait for the pause that this check has
    // to do without.
    finger.Tap(At({23, 1, 20}));
    EXPECT_THAT(cards.shown, ElementsAre("ann")) << "too early for a second tap";
    Pass(1);
    EXPECT_NEAR(PlaceOf("me").x, 20, 0.1) << "nobody walks for it";
    // In this scene the same tap sends a look to the server.
    CommonServices::curSceneName() = Config::SceneName::BrawlIsland;
    server.TakeRequests();
    Tap({23, 1, 20});
    Pass(0.1);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SLook(oid-ann)"));
}

TEST_F(TouchCtrlTest, HeWalksUpToAResidentAndOnlyThenSpeaksToHim) {
    Resident("solan", 30, 20);
    Tap({30, 1, 20});
    EXPECT_THAT(Requests(), testing::Not(testing::Contains("SLook(oid-solan)")));
    Pass(3);
    // He stops 3.8 units short of the resident at x 30, so at about x 26.2. The walk alone sends
    // no look; that takes the next tap.
    EXPECT_NEAR(PlaceOf("me").x, 30 - 3.8, 0.3) << "where he can just be talked to";
    EXPECT_EQ(Const::Get().autoWalk, AutoWalkMode::none);
    Tap({30, 1, 20});
    EXPECT_THAT(Requests(), testing::Contains("SLook(oid-solan)"));
    // The last look is still unanswered, so this tap sends nothing. After 5 more seconds the wait
    // is given up and a tap asks again.
    Tap({30, 1, 20});
    EXPECT_THAT(Requests(), IsEmpty()) << "he has not answered yet";
    Pass(5);
    Tap({30, 1, 20});
    EXPECT_THAT(Requests(), testing::Contains("SLook(oid-solan)")) << "nor will he";
    // A new connection has to end the wait as well. The player comes back at x 28, near enough to
    // the resident at x 30 to speak without walking first.
    Notify(NotifyKey::SYNC_RECONNECT);
    EXPECT_TRUE(Comes("me", 28, 20));
    Resident("solan", 30, 20);
    Tap({30, 1, 20});
    EXPECT_THAT(Requests(), testing::Contains("SLook(oid-solan)")) << "his answer was lost with the connection";
}

TEST_F(TouchCtrlTest, HeMeetsWhomHeHasWalkedToAndThenWhoeverIsNearest) {
    Resident("solan", 30, 20);
    Resident("mina", 27, 21);
    const auto near = [] { return Player().sceneNpcButton.empty() ? "" : Player().sceneNpcButton[0].npcID; };
    Tap({30, 1, 20});
    Pass(3);
    // At about x 26.2 mina is nearer, some 1.3 units against 3.8, yet solan comes first because
    // the player walked to him.
    EXPECT_EQ(near(), "solan");
    ITouchCtrl::Current()->NavigationMove({24, 0, 20});
    Pass(2);
    // From (24, 20) mina is about 3.2 units away and solan 6. This walk was to a place and not to
    // a person, so the distance decides.
    EXPECT_EQ(near(), "mina");
}

TEST_F(TouchCtrlTest, WhoStandsWithSomebodyIsNeverAloneWhileOthersCome) {
    Resident("solan", 21, 20);
    Pass(0.2);
    auto& meeting = SceneObject::Make("Meeting").Add<Meeting>();
    // Listens only once solan is near, because before that the list is rightly empty. The others
    // then come far off, at (5, 5), and must not empty it even for one notice.
    meeting.subscriptions.Listen<&Meeting::Look>(NotifyKey::ShowSceneNPCButton);
    for (const char* other : {"mina", "rolf", "ines"}) Resident(other, 5, 5);
    EXPECT_FALSE(meeting.wasAlone) << "the button under his finger would go for a moment";
}

TEST_F(TouchCtrlTest, WhatWasJustTakenIsNotTakenAnewFromElsewhere) {
    Resident("mushroom", 30, 20);
    // Met directly instead of by a tap, while the mushroom on the meadow is 10 units away. The
    // name alone must not set off a look at that one.
    Meetings::Meet({.npcType = NpcType::ServerItem, .npcID = "mushroom"});
    EXPECT_THAT(Requests(), testing::Not(testing::Contains("SLook(oid-mushroom)")));
}

TEST_F(TouchCtrlTest, OfTwoWhoHideEachOtherThePlayerChoosesOne) {
    auto& cards = SceneObject::Make("cards").Add<Cards>();
    cards.subscriptions.Listen<&Cards::Show>(Meetings::OnClickPlayerIcon);
    // Solan stands one unit behind ann as the camera sees them, so one tap at a height of 0.8
    // meets both.
    Resident("solan", 23, 21);
    ASSERT_TRUE(Comes("ann", 23, 20));
    Pass(1);
    Tap({23, 0.8f, 20});
    ASSERT_TRUE(Shows(UIType::TouchSelectCharacterUI));
    EXPECT_FALSE(CanMove());
    std::vector<std::string> names;
    auto& popup = UI().GetUI(UIType::TouchSelectCharacterUI)->Object();
    for (const auto* label : popup.GetAllBelow<Label>()) names.push_back(label->Text());
    EXPECT_THAT(names, ElementsAre("*solan", "ann"));
    Step();
    // The last button belongs to ann, as her name is the last label. Choosing her must show one
    // card, close the popup and let the player walk again.
    finger.Tap(popup.GetAllBelow<ButtonPlus>().back()->Object());
    Pass(0.3);
    EXPECT_THAT(cards.shown, ElementsAre("ann"));
    EXPECT_TRUE(CanMove());
    EXPECT_FALSE(UI().CheckIsShowing(UIType::TouchSelectCharacterUI));
}

TEST_F(TouchCtrlTest, KeysSteerAndHeStopsWhereTheyAreLetGo) {
    Hold({Key::D});
    Pass(1);
    EXPECT_GT(PlaceOf("me").x, 22);
    EXPECT_NEAR(PlaceOf("me").z, 20, 0.1);
    EXPECT_FALSE(IsMarked());
    // D is still down, so the two directions cancel each other out.
    Input::Post({.kind = InputEvent::KeyDown, .key = Key::Left});
    Step();
    const auto stopped = PlaceOf("me");
    // Emptied after the stop, so that the check below proves that a standing player sends nothing.
    server.TakeRequests();
    Pass(1);
    EXPECT_LT(glm::distance(PlaceOf("me"), stopped), 0.05f) << "left and right are nowhere";
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
}

TEST_F(TouchCtrlTest, HeSlidesAlongAWall) {
    // Two triangles make an upright wall at z 22, from x 10 to x 30 and 3 high. Steering slantwise
    // into it must keep him below z 22 while x still grows.
    AddWalkable({{10, 0, 22}, {10, 3, 22}, {30, 3, 22}, {10, 0, 22}, {30, 3, 22}, {30, 0, 22}});
    Hold({Key::W, Key::D});
    Pass(2);
    EXPECT_GT(PlaceOf("me").x, 22);
    EXPECT_LT(PlaceOf("me").z, 22);
}

}  // namespace
}  // namespace client
