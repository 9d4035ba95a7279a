/*
 * Holds the packs and the stock that the server sends, and answers what is offered, until when,
 * and what deserves a notice. CMall takes whole tables or the stock of one pack, then TellChange
 * informs the listeners. Packs and stock are separate maps joined by uid, so one may know a uid
 * that the other lacks. Which limited offers the player has seen is kept apart from both, as
 * signatures in a local record of the account.
 */
#include "meta/shop/mall_data.h"

#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "core/time_tools.h"
#include "data/state/notice_id.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"

namespace client {

namespace {

// Sent in place of a uid when a whole table has changed.
constexpr int all = -1;

void TellChange(int uid) {
    Notify(NotifyKey::UpdateMallData, uid);
    RefreshNotices({NoticeId::NoticeMall});
}

// Changes with what is offered, so that it counts as new again.
std::string SignatureOf(const mall_data& pack) {
    // Price, name and stock are left out, so a change in these alone does not make a seen pack new
    // again. The record joins signatures with a semicolon, so none may appear inside one.
    return Format("{0}|{1}|{2}|{3}|", pack.uid, pack.type, pack.start_time, pack.end_time) +
           Format("{0}:{1}|{2}:{3}|{4}:{5}|{6}:{7}|{8}:{9}", pack.item_id_1, pack.item_count_1, pack.item_id_2,
                  pack.item_count_2, pack.item_id_3, pack.item_count_3, pack.item_id_4, pack.item_count_4,
                  pack.item_id_5, pack.item_count_5);
}

// What the player has seen belongs to the account; empty before the login.
std::string RecordKey() {
    using Login = PlayerSetting::Login;
    const auto owner = Login::OwnerKey();
    if (!owner.empty()) return "MallData.LimitTimeNotice.v1." + owner;
    Log::Error("[MallData] 無法建立限時商品紅點紀錄 key，account/serverId 不完整。account:{}, serverId:{}",
               Login::account, Login::serverId);
    return {};
}

}  // namespace

void MallData::CMall(int cmd, const boost::json::array& data) {
    enum { AllStock = 1, OneStock, AllPacks };
    const ArrayReader row(data);
    if (cmd == AllStock) {
        // Filled aside and then moved in, so a pack that the message leaves out loses its stock
        // entry and is no longer on sale. If a uid comes twice, the later amount stays.
        std::map<int, int> stock;
        for (size_t i = 0; i < row.Size(); ++i) {
            int uid, amount;
            row.Array(i).ReadInto(uid, amount);
            stock[uid] = amount;
        }
        stockDataDic = std::move(stock);
        TellChange(all);
    } else if (cmd == OneStock) {
        int uid, amount;
        row.ReadInto(uid, amount);
        stockDataDic[uid] = amount;
        TellChange(uid);
    } else if (cmd == AllPacks && ReplaceAll(data)) {
        TellChange(all);
    }
}

bool MallData::ReplaceAll(const boost::json::array& data) {
    // The table is taken whole or not at all: one unreadable entry or one repeated uid keeps the
    // previous packs. Packs already handed out live on through their shared pointers after a
    // replacement.
    std::map<int, Pack> packs;
    for (const auto& entry : data) {
        auto pack = TryParseServerMallData(entry);
        if (!pack) {
            Log::Error("CMall: 所有禮包表格資料解析失敗，保留上一版 server 資料");
            return false;
        }
        // Copied beforehand, because the pack has been moved away by the time a duplicate is
        // logged.
        const int uid = pack->uid;
        if (!packs.emplace(uid, std::make_shared<mall_data>(std::move(*pack))).second) {
            Log::Error("CMall: 所有禮包表格資料包含重複 uid:{}，保留上一版 server 資料", uid);
            return false;
        }
    }
    serverMallDataDic = std::move(packs);
    return true;
}

std::optional<mall_data> MallData::TryParseServerMallData(const boost::json::value& json) try {
    mall_data pack;
    // The values are matched by position, so the fields have to stay in the order in which the
    // server sends them.
    ArrayReader(json.as_array())
        .ReadInto(pack.uid, pack.sort, pack.type, pack.banner, pack.mall_name, pack.item_id_1, pack.item_count_1,
                  pack.item_id_2, pack.item_count_2, pack.item_id_3, pack.item_count_3, pack.item_id_4,
                  pack.item_count_4, pack.item_id_5, pack.item_count_5, pack.unit_price, pack.buy_count,
                  pack.limit_time_switch, pack.start_time, pack.end_time, pack.discount, pack.new_icon);
    return pack;
} catch (const std::exception& error) {
    Log::Error("CMall: mall_data 解析失敗, data:{}, error:{}", boost::json::serialize(json), error.what());
    return std::nullopt;
}

MallData::Packs MallData::GetMallDataByType(int type) const {
    Packs packs;
    for (const auto& [uid, pack] : serverMallDataDic)
        if (pack->type == type) packs.push_back(pack);
    // The map runs by uid and the sort is stable, so packs with equal sort stay in order of uid.
    std::ranges::stable_sort(packs, {}, [](const Pack& pack) { return pack->sort; });
    return packs;
}

MallData::Pack MallData::GetMallDataByUid(int uid) const {
    const auto known = serverMallDataDic.find(uid);
    return known == serverMallDataDic.end() ? nullptr : known->second;
}

MallData::Packs MallData::GetBannerData() const {
    Packs packs;
    // These come in order of uid; sort is not applied here.
    for (const auto& [uid, pack] : serverMallDataDic)
        if (IsValid(pack->banner)) packs.push_back(pack);
    return packs;
}

std::optional<int> MallData::GetStock(int uid) const {
    const auto known = stockDataDic.find(uid);
    return known == stockDataDic.end() ? std::nullopt : std::optional(known->second);
}

bool MallData::IsActiveLimitTimeItem(const mall_data& pack) {
    if (pack.limit_time_switch != 1) return false;
    const auto start = DateTool::TryParseTaipeiDateTime(pack.start_time);
    const auto end = DateTool::TryParseTaipeiDateTime(pack.end_time);
    // A time that cannot be read makes the pack inactive, so it is neither on sale nor marked as a
    // new limited offer.
    if (!start || !end) {
        Log::Error("[MallData] 限時商品時間格式解析失敗 uid:{}, start:{}, end:{}", pack.uid, pack.start_time,
                   pack.end_time);
        return false;
    }
    const auto now = DateTool::GetNowTaipei().milliseconds;
    // Both ends are exclusive: at the very millisecond of the start or the end the pack is not
    // active. Both sides are Taipei time, so no offset is needed.
    return start->milliseconds < now && now < end->milliseconds;
}

bool MallData::IsOnSale(const mall_data& pack) const {
    // Asks whether there is a stock entry, not what it says, so a sold-out pack at -1 passes as
    // well as an unlimited one at 0.
    return GetStock(pack.uid) && (pack.limit_time_switch != 1 || IsActiveLimitTimeItem(pack));
}

std::optional<int64_t> MallData::EndOfSale(const mall_data& pack) {
    const auto end = DateTool::TryParseTaipeiDateTime(pack.end_time);
    if (pack.limit_time_switch != 1 || !end) return std::nullopt;
    // The parsed time counts Taipei's clock, which is eight hours ahead of UTC. Taking the offset
    // away turns 08:00 there into 00:00 UTC.
    return end->milliseconds / 1000 - DateTool::taipeiOffset;
}

bool MallData::CheckItemNotice(const mall_data& pack) const {
    // Needs a counted stock above 0, so a free pack that is unlimited, sold out or without a stock
    // entry gives no notice by this way.
    const bool isFree = pack.unit_price == 0 && GetStock(pack.uid).value_or(0) > 0;
    return isFree || (IsActiveLimitTimeItem(pack) && !GetReadLimitTimeItemSignatures().contains(SignatureOf(pack)));
}

bool MallData::CheckTypeNotice(int type) const {
    return std::ranges::any_of(GetMallDataByType(type), [this](const Pack& pack) { return CheckItemNotice(*pack); });
}

bool MallData::HasNotice() const {
    return std::ranges::any_of(serverMallDataDic, [this](const auto& entry) { return CheckItemNotice(*entry.second); });
}

std::set<std::string> MallData::GetReadLimitTimeItemSignatures() {
    const auto key = RecordKey();
    // Without an account nothing counts as seen, so active limited packs are all reported as new.
    if (key.empty()) return {};
    const auto read = Split(LocalRecord::Load<std::string>(key), ';');
    std::set<std::string> signatures(read.begin(), read.end());
    // An empty piece is not a signature and would otherwise be written back with the others.
    signatures.erase("");
    return signatures;
}

void MallData::MarkCurrentLimitTimeItemNoticesAsRead() const {
    const auto key = RecordKey();
    if (key.empty()) return;
    // Starts from what was seen before and adds to it. A pack that ends and returns with the same
    // contents and times therefore stays seen.
    auto signatures = GetReadLimitTimeItemSignatures();
    for (const auto& [uid, pack] : serverMallDataDic)
        if (IsActiveLimitTimeItem(*pack)) signatures.insert(SignatureOf(*pack));
    std::string text;
    for (const auto& signature : signatures) text += (text.empty() ? "" : ";") + signature;
    LocalRecord::Save(key, text);
    // Has to follow the save, since the notice is worked out from the stored record.
    RefreshNotices({NoticeId::NoticeMall});
}

}  // namespace client
