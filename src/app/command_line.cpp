/*
 * Reads the arguments as pairs of option and value into a CommandLine, and raises BadOption at the
 * first that does not fit.
 */
#include "app/command_line.h"

namespace client {

CommandLine ReadCommandLine(std::span<const char* const> words) {
    CommandLine line;
    // Each option points to the member that takes its value, so a new one needs only a line here.
    // Given twice, the later value wins.
    const std::map<std::string_view, std::string*> options = {{"--screen", &line.screen},
                                                              {"--until", &line.until},
                                                              {"--picture", &line.picture},
                                                              {"--login-server", &line.loginServer},
                                                              {"--account-service", &line.accountService},
                                                              {"--cipher-masks", &line.cipherMasks},
                                                              {"--content-server", &line.contentServer}};
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i];
        const auto option = options.find(word);
        if (option == options.end()) throw BadOption(fmt::format("unknown option {} (./play --help lists them)", word));
        // Steps on to the value, which must exist and not be empty. It is taken as it stands:
        // "--screen --until" opens a screen called "--until".
        if (++i == words.size() || !*words[i]) throw BadOption(fmt::format("{} needs a value", word));
        *option->second = words[i];
    }
    // Checked after all words are read, so the order of the two does not matter.
    if (!line.screen.empty() && !line.until.empty()) throw BadOption("--screen and --until exclude each other");
    return line;
}

}  // namespace client
