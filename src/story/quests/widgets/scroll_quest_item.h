#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Label;
class ScrollBar;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;
class ItemIcon;
struct QuestItem;

/// How the rewards of a quest are claimed.
struct QuestClaim {
    /// All that can be claimed in these groups of quests; without any, that of this quest alone.
    std::vector<int> groups = {};
    std::function<void()> before = {};
};

/// One quest in a list: how far the player is, what he gets for it, and a button that claims that or takes him to where
/// the quest is done.
class ScrollQuestItem : public Component {
    DESCRIBE(ScrollQuestItem, Component,
             FIELDS(itemIcon, NAME(questTitle), clearBtn, gotoBtn, clearGroup, scrollbar, questNow, questMax,
                    OPTIONAL(lockGO)))

 public:
    /// Over when the picture of the reward is there, or known to be missing.
    Task<> SetDataAsync(const QuestItem& quest, QuestClaim claim = {});
    void SetData(const QuestItem& quest, QuestClaim claim = {}) { SetDataAsync(quest, std::move(claim)).Forget(); }
    /// For quests that are still to come.
    void SetLock(int requireCount);
    void SetGotoBtnEnabled(bool isEnabled);

 private:
    void ShowButtons(const QuestItem& quest, QuestClaim claim);
    void ShowProgress(int now, int required);

    Ref<ItemIcon> itemIcon;  // the first reward
    Ref<Label> questTitle, questNow, questMax;
    Ref<ButtonPlus> clearBtn, gotoBtn;
    Ref<SceneObject> clearGroup, lockGO;
    Ref<ScrollBar> scrollbar;
};

}  // namespace client
