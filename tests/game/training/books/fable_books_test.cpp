/*
 * Checks how books are sorted for a creature, filtered by their properties and matched to shop
 * items. A book is spread over two tables: the info row is passed around, while its properties sit
 * in a detail row with the same uid. The fixture's Book writes the detail and returns the info, so
 * the functions under test can look up one from the other. Results are compared as lists of uids.
 */
#include "game/training/books/fable_books.h"

#include "game/pets/pet.h"
#include "game/training/books/fable_book_tool.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using testing::ElementsAre;

class FableBooksTest : public PlayerStateTest {
 protected:
    /// A book that has these, and no other property.
    static user_fable_info Book(const std::string& uid, const std::string& tag,
                                std::vector<std::string user_fable_detail::*> properties) {
        user_fable_detail detail{.uid = uid};
        // Each known effect is switched off first through its pointer to member, so a book has
        // just the properties it was given.
        for (const auto& effect : FableEffects()) detail.*effect.sign = "0";
        for (const auto property : properties) detail.*property = "1";
        Table<user_fable_detail>().Alter(detail);
        // The id is the uid followed by the level: "FT00001" at level 1 would be "FT000011".
        return {.id = uid + "1", .uid = uid, .fb_lv = 1, .fb_tag_qq_02 = tag};
    }
    static std::vector<std::string> Uids(const std::vector<user_fable_info>& books) {
        std::vector<std::string> uids;
        for (const auto& book : books) uids.push_back(book.uid);
        return uids;
    }
};

TEST_F(FableBooksTest, WhatSuitsTheCreatureComesFirst) {
    using Detail = user_fable_detail;
    const std::vector<user_fable_info> books{Book("plain", "", {}),
                                             Book("critical", "", {&Detail::fb_fate_cri}),
                                             Book("health", "FT_tag_01", {}),
                                             Book("speed", "FT_tag_06", {}),
                                             Book("defence", "FT_tag_04", {}),
                                             Book("fire", "", {&Detail::fb_fate_fire}),
                                             Book("water", "", {&Detail::fb_fate_water})};
    struct Case {
        const char* kind;
        int speed;  // the defence is 50, and all else 0
        std::vector<std::string> recommended;
    };
    for (const auto& [kind, speed, recommended] :
         {Case{"PT00001", 60, {"critical", "speed", "water"}},
          Case{"PT00002", 50, {"health", "speed", "defence", "fire"}}, Case{"PT00003", 0, {"defence"}}}) {
        Pet pet(kind, 1);
        // Clears what the kind brings along, so that only the two values set below can decide.
        pet.fightQuality = {};
        pet.fightQuality.PhysicalDefense = 50;
        pet.fightQuality.Speed = speed;
        auto sorted = books;
        const size_t count = PutRecommendedFirst(sorted, &pet);
        auto uids = Uids(sorted);
        // Sorting must neither lose nor double a book; after this check the list is cut to the
        // recommended part.
        EXPECT_EQ(uids.size(), books.size());
        uids.resize(count);
        EXPECT_EQ(uids, recommended) << kind;
    }
    auto sorted = books;
    // Without a creature nothing is recommended.
    EXPECT_EQ(PutRecommendedFirst(sorted, nullptr), 0u);
}

TEST_F(FableBooksTest, AFilterWantsAllThatIsTicked) {
    using Detail = user_fable_detail;
    using enum FableProperty;
    const std::vector<user_fable_info> books{
        Book("water", "", {&Detail::fb_fate_water}),
        Book("both", "", {&Detail::fb_fate_water, &Detail::fb_fate_dwater, &Detail::fb_skill_02}),
        Book("skill", "", {&Detail::fb_skill_01}),
        {.uid = "unknown"}};
    // Without a filter even "unknown" stays, for which no detail row was written. The filters
    // below drop it.
    EXPECT_EQ(FilterBooks(books, {}).size(), books.size());
    EXPECT_THAT(Uids(FilterBooks(books, {DamageWater})), ElementsAre("water", "both"));
    // "water" has only one of the two properties, and one is not enough.
    EXPECT_THAT(Uids(FilterBooks(books, {DamageWater, ReduceWater})), ElementsAre("both"));
    // fb_skill_02 is what counts here; "skill" has only fb_skill_01 and is left out.
    EXPECT_THAT(Uids(FilterBooks(books, {SpecialSkill})), ElementsAre("both"));
    EXPECT_TRUE(FilterBooks(books, {HP}).empty());
}

TEST_F(FableBooksTest, ShopsKnowTheBooksThatThePlayerHas) {
    // Long and short item ids lead to the same book: 000012 and 012 after IT17 both come to 12,
    // which fills up to five digits as FT00012.
    EXPECT_EQ(FableBookTool::GetFableUidByBookItemId("IT17000012"), "FT00012");
    EXPECT_EQ(FableBookTool::GetFableUidByBookItemId("IT17012"), "FT00012");

    Table<item_data>().Alter({.IT_ID = "IT17012", .IT_CATEGORY = 1200});
    Table<item_data>().Alter({.IT_ID = "IT17013", .IT_CATEGORY = 1300});
    Table<user_fable_detail>().Alter({.uid = "FT00012"});
    for (const int level : {0, 1}) {
        Table<user_fable_info>().Alter({.id = "FT00012" + std::to_string(level), .uid = "FT00012", .fb_lv = level});
        Receive<DataPacket::CBeastMaster>(4, {"FT00012", level});
        // The list mixes a "0", an empty id, an item of another category and the book's own item.
        // At level 0 the book does not count as owned, so only level 1 hides the offer.
        EXPECT_EQ(FableBookTool::ShouldHideMallItemWithOwnedFableBook({"0", "", "IT17013", "IT17012"}), level == 1);
    }
}

}  // namespace
}  // namespace client
