/*
 * Tells how much the player owns, choosing between fields of the player's record and the bag. Both
 * public functions share FindCurrency but differ for an id it does not know: GetCurrencyCount
 * falls back to the bag, while MyOwenCount gives -1 for a value it cannot count.
 */
#include "meta/inventory/owned_amounts.h"

#include <map>

#include "data/state/data_center.h"
#include "meta/inventory/packet_data.h"

namespace client {

namespace {

/// Those that stand in the player's record. Null for what lies in the bag.
const int* FindCurrency(const std::string& id) {
    // Holds pointers to members, not to values, so the static map stays valid and each call reads
    // the record of the current player.
    static const std::map<std::string, int PlayerData::*> currencies{
        {"IT00001", &PlayerData::mobi},         {"IT00002", &PlayerData::coin},
        {"IT00003", &PlayerData::hatchCoin},    {"IT00009", &PlayerData::challCoin},
        {"IT00018", &PlayerData::resonanceKey}, {"IT00019", &PlayerData::guildCoin},
        {"IT00020", &PlayerData::punchTicket},  {"IT00021", &PlayerData::seasonCoin}};
    const auto known = currencies.find(id);
    return known == currencies.end() ? nullptr : &(Player().*known->second);
}

}  // namespace

int StoreTool::GetCurrencyCount(const std::string& itemGid) {
    const auto* currency = FindCurrency(itemGid);
    return currency ? *currency : Player().packetData->AmountOf(itemGid);
}

int ItemTool::MyOwenCount(const ItemBase& itemBase) {
    constexpr const char *exp = "IT00004", *punchTicket = "IT00020", *seasonCoin = "IT00021";
    const auto bag = BagType(itemBase.bagType);
    if (bag == BagType::Item || bag == BagType::Material) return Player().packetData->AmountOf(itemBase.gid);
    // FindCurrency knows these two ids, so they must be turned away before it is asked.
    if (bag != BagType::Value || itemBase.gid == punchTicket || itemBase.gid == seasonCoin) return -1;
    if (itemBase.gid == exp) return Player().exp;
    const auto* currency = FindCurrency(itemBase.gid);
    return currency ? *currency : -1;
}

}  // namespace client
