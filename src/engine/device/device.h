#pragma once

#include <filesystem>
#include <string>

namespace engine {

/// What is known of the machine that the program runs on, and what it lends.
class Device {
 public:
    /// Language and region as the player set them, "zh-TW".
    static std::string Language();
    static std::string OperatingSystem();
    static std::string Name();
    static std::string Model();
    /// The same on every start, different on every device.
    static std::string Identifier();
    static int MemoryMegabytes();
    /// By this program; 0 where that cannot be told.
    static int MegabytesInUse();

    enum class Network { None, Mobile, Local };
    /// By which way other machines could be reached; not whether they answer.
    static Network NetworkState();

    static std::string Clipboard();
    static void SetClipboard(const std::string& text);

    /// Shows a web address in the system's browser. False, with a line in the log, when that is impossible.
    static bool OpenAddress(const std::string& address);

    /// Whether the screen may go dark while nobody touches the device, as its settings have it.
    static void LetScreenSleep(bool allowed);

    /// Where files that the program writes stay between runs.
    static std::filesystem::path SavedFiles();
    /// A new folder that only this user can enter. Whoever asks for it removes it.
    static std::filesystem::path MakeTemporaryFolder();
    /// For tests and for runs that must leave no traces.
    static void SetSavedFiles(std::filesystem::path folder);
};

}  // namespace engine
