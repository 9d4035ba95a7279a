/*
 * Tests the item icon and the buff icon: pictures, frames, badges, amounts and what a tap opens.
 * Requests overlap on purpose, with the catalog holding one back, to show that the newest wins.
 * Assets::Held lists the pictures still in use, so an empty list after the icon is destroyed
 * proves that each one taken was given back.
 */
#include "ui/widgets/icons/item_icon.h"

#include "app/assets/atlas_mgr.h"
#include "tests/support/log_recorder.h"
#include "tests/support/pointer.h"
#include "tests/ui/widgets/icons/icon_test.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/buff_icon.h"
#include "ui/widgets/icons/icon_addresses.h"

namespace client {
namespace {

using testing::IsEmpty;

struct ItemIconTest : IconTest {
    ItemIcon& icon = MakeScreen<ItemIcon>();
};

TEST_F(ItemIconTest, NewestThingWinsAndAllPicturesGoBack) {
    catalog.Hold("ItemIcon/IT1.png");
    icon.SetItem(Item("IT1", 3));
    icon.SetItem("IT2", 3);
    Load();
    catalog.Finish("ItemIcon/IT1.png");
    Load();
    EXPECT_EQ(Seen(icon.icon), "IT2");
    EXPECT_EQ(Seen(icon.rarityImage), "") << "by its id alone an item has no frame";

    // This time the icon dies while its picture is on the way; the late arrival has no owner and
    // must be let go.
    catalog.Hold("ItemIcon/IT1.png");
    icon.SetItem(Item("IT1", 3));
    icon.Object().DestroyNow();
    catalog.Finish("ItemIcon/IT1.png");
    Load();
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(ItemIconTest, ShowsWhatThereIsAPictureFor) {
    icon.SetItem(Item("IT1", 1));
    Load();
    EXPECT_EQ(Seen(icon.rarityImage), "comn_icon_ss");
    const LogRecorder log;
    // Unknown ids must clear what the previous item left, both picture and frame.
    icon.SetItem("no such item", 1, {.showInfoUI = true});
    icon.SetItem("Pet of no kind", 1, {.showInfoUI = true});
    Load();
    EXPECT_EQ(Seen(icon.icon) + Seen(icon.rarityImage), "");
    EXPECT_THAT(log.errors, testing::Contains(testing::HasSubstr("no such item")));

    // The badge number is the tag plus one, in three digits: 1 gives tag_a002 and 10 gives
    // tag_a011. Tags outside 1 to 10 clear the badge.
    for (const auto& [tag, badge] : {std::pair(1, "tag_a002"), {0, ""}, {10, "tag_a011"}, {11, ""}, {-1, ""}}) {
        icon.SetTag(tag);
        Load();
        EXPECT_EQ(Seen(icon.tagImage), badge) << tag;
    }
    EXPECT_EQ(IconAddresses::RarityFrame(6), "");
}

TEST_F(ItemIconTest, LeavesRoomForAPictureOfOnesOwn) {
    // Without automatic loading the icon leaves its image alone, so the sprite set from the atlas
    // is not overwritten by IT1.
    icon.SetItem("IT1", 1, {.isAutoLoadIcon = false});
    AtlasMgr::GetSprite(eAtlasType::Item, "IT2", icon.icon);
    Load();
    EXPECT_EQ(Seen(icon.icon), "IT2");
}

TEST_F(ItemIconTest, AmountsAreRedWhenTheyDoNotSuffice) {
    // Puts all that the player sees of the amounts into one string, such as "5/10 red", so a
    // single comparison covers text, colour and visibility.
    const auto shown = [&] {
        if (!icon.amountText->Object().IsActive()) return std::string("hidden");
        const bool isRed = icon.amountText->GetColor() == Color(1, 0, 0);
        const bool hasSpent = icon.amountSpentText->Object().IsActive();
        return icon.amountText->Text() + (hasSpent ? "/" + icon.amountSpentText->Text() : "") + (isRed ? " red" : "");
    };
    icon.SetItem(Item("IT1", 0), true);
    EXPECT_EQ(shown(), "0 red");
    // The icon was red a moment ago; enough items must bring back the normal colour.
    icon.SetItem(Item("IT1", 1500), true);  // a cell that was used before
    EXPECT_EQ(shown(), "1.5K");
    icon.SetItem(Item("IT1", 0));
    EXPECT_EQ(shown(), "hidden");
    icon.SetItem("IT1", 5, {.amountSpent = 10, .isAutoLoadIcon = false});
    EXPECT_EQ(shown(), "5/10 red");
    // The amount to spend, 10, stays from the call before, so 10 of 10 suffices. Raising it to 11
    // turns the text red again.
    icon.SetAmount(10, false);
    EXPECT_EQ(shown(), "10/10");
    icon.SetAmountSpent(11);
    EXPECT_EQ(shown(), "10/11 red");
    icon.SetAmountAndTotal(3, 2, true);
    EXPECT_EQ(shown(), "3/2");
    icon.SetEmpty(true);
    EXPECT_EQ(shown(), "hidden");
    EXPECT_TRUE(icon.plus->IsSwitchedOn());
}

TEST_F(ItemIconTest, ATapTellsMoreAboutItemsAndPets) {
    UI().ActiveLoading(false);
    // The same option opens a different page by the kind of id: the item's link page or the
    // details of the pet.
    for (const auto& [id, page] : {std::pair("IT1", UIType::LinkInfoPage), {"PT1", UIType::BeastDetailUI}}) {
        icon.SetItem(id, 1, {.showInfoUI = true});
        icon.button->Click();
        Pass(0.5);
        EXPECT_TRUE(UI().CheckIsShowing(page)) << id;
    }
}

TEST_F(ItemIconTest, PreparedTreasureShowsAtOnceAndWhatIsNotTakenGoesBack) {
    Treasure treasure;
    treasure.data = TreasureData("IT1");
    treasure.guid = "own";
    treasure.tag = 1;
    // Two sets of pictures are loaded ahead, but just the first is put on the icon.
    auto prepared = icon.PrepareTreasureIconAsync(treasure, true);
    auto unused = icon.PrepareTreasureIconAsync(treasure, false);
    Load();
    icon.ApplyPreparedTreasureIcon(*prepared.Result());
    // No Load stands between applying and checking: the pictures must be there in the same frame.
    EXPECT_EQ(Seen(icon.icon) + Seen(icon.rarityImage) + Seen(icon.tagImage), "IT1comn_icon_sstag_a002");
    EXPECT_EQ(icon.guid, "own");
    EXPECT_EQ(icon.type, 2);
    // Prepared pictures live as long as their results. Letting go of both gives back the set that
    // was not used, which would otherwise still be held below.
    prepared = unused = {};
    icon.Object().DestroyNow();
    Load();
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(ItemIconTest, ArrowOfAnAdditionGoesAgain) {
    auto& buff = MakeScreen<BuffIcon>();
    catalog.files["Image/farm_bonus_arrow_03.png"] = onePixel;
    // Loads first, so an arrow still on its way has arrived and counts if it is kept.
    const auto arrows = [] {
        Load();
        return std::ranges::count_if(Assets::Held(),
                                     [](const auto& held) { return held.find("arrow") != std::string::npos; });
    };
    buff.SetItem("IT1", 4);
    EXPECT_GT(arrows(), 0);
    buff.SetAddition(3);
    // Follows at once, while the arrow for 3 is still loading; that arrow must not stay held when
    // it arrives.
    buff.SetAddition(0);
    EXPECT_EQ(arrows(), 0);
}

}  // namespace
}  // namespace client
