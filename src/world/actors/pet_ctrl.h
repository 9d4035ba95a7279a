#pragma once

#include <string>

#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "engine/task/task.h"
#include "world/actors/actors_by_guid.h"
#include "world/actors/pet_base.h"
#include "world/maps/neighbours.h"

namespace DataPacket {
struct CCharMove;
struct CCharQuit;
struct CCharShowPet;
}  // namespace DataPacket

namespace client {

/// The pets that players take for a walk in a scene.
class PetCtrl : public SingletonBase<PetCtrl>, public IWalkingPet {
    DESCRIBE(PetCtrl, SingletonBase<PetCtrl>, FIELDS(OPTIONAL(shadow)))

 public:
    PetCtrl() { dontDestroy = false; }

    /// Null for one that is not there.
    PetBase* Get(const std::string& guid) const { return pets.Find(guid); }
    /// The nearest one, if it is nearer than that.
    PetBase* HitPet(glm::vec3 pos, float range) const;

    void SetMedalFX(int effect) override;

 private:
    struct Show {
        std::string guid, oid, petId, name, masterId;
        glm::vec3 pos;
        Facing facing;
        int medal;
    };

    void Started() override;
    /// As many as the player wants to see, his own before others.
    void ShowMost();
    void CCharShowPet(const DataPacket::CCharShowPet& packet);
    Task<> AddPet(Show show);
    void CCharMove(const DataPacket::CCharMove& packet);
    void CCharQuit(const DataPacket::CCharQuit& packet);
    void RemoveAllPet();

    Ref<SceneObject> shadow;              // what lies under each
    OrderedMap<std::string, Show> known;  // all that the server shows, by their guid
    ActorsByGuid<PetBase> pets{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
