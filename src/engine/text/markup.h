#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/color.h"

namespace engine {

/// How the characters of a run look, as tags set it.
struct TextRun {
    std::optional<Color> color;
    bool isBold = false, isItalic = false;
    float size = 0;      ///< 0: the text's own; below 0: so much of it, -0.5 for half
    int link = -1;       ///< place in MarkedText::links
    std::string sprite;  ///< a name, a number or an emoji: the run's only character is a picture
    friend bool operator==(const TextRun&, const TextRun&) = default;
};

struct TextLink {
    std::string id;
    int first = 0, length = 0;  ///< visible characters
};

struct MarkedCharacter {
    char32_t code;
    int run;     ///< place in MarkedText::runs
    int source;  ///< where it begins in the source, in UTF-16 units
};

/// A text with its tags taken out.
///
/// Tags, in any case: <color=red>, <color=#FFA500> or <#FFA500>, <b>, <i>, <size=30> or <size=120%>, <link="id">,
/// <sprite name="coin">, <sprite index=3>, <br>. What is no tag stays text.
struct MarkedText {
    std::vector<MarkedCharacter> characters;
    std::vector<TextRun> runs;
    std::vector<TextLink> links;

    static MarkedText Read(std::string_view source, bool hasTags = true);
    /// What the player reads.
    std::string Plain() const;
};

}  // namespace engine
