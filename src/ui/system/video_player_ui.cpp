/*
 * Runs a film as a screen of its own and lets it end only once. OnShow starts the player, whose
 * callbacks lead to OnVideoPrepared or to End; skipping, the back key and errors reach End too.
 */
#include "ui/system/video_player_ui.h"

#include "core/audio_ctrl.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(VideoPlayerUI)

void VideoPlayerUI::InitOnceEvents() {
    videoPlayer->onPrepared = [this] { OnVideoPrepared(); };
    videoPlayer->onEnded = [this] {
        Log::Info("影片播放完畢!!!");
        End();
    };
    videoPlayer->onFailed = [this](const std::string& message) { OnVideoError(message); };
}

void VideoPlayerUI::OnShow(const Arg& obj) {
    Release();
    buttonPlus->Object().SetActive(false);  // until there is something to skip
    // Release has just freed those who waited for the previous film; only now may the signal be
    // armed again.
    prepared.Renew();
    const auto* args = obj.As<VideoPlayerDefine>();
    if (!args) return prepared.Set();
    AudioCtrl::GetInstance().CloseAll();
    videoPlayerDefine = *args;
    // Cleared before Prepare, or End would ignore an early failure.
    hasEnded = false;
    videoPlayer->film = args->VideoName;
    videoPlayer->Prepare();
}

void VideoPlayerUI::OnVideoPrepared() {
    buttonPlus->Object().SetActive(true);
    videoPlayer->Play();
    prepared.Set();
}

void VideoPlayerUI::OnVideoError(const std::string& message) {
    Log::Info("VideoClip ========> 錯誤訊息");
    Log::Error("VideoPlayer error: {}", message);
    videoPlayerDefine.isStopEndFrame = false;  // there is no picture to hold
    End();
}

void VideoPlayerUI::OnSkip() {
    Log::Info("影片OnSkip!!!");
    End();
}

bool VideoPlayerUI::TryConsumeUIManagerBack() {
    // While the last picture is held the film is over, and the back key is left to the UI manager.
    if (hasEnded) return false;
    OnSkip();
    return true;
}

void VideoPlayerUI::End() {
    if (std::exchange(hasEnded, true)) return;
    // Taken out first and run last, so that an action which shows this screen again does not lose
    // the new film's action.
    const auto action = std::exchange(videoPlayerDefine.ActionEvent, nullptr);
    if (videoPlayerDefine.isStopEndFrame)
        videoPlayer->HoldLastPicture();
    else
        Close();
    if (action) action();
}

void VideoPlayerUI::Release() {
    if (videoPlayer) videoPlayer->Stop();
    prepared.Set();
}

}  // namespace client
