/*
 * Three screens that listen for their data and write it to the log; none of them puts it on
 * display here. The buttons of GamePlayUI lead on to other screens, mostly by notification, while
 * the shop is asked of the UI manager directly.
 */
#include "world/hub/play_hud.h"

#include "core/notify_key.h"
#include "core/notify_proxy.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(GamePlayUI)
REGISTER(PlayerUI)
REGISTER(MallShopUI)

void GamePlayUI::InitOnceEvents() {
    subscriptions.Listen<&GamePlayUI::OnData>(NotifyKey::SET_GAMEPLAY_UI_DATA);
}

void GamePlayUI::OnData(const Arg& sent) {
    // The sender must pass exactly this type in the Arg, as must those of the other two screens.
    const auto data = sent.To<GamePlayUIData>();
    Log::Info("[GamePlay介面] AccoutID:{}, Name:{}, HP:{}, MP:{}", data.accountID, data.name, data.hp, data.mp);
}

void GamePlayUI::BtnPlayerUI() {
    Notify(NotifyKey::CheckShowUI, UIType::PlayerUI, true);
}

void GamePlayUI::BtnPetUI() {
    Notify(NotifyKey::CheckShowUI, UIType::BackpackUI, true);
}

void GamePlayUI::BtnSkill() {
    Notify(NotifyKey::CheckShowUI, UIType::SkillUI, true);
}

void GamePlayUI::BtnBackBag() {
    // Shares the pet button's way to BackpackUI, so a change there changes this button too.
    BtnPetUI();
}

void GamePlayUI::BtnMallShop() {
    UI().ShowFirstWithUITransition(UIType::MallShopUI).Forget();
}

void PlayerUI::InitOnceEvents() {
    subscriptions.Listen<&PlayerUI::OnData>(NotifyKey::SET_PLAYER_UI_DATA);
}

void PlayerUI::OnData(const Arg& sent) {
    const auto data = sent.To<PlayerData>();
    Log::Info("[PlayerUI] playerID:{}, Name:{}", data.playerID, data.name);
}

void MallShopUI::InitOnceEvents() {
    subscriptions.Listen<&MallShopUI::OnData>(NotifyKey::SET_MALLSHOP_DATA);
}

void MallShopUI::OnData(const Arg& sent) {
    const auto data = sent.To<MallShopData>();
    Log::Info("[MallShopUI] playerID:{}, Name:{}", data.playerID, data.name);
}

}  // namespace client
