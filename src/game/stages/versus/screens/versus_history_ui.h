#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace DataPacket {
struct CQueryResult;
}

namespace client {

class BeastIcon;
class ButtonPlus;
class PlayerIcon;
enum class FightType;

/// One of the two who fought.
struct VersusSide {
    std::string guid, score, team, name;
    int picture = 0, frame = 0;
};

/// A fight between players, as it went.
struct VersusRecord {
    enum Winner { None = 0, First = 1, Second = 2 };
    int time = 0, winner = None;
    VersusSide first, second;  ///< in the arena the first one attacked
};

/// Shows such a fight from the player's side.
class VersusHistoryInfo : public Component {
    DESCRIBE(VersusHistoryInfo, Component,
             FIELDS(COUNT(results, 3), dateText, selfPlayerIcon, NAME(selfNameText), COUNT(selfBeastIcons, 6),
                    selfScoreText, COUNT(types, 3), rivalPlayerIcon, rivalNameText, COUNT(rivalBeastIcons, 6),
                    rivalScoreText))

 public:
    void SetUp(const VersusRecord& record, bool isDuel);

 private:
    std::vector<Ref<SceneObject>> results;  ///< drawn, won, lost
    std::vector<Ref<SceneObject>> types;    ///< duel, attack, defence
    Ref<Label> dateText, selfNameText, selfScoreText, rivalNameText, rivalScoreText;
    Ref<PlayerIcon> selfPlayerIcon, rivalPlayerIcon;
    std::vector<Ref<BeastIcon>> selfBeastIcons, rivalBeastIcons;
};

/// The player's last fights in the arena or in duels; its argument is that FightType.
class VersusHistoryUI : public UIBase {
    DESCRIBE(VersusHistoryUI, UIBase, FIELDS(ROW(infoPrefab), infoPage, nonePage, refreshButton, countdownText),
             OPERATIONS(Refresh))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& kind) override;
    bool UseDefaultBackTransition() const override { return true; }

    void Refresh();
    void LockRefresh();
    void OnAnswer(const DataPacket::CQueryResult& packet);

    Ref<VersusHistoryInfo> infoPrefab;
    Ref<SceneObject> infoPage, nonePage;
    Ref<ButtonPlus> refreshButton;
    Ref<Label> countdownText;

    FightType fightType{};
    TemplateRows<VersusHistoryInfo> infos{infoPrefab};
    CoveredRequest asking{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
