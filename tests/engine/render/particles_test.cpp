/*
 * Checks how many particles live at a time, when a system and its object end, and where its
 * picture stands. The fixture sends out ten a second for half a second each; tests change
 * settings, let time pass, then read the count or the reference to the object.
 */
#include "engine/render/particles.h"

#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

class ParticlesTest : public EngineTest {
 protected:
    ParticlesTest() {
        system.rate = 10;
        system.lifetime = 0.5f;
        system.speed = 0;
        system.startSize = system.endSize = 2;
    }
    // Must stay above system, which is initialised through it. It turns false once the object is
    // destroyed.
    const Ref<SceneObject> object = &SceneObject::Make("Sparks");
    ParticleSystem& system = object->Add<ParticleSystem>();
};

TEST_F(ParticlesTest, SystemIsAliveUntilItsLastParticleIsGone) {
    Pass(1);
    EXPECT_EQ(system.Count(), 5);
    system.Stop();
    EXPECT_TRUE(system.IsAlive());
    Pass(0.55);
    EXPECT_FALSE(system.IsAlive());
    system.Restart();
    Pass(0.2);
    EXPECT_EQ(system.Count(), 2);
    system.Stop(true, true);
    EXPECT_FALSE(system.IsAlive());
}

TEST_F(ParticlesTest, NoneHaveGatheredAfterALongPause) {
    Pass(1);
    // One frame of 60 s could owe 600 particles, yet only 10 * 0.5 = 5 may live.
    Step(60);
    EXPECT_EQ(system.Count(), 5);
}

TEST_F(ParticlesTest, OneThatDoesNotLoopEndsAndTakesItsObjectAlong) {
    system.loops = false;
    system.duration = 0.3f;
    system.destroysWhenStopped = true;
    // The last particle goes by 0.3 + 0.5 = 0.8 s, between the two looks at 0.7 and 1.0.
    Pass(0.7);
    EXPECT_TRUE(object);
    Pass(0.3);
    EXPECT_FALSE(object);
}

TEST_F(ParticlesTest, AnEffectGoesWhenTheLastOfItsPartsHasEnded) {
    system.loops = false;
    system.duration = 0.1f;
    system.destroysWhenStopped = true;
    auto& smoke = SceneObject::Make("Smoke", object.Get()).Add<ParticleSystem>();
    smoke.loops = false;
    smoke.duration = 0.5f;
    smoke.lifetime = 0.5f;
    // Sparks end by 0.6 s, but the child lasts until about 1.0 and keeps the object.
    Pass(0.8);
    EXPECT_TRUE(object);
    Pass(0.4);
    EXPECT_FALSE(object);
}

TEST_F(ParticlesTest, PictureFacesWhoeverLooksAndStaysWhereItWasSentOut) {
    system.space = ParticleSpace::World;
    object->GetTransform().SetPosition({5, 0, 0});
    Pass(0.1);
    object->GetTransform().SetPosition({9, 0, 0});
    Viewpoint from;
    from.rotation = glm::angleAxis(glm::radians(90.0f), glm::vec3(0, 1, 0));
    const auto* picture = system.PictureFrom(from);
    ASSERT_NE(picture, nullptr);
    const auto center = picture->Area().Center();
    const glm::vec3 seen = system.PictureToWorld() * glm::vec4(center, 0, 1);
    EXPECT_NEAR(seen.z, 0, 0.01f);
    EXPECT_NEAR(seen.y, 0, 0.01f);
    EXPECT_NEAR(seen.x, 5, 0.01f);
}

}  // namespace
}  // namespace engine
