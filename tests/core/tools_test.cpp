// Numbers, times, flags and texts: the small tools of the core.

#include <cmath>

#include "core/app_tools.h"
#include "core/data_tools.h"
#include "core/game_values.h"
#include "core/int_tool.h"
#include "core/number_tools.h"
#include "core/object_tools.h"
#include "core/time_tools.h"
#include "core/web_request.h"
#include "engine/base/clock.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/particles.h"
#include "tests/support/engine_test.h"
#include "tests/support/http_peer.h"
#include "tests/support/log_recorder.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

class ToolsTest : public EngineTest {};

TEST_F(ToolsTest, CountsAreShortAndNeverRoundedUp) {
    // Digits are cut, not rounded: 1,999,999 is 1.999… million and reads 1.9M, and 12,345 reads
    // 12.3K. Negative numbers get no unit.
    const std::pair<int64_t, const char*> cases[] = {{999, "999"},     {1000, "1K"},      {1500, "1.5K"},
                                                     {12345, "12.3K"}, {1999999, "1.9M"}, {1000000000, "1B"},
                                                     {-5000, "-5000"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(UnitConverter::NumUnitToString(number), text);
}

TEST_F(ToolsTest, RoundsNumbersAsTheyRead) {
    EXPECT_FLOAT_EQ(MathTool::Floor(2.999f, 2), 2.99f);
    // 0.7f lies slightly below 0.7, yet the product must floor to 7 and not to 6.
    EXPECT_FLOAT_EQ(MathTool::Floor(0.7f * 10, 0), 7);
    EXPECT_FLOAT_EQ(MathTool::Floor(12345678, 0), 12345678);
    EXPECT_FLOAT_EQ(MathTool::Ceiling(-1.25f, 1), -1.2f);
    // The number arrives as text, so the half is judged on the written digits; text that is no
    // number gives 0 rather than an exception.
    EXPECT_FLOAT_EQ(MathTool::Rounding("2.345", 2), 2.35f);
    EXPECT_FLOAT_EQ(MathTool::Rounding("abc", 2), 0);
    EXPECT_FLOAT_EQ(MathTool::Multiply(std::vector{1.1f, 3.f}), 3.3f);
    // These two treat negative numbers the other way round from MathTool: Floor goes towards zero,
    // from -1.25 to -1.2, and Ceiling away from it, to -1.3. The two classes are therefore not
    // interchangeable.
    EXPECT_DOUBLE_EQ(MathUtility::Floor(-1.25, 1), -1.2);
    EXPECT_DOUBLE_EQ(MathUtility::Ceiling(-1.25, 1), -1.3);
    EXPECT_EQ(MathUtility::Round(2.97, 1), 3);
    // Negative digits round left of the decimal point: 1250 is 12.5 hundreds, and the half goes up
    // to 13, giving 1300. Rounding halves to even would give 1200.
    EXPECT_EQ(MathUtility::Round(1250, -2), 1300);
}

TEST_F(ToolsTest, BarsWithMilestonesFillSegmentBySegment) {
    // Three milestones make three segments of equal width, whatever their distance. 5 is half of
    // the first, so 0.5 / 3 = 1/6; 30 is two full segments and half of the stretch from 20 to 40,
    // so 2.5 / 3 = 5/6.
    const std::vector milestones{10, 20, 40};
    EXPECT_FLOAT_EQ(MathUtility::CalculateSegmentedProgress(0, milestones), 0);
    EXPECT_FLOAT_EQ(MathUtility::CalculateSegmentedProgress(5, milestones), 1 / 6.f);
    EXPECT_FLOAT_EQ(MathUtility::CalculateSegmentedProgress(30, milestones), 5 / 6.f);
    EXPECT_FLOAT_EQ(MathUtility::CalculateSegmentedProgress(40, milestones), 1);
    // With the flag set the bar begins at the first milestone, which leaves two segments: 15 is
    // half of the first, so 0.25, and whatever lies below 10 shows 0.
    EXPECT_FLOAT_EQ(MathUtility::CalculateSegmentedProgress(15, milestones, true), 0.25f);
    EXPECT_FLOAT_EQ(MathUtility::CalculateSegmentedProgress(5, milestones, true), 0);
    // Explicit positions must match the milestones in number; one position for three milestones is
    // refused.
    EXPECT_THROW(MathUtility::CalculateSegmentedProgress(0, milestones, std::vector{0.5f}, false),
                 std::invalid_argument);
}

TEST_F(ToolsTest, DurationsReadAsClocksAndDays) {
    EXPECT_EQ(TimeHelper::FormatTime(86399, true), "23:59:59");
    // Hours are not folded into days: 90,000 s is 25 hours.
    EXPECT_EQ(TimeHelper::FormatTime(90000, false), "25:00:00");
    // The value is rounded before it is split, so the carry reaches the minutes and 00:00:60
    // cannot appear.
    EXPECT_EQ(TimeHelper::FormatTime(59.9996, false), "00:01:00");
    // 3661 s is 1 h 1 min 1 s; the seconds are left out here, and units that are zero do not
    // appear in "1d".
    EXPECT_EQ(TimeHelper::FormatLockTimer(3661), "1h 1m");
    EXPECT_EQ(TimeHelper::FormatLockTimer(86400), "1d");
}

TEST_F(ToolsTest, ReadsTimesOfTaipei) {
    const auto text = [](const char* raw) {
        const auto time = DateTool::TryParseTaipeiDateTime(raw);
        return time ? time->Format("yyyy-MM-dd HH:mm:ss") : "none";
    };
    // Bare digits are Unix seconds: 22:13:20 UTC on the 14th is eight hours later in Taipei, hence
    // the 15th.
    EXPECT_EQ(text(" 1700000000 "), "2023-11-15 06:13:20");
    // A text without a zone is already Taipei time. One with a zone is converted: midnight at
    // +09:00 is 15:00 UTC and thus 23:00 of the day before.
    EXPECT_EQ(text(" 2024-01-01 00:00"), "2024-01-01 00:00:00");
    EXPECT_EQ(text("2024-01-01T00:00:00Z"), "2024-01-01 08:00:00");
    EXPECT_EQ(text("2024-01-01 00:00:00+09:00 "), "2023-12-31 23:00:00");
    for (const char* wrong : {"", "  ", "abc", "999999999999999"}) EXPECT_EQ(text(wrong), "none");
}

TEST_F(ToolsTest, TheServersClockGoesOnWithTheDevices) {
    SteppedTime time;
    time.Install();
    // The server's time is kept together with the device's time at which it was learnt; the
    // current value is 5000 plus the 90 s the device has moved on since.
    ServerClock::Last() = {.systemTimestamp = 5000, .systemTimestampRefreshTime = TimeHelper::GetUnixTimestamp()};
    time.Pass(90);
    EXPECT_EQ(TimeHelper::GetCurrentServerTimestamp(), 5090);
}

TEST_F(ToolsTest, TheTimeOffsetMovesRemainingTimes) {
    SteppedTime time;
    time.Install();
    const int64_t now = TimeUtility::GetCurTimestamp(), hour = 3600'000;
    // The offset pushes the current time one hour ahead, so a moment two hours away is one hour
    // away, and one half an hour away is already past and gives 0 instead of a negative span.
    TimeUtility::AddTimeSpan(hour);
    EXPECT_EQ(TimeUtility::GetRemainingTimeSpan(now + 2 * hour), hour);
    EXPECT_EQ(TimeUtility::GetRemainingTimeSpan(now + hour / 2), 0);
    // The offset is static and adds up, so it is taken back for the tests that run afterwards.
    TimeUtility::AddTimeSpan(-hour);
}

TEST_F(ToolsTest, FlagsKeepTheirPlaces) {
    EXPECT_EQ(IntTool::ParsingStringFlag("a1"), "10100001");
    EXPECT_THROW(IntTool::ParsingStringFlag("0g"), std::invalid_argument);
    // Places 0 and 15 of 16 are set, which gives 1000 0000 0000 0001. An empty list still gives
    // all four digits.
    EXPECT_EQ(IntTool::CombineInOne({0, 15}, 16), "8001");
    EXPECT_EQ(IntTool::CombineInOne({}, 16), "0000");
    EXPECT_EQ(IntTool::Base16Separted("8001"), (std::vector{0, 15}));
    // "8001" reads the same from both ends; this case settles the direction. 0000 1000 0000 0000
    // has its bit at place 4 counted from the left, not at 11 from the right.
    EXPECT_EQ(IntTool::Base16Separted("0800"), std::vector{4});
    // Empty and unreadable entries become 0 so that the others keep their index, but a lone "0"
    // means an empty list.
    EXPECT_EQ(IntTool::ParsingToIntArr("1,,x,4"), (std::vector{1, 0, 0, 4}));
    EXPECT_TRUE(IntTool::ParsingToIntArr("0").empty());
}

TEST_F(ToolsTest, GuidsBeginWithTheId) {
    // The lengths match unpadded base64 of the id plus six characters: one byte takes 2, so 8; two
    // bytes take 3, so 9; four take 6, so 12. Ten bytes stay at 12, the upper limit.
    const std::pair<const char*, size_t> lengths[] = {{"", 6}, {"a", 8}, {"ab", 9}, {"abcd", 12}, {"abcdefghij", 12}};
    for (const auto& [id, length] : lengths) EXPECT_EQ(CustomizeBase64::EncodeCBase64(id).size(), length) << id;
    // Two separate calls must agree in the first nine characters; the rest is left unchecked.
    EXPECT_EQ(CustomizeBase64::EncodeCBase64("IT00001").substr(0, 9),
              CustomizeBase64::EncodeCBase64("IT00001").substr(0, 9));
}

TEST_F(ToolsTest, BsonComesBackAsItWas) {
    const std::map<std::string, std::vector<double>> value{{"a", {1, 2.5}}, {"b", {}}};
    const std::string bytes = BsonTool::ToBson(value);
    EXPECT_EQ((BsonTool::FromBson<std::map<std::string, std::vector<double>>>(bytes)), value);
    // Every proper prefix, from no bytes at all to one byte short, must raise instead of yielding
    // half a value.
    for (size_t length = 0; length < bytes.size(); ++length)
        EXPECT_THROW((BsonTool::FromBson<std::map<std::string, std::vector<double>>>(bytes.substr(0, length))),
                     std::invalid_argument);
}

TEST_F(ToolsTest, TextTools) {
    EXPECT_EQ(StringExtensions::ToMD5("", false), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(StringExtensions::ParsingQQID("0"), "");
    EXPECT_EQ(StringExtensions::ParsingQQID("<open"), "<open");
    // The first element of each key stays: "avocado" shares the letter a with "apple" and is
    // dropped.
    EXPECT_EQ(
        Distinct(std::vector<std::string>{"apple", "avocado", "banana"}, [](const auto& word) { return word[0]; }),
        (std::vector<std::string>{"apple", "banana"}));
}

TEST_F(ToolsTest, OnlyGoodAnswersReachTheCallback) {
    HttpPeer server;
    std::vector<std::string> bodies;
    for (const char* status : {"404 Not Found", "200 OK"}) {
        WebRequestUtility::PostForm(server.Url(), {{"name", "小 火&"}},
                                    [&](const auto& body) { bodies.push_back(body); });
        // The space must travel as %20 and the ampersand as %26, otherwise the latter would begin
        // a new form field.
        EXPECT_TRUE(server.Receive().ends_with("name=%E5%B0%8F%20%E7%81%AB%26"));
        server.Answer(fmt::format("HTTP/1.1 {}\r\nContent-Length: 2\r\n\r\nok", status));
        // Waiting until no promise is pending gives the callback its chance in both rounds, so the
        // single body at the end really shows that the 404 was held back.
        StepUntil([] { return PromiseBase::Count() == 0; });
    }
    EXPECT_EQ(bodies, std::vector<std::string>{"ok"});
}

TEST_F(ToolsTest, GameValuesOfTypes) {
    // 4 lies between 3 and 5, which do affect the world, so no simple range can replace the
    // function.
    for (const int type : {-1, 0, 4, 9, 32}) EXPECT_FALSE(WeatherTool::IsWeatherEffectToWorld(type)) << type;
    for (const int type : {1, 3, 5, 8, 31}) EXPECT_TRUE(WeatherTool::IsWeatherEffectToWorld(type)) << type;
}

TEST_F(ToolsTest, LongTextsAreLoggedWholeInPieces) {
    const LogRecorder log;
    std::string text;
    // Each character is three bytes in UTF-8. The first two pieces hold 8000 characters together
    // and the third the last one, so no character is torn apart.
    for (int i = 0; i < 8001; ++i) text += "蛋";
    Global::GameTools::LogLong(text);
    ASSERT_EQ(log.lines.size(), 3u);
    EXPECT_EQ(log.lines[2], "蛋");
    EXPECT_EQ(log.lines[0] + log.lines[1] + log.lines[2], text);
}

TEST_F(ToolsTest, TheLogCanBeSilenced) {
    const LogRecorder log;
    Global::GameTools::EnableDebugLog(false);
    Log::Error("nobody hears this");
    // The switch is global; left off, it would silence the tests that follow.
    Global::GameTools::EnableDebugLog(true);
    Log::Info("but this");
    EXPECT_EQ(log.lines, std::vector<std::string>{"but this"});
}

TEST_F(ToolsTest, ParticlesPlayAndStopWhereTheyAreActive) {
    auto& top = SceneObject::Make("Effects");
    auto& seen = SceneObject::Make("Seen", &top).Add<ParticleSystem>();
    auto& hidden = SceneObject::Make("Hidden", &top).Add<ParticleSystem>();
    // Stopping skips inactive objects, so the hidden system stays alive while the visible one
    // ends.
    hidden.Object().SetActive(false);
    Global::GameTools::ParticleStop(top);
    EXPECT_FALSE(seen.IsAlive());
    EXPECT_TRUE(hidden.IsAlive());
    Global::GameTools::ParticlePlay(top);
    EXPECT_TRUE(seen.IsAlive());
}

TEST_F(ToolsTest, MeshesAreCountedAndMeasured) {
    auto& house = SceneObject::Make("House");
    for (const auto& [name, alpha] : {std::pair("Wall_1", 0.25f), {"Wall_2", 0.5f}, {"Roof", 1.0f}}) {
        auto& renderer = SceneObject::Make(name, &house).Add<MeshRenderer>();
        // The empty first slot checks that a renderer's missing materials are passed over.
        renderer.materials = {nullptr, Material::Make("World/Lit")};
        renderer.materials[1]->SetColor("_Color", Color::white.WithAlpha(alpha));
    }
    // This hides the roof. It still counts as a child, but its alpha of 1 no longer matters, so
    // the maximum is the 0.5 of Wall_2.
    house.Child(2).SetActive(false);
    EXPECT_EQ(Global::GameTools::GetChildObjects(&house), 3);
    EXPECT_EQ(Global::GameTools::GetChildObjects(&house, "Wall"), 2);
    EXPECT_EQ(Global::GameTools::GetChildObjects(nullptr), 0);
    EXPECT_EQ(Global::GameTools::MaxAlpha(house), 0.5f);
    EXPECT_EQ(Global::GameTools::MaxAlpha(SceneObject::Make("Empty")), 0);
}

TEST_F(ToolsTest, ObjectsAreCopiedInPlaceAndCleared) {
    auto &left = SceneObject::Make("Left"), &right = SceneObject::Make("Right");
    left.GetTransform().SetPosition({5, 0, 0});
    Ref<SceneObject> pattern = &SceneObject::Make("Pattern", &left);
    // By default the copy keeps its local place, 0 under a parent at 0. With the flag it keeps its
    // place in the world, which is 5 because of the left parent.
    EXPECT_EQ(GameObjectUtility::InstantiateObject(pattern, &right)->GetTransform().Position().x, 0);
    EXPECT_EQ(GameObjectUtility::InstantiateObject(pattern, &right, true)->GetTransform().Position().x, 5);

    GameObjectUtility::DestroyChildren(left);
    // DestroyChildren takes effect with the next frame, so the child can still be used until then;
    // the immediate variant below needs no step.
    EXPECT_FALSE(IsDestroyed(pattern));
    Step();
    EXPECT_TRUE(IsDestroyed(pattern));
    // A reference that was never set is not a destroyed one, and the two must stay
    // distinguishable.
    EXPECT_FALSE(IsDestroyed(nullptr));
    EXPECT_EQ(GameObjectUtility::InstantiateObject(pattern, &right), nullptr);
    GameObjectUtility::DestroyChildrenImmediate(right);
    EXPECT_EQ(right.ChildCount(), 0);
}

}  // namespace
}  // namespace client
