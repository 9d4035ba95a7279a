#include "engine/anim/animator.h"

#include "engine/anim/clip_player.h"
#include "engine/asset/assets.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/log_recorder.h"
#include "tests/support/test_catalog.h"

namespace engine {
namespace {

using testing::ElementsAre;

// Receives the operations that clip events name. OnHit and OnEnd only note the call in `seen`,
// while Hide and Replay act on the animator's own object in the middle of an event.
class Stage : public Component {
    DESCRIBE(Stage, Component, OPERATIONS(OnHit, OnEnd, Hide, Replay))

 public:
    void OnHit(int power) { seen.push_back("hit " + std::to_string(power)); }
    void OnEnd() { seen.push_back("end"); }
    void Hide() { Object().SetActive(false); }
    void Replay() { Get<Animator>()->Play("Closed"); }
    std::vector<std::string> seen;
};
REGISTER(Stage)

/// The stand-ins are read when the first animator needs one.
TestCatalog& MakeCatalog() {
    auto& catalog = TestCatalog::Install();
    // Under the class name stands a machine for animators that have none of their own. The state
    // "*" answers for names that are not listed: the bool "wave" later leads to a state "wave" of
    // length 2.
    catalog.files["Animation/StandIns.json"] = R"({"Stage": {
        "states": [{"name": "Rest"},
                   {"name": "attack", "clip": {"length": 1, "events": [{"at": 0.4, "operation": "OnHit", "constant": 9},
                                                                       {"at": 1, "operation": "OnEnd"}]}},
                   {"name": "*", "clip": {"length": 2}}],
        "fromAny": [{"to": "attack", "when": ["F_Attack"]}]}})";
    return catalog;
}

class AnimatorTest : public EngineTest {
 protected:
    AnimatorTest() {
        catalog.files["Door.json"] = R"({"parameters": {"open": "Trigger", "speed": "Float", "locked": "Bool"},
            "states": [
              {"name": "Closed", "clip": {"length": 1, "loops": true},
               "transitions": [{"to": "Opening", "when": ["open", "!locked"]}]},
              {"name": "Opening", "clip": {"length": 2, "events": [{"at": 0.5, "operation": "OnHit", "constant": "3"},
                                                                   {"at": 2, "operation": "OnEnd"}],
                                           "curves": [{"value": "position", "keys": [[0, 0], [2, 10]]}]},
               "transitions": [{"to": "Open", "after": 1}]},
              {"name": "Open", "clip": {"length": 1}}]})";
        machine = LoadMachine("Door");
    }
    std::shared_ptr<const StateMachine> LoadMachine(std::string address) {
        const auto loading = Assets::Load<StateMachine>(std::move(address));
        // A step of no length lets the load finish without moving any animation.
        Step(0);
        return loading.Result();
    }

    TestCatalog& catalog = MakeCatalog();
    std::shared_ptr<const StateMachine> machine;
    SceneObject& object = SceneObject::Make("door");
    Stage& stage = object.Add<Stage>();
    Animator& animator = object.Add<Animator>();
};

TEST_F(AnimatorTest, LeadsThroughItsStatesAndCallsEventsInTime) {
    animator.SetMachine(machine);
    animator.entered.Add([this](std::string state) { stage.seen.push_back(state); });
    animator.SetBool("locked", true);
    // The trigger is not lost while "locked" forbids the transition. It stays set, so lifting the
    // lock is enough to open the door at the next advance, even one of no length.
    animator.SetTrigger("open");
    Step(0.5);
    EXPECT_TRUE(animator.IsIn("Base Layer.Closed"));
    animator.SetBool("locked", false);
    animator.Advance(0);
    EXPECT_TRUE(animator.IsIn("Opening"));
    Step(0.25);
    // The curve goes from 0 to 10 within 2 seconds, so 0.25 seconds give 10 * 0.25 / 2 = 1.25.
    EXPECT_FLOAT_EQ(object.GetTransform().LocalPosition().x, 1.25f);
    Step(5);
    EXPECT_TRUE(animator.IsIn("Open"));
    EXPECT_THAT(stage.seen, ElementsAre("Opening", "hit 3", "end", "Open"));
    LogRecorder log;
    // The machine has no parameter "height", which costs one line in the log.
    animator.SetFloat("height", 1);
    EXPECT_EQ(log.lines.size(), 1u);
    EXPECT_THAT(animator.Parameters(ParameterKind::Trigger), ElementsAre("open"));
}

