#pragma once

#include "core/subscriptions.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace client {

class BeastIcon;
class StageEffects;
class Team;

/// Lies in the hub while the player is on the island of the season's cup: how long that lasts, its special rule, a new
/// start and the board.
class PVEUI : public UIBase {
    DESCRIBE(PVEUI, UIBase, FIELDS(timerText, effects), OPERATIONS(OnResetSessionMessage, OnSearchBoard))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;

    void OnResetSessionMessage();
    void OnSearchBoard();

    Ref<Label> timerText;
    Ref<StageEffects> effects;

    CoveredRequest restarting{this};
};

/// After a victory over one of the cup's bosses: who fought, how many rounds it took, and whether that is to count.
class SeasonRecordUI : public UIBase {
    DESCRIBE(SeasonRecordUI, UIBase, FIELDS(COUNT(beastIcons, 6), roundText), OPERATIONS(Record))

 private:
    void OnShow(const Arg& obj) override;
    void SetTeamPets(const Team& team);
    void SetRound(int round);
    void Record();

    std::vector<Ref<BeastIcon>> beastIcons;  ///< by slot
    Ref<Label> roundText;
};

}  // namespace client
