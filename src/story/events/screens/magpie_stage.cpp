/*
 * Plays on the bridge what the server's data says the player has found. SetOut sends him walking;
 * the next Refresh plays the find as an arrival if he was out, and otherwise puts it in place at
 * once. Each Play has a run of `acts`, and after its waits it checks whether that run still holds,
 * so that an older one does not go on beside a newer. Once the find is there `isAtRest` turns true
 * and `changed` is raised, while the idle or happy acts go on until the run ends.
 */
#include "story/events/screens/magpie_stage.h"

#include "collection/player_card_data.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/base/random.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "render/screen_person.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(MagpieStage)

namespace {

/// Who or what is not there by then appears later; it can be claimed all the same.
constexpr double mostSecondsToLoad = 10;

}  // namespace

void MagpieStage::Created() {
    // Read before anything slides, since SlideIn moves these roots and needs to know where they
    // belong.
    encounterPlace = encounterPlayerRoot->AnchoredPosition();
    getItemPlace = getItemRoot->AnchoredPosition();
    subscriptions.Listen<&MagpieStage::Refresh>(NotifyKey::RefreshMeetingMagpieBridge);
    Extensions::On(*encounterPlayerCardButton,
                   [] { PlayerCardData::Request(Player().meetingMagpieBridgeData->Player.guid); });
}

void MagpieStage::Disabled() {
    acts.End();
    arrival.Kill();
    // Forgetting that he was out means that a find which comes while the stage is hidden is simply
    // there when it is shown again.
    isOut = isAtRest = false;
}

void MagpieStage::SetOut() {
    // The old run has to end first, or it could bring its find back after Clear.
    acts.End();
    Clear();
    isOut = true;
    player->Act("walk", true);
}

void MagpieStage::Refresh() {
    // Nothing is lost while inactive, since Enabled refreshes.
    if (Object().IsActive()) Play(acts.Begin()).Forget();
}

Task<> MagpieStage::UntilAtRest() {
    co_await Until([this] { return isAtRest; }, this);
}

Task<> MagpieStage::Play(Run run) {
    using enum Found::ActivityState;
    // A copy, so that one run shows one find throughout, even if the player's data changes during
    // its waits.
    const Found found = *Player().meetingMagpieBridgeData;
    // The walk is used up by the first refresh, whatever it brings. Out and with an encounter,
    // `comes` is true; a second refresh with the same encounter shows it in place.
    const bool comes = std::exchange(isOut, false) && found.State != Idle;
    Clear();
    if (!comes) player->Act("idle", true);
    const auto loading = Load(found, comes);
    co_await HoldsWithin(mostSecondsToLoad, [loading] { return loading.IsDone(); });
    if (!run) co_return;

    if (found.State == Encounter) co_await Meet(run, comes);
    if (found.State == GeneralReward) co_await Receive(run, comes);
    if (!run) co_return;
    // Has to come before the acts below, which loop until the run ends; after them the page would
    // wait in vain.
    SetAtRest(true);
    if (found.State == Idle) co_await PassTime(run);
    if (found.State == GeneralReward) co_await BeHappy(run);
}

/// Only the player is there.
void MagpieStage::Clear() {
    // A slide still under way would go on moving its root.
    arrival.Kill();
    player->HideProps();
    encounterPlayerRoot->Object().SetActive(false);
    getItemRoot->Object().SetActive(false);
    generalRewardItem->Object().SetActive(false);
    SetAtRest(false);
}

void MagpieStage::SetAtRest(bool value) {
    isAtRest = value;
    encounterPlayerCardButton->SetInteractable(value && IsValid(Player().meetingMagpieBridgeData->Player.guid));
    changed();
}

/// Whoever has just walked keeps what he wears.
Task<> MagpieStage::Load(const Found& found, bool comes) {
    using enum Found::ActivityState;
    std::vector<Task<>> loads;
    if (!comes) loads.push_back(player->Dress(Player().GetOwnedAvatarData()));
    if (found.State == Encounter) {
        encounterPlayerIdText->SetText(found.PlayerName);
        loads.push_back(encounterPlayer->Dress(found.Player));
    }
    if (found.State == GeneralReward)
        loads.push_back(generalRewardItem->SetItemAsync(found.RewardItemId, found.RewardAmount, {.showInfoUI = true}));
    return All(std::move(loads));
}

// ---- what he finds

Task<> MagpieStage::Meet(Run run, bool comes) {
    encounterPlayerRoot->SetAnchoredPosition(encounterPlace);
    encounterPlayerRoot->Object().SetActive(true);
    if (comes) {
        encounterPlayer->Act("walk", true);
        // He walks in from 400 to the right of his place.
        co_await SlideIn(encounterPlayerRoot, encounterPlace, 400);
        if (!run) co_return;
    }
    player->Act("wave", true);
    encounterPlayer->Act("wave", true);
}

/// A magpie carries the present in, and leaves it there.
Task<> MagpieStage::Receive(Run run, bool comes) {
    constexpr const char* bringing = "BG_024";
    if (comes) {
        // The icon gets its sprite in Load, which is why Play waits for that first.
        getItemImage->SetSprite(generalRewardItem->icon->GetSprite());
        getItemRoot->SetAnchoredPosition(getItemPlace);
        getItemRoot->Object().SetActive(true);
        // At speed 0, advancing by 0 puts the magpie into the first pose of the clip without
        // running it, so that the bounds measured next are those of that pose.
        getItemAnimator->SetSpeed(0);
        getItemAnimator->Play(bringing);
        getItemAnimator->Advance(0);
        // From the magpie's left edge to the right edge of the stage: with these at 120 and 500 it
        // starts 380 further right, just out of sight.
        co_await SlideIn(getItemRoot, getItemPlace, Rect().Bounds().Right() - getItemRoot->BoundsIn(GetTransform()).x);
        if (!run) co_return;
        getItemAnimator->SetSpeed(1);
        co_await getItemAnimator->Through(bringing, this);
        if (!run) co_return;
        getItemRoot->Object().SetActive(false);
    }
    // Reached at once when nothing is to be seen coming: the present then lies there without a
    // magpie.
    generalRewardItem->Object().SetActive(true);
}

Task<> MagpieStage::SlideIn(Ref<RectTransform> what, glm::vec2 place, float distance) {
    what->SetAnchoredPosition(place + glm::vec2(distance, 0));
    // Kept in a member so that Clear and Disabled can stop it.
    arrival = TweenAnchoredPosition(*what, place, 0.5f);
    arrival.SetEase(Ease::OutQuad);
    return arrival.Ended(this);
}

// ---- what he does meanwhile

Task<> MagpieStage::PassTime(Run run) {
    while (run) {
        // Takes away what the last act may have left in his hands.
        player->HideProps();
        player->Act("idle", true);
        co_await Delay(8, this);
        if (!run) co_return;
        // Three times in ten he sits down, otherwise he reacts; the run goes along so that these
        // acts can end with it.
        co_await (Random::Value() < 0.3 ? player->SitDown(run) : player->React(run));
    }
}

// Repeats the act for as long as the run holds, waiting each time for the seconds that Act
// returns.
Task<> MagpieStage::BeHappy(Run run) {
    while (run) co_await Delay(player->Act("happy"), this);
}

}  // namespace client
