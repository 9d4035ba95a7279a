#pragma once

#include <array>

#include "core/subscriptions.h"
#include "engine/scene/rect_transform.h"
#include "engine/tween/tween.h"

namespace engine {
class Animator;
class Label;
class ScrollArea;
}  // namespace engine

namespace client {

class BeastIcon;
class ButtonPlus;
class ItemIcon;
struct GuideQuestData;

/// The step of one storyline that the player is at. A tap asks the server to go on, or what is still to do. The card
/// glows while any of the lines can go on, unless a list of choices lies open, and hops when it is its own.
class QuestFollowing : public Component {
    DESCRIBE(QuestFollowing, Component,
             FIELDS(storylineType, title, content, itemIcon, beastIcon, clear, btnClear, btnQuit, hintAnimator,
                    questGroupAnimator))

 public:
    /// The last step stays until the next one comes. At its end only the main line stays, and says so.
    void Refresh();
    ButtonPlus* ClearButton() const { return btnClear.Get(); }

 private:
    void Created() override;
    void ShowReward();
    void Move();
    void DrawAttention(bool on);
    void OnStartDropdown() { DrawAttention(false); }
    void OnCancelDropdown();
    void OnBtnClear();
    void OnBtnQuit();

    int storylineType = -1;
    Ref<Label> title, content;
    Ref<ItemIcon> itemIcon;
    Ref<BeastIcon> beastIcon;
    Ref<SceneObject> clear;
    Ref<ButtonPlus> btnClear, btnQuit;
    Ref<Animator> hintAnimator, questGroupAnimator;

    std::shared_ptr<const GuideQuestData> quest;  // null until the line begins
    Subscriptions subscriptions{this};
};

/// The steps of all storylines, at the edge of the hub. The flap moves them out of sight.
class QuestFollowingGroup : public Component {
    DESCRIBE(QuestFollowingGroup, Component,
             FIELDS(questFollowingMain, questFollowingSubOne, questFollowingSubTwo, questFollowingSubThree,
                    questFollowingActivity, rectQuestFollowingGroup, flap, arrow, scrollRect))

 public:
    /// The main line's card; null while it is out of sight.
    ButtonPlus* MainQuestButton() const { return isAside ? nullptr : questFollowingMain->ClearButton(); }

 private:
    void Created() override;
    void Enabled() override { Refresh(); }
    void Refresh();
    void OnMove();

    Ref<QuestFollowing> questFollowingMain, questFollowingSubOne, questFollowingSubTwo, questFollowingSubThree,
        questFollowingActivity;
    Ref<RectTransform> rectQuestFollowingGroup, arrow;
    Ref<ButtonPlus> flap;
    Ref<ScrollArea> scrollRect;

    bool isAside = false;
    Subscriptions subscriptions{this};
};

}  // namespace client
