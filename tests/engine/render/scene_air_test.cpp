/*
 * Loads two small scenes from a catalog held in memory and watches the one shared set of
 * surroundings follow them. Day brings a sky texture, red ambient light and fog; Dusk then
 * replaces these with a sky material. Destroying the scenes in turn shows which of them the
 * surroundings listen to.
 */
#include "engine/render/scene_air.h"

#include "engine/asset/assets.h"
#include "engine/asset/texture.h"
#include "engine/render/material.h"
#include "engine/render/surroundings.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/pictures.h"
#include "tests/support/test_catalog.h"

namespace engine {
namespace {

struct SceneAirTest : EngineTest {
    Ref<SceneObject> Make(const std::string& address) {
        // Loading takes frames, so this steps until it is done. The result is null if that does
        // not happen.
        const auto making = Assets::Instantiate(address, nullptr);
        return StepUntil([&] { return making.IsDone(); }) ? making.Result() : nullptr;
    }
    TestCatalog& catalog = TestCatalog::Install();
};

TEST_F(SceneAirTest, TheNewestSceneGivesTheWorldItsAir) {
    catalog.files["sky.png"] = onePixel;
    catalog.files["Day.json"] = R"({"name": "Air", "components": [
        {"type": "SceneAir", "sky": "sky", "ambientLight": "#FF0000", "fogStart": 10, "fogEnd": 50}]})";
    catalog.files["Look.json"] =
        R"({"shader": "Skybox/Fade", "renderQueue": 3000,
            "values": {"_Blend": 0.5, "_Texture1": "sky", "_HorizonOffset": "high", "_Colour": 1}})";
    catalog.files["Dusk.json"] = R"({"name": "Air", "components": [{"type": "SceneAir", "skyMaterial": "Look"}]})";
    // Bound once as a reference, so each look below sees the current state.
    const auto& air = Surroundings::Now();
    const auto day = Make("Day");
    EXPECT_EQ(air.ambientLight, Color(1, 0, 0));
    EXPECT_TRUE(air.hasFog);
    ASSERT_TRUE(air.sky);
    EXPECT_EQ(air.sky->GetTexture("_MainTex")->Name(), "sky.png");

    // Begins after Day was loaded, so only Dusk's lines count: one for the text given to
    // _HorizonOffset, one for the number given to _Colour.
    LogRecorder log;
    const auto dusk = Make("Dusk");
    EXPECT_EQ(log.lines.size(), 2u) << "of the values that do not fit";
    EXPECT_EQ(air.sky->GetFloat("_Blend"), 0.5f);
    EXPECT_EQ(air.sky->renderQueue, 3000);
    EXPECT_TRUE(air.sky->GetTexture("_Texture1"));
    EXPECT_FALSE(air.hasFog);
    day->DestroyNow();
    EXPECT_EQ(air.sky->GetFloat("_Blend"), 0.5f) << "the scene before has ended";
    dusk->DestroyNow();
    EXPECT_FALSE(air.sky);
}

}  // namespace
}  // namespace engine
