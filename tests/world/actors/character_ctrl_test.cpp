/*
 * Sends server packets about characters into a running scene and checks what the player then sees
 * of them. Most cases bring somebody in with Comes, or with Show if the gap before he is ready
 * matters, then send moves, quits or a new look and let time run with Pass, Step or StepUntil.
 * Places, name plates, components and requests to the server tell the result. The cases share the
 * meadow of MeadowTest, in which the player himself has the guid "me".
 */
#include "world/actors/character_ctrl.h"

#include "app/const.h"
#include "app/move_hold.h"
#include "engine/anim/animator.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"
#include "render/spine_md.h"
#include "router/neighbours.h"
#include "tests/world/actors/meadow_test.h"
#include "world/actors/follow_pet.h"
#include "world/actors/follow_target.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using CharacterCtrlTest = MeadowTest;

TEST_F(CharacterCtrlTest, WhoLeavesOrMovesWhileHeIsStillComingDoesSo) {
    Show("ghost", 5, 5);
    Show("ann", 5, 5);
    // Nobody has waited for ann yet, so this move and the second Show below reach somebody who is
    // still coming. The last word must win: she ends at x 12, not at 5 or 9, and the second Show
    // must not make a second ann.
    Move<DataPacket::CCharMove>("ann", 9, 9);
    Show("ann", 12, 5);
    DataPacket::CCharQuit quit;
    quit.guid = "ghost";
    Receive(quit);
    ASSERT_TRUE(StepUntil([] { return IsThere("ann"); }));
    Pass(1);
    EXPECT_NEAR(PlaceOf("ann").x, 12, 0.1);
    EXPECT_EQ(Scenes::FindAll<CharacterBase>().size(), 1u) << "neither a ghost nor a twin";
    EXPECT_THAT(Names(), ElementsAre("ann"));
    EXPECT_TRUE(Comes("ghost")) << "he may come again";

    // A reconnect takes everybody away, name plates included. The guid must be free afterwards, or
    // the last line would wait in vain.
    Notify(NotifyKey::SYNC_RECONNECT);
    Step();
    EXPECT_THAT(Names(), IsEmpty());
    EXPECT_TRUE(Comes("ann"));
}

TEST_F(CharacterCtrlTest, ASceneMayEndWhileSomebodyIsStillComing) {
    auto& catalog = SmallWorld::InstallWithTroubles();
    Character look("ann", "ann", 1, 1);
    look.UpdateModelInfo();
    // Each round holds back one file, first that of the model and then that of the animator, so
    // that the scene ends at two different points of her loading.
    for (const auto& late : {look.AddressableName + ".json", "Controller/" + look.Animator + ".json"}) {
        catalog.Hold(late);
        Show("ann", 5, 5);
        // The read shows that loading has got as far as the held file. Find without IsThere then
        // tells that she is known but not ready, which is the state the scene has to end in.
        ASSERT_TRUE(StepUntil([&] { return std::ranges::count(catalog.reads, late) > 0; }));
        ASSERT_TRUE(Find("ann") && !IsThere("ann"));
        CharacterCtrl::Instance()->Object().Destroy();
        Step();
        // The file arrives only after its scene is gone. Whatever was waiting for it has to give
        // up without logging an error.
        catalog.Finish(late);
        Pass(0.5);
        EXPECT_THAT(log.errors, IsEmpty()) << late;
        // The controller went with the destroyed object, so the next round and the last Comes need
        // new people.
        AddPart("World/People");
        Step();
    }
    EXPECT_TRUE(Comes("ann")) << "in the next one";
}

TEST_F(CharacterCtrlTest, WhatHappensBehindAScreenIsSeenAfterwards) {
    ASSERT_TRUE(Comes("ann", 5, 5));
    auto& scene = CharacterCtrl::Instance()->Object();
    scene.SetActive(false);
    // Others walk about 5 units a second, so 25 units would take some 5 seconds. She has half a
    // second and is there as soon as the scene is active again, before another step runs.
    Move<DataPacket::CCharMove>("ann", 30, 5);
    Show("bob", 5, 5);
    Pass(0.5);
    EXPECT_FALSE(Find("bob"));
    scene.SetActive(true);
    EXPECT_NEAR(PlaceOf("ann").x, 30, 0.1) << "she has walked on meanwhile";
    EXPECT_TRUE(StepUntil([] { return IsThere("bob"); }));
}

TEST_F(CharacterCtrlTest, WhoIsToLeaveDoesNotComeFromBehindAScreen) {
    ASSERT_TRUE(Comes("me", 5, 5));
    auto& scene = CharacterCtrl::Instance()->Object();
    scene.SetActive(false);
    Show("bob", 5, 5);
    // Bob has no character yet, only a pending arrival. RemoveOthers must drop that as well, or he
    // would appear once the scene is active, while "me" has to stay.
    CharacterCtrl::Instance()->RemoveOthers();
    scene.SetActive(true);
    Pass(0.5);
    EXPECT_THAT(Names(), ElementsAre("me"));
    EXPECT_FALSE(Find("bob"));
}

