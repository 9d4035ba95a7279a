/*
 * Turns requests for a movement into parameters of a state machine, and brings the moments of its
 * clips back to whoever asked. A request stores its callbacks in ModelAnim, puts speed and
 * parameters back, then sets one trigger, boolean or integer. Later a clip calls an operation of
 * AnimEvent, whose event reaches the stored callback through the subscriptions made in
 * InitAnimEvent. Movements share these callback slots, so a new one replaces just those it takes
 * and leaves the others in place.
 */
#include "render/model_anim.h"

#include "core/colorize.h"
#include "core/scene_extensions.h"
#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/asset/assets.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(AnimEvent)

void AnimEvent::OnSlashEvent() {
    slashCallback();
    Log::Info("OnSlashEvent");
}
void AnimEvent::OnHitEvent() {
    hitCallback();
    Log::Info("OnHitEvent");
}
void AnimEvent::OnCastEvent() {
    castCallback();
    Log::Info("OnCastEvent");
}
void AnimEvent::OnShootEvent() {
    shootCallback();
    Log::Info("OnShootEvent");
}
void AnimEvent::OnSoundEvent(std::string value) {
    soundCallback(value);
    Log::Info("OnSoundEvent - value: {}", value);
}

// ---- the model's animator

ModelAnim::ModelAnim(Ref<SceneObject> model, Ref<Animator> stateMachine) : obj(model), animator(stateMachine) {
    // Without a model there is nothing to search: a state machine that was passed in can still be
    // played, but no moment of a clip comes back.
    if (!obj) return;
    if (!animator) animator = obj->GetBelow<Animator>(Among::All);
    LogIn(Colorize::Green, "[ModelAnim] animator:{}", animator ? animator->Place() : "");
    InitAnimEvent();
}

ModelAnim::~ModelAnim() {
    // The listeners hold a bare pointer to this object, so none of them may outlive it.
    for (auto& subscription : subscriptions) subscription.End();
    if (held) Assets::Release(held);
}

/// Takes the place of whoever listened to these events before.
void ModelAnim::InitAnimEvent() {
    auto* events = obj->GetBelow<AnimEvent>(Among::All);
    if (!events) return;
    const auto hand = [this](Event<>& event, Callback ModelAnim::*callback) {
        event.Clear();
        // Looks up the slot at each event, so a later movement needs no new subscription. The copy
        // keeps the running callback alive when it starts a movement that overwrites its own slot.
        subscriptions.push_back(event.Add([this, callback] {
            const auto call = this->*callback;  // it may ask for another movement
            if (call) call();
        }));
    };
    hand(events->slashCallback, &ModelAnim::slashCallback);
    hand(events->hitCallback, &ModelAnim::hitCallback);
    hand(events->castCallback, &ModelAnim::castCallback);
    hand(events->shootCallback, &ModelAnim::shootCallback);
    hand(events->endCallback, &ModelAnim::endCallback);
    hand(events->fireworkCallback, &ModelAnim::fireworkCallback);
}

// ---- movements

void ModelAnim::Play(const std::function<void(Animator&)>& ask) {
    // The reset has to come first, or it would wipe out what the movement sets. It also puts the
    // speed back to 1, so SetAnimSpeed has to follow the movement it is meant for.
    ResetAnimator();
    if (animator) ask(*animator);
}

void ModelAnim::PlayWalk(bool walk, bool isBeast) {
    Play([&](Animator& on) { on.SetBool(isBeast ? AnimName::Walk : AnimName::Walk1, walk); });
}

void ModelAnim::PlayIdle() {
    Play([](Animator& on) { on.SetTrigger(AnimName::Idle); });
}

void ModelAnim::PlayFightIdle() {
    Play([](Animator& on) { on.SetTrigger(AnimName::FightIdle); });
}

void ModelAnim::PlayFightRun() {
    Play([](Animator& on) { on.SetTrigger(AnimName::FightRun); });
}

void ModelAnim::PlayFightAttack1(Callback end, Callback slash, Callback hit) {
    endCallback = std::move(end);
    slashCallback = std::move(slash);
    hitCallback = std::move(hit);
    Play([](Animator& on) { on.SetTrigger(AnimName::FightAttack1); });
}

void ModelAnim::PlayFightAttack2(Callback end, Callback cast, Callback shoot) {
    endCallback = std::move(end);
    castCallback = std::move(cast);
    shootCallback = std::move(shoot);
    Play([](Animator& on) { on.SetTrigger(AnimName::FightAttack2); });
}

void ModelAnim::PlayUntilEnd(const char* trigger, Callback end) {
    endCallback = std::move(end);
    Play([&](Animator& on) { on.SetTrigger(trigger); });
}

void ModelAnim::PlayTriggerAnim(const std::string& name, Callback hit, Callback end) {
    // Leaves before the slots are touched: the callbacks of the movement before stay, and the ones
    // passed here are dropped uncalled.
    if (IsInvalid(name)) return;
    hitCallback = std::move(hit);
    endCallback = std::move(end);
    Play([&](Animator& on) { on.SetTrigger(name); });
}

void ModelAnim::PlayBoolAnim(const std::string& name, bool value, Callback end) {
    if (IsInvalid(name)) return;
    endCallback = std::move(end);
    Play([&](Animator& on) { on.SetBool(name, value); });
}

void ModelAnim::PlayIntegerAnim(const std::string& name, int value, Callback end) {
    if (IsInvalid(name)) return;
    endCallback = std::move(end);
    Play([&](Animator& on) { on.SetInt(name, value); });
}

void ModelAnim::ClearAllCallback() {
    slashCallback = hitCallback = castCallback = shootCallback = endCallback = nullptr;
}

// ---- the state machine

void ModelAnim::SetAnimSpeed(float speed) {
    if (animator) animator->SetSpeed(speed);
}

void ModelAnim::ResetParameters() {
    if (!animator) return;
    Extensions::ResetAllTrigger(*animator);
    Extensions::ResetAllBoolean(*animator);
    Extensions::ResetAllInteger(*animator);
}

void ModelAnim::ResetAnimator() {
    ResetSpeed();
    ResetParameters();
}

void ModelAnim::SetAnimator(std::shared_ptr<const StateMachine> controller) {
    // Only a machine that was taken over here is released; the one the animator came with never
    // gets into held.
    if (const auto before = std::exchange(held, std::move(controller))) Assets::Release(before);
    if (animator) animator->SetMachine(held);
}

void ModelAnim::OnUpdate() {
    if (!animator) return;
    const auto& clip = animator->Clip().name;
    // Stores the new name while comparing it with the old one, so the integers are reset once per
    // change. A value of 3 set by PlayIntegerAnim lasts until the first update that sees another
    // clip name.
    if (clip != std::exchange(lastClipName, clip)) Extensions::ResetAllInteger(*animator);
}

}  // namespace client
