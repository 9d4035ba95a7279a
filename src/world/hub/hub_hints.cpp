/*
 * Switches the pointing hands on and off as UiHint notifications ask. Each names a key, which
 * Refresh translates into one or two hands; UiHintClose puts them all out.
 */
#include "world/hub/hub_hints.h"

#include "engine/base/log.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(HubHints)

void HubHints::Created() {
    subscriptions.Listen<&HubHints::Refresh>(NotifyKey::UiHint);
    subscriptions.Listen<&HubHints::CloseAll>(NotifyKey::UiHintClose);
    // Hands left active in the scene are put out until a hint asks for them.
    CloseAll();
}

void HubHints::Refresh(const std::string& key, bool isShown) {
    // Where the button lies inside the menu, the key also moves the menu's own hand.
    const std::map<std::string_view, std::vector<SceneObject*>> hands{
        {"eprofile", {playerInfoHint.Get()}},
        {"bag_main", {menuHint.Get(), itemBagHint.Get()}},
        {"bag_pet_equ", {mobBagHint.Get()}},
        {"ui_gacha_main", {gachaHint.Get()}},
        {"ui_team", {teamEditHint.Get()}},
        {"ui_quest", {menuHint.Get(), questHint.Get()}},
        {"handbook", {menuHint.Get(), handbookHint.Get()}},
        {"menu", {menuHint.Get()}},
    };
    const auto found = hands.find(key);
    if (found == hands.end()) return Log::Info(" MainUI 任務引導提示介面 : {}, 不存在!!! ", key);
    for (auto* hand : found->second) hand->SetActive(isShown);
}

void HubHints::CloseAll() {
    // A hand that isn't assigned is passed over.
    for (const auto& hand : {playerInfoHint, mobBagHint, menuHint, itemBagHint, shopHint, gachaHint, teamEditHint,
                             questHint, handbookHint})
        if (hand) hand->SetActive(false);
}

}  // namespace client
