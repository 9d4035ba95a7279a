/*
 * Opens a small panel for a tapped player and closes it on the next press outside the canvas, on
 * its close button or after asking for the card. Only the panel is switched off, not the component
 * itself, which keeps listening for the next tap.
 */
#include "collection/screens/other_player_info.h"

#include "collection/player_card_data.h"
#include "engine/base/clock.h"
#include "engine/scene/register.h"
#include "engine/ui/pointer.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/icons/player_icon.h"
#include "world/actors/player01.h"
#include "world/control/meetings.h"

namespace client {

REGISTER(OtherPlayerInfo)

void OtherPlayerInfo::Created() {
    Close();
    subscriptions.Listen<&OtherPlayerInfo::SetData>(Meetings::OnClickPlayerIcon);
    Extensions::On(*cardBtn, [this] { OnClickPlayerCard(); });
    Extensions::On(
        *closeBtn, [this] { Close(); }, ButtonClickSoundType::Close);
}

void OtherPlayerInfo::Update() {
    // A panel opened in frame 100 ignores the presses of frame 100; otherwise the tap that opened
    // it could close it at once.
    if (!panel->IsActive() || openedAt == Clock::Frame()) return;
    for (const auto& event : Input::Events())
        if (event.kind == InputEvent::PointerDown && !Pointers::IsOverCanvas(event.pointer)) Close();
}

void OtherPlayerInfo::SetData(const Ref<Player01>& player) {
    shown = player->record;
    openedAt = Clock::Frame();
    playerIcon->SetUp(shown->picture, shown->frame, shown->guid);
    ShowAsWritten(*palyerName, shown->name);
    panel->SetActive(true);
}

void OtherPlayerInfo::OnClickPlayerCard() {
    PlayerCardData::RequestInWorld(shown->guid, shown->oid);
    Close();
}

}  // namespace client
