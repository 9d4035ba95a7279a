/*
 * Keeps what the server sends about draws, by event, and turns the latest results of a pool into
 * pets and items to show. CGacha fills the three maps; the getters read them and add no entries
 * for events they do not know. RevealDraw goes through the stored results in their order and hands
 * them to RevealPet or RevealItem, which look at the player's book and wardrobe. It therefore has
 * to run before the drawn things are added there, or nothing would be new.
 */
#include "meta/shop/gacha_data.h"

#include <set>

#include "collection/book_list_data.h"
#include "collection/fashion_base.h"
#include "core/game_values.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "game/pets/pet.h"

namespace client {

namespace {

/// Not in the collection book yet.
template <class BookRow>
bool IsNewTo(const std::set<int>& book, const std::string& id) {
    // A thing without a row in the book table counts as new, and so does one whose sn the player's
    // list lacks. If several rows match, the first one decides.
    const auto rows = Rows<BookRow>([&](const BookRow& row) { return row.pt_ID == id; });
    return rows.empty() || !book.contains(rows.front()->sn);
}

GachaResultData RevealPet(const std::string& id, bool isFirst) {
    // The book does not change during the reveal, so isFirst has to keep a second copy in the same
    // draw from being new as well.
    const bool isNew = isFirst && IsNewTo<book_pet>(Player().BookListData->BeastdexList, id);
    return {.pet = std::make_shared<Pet>(id, PetData::maxAbilityLevel), .isNew = isNew};
}

GachaResultData RevealItem(const GachaResult& drawn, bool isFirst, const wishing_pool_data& pool) {
    GachaResultData result{.item = ItemBase::Make(drawn.itemId, drawn.amount)};
    // Without an item both pointers stay null, and RevealDraw leaves such a result out.
    if (!result.item) return result;
    if (result.item->bagType == int(BagType::Treasure)) {
        result.isNew = isFirst && IsNewTo<book_treasure>(Player().BookListData->TreasuredexList, drawn.itemId);
    } else if (AvatarTool::IsSuitType(result.item->category)) {
        result.isNew = isFirst && !Player().fashionBase->IsOwned(drawn.itemId);
        // A suit that was owned before, or met earlier in this draw, carries what the pool gives
        // instead. If an unowned suit is drawn twice, the first is new and the second has
        // pool_indemnify.
        if (!result.isNew && IsValid(pool.pool_indemnify)) result.pool_indemnify = pool.pool_indemnify;
    }
    return result;
}

}  // namespace

void GachaServerData::CGacha(const std::string& eventId, int cmd, const boost::json::array& data) {
    enum { Results = 1, Logs, Bonus, Special };
    const ArrayReader row(data);
    switch (cmd) {
        case Results: {
            auto& results = gachaResults[eventId];
            // The list is replaced, not added to, so it holds one draw at a time.
            results.clear();
            ForEachRow("[轉蛋]", data, [&](const ArrayReader& entry) {
                GachaResult result;
                entry.ReadInto(result.itemId, result.amount);
                results.push_back(result);
            });
            break;
        }
        case Logs: {
            auto& logs = gachaLogs[eventId];
            logs.clear();
            ForEachRow("[轉蛋]", data, [&](const ArrayReader& entry) {
                GachaLog draw;
                entry.ReadInto(draw.timer, draw.itemId, draw.amount);
                logs.push_back(draw);
            });
            break;
        }
        case Bonus: {
            // Starts at 0 and 0 instead of the type's -1, so that even a message with fewer than
            // two values counts as told. A later short message leaves the earlier numbers alone.
            auto& bonus = gachaBonusLogs.try_emplace(eventId, GachaBonusLog{0, 0}).first->second;
            if (row.Size() >= 2) row.ReadInto(bonus.total, bonus.count);
            break;
        }
        // Accepted without keeping anything; otherwise it would be logged as unknown.
        case Special:
            break;
        default:
            Log::Error("轉蛋資料 - 找不到對應的cmd : {}", cmd);
    }
}

const std::vector<GachaResult>& GachaServerData::GachaResults(const std::string& eventId) const {
    // Lives as long as the program, so that a reference can also be returned for an unknown event.
    static const std::vector<GachaResult> none;
    const auto known = gachaResults.find(eventId);
    return known == gachaResults.end() ? none : known->second;
}

std::vector<GachaLog> GachaServerData::GachaLogs(const std::string& eventId, size_t max) const {
    // Works on a copy, so the shortening does not touch the stored logs. The first max entries
    // stay, in the order the server sent them.
    auto logs = Extensions::GetValue(gachaLogs, eventId);
    if (logs.size() > max) logs.resize(max);
    return logs;
}

GachaBonusLog GachaServerData::GachaBonusLogs(const std::string& eventId) const {
    return Extensions::GetValue(gachaBonusLogs, eventId);
}

int BonusTotalNunber(const std::string& bonusGroup) {
    const auto rewards = GetGachaBonusList(bonusGroup);
    // The last row's bonus_value is the length of the round, so the table has to list the rewards
    // in rising order: 10, 30, 50 gives 50.
    return rewards.empty() || rewards.back()->bonus_value == 0 ? -1 : rewards.back()->bonus_value;
}

int GachaServerData::GetBonusDisplayProgress(int total, int count, int cycleMax) {
    if (total < 0 || cycleMax < 1) return 0;
    // Integer division drops the rounds already taken in full. With total 130, count 110 and
    // cycleMax 50, 110 / 50 * 50 is 100, which leaves 30. A count of -1 is treated as 0.
    return std::max(0, total - std::max(count, 0) / cycleMax * cycleMax);
}

bool GachaServerData::CheckBonusHaveGet(const std::string& eventId, const std::string& groupId) const {
    const auto bonus = GachaBonusLogs(eventId);
    const auto rewards = GetGachaBonusList(groupId);
    // Compares the draws since the last taking with the first reward. If that needs 10 and count
    // is 20, a total of 25 gives false and 30 gives true.
    return bonus.count != -1 && !rewards.empty() && bonus.total - bonus.count >= rewards.front()->bonus_value;
}

std::vector<const gacha_bonus*> GetGachaBonusList(const std::string& bonusGroup) {
    return Rows<gacha_bonus>([&](const gacha_bonus& reward) { return reward.bonus_group == bonusGroup; });
}

std::vector<GachaResultData> RevealDraw(const wishing_pool_data& pool) {
    std::vector<GachaResultData> results;
    std::set<std::string> met;
    for (const auto& drawn : Player().gachaServerData->GachaResults(pool.EVENT_id)) {
        // The insertion succeeds just once for an id, which marks its first copy in this draw.
        const bool isFirst = met.insert(drawn.itemId).second;
        auto result =
            drawn.itemId.starts_with("PT") ? RevealPet(drawn.itemId, isFirst) : RevealItem(drawn, isFirst, pool);
        if (result.pet || result.item) results.push_back(std::move(result));
    }
    return results;
}

int GachaResultData::Rare() const {
    return pet ? pet->data.Rarity() : item ? item->rank : 0;
}

std::string GachaResultData::Anim2_2() const {
    return IsRare() ? "Rare" : Rare() == 3 ? "Gold" : "Silver";
}

}  // namespace client
