#pragma once

#include <optional>
#include <string_view>

namespace engine {

/// Layers sort objects for cameras and ray casts; their numbers are places in a fixed list of names.
std::optional<int> LayerNumber(std::string_view name);
std::string_view LayerName(int number);

/// A set of layers, one bit each.
using LayerMask = unsigned;
constexpr LayerMask AllLayers = ~0u;
/// Unknown names are left out.
LayerMask MaskOf(std::initializer_list<std::string_view> names);

/// Sorting layers order what is drawn in the world: later names lie over earlier ones.
std::optional<int> SortingLayerNumber(std::string_view name);

}  // namespace engine
