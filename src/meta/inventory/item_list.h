#pragma once

#include <memory>
#include <string>
#include <vector>

#include "meta/inventory/item.h"

namespace client {

/// Items that a screen lists, such as those of a reward. Adding the same one twice lists it twice, except for pets.
class ItemList {
 public:
    /// An id that stands for nothing adds nothing.
    void AddInvByGid(const std::string& gid, int amount, int bind = 0);
    /// Something of which so many are needed.
    void AddReqInvByGid(const std::string& gid, int curAmount, int reqAmount, int bind = 0);

    // Entries with an id of their own; a new one takes the place of that of the same id. Only currencies, props and
    // materials can be such.
    void CInvAdd(const std::string& guid, const std::string& gid, int lockup, int bind, boost::json::array mixedData,
                 int amount);
    void CInvDel(const std::string& guid);
    void Clear() { items.clear(); }

    /// The last one that is listed; null when there is none.
    std::shared_ptr<ItemBase> GetAllItemByGid(const std::string& gid) const;
    /// Materials first, then props, currencies and all others.
    std::vector<std::shared_ptr<ItemBase>> AllItemList() const;
    bool IsEmpty() const { return items.empty(); }

 private:
    void Put(const PacketItem& packet);

    std::vector<std::shared_ptr<ItemBase>> items;
};

/// What quests and milestones show of a reward: the items of its first 20 columns, whichever are filled. An unknown id
/// gives nothing.
ItemList GetRewardItemData(const std::string& rewardId);

/// What a row of the table of rewards gives, up to the first empty column.
struct Reward {
    explicit Reward(const std::string& id);
    std::vector<Item> items;
};

/// What may drop of a group, each with its highest amount.
struct DroppedItem {
    explicit DroppedItem(const std::string& groupId);
    std::vector<Item> items;
    std::vector<int> minAmounts;
};

}  // namespace client
