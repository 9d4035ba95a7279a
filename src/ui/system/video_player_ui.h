#pragma once

#include "engine/task/signal.h"
#include "ui/framework/ui_base.h"
#include "ui/system/video_player.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

struct VideoPlayerDefine {
    std::string VideoName;                   ///< "VideoData/" + this + ".mp4"
    std::function<void()> ActionEvent = {};  ///< run once, when the film ends, is skipped or fails
    bool isStopEndFrame = false;             ///< the last picture stays, and so does the screen
};

/// Plays a film over the whole screen. A film that cannot be played ends at once.
class VideoPlayerUI : public UIBase {
    DESCRIBE(VideoPlayerUI, UIBase, FIELDS(videoPlayer, buttonPlus), OPERATIONS(OnSkip))

 public:
    /// Until the film runs, or will not.
    Task<> WaitUntilPreparedAsync(CancelToken token = {}) const { return prepared.Wait(std::move(token)); }
    void OnSkip();
    /// The back key skips the film.
    bool TryConsumeUIManagerBack() override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void OnClose() override { Release(); }
    void Destroyed() override { Release(); }

    void OnVideoPrepared();
    void OnVideoError(const std::string& message);
    void End();
    void Release();

    Ref<VideoPlayer> videoPlayer;
    Ref<ButtonPlus> buttonPlus;
    VideoPlayerDefine videoPlayerDefine;
    bool hasEnded = true;
    Signal<> prepared;  // without an owner: who waits goes on although the screen closes
};

}  // namespace client
