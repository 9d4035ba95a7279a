/*
 * Declares the guild ranking screen and the rows of its board. The screen keeps one current page
 * and one request, and draws everything from these and the guild data. A row shows either a guild
 * or a bare rank, and reports a tap through a callback that the screen sets.
 */
#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Toggle;
class VirtualList;
}  // namespace engine

namespace client {

class ButtonPlus;
class GuildEmblem;
class RankBadge;
class RankingRewardEntry;
class ScrollFocusController;
struct GuildBoardItemData;

/// A place on the board, also one whose guild is no more.
class GuildRankingItem : public Component {
    DESCRIBE(GuildRankingItem, Component,
             FIELDS(rankBadge, infoGroup, emblem, guildNameText, guildIDText, guildLevelText, guildScoreText,
                    detailButton, noExistRoot))

 public:
    void SetData(const GuildBoardItemData& guild);
    // Used for entries with an empty guildGuid.
    void SetDissolvedRank(int rank);

    // May be empty; it is looked at when the button is pressed.
    std::function<void()> onSelect;  ///< before the guild's card opens

 private:
    Ref<RankBadge> rankBadge;
    Ref<SceneObject> infoGroup;
    Ref<GuildEmblem> emblem;
    Ref<Label> guildNameText, guildIDText, guildLevelText, guildScoreText;
    Ref<ButtonPlus> detailButton;
    Ref<SceneObject> noExistRoot;
};

/// The best guilds of this week and the last one, and what they get.
class GuildRankingUI : public UIBase {
    DESCRIBE(GuildRankingUI, UIBase,
             FIELDS(nowRankingToggle, lastWeekRankingToggle, rewardToggle, board, scrollFocus, rewards,
                    rewardItemTemplate, noInfoRoot))

 private:
    // Now also serves as the index of its toggle in OnShow, so the order has to match the toggles
    // there.
    enum Page { Now, LastWeek, Reward };

    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void OnHide() override;
    bool UseDefaultBackTransition() const override { return true; }

    void Turn(Page page);
    void Refresh();
    void ShowBoard();
    void ShowRewards();

    Ref<Toggle> nowRankingToggle, lastWeekRankingToggle, rewardToggle;
    Ref<VirtualList> board;
    Ref<ScrollFocusController> scrollFocus;
    Ref<ScrollFocusController> rewards;
    Ref<RankingRewardEntry> rewardItemTemplate;
    Ref<SceneObject> noInfoRoot;

    Page shown = Now;
    // Stays below rewardItemTemplate, because members are built in the order of declaration and
    // this one is given the template.
    TemplateRows<RankingRewardEntry> tiers{rewardItemTemplate};
    // Shared by both boards, so turning the page gives up the earlier question.
    CoveredRequest asking{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
