#pragma once

#include "engine/physics/trigger.h"
#include "world/actors/scene_actor.h"

namespace client {

/// A creature in a scene: one that its master takes for a walk, or one that lives there. Every creature's model has
/// one.
class PetBase : public SceneActor, public TriggerHandler {
    DESCRIBE(PetBase, SceneActor)

 public:
    std::string petID;     ///< its row in pet_base; empty for one that lives here
    std::string name;      ///< as the plate over it has it
    std::string masterID;  ///< its master's name
    int medal = 0;         ///< what its aura is like: 1 water, 2 fire, 3 wind

    bool IsOwn() const;
    void ShowAura(int effect);

 private:
    void Started() override;
    void OnTriggerEnter(Collider& other) override;

    bool isMet = false;  // by a player who has walked into it
};

}  // namespace client
