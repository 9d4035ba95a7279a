#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/physics/trigger.h"
#include "engine/scene/binding.h"
#include "engine/scene/layers.h"

namespace engine {
class Animator;
class Camera;
class ClipPlayer;
class MeshRenderer;
class Texture;
struct AnimationClip;
}  // namespace engine

namespace client {

using namespace engine;

// Small components that stand in templates, which set their fields and bind their operations to clips and controls.

class DestroyAfterTime : public Component {
    DESCRIBE(DestroyAfterTime, Component, FIELDS(destroyTime))

 public:
    /// Counts from now on; a sooner end that was set before still holds.
    void SetDestroyTime(float seconds);

 private:
    void Started() override;
    float destroyTime = 3;
};

/// Flies to a target that may move, and ends there.
class ParticleBullet : public Component {
    DESCRIBE(ParticleBullet, Component, FIELDS(OPTIONAL(target), speed, useArc, arcHeight))

 public:
    Ref<Transform> target;
    float speed = 10;  ///< in units a second
    bool useArc = false;
    float arcHeight = 2;

 private:
    void Started() override;
    void Update() override;
    glm::vec3 startPos{0, 0, 0};
    float progress = 0;
};

/// Begins a state of the state machine on its object in the middle of its clip.
class AnimatorPlayFromFrame : public Component {
    DESCRIBE(AnimatorPlayFromFrame, Component, FIELDS(OPTIONAL(clip), frameRate, stateName, startFrame),
             OPERATIONS(PlayFromFrame))

 public:
    void PlayFromFrame(int frame);

 private:
    void Started() override { PlayFromFrame(startFrame); }
    std::shared_ptr<const AnimationClip> clip;
    float frameRate = 60;
    std::string stateName;
    int startFrame = 0;
};

/// Plays movements by what they are for, and hears from their clips.
class BaseAnimControl : public Component {
    DESCRIBE(BaseAnimControl, Component,
             OPERATIONS(_StartAnimationEnd, _StartAnimationTrans, _EndAnimationEnd, _CallEvent))

 public:
    enum class AnimName { Start, End, Keep, Loop, LoopEnd, Once, Production, Right, Left, Up, Down };
    enum class EventName { Keep, Loop, LoopEnd, Once, Production, StartAnimationEnd, Start, End };
    struct EventClip {
        std::function<void()> action;
        EventName name;
    };

    std::vector<EventClip> eventClips;
    std::function<void()> startTrans, startAnimEndcb, endAnimEndcb;

    /// The callback is kept for the ends of Start and End only.
    virtual void Play(AnimName name, std::function<void()> animEndCb = {});

    void _StartAnimationEnd();
    void _StartAnimationTrans();
    void _EndAnimationEnd();
    void _CallEvent(EventName name);
};
ENUM_NAMES(BaseAnimControl::AnimName, Start, End, Keep, Loop, LoopEnd, Once, Production, Right, Left, Up, Down)
ENUM_NAMES(BaseAnimControl::EventName, Keep, Loop, LoopEnd, Once, Production, StartAnimationEnd, Start, End)

class AnimationControl : public BaseAnimControl {
    DESCRIBE(AnimationControl, BaseAnimControl, FIELDS(OPTIONAL(_animation)))

 public:
    void Play(AnimName name, std::function<void()> animEndCb = {}) override;

 private:
    Ref<ClipPlayer> _animation;
};

class AnimatorControl : public BaseAnimControl {
    DESCRIBE(AnimatorControl, BaseAnimControl, FIELDS(OPTIONAL(_animator)))

 public:
    void SetAnimator(Ref<Animator> animator) { _animator = animator; }
    void Play(AnimName name, std::function<void()> animEndCb = {}) override;

 private:
    Ref<Animator> _animator;
};

/// Raises its event some time after it appears, and whenever something on one of the layers touches its collider.
class MyEvent : public Component, public TriggerHandler {
    DESCRIBE(MyEvent, Component, FIELDS(delayTime, OnEnableEvent, hitLayer),
             OPERATIONS(StartEvent, TestLog, DestroyMe, DestroySceneObject, DestroyComponent, Parent, Parent_Local))

 public:
    void StartEvent() { OnEnableEvent(); }
    void TestLog();
    void DestroyMe(float seconds);
    void DestroySceneObject(Ref<SceneObject> object);
    void DestroyComponent(Ref<Component> component);
    /// It stays where it is in the world.
    void Parent(Ref<Transform> parent);
    void Parent_Local(Ref<Transform> parent);

 private:
    void Enabled() override;
    void OnTriggerEnter(Collider& other) override;
    float delayTime = 0;
    BoundEvent<> OnEnableEvent{this};
    LayerMask hitLayer{0};
};

/// Shows on a mesh what a camera films.
class SpineToRenderTexture : public Component {
    DESCRIBE(SpineToRenderTexture, Component, FIELDS(renderCamera, width, height))

 private:
    void Started() override;
    void Destroyed() override;
    Ref<Camera> renderCamera;
    int width = 512, height = 512;
};

/// Sets in every frame how the materials of its object's mesh lie over what is behind them. The numbers are those of
/// the assets: what each blends by, and whether it hides what comes after it.
class MaterialAlphaBlend : public Component {
    DESCRIBE(MaterialAlphaBlend, Component,
             FIELDS(blendMode, blendOp, srcBlend, destBlend, compareFunction, zWrite, renderQuene, alphaMode))

 public:
    enum class AlphaMode { normal, spine };

 private:
    void Update() override;

    int blendMode = 3, blendOp = 0, srcBlend = 5, destBlend = 10, compareFunction = 8, zWrite = 0, renderQuene = 3000;
    AlphaMode alphaMode = AlphaMode::spine;
};
ENUM_NAMES(MaterialAlphaBlend::AlphaMode, normal, spine)

class SpineAlphaBlend : public Component {
    DESCRIBE(SpineAlphaBlend, Component, FIELDS(blendMode, srcBlend, destBlend, compareFunction, zWrite, renderQuene))

 private:
    void Update() override;

    int blendMode = 3, srcBlend = 5, destBlend = 10, compareFunction = 8, zWrite = 0, renderQuene = 3000;
};

}  // namespace client
