/*
 * Sends the player on trips through SystemUiManager, to someone in the scene, to a facility or to
 * a boss, and checks where he walks, what the server is asked and which screen opens at the end.
 * FakeWorld takes the place of the map: it says who stands where and records the walk and whom the
 * player faces. The test itself plays the server, by waiting for a request with IsAsked() and
 * sending a packet or an event back. Longer trips run behind a curtain, the scene transition, and
 * Lifts() waits until it is gone so that one trip does not run into the next. Where a trip leads
 * depends on the scene's name, Scene001 to begin with.
 */
#include "app/const.h"
#include "core/time_tools.h"
#include "data/state/unlock_data.h"
#include "data/tables/rows/npc_data.h"
#include "game/stages/episode.h"
#include "router/btn_goto.h"
#include "router/system_ui_manager.h"
#include "router/ui_arguments.h"
#include "story/dialogue/dialogue_packet.h"
#include "tests/support/fake_world.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/world_state.h"

namespace client {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using Target = SystemUiManager::SgotoTransitionTarget;

class TripsTest : public PlayerStateTest {
 protected:
    TripsTest() {
        manager = &SceneObject::Make("router").Add<SystemUiManager>();
        CommonServices::curSceneName() = "Scene001";
        for (const char* npc : {"NC00002", "bag_main"}) Player().unlockData->SetUnlockIconAniList(npc);
        // Drops whatever the set-up has asked for, so that tests see only their own requests.
        server.TakeRequests();
    }
    static bool Lifts() {
        return StepUntil([] { return !UI().IsSceneTransitionRunning(); });
    }
    // Each look takes all requests away. Those that arrive together with the awaited one are lost
    // to later checks.
    bool IsAsked(const std::string& request) {
        return StepUntil([&] { return std::ranges::count(server.TakeRequests(), request) > 0; });
    }
    void Tell(ProtocolFunc::CMsgUIType type, const std::string& msg, boost::json::object args = {}) {
        DataPacket::CMsgUI packet;
        packet.uiType = uint8_t(type);
        packet.msg = msg;
        packet.args = {args};
        server.Send(packet);
    }
    /// A boss comes to the plaza, for an hour.
    void Announce(const std::string& episodeId, const std::string& stageId) {
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        // The activity says that the boss is there now, begun 9 seconds ago; the second packet
        // says which stage is his. Opening him in the plaza needs both.
        Receive<DataPacket::CActivityCtl>(1, {episodeId, 1, now - 9, now + 3600, now + 3600, boost::json::array{}});
        DataPacket::CEpisodeUnlock stage;
        stage.epType = EpisodeType::WorldBoss;
        stage.epId = episodeId;
        stage.stageId = stageId;
        Receive(stage);
    }

