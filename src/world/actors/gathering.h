#pragma once

#include <vector>

#include "core/singleton_base.h"
#include "engine/base/event.h"
#include "engine/physics/trigger.h"
#include "engine/task/task.h"
#include "world/actors/scene_actor.h"

namespace engine {
class Image;
}

namespace client {

class TweenAnimation;

/// Something that is used up while the player stands at it, and is there again after a while. He swings at it by the
/// movement that its row names.
class CollectionObjBase : public SceneActor, public TriggerHandler {
    DESCRIBE(CollectionObjBase, SceneActor, FIELDS(hpMax, resetTreeTime, OPTIONAL(hitVFX)))

 public:
    float Left() const { return hp; }

 private:
    void Started() override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void Swing();
    void HitVFX();
    void SubHP();

    float hpMax = 100, hp = 100;
    float resetTreeTime = 5;  // in seconds, until it is there again
    Ref<SceneObject> hitVFX;  // flies off it at each stroke
    Subscription strokes;
};

class CollectionTree : public CollectionObjBase {
    DESCRIBE(CollectionTree, CollectionObjBase)
};

/// What can be gathered in a scene, with the bar that shows how much is left of it. Such a scene may do without a
/// server, and then places the player itself.
class CollectionMain : public SingletonBase<CollectionMain> {
    DESCRIBE(CollectionMain, SingletonBase<CollectionMain>, FIELDS(hpBar, hpBarImage, playerATK, delayTime, isSingle))

 public:
    CollectionMain() { dontDestroy = false; }

    /// What is nearer than that, the nearest first.
    std::vector<CollectionObjBase*> HitObj(glm::vec3 pos, float range) const;
    /// What is left after another moment of work on it; the bar stands there.
    float SetHpBar(glm::vec3 place, float value, float maximum);
    void ShowHpBar(bool on) { hpBar->SetActive(on); }

 private:
    void Started() override;
    Task<> AddSinglePlayer();

    std::vector<Ref<CollectionObjBase>> objList;
    Ref<SceneObject> hpBar;
    Ref<Image> hpBarImage;
    float playerATK = 2, delayTime = 0.1f;  // so much is taken each time, and so often
    float time = 0.1f;
    bool isSingle = true;
};

}  // namespace client
