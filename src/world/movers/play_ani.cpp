/*
 * Turns a simple state into parameters of an Animator, which does the actual movement. The
 * Animator is the one set in the fields or else the first one found below the object. Without one,
 * calls have no visible effect.
 */
#include "world/movers/play_ani.h"

#include "engine/anim/animator.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(PlayAni)

void PlayAni::Started() {
    if (!animator) animator = Object().GetBelow<Animator>();
    SetIdle(aniValue);
}

void PlayAni::SetIdle(int value) {
    // Kept even without an animator, so that Started can apply a value set earlier.
    aniValue = value;
    if (animator) animator->SetInt("Idle", value);
}

void PlayAni::Play(AnimatorState state) {
    using enum AnimatorState;
    // Play may be called before Started has looked for the animator.
    if (!animator) animator = Object().GetBelow<Animator>();
    if (!animator) return;
    switch (state) {
        case Idle:
            return animator->SetFloat("Speed", 0);
        case Run:
            return animator->SetFloat("Speed", 1);
        case Atk01:
        case Atk02:
        case Skill01:
        case Hit:
            // The trigger is named like the enumerator, so renaming one means renaming the
            // animator's parameter too.
            return animator->SetTrigger(std::string(NameOf(state)));
        case Death:
            return animator->SetBool("Death", true);
        case Happy:
            animator->SetFloat("Speed", 0);
            return animator->SetBool("Happy", true);
        case None:
        case Skill02:
            return;
    }
}

}  // namespace client
