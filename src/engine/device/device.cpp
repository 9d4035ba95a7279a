/*
 * Answers questions about the machine from SDL, the kernel's files and the network interfaces, and
 * lends out the clipboard, the browser and folders for files. Little is kept between calls: the
 * folder for saved files, found on first use, and the program's own copy of the clipboard. Without
 * a machine id, the device's identifier relies on Preferences to last from one run to the next.
 */
#include "engine/device/device.h"

#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <openssl/evp.h>
#include <sys/stat.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <fstream>
#include <random>

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/device/preferences.h"
#include "engine/device/services.h"
#include "engine/device/window.h"

namespace engine {
namespace {

struct State {
    std::filesystem::path savedFiles;
    std::string clipboard;  // while there is no window, and so no system's one
};
ProcessState<State> state;

/// Where all users keep temporary files, another one may have made a folder of that name.
std::filesystem::path FolderWithoutHome() {
    const auto folder = std::filesystem::temp_directory_path() / fmt::format("client-of-{}", getuid());
    // The result is ignored because the folder normally exists from an earlier run; the checks
    // below decide.
    mkdir(folder.c_str(), S_IRWXU);
    struct stat found {};
    // lstat does not follow links, so a link to a folder is turned down too. The folder must
    // belong to this user and be closed to group and others. Otherwise a fresh one with a random
    // name is used, which the next run will not find again.
    const bool isOwn = lstat(folder.c_str(), &found) == 0 && S_ISDIR(found.st_mode) && found.st_uid == getuid() &&
                       (found.st_mode & (S_IRWXG | S_IRWXO)) == 0;
    return isOwn ? folder : Device::MakeTemporaryFolder();
}

// Gives an empty string when the file cannot be read, which the callers take as the sign to use
// their fallback.
std::string FirstLine(const char* file) {
    std::string line;
    std::ifstream input(file);
    std::getline(input, line);
    return line;
}

utsname SystemNames() {
    utsname names{};
    uname(&names);
    return names;
}

std::string Digest(const std::string& text) {
    unsigned char bytes[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(text.data(), text.size(), bytes, &size, EVP_sha256(), nullptr);
    std::string digest;
    // Keeps the first 16 of the 32 bytes of SHA-256, which makes 32 hexadecimal digits.
    for (unsigned i = 0; i < 16; ++i) digest += fmt::format("{:02x}", bytes[i]);
    return digest;
}

}  // namespace

std::string Device::Language() {
    std::string language = "en";
    if (SDL_Locale* locales = SDL_GetPreferredLocales()) {
        // The list ends with an entry whose language is null, so an empty list leaves "en". The
        // country may be missing as well: "zh" alone stays "zh", with "TW" it becomes "zh-TW".
        if (locales[0].language) language = locales[0].language;
        if (locales[0].language && locales[0].country) language += std::string("-") + locales[0].country;
        SDL_free(locales);
    }
    return language;
}

std::string Device::OperatingSystem() {
    const utsname names = SystemNames();
    return fmt::format("{} {}", names.sysname, names.release);
}

std::string Device::Name() {
    return SystemNames().nodename;
}

std::string Device::Model() {
    const std::string model = FirstLine("/sys/class/dmi/id/product_name");
    return model.empty() ? SystemNames().machine : model;
}

std::string Device::Identifier() {
    // The system's own number is meant to stay on the machine, so only a digest of it leaves this function.
    const std::string machine = FirstLine("/etc/machine-id");
    // The prefix is part of what is digested. Changing it, or the length of the digest, would give
    // every such device a new identifier.
    if (!machine.empty()) return Digest("client " + machine);
    constexpr const char* name = "DEVICE_IDENTIFIER";
    // A random identifier is made once and then found here. Preferences must have been opened
    // before: until then Save writes nothing, and a later Open clears what was set.
    if (const auto known = Preferences::Text(name)) return *known;
    std::random_device random;
    const std::string made = Digest(fmt::format("{} {} {} {}", random(), random(), random(), random()));
    Preferences::Set(name, made);
    Preferences::Save();
    return made;
}

int Device::MemoryMegabytes() {
    return SDL_GetSystemRAM();
}

int Device::MegabytesInUse() {
    std::ifstream pages("/proc/self/statm");
    int64_t all = 0, inMemory = 0;
    pages >> all >> inMemory;
    // The second number in the file counts pages in memory: 25600 pages of 4096 bytes make 100. If
    // the file cannot be read, the count stays 0.
    return int(inMemory * sysconf(_SC_PAGESIZE) >> 20);
}

Device::Network Device::NetworkState() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all)) return Network::None;
    auto network = Network::None;
    for (const ifaddrs* one = all; one; one = one->ifa_next) {
        // An interface may have no address at all, and then the pointer is null.
        const int family = one->ifa_addr ? one->ifa_addr->sa_family : AF_UNSPEC;
        const bool isUp = (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING);
        if (!isUp || (one->ifa_flags & IFF_LOOPBACK) || (family != AF_INET && family != AF_INET6)) continue;
        const std::string_view name = one->ifa_name;
        const bool isMobile = name.starts_with("ww") || name.starts_with("ppp") || name.starts_with("rmnet");
        // Relies on the order None, Mobile, Local in the enum, so the largest wins: with wwan0 and
        // wlan0 both up, the answer is Local.
        network = std::max(network, isMobile ? Network::Mobile : Network::Local);
    }
    freeifaddrs(all);
    return network;
}

std::string Device::Clipboard() {
    if (!Window::IsSeen()) return state->clipboard;
    char* held = SDL_GetClipboardText();
    std::string text = held ? held : "";
    // The text was allocated by SDL and must be released by it, hence the copy.
    SDL_free(held);
    return text;
}

void Device::SetClipboard(const std::string& text) {
    // The program's own copy is stored even with a window, but read only without one.
    state->clipboard = text;
    if (Window::IsSeen()) SDL_SetClipboardText(text.c_str());
}

bool Device::OpenAddress(const std::string& address) {
    // Addresses come from servers too: files and other programs of the player's are none of their business.
    if (address.starts_with("https://") || address.starts_with("http://"))
        return Platform<Viewers>::Get().OpenInBrowser(address);
    // The part from "?" on is kept out of the log. Without one, find gives npos and the whole
    // address is logged.
    Log::Warning("Cannot open {}: not a web address", address.substr(0, address.find('?')));
    return false;
}

void Device::LetScreenSleep(bool allowed) {
    allowed ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

std::filesystem::path Device::MakeTemporaryFolder() {
    auto folder = (std::filesystem::temp_directory_path() / "client-XXXXXX").string();
    // mkdtemp writes the random letters over the X's in the string itself and makes the folder
    // with access for this user only.
    if (!mkdtemp(folder.data())) throw std::runtime_error("there is no place for temporary files");
    return folder;
}

std::filesystem::path Device::SavedFiles() {
    // Looked up once and then remembered. SetSavedFiles must come before the first call to keep
    // SDL from creating the player's folder; setting an empty path makes the next call look again.
    if (state->savedFiles.empty()) {
        char* folder = SDL_GetPrefPath(nullptr, "client");
        state->savedFiles = folder ? folder : FolderWithoutHome();
        SDL_free(folder);
    }
    return state->savedFiles;
}

void Device::SetSavedFiles(std::filesystem::path folder) {
    state->savedFiles = std::move(folder);
}

}  // namespace engine
