/*
 * Custom shapes, screen adapters, a marker and two button glows are run on a test canvas and
 * measured by their vertices, positions or brightness. Shapes are drawn straight into a DrawList,
 * which has to begin before anything is drawn into it. The others are moved by steps of the
 * engine, after the object they sit on has been switched on.
 */
#include "spare/widgets/shapes.h"

#include "engine/base/clock.h"
#include "engine/device/screen.h"
#include "engine/render/material.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"
#include "ui/widgets/buttons/button_glow.h"
#include "ui/widgets/layout/screen_adapters.h"

namespace client {
namespace {

struct ShapesTest : EngineTest {
    SceneObject& object = SceneObject::MakeAsleep("Shape", &TestCanvas(), true);
};

TEST_F(ShapesTest, DiscIsAFanOfSegments) {
    auto& disc = object.Add<CircleImage>();
    disc.SetSegments(4);
    object.Rect().SetSizeDelta({200, 200});
    object.SetActive(true);
    DrawList list;
    list.Begin();
    disc.Draw(list);
    // Four segments need the middle and five points on the rim, the last closing the circle, and 4
    // triangles of 3 indices.
    EXPECT_EQ(list.Vertices().size(), 6u);
    EXPECT_EQ(list.Indices().size(), 12u);
    EXPECT_EQ(list.Area().width, 200);
}

TEST_F(ShapesTest, ChartKeepsItsValuesWithinTheirLimits) {
    auto& chart = object.Add<RaderChar::RaderBar>();
    object.SetActive(true);
    // 150 is held at the upper limit and reads as 1, -5 at the lower and reads as 0. There is no
    // type 6, so setting it does nothing and reading it gives -1.
    for (const auto& [type, value] : {std::pair(0, 150), {1, 50}, {2, 100}, {3, 50}, {4, -5}, {6, 1}})
        chart.SetValue(type, value);
    EXPECT_EQ(chart.raderState.GetStateNormalized(0), 1);
    EXPECT_EQ(chart.raderState.GetStateNormalized(4), 0);
    EXPECT_EQ(chart.raderState.GetStateNormalized(6), -1);
    chart.UpdateRectStateVisual();
    DrawList list;
    list.Begin();
    chart.Draw(list);
    EXPECT_EQ(list.Area().Size(), glm::vec2(260, 520));
}

TEST_F(ShapesTest, AdaptersFollowTheScreen) {
    Screen::Set({.size = {1080, 2400}, .safeArea = {0, 0, 1080, 2320}});
    object.Rect().SetAnchoredPosition({100, -400});
    object.Add<RecttransformerPositionAdapter>();
    auto& panel = SceneObject::Make("Panel", &TestCanvas());
    panel.Add<UGUIAdapter>();
    object.SetActive(true);
    Step();
    EXPECT_EQ(object.Rect().AnchoredPosition(), glm::vec2(100, -500));
    // The safe area ends at 2320 of 2400 pixels, which is 0.9667 of the height.
    EXPECT_NEAR(panel.Rect().AnchorMax().y, 0.9667, 0.0001);
    Screen::Set({.size = {1080, 1920}, .safeArea = {0, 0, 1080, 1920}});
    Step();
    // The shift is taken back completely once the safe area fills the screen, so it is counted
    // from the first position and doesn't pile up.
    EXPECT_FLOAT_EQ(object.Rect().AnchoredPosition().y, -400);
    EXPECT_EQ(panel.Rect().AnchorMax().y, 1);
}

TEST_F(ShapesTest, MarkerFollowsItsTarget) {
    auto& target = SceneObject::Make("Target", &TestCanvas());
    target.Rect().SetAnchoredPosition({120, 40});
    auto& marker = object.Add<ImageAlignToTargetPivot>();
    marker.target = &target;
    object.SetActive(true);
    Step();
    EXPECT_EQ(object.Rect().AnchoredPosition(), glm::vec2(120, 40));
}

TEST_F(ShapesTest, ButtonGlowsAtAnyTimeScaleAndLeavesNothingWhenItStops) {
    object.Add<Image>();
    auto& place = SceneObject::Make("Glow", &object);
    auto& glow = place.Add<ButtonGlowOverlay>();
    object.SetActive(true);
    const auto& image = *place.Child(0).Get<Image>();
    EXPECT_FLOAT_EQ(image.Alpha(), 0.2f);
    // With the scale at 0 game time stands still, so the pulse has to run on unscaled time. It
    // rises for 1.1 seconds from 0.2 to 0.7 and falls for another 1.1.
    Clock::SetScale(0);
    Step(1.1);
    EXPECT_FLOAT_EQ(image.Alpha(), 0.7f);
    EXPECT_FLOAT_EQ(image.GetTransform().LocalScale().x, 1.12f);
    Step(1.1);
    EXPECT_FLOAT_EQ(image.Alpha(), 0.2f);
    glow.SwitchOn(false);
    EXPECT_EQ(image.Alpha(), 0);

    SetField(glow, "interval", 2.0f);
    glow.SwitchOn(true);
    // A pulse takes 2.2 seconds and the pause 2 more. After 4.1 seconds in all the glow still
    // rests at 0.2, and at 5.3 it is 1.1 seconds into the next pulse, at its brightest.
    for (const auto& [seconds, alpha] : {std::pair(1.1, 0.7f), {1.1, 0.2f}, {1.9, 0.2f}, {1.2, 0.7f}}) {
        Step(seconds);
        EXPECT_NEAR(image.Alpha(), alpha, 0.001);
    }

    auto& outline = SceneObject::Make("Outline", &object).Add<ButtonSoftGlowOutline>();
    const auto& light = *outline.Object().Child(0).Get<Image>()->GetMaterial();
    EXPECT_GT(outline.Object().Child(0).Rect().Width(), outline.Rect().Width()) << "it surrounds the button";
    outline.PulseOnce(0.5f);
    EXPECT_FLOAT_EQ(light.GetFloat("_GlowIntensity"), 1.2f);
    // The pulse lasts 0.5 seconds, so after 0.6 nothing is left of it.
    Step(0.6);
    EXPECT_EQ(light.GetFloat("_GlowIntensity"), 0);
}

}  // namespace
}  // namespace client
