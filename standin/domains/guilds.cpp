/*
 * Keeps the guilds of the whole game in one Guilds object, which GuildsOf fills on first use, and
 * answers the client's requests about them. Membership is held twice, in the guild's list and in
 * the player's own guild field; PutIn and TakeOut change both together, and joining, founding,
 * leaving and kicking go through them. The Tell functions turn that state into messages, so they
 * are called after a change. Neighbours and rivals appear only in the member lists.
 */
#include "standin/domains/guilds.h"

#include <algorithm>
#include <numeric>

#include "engine/base/array_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "social/guild_data.h"
#include "standin/domains.h"
#include "standin/domains/beast_master.h"
#include "standin/domains/chat.h"
#include "standin/domains/mail.h"
#include "standin/domains/rivals.h"
#include "standin/game.h"
#include "standin/tables.h"

// Who is in which guild, and what guilds do.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::GuildCommand;
using client::GuildField;
using client::GuildJoinType;
using client::GuildRank;
using enum client::CQueryResultCmd;

namespace {

constexpr size_t mostMembers = 30;

struct GuildMember {
    std::string guid;
    GuildRank rank = GuildRank::Member;
    int points = 0;
};

struct Guild {
    GuildSign sign;
    int fromLevel = 0, level = 1;
    GuildJoinType joining = GuildJoinType::Free;
    std::string news;
    std::vector<GuildMember> members = {};
    array log = {};

