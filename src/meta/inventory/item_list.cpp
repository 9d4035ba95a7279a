/*
 * Builds flat lists of item objects for screens and reads the reward and drop tables into lists of
 * items with amounts. AddInvByGid appends by itself, while entries with a guid go through Put,
 * which first drops an older one of the same guid. The stored order is the order of adding;
 * sorting by kind is done on a copy when a caller asks for it. Lookups by gid search that sorted
 * copy, so the kind counts before the time of adding.
 */
#include "meta/inventory/item_list.h"

#include "core/int_tool.h"
#include "core/string_tool.h"
#include "data/tables/numbered_fields.h"
#include "data/tables/rows/drop_data.h"
#include "data/tables/rows/drop_group_data.h"
#include "data/tables/rows/reward_data.h"
#include "engine/base/split_reader.h"

namespace client {

namespace {

// The class chosen here is what GroupOf tests later. A bag type without a case of its own becomes
// a plain ItemBase, lands in the last group and is refused by Put.
std::shared_ptr<ItemBase> NewItem(const PacketItem& packet) {
    switch (BagType(packet.bagType)) {
        case BagType::Value:
            return std::make_shared<ValueItem>();
        case BagType::Item:
            return std::make_shared<PropItem>();
        case BagType::Material:
            return std::make_shared<MatItem>();
        default:
            return std::make_shared<ItemBase>();
    }
}

constexpr int others = 3;

// Where an item stands among all.
int GroupOf(const ItemBase& item) {
    if (dynamic_cast<const MatItem*>(&item)) return 0;
    if (dynamic_cast<const PropItem*>(&item)) return 1;
    return dynamic_cast<const ValueItem*>(&item) ? 2 : others;
}

}  // namespace

void ItemList::AddInvByGid(const std::string& gid, int amount, int bind) {
    if (IsInvalid(gid)) return;
    const auto packet = PacketItem::OfList(CustomizeBase64::EncodeCBase64(gid), gid, amount, bind);
    if (packet.bagType < 0) return;

    auto item = NewItem(packet);
    if (packet.bagType == int(BagType::RewardPet)) {
        // Pets have no row among the items, and each is listed once.
        std::erase_if(items, [&](const auto& other) { return other->gid == gid; });
        item->guid = packet.guid;
        item->gid = gid;
        item->amount = amount;
        item->bind = bind;
        item->bagType = packet.bagType;
    } else if (GroupOf(*item) == others) {
        item->ParsingItemBase(gid);  // one of a kind, whatever the amount
    } else {
        item->ParsingPacketItem(packet);
    }
    items.push_back(std::move(item));
}

void ItemList::AddReqInvByGid(const std::string& gid, int curAmount, int reqAmount, int bind) {
    Put(PacketItem::OfRequirement(CustomizeBase64::EncodeCBase64(gid), gid, curAmount, reqAmount, bind));
}

void ItemList::CInvAdd(const std::string& guid, const std::string& gid, int lockup, int bind,
                       boost::json::array mixedData, int amount) {
    Put(PacketItem::OfBag(guid, gid, lockup, bind, std::move(mixedData), amount));
}

// A refused packet returns before the delete, so it leaves an older entry of that guid where it
// is. The delete has to come before the append, because CInvDel erases every entry with the guid.
void ItemList::Put(const PacketItem& packet) {
    auto item = NewItem(packet);
    if (GroupOf(*item) == others) return;
    CInvDel(packet.guid);
    item->ParsingPacketItem(packet);
    items.push_back(std::move(item));
}

void ItemList::CInvDel(const std::string& guid) {
    std::erase_if(items, [&](const auto& item) { return item->guid == guid; });
}

// Searches from the back of the sorted copy. If a gid was added twice with amounts 5 and 8, the
// entry with 8 is returned; if the two differ in kind, the one in the later group wins.
std::shared_ptr<ItemBase> ItemList::GetAllItemByGid(const std::string& gid) const {
    const auto all = AllItemList();
    const auto last = std::ranges::find(all.rbegin(), all.rend(), gid, &ItemBase::gid);
    return last == all.rend() ? nullptr : *last;
}

std::vector<std::shared_ptr<ItemBase>> ItemList::AllItemList() const {
    auto all = items;
    // The sort must be stable: entries of one group keep their order of adding, on which
    // GetAllItemByGid relies to find the last one.
    std::ranges::stable_sort(all, {}, [](const auto& item) { return GroupOf(*item); });
    return all;
}

ItemList GetRewardItemData(const std::string& rewardId) {
    ItemList list;
    if (IsInvalid(rewardId)) return list;
    const TableRow<reward_data> row(rewardId, "GetRewardItemData");
    const auto ids = NumberedFields<std::string>(*row, "item_id_");
    const auto amounts = NumberedFields<int>(*row, "item_amount_");
    constexpr size_t shown = 20;
    // Empty columns are skipped by AddInvByGid and do not end the list: ids A, empty, B give A and
    // B here, while Reward stops after A.
    for (size_t i = 0; i < std::min(ids.size(), shown); ++i) list.AddInvByGid(ids[i], amounts[i]);
    return list;
}

Reward::Reward(const std::string& id) {
    const TableRow<reward_data> row(id, "RewardData");
    const auto ids = NumberedFields<std::string>(*row, "item_id_");
    const auto amounts = NumberedFields<int>(*row, "item_amount_");
    // The first empty pair ends the list.
    for (size_t i = 0; i < ids.size() && IsValid(ids[i]) && amounts[i] != 0; ++i)
        items.emplace_back(ids[i], amounts[i]);
}

DroppedItem::DroppedItem(const std::string& groupId) {
    const TableRow<drop_group_data> group(groupId, "DroppedItemData");
    if (!group) return;
    // Both ends belong to the group: 5 to 7 reads the drops 5, 6 and 7.
    for (int id = group->drop_id_min; id <= group->drop_id_max; ++id) {
        const TableRow<drop_data> drop(id, "DroppedItemData");
        const SplitReader amounts(drop->drop_item_amount, ',');
        if (!drop || amounts.Size() > 2) continue;
        // The column holds one number or two: "2,5" gives 2 as least and 5 as highest, and "3"
        // gives 3 for both. Items and minAmounts grow together, so an index means the same drop in
        // either.
        const int least = amounts.Number(0);
        items.emplace_back(drop->drop_item_id, amounts.Number(1, least));
        minAmounts.push_back(least);
    }
}

}  // namespace client
