/*
 * Lets the server show residents, creatures, things and pets and checks what they become, how they
 * move and leave, and how the player deals with them. NpcCtrl keeps those of the first three kinds
 * and PetCtrl the pets with a master. The fixture gives four ids a model each, and these models,
 * together with the type in the packet, decide what appears. Arrives sends the packet and waits,
 * ShowNpc only sends it.
 */
#include "world/actors/npc_ctrl.h"

#include "app/const.h"
#include "data/tables/rows/npc_data.h"
#include "render/spine_md.h"
#include "tests/world/actors/meadow_test.h"
#include "world/actors/follow_target.h"
#include "world/actors/meeting_places.h"
#include "world/actors/pet_ctrl.h"
#include "world/actors/scene_npc_button.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct NpcCtrlTest : MeadowTest {
    NpcCtrlTest() {
        for (const auto& [id, model] : std::map<std::string, const char*>{
                 {"solan", "Npc_001"}, {"mina", "Npc_002"}, {"fluff", "CH_m00001"}, {"shell", "Item_shell"}})
            Table<npc_data>().Alter({.npc_id = id, .npc_name = id, .npc_model_id = model, .scale = 1});
    }

    void ShowNpc(const std::string& id, int type, int x, int z, bool isExclusive = false) {
        DataPacket::CCharShowNPC packet;
        packet.guid = packet.npcId = id;
        packet.oid = "oid-" + id;
        packet.npcType = uint8_t(type);
        packet.exclusive = isExclusive;
        packet.dir = 1;
        ReceiveAt(packet, x, z);
    }
    void Quit(const std::string& guid) {
        DataPacket::CCharQuit packet;
        packet.guid = guid;
        Receive(packet);
    }
    static NpcCtrl& Npcs() { return *NpcCtrl::Instance(); }
    // Returns null if nobody has come by the time StepUntil gives up, so callers can assert on the
    // result. The step after that gives a new actor one frame before he is looked at.
    SceneActor* Arrives(const std::string& id, int type = 1, int x = 5, int z = 5, bool isExclusive = false) {
        ShowNpc(id, type, x, z, isExclusive);
        StepUntil([&] { return Npcs().FindActor(id) != nullptr; });
        Step();
        return Npcs().FindActor(id);
    }
    static std::string Nearest() {
        const auto& near = Player().sceneNpcButton;
        // The list may be empty, which is told by an empty id. Otherwise its first entry counts as
        // the nearest.
        return near.empty() ? "" : near[0].npcID;
    }
};

TEST_F(NpcCtrlTest, WhatTheServerShowsDependsOnTheModel) {
    enum Kind { Nobody, Resident, Creature, Thing };
    // Type 1 shows people and creatures, 2 things, 3 creatures, 4 whatever the model is, and 5
    // nothing. So "fluff" comes as 1, 3 and 4, but "shell" only as 2 and 4.
    struct {
        const char* id;
        int shownAs;
        Kind kind;
    } const cases[] = {{"solan", 1, Resident}, {"fluff", 1, Creature}, {"shell", 1, Nobody}, {"solan", 2, Nobody},
                       {"shell", 2, Thing},    {"fluff", 3, Creature}, {"solan", 3, Nobody}, {"solan", 4, Resident},
                       {"fluff", 4, Creature}, {"shell", 4, Thing},    {"solan", 5, Nobody}};
    for (const auto& one : cases) {
        ShowNpc(one.id, one.shownAs, 5, 5);
        // Nobody's coming cannot be waited for, so a second passes in which he would have had time
        // to appear.
        if (one.kind == Nobody)
            Pass(1);
        else
            StepUntil([&] { return Npcs().HasNpc(one.id); });
        auto* actor = Npcs().FindActor(one.id);
        const Kind kind = !actor                   ? Nobody
                          : actor->As<NpcBase>()   ? Resident
                          : actor->As<PetBase>()   ? Creature
                          : actor->As<ItemModel>() ? Thing
                                                   : Nobody;
        EXPECT_EQ(kind, one.kind) << one.id << " as " << one.shownAs;
        // Sent even if nobody came, so that every case leaves an empty scene for the next one.
        Quit(one.id);
        Step();
        EXPECT_FALSE(Npcs().HasNpc(one.id));
        EXPECT_THAT(Names(), IsEmpty());
    }
}