    SystemUiManager* manager;
    FakeWorld world;
};

// ---- to someone in the scene

TEST_F(TripsTest, ThePlayerWalksUnlessHeMayFly) {
    const boost::json::object hatchery{{"npc_name", "NC00002"}};
    world.AddPlace("Incubator", "NC00002", {3, 0, 4});
    UI().ShowWithUITransition(UIType::BagUI).Forget();  // which hides the scene
    ASSERT_TRUE(Shows(UIType::BagUI));
    ASSERT_TRUE(Lifts());
    // Nobody has this name. The open screen may close only once a goal is found.
    manager->MoveToNpc({{"npc_name", "NC00099"}});
    EXPECT_TRUE(UI().CheckIsShowing(UIType::BagUI)) << "nobody is called so: the player stays where he was";

    manager->SetUiEvent("move_to_npc", &hatchery);
    // The place was given a height of 0, but the goal has 2: the height is taken from the ground.
    EXPECT_EQ(world.walk, glm::vec3(3, 2, 4)) << "to the place itself while he is not there";
    EXPECT_FALSE(UI().CheckIsShowing(UIType::BagUI));
    // Once he stands in the scene himself, the goal is a spot near him instead of the place.
    world.npcs = {"NC00002"};
    manager->SetUiEvent("move_to_npc", &hatchery);
    EXPECT_EQ(world.walk, glm::vec3(1, 2, 1)) << "on the ground, near enough to talk";
    EXPECT_EQ(Const::Get().AutoWalkByNpcID, "NC00002");
    EXPECT_EQ(Const::Get().autoWalk, AutoWalkMode::walking);

    // Who may fly does not walk: the server is asked to move him.
    Player().isActiveTeleport = true;
    manager->SetUiEvent("move_to_npc", &hatchery);
    EXPECT_TRUE(IsAsked("SClick(lobby_map, NC00002)"));
    // Puts the player at the place, as the server would; the trip can then end.
    world.me = glm::vec3(3, 0, 4);
    EXPECT_TRUE(Lifts());
}

TEST_F(TripsTest, ASourceOpensAtOnceForWhoStandsThere) {
    auto& button = MakeScreen<BtnGoto>();
    world.AddPlace("Income", "NC00007");
    // Goes the whole way a player would: the button, the question, the confirmation. The short
    // wait is there because the dialog does not take presses at once.
    const auto press = [&] {
        button.SetData("src_410012_NC00007");
        Finger().Tap(button.Object().GetBelow<Button>()->Object());
        ASSERT_TRUE(Shows(UIType::ConfirmMessage));
        Pass(0.05);
        Finger().Tap("Confirm");
    };
    press();
    EXPECT_TRUE(StepUntil([&] { return world.walk.has_value(); }));
    // The screen is only noted down while he walks, to be opened when he arrives.
    EXPECT_EQ(Const::Get().PendingGotoUiEventKey, "idleincome");
    EXPECT_TRUE(Lifts());
    world.isNear = true;
    press();
    EXPECT_TRUE(Shows(UIType::FarmIdleInComeUI));
    // Nothing may be left over, neither from this press nor from the walk before, or the screen
    // would be due a second time.
    EXPECT_EQ(Const::Get().PendingGotoUiEventKey, "");
    EXPECT_TRUE(Lifts());
}

TEST_F(TripsTest, WhatTellsOfAnItemClosesOnTheWayToTheEggHunt) {
    world.AddPlace("Explore", "NC00009");
    auto& button = MakeScreen<BtnGoto>();
    bool hasLeft = false;
    // The callback runs when the player sets out, so that whoever shows the item can close.
    button.SetData("hunt_SRC00002_NC00009", [&] { hasLeft = true; });
    UI().Show(UIType::PetFilterUI).Forget();
    ASSERT_TRUE(Shows(UIType::PetFilterUI));
    button.Object().GetBelow<Button>()->Click();
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    Pass(0.05);
    Finger().Tap("Confirm");
    EXPECT_TRUE(IsAsked("SGoto(NC00009)"));
    EXPECT_TRUE(hasLeft);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::PetFilterUI)) << "nothing lies over the place";
}

TEST_F(TripsTest, ADialogueTurnsThePlayerToTheOneHeTalksTo) {
    world.npcs = {"NC00005", "NC00008"};
    // The one named in the packet is faced if he is in the scene. In the last case NC00099 is
    // missing, so the dialogue itself decides and the player turns to NC00005.
    const struct {
        const char *dialogue, *npc, *faced;
    } cases[] = {{"DG000001", "", ""},
                 {"DG000001", "NC00008", "NC00008"},
                 {"DS00000501", "NC00008", "NC00008"},
                 {"DS00000501", "NC00099", "NC00005"}};
    for (const auto& [dialogue, npc, faced] : cases) {
        // The last one faced stays recorded, so a case that turns to nobody would otherwise seem
        // to face him.
        world.faced.clear();
        Tell(ProtocolFunc::CMsgUIType::MSG_UI_NPC, dialogue, {{"npc", npc}});
        EXPECT_EQ(world.faced, faced) << dialogue << " " << npc;
    }
}

// ---- to a facility

