#include "engine/anim/animator.h"

#include "engine/asset/assets.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/test_catalog.h"

namespace engine {
namespace {

using testing::ElementsAre;

class Stage : public Component {
    DESCRIBE(Stage, Component, OPERATIONS(OnHit, OnEnd))

 public:
    void OnHit(int power) { seen.push_back("hit " + std::to_string(power)); }
    void OnEnd() { seen.push_back("end"); }
    std::vector<std::string> seen;
};
REGISTER(Stage)

class AnimatorTest : public EngineTest {
 protected:
    AnimatorTest() {
        auto& catalog = TestCatalog::Install();
        catalog.files["Door.json"] = R"({"parameters": {"open": "Trigger", "speed": "Float", "locked": "Bool"},
            "states": [
              {"name": "Closed", "clip": {"length": 1, "loops": true},
               "transitions": [{"to": "Opening", "when": ["open", "!locked"]}]},
              {"name": "Opening", "clip": {"length": 2, "events": [{"at": 0.5, "operation": "OnHit", "constant": "3"},
                                                                   {"at": 2, "operation": "OnEnd"}],
                                           "curves": [{"value": "position", "keys": [[0, 0], [2, 10]]}]},
               "transitions": [{"to": "Open", "after": 1}]},
              {"name": "Open", "clip": {"length": 1}}]})";
        const auto loading = Assets::Load<StateMachine>("Door");
        Step();
        machine = loading.Result();
    }
    std::shared_ptr<const StateMachine> machine;
    SceneObject& object = SceneObject::Make("door");
    Stage& stage = object.Add<Stage>();
    Animator& animator = object.Add<Animator>();
};

TEST_F(AnimatorTest, LeadsThroughItsStatesAndCallsEventsInTime) {
    animator.SetMachine(machine);
    animator.entered.Add([this](std::string state) { stage.seen.push_back(state); });
    animator.SetBool("locked", true);
    animator.SetTrigger("open");
    Step(0.5);
    EXPECT_TRUE(animator.IsIn("Base Layer.Closed"));
    animator.SetBool("locked", false);
    animator.Advance(0);
    EXPECT_TRUE(animator.IsIn("Opening"));
    Step(0.25);
    EXPECT_FLOAT_EQ(object.GetTransform().LocalPosition().x, 1.25f);
    Step(5);
    EXPECT_TRUE(animator.IsIn("Open"));
    EXPECT_THAT(stage.seen, ElementsAre("Opening", "hit 3", "end", "Open"));
    LogRecorder log;
    animator.SetFloat("height", 1);
    EXPECT_EQ(log.lines.size(), 1u);
    EXPECT_THAT(animator.Parameters(ParameterKind::Trigger), ElementsAre("open"));
}

TEST_F(AnimatorTest, AStandInTakesItsTimeAndRaisesItsEvents) {
    StandInAnimations::Define("attack", {1, {{0.4f, "", "OnHit", "9"}, {1, "", "OnEnd", ""}}});
    animator.SetTrigger("attack");
    Step(0.1);
    EXPECT_TRUE(animator.IsIn("attack"));
    Step(0.5);
    Step(0.6);
    EXPECT_GE(animator.Progress(), 1);
    EXPECT_THAT(stage.seen, ElementsAre("hit 9", "end"));
    animator.Play("attack", 1);
    EXPECT_FLOAT_EQ(animator.Progress(), 1);
    animator.SetSpeed(0);
    animator.Play("attack");
    Step(5);
    EXPECT_FLOAT_EQ(animator.Progress(), 0);
}

}  // namespace
}  // namespace engine
