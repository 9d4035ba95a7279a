/*
 * Makes tweens for common properties of scene and UI objects. Plain properties go through a getter
 * and a setter; turns, paths, shakes and hops hand Tween::Make a function that sets the target for
 * a given part of the movement. Those functions read their start on the first call and keep it, so
 * a tween that begins late sets out from where the target is by then. All of them hold the target
 * by reference, so it must outlive their calls.
 */
#include "engine/base/random.h"
#include "engine/scene/rect_transform.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace engine {
namespace {

using glm::vec2;
using glm::vec3;

/// From what a getter says when it begins, through a setter of the same object.
template <class T, class Object, class Result, class P>
Tween Through(Object& target, Result (Object::*get)() const, void (Object::*set)(P), T to, float seconds) {
    // T comes from the end value, and the getter's result is converted to it, so a getter may
    // return a reference.
    return TweenTo<T>(
        &target, [&target, get] { return T((target.*get)()); }, [&target, set](T value) { (target.*set)(value); }, to,
        seconds);
}

}  // namespace

Tween TweenPosition(Transform& target, vec3 to, float seconds) {
    return Through(target, &Transform::Position, &Transform::SetPosition, to, seconds);
}
Tween TweenLocalPosition(Transform& target, vec3 to, float seconds) {
    return Through(target, &Transform::LocalPosition, &Transform::SetLocalPosition, to, seconds);
}
Tween TweenAnchoredPosition(RectTransform& target, vec2 to, float seconds) {
    return Through(target, &RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition, to, seconds);
}
Tween TweenSizeDelta(RectTransform& target, vec2 to, float seconds) {
    return Through(target, &RectTransform::SizeDelta, &RectTransform::SetSizeDelta, to, seconds);
}
Tween TweenScale(Transform& target, vec3 to, float seconds) {
    return Through(target, &Transform::LocalScale, &Transform::SetLocalScale, to, seconds);
}

Tween TweenAngles(Transform& target, vec3 to, float seconds, bool beyondFullTurn) {
    // Angle by angle, two full turns really turn twice. Between rotations slerp takes the shorter
    // way: three quarters of a turn become one quarter backwards, and a full turn does not move at
    // all.
    if (beyondFullTurn) return Through(target, &Transform::LocalAngles, &Transform::SetLocalAngles, to, seconds);
    return Tween::Make(&target, seconds,
                       [&target, to = RotationOf(to), from = std::optional<glm::quat>()](float part) mutable {
                           if (!from) from = target.LocalRotation();
                           target.SetLocalRotation(glm::slerp(*from, to, part));
                       });
}

Tween TweenColor(Graphic& target, Color to, float seconds) {
    return Through(target, &Graphic::GetColor, &Graphic::SetColor, to, seconds);
}
Tween TweenAlpha(Graphic& target, float to, float seconds) {
    return Through(target, &Graphic::Alpha, &Graphic::SetAlpha, to, seconds);
}
Tween TweenAlpha(CanvasGroup& target, float to, float seconds) {
    return Through(target, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, to, seconds);
}
Tween TweenFill(Image& target, float to, float seconds) {
    return Through(target, &Image::FillAmount, &Image::SetFillAmount, to, seconds);
}

Tween TweenPath(Transform& target, std::vector<vec3> points, float seconds) {
    return Tween::Make(&target, seconds, [&target, points = std::move(points), hasStart = false](float part) mutable {
        // The start becomes the first point, so three given points make three sections.
        if (!std::exchange(hasStart, true)) points.insert(points.begin(), target.Position());
        // Each section takes the same time, however long it is. The clamp keeps eases that
        // overshoot from leaving the path.
        const float place = std::clamp(part, 0.0f, 1.0f) * float(points.size() - 1);
        // The first and last points stand in for the neighbours that the end sections lack.
        const auto at = [&](int index) { return points[size_t(std::clamp(index, 0, int(points.size()) - 1))]; };
        // At part 1 with four points place is 3, but the last section is 2, so u becomes 1 and the
        // path ends on its last point.
        const int section = std::min(int(place), int(points.size()) - 2);
        const float u = place - float(section);
        const vec3 a = at(section - 1), b = at(section), c = at(section + 1), d = at(section + 2);
        // A Catmull-Rom curve: it passes through b at u = 0 and c at u = 1, while a and d only
        // bend it.
        target.SetPosition(0.5f * (2.0f * b + (c - a) * u + (2.0f * a - 5.0f * b + 4.0f * c - d) * (u * u) +
                                   (-a + 3.0f * b - 3.0f * c + d) * (u * u * u)));
    });
}

Tween TweenShake(Transform& target, vec3 strength, float seconds, int shakes) {
    struct Shake {
        std::optional<vec3> from;
        // No shake has this number, so the first call picks a direction.
        int number = -1;
        vec3 direction{0, 0, 0};
    };
    return Tween::Make(&target, seconds,
                       [=, &target, shake = Shake()](float part) mutable {
                           if (!shake.from) shake.from = target.LocalPosition();
                           const float place = std::clamp(part, 0.0f, 1.0f) * float(shakes);
                           // The direction changes at whole numbers, where the sine is 0, so the
                           // target does not jump.
                           if (const int number = int(place); number != shake.number) {
                               shake.number = number;
                               shake.direction = strength * vec3(Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, 1.0f),
                                                                 Random::Range(-1.0f, 1.0f));
                           }
                           const float swing = std::sin((place - std::floor(place)) * 3.14159265f);
                           // Swings fade as time passes: with 10 shakes, part 0.25 is the middle
                           // of the third, at 0.75 of its direction. The end restores the start
                           // exactly.
                           target.SetLocalPosition(part >= 1 ? *shake.from
                                                             : *shake.from + shake.direction * (swing * (1 - part)));
                       })
        .SetEase(Ease::Linear);
}

Tween TweenHop(Transform& target, vec3 to, float height, int hops, float seconds) {
    return Tween::Make(&target, seconds,
                       [=, &target, from = std::optional<vec3>()](float part) mutable {
                           if (!from) from = target.LocalPosition();
                           // At least one hop, so that 0 still gives an arc. The linear ease makes
                           // all hops last equally long.
                           const float place = part * float(std::max(hops, 1));
                           const float u = place - std::floor(place);
                           // 4 * u * (1 - u) is 0 at both ends of a hop and 1 in its middle. With
                           // two hops, part 0.25 stands at full height a quarter of the way along.
                           target.SetLocalPosition(*from + (to - *from) * part +
                                                   vec3(0, part >= 1 ? 0 : 4 * height * u * (1 - u), 0));
                       })
        .SetEase(Ease::Linear);
}

}  // namespace engine
