/*
 * Feeds a particle system into a UI graphic and reads the outcome from the picture of the canvas,
 * as corners and covered area. The object is made asleep so that the system, the settings and the
 * linked field are in place before it first wakes. Particles stand still and keep one size, which
 * makes the area they cover predictable.
 */
#include "ui/widgets/effects/ui_particle_graphic.h"

#include "engine/asset/texture.h"
#include "engine/render/particles.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/log_recorder.h"
#include "tests/support/screens.h"

namespace client {
namespace {

class UIParticleGraphicTest : public EngineTest {
 protected:
    UIParticleGraphicTest() {
        object.Rect().SetAnchoredPosition({100, 50});
        system.rate = 10;
        system.lifetime = 1;
        system.speed = 0;
        system.startSize = system.endSize = 20;
        system.showsItself = false;
        SetField(graphic, "sourceParticleSystem", Ref<ParticleSystem>(&system));
    }
    void UseTexture() {
        SetField(graphic, "particleTexture",
                 std::shared_ptr<const Texture>(std::make_shared<Texture>("spark", 1, 1, std::vector<Color32>(1))));
    }
    // Counts the corners of the whole test canvas, so nothing else may be drawn on it; a particle
    // takes four.
    static size_t Corners() { return TestCanvas().Get<Canvas>()->Picture().Vertices().size(); }

    SceneObject& object = SceneObject::MakeAsleep("Sparks", &TestCanvas(), true);
    ParticleSystem& system = object.Add<ParticleSystem>();
    UIParticleGraphic& graphic = object.Add<UIParticleGraphic>();
};

TEST_F(UIParticleGraphicTest, ParticlesShowWhereTheirSystemStands) {
    UseTexture();
    object.SetActive(true);
    // At 10 a second, 0.35 s gives three particles, the fourth being due at 0.4 s.
    Pass(0.35);
    EXPECT_EQ(system.Count(), 3);
    EXPECT_EQ(Corners(), 3 * 4u);
    const auto area = TestCanvas().Get<Canvas>()->Picture().Area();
    // The object stands at (100, 50) from the middle of the canvas, which is (640, 360).
    EXPECT_NEAR(area.Center().x, 640 + 100, 1);
    EXPECT_NEAR(area.Center().y, 360 + 50, 1);
    EXPECT_NEAR(area.width, 20, 1);

    system.Stop();
    // Longer than the lifetime of 1 s, so the last particle is gone too.
    Pass(1.1);
    EXPECT_FALSE(system.IsAlive());
    EXPECT_EQ(Corners(), 0u);
}

TEST_F(UIParticleGraphicTest, EachMistakeIsToldOnce) {
    const LogRecorder log;
    object.SetActive(true);
    // Many frames pass without a texture, yet one error is logged. Trails are a second mistake and
    // add one more over two frames.
    Pass(0.5);
    EXPECT_THAT(log.errors, testing::ElementsAre(testing::HasSubstr("請指定粒子主體貼圖。")));
    EXPECT_EQ(Corners(), 0u);
    UseTexture();
    system.hasTrails = true;
    Step();
    Step();
    EXPECT_EQ(log.errors.size(), 2u);
}

}  // namespace
}  // namespace client