TEST_F(TripsTest, AFacilityOpensBehindTheCurtainOnceTheServerHasMovedThePlayer) {
    // True means that the request was dealt with, even though it ended in an error.
    EXPECT_TRUE(manager->TryStartFacilityEntryTransition("NC00009"));
    // Empties the log as well, so that the check at the end sees only errors of the real trip.
    EXPECT_THAT(std::exchange(log.errors, {}), testing::SizeIs(1)) << "nobody keeps it here";
    EXPECT_FALSE(manager->TryStartFacilityEntryTransition("NC00004")) << "only from the hub";
    // The facility asked for and the one who keeps it here have different ids: a trip to NC00002
    // sends the player to NC90002.
    world.AddPlace("Incubator", "NC90002");
    ASSERT_TRUE(manager->TryStartFacilityEntryTransition("NC00002"));
    ASSERT_TRUE(IsAsked("SGoto(NC90002)"));
    // The trip waits for EggHatchMain. Another target is not its business and must leave it
    // waiting.
    EXPECT_FALSE(manager->TryHandlePendingSgotoTransition(Target::GeneMain));
    Pass(0.5);
    EXPECT_TRUE(UI().IsSceneTransitionRunning()) << "waits for the server";
    // Stands for the server's answer, which comes twice; the second must neither fail nor start
    // anything again.
    manager->SetUiEvent("egg_hatch_main");
    manager->SetUiEvent("egg_hatch_main");
    EXPECT_TRUE(Shows(UIType::EggFactoryDetailUI));
    EXPECT_TRUE(Lifts());
    EXPECT_FALSE(manager->TryHandlePendingSgotoTransition(Target::EggHatchMain)) << "that trip is over";
    EXPECT_THAT(log.errors, IsEmpty());
}

TEST_F(TripsTest, TheServerMayAnswerWithADialogueOrNotAtAll) {
    world.AddPlace("Incubator", "NC90002");
    manager->TryStartFacilityEntryTransition("NC00002");
    ASSERT_TRUE(IsAsked("SGoto(NC90002)"));
    // A dialogue in place of the screen also ends the trip, without an error.
    Tell(ProtocolFunc::CMsgUIType::MSG_UI_NPC, "DG000001", {{"npc", "0"}});
    ASSERT_TRUE(Shows(UIType::DialogueUI));
    Step(1);
    // The curtain may wait a little for him, so that the player is seen already turned the right
    // way.
    world.npcs = {"NC90002"};
    EXPECT_TRUE(Lifts());
    EXPECT_EQ(world.faced, "NC90002") << "he came a little later than the dialogue";
    EXPECT_THAT(log.errors, IsEmpty());

    manager->TryStartFacilityEntryTransition("NC00002");
    ASSERT_TRUE(IsAsked("SGoto(NC90002)"));
    // Longer than a trip waits for an answer. The curtain must lift by itself, at the cost of one
    // error, or the player would be stuck behind it.
    Step(16);
    EXPECT_TRUE(Lifts());
    EXPECT_THAT(log.errors, testing::SizeIs(1));
}

TEST_F(TripsTest, TheHubOpensFacilitiesByItself) {
    CommonServices::curSceneName() = "MainScene";
    ASSERT_TRUE(manager->TryStartFacilityEntryTransition("NC00009"));
    ASSERT_TRUE(Shows(UIType::BigMapUI));
    EXPECT_TRUE(Shows(UIType::ExploreMap));
    EXPECT_TRUE(Lifts());
    // In the hub the screens open locally; the server is not asked to move anyone.
    EXPECT_THAT(server.TakeRequests(), testing::Not(Contains(testing::StartsWith("SGoto"))));
    EXPECT_THAT(log.errors, IsEmpty());
}

