#include "engine/base/random.h"
#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "spare/widgets/picture_animators.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"
#include "ui/widgets/tweens/fade_effects.h"
#include "ui/widgets/tweens/transform_animators.h"

namespace client {
namespace {

using testing::ElementsAre;

struct AnimatorsTest : EngineTest {
    SceneObject& object = SceneObject::MakeAsleep("Element", &TestCanvas(), true);
};

TEST_F(AnimatorsTest, FlipBookShowsTheTurningSpriteTwiceAndStops) {
    using Mode = TextureAnimation::PlayMode;
    std::vector<std::shared_ptr<const Sprite>> sprites;
    for (const char* name : {"0", "1", "2"}) sprites.push_back(std::make_shared<Sprite>(Sprite{.name = name}));
    auto& image = object.Add<Image>();
    auto& book = object.Add<TextureAnimation>();
    SetField(book, "animSprites", sprites);
    SetField(book, "frameRate", 4.0f);
    for (const auto& [mode, expected] : {std::pair(Mode::Normal, "01222222"),
                                         {Mode::Reverse, "21000000"},
                                         {Mode::PingPong, "01221000"},
                                         {Mode::PingPongReverse, "21001222"}}) {
        SetField(book, "playMode", mode);
        object.SetActive(false);
        object.SetActive(true);
        std::string seen;
        for (int i = 0; i < 8; ++i) {
            Step(i == 0 ? 0 : 0.25);
            seen += image.SpriteName();
        }
        EXPECT_EQ(seen, expected);
    }
}

TEST_F(AnimatorsTest, TextureRunsThroughASpriteInTheWorld) {
    auto& sprite = object.Add<SpriteRenderer>();
    const auto shared = Material::Make("UI/Default");
    sprite.SetMaterial(shared);
    SetField(object.Add<MoveUV>(), "speed", glm::vec2(0.25f, -1));
    object.SetActive(true);
    Step(0);
    Step(2);
    EXPECT_EQ(sprite.GetMaterial()->GetVector("_MainTexOffset"), glm::vec4(0.5f, -2, 0, 0));
    EXPECT_EQ(shared->GetVector("_MainTexOffset"), glm::vec4(0)) << "others may wear it";
}

TEST_F(AnimatorsTest, TextureRunsOverAMesh) {
    auto& mesh = object.Add<MeshRenderer>();
    const auto shared = Material::Make("World/Lit");
    mesh.materials = {shared};
    SetField(object.Add<MoveUV>(), "speed", glm::vec2(0.25f, -1));
    object.SetActive(true);
    Step(0);
    Step(2);
    EXPECT_EQ(mesh.materials[0]->GetVector("_BaseMapOffset"), glm::vec4(0.5f, -2, 0, 0));
    EXPECT_EQ(shared->GetVector("_BaseMapOffset"), glm::vec4(0)) << "others may wear it";
}

TEST_F(AnimatorsTest, MainCameraFilmsIntoThePictureThatRuns) {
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
    EXPECT_EQ(image.Object().Parent(), object.Parent());
    EXPECT_EQ(image.GetMaterial()->GetVector("_MainTexOffset").x, 0.5f);
}

TEST_F(AnimatorsTest, SpinnerTurnsFromWhereItBegan) {
    auto& spinner = object.Add<RotObj>();
    SetField(spinner, "initRand", false);
    object.SetActive(true);
    Step(0);
    Step(1);
    EXPECT_NEAR(object.Rect().LocalAngles().y, 72, 0.01);
}

TEST_F(AnimatorsTest, SwingsBetweenTwoPlacesAndNeverBeyond) {
    auto& near = SceneObject::Make("Near", &TestCanvas()).Rect();
    auto& far = SceneObject::Make("Far", &TestCanvas()).Rect();
    far.SetLocalPosition({100, 0, 0});
    auto& swing = object.Add<PingPongRot>();
    SetField(swing, "min", Ref<Transform>(&near));
    SetField(swing, "max", Ref<Transform>(&far));
    auto& between = object.Add<RectScale>();
    SetField(between, "minScale", Ref<Transform>(&near));
    SetField(between, "maxScale", Ref<Transform>(&far));
    object.SetActive(true);
    std::vector<int> places;
    for (int i = 0; i < 4; ++i) {
        Step(0.25);
        places.push_back(int(std::round(object.Rect().LocalPosition().x)));
    }
    EXPECT_THAT(places, ElementsAre(50, 100, 50, 0));
    between.SetValue(1.5f);
    EXPECT_FLOAT_EQ(object.Rect().LocalPosition().x, 100);
}

TEST_F(AnimatorsTest, EntriesFadeInOneAFrame) {
    ItemAnimationMgr manager;
    std::vector<CanvasGroup*> groups;
    for (int i = 0; i < 3; ++i) {
        auto& entry = SceneObject::Make("Entry", &TestCanvas());
        manager.SetAlpha(entry.Add<ItemAnimation>(), 0);
        groups.push_back(entry.Get<CanvasGroup>());
    }
    manager.FadeIn();
    for (int frame = 0; frame < 3; ++frame) Step(0.05);
    EXPECT_GT(groups[0]->Alpha(), groups[1]->Alpha());
    EXPECT_EQ(groups[2]->Alpha(), 0);
    Pass(0.3);
    EXPECT_EQ(groups[2]->Alpha(), 1);

    manager.SetIsPostProduction(true);
    manager.SetAlpha(*groups[0]->Get<ItemAnimation>(), 0);
    EXPECT_EQ(groups[0]->Alpha(), 1);
}

}  // namespace
}  // namespace client
