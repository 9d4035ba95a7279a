/*
 * Runs three separate kinds of offer, each with its own state on the player: cards, timed bundles
 * and a chain of packs. Login sends what the client needs to show them, with bundles and cards
 * only for settled players. Later requests check the state, change it and answer with the part
 * that changed. Two codes stand in for purchases and can come as a gift code or as typed input.
 */
#include "data/tables/numbered_fields.h"
#include "data/tables/rows/chain_pack.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/quests.h"
#include "standin/game.h"
#include "standin/tables.h"

// Offers for a short time, gifts of which each leads to the next, and cards that pay out every day.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

// ---- cards

struct Cards {
    bool isMonthlyClaimed = false, isWeeklyClaimed = false;
};

template <class Card>
void TellCard(Player& player, int daysLeft, bool isClaimed) {
    enum { Info = 1 };
    player.Send<Card>(Info, array{daysLeft, int(isClaimed)});
}

template <class Card>
void PayCard(Player& player, int daysLeft, int mobi, bool& isClaimed) {
    // The exchange tests and sets the flag in one go, so a second claim pays nothing. IsSettled
    // comes first, so that an unsettled player's claim does not use up the flag.
    if (!player.IsSettled() || std::exchange(isClaimed, true)) return;
    enum { DailyReward = 3 };
    player.Add(Money::mobi, mobi);
    player.Send<Card>(DailyReward, std::array{mobi});
    TellCard<Card>(player, daysLeft, isClaimed);
}

// Constants: neither a claim nor a login counts these days down.
constexpr int monthlyLeft = 12, weeklyLeft = 4;

// ---- offers for a short time

struct Bundles {
    std::map<int, int> ends;  ///< by their numbers
};

/// Three packs of each size.
array RowOf(int number, int ends) {
    array row{number};
    // Packs are numbered on through the rows: row 1 has 1 to 3, row 5 has 13 to 15.
    for (int size = 1; size <= 3; ++size)
        row.insert(row.end(), {boost::json::value(fmt::format("com.game.2_10_{}", 3 * (number - 1) + size)), 1});
    // Sent as seconds that are left, not as a time of day; an offer that has run out shows 0.
    row.push_back(std::max(0, ends - Now()));
    return row;
}

// ---- gifts that lead to each other

struct Chain {
    int next = 1;  ///< the one that he can have; 0 after the last
};

void TakePack(Player& player, const SChainPack& request) {
    // A reference, so that the step below is kept on the player.
    int& next = player.Of<Chain>().next;
    const auto* pack = Find(&client::chain_pack::num, int(request.package_sno));
    // Pay stands last, so that mobi are only taken for the pack whose turn it is. Asking again for
    // one already taken fails on the number.
    if (!pack || pack->num != next || !player.Pay(Money::mobi, pack->price)) return;
    next = pack->last_pack ? 0 : next + 1;
    player.Send<CPropByte>(client::CPropByteType::ChainPack, next);
    const auto items = client::NumberedFields<std::string>(*pack, "IT_id_");
    const auto amounts = client::NumberedFields<int>(*pack, "IT_num_");
    std::map<std::string, int> things;
    // Item and amount belong together by their index. The sum matters when a pack names an item
    // twice: 2 and 3 of the same become 5, where a plain assignment would keep only 3.
    for (size_t i = 0; i < items.size(); ++i)
        if (amounts[i] > 0) things[items[i]] += amounts[i];
    player.Reward(things);
}

}  // namespace

void AddOffers(Game& game) {
    constexpr int minute = 60;
    game.AtBirth([](Player& player) {
        // Ends 900 seconds after birth.
        if (player.IsSettled()) player.Of<Bundles>().ends[5] = Now() + 15 * minute;
    });
    game.AtLogin([](Player& player) {
        player.Send<CPropByte>(client::CPropByteType::Admob, 0);  // no machine here has films to show
        player.Send<CPropByte>(client::CPropByteType::ChainPack, player.Of<Chain>().next);
        if (!player.IsSettled()) return;
        array bundles;
        for (const auto& [number, ends] : player.Of<Bundles>().ends) bundles.push_back(RowOf(number, ends));
        player.Send<CTimeBundle>(int(client::CTimeBundleCmd::UpdateList), bundles);
        const auto& cards = player.Of<Cards>();
        TellCard<CMonthlyCard>(player, monthlyLeft, cards.isMonthlyClaimed);
        TellCard<CWeeklyCard>(player, weeklyLeft, cards.isWeeklyClaimed);
    });
    enum { OfMonthlyCard = 1, OfWeeklyCard = 4 };
    game.On<SReward>(OfMonthlyCard, [](Player& player, const SReward&) {
        PayCard<CMonthlyCard>(player, monthlyLeft, 50, player.Of<Cards>().isMonthlyClaimed);
    });
    game.On<SReward>(OfWeeklyCard, [](Player& player, const SReward&) {
        PayCard<CWeeklyCard>(player, weeklyLeft, 30, player.Of<Cards>().isWeeklyClaimed);
    });
    game.On<SChainPack>(TakePack);

    // What is bought for real money happens outside the game: codes stand for it, also when a road tells them.
    const auto on = [&game](const char* code, auto action) {
        game.On<SGiftCard>(code, [action](Player& player, const SGiftCard&) { action(player); });
        game.On<SInput>(code, [action](Player& player, const SInput&) { action(player); });
    };
    on("BUNDLE", [](Player& player) {
        constexpr int number = 1;
        // A second purchase overwrites the end, so a full hour starts anew instead of being added
        // to the rest.
        const int ends = player.Of<Bundles>().ends[number] = Now() + 60 * minute;
        player.Send<CTimeBundle>(int(client::CTimeBundleCmd::Increase), RowOf(number, ends));
    });
    on("TOPUP", [](Player& player) {
        constexpr int mobi = 690;
        player.Add(Money::mobi, mobi);
        // Counts by the amount, so one purchase moves such a quest on by 690, not by 1.
        CountQuests(player, Deed::Pay, {}, mobi);
    });
}

}  // namespace standin
