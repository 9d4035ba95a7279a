/*
 * Follows one sprite renderer from having nothing to show to a picture whose revision tells
 * whether it was drawn anew. The sprite is set first, then the colour is changed twice, once
 * without effect.
 */
#include "engine/render/sprite_renderer.h"

#include "engine/asset/sprite.h"
#include "engine/render/viewpoint.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

struct SpriteRendererTest : EngineTest {};

TEST_F(SpriteRendererTest, StandsOnItsPivotAndIsDrawnAnewOnlyWhenItLooksDifferent) {
    auto& shown = SceneObject::Make("Sprite").Add<SpriteRenderer>();
    EXPECT_EQ(shown.PictureFrom({}), nullptr);
    const auto texture = std::make_shared<Texture>("two", 200, 100, std::vector(20000, Color32(255, 0, 0)));
    auto sprite = *Sprite::Of(texture);
    sprite.pivot = {0.5f, 0};
    shown.SetSprite(std::make_shared<Sprite>(sprite));
    const auto* picture = shown.PictureFrom({});
    ASSERT_NE(picture, nullptr);
    // At 100 pixels a unit the sprite is 2 by 1. The pivot at half the width puts the left edge at
    // -1.
    EXPECT_EQ(picture->Area(), Rectangle(-1, 0, 2, 1));
    const auto first = picture->Revision();
    // White is already the colour, so nothing is redrawn.
    shown.SetColor(Color::white);
    EXPECT_EQ(shown.PictureFrom({})->Revision(), first);
    shown.SetColor(Color::black);
    EXPECT_NE(shown.PictureFrom({})->Revision(), first);
}

}  // namespace
}  // namespace engine
