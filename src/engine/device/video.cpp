/*
 * Plays films by libmpv and copies their pictures into a texture. Prepare only notes the file; a
 * task that runs once a frame opens it when the library has been loaded by another thread, then
 * takes the player's events, paints a new picture if there is one, and moves the film's own time
 * on. The callbacks are called from that task's steps, and may call back into the film. No
 * function of the library is used before it is loaded, so neither the start of the program nor a
 * frame waits for it.
 */
#include "engine/device/video.h"

#include <dlfcn.h>
#include <mpv/client.h>
#include <mpv/render.h>

#include <chrono>
#include <future>

#include "engine/asset/texture.h"
#include "engine/base/clock.h"
#include "engine/device/services.h"
#include "engine/device/window.h"
#include "engine/task/waits.h"

namespace engine {
namespace {

/// The library that plays. It brings 230 others along, for which neither the start nor a frame may wait.
struct Library {
    // Must stay the first member: members are initialised in the order in which they are declared,
    // and each Find below reads it. RTLD_NOW resolves the library's symbols here, on the loading
    // thread, and not later during a frame.
    void* file = dlopen("libmpv.so.2", RTLD_NOW);

    decltype(&mpv_create) create = Find("mpv_create");
    decltype(&mpv_terminate_destroy) terminate_destroy = Find("mpv_terminate_destroy");
    decltype(&mpv_initialize) initialize = Find("mpv_initialize");
    decltype(&mpv_set_option_string) set_option_string = Find("mpv_set_option_string");
    decltype(&mpv_observe_property) observe_property = Find("mpv_observe_property");
    decltype(&mpv_command) command = Find("mpv_command");
    decltype(&mpv_command_async) command_async = Find("mpv_command_async");
    decltype(&mpv_set_property) set_property = Find("mpv_set_property");
    decltype(&mpv_get_property) get_property = Find("mpv_get_property");
    decltype(&mpv_wait_event) wait_event = Find("mpv_wait_event");
    decltype(&mpv_error_string) error_string = Find("mpv_error_string");
    decltype(&mpv_render_context_create) render_context_create = Find("mpv_render_context_create");
    decltype(&mpv_render_context_free) render_context_free = Find("mpv_render_context_free");
    decltype(&mpv_render_context_render) render_context_render = Find("mpv_render_context_render");
    decltype(&mpv_render_context_update) render_context_update = Find("mpv_render_context_update");

