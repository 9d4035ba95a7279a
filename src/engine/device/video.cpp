#include "engine/device/video.h"

#include <mpv/client.h>
#include <mpv/render.h>

#include "engine/asset/texture.h"
#include "engine/base/clock.h"
#include "engine/device/services.h"
#include "engine/device/window.h"
#include "engine/task/waits.h"

namespace engine {
namespace {

template <auto free>
struct FreeBy {
    void operator()(auto* held) const { free(held); }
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
    int64_t PictureCount() const override { return std::llround(length * rate); }
    void Seek(int64_t picture) override;
    void SetVolume(float volume) override;
    std::shared_ptr<const Texture> Picture() const override { return texture; }

 private:
    static Task<> Run(std::weak_ptr<Film> kept);
    void Step();
    void Take(const mpv_event& event);
    void Paint();
    void SetPlaying(bool plays);
    void End();
    void Fail(int error);
    double Number(const char* property) const;

    std::unique_ptr<mpv_handle, FreeBy<mpv_terminate_destroy>> player;
    std::unique_ptr<mpv_render_context, FreeBy<mpv_render_context_free>> painter;  // ends before the player
    std::shared_ptr<Texture> texture;
    double length = 0, rate = 0;  // in seconds, and pictures a second
    double time = 0;              // into the film, by the frames' clock
    bool isPrepared = false, isPlaying = false;
};

Task<> Film::Run(std::weak_ptr<Film> kept) {
    while (auto film = kept.lock()) {
        film->Step();
        film = nullptr;
        co_await NextFrame();
    }
}

void Film::Prepare(const std::string& file) {
    Stop();
    player.reset(mpv_create());
    if (!player) return Fail(MPV_ERROR_NOMEM);
    const std::pair<const char*, const char*> options[] = {
        {"vo", "libmpv"},
        {"ao", Window::IsSeen() ? "" : "null"},  // where nobody could listen either
        {"audio-fallback-to-null", "yes"},
        {"pause", "yes"},
        {"keep-open", "yes"},  // holds the last picture
    };
    for (const auto& [name, value] : options) mpv_set_option_string(player.get(), name, value);

    mpv_render_context* made = nullptr;
    mpv_render_param look[] = {{MPV_RENDER_PARAM_API_TYPE, const_cast<char*>(MPV_RENDER_API_TYPE_SW)}, {}};
    const char* load[] = {"loadfile", file.c_str(), nullptr};
    int error = mpv_initialize(player.get());
    if (error >= 0) error = mpv_render_context_create(&made, player.get(), look);
    painter.reset(made);
    if (error >= 0) error = mpv_observe_property(player.get(), 0, "eof-reached", MPV_FORMAT_FLAG);
    if (error >= 0) error = mpv_command(player.get(), load);
    if (error < 0) Fail(error);
}

void Film::Stop() {
    // The player would wait a fifth of a second for somebody to fetch its next picture.
    int skips = 1;
    mpv_render_param nowhere[] = {{MPV_RENDER_PARAM_SKIP_RENDERING, &skips}, {}};
    if (painter) mpv_render_context_render(painter.get(), nowhere);
    painter = nullptr;
    player = nullptr;
    texture = nullptr;
    length = rate = time = 0;
    isPrepared = isPlaying = false;
}

void Film::Seek(int64_t picture) {
    if (!isPrepared || rate <= 0) return;
    time = double(picture) / rate;
    const auto place = fmt::format("{}", time);
    const char* seek[] = {"seek", place.c_str(), "absolute+exact", nullptr};
    mpv_command_async(player.get(), 0, seek);
}

void Film::SetVolume(float volume) {
    double percent = 100 * std::cbrt(std::clamp(volume, 0.f, 1.f));  // the player's scale is cubic
    if (player) mpv_set_property(player.get(), "volume", MPV_FORMAT_DOUBLE, &percent);
}

void Film::SetPlaying(bool plays) {
    int pause = !plays;
    if (isPrepared) mpv_set_property(player.get(), "pause", MPV_FORMAT_FLAG, &pause);
    isPlaying = isPrepared && plays;
}

void Film::Step() {
    while (player) {
        const auto* event = mpv_wait_event(player.get(), 0);
        if (event->event_id == MPV_EVENT_NONE) break;
        Take(*event);
    }
    if (painter && mpv_render_context_update(painter.get()) & MPV_RENDER_UPDATE_FRAME) Paint();
    if (!isPlaying) return;
    constexpr double patience = 1;  // the player may have begun late
    time += Clock::UnscaledDelta();
    if (length > 0 && time > length + patience) End();
}

void Film::Take(const mpv_event& event) {
    if (event.event_id == MPV_EVENT_PLAYBACK_RESTART && !isPrepared) {
        isPrepared = true;
        length = Number("duration");
        rate = Number("container-fps");
        if (onPrepared) onPrepared();
    } else if (event.event_id == MPV_EVENT_PROPERTY_CHANGE) {
        const auto& property = *static_cast<const mpv_event_property*>(event.data);
        if (isPlaying && property.format == MPV_FORMAT_FLAG && *static_cast<const int*>(property.data)) End();
    } else if (event.event_id == MPV_EVENT_END_FILE) {
        Fail(static_cast<const mpv_event_end_file*>(event.data)->error);
    }
}

void Film::Paint() {
    int size[] = {int(Number("dwidth")), int(Number("dheight"))};
    const int width = size[0], height = size[1];
    if (width <= 0 || height <= 0) return;
    std::vector<Color32> pixels(size_t(width) * size_t(height));
    size_t stride = size_t(width) * sizeof(Color32);
    int waits = 0;
    mpv_render_param target[] = {{MPV_RENDER_PARAM_SW_SIZE, size},
                                 {MPV_RENDER_PARAM_SW_FORMAT, const_cast<char*>("rgb0")},
                                 {MPV_RENDER_PARAM_SW_STRIDE, &stride},
                                 {MPV_RENDER_PARAM_SW_POINTER, pixels.data()},
                                 {MPV_RENDER_PARAM_BLOCK_FOR_TARGET_TIME, &waits},
                                 {}};
    if (mpv_render_context_render(painter.get(), target) < 0) return;
    for (auto top = pixels.begin(), bottom = pixels.end() - width; top < bottom; top += width, bottom -= width)
        std::swap_ranges(top, top + width, bottom);
    for (auto& pixel : pixels) pixel.a = 255;
    if (texture && texture->Width() == width && texture->Height() == height)
        texture->SetPixels(std::move(pixels));
    else
        texture = std::make_shared<Texture>("film", width, height, std::move(pixels));
}

void Film::End() {
    Pause();
    if (onEnded) onEnded();
}

void Film::Fail(int error) {
    Stop();
    if (onFailed) onFailed(mpv_error_string(error));
}

double Film::Number(const char* property) const {
    double value = 0;
    mpv_get_property(player.get(), property, MPV_FORMAT_DOUBLE, &value);
    return value;
}

}  // namespace

std::shared_ptr<Video> Viewers::MakeVideo() {
    return Film::Make();
}

}  // namespace engine
