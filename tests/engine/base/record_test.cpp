/*
 * Reads JSON into structs that list their members with RECORD, and writes them back. Two routes
 * are compared: parsing a whole text into values and then reading those, and ReadRecords, which
 * hands over one record at a time straight from the text. The rest deals with lenient conversion
 * between kinds, with how a wrong member is reported while the others are still read, and with
 * damaged, cut or deeply nested input.
 */
#include "engine/base/record.h"

#include <gmock/gmock.h>

#include <boost/json/serialize.hpp>
#include <glm/vec3.hpp>
#include <random>

#include "engine/base/array_reader.h"
#include "engine/base/color.h"
#include "engine/base/record_list.h"

namespace engine {
namespace {

// The values neither start at 0 nor follow each other, so a position mistaken for a value would
// show: Angry is at position 1 but is written as 7.
enum class Mood { Calm = 3, Angry = 7 };
ENUM_NAMES(Mood, Calm, Angry)

struct Skill {
    std::string id;
    int level = 1;
    RECORD(Skill, id, level)
};
struct Creature {
    std::string name;
    float weight = 0;
    Mood mood = Mood::Calm;
    bool wild = false;
    std::vector<Skill> skills;
    std::map<std::string, int> stock;
    // The number at the end lets a test look the member up by a name put together at run time.
    int stage_id_2 = 0;
    RECORD(Creature, name, weight, mood, wild, skills, stock, stage_id_2)
};

TEST(Record, ReadsMembersInAnyOrderAndKind) {
    Creature creature;
    // Almost every member comes as another kind than its own: numbers as text, a text as a number,
    // 1 for true, and 2.5 for an int, which is cut to 2. The unknown member is passed over.
    const auto json = ParseJson(R"({"stage_id_2": "12", "mood": "Angry", "unknown": [], "name": 5, "weight": "2.5",
        "wild": 1, "skills": [{"level": 2.5, "id": "s"}], "stock": {"egg": 3}})");
    ASSERT_TRUE(json);
    EXPECT_TRUE(ReadRecord(json->get_object(), creature));
    // Members are written in the order of RECORD, not in that of the input.
    EXPECT_EQ(
        boost::json::serialize(ToJson(creature)),
        R"({"name":"5","weight":2.5E0,"mood":7,"wild":true,"skills":[{"id":"s","level":2}],"stock":{"egg":3},"stage_id_2":12})");
    EXPECT_EQ(FieldNamed<int>(creature, "stage_id_" + std::to_string(2)), 12);
    // The member exists but is no int, so asking for it under the wrong type gives nothing.
    EXPECT_EQ(FieldNamed<int>(creature, "name"), std::nullopt);
}

struct Spot {
    glm::vec3 place{0, 0, 0};
    Color color;
    RECORD(Spot, place, color)
};

TEST(Record, VectorsAndColoursAreSavedByTheirParts) {
    const std::string text = R"({"place":{"x":1E0,"y":2E0,"z":-5E-1},"color":{"r":1E0,"g":0E0,"b":0E0,"a":1E0}})";
    Spot spot;
    ASSERT_TRUE(ReadValue(*ParseJson(text), spot));
    EXPECT_EQ(spot.place, glm::vec3(1, 2, -0.5f));
    EXPECT_EQ(spot.color, Color(1, 0, 0));
    EXPECT_EQ(boost::json::serialize(ToJson(spot)), text);
    // Without z the whole value counts as wrong; a vector is not filled in part.
    EXPECT_FALSE(ReadValue(*ParseJson(R"({"place": {"x": 1, "y": 2}})"), spot)) << "a part is missing";
}

TEST(Record, AWrongValueIsNamedAndLeavesTheOthers) {
    Creature creature;
    creature.weight = 4;
    std::string wrong;
    // Null is no error and leaves the member alone. Both the text for weight and the number too
    // large for an int are wrong, but only the first is named, and wild is still read after it.
    const auto json = ParseJson(R"({"name": null, "weight": "heavy", "stage_id_2": 99999999999, "wild": true})");
    EXPECT_FALSE(ReadRecord(json->get_object(), creature, &wrong));
    EXPECT_EQ(wrong, "weight");
    EXPECT_EQ(creature.weight, 4);
    EXPECT_TRUE(creature.wild);
    EXPECT_EQ(creature.stage_id_2, 0);
    EXPECT_FALSE(ParseJson("[1,", &wrong));
    EXPECT_NE(wrong, "");
}

TEST(Record, AListReadFromItsTextEqualsTheOneReadOverValues) {
    // The second record spells a member name with an escape and hides another "name" inside an
    // unknown member. The fourth and fifth elements are no objects at all.
    const std::string text = R"([
        {"name": "a\u0041\n", "weight": "2.5", "mood": "Angry", "skills": [{"id": "\"s", "level": 2}], "stage_id_2": 3},
        {"stage_id_2": "12", "na\u006de": 5, "unknown": {"name": [1, {"x": 2.5}]}, "wild": 1, "stock": {"egg": 3}},
        {"weight": "heavy", "name": null, "stage_id_2": 99999999999, "wild": true},
        [{"name": "nested"}], 7, {}])";
    std::vector<std::string> wrongs;
    boost::json::array read, expected;
    // The callback runs once per element. Its second argument is empty if all went well, else it
    // names the wrong member, or says "row" where the element is no object.
    ReadRecords<Creature>(text, [&](Creature creature, std::string_view wrong) {
        wrongs.emplace_back(wrong);
        read.push_back(ToJson(creature));
    });
    const auto parsed = ParseJson(text);
    for (const auto& element : parsed->get_array()) {
        Creature creature;
        // An element that is no object still adds a default Creature, as ReadRecords does, so that
        // both lists stay equally long.
        if (element.is_object()) ReadRecord(element.get_object(), creature);
        expected.push_back(ToJson(creature));
    }
    EXPECT_EQ(boost::json::serialize(read), boost::json::serialize(expected));
    EXPECT_THAT(wrongs, testing::ElementsAre("", "", "weight", "row", "row", ""));
}

