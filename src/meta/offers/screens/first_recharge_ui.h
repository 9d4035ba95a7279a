#pragma once

#include <memory>
#include <vector>

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "story/events/screens/activity_page.h"

namespace engine {
class CanvasGroup;
}

namespace client {

class FirstRechargeItem;
enum class QuestType;

/// An offer that a payment opens, stage by stage. It opens with a FirstRechargeArgs, or in the list of activities, and
/// is over once all of it is taken.
class FirstRechargeUI : public ActivityPage {
    DESCRIBE(FirstRechargeUI, ActivityPage,
             FIELDS(contentCanvasGroup, firstRechargeItem, buttonCharge, buttonChargeMask), OPERATIONS(GoToShop))

 public:
    void GoToShop();

 private:
    void InitOnceEvents() override;
    std::shared_ptr<ActivityBase> ActivityOf(const Arg& argument) const override;
    void OnShow(const Arg& argument) override;
    void ShowActivity() override;
    void OnClose() override;

    void Refresh();
    void LeaveIfOver();
    /// Over when their pictures are there.
    Task<> ShowStages();
    Task<> AppearWith(Task<> pictures);
    void SetContentVisible(bool isVisible);
    Task<> LeaveForShop();

    Ref<CanvasGroup> contentCanvasGroup;
    std::vector<Ref<FirstRechargeItem>> firstRechargeItem;
    Ref<SceneObject> buttonCharge, buttonChargeMask;  // to the mall, and its cover once he has paid

    Generation appearing{this};
    Subscriptions subscriptions{this};
};

// The same page, each with a look of its own.
class FirstRecharge690UI : public FirstRechargeUI {
    DESCRIBE(FirstRecharge690UI, FirstRechargeUI)
};
class FirstRecharge1690UI : public FirstRechargeUI {
    DESCRIBE(FirstRecharge1690UI, FirstRechargeUI)
};
class DragonBoatRechargeUI : public FirstRechargeUI {
    DESCRIBE(DragonBoatRechargeUI, FirstRechargeUI)
};

}  // namespace client
