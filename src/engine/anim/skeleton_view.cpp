/*
 * Shows an animated skeleton, either in the world or on a canvas. SetData builds a pose and tracks
 * for it; Follow then chooses how far to move in a frame, by a live animator or else by the clock,
 * and Advance moves the tracks and writes the pose. Only a changed pose leads to LooksDifferent.
 * The renderer keeps its filled picture between changes, while the graphic draws the pose directly
 * or, when translucent, by way of a texture.
 */
#include <glm/gtc/matrix_transform.hpp>

#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/sprite.h"
#include "engine/device/window.h"
#include "engine/render/material.h"
#include "engine/render/renderer.h"
#include "engine/render/view.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace engine {

REGISTER(SkeletonRenderer)
REGISTER(SkeletonGraphic)

void SkeletonView::SetData(std::shared_ptr<const SkeletonData> data) {
    // The old tracks are cleared last, so listeners who hear of the end find the new skeleton
    // already in place.
    const auto before = std::exchange(tracks, nullptr);
    followed.clear();
    skeleton = std::move(data);
    pose = skeleton ? std::make_shared<SkeletonPose>(skeleton) : nullptr;
    if (skeleton) {
        tracks = std::make_shared<SkeletonTracks>(skeleton);
        if (!skin.empty()) pose->SetSkin(skeleton->Skin(skin));
        if (!animation.empty()) tracks->Set(0, animation, true);
        // A step of 0 raises no events but writes the pose, so there is something to draw before
        // the first frame has moved it.
        Advance(0);
    }
    LooksDifferent();
    if (before) before->Clear();
}

void SkeletonView::Begin() {
    // For a skeleton that was filled in without SetData and so has no pose yet.
    if (!pose && skeleton) SetData(skeleton);
}

void SkeletonView::Advance(float seconds) {
    const auto moved = tracks;  // whoever hears of an event may take the skeleton away
    const auto posed = pose;
    if (!moved) return;
    moved->Advance(seconds);
    moved->Show(*posed);
    // Position and scale are compared beside the count of changes; when all three are as last
    // shown, what was drawn still holds.
    if (posed->changes == shownChanges && posed->position == shownPosition && posed->scale == shownScale) return;
    shownChanges = posed->changes;
    shownPosition = posed->position;
    shownScale = posed->scale;
    LooksDifferent();
}

void SkeletonView::Follow(const Animator* animator) {
    if (tracks) Advance(animator && animator->IsLive() ? SecondsOf(*animator) : Clock::Delta());
}

/// That it has moved on, or is in a clip that it has begun.
float SkeletonView::SecondsOf(const Animator& animator) {
    constexpr float crossSeconds = 0.1f;
    const auto& clip = animator.Clip();
    const auto& name = clip.name.empty() ? animator.State() : clip.name;
    const double now = animator.Time();
    double moved = now - std::exchange(followedTo, now);
    // A looping clip's time falls back at its end: from 0.95 to 0.05 of length 1 is -0.9, so 0.1
    // has passed. For one that does not loop, a fall means it was begun again, and below it is set
    // anew.
    if (moved < 0 && clip.loops) moved += clip.length;
    const auto current = tracks->Current(0);
    // If someone else has put an animation on track 0, it runs by the clock until the animator
    // moves on to another clip.
    if (current && followed == name && moved >= 0) return current == led ? static_cast<float>(moved) : Clock::Delta();
    followed = name;
    led = tracks->Set(0, name, clip.loops);
    if (!led) return Clock::Delta();
    led->mixSeconds = crossSeconds;
    // The new animation begins at 0 and has to catch up with where the animator already is. The
    // crossfade moves by as much, so entering at 0.1 or later shows no mixture.
    return static_cast<float>(now);
}

// ---- in the world

void SkeletonRenderer::SetColor(Color newColor) {
    // Setting the same value again keeps the filled picture.
    isFilled &= color == newColor;
    color = newColor;
}

void SkeletonRenderer::SetMaterial(std::shared_ptr<const Material> newMaterial) {
    isFilled &= material == newMaterial;
    material = std::move(newMaterial);
}

void SkeletonRenderer::Enabled() {
    AnimatedComponent::Enabled();
    EnterView(*this);
}

void SkeletonRenderer::Disabled() {
    AnimatedComponent::Disabled();
    LeaveView(*this);
}

void SkeletonRenderer::Animate() {
    Follow(Get<Animator>());
}

const DrawList* SkeletonRenderer::PictureFrom(const Viewpoint&) {
    if (!Pose()) return nullptr;
    // The picture does not depend on the viewpoint, so one serves them all.
    if (isFilled && !picture.IsStale()) return &picture;
    picture.Begin(1, false);
    picture.SetMaterial(material);
    Pose()->Draw(picture, color);
    isFilled = true;
    return &picture;
}

glm::mat4 SkeletonRenderer::PictureToWorld() const {
    // A hundred units of the skeleton make one of the world.
    constexpr float unitsPerPixel = 0.01f;
    return glm::scale(GetTransform().ToWorld(), glm::vec3(unitsPerPixel));
}

// ---- on a canvas

void SkeletonGraphic::LateUpdate() {
    Follow(Get<Animator>());
}

void SkeletonGraphic::Disabled() {
    film = nullptr;
}

/// While it fades, its parts would show through each other: then it is drawn as one picture.
void SkeletonGraphic::Draw(DrawList& list) {
    if (!Pose()) return;
    const Color shown = Shown();
    if (shown.a * list.Alpha() >= 1 || !Window::IsOpen()) {
        film = nullptr;
        return Pose()->Draw(list, shown);
    }
    DrawList parts = list.Beside();
    // The parts are drawn opaque, and the alpha is applied once to the whole. Two parts at 0.5
    // would otherwise cover 0.75 where they overlap.
    Pose()->Draw(parts, shown.WithAlpha(1));
    const Rectangle area = Film(parts);
    // The area that Film returns is on the canvas already, so no other transform may apply to it.
    list.SetSpace(glm::mat4(1));
    list.Picture(*Sprite::Of(film), area, Color::white.WithAlpha(shown.a));
}

/// Takes the parts into the film pixel by pixel, and tells where on the canvas it then belongs.
Rectangle SkeletonGraphic::Film(const DrawList& parts) {
    constexpr int step = 64;  // it moves, and not every size needs another film
    const float scale = parts.PixelsPerUnit();
    // Rounded down to a whole pixel, so that the film's pixels lie exactly on those of the canvas.
    const glm::vec2 corner = glm::floor(parts.Area().LowerLeft() * scale);
    const glm::ivec2 size = glm::ceil(parts.Area().UpperRight() * scale) - corner;
    if (!film || film->Width() < size.x || film->Height() < size.y) {
        // A size of 100 gets 128, and 128 gets 192, so there is room to spare and never a side of
        // 0. While the figure stays translucent, a film that is large enough is used again.
        const glm::ivec2 room = (size / step + 1) * step;
        film = std::make_shared<Texture>("figure", room.x, room.y, Texture::TargetLook());
    }
    const glm::vec2 pixels(film->Width(), film->Height());
    // The area is that of the whole film, not only of the parts, or the picture would be
    // stretched.
    const auto area = Rectangle::Between(corner / scale, (corner + pixels) / scale);
    const Viewpoint from{
        .position = {area.Center(), -1}, .lens = {.isOrthographic = true, .size = area.height / 2}, .picture = pixels};
    Renderer::Film({.from = from, .target = film, .background = Color::white.WithAlpha(0), .canvases = {{&parts}}});
    return area;
}

}  // namespace engine