TEST_F(NpcCtrlTest, WhoIsShownAgainMovesAndWhoLeavesWhileHeIsComingDoesNotCome) {
    ShowNpc("fluff", 3, 5, 5);
    ShowNpc("solan", 1, 5, 5);
    // Solan is still on his way and must not turn up after this. That only fluff's name is found
    // further down proves it.
    Quit("solan");
    ASSERT_TRUE(StepUntil([] { return Npcs().GetPet("fluff") != nullptr; }));
    // The second packet does not place him anew but makes him walk. Half a second takes him from 5
    // to about 6.5, which is 3 units a second.
    ShowNpc("fluff", 3, 8, 5);
    Pass(0.5);
    EXPECT_TRUE(Npcs().GetPet("fluff")->spineMD->CheckWalking());
    EXPECT_NEAR(Npcs().GetPet("fluff")->Position().x, 6.5, 0.2);
    EXPECT_THAT(Names(), ElementsAre("*fluff"));
    EXPECT_TRUE(Arrives("solan")) << "he may be shown again";

    ASSERT_TRUE(Arrives("shell", 2));
    Notify(NotifyKey::SYNC_RECONNECT);
    Step();
    // The reconnect takes the creature away but leaves the thing where it lies.
    EXPECT_THAT(Names(), ElementsAre("*shell"));
    EXPECT_TRUE(Arrives("fluff", 3));
}

TEST_F(NpcCtrlTest, SomebodyOfTheStoryStaysUntilTheDialogueIsOver) {
    ASSERT_TRUE(Arrives("solan", 4));
    Npcs().MarkStoryNpcClicked("solan");
    Quit("solan");
    // The dialogue opens a little after he was told to leave. He has to wait for it, last through
    // its 5 seconds and go within a tenth of a second after its end.
    Pass(0.2);
    Const::Get().isDialogue = true;
    Pass(5);
    EXPECT_TRUE(Npcs().GetNpc("solan"));
    Const::Get().isDialogue = false;
    Pass(0.1);
    EXPECT_FALSE(Npcs().GetNpc("solan"));

    ASSERT_TRUE(Arrives("solan", 4));
    Npcs().MarkStoryNpcClicked("solan");
    Quit("solan");
    // Coming back cancels the leaving that was put off, or he would vanish during the 6 seconds.
    // By then the click no longer counts, so the next Quit takes him at once.
    ShowNpc("solan", 4, 5, 5);
    Pass(6);
    EXPECT_TRUE(Npcs().GetNpc("solan")) << "he has come back meanwhile";
    Quit("solan");
    Step();
    EXPECT_FALSE(Npcs().GetNpc("solan")) << "the player spoke to him too long ago";
}

TEST_F(NpcCtrlTest, CreaturesAnswerAPlayerWhoWalksIntoThemWhereThatIsTheWay) {
    ASSERT_TRUE(Comes("me", 20, 20));
    for (const int mode : {0, 1}) {
        Const::Get().monsterHitMode = mode;
        server.TakeRequests();
        ASSERT_TRUE(Arrives("fluff", 3, 20, 20));
        Pass(1);
        // Creature and player stand on the same spot in both rounds. The mode equals the number of
        // requests expected: none for 0 and a single one for 1, even though they touch for a whole
        // second.
        EXPECT_EQ(std::ranges::count(server.TakeRequests(), "SLook(oid-fluff)"), mode);
        Quit("fluff");
        Pass(0.1);
    }
}

TEST_F(NpcCtrlTest, TheButtonIsForTheNearest) {
    ASSERT_TRUE(Comes("me", 20, 20));
    auto& me = *Find("me");
    const auto nearestAt = [&](float x, bool safe = true) {
        me.FindNearNpcButton({x, 0, 20}, safe);
        return Nearest();
    };
    ASSERT_TRUE(Arrives("solan", 1, 10, 20));
    ASSERT_TRUE(Arrives("fluff", 3, 16, 20));
    ASSERT_TRUE(Arrives("shell", 2, 16, 20));
    // At x 12 solan is 2 units away and the others 4. At 14 it is the other way round, and of the
    // two at equal distance the thing wins.
    EXPECT_EQ(nearestAt(12), "solan");
    EXPECT_EQ(nearestAt(14), "shell") << "things before creatures at one distance";
    EXPECT_TRUE(Player().sceneNpcButton[0].itemModel);
    // Fluff and shell are exactly 4 units away here, which is already too far.
    EXPECT_EQ(nearestAt(20), "") << "exactly out of reach";
    Const::Get().autoWalk = AutoWalkMode::walking;
    EXPECT_EQ(nearestAt(12), "") << "while he walks by himself";
    // With safe set to false the button is found even during an automatic walk.
    EXPECT_EQ(nearestAt(12, false), "solan");
}

