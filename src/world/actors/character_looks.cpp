/*
 * Puts clothing packets into the cached Character of a player, then has the CharacterBase in the
 * scene, if there is one, redraw itself from that. The cache entry is changed first and the figure
 * after it. Whole outfits are compared and replaced at once, while single parts all go through
 * ChangeAvatarPart. Emotes leave the cache alone: their row gives the movement, the variant and
 * the firework.
 */
#include "core/common_services.h"
#include "data/tables/rows/interaction.h"
#include "data/tables/table.h"
#include "engine/base/format.h"
#include "net/mud_client_mgr.h"
#include "render/spine_md.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/emotes.h"

// What players wear, and what they do for others to see.
namespace client {

// ---- clothes

const Character* CharacterCtrl::FindLook(const std::string& guid) const {
    const auto shown = charCaches.find(guid);
    return shown == charCaches.end() ? nullptr : shown->second.character.get();
}

void CharacterCtrl::CCAvatarList(const DataPacket::CAvatarList& packet) {
    const AvatarIds parts{packet.hat,  packet.hair,  packet.face,      packet.suit,       packet.back,
                          packet.left, packet.right, packet.floatings, packet.expression, packet.ear};
    const auto shown = charCaches.find(packet.guid);
    // An outfit equal to the one worn ends here, so a repeated packet rebuilds nothing.
    if (shown == charCaches.end() || shown->second.character->GetAvatarPartIds() == parts) return;
    auto& look = *shown->second.character;
    // Must be read before the update, which may leave defaultHair empty; only then is the earlier
    // one put back.
    const auto hairBelow = look.defaultHair;
    look.UpdateModeAvatar(look.race, look.gender, parts);
    if (look.defaultHair.empty()) look.defaultHair = hairBelow;
    if (auto* player = characters.Find(packet.guid)) player->RefreshLook();
}

void CharacterCtrl::CAvatarChange(const DataPacket::CAvatarChange& packet) {
    ChangeAvatarPart(packet.guid, packet.idx, packet.model);
}

/// The packet names the thing, not the player.
void CharacterCtrl::CAvatarWear(const DataPacket::CAvatarWear& packet) {
    ChangeAvatarPart(CommonServices::myGuid(), packet.idx, packet.guid);
}

void CharacterCtrl::CAvatarUnload(const DataPacket::CAvatarUnload& packet) {
    ChangeAvatarPart(CommonServices::myGuid(), packet.idx, "");
}

void CharacterCtrl::ChangeAvatarPart(const std::string& guid, int index, const std::string& model) {
    const auto shown = charCaches.find(guid);
    if (shown == charCaches.end()) return;
    shown->second.character->ApplyAvatarPart(index, model);
    // A look can be cached with no figure in the scene; then only the cache changes.
    if (auto* player = characters.Find(guid)) player->RefreshLook();
}

void CharacterCtrl::RefreshLooks() {
    for (auto* player : characters.All()) player->RefreshLook();
}

// ---- emotes

void CharacterCtrl::CAnimation(const DataPacket::CAnimation& packet) {
    auto* player = characters.Find(packet.guid);
    // A cmd_list that is not a number is looked up as row 0.
    const auto* row = Find<interaction>(ToNumber<int>(packet.cmd_list).value_or(0));
    if (!player || !row) return;
    const auto emote = Emote::Of(row->interact_ID);
    // The variant is set before the movement starts: "placard_002" sets actionIndex to 2 and then
    // plays "placard".
    player->record->actionIndex = emote.variant;
    player->PlayAniName(emote.movement);
    LightFirework(player->spineMD, row->interact_effect, packet.guid == CommonServices::myGuid());
}

}  // namespace client
