/*
 * Gives a character his model, his clothes, his name plate, his followers and his place on the
 * ground. SetChar loads and dresses the model before it sets the position and adds the plate, and
 * TurnInto swaps the model for a creature later. Since loading takes time, each such task holds a
 * run and checks it after waiting, so that an outdated one does not touch newer state. Positions
 * go through the follow target, and those of the player's own character also into the shared world
 * state.
 */
#include "world/actors/character_base.h"

#include "app/const.h"
#include "core/common_services.h"
#include "core/ground.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "render/spine_md.h"
#include "world/actors/character_info_manager.h"
#include "world/actors/follow_pet.h"
#include "world/actors/follow_target.h"
#include "world/actors/ground_plane.h"
#include "world/actors/pet_base.h"

namespace client {

REGISTER(CharacterBase)

// ---- who he is

Task<> CharacterBase::SetChar(std::shared_ptr<Character> newRecord) {
    const auto run = sets.Begin();
    record = std::move(newRecord);
    // Settled before the loading, because Show tags the model by it.
    isMe = Guid() == CommonServices::myGuid();
    if (!co_await LoadModel(run)) co_return;
    if (isMe) followTarget->UseAgent();
    ResetFollowTargetPos(record->position);  // he may have walked on meanwhile
    // From here on Enabled may move him and Destroyed takes his plate away.
    isReady = true;
    if (auto* plates = CharacterInfoManager::Instance())
        plates->AddCharacterInfo(InfoType::player, Guid(), record->name, record->title, record->status,
                                 spineMD->nameInfoPoint, isMe);
}

/// False when there is none, or when nobody waits for it any more.
Task<bool> CharacterBase::LoadModel(Generation::Run run) {
    const auto loaded = co_await Assets::Instantiate(record->AddressableName, &Object(), this);
    if (!loaded) co_return false;
    if (!run) {
        // It never became the model, so Show would not release it later.
        Assets::ReleaseInstance(loaded);
        co_return false;
    }
    Show(loaded);
    if (!spineMD) co_return false;
    try {
        co_await spineMD->SetAvatarRenderOrder(record);
    } catch (const OperationCancelled&) {  // he is putting on something newer
    } catch (const std::exception& error) {
        // Only logged: he still appears, even if his clothes failed.
        Log::Error("{} cannot be dressed: {}", record->name, error.what());
    }
    // Asked again, because dressing waited as well.
    co_return bool(run);
}

void CharacterBase::Show(Ref<SceneObject> newModel) {
    // The old model goes only now that the new one is loaded, so he does not vanish in between.
    if (model) Assets::ReleaseInstance(model);
    model = newModel;
    spineMD = model->GetBelow<SpineMD>();
    if (!spineMD) return;
    ModelBase::SetLayerRecursively(*model, "player");
    if (isMe) model->SetTag("Player");  // for things that he touches
    spineMD->SetSortingLayer("character", 0);
    SetFacing(record->facing);
}

void CharacterBase::RefreshLook() {
    // As a creature he wears a model that his record's clothes are not meant for.
    if (!isPet && spineMD) spineMD->SetAvatarRenderOrder(record).Forget();
}

Task<> CharacterBase::TurnInto(std::string creature) {
    // Joins the present run instead of beginning one, so a SetChar that comes meanwhile outdates
    // this creature.
    const auto run = sets.Current();
    const auto loaded = co_await Assets::Instantiate(creature, &Object(), this);
    if (!loaded) co_return;
    if (!run) co_return void(Assets::ReleaseInstance(loaded));
    if (auto* walker = loaded->Get<PetBase>()) walker->SwitchOn(false);
    isPet = true;
    Show(loaded);
    auto* plates = CharacterInfoManager::Instance();
    // The plate still hangs on a point of the model that Show has just released.
    if (plates && spineMD) plates->RefreshCharacterTarget(Guid(), spineMD->nameInfoPoint);
}

/// While the scene was hidden, the others have walked on.
void CharacterBase::Enabled() {
    if (isReady && !isMe) followTarget->ResetPos(followTarget->target->Position());
}

void CharacterBase::Destroyed() {
    if (auto* plates = CharacterInfoManager::Instance(); plates && isReady) plates->RemoveCharacterInfo(Guid());
    LeaveCompany();
}

// ---- who walks with him

/// One after the other, so that each finds the one before it.
Task<> CharacterBase::TakeAlong(std::vector<std::string> creatures) {
    if (creatures == company) co_return;
    // Outdates a call that is still loading before its followers are destroyed.
    const auto run = companies.Begin();
    company = creatures;
    LeaveCompany();
    Ref<Transform> leader = &GetTransform();
    for (const auto& creature : creatures) {
        const Ref<FollowPet> follower = followPetPrefab->Object().Copy(Object().Parent()).Get<FollowPet>();
        // Listed before the wait, so that LeaveCompany can also remove one whose creature is still
        // loading.
        followers.push_back(follower);
        const auto shown = co_await Assets::Instantiate(creature, &follower->Object(), this);
        // Has to come before any use of the follower, which may be destroyed by now.
        if (!run) co_return;
        // The leader stays the same, so the next creature walks behind the last one that did load.
        if (!shown) continue;
        if (auto* walker = shown->Get<PetBase>()) walker->SwitchOn(false);
        follower->GetTransform().SetPosition(leader->Position());
        follower->Object().SetActive(true);
        follower->Init(leader, 5, 2.9f);
        leader = &follower->GetTransform();
    }
}

void CharacterBase::LeaveCompany() {
    for (const auto& follower : std::exchange(followers, {}))
        if (follower) follower->Object().Destroy();
}

// ---- where he is

void CharacterBase::MoveTo(glm::vec3 pos, bool safeMove) {
    // A safe move puts him there at once; otherwise only the target moves and he follows it. Where
    // no ground is found, the given height stays.
    if (safeMove) return ResetFollowTargetPos(pos);
    pos.y = VectorExtension::HitTerrainHeightSphere(pos, terrain).value_or(pos.y);
    followTarget->target->SetPosition(pos);
}

void CharacterBase::ResetFollowTargetPos(glm::vec3 pos) {
    pos.y = VectorExtension::HitTerrainHeightSphere(pos, terrain).value_or(pos.y);
    followTarget->ResetPos(pos);
    if (!isMe) return;
    auto& world = Const::Get();
    // Walking to an old goal would lead him away again, so the goal moves along and the automatic
    // walk ends.
    world.playerPos = world.aiTargetPos = pos;
    world.autoWalk = AutoWalkMode::none;
    world.isAutoWalkByMiniMapMode = false;
    world.AutoWalkByNpcID.clear();
    FindNearNpcButton(pos, true);
}

}  // namespace client
