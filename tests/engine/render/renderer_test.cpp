/*
 * Draws small scenes into a hidden window of 64 by 32 pixels and compares single pixels with
 * worked out colours. Tests fill draw lists, hand them to the renderer as screen canvases or as
 * canvases of a view, then read back the screen or a target texture. The sizes are chosen so that
 * edges fall on whole pixels. Besides colours, the tests check the number of draw calls, whether a
 * second showing draws at all, and what a feature passes on to later drawing.
 */
#include "engine/render/renderer.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/asset/sprite.h"
#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/draw_list.h"
#include "engine/render/glyph_page.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/render_pass.h"
#include "engine/render/shaders.h"
#include "engine/render/view.h"

namespace engine {
namespace {

constexpr Color32 red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, black{0, 0, 0}, white{255, 255, 255};

struct RendererTest : testing::Test {
    RendererTest() {
        Window::Open({.title = "test", .width = 64, .height = 32, .isUnseen = true});
        // One canvas unit is one pixel, with y going up from the bottom, so a rectangle from 0 to
        // 8 covers pixels 0 to 7.
        Screen::Set({.size = {64, 32}});
        list.Begin();
    }

    Color32 Shown(int x, int y) {
        Renderer::Show({.canvases = {&list}});
        return Renderer::ReadScreen()->Pixel(x, y);
    }

