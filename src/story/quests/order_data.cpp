/*
 * Keeps the orders that the server sends, one for each group id, and tells listeners when they
 * change. Full lists and single orders both go through Set, so a newer row for a group replaces
 * the older one.
 */
#include "story/quests/order_data.h"

#include "core/subscriptions.h"
#include "core/value_extensions.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"

namespace client {

void OrderData::COrder(int cmd, const boost::json::array& data) {
    enum { AllOrders = 1, OneOrder, Today };
    Log::Info("[訂單系統資料] cmd: {}", cmd);
    const ArrayReader row(data);
    if (cmd == AllOrders) {
        ForEachRow("order", data, [this](const ArrayReader& order) { Set(order.Json()); });
        Notify(NotifyKey::RefreshOrderAll);
    } else if (cmd == OneOrder) {
        Set(data);
        Notify(NotifyKey::RefreshOrderSub, row.Get<std::string>(0));
    } else if (cmd == Today) {
        row.ReadInto(finishedToday, maxToday);
    }
}

void OrderData::Set(const boost::json::array& data) {
    OrderResult order;
    int secondsLeft;
    ArrayReader(data).ReadInto(order.groupid, order.uid, secondsLeft);
    // The row holds the time left, so the deadline has to be built while the packet is being read.
    order.end = Deadline(secondsLeft);
    orders[order.groupid] = order;
}

OrderData::OrderResult OrderData::GetOrder(const std::string& groupId) const {
    return Extensions::GetValue(orders, groupId);
}

}  // namespace client
