/*
 * Turns ids and tagged texts into what players read, and adds or strips rich text marks. Text asks
 * StringManager, which keeps the language it read on awake, whereas RowOf with InLanguage reads
 * the same table but asks the language setting at each call. Tags in system texts are replaced in
 * passes: first whole ids on a line, then numbered values, then two-letter ids, each pass working
 * on the result of the one before. Lookups also work without a manager, giving a starred id, an
 * empty text or false.
 */
#include "core/string_tool.h"

#include <wctype.h>

#include <algorithm>
#include <clocale>

#include "core/settings/player_setting.h"
#include "core/string_manager.h"
#include "data/tables/rows/illegalword_data.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/base/split_reader.h"
#include "engine/base/utf16.h"

namespace client {
namespace {

/// Letters and blanks of all scripts.
locale_t Everywhere() {
    // Made once and kept, so the tests for letters and blanks do not depend on the locale the
    // process runs in.
    static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return locale;
}

bool IsLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

// Continues behind the inserted text, so replacing "a" by "aa" comes to an end. The text looked
// for must not be empty, since an empty one is found at every position.
void ReplaceAll(std::string& text, const std::string& what, const std::string& by) {
    for (size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += by.size())
        text.replace(at, what.size(), by);
}

/// On each line, all from its first "<" to its last ">".
std::vector<std::string> WideTags(const std::string& text) {
    std::vector<std::string> tags;
    for (const auto& line : Split(text, '\n')) {
        // Two tags on one line come out as one: "x <a1> y <b2> z" gives "<a1> y <b2>".
        const auto open = line.find('<'), close = line.rfind('>');
        if (open != std::string::npos && close != std::string::npos && close > open)
            tags.push_back(line.substr(open, close - open + 1));
    }
    return tags;
}

/// Every "<", a few letters, digits and ">", of which the letters satisfy the test.
template <class Test>
std::vector<std::string> NumberedTags(const std::string& text, Test test) {
    std::vector<std::string> tags;
    // Goes on one character after the last "<", not after the tag, so in "<<VE1>" the second "<"
    // still gets its turn. At least one digit is required; how many letters is left to the test.
    for (size_t open = text.find('<'); open != std::string::npos; open = text.find('<', open + 1)) {
        size_t digits = open + 1;
        while (digits < text.size() && IsLetter(text[digits])) ++digits;
        size_t end = digits;
        while (end < text.size() && IsDigit(text[end])) ++end;
        if (end > digits && end < text.size() && text[end] == '>' && test(text.substr(open + 1, digits - open - 1)))
            tags.push_back(text.substr(open, end - open + 1));
    }
    return tags;
}

std::vector<std::string> TwoLetterTags(const std::string& text) {
    return NumberedTags(text, [](const std::string& letters) { return letters.size() == 2; });
}

std::string InLanguage(const qq_data& row) {
    return PlayerSetting::Localization::GetLanguageText() == "TW" ? row.TW : row.US;
}

// The pointer leads into the manager's table. Adding rows does not move it, but clearing the texts
// makes it invalid, so use it at once.
const qq_data* RowOf(const std::string& id) {
    const auto* manager = StringManager::Instance();
    if (!manager) return nullptr;
    const auto row = manager->Languages().find(id);
    return row == manager->Languages().end() ? nullptr : &row->second;
}

}  // namespace

// A text of blanks and the exact text "0" count as no text. An ASCII character that is not a blank
// settles the matter early; otherwise the characters are decoded, because blanks of other scripts,
// such as the ideographic space, take several bytes and are missed by the first search.
bool IsValid(std::string_view text) {
    const auto first = text.find_first_not_of(" \t\r\n\v\f");
    if (first == std::string_view::npos || text == "0") return false;
    const bool isAscii = static_cast<uint8_t>(text[first]) < 0x80;  // as ids are, which come here most
    return isAscii || !std::ranges::all_of(Characters(text), [](char32_t character) {
               return iswspace_l(static_cast<wint_t>(character), Everywhere());
           });
}

std::string StringTool::Text(const std::string& id) {
    const auto* manager = StringManager::Instance();
    return manager ? manager->GetString(id) : "*" + id;
}

std::string StringTool::Text(const std::string& id, const std::vector<std::string>& values) {
    return ReplaceValueTag(Text(id), values);
}

std::string StringTool::ReplaceValueTag(std::string content, const std::vector<std::string>& values,
                                        const std::string& color, bool isBold) {
    if (!IsValid(content)) return content;
    // The first value fills the tag numbered 1. Values go in one after another, so a later tag
    // inside an earlier value is filled too, and tags beyond the last value stay. Bold goes around
    // the color.
    for (size_t i = 0; i < values.size(); ++i) {
        std::string value = color.empty() ? values[i] : Color(values[i], color);
        if (isBold) value = Bold(value);
        ReplaceAll(content, fmt::format("<VE{}>", i + 1), value);
    }
    return content;
}

std::string StringTool::ReplaceSystemTag(std::string text, const boost::json::object* values) {
    const auto first = text.find_first_not_of(" \t\r\n"), last = text.find_last_not_of(" \t\r\n");
    // A tag has at least three characters. IsValid comes first because in a text of blanks neither
    // position exists and the subtraction would mean nothing.
    if (!IsValid(text) || last - first + 1 < 3 || WideTags(text).empty()) return text;

    for (const auto& tag : WideTags(text)) {
        std::string id = tag;
        // Brackets inside the tag go as well. With two tags on the line, the words between them
        // are part of the id, so usually no row matches and the later passes handle them.
        std::erase_if(id, [](char c) { return c == '<' || c == '>'; });
        if (const auto* row = RowOf(id)) ReplaceAll(text, tag, InLanguage(*row));
    }
    bool isSound = true;
    if (values && !TwoLetterTags(text).empty())
        for (const auto& tag : NumberedTags(text, [](const std::string& letters) { return letters == "VE"; })) {
            std::string value;
            // Cuts the number out: "<VE3>" has 5 characters, so one is taken from position 3,
            // giving the member name "3".
            const auto* member = values->if_contains(tag.substr(3, tag.size() - 4));
            if (member && ReadText(*member, value)) {
                // The value may itself be a tag for a text. The inner call gets no values, so it
                // goes no deeper than this.
                ReplaceAll(text, tag, ReplaceSystemTag(value));
            } else {
                Log::Info("<color=#FF0000>no value for {}</color>", tag.substr(1, tag.size() - 2));
                isSound = false;
            }
        }
    // One missing value holds back this whole pass; what was already put in stays.
    if (isSound)
        for (const auto& tag : TwoLetterTags(text))
            if (const auto* row = RowOf(tag.substr(1, tag.size() - 2)); row && IsValid(InLanguage(*row)))
                ReplaceAll(text, tag, InLanguage(*row));
    return text;
}

// Accepts an id bare or, if it is all digits, in brackets: "<12>" and "12" find the same row. An
// empty result means no code or no texts loaded yet, a starred one that the loaded texts lack the
// id.
std::string StringTool::GetStrByCode(std::string code) {
    if (IsInvalid(code)) return {};
    const bool isTagged = code.size() >= 2 && code.front() == '<' && code.back() == '>' &&
                          std::all_of(code.begin() + 1, code.end() - 1, IsDigit);
    if (isTagged) code = code.substr(1, code.size() - 2);
    const auto* manager = StringManager::Instance();
    if (!manager || manager->Languages().empty()) return {};
    const auto* row = RowOf(code);
    return row ? InLanguage(*row) : "*" + code;
}

// The first part is the pattern, the others its values, and any part in brackets is an id. An id
// as pattern gets its values through the numbered tags, as in ReplaceValueTag; a plain pattern
// goes to FormatAll instead.
std::string StringTool::ParsingMailContent(const std::vector<std::string>& parts) {
    if (parts.empty()) return {};
    const auto isId = [](const std::string& part) {
        return part.size() >= 2 && part.front() == '<' && part.back() == '>';
    };
    const auto inside = [](const std::string& part) { return part.substr(1, part.size() - 2); };
    std::vector<std::string> values;
    for (size_t i = 1; i < parts.size(); ++i) values.push_back(isId(parts[i]) ? Text(inside(parts[i])) : parts[i]);
    if (isId(parts[0])) return Text(inside(parts[0]), values);
    const std::vector<FormatValue> all(values.begin(), values.end());
    return FormatAll(parts[0], all);
}

std::string StringTool::Color(std::string_view content, std::string_view color) {
    return fmt::format("<color={}>{}</color>", color, content);
}

std::string StringTool::Color(std::string_view content, engine::Color color) {
    const Color32 bytes(color);
    // Two hex digits per channel, so pure red gives "#FF0000"; alpha is left out.
    return fmt::format("<color=#{:02X}{:02X}{:02X}>{}</color>", bytes.r, bytes.g, bytes.b, content);
}

std::string StringTool::Bold(std::string_view content) {
    return fmt::format("<b>{}</b>", content);
}

std::string StringTool::Italic(std::string_view content) {
    return fmt::format("<i>{}</i>", content);
}

std::string StringTool::RemoveRichText(std::string_view text) {
    std::string plain;
    while (!text.empty()) {
        // Whatever stands between "<" and the next ">" is dropped, tag or not: "1 <b>2</b>" gives
        // "1 2", and "a<b>c" gives "ac". A "<" with no ">" after it is kept as text.
        const auto close = text.front() == '<' ? text.find('>') : std::string_view::npos;
        if (close == std::string_view::npos) plain += text.front();
        text.remove_prefix(close == std::string_view::npos ? 1 : close + 1);
    }
    return plain;
}

std::string InLanguage(std::string_view chinese, std::string_view english) {
    const bool isEnglish = PlayerSetting::Localization::Language() == int(LanguageSettingType::EN);
    return std::string(isEnglish ? english : chinese);
}

bool StringTool::IsCode(const std::string& key) {
    const auto* manager = StringManager::Instance();
    return manager && manager->IsString(key);
}

// True for a blank or a punctuation mark too, since letters and digits of any script and the
// underscore are all that pass. An empty text gives false.
bool StringTool::CheckSymbols(std::string_view text) {
    return std::ranges::any_of(Characters(text), [](char32_t character) {
        return character != '_' && !iswalnum_l(static_cast<wint_t>(character), Everywhere());
    });
}

bool StringTool::CheckIllWord(std::string_view text) {
    return std::ranges::any_of(Rows<illegalword_data>(), [text](const auto* row) {
        // The validity test must come first: an empty word is found in every text, so one blank
        // row would condemn them all. The match respects case and also finds the word inside
        // longer ones.
        return IsValid(row->ILL_WORD) && text.find(row->ILL_WORD) != std::string_view::npos;
    });
}

}  // namespace client
