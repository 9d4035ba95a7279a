#pragma once

#include "engine/ui/template_rows.h"
#include "game/stages/rankings.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

class RankBadge;

/// What some places on a board get. A tap on a thing tells more of it.
class RankingRewardEntry : public Component {
    DESCRIBE(RankingRewardEntry, Component, FIELDS(rankBadge, ROW(itemIcon)))

 public:
    void SetData(const RankingReward::Tier& tier);

 private:
    Ref<RankBadge> rankBadge;
    Ref<ItemIcon> itemIcon;
    TemplateRows<ItemIcon> icons{itemIcon};
};

/// The prizes of a board on a page of their own. Its argument is the board, a FightType.
class RankingRewardUI : public UIBase {
    DESCRIBE(RankingRewardUI, UIBase, FIELDS(TITLE(titleText), tipText, ROW(rewardEntry)))

 private:
    void OnShow(const Arg& board) override;

    Ref<Label> titleText, tipText;
    Ref<RankingRewardEntry> rewardEntry;
    TemplateRows<RankingRewardEntry> rows{rewardEntry};
};

}  // namespace client
