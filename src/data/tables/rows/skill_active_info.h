#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A skill as players see and hear it: text, tags, icon, and the effects and sounds of its use, flight and hit. Text
/// ids: `skill_name`, `skill_info`.
struct skill_active_info {
    std::string skill_id, skill_name, skill_tags, skill_info, skill_icon, sk_vfx_usage;
    int sk_audio_usage = 0;
    std::string sk_vfx_hit;
    int sk_audio_hit = 0;
    std::string sk_vfx;
    int sk_audio_fly = 0;

    RECORD(skill_active_info, skill_id, skill_name, skill_tags, skill_info, skill_icon, sk_vfx_usage, sk_audio_usage,
           sk_vfx_hit, sk_audio_hit, sk_vfx, sk_audio_fly)
};

}  // namespace client
