#include "app/command_line.h"

namespace client {

const char* const commandLineHelp =
    "--screen NAME   open this screen or sample alone\n"
    "--until POINT   play by itself to this point of the game\n"
    "--picture FILE  save what the player then sees as a PNG file, and end\n"
    "--login-server URL     play on another server, ws://HOST:PORT/login\n"
    "--account-service URL  its web service for game accounts\n"
    "--cipher-masks A,B     the masks of its cipher\n";

CommandLine ReadCommandLine(std::span<const char* const> words) {
    CommandLine line;
    const std::map<std::string_view, std::string*> options = {{"--screen", &line.screen},
                                                              {"--until", &line.until},
                                                              {"--picture", &line.picture},
                                                              {"--login-server", &line.loginServer},
                                                              {"--account-service", &line.accountService},
                                                              {"--cipher-masks", &line.cipherMasks}};
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i];
        if (word == "--help") {
            line.help = true;
            continue;
        }
        const auto option = options.find(word);
        if (option == options.end()) throw BadOption(fmt::format("unknown option {} (--help lists them)", word));
        if (++i == words.size() || !*words[i]) throw BadOption(fmt::format("{} needs a value", word));
        *option->second = words[i];
    }
    if (!line.screen.empty() && !line.until.empty()) throw BadOption("--screen and --until exclude each other");
    return line;
}

}  // namespace client