TEST(Record, AListThatBreaksOffKeepsWhatCameBefore) {
    // Pairs each text with the number of records delivered before the exception. A caller must
    // therefore expect to hold some records already when the call throws, even if only the text
    // after the closed list is wrong.
    for (const auto& [text, records] : std::map<std::string, int>{{R"([{"name": "a"}, {"name": )", 1},
                                                                  {R"([{"name": "a"}] 5)", 1},
                                                                  {R"({"name": "a"})", 0},
                                                                  {"5", 0},
                                                                  {"", 0}}) {
        int count = 0;
        EXPECT_ANY_THROW(ReadRecords<Creature>(text, [&](Creature, std::string_view) { ++count; })) << text;
        EXPECT_EQ(count, records) << text;
    }
}

TEST(Record, NumbersKeepTheirWorthInJson) {
    unsigned count = 0;
    // ToJson keeps an unsigned number unsigned, while the parser gives a signed one for a 5, so
    // the reader must take both.
    EXPECT_TRUE(ReadValue(ToJson(5u), count)) << "without a text between them";
    EXPECT_EQ(count, 5u);
    std::vector<float> read;
    // The text itself parses; it is the reader that refuses a number too large for a float.
    EXPECT_FALSE(ReadValue(*ParseJson("[1e999]"), read));
    EXPECT_EQ(boost::json::serialize(ToJson(std::vector{NAN, 0.5f})), "[null,5E-1]") << "NaN is no JSON";
}

TEST(Record, ReadsNodesThatLieDeepInEachOther) {
    // A hundred levels exceed the 32 that Boost.JSON allows by default, while a hundred thousand
    // must be refused before they use up the stack.
    EXPECT_TRUE(ParseJson(std::string(100, '[') + std::string(100, ']')));
    EXPECT_FALSE(ParseJson(std::string(100'000, '[')));
}

TEST(Record, SurvivesDamagedTexts) {
    const std::string sound = R"({"name":"n","weight":2.5,"mood":"Angry","skills":[{"id":"s"}],"stock":{"egg":3}})";
    std::mt19937 chance(1);
    int read = 0;
    for (int i = 0; i < 2'000; ++i) {
        std::string text = sound;
        // Thirteen choices for twelve characters: the last one is the zero that ends the literal.
        for (int change = 0; change < 3; ++change) text[chance() % text.size()] = "\"{}[]:,-e0\\\xff"[chance() % 13];
        Creature creature;
        const auto json = ParseJson(text);
        read += json && ReadValue(*json, creature);
    }
    // Some damaged texts must still be readable, or the loop would only have tried the parser.
    EXPECT_GT(read, 0);
}

TEST(Record, FindsDottedPaths) {
    const auto json = *ParseJson(R"({"a": {"b": [1, {"c": 5}]}})");
    // A number in the path picks an element of an array: b.1 is the object that holds c.
    EXPECT_EQ(*FindPath(json, "a.b.1.c"), 5);
    for (const char* path : {"a.x", "a.b.2", "a.b.-1", "a.b.0.c", "."})
        EXPECT_EQ(FindPath(json, path), nullptr) << path;
}

TEST(ArrayReader, RaisesInsteadOfReadingPastTheEnd) {
    const auto json = *ParseJson(R"(["g1", "7", [1, 2], null, 300])");
    const ArrayReader row(json.get_array());
    EXPECT_EQ(row.Get<std::string>(0), "g1");
    EXPECT_EQ(row.Get<int>(1), 7);
    EXPECT_EQ(row.Array(2).Get<int>(1), 2);
    // A fallback answers for a missing element; without one the same kind of access throws. A null
    // element that exists gives 0 or an empty text instead.
    EXPECT_EQ(row.Get<int>(9, -1), -1);
    EXPECT_THROW(row.Get<int>(5), BadElement);
    EXPECT_EQ(row.Get<int>(3), 0);
    EXPECT_EQ(row.Get<std::string>(3), "");
    EXPECT_THROW(row.Get<uint8_t>(4), BadElement);
    EXPECT_THROW(row.Array(0), BadElement);
}

}  // namespace
}  // namespace engine
