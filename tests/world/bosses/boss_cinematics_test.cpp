/*
 * Plays the scenes in which the camera films a boss while the panel of his stage opens, and checks
 * that the player gets everything back afterwards. A boss is first registered as pending, then the
 * cinematic is asked to play for a stage, and only then does the panel come. Troubles sums up what
 * is still out of order, such as hidden people, a held player or a camera that films, and is empty
 * when all is normal. Seasonal bosses and those of the nightmare event have cinematics of their
 * own.
 */
#include "app/move_hold.h"
#include "core/time_tools.h"
#include "data/tables/rows/npc_data.h"
#include "engine/anim/skeleton.h"
#include "engine/render/camera.h"
#include "net/mud_client_mgr.h"
#include "tests/support/fields.h"
#include "tests/support/pointer.h"
#include "tests/world/actors/meadow_test.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/npc_ctrl.h"
#include "world/actors/talk_bubbles.h"
#include "world/bosses/event_boss_stage_cinematic.h"
#include "world/bosses/season_boss_stage_cinematic.h"
#include "world/camera/camera_move.h"

namespace client {
namespace {

/// The player, Ann and a boss of the season, whose stage the server may open.
struct BossCinematicsTest : MeadowTest {
    BossCinematicsTest() {
        SceneObject::Make("Main Camera").Add<Camera>();
        const auto controls = Borrow<Template>("World/Controls");
        EXPECT_TRUE(StepUntil([&] { return controls.IsDone(); }));
        controls.Result()->Make(nullptr);
        CommonServices::curSceneName() = Config::SceneName::Season;
        DataPacket::CEpisodeUnlock unlock;
        unlock.epType = 1;
        unlock.epId = "EP00101";
        unlock.stageId = "SG101001";
        Receive(unlock);
        // Both bosses get the model of a creature, because type 3, which BossComes sends, shows
        // creatures only.
        for (const char* id : {"NC10001", nightmare})
            Table<npc_data>().Alter({.npc_id = id, .npc_name = id, .npc_model_id = "CH_m00001", .scale = 1});
        EXPECT_TRUE(Comes("me", 10, 10));
        EXPECT_TRUE(Comes("ann", 12, 10));
        EXPECT_TRUE(BossComes("NC10001"));
        Pass(1);
    }

    bool BossComes(const std::string& id) {
        DataPacket::CCharShowNPC show;
        show.guid = show.oid = show.npcId = id;
        show.npcType = 3;
        ReceiveAt(show, 13, 12);
        return StepUntil([id] { return NpcCtrl::Instance()->FindActor(id) != nullptr; });
    }
    void BeginNightmare() {
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        // The event began 9 seconds ago and lasts 99 more, so it is open for the whole test.
        Receive<DataPacket::CActivityCtl>(1, {"EVENT030", 1, now - 9, now + 99, now + 99, boost::json::array{}});
    }

    static CameraMove& Follower() { return *CameraMove::Instance(); }
    using MeadowTest::Shows;
    // Asks whether the picture is live and not whether the object is active. Somebody without a
    // picture counts as hidden.
    static bool Shows(const Component& someone) {
        const auto* picture = someone.Object().GetBelow<SkeletonRenderer>(Among::All);
        return picture && picture->IsLive();
    }
    /// Who is in the way of the boss, the camera and his own feet.
    static std::string Troubles() {
        std::string troubles;
        // Both characters have to be in the scene, since Find is used unchecked here. Tests that
        // lose them bring them back before asking.
        if (!Shows(*Find("ann"))) troubles += "Ann is hidden. ";
        if (!Shows(*Find("me"))) troubles += "The player is hidden. ";
        if (!CanMove()) troubles += "He cannot move. ";
        if (Follower().target != Find("me")->cameraTarget) troubles += "The camera is not with him. ";
        if (Follower().isCinematicMode || Follower().curZoom != 1) troubles += "It still films. ";
        if (Scenes::Find("SeasonBossTarget_NC10001")) troubles += "Something is left in the scene. ";
        return troubles;
    }
    static bool Address(const char* stageId = "SG101001") {
        // The registration has to come first, as the play request names only the stage and not the
        // boss.
        SeasonBossStageCinematic::RegisterPendingStageUIContext(*NpcCtrl::Instance()->FindActor("NC10001"));
        return ISeasonBossStageCinematic::Current()->TryPlayPendingStageUI(stageId);
    }
    /// The panel of his stage can be used.
    static bool IsStageReady() { return UI().CheckIsShowing(UIType::StageUI) && !Scenes::Find("InputBlocker"); }

