#pragma once

#include "core/subscriptions.h"
#include "story/quests/quest_data.h"
#include "ui/framework/ui_base.h"

namespace engine {
class VirtualList;
}

namespace client {

class ButtonPlus;
class ScrollQuestItem;

/// What the player is asked to look for in the egg zones. One button claims all that is done.
class EggQuestUI : public UIBase {
    DESCRIBE(EggQuestUI, UIBase, FIELDS(scroll, ROW(questItem), collectAllBtn, toggleNoticeItem))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    bool UseDefaultBackTransition() const override { return true; }
    void RefreshUi();
    void OnOneTouchReward();
    static std::vector<std::string> Collectable();

    Ref<VirtualList> scroll;
    Ref<ScrollQuestItem> questItem;  // what the list copies for each quest in sight
    Ref<ButtonPlus> collectAllBtn;
    Ref<SceneObject> toggleNoticeItem;  // the red dot

    Subscriptions subscriptions{this};
};

}  // namespace client
