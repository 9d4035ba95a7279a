/*
 * Builds the sprite's draw list once and hands out the same one until a setter changes a value or
 * the list is stale.
 */
#include "engine/render/sprite_renderer.h"

#include "engine/asset/sprite.h"
#include "engine/render/material.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace engine {

REGISTER(SpriteRenderer)

const DrawList* SpriteRenderer::PictureFrom(const Viewpoint&) {
    if (!sprite) return nullptr;
    if (isFilled && !picture.IsStale()) return &picture;
    constexpr float pixelsPerUnit = 100;
    // 200 by 100 pixels with the pivot at (0.5, 0.5) give 2 by 1 units from (-1, -0.5).
    const glm::vec2 size = sprite->rectangle.Size() / pixelsPerUnit, corner = -sprite->pivot * size;
    const Rectangle area{corner.x, corner.y, size.x, size.y};
    picture.Begin(pixelsPerUnit, false);
    picture.SetMaterial(material, area);
    picture.Picture(*sprite, area, color);
    isFilled = true;
    return &picture;
}

glm::mat4 SpriteRenderer::PictureToWorld() const {
    return GetTransform().ToWorld();
}

}  // namespace engine