    static constexpr const char* nightmare = "NC00040";
};

TEST_F(BossCinematicsTest, TheBossIsAloneBesideHisStage) {
    const auto& boss = *NpcCtrl::Instance()->FindActor("NC10001");
    auto& words = SceneObject::Make("words");
    // Words that somebody in the scene is saying have to disappear too while the boss is filmed.
    SetField(SceneObject::Make("chatter").Add<TalkTime>(), "talks", std::vector{Ref<SceneObject>(&words)});
    ASSERT_TRUE(Address() && Shows(UIType::StageUI));
    EXPECT_TRUE(StepUntil(IsStageReady));
    EXPECT_FALSE(words.IsActive());
    EXPECT_TRUE(Shows(boss));
    EXPECT_FALSE(Shows(*Find("ann")));
    const auto seen = Camera::Main()->View().ToViewport(boss.Position());
    // The camera leaves the boss in the lower right of the picture, at 0.8 of its width and 0.2 of
    // its height.
    EXPECT_NEAR(seen.x, 0.8, 0.02);
    EXPECT_NEAR(seen.y, 0.2, 0.02);
    EXPECT_FALSE(Address()) << "he is there already";
}

TEST_F(BossCinematicsTest, TheSceneIsThePlayersAgainWhateverComesBetween) {
    // Every case starts with the cinematic playing and breaks in after the given time: at 0.3
    // seconds the camera is still on its way, at 2 it has arrived. Two seconds later nothing may
    // be left of it, whichever way it ended.
    const struct {
        const char* name;
        double after;  // seconds
        std::function<void()> happens;
    } cases[] = {
        {"he leaves", 2, [] { Finger().Press(Key::Escape); }},
        {"he leaves on the way there", 0.3, [] { Finger().Press(Key::Escape); }},
        {"he presses twice", 0.3,
         [] {
             Finger().Press(Key::Escape);
             Finger().Press(Key::Escape);
         }},
        {"a trip closes all screens", 0.3, [] { UI().CloseNormalAll(); }},
        {"a trip closes them while the camera comes back", 2,
         [] {
             Finger().Press(Key::Escape);
             // The camera is on its way back at this moment, so closing all screens meets a return
             // that has already begun.
             Pass(0.25);
             UI().CloseNormalAll();
         }},
        {"the boss goes away", 0.3,
         [this] {
             DataPacket::CCharQuit quit;
             quit.guid = "NC10001";
             Receive(quit);
             Pass(1);
             Finger().Press(Key::Escape);
         }},
    };
    for (const auto& one : cases) {
        // Without the boss nothing can be addressed. The case that sends him away is therefore the
        // last one.
        if (!NpcCtrl::Instance()->FindActor("NC10001")) break;
        ASSERT_TRUE(Address() && Shows(UIType::StageUI)) << one.name;
        Pass(one.after);
        // Makes sure the cinematic has really changed something, or the check for no troubles
        // would prove nothing.
        EXPECT_NE(Troubles(), "") << one.name;
        one.happens();
        Pass(2);
        EXPECT_EQ(Troubles(), "") << one.name;
        EXPECT_FALSE(UI().HasAnyUI()) << one.name;
    }
}

TEST_F(BossCinematicsTest, AStageThatNeverComesKeepsNobodyWaiting) {
    ASSERT_TRUE(Address("SG999999"));
    // Playing has begun for a stage whose panel does not appear. After 7 seconds the cinematic
    // must have given up by itself.
    Pass(7);
    EXPECT_EQ(Troubles(), "");
}

TEST_F(BossCinematicsTest, APlayerWhoComesAnewIsFollowedAgain) {
    ASSERT_TRUE(Address());
    Pass(2);
    // This removes the characters in the middle of the cinematic. The new "me" has another camera
    // target, and the camera must return to that one and not to the one it followed before.
    Notify(NotifyKey::SYNC_RECONNECT);
    Step();
    ASSERT_TRUE(Comes("me", 20, 20));
    ASSERT_TRUE(Comes("ann", 12, 10));
    Finger().Press(Key::Escape);
    Pass(2);
    EXPECT_EQ(Troubles(), "");
}

TEST_F(BossCinematicsTest, AnotherStageThanThatOfTheNightmareOpensNothing) {
    BeginNightmare();
    ASSERT_TRUE(BossComes(nightmare));
    auto& boss = *NpcCtrl::Instance()->FindActor(nightmare);
    auto& nightmares = *IEventBossStageCinematic::Current();
    ASSERT_TRUE(EventBossStageCinematic::TryRegisterPendingStageUIContext(boss));
    // The touch lock is held in the name of the boss, as when he has been spoken to. The request
    // below counts as handled although no panel opens, so it has to release the lock itself, and
    // "anybody" can take it only then.
    UI().TryLockDialogueTouch("boss");
    EXPECT_TRUE(nightmares.TryPlayPendingStageUI("SG101002"));
    Pass(1);
    EXPECT_FALSE(UI().HasAnyUI());
    EXPECT_TRUE(UI().TryLockDialogueTouch("anybody")) << "the player may speak to others";

    EventBossStageCinematic::TryRegisterPendingStageUIContext(boss);
    // The second registration names a boss who is not of the nightmare. It has to drop the pending
    // one, or his stage would be opened for somebody else.
    EventBossStageCinematic::TryRegisterPendingStageUIContext(*NpcCtrl::Instance()->FindActor("NC10001"));
    EXPECT_FALSE(nightmares.TryPlayPendingStageUI("SG101002")) << "it was somebody else who answered";
}

TEST_F(BossCinematicsTest, WhoIsTakenToANightmareSeesItsStageWithOrWithoutIt) {
    BeginNightmare();
    // The round without the boss has to come first, because nothing takes him away once he is
    // there.
    for (const bool comes : {false, true}) {
        EventBossStageCinematic::RegisterPendingLoadedStageUIContext(nightmare);
        const auto way = IEventBossStageCinematic::Current()->TryCreatePendingLoadedStageUIEnterAction("SG101001");
        ASSERT_TRUE(way && way->play);
        // Set before the panel is shown, so that it opens for a cinematic.
        NextStageEntrance() = StageEntrance::BossCinematic;
        UI().ShowNext(UIType::StageUI, way->args).Forget();
        ASSERT_TRUE(Shows(UIType::StageUI));
        way->play().Forget();
        Pass(1);
        // After a second the panel is still blocked, as the boss is being waited for.
        EXPECT_FALSE(IsStageReady());
        if (comes) EXPECT_TRUE(BossComes(nightmare));
        // If he stays away, the wait ends after some seconds and the panel becomes usable without
        // any filming. If he comes, the camera is in cinematic mode by then.
        if (!comes) Pass(5);
        EXPECT_TRUE(StepUntil(IsStageReady));
        EXPECT_EQ(Follower().isCinematicMode, comes);
        UI().CloseNormalAll();
        // No time passes after the closing, so everything must be restored at once.
        EXPECT_EQ(Troubles(), "");
    }
}

}  // namespace
}  // namespace client
