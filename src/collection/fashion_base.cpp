/*
 * Keeps the player's wardrobe as a map from item id to a flag telling whether the piece is still
 * new. The server's lists enter through CFashion, the wardrobe's pages read them back through
 * GetSortAvatarData, and the notice checks look at the same flags. Wearing or viewing a piece
 * clears its flag. Whenever flags may have changed, the fashion notice is refreshed.
 */
#include "collection/fashion_base.h"

#include "app/config.h"
#include "core/common_services.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/tables/item_tables.h"
#include "data/tables/rows/avatar_data.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "net/mud_server_mgr.h"

namespace client {

// The arrays are static, so the returned span stays valid after the call. Any gender but the two
// throws, 0 included, which is why IsListed sorts out 0 first.
std::span<const std::string_view> StarterAvatarItems(int gender) {
    static constexpr std::string_view female[] = {"AT22601", "AT24001", "AT29001"},
                                      male[] = {"AT22001", "AT24002", "AT29501"};
    if (gender == int(GenderType::Female)) return female;
    if (gender == int(GenderType::Male)) return male;
    throw std::out_of_range(Format("[StarterAvatarItems] 未定義性別 {0} 的新角色初始外觀清單", gender));
}

void FashionBase::CFashion(const std::vector<std::string>& itemIds) {
    const bool isLogin = CommonServices::curSceneName() == Config::SceneName::Login;
    for (const auto& id : itemIds) {
        const auto* item = Find<item_data>(id);
        // An id that the tables lack is still stored as owned, only never as new.
        if (!item) Log::Error("can't find itemData , itemGuid : {}", id);
        // The player could never look at one that the wardrobe doesn't list.
        if (!owned.Contains(id)) owned.Set(id, !isLogin && item && IsListed(*item));
    }
    RefreshNotices({NoticeId::NoticeFashion});
}

bool FashionBase::IsForPlayer(const item_data& item) {
    const int gender = Player().character->gender;
    // The key is the item's id and one number: for gender 1, AT22001 gives AT220011 if IT_ATTR02
    // is 1, otherwise AT220010.
    const auto* look = Find<avatar_data>(item.IT_ID + ToText(item.IT_ATTR02 == "1" ? gender : 0));
    return look && (look->gender == 0 || look->gender == gender);
}

/// It fits the player's character, and is not what every character begins with.
bool FashionBase::IsListed(const item_data& item) {
    const int gender = Player().character->gender;
    if (gender == 0 || !IsForPlayer(item)) return false;  // there is no character yet, or another one wears it
    const auto starters = StarterAvatarItems(gender);
    return std::ranges::find(starters, item.IT_ID) == starters.end();
}

std::vector<FashionData> FashionBase::GetSortAvatarData(int category) const {
    const auto& player = Player();
    std::vector<FashionData> pieces;
    for (const auto* item : Table<ItemDataManager>().GetItemsByCategory(category)) {
        if (item->IT_CATEGORY_NAME != "501" || !IsListed(*item)) continue;
        const auto* isNew = owned.Find(item->IT_ID);
        pieces.push_back(
            {item, player.IsWearingAvatarPart(category - Offset, item->IT_ID), isNew && *isNew, isNew != nullptr});
    }
    // False sorts before true, hence the negations: a worn piece that is not new gives (false,
    // true, false) and precedes an unworn new one with (true, false, false). Equal pieces keep the
    // table's order.
    std::ranges::stable_sort(
        pieces, {}, [](const FashionData& piece) { return std::tuple(!piece.isSuit, !piece.isNew, !piece.IsOwned); });
    return pieces;
}

bool FashionBase::CheckNotice() const {
    return std::ranges::any_of(owned, [](const auto& piece) { return piece.second; });
}

bool FashionBase::CheckNotice(int partIndex) const {
    return std::ranges::any_of(owned, [&](const auto& piece) {
        const auto* item = piece.second ? Find<item_data>(piece.first) : nullptr;
        // Part 2 matches category 22.
        return item && item->IT_CATEGORY == partIndex + Offset;
    });
}

bool FashionBase::CheckNotice(const std::string& itemId) const {
    const auto* isNew = owned.Find(itemId);
    return isNew && *isNew;
}

void FashionBase::MarkFashionAsViewed(const std::string& itemId) {
    auto* isNew = owned.Find(itemId);
    if (!isNew) return Log::Error("[FashionBase] 找不到要標記已看過的時裝：{}", itemId);
    // Refreshes only when the flag really was set, so viewing a piece again costs nothing.
    if (std::exchange(*isNew, false)) RefreshNotices({NoticeId::NoticeFashion});
}

void FashionBase::SAvatarWear(int partIndex, const std::string& itemId) {
    CommonServices::ServerManager().SAvatarWear.SendData(itemId, partIndex);
    MarkFashionAsViewed(itemId);
}

void FashionBase::SAvatarUnload(int partIndex) {
    CommonServices::ServerManager().SAvatarUnload.SendData(partIndex);
}

}  // namespace client
