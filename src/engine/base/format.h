#pragma once

#include <cmath>
#include <cstdint>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/base/date_time.h"

namespace engine {

/// A format text that is broken or asks for a value that was not given.
struct FormatError : std::invalid_argument {
    using invalid_argument::invalid_argument;
};

/// One value for Format.
class FormatValue {
 public:
    template <class T>
    FormatValue(const T& of) : value(Hold(of)) {}

    /// Numbers in their shortest form, never with an exponent; flags as "True" and "False". What a pattern means:
    /// "D2" and "00" pad whole numbers, "F1", "0.0", "0.##" and "N0" set decimals, "P2" makes per cent, "X" is
    /// hexadecimal, dates take "yyyy-MM-dd HH:mm:ss" or "O".
    std::string ToText(std::string_view pattern = {}) const;

 private:
    using Held = std::variant<int64_t, uint64_t, double, float, bool, std::string_view, DateTime>;

    template <class T>
    static Held NameOrNumber(T of) {
        const std::string_view name = NameOf(of);
        if (name.empty()) return static_cast<int64_t>(of);
        return name;
    }

    template <class T>
    static Held Hold(const T& of) {
        if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T> || std::is_same_v<T, DateTime>)
            return of;
        else if constexpr (std::is_enum_v<T>)
            return NameOrNumber(of);
        else if constexpr (std::is_integral_v<T> && std::is_signed_v<T>)
            return static_cast<int64_t>(of);
        else if constexpr (std::is_integral_v<T>)
            return static_cast<uint64_t>(of);
        else
            return std::string_view(of);
    }

    Held value;
};

std::string FormatAll(std::string_view text, std::span<const FormatValue> values);

/// Fills the numbered places of a text that is known only at run time: `Format("{0:D2}:{1:D2}", minutes, seconds)`.
/// The same in every country. Raises FormatError.
template <class... Values>
std::string Format(std::string_view text, const Values&... values) {
    if constexpr (sizeof...(Values) == 0) {
        return FormatAll(text, {});
    } else {
        const FormatValue all[] = {FormatValue(values)...};
        return FormatAll(text, all);
    }
}

template <class T>
std::string ToText(const T& value, std::string_view pattern = {}) {
    return FormatValue(value).ToText(pattern);
}

/// A whole text as a number; blanks around it and a leading plus are allowed. Nothing when it is none, too large, or no
/// finite one.
std::optional<int64_t> ToWhole(std::string_view text);
std::optional<double> ToReal(std::string_view text);
template <class T>
std::optional<T> ToNumber(std::string_view text) {
    if constexpr (std::is_floating_point_v<T>) {
        const auto number = ToReal(text);
        return number && std::isfinite(static_cast<T>(*number)) ? std::optional<T>(static_cast<T>(*number))
                                                                : std::nullopt;
    } else {
        const auto number = ToWhole(text);
        return number && std::in_range<T>(*number) ? std::optional<T>(static_cast<T>(*number)) : std::nullopt;
    }
}

}  // namespace engine
