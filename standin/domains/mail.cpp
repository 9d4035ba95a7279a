/*
 * Keeps a player's letters and answers requests to list, read, claim and delete them. Write puts
 * letters into the Mail held by the player, Open and Take change their flags, and Drop removes
 * them. A letter whose content can still be taken is never dropped, which ties deleting to
 * CanBeTaken. Whatever may change the number of unread letters ends with TellUnread, apart from
 * birth, where the login reports it.
 */
#include "standin/domains/mail.h"

#include <algorithm>
#include <map>

#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/story.h"
#include "standin/game.h"

// Letters, with or without something in them.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

struct Letter {
    std::string id;
    int text = 1;  ///< the number of its texts, MAIL_T1 and MAIL_C1
    std::map<std::string, int> things;
    int sent = 0, days = 7;
    bool isRead = false, isTaken = false;
    std::string about;  ///< whom or what it names; the player himself when empty

    // A letter sent 9 days ago with the usual 7 days is over, and what lay in it can no longer be
    // taken.
    bool IsOver() const { return Now() >= sent + days * day; }
    bool CanBeTaken() const { return !things.empty() && !isTaken && !IsOver(); }
};

struct Mail {
    std::vector<Letter> letters;  ///< the latest first
    // Only ever counts up, so the id of a dropped letter is not given out again.
    int last = 0;

    // The pointer leads into the vector, so it holds only until a letter is written or dropped.
    Letter* Find(const std::string& id) {
        const auto found = std::ranges::find(letters, id, &Letter::id);
        return found == letters.end() ? nullptr : &*found;
    }
};

void TellUnread(Player& player) {
    player.Send<CMail>(6, array{std::ranges::count(player.Of<Mail>().letters, false, &Letter::isRead)});
}

// Sets the id itself, whatever the caller filled in, and takes a sending time of 0 as now. It puts
// the letter in front without sorting, so older letters must be written first.
void Write(Player& player, Letter letter) {
    auto& mail = player.Of<Mail>();
    letter.id = "mail-" + std::to_string(++mail.last);
    if (letter.sent == 0) letter.sent = Now();
    mail.letters.insert(mail.letters.begin(), letter);
}

// Part T with text 8 gives <MAIL_T8>, the title; part C gives the body.
std::string TextOf(const Letter& letter, char part) {
    return fmt::format("<MAIL_{}{}>", part, letter.text);
}
boost::json::object ValuesOf(const Letter& letter, const Player& player) {
    return {{"1", letter.about.empty() ? player.name : letter.about}};
}

void TellLetters(Player& player) {
    array rows;
    // The flag for content stays 1 after taking, because the things are kept in the letter; only
    // the last entry tells that they are gone.
    for (const auto& letter : player.Of<Mail>().letters)
        rows.push_back(array{boost::json::value(letter.id), "GM", letter.sent, boost::json::value(TextOf(letter, 'T')),
                             ValuesOf(letter, player), letter.sent + letter.days * day, int(!letter.things.empty()),
                             int(letter.isRead), int(letter.isTaken)});
    player.Send<CMail>(2, rows);
}

// Shows what lies in the letter without handing it over. After five fixed entries, each thing adds
// two more, its id and its amount.
void Open(Player& player, Letter& letter) {
    letter.isRead = true;
    array detail{boost::json::value(letter.id), boost::json::value(TextOf(letter, 'C')), ValuesOf(letter, player), 1,
                 int(letter.isTaken)};
    for (const auto& [thing, amount] : letter.things) detail.insert(detail.end(), {boost::json::value(thing), amount});
    player.Send<CMail>(3, detail);
    TellUnread(player);
}

