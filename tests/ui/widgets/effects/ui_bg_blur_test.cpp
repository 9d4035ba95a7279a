/*
 * Checks the render pass that blurs the screen picture and the component that shows the result on
 * an image. The feature is asked for its passes directly, and their recorded steps tell which
 * texture each round draws to and reads from. The image test switches its object off and on, since
 * the component takes over and gives back the look at those moments.
 */
#include "ui/widgets/effects/ui_bg_blur.h"

#include "engine/asset/texture.h"
#include "engine/device/screen.h"
#include "engine/render/view.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"

namespace client {
namespace {

class UIBGBlurTest : public EngineTest {
 protected:
    std::vector<RenderPass> PassesOf(const View& view) {
        std::vector<RenderPass> passes;
        feature.AddPasses(view, picture, passes);
        return passes;
    }
    UIBGBlurFeature feature;
    std::shared_ptr<Texture> picture = std::make_shared<Texture>("screen", 1215, 1080, Texture::TargetLook());
};

TEST_F(UIBGBlurTest, LastRoundEndsInTheTextureThatImagesShow) {
    for (const int iterations : {0, 1, 4, 5}) {
        feature.iterations = iterations;
        const auto passes = PassesOf({});
        ASSERT_EQ(passes.size(), 1u);
        const auto& steps = passes[0].Steps();
        // Zero iterations still make one round, so images have a blurred picture to show. Each
        // round has two steps and one more closes the pass: 4 iterations give 9 steps.
        const size_t rounds = size_t(std::max(iterations, 1));
        ASSERT_EQ(steps.size(), 2 * rounds + 1);
        EXPECT_EQ(steps[2 * rounds - 2].texture, steps.back().texture) << iterations;
        // Half of 1215 is 607.5, rounded up.
        EXPECT_EQ(steps.back().texture->Width(), 608);
        // Step 2i names the target of a round and step 2i + 1 the texture it reads. A round reads
        // what the one before it drew, and must not read the texture it is drawing to.
        for (size_t i = 0; i < rounds; ++i) {
            const auto read = steps[2 * i + 1].properties.GetTexture("_BlitTexture");
            EXPECT_EQ(read, i == 0 ? picture : steps[2 * i - 2].texture);
            EXPECT_NE(read, steps[2 * i].texture);
        }
    }
}

TEST_F(UIBGBlurTest, OnlyTheGamesOwnPictureIsBlurred) {
    EXPECT_TRUE(PassesOf({.target = picture}).empty());
    EXPECT_TRUE(PassesOf({.isOverlay = true}).empty());
}

TEST_F(UIBGBlurTest, ImageGetsItsOwnLookBack) {
    auto& object = SceneObject::MakeAsleep("Back", &TestCanvas(), true);
    auto& image = object.Add<Image>();
    image.SetColor(Color(1, 0, 0));
    SetField(object.Add<UIBGBlurObject>(), "blurMaterial", std::string("UIBGBlur/Image"));
    // The callback reads this variable by reference, so changing it below takes effect at the next
    // activation.
    bool isSuppressed = true;
    UIBGBlurObject::SetSuppressBlurForGameObject([&](const SceneObject&) { return isSuppressed; });
    object.SetActive(true);
    EXPECT_EQ(image.GetMaterial(), nullptr);
    object.SetActive(false);
    isSuppressed = false;
    object.SetActive(true);
    EXPECT_NE(image.GetMaterial(), nullptr);
    EXPECT_EQ(image.GetColor(), Color::white);
    object.SetActive(false);
    EXPECT_EQ(image.GetMaterial(), nullptr);
    EXPECT_EQ(image.GetColor(), Color(1, 0, 0));
}

}  // namespace
}  // namespace client
