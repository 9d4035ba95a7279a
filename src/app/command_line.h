#pragma once

#include <span>
#include <stdexcept>
#include <string>

namespace client {

/// What the program was started for: the game, unless an option says otherwise.
struct CommandLine {
    std::string screen;          ///< open this screen or sample alone
    std::string until;           ///< play by itself to this point of the game
    std::string picture;         ///< save what the player then sees as this PNG file, and end
    std::string loginServer;     ///< play on this one, wss://HOST:PORT/login
    std::string accountService;  ///< the web service for game accounts that belongs to it
    std::string cipherMasks;     ///< "A,B", as that server has them
    std::string contentServer;   ///< has newer art and tables, https://HOST/PATH
};

/// An option that cannot be followed; its text is one line for whoever typed it.
class BadOption : public std::runtime_error {
 public:
    using runtime_error::runtime_error;
};

/// Reads the program's arguments, its own name not among them.
CommandLine ReadCommandLine(std::span<const char* const> words);

}  // namespace client
