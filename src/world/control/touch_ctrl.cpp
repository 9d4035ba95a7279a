/*
 * Follows one press from the moment the pointer goes down until it is lifted, and sorts it into a
 * tap or a long press. In Update, BeginPress notes where and on whom it began, FollowPress may
 * make it long, TryTap looks for somebody to meet at its release, and WalkByPointer turns the rest
 * into walking unless the virtual pad is in use. A dialogue, a hold on movement or a second finger
 * drops the press.
 */
#include "world/control/touch_ctrl.h"

#include <glm/geometric.hpp>

#include "app/const.h"
#include "app/move_hold.h"
#include "core/click_tool.h"
#include "core/settings/player_setting.h"
#include "engine/base/clock.h"
#include "engine/device/input.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/character_ctrl.h"
#include "world/control/walk_goal.h"

namespace client {

REGISTER(TouchCtrl)

namespace {

std::optional<RayHit> SomeoneAt(glm::vec2 pointer, LayerMask who = Meetings::everyone) {
    return WalkGoal::HitAt(pointer, Meetings::sight, who);
}

}  // namespace

void TouchCtrl::Started() {
    subscriptions.Listen<&TouchCtrl::RemoveMoveVFX>(NotifyKey::RemoveMoveVFX);
    subscriptions.Listen<&TouchCtrl::LetTalkAgain>(NotifyKey::SYNC_RECONNECT);
}

/// Whoever was spoken to before the connection was lost does not answer any more.
void TouchCtrl::LetTalkAgain() {
    UI().TryUnlockDialogueTouchAfterNonDialogueResponse("SYNC_RECONNECT");
}

void TouchCtrl::Update() {
    auto& world = Const::Get();
    const bool isBlocked = ClickTool::IsPointerInputBlockedByUI();
    if (world.isDialogue || UI().CheckIsShowing(UIType::DialogueUI)) return press.reset();
    auto* me = CharacterCtrl::GetMePlayer();
    if (!CanMove() || !me) return press.reset();

    // Taken before BeginPress, so it speaks of a press from earlier frames. A long one keeps
    // steering when the finger slides over the UI; a short one pauses there, and its release over
    // the UI is no tap.
    const bool steers = press && press->isLong && Input::IsDown(leftMouse);
    if (!isBlocked && Input::WasPressed(leftMouse)) BeginPress(*me);
    if (press && (!isBlocked || steers)) {
        // This order matters: TryTap reads isLong, and a tap that met somebody must end the press
        // before WalkByPointer can make a walk of it.
        FollowPress();
        if (TryTap(*me)) return press.reset();
        if (!PlayerSetting::Display::UseVirtualGamePad()) WalkByPointer(*me);
    }
    // Two fingers are for the camera.
    if (Input::WasReleased(leftMouse) || Input::Touches().size() > 1) press.reset();
    world.cameraAutoZoomSpeed = 0.02f;
}

void TouchCtrl::BeginPress(const CharacterBase& me) {
    press = {.position = Input::PointerPosition(), .time = Clock::UnscaledTime()};
    const auto hit = SomeoneAt(press->position, MaskOf({"player"}));
    auto* player = hit ? hit->collider->Object().GetAbove<CharacterBase>() : nullptr;
    if (!player || player == &me) return;
    press->player = player;
    if (!PlayerSetting::Display::UseVirtualGamePad()) CharacterCtrl::Instance()->StopMePlayerMove(true);
}

void TouchCtrl::FollowPress() {
    constexpr double longSeconds = 0.2;
    constexpr float longPixels = 60;
    if (!Input::IsDown(leftMouse)) return;
    // Once long, a press stays long. After 0.1 seconds, 70 pixels make it long and 20 do not.
    press->isLong = press->isLong || Clock::UnscaledTime() - press->time >= longSeconds ||
                    glm::distance(Input::PointerPosition(), press->position) >= longPixels;
}

/// False when nobody is there, or nobody who minds.
bool TouchCtrl::TryTap(CharacterBase& me) {
    constexpr double pause = 1;
    constexpr float mostPixels = 50;
    if (!Input::WasReleased(leftMouse) || press->isLong) return false;
    // A tap that comes too soon does not move lastTap: after one at 0 seconds, another at 0.6
    // meets nobody, but one at 1.1 counts again.
    if (lastTap && Clock::UnscaledTime() - *lastTap < pause) return false;
    lastTap = Clock::UnscaledTime();
    const auto pointer = Input::PointerPosition();
    if (glm::distance(pointer, press->position) >= mostPixels) return false;

    const auto hit = SomeoneAt(pointer);
    // Nobody is under the finger now, but the player on whom the press began may have walked on,
    // and his card is still meant.
    if (!hit) return press->player && Meetings::ShowCard(*press->player);
    const auto* player = hit->collider->Object().GetAbove<CharacterBase>();
    if (player == &me) return false;
    return Meetings::TryMeetTapped(me, *hit) || (!player && WalkTo(hit->point));
}

/// From the first frame of a press on: the player goes where the finger is, until it leaves. A short one leads nowhere
/// while it is on somebody.
void TouchCtrl::WalkByPointer(CharacterBase& me) {
    const bool isOver = !Input::IsDown(leftMouse);
    const auto pointer = Input::PointerPosition();
    // A long press leads until it is lifted. A short one needs a start on no other player and
    // nobody under the finger.
    if (press->isLong ? isOver : press->player || SomeoneAt(pointer)) return;
    const auto place = me.GetTransform().Position();
    const auto ground = WalkGoal::GroundAt(pointer, place);
    if (!ground) return;
    // Comes before WalkTo, which reads autoWalk to choose how the goal is found and would
    // otherwise treat this as the old walk.
    Const::Get().StopAutoWalk();
    if (WalkTo(*ground)) Const::Get().aiStartPos = place;
}

}  // namespace client