TEST_F(CharacterCtrlTest, OthersWalkToWhereTheServerSaysAndLookThere) {
    ASSERT_TRUE(Comes("ann", 10, 10));
    const auto isWalking = [] { return Find("ann")->spineMD->modelAnim->GetAnimator()->GetBool("Walk1"); };
    Move<DataPacket::CCharMove>("ann", 5, 10);
    Pass(0.5);
    EXPECT_TRUE(isWalking());
    EXPECT_EQ(Find("ann")->record->facing, Facing::Left);
    // Half a second takes her from 10 to about 7.5. After one second more she could have gone 7.5
    // units, so she has reached 5 and stands still.
    EXPECT_NEAR(PlaceOf("ann").x, 7.5, 0.5);
    Pass(1);
    EXPECT_FALSE(isWalking());
    EXPECT_NEAR(PlaceOf("ann").x, 5, 0.11);
    Move<DataPacket::CCharForceMove>("ann", 20, 20);
    EXPECT_NEAR(PlaceOf("ann").x, 20, 0.1) << "at once";
}

TEST_F(CharacterCtrlTest, TheServerHearsOfEveryUnitThatThePlayerWalks) {
    ASSERT_TRUE(Comes("me", 10, 10));
    Pass(0.2);
    // Drops what his arrival has sent, so that the list below holds the walk alone.
    server.TakeRequests();
    auto& target = Find("me")->followTarget->target;
    target->SetPosition({12.5, 0, 10});
    Pass(3);
    // He walks from 10 to 12.5 and reports 11 and 12. The last half unit is no full one and goes
    // unreported, however long he stands there.
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SMoveTo(11, 0, 10, 0, 0)", "SMoveTo(12, 0, 10, 0, 0)"));

    target->SetPosition({30, 0, 10});
    Pass(0.5);
    // The hold works by merely existing. He is still on his way to x 30 here, and one step is
    // enough to stop him before his place is noted.
    MoveHold screen;
    Step();
    const auto stopped = PlaceOf("me");
    Pass(0.5);
    EXPECT_EQ(PlaceOf("me"), stopped) << "a screen has opened";
}

TEST_F(CharacterCtrlTest, ThePlayerSeesAsManyAsHeWants) {
    ASSERT_TRUE(Comes("me"));
    ASSERT_TRUE(Comes("ann"));
    // The setting is no head count: with 2 ann goes although there are only two characters, and
    // with 0 she returns. The player's own character stays in both cases.
    PlayerSetting::Display::characterViewCount.Set(2);
    Step();
    EXPECT_FALSE(Find("ann"));
    EXPECT_TRUE(Find("me"));
    // She is hidden when this move comes, yet it must be remembered, as she returns at x 20
    // without being shown again by the server.
    Move<DataPacket::CCharMove>("ann", 20, 20);
    PlayerSetting::Display::characterViewCount.Set(0);
    ASSERT_TRUE(StepUntil([] { return IsThere("ann"); }));
    EXPECT_NEAR(PlaceOf("ann").x, 20, 0.1);
}

TEST_F(CharacterCtrlTest, APlayerMayHaveTurnedIntoACreature) {
    DataPacket::CCharShow packet;
    packet.guid = packet.gid = "ann";
    packet.race = packet.gender = 1;
    // The first entry of data turns the person herself into a creature. The second and third, used
    // in the next test, give her creatures that follow.
    packet.data = {"PT00001", "0", "0", "0", 1, 1};
    ReceiveAt(packet, 10, 10);
    ASSERT_TRUE(StepUntil([] { return IsThere("ann") && Find("ann")->isPet; }));
    Step();
    EXPECT_EQ(Find("ann")->Object().GetAllBelow<SpineMD>().size(), 1u) << "the person is gone";
    Move<DataPacket::CCharMove>("ann", 5, 10);
    Pass(0.5);
    EXPECT_TRUE(Find("ann")->spineMD->CheckWalking());
    SceneObject::Make("Main Camera").Add<Camera>().GetTransform().SetPosition({8, 1, -10});
    const auto* plate = Scenes::FindAll<CharacterInfo>().at(0);
    Step();
    const auto before = plate->GetTransform().Position();
    Pass(0.3);
    EXPECT_NE(plate->GetTransform().Position(), before) << "the name goes along";
}

