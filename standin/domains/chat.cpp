/*
 * Keeps what is said in one Chat for the whole game, sorted by guild, with the empty name standing
 * for everybody. LinesOf makes up an earlier history the first time a guild is asked for;
 * TellHistory cuts pages out of it. Whatever is said, by a player or by an invented neighbour,
 * goes through Say, which stores the line and sends it to those concerned. Neighbours speak in two
 * ways: Reply answers a player shortly after his message, and GoOn keeps a timer running while
 * somebody is connected.
 */
#include "standin/domains/chat.h"

#include <algorithm>
#include <random>

#include "data/tables/rows/pet_base.h"
#include "engine/base/format.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/guilds.h"
#include "standin/game.h"
#include "standin/tables.h"

// What people say: to everybody, or in their guild.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

enum Channel { News, World, Guild };

struct Line {
    int id = 0, time = 0;
    Neighbour who;
    std::string text;
};

/// Of the whole game. Lines are numbered through, wherever they are said.
struct Chat {
    std::map<std::string, std::vector<Line>> said;  ///< in each guild; to everybody without one
    // Say raises it before use, so the first new line is 1001. Invented ones count back from it:
    // 955 to 999 while it still stands at 1000.
    int lastId = 1000;
    std::minstd_rand random;
    // True while a timer of GoOn is pending, so that a second login does not start a second chain.
    bool isBusy = false;

    /// One of the texts with that beginning, "CHAT_TALK01" and so on, and what it is about.
    std::string AnyText(const char* kind, int count, const std::string& about) {
        // The number runs from 1 to count with two digits, as in "<CHAT_TALK07,*...*>"; count must
        // be above 0.
        return fmt::format("<{}{:02},{}>", kind, 1 + int(random() % unsigned(count)), about);
    }
    /// Something about a creature.
    std::string SmallTalk() {
        const auto& kinds = Table<client::pet_base>();
        return AnyText("CHAT_TALK", 12, "*" + kinds[random() % kinds.size()].pt_name + "*");
    }
};

std::vector<Neighbour> MembersOf(const std::string& guild) {
    auto people = Neighbours();
    if (!guild.empty()) std::erase_if(people, [&](const Neighbour& who) { return who.guild != guild; });
    return people;
}

/// All lines there; some were said before the server began.
std::vector<Line>& LinesOf(Game& game, const std::string& guild) {
    auto& chat = game.Of<Chat>();
    // Only the call that creates the entry fills it. The map never moves its lists, so the
    // reference returned survives the opening of other guilds.
    const auto [known, isNew] = chat.said.try_emplace(guild);
    const auto people = MembersOf(guild);
    constexpr int before = 45, apart = 2900;  // seconds
    // Counting down puts the oldest first, 45 * 2900 seconds or about 36 hours ago, and lets the
    // ids rise. TellHistory searches by id and relies on that order.
    for (int i = before; isNew && !people.empty() && i > 0; --i) {
        const size_t who = chat.random() % people.size();
        // The next one in the list, so nobody speaks to himself unless he is the only member.
        const auto& other = people[(who + 1) % people.size()];
        known->second.push_back({chat.lastId - i, Now() - i * apart, people[who],
                                 guild.empty() ? chat.SmallTalk() : chat.AnyText("CHAT_GUILD", 4, other.name)});
    }
    return known->second;
}

void Tell(Player& player, Channel channel, const Line& line) {
    player.Send<CChannel>(channel, line.who.guid, line.id, line.text, line.who.name, line.who.picture, line.who.frame,
                          line.time);
}

/// The page before that line, or the newest.
void TellHistory(Player& player, client::CQueryResultCmd answer, const std::string& guild, int before) {
    constexpr size_t page = 20;
    array rows;
    const auto& lines = LinesOf(player.game, guild);
    const auto end = before == 0 ? lines.end() : std::ranges::lower_bound(lines, before, {}, &Line::id);
    for (auto line = end - std::min<ptrdiff_t>(page, end - lines.begin()); line != end; ++line)
        rows.push_back(array{line->id, line->time, boost::json::value(line->who.guid), boost::json::value(line->text),
                             boost::json::value(line->who.name), line->who.picture, line->who.frame});
    player.Send<CQueryResult>(answer, rows);
}

