#pragma once

#include "core/subscriptions.h"
#include "engine/ui/image.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_base.h"

namespace client {

class BeastIcon;
class PlayerIcon;

/// How a player on the island is doing.
class OtherPlayerRank : public Component {
    DESCRIBE(OtherPlayerRank, Component, FIELDS(left, playerName, playerScore, playerRank, playerIcon))

 public:
    /// Changes nothing for one who is not in the ranking.
    void Refresh(const std::string& guid);

 private:
    std::vector<Ref<SceneObject>> left;  // a mark for each life
    Ref<Label> playerName, playerScore, playerRank;
    Ref<PlayerIcon> playerIcon;
};

/// Something that the player has gained on the island and that helps him there.
class FightIslandBattleBuffItem : public Component {
    DESCRIBE(FightIslandBattleBuffItem, Component, FIELDS(titleText, valueText))

 public:
    void Show(const std::string& title, const std::string& value);

 private:
    Ref<Label> titleText, valueText;
};

/// What lies over the island while many players fight there: the time, their ranking, the player's team and his gains.
/// In the harbour, where they gather, only the team shows, as a part of the hub.
class FightIslandBattleUI : public UIBase, public IMainUI {
    DESCRIBE(FightIslandBattleUI, UIBase,
             FIELDS(COUNT(beastIcons, 6), COUNT(petHP, 6), timeGroup, countdownTime, rankGroup, fieldControls,
                    teamGroup, playerRank, COUNT(playersRank, 3), ROW(buffItem)),
             OPERATIONS(SafeClose))

 private:
    void OnEscape() override { SafeClose(); }
    bool IsBlockingGameKeyboardInput() const override { return false; }
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;

    void RefreshUI();
    void ShowTeam();
    void ShowRanking();
    void ShowGains();
    void SafeClose();

    std::vector<Ref<BeastIcon>> beastIcons;
    std::vector<Ref<Image>> petHP;
    Ref<SceneObject> timeGroup, rankGroup, teamGroup;
    std::vector<Ref<SceneObject>> fieldControls;  // the harbour has its own
    Ref<Label> countdownTime;
    Ref<OtherPlayerRank> playerRank;  // the player himself
    std::vector<Ref<OtherPlayerRank>> playersRank;
    Ref<FightIslandBattleBuffItem> buffItem;
    TemplateRows<FightIslandBattleBuffItem> gains{buffItem};

    Subscriptions subscriptions{this};
};

/// What a player has reached on the island. It stays until the server has led him away.
class FightIslandResultUI : public UIBase {
    DESCRIBE(FightIslandResultUI, UIBase,
             FIELDS(rankText, rankScoreText, bonusScoreText, penaltyScoreText, totalScoreText), OPERATIONS(Leave))

 public:
    bool TryConsumeUIManagerBack() override;

 private:
    void OnShow(const Arg& obj) override;
    void Leave();

    Ref<Label> rankText, rankScoreText, bonusScoreText, penaltyScoreText, totalScoreText;
};

}  // namespace client
