/*
 * Lets a player turn ingredients into dumplings for one of two sides and tells him the standings.
 * Cook, FindIngredients and CountDumplingGift change what he has, and each ends in TellDumplings,
 * which sends the whole state anew.
 */
#include "standin/domains/dumplings.h"

#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/activities.h"
#include "standin/domains/quests.h"
#include "standin/game.h"
#include "story/quests/quest_data.h"

// The contest in which players cook dumplings for the north or for the south.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::QuestType;

namespace {

struct Dumplings {
    int north = 0, south = 0;  // that he has cooked
    int gifts = 0;             // that he has bought
};

constexpr const char *ingredients[] = {"IT120401", "IT120402", "IT120403"}, *gift = "IT93024", *festival = "EVENT018";

/// One dumpling, out of one of each.
void Cook(Player& player, const SEvent& request) {
    enum { North = 1, South = 2 };
    if (request.n != North && request.n != South) return;
    // All ingredients are checked before any is taken, so a refusal costs nothing.
    for (const char* id : ingredients)
        if (player.Has(id) < 1) return player.Refuse("410033");
    for (const char* id : ingredients) player.Add(id, -1);
    auto& dumplings = player.Of<Dumplings>();
    ++(request.n == North ? dumplings.north : dumplings.south);
    CountQuests(player, Deed::Event, {int(QuestType::U_DUANWU_DAILY), int(QuestType::U_DUANWU)});
    TellDumplings(player);
}

}  // namespace

void TellDumplings(Player& player) {
    // The cooking of all others is a fixed number to which his own is added. With 60 for the north
    // and 40 for the south the first part reads 60, 150, 3060, 40, 150, 1040, 300.
    constexpr int others[] = {3000, 1000}, best = 150;
    const auto& [north, south, gifts] = player.Of<Dumplings>();
    const array cooked{north, best, others[0] + north, south, best, others[1] + south, 2 * best}, giftsBought{gifts, 1};
    array all;
    // The client gets one flat list, so the order of the parts matters.
    for (const auto& part : {cooked, FoundToday(player, festival), giftsBought})
        all.insert(all.end(), part.begin(), part.end());
    player.Send<CPropMix>(client::CPropMixType::Event018, all);
}

void FindIngredients(Player& player) {
    FindThings(player, festival);
    TellDumplings(player);
}

void CountDumplingGift(Player& player, const std::string& thing) {
    if (thing != gift) return;
    ++player.Of<Dumplings>().gifts;
    TellDumplings(player);
}

void AddDumplings(Game& game) {
    game.AtBirth([](Player& player) {
        // Settled players start with 60 and 40; everybody else starts at nothing.
        if (player.IsSettled()) player.Of<Dumplings>() = {60, 40};
    });
    game.On<SEvent>(festival, Cook);
}

}  // namespace standin
