/*
 * Names the clip of a player's movement and starts clips on track 0 of a screen model.
 */
#include "render/screen_clips.h"

#include "engine/anim/skeleton.h"
#include "engine/base/format.h"
#include "render/spine_md.h"

namespace client {

std::string PlayerClip(int gender, std::string_view movement) {
    return Format("{0}/{0}_{1}_001", gender == int(GenderType::Female) ? "G" : "B", movement);
}

float PlayScreenClip(const SpineMD& model, const std::string& animation, bool loops, float mixSeconds) {
    const auto* skeleton = model.ScreenSkeleton();
    auto* tracks = skeleton ? skeleton->Tracks() : nullptr;
    const auto play = tracks ? tracks->Set(0, animation, loops) : nullptr;
    // Callers read 0 as "nothing was played", be it for want of a skeleton, its tracks or the
    // animation.
    if (!play) return 0;
    play->mixSeconds = mixSeconds;
    return play->animation->length;
}

}  // namespace client
