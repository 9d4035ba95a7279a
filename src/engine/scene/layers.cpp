/*
 * Turns names of layers into numbers and sets of names into bit masks. A number is the name's
 * place in its list, so the order of both lists matters.
 */
#include "engine/scene/layers.h"

#include <algorithm>
#include <array>
#include <vector>

#include "engine/base/record.h"

namespace engine {
namespace {

// The place is also the bit in a LayerMask: pet is 4. A name put in between would renumber all
// that follow.
constexpr std::array<std::string_view, 11> layers = {"Default", "UI",   "Particle", "terrain",  "pet", "player",
                                                     "npc",     "item", "gather",   "building", "map"};
constexpr std::array<std::string_view, 2> sortingLayers = {"Default", "character"};

template <size_t count>
std::optional<int> PlaceOf(std::string_view name, const std::array<std::string_view, count>& names) {
    const auto found = std::ranges::find(names, name);
    // Not 0, which is the number of Default.
    if (found == names.end()) return {};
    return static_cast<int>(found - names.begin());
}

}  // namespace

std::optional<int> LayerNumber(std::string_view name) {
    return PlaceOf(name, layers);
}

std::string_view LayerName(int number) {
    // A negative number turns into a huge index, so one comparison catches both ends.
    const auto index = static_cast<size_t>(number);
    return index < layers.size() ? layers[index] : std::string_view();
}

LayerMask MaskOf(std::span<const std::string_view> names) {
    // Starts from 0, since a default mask has all bits set. UI and pet give 2 + 16 = 18.
    LayerMask mask{0};
    for (const auto name : names)
        if (const auto number = LayerNumber(name)) mask.bits |= 1u << *number;
    return mask;
}

bool FromJson(const boost::json::value& json, LayerMask& mask) {
    std::vector<std::string> names;
    if (!ReadValue(json, names)) return false;
    const std::vector<std::string_view> views(names.begin(), names.end());
    mask = MaskOf(views);
    return true;
}

std::optional<int> SortingLayerNumber(std::string_view name) {
    return PlaceOf(name, sortingLayers);
}

}  // namespace engine
