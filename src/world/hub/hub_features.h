#pragma once

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// What the buttons of the hub open. Some features are kept by residents of the village, and only the server knows what
/// they offer.
class HubFeatures : public Component {
    DESCRIBE(HubFeatures, Component,
             OPERATIONS(ShowPlayerInfo, EditTeam, ShowPet, ShowGacha, ShowShop, ShowBonus, ShowMiniMap, ShowPetUp,
                        ShowDailyCheck, ShowSetting, ShowMail, ShowQuest, ShowBag, ShowBook, ShowFashion, ShowWhisper,
                        ShowGuild, ShowActivityListUI, ShowUnLock, ShowMelee, ShowBuff, ShowChainGift, EnterMainScene,
                        EnterPlazaArea))

 public:
    void ShowPlayerInfo();
    void EditTeam();
    void ShowPet();
    void ShowGacha();
    void ShowShop();
    void ShowBonus();
    void ShowMiniMap();
    void ShowPetUp();
    void ShowDailyCheck();
    void ShowSetting();
    void ShowMail();
    void ShowQuest();
    void ShowBag();
    void ShowBook();
    void ShowFashion();
    void ShowWhisper();
    void ShowGuild();
    void ShowActivityListUI();
    void ShowUnLock();
    void ShowMelee();
    void ShowBuff();
    void ShowChainGift();

    /// Between the village and the plaza.
    void EnterMainScene();
    void EnterPlazaArea();

    /// Goes to a resident: he speaks, does at once what he is there for, or the server answers in his place.
    static void ClickNpcEntry(const std::string& npcId);

    /// What hubs of every kind play when they are pressed.
    static void PlayClick();
};

}  // namespace client