    // Not stored but summed anew on each call, so it follows the members as they come and go.
    int Points() const {
        return std::accumulate(members.begin(), members.end(), 0, [](int sum, auto& one) { return sum + one.points; });
    }
    // The pointer goes into the members vector and does not survive adding or removing one.
    GuildMember* Find(const std::string& guid) {
        const auto found = std::ranges::find(members, guid, &GuildMember::guid);
        return found == members.end() ? nullptr : &*found;
    }
    // For joining without an invitation: the guild must be free to join, have a place left and not
    // ask for more than the player's level.
    bool IsOpenTo(Player& player) const {
        return joining == GuildJoinType::Free && members.size() < mostMembers && LevelOf(player) >= fromLevel;
    }
};

/// Of the whole game, by their guid.
struct Guilds {
    std::map<std::string, Guild> all;
    // Only rises, so the id of a guild that has ended is not given again. Above 0 it also tells
    // GuildsOf that the guilds exist.
    int last = 0;
};

/// Those of the neighbours, and some whose members are known from the boards.
std::map<std::string, Guild>& GuildsOf(Game& game) {
    auto& [all, last] = game.Of<Guilds>();
    if (last > 0) return all;
    using enum GuildJoinType;
    const auto found = [&all = all, &last = last](Guild guild, int rivals) {
        const auto id = "guild-" + std::to_string(++last);
        for (const auto& who : Neighbours())
            if (who.guild == id) guild.members.push_back({who.guid});
        // Each guild takes its rivals from its own starting number: the second one begins at 2 *
        // 20 = 40.
        for (int i = 0; i < rivals; ++i) guild.members.push_back({Rival::Of(last * 20 + i).guid});
        // Falls by 7 from one member to the next: in a guild of level 3 the first has 90 + 120 =
        // 210 points, the second 203.
        for (size_t i = 0; i < guild.members.size(); ++i) guild.members[i].points = 90 + guild.level * 40 - int(i) * 7;
        // Relies on at least one member, which the rivals given below ensure.
        guild.members.front().rank = GuildRank::Leader;
        if (guild.members.size() > 2) guild.members[1].rank = GuildRank::Deputy;
        all[id] = guild;
    };
    // The order of these calls sets the ids, from guild-1 to guild-6. Neighbours name their guild
    // by such an id and settled players are put into guild-1, so a new guild belongs at the end.
    found({{"Tides", 1, 101}, 1, 3, Free, "Fridays at eight we meet at the fountain."}, 4);
    found({{"燈籠", 3, 102}, 5, 4, Free, "歡迎新朋友！"}, 9);
    found({{"Larks", 5, 103}, 0, 2, Apply, "Up before the sun."}, 2);
    // Has as many rivals as a guild may have members, so it is full from the beginning and Join
    // refuses it.
    found({{"Comets", 8, 104}, 10, 6, Free, "We are many."}, int(mostMembers));
    found({{"風鈴", 11, 105}, 0, 1, Free, "0"}, 3);
    found({{"Moss", 14, 106}, 0, 1, Close, "Ask us about eggs."}, 7);
    return all;
}

// ---- what players are told

/// By their points, the best first.
std::vector<std::string> Order(Game& game) {
    std::vector<std::string> ids;
    for (const auto& [id, guild] : GuildsOf(game)) ids.push_back(id);
    // The sort is stable, so guilds with equal points stay in the order of their ids.
    std::ranges::stable_sort(ids, std::greater(), [&](const auto& id) { return GuildsOf(game)[id].Points(); });
    return ids;
}

// One guild as the client lists it. The id must exist, because the brackets would otherwise add an
// empty guild to the map.
array RowOf(Game& game, const std::string& id) {
    const auto& guild = GuildsOf(game)[id];
    const auto order = Order(game);
    return {boost::json::value(id),
            boost::json::value(guild.sign.name),
            guild.sign.icon,
            guild.sign.frame,
            guild.fromLevel,
            int(guild.joining),
            guild.level,
            guild.members.size(),
            mostMembers,
            1 + std::ranges::find(order, id) - order.begin(),
            guild.Points()};
}

// A member is stored only as a guid with rank and points, so name and picture are looked up here:
// among the players, then the neighbours, and whoever is neither is taken for a rival. As with
// RowOf, the id must exist.
void TellMembers(Player& player, const std::string& id) {
    const auto neighbours = Neighbours();
    array rows;
    for (const auto& member : GuildsOf(player.game)[id].members) {
        Neighbour who;
        int away = 0;  // since when
        const auto known = std::ranges::find(neighbours, member.guid, &Neighbour::guid);
        const auto& players = player.game.Players();
        const auto played =
            std::ranges::find_if(players, [&](const auto& entry) { return entry.second->guid == member.guid; });
        if (played != players.end()) {
            who = AsNeighbour(*played->second);
            // A player without a connection is shown as gone for a minute. One who is connected
            // keeps 0, as do the neighbours, while rivals were last here a day ago.
            if (!played->second->send) away = Now() - 60;
        } else if (known != neighbours.end()) {
            who = *known;
        } else {
            const auto rival = Rival::Of(Rival::NumberOf(member.guid));
            who = {.guid = rival.guid, .name = rival.name, .picture = rival.picture, .frame = rival.frame};
            away = Now() - day;
        }
        rows.push_back(array{boost::json::value(id), boost::json::value(who.guid), boost::json::value(who.name),
                             who.picture, who.frame, int(member.rank), Now() - day, away, member.points});
    }
    player.Send<CQueryResult>(GuildCardMember, rows);
}

/// The guild that a player has looked at last.
struct GuildInSight {
    std::string id;
};

void TellCard(Player& player, const std::string& id) {
    // The client may still show a guild that has ended meanwhile, so this is an expected case.
    if (!GuildsOf(player.game).contains(id)) return player.Refuse("guild_gone");
    player.Of<GuildInSight>().id = id;
    auto card = RowOf(player.game, id);
    card.push_back(boost::json::value(GuildsOf(player.game)[id].news));
    player.Send<CQueryResult>(GuildCard, card);
    TellMembers(player, id);
}

void TellBoard(Player& player, bool isLastWeek) {
    array rows;
    int rank = 0;
    for (const auto& id : Order(player.game)) {
        constexpr int dissolved = 3;
        // Last week's board leaves out rank 3, as if a guild that had it were gone: the ranks run
        // 1, 2, 4, 5. Order and points are those of today on both boards.
        if (++rank == dissolved && isLastWeek) ++rank;
        const auto& guild = GuildsOf(player.game)[id];
        rows.push_back(array{rank, boost::json::value(id), boost::json::value(guild.sign.name), guild.sign.icon,
                             guild.sign.frame, guild.level, guild.Points()});
    }
    player.Send<CQueryResult>(isLastWeek ? GuildBoardLastWeek : GuildBoardNow, rows);
}

struct GuildGift {
    bool isTaken = false;  ///< today
};
void TellGift(Player& player) {
    enum { None, Ready, Taken };
    const int state = player.Of<GuildGift>().isTaken ? Taken : Ready;
    // Without a guild the state is None, even if the gift was taken earlier.
    player.Send<CPropByte>(client::CPropByteType::GuildReward, player.guild.empty() ? int(None) : state);
}

void TellGuild(Player& player) {
    player.Send<CPropStr>(client::CPropStrType::Guild, player.guild);
    TellGift(player);
}

// ---- who comes and goes

void Note(Guild& guild, const std::string& id, const char* what, const std::string& about) {
    // The newest entry goes to the front.
    guild.log.insert(guild.log.begin(), array{boost::json::value(id), Now(), what, boost::json::value(about)});
}

/// A guild ends with its last member, and is never without a leader.
void TakeOut(Player& by, const std::string& guid, const char* what) {
    // A copy, because the loop below clears by.guild when the player himself is the one who goes.
    const auto id = by.guild;
    auto& guild = GuildsOf(by.game)[id];
    // Looks through all players, since the one taken out may be somebody other than by. Only
    // players are noted in the log; a neighbour or rival leaves without an entry.
    for (const auto& [login, player] : by.game.Players()) {
        if (player->guid != guid) continue;
        player->guild.clear();
        Note(guild, id, what, player->name);
    }
    std::erase_if(guild.members, [&](const GuildMember& member) { return member.guid == guid; });
    // If the leader has gone, the first one left in the list follows him, whatever his rank. The
    // reference guild is dead once the entry is erased.
    if (guild.members.empty())
        GuildsOf(by.game).erase(id);
    else if (std::ranges::find(guild.members, GuildRank::Leader, &GuildMember::rank) == guild.members.end())
        guild.members.front().rank = GuildRank::Leader;
}

void PutIn(Player& player, const std::string& id, GuildRank rank, const char* what) {
    // Has to come before the new id is set, as TakeOut finds the old guild through player.guild.
    // The old guild ends here if this was its last member.
    if (!player.guild.empty()) TakeOut(player, player.guid, "GUILD_LOG_LEAVE");
    player.guild = id;
    auto& guild = GuildsOf(player.game)[id];
    guild.members.push_back({player.guid, rank, 20});
    Note(guild, id, what, player.name);
}

// Expects that PutIn has already set player.guild, which names the guild in the letter.
void Welcome(Player& player) {
    constexpr int letter = 4;
    TellGuild(player);
    SendLetter(player, letter, SignOf(player.game, player.guild).name);
    player.After(2, [](Player& player) {
        // The guild is looked at again when the two seconds are over, for the player may have
        // left. Without the test for an empty guild, a neighbour who has none would match him.
        // Only the first fitting neighbour speaks.
        for (const auto& who : Neighbours())
            if (who.guild == player.guild && !player.guild.empty())
                return Say(player.game, who, player.guild, "<CHAT_GUILD01," + player.name + ">");
    });
}

void Join(Player& player, const std::string& id) {
    const auto& guilds = GuildsOf(player.game);
    const auto guild = guilds.find(id);
    if (guild == guilds.end()) return player.Refuse("guild_gone");
    if (id == player.guild) return player.Refuse("guild_joined");
    // IsOpenTo would refuse a full guild too, but this gives it a message of its own. What is left
    // for the next check is the way of joining and the level.
    if (guild->second.members.size() >= mostMembers) return player.Refuse("guild_full");
    if (!guild->second.IsOpenTo(player)) return player.Refuse("guild_need_invite");
    PutIn(player, id, GuildRank::Member, "GUILD_LOG_JOIN");
    Welcome(player);
}

/// Groups that talk come with what their founder wears himself; then the first one of that kind will do.
int EmblemPart(int wished, client::GuildIconEntryType type) {
    const auto& parts = Table<client::guild_icon_data>();
    const auto fits = [type](const auto& row) { return row.type == int(type); };
    const auto isMeant = [&](const auto& row) { return fits(row) && row.guild_id == wished; };
    // The wished part is taken only if the table has it for this type; otherwise the first row of
    // the type is used, so there must be one.
    return std::ranges::any_of(parts, isMeant) ? wished : std::ranges::find_if(parts, fits)->guild_id;
}

void Found(Player& player, const engine::ArrayReader& wish) {
    const auto name = wish.Get<std::string>(0);
    auto& [all, last] = player.game.Of<Guilds>();
    const bool isTaken = std::ranges::any_of(all, [&](const auto& entry) { return entry.second.sign.name == name; });
    // The name is checked before the price is paid, so a refused one costs nothing. If he cannot
    // pay, it ends without a guild and without using up a number.
    if (name.empty() || isTaken) return player.Refuse("guild_name_taken");
    if (!player.Pay(Money::coins, Arg("guild_coin"))) return;
    const auto id = "guild-" + std::to_string(++last);
    using enum client::GuildIconEntryType;
    all[id] = {{name, EmblemPart(wish.Get<int>(1), Icon), EmblemPart(wish.Get<int>(2), Frame)},
               wish.Get<int>(3),
               1,
               GuildJoinType(wish.Get<int>(4)),
               "0"};
    // The guild has to be in the map before this, with no members yet; its founder becomes the
    // first. If he was in another guild, he leaves it here.
    PutIn(player, id, GuildRank::Leader, "GUILD_LOG_FOUND");
    TellGuild(player);
}

void LetGo(Player& player, const std::string& guid) {
    const auto* own = GuildsOf(player.game)[player.guild].Find(player.guid);
    const bool leaves = guid == player.guid;
    // Anyone may leave, but only the leader may send others away.
    if (!own || (!leaves && own->rank != GuildRank::Leader)) return;
    TakeOut(player, guid, leaves ? "GUILD_LOG_LEAVE" : "GUILD_LOG_KICK");
    // TakeOut has changed the guild field of whoever is gone; this tells him, whether he left or
    // was sent away.
    for (const auto& [login, other] : player.game.Players())
        if (other->guid == guid) TellGuild(*other);
}

void ChangeRank(Player& player, const engine::ArrayReader& wish) {
    auto& guild = GuildsOf(player.game)[player.guild];
    auto *own = guild.Find(player.guid), *member = guild.Find(wish.Get<std::string>(0));
    const auto rank = GuildRank(wish.Get<int>(1));
    using namespace client::GuildRankUi;
    // Two separate questions: whether his rank may change that member at all, and whether it may
    // give the new rank.
    if (!own || !member || !CanOpenPositionChange(own->rank, member->rank) || !CanAssignRank(own->rank, rank)) return;
    // Handing over the lead makes the old leader a deputy, so that there are not two.
    if (rank == GuildRank::Leader) own->rank = GuildRank::Deputy;
    member->rank = rank;
}

void Edit(Player& player, const engine::ArrayReader& wish) {
    auto& guild = GuildsOf(player.game)[player.guild];
    const auto* own = guild.Find(player.guid);
    if (!own || own->rank != GuildRank::Leader) return;
    // The first value says which field is meant and the second is its new content, a text for the
    // name and the news and a number for the rest.
    switch (GuildField(wish.Get<int>(0))) {
        case GuildField::Name:
            guild.sign.name = wish.Get<std::string>(1);
            break;
        case GuildField::Picture:
            guild.sign.icon = wish.Get<int>(1);
            break;
        case GuildField::Frame:
            guild.sign.frame = wish.Get<int>(1);
            break;
        case GuildField::JoinLevel:
            guild.fromLevel = wish.Get<int>(1);
            break;
        case GuildField::JoinType:
            guild.joining = GuildJoinType(wish.Get<int>(1));
            break;
        case GuildField::News:
            guild.news = wish.Get<std::string>(1);
            // Of these changes only the news gets an entry in the log.
            Note(guild, player.guild, "GUILD_LOG_NOTICE", player.name);
            break;
    }
}

}  // namespace

