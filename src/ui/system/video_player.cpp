/*
 * Plays one film at a time and puts its current picture into the Image on the same object. Prepare
 * makes a new Video, Open copies the film to a local file and hands it over, and after onPrepared
 * the owner calls Play. LateUpdate carries each new picture across. video is null after Stop until
 * the next Prepare.
 */
#include "ui/system/video_player.h"

#include <filesystem>
#include <fstream>

#include "core/settings/player_setting.h"
#include "engine/asset/assets.h"
#include "engine/asset/sprite.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/device/services.h"
#include "engine/device/video.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(VideoPlayer)
REGISTER(VideoController)

void VideoPlayer::Created() {
    Get<Image>()->SwitchOn(false);
}

void VideoPlayer::Prepare() {
    Stop();
    video = Platform<Viewers>::Get().MakeVideo();
    video->onPrepared = onPrepared;
    video->onEnded = onEnded;
    video->onFailed = onFailed;
    Open(video).Forget();
}

Task<> VideoPlayer::Open(std::shared_ptr<Video> opened) {
    try {
        const auto file = co_await GetPlayableVideoPath("VideoData/" + film + ".mp4");
        // Copying takes time, and Stop or another Prepare may have replaced the video meanwhile. A
        // stale one is neither prepared nor reported as failed.
        if (opened == video) opened->Prepare(file);
    } catch (const std::exception& error) {
        Log::Error("VideoPlayer prepare failed: {}", error.what());
        if (opened == video && onFailed) onFailed(error.what());
    }
}

Task<std::string> VideoPlayer::GetPlayableVideoPath(std::string relativePath) {
    // Only the file name is kept: "VideoData/a.mp4" lands as "a.mp4" among the saved files.
    const auto local = Device::SavedFiles() / std::filesystem::path(relativePath).filename();
    const auto film = co_await Assets::GetCatalog().Read(relativePath);
    // If the film cannot be read, the local file is not even opened, so a copy from an earlier run
    // stays as it was. The path is returned either way.
    if (film && std::ofstream(local, std::ios::binary).write(film->data(), std::streamsize(film->size())).flush())
        Log::Info("影片複製完成: {}", local.string());
    else
        Log::Error("複製影片失敗: {}\nPath: {}", film ? "cannot be written" : "cannot be read", relativePath);
    co_return local.string();
}

void VideoPlayer::Play() {
    isPlaying = true;
    if (!video || !IsLive()) return;
    video->SetVolume(PlayerSetting::Volume::bgmVolumeChange());
    video->Play();
}

void VideoPlayer::HoldLastPicture() {
    isPlaying = false;
    if (!video) return;
    // Pictures count from zero: of 300, the last is 299.
    video->Seek(video->PictureCount() - 1);
    video->Pause();
}

void VideoPlayer::Stop() {
    isPlaying = false;
    if (const auto stopped = std::exchange(video, nullptr)) stopped->Stop();
}

void VideoPlayer::Enabled() {
    if (isPlaying) Play();
}

void VideoPlayer::Disabled() {
    // isPlaying stays set, so that Enabled resumes the film.
    if (video) video->Pause();
}

void VideoPlayer::LateUpdate() {
    const auto now = video ? video->Picture() : nullptr;
    if (now == shown) return;
    shown = now;
    auto& image = *Get<Image>();
    image.SetSprite(now ? Sprite::Of(now) : nullptr);
    image.SwitchOn(now != nullptr);
}

void VideoController::Started() {
    auto* player = Get<VideoPlayer>();
    if (!player) return;
    // Has to come before Prepare, which copies the callbacks into the video.
    player->onPrepared = [player] { player->Play(); };
    player->Prepare();
}

}  // namespace client
