#include "meta/inventory/owned_amounts.h"

#include <map>

#include "data/state/data_center.h"
#include "meta/inventory/packet_data.h"

namespace client {

namespace {

using Fields = std::map<std::string, int PlayerData::*>;

/// What the player's record counts under that id; null for another one.
const int* CountIn(const Fields& fields, const std::string& gid) {
    const auto field = fields.find(gid);
    return field == fields.end() ? nullptr : &(Player().*field->second);
}

int AmountInBag(const std::string& gid) {
    const auto item = Player().packetData->GetAllItemByGid(gid);
    return item ? item->amount : 0;
}

}  // namespace

int StoreTool::GetCurrencyCount(const std::string& itemGid) {
    static const Fields currencies{{"IT00001", &PlayerData::mobi},         {"IT00002", &PlayerData::coin},
                                   {"IT00003", &PlayerData::hatchCoin},    {"IT00009", &PlayerData::challCoin},
                                   {"IT00018", &PlayerData::resonanceKey}, {"IT00019", &PlayerData::guildCoin},
                                   {"IT00021", &PlayerData::seasonCoin}};
    const int* count = CountIn(currencies, itemGid);
    return count ? *count : AmountInBag(itemGid);
}

int ItemTool::MyOwenCount(const ItemBase& itemBase) {
    static const Fields values{{"IT00001", &PlayerData::mobi},      {"IT00002", &PlayerData::coin},
                               {"IT00003", &PlayerData::hatchCoin}, {"IT00004", &PlayerData::exp},
                               {"IT00009", &PlayerData::challCoin}, {"IT00018", &PlayerData::resonanceKey},
                               {"IT00019", &PlayerData::guildCoin}};
    const auto bag = BagType(itemBase.bagType);
    if (bag == BagType::Item || bag == BagType::Material) return AmountInBag(itemBase.gid);
    const int* count = bag == BagType::Value ? CountIn(values, itemBase.gid) : nullptr;
    return count ? *count : -1;
}

}  // namespace client
