/*
 * Lets the player draw things from the wishing springs, pays out milestones for the number of
 * wishes and keeps a log. Requests arrive as SGacha and are told apart by their cmd in AddWishes.
 * An ordinary spring goes through Wish, which draws, takes payment and hands over at once; a
 * spring whose cost_10x is 0 first shows an offer, which TakeOffer hands over later. Both share
 * the Spring kept for the player under the pool's EVENT_id.
 */
#include "data/tables/rows/gacha_bonus.h"
#include "data/tables/rows/wishing_group_data.h"
#include "data/tables/rows/wishing_pool_data.h"
#include "engine/base/random.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/bag.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// The wishing springs.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::wishing_pool_data, client::wishing_group_data, client::gacha_bonus;

namespace {

enum { Results = 1, Log, Milestones };

struct Thing {
    std::string id;
    int amount = 0, time = 0;
};

struct Spring {
    int total = 0, claimed = 0;  ///< wishes, and those for whose milestones he has had the reward
    std::vector<Thing> log;      ///< the latest first
    std::vector<Thing> offer;    ///< of a spring that asks whether he takes what it brings
};
using Springs = std::map<std::string, Spring>;

/// The likely ones more often.
Thing Draw(const wishing_pool_data& pool) {
    std::vector<const wishing_group_data*> rows;
    int weights = 0;
    for (const auto& row : Table<wishing_group_data>()) {
        if (row.wish_group != pool.wish_group) continue;
        rows.push_back(&row);
        weights += row.wish_weight;
    }
    int roll = engine::Random::Range(0, weights);
    for (const auto* row : rows)
        if ((roll -= row->wish_weight) < 0) return {row->wish_variable, std::stoi(row->wish_amount), Now()};
    throw std::logic_error("nothing is in the spring " + pool.EVENT_id);
}

array RowsOf(const std::vector<Thing>& things) {
    array rows;
    for (const auto& thing : things) rows.push_back(array{thing.id, thing.amount});
    return rows;
}

/// Clothes that he has already turn into something else.
void Give(Player& player, const wishing_pool_data& pool, const std::vector<Thing>& things) {
    for (const auto& thing : things)
        if (player.clothes.contains(thing.id))
            player.Give(pool.pool_indemnify, pool.pool_indemnify_count);
        else
            player.Give(thing.id, thing.amount);
}

void TellMilestones(Player& player, const std::string& pool) {
    const auto& spring = player.Of<Springs>()[pool];
    player.Send<CGacha>(pool, Milestones, array{spring.total, spring.claimed});
}

/// Tickets, and premium currency for each one that is missing.
bool PayFor(Player& player, const wishing_pool_data& pool, int tickets) {
    // With 7 tickets for a price of 10, three are missing and cost three times cost_mobi_1x. The
    // currency is asked for first, so that no ticket is gone when it is refused.
    const int owned = std::min(player.Has(pool.wishing_token), tickets);
    if (!player.Pay(Money::mobi, (tickets - owned) * pool.cost_mobi_1x)) return false;
    return player.Pay(pool.wishing_token, owned);
}

// Draws before it takes payment, because room can only be checked for things that are known. If
// there is no room for one of them, or the price cannot be paid, nothing has been logged, counted
// or given.
void Wish(Player& player, const wishing_pool_data& pool, int count) {
    std::vector<Thing> things;
    for (int i = 0; i < count; ++i) things.push_back(Draw(pool));
    if (!std::ranges::all_of(things, [&](const Thing& thing) { return CheckRoom(player, thing.id); })) return;
    // The cost is a number of tickets, and a count other than 1 takes the price for ten.
    if (!PayFor(player, pool, count == 1 ? pool.cost_1x : pool.cost_10x)) return;
    auto& spring = player.Of<Springs>()[pool.EVENT_id];
    // The new things go in front as a block and keep among themselves the order in which they were
    // drawn.
    spring.log.insert(spring.log.begin(), things.begin(), things.end());
    spring.total += count;
    player.Send<CGacha>(pool.EVENT_id, Results, RowsOf(things));
    Give(player, pool, things);
    // Has to come after the total was raised, since it sends the stored numbers.
    TellMilestones(player, pool.EVENT_id);
    CountQuests(player, Deed::Wish, {}, count);
    Count(player, 5, count);
}

void TakeOffer(Player& player, const wishing_pool_data& pool) {
    // Taking the offer out and leaving an empty one behind means that a second request finds
    // nothing and ends in the next line.
    const auto things = std::exchange(player.Of<Springs>()[pool.EVENT_id].offer, {});
    if (things.empty()) return;
    Give(player, pool, things);
    array reward;
    // A flat list, id and amount in turn, unlike the pairs of RowsOf.
    for (const auto& thing : things) reward.insert(reward.end(), {boost::json::value(thing.id), thing.amount});
    player.Send<CReward>(reward);
    // Here the total is no count of wishes but a mark: Offer refuses a spring whose total is above
    // 0, and at login the one of EVENT090 is sent as its property.
    player.Of<Springs>()[pool.EVENT_id].total = 1;  // only once
    player.Send<CPropByte>(client::CPropByteType::Event090, 1);
}

/// They come again and again, in rounds as long as the last one says.
void ClaimMilestones(Player& player, const wishing_pool_data& pool) {
    auto& spring = player.Of<Springs>()[pool.EVENT_id];
    std::vector<const gacha_bonus*> milestones;
    for (const auto& row : Table<gacha_bonus>())
        if (row.bonus_group == pool.pool_bonus_quest) milestones.push_back(&row);
    if (milestones.empty()) return;
    // The rows must be in rising order, since the last gives the length of a round, and that must
    // be above zero because it divides and moves the loop on. The old claimed is kept in before,
    // as the loop changes the field itself.
    const int round = milestones.back()->bonus_value, before = spring.claimed;
    std::map<std::string, int> things;
    for (int start = before / round * round; start <= spring.total; start += round)
        for (const auto* milestone : milestones) {
            const int reached = start + milestone->bonus_value;
            if (reached <= before || reached > spring.total) continue;
            spring.claimed = reached;
            // Equal things from several milestones are added up, so they go out as one reward.
            for (const auto& [id, amount] : RewardOf(milestone->bonus_reward)) things[id] += amount;
        }
    if (things.empty()) return;
    player.Reward(things);
    TellMilestones(player, pool.EVENT_id);
}

}  // namespace

