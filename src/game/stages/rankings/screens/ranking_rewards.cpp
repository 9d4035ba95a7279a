/*
 * Fills a page with the reward tiers of one board. RankingRewardUI turns its FightType into a
 * BoardKind, reads the tiers by that kind's reward id and hands each one to a row, which shows the
 * span of places and an icon per item. A tap on an icon goes to TellMore, which picks the page by
 * the kind of item.
 */
#include "game/stages/rankings/screens/ranking_rewards.h"

#include "core/control_bindings.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/screens/beast_detail_ui.h"
#include "game/stages/fight_type.h"
#include "game/stages/rankings/board_kind.h"
#include "game/stages/rankings/screens/ranking_info.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(RankingRewardEntry)
REGISTER(RankingRewardUI)

namespace {

void TellMore(const Item& item) {
    const auto id = item.data.Id();
    // The id is tested before the bag type, so an id that starts with PT opens as a pet whatever
    // its bag type says.
    if (id.starts_with("PT"))
        UI().ShowNext(UIType::BeastDetailUI, std::make_shared<Pet>(id, PetData::maxAbilityLevel)).Forget();
    else if (item.data.BagType() == int(BagType::Treasure))
        UI().ShowNext(UIType::TreasureCommonUI, Treasure(TreasureData(id))).Forget();
    else
        UI().Show(UIType::LinkInfoPage, ItemBase::Make(id, item.amount)).Forget();
}

}  // namespace

void RankingRewardEntry::SetData(const RankingReward::Tier& tier) {
    rankBadge->Show(tier.startRanking, tier.endRanking);
    icons.Fill(tier.reward.items, [](ItemIcon& icon, const Item& item) {
        icon.SetItem(item);
        // The item is captured by value: the tiers belong to a temporary in OnShow, which is gone
        // by the time of a tap.
        Extensions::On(*icon.button, [item] { TellMore(item); });
    });
}

void RankingRewardUI::OnShow(const Arg& board) {
    const auto type = board.To<FightType>();
    const auto kind = BoardKind::Of(type);
    titleText->SetText(kind.title);
    tipText->SetText(Text(type == FightType::Season ? "season_tip_02" : "season_tip_01"));
    rows.Fill(RankingReward(kind.rewardId).tiers,
              [](RankingRewardEntry& row, const RankingReward::Tier& tier) { row.SetData(tier); });
}

}  // namespace client
