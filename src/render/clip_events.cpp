/*
 * Gives the events of animation clips something to call: from a short text or number in the clip
 * they start a skeleton's animation, play a sound or raise a bound event.
 */
#include "render/clip_events.h"

#include "core/audio_ctrl.h"
#include "engine/anim/skeleton.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(AnimatorSpineBridge)
REGISTER(ClipSound)
REGISTER(AnimationEvent)

void AnimatorSpineBridge::Created() {
    if (!skeletonGraphic) skeletonGraphic = Get<SkeletonGraphic>();
}

void AnimatorSpineBridge::PlaySpineAnimation(std::string data) {
    const auto parts = Split(data, ':');
    // Anything but one name and one number, as in "walk:1", leaves this without a value, and the
    // call does nothing.
    const auto loops = parts.size() == 2 ? ToNumber<int>(parts[1]) : std::nullopt;
    if (loops && skeletonGraphic && skeletonGraphic->Tracks())
        skeletonGraphic->Tracks()->Set(trackIndex, parts[0], *loops == 1);
}

void ClipSound::Play(std::string id) {
    AudioCtrl::GetInstance().Play(id);
}

void AnimationEvent::Custom(int index) {
    if (index >= 0 && index < std::ssize(onCustom)) onCustom[size_t(index)]();
}

}  // namespace client
