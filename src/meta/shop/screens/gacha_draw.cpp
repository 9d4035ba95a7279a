/*
 * Decides whether a draw may go ahead. AgreesToDraw puts its questions one after the other, first
 * about room and then about payment, and the first refusal ends it. The coroutines take the pool
 * by value, because they stay suspended while a dialog is open.
 */
#include "meta/shop/screens/gacha_draw.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "meta/inventory/packet_data.h"
#include "meta/inventory/screens/token_info.h"
#include "router/ui_arguments.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

namespace {

constexpr int needsNoRoom = 2;  // a type of pool

Task<bool> Ask(std::string content, std::string yes = {}) {
    return AskConfirm({.content = content, .confirmText = yes});
}

/// Whether there is room for what a draw may bring. If not, offers to make some.
Task<bool> HasRoom() {
    const auto& room = *Player().bagData;
    // A storage filled exactly to its capacity already counts as full.
    const bool lacksPets = int(Player().pets.Size()) >= room.petCapacity;
    const bool lacksTreasures = int(Player().treasures.Size()) >= room.treasureCapacity;
    if (!lacksPets && !lacksTreasures) co_return true;
    std::string what;
    if (lacksPets) what += Text("PB000010") + "\n";
    if (lacksTreasures) what += Text("PB000011") + "\n";
    // If both storages are full, the text names both, but the backpack opens at the pets.
    const auto full = lacksPets ? BackpackKind::Pet : BackpackKind::Treasure;
    if (co_await Ask(what, Text("SRC00077"))) UI().ShowNextWithUITransition(UIType::BackpackUI, full).Forget();
    // The draw is off even if the player goes to make room; he has to start it again.
    co_return false;
}

/// Whether the player can pay and, if that takes premium currency, wants to.
Task<bool> Pays(wishing_pool_data pool, GachaponType type) {
    const GachaPrice price(pool, type);
    if (price.mobi == 0) co_return true;
    if (Player().mobi < price.mobi) {
        if (co_await Ask(Text("410042", price.mobi))) TokenInfo::GoToMobiMine();
        co_return false;
    }
    const auto ticket = Text(ItemData(pool.wishing_token).Name());
    const auto question = price.owned > 0 ? Text("gacha_10010", ticket, price.mobi) : Text("gacha_10011", price.mobi);
    if (!co_await Ask(question)) co_return false;
    // An earlier draw may have taken tickets meanwhile.
    co_return GachaPrice(pool, type).mobi == price.mobi || co_await Pays(pool, type);
}

}  // namespace

// With 10 tickets needed, 7 owned and 50 for each missing one, mobi is 3 * 50 = 150; with 12 owned
// it is 0. mobi is computed from the other two, so it has to stay declared after them.
GachaPrice::GachaPrice(const wishing_pool_data& pool, GachaponType type)
    : tickets(type == GachaponType::ONE ? pool.cost_1x : pool.cost_10x),
      owned(Player().GetMaterialAmount(pool.wishing_token)),
      mobi(std::max(0, tickets - owned) * pool.cost_mobi_1x) {}

Task<bool> AgreesToDraw(wishing_pool_data pool, GachaponType type) {
    if (OffersFirst(pool)) {
        // An offer skips the checks of room and price. It asks only while GachaRootUI is showing;
        // otherwise the draw starts without a question.
        const bool hasOffer = UI().CheckIsShowing(UIType::GachaRootUI);
        co_return !hasOffer || co_await Ask(Text("FGA0004"));
    }
    if (pool.pool_type != needsNoRoom && !co_await HasRoom()) co_return false;
    co_return co_await Pays(pool, type);
}

}  // namespace client
