/*
 * Feeds packets into the state of a player and checks what the collection makes of them: notices
 * for fashion, medals and research, the bonuses of sets, player cards and portraits. Receive plays
 * the part of the server, and the tests then ask the objects under Player. Table rows are either
 * there already or added by the test that needs them. The order of the packets matters, since
 * later ones change what earlier ones have set.
 */
#include <deque>

#include "collection/book_list_data.h"
#include "collection/fashion_base.h"
#include "collection/identity_catalogue.h"
#include "collection/player_card_data.h"
#include "core/common_services.h"
#include "data/tables/world_tables.h"
#include "meta/inventory/item.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using boost::json::array;
using boost::json::object;
using testing::ElementsAre;

class CollectionTest : public PlayerStateTest {
 protected:
    void Wear(std::initializer_list<const char*> ids) {
        DataPacket::CFashion packet;
        packet.data = array(ids.begin(), ids.end());
        Receive(packet);
    }
    static std::vector<std::string> Kinds(const std::vector<const book_pet*>& rows) {
        std::vector<std::string> kinds;
        for (const auto* row : rows) kinds.push_back(row->pt_ID);
        return kinds;
    }
};

TEST_F(CollectionTest, OnlyFashionThatTheWardrobeListsIsNew) {
    Player().character->gender = int(GenderType::Female);
    auto& wardrobe = *Player().fashionBase;
    // What arrives on the login page counts as owned before, so AT21001 is not new when it comes
    // again in the main scene.
    CommonServices::curSceneName() = "LoginPage";
    Wear({"AT21001"});
    CommonServices::curSceneName() = "MainScene";
    Wear({"AT21001", "AT24001", "AT24002", "AT24999"});  // owned, a starter's, a man's, unknown
    EXPECT_FALSE(wardrobe.CheckNotice());
    Wear({"AT24101"});
    // The suit gives a notice under 4 but not under 1. Wearing it, further down, takes the notice
    // away.
    EXPECT_TRUE(wardrobe.CheckNotice(4));
    EXPECT_FALSE(wardrobe.CheckNotice(1));
    const auto suits = wardrobe.GetSortAvatarData(ItemCategory::AVA_SUIT);
    ASSERT_EQ(suits.size(), 1);
    EXPECT_TRUE(suits[0].isNew);
    wardrobe.SAvatarWear(4, "AT24101");
    EXPECT_FALSE(wardrobe.CheckNotice());
}

TEST_F(CollectionTest, MedalsWithARewardToTakeComeFirst) {
    const auto& book = *Player().BookListData;
    Receive<DataPacket::CBookList>(6, {object{{"PT00002", "8"}}});  // before the first whole list
    Receive<DataPacket::CBookList>(1, {"E"});
    Receive<DataPacket::CBookList>(3, {object{{"PT00002", "8"}, {"PT00003", "A"}}});
    Receive<DataPacket::CBookList>(3, {object{{"PT00002", "8"}, {"PT00003", "X"}}});
    // The count fits the bits of the list before: 8 has one set and A has two, which makes 3. A
    // has bit 1 but not bit 2, as the next two checks expect.
    EXPECT_EQ(book.GetMedalCount(), 3) << "a broken list changes nothing";
    EXPECT_TRUE(book.HasUnclaimedMedalNotice("PT00003", 1));
    EXPECT_FALSE(book.HasUnclaimedMedalNotice("PT00003", 2));
    // A reward to take outranks the direction of the sorting, so PT00003 leads both ways.
    for (const bool descending : {false, true})
        EXPECT_EQ(Kinds(Player().BookListData->GetBookPetMedalSortList(descending, {})).front(), "PT00003");
    Receive<DataPacket::CBookList>(6, {object{{"PT00003", "A"}}});
    // This covers every pet, so the early packet for PT00002, sent before any list, must have been
    // kept as well.
    EXPECT_FALSE(book.MedeldexNotice());
    EXPECT_THAT(Kinds(Player().BookListData->GetBookPetMedalSortList(true, {})),
                ElementsAre("PT00003", "PT00002", "PT00001"));
}

