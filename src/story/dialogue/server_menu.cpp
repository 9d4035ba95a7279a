/*
 * Turns the lines of a server's menu message into options, a text and a speaker, all within the
 * constructor, which raises on a bad count.
 */
#include "story/dialogue/server_menu.h"

#include <stdexcept>

#include "core/data_tools.h"
#include "core/string_tool.h"
#include "data/tables/rows/dialogue_square.h"
#include "data/tables/table.h"
#include "story/dialogue/dialogue_data.h"

namespace client {

ServerMenu::ServerMenu(const std::vector<std::string>& lines) : speakerName(Text("NC00000_name")) {
    const auto count = lines.empty() ? std::nullopt : ToNumber<size_t>(lines[0]);
    // Comparing with half the lines first keeps a huge count from overflowing in 2 * count + 1.
    if (!count || *count > lines.size() / 2 || lines.size() < 2 * *count + 1)
        throw std::invalid_argument(
            fmt::format("a menu of {} options has {} lines", lines.empty() ? "" : lines[0], lines.size()));
    for (size_t line = 1; line < 2 * *count; line += 2) {
        const auto& label = lines[line + 1];
        options.push_back({lines[line], IsValid(label) ? StringExtensions::ParsingQQID(label) : std::string()});
    }

    const size_t textLine = 2 * *count + 1;
    if (lines.size() == textLine + 1) {
        text = DialogueData::TextOf(lines[textLine]);
    } else if (lines.size() == textLine + 2) {
        text = lines[textLine];
        speakerId = lines[textLine + 1];
        // An invalid id leaves the default name standing, while a valid one without a row empties
        // it.
        if (IsInvalid(speakerId)) return;
        const auto* speaker = Find<dialogue_square>(speakerId);
        speakerName = speaker ? DialogueData::TextOf(speaker->speaker_name) : std::string();
    }
}

}  // namespace client