TEST_F(AnimatorTest, RunsTheSameAtAnyFrameRate) {
    // "Up" runs at double speed and is over after 0.5 seconds. "Top" lasts 2.5 rounds of 0.1
    // seconds, which calls its event twice, and "Down" then ends at 1.25 seconds, within the 2
    // that are played. The events of "Up" are listed out of order on purpose of the check: they
    // must still come by time.
    catalog.files["Lift.json"] = R"({"states": [
        {"name": "Up", "speed": 2, "clip": {"length": 1, "events": [{"at": 1, "operation": "OnEnd"},
                                                                     {"at": 0.25, "operation": "OnHit", "constant": 1}]},
         "transitions": [{"to": "Top", "after": 1}]},
        {"name": "Top", "clip": {"length": 0.1, "loops": true, "events": [{"at": 0.1, "operation": "OnHit", "constant": 2}]},
         "transitions": [{"to": "Down", "after": 2.5}]},
        {"name": "Down", "clip": {"length": 0.5, "events": [{"at": 0, "operation": "OnHit", "constant": 3},
                                                            {"at": 0.5, "operation": "OnEnd"}]}}]})";
    const auto lift = LoadMachine("Lift");
    // With a frame of 60 seconds a single step has to pass through all three states, carry the
    // time left over from one to the next and skip no event.
    for (const double frame : {0.001, 0.07, 0.4, 60.0}) {
        stage.seen.clear();
        animator.SetMachine(lift);
        for (double time = 0; time < 2; time += frame) Step(frame);
        EXPECT_THAT(stage.seen, ElementsAre("hit 1", "end", "hit 2", "hit 2", "hit 3", "end")) << frame;
        EXPECT_TRUE(animator.IsIn("Down"));
    }
}

TEST_F(AnimatorTest, LoopsOfAnyLengthGoOn) {
    // Lengths such as 0.1 have no exact binary form, so rounding at the end of a round must not
    // stop the loop. The last length asks for about 300000 rounds in the 30 seconds.
    for (const float length : {0.1f, 0.3f, 0.7f, 1.1f, 0.0001f}) {
        auto looping = std::make_shared<StateMachine>();
        looping->states.push_back({.name = "loop", .clip = {.length = length, .loops = true}});
        animator.SetMachine(looping);
        Pass(30);
        // For a loop, progress counts the rounds and does not fall back to 0.
        EXPECT_GT(animator.Progress(), 1);
    }
}

TEST_F(AnimatorTest, ConditionsThatGoOnHoldingEnterTheirStateOnce) {
    catalog.files["Car.json"] = R"({"parameters": {"speed": "Float", "horn": "Trigger"},
        "states": [{"name": "Drive"}, {"name": "Stand"}],
        "fromAny": [{"to": "Stand", "when": ["speed<0.1"]}, {"to": "Stand", "when": ["horn"]}]})";
    animator.SetMachine(LoadMachine("Car"));
    animator.entered.Add([this](std::string state) { stage.seen.push_back(state); });
    // "speed" begins at 0, so "speed<0.1" holds from the start and in every later step. It must
    // not enter "Stand" again while the animator is there already.
    Step();
    Step();
    EXPECT_THAT(stage.seen, ElementsAre("Stand"));
    // A trigger is used up by its transition, so unlike a lasting condition it may enter the state
    // that is already playing.
    animator.SetTrigger("horn");
    Step();
    EXPECT_THAT(stage.seen, ElementsAre("Stand", "Stand"));
}

TEST_F(AnimatorTest, BeginsAnewWithEachActivation) {
    animator.SetMachine(machine);
    animator.entered.Add([&seen = stage.seen](std::string state) { seen.push_back("in " + state); });
    animator.left.Add([&seen = stage.seen](std::string state) { seen.push_back("out " + state); });
    int stayed = 0;
    animator.stayed.Add([&stayed] { ++stayed; });
    animator.SetTrigger("open");
    Step();
    Step();
    EXPECT_EQ(stayed, 2);
    // While the object is inactive the count of `stayed` must not grow. After the object is active
    // again the animator is back in its first state, and "Opening" has been reported as left.
    object.SetActive(false);
    Step();
    EXPECT_EQ(stayed, 2);
    object.SetActive(true);
    EXPECT_THAT(stage.seen, ElementsAre("out Closed", "in Opening", "out Opening", "in Closed"));
}

