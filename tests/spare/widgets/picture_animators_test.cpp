/*
 * Plays flip books and running textures by stepping the engine's clock, then reads the sprite
 * names, material offsets and camera target that come of it. Components are added to a sleeping
 * object and get their fields there, and only then is the object switched on. Offsets are speed
 * times the seconds passed since a first step of no length.
 */
#include "spare/widgets/picture_animators.h"

#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"

namespace client {
namespace {

struct PictureAnimatorsTest : EngineTest {
    // It sleeps until a test calls SetActive(true), so a component doesn't start before its fields
    // are set.
    SceneObject& object = SceneObject::MakeAsleep("Element", &TestCanvas(), true);
};

TEST_F(PictureAnimatorsTest, FlipBookShowsTheTurningSpriteTwiceAndStops) {
    using Mode = TextureAnimation::PlayMode;
    std::vector<std::shared_ptr<const Sprite>> sprites;
    for (const char* name : {"0", "1", "2"}) sprites.push_back(std::make_shared<Sprite>(Sprite{.name = name}));
    auto& image = object.Add<Image>();
    auto& book = object.Add<TextureAnimation>();
    SetField(book, "animSprites", sprites);
    SetField(book, "frameRate", 4.0f);
    // Each digit is the sprite seen at one look. At 4 frames a second, looks 0.25 seconds apart
    // see one sprite each. PingPong gives 0, 1, 2, then 2, 1, 0 with the turning sprite shown
    // twice, and stays on 0 for the last two looks.
    for (const auto& [mode, expected] : {std::pair(Mode::Normal, "01222222"),
                                         {Mode::Reverse, "21000000"},
                                         {Mode::PingPong, "01221000"},
                                         {Mode::PingPongReverse, "21001222"}}) {
        SetField(book, "playMode", mode);
        // Switching off and on starts the book anew, now in the mode just set.
        object.SetActive(false);
        object.SetActive(true);
        std::string seen;
        for (int i = 0; i < 8; ++i) {
            // The first look takes no time, so it sees the sprite the book begins with.
            Step(i == 0 ? 0 : 0.25);
            seen += image.SpriteName();
        }
        EXPECT_EQ(seen, expected);
    }
}

TEST_F(PictureAnimatorsTest, TextureRunsThroughASpriteInTheWorld) {
    auto& sprite = object.Add<SpriteRenderer>();
    const auto shared = Material::Make("UI/Default");
    sprite.SetMaterial(shared);
    SetField(object.Add<MoveUV>(), "speed", glm::vec2(0.25f, -1));
    object.SetActive(true);
    Step(0);
    Step(2);
    // Two seconds at (0.25, -1) make (0.5, -2). The offset sits on a material of the sprite's own,
    // and the shared one stays at zero.
    EXPECT_EQ(sprite.GetMaterial()->GetVector("_MainTexOffset"), glm::vec4(0.5f, -2, 0, 0));
    EXPECT_EQ(shared->GetVector("_MainTexOffset"), glm::vec4(0)) << "others may wear it";
}

TEST_F(PictureAnimatorsTest, TextureRunsOverAMesh) {
    auto& mesh = object.Add<MeshRenderer>();
    const auto shared = Material::Make("World/Lit");
    mesh.materials = {shared};
    SetField(object.Add<MoveUV>(), "speed", glm::vec2(0.25f, -1));
    object.SetActive(true);
    Step(0);
    Step(2);
    // On a mesh the offset goes into _BaseMapOffset, where the sprite above has _MainTexOffset.
    EXPECT_EQ(mesh.materials[0]->GetVector("_BaseMapOffset"), glm::vec4(0.5f, -2, 0, 0));
    EXPECT_EQ(shared->GetVector("_BaseMapOffset"), glm::vec4(0)) << "others may wear it";
}

TEST_F(PictureAnimatorsTest, MainCameraFilmsIntoThePictureThatRuns) {
    auto& camera = SceneObject::Make("Main Camera").Add<Camera>();
    const auto film = std::make_shared<Texture>("film", 64, 32, Texture::TargetLook());
    auto& image = SceneObject::Make("Image", &object).Add<Image>();
    image.SetSprite(Sprite::Of(film));
    auto& mover = object.Add<MoveUIUV>();
    SetField(mover, "image", Ref<Image>(&image));
    SetField(mover, "moveSpeed", glm::vec2(0.5f, 0));
    object.SetActive(true);
    Step(0);
    Step(1);
    EXPECT_EQ(camera.target, film);
    // The image began as a child of the object and now lies beside it, under the same parent.
    EXPECT_EQ(image.Object().Parent(), object.Parent());
    EXPECT_EQ(image.GetMaterial()->GetVector("_MainTexOffset").x, 0.5f);
}

}  // namespace
}  // namespace client
