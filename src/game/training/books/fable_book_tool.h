#pragma once

#include <string>
#include <vector>

namespace client {

class ItemData;

/// Fable books as goods: each is an item that teaches the book. Shops don't sell one that the player has.
struct FableBookTool {
    static bool IsFableBookItem(const ItemData& item);
    static bool IsFableBookItem(const std::string& itemId);
    /// The book that the item teaches.
    static std::string GetFableUidByBookItemId(const std::string& itemId);
    /// He has it in his bag, or has learned the book.
    static bool HasOwnedFableBookProphecy(const std::string& itemId);
    static bool ShouldHideMallItemWithOwnedFableBook(const std::vector<std::string>& itemIds);
};

}  // namespace client
