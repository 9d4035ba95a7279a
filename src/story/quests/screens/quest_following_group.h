#pragma once

#include <array>

#include "core/subscriptions.h"
#include "engine/scene/rect_transform.h"
#include "engine/tween/tween.h"

namespace engine {
class Label;
class ScrollArea;
}  // namespace engine

namespace client {

class BeastIcon;
class ButtonPlus;
class ItemIcon;
struct GuideQuestData;

/// The step of one storyline that the player is at. A tap asks the server to go on, or what is still to do.
class QuestFollowing : public Component {
    DESCRIBE(QuestFollowing, Component,
             FIELDS(storylineType, title, content, itemIcon, beastIcon, clear, btnClear, btnQuit, hint))

 public:
    /// Without a step only the main line stays, and says so.
    void Refresh();
    ButtonPlus* ClearButton() const { return btnClear.Get(); }

 private:
    void Created() override;
    void ShowReward(const GuideQuestData& quest);
    void OnBtnClear();
    void OnBtnQuit();

    int storylineType = -1;
    Ref<Label> title, content;
    Ref<ItemIcon> itemIcon;
    Ref<BeastIcon> beastIcon;
    Ref<SceneObject> clear, hint;
    Ref<ButtonPlus> btnClear, btnQuit;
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
