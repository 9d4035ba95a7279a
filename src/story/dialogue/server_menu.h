#pragma once

#include <string>
#include <vector>

namespace client {

/// What the server lets someone say, and what the player may reply.
struct ServerMenu {
    struct Option {
        std::string command;  ///< sent after "reply "
        std::string label;    ///< ready to be shown
    };

    /// From the lines of its message: a count, a command and a label for each option, and the text. With another line
    /// behind it, that is who speaks, and the text is shown as it stands; else it is a text id. Raises where lines are
    /// missing.
    explicit ServerMenu(const std::vector<std::string>& lines);

    std::vector<Option> options;
    std::string text;
    std::string speakerName;
    std::string speakerId = "DS00001301";  ///< whose figure is shown, a row of dialogue_square
};

}  // namespace client
