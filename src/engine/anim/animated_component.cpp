/*
 * Keeps one process-wide list of enabled animated components and runs Animate on them in the frame
 * loop's animation step.
 */
#include "engine/anim/animated_component.h"

#include "engine/base/process_state.h"
#include "engine/base/unhandled_error.h"
#include "engine/scene/frame.h"
#include "engine/scene/hook_list.h"
#include "engine/scene/register.h"

namespace engine {

REGISTER(AnimatedComponent)

namespace {

ProcessState<HookList> moving;
const Frame::Step animations{Frame::Place::Animation, &AnimatedComponent::AnimateAll};

}  // namespace

void AnimatedComponent::AnimateAll() {
    // The cast holds because this list is private to the file and is filled in
    // AnimatedComponent::Enabled alone.
    moving->Run([](Component& component) {
        Guard([&] { return component.Place() + ".Animate"; },
              [&] { static_cast<AnimatedComponent&>(component).Animate(); });
    });
}

void AnimatedComponent::Enabled() {
    moving->Add(*this, Type().lateOrder);
}

void AnimatedComponent::Disabled() {
    moving->Remove(*this);
}

}  // namespace engine
