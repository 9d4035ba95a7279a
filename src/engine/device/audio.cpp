/*
 * Loads sound files into clips and plays them through one SDL mixer that is opened on first use.
 * Play gives each start a fresh voice number and notes which channel carries it; Stop and
 * SetVolume look the channel up by that number. Whether a source is playing is decided by the
 * clock and not by the mixer, so it does not depend on a free channel or a sound card.
 */
#include "engine/device/audio.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <filesystem>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/window.h"
#include "engine/scene/register.h"

namespace engine {

REGISTER(AudioSource)

/// Short clips are decoded at once and mixed; long ones would take megabytes a minute and are decoded as they play.
struct AudioClip::Sound {
    static constexpr double longest = 10;  // seconds of a short one

    // Streamed music reads from this memory while it plays, so the bytes must outlive `music`. The
    // destructor's body frees the music before the members go.
    std::string bytes;
    Mix_Chunk* chunk = nullptr;
    Mix_Music* music = nullptr;

    ~Sound() {
        Mix_FreeChunk(chunk);
        Mix_FreeMusic(music);
    }
};

namespace {

constexpr int noChannel = -1, musicChannel = 1000;  // the others count from 0

struct Mixer {
    int lastVoice = 0;
    std::map<int, int> voices;  // the voice that sounds on each channel

    // Entries stay after a sound has run out, until the channel is used again. A voice whose
    // channel has since gone to another is no longer found, so its source cannot halt or change
    // the newer sound.
    int ChannelOf(int voice) const {
        for (const auto& [channel, holder] : voices)
            if (holder == voice) return channel;
        return noChannel;
    }
};

/// Opens the sound card, or one that swallows everything where there is none or nobody could listen.
Mixer& OpenMixer() {
    static auto* mixer = [] {
        constexpr int rate = 44100, channels = 2, samples = 1024;
        // ALSA complains at length where there is no card.
        if (!std::filesystem::exists("/proc/asound")) SDL_setenv("SDL_AUDIODRIVER", "pulseaudio,dummy", 0);
        const auto open = [] { return Mix_OpenAudio(rate, AUDIO_S16SYS, channels, samples) == 0; };
        if (!Window::IsSeen() || !open()) {
            // SDL picks its driver when the audio subsystem starts, so that must be shut down
            // before another driver can be forced. The last argument 1 overrides the environment;
            // the 0 above leaves a driver that is already set there.
            SDL_QuitSubSystem(SDL_INIT_AUDIO);
            SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
            if (!open()) Log::Warning("No sound: {}", SDL_GetError());
        }
        Mix_AllocateChannels(32);
        return new Mixer;
    }();
    return *mixer;
}

// Rounds to the nearest step of the mixer's 0 to 128: 0.5 gives 64.
int Loudness(float volume) {
    return int(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME + 0.5f);
}

void SetLoudness(int channel, float volume) {
    if (channel == musicChannel)
        Mix_VolumeMusic(Loudness(volume));
    else if (channel != noChannel)
        Mix_Volume(channel, Loudness(volume));
}

}  // namespace

std::shared_ptr<const AudioClip> AudioClip::Read(std::string name, std::string bytes) {
    // The mixer must be open before loading, as short clips are converted to its output format.
    OpenMixer();
    const std::shared_ptr<AudioClip> clip(new AudioClip);
    clip->name = std::move(name);
    clip->sound = std::make_unique<Sound>();
    Sound& sound = *clip->sound;
    sound.bytes = std::move(bytes);
    const auto reader = [&] { return SDL_RWFromConstMem(sound.bytes.data(), int(sound.bytes.size())); };
    sound.music = Mix_LoadMUS_RW(reader(), 1);
    clip->length = float(sound.music ? Mix_MusicDuration(sound.music) : 0);
    // The duration is negative when it cannot be told, so such a file is refused together with
    // unreadable and empty ones.
    if (clip->length <= 0) {
        Log::Error("Sound {}: {}", clip->name, SDL_GetError());
        return nullptr;
    }
    if (clip->length <= Sound::longest) {
        // Every file is first opened as music to learn its length. A short one is then loaded
        // again as a decoded chunk, which holds its own samples, so the file's bytes can go.
        Mix_FreeMusic(std::exchange(sound.music, nullptr));
        sound.chunk = Mix_LoadWAV_RW(reader(), 1);
        sound.bytes = {};
    }
    return clip;
}

AudioClip::~AudioClip() = default;

void AudioSource::Play() {
    Stop();
    if (!clip) return;
    // A second reference keeps the sounding clip alive even if `clip` is replaced meanwhile.
    playing = clip;
    end = loops ? std::numeric_limits<double>::infinity() : Clock::RealTime() + clip->Length();
    Mixer& mixer = OpenMixer();
    voice = ++mixer.lastVoice;
    int channel = musicChannel;
    // The two calls count differently: music takes the number of plays, a channel the number of
    // extra repeats, so 1 and 0 both mean once. -1 repeats without end in both.
    if (playing->sound->music)
        Mix_PlayMusic(playing->sound->music, loops ? -1 : 1);
    else
        channel = Mix_PlayChannel(-1, playing->sound->chunk, loops ? -1 : 0);
    if (channel == noChannel) return;  // all are taken: it passes unheard
    mixer.voices[channel] = voice;
    SetLoudness(channel, volume);
}

void AudioSource::Stop() {
    if (!playing) return;
    Mixer& mixer = OpenMixer();
    const int channel = mixer.ChannelOf(voice);
    if (channel == musicChannel)
        Mix_HaltMusic();
    else if (channel != noChannel)
        Mix_HaltChannel(channel);
    // When the voice has lost its channel this erases noChannel, which is never a key, so nothing
    // happens.
    mixer.voices.erase(channel);
    playing = nullptr;
}

bool AudioSource::IsPlaying() const {
    return playing && Clock::RealTime() < end;
}

void AudioSource::SetVolume(float value) {
    volume = value;
    if (playing) SetLoudness(OpenMixer().ChannelOf(voice), volume);
}

}  // namespace engine
