#pragma once

#include <boost/json/value.hpp>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/asset/asset_kind.h"
#include "engine/base/describe.h"

namespace engine {

class SceneObject;

/// A value of an object below the animated one, at moments of a clip.
struct AnimationCurve {
    std::string path;   ///< of the object; empty: the animated one itself
    std::string value;  ///< position, angles, scale, anchoredPosition, size, color, alpha, fill or active
    std::vector<std::vector<float>> keys;  ///< a time, then up to four numbers
    RECORD(AnimationCurve, path, value, keys)

    void Apply(SceneObject& object, float time) const;
};

/// Calls an operation of the animated object, or of one below it, when the clip passes that moment.
struct AnimationEvent {
    float at = 0;
    std::string path, operation;
    std::string constant;
    RECORD(AnimationEvent, at, path, operation, constant)

    void Call(SceneObject& animated) const;
};

/// Movement over time, with events.
struct AnimationClip {
    std::string name;
    float length = 0.5f;
    bool loops = false;
    std::vector<AnimationCurve> curves;
    std::vector<AnimationEvent> events;
    RECORD(AnimationClip, name, length, loops, curves, events)

    void Pose(SceneObject& animated, float time) const;
    /// Calls the events after `from` up to `to`, in order; below 0 means that the clip begins.
    void CallEvents(SceneObject& animated, float from, float to) const;
};

enum class ParameterKind { Trigger, Bool, Int, Float };
ENUM_NAMES(ParameterKind, Trigger, Bool, Int, Float)

struct AnimationTransition {
    std::string to;
    /// All must hold: "open", "!open", "speed>0.5", "count<3", "count=2".
    std::vector<std::string> when;
    float after = -1;  ///< part of the state that must be through; below 0: at any time
    RECORD(AnimationTransition, to, when, after)
};

struct AnimationState {
    std::string name;
    float speed = 1;
    AnimationClip clip;
    std::vector<AnimationTransition> transitions;
    RECORD(AnimationState, name, speed, clip, transitions)
};

/// States with their clips, and what leads from one to another. How its file looks is described in docs/animation.md.
struct StateMachine {
    std::map<std::string, ParameterKind> parameters;
    std::vector<AnimationState> states;  ///< the first one is where it begins
    std::vector<AnimationTransition> fromAny;
    RECORD(StateMachine, parameters, states, fromAny)

    const AnimationState* Find(std::string_view name) const;
};
template <>
inline constexpr std::string_view assetKind<StateMachine> = "StateMachine";
template <>
inline constexpr std::string_view assetKind<AnimationClip> = "AnimationClip";

/// Takes the place of an animation that has not been drawn: flows wait for its length and its events all the same.
struct StandInAnimation {
    float length = 0.5f;
    std::vector<AnimationEvent> events;
};
class StandInAnimations {
 public:
    static void Define(std::string state, StandInAnimation animation);
    /// One of ordinary length when none was defined.
    static AnimationState StateNamed(const std::string& name);
};

}  // namespace engine
