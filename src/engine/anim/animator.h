#pragma once

#include <optional>

#include "engine/anim/state_machine.h"
#include "engine/base/clock.h"
#include "engine/scene/binding.h"

namespace engine {

/// Plays a state machine on its object. Without one, every trigger and every state asked for is a stand-in that takes
/// its time and raises its events.
class Animator : public Component {
    DESCRIBE(Animator, Component, FIELDS(OPTIONAL(machine), speed, isUnscaled, entered, left))

 public:
    BoundEvent<std::string> entered{this}, left{this};  ///< with the state's name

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
    bool IsIn(std::string_view state) const;
    const std::string& State() const { return state.name; }
    /// Of the current state, in seconds.
    float Length() const { return state.clip.length; }
    /// 1 at the end of the first run, and beyond.
    float Progress() const { return state.clip.length > 0 ? time / state.clip.length : 1; }
    bool IsInTransition() const { return enteredIn == Clock::Frame(); }

    /// From a part of its length; 1 is the end.
    void Play(const std::string& stateName, float from = 0);
    /// 0 seconds apply triggers and pose at once.
    void Advance(float seconds);

    float Speed() const { return speed; }
    void SetSpeed(float factor) { speed = factor; }
    const std::shared_ptr<const StateMachine>& Machine() const { return machine; }
    /// Begins anew with that machine.
    void SetMachine(std::shared_ptr<const StateMachine> newMachine);
    /// Plays another clip in the first state.
    void SetFirstClip(AnimationClip clip);

 private:
    void Enabled() override;
    void Update() override;
    void Enter(AnimationState next, float from);
    float Value(const std::string& name) const;
    void Set(const std::string& name, ParameterKind kind, float value);
    bool Holds(const std::string& condition) const;
    const AnimationTransition* NextTransition() const;
    AnimationState Find(const std::string& name) const;

    std::shared_ptr<const StateMachine> machine;
    float speed = 1;
    bool isUnscaled = false;

    AnimationState state;
    float time = 0;
    bool hasBegun = false;
    int64_t enteredIn = -1;
    std::map<std::string, float> values;
    std::vector<std::string> triggers;  // set and not used yet, for stand-ins too
    std::optional<AnimationClip> firstClip;
};

enum class WrapMode { Once, Loop, PingPong, Hold };
ENUM_NAMES(WrapMode, Once, Loop, PingPong, Hold)

/// Plays single clips by name, without states.
class ClipPlayer : public Component {
    DESCRIBE(ClipPlayer, Component, FIELDS(clips, playsAtOnce, wrap))

 public:
    void Play(const std::string& clipName = {});
    void Stop() { playing = nullptr; }
    bool IsPlaying() const { return playing != nullptr; }
    void SetWrap(WrapMode mode) { wrap = mode; }
    /// Of a clip by name, the first one without; 0 when there is none.
    float Length(const std::string& clipName = {}) const;

 private:
    void Enabled() override;
    void Update() override;
    const AnimationClip* Find(const std::string& clipName) const;

    std::vector<std::shared_ptr<const AnimationClip>> clips;
    bool playsAtOnce = true;
    WrapMode wrap = WrapMode::Once;
    const AnimationClip* playing = nullptr;
    float time = 0;
};

}  // namespace engine
