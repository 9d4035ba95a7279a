#include "data/tables/rows/item_data.h"
#include "meta/inventory/item.h"
#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/tables.h"

// Money, items, materials and clothes.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::BagType;

namespace {

std::map<std::string, int> FirstAmounts(Player::Start start) {
    std::map<std::string, int> amounts;
    switch (start) {
        case Player::Start::Bare:
            for (int care = 120007; care <= 120014; ++care) amounts[fmt::format("IT{}", care)] = 20;
            return amounts;
        case Player::Start::Newcomer:
            return {{"IT00001", 60}, {"IT00002", 1000}, {"IT00003", 10}, {"IT00500", 5}};
        case Player::Start::Settled:
            return {{"IT00001", 340}, {"IT00002", 12000}, {"IT00003", 95},  {"IT00910", 3},   {"IT00500", 20},
                    {"IT00700", 15},  {"IT00701", 8},     {"IT00800", 5},   {"IT00301", 4},   {"IT00015", 12},
                    {"IT110000", 1},  {"IT17000", 9},     {"IT40007", 10},  {"IT50004", 1},   {"IT120007", 10},
                    {"IT00932", 1},   {"IT50002", 1},     {"IT120008", 10}, {"IT120010", 10}, {"IT120011", 10},
                    {"IT120012", 10}, {"IT120401", 9},    {"IT120402", 9},  {"IT120403", 9},  {"IT120404", 9}};
        case Player::Start::Rich:
            for (const auto& row : Table<client::item_data>())
                if (const auto bag = BagType(row.IT_BAG_TYPE);
                    bag == BagType::Value || bag == BagType::Item || bag == BagType::Material)
                    amounts[row.IT_ID] = std::min(row.IT_STACK, 99999);
    }
    return amounts;
}

/// What of a player's amounts lies in that bag.
array AmountsIn(BagType bag, const Player& player) {
    array rows;
    for (const auto& [id, amount] : player.amounts)
        if (const auto* row = Find(&client::item_data::IT_ID, id); row && row->IT_BAG_TYPE == int(bag))
            rows.push_back(array{id, amount});
    return rows;
}

}  // namespace

void AddBag(Game& game) {
    game.AtBirth([](Player& player) {
        player.amounts = FirstAmounts(player.start);
        player.clothes = {"AT24101"};
    });
    game.AtLogin([](Player& player) {
        for (const auto& [currency, amount] : player.amounts) player.TellCurrency(currency);
        player.Send<CPropMix>(client::CPropMixType::BagInfo, array{60, 70, 80, 90});
        player.Send<CItem>(AmountsIn(BagType::Item, player));
        player.Send<CMaterial>(AmountsIn(BagType::Material, player));
        player.Send<CFashion>(int(BagType::Suit), player.clothes);
    });
}

}  // namespace standin
