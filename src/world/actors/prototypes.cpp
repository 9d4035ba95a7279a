/*
 * Gives mobs, monsters and slimes their simple behaviour; the numbered classes add none of their
 * own here. A MobBase animates by the distance to its follow target, while a MonsterBase keeps hit
 * points and loads a battle scene on touch. Slimes walk a ring of points, which InitSpawn takes
 * from SlimeCtrl. MonsterCtrl lists the monsters under their object names, so Add and Remove
 * depend on those names staying as they were given.
 */
#include "world/actors/prototypes.h"

#include <algorithm>
#include <glm/gtc/quaternion.hpp>

#include "app/const.h"
#include "app/move_hold.h"
#include "core/common_services.h"
#include "engine/anim/animator.h"
#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/nav/nav_agent.h"
#include "engine/physics/collider.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "render/spine_md.h"
#include "world/actors/follow_target.h"
#include "world/maps/scene_data_manager.h"

namespace client {

REGISTER(MobBase)
REGISTER(Mob1104)
REGISTER(Mob1109)
REGISTER(Mob1201)
REGISTER(MonsterBase)
REGISTER(Monster01)
REGISTER(Monster02)
REGISTER(Monster03)
REGISTER(Monster04)
REGISTER(SlimeCtrl)
REGISTER(Slime)
REGISTER(MonsterCtrl)
REGISTER(MoveMeshAgent)
REGISTER(Rebecca01)
REGISTER(Rebecca02)
REGISTER(Game01Npc01)
REGISTER(Game01Npc02)
REGISTER(Game01Npc03)
REGISTER(Game01Npc04)

namespace {

void SetSpeed(const Component& of, float speed) {
    if (auto* animator = of.Object().GetBelow<Animator>()) animator->SetFloat("Speed", speed);
}

}  // namespace

// ---- mobs

void MobBase::Started() {
    // A target set in the scene's fields wins; otherwise the one on the same object serves.
    if (!followTarget) followTarget = Get<FollowTarget>();
    spineMD = Object().GetBelow<SpineMD>();
}

void MobBase::Update() {
    if (!followTarget) return;
    const auto way = followTarget->target->Position() - GetTransform().Position();
    // The distance itself is the speed value, so it sinks to 0 as the mob reaches its target.
    SetSpeed(*this, glm::length(way));
    if (spineMD) spineMD->SetFacing(way.x >= 0 ? Facing::Left : Facing::Right);
}

// The new record must not be null, as its guid is read at once.
void MobBase::Init(std::shared_ptr<Character> newRecord) {
    record = std::move(newRecord);
    Object().SetName(record->guid);
    if (record->guid == CommonServices::myGuid()) Spwan();
    GetTransform().SetPosition(record->position);
    ResetFollowTargetPos(record->position);
}

void MobBase::MoveTo(glm::vec3 pos) {
    if (followTarget) followTarget->target->SetPosition(pos);
}

void MobBase::ResetFollowTargetPos(glm::vec3 pos) {
    if (followTarget) followTarget->ResetPos(pos);
}

void MobBase::SetAni(AniType type) {
    // Only move and idle have an effect, as speeds 1 and 0; the other types leave the animator
    // alone.
    if (type == AniType::move || type == AniType::idle) SetSpeed(*this, type == AniType::move ? 1 : 0);
}

void MobBase::Spwan() {
    const auto& name = Const::Get().switchSceneTargetName;
    const auto* place = name.empty() ? nullptr : Scenes::Find(name);
    // Without a target name, or without an object of that name, the mob stays where it is.
    if (!place) return;
    GetTransform().SetRotation(place->GetTransform().Rotation());
    GetTransform().SetPosition(place->GetTransform().Position());
    ResetFollowTargetPos(place->GetTransform().Position());
}

void MobBase::SendPos() {
    // The conversion to whole numbers cuts towards zero: 12.9 is sent as 12, and -3.7 as -3.
    const glm::ivec3 place = GetTransform().Position();
    CommonServices::ServerManager().SInput.SendData(Format("moveto {0} {1} {2}", place.x, place.y, place.z));
}

// ---- monsters

void MonsterBase::Started() {
    isDeath = false;
    hp = maxHp;
}

void MonsterBase::SubHP(int value) {
    // Hit points stop at 0: 10 less 25 gives 0, and the monster counts as dead.
    hp = std::max(hp - value, 0);
    isDeath = hp == 0;
}

void MonsterBase::OnTriggerEnter(Collider& other) {
    if (CanMove() && layerMask.Has(other.Object().Layer())) SceneDataManager::LoadScene(battleScene);
}

void Slime::Started() {
    MonsterBase::Started();
    if (!paths.empty()) GetTransform().SetPosition(paths.front()->Position());
    SetSpeed(*this, 0.3f);
    // Each slime draws its own pace, so that a group does not move in step.
    if (auto* animator = Object().GetBelow<Animator>()) animator->SetSpeed(Random::Range(0.9f, 1.1f));
}

void Slime::InitSpawn(int spawnIndex, glm::vec3 pos) {
    if (const auto* way = SlimeCtrl::Instance()) paths = way->paths;
    // A negative index starts at the first point. One past the end is wrapped by Update: 7 with
    // four points leads to point 3.
    step = size_t(std::max(spawnIndex, 0));
    GetTransform().SetPosition(pos);
}

void Slime::Update() {
    if (paths.empty()) return;
    const auto goal = paths[step % paths.size()]->Position(), place = GetTransform().Position(), way = goal - place;
    const float far = glm::length(way), part = moveSpeed * Clock::Delta();
    // Counts on before the return below, so a slime exactly on its point still goes on to the
    // next.
    if (far < 0.5f) ++step;
    // Dividing by a distance of 0 further down would give no valid direction.
    if (far <= 0) return;
    // With moveSpeed 2 and a frame of 0.02 seconds, part is 0.04; at a distance of 4 the slime
    // covers a hundredth of the way. A step longer than the distance ends on the goal instead of
    // past it.
    GetTransform().SetPosition(far <= part ? goal : place + way * (part / far));
    const auto ahead = glm::quatLookAtLH(way / far, glm::vec3(0, 1, 0));
    GetTransform().SetRotation(glm::slerp(GetTransform().Rotation(), ahead, std::min(part * 3, 1.0f)));
}

// ---- all monsters of a scene

void MonsterCtrl::Started() {
    for (auto* monster : Scenes::FindAll<MonsterBase>()) Add(monster);
}

void MonsterCtrl::Add(MonsterBase* monster) {
    if (!monster) return;
    size_t number = monsterList.size();
    // Reads number afresh at each call, so the loop below can count it up until the name is free.
    // After a removal the list's size may repeat a number in use: of 0, 1 and 2 without 0, two are
    // left, and 2 is taken.
    const auto name = [&] { return Format("Monster_{0}_{1}", Clock::Time(), number); };
    while (monsterList.contains(name())) ++number;
    monster->Object().SetName(name());
    monsterList[name()] = monster;
    ShowCount();
}

void MonsterCtrl::Remove(MonsterBase* monster) {
    if (!monster) return;
    // The object's name is the key, so it must still be the one that Add gave.
    monsterList.erase(monster->Object().Name());
    ShowCount();
    monster->Object().Destroy();
}

MonsterBase* MonsterCtrl::IsRange(glm::vec3 pos, float range) const {
    // Goes by the order of names and takes the first that fits, which need not be the nearest.
    for (const auto& [name, monster] : monsterList)
        if (monster && monster->hp > 0 && glm::distance(monster->GetTransform().Position(), pos) < range)
            return monster.Get();
    return nullptr;
}

void MonsterCtrl::ShowCount() {
    if (monsterCount) monsterCount->SetText(std::to_string(monsterList.size()));
}

// ---- ways around things

void MoveMeshAgent::Update() {
    // Set anew each frame, so that a target that moves is still followed.
    if (auto* agent = Get<NavAgent>(); agent && target) agent->SetDestination(target->Position());
}

}  // namespace client