void AddWishes(Game& game) {
    game.AtBirth([](Player& player) {
        // Two wishes lie beyond the last claimed milestone.
        if (player.IsSettled()) player.Of<Springs>()["POOL01"] = {.total = 12, .claimed = 10};
    });
    game.AtLogin([](Player& player) {
        TellMilestones(player, "POOL01");
        if (!player.IsSettled()) return;
        for (const char* event : {"EVENT090", "EVENT091", "EVENT092"})
            player.Send<CActivityCtl>(1, array{event, 1, Now() - day, Now() + 7 * day, Now() + 7 * day, array()});
        player.Send<CPropByte>(client::CPropByteType::Event090, player.Of<Springs>()["EVENT090"].total);
    });
    game.On<SGacha>([](Player& player, const SGacha& request) {
        const auto* pool = Find(&wishing_pool_data::EVENT_id, request.event_id);
        if (!pool) return;
        const bool asksFirst = pool->cost_10x == 0;
        // Looked up after the pool was found, because the brackets create a missing entry and an
        // unknown id should not leave one.
        auto& spring = player.Of<Springs>()[pool->EVENT_id];
        // These number the requests; the replies have their own numbers in Results, Log and
        // Milestones.
        enum { Ask = 1, Logs, Claim, Offer };
        switch (request.cmd) {
            case Ask: {
                enum { One = 1 };
                if (asksFirst) return TakeOffer(player, *pool);
                // Any kind other than 1 is taken as ten wishes.
                const int kind = DataOf(request).Get<int>(0);
                return Wish(player, *pool, kind == One ? 1 : 10);
            }
            case Logs: {
                array rows;
                for (const auto& [id, amount, time] : spring.log) rows.push_back(array{time, id, amount});
                return player.Send<CGacha>(pool->EVENT_id, Log, rows);
            }
            case Claim:
                return ClaimMilestones(player, *pool);
            case Offer:
                if (!asksFirst || spring.total > 0) return;
                // Asking again replaces the offer with ten new draws until one is taken. It is
                // stored before it is sent, so that TakeOffer hands over exactly what was shown.
                spring.offer.clear();
                for (int i = 0; i < 10; ++i) spring.offer.push_back(Draw(*pool));
                return player.Send<CGacha>(pool->EVENT_id, Results, RowsOf(spring.offer));
        }
    });
}

}  // namespace standin
