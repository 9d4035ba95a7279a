#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/singleton_base.h"
#include "engine/physics/trigger.h"
#include "engine/scene/layers.h"
#include "world/actors/character_base.h"
#include "world/actors/npc_base.h"

namespace engine {
class Label;
}

// Trials of creatures that fight and patrol. Scenes may carry them; nothing else knows of them.
namespace client {

/// Follows its target, and can tell the server where it is.
class MobBase : public Component {
    DESCRIBE(MobBase, Component, FIELDS(OPTIONAL(followTarget)))

 public:
    enum class AniType { idle, move, atk, def, hit, death };

    void Init(std::shared_ptr<Character> newRecord);
    void MoveTo(glm::vec3 pos);
    void ResetFollowTargetPos(glm::vec3 pos);
    void SetAni(AniType type);
    /// To where the player comes into the scene.
    void Spwan();
    void SendPos();

 private:
    void Started() override;
    void Update() override;

    std::shared_ptr<Character> record = std::make_shared<Character>();
    Ref<FollowTarget> followTarget;
    Ref<SpineMD> spineMD;
};
class Mob1104 : public MobBase {
    DESCRIBE(Mob1104, MobBase)
};
class Mob1109 : public MobBase {
    DESCRIBE(Mob1109, MobBase)
};
class Mob1201 : public MobBase {
    DESCRIBE(Mob1201, MobBase)
};

/// Brings up a battle's scene when something of its layers touches it.
class MonsterBase : public Component, public TriggerHandler {
    DESCRIBE(MonsterBase, Component, FIELDS(battleScene, maxHp, moveSpeed, layerMask))

 public:
    int lv = 1, hp = 100, atk = 10, def = 10, speed = 5, maxHp = 100;
    bool isDeath = false;

    void SubHP(int value);

 protected:
    void Started() override;

    float moveSpeed = 2;

 private:
    void OnTriggerEnter(Collider& other) override;

    int battleScene = 1;  // by the number of the scene
    LayerMask layerMask;
};
class Monster01 : public MonsterBase {
    DESCRIBE(Monster01, MonsterBase)
};
class Monster02 : public MonsterBase {
    DESCRIBE(Monster02, MonsterBase)
};
class Monster03 : public MonsterBase {
    DESCRIBE(Monster03, MonsterBase)
};
class Monster04 : public MonsterBase {
    DESCRIBE(Monster04, MonsterBase)
};

/// The way that all slimes of a scene patrol.
class SlimeCtrl : public SingletonBase<SlimeCtrl> {
    DESCRIBE(SlimeCtrl, SingletonBase<SlimeCtrl>, FIELDS(paths))

 public:
    SlimeCtrl() { dontDestroy = false; }
    std::vector<Ref<Transform>> paths;
};

class Slime : public MonsterBase {
    DESCRIBE(Slime, MonsterBase, FIELDS(paths))

 public:
    void InitSpawn(int spawnIndex, glm::vec3 pos);

 private:
    void Started() override;
    void Update() override;

    std::vector<Ref<Transform>> paths;
    size_t step = 0;
};

/// The monsters of a scene, by the names of their objects.
class MonsterCtrl : public SingletonBase<MonsterCtrl> {
    DESCRIBE(MonsterCtrl, SingletonBase<MonsterCtrl>, FIELDS(maxSpawn, OPTIONAL(monsterCount)))

 public:
    MonsterCtrl() { dontDestroy = false; }

    void Add(MonsterBase* monster);
    void Remove(MonsterBase* monster);
    /// One that is alive and nearer than that; null when there is none.
    MonsterBase* IsRange(glm::vec3 pos, float range) const;
    bool CanSpawn() const { return int(monsterList.size()) < maxSpawn; }

 private:
    void Started() override;
    void ShowCount();

    std::map<std::string, Ref<MonsterBase>> monsterList;
    int maxSpawn = 10;
    Ref<Label> monsterCount;
};

/// Walks to its target, around what stands there.
class MoveMeshAgent : public Component {
    DESCRIBE(MoveMeshAgent, Component, FIELDS(target))

    void Update() override;
    Ref<Transform> target;
};

class Rebecca01 : public CharacterBase {
    DESCRIBE(Rebecca01, CharacterBase)
};
class Rebecca02 : public CharacterBase {
    DESCRIBE(Rebecca02, CharacterBase)
};
class Game01Npc01 : public NpcBase {
    DESCRIBE(Game01Npc01, NpcBase)
};
class Game01Npc02 : public NpcBase {
    DESCRIBE(Game01Npc02, NpcBase)
};
class Game01Npc03 : public NpcBase {
    DESCRIBE(Game01Npc03, NpcBase)
};
class Game01Npc04 : public NpcBase {
    DESCRIBE(Game01Npc04, NpcBase)
};

}  // namespace client