TEST_F(CharacterCtrlTest, CreaturesWalkBehindTheirMasterAndLeaveWithHim) {
    const auto show = [this](const char* creature) {
        DataPacket::CCharShow packet;
        packet.guid = "ann";
        packet.race = packet.gender = 1;
        packet.data = {"0", creature, "PT00002", "0", 1, 1};
        ReceiveAt(packet, 10, 10);
    };
    const auto count = [] { return Scenes::FindAll<FollowPet>().size(); };
    show("PT00001");
    ASSERT_TRUE(StepUntil([&] { return count() == 2; }));
    Move<DataPacket::CCharMove>("ann", 20, 10);
    Pass(4);
    // Ten units take her about 2 of the 4 seconds, and the rest lets the creatures catch up. They
    // stand in a row, 2.9 units apart: 20, 17.1 and 14.2.
    auto places = std::vector{PlaceOf("ann").x};
    for (const auto* pet : Scenes::FindAll<FollowPet>()) places.push_back(pet->GetTransform().Position().x);
    EXPECT_THAT(places, ElementsAre(testing::FloatNear(20, 0.2f), testing::FloatNear(17.1f, 0.2f),
                                    testing::FloatNear(14.2f, 0.2f)));
    // The same guid is shown again with "0" for the first creature. That one goes and the second
    // stays.
    show("0");
    EXPECT_TRUE(StepUntil([&] { return count() == 1; }));
    Notify(NotifyKey::CloseAllCharacter);
    Step();
    EXPECT_EQ(count(), 0u);
}

TEST_F(CharacterCtrlTest, ClothesComeAndGoAndHisOwnHairStays) {
    ASSERT_TRUE(Comes("ann"));
    const auto& look = *Find("ann")->record;
    DataPacket::CAvatarList list;
    list.guid = "ann";
    list.hair = "HAIR1";
    list.hat = "AT21001";
    Receive(list);
    DataPacket::CAvatarChange change;
    change.guid = "ann";
    change.idx = 2;
    change.model = "AT22001";
    Receive(change);
    EXPECT_TRUE(look.IsWearingAvatarPart(2, "AT22001"));
    // A model of "0" empties the slot. Only slot 2 may change: the hat in slot 1 and the hair from
    // the list have to survive.
    change.model = "0";
    Receive(change);
    EXPECT_FALSE(look.IsWearingAvatarPart(2, "AT22001"));
    EXPECT_EQ(look.defaultHair, "HAIR1");
    EXPECT_TRUE(look.IsWearingAvatarPart(1, "AT21001"));
}

TEST_F(CharacterCtrlTest, TheServerLeadsThePlayerToPeopleAndPlaces) {
    // Answers for the people of the scene as long as it exists, since it is never handed to
    // anybody. Only NC1 has a place to be approached at, so an order for NC9 depends on its
    // coordinates.
    struct FakeNpcs : INpcCtrl {
        bool HasNpc(const std::string&) const override { return true; }
        bool IsInTalkRange(const std::string&) const override { return false; }
        std::optional<glm::vec3> GetApproachPos(const std::string& id) const override {
            return id == "NC1" ? std::optional(glm::vec3(30, 0, 30)) : std::nullopt;
        }
        void FaceToFace(const std::string&) override {}
    } npcs;
    ASSERT_TRUE(Comes("me", 10, 10));
    // NC1 is met at his approach place, with or without coordinates. For NC9 the goal lies 1.5
    // units from the given x towards the player at x 10: 20.5 gives 19, 5 gives 6.5 and 39.5 gives
    // 38. No id is kept for him, as he is not found.
    struct {
        const char* order;
        glm::vec3 goal;
        const char* npc;
    } const cases[] = {{"NC1", {30, 0, 30}, "NC1"},
                       {"NC1,0,0", {30, 0, 30}, "NC1"},
                       {"NC9,20.5,0", {19, 0, 0}, ""},  // on his side of it
                       {"NC9,5,8", {6.5, 0, 8}, ""},
                       {"NC9,39.5,8", {38, 0, 8}, ""}};
    for (const auto& one : cases) {
        DataPacket::CNavigation packet;
        packet.npc_id = one.order;
        Receive(packet);
        EXPECT_LT(glm::distance(Const::Get().aiTargetPos, one.goal), 0.01f) << one.order;
        EXPECT_EQ(Const::Get().AutoWalkByNpcID, one.npc) << one.order;
    }
    const auto goal = Const::Get().aiTargetPos;
    // An empty order, somebody without a place, a single coordinate and coordinates that are no
    // numbers. Each has to log exactly one error and leave the former goal alone.
    for (const char* wrong : {"", "NC2", "NC1,5", "NC1,a,b"}) {
        log.errors.clear();
        DataPacket::CNavigation packet;
        packet.npc_id = wrong;
        Receive(packet);
        EXPECT_THAT(log.errors, testing::SizeIs(1)) << wrong;
        EXPECT_EQ(Const::Get().aiTargetPos, goal) << wrong;
    }
}

}  // namespace
}  // namespace client
