#include "meta/shop/screens/purchase.h"

#include "meta/inventory/owned_amounts.h"
#include "meta/shop/store_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/follow_request.h"
#include "ui/system/advertisement_ui.h"

namespace client {

namespace {

void Ask(const BuyItemData& goods, int quantity) {
    auto& server = CommonServices::ServerManager();
    switch (goods.buyType) {
        case BuyType::Item:
        case BuyType::Pet:
            return StoreData::SBuyGoods(goods.storeType, goods.sid, goods.price, quantity);
        case BuyType::Gift:
            return server.SMall.SendData(goods.sid, quantity);
        case BuyType::ChainPack:
            return server.SChainPack.SendData(goods.sid);
    }
}

}  // namespace

void Purchase::Buy(const BuyItemData& goods, int quantity) {
    if (IsPending()) return;
    ListenForAnswer(goods);
    const auto ask = [goods, quantity] { Ask(goods, quantity); };
    const auto name = fmt::format("purchase {}/{}/{}", int(goods.buyType), goods.storeType, goods.sid);
    std::function<int()> owned;
    if (goods.price > 0) owned = [money = goods.moneyGid] { return StoreTool::GetCurrencyCount(money); };
    Follow(request.Pay(name, ask, owned), owner, pendingChanged).Forget();
}

void Purchase::BuyForFilm(const BuyItemData& goods) {
    const auto take = [this, life = CancelToken(owner), goods] { life.IsCancelled() ? Ask(goods, 1) : Buy(goods, 1); };
    WatchAdvertisement(AdvertisementRewardEnum::NONE, {.onRewarded = take}).Forget();
}

/// The server tells what is left of the goods once it has sold them, and hands them over. Of what it has without a
/// limit, it may do only the latter.
void Purchase::ListenForAnswer(const BuyItemData& goods) {
    subscriptions.Clear();
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen(packets.CReward.handler, [this](const DataPacket::CReward&) { OnSold(); });
    switch (goods.buyType) {
        case BuyType::Item:
        case BuyType::Pet:
            return subscriptions.Listen(StoreData::goodsChanged, [this, store = goods.storeType](int storeType) {
                if (storeType == store) OnSold();
            });
        case BuyType::Gift:
            return subscriptions.Listen(packets.CMall.handler,
                                        [this, uid = goods.sid](const DataPacket::CMall& packet) {
                                            enum { Stock = 2 };
                                            if (packet.cmd == Stock && !packet.data.empty() && packet.data[0] == uid)
                                                OnSold();
                                        });
        case BuyType::ChainPack:
            return subscriptions.Listen(packets.CPropByte.handler, [this](const DataPacket::CPropByte& packet) {
                if (packet.propId == int(CPropByteType::ChainPack)) OnSold();
            });
    }
}

void Purchase::OnSold() {
    subscriptions.Clear();
    request.Answer();
    if (sold) sold();
}

}  // namespace client
