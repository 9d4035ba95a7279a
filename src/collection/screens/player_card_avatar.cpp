/*
 * Dresses a figure from avatar data and keeps it in its idle clip, with a wave on request. Show
 * builds a temporary Character, waits for its skeleton, and only then records the model that Wave
 * depends on.
 */
#include "collection/screens/player_card_avatar.h"

#include "data/state/data_center.h"
#include "engine/anim/skeleton.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "render/screen_clips.h"
#include "render/spine_md.h"

namespace client {

REGISTER(PlayerCardAvatar)

Task<> PlayerCardAvatar::Show(AvatarData look, std::string hairBelow) {
    // Tells after the wait whether the component still exists, before any member is touched.
    const Ref<PlayerCardAvatar> self(this);
    const auto character = std::make_shared<Character>(look.guid, "", look.race, look.gender);
    character->UpdateModeAvatar(look.race, look.gender, look.parts);
    if (character->defaultHair.empty()) character->defaultHair = hairBelow;
    character->UpdateModelInfo();
    try {
        co_await spine->SetSkeletonGraphic(character, false, true);
    } catch (const OperationCancelled&) {
        co_return;  // he puts on something newer
    } catch (const std::exception& error) {
        co_return Log::Error("no figure on the card: {}", error.what());
    }
    // Stores the new name and compares the old one: the same model again leaves the running clip
    // alone, while the first one differs from the empty name and starts idle.
    if (!self || std::exchange(model, character->AddressableName) == character->AddressableName) co_return;
    gender = look.gender;
    PlayScreenClip(*spine, PlayerClip(gender, "idle"), true);
}

Task<> PlayerCardAvatar::ShowSelf() {
    return Show(Player().GetOwnedAvatarData(), Player().GetOwnedDefaultHair());
}

void PlayerCardAvatar::Wave() {
    // Idle is queued behind the wave only if the wave really started.
    if (!model.empty() && PlayScreenClip(*spine, PlayerClip(gender, "wave"), false) > 0)
        spine->ScreenSkeleton()->Tracks()->Add(0, PlayerClip(gender, "idle"), true);
}

}  // namespace client
