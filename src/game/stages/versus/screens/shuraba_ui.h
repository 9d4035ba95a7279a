/*
 * Declares the duel screen, whose state is a flag, a generation that tells the current search from
 * earlier ones, and subscriptions to server packets. Match toggles between starting and stopping.
 * ShowMatching keeps flag and widgets in step, and Refresh derives the match button from the flag,
 * the team and the attempts left.
 */
#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
}

namespace DataPacket {
struct CFight;
struct CPropLong;
struct CQueryResult;
}  // namespace DataPacket

namespace client {

class ButtonPlus;
class TeamCommonInfo;

/// The player looks for somebody to duel with. The longer it takes, the further the server looks.
class ShurabaUI : public UIBase {
    DESCRIBE(ShurabaUI, UIBase,
             FIELDS(teamCommonInfo, scoreText, rankText, winText, loseText, drawText, timesText, maxTimesText,
                    matchButton, matchAnimator, matchText, matchStateText, matchTimeText, historyButton, editTeamButton,
                    countdownText),
             OPERATIONS(Match, ShowHistory, EditTeam))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void OnDisplay() override;
    void OnHide() override;
    void OnClose() override;
    bool UseDefaultBackTransition() const override { return true; }

    void Match();
    void ShowHistory();
    void EditTeam();

    // Counts down second by second and widens the extent on the way; a run that is no longer
    // current leaves without touching the screen.
    Task<> Search();
    void StopMatch();
    void ShowMatching(bool matches);
    void ShowTimeLeft(int seconds);

    void Refresh();
    void CompleteMatch(const DataPacket::CFight& packet);
    void ShowCountdown(const DataPacket::CPropLong& packet);
    void OnAnswer(const DataPacket::CQueryResult& packet);

    Ref<TeamCommonInfo> teamCommonInfo;
    Ref<Label> scoreText, rankText, winText, loseText, drawText, timesText, maxTimesText;
    Ref<ButtonPlus> matchButton;
    Ref<Animator> matchAnimator;
    Ref<Label> matchText, matchStateText, matchTimeText;
    Ref<ButtonPlus> historyButton, editTeamButton;
    Ref<Label> countdownText;

    // Set only in ShowMatching, so that it agrees with the buttons, the texts and searches.
    bool isMatching = false;
    CoveredRequest asking{this};
    Generation searches{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
