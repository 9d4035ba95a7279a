#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "game/stages/screens/stage_battle.h"
#include "game/stages/team.h"
#include "ui/framework/ui_base.h"

namespace DataPacket {
struct CPropLong;
struct CQueryResult;
}  // namespace DataPacket

namespace client {

class BeastIcon;
class ButtonPlus;
class PlayerIcon;
class TeamCommonInfo;

/// Somebody whom the player can challenge.
struct ArenaRival {
    int rank = 0;  ///< 0 for none
    std::string guid, name;
    int picture = 0, frame = 0;
    std::string score, team;
};

/// Shows him. A tap on the portrait or on a pet tells more.
class RivalInfo : public Component {
    DESCRIBE(RivalInfo, Component,
             FIELDS(playerIcon, NAME(nameText), rankText, scoreText, COUNT(beastIcons, 6), button))

 public:
    void SetUp(const ArenaRival& rival, std::function<void()> challenge);

 private:
    Ref<PlayerIcon> playerIcon;
    Ref<Label> nameText, rankText, scoreText;
    std::vector<Ref<BeastIcon>> beastIcons;
    Ref<ButtonPlus> button;
};

/// The player fights the defending teams of others, and sees to his own two.
class ArenaUI : public UIBase {
    DESCRIBE(ArenaUI, UIBase,
             FIELDS(rankText, scoreText, winText, loseText, timesText, maxTimesText, refreshTimesText,
                    maxRefreshTimesText, countdownText, teamCommonInfo, ROW(rivalInfoPrefab)),
             OPERATIONS(Refresh, ShowHistory, EditTeam, SetAttackTeam, SetDefenseTeam))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void OnDisplay() override;
    bool UseDefaultBackTransition() const override { return true; }
    bool TryConsumeUIManagerBack() override { return battle.IsPending() || UIBase::TryConsumeUIManagerBack(); }

    /// 1 takes one of the day's choices for new rivals, 0 asks for the same ones.
    void Refresh(int newRivals);
    void ShowHistory();
    void EditTeam();
    void SetAttackTeam(bool isOn);
    void SetDefenseTeam(bool isOn);

    void OnAnswer(const DataPacket::CQueryResult& packet);
    void ShowCountdown(const DataPacket::CPropLong& packet);
    void ShowTimes();
    void ShowTeam();
    void ShowRivals(const boost::json::array& data);
    void Challenge(const std::string& guid);

    Ref<Label> rankText, scoreText, winText, loseText, timesText, maxTimesText, refreshTimesText, maxRefreshTimesText,
        countdownText;
    Ref<TeamCommonInfo> teamCommonInfo;
    Ref<RivalInfo> rivalInfoPrefab;

    TeamUse teamUse = TeamUse::ArenaAttack;
    TemplateRows<RivalInfo> rivals{rivalInfoPrefab};
    StageBattle battle{this};
    CoveredRequest asking{this};
    CoveredRequest choosing{this};  ///< new rivals
    Subscriptions subscriptions{this};
};

}  // namespace client
