/*
 * Two components that change a picture each frame: one chooses a sprite from a list by the time
 * that has passed, the other shifts a texture through a shader vector. The second writes in Update
 * to the material that its Started makes, so Started has to come first.
 */
#include "ui/widgets/tweens/picture_animators.h"

#include "engine/base/clock.h"
#include "engine/render/material.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(TextureAnimation)
REGISTER(MoveUIUV)

size_t TextureAnimation::SpriteAt(size_t step) const {
    const size_t count = animSprites.size();
    const bool swings = playMode == PlayMode::PingPong || playMode == PlayMode::PingPongReverse;
    const size_t length = swings ? 2 * count : count;  // where it turns, a sprite shows twice
    // Needs at least one sprite, which Update checks. Without a loop the last step stays.
    step = isLoop ? step % length : std::min(step, length - 1);
    // With 3 sprites a swing has 6 steps, 0 1 2 2 1 0: step 4 gives 6 - 1 - 4 = 1.
    const size_t place = step < count ? step : 2 * count - 1 - step;
    const bool isReverse = playMode == PlayMode::Reverse || playMode == PlayMode::PingPongReverse;
    return isReverse ? count - 1 - place : place;
}

void TextureAnimation::Update() {
    auto* image = Get<Image>();
    if (animSprites.empty() || !image) return;
    time += ignoreTimeScale ? Clock::UnscaledDelta() : Clock::Delta();
    image->SetSprite(animSprites[SpriteAt(size_t(time * frameRate))]);
}

void MoveUIUV::Started() {
    // A copy, so that the offset does not move other images with the same material.
    material = image->GetMaterial() ? std::make_shared<Material>(*image->GetMaterial()) : Material::Make("UI/Default");
    image->SetMaterial(material);
}

void MoveUIUV::Update() {
    const auto way = moveSpeed * float(Clock::Time());
    material->SetVector("_MainTexOffset", {way.x, way.y, 0, 0});
}

}  // namespace client
