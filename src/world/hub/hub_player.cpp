/*
 * Keeps the player's figure on the square dressed, named and occupied. Dress ends whatever he is
 * doing, waits for his clothes and then starts Live, which rolls one action after another until
 * its run ends. Packets about what he wears lead back to Dress, so a change of clothes also
 * interrupts the current action. Runs from looks belong to dressing and runs from lives to the
 * actions.
 */
#include "world/hub/hub_player.h"

#include <array>
#include <numeric>

#include "data/state/data_center.h"
#include "engine/base/random.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "net/mud_client_mgr.h"
#include "render/screen_person.h"
#include "render/spine_md.h"
#include "world/actors/character_info.h"

namespace client {

REGISTER(HubPlayer)

void HubPlayer::Enabled() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&HubPlayer::Dress>(packets.CAvatarWear);
    subscriptions.Listen<&HubPlayer::Dress>(packets.CAvatarUnload);
    subscriptions.Listen<&HubPlayer::OnAvatarChange>(packets.CAvatarChange);
    subscriptions.Listen<&HubPlayer::ShowName>(packets.CPropShort.subHandlers[CPropShortType::Title]);
    subscriptions.Listen<&HubPlayer::ShowName>(NotifyKey::RefreshPlayerNameInfo);
    ShowName();
    Dress().Forget();
}

void HubPlayer::Disabled() {
    subscriptions.Clear();
    lives.End();
    looks.End();
    // A Dress that was ended never gets to set this itself.
    isReady = true;
}

void HubPlayer::ShowName() {
    namePlate->SetTargetName(InfoType::player, Player().Name(), {}, true);
    namePlate->SetTitle(Player().title);
}

void HubPlayer::OnAvatarChange() {
    // The packet names whose looks changed; only the player's own matter here.
    if (CommonServices::ClientManager().CAvatarChange.guid == Player().Guid()) Dress().Forget();
}

/// He stands still until he wears what the server last told; then he goes on with something else.
Task<> HubPlayer::Dress() {
    const auto run = looks.Begin();
    isReady = false;
    lives.End();
    person->HideProps();

    co_await person->Dress(Player().GetOwnedAvatarData());
    // Only the latest Dress may report him ready and start his life; an earlier one leaves both to
    // its successor.
    if (!run) co_return;
    isReady = true;
    BeginToLive();
}

// ---- what he does

Task<> HubPlayer::Live(Run run) {
    MoveTo(Place());
    int last = -1;
    while (run) {
        person->HideProps();
        last = Roll(last);
        switch (last) {
            case Rest:
                person->Act("idle", true);
                co_await Wait(run, Random::Range(2.0f, 5.0f));
                break;
            case Sit:
                co_await person->SitDown(run);
                break;
            case React:
                co_await person->React(run);
                break;
            case Walk:
                co_await Stroll(run, person->ClipOf("walk"));
                break;
        }
    }
}

/// By chance, but never the same again.
HubPlayer::Action HubPlayer::Roll(int last) {
    // In the order of the enum; they needn't add up to 1, as the draw is scaled by their sum.
    // After Walk the sum is 0.8, which leaves Rest about 44 %, Sit 25 % and React 31 %.
    std::array<double, 4> weights{0.35, 0.2, 0.25, 0.6};
    if (last >= 0) weights[size_t(last)] = 0;
    double left = Random::Value() * std::accumulate(weights.begin(), weights.end(), 0.0);
    for (const auto action : {Rest, Sit, React})
        if ((left -= weights[action]) < 0) return action;
    // What the first three leave over belongs to Walk: after Rest, a draw of 0.5 * 1.05 = 0.525
    // sinks to 0.325 and 0.075 and ends here. If Walk was last, only rounding can lead here, and
    // React keeps it from being repeated.
    return last == Walk ? React : Walk;
}

// ---- how it shows

void HubPlayer::MoveTo(glm::vec2 place) {
    auto& plate = namePlate->GetTransform();
    // Shifts the plate by the same step as the figure. It must come before the base call, while
    // Place still gives the old position.
    plate.SetLocalPosition(plate.LocalPosition() + glm::vec3(place - Place(), 0));
    HubFigure::MoveTo(place);
}

}  // namespace client
