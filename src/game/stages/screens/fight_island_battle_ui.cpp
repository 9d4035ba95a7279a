/*
 * Fills two screens of the melee from the server data kept in Player().meleeData, one for the
 * fight and one for its result. The fight screen reads everything anew on being shown and again at
 * each RefreshFightIsLand notice, so its parts hold no state of their own to keep in step. Whether
 * the scene is the battlefield decides only which groups are visible; the refresh runs the same in
 * both places. Leaving is a command to the server from either screen, and neither closes itself
 * here.
 */
#include "game/stages/screens/fight_island_battle_ui.h"

#include <algorithm>

#include "app/config.h"
#include "core/string_tool.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "data/tables/rows/melee_buff.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/stages/contests.h"
#include "net/mud_server_mgr.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/player_icon.h"

namespace client {

REGISTER(OtherPlayerRank)
REGISTER(FightIslandBattleBuffItem)
REGISTER(FightIslandBattleUI)
REGISTER(FightIslandResultUI)

namespace {

namespace Command {
enum { LeaveResult = 5, Quit = 6 };
}

/// Or the harbour, where players gather before.
bool IsBattlefield() {
    return CommonServices::curSceneName() == Config::SceneName::BrawlIsland;
}

}  // namespace

// Looks the player up by guid on each call. Without an entry it returns before touching a label,
// so the row goes on showing what it had.
void OtherPlayerRank::Refresh(const std::string& guid) {
    const auto* player = Player().meleeData->battlefieldRankingPoints.Find(guid);
    if (!player) return;
    playerRank->SetText(ToText(player->rank));
    ShowAsWritten(*playerName, player->characterID);
    playerScore->SetText(ToText(player->score));
    playerIcon->SetUp(Extensions::ToInt(player->icon), Extensions::ToInt(player->frame), guid);
    // Marks are lit from the front: with hp 2 and three marks, the first two are on and the third
    // is off. An hp of 0 turns all of them off.
    for (size_t i = 0; i < left.size(); ++i) left[i]->SetActive(int(i) < player->hp);
}

void FightIslandBattleBuffItem::Show(const std::string& title, const std::string& value) {
    titleText->SetText(title);
    valueText->SetText(value);
}

// ---- the fight

void FightIslandBattleUI::InitOnceEvents() {
    subscriptions.Listen<&FightIslandBattleUI::RefreshUI>(NotifyKey::RefreshFightIsLand);
}

void FightIslandBattleUI::OnShow(const Arg&) {
    timeGroup->SetActive(IsBattlefield());
    rankGroup->SetActive(IsBattlefield());
    for (const auto& control : fieldControls) control->SetActive(IsBattlefield());
    // Needed besides the subscription, because the data may have come before this screen was
    // shown.
    RefreshUI();
}

void FightIslandBattleUI::RefreshUI() {
    Countdown::On(*countdownTime, Countdown::InMinutes).ShowUntil(Player().meleeData->battlefieldEnd);
    ShowTeam();
    ShowRanking();
    ShowGains();
}

void FightIslandBattleUI::ShowTeam() {
    const auto& island = *Player().meleeData;
    const auto& health = island.fantasyBeastTeamHealth;
    // One pet in any slot is enough to show the whole group; the slots without a pet are then
    // drawn empty below.
    teamGroup->SetActive(std::ranges::any_of(island.petInfo, [](const auto& pet) { return pet != nullptr; }));
    for (size_t slot = 0; slot < beastIcons.size(); ++slot) {
        auto& icon = *beastIcons[slot];
        const auto& pet = island.petInfo[slot];
        icon.button->SetInteractable(pet != nullptr);
        if (!pet) {
            icon.SetEmpty(false);
            petHP[slot]->SetFillAmount(0);
            continue;
        }
        icon.SetPet(*pet, true);
        // Levels and health come in lists apart from the pets and may be shorter than the team,
        // hence the bounds checks here and below.
        if (slot < island.fantasyBeastAbilityLevel.size())
            icon.abilityText->SetText(ToText(island.fantasyBeastAbilityLevel[slot]));
        // Health lies in pairs, current before maximum: slot 2 reads entries 4 and 5, and 30 of
        // 120 fills a quarter of the bar. A maximum of 0 gives an empty bar instead of a division
        // by zero.
        if (const size_t now = 2 * slot, most = now + 1; most < health.size())
            petHP[slot]->SetFillAmount(health[most] > 0 ? float(health[now]) / float(health[most]) : 0);
    }
}

void FightIslandBattleUI::ShowRanking() {
    const auto& me = CommonServices::myGuid();
    playerRank->Refresh(me);
    // Pointers into the ranking itself, good only while it isn't changed; they don't outlive this
    // call.
    std::vector<const MeleeData::PlayerRanking*> others;
    for (const auto& [guid, player] : Player().meleeData->battlefieldRankingPoints)
        if (guid != me) others.push_back(&player);
    // Equal ranks keep the order of the ranking. As the player himself is left out, with him in
    // second place the three rows show ranks 1, 3 and 4.
    std::ranges::stable_sort(others, {}, &MeleeData::PlayerRanking::rank);
    for (size_t i = 0; i < playersRank.size(); ++i) {
        playersRank[i]->Object().SetActive(i < others.size());
        // The row searches the ranking again, so characterGUID has to equal the key under which
        // the player is stored.
        if (i < others.size()) playersRank[i]->Refresh(others[i]->characterGUID);
    }
}

void FightIslandBattleUI::ShowGains() {
    constexpr int inPoints = 1;  // all others are parts of a hundred
    struct Gain {
        const melee_buff* kind;
        int value;
    };
    std::vector<Gain> active;
    const auto& values = Player().meleeData->battlefieldGainList;
    // The place in the list gives the row of melee_buff, counted from 1. With the values 0, 5 and
    // 20 the first is skipped, and the others look up rows 2 and 3. A value without a row is left
    // out too.
    for (size_t i = 0; i < values.size(); ++i)
        if (const auto* kind = values[i] == 0 ? nullptr : Find<melee_buff>(int(i) + 1))
            active.push_back({kind, values[i]});
    gains.Fill(active, [](FightIslandBattleBuffItem& item, const Gain& gain) {
        item.Show(Text(gain.kind->name_qq), ToText(gain.value) + (gain.kind->index == inPoints ? "" : "%"));
    });
}

void FightIslandBattleUI::SafeClose() {
    const auto leave = [] { CommonServices::ServerManager().SMelee.SendData(Command::Quit, 0); };
    // Reached by Escape as well as by the button. The command goes out only from the confirm
    // callback, so backing out of the dialog sends nothing.
    ShowConfirm(ConfirmMessageArgs{.title = Text("melee_quit_title"), .content = Text("melee_quit"), .confirm = leave});
}

// ---- the result

void FightIslandResultUI::OnShow(const Arg&) {
    const auto& result = Player().meleeData->battlefieldSettlement;
    // Any other code, 0 among them, gives an empty string, which clears what an earlier result may
    // have left in the label.
    const auto penalty = [&]() -> std::string {
        switch (result.penalty) {
            case 1:
                return Text("410021");
            case 2:
                return Text("melee_final_06");
            case 3:
                return Text("melee_final_07");
            default:
                return {};
        }
    };
    rankText->SetText(Text("rank_num_01", result.rank));
    rankScoreText->SetText(ToText(result.rankScore));
    bonusScoreText->SetText(ToText(result.bonus));
    penaltyScoreText->SetText(penalty());
    totalScoreText->SetText(ToText(result.total));
}

bool FightIslandResultUI::TryConsumeUIManagerBack() {
    // Going back takes the same way as the Leave operation, so the server hears of it in both
    // cases.
    Leave();
    return true;
}

void FightIslandResultUI::Leave() {
    CommonServices::ServerManager().SMelee.SendData(Command::LeaveResult, 0);
    Tell(&IFight::BackToSquare);
}

}  // namespace client
