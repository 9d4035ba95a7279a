#pragma once

#include <algorithm>
#include <boost/json/object.hpp>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/format.h"
#include "engine/base/record.h"

namespace client {

using namespace engine;

/// Small functions on texts, JSON values, lists and maps.
namespace Extensions {

/// The whole number that a text or JSON value stands for: 0 for an empty text or null. Raises for anything else.
int64_t WholeNumber(std::string_view text);
int64_t WholeNumber(const boost::json::value& json);

template <class T, class Value>
T ToWholeOf(const Value& value) {
    int64_t whole;
    if constexpr (std::is_integral_v<Value>)
        whole = value;
    else if constexpr (std::is_convertible_v<const Value&, std::string_view>)
        whole = WholeNumber(std::string_view(value));
    else
        whole = WholeNumber(value);
    if (!std::in_range<T>(whole)) throw std::out_of_range(engine::ToText(whole) + " is out of range");
    return static_cast<T>(whole);
}

// These take a text, a JSON value or a number, and raise where the result would be another number.
template <class Value>
uint8_t ToByte(const Value& value) {
    return ToWholeOf<uint8_t>(value);
}
template <class Value>
int16_t ToShort(const Value& value) {
    return ToWholeOf<int16_t>(value);
}
template <class Value>
int ToInt(const Value& value) {
    return ToWholeOf<int>(value);
}
bool ToBool(const boost::json::value& json);

/// From one UTF-16 unit up to but not including another; an end below 0 counts back from the length. Raises for places
/// outside.
std::string Slice(std::string_view text, int start, int end);
std::vector<uint8_t> Slice(std::span<const uint8_t> bytes, int start, int end);

/// Takes the last element; a default one from an empty list.
template <class T>
T Pop(std::vector<T>& list) {
    if (list.empty()) return {};
    T last = std::move(list.back());
    list.pop_back();
    return last;
}
/// Takes the first element; a default one from an empty list.
template <class T>
T Shift(std::vector<T>& list) {
    if (list.empty()) return {};
    T first = std::move(list.front());
    list.erase(list.begin());
    return first;
}
template <class T>
T GetLastElement(const std::vector<T>& list) {
    return list.empty() ? T{} : list.back();
}

/// With each element and its index; elements that `action` adds are visited too.
template <class T, class ActionIdx>
void ForEach(std::vector<T>& list, ActionIdx action) {
    for (size_t i = 0; i < list.size(); ++i) action(list[i], static_cast<int>(i));
}

/// Puts an element before the one that is at `newIndex` now.
template <class T>
void Move(std::vector<T>& list, int oldIndex, int newIndex) {
    const int count = static_cast<int>(list.size());
    if (oldIndex < 0 || oldIndex >= count || newIndex < 0 || newIndex > count)
        throw std::out_of_range("Move outside the list");
    const auto from = list.begin() + oldIndex, to = list.begin() + newIndex;
    if (from < to)
        std::rotate(from, from + 1, to);
    else
        std::rotate(to, from, from + 1);
}
/// An element that is not in the list changes nothing.
template <class T>
requires(!std::is_integral_v<T>) void Move(std::vector<T>& list, const std::type_identity_t<T>& element, int newIndex) {
    const auto place = std::ranges::find(list, element);
    if (place != list.end()) Move(list, static_cast<int>(place - list.begin()), newIndex);
}

/// A default value for a missing key.
template <class Map>
typename Map::mapped_type GetValue(const Map& map, const typename Map::key_type& key) {
    const auto entry = map.find(key);
    return entry == map.end() ? typename Map::mapped_type{} : entry->second;
}

/// The value at the path of those keys, `SelectToken<int>(json, "items", 0, "count")`: a default one when there is
/// none. Raises when it has another type.
template <class T, class... Keys>
T SelectToken(const boost::json::value& json, const Keys&... keys) {
    std::string path;
    ((path += (path.empty() ? "" : ".") + engine::ToText(keys)), ...);
    const auto* found = FindPath(json, path);
    T value{};
    if (found && !found->is_null() && !ReadValue(*found, value)) throw std::invalid_argument(path + " does not fit");
    return value;
}

}  // namespace Extensions

}  // namespace client
