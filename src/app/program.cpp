#include "app/program.h"

#include <malloc.h>

#include <cstdio>
#include <filesystem>
#include <thread>

#include "app/command_line.h"
#include "app/debug_log_file.h"
#include "app/roads/road.h"
#include "app/settings/config_setting.h"
#include "app/settings/display_choice.h"
#include "core/string_manager.h"
#include "data/tables/game_data_manager.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/asset/picture_file.h"
#include "engine/asset/scene_loader.h"
#include "engine/asset/updated_catalog.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/base/split_reader.h"
#include "engine/device/device.h"
#include "engine/device/preferences.h"
#include "engine/device/window.h"
#include "engine/render/renderer.h"
#include "engine/scene/component_life.h"
#include "engine/scene/component_type.h"
#include "engine/scene/frame.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

using namespace engine;

/// In the log file, and on the terminal: for whoever builds or tests all that is wrong, for a player nothing that he
/// could not help.
void PrintTroubles(bool isPlayed) {
    DebugLogFile::Get();
    if (isPlayed) return;
    Log::AddListener([](LogLevel level, const std::string& text) {
        if (level != LogLevel::Info) std::fprintf(stderr, "%s\n", text.c_str());
    });
}

/// Frames at the pace of the display.
void Play() {
    using Clock = std::chrono::steady_clock;
    auto last = Clock::now();
    bool focused = true;
    while (!Window::WantsToClose()) {
        Window::TakeEvents();
        if (std::exchange(focused, Window::IsFocused()) != Window::IsFocused()) ComponentLife::TellFocus(focused);
        const auto now = Clock::now();
        Frame::Run(std::chrono::duration<double>(now - std::exchange(last, now)).count());
        Window::WaitForFrame();
    }
    ComponentLife::TellQuit();
}

/// The same picture on every machine: frames of equal length, for so long that what slides in has arrived.
int TakePicture(const std::string& file, int frames = 60) {
    for (int left = frames; left > 0; --left) {
        if (left == 4) Renderer::SetResting(false);  // nobody sees the others
        Frame::Run(1 / 60.0);
        std::this_thread::sleep_for(std::chrono::milliseconds(5));  // pictures are decoded meanwhile
    }
    const auto picture = Renderer::ReadScreen();  // none if no frame could be drawn
    return picture && SavePicture(*picture, file) ? 0 : 1;
}

/// Plays by itself to a named point, at the display's pace where somebody watches.
void WalkTo(const std::string& point) {
    const auto walk = Road::To(point).Walk();
    Renderer::SetResting(!Window::IsSeen());
    while (!walk.IsDone() && !Window::WantsToClose()) {
        if (Window::IsSeen()) Window::TakeEvents();
        Frame::Run(1 / 60.0);
        if (Window::IsSeen())
            Window::WaitForFrame();
        else  // a pause in which servers can answer, before the game's clocks lose patience
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    if (walk.IsDone()) try {
            walk.Result();
        } catch (const std::exception& error) {
            const std::filesystem::path picture = "build/roads/" + point + "-stuck.png";
            std::filesystem::create_directories(picture.parent_path());
            TakePicture(picture);
            throw std::runtime_error(fmt::format("{}\n{} shows where", error.what(), picture.string()));
        }
}

/// A screen that is opened alone has its texts and tables all the same.
void LoadTexts() {
    const auto load = []() -> Task<> {
        co_await SceneObject::Make("StringManager").Add<StringManager>().LoadQQData();
        co_await Tables().ReadData([](int, int) {});
    }();
    while (!load.IsDone()) Frame::Run(0);
    load.Result();
    UI();  // tells generated screens the player's language
}

SceneObject& ScreenCanvas() {
    if (auto* known = Scenes::Find("Canvas")) return *known;
    auto& canvas = SceneObject::MakeAsleep("Canvas", nullptr, true);
    canvas.Add<Canvas>();
    canvas.SetActive(true);
    return canvas;
}

void ChooseServers(const CommandLine& line) {
    auto config = ConfigSetting::Get();
    if (!line.contentServer.empty()) config.loadPath = line.contentServer;
    if (!line.loginServer.empty()) config.game = config.review = line.loginServer;
    if (!line.accountService.empty()) config.accounts.apiUrl = line.accountService;
    if (!line.cipherMasks.empty()) {
        const SplitReader masks(line.cipherMasks, ',');
        const int a = masks.Number(0, -1), b = masks.Number(1, -1);
        if (masks.Size() != 2 || std::min(a, b) < 0 || std::max(a, b) > 255)
            throw BadOption("--cipher-masks takes two numbers up to 255: A,B");
        config.cipherMasks = {uint8_t(a), uint8_t(b)};
    }
    ConfigSetting::Set(config);
}

/// What the program itself has is enough until the publisher has brought out something newer.
void InstallCatalog(const CommandLine& line) {
    constexpr const char* folder = "catalog";
    Assets::Install(std::make_unique<DiskCatalog>(folder));
    ChooseServers(line);  // no update changes them
    const auto& config = ConfigSetting::Get();
    if (config.loadPath.empty()) return;
    Assets::Install(std::make_unique<UpdatedCatalog>(UpdatedCatalog::Places{.server = config.loadPath,
                                                                            .installed = folder,
                                                                            .downloads = Device::SavedFiles() / folder,
                                                                            .program = config.version}));
}

}  // namespace

