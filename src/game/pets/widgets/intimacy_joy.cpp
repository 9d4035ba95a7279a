/*
 * Shows the panel, loads the creature, plays its animation and hides the panel again. Hide ends
 * the current run in `joys`, and Play checks its own `run` after loading, so it stops early once
 * hidden.
 */
#include "game/pets/widgets/intimacy_joy.h"

#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/image.h"
#include "game/pets/pet.h"
#include "render/spine_md.h"

namespace client {

REGISTER(IntimacyJoy)

Task<> IntimacyJoy::Play(std::shared_ptr<const Pet> pet) {
    const auto run = joys.Begin();
    // Runs on every way out, exceptions included, but leaves the panel alone if this run is no
    // longer the current one.
    const ScopeExit leave([this, run] {
        if (run) Hide();
    });
    // Elements count from 1. A 0 wraps round to a huge number, so the one comparison below rejects
    // it too.
    const auto land = size_t(pet->data.Element()) - 1;
    elementBgImage->SwitchOn(land < elementBgSprites.size());
    if (land < elementBgSprites.size()) elementBgImage->SetSprite(elementBgSprites[land]);
    Object().SetActive(true);

    co_await spine->SetSkeletonGraphic({pet, &pet->data}, {}, [run] { return bool(run); });
    if (!run) co_return;
    spine->ScreenSkeleton()->Tracks()->Set(0, "MM_i_happy_001", true);
    animator->SetTrigger("Pet_Intimacy");
    co_await animator->Through("Pet_Intimacy", this);
    if (waitsForTap) co_await Until([run] { return !run; });
}

void IntimacyJoy::Hide() {
    joys.End();
    Object().SetActive(false);
}

}  // namespace client
