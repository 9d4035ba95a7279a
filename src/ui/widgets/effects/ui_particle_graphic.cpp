/*
 * Bakes a particle system into triangles and draws them as part of the screen. ConfigurationError
 * guards the way: Draw shows nothing while it finds a fault, and LateUpdate logs that fault. A
 * body and its trail are two graphics on one particle system, and the trail takes camera, tint and
 * liveness from its body. A graphic that is collectionOnly neither draws nor reports.
 */
#include "ui/widgets/effects/ui_particle_graphic.h"

#include "engine/asset/sprite.h"
#include "engine/asset/texture.h"
#include "engine/base/log.h"
#include "engine/render/camera.h"
#include "engine/render/particles.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(UIParticleGraphic)

std::string UIParticleGraphic::ConfigurationError() const {
    // The first fault found is the one told. The order matters, as the checks after the next one
    // read through sourceParticleSystem.
    if (trailOnly && !trailOwner) return "拖尾缺少所屬粒子，請從效果父層重新收集。";
    if (!sourceParticleSystem) return "請綁定粒子系統及同一物件的粒子繪製元件。";
    if (sourceParticleSystem->showsItself) return "請關閉粒子系統自身的顯示，改由介面元件顯示。";
    // Only a body may fall back on the system's sprite. Draw relies on this when it reads the
    // sprite without a check.
    if (!particleTexture && (trailOnly || !sourceParticleSystem->sprite))
        return trailOnly ? "請指定拖尾貼圖。" : "請指定粒子主體貼圖。";
    // Both references must agree, and the trail must be a direct child of its body; a link in one
    // direction is not enough.
    const auto belongTogether = [](const UIParticleGraphic* body, const UIParticleGraphic* trail) {
        return body && trail && !body->trailOnly && !body->collectionOnly && trail->trailOnly &&
               body->trailOutput.Get() == trail && trail->trailOwner.Get() == body &&
               body->sourceParticleSystem == trail->sourceParticleSystem && trail->Object().Parent() == &body->Object();
    };
    if (trailOnly && !belongTogether(trailOwner.Get(), this))
        return "拖尾與所屬粒子的綁定或階層不符，請從效果父層重新收集。";
    if (!trailOnly && sourceParticleSystem->hasTrails && !belongTogether(this, trailOutput.Get()))
        return "請從效果父層重新收集，建立這組粒子的拖尾輸出。";
    return {};
}

void UIParticleGraphic::LateUpdate() {
    const bool isAlive = sourceParticleSystem && sourceParticleSystem->IsAlive(false);
    // The frame after the last particle dies still counts as a change, or that particle would stay
    // in the picture.
    if (isAlive || wasAlive) Object().NotePictureChange();
    wasAlive = isAlive;
    if (collectionOnly) return;
    auto error = ConfigurationError();
    // Told once, not each frame. Since the last error is emptied when the fault is gone, the same
    // fault is told again if it returns.
    if (!error.empty() && error != lastConfigurationError)
        Log::Error("[UIParticleGraphic] {}：{}", Object().Name(), error);
    lastConfigurationError = std::move(error);
}

void UIParticleGraphic::Draw(DrawList& list) {
    if (collectionOnly || !ConfigurationError().empty()) return;
    const auto& system = *sourceParticleSystem;
    const auto* body = trailOnly ? trailOwner.Get() : this;
    if (!system.IsLive() || !body->IsLive() || (trailOnly && !system.hasTrails)) return;
    auto baked = system.Bake(body->bakeCamera ? body->bakeCamera->View() : Viewpoint(), trailOnly);
    const auto origin = system.Origin();
    const Color tint = body->Shown();
    for (auto& corner : baked.corners) {
        // Baked corners count from the system's origin, so that is added before the point is
        // brought into the rectangle's own space.
        corner.position = Rect().PointToLocal(origin + glm::vec3(corner.position, 0));
        const Color own = corner.color;
        corner.color = Color(own.r * tint.r, own.g * tint.g, own.b * tint.b, own.a * tint.a);
    }
    if (particleTexture) return list.Triangles(particleTexture, baked.corners, baked.indices);
    const auto& sprite = *system.sprite;
    // Maps 0 to 1 onto the sprite's part of its texture: between 0.25 and 0.5, a coordinate of 0.5
    // becomes 0.375.
    for (auto& corner : baked.corners)
        corner.uv = sprite.LowerLeft() + corner.uv * (sprite.UpperRight() - sprite.LowerLeft());
    list.Triangles(sprite.texture, baked.corners, baked.indices);
}

}  // namespace client
