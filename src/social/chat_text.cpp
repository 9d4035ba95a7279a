/*
 * Turns raw chat messages into text for the screen. Resolve leaves messages without a closed tag
 * alone, filters those with sprites, and strips the brackets from the rest, whose comma-separated
 * parts FromParts fills into a text. Marquee messages and sticker codes have their own functions.
 */
#include "social/chat_text.h"

#include "core/string_tool.h"
#include "engine/base/format.h"
#include "engine/base/split_reader.h"

namespace client::ChatText {

namespace {

constexpr std::string_view spriteTag = "<sprite";

// What is left must not make up a tag either, so a "<" that begins none goes too.
std::string KeepSprites(const std::string& message) {
    std::string kept;
    for (size_t at = 0; at < message.size();) {
        // Looks for the next bracket of either kind. In "a<b<sprite=1>" the first "<" meets
        // another one, so it is dropped and "b" stays; the sprite tag is then kept whole.
        const auto end = message[at] == '<' ? message.find_first_of("<>", at + 1) : std::string::npos;
        if (end == std::string::npos) {
            kept += message[at++];
        } else if (message[end] == '<') {
            kept += message.substr(at + 1, end - at - 1);
            at = end;
        } else {
            // Other tags vanish with their content, so "<b>hi</b>" becomes "hi".
            if (message.compare(at, spriteTag.size(), spriteTag) == 0) kept += message.substr(at, end + 1 - at);
            at = end + 1;
        }
    }
    return kept;
}

}  // namespace

std::string Resolve(const std::string& message) {
    const auto open = message.find('<');
    if (open == std::string::npos || message.find('>', open) == std::string::npos) return message;
    if (message.find(spriteTag) != std::string::npos) return KeepSprites(message);
    auto plain = message;
    std::erase_if(plain, [](char letter) { return letter == '<' || letter == '>'; });
    const auto parts = Split(plain, ',');
    // A single part has no values to fill in and stays plain text.
    return parts.size() < 2 ? plain : FromParts(parts);
}

std::string FromParts(const std::vector<std::string>& parts) {
    // parts needs at least one entry, since the first is taken as the text id.
    const auto text = Text(parts[0]);
    if (text == "*" + parts[0]) {  // no text id after all
        auto plain = parts[0];
        for (size_t i = 1; i < parts.size(); ++i) plain += "," + parts[i];
        return plain;
    }
    boost::json::object values;
    for (size_t i = 1; i < parts.size(); ++i) {
        auto value = parts[i];
        // The number of erased stars tells whether the value is a text id. Values are keyed from
        // "1".
        if (std::erase(value, '*')) value = Text(value);
        values[ToText(i)] = value;
    }
    return StringTool::ReplaceSystemTag(text, &values);
}

std::string GetParsedQQMsg(const std::string& message) {
    if (!IsQQMsg(message)) return {};
    // Cuts at the last ">", because values may have brackets too: "<A,<B>>" gives "A,<B>".
    const auto inside = message.substr(1, message.rfind('>') - 1);
    auto parts = Split(inside, ',');
    for (size_t i = 1; i < parts.size(); ++i)
        if (IsQQMsg(parts[i]))
            parts[i] = StringTool::GetStrByCode(parts[i]);
        else
            std::erase(parts[i], '<');  // a name must not act as a tag
    return StringTool::Text(parts[0], {parts.begin() + 1, parts.end()});
}

bool IsStickerMsg(std::string_view message) {
    // "#ST" and exactly five digits.
    return message.size() == 8 && message.starts_with("#ST") &&
           message.find_first_not_of("0123456789", 3) == std::string_view::npos;
}

std::string GetStickerMsgByStickerId(const std::string& stickerId) {
    // Anything that would not make a valid code comes back unchanged.
    return IsStickerMsg("#" + stickerId) ? "#" + stickerId : stickerId;
}

std::string GetStickerIdByStickerMsg(const std::string& message) {
    return IsStickerMsg(message) ? message.substr(1) : std::string();
}

}  // namespace client::ChatText
