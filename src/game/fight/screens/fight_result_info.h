#pragma once

#include <string>
#include <vector>

#include "engine/ui/template_rows.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

class Stage;

/// One thing that a fight brought.
class RewardInfo : public Component {
    DESCRIBE(RewardInfo, Component, FIELDS(itemIcon, bonus))

 public:
    Ref<ItemIcon> itemIcon;
    Ref<SceneObject> bonus;
};

/// A buff that the player may choose.
class BuffItem : public Component {
    DESCRIBE(BuffItem, Component, FIELDS(titleText, valueText, iconImage, toggle))

 public:
    void SetData(const std::string& title, const std::string& value, const std::string& icon);

    Ref<Toggle> toggle;

 private:
    Ref<Label> titleText, valueText;
    Ref<Image> iconImage;
};

/// How a fight ended, what it brought, and the ways on. Part of the screen over the fight.
class FightResultInfo : public Component {
    DESCRIBE(FightResultInfo, Component,
             FIELDS(win, lose, backButton, backButtonText, mapButton, againButton, nextButton, chooseButton,
                    loseBackButton, loseBackButtonText, loseMapButton, loseAgainButton, loseNextButton, countdownText,
                    countdownName, ROW(rewardTemplate), missions, missionTexts, COUNT(missionStars, 2), scoreGroup,
                    totalScoreText, plusScoreText, emptyGroup, rewardGroup, buffGroup, COUNT(buffItem, 3), hintTexts))

 public:
    struct Ways {
        std::string backText;  ///< a text id
        bool map = false;      ///< instead of the way back
        bool again = false, next = false;
        bool startsNext = false;  ///< by itself, at the end of the countdown
    };

    void SetPage(bool isVictory, const Ways& ways);
    void SetMissions(const Stage& stage);
    /// Of all fights against that boss, and of this one.
    void SetScore(int total, int plus);
    /// These come one after the other.
    void SetRewards(const std::vector<Item>& rewards);
    void SetNoRewards();
    /// Three choices of buff, value and level, in the place of rewards and ways on.
    void ShowBuffers(const std::vector<int>& choices);
    /// From 1.
    int SelectedBuff() const;
    void ShowNext(bool startsByItself);

    Ref<Label> countdownText;  ///< the seconds until it closes by itself

 private:
    void Created() override;
    void NameCountdown(bool startsNext);

    Ref<SceneObject> win, lose, missions, scoreGroup, emptyGroup, rewardGroup, buffGroup;
    Ref<ButtonPlus> backButton, mapButton, againButton, nextButton, chooseButton, loseBackButton, loseMapButton,
        loseAgainButton, loseNextButton;
    Ref<Label> countdownName, backButtonText, loseBackButtonText, totalScoreText, plusScoreText;
    Ref<RewardInfo> rewardTemplate;
    std::vector<Ref<Label>> missionTexts, hintTexts;
    std::vector<Ref<SceneObject>> missionStars;
    std::vector<Ref<BuffItem>> buffItem;
    TemplateRows<RewardInfo> rewardRows{rewardTemplate};
};

}  // namespace client
