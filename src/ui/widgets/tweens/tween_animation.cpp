/*
 * Plays up to seven properties of an element along points, each with its own time, ease and
 * repetition. Created builds a track for each property that the element has; a track can plan a
 * way, which is a function from 0..1 to the property, and put the property back. Play ends what
 * runs, picks the longest track as the main one and begins them all, and the end of the main one
 * calls the callback and may hide the element. Update begins tracks again that repeat at
 * intervals. Tracks point into the component's own entries, so they are usable only while it
 * lives.
 */
#include "ui/widgets/tweens/tween_animation.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(TweenAnimation)

namespace {

using PlayMode = TweenEntry::PlayMode;

/// Where the way leads, in equal parts of the time.
template <class Value>
std::vector<Value> PointsOf(const TweenOf<Value>& entry, bool inverse) {
    auto points = entry.playMode == PlayMode::Sequence ? entry.sequence : std::vector{entry.begin, entry.end};
    // Playing backwards and the mode Reverse cancel each other out: a Reverse entry that is played
    // backwards runs from begin to end.
    if (inverse != (entry.playMode == PlayMode::Reverse)) std::ranges::reverse(points);
    // Added after the turning, so a way played backwards goes end, begin, end.
    if (entry.playMode == PlayMode::PingPong) points.push_back(points.front());
    // A sequence spends its first part on its first point.
    if (entry.playMode == PlayMode::Sequence && !points.empty()) points.insert(points.begin(), points.front());
    // Either empty or at least two points, which the leg arithmetic in AddTrack relies on. Points
    // a, b, c come out as a, a, b, c: three legs of a third of the time each.
    return points;
}

/// One turn goes through all its degrees, several go the short way round.
glm::vec3 AnglesBetween(const TweenEntry& entry, glm::vec3 from, glm::vec3 to, float part) {
    const bool isOneTurn = entry.playMode == PlayMode::Normal || entry.playMode == PlayMode::Reverse;
    return isOneTurn ? glm::mix(from, to, part) : AnglesOf(glm::slerp(RotationOf(from), RotationOf(to), part));
}

}  // namespace

/// What an entry moves.
template <class Value>
struct TweenAnimation::Property {
    std::function<Value()> get;
    std::function<void(Value)> set;
    // Takes over the value of set, so it has to be declared after it.
    std::function<void(Value)> putBack = set;
    std::function<Value()> start = [] { return Value{}; };  ///< what the points count from
    std::function<Value(Value, Value, float)> between = [](Value from, Value to, float part) {
        return from + (to - from) * part;
    };
};

template <class Value>
void TweenAnimation::AddTrack(TweenOf<Value>& entry, Property<Value> property) {
    // Holds the entry by reference and reads it at each call, so points that are changed later
    // count from the next play on.
    const auto plan = [&entry, property](bool inverse) -> std::function<void(float)> {
        const auto points = PointsOf(entry, inverse);
        if (points.empty()) return {};
        // The start is read once, when the way is planned. Reading it at each step would add the
        // element's own movement to itself.
        return [property, points, start = property.start()](float part) {
            const int legs = int(points.size()) - 1;
            const float place = part * float(legs);
            // Four points make three legs: part 0.5 gives place 1.5, which is leg 1, half done.
            // The clamp keeps part 1 in the last leg instead of reading past the last point.
            const int leg = std::clamp(int(std::floor(place)), 0, legs - 1);
            property.set(start + property.between(points[size_t(leg)], points[size_t(leg) + 1], place - float(leg)));
        };
    };
    // Read while the track is added, before anything here has moved the element.
    Value origin = property.get();
    if (const auto points = PointsOf(entry, false); setOriginIsBeginValue && !points.empty())
        origin = property.start() + points.front();
    tracks.push_back({&entry, plan, [property, origin] { property.putBack(origin); }, {}});
}

void TweenAnimation::Created() {
    const Ref<Transform> place = &GetTransform();
    AddTrack<glm::vec3>(
        tPosition,
        {.get = [place] { return place->LocalPosition(); },
         .set = [place](glm::vec3 to) { place->SetLocalPosition(to); },
         .start = [this, place] { return tPosition.basedOnOwnPos ? place->LocalPosition() : glm::vec3(0); }});
    AddTrack<glm::vec3>(tRotation,
                        {.get = [place] { return place->LocalAngles(); },
                         .set = [place](glm::vec3 to) { place->SetLocalAngles(to); },
                         .putBack = [place](glm::vec3 to) { place->SetAngles(to); },  // in the world
                         .between = [this](glm::vec3 from, glm::vec3 to,
                                           float part) { return AnglesBetween(tRotation, from, to, part); }});
    AddTrack<glm::vec3>(tScale, {.get = [place] { return place->LocalScale(); },
                                 .set = [place](glm::vec3 to) { place->SetLocalScale(to); }});
    // A property whose component is missing gets no track, so turning its entry on has no effect.
    if (const Ref<RectTransform> rect = Object().RectOrNull())
        AddTrack<glm::vec2>(tSize, {.get = [rect] { return rect->SizeDelta(); },
                                    .set = [rect](glm::vec2 to) { rect->SetSizeDelta(to); }});
    if (const Ref<CanvasGroup> group = Get<CanvasGroup>())
        AddTrack<float>(tAlpha,
                        {.get = [group] { return group->Alpha(); }, .set = [group](float to) { group->SetAlpha(to); }});
    if (const Ref<Image> image = Get<Image>())
        AddTrack<Color>(tImgColor, {.get = [image] { return image->GetColor(); },
                                    .set = [image](Color to) { image->SetColor(to); }});
    if (const Ref<SpriteRenderer> sprite = Get<SpriteRenderer>())
        AddTrack<Color>(tSprColor, {.get = [sprite] { return sprite->GetColor(); },
                                    .set = [sprite](Color to) { sprite->SetColor(to); }});

    // Comes last because a reset goes through the tracks.
    if (!firstInit) return;
    Reset();
    Log::Info("TweenAnim - FirstInit");
}

