/*
 * Keeps the picture of the first pet of the main team up to date and moves it about. Refresh
 * compares guids, has Show fetch a new picture if needed, and then starts Live, the endless round
 * of clips and strolls. A finger takes the pet out of that round through Lift, Carry and LetGo,
 * and Fall brings it back. Runs from loads belong to fetching and runs from lives to movement;
 * after a wait, the code checks its run before it touches the pet again.
 */
#include "world/hub/hub_pet.h"

#include <glm/common.hpp>

#include "data/state/data_center.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/device/screen.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "game/stages/team.h"
#include "net/mud_client_mgr.h"
#include "render/screen_clips.h"
#include "render/spine_md.h"

namespace client {

REGISTER(HubPet)
REGISTER(HubPetTouch)

namespace {

constexpr const char* idleClip = "MM_idle_001";

/// Null when the place is empty.
std::shared_ptr<Pet> FirstOfMainTeam() {
    // Null either because no team is set for this use or because its first slot is empty.
    const auto team = Player().TeamOf(TeamUse::Main);
    return team ? team->pets[0] : nullptr;
}

}  // namespace

void HubPet::Enabled() {
    auto& teams = CommonServices::ClientManager().CPetParty.subHandlers;
    subscriptions.Listen<&HubPet::Refresh>(teams[CPetPartyCmd::LoadTeam]);
    subscriptions.Listen<&HubPet::Refresh>(teams[CPetPartyCmd::LoadTeamUse]);
    Refresh().Forget();
}

void HubPet::Disabled() {
    subscriptions.Clear();
    lives.End();
    loads.End();
    // A Refresh that was cut short returns before it sets isReady, so it is set here, and a pet
    // that was in the hand doesn't stay Held.
    state = Free;
    isReady = true;
}

/// The same pet again stays as it is, and begins to live anew.
Task<> HubPet::Refresh() {
    // A new run outdates an earlier Refresh that still waits; that one stops at the check after
    // Show and leaves isReady to this one.
    const auto run = loads.Begin();
    isReady = false;
    lives.End();
    state = Free;
    const auto pet = FirstOfMainTeam();
    // Without a pet the guid counts as empty, so an already empty place isn't cleared again.
    if (shownGuid != (pet ? pet->guid : "")) co_await Show(run, pet);
    if (!run) co_return;
    isReady = true;
    if (!shownGuid.empty()) BeginToLive();
}

Task<> HubPet::Show(Run run, std::shared_ptr<const Pet> pet) {
    spine->Object().SetActive(false);
    // Forgotten before the load, so that after a failure the guids differ and the next Refresh
    // tries again.
    shownGuid.clear();
    if (!pet) co_return;
    try {
        const auto kind = std::make_shared<const PetData>(pet->data);
        co_await spine->SetSkeletonGraphic(kind, {.isAutoPlayIdle = false}, [run] { return bool(run); });
        shownGuid = pet->guid;
    } catch (const OperationCancelled&) {  // another one is on its way
    } catch (const std::exception& error) {
        Log::Error("[HubPet] 玩家幻獸 Spine 載入失敗。petGuid:{}, exception:{}", pet->guid, error.what());
    }
}

Task<> HubPet::Live(Run run) {
    const auto area = WalkArea();
    MoveTo(glm::clamp(Place(), area.LowerLeft(), area.UpperRight()));  // it may have been left in the air
    while (run) {
        // About one round in seven opens with a mood, happy or sad with equal chance.
        if (Random::Value() < 0.15)
            co_await Wait(run,
                          PlayScreenClip(*spine, Random::Value() < 0.5 ? "MM_i_happy_001" : "MM_i_sad_001", false));
        // Lift may have ended this run during the wait, and the idle clip would then replace the
        // one it has started.
        if (!run) co_return;
        PlayScreenClip(*spine, idleClip, true);
        co_await Wait(run, Random::Range(2.0f, 5.0f));
        // At least one stroll, and after each a 65 % chance of another, so nearly three on average
        // before the next rest.
        do {
            if (!run) co_return;
            co_await Stroll(run, "MM_walk_001");
        } while (Random::Value() >= 0.35);
    }
}

// ---- in the player's hand

std::optional<glm::vec2> HubPet::PlaceAt(glm::vec2 point) const {
    // In the coordinates of the parent, the same that Place and MoveTo use; empty when the point
    // can't be converted.
    return ScreenToLocal(spine->Object().Parent()->Rect(), point);
}

void HubPet::Lift(glm::vec2 point) {
    constexpr float highest = 0.78f;  // of the screen
    if (state != Free || !isReady) return;
    const auto finger = PlaceAt(point), limit = PlaceAt({0, highest * float(Screen::Height())});
    // The ceiling has to lie above the walk area, because Fall divides by the distance between
    // them.
    if (!finger || !limit || limit->y <= WalkArea().Top()) return;
    lives.End();
    state = Held;
    // Keeps the pet from jumping to the finger: gripped at (120, 80) while it stands at (100, 50),
    // the grip is (20, 30), and a finger at (150, 90) carries it to (130, 60).
    grip = *finger - Place();
    ceiling = limit->y;
    PlayScreenClip(*spine, "MM_ft_hit_001", true);
}

void HubPet::Carry(glm::vec2 point) {
    const auto finger = PlaceAt(point);
    if (state != Held || !finger) return;
    const auto area = WalkArea();
    MoveTo(glm::clamp(*finger - grip, area.LowerLeft(), {area.Right(), ceiling}));
}

void HubPet::LetGo() {
    if (state != Held) return;
    state = Falling;
    // The fall takes a run from lives, so Refresh and Disabled can stop it as they stop a stroll.
    Fall(lives.Begin()).Forget();
}

/// Ever faster, and also while the game stands still.
Task<> HubPet::Fall(Run run) {
    constexpr float longest = 0.5f;  // from the ceiling
    const auto from = Place();
    const float ground = std::min(from.y, WalkArea().Top());
    // The root gives falls from different heights the same acceleration. With the walk area's top
    // at 100 and the ceiling at 400, a drop from 175 takes 0.5 * sqrt(75 / 300) = 0.25 seconds.
    // Let go within the walk area, the pet has no way to fall, the loop is skipped and part is
    // never divided by zero.
    const float seconds = longest * std::sqrt((from.y - ground) / (ceiling - WalkArea().Top()));
    for (float fallen = 0; fallen < seconds;) {
        co_await EndOfFrame(this);
        if (!run) co_return;
        fallen = std::min(fallen + Clock::UnscaledDelta(), seconds);
        const float part = fallen / seconds;
        MoveTo({from.x, glm::mix(from.y, ground, part * part)});
    }
    state = Free;
    BeginToLive();
}

void HubPetTouch::OnPointerDown(PointerEvent& event) {
    // A second finger must not become the holder while the first still carries the pet.
    if (pet->IsHeld()) return;
    holder = event.pointer;
    pet->Lift(event.position);
}

void HubPetTouch::OnPointerUp(PointerEvent& event) {
    if (event.pointer == holder) pet->LetGo();
}

void HubPetTouch::OnDrag(PointerEvent& event) {
    if (event.pointer == holder) pet->Carry(event.position);
}

/// Fingers are not exact.
bool HubPetTouch::IsHit(glm::vec2 point) const {
    const float tolerance = 10 / Screen::PixelsPerUnit();
    const auto* shown = Get<SpineMD>();
    return shown && shown->TryHitCurrentVisiblePixel(point, {tolerance, 0}, {0, tolerance});
}

}  // namespace client
