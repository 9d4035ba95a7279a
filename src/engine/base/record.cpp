/*
 * Turns single JSON values into whole numbers, reals, flags and texts, and finds and parses JSON
 * trees. The readers write their output only once a value has been found to fit, so a caller can
 * preset a default and ignore the result. ReadFlag hands what is neither text, flag nor signed
 * whole number on to ReadReal.
 */
#include "engine/base/record.h"

#include <boost/json/parse.hpp>

#include "engine/base/format.h"

namespace engine {

bool ReadWhole(const boost::json::value& json, int64_t& value) {
    std::optional<int64_t> read;
    if (json.is_int64()) {
        read = json.get_int64();
    } else if (json.is_uint64()) {
        if (std::in_range<int64_t>(json.get_uint64())) read = static_cast<int64_t>(json.get_uint64());
    } else if (json.is_double()) {
        const double rounded = std::nearbyint(json.get_double());  // halves to the even number
        // The bound lies below 2^63, about 9.22e18, so the cast cannot overflow; a NaN fails the
        // comparison and is refused too.
        if (std::abs(rounded) < 9e18) read = static_cast<int64_t>(rounded);
    } else if (json.is_string()) {
        read = ToWhole(json.get_string());
    } else if (json.is_bool()) {
        read = json.get_bool();
    }
    if (read) value = *read;
    return read.has_value();
}

bool ReadReal(const boost::json::value& json, double& value) {
    std::optional<double> read;
    if (json.is_string())
        read = ToReal(json.get_string());
    else if (json.is_number())
        read = json.to_number<double>();
    if (read) value = *read;
    return read.has_value();
}

bool ReadFlag(const boost::json::value& json, bool& value) {
    if (json.is_string()) {
        const std::string_view text = json.get_string();
        const bool isTrue = text == "True" || text == "true" || text == "1";
        // Any other text is refused here, so "2" or "TRUE" does not become a flag, although the
        // number 2 does.
        if (!isTrue && text != "False" && text != "false" && text != "0") return false;
        value = isTrue;
        return true;
    }
    if (json.is_bool()) {
        value = json.get_bool();
        return true;
    }
    if (json.is_int64()) {
        value = json.get_int64() != 0;
        return true;
    }
    // Doubles and unsigned numbers get here, and 0.5 counts as true; null, lists and objects fail
    // in ReadReal.
    double number;
    if (!ReadReal(json, number)) return false;
    value = number != 0;
    return true;
}

bool ReadText(const boost::json::value& json, std::string& value) {
    switch (json.kind()) {
        case boost::json::kind::string:
            value = std::string_view(json.get_string());
            return true;
        case boost::json::kind::int64:
            value = ToText(json.get_int64());
            return true;
        case boost::json::kind::uint64:
            value = ToText(json.get_uint64());
            return true;
        case boost::json::kind::double_:
            value = ToText(json.get_double());
            return true;
        case boost::json::kind::bool_:
            value = ToText(json.get_bool());
            return true;
        default:
            return false;
    }
}

const boost::json::value* FindPath(const boost::json::value& json, std::string_view path) {
    const auto* now = &json;
    while (now && !path.empty()) {
        // For "items.0.id" the point is at 5: the name is "items" and "0.id" remains. Without a
        // point the whole rest is the name, the path becomes empty and the loop ends.
        const auto point = std::min(path.find('.'), path.size());
        const auto name = path.substr(0, point);
        path.remove_prefix(std::min(point + 1, path.size()));
        if (const auto* object = now->if_object()) {
            now = object->if_contains(name);
        } else if (const auto* array = now->if_array()) {
            // In a list the name must be a number within its size, otherwise the search ends with
            // null.
            const auto index = ToNumber<size_t>(name);
            now = index ? array->if_contains(*index) : nullptr;
        } else {
            now = nullptr;
        }
    }
    return now;
}

std::optional<boost::json::value> ParseJson(std::string_view text, std::string* error) {
    boost::system::error_code code;
    boost::json::parse_options options;
    options.max_depth = 256;  // a screen's nodes lie deep in each other
    auto json = boost::json::parse(text, code, {}, options);
    if (!code) return json;
    if (error) *error = code.message();
    return {};
}

}  // namespace engine
