#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Texture;
class Video;
}  // namespace engine

namespace client {

using namespace engine;

/// Shows films in the image on its object.
class VideoPlayer : public Component {
    DESCRIBE(VideoPlayer, Component, FIELDS(film))

 public:
    std::string film;  ///< "VideoData/" + this + ".mp4"

    /// Set these before the film is prepared.
    std::function<void()> onPrepared, onEnded;
    std::function<void(std::string error)> onFailed;

    /// Ends with onPrepared or onFailed.
    void Prepare();
    /// As loud as the player wants music to be.
    void Play();
    void HoldLastPicture();
    void Stop();

 private:
    void Created() override;
    void Enabled() override;
    void LateUpdate() override;
    void Disabled() override;
    void Destroyed() override { Stop(); }

    Task<> Open(std::shared_ptr<Video> opened);
    /// Copies the film to where players of all platforms can read it.
    static Task<std::string> GetPlayableVideoPath(std::string relativePath);

    std::shared_ptr<Video> video;
    std::shared_ptr<const Texture> shown;
    bool isPlaying = false;  // or would, were it not hidden
};

/// Plays the film on its object as soon as that is there.
class VideoController : public Component {
    DESCRIBE(VideoController, Component)

    void Started() override;
};

}  // namespace client