TEST_F(NpcCtrlTest, ThePlayerStopsWhereHeCanTalk) {
    ASSERT_TRUE(Comes("me", 20, 20));
    ASSERT_TRUE(Arrives("solan", 1, 10, 20));
    const auto stand = Npcs().GetApproachPos("solan");
    ASSERT_TRUE(stand);
    // The place lies 3.8 units from solan, on the side the player comes from.
    EXPECT_LT(glm::distance(*stand, glm::vec3(13.8f, 0, 20)), 0.1f);
    EXPECT_FALSE(Npcs().IsInTalkRange("solan"));
    auto& world = Const::Get();
    world.autoWalk = AutoWalkMode::walking;
    world.isAutoWalkByMiniMapMode = true;
    world.AutoWalkByNpcID = "solan";
    // The target is set behind solan, so the player would pass him if the talk range did not end
    // the walk. He halts at about 14, 4 units away, where the button is solan's.
    Find("me")->followTarget->target->SetPosition({5, 0, 20});  // beyond him
    ASSERT_TRUE(StepUntil([&] { return world.autoWalk == AutoWalkMode::none; }));
    EXPECT_NEAR(PlaceOf("me").x, 14, 0.2);
    EXPECT_EQ(Nearest(), "solan");

    Npcs().FaceToFace("solan");
    EXPECT_EQ(Find("me")->record->facing, Facing::Left);
    EXPECT_EQ(SceneCharacterFacingTool::TryGetIsPlayerOnRightOfTarget({10, 0, 20}), true);

    log.errors.clear();
    EXPECT_FALSE(Npcs().GetApproachPos("nobody"));
    for (const char* wrong : {"", "1,2", "1,a,3"}) {
        Table<npc_data>().Alter({.npc_id = "away", .npc_position = wrong});
        EXPECT_FALSE(NpcPositionTool::TryGetNpcWorldPos("away")) << wrong;
    }
    // One error for "nobody" and one for each of the three wrong positions.
    EXPECT_THAT(log.errors, testing::SizeIs(4));
    // Blanks around the numbers are allowed, and what follows the third number is ignored.
    Table<npc_data>().Alter({.npc_id = "away", .npc_position = " 12 , 0.5,-3,9"});
    EXPECT_EQ(NpcPositionTool::TryGetNpcWorldPos("away"), glm::vec3(12, 0.5f, -3));
}

TEST_F(NpcCtrlTest, ThingsAreTakenOnceAndTheServerHearsOfIt) {
    ASSERT_TRUE(Comes("me", 20, 20));
    ASSERT_TRUE(Arrives("shell", 2, 20, 20));
    Pass(0.5);
    auto* shell = Npcs().HitItems({20, 0, 20}, 1).at(0);
    server.TakeRequests();
    shell->EatItem("me");
    // The second call comes before the thing is gone and must not send a second request.
    shell->EatItem("me");
    Step();
    EXPECT_THAT(Names(), ElementsAre("me")) << "its name goes at once";
    Pass(3);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SLook(oid-shell)"));
    EXPECT_FALSE(Npcs().HasNpc("shell"));

    ASSERT_TRUE(Arrives("shell", 2, 24, 20, true)) << "it may lie there again";
    // This one is shown as exclusive and lies 4 units from the centre, within the radius of 5.
    // Ann's attempt leaves it there, but the player takes it by coming near.
    Npcs().HitItems({20, 0, 20}, 5).at(0)->EatItem("ann");
    Step();
    EXPECT_THAT(Names(), ElementsAre("*shell", "me")) << "it is not hers";
    Find("me")->followTarget->target->SetPosition({24, 0, 20});
    EXPECT_TRUE(StepUntil([] { return !Npcs().HasNpc("shell"); })) << "he has only to walk there";
}

TEST_F(NpcCtrlTest, PetsWalkWhereTheirMastersTakeThem) {
    DataPacket::CCharShowPet packet;
    packet.guid = packet.name = "rex";
    packet.petId = "PT00001";
    packet.masterId = "ann";
    ReceiveAt(packet, 5, 5);
    auto& pets = *PetCtrl::Instance();
    ASSERT_TRUE(StepUntil([&] { return pets.Get("rex") != nullptr; }));
    Step();
    EXPECT_THAT(Names(), ElementsAre("rex"));
    Move<DataPacket::CCharMove>("rex", 5, 8);
    Pass(2);
    EXPECT_EQ(pets.HitPet({5, 0, 8}, 0.1f), pets.Get("rex"));
    // He has left his first place, and a radius of 3 does not reach him from 3 units away.
    EXPECT_FALSE(pets.HitPet({5, 0, 5}, 3));
    PlayerSetting::Display::SetPetViewCount(0);
    Step();
    EXPECT_FALSE(pets.Get("rex")) << "the player wants to see none";
    PlayerSetting::Display::SetPetViewCount(5);
    ASSERT_TRUE(StepUntil([&] { return pets.Get("rex") != nullptr; }));
    // The server has not shown him again, so he must have been remembered, and at z 8 where he had
    // walked to, not at 5.
    EXPECT_TRUE(pets.HitPet({5, 0, 8}, 0.1f));
    Quit("rex");
    Step();
    EXPECT_FALSE(pets.Get("rex"));
    EXPECT_THAT(Names(), IsEmpty());
}

}  // namespace
}  // namespace client
