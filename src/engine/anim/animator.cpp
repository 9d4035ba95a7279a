#include "engine/anim/animator.h"

#include <algorithm>
#include <limits>

#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"

namespace engine {

REGISTER(Animator)

const std::shared_ptr<const StateMachine>& Animator::Rules() const {
    if (machine) return machine;
    // Looked up on first use and kept until Disabled or SetMachine drops it.
    if (!standIn.machine) standIn = StandIn::For(Object());
    return standIn.machine;
}

// ---- parameters

float Animator::Value(const std::string& name) const {
    const auto parameter = parameters.find(name);
    return parameter == parameters.end() ? 0 : parameter->second.value;
}

// With a machine, an unknown name or a wrong kind is logged and dropped. A trigger, flag or int
// joins `asked` when it goes from 0 to another value, so setting it again while it holds, or
// changing an int from 1 to 2, queues nothing. Setting 0 withdraws it.
void Animator::Set(const std::string& name, ParameterKind kind, float value) {
    if (machine) {
        const auto known = machine->parameters.find(name);
        if (known == machine->parameters.end() || known->second != kind)
            return Log::Warning("{} has no {} {}", Place(), NameOf(kind), name);
    }
    auto& parameter = parameters[name];
    if (value == 0)
        std::erase(asked, name);
    else if (parameter.value == 0 && kind != ParameterKind::Float)
        asked.push_back(name);
    parameter = {kind, value};
}

void Animator::SetTrigger(const std::string& name) {
    Set(name, ParameterKind::Trigger, 1);
}
void Animator::ResetTrigger(const std::string& name) {
    std::erase(asked, name);
    parameters.erase(name);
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

// Names that the machine declares come first, then those that were set without being declared, so
// no name appears twice.
std::vector<std::string> Animator::Parameters(ParameterKind kind) const {
    std::vector<std::string> names;
    const auto& known = Rules()->parameters;
    for (const auto& [name, own] : known)
        if (own == kind) names.push_back(name);
    for (const auto& [name, parameter] : parameters)
        if (parameter.kind == kind && !known.contains(name)) names.push_back(name);
    return names;
}

/// A trigger opens one transition.
void Animator::UseUp(const std::string& name) {
    std::erase(asked, name);
    const auto parameter = parameters.find(name);
    // Flags and numbers keep their value; a trigger is erased and reads as 0 again.
    if (parameter != parameters.end() && parameter->second.kind == ParameterKind::Trigger) parameters.erase(parameter);
}

// ---- states

Animator::StatePtr Animator::First() const {
    const auto& rules = Rules();
    // The pointer to the state shares ownership of the whole machine, so the state stays valid
    // even if the machine is replaced meanwhile.
    return rules->states.empty() ? StandIn::MakeState(*rules, "") : StatePtr(rules, &rules->states.front());
}

Animator::StatePtr Animator::Find(const std::string& name) const {
    const auto& rules = Rules();
    if (const auto* known = rules->Find(name)) return {rules, known};
    // An unknown name is not refused: a state is made under that name, without its layer.
    if (machine) Log::Warning("{} has no state {}", Place(), name);
    return StandIn::MakeState(*rules, std::string(StateMachine::WithoutLayer(name)));
}

// `from` is a share of the clip's length: 0.5 of a 2 second clip starts at 1 second. A listener of
// `entered` may already have entered another state, so the first events and the pose follow only
// while `next` is still current.
void Animator::Enter(StatePtr next, float from) {
    const Ref<Animator> alive = this;
    if (std::exchange(isPlaying, true)) left(state->name);
    state = next;
    time = double(from) * state->clip.length;
    runs = 0;
    // Not posed yet, so the new clip is posed even if it starts at the moment last shown.
    posedAt = -1;
    entered(next->name);
    // The range starts at -1 to take in events at 0 seconds. A state begun midway skips them.
    if (alive && state == next && from == 0) next->clip.CallEvents(Object(), -1, 0, standIn.whole.Get());
    if (alive && state == next) Pose();
}

void Animator::Play(const std::string& stateName, float from) {
    Enter(Find(stateName), from);
}

void Animator::SetMachine(std::shared_ptr<const StateMachine> newMachine) {
    machine = std::move(newMachine);
    standIn = {};
    parameters.clear();
    asked.clear();
    // Cleared before Enter, so `left` is not raised for the old machine's state. If the object is
    // not live, Enabled enters the first state later.
    isPlaying = false;
    if (IsLive()) Enter(First(), 0);
}

void Animator::Enabled() {
    AnimatedComponent::Enabled();
    // A state that Play entered before the activation is kept.
    if (!isPlaying) Enter(First(), 0);
}

/// Its state can still be read, but the next activation begins anew, with what is set until then.
void Animator::Disabled() {
    AnimatedComponent::Disabled();
    for (const auto& name : Parameters(ParameterKind::Trigger)) ResetTrigger(name);
    standIn = {};
    if (std::exchange(isPlaying, false)) left(state->name);
}

// ---- time

float Animator::Progress() const {
    const float length = state->clip.length;
    // Half a second into the second run of a 2 second clip gives 1.25. A clip without length
    // counts as through.
    return length > 0 ? static_cast<float>(double(runs) + time / length) : 1;
}

/// In the time of the current run.
double Animator::OpeningOf(const AnimationTransition& transition) const {
    // `after` counts runs since the state began. With 2.5, a 2 second clip and one run done, this
    // is 3, beyond the current run's end; one run later it is 1.
    return (double(transition.after) - double(runs)) * state->clip.length;
}

// Transitions from any state go before the state's own, and the first one that applies wins. A
// negative `after` means no waiting, and a parameter that is not set is tested as 0.
const AnimationTransition* Animator::NextTransition() const {
    const auto applies = [this](const AnimationTransition& transition) {
        if (transition.after >= 0 && time < OpeningOf(transition)) return false;
        bool isTriggered = false;
        for (const auto& condition : transition.when) {
            const auto parameter = parameters.find(condition.parameter);
            const bool isSet = parameter != parameters.end();
            if (!condition.Holds(isSet ? parameter->second.value : 0)) return false;
            isTriggered = isTriggered || (isSet && parameter->second.kind == ParameterKind::Trigger);
        }
        // What merely goes on holding must not begin its own state again and again.
        return isTriggered || transition.after >= 0 || transition.to != state->name;
    };
    for (const auto* transitions : {&Rules()->fromAny, &state->transitions})
        for (const auto& transition : *transitions)
            if (applies(transition)) return &transition;
    return nullptr;
}

/// Enters the state that a transition, or what a stand-in was asked for, leads to.
bool Animator::MoveOn() {
    if (const auto* transition = NextTransition()) {
        // Used up before Enter, so that a trigger which a listener sets during it is kept.
        for (const auto& condition : transition->when) UseUp(condition.parameter);
        Enter(Find(transition->to), 0);
        return true;
    }
    if (machine || asked.empty()) return false;
    // A copy, because UseUp erases the entry it comes from.
    const std::string name = asked.front();
    const bool isFlag = parameters[name].kind != ParameterKind::Trigger;
    UseUp(name);
    if (!isFlag || !IsIn(name)) Enter(Find(name), 0);  // who walks sets that flag anew in every frame
    return true;
}

/// Goes on to the next moment at which something happens, at most by so many seconds. Returns how many it took.
double Animator::Run(double seconds) {
    const StatePtr now = state;  // an event may change it
    const auto& clip = now->clip;
    const auto* listeners = standIn.whole.Get();
    if (clip.loops && clip.length > 0 && time >= clip.length) {
        time = 0;
        ++runs;
        clip.CallEvents(Object(), -1, 0, listeners);
        // Starting over takes no time, and gives Advance a chance to check transitions at the
        // start of the new run.
        return 0;
    }
    double stop = clip.NextEvent(time);
    if (clip.loops && clip.length > 0) stop = std::min(stop, double(clip.length));
    for (const auto* transitions : {&Rules()->fromAny, &now->transitions})
        for (const auto& transition : *transitions)
            if (transition.after >= 0 && OpeningOf(transition) > time) stop = std::min(stop, OpeningOf(transition));
    const double end = time + seconds * now->speed, before = time;
    time = std::min(stop, end);
    // Stopping at 1.2 after starting at 1.0 with speed 2 takes 0.1 seconds; Advance spends the
    // rest. Worked out before the events, since a listener may enter another state and change
    // `time`.
    const double used = end <= stop ? seconds : (time - before) / now->speed;
    clip.CallEvents(Object(), before, time, listeners);
    return used;
}

void Animator::Advance(float seconds) {
    constexpr int mostStates = 16, mostStops = 1000;  // of a machine that turns in circles
    const Ref<Animator> alive = this;
    double rest = double(seconds) * speed;
    // Transitions are tried before each stretch of time, so they are taken even with 0 seconds.
    // After 16 state changes in one call time merely runs on, and the second limit ends the loop
    // in any case.
    for (int states = 0, stops = 0; stops < mostStops; ++stops) {
        if (states < mostStates && MoveOn())
            ++states;
        else if (rest > 0 && state->speed > 0)
            rest -= Run(rest);
        else
            break;
        if (!alive || !IsLive()) return;
    }
    Pose();
}

Task<> Animator::Through(std::string stateName, CancelToken owner) {
    if (machine && !machine->Find(stateName)) co_return Log::Warning("{} has no state {}", Place(), stateName);
    const std::string name(StateMachine::WithoutLayer(stateName));
    const auto hasCome = std::make_shared<bool>(false);  // it may be gone again before anyone asks
    Subscription listening = entered.Add([=](std::string state) { *hasCome |= state == name; });
    const ScopeExit stop([&] { listening.End(); });
    co_await NextFrame(owner);
    // In the state, its first run must end; if it has been left again, having come is enough. The
    // frame before this lets a fresh request take effect, so an earlier play of the same state is
    // less likely to be taken for it.
    const auto isOver = [=, this] { return IsIn(name) ? Progress() >= 1 : *hasCome; };
    co_await Until([=, this] { return !IsLive() || isOver(); }, owner);
}

void Animator::Animate() {
    const Ref<Animator> alive = this;
    Advance(isUnscaled ? Clock::UnscaledDelta() : Clock::Delta());
    if (alive && IsLive()) stayed();
}

void Animator::Pose() {
    const auto& clip = state->clip;
    const double shown = std::min(time, double(std::max(clip.length, 0.0f)));
    // The clip is applied only when the shown moment changes, so one that rests at its end does
    // not write its pose again each frame.
    if (std::exchange(posedAt, shown) != shown) clip.Pose(Object(), shown);
}

}  // namespace engine
