/*
 * Sells the packs of the mall table and keeps a stock of them for each player. The stock is filled
 * at birth, sent after the packs at login and lowered by Buy, which takes the payment, reports
 * what is left and hands out the content. Nothing here fills it up again.
 */
#include "data/tables/numbered_fields.h"
#include "data/tables/rows/mall_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/dumplings.h"
#include "standin/domains/quests.h"
#include "standin/game.h"
#include "standin/tables.h"

// Packs of the mall, which cost premium currency or nothing.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::mall_data;

namespace {

enum { AllStock = 1, OneStock, AllPacks };

/// How many of each pack are left, by its number; -1 when sold out.
struct Mall {
    // A stock of 0 means that there is no limit, which is why a pack that runs out needs -1.
    std::map<int, int> stock;
};

array RowOf(const mall_data& pack) {
    constexpr int festival = 5;
    const bool isForAWhile = pack.type == festival;
    array row{pack.uid, pack.sort, pack.type, pack.banner, pack.mall_name};
    const auto items = client::NumberedFields<std::string>(pack, "item_id_");
    const auto amounts = client::NumberedFields<int>(pack, "item_count_");
    // An empty slot is still sent, as "0" with its amount, so that the entries after the items
    // keep their places. There must be at least as many amounts as items.
    for (size_t i = 0; i < items.size(); ++i)
        row.insert(row.end(), {boost::json::value(items[i].empty() ? "0" : items[i]), amounts[i]});
    // Only festival packs get dates, from a day ago to a week ahead. They are worked out anew at
    // each login, so the time never runs out.
    const auto dayFromNow = [&](int days) { return isForAWhile ? std::to_string(Now() + days * day) : ""; };
    row.insert(row.end(), {pack.unit_price, pack.buy_count, int(isForAWhile), boost::json::value(dayFromNow(-1)),
                           boost::json::value(dayFromNow(7)), pack.discount, boost::json::value(pack.new_icon)});
    return row;
}

void Buy(Player& player, const SMall& request) {
    const auto* pack = Find(&mall_data::uid, int(request.package_sno));
    auto& stock = player.Of<Mall>().stock;
    const int amount = request.quantity;
    if (!pack || amount < 1) return;
    int& left = stock[pack->uid];
    if (left < 0 || (left > 0 && amount > left)) return player.Refuse("ui_sold_out");
    // Comes after the stock check and before any change, so a failed payment leaves the stock
    // alone.
    if (!player.Pay(Money::mobi, pack->unit_price * amount)) return;
    // With 3 left, buying 2 leaves 1, while buying 3 gives 0 and is turned into -1. An unlimited
    // pack stays at 0.
    if (left > 0 && (left -= amount) == 0) left = -1;
    player.Send<CMall>(OneStock, array{pack->uid, left});

    const auto items = client::NumberedFields<std::string>(*pack, "item_id_");
    const auto amounts = client::NumberedFields<int>(*pack, "item_count_");
    std::map<std::string, int> things;
    // The same item in two slots is added up; a slot with 10 bought three times gives 30.
    for (size_t i = 0; i < items.size(); ++i)
        if (!items[i].empty() && items[i] != "0") things[items[i]] += amounts[i] * amount;
    // Called once for each different item, whatever its amount.
    for (const auto& [thing, count] : things) CountDumplingGift(player, thing);
    player.Reward(things);
    CountQuests(player, Deed::Buy);
    // A free pack counts as bought, but not as spending.
    if (pack->unit_price > 0) CountQuests(player, Deed::Spend, {}, pack->unit_price * amount);
}

}  // namespace

void AddMall(Game& game) {
    game.AtBirth([](Player& player) {
        for (const auto& pack : Table<mall_data>()) player.Of<Mall>().stock[pack.uid] = pack.buy_count;
    });
    game.AtLogin([](Player& player) {
        array packs, stock;
        for (const auto& pack : Table<mall_data>()) packs.push_back(RowOf(pack));
        for (const auto& [uid, left] : player.Of<Mall>().stock) stock.push_back(array{uid, left});
        player.Send<CMall>(AllPacks, packs);
        player.Send<CMall>(AllStock, stock);
    });
    // Registered without a command number, as buying is the only request handled here.
    game.On<SMall>(Buy);
}

}  // namespace standin
