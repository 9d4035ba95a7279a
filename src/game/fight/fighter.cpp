/*
 * Builds a fighter from the server's data and keeps its model, effects and tweens in the scene
 * until Dispose. LoadModel has to come before LoadAssets, because effects are loaded below the
 * model and LoadEffect gives null without one. Moving, turning, shaking and PointOf use the model
 * unchecked, so they need a successful LoadModel as well. Dispose may come while something loads,
 * which is why the loaders ask isDisposed after their waits.
 */
#include "game/fight/fighter.h"

#include <cmath>

#include "app/assets/object_loader.h"
#include "engine/asset/borrow.h"
#include "engine/render/particles.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "game/pets/enemy.h"
#include "render/spine_md.h"
#include "world/actors/pet_base.h"

namespace client {

REGISTER(ObjectRotator)

namespace {

/// A copy that is still asleep. Null when it cannot be had, or nobody wants it any more.
Task<Ref<SceneObject>> LoadAsleep(std::string key, Ref<SceneObject> parent, CancelToken token) {
    const auto loaded = co_await GameObjectLoader::Load(std::move(key), parent, token);
    if (loaded) loaded->SetActive(false);
    co_return loaded;
}

}  // namespace

Fighter::Fighter(std::shared_ptr<FighterData> of, int playerSide) : data(std::move(of)) {
    // Boss, Mob and Pet share these members but are used here as separate types, hence the generic
    // parameter.
    const auto takeOver = [this](const auto& creature) {
        name = creature.data.Name();
        skills = creature.skills;
        fightQuality = creature.fightQuality;
    };
    // Half as much larger as the tables say, or the largest would not fit on the field.
    const auto halfway = [](float full) { return (1 + full) / 2; };
    if (data->type == FighterType::Boss) {
        const Boss boss(data->id, 1);
        takeOver(boss);
        // A pet_size of 3 becomes (1 + 3) / 2 = 2.
        size = halfway(boss.data.enemyBase->pet_size);
        abilityData = AbilityData(boss.data.Ability());
        // LoadAssets makes as many looks as this says.
        maxSkill = Boss::maxSkill;
    } else if (data->type == FighterType::Mob) {
        const Mob mob(data->id, 1);
        takeOver(mob);
        size = halfway(mob.data.enemyBase->pet_size);
        if (data->hasAbility) abilityData = AbilityData(mob.data.Ability());
    } else {
        const Pet pet(data->id, data->level, data->abilityLevel, {data->skillIds.begin(), data->skillIds.end()});
        takeOver(pet);
        abilityData = AbilityData(pet.data.Ability());
        const auto& [first, second] = data->treasureAbilities;
        if (IsValid(data->treasureId))
            treasure = Treasure(data->treasureId, first.id, first.level, second.id, second.level);
    }
    // After takeOver, which has filled in the quality computed from the tables. In the fight the
    // server's numbers count.
    fightQuality.Hp = data->hp;
    fightQuality.MaxHp = data->maxHp;

    // The player sees himself on the left, wherever the server has him.
    const bool isRight = (data->location - 1) % frontCount >= laneCount, isPlayerRight = playerSide == 2;
    // Being on the same half as the player makes it his, whichever half that is.
    side = isRight == isPlayerRight ? 1 : 2;
    // For a player on side 2 the halves change places within their row: the server's 4 becomes 1,
    // and its 8 becomes 11. A player on side 1 sees the server's numbers.
    location = !isPlayerRight ? data->location : data->location + (isRight ? -laneCount : laneCount);
}

void Fighter::ChangeRow() {
    // Both numbers must move together, as the rest of the fight looks fighters up by either.
    // OtherRow takes 2 to 8 and 8 back to 2.
    location = OtherRow(location);
    data->location = OtherRow(data->location);
}

const Skill* Fighter::CurrentSkill() const {
    // Null for a command that is no slot of its skills. The pointer leads into skills and holds as
    // long as that entry does.
    const auto skill = skills.find(command);
    return skill == skills.end() ? nullptr : &skill->second;
}

Task<> Fighter::LoadModel(Ref<SceneObject> parent, CancelToken token) {
    auto loaded = co_await LoadAsleep(data->ModelKey(), parent, token);
    token.ThrowIfCancelled();
    if (!loaded || !loaded->Get<SpineMD>()) {
        Log::Error("[Model] {} 沒有spineMD", data->ModelKey());
        GameObjectLoader::Clear(loaded);
        loaded = co_await LoadAsleep("BeastModel/StandIn", parent, token);
        token.ThrowIfCancelled();
    }
    if (!loaded) co_return;
    // Dispose ran during the wait and found no model to destroy, so the object has to be given
    // back here.
    if (isDisposed) {
        GameObjectLoader::Unload(loaded);
        co_return;
    }
    loaded->SetName(Format("Fighter{0}", data->location));
    loaded->SetTag("Fighter");
    if (auto* inPlaza = loaded->Get<PetBase>()) inPlaza->SwitchOn(false);
    model = loaded->Get<SpineMD>();
    model->Initialize();
    model->SetScale(size);
    model->SetFacing(IsOurs() ? Facing::Right : Facing::Left);
    if (IsOurs() && data->type == FighterType::Pet) {
        // Lives in the coroutine's frame, so the pointer to it holds until the wait is over.
        const PetData pet(data->id);
        co_await model->SetOwnedPetMedalFx(&pet, PetMedalFxDisplaySpace::World);
    }
}

Task<> Fighter::LoadAssets(CancelToken token) {
    // Slots without a skill keep empty looks, so that command - 1 is an index for every slot.
    skillLooks.resize(size_t(maxSkill));
    const auto isUnwanted = [this, token] { return isDisposed || token.IsCancelled(); };
    for (size_t slot = 0; slot < skillLooks.size() && !isUnwanted(); ++slot) {
        // Skills are kept by slot from 1, looks from 0.
        const auto skill = skills.find(int(slot) + 1);
        if (skill == skills.end()) continue;
        const SkillData& look = skill->second.data;
        auto& kept = skillLooks[slot];
        if (IsValid(look.Icon())) kept.icon = co_await Borrow<Sprite>(look.IconKey());
        if (IsValid(look.UseEffect())) kept.useEffect = co_await LoadEffect(look.UseEffectKey(), token);
        if (IsValid(look.HitEffect())) kept.hitEffect = co_await LoadEffect(look.HitEffectKey(), token);
        if (IsValid(look.FlyEffect())) kept.flyEffect = co_await LoadEffect(look.FlyEffectKey(), token);
    }
    rebirthEffect = co_await LoadEffect(SkillData::RebirthEffectKey, token);
}

Task<Ref<SceneObject>> Fighter::LoadEffect(std::string key, CancelToken token) {
    // Asked before each effect, so that a fighter who has gone starts no further loads.
    if (isDisposed || token.IsCancelled() || !model) co_return nullptr;
    // It goes with the model.
    co_return co_await LoadAsleep(std::move(key), &model->Object(), token);
}

Task<> Fighter::MoveTo(glm::vec3 place, CancelToken token) {
    constexpr float seconds = 0.5f;
    // A shake still running has the model off its place, and the way would begin from there.
    shaking.Complete();  // which ends where it began
    return TweenPosition(model->GetTransform(), place, seconds).SetEase(Ease::OutQuad).Ended(token);
}

void Fighter::TurnAround() {
    model->SetFacing(Facing(-model->FlipSign()));
}

void Fighter::Shake(float seconds, float strength, int shakes) {
    // Otherwise the new shake would take the displaced position for its resting place, and the
    // model would drift with each hit.
    shaking.Complete();
    shaking = TweenShake(model->GetTransform(), {strength, strength, 0}, seconds, shakes);
}

Transform* Fighter::PointOf(std::string_view point) const {
    return model->setupTransform.GetLaunchTransByName(point);
}

void Fighter::SetSelected(bool isSelected) {
    // Before anything else, so that two glows never write to the same model and none goes on after
    // it is deselected.
    glow.Kill();
    if (!model) return;
    if (!isSelected) return model->ClearCustomSlotMat();
    constexpr float strongest = 0.3f, seconds = 0.7f;
    model->SetShader("Skeleton/Fill");
    // The fill swings between 0 and 0.3, taking 0.7 seconds each way, until SetSelected or Dispose
    // kills it.
    glow = TweenValue<float>(model.Get(), 0, strongest, seconds,
                             [shown = model](float phase) { shown->SetFloat("_FillPhase", phase); })
               .SetEase(Ease::Linear)
               .SetLoops(-1, LoopKind::Yoyo);
}

void Fighter::Dispose() {
    // The destructor calls this again after an explicit Dispose.
    if (std::exchange(isDisposed, true)) return;
    // The glow writes to the model, so it must stop before the model goes.
    glow.Kill();
    if (model) model->Object().Destroy();
    model = nullptr;
    rebirthEffect = nullptr;
    skillLooks.clear();
}

SceneObject* CloneEffect(const Ref<SceneObject>& effect, Transform* at) {
    if (!effect || !at) return nullptr;
    // Placed below the point, the copy follows it as the fighter moves.
    auto& copy = effect->Copy(&at->Object());
    copy.GetTransform().SetLocalPosition({0, 0, 0});
    if (auto* particles = copy.GetBelow<ParticleSystem>(Among::All)) particles->destroysWhenStopped = true;
    // The original is asleep, and so is a fresh copy of it.
    copy.SetActive(true);
    return &copy;
}

void ObjectRotator::SetRotation(glm::vec3 direction) {
    // The angle in the picture plane, from the x axis: (1, 1) gives 45 degrees, (-1, 0) gives 180.
    // Depth is ignored.
    GetTransform().SetAngles({0, 0, glm::degrees(std::atan2(direction.y, direction.x))});
}

}  // namespace client
