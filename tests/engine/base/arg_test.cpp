/*
 * Checks how an Arg holds a value and gives it back by exact type, by base record, as a callback
 * or as a pointer to a living object.
 */
#include "engine/base/arg.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

struct Creature {
    int id = 0;
    RECORD(Creature, id)
};
struct OwnedCreature : Creature {
    int level = 0;
    RECORD_FROM(OwnedCreature, Creature, level)
};
enum class Mood { Calm, Angry };

TEST(Arg, MatchesOnlyWhatItHolds) {
    EXPECT_EQ(*Arg(5).As<int>(), 5);
    EXPECT_EQ(Arg(5).As<int64_t>(), nullptr);
    EXPECT_EQ(Arg(5).As<float>(), nullptr);
    EXPECT_EQ(Arg(Mood::Angry).As<int>(), nullptr);
    // To gives false when the type does not match: converting 5 would have given true.
    EXPECT_EQ(Arg(5).To<bool>(), false);
    EXPECT_EQ(*Arg(std::string_view("text").substr(1)).As<std::string>(), "ext");
    EXPECT_TRUE(Arg(nullptr).IsEmpty());
    EXPECT_TRUE(Arg(std::shared_ptr<Creature>()).IsEmpty());
}

TEST(Arg, ADerivedRecordCountsAsItsBase) {
    const Arg copied(OwnedCreature{{7}, 3});
    EXPECT_EQ(copied.As<Creature>()->id, 7);
    EXPECT_EQ(copied.As<OwnedCreature>()->level, 3);
    EXPECT_EQ(Arg(Creature{7}).As<OwnedCreature>(), nullptr);

    const auto shared = std::make_shared<OwnedCreature>();
    // The temporary Arg shares the object and makes no copy, so the write reaches it.
    Arg(shared).As<Creature>()->id = 9;
    EXPECT_EQ(shared->id, 9);
}

TEST(Arg, FindsCallbacksHoweverTheyWereWritten) {
    int calls = 0;
    const Arg callback([&] { ++calls; });
    (*callback.As<std::function<void()>>())();
    EXPECT_EQ(calls, 1);
}

TEST(Arg, LosesAnObjectThatIsDestroyed) {
    // MarkDestroyed is made public here so the test can announce the end while thing still exists
    // and its address stays valid.
    struct Thing : Kept {
        using Kept::MarkDestroyed;
    };
    Thing thing;
    const Arg argument(&thing);
    EXPECT_EQ(argument.As<Thing>(), &thing);
    thing.MarkDestroyed();
    EXPECT_TRUE(argument.IsEmpty());
    EXPECT_EQ(argument.As<Thing>(), nullptr);
}

}  // namespace
}  // namespace engine
