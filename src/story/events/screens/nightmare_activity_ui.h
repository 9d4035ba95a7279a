#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/subscriptions.h"
#include "engine/tween/tween.h"
#include "story/events/event_definitions.h"
#include "story/events/nightmare_stage.h"
#include "story/events/screens/activity_page.h"
#include "ui/framework/covered_request.h"

namespace DataPacket {
struct CEvent;
}
namespace engine {
class ScrollBar;
}

namespace client {

class ButtonPlus;
class ChallengeAccItem;
class NightmareStory;

/// A boss with an easy and a hard stage, and a few tries a day, of which more can be bought. A stage that was won once
/// can be swept.
class NightMareActivityUI : public ActivityPage {
    DESCRIBE(NightMareActivityUI, ActivityPage,
             FIELDS(story, normalLevelToggle, hardLevelToggle, hardLevelText, hardLevelLock, challengeCountText,
                    buyChallengeButton, challengeButtonGroup, gotoNpcButton, sweepButtonGroup, sweepButton,
                    activityQuestScrollbar, questItems),
             OPERATIONS(OnLockedHardClick))

 private:
    void InitOnceEvents() override;
    void ShowActivity() override;
    void Disabled() override { shake.Complete(); }

    /// Null before the server told.
    const NightmareStageActivityData::EventState* State() const;
    bool IsHardSelected() const;
    void Refresh();
    void ShowChallenge();
    void OnLockedHardClick();

    void Spend(const Question& ask);
    /// What buys a try, while this page is open, and does what was to follow.
    std::function<void()> ToBuyTry(std::function<void()> next = {});
    void ShowSweepCount();

    void GoToNightmareStage();
    void EnterStage(bool isHard);
    void TravelToBoss();
    bool IsBlocked(const std::string& stageId, std::function<void()> next);

    Ref<NightmareStory> story;
    Ref<Toggle> normalLevelToggle, hardLevelToggle;
    Ref<SceneObject> hardLevelText, hardLevelLock, challengeButtonGroup, sweepButtonGroup;
    Ref<Label> challengeCountText;
    Ref<ButtonPlus> buyChallengeButton, gotoNpcButton, sweepButton;
    Ref<ScrollBar> activityQuestScrollbar;
    std::vector<Ref<ChallengeAccItem>> questItems;

    std::optional<NightmareStageActivityDefinition> definition;
    Tween shake;  // of the lock
    CoveredRequest spending{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
