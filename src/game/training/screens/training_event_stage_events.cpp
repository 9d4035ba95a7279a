/*
 * Turns the result of a training round into a performance by the creature, the spines around it,
 * effects and music. ApplyRoundResult picks a small or a big event; BeginEvent clears away the one
 * before and hands out a run, and each task checks that run after waiting. A guard in the task
 * calls EndEvent when it finishes by itself, while ForceCompleteEventPlayback does so from outside
 * and also destroys the effects still showing. The same tables and spines serve ShowLastRound,
 * which freezes one picture instead of playing.
 */
#include "core/audio_ctrl.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/transform.h"
#include "engine/ui/image.h"
#include "game/training/screens/moment.h"
#include "game/training/screens/training_event_spine.h"
#include "game/training/screens/training_event_stage_panel.h"
#include "game/training/screens/training_music.h"
#include "game/training/training_texts.h"
#include "render/spine_md.h"

// What the creature on the stage acts out when a round has ended. Each event is one task, from its beginning until the
// stage is as it was; whoever cuts it short puts the stage in order, and the task finds itself out of date.
namespace client {

namespace {

// What a raised attribute decides about a big event: which family of animations bigEventSpine
// plays, and the music under it.
struct BigEventLook {
    BigEventType type;
    const char* music;
};
/// Nothing for attributes that no big event raises.
std::optional<BigEventLook> LookOf(int attribute) {
    // The two lone numbers join the ranges after them: 8 goes with 10 to 13, and 9 with 14 to 17.
    // So 12 gives DI with "1112", 9 gives DR with "1109", and 7 gives nothing.
    if (attribute == 8 || (attribute >= 10 && attribute <= 13)) return BigEventLook{BigEventType::DI, "1112"};
    if (attribute == 9 || (attribute >= 14 && attribute <= 17)) return BigEventLook{BigEventType::DR, "1109"};
    if (attribute >= 18 && attribute <= lastAttribute) return BigEventLook{BigEventType::R, "1131"};
    return {};
}

/// How each small event begins: six that fail, then six that succeed.
constexpr const char* openings[] = {"TSE_hp_F_give",   "TSE_atk_F_idle",  "TSE_def_F_def",  "TSE_matk_F_idle",
                                    "TSE_mdef_F_mdef", "TSE_spd_F_run",   "TSE_hp_S_give",  "TSE_atk_S_idle",
                                    "TSE_def_S_def",   "TSE_matk_S_idle", "TSE_mdef_S_def", "TSE_spd_S_run"};

/// Its place among them; nothing for attributes that no small event trains.
std::optional<int> SmallEventType(const AttrChange& change) {
    // The openings follow the order of Trained, failures first. DEF is 2, so a gain gives 2 + 6 =
    // 8, "TSE_def_S_def", and a loss gives 2, "TSE_def_F_def". A change of 0 counts as a failure.
    constexpr int kinds = std::size(openings) / 2;
    const int trained = change.AttrId - firstAttribute;
    if (trained >= 0 && trained < kinds) return trained + (change.AttrValue > 0 ? kinds : 0);
    Log::Error("[TrainingEventStagePanel] no small event trains the attribute {}", change.AttrId);
    return {};
}

}  // namespace

// Does nothing until the creature is ready. Of a small event only the first change is acted out,
// and one without changes is passed over. In fast mode the creature is merely put back in its
// place.
void TrainingEventStagePanel::ApplyRoundResult(const TrainingRoundResult& round) {
    if (!trainingEventSpine || !Creature() || round.As<BattleCheckResult>()) return;  // duels have been seen
    if (isFast) return StandStill();
    const auto* small = round.As<SmallEventResult>();
    if (!small)
        PlayBigEvent(round).Forget();
    else if (!small->AttrChanges.empty())
        PlaySmallEvent(small->AttrChanges.front()).Forget();
}

Generation::Run TrainingEventStagePanel::BeginEvent(Playing kind) {
    // Has to come first: it runs EndEvent, which would wipe the new kind and put the new run out
    // of date if they were set already.
    ForceCompleteEventPlayback();
    playing = kind;
    hasReacted = false;
    eventBegan = Clock::UnscaledTime();
    return events.Begin();
}

void TrainingEventStagePanel::EndEvent() {
    // The run ends before anything is reset, so a task that wakes up because its animation was cut
    // does not carry on.
    events.End();
    playing = Playing::Nothing;
    for (const auto& spine : {trainingEventSpine, bigEventSpine, skillEventSpine})
        if (spine) spine->ResetVisualState();
    if (bigEventMask) bigEventMask->SwitchOn(false);
    // The training music starts again only if a big event had replaced it; otherwise it is left
    // playing undisturbed.
    if (std::exchange(hasOwnMusic, false)) PlayMusic(trainingMusic);
    StandStill();
}

void TrainingEventStagePanel::ForceCompleteEventPlayback() {
    if (!IsAnyEventPlaying()) return;
    // Only an event cut short takes its effects away. One that finishes by itself lets them run
    // out.
    for (const auto& effect : std::exchange(shownEffects, {}))
        if (effect) effect->Destroy();
    EndEvent();
}

Task<> TrainingEventStagePanel::Outcome() {
    // hasReacted is cleared by BeginEvent and set by React. The second condition frees the waiting
    // caller when the event is cut before the creature reacts.
    co_await Until([this] { return hasReacted || !IsSmallEventPlaying(); }, this);
}

double TrainingEventStagePanel::SecondsOfEvent() const {
    return Clock::UnscaledTime() - eventBegan;
}

void TrainingEventStagePanel::SetFastForwardEnabled(bool fast) {
    isFast = fast;
    if (isFast) ForceCompleteEventPlayback();
}

/// At its place, looking to the right.
void TrainingEventStagePanel::StandStill() {
    // A walk still under way would drag the creature off again after it has been put in its place.
    Tween::KillTarget(*spineMDRoot);
    spineMDRoot->SetPosition(idlePos1->Position());
    if (!spineMD) return;
    spineMD->SetFacing(Facing::Right);
    spineMD->PlayIdle();
}

// ---- small events: training of one attribute

Task<> TrainingEventStagePanel::PlaySmallEvent(AttrChange change) {
    // Settled before BeginEvent, so an attribute that cannot be acted out leaves the stage and any
    // running event alone.
    const auto type = SmallEventType(change);
    if (!type) co_return;
    const auto run = BeginEvent(Playing::Small);
    // Whoever cuts the event short has already put the stage in order, and a newer event may be on
    // it. Hence only a run that still counts may end it.
    const ScopeExit end([this, run] {
        if (run) EndEvent();
    });
    const int trained = change.AttrId - firstAttribute;
    const bool succeeds = change.AttrValue > 0;
    const std::string opening = openings[*type];
    trainingEventSpine->SetType(*type);
    switch (trained) {
        case HP:
            co_await trainingEventSpine->PlayToCue(opening);
            if (run) ShowEffect(succeeds ? HP_S : HP_F, buffPoint);
            break;
        case DEF:
        case MDEF:
            co_await trainingEventSpine->PlayToCue(opening);
            break;
        case SPD:
            // The root is not moved here: the creature walks on the spot while the spine plays the
            // run.
            spineMD->PlayWalk(true);
            co_await trainingEventSpine->PlayToCue(opening);
            if (run) spineMD->PlayWalk(false);
            break;
        case ATK:
            co_await Strike(run, succeeds);
            break;
        case MATK:
            co_await Cast(run, succeeds);
            break;
    }
    if (!run) co_return;
    co_await React(succeeds);
    // Only Cast leaves the creature away from idlePos1, so only then is there a way to walk back.
    if (!run || trained != MATK) co_return;
    spineMD->PlayWalk(true);
    co_await Walk(spineMDRoot, idlePos1, 0.6f, Ease::InQuad);
}

Task<> TrainingEventStagePanel::React(bool succeeds) {
    // Set before the clip begins, so Outcome ends as the creature starts to show its mood and not
    // when it is done.
    hasReacted = true;
    const Moment end;
    if (succeeds)
        spineMD->PlayBeastHappy(end.Come());
    else
        spineMD->PlayBeastSad(end.Come());
    co_await end.Wait(this);
}

/// Goes for the log before it.
Task<> TrainingEventStagePanel::Strike(Generation::Run run, bool succeeds) {
    const std::string name = succeeds ? "TSE_atk_S_" : "TSE_atk_F_";
    trainingEventSpine->Play(name + "idle");
    // One attack clip brings both moments, so both are handed over before the first wait. The log
    // breaks at the hit, and the glow on the creature waits for the end of the clip.
    const Moment hit, end;
    spineMD->PlayFightAttack1(end.Come(), {}, hit.Come());
    co_await hit.Wait(this);
    if (!run) co_return;
    ShowEffect(succeeds ? ATK_S_Hit : ATK_F_Explode, meleeHitPoint);
    trainingEventSpine->Play(name + "hit", name + "idle");
    co_await end.Wait(this);
    if (run) ShowEffect(succeeds ? ATK_S_Upbuff : ATK_F_Debuff, buffPoint);
}

/// Steps back, and sends a spell into the target.
Task<> TrainingEventStagePanel::Cast(Generation::Run run, bool succeeds) {
    const std::string name = succeeds ? "TSE_matk_S_" : "TSE_matk_F_";
    trainingEventSpine->Play(name + "idle");
    spineMD->SetFacing(Facing::Left);
    spineMD->PlayWalk(true);
    co_await Walk(spineMDRoot, battlePos1, 0.6f, Ease::OutQuad);
    if (!run) co_return;
    spineMD->PlayWalk(false);
    spineMD->SetFacing(Facing::Right);
    // Only the moment the spell leaves is of interest; the other two callbacks stay empty.
    const Moment cast;
    spineMD->PlayFightAttack2({}, cast.Come(), {});
    co_await cast.Wait(this);
    if (!run) co_return;
    // Without a spell to show, the flight is skipped and the hit follows at once.
    if (auto* spell = ShowEffect(succeeds ? MATK_S_Attack : MATK_F_Attack, firePoint))
        co_await Walk(&spell->GetTransform(), rangeHitPoint, 0.5f, Ease::OutQuad);
    if (!run) co_return;
    ShowEffect(succeeds ? MATK_S_Hit : MATK_F_Explode, rangeHitPoint);
    trainingEventSpine->Play(name + "hit", name + "idle");
    ShowEffect(succeeds ? MATK_S_Upbuff : MATK_F_Debuff, buffPoint);
}

/// It ends by itself.
SceneObject* TrainingEventStagePanel::ShowEffect(Effect effect, const Ref<Transform>& at) {
    // The list is filled by place in Effect and may be short or have gaps. Null tells the caller
    // that nothing was shown.
    if (size_t(effect) >= effects.size() || !effects[size_t(effect)] || !at) return nullptr;
    const auto& places = spineMD->setupTransform;
    // The two points follow the trained creature's own skeleton: buffPoint goes to its feet, and
    // firePoint to its mouth while an event plays. If the skeleton lacks such a place, the point
    // stays where it was.
    if (at == buffPoint)
        if (const auto* feet = places.GetLaunchTransByName("FOOT")) at->SetPosition(feet->Position());
    if (at == firePoint && IsAnyEventPlaying())
        if (const auto* mouth = places.GetLaunchTransByName("ATK")) at->SetPosition(mouth->Position());
    auto& shown = effects[size_t(effect)]->Copy(&at->Object());
    shown.GetTransform().SetLocalPosition({0, 0, 0});
    shown.SetActive(true);
    // Effects that have ended leave empty entries, which are dropped here so that the list does
    // not grow with every event.
    std::erase(shownEffects, nullptr);
    shownEffects.push_back(&shown);
    return &shown;
}

// ---- big events: a value, a medal or a skill, over a dark stage

Task<> TrainingEventStagePanel::PlayBigEvent(TrainingRoundResult round) {
    // The round is taken by value, because the results read below point into it and are still
    // needed after the caller has returned.
    const auto run = BeginEvent(Playing::Big);
    const ScopeExit end([this, run] {
        if (run) EndEvent();
    });
    if (bigEventMask) bigEventMask->SwitchOn(true);
    if (const auto* value = round.As<ValueEventResult>()) {
        if (const auto look = LookOf(value->Change.AttrId)) {
            PlayMusic(look->music);
            hasOwnMusic = true;
        }
    } else if (const auto* skill = round.As<SkillEventResult>(); skill && IsValid(skill->SelectedSkillId)) {
        AudioFunc::PlaySkillLearnSound();
    }
    co_await PlayBigEventSpine(round);
}

// No coroutine itself: it reads the round during the call and passes on only numbers and flags, so
// the reference need not outlive it.
Task<> TrainingEventStagePanel::PlayBigEventSpine(const TrainingRoundResult& round) {
    if (const auto* value = round.As<ValueEventResult>()) {
        if (const auto look = LookOf(value->Change.AttrId))
            return bigEventSpine->PlayValueBigEvent(look->type, value->Change.AttrId);
    } else if (const auto* medal = round.As<MedalEventResult>()) {
        return bigEventSpine->PlayMedalBigEvent(medal->MedalId);
    } else if (const auto* skill = round.As<SkillEventResult>()) {
        return skillEventSpine->PlaySkillBigEvent(IsInvalid(skill->SelectedSkillId));
    }
    return {};
}

// ---- afterwards

/// Each at the moment that tells most.
void TrainingEventStagePanel::ShowLastRound(const HatchData& box) {
    constexpr float asItMeetsTheThing = 1, atTheFinish = 2.35f, asTheGreatThingShines = 0.8f;  // seconds
    if (!lastRound) return;
    // Clears what an earlier photo left, since the new one may use a different spine.
    for (const auto& spine : {trainingEventSpine, bigEventSpine, skillEventSpine}) spine->ResetVisualState();
    const auto* round = box.RoundResults.empty() ? nullptr : &box.RoundResults.back();
    lastRound->SetActive(round && !round->As<BattleCheckResult>());
    if (!round) return;
    if (const auto* small = round->As<SmallEventResult>()) {
        const auto type = small->AttrChanges.empty() ? std::nullopt : SmallEventType(small->AttrChanges.front());
        if (!type) return lastRound->SetActive(false);
        trainingEventSpine->SetType(*type);
        trainingEventSpine->Play(openings[*type]);
        const bool isRun = small->AttrChanges.front().AttrId == firstAttribute + SPD;
        // Holding comes after Play, as it freezes what is playing: a run at 2.35 seconds, the
        // other trainings at 1.
        trainingEventSpine->HoldAt(isRun ? atTheFinish : asItMeetsTheThing);
    } else {
        PlayBigEventSpine(*round).Forget();
        // Which of the two plays depends on the round, so both are held; the other has just been
        // cleared.
        for (const auto& spine : {bigEventSpine, skillEventSpine}) spine->HoldAt(asTheGreatThingShines);
    }
}

}  // namespace client
