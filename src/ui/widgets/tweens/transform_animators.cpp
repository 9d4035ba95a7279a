/*
 * Components that place, turn or scale their own transform a little each frame, except the last,
 * which moves a camera. Most add up the frame's time in a field and work out the new pose from
 * that sum, and those that need a starting pose or a random speed take it in Started. The swinging
 * ones share PingPong for the phase, and PutBetween blends two whole transforms.
 */
#include "ui/widgets/tweens/transform_animators.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace client {

REGISTER(PingPongObj)
REGISTER(PingPongRot)
REGISTER(PingPongScale)
REGISTER(RectScale)
REGISTER(RotObj)
REGISTER(RotToCamera)
REGISTER(ScaleObj)
REGISTER(LoopText)
REGISTER(LockAt)

namespace {

/// Rises from 0 to the length and falls back, again and again.
float PingPong(float phase, float length) {
    if (length <= 0) return 0;
    // Takes off whole rounds: with length 1, phase 3.25 leaves 1.25, and the next line makes 0.75
    // of it, on the way back.
    const float place = phase - std::floor(phase / (2 * length)) * 2 * length;
    return length - std::abs(place - length);
}

/// All that the parent sees of a transform.
void PutBetween(Transform& moved, const Transform& from, const Transform& to, float part) {
    part = std::clamp(part, 0.0f, 1.0f);
    moved.SetLocalPosition(glm::mix(from.LocalPosition(), to.LocalPosition(), part));
    moved.SetLocalScale(glm::mix(from.LocalScale(), to.LocalScale(), part));
    const auto start = from.LocalRotation();
    auto end = to.LocalRotation();
    // A quaternion and its negative are the same rotation, but blending towards the farther one
    // would take the long way.
    if (glm::dot(start, end) < 0) end = -end;  // the short way round
    // The weighted sum is shorter than a unit quaternion, hence the normalizing.
    moved.SetLocalRotation(glm::normalize(start * (1 - part) + end * part));
}

}  // namespace

void PingPongObj::Update() {
    // One way takes 1 / speed seconds, so at speed 2 there and back takes one second.
    morph += Clock::Delta() * speed;
    GetTransform().SetPosition(glm::mix(p1->Position(), p2->Position(), PingPong(morph, 1)));
}

void PingPongRot::LateUpdate() {
    morph += Clock::Delta() * speed;
    PutBetween(GetTransform(), *min, *max, PingPong(morph, 1));
}

void RectScale::SetValue(float value) {
    PutBetween(GetTransform(), *minScale, *maxScale, value);
}

void RotObj::Started() {
    initRot = isWorldSpace ? GetTransform().Rotation() : GetTransform().LocalRotation();
    if (initRand) rot[int(rotType)] = Random::Range(0.0f, 360.0f);
}

void RotObj::LateUpdate() {
    // At speed 0.2 this adds 72 degrees a second, a full turn in 5 seconds. The sum is applied to
    // the first rotation each time, so rounding does not pile up in the transform.
    rot[int(rotType)] += neg * Clock::Delta() * speed * 360;
    const auto turned = initRot * RotationOf(rot);
    if (isWorldSpace)
        GetTransform().SetRotation(turned);
    else
        GetTransform().SetLocalRotation(turned);
}

void RotToCamera::Update() {
    if (const auto* camera = Camera::Main()) GetTransform().SetRotation(camera->GetTransform().Rotation());
}

void ScaleObj::Started() {
    initScale = GetTransform().LocalScale();
    // The span that the curve is read over: 0.2 for a range from 1 to 1.2, and 1 when the range is
    // upside down.
    curScale = scaleRange.y < scaleRange.x ? 1 : scaleRange.y - scaleRange.x;
}

void ScaleObj::Update() {
    morph += Clock::Delta();
    const float growth = animationCurve.At(PingPong(morph * speed, curScale));
    GetTransform().SetLocalScale(initScale * (scaleRange.x + growth));
}

void LoopText::Started() {
    speed = Random::Range(minMaxSpeed.x, minMaxSpeed.y);
}

void LoopText::Update() {
    auto place = GetTransform().LocalPosition();
    place.x -= Clock::Delta() * speed;
    if (place.x < minMaxX.x) place.x = minMaxX.y;
    GetTransform().SetLocalPosition(place);
}

void LockAt::Started() {
    // The main camera takes precedence; one set in the template stays only when there is none.
    if (auto* main = Camera::Main()) camera = main;
}

void LockAt::LateUpdate() {
    if (!camera) return;
    auto& place = camera->GetTransform();
    // A share of the way that is left, so it slows down as it comes near: speed 0.5 and a frame of
    // 0.02 seconds give 1 %. The limit of 1 keeps a long frame from overshooting.
    const float part = std::clamp(Clock::Delta() * speed, 0.0f, 1.0f);
    place.SetPosition(glm::mix(place.Position(), eye->Position(), part));
    place.LookAt(target->Position());
}

}  // namespace client
