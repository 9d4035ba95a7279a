/*
 * Fills items from the item table, found by gid. Make chooses the class by the row's bag type,
 * then ParsingItemBase sets ids and amount and copies the row, ending with the virtual
 * LoadDBDataIntoSub for what a class has of its own. The PacketItem factories prepare entries of
 * the server or the client, which ParsingPacketItem takes over into an item.
 */
#include "meta/inventory/item.h"

#include "core/string_tool.h"
#include "engine/base/array_reader.h"

namespace client {

namespace {

const item_data* RowOf(const std::string& gid) {
    return Find<item_data>(gid);
}

int Attribute(const std::string& text) {
    // Text that cannot be read as a number counts as 0.
    return ToNumber<int>(text).value_or(0);
}

}  // namespace

void ItemBase::ParsingItemBase(const std::string& itemGid) {
    // Without a server entry the table's id also serves as guid, so two such items of one kind
    // share it.
    guid = gid = itemGid;
    LoadDBDataIntoThis();
}

void ItemBase::ParsingItemBase(const std::string& itemGid, int count) {
    ParsingItemBase(itemGid);
    amount = count;
}

void ItemBase::ParsingPacketItem(const PacketItem& packet) {
    guid = packet.guid;
    gid = packet.gid;
    amount = packet.amount;
    bind = packet.bind;
    reqAmount = packet.reqAmount;
    // Needs the gid set above. The item's bagType and category come from the table, not from the
    // packet.
    LoadDBDataIntoThis();
}

void ItemBase::LoadDBDataIntoThis() {
    const auto* row = RowOf(gid);
    if (!row) {
        Log::Error("gid : {}\n<color=#FF0000>Error JSON - no such item</color>", gid);
        // The ids and amount already set remain; the table's fields keep their former values.
        return;
    }
    name = StringTool::Text(row->IT_NAME);
    desc = StringTool::Text(row->IT_DESC);
    trade = row->IT_TRADE;
    category = row->IT_CATEGORY;
    bagType = row->IT_BAG_TYPE;
    rank = row->IT_RANK;
    lvLimit = row->IT_LV;
    stackNum = row->IT_STACK;
    useType = row->IT_USE_TYPE;
    cid = row->IT_ICON;
    categoryDesc = StringTool::Text(row->IT_CATEGORY_NAME);
    src = row->IT_SRC;
    // Has to come last, because MatItem decides by the category set above.
    LoadDBDataIntoSub(*row);
}

std::shared_ptr<ItemBase> ItemBase::NewItemBaseByGid(const std::string& itemGid) {
    const auto* row = RowOf(itemGid);
    if (!row) {
        Log::Error(" >>>> itemDataDB can't find : {}", itemGid);
        return nullptr;
    }
    switch (row->IT_BAG_TYPE) {
        case -1:
            // Null without a line in the log, so even an id that the table knows can give no item.
            return nullptr;
        case int(client::BagType::Value):
            return std::make_shared<ValueItem>();
        case int(client::BagType::Item):
            return std::make_shared<PropItem>();
        case int(client::BagType::Material):
            return std::make_shared<MatItem>();
        default:
            // Kinds without a class of their own, such as Suit, Treasure and Egg.
            return std::make_shared<ItemBase>();
    }
}

std::shared_ptr<ItemBase> ItemBase::Make(const std::string& itemGid, int count) {
    const auto item = NewItemBaseByGid(itemGid);
    if (item) item->ParsingItemBase(itemGid, count);
    return item;
}

void MatItem::LoadDBDataIntoSub(const item_data& row) {
    // Both ends belong to the range: 435 gives donateExp, 436 does not.
    const auto isBetween = [this](int first, int last) { return category >= first && category <= last; };
    if (category == 410) plusExp = Attribute(row.IT_ATTR01);
    if (isBetween(431, 435) || isBetween(441, 445)) donateExp = Attribute(row.IT_ATTR02);
    if (category == 446) {
        staminaExp = Attribute(row.IT_ATTR01);
        intinacyExp = Attribute(row.IT_ATTR02);
    }
    if (category == 301) accelerateTime = Attribute(row.IT_ATTR01);
    // The last two digits must be below 50: 1049 and 1149 match, 1050 and 1399 do not. The
    // attribute is kept as text, since it is an id.
    if (isBetween(1000, 1449) && category % 100 < 50) combineGuid = row.IT_ATTR01;
}

bool PacketItem::ReadTable() {
    const auto* row = RowOf(gid);
    if (!row) return false;
    bagType = row->IT_BAG_TYPE;
    category = row->IT_CATEGORY;
    return true;
}

PacketItem PacketItem::OfBag(const std::string& guid, const std::string& gid, int lockup, int bind,
                             boost::json::array mixedData, int amount) {
    PacketItem item{guid, gid, 0, lockup, bind, std::move(mixedData)};
    if (!item.ReadTable()) {
        Log::Error(" >>>> itemDataDB can't find : {}", gid);
        item.bagType = -1;
    }
    // For an amount of 5 a Value entry gets 1, an Item or Material gets 5, and other kinds, like
    // an unknown id, stay at 0.
    if (item.bagType == int(BagType::Value)) item.amount = 1;
    if (item.bagType == int(BagType::Item) || item.bagType == int(BagType::Material)) item.amount = amount;
    return item;
}

PacketItem PacketItem::OfList(const std::string& guid, const std::string& gid, int amount, int bind) {
    PacketItem item{guid, gid, amount, 0, bind, {}};
    // Pet ids are recognised by their prefix and not looked up in the item table, so their
    // category stays 0.
    if (gid.starts_with("PT"))
        item.bagType = int(BagType::RewardPet);
    else if (!item.ReadTable())
        Log::Error("can't find itemdata itemGid : {}", gid);
    return item;
}

PacketItem PacketItem::OfRequirement(const std::string& guid, const std::string& gid, int curAmount, int reqAmount,
                                     int bind) {
    PacketItem item{guid, gid, curAmount, 0, bind, {}};
    item.reqAmount = reqAmount;
    // The result is ignored: an unknown id leaves bagType and category at 0 and is not logged.
    item.ReadTable();
    return item;
}

ItemData::ItemData(const std::string& id) : row(id, "ItemData") {}

std::array<std::string, 9> ItemData::Attributes() const {
    return {row->IT_ATTR01, row->IT_ATTR02, row->IT_ATTR03, row->IT_ATTR04, row->IT_ATTR05,
            row->IT_ATTR06, row->IT_ATTR07, row->IT_ATTR08, row->IT_ATTR09};
}

std::string ItemData::IconKey() const {
    // Frames have a folder of their own: the icon "a1" gives "CharIconFrame/a1.png" for category
    // 520 and "ItemIcon/a1.png" for others.
    return (Category() == ItemCategory::Frame ? "CharIconFrame/" : "ItemIcon/") + Icon() + ".png";
}

Item::Item(const boost::json::array& json) {
    const ArrayReader row(json);
    data = ItemData(row.Get<std::string>(0));
    amount = row.Get<int>(1);
}

}  // namespace client
