#pragma once

#include <string>
#include <vector>

#include "core/subscriptions.h"
#include "engine/scene/second_ticker.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

class ButtonPlus;
class HubPet;
class HubPlayer;
class NoticeItem;
class SpineMD;
class UnlockIconAnimation;

/// The name and the title of a resident on a board.
class MainHubNpcTitle : public Component {
    DESCRIBE(MainHubNpcTitle, Component, FIELDS(npcId, titleText, OPTIONAL(subText), applyOnEnable))

 public:
    void Apply(const std::string& id);

 private:
    void Enabled() override;

    std::string npcId;
    Ref<Label> titleText, subText;
    bool applyOnEnable = true;
};

/// A third of the hub's land: houses, each of which stands for a part of the game.
class HubPage : public Component {
    DESCRIBE(HubPage, Component)

 public:
    struct House {
        const char* npcId;  ///< who answers there
        ButtonPlus* button;
    };
    virtual std::vector<House> Houses() const = 0;
    /// Null for someone who doesn't live here.
    virtual ButtonPlus* HouseOf(const std::string& npcId) const;

    /// Whether all who stand there are drawn.
    virtual bool IsReady() const { return true; }

 protected:
    void Enabled() override;
    void Disabled() override { seconds.Stop(); }
    virtual void EverySecond() {}
    /// How long it is until an activity opens; the badge is hidden when it is open, or not announced.
    static void ShowOpening(const std::string& activityId, SceneObject& badge, Label& text);

 private:
    SecondTicker seconds{this};
};

/// The square in the middle, where the player and his pet are at home.
class MainGameUICenterPage : public HubPage {
    DESCRIBE(MainGameUICenterPage, HubPage,
             FIELDS(leftPageBtn, rightPageBtn, leftPageNotice, rightPageNotice, bonusBtn, mallBtn, seasonBtn,
                    rainbowLockTimer, rainbowCountdownText, player, pet))

 public:
    ButtonPlus* LeftPageBtn() const { return leftPageBtn.Get(); }
    ButtonPlus* RightPageBtn() const { return rightPageBtn.Get(); }
    HubPet& Pet() const;

    std::vector<House> Houses() const override;
    bool IsReady() const override;

 private:
    void Created() override;
    void EverySecond() override;

    Ref<ButtonPlus> leftPageBtn, rightPageBtn, bonusBtn, mallBtn, seasonBtn;
    Ref<NoticeItem> leftPageNotice, rightPageNotice;
    Ref<SceneObject> rainbowLockTimer;
    Ref<Label> rainbowCountdownText;
    Ref<HubPlayer> player;
    Ref<HubPet> pet;
};

/// The village, where creatures are raised.
class MainGameUILeftPage : public HubPage {
    DESCRIBE(MainGameUILeftPage, HubPage,
             FIELDS(centerPageBtn, centerPageNotice, beastMasterBtn, eggFactoryBtn, farmGeneBtn, farmIdleIncomeBtn,
                    exploreMapBtn, beastMasterNotice, eggFactoryNotice, farmGeneNotice, farmIdleIncomeNotice,
                    exploreMapNotice))

 public:
    ButtonPlus* CenterPageBtn() const { return centerPageBtn.Get(); }
    std::vector<House> Houses() const override;

 private:
    void Created() override;

    Ref<ButtonPlus> centerPageBtn, beastMasterBtn, eggFactoryBtn, farmGeneBtn, farmIdleIncomeBtn, exploreMapBtn;
    Ref<NoticeItem> centerPageNotice, beastMasterNotice, eggFactoryNotice, farmGeneNotice, farmIdleIncomeNotice,
        exploreMapNotice;
};

/// The gates that lead to battles. A boss whom the whole server fights stands there himself.
class MainGameUIRightPage : public HubPage {
    DESCRIBE(MainGameUIRightPage, HubPage,
             FIELDS(centerPageBtn, centerPageNotice, adventureMapBtn, resourceMapBtn, arenaBtn, shurabaBtn, towerMapBtn,
                    bossBtn, bossSpine, bossUnlockIcon, bossTitle, resourceMapNotice, arenaNotice, shurabaNotice,
                    shurabaLight, pvpTimer, shurabaCountdownText))

 public:
    ButtonPlus* CenterPageBtn() const { return centerPageBtn.Get(); }
    std::vector<House> Houses() const override;
    ButtonPlus* HouseOf(const std::string& npcId) const override;
    bool IsReady() const override { return isBossReady; }

 private:
    void Created() override;
    void Enabled() override;
    void EverySecond() override;
    void RefreshBoss();
    Task<> LoadBoss(std::string id);

    Ref<ButtonPlus> centerPageBtn, adventureMapBtn, resourceMapBtn, arenaBtn, shurabaBtn, towerMapBtn, bossBtn;
    Ref<NoticeItem> centerPageNotice, resourceMapNotice, arenaNotice, shurabaNotice;
    Ref<SpineMD> bossSpine;
    Ref<UnlockIconAnimation> bossUnlockIcon;
    Ref<MainHubNpcTitle> bossTitle;
    Ref<Image> shurabaLight;
    Ref<SceneObject> pvpTimer;
    Ref<Label> shurabaCountdownText;

    std::string displayedBossId;  // shown, or on his way; empty for none
    bool isBossReady = true, hasBossFailed = false;
};

}  // namespace client
