/*
 * Keeps a calendar of the days on which the player has signed in, and rewards each signed day and
 * certain totals of them. Today's and late requests both end in Sign, those for extras in
 * TakeExtra. Both pay through Reward, which gives the item, sends the calendar again and then
 * shows the gain. The marks in Calendar prevent a second payment, so they are set before Reward
 * runs.
 */
#include <ctime>

#include "data/tables/rows/daily_punch.h"
#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/tables.h"

// The calendar in which the player signs in each day.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

enum { Times = 1, Days, Extras };

struct Calendar {
    std::array<int, 31> days{};   ///< of this month; 1 where he has signed
    std::array<int, 4> extras{};  ///< for so many signed days; 1 once he has had them
};

std::tm Date() {
    const std::time_t now = Now();
    return *std::localtime(&now);
}

/// The rows that bring something for so many signed days.
std::vector<const client::daily_punch*> ExtraRows() {
    std::vector<const client::daily_punch*> rows;
    for (const auto& row : Table<client::daily_punch>())
        if (row.accitem_id != "0") rows.push_back(&row);
    return rows;
}

void Tell(Player& player) {
    const auto& calendar = player.Of<Calendar>();
    // mktime carries month 12 over into January of the next year, so December needs no case of its
    // own, and -1 lets it work out summer time itself.
    std::tm nextMonth{.tm_mday = 1, .tm_mon = Date().tm_mon + 1, .tm_year = Date().tm_year, .tm_isdst = -1};
    player.Send<CPunchIn>(Times, array{Now(), std::mktime(&nextMonth) - Now()});
    player.Send<CPunchIn>(Days, calendar.days);
    player.Send<CPunchIn>(Extras, calendar.extras);
}

void Reward(Player& player, const std::string& id, int amount) {
    player.Give(id, amount);
    Tell(player);
    player.Send<CReward>(array{id, amount});
}

void Sign(Player& player, int date) {
    int& isSigned = player.Of<Calendar>().days.at(size_t(date - 1));
    const auto* row = Find(&client::daily_punch::days, date);
    // The row is checked first, so a date without one stays unmarked.
    if (!row || std::exchange(isSigned, 1)) return;
    Reward(player, row->item_id, row->item_amount);
}

/// For a ticket, or else for money.
void SignLater(Player& player, const std::string& date) {
    constexpr const char* ticket = "IT00020";
    const int asked = engine::SplitReader(date, '-').Number(2);
    // On the 18th he can ask for 1 to 17, if not yet signed. This is settled before he pays.
    if (asked < 1 || asked >= Date().tm_mday || player.Of<Calendar>().days[size_t(asked - 1)]) return;
    if (player.Has(ticket) ? player.Pay(ticket, 1) : player.Pay(Money::mobi, Arg("daily_it01"))) Sign(player, asked);
}

void TakeExtra(Player& player, size_t number) {
    auto& [days, extras] = player.Of<Calendar>();
    const auto rows = ExtraRows();
    // An extra is known by its place among ExtraRows, so the order of the table decides which mark
    // belongs to it.
    if (number >= rows.size() || std::ranges::count(days, 1) < rows[number]->days) return;
    if (!std::exchange(extras.at(number), 1)) Reward(player, rows[number]->accitem_id, rows[number]->accitem_amount);
}

}  // namespace

void AddSignIn(Game& game) {
    // On the 10th a settled player has signed 1 to 9 without 4 and 8, seven days in all.
    game.AtBirth([](Player& player) {
        // He has missed a day now and then.
        for (int date = 1; player.IsSettled() && date < Date().tm_mday; ++date)
            player.Of<Calendar>().days[size_t(date - 1)] = date % 4 != 0;
    });
    game.AtLogin(Tell);
    enum { Now = 1, Later, FirstExtra };
    game.On<SPunchIn>([](Player& player, const SPunchIn& request) {
        if (request.type == Now) return Sign(player, Date().tm_mday);
        if (request.type == Later) return SignLater(player, request.date);
        // Type 3 is extra 0, type 5 is extra 2.
        if (request.type >= FirstExtra) TakeExtra(player, size_t(request.type - FirstExtra));
    });
}

}  // namespace standin
