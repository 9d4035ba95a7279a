/*
 * Turns goods into a request to the server and a description of the reply that completes it. Buy
 * joins the two and hands them to Pay of the base class; BuyForFilm does the same once an
 * advertisement has been rewarded. The kind of goods decides both halves, so a new BuyType needs a
 * case in AskFor and in IsSold.
 */
#include "meta/shop/screens/purchase.h"

#include "engine/base/log.h"
#include "meta/inventory/packet_data.h"
#include "meta/shop/store_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/system/advertisement_ui.h"

namespace client {

namespace {

// A chain pack is named by its sid alone; the quantity is not sent.
Question AskFor(const BuyItemData& goods, int quantity) {
    auto& server = CommonServices::ServerManager();
    switch (goods.buyType) {
        case BuyType::Item:
        case BuyType::Pet:
            return {&StoreData::SBuyGoods, goods.storeType, goods.sid, goods.price, quantity};
        case BuyType::Gift:
            return {server.SMall, goods.sid, quantity};
        case BuyType::ChainPack:
            return {server.SChainPack, goods.sid};
    }
}

/// The server tells what is left of the goods once it has sold them, and hands them over. Of what it has without a
/// limit, it may do only the latter.
Reply IsSold(const BuyItemData& goods) {
    auto& packets = CommonServices::ClientManager();
    const auto has = [](const std::vector<std::string>& things, const DataPacket::CReward& packet) {
        return std::ranges::any_of(ReadRewardPairs(packet.data),
                                   [&](const auto& thing) { return std::ranges::count(things, thing.first) > 0; });
    };
    // A pet is recognised by its own id, other goods by any one of ItemIds among the rewards, so
    // the caller must have filled the one that applies.
    const Reply isHandedOver(packets.CReward, has, goods.petData ? std::vector{goods.petData->Id()} : goods.ItemIds);
    switch (goods.buyType) {
        case BuyType::Item:
        case BuyType::Pet:
            return isHandedOver.Or({StoreData::goodsChanged, goods.storeType});
        case BuyType::Gift: {
            const auto tellsStock = [](int uid, const DataPacket::CMall& packet) {
                enum { Stock = 2 };
                // The first number of a stock message is the sid it is about. The empty check must
                // come before it is read.
                return packet.cmd == Stock && !packet.data.empty() && packet.data[0] == uid;
            };
            return isHandedOver.Or({packets.CMall, tellsStock, goods.sid});
        }
        case BuyType::ChainPack:
            return isHandedOver.Or(packets.CPropByte.subHandlers[CPropByteType::ChainPack]);
    }
}

}  // namespace

void Purchase::Buy(const BuyItemData& goods, int quantity) {
    // The sid has to fit in one byte: 255 is sent, 256 is refused here before any request.
    if (goods.buyType == BuyType::ChainPack && !std::in_range<uint8_t>(goods.sid))
        return Log::Error("The server would hand over another pack in place of {}", goods.sid);
    // Quantity is not part of the name, so 2 and 5 of the same goods give the same one.
    const auto what = fmt::format("purchase {}/{}/{}", int(goods.buyType), goods.storeType, goods.sid);
    Pay(what, AskFor(goods, quantity), IsSold(goods)).Forget();
}

void Purchase::BuyForFilm(const BuyItemData& goods) {
    // Goods and token are copied because the film outlasts this call. If the owner is gone, so is
    // this object: the request is then sent on its own, without touching a member or waiting for
    // the reply.
    const auto take = [this, life = CancelToken(owner), goods] {
        life.IsCancelled() ? AskFor(goods, 1)() : Buy(goods, 1);
    };
    WatchAdvertisement(AdvertisementRewardEnum::NONE, {.onRewarded = take}).Forget();
}

}  // namespace client
