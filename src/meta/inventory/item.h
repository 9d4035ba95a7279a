#pragma once

#include <array>
#include <memory>

#include "data/tables/rows/item_data.h"
#include "data/tables/table_row.h"

namespace client {

enum class BagType { Value = 0, Suit = 1, Item = 2, Material = 3, Treasure = 4, Egg = 5, RewardPet = 99 };

enum class ItemUseType {
    None = 0,
    NonSelection = 1,
    Selection = 2,
    PetEgg = 3,
    Treasure = 4,
    LuckyBag = 5,
    GiftSet = 6,
    PetTicket = 7,
    Buff = 12,
    IdleIncome = 13,
};

/// Categories that code knows by name; tables have others.
namespace ItemCategory {
enum : int {
    AVA_HAT = 21,
    AVA_HAIR = 22,
    AVA_FACE_DECOR = 23,
    AVA_SUIT = 24,
    AVA_BACK_DECOR = 25,
    AVA_LEFT_HAND = 26,
    AVA_RIGHT_HAND = 27,
    AVA_FLOAT = 28,
    AVA_FACIAL_EXPRESSION = 29,
    AVA_EAR = 30,
    PetFeed = 400,
    Picture = 510,
    Frame = 520,
    PetEgg = 601,
    PetPotion = 700,
    PetMedicine = 800,
    PetTicket = 930,
    ActionItem = 1400,
    ActionItem2 = 1500,
};
}

/// An item in the player's bag, in a list of rewards or in a store.
struct ItemBase {
    ItemBase() = default;
    explicit ItemBase(const std::string& itemGid) { ParsingItemBase(itemGid); }
    virtual ~ItemBase() = default;

    std::string guid;  ///< this one; server entries use the item's id
    std::string gid;   ///< the item's id
    int amount = 1, lockup = 0, bind = 0;

    // From the table. Texts are ready to be shown.
    std::string name, desc;
    int bagType = 0, category = 0, lvLimit = 0, trade = 0, price = 0, rank = 0, stackNum = 0;
    std::string cid;  ///< of its icon
    int useType = 0;
    std::string categoryDesc, src;

    int reqAmount = 0;  ///< in lists of what is needed

    /// Takes over an id and what the table says of it; the amount only when it is given.
    void ParsingItemBase(const std::string& itemGid);
    void ParsingItemBase(const std::string& itemGid, int count);
    void ParsingPacketItem(const struct PacketItem& packet);

    /// An empty item of the kind that the table names; null, with a line in the log, for an id that is no item.
    static std::shared_ptr<ItemBase> NewItemBaseByGid(const std::string& itemGid);
    /// The same with all that the table says, and so many of it.
    static std::shared_ptr<ItemBase> Make(const std::string& itemGid, int count = 1);

 protected:
    /// What a kind has of its own.
    virtual void LoadDBDataIntoSub(const item_data&) {}

 private:
    void LoadDBDataIntoThis();
};

/// A currency or counter.
struct ValueItem : ItemBase {};

struct PropItem : ItemBase {};

struct MatItem : ItemBase {
    int plusExp = 0, donateExp = 0, staminaExp = 0, intinacyExp = 0;
    std::string combineGuid;  ///< what several of it combine into
    int accelerateTime = 0;

 private:
    void LoadDBDataIntoSub(const item_data& row) override;
};

/// What an item of the bag is made from.
struct PacketItem {
    std::string guid, gid;
    int amount = 0, lockup = 0, bind = 0;
    boost::json::array mixedData;
    int bagType = 0, reqAmount = 0, category = 0;

    /// An entry of the server's bag.
    static PacketItem OfBag(const std::string& guid, const std::string& gid, int lockup, int bind,
                            boost::json::array mixedData, int amount);
    /// An entry of a list that the client makes; pets may be in it.
    static PacketItem OfList(const std::string& guid, const std::string& gid, int amount, int bind);
    /// An entry of a list of what is needed.
    static PacketItem OfRequirement(const std::string& guid, const std::string& gid, int curAmount, int reqAmount,
                                    int bind);

 private:
    bool ReadTable();
};

/// What the table says of an item.
class ItemData {
 public:
    static constexpr int maxUsage = 999;  ///< of one item at a time

    ItemData() = default;
    explicit ItemData(const std::string& id);
    virtual ~ItemData() = default;

    explicit operator bool() const { return bool(row); }
    virtual std::string Id() const { return row->IT_ID; }
    const std::string& Icon() const { return row->IT_ICON; }
    const std::string& SmallIcon() const { return row->IT_ICONS; }
    /// Name and Description are text ids.
    const std::string& Name() const { return row->IT_NAME; }
    const std::string& Description() const { return row->IT_DESC; }
    int BagType() const { return row->IT_BAG_TYPE; }
    int Category() const { return row->IT_CATEGORY; }
    int UseType() const { return row->IT_USE_TYPE; }
    const std::string& Source() const { return row->IT_SRC; }
    int Rarity() const { return row->IT_RANK; }
    std::array<std::string, 9> Attributes() const;

    std::string IconKey() const;
    std::string SmallIconKey() const { return "ItemIcon/" + row->IT_ICONS + ".png"; }

 private:
    TableRow<item_data> row;
};

/// An item and how many of it.
struct Item {
    Item() = default;
    Item(const std::string& id, int count) : data(id), amount(count) {}
    /// From [id, amount].
    explicit Item(const boost::json::array& json);

    ItemData data;
    int amount = 0;
};

}  // namespace client
