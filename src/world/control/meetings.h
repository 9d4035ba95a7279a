#pragma once

#include "core/notify_key.h"
#include "engine/physics/collider.h"

namespace client {

using namespace engine;

class CharacterBase;
struct SceneNpcButton;

/// The player meets somebody: a resident, a creature, a thing or another player. He speaks to who is near, and walks up
/// to who is not.
namespace Meetings {

/// Whom the main camera shows to a finger.
inline const LayerMask everyone = MaskOf({"player", "npc"});
constexpr float sight = 50;

/// Whoever was meant by a tap that hit someone; of several the player chooses one. False when there is nobody to meet.
bool TryMeetTapped(CharacterBase& me, const RayHit& hit);
/// The one for whom the plaza's screen has a button. False when he cannot be spoken to yet.
bool Meet(const SceneNpcButton& who);
/// Another player was tapped, and his card is to show.
inline constexpr NotifyKey::Key<Ref<Player01>> OnClickPlayerIcon{NotifyKey::OnClickPlayerIcon.number};
/// Asks for the card of another player. False for one whom the server does not know.
bool ShowCard(CharacterBase& player);

}  // namespace Meetings

}  // namespace client
