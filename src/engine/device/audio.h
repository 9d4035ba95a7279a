#pragma once

#include <memory>
#include <string>

#include "engine/asset/asset_kind.h"
#include "engine/scene/component.h"

namespace engine {

/// A sound in memory.
class AudioClip {
 public:
    /// Reads a sound file (Ogg Vorbis, MP3, WAV). Null, with one line in the log, when it is none.
    static std::shared_ptr<const AudioClip> Read(std::string name, std::string bytes);
    ~AudioClip();

    const std::string& Name() const { return name; }
    /// In seconds.
    float Length() const { return length; }

 private:
    friend class AudioSource;
    struct Sound;
    AudioClip() = default;

    std::string name;
    float length = 0;
    std::unique_ptr<Sound> sound;
};

/// Plays a clip. It counts as playing by the program's own clock, so all goes on as it should where nothing can be
/// heard. Of clips longer than ten seconds only the one begun last is heard, as suits music.
class AudioSource : public Component {
    DESCRIBE(AudioSource, Component, FIELDS(OPTIONAL(clip), volume, loops))

 public:
    std::shared_ptr<const AudioClip> clip;

    /// From the beginning; does nothing without a clip.
    void Play();
    void Stop();
    bool IsPlaying() const;

    float Volume() const { return volume; }
    /// From 0 to 1, also while it plays.
    void SetVolume(float value);
    bool Loops() const { return loops; }
    /// Counts from the next Play on.
    void SetLoops(bool value) { loops = value; }

 private:
    void Disabled() override { Stop(); }

    float volume = 1;
    bool loops = false;
    std::shared_ptr<const AudioClip> playing;
    double end = 0;  // by the clock of real time
    int voice = 0;   // 0: none
};

template <>
inline constexpr std::string_view assetKind<AudioClip> = "AudioClip";

}  // namespace engine
