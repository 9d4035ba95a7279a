#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Animator;
struct StateMachine;
}  // namespace engine

namespace client {

using namespace engine;

/// Stands on a model, on the object of its state machine: the clips call its operations, and it tells whoever listens.
class AnimEvent : public Component {
    DESCRIBE(AnimEvent, Component,
             OPERATIONS(OnSlashEvent, OnHitEvent, OnCastEvent, OnShootEvent, OnSoundEvent, OnEndEvent,
                        firework_playtime_point, OnFellEvent))

 public:
    Event<> slashCallback, hitCallback, castCallback, shootCallback, endCallback, fireworkCallback, fellCallback;
    Event<const std::string&> soundCallback;

    void OnSlashEvent();
    void OnHitEvent();
    void OnCastEvent();
    void OnShootEvent();
    void OnSoundEvent(std::string value);
    void OnEndEvent() { endCallback(); }
    void firework_playtime_point() { fireworkCallback(); }
    void OnFellEvent() { fellCallback(); }
};

/// Plays the movements of a model by name, and calls whoever asked for one at the moments of its clip.
class ModelAnim {
 public:
    using Callback = std::function<void()>;

    /// What the state machines of people and creatures answer to.
    struct AnimName {
        static constexpr const char *Idle = "Idle", *Walk = "Walk", *Walk1 = "Walk1", *Walk2 = "Walk2",
                                    *Walk3 = "Walk3", *Walk4 = "Walk4", *Walk5 = "Walk5", *RideIdle = "ride_idle_001",
                                    *RideWalk = "ride_walk_001";
        static constexpr const char *Greetings = "Greetings", *Lookup = "lookup", *SitDown = "sit_down_001",
                                    *SitUp = "Situp", *Happy = "happy_001", *Swing1 = "Swing1", *Swing2 = "Swing2",
                                    *Clap = "clap_001", *Rhythm = "Rhythm", *Chuni = "chuni_001", *Angry = "angry_001",
                                    *Wave = "wave_001", *Sad = "sad_001", *Envious = "Envious", *Die = "die_001",
                                    *Firework = "firework_001", *Nod = "Nod", *Stun = "stun_001", *Placard = "placard",
                                    *Fell01 = "fell_001", *Fell02 = "fell_002", *Choose = "choose",
                                    *ChooseEnd = "choose_end", *Think = "Think", *Bow = "Bow";
        static constexpr const char *FightIdle = "F_Idle", *FightRun = "F_Run", *FightAttack1 = "F_NorAtk",
                                    *FightAttack2 = "F_CstAtk", *FightHit = "F_Hit", *FightStun = "F_Stun",
                                    *FightDie = "F_Die", *BeastHappy = "I_Happy", *BeastSad = "I_Sad";
    };

    /// Without a state machine it takes the first one on the model or below.
    explicit ModelAnim(Ref<SceneObject> model, Ref<Animator> stateMachine = {});
    ~ModelAnim();
    ModelAnim(const ModelAnim&) = delete;

    const Ref<SceneObject>& Obj() const { return obj; }
    /// Null when the model has none.
    Animator* GetAnimator() const { return animator.Get(); }

    // Each ends what was asked for before. What is called stays until another movement of that kind replaces it.

    void PlayWalk(bool walk, bool isBeast);
    void PlayIdle();
    void PlayFightIdle();
    void PlayFightRun();
    void PlayFightAttack1(Callback end, Callback slash, Callback hit);
    void PlayFightAttack2(Callback end, Callback cast, Callback shoot);
    void PlayFightHit(Callback end) { PlayUntilEnd(AnimName::FightHit, std::move(end)); }
    void PlayFightDie(Callback end) { PlayUntilEnd(AnimName::FightDie, std::move(end)); }
    void PlayBeastHappy(Callback end) { PlayUntilEnd(AnimName::BeastHappy, std::move(end)); }
    void PlayBeastSad(Callback end) { PlayUntilEnd(AnimName::BeastSad, std::move(end)); }
    /// Nothing happens for an invalid name.
    void PlayTriggerAnim(const std::string& name, Callback hit, Callback end);
    void PlayBoolAnim(const std::string& name, bool value, Callback end);
    void PlayIntegerAnim(const std::string& name, int value, Callback end);
    /// For the moment at which the firework of a movement goes up.
    void PlayFirework(Callback firework) { fireworkCallback = std::move(firework); }
    /// All but the firework's.
    void ClearAllCallback();

    void SetAnimSpeed(float speed);
    void ResetSpeed() { SetAnimSpeed(1); }
    void ResetParameters();
    void ResetAnimator();
    /// Takes over a loaded state machine, and gives back the one it had taken before.
    void SetAnimator(std::shared_ptr<const StateMachine> controller);

    /// Movements that were asked for by number end with their clip.
    void OnUpdate();

 private:
    void InitAnimEvent();
    /// Back to no parameters, then does what the movement asks for.
    void Play(const std::function<void(Animator&)>& ask);
    void PlayUntilEnd(const char* trigger, Callback end);

    Ref<SceneObject> obj;
    Ref<Animator> animator;
    std::vector<Subscription> subscriptions;
    Callback slashCallback, hitCallback, castCallback, shootCallback, endCallback, fireworkCallback;
    std::shared_ptr<const StateMachine> held;
    std::string lastClipName;
};

}  // namespace client
