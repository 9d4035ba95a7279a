#pragma once

#include "core/audio_ctrl.h"

namespace client {

constexpr const char* trainingMusic = "1001";

/// In the place of what plays.
inline void PlayMusic(const std::string& id) {
    auto& audio = AudioCtrl::GetInstance();
    audio.StopAllFromType(AudioType::BGM);
    audio.Play(id, true, AudioType::BGM);
}

}  // namespace client
