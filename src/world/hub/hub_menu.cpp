/*
 * Slides the hub's menu in and out and fills in the player's name and beast master progress. One
 * tween, slide, serves both directions, and a new slide kills the one before. The menu stays
 * active until the slide out has ended, so isLeaving tells a closing menu from an open one.
 * Notifications and server data refresh the texts in between.
 */
#include "world/hub/hub_menu.h"

#include <algorithm>

#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/training/beast_master_data.h"
#include "net/mud_client_mgr.h"
#include "world/hub/hub_features.h"

namespace client {

REGISTER(HubMenu)

void HubMenu::Created() {
    _buttonGroupMenu->SetActive(false);
    subscriptions.Listen<&HubMenu::HideMainUIMenuImmediately>(NotifyKey::HideMainUIMenu);
    subscriptions.Listen<&HubMenu::RefreshMenuPlayerInfo>(NotifyKey::RefreshPlayerNameInfo);
    subscriptions.Listen<&HubMenu::RefreshMenuBeastMasterInfo>(CommonServices::ClientManager().CBeastMaster);
}

/// A slide that is cut off has reached its end.
void HubMenu::Disabled() {
    slide.Complete();
}

void HubMenu::ShowMenu() {
    HubFeatures::PlayClick();
    Notify(NotifyKey::UiHint, "menu", false);
    // A menu on its way out still counts as open, so a press during that time is ignored by
    // HideMainUIMenu.
    if (IsOpen()) return HideMainUIMenu();
    // Starts one panel width to the side: a panel 400 wide slides from x 400 to 0.
    menuPopupPanel->SetAnchoredPosition({menuPopupPanel->Width(), menuPopupPanel->AnchoredPosition().y});
    _buttonGroupMenu->SetActive(true);
    RefreshMenuPlayerInfo();
    RefreshMenuBeastMasterInfo();
    Slide(0, {});
}

void HubMenu::HideMainUIMenu() {
    if (!IsOpen() || isLeaving) return;
    Slide(menuPopupPanel->Width(), [this] { HideMainUIMenuImmediately(); });
    // The hub behind it grows bright again meanwhile; the next opening dims it anew.
    if (auto* shade = _buttonGroupMenu->Get<Image>()) TweenAlpha(*shade, 0, menuPopupSlideDuration).SetUnscaled();
    isLeaving = true;
}

void HubMenu::HideMainUIMenuImmediately() {
    // Also reached from the notification in the middle of a slide, so the tween is stopped and
    // isLeaving reset; otherwise the next HideMainUIMenu would do nothing.
    slide.Kill();
    isLeaving = false;
    _buttonGroupMenu->SetActive(false);
}

void HubMenu::Slide(float to, std::function<void()> end) {
    slide.Kill();
    slide = TweenAnchoredPosition(*menuPopupPanel, {to, menuPopupPanel->AnchoredPosition().y}, menuPopupSlideDuration)
                .SetEase(Ease::OutSine)
                .SetUnscaled()
                .OnComplete(std::move(end));
}

void HubMenu::RefreshMenuPlayerInfo() {
    menuPlayerNameText->SetText(Player().Name());
}

void HubMenu::RefreshMenuBeastMasterInfo() {
    const auto& master = *Player().beastMasterData;
    const int needed = master.PlayerNowMaxExp;
    menuBeastMasterLvText->SetText(std::to_string(master.PlayerLv));
    menuBeastMasterCurrentExpText->SetText(std::to_string(master.PlayerExp));
    menuBeastMasterMaxExpText->SetText(needed > 0 ? std::to_string(needed) : "Max");
    // With 150 of 600 points the bar is a quarter full. A needed amount of zero or less means the
    // top level: the bar is full, and the division is never made.
    menuBeastMasterExpScrollbar->SetSize(needed > 0 ? std::clamp(float(master.PlayerExp) / float(needed), 0.f, 1.f)
                                                    : 1);
}

}  // namespace client
