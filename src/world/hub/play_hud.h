#pragma once

#include <string>

#include "core/subscriptions.h"
#include "ui/framework/ui_base.h"

namespace client {

/// An earlier screen over the game, which nothing opens any more but the key that asks for it.
class GamePlayUI : public UIBase {
    DESCRIBE(GamePlayUI, UIBase, OPERATIONS(BtnPlayerUI, BtnPetUI, BtnSkill, BtnBackBag, BtnMallShop))

 public:
    struct GamePlayUIData {
        std::string accountID, name;
        int hp = 0, mp = 0;
    };

 private:
    void InitOnceEvents() override;
    void OnData(const Arg& sent);

    void BtnPlayerUI();
    void BtnPetUI();
    void BtnSkill();
    void BtnBackBag();
    void BtnMallShop();

    Subscriptions subscriptions{this};
};

/// Its page about the player.
class PlayerUI : public UIBase {
    DESCRIBE(PlayerUI, UIBase)

 public:
    struct PlayerData {
        std::string playerID, name;
    };

 private:
    void InitOnceEvents() override;
    void OnData(const Arg& sent);

    Subscriptions subscriptions{this};
};

/// Its shop, in which nothing was ever sold.
class MallShopUI : public UIBase {
    DESCRIBE(MallShopUI, UIBase)

 public:
    struct MallShopData {
        std::string playerID, name;
    };

 private:
    void InitOnceEvents() override;
    bool UseDefaultBackTransition() const override { return true; }
    void OnData(const Arg& sent);

    Subscriptions subscriptions{this};
};

}  // namespace client