TEST_F(AnimatorTest, WhoWaitsForAStateGoesOnOnceItIsOver) {
    animator.SetMachine(machine);
    animator.SetTrigger("open");
    // The wait begins before the state does: the animator is still in "Closed" here. "Opening"
    // takes 2 seconds, so after 0.5 + 1 it still runs and the next second ends it.
    const auto opened = animator.Through("Opening");
    Step(0.5);
    Step(1);
    EXPECT_FALSE(opened.IsDone());
    Step(1);
    // Gives the waiting task a turn to go on, without passing time.
    Step(0);
    EXPECT_TRUE(opened.IsDone());

    // The door is in "Open" now, which has no transitions, so the trigger stays set and unused.
    animator.SetTrigger("open");
    const auto tooFast = animator.Through("Opening");
    const auto hidden = animator.Through("Closed");
    Step(60);
    Step(0);
    EXPECT_FALSE(tooFast.IsDone()) << "from here no way leads there";
    animator.Play("Closed");
    // That trigger is still set, so this one advance leaves "Closed" at once and runs through
    // "Opening" to "Open". Both waits must notice states that came and went between two frames.
    animator.Advance(60);
    Step(0);
    EXPECT_TRUE(tooFast.IsDone());
    EXPECT_TRUE(hidden.IsDone());
    const auto never = animator.Through("Closed");
    object.SetActive(false);
    Step(0);
    Step(0);
    EXPECT_TRUE(never.IsDone()) << "it does not play any more";
    EXPECT_TRUE(animator.Through("Nowhere").IsDone());
}

TEST_F(AnimatorTest, EventsMayChangeTheStateOrHideTheObject) {
    catalog.files["Box.json"] = R"({"states": [
        {"name": "Closed", "clip": {"length": 10, "loops": true}},
        {"name": "Open", "clip": {"length": 1, "events": [{"at": 0.5, "operation": "Replay"}, {"at": 0.6, "operation": "OnEnd"}]}},
        {"name": "Gone", "clip": {"length": 1, "events": [{"at": 0.5, "operation": "Hide"}, {"at": 0.6, "operation": "OnEnd"}]}}]})";
    animator.SetMachine(LoadMachine("Box"));
    animator.Play("Open");
    Step(1);
    EXPECT_TRUE(animator.IsIn("Closed"));
    // The event at 0.5 starts "Closed", which gets the rest of the step: 0.5 of 10 seconds is
    // 0.05. The event at 0.6 belongs to the state that was left and is not called.
    EXPECT_FLOAT_EQ(animator.Progress(), 0.05f);
    animator.Play("Gone");
    Step(1);
    EXPECT_FALSE(object.IsActive());
    EXPECT_THAT(stage.seen, ElementsAre());
}

TEST_F(AnimatorTest, WhatAFileGetsWrongIsLoggedAndLeftOut) {
    LogRecorder log;
    // The keys of "position" are out of order and one is empty; the value 5 at 0.2 must still be
    // the last. The event at 9 lies behind the clip's end at 0.3 and is called at that end.
    catalog.files["Odd.json"] = R"({"states": [{"name": "A", "clip": {"length": 0.3,
        "curves": [{"value": "height", "keys": [[0, 1]]}, {"value": "position", "keys": [[0.2, 5], [], [0.1, 1]]},
                   {"path": "Nowhere", "value": "alpha", "keys": [[0, 1]]}, {"value": "fill", "keys": [[0, 1]]}],
        "events": [{"at": 9, "operation": "OnEnd"}, {"at": 0.1, "operation": "Unknown"}]}}]})";
    animator.SetMachine(LoadMachine("Odd"));
    Step(0.4);
    EXPECT_EQ(log.lines.size(), 2u);
    EXPECT_FLOAT_EQ(object.GetTransform().LocalPosition().x, 5);
    EXPECT_THAT(stage.seen, ElementsAre("end"));
    catalog.files["Broken.json"] = R"({"states": [{"transitions": [{"to": "A", "when": ["speed>fast"]}]}]})";
    // Here a condition cannot be read, so the whole machine fails to load.
    EXPECT_FALSE(LoadMachine("Broken"));
    EXPECT_EQ(log.lines.size(), 3u);
}

