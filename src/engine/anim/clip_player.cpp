/*
 * Plays one clip at a time. Play poses its start and raises the events there; Animate then spends
 * the frame's time, raises the events it passes and poses once at the end.
 */
#include "engine/anim/clip_player.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/scene/register.h"

namespace engine {

REGISTER(ClipPlayer)

ClipPlayer::ClipPtr ClipPlayer::Find(const std::string& clipName) const {
    const auto found = std::ranges::find_if(
        clips, [&](const ClipPtr& clip) { return clip && (clipName.empty() || clip->name == clipName); });
    return found == clips.end() ? nullptr : *found;
}

float ClipPlayer::Length(const std::string& clipName) const {
    const auto clip = Find(clipName);
    return clip ? clip->length : 0;
}

void ClipPlayer::Enabled() {
    AnimatedComponent::Enabled();
    if (playsAtOnce) Play();
}

void ClipPlayer::Play(ClipPtr clip) {
    playing = clip;
    time = 0;
    runs = 0;
    if (!clip) return;
    clip->Pose(Object(), 0);
    clip->CallEvents(Object(), -1, 0);
}

void ClipPlayer::Animate() {
    const auto clip = playing;
    if (!clip) return;
    constexpr int mostSteps = 1000;  // of a very short clip, after a long pause
    const Ref<ClipPlayer> alive = this;
    const double length = clip->length;
    const bool goesOn = length > 0 && (wrap == WrapMode::Loop || wrap == WrapMode::PingPong);
    double left = Clock::Delta();
    // With 0.5 seconds to spend at 0.9 of a looping 1 second clip, 0.1 goes to the end, the clip
    // starts over, and 0.4 goes into the next run.
    for (int steps = 0; left > 0 && steps < mostSteps; ++steps) {
        if (time < length) {
            const double before = std::exchange(time, std::min(time + left, length));
            left = time < length ? 0 : left - (time - before);
            clip->CallEvents(Object(), before, time);
        } else if (goesOn) {
            time = 0;
            ++runs;
            clip->CallEvents(Object(), -1, 0);
        } else {
            break;
        }
        if (!alive || !IsLive() || playing != clip) return;  // an event stopped it, or began another
    }
    // Hold stays playing at its end, whereas Once stops here but still shows its last moment
    // below.
    if (time >= length && wrap == WrapMode::Once) playing = nullptr;
    // Time counts upwards in both directions and is mirrored in odd runs: 0.25 into the second run
    // of a 1 second clip shows 0.75.
    clip->Pose(Object(), wrap == WrapMode::PingPong && runs % 2 == 1 ? length - time : time);
}

}  // namespace engine