void OpenScreen(const std::string& name, const Arg& argument) {
    if (UIType type; FromName(name, type) && type != UIType::None) return UI().Show(type, argument).Forget();
    const auto* type = ComponentType::Find(name);
    if (!Assets::GetCatalog().Has("UI/" + name + ".json") && (!type || !type->make))
        throw BadOption("there is no screen " + name);
    [](std::string address, Ref<SceneObject> parent)
        -> Task<> { co_await Assets::Instantiate(address, parent); }("UI/" + name, &ScreenCanvas()).Forget();
}

int RunProgram(const CommandLine& line) {
    mallopt(M_MMAP_THRESHOLD, 1 << 18);  // what a decoded picture took goes back to the system, from every thread
    // What plays by itself begins like a new player's first run, and leaves no traces.
    const bool isPlayed = line.screen.empty() && line.until.empty() && line.picture.empty();
    const auto ownFiles = isPlayed ? std::filesystem::path() : Device::MakeTemporaryFolder();
    const ScopeExit clean([&] {
        std::error_code ignored;
        if (!ownFiles.empty()) std::filesystem::remove_all(ownFiles, ignored);
    });
    if (!isPlayed) Device::SetSavedFiles(ownFiles);
    PrintTroubles(isPlayed);
    InstallCatalog(line);
    if (!line.screen.empty()) {
        LoadTexts();
        for (const auto& screen : Split(line.screen, ',')) {
            OpenScreen(screen);
            Frame::Run(0);  // one lies over the other as they are named
        }
    }
    if (isPlayed) Preferences::Open(Device::SavedFiles() / "settings.json");
    if (line.screen.empty()) LoadScene("Init").Forget();
    if (!line.until.empty()) Road::To(line.until);  // a point that does not exist is told before a window opens

    Window::Open({.title = "Client"});
    DisplayChoice::Stored().ShowSize();
    if (isPlayed && !Window::IsSeen())
        throw BadOption("there is no display to play on; --picture FILE saves what it would show");
    if (!line.until.empty()) WalkTo(line.until);
    // A screen that was opened alone still loads; a road ends where everything is there.
    if (!line.picture.empty()) return TakePicture(line.picture, line.screen.empty() ? 60 : 240);
    if (!line.until.empty() && !Window::IsSeen()) return 0;  // nobody could play on from there
    Play();
    return 0;
}

}  // namespace client
