#pragma once

#include <map>

#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "engine/base/ordered_map.h"
#include "engine/device/audio.h"
#include "engine/task/task.h"

namespace client {

enum class AudioType { BGM = 0, General = 1 };

/// Stands on every sound's object, "Audio/{id}", beside its source.
class AudioPlay : public Component {
    DESCRIBE(AudioPlay, Component, FIELDS(OPTIONAL(audioSource)))

 public:
    /// Without a clip the object destroys itself. A sound that does not loop closes itself at its end.
    void Play(bool loop, float volume);
    void Stop();
    void Close();
    bool IsPlaying() const;
    float Length() const;
    float Volume() const;
    void SetVolume(float volume);

    std::string id;
    int count = 0;  ///< how often it was played while it was kept
    AudioType type = AudioType::General;

 private:
    AudioSource* Source() const;
    Task<> CloseAfter(double seconds);

    Ref<AudioSource> audioSource;
    int run = 0;
};

/// Plays music and sounds by id, as far as the player's settings let it. Looping ones are kept, so that they can be
/// stopped by id or kind, and begin at once when they come again.
class AudioCtrl : public Component {
    DESCRIBE(AudioCtrl, Component)

 public:
    /// The one in the scene, made when there is none.
    static AudioCtrl& GetInstance();

    void Play(const std::string& id, bool loop = false, AudioType type = AudioType::General) {
        PlayAsync(id, loop, type).Forget();
    }
    void Stop(const std::string& id);
    void StopAll();
    void StopAllFromType(AudioType type);
    void Close(const std::string& id);
    void CloseAll();
    void SetAllSound(AudioType type = AudioType::General, float volume = 1);
    void SetSound(const std::string& id, AudioType type = AudioType::General, float volume = 1);

 private:
    void Created() override;
    void Destroyed() override { CloseAll(); }
    Task<> PlayAsync(std::string id, bool loop, AudioType type);
    /// A looping sound on its way, which can be stopped before it begins.
    struct Arrival {
        std::string id;
        AudioType type;
        bool isWanted = true;
    };
    template <class Condition>
    void StopArriving(Condition condition) {
        for (auto& arrival : arriving)
            if (condition(*arrival)) arrival->isWanted = false;
    }
    /// Nothing when the player has switched that kind off.
    static std::optional<float> VolumeFor(AudioType type);
    /// Lets go of the idle sound that was played least, once there are many.
    void ClearCache();
    std::map<std::string, Ref<AudioPlay>>& ListOf(AudioType type) {
        return type == AudioType::BGM ? bgmList : audioList;
    }

    OrderedMap<std::string, Ref<AudioPlay>> audioes;
    std::vector<std::shared_ptr<Arrival>> arriving;
    std::map<std::string, Ref<AudioPlay>> bgmList, audioList;  // the latest of each id
    Subscriptions subscriptions{this};
    static inline Ref<AudioCtrl> instance;
};

struct AudioFunc {
    static void PlayPopupUIShowSound();
    static void PlaySkillLearnSound();
    static void PlayRankUpSound();
};

}  // namespace client
