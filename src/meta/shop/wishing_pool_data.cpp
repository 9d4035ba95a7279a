/*
 * Holds the results and records of wishes and tells one listener for each kind of change. Each
 * setter or message handler stores its values before it calls Tell, so a listener can read them
 * from the object. An empty message is dropped and leaves both the data and the listener alone.
 */
#include "meta/shop/wishing_pool_data.h"

#include "engine/base/array_reader.h"
#include "engine/base/log.h"

namespace client {

using namespace engine;

namespace {

std::vector<WishingContent> ReadContents(const ArrayReader& rows) {
    std::vector<WishingContent> contents;
    for (size_t i = 0; i < rows.Size(); ++i)
        contents.push_back({rows.Array(i).Get<std::string>(0), rows.Array(i).Get<int>(1), nullptr});
    return contents;
}

WishingRecord ReadRecord(const ArrayReader& row) {
    return {row.Get<int>(0), row.Get<int>(1), row.Get<int>(2)};
}

template <class... Values>
void Tell(const std::function<void(Values...)>& listener, Values... values) {
    // Calling an empty std::function would throw, so a listener that nobody set is skipped.
    if (listener) listener(values...);
}

}  // namespace

void WishingPoolData::CWishingPool(const boost::json::array& data) {
    if (data.empty()) return;
    listWishingResult = ReadContents(ArrayReader(data));
    Tell(CWishingPoolListener);
}

void WishingPoolData::CWishRecord(int cmd, const boost::json::array& data) {
    enum { History = 1, Detail = 2 };
    if (data.empty()) return;
    const ArrayReader rows(data);
    if (cmd == History) {
        std::vector<WishingRecord> records;
        for (size_t i = 0; i < rows.Size(); ++i) records.push_back(ReadRecord(rows.Array(i)));
        // The list is filled aside and moved in at the end, so an exception from a row leaves the
        // former history whole.
        listRecord = std::move(records);
        refreshToken = 0;
    } else if (cmd == Detail) {
        // Row 0 is the wish itself, row 1 the list of what it brought.
        const auto wish = ReadRecord(rows.Array(0));
        listRecordDetail = ReadContents(rows.Array(1));
        refreshToken = wish.time;
        Log::Info("CWishRecord 2 許願時間戳: {}, 魔幣種類: {}, 許願魔幣數量: {}", wish.time, wish.mobiType,
                  wish.mobiAmount);
        for (const auto& content : listRecordDetail)
            Log::Info("CWishRecord 2 中獎商品: {}, 商品數量: {}", content.itemId, content.amount);
    } else {
        // An unknown command changes no data, but the listener below is told all the same.
        Log::Warning("CMD: {} >> No such command.", cmd);
    }
    Tell(CWishRecordListener);
}

void WishingPoolData::SetTokenAmount(int amount) {
    tokenAmount = amount;
    Tell(tokenAmountListener, amount);
}

void WishingPoolData::SetTokenAmount_2(int amount) {
    tokenAmount_2 = amount;
    Tell(tokenAmount_2_Listener, amount);
}

}  // namespace client