TEST_F(AnimatorTest, AStandInTakesItsTimeAndTellsWhoeverListensBelowItsClass) {
    auto& model = SceneObject::Make("model", &object).Add<Animator>();
    EXPECT_TRUE(model.IsIn("Rest"));
    model.SetTrigger("F_Attack");
    Step(0.1);
    EXPECT_TRUE(model.IsIn("Base Layer.attack"));
    Step(0.5);
    Step(0.6);
    EXPECT_GE(model.Progress(), 1);
    EXPECT_THAT(stage.seen, ElementsAre("hit 9", "end"));
    model.SetBool("wave", true);
    model.Advance(0);
    EXPECT_TRUE(model.IsIn("wave"));
    EXPECT_FLOAT_EQ(model.Length(), 2);
    EXPECT_THAT(model.Parameters(ParameterKind::Bool), ElementsAre("wave"));
    // Switching the bool off and on between two frames must not start the state again: 5 * 0.25
    // seconds of 2 are 0.625.
    for (int i = 0; i < 5; ++i) {
        model.SetBool("wave", false);
        model.SetBool("wave", true);
        Step(0.25);
    }
    EXPECT_FLOAT_EQ(model.Progress(), 0.625f);

    auto& other = SceneObject::Make("other").Add<Animator>();
    other.Play("attack", 1);
    EXPECT_FLOAT_EQ(other.Progress(), 1);
    EXPECT_GT(other.Length(), 0);
    other.SetSpeed(0);
    other.Play("attack");
    Step(5);
    EXPECT_FLOAT_EQ(other.Progress(), 0);
}

using StandInsTest = EngineTest;
TEST_F(StandInsTest, TheGamesOwnCanBeRead) {
    LogRecorder log;
    TestCatalog::Install().TakeFromDisk("Animation/StandIns.json");
    auto& popup = SceneObject::Make("popup").Add<Animator>();
    popup.SetTrigger("Star_03");
    popup.Advance(0);
    EXPECT_TRUE(popup.IsIn("petuppopup_levelup_03"));
    popup.SetTrigger("Tutorail_Light");
    popup.Advance(0);
    EXPECT_TRUE(popup.IsIn("Tutorail_Light"));
    EXPECT_THAT(log.lines, ElementsAre());
}

TEST_F(AnimatorTest, AClipPlayerWrapsAndCallsEventsInEveryRun) {
    auto& sound = catalog.files["Ring.json"];
    sound = R"({"name": "Ring", "length": 1, "curves": [{"value": "position", "keys": [[0, 0], [1, 10]]}],
                "events": [{"at": 0.5, "operation": "OnEnd"}]})";
    const auto loading = Assets::Load<AnimationClip>("Ring");
    Step();
    struct Case {
        WrapMode wrap;
        size_t events;
        float place;
        bool isPlaying;
    };
    // The clip lasts 1 second and 2.75 are played. Loop and PingPong are both in their third run,
    // which for PingPong goes forward again, so each stands at 7.5 after three events. Once and
    // Hold stay at the end, but only Hold still counts as playing.
    for (const auto& [wrap, events, place, isPlaying] : {Case{WrapMode::Once, 1, 10, false},
                                                         {WrapMode::Hold, 1, 10, true},
                                                         {WrapMode::Loop, 3, 7.5f, true},
                                                         {WrapMode::PingPong, 3, 7.5f, true}}) {
        stage.seen.clear();
        auto& player = object.Add<ClipPlayer>();
        SetField(player, "clips", std::vector{loading.Result()});
        player.SetWrap(wrap);
        player.Play("Ring");
        Step(2.75);
        EXPECT_EQ(stage.seen.size(), events) << NameOf(wrap);
        EXPECT_FLOAT_EQ(object.GetTransform().LocalPosition().x, place) << NameOf(wrap);
        EXPECT_EQ(player.IsPlaying(), isPlaying) << NameOf(wrap);
        // Each round adds another player to the same object. One left running would go on writing
        // the position and calling events in the next round.
        player.Stop();
    }
}

}  // namespace
}  // namespace engine
