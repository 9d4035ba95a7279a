#pragma once

#include <optional>

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "game/stages/fight_type.h"
#include "game/stages/rankings/board_kind.h"
#include "game/stages/rankings/screens/ranking_rewards.h"
#include "ui/framework/covered_request.h"

namespace engine {
class CanvasGroup;
class Toggle;
class VirtualList;
}  // namespace engine

namespace DataPacket {
struct CQueryResult;
}

namespace client {

class BeastIcon;
class RankingInfo;
class ScrollFocusController;

/// A board: who leads, where the player stands, and what all get once its time is over. Its argument is a FightType, or
/// the context of a training competition, which has a board for each of its pets.
class RankingUI : public UIBase {
    DESCRIBE(RankingUI, UIBase,
             FIELDS(TITLE(titleText), rankToggle, hardToggle, rewardToggle, pageGroup, rankingList, scrollFocus,
                    playerInfo, rewardGroup, rewardFocus, ROW(rewardEntry), emptyGroup, settlementText,
                    OPTIONAL(beastIcons)))

 private:
    enum class Page { Ranking, HardRanking, Reward };

    void InitOnceEvents() override;
    void OnShow(const Arg& board) override;
    void OnHide() override { StopMoving(); }
    void OnClose() override { StopMoving(); }
    bool UseDefaultBackTransition() const override { return true; }

    void Turn(Page toPage, size_t toEntry);
    Task<> FadeOver();
    void StopMoving();
    void OnAnswer(const DataPacket::CQueryResult& packet);

    void Refresh();
    void ShowBoard();
    template <class Row>
    void ShowRows(const RankingBoard<Row>& board);
    void ShowRewards();
    void ShowPets();
    void MarkPet();
    void ShowSettlement();

    const TrainingCompetitionRankingContext::Entry* Entry() const;
    const RankingBoard<TrainingCompetitionRankingData>* TrainingBoard() const;

    Ref<Label> titleText;
    Ref<Toggle> rankToggle, hardToggle, rewardToggle;
    Ref<CanvasGroup> pageGroup;  ///< all that changes from page to page
    Ref<VirtualList> rankingList;
    Ref<ScrollFocusController> scrollFocus;
    Ref<RankingInfo> playerInfo;
    Ref<SceneObject> rewardGroup, emptyGroup;
    Ref<ScrollFocusController> rewardFocus;
    Ref<RankingRewardEntry> rewardEntry;
    Ref<Label> settlementText;
    std::vector<Ref<BeastIcon>> beastIcons;  ///< of a training competition: its pets

    FightType fightType = FightType::None;
    BoardKind kind;
    std::optional<TrainingCompetitionRankingContext> competition;
    Page page = Page::Ranking;
    size_t entry = 0;  ///< of the competition
    bool hasShownPage = false;
    TemplateRows<RankingRewardEntry> rewards{rewardEntry};
    Generation fades{this};
    CoveredRequest asking{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
