#pragma once

#include "game/stages/screens/team_picker.h"
#include "game/stages/team.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
class InputField;
class Toggle;
}  // namespace engine

namespace client {

class TeamCommonInfo;
class TeamDetailInfo;

/// The player puts his teams together. Its argument is the TeamUse that it is opened for. He works on a copy, which
/// goes to the server when he turns to another team or leaves.
///
/// He taps a pet or treasure, in the list or in the team, and then the place where it is to go.
class TeamUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(TeamUI, UIBase,
             FIELDS(titleText, teamCommonInfo, COUNT(teamToggles, 12), COUNT(useToggles, 12),
                    COUNT(teamNameOffTexts, 12), COUNT(teamNameOnTexts, 12), useButton, autoTeamButton, backButton,
                    teamNameInputField, COUNT(switchButtons, 5), COUNT(switchAnimators, 13), fieldGroup,
                    COUNT(fieldButtons, 7), picker, detailPage, teamDetailInfo),
             OPERATIONS(SaveTeamUse, EditTeamName, CheckTeamName, ShowTeamDetail, ShowTeamPreference, CheckKind,
                        CheckPetMember, CheckTreasureMember, ChangeField))

 public:
    /// Saves the one that shows, and goes on with another.
    void ChangeTeam(int number);
    bool TryConsumeUIManagerBack() override;

    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    using Kind = TeamPicker::Kind;

    void InitOnceComponents() override;
    void OnShow(const Arg& use) override;
    void OnDisplay() override;
    void OnClose() override;

    // Which team.
    void ShowTabs();
    void Open(int number);
    void SaveTeam();
    void SaveTeamUse();
    void EditTeamName();
    void CheckTeamName();
    void ShowTeamDetail();
    void ShowTeamPreference();

    // Who is in it.
    void CheckKind(int kind);
    void CheckPetMember(int slot);
    void CheckTreasureMember(int slot);
    void Choose(const std::string& guid);
    /// 0 takes the chosen one out, 1 to 6 are the places.
    void ChangeField(int field);
    bool IsKindTaken(const Pet& pet, int slot) const;
    int SlotOfChosen() const;
    void Refresh();

    Ref<Label> titleText;
    Ref<TeamCommonInfo> teamCommonInfo;
    std::vector<Ref<Toggle>> teamToggles, useToggles;  // by the team's number, less 1
    std::vector<Ref<Label>> teamNameOffTexts, teamNameOnTexts;
    Ref<ButtonPlus> useButton, autoTeamButton, backButton;
    Ref<InputField> teamNameInputField;
    std::vector<Ref<ButtonPlus>> switchButtons;  // to the skills, twice to the pets, twice to the treasures
    std::vector<Ref<Animator>> switchAnimators;  // what the list is for: the skill, six pets, six treasures
    Ref<SceneObject> fieldGroup;
    std::vector<Ref<ButtonPlus>> fieldButtons;
    Ref<TeamPicker> picker;
    Ref<SceneObject> detailPage;
    Ref<TeamDetailInfo> teamDetailInfo;

    TeamUse teamUse = TeamUse::Main;
    int teamNumber = 0;
    std::shared_ptr<Team> editTeam;
    std::string chosen;  // the guid of a pet or a treasure, as the list has them
};

}  // namespace client
