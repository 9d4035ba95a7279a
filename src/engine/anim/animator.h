#pragma once

#include "engine/anim/animated_component.h"
#include "engine/anim/stand_in.h"
#include "engine/anim/state_machine.h"
#include "engine/base/clock.h"
#include "engine/scene/binding.h"
#include "engine/task/task.h"

namespace engine {

/// Plays a state machine on its object, from the first state each time it is activated. Without one, a stand-in takes
/// its time and raises its events: every trigger, and every flag or number that is set, leads to the state of its name.
class Animator : public AnimatedComponent {
    DESCRIBE(Animator, AnimatedComponent, FIELDS(OPTIONAL(machine), speed, isUnscaled, entered, stayed, left))

 public:
    BoundEvent<std::string> entered{this}, left{this};  ///< with the state's name
    BoundEvent<> stayed{this};                          ///< in every frame that ends in the state

    /// Parameters that the machine does not have are logged and ignored. A trigger that nothing used stays set.
    void SetTrigger(const std::string& name);
    void ResetTrigger(const std::string& name);
    void SetBool(const std::string& name, bool value);
    void SetInt(const std::string& name, int value);
    void SetFloat(const std::string& name, float value);
    bool GetBool(const std::string& name) const { return Value(name) != 0; }
    float GetFloat(const std::string& name) const { return Value(name); }
    std::vector<std::string> Parameters(ParameterKind kind) const;

    /// Answers to "Idle" and to "Base Layer.Idle".
    bool IsIn(std::string_view name) const { return StateMachine::WithoutLayer(name) == state->name; }
    const std::string& State() const { return state->name; }
    const AnimationClip& Clip() const { return state->clip; }
    /// Of the current state, in seconds.
    float Length() const { return state->clip.length; }
    /// 1 at the end of the first run, and beyond.
    float Progress() const;
    /// In seconds, in the current run of the clip.
    double Time() const { return time; }

    /// From a part of its length; 1 is the end.
    void Play(const std::string& stateName, float from = 0);
    /// 0 seconds apply triggers and pose at once.
    void Advance(float seconds);
    /// Goes on when a state that was just asked for has come, and is through or left; after a frame at the earliest.
    Task<> Through(std::string stateName, CancelToken owner = {});

    float Speed() const { return speed; }
    void SetSpeed(float factor) { speed = factor; }
    /// Whether it goes on while the game is paused or slowed.
    void SetUnscaled(bool value) { isUnscaled = value; }
    const std::shared_ptr<const StateMachine>& Machine() const { return machine; }
    /// Begins anew with that machine.
    void SetMachine(std::shared_ptr<const StateMachine> newMachine);

 private:
    using StatePtr = std::shared_ptr<const AnimationState>;
    struct Parameter {
        ParameterKind kind = ParameterKind::Trigger;
        float value = 0;
    };

    void Enabled() override;
    void Disabled() override;
    void Animate() override;

    const std::shared_ptr<const StateMachine>& Rules() const;
    float Value(const std::string& name) const;
    void Set(const std::string& name, ParameterKind kind, float value);
    void UseUp(const std::string& name);

    StatePtr First() const;
    StatePtr Find(const std::string& name) const;
    void Enter(StatePtr next, float from);
    double OpeningOf(const AnimationTransition& transition) const;
    const AnimationTransition* NextTransition() const;
    bool MoveOn();
    double Run(double seconds);
    void Pose();

    std::shared_ptr<const StateMachine> machine;
    float speed = 1;
    bool isUnscaled = false;

    mutable StandIn standIn;
    StatePtr state = std::make_shared<AnimationState>();
    bool isPlaying = false;  // else it begins with its first state
    double time = 0;         // in the current run of the clip
    int64_t runs = 0;        // how many times a looping clip was through
    double posedAt = -1;
    std::map<std::string, Parameter> parameters;
    std::vector<std::string> asked;  // what a stand-in was asked for and has not played yet
};

}  // namespace engine
