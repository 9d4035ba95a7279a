#include "world/hub/hub_player.h"

#include <array>
#include <numeric>

#include "data/state/data_center.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "net/mud_client_mgr.h"
#include "render/screen_clips.h"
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
    isReady = true;
}

void HubPlayer::ShowName() {
    namePlate->SetTargetName(InfoType::player, Player().Name(), {}, true);
    namePlate->SetTitle(Player().title);
}

void HubPlayer::OnAvatarChange() {
    if (CommonServices::ClientManager().CAvatarChange.guid == Player().Guid()) Dress().Forget();
}

/// He stands still until he wears what the server last told; then he goes on with something else.
Task<> HubPlayer::Dress() {
    const auto run = looks.Begin();
    isReady = false;
    lives.End();
    HideProps();

    const auto& self = *Player().character;
    const auto worn = Player().GetOwnedAvatarData();
    look = std::make_shared<Character>(self.guid, self.name, self.race, self.gender);
    look->UpdateModeAvatar(self.race, self.gender, worn.parts);
    look->UpdateModelInfo();
    try {
        co_await spine->SetSkeletonGraphic(look, false, true);
    } catch (const OperationCancelled&) {  // he puts on something newer
    } catch (const std::exception& error) {
        Log::Error("[HubPlayer] Avatar Spine 載入失敗。exception:{}", error.what());
    }
    if (!run) co_return;
    isReady = true;
    BeginToLive();
}

// ---- what he does

Task<> HubPlayer::Live(Run run) {
    MoveTo(Place());
    int last = -1;
    while (run) {
        HideProps();
        last = Roll(last);
        switch (last) {
            case Rest:
                Act("idle", true);
                co_await Wait(run, Random::Range(2.0f, 5.0f));
                break;
            case Sit:
                co_await SitDown(run);
                break;
            case React:
                if (Random::Range(0, 7) < 6)
                    co_await LookUp(run);
                else
                    co_await HoldPlacard(run);
                co_await Wait(run, 1);
                break;
            case Walk:
                co_await Stroll(run, ClipOf("walk"));
                break;
        }
    }
}

/// By chance, but never the same again.
HubPlayer::Action HubPlayer::Roll(int last) {
    std::array<double, 4> weights{0.35, 0.2, 0.25, 0.6};
    if (last >= 0) weights[size_t(last)] = 0;
    double left = Random::Value() * std::accumulate(weights.begin(), weights.end(), 0.0);
    for (const auto action : {Rest, Sit, React})
        if ((left -= weights[action]) < 0) return action;
    return last == Walk ? React : Walk;
}

Task<> HubPlayer::SitDown(Run run) {
    co_await Wait(run, Act("sit_down"));
    do {
        if (!run) co_return;
        co_await Wait(run, Act("sit_loop"));
    } while (Random::Value() >= 0.5);
}

/// A sign appears over his head, and he wonders at it.
Task<> HubPlayer::LookUp(Run run) {
    const std::string sign = Format("lookup_{0:000}", Random::Range(1, 7));
    const float shown = ShowProp(*lookupSpine, sign, sign);
    Act("lookup");
    co_await Wait(run, std::max(2.3333335f, shown));
}

Task<> HubPlayer::HoldPlacard(Run run) {
    ShowProp(*signSpine, "placard_001", "placard_animation");
    co_await Wait(run, std::max(0.8333334f, Act("placard")));
}

// ---- how it shows

void HubPlayer::MoveTo(glm::vec2 place) {
    auto& plate = namePlate->GetTransform();
    plate.SetLocalPosition(plate.LocalPosition() + glm::vec3(place - Place(), 0));
    HubFigure::MoveTo(place);
}

std::string HubPlayer::ClipOf(std::string_view action) const {
    return PlayerClip(look->gender, action);
}

float HubPlayer::Act(std::string_view action, bool loops) {
    return PlayScreenClip(*spine, ClipOf(action), loops);
}

float HubPlayer::ShowProp(SpineMD& prop, const std::string& skin, const std::string& clip) {
    spine->SetFacing(Facing::Right);  // else the player would read it the wrong way round
    prop.Object().SetActive(true);
    prop.SetAvatarRenderOrder(skin);
    return PlayScreenClip(prop, clip, false);
}

void HubPlayer::HideProps() {
    lookupSpine->Object().SetActive(false);
    signSpine->Object().SetActive(false);
}

}  // namespace client
