/*
 * Answers a released pointer, unless the UI claims it, with a popup and the icon's tween when a
 * ray through it meets layerMask near the player.
 */
#include "world/control/touch_bonus.h"

#include <glm/geometric.hpp>

#include "app/const.h"
#include "core/click_tool.h"
#include "core/string_tool.h"
#include "data/state/neighbours.h"
#include "engine/device/input.h"
#include "engine/scene/register.h"
#include "net/protocol_func.h"
#include "ui/widgets/tweens/tween_animation.h"
#include "world/control/walk_goal.h"

namespace client {

REGISTER(TouchBonus)

void TouchBonus::Update() {
    constexpr float sight = 100;
    if (!Input::WasReleased(leftMouse) || ClickTool::IsPointerInputBlockedByUI()) return;
    const auto hit = WalkGoal::HitAt(Input::PointerPosition(), sight, layerMask);
    // Two limits apply: sight runs along the ray from the camera, this one from the player to the
    // point that was hit.
    if (!hit || glm::distance(hit->point, Const::Get().playerPos) >= touchMaxDistance) return;
    if (auto* events = IUiEvents::Current())
        events->CMsgUI(int(ProtocolFunc::CMsgUIType::MSG_UI_POPUP),
                       InLanguage("點擊放置收益樹", "What the farm earns grows on this tree"), nullptr);
    if (bonusIcon) bonusIcon->PlayTween(true);
}

}  // namespace client
