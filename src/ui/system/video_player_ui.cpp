#include "ui/system/video_player_ui.h"

#include <filesystem>
#include <fstream>

#include "app/settings/player_setting.h"
#include "core/audio_ctrl.h"
#include "engine/asset/assets.h"
#include "engine/asset/sprite.h"
#include "engine/base/log.h"
#include "engine/base/posted_jobs.h"
#include "engine/device/device.h"
#include "engine/device/services.h"
#include "engine/device/video.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(VideoPlayerUI)

void VideoPlayerUI::InitOnceComponents() {
    buttonPlus->Object().SetActive(false);
    picture->SwitchOn(false);
}

void VideoPlayerUI::OnShow(const Arg& obj) {
    Release();
    prepared.Renew();
    const auto* args = obj.As<VideoPlayerDefine>();
    if (!args) return prepared.Set();
    AudioCtrl::GetInstance().CloseAll();
    videoPlayerDefine = *args;
    hasEnded = false;
    Prepare(args->VideoName).Forget();
}

Task<> VideoPlayerUI::Prepare(std::string name) {
    video = Platform<Viewers>::Get().MakeVideo();
    Listen();
    const auto current = video;
    try {
        const auto path = co_await GetPlayableVideoPath("VideoData/" + name + ".mp4");
        if (current == video) current->Prepare(path);
    } catch (const std::exception& error) {
        Log::Error("VideoPlayer prepare failed: {}", error.what());
        if (current == video) Abort();
    }
}

void VideoPlayerUI::Listen() {
    // A player may report from another thread, and when it has long been replaced.
    const auto whileOpen = [self = Ref<VideoPlayerUI>(this), from = std::weak_ptr(video)](auto job) {
        Post([=] {
            const auto player = from.lock();
            if (self && player && player == self->video) job(*self);
        });
    };
    video->onPrepared = [whileOpen] { whileOpen([](VideoPlayerUI& screen) { screen.OnPrepared(); }); };
    video->onEnded = [whileOpen] {
        whileOpen([](VideoPlayerUI& screen) {
            Log::Info("影片播放完畢!!!");
            screen.End();
        });
    };
    video->onFailed = [whileOpen](const std::string& message) {
        whileOpen([message](VideoPlayerUI& screen) {
            Log::Info("VideoClip ========> 錯誤訊息");
            Log::Error("VideoPlayer error: {}", message);
            screen.Abort();
        });
    };
}

Task<std::string> VideoPlayerUI::GetPlayableVideoPath(std::string relativePath) {
    const auto local = Device::SavedFiles() / std::filesystem::path(relativePath).filename();
    const auto film = co_await Assets::GetCatalog().Read(relativePath);
    if (film && std::ofstream(local, std::ios::binary).write(film->data(), std::streamsize(film->size())).flush())
        Log::Info("影片複製完成: {}", local.string());
    else
        Log::Error("複製影片失敗: {}\nPath: {}", film ? "cannot be written" : "cannot be read", relativePath);
    co_return local.string();
}

void VideoPlayerUI::OnPrepared() {
    buttonPlus->Object().SetActive(true);
    video->SetVolume(PlayerSetting::Volume::bgmVolumeChange());
    video->Play();
    prepared.Set();
}

void VideoPlayerUI::LateUpdate() {
    const auto now = video ? video->Picture() : nullptr;
    if (now == shown) return;
    shown = now;
    picture->SetSprite(now ? Sprite::Of(now) : nullptr);
    picture->SwitchOn(now != nullptr);
}

void VideoPlayerUI::OnSkip() {
    Log::Info("影片OnSkip!!!");
    End();
}

void VideoPlayerUI::End() {
    if (std::exchange(hasEnded, true)) return;
    const auto action = std::exchange(videoPlayerDefine.ActionEvent, nullptr);
    if (videoPlayerDefine.isStopEndFrame && video) {
        video->Seek(video->PictureCount() - 1);
        video->Pause();
    } else {
        Close();
    }
    if (action) action();
}

void VideoPlayerUI::Abort() {
    videoPlayerDefine.isStopEndFrame = false;
    End();
}

void VideoPlayerUI::Release() {
    if (const auto player = std::exchange(video, nullptr)) player->Stop();
    prepared.Set();
}

}  // namespace client
