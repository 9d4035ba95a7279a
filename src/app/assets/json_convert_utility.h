#pragma once

#include <boost/json/serialize.hpp>
#include <stdexcept>

#include "engine/base/record.h"

/// Turns records, lists and single values into JSON texts and back.
namespace client::JsonConvertUtility {

constexpr std::string_view EMPTY_OBJECT = "{}";

template <class T>
std::string SerializeObject(const T& value) {
    return boost::json::serialize(engine::ToJson(value));
}

/// Raises an error when it does not fit.
template <class T>
T ToObject(const boost::json::value& json) {
    T value{};
    if (!engine::ReadValue(json, value)) throw std::runtime_error("the JSON does not fit");
    return value;
}

/// Raises an error when the text is no JSON or does not fit.
template <class T>
T DeserializeObject(std::string_view text) {
    std::string error;
    const auto json = engine::ParseJson(text, &error);
    if (!json) throw std::runtime_error(error);
    return ToObject<T>(*json);
}

inline bool IsEmptyObject(std::string_view text) {
    return text == EMPTY_OBJECT;
}

}  // namespace client::JsonConvertUtility