// Searches instead of using brackets, so an empty or unknown id gives an empty sign and adds no
// guild.
GuildSign SignOf(Game& game, const std::string& guild) {
    const auto& guilds = GuildsOf(game);
    const auto found = guilds.find(guild);
    return found == guilds.end() ? GuildSign() : found->second.sign;
}

// Goes through the member lists, so it also works for neighbours and rivals, who have no guild
// field that changes. Empty if the guid is in none.
std::string GuildOf(Game& game, const std::string& guid) {
    auto& guilds = GuildsOf(game);
    const auto found = std::ranges::find_if(guilds, [&](auto& entry) { return entry.second.Find(guid) != nullptr; });
    return found == guilds.end() ? "" : found->first;
}

void FindMember(Player& player) {
    constexpr double later = 1;
    player.After(later, [](Player& player) {
        auto& guilds = GuildsOf(player.game);
        const auto isFree = [&](const Neighbour& who) { return GuildOf(player.game, who.guid).empty(); };
        const auto people = Neighbours();
        // The first neighbour who is in no guild joins; later calls find the next one, until none
        // is left and nothing happens.
        const auto who = std::ranges::find_if(people, isFree);
        // Looked up only now, because the player may have left or changed his guild since the
        // call.
        const auto guild = guilds.find(player.guild);
        if (who == people.end() || guild == guilds.end()) return;
        guild->second.members.push_back({who->guid});
        Note(guild->second, player.guild, "GUILD_LOG_JOIN", who->name);
        // Sent again only if this guild was the last he looked at, so that the new member appears
        // there.
        if (player.Of<GuildInSight>().id == player.guild) TellCard(player, player.guild);
        Say(player.game, *who, player.guild, "<CHAT_GUILD02," + player.name + ">");
    });
}

