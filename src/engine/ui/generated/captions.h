#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A name in words, as generated panels show it: "showHPBar2" is "Show HP bar 2".
std::string InWords(std::string_view name);

/// The same without what only tells the kind of a field or operation: "claimAllButton" and "OnClaimAll" are "Claim
/// all".
std::string CaptionOf(std::string_view name);

}  // namespace engine
