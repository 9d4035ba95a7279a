/*
 * Shows an effect at each accepted press and hides it once its time is up. Finished effects go
 * back into a pool, from which PlayAt draws before it copies effectFX. Update frees them before it
 * reads the input, so one that has just ended can serve a press in the same frame.
 */
#include "ui/widgets/layout/touch_fx.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/pointer.h"

namespace client {

REGISTER(TouchFX)

void TouchFX::Created() {
    if (effectFX) return effectFX->SetActive(false);
    Log::Warning("沒有找到螢幕特效");
    // Without a pattern PlayAt would have nothing to copy.
    SwitchOn(false);
}

void TouchFX::Update() {
    std::erase_if(activatedFXList, [this](const Playing& playing) {
        if (Clock::Time() <= playing.end) return false;
        playing.effect->SetActive(false);
        pool.push_back(playing.effect);
        return true;
    });
    for (const auto& event : Input::Events())
        if (event.kind == InputEvent::PointerDown && event.pointer >= leftMouse &&
            Pointers::IsOverCanvas(event.pointer))
            PlayAt(event.position);
}

void TouchFX::PlayAt(glm::vec2 screenPoint) {
    const auto place = ScreenToLocal(*fxContainer, screenPoint);
    if (!place) return;
    if (pool.empty()) pool.push_back(&effectFX->Copy(&fxContainer->Object()));
    const auto effect = pool.back();
    pool.pop_back();
    // The place is set first, so the effect appears there straight away.
    effect->GetTransform().SetLocalPosition({*place, 0});
    effect->SetActive(true);
    activatedFXList.push_back({effect, Clock::Time() + duration});
}

}  // namespace client
