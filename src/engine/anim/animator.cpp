#include "engine/anim/animator.h"

#include <algorithm>
#include <cmath>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"

namespace engine {

REGISTER(Animator)
REGISTER(ClipPlayer)

float Animator::Value(const std::string& name) const {
    const auto value = values.find(name);
    return value == values.end() ? 0 : value->second;
}

void Animator::Set(const std::string& name, ParameterKind kind, float value) {
    if (machine) {
        const auto known = machine->parameters.find(name);
        if (known == machine->parameters.end() || known->second != kind)
            return Log::Warning("{} has no {} {}", Place(), NameOf(kind), name);
    }
    values[name] = value;
}

void Animator::SetTrigger(const std::string& name) {
    Set(name, ParameterKind::Trigger, 1);
    if (values.contains(name) && std::ranges::count(triggers, name) == 0) triggers.push_back(name);
}
void Animator::ResetTrigger(const std::string& name) {
    std::erase(triggers, name);
    values.erase(name);
}
void Animator::SetBool(const std::string& name, bool value) {
    Set(name, ParameterKind::Bool, value ? 1 : 0);
}
void Animator::SetInt(const std::string& name, int value) {
    Set(name, ParameterKind::Int, static_cast<float>(value));
}
void Animator::SetFloat(const std::string& name, float value) {
    Set(name, ParameterKind::Float, value);
}

std::vector<std::string> Animator::Parameters(ParameterKind kind) const {
    if (!machine) return kind == ParameterKind::Trigger ? triggers : std::vector<std::string>();
    std::vector<std::string> names;
    for (const auto& [name, own] : machine->parameters)
        if (own == kind) names.push_back(name);
    return names;
}

bool Animator::IsIn(std::string_view name) const {
    constexpr std::string_view layer = "Base Layer.";
    if (name.starts_with(layer)) name.remove_prefix(layer.size());
    return state.name == name;
}

bool Animator::Holds(const std::string& condition) const {
    if (condition.starts_with('!')) return Value(condition.substr(1)) == 0;
    const auto sign = condition.find_first_of("<>=");
    if (sign == std::string::npos) return Value(condition) != 0;
    const float value = Value(condition.substr(0, sign));
    const float other = ToNumber<float>(condition.substr(sign + 1)).value_or(0);
    return condition[sign] == '<' ? value < other : condition[sign] == '>' ? value > other : value == other;
}

const AnimationTransition* Animator::NextTransition() const {
    const auto applies = [this](const AnimationTransition& transition) {
        if (transition.after >= 0 && Progress() < transition.after) return false;
        return std::ranges::all_of(transition.when, [this](const std::string& condition) { return Holds(condition); });
    };
    const auto* any = machine ? &machine->fromAny : nullptr;
    if (any)
        for (const auto& transition : *any)
            if (applies(transition)) return &transition;
    for (const auto& transition : state.transitions)
        if (applies(transition)) return &transition;
    return nullptr;
}

AnimationState Animator::Find(const std::string& name) const {
    const auto* known = machine ? machine->Find(name) : nullptr;
    if (known) return *known;
    if (machine) Log::Warning("{} has no state {}", Place(), name);
    constexpr std::string_view layer = "Base Layer.";
    return StandInAnimations::StateNamed(name.starts_with(layer) ? name.substr(layer.size()) : name);
}

void Animator::Enter(AnimationState next, float from) {
    if (hasBegun) left(state.name);
    state = std::move(next);
    if (firstClip && machine && !machine->states.empty() && state.name == machine->states.front().name)
        state.clip = *firstClip;
    time = from * state.clip.length;
    hasBegun = true;
    enteredIn = Clock::Frame();
    entered(state.name);
    // What stands at the very beginning belongs to entering it.
    const Ref<Animator> alive = this;
    if (from == 0) state.clip.CallEvents(Object(), -1, 0);
    if (alive) state.clip.Pose(Object(), time);
}

void Animator::Play(const std::string& stateName, float from) {
    Enter(Find(stateName), from);
}

void Animator::SetMachine(std::shared_ptr<const StateMachine> newMachine) {
    machine = std::move(newMachine);
    values.clear();
    triggers.clear();
    hasBegun = false;
    if (IsLive()) Enabled();
}

void Animator::SetFirstClip(AnimationClip clip) {
    firstClip = std::move(clip);
    if (machine && !machine->states.empty() && state.name == machine->states.front().name) Play(state.name);
}

void Animator::Enabled() {
    if (!hasBegun && machine && !machine->states.empty()) Enter(machine->states.front(), 0);
}

void Animator::Update() {
    Advance(isUnscaled ? Clock::UnscaledDelta() : Clock::Delta());
}

void Animator::Advance(float seconds) {
    const Ref<Animator> alive = this;
    if (!machine && !triggers.empty()) {
        const std::string name = triggers.front();
        ResetTrigger(name);
        return Play(name);
    }
    // A big step may lead through several states.
    float left_ = seconds * speed * state.speed;
    for (int states = 0; states < 16; ++states) {
        if (const auto* transition = NextTransition()) {
            const auto used = transition->when;
            const std::string to = transition->to;
            for (const auto& condition : used)
                if (std::ranges::count(triggers, condition) > 0) ResetTrigger(condition);
            Play(to);
            if (!alive || !IsLive()) return;
            continue;
        }
        if (left_ <= 0 || !hasBegun) break;
        // Up to the moment at which a transition may open.
        float step = left_;
        for (const auto& transition : state.transitions) {
            const float opens = transition.after * state.clip.length - time;
            if (transition.after >= 0 && opens > 0) step = std::min(step, opens);
        }
        const float before = time, length = state.clip.length;
        time += step;
        left_ -= step;
        const AnimationClip clip = state.clip;  // an event may change the state
        if (clip.loops && length > 0) {
            for (float from = before; alive && from < time;) {
                const float run = std::floor(from / length), end = std::min(time, (run + 1) * length);
                const bool isStart = from == run * length && from > 0;
                clip.CallEvents(Object(), isStart ? -1 : from - run * length, end - run * length);
                from = end;
            }
        } else {
            clip.CallEvents(Object(), before, time);
        }
        if (!alive || enteredIn == Clock::Frame()) return;
    }
    const float length = state.clip.length;
    state.clip.Pose(Object(), state.clip.loops && length > 0 ? std::fmod(time, length) : std::min(time, length));
}

const AnimationClip* ClipPlayer::Find(const std::string& clipName) const {
    for (const auto& clip : clips)
        if (clip && (clipName.empty() || clip->name == clipName)) return clip.get();
    return nullptr;
}

float ClipPlayer::Length(const std::string& clipName) const {
    const auto* clip = Find(clipName);
    return clip ? clip->length : 0;
}

void ClipPlayer::Enabled() {
    if (playsAtOnce) Play();
}

void ClipPlayer::Play(const std::string& clipName) {
    playing = Find(clipName);
    time = 0;
    if (!playing) return;
    const auto* clip = playing;
    clip->CallEvents(Object(), -1, 0);
    clip->Pose(Object(), 0);
}

void ClipPlayer::Update() {
    if (!playing) return;
    const auto* clip = playing;
    const float before = time, length = std::max(clip->length, 0.001f);
    time += Clock::Delta();
    const bool isEnd = time >= length;
    const float run = std::floor(time / length);
    const bool goesOn = wrap == WrapMode::Loop || wrap == WrapMode::PingPong;
    float shown = goesOn ? time - run * length : std::min(time, length);
    if (wrap == WrapMode::PingPong && static_cast<int>(run) % 2 == 1) shown = length - shown;
    if (isEnd && wrap == WrapMode::Once) playing = nullptr;
    clip->Pose(Object(), shown);
    clip->CallEvents(Object(), std::min(before, length), isEnd ? length : time);
}

}  // namespace engine
