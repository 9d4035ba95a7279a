#include "data/tables/rows/shop_data.h"
#include "data/tables/rows/store_data.h"
#include "engine/base/format.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/bag.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// Stores, which renew what they sell.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

// ---- stores

struct Good {
    const client::shop_data* row;
    int price;
    int left;  ///< 0 without a limit, -1 when sold out
};

/// What the stores offer a player today.
struct Stores {
    std::map<int, std::vector<Good>> goods;
    std::map<int, size_t> next;  ///< where in its table a store goes on when it begins anew
    std::map<int, int> films;    ///< that have renewed a store
};

/// A store that has more than it can show brings something else each time. A part of it costs less.
void Renew(Stores& stores, const client::store_data& store) {
    std::vector<const client::shop_data*> pool;
    for (const auto& row : Table<client::shop_data>())
        if (row.shop_group == store.shop_group) pool.push_back(&row);
    auto& goods = stores.goods[store.shop_group];
    auto& next = stores.next[store.shop_group];
    goods.clear();
    while (goods.size() < std::min(pool.size(), size_t(store.shop_amount))) {
        const auto* row = pool[next++ % pool.size()];
        const bool isCheap = goods.size() % 4 == 2 && row->unit_price % 5 == 0;
        goods.push_back({row, isCheap ? row->unit_price * 4 / 5 : row->unit_price,
                         engine::ToNumber<int>(row->buy_count).value_or(0)});
    }
}

array RowOf(const Good& good) {
    const auto& row = *good.row;
    return {row.shop_group, row.item_sno, row.item_id, row.token_type, row.unit_price, good.price, good.left, 0};
}

enum Store { Goods = 1, OneGood, FilmsOfAll, FilmsOfOne, Forget = 5 };

/// That can still renew it.
array FilmsLeft(Player& player, int store) {
    constexpr int most = 2;
    return {store, most - player.Of<Stores>().films[store]};
}

// What a step of the story asks for, and is there for it even if the player has bought it before.
constexpr const char* firstSoul = "IT171005";
constexpr int wantsFirstSoul = 24;

void TellStore(Player& player, const client::store_data& store) {
    auto& stores = player.Of<Stores>();
    if (!stores.goods.contains(store.shop_group)) Renew(stores, store);
    array rows;
    for (auto& good : stores.goods[store.shop_group]) {
        if (good.left < 0 && good.row->item_id == firstSoul && Wants(player, wantsFirstSoul)) good.left = 1;
        rows.push_back(RowOf(good));
    }
    player.Send<CStore>(Forget, array{store.shop_group});
    player.Send<CStore>(Goods, rows);
}

/// The tabs of a screen are known by the first of them.
void TellTabs(Player& player, const SClick& request) {
    static const std::map<int, int> lastTabs{{4, 7}, {5, 8}, {15, 24}};
    const int first = engine::ToNumber<int>(request.args).value_or(0);
    const auto last = lastTabs.find(first);
    for (const auto& store : Table<client::store_data>())
        if (store.shop_group >= first && store.shop_group <= (last == lastTabs.end() ? first : last->second))
            TellStore(player, store);
}

void RenewStore(Player& player, const SStore& request) {
    int number, how;
    DataOf(request).ReadInto(number, how);
    enum { Paid = 1 };
    const auto* store = Find(&client::store_data::shop_group, number);
    if (!store) return;
    if (how == Paid) {
        if (!player.Pay(Money::mobi, store->refresh_diamond)) return;
    } else {
        if (FilmsLeft(player, number)[1] == 0) return player.Refuse("advertise00002");
        ++player.Of<Stores>().films[number];
        player.Send<CStore>(FilmsOfOne, FilmsLeft(player, number));
    }
    Renew(player.Of<Stores>(), *store);
    TellStore(player, *store);
}

void BuyGood(Player& player, const SStore& request) {
    int store, number, price, amount;
    DataOf(request).ReadInto(store, number, price, amount);
    auto& goods = player.Of<Stores>().goods[store];
    const auto good = std::ranges::find(goods, number, [](const Good& one) { return one.row->item_sno; });
    if (good == goods.end() || price != good->price || amount < 1 || good->left < 0 ||
        (good->left > 0 && amount > good->left))
        return player.Refuse("ui_sold_out");
    if (!CheckRoom(player, good->row->item_id, amount)) return;
    if (!player.Pay(good->row->token_type, price * amount)) return;
    if (good->left > 0 && (good->left -= amount) == 0) good->left = -1;
    player.Send<CStore>(OneGood, RowOf(*good));
    player.Give(good->row->item_id, amount);
    // The window of rewards knows no creatures.
    if (good->row->item_id.starts_with("PT"))
        player.Send<CMsgUI>(client::ProtocolFunc::CMsgUIType::MSG_UI_ICON,
                            fmt::format("{} {}", good->row->item_id, amount));
    else
        player.Send<CReward>(array{good->row->item_id, amount});
    CountQuests(player, Deed::Buy);
    if (good->row->item_id == firstSoul) Count(player, wantsFirstSoul);
    if (good->row->item_id.starts_with("AT")) Count(player, 13);
}

}  // namespace

void AddShops(Game& game) {
    game.AtLogin([](Player& player) {
        if (const auto* general = Find(&client::store_data::shop_group, 1)) TellStore(player, *general);
        array films;
        for (const auto& store : Table<client::store_data>()) films.push_back(FilmsLeft(player, store.shop_group));
        player.Send<CStore>(FilmsOfAll, films);
    });
    game.On<SClick>("ui_store", &TellTabs);
    enum { Anew = 1, Buy };
    game.On<SStore>(Anew, &RenewStore);
    game.On<SStore>(Buy, &BuyGood);
}

}  // namespace standin