    DrawList list;
};

/// Red below, green above.
std::shared_ptr<const Sprite> TwoColours() {
    return Sprite::Of(std::make_shared<Texture>("two", 2, 2, std::vector{red, red, green, green}));
}

TEST_F(RendererTest, DrawsPicturesAndColoursWithinTheirClips) {
    list.Picture(*TwoColours(), {0, 0, 8, 8}, Color::white);
    // The clip spans x 16 to 20 and the fill x 10 to 18, so only pixels 16 and 17 may turn blue.
    // Half of 255 over black rounds to 128.
    list.PushClip({16, 0, 4, 8});
    list.Fill({10, 0, 8, 8}, Color(0, 0, 1, 0.5f));
    EXPECT_EQ(Shown(0, 0), red);
    EXPECT_EQ(Shown(7, 7), green);
    EXPECT_EQ(Shown(8, 7), black);
    EXPECT_EQ(Shown(15, 4), black);
    EXPECT_EQ(Shown(16, 4), Color32(0, 0, 128));
    EXPECT_EQ(Shown(18, 4), black);
    // The clip does not split the batch, and the six calls of Shown above do not add up: the count
    // is that of one drawing.
    EXPECT_EQ(Renderer::DrawCalls(), 1);
}

TEST_F(RendererTest, SmallPicturesOfTheWorldAreDrawnTogetherInTheirOrder) {
    constexpr int count = 12, small = 10, tooWideToShareAPage = 1100;
    // Sized once up front, because the view keeps pointers to the elements.
    std::vector<DrawList> pictures(count);
    View view{.background = Color::black};
    // Size 16 is half the height, so 32 units fill 32 pixels and a unit is a pixel. The middle of
    // the view is the world's origin, hence the shift by -32 and -16 below.
    view.from.lens = {.isOrthographic = true, .size = 16};
    view.from.picture = {64, 32};
    const auto colorOf = [](int i) { return Color32(uint8_t(20 * i), uint8_t(255 - 20 * i), 0); };
    for (int i = 0; i < count; ++i) {
        const int width = i == 5 || i == 6 ? tooWideToShareAPage : small;
        const auto texture =
            std::make_shared<Texture>("plain", width, 1, std::vector<Color32>(size_t(width), colorOf(i)));
        pictures[size_t(i)].Begin(1, false);
        pictures[size_t(i)].Picture(*Sprite::Of(texture), {0, 0, 8, 8}, Color::white);
        view.canvases.push_back({&pictures[size_t(i)], glm::translate(glm::mat4(1), {4 * i - 32, -16, 5})});
    }
    Renderer::Show({.views = {view}});
    const auto seen = Renderer::ReadScreen();
    // Neighbours overlap: picture i covers pixels 4i to 4i + 7, so 4i + 1 is also covered by
    // picture i - 1. It shows colour i only if the later one was drawn on top.
    for (int i = 0; i < count; ++i) EXPECT_EQ(seen->Pixel(4 * i + 1, 4), colorOf(i)) << i;
    // Pictures 0 to 4 share one call, 5 and 6 take one each, and 7 to 11 share another. Joining
    // the last group with the first would save a call but break the order.
    EXPECT_EQ(Renderer::DrawCalls(), 4) << "those before the two, each of these, and those behind";
}

TEST_F(RendererTest, DrawsGlyphsPixelByPixelInTheirColour) {
    const std::vector<uint8_t> coverage{255, 0, 128, 0, 255, 0};  // top row first
    const Rectangle place = GlyphPage::Put(100, 200, 3, 2, coverage);
    // The place at 4.4 is drawn as if at 4, so that no pixel mixes two values of the coverage. The
    // top row lands on y 5 and the bottom row on y 4.
    list.Glyph({4.4f, 4.4f, 3, 2}, place, Color(1, 0, 0));
    EXPECT_EQ(Shown(4, 5), red);
    EXPECT_EQ(Shown(5, 5), black);
    EXPECT_EQ(Shown(6, 5), Color32(128, 0, 0));
    EXPECT_EQ(Shown(4, 4), black);
    EXPECT_EQ(Shown(5, 4), red);
    EXPECT_EQ(Shown(7, 5), black);
}

TEST_F(RendererTest, DrawsOnlyWhatChanged) {
    const auto material = Material::Make("Custom/UI/GrayScale");
    const auto picture = std::make_shared<Texture>("changing", 1, 1, std::vector{red});
    list.SetMaterial(material);
    list.Picture(*Sprite::Of(picture), {0, 0, 8, 8}, Color::white);
    // The list is never refilled here, so the renderer has to notice changes in the texture and
    // the material that the list refers to.
    const ScreenPicture shown{.canvases = {&list}};
    EXPECT_TRUE(Renderer::Show(shown));
    EXPECT_FALSE(Renderer::Show(shown));
    picture->SetPixels({blue});
    EXPECT_TRUE(Renderer::Show(shown));
    EXPECT_FALSE(Renderer::Show(shown));
    material->SetFloat("anything", 1);
    EXPECT_TRUE(Renderer::Show(shown));
}

TEST_F(RendererTest, EveryShaderWorksOnTheCard) {
    // Gathers log lines of whatever level, so a mere warning from a shader also fails the test.
    std::vector<std::string> errors;
    const int listener = Log::AddListener([&](LogLevel, const std::string& line) { errors.push_back(line); });
    // Shaders that do not simply show the red lower half of the picture at pixel (1, 1). Grey is
    // the brightness of pure red, 0.299 * 255 = 76.
    const std::map<std::string_view, Color32> looks{{"Custom/UI/GrayScale", {76, 76, 76}},
                                                    {"Custom/UI/CutoffWipe", black},
                                                    {"UIBGBlur/Internal/Blur", white},
                                                    {"Custom/PostProcess/Overlay", black}};
    for (const auto& shader : AllShaders()) {
        if (shader->isForMeshes) continue;
        // A sky is not drawn from a list but as the background of a view, so it takes its own way
        // and a fixed expectation of white.
        if (shader->name.starts_with("Skybox")) {
            const View view{.sky = std::make_shared<Material>(shader)};
            Renderer::Show({.views = {view}});
            EXPECT_EQ(Renderer::ReadScreen()->Pixel(1, 1), white) << shader->name;
            continue;
        }
        list.Begin();
        list.SetMaterial(std::make_shared<Material>(shader), {0, 0, 20, 20});
        list.Picture(*TwoColours(), {0, 0, 20, 20}, Color::white);
        const auto look = looks.find(shader->name);
        EXPECT_EQ(Shown(1, 1), look == looks.end() ? red : look->second) << shader->name;
        if (shader->name == "Custom/UI/RoundedHole") EXPECT_EQ(Shown(10, 10), black);
    }
    // The listener writes to a local vector and must be gone before that vector is.
    Log::RemoveListener(listener);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(RendererTest, CamerasShowTheWorldInTargetsAndOnTheScreen) {
    list.Fill({0, 0, 10, 10}, Color(red));
    View view{.background = Color(0, 0, 1), .canvases = {{&list}}};
    view.from.position = {0, 0, -5};
    // The camera gets the left half, 32 by 32 pixels with its middle at (16, 16), at one pixel for
    // each unit. The red square from 0 to 10 therefore covers pixels 16 to 25.
    view.from.lens = {.isOrthographic = true, .size = 16, .viewport = {0, 0, 0.5f, 1}};
    view.from.picture = {64, 32};
    const auto target = std::make_shared<Texture>("film", 64, 32, Texture::TargetLook());
    // The same view drawn twice, once into a texture of the screen's size, so both pictures must
    // agree pixel by pixel.
    View film = view;
    film.target = target;
    Renderer::Show({.views = {film, view}});
    for (const auto& picture : {Renderer::ReadScreen(), Renderer::ReadTarget(*target)}) {
        EXPECT_EQ(picture->Pixel(15, 16), blue);
        EXPECT_EQ(picture->Pixel(16, 16), red);
        EXPECT_EQ(picture->Pixel(25, 25), red);
        EXPECT_EQ(picture->Pixel(26, 26), blue);
        EXPECT_EQ(picture->Pixel(40, 16).b, 0) << "beside the camera's part";
    }
}

/// From (-1, -1) to (1, 1), facing whoever looks along z.
Mesh Wall() {
    // Two triangles share the diagonal from corner 0 to corner 2. The value at runs from 0 to 1
    // and serves as texture coordinate, while at * 2 - 1 gives the position.
    Mesh wall{.indices = {0, 1, 2, 0, 2, 3}, .parts = {{0, 6}}};
    for (const glm::vec2 at : {glm::vec2(0, 0), {0, 1}, {1, 1}, {1, 0}})
        wall.corners.push_back({glm::vec3(at * 2.0f - 1.0f, 0), {0, 0, -1}, at});
    return wall;
}

TEST_F(RendererTest, MeshesStandInTheirLightAndHideWhatIsBehindThem) {
    const Mesh wall = Wall();
    const auto look = Material::Make("World/Lit");
    look->SetTexture("_BaseMap", TwoColours()->texture);
    const auto at = [](float x, float z) { return glm::translate(glm::mat4(1), glm::vec3(x, 0, z)); };
    list.Begin(1, false);
    list.Fill({-1, -1, 2, 2}, Color(blue));
    // In pixels the wall covers x 24 to 40 at depth 5. The first canvas covers 32 to 48 behind it
    // at depth 6, the second 12 to 28 in front at depth 4. The normal points straight at the sun,
    // so the light is 0.2 + 0.4 = 0.6, and 0.6 * 255 = 153.
    View view{.background = Color(1, 1, 1),
              .light = {.ambient = glm::vec3(0.2f), .sun = glm::vec3(0.4f), .toSun = {0, 0, -1}},
              .solids = {{&wall, 0, look, at(0, 5)}},
              .canvases = {{&list, at(1, 6)}, {&list, at(-1.5f, 4)}}};
    view.from.lens = {.isOrthographic = true, .size = 2};
    view.from.picture = {64, 32};  // 8 pixels for each unit, the middle at (32, 16)
    // Takes the view and the material as they are at each call, so the changes below show up
    // without building the scene again.
    const auto shown = [&](int x, int y) {
        Renderer::Show({.views = {view}});
        return Renderer::ReadScreen()->Pixel(x, y);
    };
    EXPECT_EQ(shown(36, 10), Color32(153, 0, 0)) << "before a canvas";
    EXPECT_EQ(shown(36, 22), Color32(0, 153, 0));
    EXPECT_EQ(shown(44, 16), blue) << "beside it, the same canvas";
    EXPECT_EQ(shown(25, 16), blue) << "behind a canvas";

    look->SetColor("_Color", {1, 1, 1, 0.5f});
    look->renderQueue = 3000;
    // The expected colour is plain blue, with no share of the wall's red.
    EXPECT_EQ(shown(36, 10), blue) << "seen through it";
    look->SetColor("_Color", Color::white);
    // Without the canvases, and with a white background, blue can only come from the fog. The wall
    // at depth 5 lies beyond the fog's end at 1 and is covered fully.
    view.canvases.clear();
    view.light.fog = {0, 0, 1};
    view.light.fogStart = 0;
    view.light.fogEnd = 1;
    EXPECT_EQ(shown(36, 10), blue) << "in the fog";
}

TEST_F(RendererTest, FeaturesReadWhatWasDrawnAndPassItOn) {
    struct Blur : RenderFeature {
        std::shared_ptr<Texture> blurred =
            std::make_shared<Texture>("blurred", 32, 16, Texture::TargetLook{true, true});
        // Reads the picture of the view, blurs it into a texture of half the size and publishes
        // that under a global name, where the material of the canvas finds it.
        void AddPasses(const View&, const std::shared_ptr<const Texture>& picture,
                       std::vector<RenderPass>& passes) override {
            RenderPass pass("blur");
            Properties values;
            values.SetTexture("_BlitTexture", picture);
            pass.SetTarget(blurred);
            pass.Draw(Material::Make("UIBGBlur/Internal/Blur"), values);
            pass.SetGlobal("_GlobalUIBGBlurTexture", blurred);
            passes.push_back(std::move(pass));
        }
    };
    const auto blur = std::make_shared<Blur>();
    Renderer::AddFeature(blur);
    list.SetMaterial(Material::Make("UIBGBlur/Image"));
    list.Fill({0, 0, 64, 32}, Color::white);
    View view{.background = Color(0, 1, 0)};
    // The view's flat green background stays green when blurred, so a green pixel under the full
    // canvas proves that the texture went the whole way.
    Renderer::Show({.views = {view}, .canvases = {&list}});
    // The renderer keeps features beyond a test, so this one has to be taken out again. The screen
    // can still be read afterwards.
    Renderer::RemoveFeature(blur);
    EXPECT_EQ(Renderer::ReadScreen()->Pixel(30, 15), green);
}

TEST_F(RendererTest, DenseDisplaysAreDrawnWithFewerPixels) {
    Screen::SetMostPixels(16);
    // The limit holds for the shorter side: 32 becomes 16 and 64 shrinks in proportion. Zero lifts
    // the limit.
    EXPECT_EQ(Screen::Now().size, glm::ivec2(32, 16));
    Screen::SetMostPixels(0);
    EXPECT_EQ(Screen::Now().size, glm::ivec2(64, 32));
}

}  // namespace
}  // namespace engine
