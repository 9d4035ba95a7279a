/*
 * Answers questions about points and rays for flat shapes by treating each one as a closed
 * polygon. The subclasses supply only their corners in Outline; WorldOutline moves these into the
 * world, and the other methods work on the result. The outline is built anew for each question, so
 * it follows the object's transform. Enabled and Disabled keep the list of live shapes that Hits
 * searches.
 */
#include "engine/physics/shape.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/process_state.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

using glm::vec2;

ProcessState<std::vector<Shape*>> shapes;

float Cross(vec2 a, vec2 b) {
    return a.x * b.y - a.y * b.x;
}

/// Calls `visit` with both ends of every edge.
template <class Visit>
void ForEachEdge(const std::vector<vec2>& outline, Visit visit) {
    // The remainder joins the last corner to the first; an empty outline gives no edges.
    for (size_t i = 0; i < outline.size(); ++i) visit(outline[i], outline[(i + 1) % outline.size()]);
}

bool IsInside(const std::vector<vec2>& outline, vec2 point) {
    bool isInside = false;
    ForEachEdge(outline, [&](vec2 a, vec2 b) {
        // Only edges that cross the point's height count, which also keeps the division below from
        // meeting zero. Treating the two ends alike makes a ray through a shared corner count it
        // correctly.
        if ((a.y > point.y) == (b.y > point.y)) return;
        // Each edge to the right flips the answer. For a unit box around the origin and the point
        // (0, 0), only the edge at x = 0.5 does, so the point is inside.
        if (point.x < a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x)) isInside = !isInside;
    });
    return isInside;
}

}  // namespace

REGISTER(Shape)
REGISTER(BoxShape)
REGISTER(CircleShape)
REGISTER(PolygonShape)

void Shape::Enabled() {
    shapes->push_back(this);
}

void Shape::Disabled() {
    std::erase(*shapes, this);
}

std::vector<vec2> Shape::WorldOutline() const {
    auto outline = Outline();
    // The offset is added before the transform, so it turns and scales with the object.
    for (auto& point : outline) point = GetTransform().PointToWorld(glm::vec3(point + offset, 0));
    return outline;
}

bool Shape::Contains(vec2 worldPoint) const {
    return IsInside(WorldOutline(), worldPoint);
}

vec2 Shape::ClosestPoint(vec2 worldPoint) const {
    const auto outline = WorldOutline();
    if (IsInside(outline, worldPoint)) return worldPoint;
    vec2 closest = worldPoint;
    float least = std::numeric_limits<float>::max();
    ForEachEdge(outline, [&](vec2 a, vec2 b) {
        const vec2 way = b - a;
        const float length = glm::dot(way, way);
        // `length` is squared, which makes the quotient the share of the edge; clamping it keeps
        // the point between the ends. Two equal corners would divide by zero, hence the check.
        const vec2 point = length > 0 ? a + way * std::clamp(glm::dot(worldPoint - a, way) / length, 0.0f, 1.0f) : a;
        if (const float distance = glm::distance(worldPoint, point); distance < least)
            least = distance, closest = point;
    });
    return closest;
}

Rectangle Shape::Bounds() const {
    const auto outline = WorldOutline();
    if (outline.empty()) return {};
    vec2 low = outline.front(), high = low;
    for (const vec2 corner : outline) {
        low = glm::min(low, corner);
        high = glm::max(high, corner);
    }
    return Rectangle::Between(low, high);
}

std::vector<Shape*> Shape::Hits(vec2 origin, vec2 direction, float distance, LayerMask layers) {
    std::vector<std::pair<float, Shape*>> hits;
    const bool hasDirection = glm::length(direction) > 1e-5f;
    for (auto* shape : *shapes) {
        if (!layers.Has(shape->Object().Layer())) continue;
        const auto outline = shape->WorldOutline();
        float nearest = IsInside(outline, origin) ? 0 : std::numeric_limits<float>::max();
        if (hasDirection) {
            const vec2 ray = glm::normalize(direction);
            ForEachEdge(outline, [&](vec2 a, vec2 b) {
                const float across = Cross(ray, b - a);
                if (std::abs(across) < 1e-9f) return;
                // Solves origin + ray · along = a + (b − a) · edge. From (-2, 0) along (1, 0), the
                // left side of a unit box gives along = 1.5 and edge = 0.5, a hit in its middle.
                const float along = Cross(a - origin, b - a) / across, edge = Cross(a - origin, ray) / across;
                if (along >= 0 && along <= distance && edge >= 0 && edge <= 1) nearest = std::min(nearest, along);
            });
        }
        if (nearest < std::numeric_limits<float>::max()) hits.emplace_back(nearest, shape);
    }
    // Shapes at equal distance, such as several around the origin at 0, keep the order in which
    // they were enabled.
    std::ranges::stable_sort(hits, {}, &std::pair<float, Shape*>::first);
    std::vector<Shape*> found;
    for (const auto& [at, shape] : hits) found.push_back(shape);
    return found;
}

std::vector<vec2> BoxShape::Outline() const {
    const vec2 half = size / 2.0f;
    return {-half, {half.x, -half.y}, half, {-half.x, half.y}};
}

std::vector<vec2> CircleShape::Outline() const {
    std::vector<vec2> outline;
    // The corners lie on the circle and the edges between them slightly within, by at most about
    // 0.12 percent of the radius.
    constexpr int corners = 64;
    for (int i = 0; i < corners; ++i) {
        const float angle = float(i) * 2 * 3.14159265f / corners;
        outline.emplace_back(radius * std::cos(angle), radius * std::sin(angle));
    }
    return outline;
}

}  // namespace engine
