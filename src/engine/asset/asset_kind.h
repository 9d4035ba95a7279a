#pragma once

#include <string_view>

namespace engine {

/// The name under which the catalog knows a type of asset. Each type has a line beside it:
///
///     template <>
///     inline constexpr std::string_view assetKind<Sprite> = "Sprite";
template <class T>
inline constexpr std::string_view assetKind = {};

}  // namespace engine
