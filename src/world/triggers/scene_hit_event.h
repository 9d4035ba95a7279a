#pragma once

#include "engine/scene/binding.h"
#include "world/triggers/contact_triggers.h"

namespace client {

/// What a hit does to something in a scene.
class SceneHitEvent : public Component {
    DESCRIBE(SceneHitEvent, Component,
             FIELDS(hitType, OPTIONAL(dropPrefabs), OPTIONAL(dropPos), isRemove, buttonEvent, battleScene),
             OPERATIONS(TriggerEvent))

 public:
    enum class HitType { none = 0, tree = 1, monster = 2, button = 3 };

    void TriggerEvent();

 private:
    struct BattleScene {
        int sceneIndex = 1;  ///< in the list of scenes
        int battleTeam = 1;
        RECORD(BattleScene, sceneIndex, battleTeam)
    };

    HitType hitType = HitType::none;
    Ref<SceneObject> dropPrefabs;  // falls from a tree
    Ref<Transform> dropPos;
    bool isRemove = false;  // off after the first hit
    BoundEvent<> buttonEvent{this};
    BattleScene battleScene;
};
ENUM_NAMES(SceneHitEvent::HitType, none, tree, monster, button)

/// Hits what it touches.
class WeaponEvent : public ContactTrigger {
    DESCRIBE(WeaponEvent, ContactTrigger)

 private:
    void OnEntered(Collider& other) override;
};

}  // namespace client
