#pragma once

#include <string>
#include <vector>

#include "engine/task/cancellation.h"
#include "engine/ui/template_rows.h"
#include "game/stages/rankings.h"
#include "story/events/screens/activity_page.h"

namespace client {

class BeastIcon;
class ButtonPlus;

/// Activities that are played elsewhere: the rainbow cup, competitions and quests of the hatchery, and those of other
/// facilities. The page tells whom they are for, and leads there.
class PVEActivityUI : public ActivityPage {
    DESCRIBE(PVEActivityUI, ActivityPage,
             FIELDS(gotoBtn, rankBtn, levelGroupRoot, normalLevelToggle, hardLevelToggle, buffIcon, buffText,
                    buffGroupRoot, mainBeastTitleText, mainBeastGroupRoot, secondBeastGroupRoot, ROW(mainBeastTemplate),
                    ROW(secondBeastTemplate)))

 private:
    void InitOnceEvents() override;
    void ShowActivity() override;
    void Disabled() override { CancelRainbowEntry(); }

    void ShowCompetition();
    void ShowRainbowCup();
    static void ShowPets(TemplateRows<BeastIcon>& rows, const std::vector<std::string>& petIds);

    void Go();
    Task<> EnterRainbowMode();
    void CancelRainbowEntry();
    void ShowRanking();

    Ref<ButtonPlus> gotoBtn, rankBtn;
    Ref<SceneObject> levelGroupRoot;
    Ref<Toggle> normalLevelToggle, hardLevelToggle;
    Ref<Image> buffIcon;
    Ref<Label> buffText, mainBeastTitleText;
    Ref<SceneObject> buffGroupRoot, mainBeastGroupRoot, secondBeastGroupRoot;
    Ref<BeastIcon> mainBeastTemplate, secondBeastTemplate;
    TemplateRows<BeastIcon> mainBeasts{mainBeastTemplate}, secondBeasts{secondBeastTemplate};

    std::string kind;  // the activity's event function
    TrainingCompetitionRankingContext competition;
    CancelSource rainbowEntry;
    bool isEntering = false;
};

}  // namespace client
