#pragma once

#include "engine/physics/trigger.h"
#include "world/actors/scene_actor.h"

namespace client {

/// A thing that the server has laid on the ground, for players to take along.
class ItemModel : public SceneActor, public TriggerHandler {
    DESCRIBE(ItemModel, SceneActor, FIELDS(OPTIONAL(fxBron), OPTIONAL(root), OPTIONAL(fxEat), bronHideTime, killTime))

 public:
    /// For the player alone, who has only to walk into it.
    bool exclusive = false;

    /// Someone takes it along. The server hears of it when nothing is left to see.
    void EatItem(const std::string& playerGuid);

 private:
    void Started() override;
    void OnTriggerEnter(Collider& other) override;
    void KillMe();

    Ref<SceneObject> fxBron, root, fxEat;  // how it appears, what lies there, and how it goes
    float bronHideTime = 3, killTime = 3;  // in seconds; with 0 the first one stays
    bool isEaten = false;
};

}  // namespace client