/// All that lies in these letters, at once.
void Take(Player& player, const std::vector<Letter*>& letters) {
    std::map<std::string, int> things;
    // Letters that are empty, taken or over are skipped, so callers may pass any. Amounts of the
    // same thing are added up: a settled newcomer who claims all gets 500 coins, as the 300 of the
    // expired letter stay out.
    for (auto* letter : letters) {
        if (!letter->CanBeTaken()) continue;
        // Marked before the reward is given, and claiming counts as reading.
        letter->isRead = letter->isTaken = true;
        for (const auto& [thing, amount] : letter->things) things[thing] += amount;
        player.Send<CMail>(5, array{boost::json::value(letter->id)});
    }
    player.Reward(things);
    constexpr int getsClothes = 13;
    // Counts once for the whole claim, however many clothes are in it.
    if (std::ranges::any_of(things, [](const auto& thing) { return thing.first.starts_with("AT"); }))
        Count(player, getsClothes);
    TellUnread(player);
}

/// What is read goes, unless something still lies in it.
void Drop(Player& player, const std::function<bool(const Letter&)>& isMeant) {
    std::vector<std::string> dropped;
    // The ids are collected here because the letters are gone by the time he is told.
    std::erase_if(player.Of<Mail>().letters, [&](const Letter& letter) {
        if (!isMeant(letter) || letter.CanBeTaken()) return false;
        dropped.push_back(letter.id);
        return true;
    });
    for (const auto& id : dropped) player.Send<CMail>(4, array{boost::json::value(id)});
    TellUnread(player);
}

}  // namespace

void SendLetter(Player& player, int text, const std::string& about) {
    Write(player, {.text = text, .about = about});
    TellUnread(player);
}

void AddMail(Game& game) {
    // Written from oldest to newest, as Write requires. A settled player gets an expired letter, a
    // read one and two with content; the welcome letter goes to everybody.
    game.AtBirth([](Player& player) {
        const int now = Now();
        if (player.IsSettled()) {
            Write(player, {.text = 8, .things = {{Money::coins, 300}}, .sent = now - 9 * day});
            Write(player, {.text = 9, .sent = now - 2 * day, .isRead = true});
            Write(player, {.text = 2, .things = {{"IT00700", 5}, {Money::coins, 500}}, .sent = now - day});
            Write(player, {.text = 3, .things = {{"AT21001", 1}}, .days = 30});
        }
        Write(player, {.text = 1});
    });
    game.AtLogin(TellUnread);

    enum { List = 2, Read = 3, Delete = 4, Claim = 5, ClaimAll = 6, DeleteAll = 7 };
    game.On<SMail>(List, [](Player& player, const SMail&) { TellLetters(player); });
    // Wraps an action on a single letter: finds it by the id that comes first in the request and
    // ignores an unknown one. The action is a plain function pointer, so a lambda given here must
    // not capture.
    const auto on = [&game](int cmd, void (*act)(Player&, Letter&)) {
        game.On<SMail>(cmd, [act](Player& player, const SMail& request) {
            const auto id = DataOf(request).Get<std::string>(0);
            if (auto* letter = player.Of<Mail>().Find(id)) act(player, *letter);
        });
    };
    on(Read, Open);
    on(Claim, [](Player& player, Letter& letter) { Take(player, {&letter}); });
    // The id is copied, since the letter itself moves or vanishes while Drop erases. Here an
    // unread letter goes too, if nothing can be taken from it.
    on(Delete, [](Player& player, Letter& letter) {
        Drop(player, [id = letter.id](const Letter& one) { return one.id == id; });
    });
    game.On<SMail>(ClaimAll, [](Player& player, const SMail&) {
        std::vector<Letter*> all;
        for (auto& letter : player.Of<Mail>().letters) all.push_back(&letter);
        Take(player, all);
    });
    game.On<SMail>(DeleteAll, [](Player& player, const SMail&) {
        // Expired letters go even if unread and with something still in them.
        Drop(player, [](const Letter& letter) { return letter.isRead || letter.IsOver(); });
    });
    // "mail 7 IT00002 500" brings the letter with these texts, and that in it.
    game.On<SInput>("mail", [](Player& player, const SInput& input) {
        // Word 0 is the command itself. The example gives text 7 and 500 of IT00002; with only two
        // words the letter stays without content.
        const engine::SplitReader words(input.arg, ' ');
        Letter letter{.text = words.Number(1, 1)};
        if (words.Size() > 2) letter.things = {{words.Text(2), words.Number(3, 1)}};
        Write(player, letter);
        TellUnread(player);
    });
}

}  // namespace standin
