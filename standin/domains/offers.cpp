#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/rows.h"

// Offers for a short time, and cards that pay out every day.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

struct MonthlyCard {
    static constexpr int daysLeft = 12, mobiADay = 50;
    bool isClaimed = false;
};

void TellCard(Player& player) {
    enum { Card = 1 };
    player.Send<CMonthlyCard>(Card, array{MonthlyCard::daysLeft, int(player.Of<MonthlyCard>().isClaimed)});
}

void PayCard(Player& player, const SReward&) {
    if (!player.IsSettled() || std::exchange(player.Of<MonthlyCard>().isClaimed, true)) return;
    enum { DailyReward = 3 };
    player.Add("IT00001", MonthlyCard::mobiADay);
    player.Send<CMonthlyCard>(DailyReward, array{MonthlyCard::mobiADay});
    TellCard(player);
}

}  // namespace

void AddOffers(Game& game) {
    game.AtLogin([](Player& player) {
        if (!player.IsSettled()) return;
        player.Send<CTimeBundle>(
            1, Rows({array{5, "com.game.2_10_1", 1, "com.game.2_10_1", 1, "com.game.2_10_1", -1, 900}}));
        TellCard(player);
    });
    enum { OfMonthlyCard = 1 };
    game.On<SReward>(OfMonthlyCard, &PayCard);
}

}  // namespace standin
