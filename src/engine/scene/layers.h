#pragma once

#include <boost/json/fwd.hpp>
#include <initializer_list>
#include <optional>
#include <span>
#include <string_view>

namespace engine {

/// Layers sort objects for cameras and ray casts; their numbers are places in a fixed list of names.
std::optional<int> LayerNumber(std::string_view name);
std::string_view LayerName(int number);

/// A set of layers. Assets write it as a list of names.
struct LayerMask {
    unsigned bits = ~0u;

    bool Has(int layer) const { return bits >> layer & 1; }
    friend bool operator==(const LayerMask&, const LayerMask&) = default;
};
constexpr LayerMask AllLayers;
/// Unknown names are left out.
LayerMask MaskOf(std::span<const std::string_view> names);
inline LayerMask MaskOf(std::initializer_list<std::string_view> names) {
    return MaskOf(std::span(names.begin(), names.size()));
}
bool FromJson(const boost::json::value& json, LayerMask& mask);

/// Sorting layers order what is drawn in the world: later names lie over earlier ones.
std::optional<int> SortingLayerNumber(std::string_view name);

}  // namespace engine
