#pragma once

#include <boost/json/object.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/color.h"
#include "engine/base/format.h"

namespace client {

using namespace engine;

/// Servers and tables write "0" where there is no id or text: that, nothing and blanks are no value.
bool IsValid(std::string_view text);
inline bool IsInvalid(std::string_view text) {
    return !IsValid(text);
}

/// The one way to texts that players read.
class StringTool {
 public:
    /// The text of an id; "*" and the id when it is missing.
    static std::string Text(const std::string& id);
    /// With its value tags, <VE1> and so on, filled in.
    static std::string Text(const std::string& id, const std::vector<std::string>& values);

    static std::string ReplaceValueTag(std::string content, const std::vector<std::string>& values,
                                       const std::string& color = {}, bool isBold = false);
    /// Expands the tags of server messages: text ids, and value tags out of the map.
    static std::string ReplaceSystemTag(std::string text, const boost::json::object* values = nullptr);
    /// For the short codes of items, titles and products.
    static std::string GetStrByCode(std::string code);
    /// A mail's text out of a format, or a text id, and what belongs into it.
    static std::string ParsingMailContent(const std::vector<std::string>& parts);

    static std::string Color(std::string_view content, std::string_view color);
    static std::string Color(std::string_view content, engine::Color color);
    static std::string Bold(std::string_view content);
    static std::string Italic(std::string_view content);
    static std::string RemoveRichText(std::string_view text);

    static bool IsCode(const std::string& key);
    /// Whether anything but letters, digits and underscores is in it, letters of all scripts counting.
    static bool CheckSymbols(std::string_view text);
    /// Whether a word of the table of illegal words is in it.
    static bool CheckIllWord(std::string_view text);
};

/// What the code itself says to the player, in the language that he reads.
std::string InLanguage(std::string_view chinese, std::string_view english);

/// The text of an id with its values: `Text("GIFT_LEFT", 3)`.
template <class... Values>
std::string Text(const std::string& id, const Values&... values) {
    if constexpr (sizeof...(Values) == 0)
        return StringTool::Text(id);
    else
        return StringTool::Text(id, std::vector<std::string>{ToText(values)...});
}

}  // namespace client
