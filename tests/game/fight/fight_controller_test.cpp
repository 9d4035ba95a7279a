/*
 * Runs whole fights through FightController against a simulated server, with FakeStage standing in
 * for both the field and the overlay. A test asks for a fight with Reply, and PlayUntil then moves
 * client and server on together, frame by frame, passing the client's requests to the game and its
 * answers back. What the controller tells the stage is kept there as text or in maps by location,
 * and the tests look for it afterwards. Random draws are scripted so that luck does not decide a
 * test. Setting lost makes one kind of request vanish on its way.
 */
#include "game/fight/fight_controller.h"

#include "engine/base/random.h"
#include "engine/scene/transform.h"
#include "game/fight/screens/fight_result_info.h"
#include "net/mud_server_mgr.h"
#include "standin/game.h"
#include "tests/support/player_state.h"
#include "tests/support/screens.h"
#include "ui/framework/neighbours.h"

namespace client {
namespace {

using Flow = FightController::Flow;
using testing::AllOf;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

/// A field and a screen that only note what they are told.
class FakeStage : public IFightField, public IFightOverlay {
 public:
    // Grows over the whole test and is not cleared, so finding a text here says that it was told
    // at some time, not when.
    std::vector<std::string> told;
    // Both are keyed by location. While health is updated place by place, targets is replaced as a
    // whole with each offer.
    std::map<int, int> health, targets;
    std::map<int, int> fighters;  ///< by where they are shown: the server's place
    int numbers = 0;
    // The countdown does not run here: its callback is only kept, and a test calls it when the
    // time should be up.
    std::function<void()> atEnd;
    Ref<SceneObject> fieldObject;  ///< goes with its scene
    Ref<FightResultInfo> result;

 private:
    template <class... Values>
    void Note(std::string_view format, const Values&... values) {
        told.push_back(Format(format, values...));
    }

    SceneObject& Fighters() override {
        // The reference empties when the scene takes the object away, so each new fight gets a
        // fresh one.
        if (!fieldObject) fieldObject = &SceneObject::Make("field");
        return *fieldObject;
    }
    glm::vec3 GetPosition(int location) const override { return {location, 0, 0}; }
    glm::vec3 Right() const override { return {1, 0, 0}; }
    void AddMember(const Fighter&) override {}
    void RemoveMember(const Fighter&) override {}
    void ClearMembers() override {}
    void ResetCameraPosition() override {}
    void ActiveVolume(bool) override {}

    void Begin(bool isRealTime) override { Note("begin {0}", isRealTime); }
    void SetAuto(bool) override {}
    void SetProgress(int wave, int round, int) override { Note("wave {0} round {1}", wave, round); }
    void SetStageEffects(const Stage&) override {}
    void DisplayCenter(bool) override {}
    Task<> ShowVersus(FightPlayerData own, FightPlayerData other) override {
        Note("{0} against {1}", own.name, other.name);
        // The task never finishes, so a fight that waited for the picture without a limit would
        // get stuck; the duel below has to reach Perform all the same.
        return []() -> Task<> { co_await Until([] { return false; }); }();  // a picture never comes
    }
    void HideVersus() override {}
    void SetBoss(const Fighter* boss) override {
        if (boss) Note("boss {0}", boss->data->id);
    }
    // Only whether there are points is noted, as \"score True\" or \"score False\", so tests do
    // not depend on the exact sum.
    void UpdateScore(int score) override { Note("score {0}", score > 0); }
    void DisplayUlt(bool shows) override {
        if (shows) Note("warning");
    }
    void StartCountdown(int, std::function<void()> then) override { atEnd = std::move(then); }
    void StopCountdown() override {}
    void MarkCountdown() override {}
    FightResultInfo& Result() override {
        if (!result) result = &MakeScreen<FightResultInfo>();
        return *result;
    }

