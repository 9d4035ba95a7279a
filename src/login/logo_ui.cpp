/*
 * Waits until the animator has entered the logo's state, since only then is its length the right
 * one to wait for, then announces the end.
 */
#include "login/logo_ui.h"

#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"

namespace client {

REGISTER(LogoUI)

Task<> LogoUI::ShowLogo() {
    co_await Until([this] { return animator->State() == "LogoTweenAnimation"; }, this);
    co_await Delay(animator->Length(), this);
    Notify(NotifyKey::SYNC_DONE_LOGO);
    DataCenter::isOnDoneLogoAnimation = true;
}

}  // namespace client
