#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/base/rectangle.h"

namespace engine {
class Transform;
}

namespace client {

using namespace engine;
using glm::vec2;
using glm::vec3;

/// Arcs, paths and rings through points. Angles are in degrees; up is y.
namespace VectorCalculator {

/// Direction from start to end in the x-y plane, in (-180, 180].
float CalIncludedAngle(vec3 start, vec3 end);
/// How far an arc of that curvature has led away from its start after `elapsed` of `duration`.
vec3 CalParabola(vec3 start, vec3 end, float a, float duration, float elapsed);
vec3 Bezier2(vec3 p0, vec3 p1, vec3 p2, float t);
/// The end point is the last one; the start is left out.
std::vector<vec3> Bezier2Path(vec3 p0, vec3 p1, vec3 p2, int count);
/// Points on a ring, each moved by up to `randomScope` along every axis.
std::vector<vec3> CalCirclePoints(float radius, vec3 center, int count, float randomScope);
float CalAngleOfAroundAxis(vec3 from, vec3 to, vec3 axis, bool clockwise);
vec3 CalMidpoint(vec3 start, vec3 end);
/// Middle of the box around the points; x is 0 for 9 or more of them.
vec3 CalFinalMidpoint(const std::vector<vec3>& points);

}  // namespace VectorCalculator

/// Angles and planes.
namespace GameTools {

/// Both wrap the angle once, by a full turn, before they look at it.
bool InAngle(float angle, float min, float max);
float ClampAngle(float angle, float min, float max);
/// Counter-clockwise from one direction to the other, in [0, 360).
float Angle360(vec2 from, vec2 to);
bool PointAbovePlane(vec3 planeNormal, vec3 planePoint, vec3 point);
/// The direction itself, or the edge of the cone of that angle around `origin` when it lies outside.
vec3 ClampAngleOnPlane(vec3 origin, vec3 direction, float angle, vec3 planeNormal);

}  // namespace GameTools

namespace Global::GameTools {

/// A smooth path through points: control points first, then a point at t from 0 to 1. Equal ends make it a loop.
std::vector<vec3> PathControlPointGenerator(const std::vector<vec3>& path);
vec3 Interp(const std::vector<vec3>& controlPoints, float t);

vec2 Bezier2Pos2(vec2 start, vec2 control, vec2 end, float t);
vec3 Bezier2Pos3(vec3 start, vec3 control, vec3 end, float t);
vec3 BezierPos3(vec3 start, vec3 control, vec3 end, float t);
vec2 Bezier4Pos2(vec2 s, vec2 st, vec2 et, vec2 e, float t);
vec3 Bezier4Pos3(vec3 s, vec3 st, vec3 et, vec3 e, float t);

/// Touching is not overlapping.
bool BoxInBox(vec3 min1, vec3 max1, vec3 min2, vec3 max2);
bool PosInSphere(vec3 position, vec3 center, float radius);
bool BoxInSphere(vec3 min, vec3 max, vec3 center, float radius);
bool SphereInSphere(vec3 center1, float radius1, vec3 center2, float radius2);

/// The two directions look towards each other.
bool InFront(vec3 direction1, vec3 direction2);
bool InView(const Transform& viewer, const Transform& seen);
bool isNeg(const Transform& transform, vec3 direction);

float Liner_EaseInOut(float value);
/// 0 eases in, 1 out, 2 both; any other type is straight.
float Liner_Ease(int type, float value);

/// One frame's step towards a value; what is close enough snaps.
float TweenValue(float from, float to, float time);
Rectangle TweenRect(const Rectangle& from, const Rectangle& to, float time);
vec3 TweenVector3(vec3 from, vec3 to, float time);
glm::quat TweenQuaternion(glm::quat from, glm::quat to, float time);

float PingPong(float value, float min, float max);
float PingPongSin(float value, float min, float max);
/// Has the sign of b.
float Mod(float a, float b);
/// Mean of the last frames' times, one more with every call.
float GetDeltaTime();

}  // namespace Global::GameTools

}  // namespace client
