/*
 * Dresses a player's character on a screen and plays its movements, with a sign or placard beside
 * it. Act remembers the last movement even when no skeleton is there yet, and Dress makes up for
 * it after loading. The longer scenes wait for the length that each clip reports, and check their
 * run between steps. Props stay visible until HideProps is called.
 */
#include "render/screen_person.h"

#include "engine/anim/skeleton.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "render/screen_clips.h"
#include "render/spine_md.h"

namespace client {

REGISTER(ScreenPerson)

Task<> ScreenPerson::Dress(AvatarData look) {
    // Set before the wait, so that ClipOf already names the clips of the new look while it loads.
    gender = look.gender;
    const auto character = std::make_shared<Character>(look.guid, "", look.race, look.gender);
    character->UpdateModeAvatar(look.race, look.gender, look.parts);
    character->UpdateModelInfo();
    try {
        co_await spine->SetSkeletonGraphic(character, {.isAutoPlayIdle = false});
        const auto* tracks = spine->ScreenSkeleton()->Tracks();
        // Only an empty track gets the remembered movement; one that is already playing is not
        // begun again.
        if (tracks && !tracks->Current(0) && !lastMovement.empty()) Act(lastMovement, lastLoops);
    } catch (const OperationCancelled&) {  // he puts on something newer
    } catch (const std::exception& error) {
        Log::Error("[ScreenPerson] Avatar Spine 載入失敗。guid:{}, exception:{}", look.guid, error.what());
    }
}

std::string ScreenPerson::ClipOf(std::string_view movement) const {
    return PlayerClip(gender, movement);
}

float ScreenPerson::Act(std::string_view movement, bool loops) {
    lastMovement = movement;
    lastLoops = loops;
    return PlayScreenClip(*spine, ClipOf(movement), loops, mixSeconds);
}

void ScreenPerson::ActOnce(std::string_view movement) {
    // Idle is queued behind the movement on the same track, and only if that movement really
    // started.
    if (Act(movement) > 0) spine->ScreenSkeleton()->Tracks()->Add(0, ClipOf("idle"), true);
}

Task<> ScreenPerson::SitDown(Run run) {
    co_await Delay(Act("sit_down"), this);
    do {
        // Checked before every round, so a stopped run begins no further loop. Otherwise sit_loop
        // plays at least once, and again after each draw of 0.5 or more.
        if (!run) co_return;
        co_await Delay(Act("sit_loop"), this);
    } while (Random::Value() >= 0.5);
}

Task<> ScreenPerson::React(Run run) {
    co_await Delay(Random::Range(0, 7) < 6 ? LookUp() : HoldPlacard(), this);
    if (run) co_await Delay(1, this);
}

float ScreenPerson::LookUp() {
    // The name serves as both skin and clip: a draw of 3 gives "lookup_003".
    const std::string look = Format("lookup_{0:000}", Random::Range(1, 7));
    const float shown = ShowProp(*signSpine, look, look);
    Act("lookup");
    return std::max(2.3333335f, shown);
}

float ScreenPerson::HoldPlacard(const std::string& skin, const std::string& clip) {
    ShowProp(*placardSpine, skin, clip);
    // A placard clip of 0.5 seconds, or one that could not play and gives 0, still counts as
    // 0.8333334.
    return std::max(0.8333334f, Act("placard"));
}

float ScreenPerson::ShowProp(SpineMD& prop, const std::string& skin, const std::string& clip) {
    spine->SetFacing(Facing::Right);  // else the player would read it the wrong way round
    prop.Object().SetActive(true);
    prop.SetAvatarRenderOrder(skin);
    return PlayScreenClip(prop, clip, false);
}

void ScreenPerson::HideProps() {
    for (const auto& prop : {signSpine, placardSpine})
        if (prop) prop->Object().SetActive(false);
}

}  // namespace client
