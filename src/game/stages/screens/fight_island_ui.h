#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "engine/ui/image.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/panel.h"
#include "ui/framework/ui_base.h"

namespace DataPacket {
struct CMelee;
struct CPetParty;
}  // namespace DataPacket

namespace engine {
class Toggle;
}

namespace client {

class BeastIcon;
class ButtonPlus;
struct melee_preference_info;

/// One of the ways in which a team can fight on the island.
class BattlePreferenceItem : public Component {
    DESCRIBE(BattlePreferenceItem, Component,
             FIELDS(battlePreferenceIcon, titleText, COUNT(attributeIcons, 6), COUNT(attributeTexts, 6), detailText,
                    button, selectedObj))

 public:
    void Init(const melee_preference_info& preference);
    void Select(bool isSelected) { selectedObj->SetActive(isSelected); }

    int battlePreferenceIndex = 0;
    Ref<ButtonPlus> button;

 private:
    Ref<Image> battlePreferenceIcon;
    Ref<Label> titleText, detailText;
    std::vector<Ref<Image>> attributeIcons;
    std::vector<Ref<Label>> attributeTexts;
    Ref<SceneObject> selectedObj;
};

/// The choice of that way. It counts once the server has taken it.
class FightStylePopup : public Panel {
    DESCRIBE(FightStylePopup, Panel, FIELDS(ROW(battlePreferenceItem)), OPERATIONS(Submit))

 public:
    void Init();

 private:
    void ClickBattlePreference(int index);
    void Submit();

    Ref<BattlePreferenceItem> battlePreferenceItem;
    TemplateRows<BattlePreferenceItem> items{battlePreferenceItem};
    int battlePreferenceIndex = 0;
};

/// The harbour of the island on which many players fight: one picks a team and how it fights, and waits for the others.
class FightIslandUI : public UIBase {
    DESCRIBE(FightIslandUI, UIBase,
             FIELDS(COUNT(beastIcons, 6), COUNT(teamToggles, 10), editTeamButton, memberText, maxMemberText,
                    battlePreferenceIcon, battlePreferenceText, battlePreferenceButton, matchButton, matching,
                    matchText, matchStateText, matchTimeText, fightStylePopup),
             OPERATIONS(Match, EditTeam))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void OnDisplay() override { ShowTeam(); }
    void OnClose() override;

    void ChangeTeam(int number);
    void ShowTeam();
    void SendTeam();
    void EditTeam() { EditChosenTeam().Forget(); }
    Task<> EditChosenTeam();
    void OnTeam(const DataPacket::CPetParty& packet);

    void Match();
    Task<> Search();
    void ShowMatching(bool isOn);
    void CancelMatch();
    void UpdateUI(const DataPacket::CMelee& packet);
    void ShowBattlePreference();

    std::vector<Ref<BeastIcon>> beastIcons;
    std::vector<Ref<Toggle>> teamToggles;  // by the team's number, less 1
    Ref<ButtonPlus> editTeamButton;
    Ref<Label> memberText, maxMemberText;  // who waits already
    Ref<Image> battlePreferenceIcon;
    Ref<Label> battlePreferenceText;
    Ref<ButtonPlus> battlePreferenceButton, matchButton;
    Ref<SceneObject> matching;  // moves while others are awaited
    Ref<Label> matchText, matchStateText, matchTimeText;
    Ref<FightStylePopup> fightStylePopup;

    int teamNumber = 1;
    std::string area;  ///< in which the harbour is
    bool isMatching = false;
    Generation searches{this};
    CoveredRequest searching{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
