/*
 * Exercises the text and container basics: filling patterns, writing numbers and dates, counting
 * UTF-16 units, parsing parts and colours, and the walking order of two containers. Most tests run
 * a table of inputs against expected texts and stream the input into the failure message, so that
 * a broken row names itself. The random test draws from a fixed seed, which makes a failure repeat
 * on the next run.
 */
#include "engine/base/format.h"

#include <gmock/gmock.h>

#include <random>

#include "engine/base/color.h"
#include "engine/base/ordered_map.h"
#include "engine/base/slot_map.h"
#include "engine/base/split_reader.h"
#include "engine/base/utf16.h"

namespace engine {
namespace {

TEST(Format, FillsNumberedPlaces) {
    EXPECT_EQ(Format("{0:D2}:{1:00}|{2}|{0}", 5, 7, "x"), "05:07|x|5");
    EXPECT_EQ(Format("{{{0}}}", true), "{True}");
    // One argument is given, so place 1 is already out of range. The run of nines is larger than a
    // 64-bit index and has to end in the same FormatError.
    for (const char* broken : {"{0}{1}", "{", "}", "{x}", "{-1}", "{0", "{99999999999999999999}"})
        EXPECT_THROW(Format(broken, 1), FormatError) << broken;
}

TEST(Format, AnyTextIsFilledOrRaisesFormatError) {
    std::mt19937 chance(1);
    // Braces and colons are repeated so that they are drawn more often than the other characters.
    constexpr std::string_view letters = "{{{{}}}}::0123459DFNPXO#.,-yMdHf\\ %";
    int filled = 0;
    for (int i = 0; i < 3'000; ++i) {
        std::string text = "{0:";
        for (auto length = chance() % 12; length > 0; --length) text += letters[chance() % letters.size()];
        text += "}";
        for (const FormatValue& value : {FormatValue(-12), FormatValue(0.5), FormatValue("x"), FormatValue(DateTime{})})
            try {
                // Adds 1 for a text that was filled and stayed under 500 characters. Another kind
                // of exception would escape the catch and fail the test.
                filled += FormatAll(text, {&value, 1}).size() < 500;
            } catch (const FormatError&) {
            }
    }
    // Of 12,000 tries more than a quarter must succeed; otherwise a formatter that always threw
    // would pass.
    EXPECT_GT(filled, 3'000);
}

TEST(Format, NumbersByPattern) {
    // Halves round away from zero: 0.25 gives 0.3 and 1234.5 gives 1,235. 2.675 gives 2.67 because
    // the nearest double lies just below the half. A negative number that rounds to zero loses its
    // sign.
    const struct {
        double number;
        const char *pattern, *text;
    } cases[] = {
        {12.5, "", "12.5"},     {10, "", "10"},          {1e21, "", "1000000000000000000000"},
        {0.1, "", "0.1"},       {0.25, "F1", "0.3"},     {-0.04, "0.0", "0.0"},
        {2.675, "F2", "2.67"},  {1234.5, "N0", "1,235"}, {0.1234, "P2", "12.34%"},
        {9.996, "0.##", "10"},  {1.5, "0.000", "1.500"}, {-12.34, "0.#", "-12.3"},
        {99.95, "F1", "100.0"}, {0.5, "#.##", ".5"},     {7, "icon000", "icon007"},
    };
    for (const auto& [number, pattern, text] : cases) EXPECT_EQ(ToText(number, pattern), text) << pattern;
    // Widened to double, 0.1f would show as 0.10000000149011612, so the digits must be chosen for
    // a float.
    EXPECT_EQ(ToText(0.1f), "0.1");
    EXPECT_EQ(ToText(255, "X4"), "00FF");
    EXPECT_LT(ToText(255, "X100000000").size(), 20u);
    // A hundred times INT64_MAX does not fit in 64 bits, yet every digit has to be right.
    EXPECT_EQ(ToText(INT64_MAX, "P0"), "922,337,203,685,477,580,700%");
    EXPECT_EQ(ToText(-5, "D3"), "-005");
    EXPECT_EQ(ToText(INT64_MIN), "-9223372036854775808");
}

TEST(Format, DatesReadAndWrite) {
    // This second is 22:13:20 UTC on 14 November; the offset of eight hours carries it into the
    // next day.
    const auto date = DateTime::AtUnix(1'700'000'000, 8 * 3600);
    EXPECT_EQ(date.Format("yyyy-MM-dd HH:mm:ss"), "2023-11-15 06:13:20");
    EXPECT_EQ(date.Format("yyyyMMdd hh\\:mm"), "20231115 06:13");
    EXPECT_EQ(DateTime::Parse(" 2023/11/15  06:13:20 "), date);
    EXPECT_EQ(DateTime::Parse("2024-01-01"), DateTime::Of(2024, 1, 1));
    // Month 261 would become 5 if it were cut to a byte before the range check.
    for (const char* wrong : {"", "abc", "2023-02-30", "2024-01-01 25:00", "2024-01-01x", "2024-01", "1 2 3",
                              "2024-01-01 5", "2024-261-01"})
        EXPECT_FALSE(DateTime::Parse(wrong)) << wrong;
    EXPECT_EQ(DateTime::AtUnix(-1).Format("yyyy-MM-dd HH:mm:ss"), "1969-12-31 23:59:59");
    EXPECT_EQ(DateTime::AtUnix(INT64_MAX, -8 * 3600).Format("yyyy-MM-dd"), "9999-12-31");
}

TEST(Text, CountsUtf16AndSurvivesAnyBytes) {
    const std::string text = "a寵😀b";
    // The emoji takes two UTF-16 units and the other three characters one each, so the slice from
    // 1 to 4 holds exactly two characters.
    EXPECT_EQ(Utf16Length(text), 5u);
    EXPECT_EQ(Utf16Slice(text, 1, 4), "寵😀");
    EXPECT_EQ(Utf16Slice(text, 4), "b");
    // None of these bytes forms a valid sequence with its neighbours, so each of the nine counts
    // as one character.
    EXPECT_EQ(Characters("\xE5\xAF\x28\xC0\xAF\xF8\xED\xA0\x80").size(), 9u);
    std::string back;
    for (const auto character : Characters(text)) AppendCharacter(back, character);
    EXPECT_EQ(back, text);
}

TEST(Text, ReadsPartsNumbersAndColours) {
    const SplitReader parts("1,,x,4", ',');
    EXPECT_EQ(parts.Size(), 4u);
    // Adds 1, then 0 for the empty part, 10 as the fallback for x, and 0 for the part past the
    // end.
    EXPECT_EQ(parts.Number(0) + parts.Number(1) + parts.Number(2, 10) + parts.Number(9), 11);
    EXPECT_EQ(ToNumber<int>(" +12 "), 12);
    EXPECT_EQ(ToNumber<uint8_t>("256"), std::nullopt);
    EXPECT_EQ(ToNumber<int>("1.0"), std::nullopt);
    for (const char* wrong : {"nan", "-inf", "1e99", "0x1", "+-1"}) EXPECT_FALSE(ToNumber<float>(wrong)) << wrong;
    EXPECT_EQ(Color::Read("#FFA500"), Color::Read("Orange"));
    // A short colour doubles each digit: 8 becomes 0x88, and 136 / 255 equals 8 / 15.
    EXPECT_EQ(Color::Read("#0F08")->a, 8 / 15.0f);
    for (const char* wrong : {"", "#", "#12", "FFA500", "#GGGGGG", "#1234567"})
        EXPECT_FALSE(Color::Read(wrong)) << wrong;
}

TEST(Containers, KeepTheirOrders) {
    OrderedMap<std::string, int> ordered{{"a", 1}, {"b", 2}, {"c", 3}};
    ordered.Set("a", 4);
    // The key handed over belongs to the very entry that is being moved.
    ordered.PutLast(std::next(ordered.begin())->first, 5);
    const auto copy = ordered;
    ordered.Clear();
    std::string walk;
    for (const auto& [key, value] : copy) walk += key + std::to_string(value);
    EXPECT_EQ(walk, "a4c3b5");
    EXPECT_EQ(*copy.Find("b"), 5);

    SlotMap<char, int> slots;
    for (const char key : {'a', 'b', 'c'}) slots.Set(key, 0);
    slots.Remove('a');
    slots.Remove('b');
    // Freed slots are filled last one first: d takes the place of b, e that of a, and f goes to
    // the end.
    for (const char key : {'d', 'e', 'f'}) slots.Set(key, 0);
    walk.clear();
    slots.ForEach([&](const char& key, int) {
        // Adds 13 entries in the middle of the walk, at its first key, so the walk must bear
        // growth of the container.
        for (char next = 'm'; next < 'z' && key == 'e'; ++next) slots.Set(next, 0);
        if (key < 'm') walk += key;
    });
    EXPECT_EQ(walk, "edcf");
}

}  // namespace
}  // namespace engine
