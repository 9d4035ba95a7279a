/*
 * Plays the skeleton animations of training events and duel endings, and lets callers wait for
 * them. The event methods choose a skeleton and an animation name and hand both to PlayFrom, which
 * starts them on track 0 through Play and waits on the Moment from EndOf. PlayToCue returns
 * earlier, at a cue inside the animation. The win and lose pages have graphics of their own, and
 * ResetVisualState clears everything before one of them is shown.
 */
#include "game/training/screens/training_event_spine.h"

#include <algorithm>

#include "engine/anim/skeleton.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "game/training/screens/moment.h"

namespace client {

REGISTER(TrainingEventSpine)

namespace {

/// The end of the animation that plays there; come already when there is none.
Moment EndOf(const SkeletonGraphic& graphic) {
    Moment end;
    const auto play = graphic.Tracks() ? graphic.Tracks()->Current(0) : nullptr;
    // Calling the handler right here lets a caller go on at once when nothing plays.
    if (!play) {
        end.Come()();
        return end;
    }
    // Both are needed: an animation that is replaced halfway ends without being completed, and its
    // waiter must go on too.
    play->completed.Add(end.Come());
    play->ended.Add(end.Come());
    return end;
}

}  // namespace

void TrainingEventSpine::SetType(int type) {
    skeletonGraphic->SetData(skeletonDatas.at(size_t(type)));
}

void TrainingEventSpine::Play(const std::string& animation, const std::string& thenInLoop) {
    // ResetVisualState switches the graphic off, so each play switches it on again.
    skeletonGraphic->Object().SetActive(true);
    auto* tracks = skeletonGraphic->Tracks();
    if (!tracks || !tracks->Set(0, animation, false))
        return Log::Warning("[TrainingEventSpine] there is no animation {}", animation);
    // Queued behind the first animation, so the loop starts when that is through.
    if (!thenInLoop.empty()) tracks->Add(0, thenInLoop, true);
}

Task<> TrainingEventSpine::PlayToCue(std::string animation) {
    Play(animation);
    // The cue starts out as the end of the animation, so one that raises no "Mob_" event still
    // lets the caller go on. After a cue the animation itself plays on.
    const auto cue = EndOf(*skeletonGraphic);
    if (auto* tracks = skeletonGraphic->Tracks())
        tracks->raised.Add([come = cue.Come()](const SkeletonPlay&, const SkeletonEvent& event) {
            if (event.name.starts_with("Mob_")) come();  // "Mob_receive", "Mob_happy", "Mob_sad"
        });
    co_await cue.Wait(this);
}

// Both parameters are copies, so they stay valid while the coroutine waits, whatever becomes of
// the caller's own.
Task<> TrainingEventSpine::PlayFrom(std::shared_ptr<const SkeletonData> data, std::string animation) {
    if (!data) {
        Log::Warning("[TrainingEventSpine] there is no skeleton for {}", animation);
        co_return;
    }
    skeletonGraphic->SetData(data);
    // An empty name stands for the skeleton's first animation; if it has none, Play logs a
    // warning.
    Play(animation.empty() && !data->animations.empty() ? data->animations.front()->name : animation);
    co_await EndOf(*skeletonGraphic).Wait(this);
}

Task<> TrainingEventSpine::PlayValueBigEvent(BigEventType type, int attribute) {
    // A look made for this attribute goes before the general one of the type. An entry without a
    // skeleton is passed over, so the type's look is used instead.
    const auto own = std::ranges::find_if(
        bigEventAttrSpines, [&](const auto& look) { return look.attrId == attribute && look.skeletonData; });
    if (own != bigEventAttrSpines.end()) return PlayFrom(own->skeletonData, own->animationName);
    switch (type) {
        case BigEventType::DI:
            return PlayFrom(bigEventDISkeletonData, bigEventDIAnimationName);
        case BigEventType::DR:
            return PlayFrom(bigEventDRSkeletonData, bigEventDRAnimationName);
        case BigEventType::R:
            break;
    }
    return PlayFrom(bigEventRSkeletonData, bigEventRAnimationName);
}

Task<> TrainingEventSpine::PlayMedalBigEvent(int medal) {
    constexpr const char* names[] = {"TBE_survive", "TBE_violence", "TBE_wisdom",    "TBE_hard",   "TBE_stand_fast",
                                     "TBE_agile",   "TBE_destroy",  "TBE_iron_wall", "TBE_extreme"};
    // Medals count from 1 and the names from 0: medal 3 plays "TBE_wisdom", while 0 and 10 are
    // turned away before the array is read.
    if (medal < 1 || medal > std::ssize(names)) {
        Log::Warning("[TrainingEventSpine] there is no medal {}", medal);
        return {};
    }
    return PlayFrom(bigEventMedalSkeletonData, names[medal - 1]);
}

Task<> TrainingEventSpine::PlaySkillBigEvent(bool isGivenUp) {
    return PlayFrom(bigEventSkillSkeletonData, isGivenUp ? "TBE_give_up" : "TBE_skill_git");
}

void TrainingEventSpine::HoldAt(float second) {
    auto* tracks = skeletonGraphic->Tracks();
    const auto playing = tracks ? tracks->Current(0) : nullptr;
    if (!playing) return;
    const auto held = tracks->Set(0, playing->animation, false);  // whoever waits for the end waits no longer
    held->time = second;
    // At a speed of 0 the new play stays on that moment and does not complete by itself.
    held->speed = 0;
}

// ---- the end of a duel

SceneObject* TrainingEventSpine::PageOf(bool wins) const {
    const auto& graphic = wins ? winSpineGraphic : loseSpineGraphic;
    // Null if the graphic is not set or has no such page above it, so whoever gets a page can rely
    // on its graphic.
    return graphic ? graphic->Object().FindAbove(wins ? "WinPage" : "LosePage") : nullptr;
}

Task<> TrainingEventSpine::PlayWinLose(bool wins) {
    ResetVisualState();
    const Ref<SceneObject> page = PageOf(wins);
    if (!page) co_return;
    page->SetActive(true);
    auto& graphic = *(wins ? winSpineGraphic : loseSpineGraphic);
    graphic.SetData(graphic.Data());  // from its beginning
    co_await EndOf(graphic).Wait(this);
    // Asked again, as the page may have gone during the wait.
    if (page) page->SetActive(false);
}

void TrainingEventSpine::ResetVisualState() {
    if (skeletonGraphic) {
        if (auto* tracks = skeletonGraphic->Tracks()) tracks->Clear();
        skeletonGraphic->Object().SetActive(false);
    }
    for (const bool wins : {true, false})
        if (auto* page = PageOf(wins)) page->SetActive(false);
}

}  // namespace client
