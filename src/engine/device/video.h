#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace engine {

class Texture;

/// Plays a film from a file, picture by picture into a texture. Platform<Viewers> makes the one that the device has.
class Video {
 public:
    virtual ~Video() = default;

    std::function<void()> onPrepared, onEnded;
    std::function<void(std::string error)> onFailed;

    /// Reads the film's beginning; ends with onPrepared or onFailed.
    virtual void Prepare(const std::string& file) = 0;
    virtual void Play() {}
    virtual void Pause() {}
    virtual void Stop() {}
    virtual bool IsPlaying() const { return false; }
    virtual int64_t PictureCount() const { return 0; }
    virtual void Seek(int64_t /*picture*/) {}
    /// From 0 to 1.
    virtual void SetVolume(float /*volume*/) {}
    /// Null before the first picture. The later ones come into the same texture.
    virtual std::shared_ptr<const Texture> Picture() const { return nullptr; }
};

}  // namespace engine
