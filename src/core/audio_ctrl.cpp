/*
 * Loads sound objects by id, plays them and keeps the looping ones for later. PlayAsync asks
 * VolumeFor whether the kind is switched on, then starts a kept sound again or loads a new one.
 * The map audioes holds the looping sounds, arriving those that still load, and bgmList and
 * audioList the latest sound of each id, for changes of volume. Stop and Close look in both
 * arriving and audioes, so a sound can be called off before it begins. A sound that plays once
 * destroys its own object at its end.
 */
#include "core/audio_ctrl.h"

#include "core/audio_config.h"
#include "core/persistent_root.h"
#include "core/settings/player_setting.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"

namespace client {

REGISTER(AudioPlay)
REGISTER(AudioCtrl)

AudioSource* AudioPlay::Source() const {
    // The assigned source goes first; without one, the source on the same object serves.
    return audioSource ? audioSource.Get() : Get<AudioSource>();
}

bool AudioPlay::IsPlaying() const {
    const auto* source = Source();
    return source && source->IsPlaying();
}

float AudioPlay::Length() const {
    const auto* source = Source();
    return source && source->clip ? source->clip->Length() : 0;
}

float AudioPlay::Volume() const {
    const auto* source = Source();
    return source ? source->Volume() : 0;
}

void AudioPlay::SetVolume(float volume) {
    if (auto* source = Source()) source->SetVolume(volume);
}

void AudioPlay::Play(bool loop, float volume) {
    auto* source = Source();
    if (!source || !source->clip) return Object().Destroy();
    source->SetVolume(volume);
    source->SetLoops(loop);
    source->Play();
    // Each start gets a new number, and CloseAfter closes only if its own is still the current
    // one. If a sound of 3 seconds starts again at second 2, the first timer does nothing at
    // second 3 and the second one closes it at second 5.
    ++run;
    if (!loop) CloseAfter(Length()).Forget();
}

Task<> AudioPlay::CloseAfter(double seconds) {
    const int own = run;
    co_await UnscaledDelay(seconds, this);  // a fast fight does not cut sounds short
    if (run == own) Close();
}

void AudioPlay::Stop() {
    if (auto* source = Source()) source->Stop();
}

void AudioPlay::Close() {
    Stop();
    Object().Destroy();
}

AudioCtrl& AudioCtrl::GetInstance() {
    // An instance that stands in the scene is preferred to a new one. The branch that makes one
    // assigns nothing, because Created sets instance itself.
    if (!instance) {
        const auto known = Scenes::FindAll<AudioCtrl>();
        if (!known.empty())
            instance = known.front();
        else
            SceneObject::Make("[AudioCtrl]").Add<AudioCtrl>();
    }
    return *instance;
}

void AudioCtrl::Created() {
    instance = this;
    // An object with a parent is left as it is.
    if (!Object().Parent()) Scenes::KeepOverLoads(Object());
    Object().GetOrAdd<MyPersistentRoot>();
    const auto stopWhenOff = [this](Setting<bool>& setting, AudioType type) {
        // Only switching off has an effect here; switching on does not start the stopped sounds
        // again.
        subscriptions.Listen(setting.changed, [this, type](bool isOn) {
            if (!isOn) StopAllFromType(type);
        });
    };
    stopWhenOff(PlayerSetting::Volume::BgmVolume, AudioType::BGM);
    stopWhenOff(PlayerSetting::Volume::GeneralVolume, AudioType::General);
}

std::optional<float> AudioCtrl::VolumeFor(AudioType type) {
    using Volume = PlayerSetting::Volume;
    // In spite of their names, BgmVolume and GeneralVolume are the switches; the levels come from
    // bgmVolumeChange and audioVolumeChange.
    const bool isOn = type == AudioType::BGM ? Volume::BgmVolume() : Volume::GeneralVolume();
    if (!isOn) return {};
    return type == AudioType::BGM ? Volume::bgmVolumeChange() : Volume::audioVolumeChange();
}

Task<> AudioCtrl::PlayAsync(std::string id, bool loop, AudioType type) {
    auto volume = VolumeFor(type);
    if (!volume) co_return;
    // An entry can outlive its sound, for instance when a kept one was last played without looping
    // and closed itself. The second test sends such an id to loading.
    if (const auto* known = audioes.Find(id); known && *known) {
        auto& sound = **known;
        sound.Play(loop, *volume);
        ++sound.count;
        sound.type = type;
        Log::Info("播放音效: {} - 己存在 - 音樂長度: {}", id, sound.Length());
        ClearCache();
        co_return;
    }
    const Ref<AudioCtrl> alive = this;
    const auto arrival = std::make_shared<Arrival>(Arrival{id, type});
    // One-shots are not entered, so StopArriving does not reach them; for them the setting is read
    // again after loading.
    if (loop) arriving.push_back(arrival);
    const auto object = co_await Assets::Instantiate("Audio/" + id, alive ? &Object() : nullptr);
    std::erase(arriving, arrival);
    if (!object) co_return;
    auto* sound = object->Get<AudioPlay>();
    const auto* meanwhile = alive ? audioes.Find(id) : nullptr;
    // The player may have switched the kind off or moved the level while the sound was loading.
    volume = VolumeFor(type);
    // Of two plays of one looping sound that load side by side, the first one stays.
    if (!alive || !sound || !volume || !arrival->isWanted || (loop && meanwhile && *meanwhile)) {
        object->Destroy();
        co_return;
    }
    sound->id = id;
    sound->type = type;
    sound->Play(loop, *volume);
    Log::Info("播放音效: {} - 未存在,使用 Addressable 讀取 - 音樂長度: {}", id, sound->Length());
    // Only looping sounds are kept for another play, as the others destroy themselves.
    if (loop) {
        ++sound->count;
        audioes.Set(id, sound);
    }
    // Takes the place of an older sound with this id, which plays on but is no longer reached by
    // SetSound.
    ListOf(type)[id] = sound;
}

void AudioCtrl::Stop(const std::string& id) {
    Log::Info("停止音效 - {}", id);
    StopArriving([&](const Arrival& arrival) { return arrival.id == id; });
    // The sound stays in audioes, so the next Play can start it without loading.
    if (const auto* sound = audioes.Find(id); sound && *sound) (*sound)->Stop();
}

void AudioCtrl::StopAll() {
    StopArriving([](const Arrival&) { return true; });
    // Stop takes nothing out of audioes, so the walk through it stays valid.
    for (const auto& [id, sound] : audioes) Stop(id);
}

void AudioCtrl::StopAllFromType(AudioType type) {
    StopArriving([&](const Arrival& arrival) { return arrival.type == type; });
    for (const auto& [id, sound] : audioes)
        if (sound && sound->type == type) Stop(id);
}

void AudioCtrl::Close(const std::string& id) {
    Log::Info("關閉音效 - {}", id);
    StopArriving([&](const Arrival& arrival) { return arrival.id == id; });
    if (const auto* sound = audioes.Find(id); sound && *sound) (*sound)->Close();
    audioes.Remove(id);
    if (bgmList.erase(id) == 0) audioList.erase(id);
}

void AudioCtrl::CloseAll() {
    // Close removes entries, so the loop takes the first one again and again instead of walking
    // through the map. It passes a copy of the key, which would otherwise vanish together with its
    // entry.
    StopArriving([](const Arrival&) { return true; });
    while (!audioes.IsEmpty()) Close(std::string(audioes.begin()->first));
}

void AudioCtrl::SetAllSound(AudioType type, float volume) {
    for (const auto& [id, sound] : ListOf(type)) SetSound(id, type, volume);
}

void AudioCtrl::SetSound(const std::string& id, AudioType type, float volume) {
    if (const auto sound = ListOf(type).find(id); sound != ListOf(type).end() && sound->second)
        sound->second->SetVolume(volume);
}

void AudioCtrl::ClearCache() {
    constexpr size_t maxCacheCount = 10;
    if (audioes.Size() < maxCacheCount) return;
    const AudioPlay* least = nullptr;
    // Playing sounds are passed over, so nothing goes if all of them play. On equal counts the
    // earlier entry is taken: of idle sounds with 5, 2 and 2 plays, the first with 2.
    for (const auto& [id, sound] : audioes)
        if (sound && !sound->IsPlaying() && (!least || sound->count < least->count)) least = sound.Get();
    // One sound at most goes in each call. Its id is copied, because Close still needs the text
    // after destroying the sound that owns it.
    if (least) Close(std::string(least->id));
}

// This sound and the two below play once as AudioType::General, so they stay silent while that
// kind is switched off.
void AudioFunc::PlayPopupUIShowSound() {
    AudioCtrl::GetInstance().Play(AudioConfig::a20009);
}
void AudioFunc::PlaySkillLearnSound() {
    AudioCtrl::GetInstance().Play("20301");
}
void AudioFunc::PlayRankUpSound() {
    AudioCtrl::GetInstance().Play("20302");
}

}  // namespace client
