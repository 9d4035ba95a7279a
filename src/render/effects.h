#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/tween/tween.h"
#include "render/actions.h"

namespace engine {
class Label;
class ParticleSystem;
}  // namespace engine

namespace client {

using namespace engine;

class TweenEvent;

using AnimCb = std::function<void()>;
using AnimStringCb = std::function<void(const std::string&)>;

/// Moves an object in a straight line.
class MoveAction : public ActionBase {
 public:
    Ref<SceneObject> ctrlTarget;

    /// With `autoFlip` it looks where it goes.
    void Setup(glm::vec3 from, glm::vec3 to, float seconds, bool autoFlip, AnimCb end);

 private:
    void OnStart() override;
    void OnUpdate(float dt) override;
    void OnDone() override;

    glm::vec3 startPos{0, 0, 0}, endPos{0, 0, 0};
    bool autoFlip = false;
    AnimCb endCb;
};

/// A moment at which an effect strikes, and what its listener is told.
struct HitEvent {
    float time = 0;
    std::string args;
    RECORD(HitEvent, time, args)
};

/// How long an effect takes, and when it strikes.
class ParticleSysEvent : public Component {
    DESCRIBE(ParticleSysEvent, Component, FIELDS(timeline, hitEvents, endEventRatioTime))

 public:
    float timeline = 0;  ///< in seconds
    std::vector<HitEvent> hitEvents;
    float endEventRatioTime = 1;  ///< the part of it after which it counts as over

    AnimStringCb hitCb;
    AnimCb endCb;

    void PlayEvent();
    void StopEvent() { isPlaying = false; }
    /// Tells of one hit at most.
    void OnUpdate(float dt);

 private:
    bool isPlaying = false;
    float timeElapsed = 0;
    size_t next = 0;  // of the hits
};

/// An effect: its particles, and what happens on the way. Stands on the top of its template.
class ParticleSysMD : public Component {
    DESCRIBE(ParticleSysMD, Component, FIELDS(moveDuration))

 public:
    void PlayOnce(AnimCb end = {}, AnimStringCb hit = {}) { PlayRepeat(0, std::move(end), std::move(hit)); }
    void PlayRepeat(int repeatCount, AnimCb end = {}, AnimStringCb hit = {});
    /// Calls `end` in any case.
    void Stop(AnimCb end = {});
    /// Plays on the way there. It takes as long as the last move when no time is given.
    void Move(glm::vec3 from, glm::vec3 to, AnimCb end = {}, float seconds = 0);

    void SetScale(float scale);
    /// Nothing changes once a part of it loops.
    void SetLoop(bool loops);
    /// 1 to the right, -1 to the left.
    void SetFacing(int facing);
    /// Turns round when that point lies to the left.
    void FlipByTarget(glm::vec3 target);
    void FlipByPos(glm::vec3 from, glm::vec3 to);

 private:
    void Created() override;
    void Update() override;
    void Play();
    void End();

    float moveDuration = 0.5f;
    Ref<ParticleSystem> particles;
    Ref<ParticleSysEvent> events;
    int repeatCount = 0;
    AnimCb endCb;
    AnimStringCb hitCb;
    MoveAction moveAction;
    bool isMoving = false;
};

/// Moves an object along a curve, at any pace of the game, then lets it fade.
class TextMoveAction : public ActionBase, public std::enable_shared_from_this<TextMoveAction> {
 public:
    Ref<SceneObject> ctrlTarget;

    void Setup(std::vector<glm::vec3> path, float seconds, AnimCb end);

 private:
    void OnStart() override;
    void OnDone() override;

    std::vector<glm::vec3> path;
    float seconds = 0;
    AnimCb endCb;
    Tween way;
};

/// A text that flies up from a fighter. Whoever has it updates it once a frame.
class TextAnim {
 public:
    struct TextColor {
        static constexpr const char *DmgText = "#FF9500", *CritText = "#FF00A1";
    };

    explicit TextAnim(Ref<SceneObject> object);

    void SetText(const std::string& text, std::string_view material, std::string_view hexColor);
    void PlayText(AnimCb end = {});
    void Move(std::vector<glm::vec3> path, float seconds, AnimCb end = {});
    void OnUpdate(float dt);

 private:
    Ref<TweenEvent> tweens;
    Ref<Label> label;
    std::shared_ptr<TextMoveAction> moveAction = std::make_shared<TextMoveAction>();
    bool isMoving = false;
};

/// Tells when cameras begin and cease to see its object.
class BecameVisibleListener : public Component {
    DESCRIBE(BecameVisibleListener, Component)

 public:
    AnimCb onBecameVisible, onBecameInvisible;

    /// The one that is there, or a new one.
    static BecameVisibleListener& Add(SceneObject& object) { return object.GetOrAdd<BecameVisibleListener>(); }

 private:
    void BecameVisible() override {
        if (onBecameVisible) onBecameVisible();
    }
    void BecameInvisible() override {
        if (onBecameInvisible) onBecameInvisible();
    }
};

}  // namespace client