void TweenAnimation::Enabled() {
    if (resetOnEnable) Reset();
    if (!playByEvent) Play(false, {});
}

void TweenAnimation::Started() {
    // Whoever asked for it before its first frame wants to see it.
    if (autoActive && !wasAsked) Object().SetActive(false);
}

void TweenAnimation::Disabled() {
    if (resetOnDisable) Reset();
}

void TweenAnimation::Stop() {
    // Forgets the callback too: a play that is cut short does not call it.
    main = nullptr;
    whenDone = {};
    for (auto& track : tracks) {
        for (auto& tween : std::exchange(track.running, {})) tween.Kill();
        track.untilReplay = 0;
    }
}

void TweenAnimation::Reset() {
    Stop();
    for (const auto& track : tracks)
        if (track.entry->isOn) track.putBack();
}

void TweenAnimation::PlayTween(bool trigger, std::function<void()> callback) {
    // Set before the activation, so that Started finds it and does not hide the element again.
    wasAsked = true;
    Object().SetActive(true);
    Play(trigger, std::move(callback));
}

void TweenAnimation::Play(bool trigger, std::function<void()> callback) {
    // With resetOnEnable the putting back belongs to Enabled, so here the tweens only end.
    if (resetOnEnable)
        Stop();
    else
        Reset();
    ++plays;
    // Without events it always runs forwards, whatever the trigger.
    const bool isForwards = !playByEvent || trigger;
    whenDone = std::move(callback);
    // By event only hiding ends hidden; without events each play does.
    hidesAtEnd = autoActive && !(playByEvent && trigger);
    main = nullptr;
    // The main track has to be known before the first Begin, which hooks the end onto it. Tracks
    // without points are passed over, and of equal durations the first wins.
    for (auto& track : tracks)
        if (track.entry->isOn && track.plan(!isForwards) && (!main || track.entry->duration > main->entry->duration))
            main = &track;
    // With nothing to move, the callback and the hiding still come, at once.
    if (!main) return EndOfMain();
    for (auto& track : tracks) {
        const auto& entry = *track.entry;
        if (!entry.isOn) continue;
        Begin(track, !isForwards, playByEvent || entry.isInterval ? 1 : entry.loopTimes);
        track.untilReplay = entry.intervalTime;
    }
}

void TweenAnimation::Begin(Track& track, bool inverse, int loops) {
    const auto move = track.plan(inverse);
    if (!move) return;
    // Puts the property on its first point at once, without waiting for the tween's first step.
    move(0);
    auto tween = Tween::Make(this, track.entry->duration, move);
    // Loop counts 0 and 1 both mean a single run.
    tween.SetEase(track.entry->easeMode).SetLoops(loops < 0 ? -1 : std::max(loops, 1)).SetUnscaled(ignoreTimeScale);
    if (&track == main) tween.OnStep([this] { EndOfMain(); }).OnComplete([this] { EndOfMain(); });
    // Finished tweens go here, or the list would grow with each replay.
    std::erase_if(track.running, [](const Tween& one) { return !one.IsRunning(); });
    track.running.push_back(tween);
}

void TweenAnimation::EndOfMain() {
    const int played = plays;
    // Called through a copy, because the callback may start another play, which replaces whenDone
    // while it is still running.
    if (const auto call = whenDone) call();
    if (hidesAtEnd && played == plays) Object().SetActive(false);  // whoever was called may have shown it again
}

void TweenAnimation::Update() {
    if (playByEvent) return;
    for (auto& track : tracks) {
        const auto& entry = *track.entry;
        if (!entry.isOn || !entry.isInterval || track.untilReplay <= 0) continue;
        track.untilReplay -= Clock::Delta();
        if (track.untilReplay > 0) continue;
        // Carries the overshoot over: with an interval of 1 second, 0.2 left and a frame of 0.5,
        // the next replay is due in 0.7.
        track.untilReplay += entry.intervalTime;
        if (track.untilReplay <= 0) track.untilReplay = entry.intervalTime;  // a frame longer than the interval
        Begin(track, false, 1);
    }
}

void UIAnim::ShowSequence(TweenAnimation& uiTween) {
    uiTween.tScale.duration = 0.4f;
    // In the mode Sequence the four points take 0.1 seconds each: it stays at 0.1, grows past its
    // size to 1.1, dips to 0.9 and settles at 1. The mode itself is not set here.
    uiTween.tScale.sequence = {glm::vec3(0.1f), glm::vec3(1.1f), glm::vec3(0.9f), glm::vec3(1)};
}

void UIAnim::HideSequence(TweenAnimation& uiTween) {
    uiTween.tScale.duration = 0.15f;
    // Written from small to full because hiding plays it backwards: it stays at 1 for 0.075
    // seconds, then shrinks to 0.1 in as many.
    uiTween.tScale.sequence = {glm::vec3(0.1f), glm::vec3(1)};
}

}  // namespace client
