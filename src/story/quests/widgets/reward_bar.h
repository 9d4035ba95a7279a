#pragma once

#include "engine/task/task.h"
#include "engine/ui/template_rows.h"
#include "story/quests/quest_data.h"

namespace engine {
class Label;
class ScrollBar;
}  // namespace engine

namespace client {

using namespace engine;

class ItemIcon;

/// One milestone of a bar. A tap on its reward claims it.
class RewardBarItem : public Component {
    DESCRIBE(RewardBarItem, Component, FIELDS(itemIcon, canReward, check, phaseNumber))

 public:
    void SetData(const QuestItem& quest);

 private:
    Task<> Claim(std::string questId);

    Ref<ItemIcon> itemIcon;
    Ref<SceneObject> canReward, check;
    Ref<Label> phaseNumber;
    bool canClaim = false;
};

/// How far the player has come towards the rewards above the bar. It is hidden when there are none.
class RewardBar : public Component {
    DESCRIBE(RewardBar, Component, FIELDS(ROW(cloneObj), scrollbar))

 public:
    /// Quests that count the same, the easiest first.
    void SetData(const QuestData::QuestList& quests);
    /// The first reward that can be claimed, else how far the player has come; a part of the bar.
    float PlaceToLookAt() const { return placeToLookAt; }

 private:
    Ref<RewardBarItem> cloneObj;  // in an object as wide as the bar
    Ref<ScrollBar> scrollbar;
    TemplateRows<RewardBarItem> milestones{cloneObj};
    float placeToLookAt = 0;
};

}  // namespace client
