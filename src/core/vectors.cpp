/*
 * Geometry and timing helpers: angles, curves and paths, overlap tests, easing and per-frame
 * steps. The public functions share the small file-local ones, which take care of vectors without
 * length and of rounding. PathControlPointGenerator has to run before Interp, because Interp reads
 * the extra point that it adds at each end. GetDeltaTime alone keeps state in this file between
 * calls. GameTools and Global::GameTools are two separate namespaces.
 */
#include "core/vectors.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <numbers>
#include <numeric>

#include "engine/base/clock.h"
#include "engine/base/process_state.h"
#include "engine/base/random.h"
#include "engine/scene/transform.h"

namespace client {
namespace {

constexpr float pi = std::numbers::pi_v<float>;

// Compares the squared distance, so points closer than about 1e-5 count as the same.
bool AreEqual(vec3 a, vec3 b) {
    return glm::dot(a - b, a - b) < 9.9999994e-11f;
}

// A vector of almost no length gives zero instead of a division by nearly zero; callers then
// simply get no direction.
vec3 Normalized(vec3 vector) {
    const float length = glm::length(vector);
    return length > 1e-5f ? vector / length : vec3(0);
}

/// Between two directions, 0 when one has no length.
float Angle(vec3 a, vec3 b) {
    const float root = std::sqrt(glm::dot(a, a) * glm::dot(b, b));
    // Rounding can push the cosine of parallel vectors slightly past 1, where acos gives NaN;
    // hence the clamp.
    return root < 1e-15f ? 0 : glm::degrees(std::acos(std::clamp(glm::dot(a, b) / root, -1.0f, 1.0f)));
}

/// Along the arc between two directions, their lengths changing evenly.
vec3 Slerp(vec3 from, vec3 to, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    const float fromLength = glm::length(from), toLength = glm::length(to);
    const float angle = glm::radians(Angle(from, to));
    // The arc divides by the lengths and by sin(angle). With no length, or with directions that
    // are equal or opposite, one of these is close to 0, so a straight mix takes its place.
    if (fromLength < 1e-5f || toLength < 1e-5f || angle < 1e-4f || angle > pi - 1e-4f) return glm::mix(from, to, t);
    const vec3 direction =
        (std::sin((1 - t) * angle) * (from / fromLength) + std::sin(t * angle) * (to / toLength)) / std::sin(angle);
    return direction * glm::mix(fromLength, toLength, t);
}

// Weights start, control and end by (1-t)², 2t(1-t) and t², which add up to 1: at t = 0.5 they are
// 0.25, 0.5 and 0.25. t is not clamped.
template <class V>
V Quadratic(V start, V control, V end, float t) {
    return (1 - t) * (1 - t) * start + 2 * t * (1 - t) * control + t * t * end;
}

// The cubic curve multiplied out in powers of t and nested. At t = 0 only s is left, at t = 1
// everything but e cancels out; st and et pull the curve without lying on it.
template <class V>
V Cubic(V s, V st, V et, V e, float t) {
    return s + t * (3.0f * (st - s) + t * (3.0f * (s + et) - 6.0f * st + t * (e + 3.0f * (st - et) - s)));
}

// 400 becomes 40 and -400 becomes -40, but 800 becomes only 440. Exactly 360 stays as it is.
float WrapOnce(float angle) {
    if (angle < -360) angle += 360;
    if (angle > 360) angle -= 360;
    return angle;
}

// Frame times that GetDeltaTime collects, oldest first; all its callers share them.
ProcessState<std::deque<float>> deltaTimePower;

}  // namespace

float VectorCalculator::CalIncludedAngle(vec3 start, vec3 end) {
    return glm::degrees(std::atan2(end.y - start.y, end.x - start.x));
}

vec3 VectorCalculator::CalParabola(vec3 start, vec3 end, float a, float duration, float elapsed) {
    const float distance = glm::length(end - start);
    const float speed = distance / duration;
    // distance / speed is the duration again, so the height is |a| * elapsed * (duration -
    // elapsed): 0 at both ends and highest halfway. With a 2 and duration 4 it is 8 at elapsed 2.
    // The sign of a does not matter.
    const float height = std::abs(a) * elapsed * (distance / speed) - std::abs(a) * elapsed * elapsed;
    return Normalized(end - start) * speed * elapsed + vec3(0, height, 0);
}

vec3 VectorCalculator::Bezier2(vec3 p0, vec3 p1, vec3 p2, float t) {
    return glm::mix(glm::mix(p0, p1, t), glm::mix(p1, p2, t), t);
}

std::vector<vec3> VectorCalculator::Bezier2Path(vec3 p0, vec3 p1, vec3 p2, int count) {
    std::vector<vec3> path;
    // A count of 4 gives t = 0.25, 0.5, 0.75 and 1; a count of 0 or less gives an empty path.
    for (int i = 1; i <= count; ++i) path.push_back(Bezier2(p0, p1, p2, float(i) / float(count)));
    return path;
}

std::vector<vec3> VectorCalculator::CalCirclePoints(float radius, vec3 center, int count, float randomScope) {
    std::vector<vec3> points;
    for (int i = 0; i < count; ++i) {
        const float angle = glm::radians(float(360 / count * i));  // whole degrees: seven points do not close the ring
        const float x = Random::Range(0.0f, randomScope), y = Random::Range(0.0f, randomScope);
        const float z = Random::Range(0.0f, randomScope);
        points.push_back(
            center + vec3(radius * std::sin(angle) + x, radius * std::cos(angle) + y, radius * std::cos(angle) + z));
    }
    return points;
}

// Builds two legs at right angles to the axis: forward is `from` without its part along the axis,
// right is a quarter turn from it, to the side that `clockwise` selects. The axis must have length
// 1, or the legs differ in scale and the angle is off. From x to -z around y, not clockwise, is
// 90.
float VectorCalculator::CalAngleOfAroundAxis(vec3 from, vec3 to, vec3 axis, bool clockwise) {
    const vec3 right = clockwise ? glm::cross(from, axis) : glm::cross(axis, from);
    const vec3 forward = clockwise ? glm::cross(axis, right) : glm::cross(right, axis);
    return glm::degrees(std::atan2(glm::dot(to, right), glm::dot(to, forward)));
}

vec3 VectorCalculator::CalMidpoint(vec3 start, vec3 end) {
    return (start + end) * 0.5f;
}

vec3 VectorCalculator::CalFinalMidpoint(const std::vector<vec3>& points) {
    // An empty list throws here. Only the extremes count, not how the points are spread: x values
    // of 0, 1 and 10 give 5.
    vec3 low = points.at(0), high = low;
    for (const auto& point : points) {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    const vec3 middle = (low + high) / 2.0f;
    return {points.size() < 9 ? middle.x : 0, middle.y, middle.z};
}

// Only the angle is wrapped, not the limits: 370 lies within 0 to 20, but 350 does not lie within
// -20 to 20.
bool GameTools::InAngle(float angle, float min, float max) {
    angle = WrapOnce(angle);
    return min <= angle && angle <= max;
}

float GameTools::ClampAngle(float angle, float min, float max) {
    return std::min(std::max(WrapOnce(angle), min), max);
}

float GameTools::Angle360(vec2 from, vec2 to) {
    const float angle = Angle(vec3(from, 0), vec3(to, 0));
    // Angle ignores the side and ends at 180; a negative cross product means that `to` lies
    // clockwise. From (1, 0) to (0, -1) it is -1, so 90 becomes 270. The test for angle > 0 keeps
    // 360 out of the results.
    return angle > 0 && from.x * to.y - from.y * to.x < 0 ? 360 - angle : angle;
}

bool GameTools::PointAbovePlane(vec3 planeNormal, vec3 planePoint, vec3 point) {
    // A point on the plane is at 90 degrees and does not count as above, except planePoint itself:
    // with no direction, its angle is 0.
    return Angle(planeNormal, point - planePoint) < 90;
}

vec3 GameTools::ClampAngleOnPlane(vec3 origin, vec3 direction, float angle, vec3 planeNormal) {
    if (Angle(origin, direction) < angle) return direction;
    // The cross product points to where a positive turn around the normal takes `origin`, so the
    // sign picks the edge on the direction's side. The result is `origin` turned, and has its
    // length, not that of `direction`.
    const float sign = Angle(direction, glm::cross(planeNormal, origin)) < 90 ? 1 : -1;
    return glm::angleAxis(glm::radians(sign * angle), Normalized(planeNormal)) * origin;
}

namespace Global {

std::vector<vec3> GameTools::PathControlPointGenerator(const std::vector<vec3>& path) {
    const size_t count = path.size();
    // Mirrors the second point across the first, and below the last but one across the last, so
    // that the end sections have a neighbour to take their slope from. Fewer than two points
    // throw.
    std::vector<vec3> points{path.at(0) + (path.at(0) - path.at(1))};
    points.insert(points.end(), path.begin(), path.end());
    points.push_back(path[count - 1] + (path[count - 1] - path[count - 2]));
    // In a loop the neighbours come from across the seam, so the curve passes it without a kink:
    // A, B, C, A becomes C, A, B, C, A, B.
    if (AreEqual(path.front(), path.back())) {
        points.front() = points[points.size() - 3];
        points.back() = points[2];
    }
    return points;
}

vec3 GameTools::Interp(const std::vector<vec3>& points, float t) {
    const int sections = static_cast<int>(points.size()) - 3;
    // Six control points make 3 sections; t = 0.5 gives 1.5, which is section 1 with u = 0.5. The
    // upper limit lets t = 1 end the last section with u = 1 instead of reading past the points. A
    // negative t throws in at().
    const int section = std::min(static_cast<int>(std::floor(t * float(sections))), sections - 1);
    const float u = t * float(sections) - float(section);
    const auto at = [&](int offset) { return points.at(static_cast<size_t>(section + offset)); };
    const vec3 a = at(0), b = at(1), c = at(2), d = at(3);
    // A Catmull-Rom curve: it runs from b at u = 0 to c at u = 1, while a and d only shape the
    // slopes there.
    return 0.5f * (2.0f * b + (c - a) * u + (2.0f * a - 5.0f * b + 4.0f * c - d) * (u * u) +
                   (-a + 3.0f * b - 3.0f * c + d) * (u * u * u));
}

vec2 GameTools::Bezier2Pos2(vec2 start, vec2 control, vec2 end, float t) {
    return Quadratic(start, control, end, t);
}
vec3 GameTools::Bezier2Pos3(vec3 start, vec3 control, vec3 end, float t) {
    return Quadratic(start, control, end, t);
}
vec3 GameTools::BezierPos3(vec3 start, vec3 control, vec3 end, float t) {
    return Quadratic(start, control, end, t);
}
vec2 GameTools::Bezier4Pos2(vec2 s, vec2 st, vec2 et, vec2 e, float t) {
    return Cubic(s, st, et, e, t);
}
vec3 GameTools::Bezier4Pos3(vec3 s, vec3 st, vec3 et, vec3 e, float t) {
    return Cubic(s, st, et, e, t);
}

// Tests for overlap, not for one box inside the other: the ranges must cross on all three axes.
bool GameTools::BoxInBox(vec3 min1, vec3 max1, vec3 min2, vec3 max2) {
    return glm::all(glm::lessThan(min1, max2)) && glm::all(glm::greaterThan(max1, min2));
}

bool GameTools::PosInSphere(vec3 position, vec3 center, float radius) {
    return glm::distance(position, center) < radius;
}

bool GameTools::BoxInSphere(vec3 min, vec3 max, vec3 center, float radius) {
    // Clamping the center into the box gives the box's nearest point. For a box from 0 to 2 and a
    // center at (5, 1, 1) that is (2, 1, 1), at distance 3. A center inside the box has distance
    // 0.
    return PosInSphere(glm::min(glm::max(center, min), max), center, radius);
}

bool GameTools::SphereInSphere(vec3 center1, float radius1, vec3 center2, float radius2) {
    return PosInSphere(center1, center2, radius1 + radius2);
}

bool GameTools::InFront(vec3 direction1, vec3 direction2) {
    return glm::dot(direction1, direction2) < 0;
}

bool GameTools::InView(const Transform& viewer, const Transform& seen) {
    return std::abs(glm::dot(viewer.Forward(), Normalized(seen.Position() - viewer.Position()))) > 0.5f;
}

// Height plays no part. With forward along +z, it is true for directions with a negative x.
bool GameTools::isNeg(const Transform& transform, vec3 direction) {
    const vec3 forward = transform.Forward();
    return direction.x * forward.z - direction.z * forward.x < 0;
}

float GameTools::Liner_EaseInOut(float value) {
    return std::clamp(value, 0.0f, 1.0f);
}

// Each curve leads from 0 to 1. Halfway, type 0 is at about 0.29, type 1 at 0.71 and type 2 at
// 0.5.
float GameTools::Liner_Ease(int type, float value) {
    const float v = Liner_EaseInOut(value);
    switch (type) {
        case 0:
            return 1 + std::sin((1 - v) * (-pi / 2));
        case 1:
            return std::sin(v * pi / 2);
        case 2:
            return v - std::sin(2 * pi * v) / (2 * pi);
        default:
            return v;
    }
}

float GameTools::TweenValue(float from, float to, float time) {
    // Within 1 of the goal it jumps there, since steps by a fraction of the rest would never quite
    // arrive. From 0 to 100 with a frame of 0.02 s and time 5, one step covers a tenth and gives
    // 10.
    if (std::abs(to - from) <= 1) return to;
    return from + (to - from) * std::clamp(Clock::Delta() * time, 0.0f, 1.0f);
}

Rectangle GameTools::TweenRect(const Rectangle& from, const Rectangle& to, float time) {
    const float step = Clock::Delta() * time;
    return {TweenValue(from.x, to.x, step), TweenValue(from.y, to.y, step), TweenValue(from.width, to.width, step),
            TweenValue(from.height, to.height, step)};
}

vec3 GameTools::TweenVector3(vec3 from, vec3 to, float time) {
    // Here `time` is the fraction of the way itself, not multiplied by the frame time. The step
    // follows an arc around the origin, not a straight line.
    return glm::distance(from, to) > 0.2f ? Slerp(from, to, time) : to;
}

glm::quat GameTools::TweenQuaternion(glm::quat from, glm::quat to, float time) {
    if (glm::dot(from, to) > 0.999999f) return from;
    const bool isFar = glm::distance(AnglesOf(from), AnglesOf(to)) > 0.2f;
    return isFar ? glm::slerp(from, to, std::clamp(time, 0.0f, 1.0f)) : to;
}

// Rises and falls with a period of twice the length, and 0 gives min: from 1 to 4, a value of 3
// gives 4 and a value of 4 gives 3.
float GameTools::PingPong(float value, float min, float max) {
    const float length = max - min;
    const float wrapped = std::clamp(Mod(value, 2 * length), 0.0f, 2 * length);
    return length - std::abs(wrapped - length) + min;
}

float GameTools::PingPongSin(float value, float min, float max) {
    // As value goes from 0 to 1, the result rises from min to max at 0.5 and falls back to min.
    return std::sin(value * pi) * (max - min) + min;
}

float GameTools::Mod(float a, float b) {
    // Mod(-1, 6) is 5, where std::fmod gives -1; PingPong relies on this for negative values.
    return a - std::floor(a / b) * b;
}

float GameTools::GetDeltaTime() {
    auto& times = *deltaTimePower;
    // Dropped before adding, so at most 11 times are held. Adding before the division means that
    // it is never by 0. Two calls in one frame count that frame twice.
    if (times.size() > 10) times.pop_front();
    times.push_back(Clock::Delta());
    return std::accumulate(times.begin(), times.end(), 0.0f) / float(times.size());
}

}  // namespace Global

}  // namespace client
