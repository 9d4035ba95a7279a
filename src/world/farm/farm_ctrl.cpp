/*
 * Keeps one walking pet in the yard for each pet of the idle income lineup that the player has. A
 * change of the lineup calls RefreshPets, which removes those that left and starts AddPet for the
 * new ones; AddPet loads the model, registers it by guid and sends it walking. From then on each
 * FarmPet moves itself.
 */
#include "world/farm/farm_ctrl.h"

#include <cmath>

#include "data/state/data_center.h"
#include "engine/asset/assets.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "game/farm/idle_income.h"
#include "game/pets/pet.h"
#include "render/spine_md.h"
#include "world/actors/flat_figure.h"
#include "world/actors/pet_base.h"

namespace client {

REGISTER(FarmPet)
REGISTER(FarmCtrl)

// ---- a pet

void FarmPet::Walk(glm::vec3 start, glm::vec3 end, float pace) {
    figure = Object().GetBelow<SpineMD>();
    from = start;
    to = end;
    speed = pace;
    // Puts the pet at its start at once, not only with the next frame.
    Update();
}

void FarmPet::Update() {
    if (!figure) return;
    // One round is 2: up to 1 the pet walks out, above 1 it walks back. At 1.3 it stands at 2 -
    // 1.3 = 0.7 of the way.
    morph = std::fmod(morph + speed * Clock::Delta(), 2.0f);
    const bool isOnItsWayBack = morph > 1;
    GetTransform().SetPosition(glm::mix(from, to, isOnItsWayBack ? 2 - morph : morph));
    FlatFigure::FaceCamera(*figure);
    FlatFigure::Look(*figure, isOnItsWayBack ? Facing::Left : Facing::Right);
    figure->PlayWalk(true);
}

// ---- all of them

void FarmCtrl::Started() {
    subscriptions.Listen<&FarmCtrl::RefreshPets>(IdleInCome::lineupArrived);
    // The lineup may have arrived before anyone listened.
    RefreshPets();
}

/// Whoever stays goes on as before.
void FarmCtrl::RefreshPets() {
    const auto& lineup = Player().idleInCome->petGuids;
    Log::Info("[初始化 幻獸園地-幻獸群] count:{}", lineup.size());
    farmPets.RemoveAll([&](const FarmPet& pet) { return !std::ranges::count(lineup, pet.guid); });
    for (const auto& guid : lineup)
        if (Player().pets.Contains(guid) && !farmPets.Knows(guid)) AddPet(guid).Forget();
}

Task<> FarmCtrl::AddPet(std::string guid) {
    // Taken before the loading and asked after it: a pet no longer expected by then gives its
    // instance back.
    const auto arrival = farmPets.Expect(guid);
    // A copy, as the player's pets may change while the model loads.
    const PetData kind = (*Player().pets.Find(guid))->data;
    const auto made = co_await Assets::Instantiate(kind.ModelKey(), &Object(), this);
    if (!made) co_return;
    if (!arrival) co_return void(Assets::ReleaseInstance(made));
    if (auto* visitor = made->Get<PetBase>()) visitor->SwitchOn(false);  // it shows no name, and stands where it is put
    auto& pet = made->Add<FarmPet>();
    pet.guid = guid;
    farmPets.Add(guid, pet);
    // The pace is in ways a second: at 0.02 one way takes 50 seconds, at 1 a single one.
    pet.Walk(PlaceBetween(0, 1), PlaceBetween(2, 3), Random::Range(speed.x, speed.y));
    if (auto* figure = made->GetBelow<SpineMD>())
        co_await figure->SetOwnedPetMedalFx(&kind, PetMedalFxDisplaySpace::World);
}

glm::vec3 FarmCtrl::PlaceBetween(size_t corner, size_t other) const {
    return glm::mix(petWalkRect[corner]->Position(), petWalkRect[other]->Position(), Random::Range(0.0f, 1.0f));
}

}  // namespace client
