/*
 * Checks how rows of the item table turn into items, records and rewards. Add writes the rows into
 * the table that the fixture's constructor has initialized, and each test then builds objects from
 * their ids. The bag type decides which object comes out and whether an amount counts, while the
 * category decides what a material combines into and where an icon lies.
 */
#include "meta/inventory/item_list.h"

#include "data/tables/game_data_manager.h"
#include "data/tables/rows/reward_data.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

class ItemTest : public EngineTest {
 protected:
    ItemTest() { Tables().Initialize(); }
    // IT_ATTR01 holds a number and IT_ATTR02 does not, so one row shows both a value that parses
    // and one that cannot.
    static void Add(const char* id, int bagType, int category = 0) {
        item_data row;
        row.IT_ID = row.IT_ICON = id;
        row.IT_BAG_TYPE = bagType;
        row.IT_CATEGORY = category;
        row.IT_ATTR01 = "5";
        row.IT_ATTR02 = "x";
        Table<item_data>().Alter(row);
    }
};

TEST_F(ItemTest, TheTableNamesTheKind) {
    Add("IT1", 3, 446);
    Add("IT2", 4);
    Add("IT3", -1);
    const auto material = std::dynamic_pointer_cast<MatItem>(ItemBase::NewItemBaseByGid("IT1"));
    ASSERT_TRUE(material);
    // Parsing fills in what the table knows and must leave the amount alone: the 7 set here is
    // still there afterwards.
    material->amount = 7;
    material->ParsingItemBase("IT1");
    EXPECT_EQ(material->amount, 7);
    EXPECT_EQ(material->staminaExp, 5);
    EXPECT_EQ(material->intinacyExp, 0) << "no number in the table";
    EXPECT_TRUE(ItemBase::NewItemBaseByGid("IT2"));
    EXPECT_FALSE(ItemBase::NewItemBaseByGid("IT3"));
    EXPECT_FALSE(ItemBase::NewItemBaseByGid("PT1"));
}

TEST_F(ItemTest, MaterialsKnowWhatTheyCombineInto) {
    // With 1020 and 1420 the material takes "5" from IT_ATTR01 as the thing it combines into. The
    // other three categories leave it empty, though their rows hold the same "5".
    const std::pair<int, const char*> cases[] = {{1020, "5"}, {1420, "5"}, {1450, ""}, {1060, ""}, {999, ""}};
    for (const auto& [category, combined] : cases) {
        Add("IT1", 3, category);
        MatItem item;
        item.ParsingItemBase("IT1");
        EXPECT_EQ(item.combineGuid, combined) << category;
    }
}

TEST_F(ItemTest, RecordsTakeAmountsByKind) {
    Add("coin", 0);
    Add("food", 3);
    // The amount of 500 is ignored for bag type 0, which counts as one, and kept for bag type 3.
    // An id without a row gives -1 as bag type.
    EXPECT_EQ(PacketItem::OfBag("coin", "coin", 0, 0, {}, 500).amount, 1);
    EXPECT_EQ(PacketItem::OfBag("food", "food", 0, 0, {}, 500).amount, 500);
    EXPECT_EQ(PacketItem::OfBag("none", "none", 0, 0, {}, 500).bagType, -1);
    EXPECT_EQ(PacketItem::OfList("PT1", "PT1", 1, 0).bagType, int(BagType::RewardPet));
}

TEST_F(ItemTest, ARewardMayHaveGaps) {
    reward_data row;
    row.reward_id = "RW1";
    row.item_id_1 = "IT1";
    row.item_id_2 = "0";
    row.item_id_4 = "IT4";
    row.item_amount_4 = 7;
    // Slot 2 holds "0" and slot 3 nothing, yet slot 4 is still read. Slot 21 is not, so the list
    // has two entries and the 7 of slot 4 stands at index 1.
    row.item_id_21 = "IT21";
    for (const char* id : {"IT1", "IT4", "IT21"}) Add(id, 3);
    Table<reward_data>().Alter(row);
    const auto items = GetRewardItemData("RW1").AllItemList();
    ASSERT_EQ(items.size(), 2);
    EXPECT_EQ(items[1]->amount, 7);
    EXPECT_TRUE(GetRewardItemData("0").IsEmpty());
}

TEST_F(ItemTest, FramesHaveIconsOfTheirOwn) {
    Add("f", 2, ItemCategory::Frame);
    const Item item(boost::json::array{"f", 30});
    EXPECT_EQ(item.amount, 30);
    EXPECT_EQ(item.data.IconKey(), "CharIconFrame/f.png");
    EXPECT_EQ(item.data.SmallIconKey(), "ItemIcon/.png");
}

}  // namespace
}  // namespace client
