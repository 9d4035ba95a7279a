/*
 * Plays effects in hand-timed steps and checks when their callbacks come. ParticleSysEvent holds
 * the times of the strikes and of the end, ParticleSysMD plays, repeats, stops and moves the
 * effect, and TextAnim moves a label and fades it. Callbacks write into a list that Play returns
 * and empties after one step.
 */
#include "render/effects.h"

#include "engine/render/particles.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

using glm::vec3;
using testing::ElementsAre;

struct EffectTest : EngineTest {
    EffectTest() {
        events.timeline = 2;
        // Half of the timeline of 2 puts the end at 1 second, so the strike at 1.5 is never
        // reached. The strikes are listed out of order and must come in order of time.
        events.endEventRatioTime = 0.5f;
        events.hitEvents = {{0.8f, "second"}, {0.2f, "first"}, {0.2f, "with it"}, {1.5f, "never"}};
        // Woken only now, so that the components begin with these values.
        object.SetActive(true);
    }
    AnimCb Tell(std::string what) {
        return [this, what] { told.push_back(what); };
    }
    std::vector<std::string> Play(double seconds) {
        Step(seconds);
        return std::exchange(told, {});
    }

    SceneObject& object = SceneObject::MakeAsleep("effect", nullptr, false);
    ParticleSystem& sparks = SceneObject::Make("sparks", &object).Add<ParticleSystem>();
    ParticleSysEvent& events = object.Add<ParticleSysEvent>();
    ParticleSysMD& effect = object.Add<ParticleSysMD>();
    AnimStringCb hit = [this](const std::string& args) { told.push_back(args); };
    std::vector<std::string> told;
};

TEST_F(EffectTest, ItStrikesAndEndsAsOftenAsItIsRepeated) {
    effect.PlayRepeat(2, Tell("end"), hit);
    EXPECT_TRUE(sparks.IsAlive());
    for (int run = 1; run <= 2; ++run) {
        EXPECT_THAT(Play(0.3), ElementsAre("first")) << "one a frame";
        EXPECT_THAT(Play(0.1), ElementsAre("with it"));
        EXPECT_THAT(Play(0.5), ElementsAre("second"));
        // The steps add up to 1.1 seconds, past the end, but the first of the two runs ends
        // without a word.
        if (run == 1) EXPECT_THAT(Play(0.2), ElementsAre());
    }
    EXPECT_THAT(Play(0.2), ElementsAre("end"));
    EXPECT_THAT(Play(3), ElementsAre());
}

TEST_F(EffectTest, ItsEndMayPlayItAnew) {
    effect.PlayOnce([this] { effect.PlayOnce(Tell("end of the second"), hit); });
    Play(1);
    EXPECT_THAT(Play(0.3), ElementsAre("first"));
    effect.Stop(Tell("stopped"));
    // Neither the strikes left over nor the end of the second run may be heard after Stop.
    EXPECT_THAT(Play(2), ElementsAre("stopped"));
}

TEST_F(EffectTest, ItLooksWhereItFlies) {
    auto& place = object.GetTransform();
    effect.Move({0, 0, 0}, {-5, 0, 0}, Tell("there"), 1);
    Play(0.5);
    EXPECT_EQ(place.Position(), vec3(-2.5f, 0, 0));
    EXPECT_EQ(place.LocalScale().x, -1);
    EXPECT_THAT(Play(0.5), ElementsAre("there"));

    effect.Move({0, 0, 0}, {5, 0, 0});
    Play(0.9);
    EXPECT_EQ(place.LocalScale().x, 1);
    EXPECT_LT(place.Position().x, 5) << "it takes as long as before";

    effect.FlipByTarget({-9, 0, 0});
    // A second call for the same target leaves the scale at 1, so repeating it does not keep the
    // effect turned that way.
    effect.FlipByTarget({-9, 0, 0});
    EXPECT_EQ(place.LocalScale().x, 1);
}

TEST_F(EffectTest, ATextFliesThenFades) {
    auto& label = SceneObject::Make("damage");
    auto& group = label.Add<CanvasGroup>();
    auto text = std::make_unique<TextAnim>(&label);
    text->Move({{0, 0, 0}, {0, 2, 0}, {4, 2, 0}}, 1, Tell("gone"));
    Step();
    Step(1);
    EXPECT_EQ(label.GetTransform().Position(), vec3(4, 2, 0));
    EXPECT_EQ(group.Alpha(), 1);
    EXPECT_THAT(Play(1.5), ElementsAre("gone"));
    EXPECT_EQ(group.Alpha(), 0);

    text->Move({{0, 0, 0}, {0, 2, 0}}, 1, Tell("never"));
    Play(0.5);
    // The text outlives the label it points to; the later steps must not report an end.
    label.DestroyNow();
    EXPECT_THAT(Play(5), ElementsAre());
}

}  // namespace
}  // namespace client