 private:
    // Turns into whatever function pointer the member on the left is, so that no type has to be
    // written twice.
    struct Symbol {
        void* place;
        template <class Function>
        operator Function*() const {
            return reinterpret_cast<Function*>(place);
        }
    };
    Symbol Find(const char* name) const { return {file ? dlsym(file, name) : nullptr}; }
};
const Library& Mpv() {
    static const Library library;
    return library;
}

/// True once the library is there, or known to be missing. The first who asks lets another thread load it.
bool IsLibraryLoaded() {
    // The future is shared by all films and made once. Waiting for zero seconds only looks whether
    // the loading is over; calling Mpv() before that would block until it is.
    static const std::shared_future<void> load = std::async(std::launch::async, [] { Mpv(); });
    return load.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

// A unique_ptr calls these only for a pointer that is not null, and such a pointer exists only
// after the library was loaded.
struct Free {
    void operator()(mpv_handle* player) const { Mpv().terminate_destroy(player); }
    void operator()(mpv_render_context* painter) const { Mpv().render_context_free(painter); }
};

/// Plays by libmpv, which keeps its own time. By the frames' clock a film ends too, soon after its last picture is due,
/// so that whoever waits for the end goes on also where that clock is moved by hand.
class Film final : public Video {
 public:
    static std::shared_ptr<Video> Make() {
        const auto film = std::make_shared<Film>();
        Run(film).Forget();
        return film;
    }

    void Prepare(const std::string& file) override;
    void Play() override { SetPlaying(true); }
    void Pause() override { SetPlaying(false); }
    void Stop() override;
    bool IsPlaying() const override { return isPlaying; }
    // Rounded, since the product seldom comes out whole: 10.01 seconds at 29.97 pictures a second
    // make 299.9997, which counts as 300.
    int64_t PictureCount() const override { return std::llround(length * rate); }
    void Seek(int64_t picture) override;
    void SetVolume(float volume) override;
    std::shared_ptr<const Texture> Picture() const override { return texture; }

 private:
    static Task<> Run(std::weak_ptr<Film> kept);
    void Open(const std::string& file);
    void Step();
    void Take(const mpv_event& event);
    void Paint();
    void SetPlaying(bool plays);
    void End();
    void Fail(const char* error);
    double Number(const char* property) const;

    std::unique_ptr<mpv_handle, Free> player;
    std::unique_ptr<mpv_render_context, Free> painter;  // ends before the player
    std::shared_ptr<Texture> texture;
    std::string awaited;          // the file to open once the library is there
    double length = 0, rate = 0;  // in seconds, and pictures a second
    double time = 0;              // into the film, by the frames' clock
    bool isPrepared = false, isPlaying = false;
};

// Holds the film weakly, so that the task does not keep it alive; it ends in the first frame after
// the last owner let go.
Task<> Film::Run(std::weak_ptr<Film> kept) {
    while (auto film = kept.lock()) {
        film->Step();
        // Let go before the wait, or the task would own the film from frame to frame and never
        // end. During Step it does own it, so a callback may drop the last other owner.
        film = nullptr;
        co_await NextFrame();
    }
}

void Film::Prepare(const std::string& file) {
    Stop();
    // After Stop, which clears this too.
    awaited = file;
}

void Film::Open(const std::string& file) {
    if (!Mpv().file) return Fail("libmpv.so.2 is missing");
    player.reset(Mpv().create());
    if (!player) return Fail(Mpv().error_string(MPV_ERROR_NOMEM));
    // Set before mpv_initialize, so that the player starts out with them. The film is loaded
    // paused and shows its first picture until Play.
    const std::pair<const char*, const char*> options[] = {
        {"vo", "libmpv"},
        {"ao", Window::IsSeen() ? "" : "null"},  // where nobody could listen either
        {"audio-fallback-to-null", "yes"},
        {"pause", "yes"},
        {"keep-open", "yes"},  // holds the last picture
    };
    for (const auto& [name, value] : options) Mpv().set_option_string(player.get(), name, value);

    mpv_render_context* made = nullptr;
    // An empty entry ends each list of parameters.
    mpv_render_param look[] = {{MPV_RENDER_PARAM_API_TYPE, const_cast<char*>(MPV_RENDER_API_TYPE_SW)}, {}};
    const char* load[] = {"loadfile", file.c_str(), nullptr};
    // The first error skips the steps that follow. Success is not reported here: onPrepared waits
    // for the event that tells that the film can be played.
    int error = Mpv().initialize(player.get());
    if (error >= 0) error = Mpv().render_context_create(&made, player.get(), look);
    // Owned before the error is looked at, so that Fail frees whatever was made, in the right
    // order.
    painter.reset(made);
    if (error >= 0) error = Mpv().observe_property(player.get(), 0, "eof-reached", MPV_FORMAT_FLAG);
    if (error >= 0) error = Mpv().command(player.get(), load);
    if (error < 0) Fail(Mpv().error_string(error));
}

void Film::Stop() {
    // The player would wait a fifth of a second for somebody to fetch its next picture.
    int skips = 1;
    mpv_render_param nowhere[] = {{MPV_RENDER_PARAM_SKIP_RENDERING, &skips}, {}};
    if (painter) Mpv().render_context_render(painter.get(), nowhere);
    // libmpv demands that the render context is freed before its player. The order of the members
    // sees to it only when the film is destroyed, not here.
    painter = nullptr;
    player = nullptr;
    texture = nullptr;
    length = rate = time = 0;
    isPrepared = isPlaying = false;
    awaited.clear();
}

void Film::Seek(int64_t picture) {
    if (!isPrepared || rate <= 0) return;
    // The film's time must jump along, or the clock would end it at the wrong moment. Picture 48
    // at 24 pictures a second lies at 2 seconds.
    time = double(picture) / rate;
    const auto place = fmt::format("{}", time);
    const char* seek[] = {"seek", place.c_str(), "absolute+exact", nullptr};
    Mpv().command_async(player.get(), 0, seek);
}

void Film::SetVolume(float volume) {
    // The cube root undoes that scale: a volume of 0.125 becomes 50 percent, which the player
    // turns into 0.125 again.
    double percent = 100 * std::cbrt(std::clamp(volume, 0.f, 1.f));  // the player's scale is cubic
    if (player) Mpv().set_property(player.get(), "volume", MPV_FORMAT_DOUBLE, &percent);
}

void Film::SetPlaying(bool plays) {
    int pause = !plays;
    if (isPrepared) Mpv().set_property(player.get(), "pause", MPV_FORMAT_FLAG, &pause);
    // Play counts only once the film is prepared; an earlier call leaves it stopped.
    isPlaying = isPrepared && plays;
}

void Film::Step() {
    // Taken out of the member first, so that the next frame does not open the file again.
    if (!awaited.empty() && IsLibraryLoaded()) Open(std::exchange(awaited, {}));
    // Asks for the player again after each event, because a callback or a failure in Take may have
    // stopped the film. The event belongs to the player and must not be touched after that.
    while (player) {
        const auto* event = Mpv().wait_event(player.get(), 0);
        if (event->event_id == MPV_EVENT_NONE) break;
        Take(*event);
    }
    if (painter && Mpv().render_context_update(painter.get()) & MPV_RENDER_UPDATE_FRAME) Paint();
    if (!isPlaying) return;
    constexpr double patience = 1;  // the player may have begun late
    time += Clock::UnscaledDelta();
    // A film of 10 seconds ends here once its time is past 11, unless the player reported the end
    // before. With an unknown length of 0 only the player can end it.
    if (length > 0 && time > length + patience) End();
}

void Film::Take(const mpv_event& event) {
    // The player sends this after each seek as well; only the first one means that the film is
    // ready.
    if (event.event_id == MPV_EVENT_PLAYBACK_RESTART && !isPrepared) {
        isPrepared = true;
        length = Number("duration");
        rate = Number("container-fps");
        if (onPrepared) onPrepared();
    } else if (event.event_id == MPV_EVENT_PROPERTY_CHANGE) {
        const auto& property = *static_cast<const mpv_event_property*>(event.data);
        // The format is checked because a property without a value comes with no data to read.
        // Once End has paused the film, isPlaying keeps a second report from ending it twice.
        if (isPlaying && property.format == MPV_FORMAT_FLAG && *static_cast<const int*>(property.data)) End();
    } else if (event.event_id == MPV_EVENT_END_FILE) {
        Fail(Mpv().error_string(static_cast<const mpv_event_end_file*>(event.data)->error));
    }
}

void Film::Paint() {
    int size[] = {int(Number("dwidth")), int(Number("dheight"))};
    const int width = size[0], height = size[1];
    if (width <= 0 || height <= 0) return;
    std::vector<Color32> pixels(size_t(width) * size_t(height));
    size_t stride = size_t(width) * sizeof(Color32);
    // With 0 the render call returns at once instead of holding up the frame until the picture is
    // due.
    int waits = 0;
    mpv_render_param target[] = {{MPV_RENDER_PARAM_SW_SIZE, size},
                                 {MPV_RENDER_PARAM_SW_FORMAT, const_cast<char*>("rgb0")},
                                 {MPV_RENDER_PARAM_SW_STRIDE, &stride},
                                 {MPV_RENDER_PARAM_SW_POINTER, pixels.data()},
                                 {MPV_RENDER_PARAM_BLOCK_FOR_TARGET_TIME, &waits},
                                 {}};
    if (Mpv().render_context_render(painter.get(), target) < 0) return;
    // The player writes the top row first, and the texture gets the bottom one first. Of three
    // rows, the first and the last change places, and the middle one stays where both iterators
    // meet.
    for (auto top = pixels.begin(), bottom = pixels.end() - width; top < bottom; top += width, bottom -= width)
        std::swap_ranges(top, top + width, bottom);
    // The fourth byte of "rgb0" is padding without a meaning, so it is made opaque.
    for (auto& pixel : pixels) pixel.a = 255;
    // Filled again while the size stays the same, so that those who hold the texture see the new
    // picture. Another size needs a new texture, and they must ask Picture() again.
    if (texture && texture->Width() == width && texture->Height() == height)
        texture->SetPixels(std::move(pixels));
    else
        texture = std::make_shared<Texture>("film", width, height, std::move(pixels));
}

void Film::End() {
    // Before the callback, so that onEnded finds the film paused and may start it again.
    Pause();
    if (onEnded) onEnded();
}

void Film::Fail(const char* error) {
    // Before the callback, so that onFailed may prepare another file without having it cleared
    // again. The text stays readable, as it does not belong to the player.
    Stop();
    if (onFailed) onFailed(error);
}

double Film::Number(const char* property) const {
    // Stays 0 for a property that cannot be read. Callers take 0 as unknown: no seeking without a
    // rate, no painting without a size.
    double value = 0;
    Mpv().get_property(player.get(), property, MPV_FORMAT_DOUBLE, &value);
    return value;
}

}  // namespace

std::shared_ptr<Video> Viewers::MakeVideo() {
    return Film::Make();
}

}  // namespace engine
