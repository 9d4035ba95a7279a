/*
 * Makes readable captions from identifiers, by ASCII letters only. CaptionOf strips at most one
 * prefix and one suffix that tell the kind, then InWords splits the rest and sets the capitals.
 */
#include "engine/ui/generated/captions.h"

#include <initializer_list>

namespace engine {
namespace {

bool IsUpper(char c) {
    return c >= 'A' && c <= 'Z';
}
bool IsLower(char c) {
    return c >= 'a' && c <= 'z';
}
bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

}  // namespace

std::string InWords(std::string_view name) {
    if (name.starts_with("m_")) name.remove_prefix(2);
    std::string words;
    for (size_t i = 0; i < name.size();) {
        if (name[i] == '_' || name[i] == ' ') {
            ++i;
            continue;
        }
        // A word is a number, an abbreviation in capitals, or letters that begin with at most one capital.
        size_t end = i + 1;
        if (IsDigit(name[i])) {
            while (end < name.size() && IsDigit(name[end])) ++end;
        } else if (IsUpper(name[i]) && end < name.size() && IsUpper(name[end])) {
            while (end < name.size() && IsUpper(name[end])) ++end;
            // The last capital of the run begins the next word: in "HPBar" the run is "HPB", and
            // giving back the B leaves "HP" and "Bar". The run has two capitals or more, so the
            // word never becomes empty.
            if (end < name.size() && IsLower(name[end])) --end;
        } else {
            while (end < name.size() && !IsUpper(name[end]) && !IsDigit(name[end]) && name[end] != '_' &&
                   name[end] != ' ')
                ++end;
        }
        std::string word(name.substr(i, end - i));
        // Abbreviations keep their capitals anywhere. Of the other words, the first gets a capital
        // and later ones lose theirs: "showHPBar" gives "Show", "HP", "bar".
        const bool isAbbreviation = word.size() > 1 && IsUpper(word[1]);
        if (!words.empty()) words += ' ';
        if (!isAbbreviation && !words.empty() && IsUpper(word[0])) word[0] = char(word[0] + 32);
        if (words.empty() && IsLower(word[0])) word[0] = char(word[0] - 32);
        words += word;
        i = end;
    }
    return words;
}

std::string CaptionOf(std::string_view name) {
    if (name.starts_with("m_")) name.remove_prefix(2);
    // "OnClick" must come before "On", or "OnClickBuy" would become "Click buy". The capital
    // required after the prefix keeps "onlyOne" whole.
    for (const std::string_view first : {"OnClick", "On", "on", "Is", "is"})
        if (name.size() > first.size() && name.starts_with(first) && IsUpper(name[first.size()])) {
            name.remove_prefix(first.size());
            break;
        }
    for (const std::string_view last : {"Text", "Label", "Image", "Icon", "Button", "Btn", "Toggle", "Slider", "Input",
                                        "Dropdown", "Gauge", "List", "Rows", "Row", "Grid", "Cells", "Cell"})
        if (name.size() > last.size() && name.ends_with(last)) {
            name.remove_suffix(last.size());
            break;
        }
    return InWords(name);
}

}  // namespace engine