void AddGuilds(Game& game) {
    game.AtBirth([](Player& player) {
        if (player.start == Player::Start::Settled) PutIn(player, "guild-1", GuildRank::Member, "GUILD_LOG_JOIN");
    });
    game.AtLogin(TellGuild);

    game.On<SClick>("ui_guild", [](Player& player, const SClick& click) { TellCard(player, click.args); });
    game.On<SClick>("ui_guild_member", [](Player& player, const SClick& click) {
        if (GuildsOf(player.game).contains(click.args)) TellMembers(player, click.args);
    });
    game.On<SClick>("ui_guild_list", [](Player& player, const SClick& click) {
        array rows;
        for (const auto& id : Order(player.game))
            if (SignOf(player.game, id).name.find(click.args) != std::string::npos)
                rows.push_back(RowOf(player.game, id));
        player.Send<CQueryResult>(GuildSearchList, rows);
    });
    game.On<SClick>("ui_guild_log", [](Player& player, const SClick&) {
        if (!player.guild.empty()) player.Send<CQueryResult>(GuildLog, GuildsOf(player.game)[player.guild].log);
    });
    game.On<SClick>("ui_guild_board",
                    [](Player& player, const SClick& click) { TellBoard(player, click.args == "1"); });

    // Gives the handlers below their request as a reader of its values, so that they need not know
    // the packet.
    const auto on = [&game](GuildCommand cmd, std::function<void(Player&, const engine::ArrayReader&)> act) {
        game.On<SGuild>(int(cmd), [act](Player& player, const SGuild& request) { act(player, DataOf(request)); });
    };
    using enum GuildCommand;
    using engine::ArrayReader;
    on(Create, Found);
    on(UpdateProperty, Edit);
    on(KickMember, [](Player& player, const ArrayReader& who) { LetGo(player, who.Get<std::string>(0)); });
    // Both names are written out because the command and the function that serves it are called
    // the same.
    on(GuildCommand::ChangeRank, standin::ChangeRank);
    on(ApplyJoin, [](Player& player, const ArrayReader& wish) { Join(player, wish.Get<std::string>(0)); });
    on(QuickJoin, [](Player& player, const ArrayReader&) {
        // Takes the first open guild in the order of the ids, which are compared as text: guild-10
        // comes before guild-2.
        for (const auto& [id, guild] : GuildsOf(player.game))
            if (guild.IsOpenTo(player)) return Join(player, id);
        player.Refuse("guild_full");
    });
    game.On<SReward>(client::GuildData::RewardEventDailyGuild, [](Player& player, const SReward&) {
        // The guild is tested first, so a player without one does not use up his gift. The
        // exchange marks it as taken in the same step, and a second request gets nothing.
        if (player.guild.empty() || std::exchange(player.Of<GuildGift>().isTaken, true)) return;
        player.Reward({{Money::coins, 500}, {Money::guildCoins, 100}});
        TellGift(player);
    });
}

}  // namespace standin
