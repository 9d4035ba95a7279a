#pragma once

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>
#include <boost/json/value.hpp>
#include <cmath>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/describe.h"

namespace engine {

/// Numbers are also read from texts and the other way round. Each is false when the JSON does not fit or is null, and
/// then the value stays as it was.
bool ReadWhole(const boost::json::value& json, int64_t& value);
bool ReadReal(const boost::json::value& json, double& value);
bool ReadFlag(const boost::json::value& json, bool& value);
bool ReadText(const boost::json::value& json, std::string& value);

template <class T>
bool ReadRecord(const boost::json::object& json, T& record, std::string* wrong = nullptr);

constexpr std::string_view vectorMembers[] = {"x", "y", "z", "w"};

/// Reads a number, flag, text, enumeration (by name or number), vector ([1, 2] or {"x": 1, "y": 2}), list, map or
/// record. A type of its own kind has a function `bool FromJson(const boost::json::value&, T&)` beside it.
template <class T>
bool ReadValue(const boost::json::value& json, T& value) {
    if constexpr (requires { FromJson(json, value); }) {
        return FromJson(json, value);
    } else if constexpr (std::is_same_v<T, bool>) {
        return ReadFlag(json, value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        return ReadText(json, value);
    } else if constexpr (std::is_floating_point_v<T>) {
        double number;
        if (!ReadReal(json, number) || !std::isfinite(static_cast<T>(number))) return false;
        value = static_cast<T>(number);
        return true;
    } else if constexpr (std::is_integral_v<T>) {
        int64_t number;
        if (const auto* whole = json.if_int64())
            number = *whole;
        else if (!ReadWhole(json, number))
            return false;
        if (!std::in_range<T>(number)) return false;
        value = static_cast<T>(number);
        return true;
    } else if constexpr (std::is_enum_v<T>) {
        if constexpr (requires(std::string_view text) { FromName(text, value); })
            if (json.is_string() && FromName(std::string_view(json.get_string()), value)) return true;
        std::underlying_type_t<T> number;
        if (!ReadValue(json, number)) return false;
        value = static_cast<T>(number);
        return true;
    } else if constexpr (Access::Described<T>) {
        return json.is_object() && ReadRecord(json.get_object(), value);
    } else if constexpr (requires {
                             value.length();
                             value[0] = 1.0f;
                         }) {  // vectors of the maths library
        if (!json.is_object() && (!json.is_array() || json.get_array().size() != size_t(value.length()))) return false;
        T read = value;
        for (int i = 0; i < value.length(); ++i) {
            const auto* part =
                json.is_object() ? json.get_object().if_contains(vectorMembers[i]) : &json.get_array()[size_t(i)];
            if (!part || !ReadValue(*part, read[i])) return false;
        }
        value = read;
        return true;
    } else if constexpr (requires { typename T::mapped_type; }) {
        if (!json.is_object()) return false;
        T read;
        for (const auto& [name, member] : json.get_object()) {
            typename T::key_type key{};
            if (!ReadValue(boost::json::value(name), key) || !ReadValue(member, read[key])) return false;
        }
        value = std::move(read);
        return true;
    } else if constexpr (requires { value.emplace_back(); }) {
        if (!json.is_array()) return false;
        T read;
        if constexpr (requires { read.reserve(1); }) read.reserve(json.get_array().size());
        for (const auto& element : json.get_array())
            if (!ReadValue(element, read.emplace_back())) return false;
        value = std::move(read);
        return true;
    } else {
        static_assert(std::is_void_v<T>, "fields of this type cannot be read");
    }
}

/// Fills a record's fields from the members of the same names; others are ignored, and a missing or null one leaves its
/// field as it was. False when a value did not fit: `wrong` then names the first such field, and the others are filled.
template <class T>
bool ReadRecord(const boost::json::object& json, T& record, std::string* wrong) {
    bool fits = true;
    auto next = json.begin();  // members mostly come in the order of the fields
    Access::AllFields<T>([&](std::string_view name, auto field) {
        const auto member = next != json.end() && next->key() == name ? next : json.find(name);
        if (member == json.end()) return;
        next = member + 1;
        if (member->value().is_null() || ReadValue(member->value(), record.*field)) return;
        if (fits && wrong) *wrong = name;
        fits = false;
    });
    return fits;
}

/// A map's key as the name of a member.
template <class Key>
std::string KeyText(const Key& key) {
    if constexpr (std::is_convertible_v<const Key&, std::string>)
        return key;
    else
        return std::to_string(static_cast<int64_t>(key));
}

/// Records become objects with their fields in order, enumerations numbers; what is no finite number becomes null.
template <class T>
boost::json::value ToJson(const T& value) {
    if constexpr (std::is_same_v<T, boost::json::array> || std::is_same_v<T, boost::json::object>) {
        return value;
    } else if constexpr (std::is_floating_point_v<T>) {
        return std::isfinite(value) ? boost::json::value(value) : nullptr;
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<std::underlying_type_t<T>>(value);
    } else if constexpr (Access::Described<T>) {
        boost::json::object json;
        Access::AllFields<T>([&](std::string_view name, auto field) { json[name] = ToJson(value.*field); });
        return json;
    } else if constexpr (std::is_arithmetic_v<T> || std::is_convertible_v<const T&, std::string_view>) {
        return boost::json::value(value);
    } else if constexpr (requires { value.length() * value[0]; }) {  // vectors of the maths library
        boost::json::object json;
        for (int i = 0; i < value.length(); ++i) json[vectorMembers[i]] = value[i];
        return json;
    } else if constexpr (requires { typename T::mapped_type; }) {
        boost::json::object json;
        for (const auto& [key, member] : value) json[KeyText(key)] = ToJson(member);
        return json;
    } else {
        boost::json::array json;
        for (const auto& element : value) json.push_back(ToJson(element));
        return json;
    }
}

/// The value of a field that is known by its name only, such as "stage_id_" with a number; nothing without such a field
/// of that type.
template <class Value, class T>
std::optional<Value> FieldNamed(const T& record, std::string_view wanted) {
    std::optional<Value> value;
    Access::AllFields<T>([&](std::string_view name, auto field) {
        if constexpr (std::is_same_v<std::remove_cvref_t<decltype(record.*field)>, Value>)
            if (name == wanted) value = record.*field;
    });
    return value;
}

/// The value at a dotted path, "user.items.0.id"; null when there is none.
const boost::json::value* FindPath(const boost::json::value& json, std::string_view path);

/// Parses a whole text; nothing when it is not JSON, with the reason in `error`.
std::optional<boost::json::value> ParseJson(std::string_view text, std::string* error = nullptr);

}  // namespace engine
