#pragma once

#include "world/actors/scene_actor.h"

namespace client {

/// A resident: part of the scene, or shown by the server.
class NpcBase : public SceneActor {
    DESCRIBE(NpcBase, SceneActor)

 public:
    std::string npcName;  ///< empty for who has none

 protected:
    void Started() override;
};

/// One who is part of the scene and has something to say.
class Npc : public NpcBase {
    DESCRIBE(Npc, NpcBase)

 public:
    /// The id of what he says in the square; empty when that is nothing.
    std::string GetNpcDialogs() const;
};

/// What a resident who is part of the scene opens.
class NpcEventType : public Component {
    DESCRIBE(NpcEventType, Component, FIELDS(objType))

 public:
    enum class ObjType {
        None = 0,
        Sync = 1,
        IncubateHouse = 2,
        Vendor = 3,
        Adventure = 4,
        Gene = 5,
        Museum = 6,
        ScriptNPC = 7,
        Library = 8,
        Explore = 9,
        IdleInCome = 10,
        RainbowPrincess = 11,
        Tournament = 12,
        FamilyPortal = 13,
        PvP = 14,
        OtherStage = 15,
        ChallengeTower = 16,
        Boss = 17,
        FightIsLand = 23,
        CostumVendor = 26,
        RewardNPC = 32,
        MidAutumnFestival = 301,
    };
    ObjType objType = ObjType::None;
};
ENUM_NAMES(NpcEventType::ObjType, None, Sync, IncubateHouse, Vendor, Adventure, Gene, Museum, ScriptNPC, Library,
           Explore, IdleInCome, RainbowPrincess, Tournament, FamilyPortal, PvP, OtherStage, ChallengeTower, Boss,
           FightIsLand, CostumVendor, RewardNPC, MidAutumnFestival)

}  // namespace client
