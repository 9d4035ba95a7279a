#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace client {

/// What players and the server write in the chat: plain texts, stickers, and messages of a text id with its values,
/// "<CH0001,Lin,*IT00001*>".
namespace ChatText {

/// As it is to be shown. Of all tags in it only stickers stay.
std::string Resolve(const std::string& message);

/// Fills a text's value tags; a value with stars is a text id itself. An unknown id gives its parts as they are.
std::string FromParts(const std::vector<std::string>& parts);

/// The same for the messages of the marquee, whose values are text ids when they stand in angle brackets. Empty for
/// anything that doesn't begin with one.
std::string GetParsedQQMsg(const std::string& message);
inline bool IsQQMsg(std::string_view message) {
    return message.starts_with('<') && message.find('>') != std::string_view::npos;
}

/// Stickers have codes, "#ST00012" for "ST00012".
bool IsStickerMsg(std::string_view message);
std::string GetStickerMsgByStickerId(const std::string& stickerId);
std::string GetStickerIdByStickerMsg(const std::string& message);

}  // namespace ChatText

}  // namespace client
