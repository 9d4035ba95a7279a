#pragma once

#include <boost/json/fwd.hpp>
#include <map>
#include <memory>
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
    bool isSmooth = false;                 ///< rests at every key
    RECORD(AnimationCurve, path, value, keys, isSmooth)

    void Apply(SceneObject& object, float time) const;
};

/// Calls an operation of the animated object, or of one below it, when the clip passes that moment.
struct AnimationEvent {
    float at = 0;
    std::string path, operation;
    std::string constant;
    RECORD(AnimationEvent, at, path, operation, constant)

    /// A stand-in's event is for the first on or below `whole` who has that operation.
    void Call(SceneObject& animated, const SceneObject* whole = nullptr) const;
};

/// Movement over time, with events.
struct AnimationClip {
    std::string name;
    float length = 0.5f;
    bool loops = false;
    std::vector<AnimationCurve> curves;
    std::vector<AnimationEvent> events;
    RECORD(AnimationClip, name, length, loops, curves, events)

    void Pose(SceneObject& animated, double time) const;
    /// The moment of the first event after another moment; infinity when there is none.
    double NextEvent(double after) const;
    /// Calls the events after `from` up to `to`. Those at 0 belong to a time before it.
    void CallEvents(SceneObject& animated, double from, double to, const SceneObject* whole = nullptr) const;
};

enum class ParameterKind { Trigger, Bool, Int, Float };
ENUM_NAMES(ParameterKind, Trigger, Bool, Int, Float)

/// What a parameter must be: "open", "!open", "speed>0.5", "count<3", "count=2".
struct AnimationCondition {
    enum Comparison { Differs, Equals, Above, Below };

    std::string parameter;
    Comparison comparison = Differs;
    float value = 0;

    bool Holds(float now) const;
};
bool FromJson(const boost::json::value& json, AnimationCondition& condition);

struct AnimationTransition {
    std::string to;
    std::vector<AnimationCondition> when;  ///< all must hold
    float after = -1;                      ///< part of the state that must be through; below 0: at any time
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

    /// By "Idle" or by "Base Layer.Idle"; null when there is none.
    const AnimationState* Find(std::string_view name) const;
    static std::string_view WithoutLayer(std::string_view name);

    /// Null, with one line in the log, for what is no state machine.
    static std::shared_ptr<const StateMachine> Read(const std::string& address, const boost::json::value& json);
};
template <>
inline constexpr std::string_view assetKind<StateMachine> = "StateMachine";
template <>
inline constexpr std::string_view assetKind<AnimationClip> = "AnimationClip";

}  // namespace engine
