/*
 * Checks that a bag cell which is filled again opens the item it shows at the time of the tap. Two
 * items of different use types are received, because each type opens a page of its own:
 * InfoUsePage for the charm, ItemInfoPage for the egg.
 */
#include "spare/lists/bag_scroll_item.h"

#include "data/tables/rows/item_data.h"
#include "data/tables/table.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/bag_ui.h"
#include "tests/support/fields.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

TEST_F(PlayerStateTest, ACellThatIsUsedAgainOpensWhatItShowsNow) {
    for (const auto& [id, use] : {std::pair("charm", ItemUseType::Buff), {"egg", ItemUseType::PetEgg}}) {
        // A copied row brings usable values for the fields that are not set here.
        auto row = *Find<item_data>("IT00910");
        row.IT_ID = row.IT_NAME = id;
        row.IT_USE_TYPE = int(use);
        Table<item_data>().Alter(row);
        DataPacket::CItemUpdate packet;
        packet.guid = id;
        packet.amount = 1;
        Receive(packet);
    }
    UI().Show(UIType::BagUI).Forget();
    ASSERT_TRUE(Shows(UIType::BagUI));
    Pass(0.6);
    auto& bag = UI().GetUI(UIType::BagUI)->Object();
    auto& cell = bag.FindDeep("ComnItem_Bag")->Copy(&bag);
    auto& item = cell.Add<BagScrollItem>();
    SetField(item, "bagUI", Ref<BagUI>(UI().GetComponent<BagUI>(UIType::BagUI)));
    item.UpdateItem(0, cell);
    // No tap comes between the two updates, so a cell that still held on to its first item would
    // open InfoUsePage.
    item.UpdateItem(1, cell);
    Finger().Tap(cell);
    Pass(0.6);
    EXPECT_FALSE(bag.FindDeep("InfoUsePage")->IsActive());
    EXPECT_EQ(bag.FindDeep("ItemInfoPage")->FindDeep("Name")->Get<Label>()->Text(), Text("egg"));
    item.UpdateItem(0, cell);
    Finger().Tap(cell);
    EXPECT_TRUE(bag.FindDeep("InfoUsePage")->IsActive());
}

}  // namespace
}  // namespace client
