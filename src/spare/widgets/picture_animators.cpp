/*
 * Animates pictures in two ways: by exchanging sprites, and by shifting a texture through an
 * offset in its material. TextureAnimation adds up its own time and turns it into a sprite index.
 * The two movers make their material in Started, and Update then sets its offset from the clock.
 */
#include "spare/widgets/picture_animators.h"

#include "engine/base/clock.h"
#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(TextureAnimation)
REGISTER(MoveUIUV)
REGISTER(MoveUV)

namespace {

/// Gives a picture a material of its own, whose texture can be moved.
template <class Shown>
std::shared_ptr<Material> OwnMaterial(Shown& shown) {
    // The material may be shared, and an offset set on it would move the other pictures too; hence
    // the copy.
    const auto& worn = shown.GetMaterial();
    const auto own = worn ? std::make_shared<Material>(*worn) : Material::Make("UI/Default");
    shown.SetMaterial(own);
    return own;
}

void MoveTexture(Material& material, glm::vec2 speed) {
    // The offset comes from the whole running time, not from steps added up: a speed of 0.5 gives
    // 1.5 after three seconds. Pictures of equal speed therefore stay in step.
    const auto way = speed * float(Clock::Time());
    const bool isOfMesh = material.Has("_BaseMapOffset");
    material.SetVector(isOfMesh ? "_BaseMapOffset" : "_MainTexOffset", {way.x, way.y, 0, 0});
}

}  // namespace

// Needs at least one sprite, as it divides by the count and subtracts from it; Update sees to
// that.
size_t TextureAnimation::SpriteAt(size_t step) const {
    const size_t count = animSprites.size();
    const bool swings = playMode == PlayMode::PingPong || playMode == PlayMode::PingPongReverse;
    const size_t length = swings ? 2 * count : count;  // where it turns, a sprite shows twice
    // Three sprites in PingPong give 0, 1, 2, 2, 1, 0: step 4 becomes 2 * 3 - 1 - 4 = 1. Without a
    // loop the last step is held, which for PingPong is the first sprite again. The reverse modes
    // mirror the result.
    step = isLoop ? step % length : std::min(step, length - 1);
    const size_t place = step < count ? step : 2 * count - 1 - step;
    const bool isReverse = playMode == PlayMode::Reverse || playMode == PlayMode::PingPongReverse;
    return isReverse ? count - 1 - place : place;
}

void TextureAnimation::Update() {
    if (animSprites.empty()) return;
    time += ignoreTimeScale ? Clock::UnscaledDelta() : Clock::Delta();
    const auto& sprite = animSprites[SpriteAt(size_t(time * frameRate))];
    if (auto* inWorld = Get<SpriteRenderer>())
        inWorld->SetSprite(sprite);
    else if (auto* image = Get<Image>())
        image->SetSprite(sprite);
}

void MoveUIUV::Started() {
    material = OwnMaterial(*image);
    image->Object().SetParent(Object().Parent());
    const auto texture = image->GetSprite() ? image->GetSprite()->texture : nullptr;
    // For any other picture the main camera's target is set to null, even if it had one before.
    if (auto* camera = Camera::Main()) camera->target = texture && texture->IsTarget() ? texture : nullptr;
}

void MoveUIUV::Update() {
    MoveTexture(*material, moveSpeed);
}

void MoveUV::Started() {
    // A sprite renderer goes before a mesh. With neither, or with a mesh lacking a first material,
    // material stays null and Update does nothing.
    auto* solid = Get<MeshRenderer>();
    if (auto* shown = Get<SpriteRenderer>())
        material = OwnMaterial(*shown);
    else if (solid && !solid->materials.empty() && solid->materials[0])
        material = solid->materials[0] = std::make_shared<Material>(*solid->materials[0]);
}

void MoveUV::Update() {
    if (material) MoveTexture(*material, speed);
}

}  // namespace client