TEST_F(TripsTest, InTheHubWhatSomeoneOffersOpensAtOnce) {
    CommonServices::curSceneName() = "MainScene";
    const boost::json::object market{{"npc_name", "NC00003"}};
    // Two entrances to the same behaviour: an event with the name of someone, and a trip by his
    // id. Neither walks in the hub.
    const std::pair<std::function<void()>, UIType> ways[] = {
        {[&] { manager->SetUiEvent("move_to_npc", &market); }, UIType::StoreUI},
        {[&] { manager->TryStartPlayerNavigation("NC00007"); }, UIType::FarmIdleInComeUI}};
    for (const auto& [go, screen] : ways) {
        // Opened first to prove that the trip clears what lay over the scene.
        UI().Show(UIType::BagUI).Forget();
        ASSERT_TRUE(Shows(UIType::BagUI));
        go();
        EXPECT_TRUE(Shows(screen));
        EXPECT_TRUE(Lifts());
        EXPECT_FALSE(UI().CheckIsShowing(UIType::BagUI));
    }
    server.TakeRequests();
    EXPECT_TRUE(manager->TryStartPlayerNavigation("NC00012"));
    // This one opens no screen of his own. The trip asks for the menu of the cup, and the curtain
    // lifts without waiting for a choice.
    EXPECT_TRUE(IsAsked("SLook(NC99002)")) << "which ways lead into the cup";
    EXPECT_TRUE(Lifts());
    EXPECT_FALSE(UI().HasAnyUI());

    // The hint is a popup text, and this screen has to be open for its texts to be counted.
    UI().Show(UIType::PopupMsgUI).Forget();
    ASSERT_TRUE(Shows(UIType::PopupMsgUI));
    EXPECT_TRUE(manager->TryStartPlayerNavigation("NC00099"));
    const auto& popups = *UI().GetUI(UIType::PopupMsgUI)->Object().FindDeep("_Node@TextContainer");
    EXPECT_TRUE(StepUntil([&] { return popups.ChildCount() > 0; })) << "only the plaza has him";
    // False leaves the opening to the caller, since no trip is needed for it.
    EXPECT_FALSE(manager->TryStartPlayerNavigation("coin_store")) << "opens over what shows";
}

TEST_F(TripsTest, WhoKeepsTheResourceMapOpensItInTheHub) {
    Player().character->race = Player().character->gender = 1;
    Table<npc_data>().Alter({.npc_id = "NC99011", .npc_server = 1});
    // Starts outside the hub, so the trip first loads the hub and only then looks at the keeper
    // there.
    CommonServices::curSceneName() = "Scene002";
    ASSERT_TRUE(manager->TryStartPlayerNavigation("NC00015"));
    ASSERT_TRUE(IsAsked("SLook(NC99011)"));
    // Comes in the packet that otherwise names a dialogue, but opens the map.
    Tell(ProtocolFunc::CMsgUIType::MSG_UI_NPC, "ResourceMap");
    EXPECT_TRUE(Shows(UIType::BigMapUI));
    EXPECT_TRUE(Lifts());
    EXPECT_THAT(log.errors, IsEmpty());
}

TEST_F(TripsTest, AHubThatDoesNotLoadLeavesThePlayerWhereHeIs) {
    // Takes the hub's file away, so that loading it fails.
    Lose("Scenes/MainScene.json");
    // Opens a real scene, so that there is one to remain in after the failure.
    CommonServices::curSceneName() = Scenes::Open("Scene002").Name();
    ASSERT_TRUE(manager->TryStartPlayerNavigation("idleincome"));
    // Waits until the curtain has begun to fall. Without this, Lifts() would be true at once,
    // before the trip had started.
    ASSERT_TRUE(StepUntil([] { return UI().IsSceneTransitionRunning(); }));
    EXPECT_TRUE(Lifts());
    EXPECT_EQ(CommonServices::curSceneName(), "Scene002");
    EXPECT_FALSE(UI().CheckIsShowing(UIType::FarmIdleInComeUI));
    // Even with the hub's name set by hand, the failed trip must not count as arrived.
    CommonServices::curSceneName() = "MainScene";
    EXPECT_FALSE(manager->TryKeepPlayerNavigationMainScene(1, false)) << "that trip is over";
}

// ---- to a boss

