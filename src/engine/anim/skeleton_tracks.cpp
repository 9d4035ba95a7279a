/*
 * Plays skeleton animations on numbered tracks and blends them into one pose. A track holds its
 * runs, the newest last with older ones fading beneath it, and a queue of animations that wait.
 * Set and Add fill these, Advance moves the time and raises events, and Show then writes the
 * result into a pose. Whatever changes the picture clears isShown, without which Show returns at
 * once. Listeners are called in the midst of a step and may begin or clear animations, so the code
 * asks again for the current play after calling them.
 */
#include <algorithm>
#include <cmath>

#include "engine/anim/skeleton_rig.h"

namespace engine {

SkeletonTracks::PlayPtr SkeletonTracks::Set(int track, std::string_view animation, bool loops) {
    return Set(track, data->Animation(animation), loops);
}

SkeletonTracks::PlayPtr SkeletonTracks::Set(int track, SkeletonData::AnimationPtr animation, bool loops) {
    if (!animation) return nullptr;
    const auto play = std::make_shared<SkeletonPlay>();
    play->animation = std::move(animation);
    play->loops = loops;
    // The queue is taken out before Begin, as that tells the old animation's listeners: what they
    // add in reply belongs to the new queue and must not be dropped with the old one.
    const auto dropped = std::exchange(tracks[track].next, {});
    Begin(tracks[track], play);
    for (const auto& waiting : dropped) waiting.play->ended();
    return play;
}

SkeletonTracks::PlayPtr SkeletonTracks::Add(int number, std::string_view animation, bool loops, float delay) {
    auto& track = tracks[number];
    const auto current = track.Current();
    // An idle track has nothing to wait for, so the animation starts now and not with the next
    // Advance.
    if (!current && track.next.empty() && delay <= 0) return Set(number, animation, loops);
    const auto play = std::make_shared<SkeletonPlay>();
    play->animation = data->Animation(animation);
    play->loops = loops;
    if (!play->animation) return nullptr;
    // Time waited since the current animation was through; -1 while it is not. A looping one is
    // never through, so it first finishes the pass it is in.
    if (track.next.empty()) track.waited = !current || track.isThrough ? 0 : -1;
    track.next.push_back({play, std::max(delay, 0.0f)});
    return play;
}

SkeletonTracks::PlayPtr SkeletonTracks::Current(int track) const {
    const auto known = tracks.find(track);
    return known == tracks.end() ? nullptr : known->second.Current();
}

void SkeletonTracks::Clear(int track) {
    if (const auto known = tracks.find(track); known != tracks.end()) Clear(known->second);
}

void SkeletonTracks::Clear() {
    for (auto& [number, track] : tracks) Clear(track);
}

void SkeletonTracks::Clear(Track& track) {
    const auto current = track.Current();
    // The track is emptied before anyone hears of it, so what a listener begins in reply stays.
    const auto dropped = std::exchange(track, {}).next;
    isShown = false;
    if (current) current->ended();
    for (const auto& waiting : dropped) waiting.play->ended();
}

// The run before stays in the list for Show to fade from, and hears of its end only when the new
// one is already current.
void SkeletonTracks::Begin(Track& track, const PlayPtr& play) {
    const auto before = track.Current();
    track.runs.push_back({play});
    track.isThrough = false;
    track.waited = -1;
    isShown = false;
    if (before) before->ended();
}

// ---- time

void SkeletonTracks::Advance(float seconds) {
    for (auto& [number, track] : tracks) {
        for (auto& run : track.runs) {
            // The newest run counts its crossfade here too, but its animation's time is left to
            // Move, which also raises events. Those beneath it fade without events.
            run.crossed += seconds * speed;
            if (&run == &track.runs.back()) continue;
            auto& fading = *run.play;
            fading.time += seconds * speed * fading.speed;
            // A length of 0 would make fmod give no number.
            if (fading.loops && fading.animation->length > 0)
                fading.time = std::fmod(fading.time, fading.animation->length);
            isShown = false;
        }
        Move(track, seconds * speed);
    }
}

/// The next one in line begins in the middle of the step, at its own moment.
void SkeletonTracks::Move(Track& track, float seconds) {
    const auto play = track.Current();
    if (track.waited >= 0) track.waited += seconds;
    if (play && !track.isThrough) {
        const float rest = Play(track, play, seconds);
        if (track.Current() != play) return;  // a listener began another
        if (track.waited < 0) track.waited = rest;
    }
    // With a delay of 0.2, 0.15 waited and a step of 0.1, the next one begins with the 0.05 that
    // is left over. Move calls itself with that rest, so several short animations can pass in one
    // step.
    if (track.next.empty() || track.waited < track.next.front().delay) return;
    const Waiting next = track.next.front();
    const float rest = track.waited - next.delay;
    track.next.erase(track.next.begin());
    Begin(track, next.play);
    if (track.Current() == next.play && rest > 0) Move(track, rest);
}

/// Returns how much of the time was left when the animation was first through; below 0 when it was not.
float SkeletonTracks::Play(Track& track, const PlayPtr& play, float seconds) {
    constexpr int mostRuns = 100;  // of a very short one, after a long pause
    const float length = play->animation->length;
    // What is left counts in the animation's own time, the rest in the track's. From 0.9 of length
    // 1, a step of 0.1 at speed 2 leaves 0.1 after the end, which is a rest of 0.05.
    float left = seconds * play->speed, rest = -1;
    if (left <= 0) return rest;
    isShown = false;
    for (int run = 0; run < mostRuns; ++run) {
        const float from = play->time, to = std::min(from + left, length);
        const bool isEnd = from + left >= length;
        left -= std::max(to - from, 0.0f);
        play->time = to;
        Raise(track, play, from, to, isEnd);
        if (!isEnd || track.Current() != play) break;
        if (rest < 0) rest = left / play->speed;
        track.isThrough = !play->loops;
        if (play->loops) play->time = 0;
        play->completed();
        // Without length a loop would use up no time and only stop at mostRuns.
        if (track.Current() != play || !play->loops || left <= 0 || length <= 0) break;
    }
    return rest;
}

/// A moment belongs to the step that begins with it; the last one to the end of its run.
void SkeletonTracks::Raise(const Track& track, const PlayPtr& play, float from, float to, bool isEnd) {
    const auto animation = play->animation;
    for (const auto& timeline : animation->timelines) {
        const auto& keys = *timeline.keys;
        for (size_t i = 0; i < keys.events.size(); ++i) {
            const float time = keys.keys[i].time;
            // A step from 0 to 0.5 leaves a key at 0.5 to the next step, so it is raised once. At
            // the end there is no such next step, so the key there counts.
            if (time < from || (isEnd ? time > to : time >= to)) continue;
            raised(*play, keys.events[i]);
            if (track.Current() != play) return;
        }
    }
}

// ---- the pose

void SkeletonTracks::Show(SkeletonPose& pose) {
    if (std::exchange(isShown, true)) return;
    pose.Rest();
    for (auto& [number, track] : tracks) {
        auto& runs = track.runs;
        // The newest run whose crossfade is over hides all older ones, which are erased. The prev
        // of its base is that run itself, so it stays as the first.
        const auto whole = std::find_if(runs.rbegin(), runs.rend(),
                                        [](const Run& run) { return run.crossed >= run.play->mixSeconds; });
        if (whole != runs.rend()) runs.erase(runs.begin(), std::prev(whole.base()));
        if (runs.empty()) continue;
        const auto apply = [](const Run& run, SkeletonPose& to) { to.Apply(*run.play->animation, run.play->time); };
        if (runs.size() == 1) {
            apply(runs.front(), pose);
            continue;
        }
        // Each later run is applied to what lay below this track, then mixed over the runs before
        // it: 0.05 of 0.1 seconds gives half. Those runs have crossed less than their mixSeconds,
        // or they would have been found above, so the part stays below 1.
        const SkeletonPose below = pose;
        apply(runs.front(), pose);
        for (size_t i = 1; i < runs.size(); ++i) {
            SkeletonPose over = below;
            apply(runs[i], over);
            pose.Mix(over, runs[i].crossed / runs[i].play->mixSeconds);
        }
    }
}

}  // namespace engine
