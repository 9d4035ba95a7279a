/*
 * Checks what the describing macros record about classes and enumerations: fields with notes,
 * inheritance, operations, and names looked up both ways.
 */
#include "engine/base/describe.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

struct Creature {
    int id = 0;
    std::string name;
    RECORD(Creature, id, name)
};
struct OwnedCreature : Creature {
    int level = 0;
    std::vector<int> skills;
    RECORD_FROM(OwnedCreature, Creature, OPTIONAL(level), COUNT(skills, 4))
};

// The values 3 and 7 leave gaps, so a name cannot be found by its position, and 5 has none.
enum class Mood { Calm = 3, Angry = 7 };
ENUM_NAMES(Mood, Calm, Angry)

TEST(Describe, FieldsComeInOrderWithNotes) {
    std::string seen;
    Access::AllFields<OwnedCreature>([&](std::string_view name, auto, FieldNote note) {
        seen += fmt::format("{}{}{} ", name, note.optional ? "?" : "", note.count);
    });
    // Base fields come first; the number is the count from the note, 0 where none was given.
    EXPECT_EQ(seen, "id0 name0 level?0 skills4 ");
    EXPECT_EQ(Access::Name<OwnedCreature>(), "OwnedCreature");
}

struct Shop {
    DESCRIBED_AS(Shop, NoBase)
    int price = 0;
    void Close() {}
    FIELDS(price)
    OPERATIONS(Close)
};
struct Market : Shop {
    DESCRIBED_AS(Market, Shop)
};

TEST(Describe, WhatAClassInheritsIsNotItsOwn) {
    int fields = 0, operations = 0;
    Access::AllFields<Market>([&](std::string_view, auto, FieldNote) { ++fields; });
    // Market lists nothing itself: price still arrives through the base, while Close must not be
    // counted as its own.
    Access::OwnOperations<Market>([&](std::string_view, auto) { ++operations; });
    EXPECT_EQ(fields, 1);
    EXPECT_EQ(operations, 0);
}

TEST(Describe, EnumerationsBothWays) {
    Mood mood = Mood::Calm;
    EXPECT_TRUE(FromName("Angry", mood));
    EXPECT_EQ(NameOf(mood), "Angry");
    EXPECT_FALSE(FromName("angry", mood));
    EXPECT_EQ(mood, Mood::Angry);
    EXPECT_EQ(NameOf(Mood{5}), "");
}

}  // namespace
}  // namespace engine