/// Somebody who is there answers by name.
void Reply(Player& player, const std::string& guild) {
    const auto people = MembersOf(guild);
    if (people.empty()) return;
    auto& chat = player.game.Of<Chat>();
    const auto text =
        guild.empty() ? chat.AnyText("CHAT_REPLY", 6, player.name) : chat.AnyText("CHAT_GUILD", 4, player.name);
    Say(player.game, people[chat.random() % people.size()], guild, text);
}

/// Now and then somebody talks about his creatures, as long as there is anybody to read it.
void GoOn(Game& game) {
    constexpr double pause = 20;
    // Each round plans the next one itself. When nobody is connected the chain ends with isBusy
    // false, and the next login starts it again.
    game.After(pause, [&game] {
        auto& chat = game.Of<Chat>();
        chat.isBusy = std::ranges::any_of(game.Players(), [](const auto& entry) { return bool(entry.second->send); });
        if (!chat.isBusy) return;
        const auto people = Neighbours();
        Say(game, people[chat.random() % people.size()], "", chat.SmallTalk());
        GoOn(game);
    });
}

}  // namespace

void Say(Game& game, const Neighbour& who, const std::string& guild, const std::string& text) {
    auto& lines = LinesOf(game, guild);
    // The reference holds only until something is appended to this list, so nothing may be said
    // from within the loop below.
    const auto& line = lines.emplace_back(Line{++game.Of<Chat>().lastId, Now(), who, text});
    for (const auto& [login, player] : game.Players())
        if (guild.empty() || player->guild == guild) Tell(*player, guild.empty() ? World : Guild, line);
}

void AddChat(Game& game) {
    game.AtLogin([](Player& player) {
        // The exchange sets the mark and yields its old value in one step: only a login that finds
        // it unset starts the chain.
        if (!std::exchange(player.game.Of<Chat>().isBusy, true)) GoOn(player.game);
    });
    // Whatever is not a number counts as 0, which asks for the newest page.
    const auto number = [](const SClick& click) { return engine::ToNumber<int>(click.args).value_or(0); };
    using enum client::CQueryResultCmd;
    game.On<SClick>("ui_world_channel", [number](Player& player, const SClick& click) {
        TellHistory(player, WorldChannel, "", number(click));
    });
    game.On<SClick>("ui_club_channel", [number](Player& player, const SClick& click) {
        if (!player.guild.empty()) TellHistory(player, ChatChannel, player.guild, number(click));
    });
    game.On<SClick>("ui_system_channel", [number](Player& player, const SClick& click) {
        array rows;
        // There is a single page of four lines, ids 96 to 99, from two days to half a day ago;
        // asking for older ones brings an empty list. It names neighbours 1 to 4, so there must be
        // at least five.
        if (number(click) == 0)
            for (int i = 4; i > 0; --i)
                rows.push_back(array{100 - i, Now() - i * day / 2,
                                     boost::json::value("<CHAT_JOIN," + Neighbours()[size_t(i)].name + ">"), 1, 1});
        player.Send<CQueryResult>(SystemChannel, rows);
    });

    game.On<SChannel>([](Player& player, const SChannel& message) {
        // The guild comes from the player and not from the message, so he can speak only in his
        // own.
        const auto guild = message.channel == Guild ? player.guild : "";
        if (message.channel == News || (message.channel == Guild && guild.empty())) return;
        Say(player.game, AsNeighbour(player), guild, message.msg);
        if (message.msg.starts_with("<chat00024,")) return FindMember(player);
        constexpr double thinks = 1.5;
        // He may have changed guilds while the other one was thinking, so his guild is compared
        // again before the answer.
        player.After(thinks, [guild](Player& player) {
            if (guild.empty() || player.guild == guild) Reply(player, guild);
        });
    });
}

}  // namespace standin
