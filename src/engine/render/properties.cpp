/*
 * Keeps shader values by name and takes a new revision from one counter for the whole program when
 * the content really changes. Setting an equal value or clearing an empty store keeps the
 * revision, so whoever compares it sees no change.
 */
#include "engine/render/properties.h"

namespace engine {
namespace {

uint64_t lastRevision = 0;

}  // namespace

void Properties::Set(std::string_view name, Value value) {
    const auto place = values.find(name);
    if (place == values.end())
        values.emplace(name, std::move(value));
    else if (place->second != value)
        place->second = std::move(value);
    else
        return;
    revision = ++lastRevision;
}

Color Properties::GetColor(std::string_view name) const {
    const glm::vec4 value = GetVector(name);
    return {value.x, value.y, value.z, value.w};
}

// The pointer leads into the map: it outlives the setting of other names, but not Clear.
const Properties::Value* Properties::Find(std::string_view name) const {
    const auto place = values.find(name);
    return place == values.end() ? nullptr : &place->second;
}

void Properties::Clear() {
    if (values.empty()) return;
    values.clear();
    revision = ++lastRevision;
}

}  // namespace engine
