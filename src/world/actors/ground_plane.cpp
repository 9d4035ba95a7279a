/*
 * Measures on the ground plane, by x and z alone, so that differences in height do not count. Its
 * main work is to find where a way of several points first comes within a radius of a center, one
 * stretch after another.
 */
#include "world/actors/ground_plane.h"

#include <fmt/format.h>

#include <cmath>
#include <glm/vec2.hpp>

namespace client {

namespace {

glm::vec2 Flat(glm::vec3 point) {
    return {point.x, point.z};
}

std::optional<glm::vec3> FirstWithin(glm::vec3 start, glm::vec3 end, glm::vec3 center, float radius) {
    const auto way = Flat(end) - Flat(start), from = Flat(start) - Flat(center);
    const float a = glm::dot(way, way), b = glm::dot(way, from), c = glm::dot(from, from) - radius * radius;
    // A start within the radius is itself the answer.
    if (c <= 0) return start;
    const float root = b * b - a * c;
    // A stretch without length cannot be divided by, and a negative root means that the line
    // misses the circle.
    if (a <= 0.0001f || root < 0) return std::nullopt;
    // The smaller solution is where it enters. From x = 0 to 10, with the center at 6 and radius
    // 2, it is (60 - 20) / 100 = 0.4, so x = 4.
    const float part = (-b - std::sqrt(root)) / a;
    return part >= 0 && part <= 1 ? std::optional(start + (end - start) * part) : std::nullopt;
}

}  // namespace

std::string InBrackets(glm::vec3 place) {
    return fmt::format("({:.1f}, {:.1f}, {:.1f})", place.x, place.y, place.z);
}

float GroundDistance(glm::vec3 a, glm::vec3 b) {
    return glm::distance(Flat(a), Flat(b));
}

std::optional<glm::vec3> FirstWithin(const std::vector<glm::vec3>& way, glm::vec3 center, float radius) {
    // A single point counts as a stretch without length.
    if (way.size() == 1) return FirstWithin(way[0], way[0], center, radius);
    for (size_t i = 1; i < way.size(); ++i)
        if (const auto found = FirstWithin(way[i - 1], way[i], center, radius)) return found;
    return std::nullopt;
}

std::optional<Facing> FacingAlong(float x) {
    if (std::abs(x) <= 0.0001f) return std::nullopt;
    return x < 0 ? Facing::Left : Facing::Right;
}

}  // namespace client
