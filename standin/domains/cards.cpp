/*
 * Sends the card of whoever is asked for by guid, from a click on a profile or a look at somebody
 * in the plaza. ShowCard searches the game's players first, then the neighbours, then the numbered
 * rivals of the boards, and brings each into the same pair of Neighbour and Progress. For a
 * player, ProgressOf gathers real results from the other domains; for the rest the figures are
 * made up from place or number. SendCard alone knows the layout of the message.
 */
#include <algorithm>

#include "game/stages/episode.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/beast_master.h"
#include "standin/domains/collection.h"
#include "standin/domains/guilds.h"
#include "standin/domains/neighbours.h"
#include "standin/domains/rivals.h"
#include "standin/domains/stages.h"
#include "standin/game.h"
#include "standin/tables.h"

// The cards on which players read who somebody is, and how far he has come.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

/// How far somebody has come.
struct Progress {
    // These defaults show on the cards of neighbours and rivals, for whom ShowCard names only a
    // few fields. ProgressOf sets all but the last itself, so a change here hardly touches real
    // players.
    int beasts = 9, treasures = 4, medals = 3, clothes = 7;
    std::string adventure = "SG102002";
    std::array<std::string, 4> towers{"SG501002", "0", "0", "0"};
    int bond = 12;
    int lastSeen = 0;  ///< 0 while he is there
    int arenaRank = 0, duelRank = 0, sheepScore = 0, witchScore = 0;
};

Progress ProgressOf(Player& player) {
    namespace Type = client::EpisodeType;
    const auto album = CollectedBy(player);
    // Stages never won are told as "0". A player without a connection to send to counts as last
    // seen just now.
    Progress progress{.beasts = album.beasts,
                      .treasures = album.treasures,
                      .medals = album.medals,
                      .clothes = int(player.clothes.size()),
                      .adventure = "0",
                      .towers = {"0", "0", "0", "0"},
                      .bond = LevelOf(player),
                      .lastSeen = player.send ? 0 : Now(),
                      .arenaRank = player.Of<Standings>().arena.Rank(),
                      .duelRank = player.Of<Standings>().duels.Rank(),
                      .sheepScore = BossScoreOf(player)};
    size_t tower = 0;
    // Each tower takes the next of four slots in table order, won or not, so a slot stays with its
    // tower; further towers are dropped. For the adventure, a later episode with a victory
    // replaces an earlier one, and the last in the table stands.
    for (const auto& episode : Table<client::episode_data>()) {
        const auto latest = LatestVictory(player, episode);
        if (episode.episode_type == Type::Tower && tower < progress.towers.size())
            progress.towers[tower++] = latest.empty() ? "0" : latest;
        else if (episode.episode_type == Type::Adventure && !latest.empty())
            progress.adventure = latest;
    }
    return progress;
}

void SendCard(Player& to, const Neighbour& who, const Progress& progress) {
    // The message is a flat list without names, so each value is known by its place alone. The
    // look adds as many entries as it has parts; a look of another length would shift all that
    // comes after it.
    array card{
        who.guid,        who.name,           who.picture,     who.frame,        who.title,
        progress.beasts, progress.treasures, progress.medals, progress.clothes, boost::json::value(progress.adventure)};
    for (const auto& stage : progress.towers) card.push_back(boost::json::value(stage));
    card.insert(card.end(), {progress.bond, who.race, who.gender, Now() - day, progress.lastSeen});
    for (const auto& part : who.look) card.push_back(boost::json::value(part));
    card.insert(card.end(), {progress.arenaRank, progress.duelRank, progress.sheepScore, progress.witchScore});
    const auto sign = SignOf(to.game, who.guild);
    card.insert(card.end(), {boost::json::value(who.guild), boost::json::value(sign.name), sign.icon, sign.frame});
    to.Send<CQueryResult>(client::CQueryResultCmd::CharacterCard, card);
}

/// False for somebody whom nobody knows.
bool ShowCard(Player& to, const std::string& guid) {
    // Covers everybody the game holds, connected or not, and comes first so that real results win
    // over made-up ones.
    for (const auto& [login, player] : to.game.Players())
        if (player->guid == guid) return SendCard(to, AsNeighbour(*player), ProgressOf(*player)), true;
    const auto neighbours = Neighbours();
    if (const auto who = std::ranges::find(neighbours, guid, &Neighbour::guid); who != neighbours.end()) {
        const int place = int(who - neighbours.begin());
        // Places 1, 4, 7 and so on are away. The one at place 4 has 5 + 12 = 17 beasts and was
        // last seen four days ago.
        const bool isThere = place % 3 != 1;
        SendCard(to, *who, {.beasts = 5 + 3 * place, .lastSeen = isThere ? 0 : Now() - place * day});
        return true;
    }
    // There is no upper limit: any number from 1 on makes a rival, also one beyond the last row of
    // a board.
    const int number = Rival::NumberOf(guid);
    if (number < 1) return false;
    const auto rival = Rival::Of(number);
    const Neighbour who{.guid = rival.guid,
                        .name = rival.name,
                        .picture = rival.picture,
                        .frame = rival.frame,
                        .look = Player::FirstLook(1),
                        .guild = GuildOf(to.game, guid)};
    // His number serves as his rank in both contests, which agrees with the boards, where the
    // rival at a rank is made from that same number.
    SendCard(to, who,
             {.lastSeen = Now() - day, .arenaRank = number, .duelRank = number, .sheepScore = 1200, .witchScore = 800});
    return true;
}

}  // namespace

void AddCards(Game& game) {
    // The click carries the guid as it is. For an unknown one nothing is sent, unlike in the
    // plaza.
    game.On<SClick>("eprofilepopup_playerinfo",
                    [](Player& player, const SClick& click) { ShowCard(player, click.args); });
    // Somebody in the plaza, or his pet on its walk.
    game.On<SLook>([](Player& player, const SLook& look) {
        // What follows the prefix is the guid: "oid-rival-3" shows the card of rival-3. An object
        // without the prefix, or with a guid that nobody has, is answered with the small popup.
        constexpr std::string_view sign = "oid-";
        if (!look.oid.starts_with(sign) || !ShowCard(player, look.oid.substr(sign.size())))
            player.Send<CMsgUI>(client::ProtocolFunc::CMsgUIType::MSG_UI_POPUP, "♥");
    });
}

}  // namespace standin
