/*
 * Turns a part of time into a part of movement. EaseAt reads the family and the direction off the
 * place in Ease: behind Linear come threes of In, Out and InOut, in the order of the cases of In,
 * so both must change together. OutCubic is 8, which gives place 7, family 2 and direction 1.
 */
#include "engine/tween/ease.h"

#include <cmath>
#include <numbers>

namespace engine {
namespace {

constexpr float pi = std::numbers::pi_v<float>;

// Four arcs of one parabola that meet at 1: at t = 2 / 2.75 the second has 0.25 + 0.75.
float Bounce(float t) {
    constexpr float strength = 7.5625f, part = 2.75f;
    if (t < 1 / part) return strength * t * t;
    const float middle = t < 2 / part ? 1.5f : t < 2.5f / part ? 2.25f : 2.625f;
    const float height = t < 2 / part ? 0.75f : t < 2.5f / part ? 0.9375f : 0.984375f;
    t -= middle / part;
    return strength * t * t + height;
}

/// The way in of each family; the others are made of it.
float In(int family, float t, float overshoot) {
    switch (family) {
        case 0:
            return 1 - std::cos(t * pi / 2);
        case 1:
            return t * t;
        case 2:
            return t * t * t;
        case 3:
            return t * t * t * t;
        case 4:
            return t * t * t * t * t;
        case 5:
            return t <= 0 ? 0 : std::pow(2.0f, 10 * t - 10);
        case 6:
            return 1 - std::sqrt(1 - t * t);
        case 7:
            return t <= 0 ? 0 : t >= 1 ? 1 : -std::pow(2.0f, 10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * pi / 3);
        case 8:
            return t * t * ((overshoot + 1) * t - overshoot);
        default:
            return 1 - Bounce(1 - t);
    }
}

}  // namespace

float EaseAt(Ease ease, float time, float overshoot) {
    // The ends are exact, whatever the formulas would round to.
    if (time <= 0 || time >= 1 || ease == Ease::Linear) return time <= 0 ? 0 : time >= 1 ? 1 : time;
    const int place = static_cast<int>(ease) - 1, family = place / 3;
    switch (place % 3) {
        case 0:
            return In(family, time, overshoot);
        case 1:
            return 1 - In(family, 1 - time, overshoot);
        default:
            // Each half covers only half the way, which would halve the overshoot as well.
            overshoot *= 1.525f;
            return time < 0.5f ? In(family, time * 2, overshoot) / 2 : 1 - In(family, 2 - time * 2, overshoot) / 2;
    }
}

}  // namespace engine
