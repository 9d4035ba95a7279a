#pragma once

#include <limits>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "engine/task/task.h"
#include "router/neighbours.h"
#include "world/actors/actors_by_guid.h"
#include "world/actors/item_model.h"
#include "world/actors/npc_base.h"
#include "world/actors/pet_base.h"

namespace DataPacket {
struct CCharMove;
struct CCharQuit;
struct CCharShowNPC;
}  // namespace DataPacket

namespace client {

/// The residents, creatures and things of a scene: makes those that the server shows, moves and removes them, and finds
/// them, and who is part of the scene, for everyone else in the world.
///
///     for (auto* npc : NpcCtrl::Instance()->HitNpcs(me->GetTransform().Position(), me->npcTalkRadius)) …
class NpcCtrl : public SingletonBase<NpcCtrl>, public INpcCtrl {
    DESCRIBE(NpcCtrl, SingletonBase<NpcCtrl>, FIELDS(OPTIONAL(shadow)))

 public:
    static constexpr float everywhere = std::numeric_limits<float>::max();

    NpcCtrl() { dontDestroy = false; }

    // ---- who is there; null for one who is not

    NpcBase* GetNpc(const std::string& guid) const;
    PetBase* GetPet(const std::string& guid) const;
    /// A boss whom the server shows as a creature.
    PetBase* GetBoss(const std::string& npcId) const;
    /// Whoever or whatever has that id, nearest to the player.
    SceneActor* FindActor(const std::string& npcId) const;

    // ---- who is nearer than that, the nearest first

    std::vector<NpcBase*> HitNpcs(glm::vec3 pos, float range) const;
    std::vector<PetBase*> HitPets(glm::vec3 pos, float range) const;
    std::vector<ItemModel*> HitItems(glm::vec3 pos, float range) const;
    /// Those who are part of the scene.
    std::vector<NpcBase*> HitStateNpc(glm::vec3 pos, float range) const;

    std::vector<NpcBase*> HitStateNpcID(glm::vec3 pos, const std::string& npcID, float range = everywhere) const;
    std::vector<NpcBase*> HitServerNpcID(glm::vec3 pos, const std::string& npcID, float range = everywhere) const;
    std::vector<ItemModel*> HitServerItemID(glm::vec3 pos, const std::string& npcID, float range = everywhere) const;

    // ---- who leaves

    /// The player speaks to somebody of the story. Should the server take him away now, he stays until that is over.
    void MarkStoryNpcClicked(const std::string& guid);
    /// All but the things.
    void RemoveAll();

    // ---- INpcCtrl

    bool HasNpc(const std::string& npcId) const override { return FindActor(npcId) != nullptr; }
    bool IsInTalkRange(const std::string& npcId) const override;
    std::optional<glm::vec3> GetApproachPos(const std::string& npcId) const override;
    void FaceToFace(const std::string& npcId) override;

 private:
    struct Show {
        std::string guid, oid, npcId;
        int npcType;
        glm::vec3 pos;
        Facing facing;
        bool isExclusive;
    };

    void Started() override;

    // Coming, moving and leaving.
    void CCharShowNPC(const DataPacket::CCharShowNPC& packet);
    Task<> Add(Show show);
    void Move(const std::string& guid, glm::vec3 pos);
    void CCharMove(const DataPacket::CCharMove& packet);
    void CCharQuit(const DataPacket::CCharQuit& packet);
    void Remove(const std::string& guid);
    bool IsSpokenTo(const std::string& guid) const;
    Task<> RemoveAfterDialogue(std::string guid);

    Ref<SceneObject> shadow;  // what lies under everyone who stands upright
    std::vector<Ref<NpcBase>> stateNpcList;
    ActorsByGuid<SceneActor> shown{this};

    // Those of the story, by guid.
    std::string spokenTo;
    double spokenToAt = 0;
    std::set<std::string> leaving;  // once nobody speaks any more
    Subscriptions subscriptions{this};
};

}  // namespace client
