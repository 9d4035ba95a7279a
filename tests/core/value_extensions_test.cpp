/*
 * Checks lenient conversions, slices, list operations and JSON lookups of the value helpers.
 * Across them, empty or absent input mostly yields a default, while malformed or out-of-range
 * input raises.
 */
#include "core/value_extensions.h"

#include <gmock/gmock.h>

namespace client {
namespace {

using namespace Extensions;
using testing::ElementsAre;

TEST(ValueExtensions, NumbersComeFromTextsAndJsonOrRaise) {
    EXPECT_EQ(ToInt(" -12 "), -12);
    EXPECT_EQ(ToByte(std::string()), 0);
    EXPECT_EQ(ToShort(boost::json::value("300")), 300);
    EXPECT_EQ(ToInt(boost::json::value()), 0);
    EXPECT_EQ(ToInt(2.5f) + ToInt(3.5f), 2 + 4);  // halves go to the even number
    EXPECT_THROW(ToInt(3e9f), std::out_of_range);
    EXPECT_TRUE(ToBool(boost::json::value(2)));
    EXPECT_THROW(ToInt("x1"), std::invalid_argument);
    EXPECT_THROW(ToByte(256), std::out_of_range);
    EXPECT_THROW(ToInt(boost::json::value(boost::json::array())), std::invalid_argument);
}

TEST(ValueExtensions, SlicesCountUnitsAndFromTheEnd) {
    // A negative end counts from the back: 10 - 3 = 7, so units 2 to 6 are taken.
    EXPECT_EQ(Slice("0123456789", 2, -3), "23456");
    // Positions are not bytes; each of these characters takes three bytes in UTF-8.
    EXPECT_EQ(Slice("怪物蛋", 1, 3), "物蛋");
    EXPECT_THAT(Slice(std::vector<uint8_t>{1, 2, 3, 4}, 1, -1), ElementsAre(2, 3));
    // Refused are a negative start, an end before the start, an end beyond the length of 3, and
    // -4, which would lie before the beginning.
    for (const auto& [start, end] : {std::pair(-1, 2), {2, 1}, {0, 4}, {0, -4}})
        EXPECT_THROW(Slice("abc", start, end), std::out_of_range) << start << " " << end;
}

TEST(ValueExtensions, ListsGiveAwayAndMoveElements) {
    std::vector<std::string> list = {"a", "b", "c", "d", "e"};
    // The target is an index in the list before the move: b goes in front of d, at old index 3,
    // and so ends at index 2.
    Move(list, 1, 3);
    EXPECT_THAT(list, ElementsAre("a", "c", "b", "d", "e"));
    Move(list, "d", 1);
    EXPECT_THAT(list, ElementsAre("a", "d", "c", "b", "e"));
    // A value that is not in the list changes nothing, whereas a bad index raises.
    Move(list, "x", 0);
    EXPECT_THROW(Move(list, 5, 0), std::out_of_range);
    EXPECT_EQ(Pop(list) + Shift(list), "ea");
    EXPECT_THAT(list, ElementsAre("d", "c", "b"));

    std::vector<int> none;
    EXPECT_EQ(Pop(none) + Shift(none) + GetLastElement(none), 0);
}

TEST(ValueExtensions, TokensAreFoundByTheirPath) {
    const auto json = *ParseJson(R"({"a": [5, {"b": "7"}], "c": {}})");
    EXPECT_EQ(SelectToken<int>(json, "a", 1, "b"), 7);
    EXPECT_EQ(SelectToken<std::string>(json, "a", 9), "");
    EXPECT_THROW(SelectToken<int>(json, "c"), std::invalid_argument);
}

}  // namespace
}  // namespace client
