#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "data/tables/rows/item_data.h"
#include "engine/base/ordered_map.h"

namespace client {

using namespace engine;

/// A piece of fashion in the wardrobe.
struct FashionData {
    const item_data* item = nullptr;
    bool isSuit = false;  ///< the player wears it
    bool isNew = false, IsOwned = false;
};

/// The player's wardrobe. A kind of fashion is its place on the avatar, from 1; its category is that and 20.
class FashionBase {
 public:
    static constexpr int Offset = 20;

    /// Pieces that the player owns now. At the login none of them is new.
    void CFashion(const std::vector<std::string>& itemIds);

    bool IsOwned(const std::string& itemId) const { return owned.Contains(itemId); }
    /// Whether the player's character can wear it.
    static bool IsForPlayer(const item_data& item);

    /// All pieces of a category that the player's character can wear: worn ones first, then new, then owned ones. What
    /// everyone begins with is not among them.
    std::vector<FashionData> GetSortAvatarData(int category) const;

    // Whether something is new: at all, of a kind, or that piece.
    bool CheckNotice() const;
    bool CheckNotice(int partIndex) const;
    bool CheckNotice(const std::string& itemId) const;
    void MarkFashionAsViewed(const std::string& itemId);

    void SAvatarWear(int partIndex, const std::string& itemId);
    static void SAvatarUnload(int partIndex);

 private:
    static bool IsListed(const item_data& item);

    OrderedMap<std::string, bool> owned;  // whether it is new
};

/// What a character of that gender begins with, the hair first. Raises for another gender.
std::span<const std::string_view> StarterAvatarItems(int gender);

}  // namespace client
