#pragma once

#include <set>
#include <string>

#include "engine/base/log.h"
#include "engine/base/record.h"

namespace client {

using namespace engine;

/// Records as BSON, the binary form of JSON.
struct BsonTool {
    template <class T>
    static std::string ToBson(const T& value) {
        return Write(ToJson(value).as_object());
    }
    /// Raises for bytes that are no BSON, or that don't fit the record.
    template <class T>
    static T FromBson(std::string_view bsonBytes) {
        T value{};
        if (!ReadValue(boost::json::value(Read(bsonBytes)), value)) throw std::invalid_argument("BSON of another type");
        return value;
    }

 private:
    static std::string Write(const boost::json::object& json);
    static boost::json::object Read(std::string_view bytes);
};

namespace DictionaryUtility {

/// The default, with a line in the log, for a missing key.
template <class Map>
typename Map::mapped_type FindValue(const Map& dictionary, const typename Map::key_type& key,
                                    std::string_view sourceName) {
    const auto found = dictionary.find(key);
    if (found != dictionary.end()) return found->second;
    Log::Error("Not found {} in {}", key, sourceName);
    return {};
}
/// The same for a map that is itself found under a key.
template <class Map, class ParentKey>
typename Map::mapped_type FindValue(const Map& dictionary, const typename Map::key_type& key,
                                    const ParentKey& parentKey, std::string_view sourceName) {
    const auto found = dictionary.find(key);
    if (found != dictionary.end()) return found->second;
    Log::Error("Not found ({}, {}) in {}", parentKey, key, sourceName);
    return {};
}

/// A default value for a missing key, and without a map.
template <class Map>
typename Map::mapped_type FindOrCreateValue(const Map* dictionary, const typename Map::key_type& key) {
    if (!dictionary) return {};
    const auto found = dictionary->find(key);
    return found == dictionary->end() ? typename Map::mapped_type{} : found->second;
}

}  // namespace DictionaryUtility

/// The first element for each key, in order.
template <class List, class KeySelector>
List Distinct(const List& source, KeySelector keySelector) {
    std::set<std::remove_cvref_t<decltype(keySelector(*source.begin()))>> seen;
    List distinct;
    for (const auto& element : source)
        if (seen.insert(keySelector(element)).second) distinct.push_back(element);
    return distinct;
}

namespace StringExtensions {

/// "<SHOP_TITLE>" stands for that text id; any other text is itself.
std::string ParsingQQID(const std::string& msg);
/// The same; no text takes values so far.
inline std::string ParsingILModeContext(const std::string& msg, const boost::json::object&) {
    return ParsingQQID(msg);
}
bool IsMatch(const std::string& msg, const std::string& format);
std::string ToMD5(std::string_view input, bool uppercase);

}  // namespace StringExtensions

}  // namespace client
