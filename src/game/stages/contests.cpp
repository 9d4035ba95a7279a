/*
 * Keeps what the server tells about two contests and lets screens know of changes. For the melee,
 * CMelee takes a numbered message, stores its array in the public fields and then notifies. For
 * the season's cup, separate setters store the mode, the used pets and the record, and the boss
 * queries read that record by position.
 */
#include "game/stages/contests.h"

#include "core/subscriptions.h"
#include "core/time_tools.h"
#include "core/ui_type.h"
#include "data/state/data_center.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "game/stages/team.h"
#include "net/mud_server_mgr.h"

namespace client {

namespace {

// The place of each boss in the record.
constexpr std::array<std::string_view, 5> rainbowBosses = {"NC10002", "NC10003", "NC10001", "NC10004", "NC10005"};

}  // namespace

void MeleeData::CMelee(int cmd, const boost::json::array& data) {
    // The server's message numbers, counted up from 1, so the settlement is 7 and the ranking 9.
    // Their order is part of the protocol: a new entry in the middle would shift those after it.
    enum {
        RoomMatchmakingCountDown = 1,
        BattlePreference,
        BattlefieldCountdown,
        FantasyBeastTeamHealth,
        FantasyBeastLevel,
        FantasyBeastFeatureLevel,
        BattlefieldSettlement,
        BattlefieldGainList,
        BattlefieldRankingPoints,
    };
    Log::Info("[亂鬥島封包資料] CMelee, cmd: {}, data: {}", cmd, boost::json::serialize(data));
    const ArrayReader row(data);
    switch (cmd) {
        case RoomMatchmakingCountDown:
            row.ReadInto(roomMatchmakingCountDown, currentRoomPlayer, maxRoomPlayer);
            break;
        case BattlePreference:
            row.ReadInto(battlePreference);
            break;
        case BattlefieldCountdown:
            // The message brings the time that is left. Adding it to the server's clock gives a
            // fixed end, so a screen can compute the rest at a later moment without a new message.
            // A missing value counts as 0, which means that it ends now.
            battlefieldEnd = int64_t(TimeHelper::GetCurrentServerTimestamp()) + row.Get(0, 0);
            break;
        case FantasyBeastTeamHealth:
            fantasyBeastTeamHealth = row.All<int>();
            break;
        case FantasyBeastLevel:
            // The vector is replaced as a whole, so from here on its length is what the server
            // sent and no longer surely teamSize.
            fantasyBeastLevel = row.All<int>();
            CalPetInfo();
            break;
        case FantasyBeastFeatureLevel:
            fantasyBeastAbilityLevel = row.All<int>();
            break;
        case BattlefieldSettlement:
            // Stored before the result screen is asked for, so that the screen finds the new
            // numbers.
            SetSettlement(data);
            Notify(NotifyKey::ShowNextUI, UIType::FightIslandUIResult, Arg());
            break;
        case BattlefieldGainList:
            battlefieldGainList = row.All<int>();
            break;
        case BattlefieldRankingPoints: {
            // The new ranking is built aside and moved in at the end, so players who are no longer
            // listed vanish and no half-read state is seen.
            OrderedMap<std::string, PlayerRanking> players;
            ForEachRow("the ranking on the battlefield", data, [&players](const ArrayReader& entry) {
                PlayerRanking player;
                entry.ReadInto(player.characterGUID, player.characterID, player.icon, player.frame, player.rank,
                               player.score, player.hp);
                players.Set(player.characterGUID, player);
            });
            battlefieldRankingPoints = std::move(players);
            break;
        }
    }
    // Reached by an unknown cmd too, which then changes no field but still refreshes.
    Notify(NotifyKey::RefreshFightIsLand);
}

void MeleeData::SetSettlement(const boost::json::array& data) {
    const ArrayReader row(data);
    // Columns go by position: {3, 120} gives rank 3, rankScore 120 and three zeros.
    battlefieldSettlement = {row.Get(0, 0), row.Get(1, 0), row.Get(2, 0), row.Get(3, 0), row.Get(4, 0)};
}

void MeleeData::CalPetInfo() {
    // Cleared first, so that without a team, or with an empty slot, no pet of an earlier fight
    // remains.
    petInfo = {};
    const auto& state = Player();
    const auto* team = state.teams.Find(state.fightTeamNumber);
    if (!team) return;
    for (size_t slot = 0; slot < teamSize; ++slot) {
        const auto& pet = (*team)->pets[slot];
        if (!pet) continue;
        // A Pet object of its own, so the battlefield's level is written here and not into the
        // player's pet.
        petInfo[slot] = std::make_shared<Pet>(pet->CopyForTeam());
        // The server's list may be shorter than the team; pets beyond its end keep the level they
        // were copied with.
        if (slot < fantasyBeastAbilityLevel.size()) petInfo[slot]->abilityLevel = fantasyBeastAbilityLevel[slot];
    }
}

void SeasonData::SetRainbowMode(int mode) {
    rainbowMode = mode;
    Notify(NotifyKey::RefreshRainbowMode);
}

void SeasonData::SetRainbowPets(const boost::json::array& data) {
    // Sends no notification, unlike the setters of the mode and the record.
    rainbowPets = ArrayReader(data).All<std::string>();
}

void SeasonData::SetRainbowRecord(const boost::json::array& data) {
    rainbowRecord = ArrayReader(data).All<int>();
    Notify(NotifyKey::RefreshRainbowRecord);
}

bool SeasonData::IsRainbowBossNpc(const std::string& npcId) {
    return std::ranges::find(rainbowBosses, npcId) != rainbowBosses.end();
}

bool SeasonData::IsRainbowBossNpcCleared(const std::string& npcId) const {
    // The position in rainbowBosses is also the index into the record: NC10001 stands third, so
    // rainbowRecord[2] decides. An unknown id gives 5, which the first check below turns down; a
    // record that is shorter, or hasn't come yet, counts as not beaten.
    const auto place = size_t(std::ranges::find(rainbowBosses, npcId) - rainbowBosses.begin());
    return place < rainbowBosses.size() && place < rainbowRecord.size() && rainbowRecord[place] == 1;
}

void SeasonData::RequestRainbowBoard() {
    // The same click that BoardKind::Of names for the season.
    CommonServices::ServerManager().SClick.SendData("ui_rainbow_board", "");
}

}  // namespace client
