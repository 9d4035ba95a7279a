/*
 * Runs the player's own level and the books and blessings he buys with points. RaiseLevel is
 * called from outside and brings points, Raise spends them on one book or blessing, and Reset
 * gives them back for an item. All of it works on one Master per player, whose two maps are filled
 * at birth with every uid that can be learned. Prices come from the tables through PriceOf, for
 * paying as well as for refunding, so both sides agree as long as they choose the same purse.
 */
#include "standin/domains/beast_master.h"

#include "data/tables/rows/user_bless_info.h"
#include "data/tables/rows/user_fable_detail.h"
#include "data/tables/rows/user_fable_info.h"
#include "data/tables/rows/user_level_exp.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// The player's own level, his books and blessings. Points pay for them; the season's books have points of their own.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

constexpr int satchel = 3;  // how many books go into one training

using Levels = std::map<std::string, int>;  // by uid; 0 for what he has still to learn
// A uid missing from its map can't be learned, since Raise looks entries up and never adds one.
// Seasonal points are kept apart from the ordinary ones and the two are not exchanged.
struct Master {
    int level = 1, exp = 0, points = 2, seasonPoints = 0;
    Levels books, blessings;
};

/// What the next level of a book or a blessing costs; 0 at the top.
int PriceOf(const std::string& uid, int level) {
    // Row ids are the uid with the present level behind it, so the step from level 2 to 3 of
    // FT00005 is priced in row FT000052. No such row in either table means that there is no
    // further step.
    const auto id = uid + std::to_string(level);
    if (const auto* book = Find(&client::user_fable_info::id, id)) return book->fb_point;
    const auto* blessing = Find(&client::user_bless_info::id, id);
    return blessing ? blessing->bl_point : 0;
}

bool IsOfSeason(const std::string& uid) {
    const auto* book = Find(&client::user_fable_detail::uid, uid);
    return book && book->fb_type02 == 1;
}

// Flattened to uid, level, uid, level, and so on, in the order of the uids.
array PairsOf(const Levels& levels) {
    array pairs;
    for (const auto& [uid, level] : levels) pairs.insert(pairs.end(), {boost::json::value(uid), level});
    return pairs;
}

void TellPoints(Player& player) {
    const auto& master = player.Of<Master>();
    player.Send<CPropLong>(client::CPropLongType::FablePoint, master.seasonPoints);
    player.Send<CBeastMaster>(1, array{master.level, master.points});
}

void TellAll(Player& player) {
    const auto& master = player.Of<Master>();
    array conditions;
    // The price of the first step goes out for each book, whatever its level is now, and as text,
    // unlike the levels that follow.
    for (const auto& [uid, level] : master.books)
        conditions.insert(conditions.end(), {boost::json::value(uid), std::to_string(PriceOf(uid, 0))});
    player.Send<CBeastMaster>(8, conditions);
    player.Send<CBeastMaster>(4, PairsOf(master.books));
    player.Send<CBeastMaster>(3, PairsOf(master.blessings));
    TellPoints(player);
}

/// False when he can't.
bool Raise(Player& player, Levels Master::*known, int answer, const SBeastMaster& request) {
    // The member pointer picks books or blessings, so both share the same rules. The request must
    // carry the uid as text in its first place.
    auto& master = player.Of<Master>();
    auto& levels = master.*known;
    const auto entry = levels.find(std::string(request.data.Json().at(0).as_string()));
    if (entry == levels.end()) return false;
    auto& [uid, level] = *entry;
    // The first step of a seasonal book is paid with ordinary points; only from level 1 on does it
    // draw on the seasonal ones. Reset depends on this.
    auto& points = level > 0 && IsOfSeason(uid) ? master.seasonPoints : master.points;
    const int price = PriceOf(uid, level);
    if (price == 0) return false;
    if (points < price) {
        player.Refuse("no_item001", "<fable_points>");
        return false;
    }
    points -= price;
    // The level rises inside the message, so the client is told the one just reached. The points
    // follow after they have been reduced.
    player.Send<CBeastMaster>(answer, array{uid, ++level});
    TellPoints(player);
    return true;
}

/// Takes all back to where it began, and gives him what he has paid since.
void Reset(Player& player) {
    if (!player.Pay("IT50004", 1)) return;
    auto& master = player.Of<Master>();
    const auto takeBack = [&master](Levels& levels, int first) {
        // Walks each level down and refunds the price of every step undone: a book at 3 returns
        // the prices at levels 2 and 1 and stays at 1, one not yet learned stays at 0. As books
        // stop at 1, the first step is never refunded, and the steps that are go to the purse they
        // were paid from.
        for (auto& [uid, level] : levels)
            for (; level > first; --level)
                (IsOfSeason(uid) ? master.seasonPoints : master.points) += PriceOf(uid, level - 1);
    };
    takeBack(master.books, 1);
    takeBack(master.blessings, 0);
    TellAll(player);
}

}  // namespace

void RaiseLevel(Player& player) {
    // The deed is counted before the table is asked, so it counts at the highest level too, where
    // nothing else changes.
    CountQuests(player, Deed::Level);
    Count(player, 28);
    auto& master = player.Of<Master>();
    const auto* next = Find(&client::user_level_exp::player_lv, master.level + 1);
    if (!next) return;
    ++master.level;
    master.points += next->player_point;
    TellPoints(player);
}

int LevelOf(Player& player) {
    return player.Of<Master>().level;
}

void AddBeastMaster(Game& game) {
    game.AtBirth([](Player& player) {
        auto& master = player.Of<Master>();
        // The tables can hold several rows for one uid, one for each level; setting the same entry
        // to 0 again does no harm.
        for (const auto& book : Table<client::user_fable_info>()) master.books[book.uid] = 0;
        for (const auto& blessing : Table<client::user_bless_info>()) master.blessings[blessing.uid] = 0;
        if (!player.IsSettled()) return;
        master.level = 7;
        master.exp = 55;
        master.points = 12;
        master.seasonPoints = 5;
        master.books["FT00001"] = master.books["FT00003"] = master.blessings["BL001"] = 1;
        master.books["FT00005"] = 3;
        // Added to what AddBag's birth step has assigned. Were that step to run afterwards, it
        // would overwrite these two.
        player.amounts["IT50004"] += 2;
    });
    game.AtLogin([](Player& player) {
        player.Send<CBeastMaster>(7, array{satchel});
        player.Send<CBeastMaster>(2, array{player.Of<Master>().exp});
        TellAll(player);
    });

    enum { Bless = 2, Learn, Study, GiveBack };
    enum { OneBlessing = 5, OneBook };
    game.On<SBeastMaster>(Bless, [](Player& player, const SBeastMaster& request) {
        Raise(player, &Master::blessings, OneBlessing, request);
    });
    // Learning and studying go the same way, since the stored level alone decides which step is
    // due and what it costs. Only a step that succeeds is counted.
    for (const int wish : {Learn, Study})
        game.On<SBeastMaster>(wish, [](Player& player, const SBeastMaster& request) {
            if (Raise(player, &Master::books, OneBook, request)) Count(player, 10);
        });
    game.On<SBeastMaster>(GiveBack, [](Player& player, const SBeastMaster&) { Reset(player); });
}

}  // namespace standin
