/*
 * Lets the player use up objects by standing in their trigger. Each OnTriggerStay starts the swing
 * if needed and then asks CollectionMain for the health that is left. CollectionMain holds the one
 * bar and the one countdown that all objects share. While Const's isCollection is set, the walking
 * code leaves the felling movement on.
 */
#include "world/actors/gathering.h"

#include <algorithm>

#include "app/const.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/table.h"
#include "engine/anim/animator.h"
#include "engine/base/clock.h"
#include "engine/physics/collider.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/ui/image.h"
#include "render/spine_md.h"
#include "ui/widgets/tweens/tween_animation.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/ground_plane.h"

namespace client {

REGISTER(CollectionObjBase)
REGISTER(CollectionTree)
REGISTER(CollectionMain)

// ---- what can be gathered

void CollectionObjBase::Started() {
    hp = hpMax;
}

void CollectionObjBase::OnTriggerStay(Collider& other) {
    // A used up object takes no more work until its health is back.
    if (other.Object().Tag() != "Player" || hp <= 0) return;
    Swing();
    SubHP();
}

void CollectionObjBase::OnTriggerExit(Collider& other) {
    if (other.Object().Tag() != "Player") return;
    Const::Get().isCollection = false;
    // Without this, the player's later strokes at something else would still shake this one.
    strokes.End();
    if (auto* all = CollectionMain::Instance()) all->ShowHpBar(false);
}

/// Unless the player does so already, or walks.
void CollectionObjBase::Swing() {
    auto* me = CharacterCtrl::GetMePlayer();
    const auto* row = Find<npc_data>(npcID);
    const auto* animator = me ? me->spineMD->modelAnim->GetAnimator() : nullptr;
    if (!row || !animator || !row->interact.starts_with("fell_")) return;
    // The trigger calls again and again, so a swing already under way must not be started anew.
    if (animator->GetBool(row->interact) || animator->GetBool(ModelAnim::AnimName::Walk1)) return;
    Const::Get().isCollection = true;
    // A player at the greater x stands to the right and so looks left.
    me->SetFacing(me->GetTransform().Position().x > Position().x ? Facing::Left : Facing::Right);
    me->PlayAniName(row->interact);
    // The old subscription ends first, so that each stroke is answered once.
    strokes.End();
    if (auto* moments = me->Object().GetBelow<AnimEvent>())
        strokes = moments->fellCallback.Add([self = Ref<CollectionObjBase>(this)] {
            // The event belongs to the player's figure and may outlive this object.
            if (self) self->HitVFX();
        });
}

void CollectionObjBase::HitVFX() {
    if (hitVFX) {
        // The original stays as the pattern; each copy is gone after 1.5 seconds.
        auto& splinters = hitVFX->Copy(&Object());
        splinters.GetTransform().SetPosition(splinters.GetTransform().Position() + glm::vec3(0, 1, -0.5f));
        splinters.SetActive(true);
        splinters.DestroyAfter(1.5);
    }
    if (auto* shake = Get<TweenAnimation>()) shake->PlayTween(true);
}

void CollectionObjBase::SubHP() {
    auto* all = CollectionMain::Instance();
    if (!all) return;
    all->ShowHpBar(true);
    // SetHpBar may return less than zero, which ends here as 0.
    hp = std::max(all->SetHpBar(Position() + glm::vec3(0, 3.7f, 0), hp, hpMax), 0.0f);
    if (hp > 0) return;
    all->ShowHpBar(false);
    Const::Get().isCollection = false;
    // Health stays at 0 until then, which keeps OnTriggerStay from doing anything.
    CallLater("ResetHP", resetTreeTime, [this] { hp = hpMax; });
}

// ---- all of it

void CollectionMain::Started() {
    for (auto* one : Scenes::FindAll<CollectionObjBase>()) objList.push_back(one);
    ShowHpBar(false);
    if (isSingle) AddSinglePlayer().Forget();
}

Task<> CollectionMain::AddSinglePlayer() {
    if (auto* people = CharacterCtrl::Instance()) co_await people->AddSinglePlayer();
}

std::vector<CollectionObjBase*> CollectionMain::HitObj(glm::vec3 pos, float range) const {
    std::vector<CollectionObjBase*> there;
    // Objects destroyed since the start leave empty references, which are passed over.
    for (const auto& one : objList)
        if (one) there.push_back(one.Get());
    return NearestFirst(there, pos, range);
}

float CollectionMain::SetHpBar(glm::vec3 place, float value, float maximum) {
    hpBar->GetTransform().SetPosition(place);
    time -= Clock::Delta();
    // Until the countdown runs out the value comes back unchanged. At 2 a time, 100 lasts for 50
    // takes.
    if (time >= 0) return value;
    time = delayTime;
    value -= playerATK;
    // Only the bar is held at 0 here, not the value returned.
    hpBarImage->SetFillAmount(std::max(value / maximum, 0.0f));
    return value;
}

}  // namespace client
