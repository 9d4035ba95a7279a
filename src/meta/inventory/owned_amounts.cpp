#include "meta/inventory/owned_amounts.h"

#include <map>

#include "data/state/data_center.h"
#include "meta/inventory/packet_data.h"

namespace client {

const Currency* FindCurrency(const std::string& id) {
    static const std::map<std::string, Currency> currencies{
        {"IT00001", {&PlayerData::mobi, NotifyKey::RefreshMobiInfo}},
        {"IT00002", {&PlayerData::coin, NotifyKey::RefreshCoinInfo}},
        {"IT00003", {&PlayerData::hatchCoin, NotifyKey::RefreshHatchCoinInfo}},
        {"IT00009", {&PlayerData::challCoin, NotifyKey::RefreshChallCoinInfo}},
        {"IT00018", {&PlayerData::resonanceKey, NotifyKey::RefreshGeneInfo}},
        {"IT00019", {&PlayerData::guildCoin, NotifyKey::RefreshGuildCoinInfo}},
        {"IT00021", {&PlayerData::seasonCoin, NotifyKey::RefreshSeasonCoinInfo}}};
    const auto known = currencies.find(id);
    return known == currencies.end() ? nullptr : &known->second;
}

int StoreTool::GetCurrencyCount(const std::string& itemGid) {
    const auto* currency = FindCurrency(itemGid);
    return currency ? Player().*currency->amount : Player().packetData->AmountOf(itemGid);
}

int ItemTool::MyOwenCount(const ItemBase& itemBase) {
    constexpr const char *exp = "IT00004", *seasonCoin = "IT00021";
    const auto bag = BagType(itemBase.bagType);
    if (bag == BagType::Item || bag == BagType::Material) return Player().packetData->AmountOf(itemBase.gid);
    if (bag != BagType::Value || itemBase.gid == seasonCoin) return -1;
    if (itemBase.gid == exp) return Player().exp;
    const auto* currency = FindCurrency(itemBase.gid);
    return currency ? Player().*currency->amount : -1;
}

}  // namespace client