TEST_F(CollectionTest, ResearchPaysAtEachMilestoneOnce) {
    const auto research = [](int number, int type, const char* thresholds) {
        // The table keeps pointers to these rows. A deque does not move its elements when it
        // grows, and a static one outlives this call.
        static std::deque<book_pet_quest> rows;
        auto& row = rows.emplace_back();
        row.groupid = number;
        row.type = type;
        row.type_detail = thresholds;
        Table<book_pet_quest_dataMgr>().PetQuestGroup[number].push_back(&row);
    };
    research(1, 1, "3,6,9");
    research(1, 99, "1,2");
    const auto& book = *Player().BookListData;
    Receive<DataPacket::CBookList>(7, {"C"});
    EXPECT_TRUE(book.HasPetNotesNotice("PT00001"));
    // Of the milestones 3, 6 and 9, the number 6 has reached two. The single 1 at the end marks
    // the first as taken, so the second is still open; with two of them nothing is left.
    Receive<DataPacket::CBookList>(8, {"PT00001", 6, 0, 0, 1});
    EXPECT_TRUE(book.HasPetNotesNotice(1)) << "the second one";
    Receive<DataPacket::CBookList>(8, {"PT00001", 6, 0, 0, 1, 1});
    EXPECT_FALSE(book.HasPetNotesNotice(1)) << "whatever the list of notices says";
    EXPECT_TRUE(book.HasAnyPetNotesNotice());
    // Until details of PT00002 come, the list of notices still speaks for it. These zeros then
    // overrule the list.
    Receive<DataPacket::CBookList>(8, {"PT00002", 0, 0, 0});
    EXPECT_FALSE(book.HasAnyPetNotesNotice());
}

TEST_F(CollectionTest, ASetGivesSomethingForEachAttributeThatItNames) {
    avatar_effect row;
    row.attr_1 = "24,5";  // two of them
    row.attr_2 = "7";
    row.attr_3 = "2,60";
    BookAvatarData set;
    set.Effect = &row;
    using Bonus = std::pair<int, std::string>;
    // The 24 gives two attributes, 3 and 5, each with the value 5. The 7 names no value and gives
    // nothing.
    EXPECT_THAT(set.Bonuses(), ElementsAre(Bonus(3, "5"), Bonus(5, "5"), Bonus(2, "60")));
    // The set only points to the row, so the change must show at the next call.
    row.attr_3 = "28,60";  // which nobody has defined
    EXPECT_THAT(set.Bonuses(), ElementsAre(Bonus(3, "5"), Bonus(5, "5")));
    EXPECT_FALSE(set.IsComplete()) << "there is nothing in it for him";
    set.AllGuids = set.AcquiredGuids = {"AT24001"};
    EXPECT_TRUE(set.IsComplete());
}

TEST_F(CollectionTest, ACardNeedsAnOwnerButNoGuild) {
    // Each bad field costs one error: the text at 5, and the 3000000000 at 31, which is beyond an
    // int. The last four fields are null and count as no guild, not as an error.
    array data{"g1", "Wu", 2, 3, 0};
    data.resize(33, 0);
    data.resize(37);  // no guild
    data[5] = "";
    data[31] = 3'000'000'000;
    const PlayerCardData card(data);
    EXPECT_EQ(card.name, "Wu");
    EXPECT_EQ(card.guildGuid, "");
    EXPECT_EQ(log.errors.size(), 2) << "what cannot be read";
    // Three fields are enough for a card; one alone, without a name, is not.
    EXPECT_EQ(PlayerCardData(array{"g1", "Wu", 2}).picture, 2);
    EXPECT_ANY_THROW(PlayerCardData(array{"g1"}));
}

TEST_F(CollectionTest, PortraitsAreVisitedOneAfterAnother) {
    auto ids = std::make_shared<std::string>();
    const auto visit = PictureAndFrameSystem::LoopPictureData([ids](PictureBase picture) -> Task<> {
        *ids += picture.id;
        return {};
    });
    // The visitor returns a finished task each time, so the whole loop must be done without a step
    // of the engine.
    EXPECT_TRUE(visit.IsDone());
    EXPECT_EQ(*ids, "123");
    EXPECT_EQ(PictureAndFrameSystem::GetIndexById("PI01_02F"), 2);
    EXPECT_EQ(PictureAndFrameSystem::GetIndexById("12"), 12);
    EXPECT_EQ(PictureAndFrameSystem::GetFirstFrame("01").id, "3");
    EXPECT_EQ(PictureAndFrameSystem::GetFirstChatFrame().id, "CHAT000");
    EXPECT_EQ(CharacterTitleSystem::GetTitlePicture(1), "title_01");
    EXPECT_EQ(CharacterTitleSystem::GetTitleKind(1), 2);
    EXPECT_EQ(CharacterLabelSystem::GetLabelName(1), Text("410012"));
}

}  // namespace
}  // namespace client