struct FakeCamera : IBossStageCamera {
    struct Way : Session {
        explicit Way(FakeCamera& of) : camera(of) {}
        Task<bool> PlayStageUIEnterAsync(std::function<void()> openStageUI) override {
            if (camera.isBroken) throw std::runtime_error("no picture");
            openStageUI();
            // The value goes in as a parameter, which the coroutine keeps for itself; a capture
            // would be gone together with the temporary lambda.
            return [](bool shown) -> Task<bool> { co_return shown; }(true);
        }
        void RestoreImmediately() override { camera.isRestored = true; }
        // Only a reference, so the camera has to outlive the sessions it hands out.
        FakeCamera& camera;
    };
    std::optional<bool> IsPlayerOnRight(const std::string&) const override { return isOnRight; }
    std::shared_ptr<Session> TryCreate(const std::string&, const BossStageCameraConfig& made) override {
        config = made;
        return std::make_shared<Way>(*this);
    }
    // No value means that the player's side is not known.
    std::optional<bool> isOnRight;
    bool isBroken = false, isRestored = false;
    BossStageCameraConfig config;
};

TEST_F(TripsTest, TheCameraGoesToTheBossOfThePlaza) {
    const boost::json::object boss{{"ep_id", "EP02002"}};
    manager->SetUiEvent("ui_world_boss", &boss);
    EXPECT_THAT(log.errors, testing::SizeIs(1)) << "the server has not told of his stage";
    Announce("EP02002", "SG103002");

    FakeCamera camera;
    camera.isOnRight = false;
    manager->SetUiEvent("ui_world_boss", &boss);
    // With the player on the left, the boss is placed far to the right, at 0.82 of the width.
    EXPECT_EQ(camera.config.TargetFixedRatioViewport, glm::vec2(0.82f, 0.15f));
    EXPECT_EQ(world.faced, "NC00022");
    EXPECT_TRUE(Shows(UIType::StageUI));
    // The way throws before the screen opens, so whoever started it has to put the camera back.
    camera.isBroken = true;
    manager->SetUiEvent("ui_world_boss", &boss);
    EXPECT_TRUE(camera.isRestored);
}

TEST_F(TripsTest, ABossIsVisitedWhileHeIsThere) {
    world.AddPlace("Boss", "NC00022");
    // Nothing has been announced yet, so no trip may start.
    manager->OpenWorldBossActivity("EP02002");
    EXPECT_FALSE(UI().IsSceneTransitionRunning()) << "he rests";
    Announce("EP02002", "SG103002");
    manager->OpenWorldBossActivity("EP02002");
    // In the plaza he walks there; in the hub below, the stage opens without a walk.
    EXPECT_TRUE(StepUntil([this] { return world.walk.has_value(); }));
    EXPECT_TRUE(Lifts());

    CommonServices::curSceneName() = "MainScene";
    manager->OpenWorldBossActivity("EP02002");
    // Set for this one opening only, and back to Plain once the screen has used it.
    EXPECT_EQ(NextStageEntrance(), StageEntrance::Boss);
    EXPECT_TRUE(Lifts());
    EXPECT_TRUE(Shows(UIType::StageUI));
    EXPECT_EQ(Scenes::Find("Background")->GetTransform().LocalScale().x, 1) << "the eye has stepped back from him";
    EXPECT_EQ(NextStageEntrance(), StageEntrance::Plain);

    manager->OpenCurrentPlazaWorldBossStage();
    EXPECT_FALSE(UI().IsSceneTransitionRunning()) << "the server names none";
    DataPacket::CMiniMap flag;
    // The map's flag is how the server says which boss is in the plaza now.
    flag.cmd = MiniMap::UnlimitedHealthBoss2;
    flag.flag = 1;
    Receive(flag);
    manager->OpenCurrentPlazaWorldBossStage();
    EXPECT_TRUE(UI().IsSceneTransitionRunning());
    EXPECT_TRUE(Lifts());
}

// Stands for the scene of an event boss that waits for its stage to load. It hands out an entrance
// only while awaited, and the manager has to play it and then clear the wait.
struct FakeEventBoss : IEventBossStageCinematic {
    void ClearPendingStageUIContext(const std::string&) override {}
    bool TryPlayPendingStageUI(const std::string&) override { return false; }
    void ClearPendingLoadedStageUIContext(const std::string&) override { isAwaited = false; }
    std::optional<Entrance> TryCreatePendingLoadedStageUIEnterAction(const std::string& stageId) override {
        if (!isAwaited) return {};
        return Entrance{.args = stageId, .play = [this] {
                            // Notes whether the curtain was already gone; played too early, this
                            // stays false. It writes into the object, which must therefore live
                            // until the entrance has been played.
                            isPlayed = !UI().IsSceneTransitionRunning();
                            return Task<>();
                        }};
    }
    bool isAwaited = false, isPlayed = false;
};

