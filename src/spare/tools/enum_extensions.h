#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client::EnumExtensions {

/// What readers call a member: what `DescriptionOf(value)`, a function beside its enumeration, says, or else its name.
template <class Enum>
std::string GetDescription(Enum value) {
    if constexpr (requires { DescriptionOf(value); })
        if (const std::string_view text = DescriptionOf(value); !text.empty()) return std::string(text);
    return std::string(NameOf(value));
}

}  // namespace client::EnumExtensions
