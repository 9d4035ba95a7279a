/*
 * Covers the screen and uncovers it with a brush, by moving numbers of one material from frame to
 * frame. Entering drives the paint progress, leaving the erase progress, each up to 1. The
 * material is made once and shared by all brushes, so Prepare sets every value anew before each
 * run.
 */
#include "engine/render/material.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "ui/framework/global_transition_ui.h"

namespace client {

namespace {

/// How the five brushes and the mirrored last one differ.
struct Brush {
    bool splits = false;  ///< from the middle to both sides
    int stripes = 0;
    bool isDouble = false;  ///< a second colour follows the first
    bool isStroke = false, isMirrored = false;
};
constexpr Brush brushes[] = {
    {},
    {.splits = true},
    {.stripes = 10},
    {.stripes = 10, .isDouble = true},
    {.isStroke = true},
    {.isStroke = true, .isMirrored = true},
};
constexpr Color Scheme4ColorA = Color::white, Scheme4ColorB = Color::Hex(0x87CEEB);

void Prepare(Material& material, const Brush& brush, bool isEnter) {
    // Entering begins unpainted, with erasing held at -1, below its start; leaving begins fully
    // painted and erases from 0.
    const float painted = isEnter ? 0 : 1, erased = isEnter ? -1 : 0;
    material.SetFloat("_SplitMode", brush.splits && !isEnter);
    material.SetFloat("_StripeCount", float(brush.stripes));
    material.SetFloat("_DirectionalBrushMode", brush.isStroke);
    material.SetFloat("_HorizontalMirror", brush.isMirrored);
    material.SetFloat("_BrushEdgeWidth", 0.08f);
    material.SetFloat("_BrushBristleCount", 7);
    material.SetFloat("_DualColorMode", brush.isDouble);
    material.SetColor("_PaintColorA", Scheme4ColorA);
    material.SetColor("_PaintColorB", Scheme4ColorB);
    // The single layer and both of the double brush are set, whichever is used, so nothing stays
    // from the run before.
    for (const char* layer : {"", "A", "B"}) {
        material.SetFloat(std::string("_PaintProgress") + layer, painted);
        material.SetFloat(std::string("_EraseProgress") + layer, erased);
    }
}

float EaseOutCubic(float t) {
    // The clamp matters for the double brush, whose layers pass in values below 0 and above 1.
    // Halfway the result is already 0.875.
    const float rest = 1 - std::clamp(t, 0.f, 1.f);
    return 1 - rest * rest * rest;
}

}  // namespace

Task<> GlobalTransitionUI::PaintWipe(int effect, bool isEnter, float seconds) {
    if (!paint) paint = Material::Make("Custom/UI/PaintWipeTransition");
    // The effect is an index into the table, so it must be from 0 to 5.
    const Brush brush = brushes[effect];
    Prepare(*paint, brush, isEnter);
    blackImage->SetMaterial(paint);
    // A stroke fades in as it paints, so it starts transparent; the others stay opaque and leave
    // the shape to the material.
    SetBlackAlpha(brush.isStroke && isEnter ? 0 : 1);
    const std::string progress = isEnter ? "_PaintProgress" : "_EraseProgress";
    co_await Tween::Make(this, seconds,
                         [this, brush, isEnter, progress](float part) {
                             if (brush.isDouble) {
                                 // The second layer starts when a fifth of the way is gone, and both need four fifths.
                                 paint->SetFloat(progress + "A", EaseOutCubic(part / 0.8f));
                                 // At part 0.2 the first layer stands at about 0.58 and this one
                                 // at 0; at 0.8 the first is done and this one at about 0.98.
                                 paint->SetFloat(progress + "B", EaseOutCubic((part - 0.2f) / 0.8f));
                                 return;
                             }
                             paint->SetFloat(progress, EaseOutCubic(part));
                             if (brush.isStroke) SetBlackAlpha(isEnter ? EaseOutCubic(part) : 1 - EaseOutCubic(part));
                         })
        .SetEase(Ease::Linear)
        .SetUnscaled();
    // Painting ran with the mode off; now it gets the value with which leaving begins.
    if (brush.splits && isEnter) paint->SetFloat("_SplitMode", 1);
}

}  // namespace client
