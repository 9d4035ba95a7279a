#pragma once

#include <functional>
#include <string>

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class ButtonPlus;
class ItemIcon;
struct QuestItem;

/// A reward that is given for all that the player has done in an activity. A tap claims it once he may, and tells of it
/// before and after.
class ChallengeAccItem : public Component {
    DESCRIBE(ChallengeAccItem, Component,
             FIELDS(accText, itemIcon, signObj, signBtn, redDot, canRewardObj, OPTIONAL(lockGroup),
                    OPTIONAL(checkGroup), OPTIONAL(itemNameText), OPTIONAL(rewardAmountText),
                    OPTIONAL(lockItemInfoBtn)))

 public:
    /// The first reward of the quest that counts for it. Over when the pictures are there, or known to be missing.
    Task<> InitAsync(const QuestItem& quest);
    void Init(const QuestItem& quest) { InitAsync(quest).Forget(); }
    /// The state is one of QuestItem.
    Task<> InitAsync(std::string newQuestId, int accCount, int state, const std::string& itemID, int itemAmount);
    /// The same reward, after the server has told of its quest.
    void SetCollect(int state);

    Ref<Label> accText;           ///< how much has to be done
    std::function<void()> claim;  ///< unset for the reward of a quest

 private:
    void Collect();

    Ref<Label> itemNameText, rewardAmountText;
    Ref<ItemIcon> itemIcon;
    Ref<SceneObject> signObj, redDot, canRewardObj, lockGroup;
    Ref<SceneObject> checkGroup;      // over the whole cell, once it is claimed
    Ref<ButtonPlus> signBtn;          // lies over the icon
    Ref<ButtonPlus> lockItemInfoBtn;  // tells of the reward, as the icon does

    std::string questId;
};

}  // namespace client
