/*
 * Tells whether an item teaches a fable book, derives the book's uid from the item's id, and uses
 * both to see whether the player already has that book. For a mall offer of several items, one
 * owned book is enough for a yes.
 */
#include "game/training/books/fable_book_tool.h"

#include <algorithm>

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "game/training/beast_master_data.h"
#include "meta/inventory/packet_data.h"

namespace client {

namespace {

constexpr std::string_view itemPrefix = "IT170", bookPrefix = "FT";

}  // namespace

bool FableBookTool::IsFableBookItem(const ItemData& item) {
    constexpr int fableBooks = 1200;
    return item && item.Category() == fableBooks && item.Id().starts_with(itemPrefix);
}

bool FableBookTool::IsFableBookItem(const std::string& itemId) {
    return IsFableBookItem(ItemData(itemId));
}

std::string FableBookTool::GetFableUidByBookItemId(const std::string& itemId) {
    constexpr size_t digits = 5;
    const auto number = itemId.substr(std::min(itemId.size(), itemPrefix.size()));
    // "IT17012" leaves "12", gets three zeros and becomes "FT00012". The inner min keeps the
    // unsigned subtraction from wrapping when the number has more than five digits.
    return std::string(bookPrefix) + std::string(digits - std::min(digits, number.size()), '0') + number;
}

bool FableBookTool::HasOwnedFableBookProphecy(const std::string& itemId) {
    return IsFableBookItem(itemId) && (Player().packetData->AmountOf(itemId) > 0 ||
                                       Player().beastMasterData->IsUnlockedProphecy(GetFableUidByBookItemId(itemId)));
}

bool FableBookTool::ShouldHideMallItemWithOwnedFableBook(const std::vector<std::string>& itemIds) {
    return std::ranges::any_of(itemIds,
                               [](const std::string& id) { return IsValid(id) && HasOwnedFableBookProphecy(id); });
}

}  // namespace client
