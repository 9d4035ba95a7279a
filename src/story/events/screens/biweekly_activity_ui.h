#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "story/events/screens/activity_page.h"

namespace engine {
class ScrollBar;
}

namespace client {

class ButtonPlus;
class ChallengeAccItem;

/// What a player gets back of what he tops up: a part that grows from tier to tier.
struct ChargeRebate {
    struct Tier {
        int ratio = 0;   ///< in tenths
        int target = 0;  ///< it counts up to there; 0 for the last one, which has no end
    };
    std::vector<Tier> tiers;

    /// From "ratio,target,ratio,target,…,ratio". Without tiers, and with a line in the log, when that is malformed.
    static ChargeRebate Parse(const std::string& coefficient);
    int64_t Of(int64_t topUp) const;
    std::vector<int> Targets() const;
};

/// Two short activities on one page: the rebate on top-ups, and a reward for a player's level.
class BiweeklyActivityUI : public ActivityPage {
    DESCRIBE(BiweeklyActivityUI, ActivityPage,
             FIELDS(rewardTitle, amountCredited, activityProgressScrollbar, ROW(phaseItemTemplate), countGroup,
                    countTitleText, countText, gotoBtn))

 private:
    void InitOnceEvents() override;
    void ShowActivity() override { Refresh(); }
    void Refresh();
    void ShowRebate();
    void ShowLevelGoal();

    Ref<Label> rewardTitle, amountCredited;  // how far he has come
    Ref<ScrollBar> activityProgressScrollbar;
    Ref<ChallengeAccItem> phaseItemTemplate;
    Ref<SceneObject> countGroup;  // what he gets back, and the way to more
    Ref<Label> countTitleText, countText;
    Ref<ButtonPlus> gotoBtn;
    TemplateRows<ChallengeAccItem> phases{phaseItemTemplate};
    Subscriptions subscriptions{this};
};

}  // namespace client
