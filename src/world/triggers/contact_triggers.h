#pragma once

#include "engine/physics/collider.h"
#include "engine/physics/trigger.h"
#include "engine/scene/binding.h"

namespace client {

using namespace engine;

class TweenAnimation;

// What happens where somebody walks into something. Scenes say by their layers who counts.

/// Base of these scripts: their object's collider is a trigger.
class ContactTrigger : public Component, public TriggerHandler {
    DESCRIBE(ContactTrigger, Component, FIELDS(hitLayer))

 protected:
    virtual void OnEntered(Collider& other) = 0;
    virtual void OnLeft() {}

 private:
    void OnTriggerEnter(Collider& other) final {
        if (IsMeant(other)) OnEntered(other);
    }
    void OnTriggerExit(Collider& other) final {
        if (IsMeant(other)) OnLeft();
    }
    bool IsMeant(const Collider& other) const { return hitLayer.Has(other.Object().Layer()); }

    LayerMask hitLayer;
};

/// Calls what the scene has bound, in that order.
class TriggerEvent : public ContactTrigger {
    DESCRIBE(TriggerEvent, ContactTrigger, FIELDS(events))

 private:
    void OnEntered(Collider&) override { events(); }

    BoundEvent<> events{this};
};

/// Shows something as long as somebody is there.
class EventColliderOn : public ContactTrigger {
    DESCRIBE(EventColliderOn, ContactTrigger, FIELDS(eventObj))

 private:
    void Started() override { eventObj->SetActive(false); }
    void OnEntered(Collider&) override { eventObj->SetActive(true); }
    void OnLeft() override { eventObj->SetActive(false); }

    Ref<SceneObject> eventObj;
};

/// Falls apart at the first touch: the whole goes, and the pieces lie there for a while.
class BreakableBox : public ContactTrigger {
    DESCRIBE(BreakableBox, ContactTrigger, FIELDS(colliderHide, boxGroup))

 private:
    void OnEntered(Collider&) override;

    Ref<SceneObject> colliderHide, boxGroup;
    bool isBroken = false;
};

/// Leads to a place in another scene, by its number in the list of scene events.
class SwitchScene : public ContactTrigger {
    DESCRIBE(SwitchScene, ContactTrigger, FIELDS(sceneEventID))

 private:
    void OnEntered(Collider&) override;

    int sceneEventID = 0;
};

/// A field of the ground that moves when it is stepped on, and is remembered as the last one.
class TriggerTween : public ContactTrigger {
    DESCRIBE(TriggerTween, ContactTrigger, FIELDS(index))

 private:
    void OnEntered(Collider&) override;

    int index = 0;
};

/// Ends a game that is lost.
class GameOverCollider : public ContactTrigger {
    DESCRIBE(GameOverCollider, ContactTrigger)

 public:
    bool use = false;  ///< something has fallen into it

 private:
    void OnEntered(Collider&) override { use = true; }
};

/// The end of a stage.
class StageEndCollider : public ContactTrigger {
    DESCRIBE(StageEndCollider, ContactTrigger, FIELDS(OPTIONAL(endPos)))

 public:
    Ref<Transform> endPos;
    bool isCollider = false;  ///< somebody has reached it

 private:
    void OnEntered(Collider&) override { isCollider = true; }
};

}  // namespace client