    void ShowFighter(const Fighter& fighter, bool) override {
        // In a duel seen from the right, the key is 1 where the value is 4. Elsewhere the tests
        // use one number for both.
        fighters[fighter.location] = fighter.data->location;
        health[fighter.location] = fighter.fightQuality.Hp;
    }
    void HideFighter(int location) override { fighters.erase(location); }
    void SwapFighters(const Fighter& front, const Fighter& rear) override {
        Note("{0} for {1}", front.data->id, rear.data->id);
    }
    void ShowNumber(int, int, int, int) override { ++numbers; }
    void ShowStatus(int location, FightStatusType status) override { Note("mark {0} at {1}", int(status), location); }
    void SetHp(int location, int value, int) override { health[location] = value; }
    void SetShield(int, int, int) override {}
    void SetHitShield(int, int) override {}
    void SetDead(int location, bool isDead) override { Note("{0} {1}", location, isDead ? "falls" : "rises"); }
    void ShowBuffer(int location, const std::string& iconKey, const std::string&) override {
        Note("{0} at {1}", iconKey, location);
    }
    void RemoveBuffer(int, const std::string&) override {}
    void ClearBuffers(int) override {}

    void ActiveSource(int location, bool canChoose) override {
        if (canChoose) Note("choose for {0}", location);
    }
    void DisplayBottom(bool) override {}
    void OpenCommands(const Fighter& fighter, float angle) override {
        // The angle is cut to a whole number, so that a test can look for a plain text such as
        // \"open 1 at 60\".
        Note("open {0} at {1}", fighter.location, int(angle));
    }
    void CloseCommands(const Fighter& fighter) override { Note("close {0}", fighter.location); }
    void SetCommand(const Fighter&) override {}
    void ShowTargets(const std::map<int, int>& offered) override { targets = offered; }
    void ConfirmTarget(int location) override { Note("target {0}", location); }
    void SetCommanderSkill(const CommanderSkill*) override {}
    void SetCommanderEnergy(int, bool) override {}
    void SelectCommanderSkill(bool) override {}
    void ShowCommanderSkill(const std::string&) override { Note("commander"); }
};

/// The client with a server that really rolls fights.
class FightTest : public PlayerStateTest {
 protected:
    // PlaceOf can be handed over here, before the members exist, because it is static.
    FightTest() : PlayerStateTest(&PlaceOf) {
        ServiceInstance::Default().GetService<FightManager>();
        Fight();
        CommonServices::curSceneName() = "MainScene";
        // Closes the circle: what the simulated player is sent arrives at the client as a frame
        // from its server. PlayUntil carries the other direction.
        player.send = [this](ByteView frame) { server.SendFrame(frame); };
        PlayerSetting::Fight::IsAutoPlay.Set(true);
        Random::Script(std::vector<double>(20'000, 0.5));  // neither luck nor bad luck
    }
    /// Only the scenes are small, and the screen over the fight leaves its work to the test's own.
    static std::string PlaceOf(const std::string& address) {
        if (address == "UI/FightUI.json") return "tests/catalog/UI/BareScreen.json";
        return address.starts_with("Scenes/") ? SmallWorld::PlaceOf(address) : "catalog/" + address;
    }
    static FightController& Fight() { return FightController::Get(); }

    /// Frames with what the server answers, until the condition holds. The player reads how to fight first.
    template <class Condition>
    bool PlayUntil(Condition condition) {
        // The limit is 5000 frames of 0.2 seconds, or 1000 seconds of game time, so a condition
        // that never comes true ends in a failed test and not in an endless loop.
        for (int frame = 0; frame < 5000; ++frame) {
            if (condition()) return true;
            std::this_thread::sleep_for(std::chrono::microseconds(100));  // for what is being loaded
            Step(0.2);
            if (UI().CheckIsShowing(UIType::WebViewerUI)) UI().Close(UIType::WebViewerUI);
            // The server's clock gets the same 0.2 seconds as the client's, or their time limits
            // would drift apart.
            game.Pass(0.2);
            for (const auto& request : server.ReadRequests()) {
                // Counted before the check for lost, so Sent also tells of requests that the
                // server never hears.
                ++requests[request.packetId];
                if (request.packetId != lost) game.Answer(player, request);
            }
        }
        return false;
    }
    bool PlayUntil(Flow flow) {
        // The flow is looked at once per frame, so a phase that starts and ends within one frame
        // goes unnoticed.
        return PlayUntil([flow] { return Fight().GetFlow() == flow; });
    }
    void Reply(const std::string& what) { CommonServices::ServerManager().SInput.SendData("reply " + what); }
    template <class Packet>
    int Sent() {
        // The number comes from a default packet, and a kind that was never sent counts as 0.
        return requests[Packet().Id()];
    }

    FakeStage stage;
    standin::Game game;
    // Has to stay below game, since members are set up in the order of their declaration and this
    // one refers into it.
    standin::Player& player = game.PlayerOf("user-settled");
    std::map<int, int> requests;
    int lost = 0;  // the server hears nothing of these
};

TEST_F(FightTest, PlaysByItselfThroughAllWavesAndGoesHome) {
    Reply("spar");
    ASSERT_TRUE(PlayUntil(Flow::Perform));
    // The question is opened and left unanswered on purpose: the end of the fight has to take it
    // away.
    Fight().CheckQuit();
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
    ASSERT_TRUE(PlayUntil(Flow::Result));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage)) << "there is nothing to give up any more";
    EXPECT_TRUE(IFight::IsOn());
    EXPECT_THAT(stage.told, AllOf(Contains("wave 1 round 1"), Contains(HasSubstr("wave 2"))));
    EXPECT_GT(stage.numbers, 5);
    // In automatic play the client sends no commands of its own.
    EXPECT_EQ(Sent<DataPacket::SFightCmd>(), 0);
    ASSERT_TRUE(PlayUntil([&] { return stage.atEnd != nullptr; }));
    stage.atEnd();
    EXPECT_TRUE(PlayUntil([] { return CommonServices::curSceneName() == "MainScene"; }));
    EXPECT_FALSE(IFight::IsOn());
    EXPECT_EQ(Clock::Scale(), 1);
}

TEST_F(FightTest, ThePlayerCommandsThoseInFront) {
    PlayerSetting::Fight::IsAutoPlay.Set(false);
    Reply("spar");
    ASSERT_TRUE(PlayUntil([&] { return Fight().GetFlow() == Flow::Command && !stage.told.empty(); }));
    // Value only says yes or no and records no failure, so a matcher can serve as a condition to
    // wait for. The flow may reach Command before the choice is offered, hence the second wait.
    ASSERT_TRUE(PlayUntil([&] { return testing::Value(stage.told, Contains("choose for 1")); }));

    Fight().SetCommand(1);  // nobody's menu is open
    Fight().CheckAction(1);
    EXPECT_THAT(stage.told, Contains("open 1 at 60"));
    ASSERT_FALSE(stage.targets.empty());
    // The highest location on offer. A target has to come from this map, as the next call with 2
    // shows: it must leave the choice open.
    const int target = stage.targets.rbegin()->first;
    Fight().CheckAction(2);  // no target for him
    Fight().CheckAction(target);
    EXPECT_THAT(stage.told, Contains(Format("target {0}", target)));
    EXPECT_EQ(Fight().GetFighter(1)->target, target);

    // The menu is opened again to replace the attack with a swap, so the target chosen above no
    // longer decides what fighter 1 does.
    Fight().CheckAction(1);
    Fight().SetCommand(FightController::swapCommand);
    Fight().CheckAction(1);
    Fight().Fight();
    ASSERT_TRUE(PlayUntil(Flow::Perform));
    EXPECT_EQ(Sent<DataPacket::SFightCmd>(), 3);
    ASSERT_TRUE(PlayUntil(Flow::Command));
    EXPECT_THAT(stage.told, Contains("PT00004 for PT00001"));
    EXPECT_EQ(Fight().GetFighter(1)->data->id, "PT00004");
    // The swap has to change the fighter's own location along with its place in the list, or the
    // two would disagree.
    EXPECT_EQ(Fight().GetFighter(7)->location, 7);
}

TEST_F(FightTest, ARoundWhoseCommandsWereLostIsPlayedByTheServer) {
    PlayerSetting::Fight::IsAutoPlay.Set(false);
    Reply("spar");
    ASSERT_TRUE(PlayUntil([&] { return testing::Value(stage.told, Contains("choose for 1")); }));
    lost = DataPacket::SFightCmd().Id();
    Fight().Fight();
    ASSERT_TRUE(PlayUntil([&] { return Sent<DataPacket::SFightCmd>() > 0; }));
    Pass(10);
    // Without an answer there is no round to show, so the client has to stay in Command.
    EXPECT_EQ(Fight().GetFlow(), Flow::Command);
    lost = DataPacket::SFightDemo().Id();
    Fight().ChangeAuto(true);
    Pass(10);
    EXPECT_EQ(Fight().GetFlow(), Flow::Command);
    lost = 0;
    // Switching off and on again is what makes the client ask once more after the lost request.
    Fight().ChangeAuto(false);
    Pass(2);
    Fight().ChangeAuto(true);
    EXPECT_TRUE(PlayUntil(Flow::Perform)) << "asked anew";
}

TEST_F(FightTest, WhoIsOnTheRightSeesHimselfOnTheLeft) {
    Reply("duel");
    ASSERT_TRUE(PlayUntil(Flow::Perform));
    EXPECT_THAT(stage.told, Contains(HasSubstr("against Rival")));
    EXPECT_EQ(stage.fighters[1], 4);
    EXPECT_EQ(stage.fighters[4], 1);
    // GetFighter goes by the server's place: our own fighter is 4 there, although the stage shows
    // it at 1.
    EXPECT_TRUE(Fight().GetFighter(4)->IsOurs());
    ASSERT_TRUE(PlayUntil(Flow::Result));
    ASSERT_TRUE(PlayUntil([&] { return Fight().GetFlow() == Flow::End; }));
    EXPECT_TRUE(PlayUntil([&] { return Fight().GetFlow() == Flow::End; }));
}

TEST_F(FightTest, ABossWarnsAndPointsAreCounted) {
    Reply("boss");
    ASSERT_TRUE(PlayUntil(Flow::Result));
    EXPECT_THAT(stage.told, AllOf(Contains("boss BO99001"), Contains("warning"), Contains("score True")));
}

TEST_F(FightTest, WhatTheServerSaysMeanwhileIsNotForgotten) {
    Reply("spar");
    ASSERT_TRUE(PlayUntil(Flow::ShowInfo));
    // Reward and end arrive while the fight is still being introduced. They have to be kept until
    // the flow can use them, and Round stays 0 because no round was played.
    player.Send<DataPacket::CFightReward>("", boost::json::array{1});
    player.Send<DataPacket::CFight>(CFightCmd::CombatEnd, 0);
    EXPECT_TRUE(PlayUntil(Flow::End));
    EXPECT_EQ(Fight().Round(), 0);
}

TEST_F(FightTest, AFightThatIsCutOffLeavesNothingBehind) {
    // Each phase leaves something different half done, so the fight is cut off once in each of
    // them, and the next pass also proves that a new fight can start.
    for (const auto flow : {Flow::SetUp, Flow::ShowFighters, Flow::Perform, Flow::Command, Flow::Result}) {
        Reply("spar");
        ASSERT_TRUE(PlayUntil(flow));
        Fight().BackToSquare();
        Fight().BackToSquare();  // a second press
        EXPECT_EQ(Fight().GetFlow(), Flow::End);
        ASSERT_TRUE(PlayUntil([] { return Scenes::CurrentName() == "MainScene" && !UI().IsSceneTransitionRunning(); }));
        EXPECT_FALSE(IFight::IsOn());
        // Checked after the scene has changed, since the field's object lives as long as its
        // scene.
        EXPECT_FALSE(stage.fieldObject);
    }
}

TEST_F(FightTest, EventsThatFitNothingAreLeftOut) {
    Reply("spar");
    ASSERT_TRUE(PlayUntil(Flow::ShowFighters));
    // A row holds the code, the acting place, the targets and the values. The misfits come first
    // and must not stop the rest: the later rows still have to bring fighter 1 down, raise him to
    // 50 and give him a shield against three hits.
    for (const auto& event : std::vector<boost::json::array>{
             {1100007, 9, boost::json::array{4}, boost::json::array{-5, 0, 3, 0}},  // nobody stands there
             {1100007, 1, boost::json::array{}, boost::json::array{}},              // no targets
             {4, 1, boost::json::array{}, boost::json::array{}},                    // no value
             {30000001, 1, boost::json::array{}, boost::json::array{}},             // a buffer that he does not have
             {16, 0, boost::json::array{}, boost::json::array{"CS999"}},
             {4, 1, boost::json::array{}, boost::json::array{-7, 0, 0, 0}},   // he falls
             {4, 1, boost::json::array{}, boost::json::array{50, 0, 50, 0}},  // and rises
             {17, 1, boost::json::array{}, boost::json::array{3}}})           // no hit hurts him three times
        player.Send<DataPacket::CFightEvent>(event);
    ASSERT_TRUE(PlayUntil(Flow::Command));
    EXPECT_THAT(stage.told, AllOf(Contains("1 falls"), Contains("1 rises")));
    EXPECT_EQ(Fight().GetFighter(1)->fightQuality.Hp, 50);
    EXPECT_EQ(Fight().GetFighter(1)->hitShield, 3);
}

}  // namespace
}  // namespace client
