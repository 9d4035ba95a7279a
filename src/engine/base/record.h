#pragma once

#include <boost/json/value.hpp>
#include <boost/json/value_to.hpp>
#include <string>
#include <type_traits>

#include "engine/base/describe.h"

namespace engine {

/// Reads one plain value: a number, flag, text or enumeration (by name or number). False when the JSON does not fit,
/// and the value stays as it was.
template <class T>
bool ReadValue(const boost::json::value& json, T& value) {
    if constexpr (std::is_enum_v<T>) {
        if constexpr (requires(std::string_view text) { FromName(text, value); })
            if (json.is_string()) return FromName(std::string_view(json.get_string()), value);
        std::underlying_type_t<T> number{};
        if (!ReadValue(json, number)) return false;
        value = static_cast<T>(number);
        return true;
    } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) {
        const auto read = boost::json::try_value_to<T>(json);
        if (read) value = *read;
        return read.has_value();
    } else {
        return false;
    }
}

}  // namespace engine