TEST_F(TripsTest, TheServerOpensStages) {
    const boost::json::object stage{{"stage_id", "SG103002"}};
    manager->SetUiEvent("ui_stage", &stage);
    EXPECT_THAT(log.errors, testing::SizeIs(1)) << "one that the player does not know";
    // The same event works once the stage has been unlocked by the server's packets.
    Announce("EP02002", "SG103002");
    manager->SetUiEvent("ui_stage", &stage);
    EXPECT_TRUE(Shows(UIType::StageUI));
    UI().CloseNormalAll();

    FakeEventBoss boss;
    boss.isAwaited = true;
    EXPECT_FALSE(manager->StartSgotoTransition("", Target::StageUI));
    // The trip waits for a stage screen, so the event below is its answer and opens the stage
    // behind the curtain.
    ASSERT_TRUE(manager->StartSgotoTransition("NC00040", Target::StageUI));
    ASSERT_TRUE(IsAsked("SGoto(NC00040)"));
    manager->SetUiEvent("ui_stage", &stage);
    EXPECT_TRUE(Shows(UIType::StageUI));
    EXPECT_TRUE(Lifts());
    EXPECT_TRUE(StepUntil([&] { return boss.isPlayed; })) << "once the curtain is up";
    EXPECT_FALSE(boss.isAwaited);
}

TEST_F(TripsTest, ANightmareBossIsFoughtWhileHisActivityRuns) {
    // Without the running activity nothing starts.
    manager->OpenNightmareWorldBossStage("SG201001");
    EXPECT_FALSE(UI().IsSceneTransitionRunning());
    const auto now = TimeHelper::GetCurrentServerTimestamp();
    Receive<DataPacket::CActivityCtl>(1, {"EVENT030", 1, now - 9, now + 99, now + 99, boost::json::array{}});
    // Unlike the boss of the plaza, this one needs only the activity and no packet about his
    // stage.
    manager->OpenNightmareWorldBossStage("SG201001");
    EXPECT_TRUE(Shows(UIType::StageUI)) << "from wherever the player is";
    EXPECT_TRUE(Lifts());
}

// Stands for the season's boss whom the player has just spoken to. Asking for him takes him out,
// so one message at most is put into his mouth.
struct FakeSeasonBoss : ISeasonBossStageCinematic {
    void ClearPendingStageUIContext(const std::string&) override { addressed.clear(); }
    std::string TryConsumePendingNpcDialogueContext(const std::string&) override {
        return std::exchange(addressed, {});
    }
    bool TryPlayPendingStageUI(const std::string&) override { return !std::exchange(addressed, {}).empty(); }
    std::string addressed;
};

TEST_F(TripsTest, ABossOfTheSeasonSaysHintsHimself) {
    using enum ProtocolFunc::CMsgUIType;
    FakeSeasonBoss boss;
    boss.addressed = "NC10003";
    // The first line is the command of the button, the second the hint. As someone was addressed,
    // he says it in a dialogue instead of a message box.
    Tell(MSG_UI_TIP, "ok\nCome back tomorrow");
    EXPECT_TRUE(Shows(UIType::DialogueUI));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage));
    // The same packet again: the first one has used the address up, so the ordinary box appears.
    Tell(MSG_UI_TIP, "ok\nCome back tomorrow");
    EXPECT_TRUE(Shows(UIType::ConfirmMessage)) << "nobody was addressed";
    boss.addressed = "NC10003";
    // A question must drop the address too, or a later hint would be said by someone the player
    // has long left.
    Tell(MSG_UI_SURE, "yes");
    EXPECT_EQ(boss.addressed, "");
}

}  // namespace
}  // namespace client
