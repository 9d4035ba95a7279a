/*
 * Checks how text codes become visible words, how pictures follow the language, and how player
 * settings are stored and read back. The fixture fills an in-memory catalogue with a built-in
 * table and a later one, picks language 0 and records the log. Start() adds the string manager and
 * runs one frame, after which built-in texts can be found; LoadQQData() then brings in the second
 * table over further frames. The remaining tests call the static helpers for names, settings and
 * daily popups directly.
 */
#include "app/assets/res_manager.h"
#include "core/settings/player_setting.h"
#include "core/string_manager.h"
#include "core/string_tool.h"
#include "engine/asset/assets.h"
#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/pictures.h"
#include "tests/support/stepped_time.h"
#include "tests/support/test_catalog.h"
#include "ui/widgets/localized_components.h"

namespace client {
namespace {

class TextsTest : public EngineTest {
 protected:
    TextsTest() {
        // The id "hello" stands here twice with different words; the tests expect 你好, so the first
        // row of an id is the one that counts.
        catalog.files["Resources/preQQ_data.json"] =
            R"([{"QQ_ID": "hello", "TW": "你好 <VE1>", "US": "Hello <VE1>"}, {"QQ_ID": "QQ12", "TW": "蛋", "US": "egg"},
                {"QQ_ID": "hello", "TW": "twice", "US": "twice"}])";
        // This table repeats "hello" with other words to show that a later table does not replace
        // a built-in text, while "123" exists only here.
        catalog.files["Language/qq_data.json"] =
            R"([{"QQ_ID": "hello", "TW": "late", "US": "late"}, {"QQ_ID": "123", "TW": "數", "US": "number"}])";
        // With language 0 the expected words come from the TW column.
        PlayerSetting::Localization::SetLanguage(0);
    }
    StringManager& Start() {
        auto& manager = SceneObject::Make("texts").Add<StringManager>();
        Step();
        return manager;
    }
    // Members are initialised before the constructor's body runs, so the catalogue is already
    // installed when the body fills it, and the log records from then on.
    TestCatalog& catalog = TestCatalog::Install();
    LogRecorder log;
};

TEST_F(TextsTest, BuiltInTextsWinOverTheCatalogs) {
    // No manager exists yet, so the code itself comes back, marked with a star.
    EXPECT_EQ(Text("hello"), "*hello");
    auto& manager = Start();
    // The argument takes the place of <VE1>: "你好 <VE1>" with 5 reads "你好 5".
    EXPECT_EQ(Text("hello", 5), "你好 5");
    EXPECT_EQ(log.errors.size(), 1u);
    const auto loading = manager.LoadQQData();
    StepUntil([&] { return loading.IsDone(); });
    EXPECT_EQ(Text("hello", 5), "你好 5");
    EXPECT_EQ(StringTool::GetStrByCode("<123>"), "數");
    EXPECT_TRUE(manager.LoadQQData().IsDone()) << "once is enough";
    EXPECT_EQ(StringTool::GetStrByCode("nope"), "*nope");
    // The code "0" means no text, so it gives an empty string instead of "*0".
    EXPECT_EQ(StringTool::GetStrByCode("0"), "");
}

TEST_F(TextsTest, TheRemoteTableIsTriedFourTimes) {
    auto& manager = Start();
    // More failures are set up than there are attempts, so the promise ends in an exception. Three
    // cache cleans fit four attempts with one clean between each two.
    catalog.failures["Language/qq_data.json"] = 7;
    const auto failing = manager.LoadQQData();
    StepUntil([&] { return failing.IsDone(); });
    EXPECT_THROW(failing.Result(), std::runtime_error);
    EXPECT_EQ(catalog.cacheCleans, 3);
}

TEST_F(TextsTest, ABrokenBuiltInTableDoesNotHoldUpTheStart) {
    // The JSON breaks off inside its first object. The manager must log that once and still report
    // that it is initialised.
    catalog.files["Resources/preQQ_data.json"] = "[{";
    EXPECT_TRUE(Start().DoneInitialize());
    EXPECT_EQ(log.errors.size(), 1u);
}

TEST_F(TextsTest, SystemTagsAreExpanded) {
    Start();
    const boost::json::object values{{"1", "10"}};
    const struct {
        const char *text, *expanded;
    } cases[] = {
        {"a <QQ12> b", "a 蛋 b"},
        {"<QQ12> and <QQ12>", "蛋 and 蛋"},
        {"<VE1> <QQ12>", "10 蛋"},
        {"<VE2> <QQ12>", "<VE2> <QQ12>"},  // a value that is missing leaves what follows alone
        {"no tags", "no tags"},
        {"<>", "<>"},
        {"<QQ99>", "<QQ99>"},
    };
    for (const auto& [text, expanded] : cases) EXPECT_EQ(StringTool::ReplaceSystemTag(text, &values), expanded) << text;
    // The first entry is the pattern and the rest are its arguments. Tags inside an argument are
    // expanded too: {0} takes <QQ12>, which reads 蛋.
    EXPECT_EQ(StringTool::ParsingMailContent({"{0}: {1}", "<QQ12>", "x"}), "蛋: x");
    // A pattern may itself be a code: <hello> becomes "你好 <VE1>", and x then fills the value tag.
    EXPECT_EQ(StringTool::ParsingMailContent({"<hello>", "x"}), "你好 x");
    EXPECT_THROW(StringTool::ParsingMailContent({"{1}", "x"}), FormatError);
}

TEST_F(TextsTest, PicturesDifferByLanguage) {
    catalog.files["words.png"] = onePixel;
    catalog.files["words.png.json"] = R"({"sprites": {"egg_TW": {"rectangle": [0, 0, 1, 1]}}})";
    catalog.files["TWUI.json"] = R"({"components": [{"type": "LocalizationRS", "sprites": ["words.png[egg_TW]"]}]})";
    catalog.files["own.json"] = R"({"rect": {}, "components": [{"type": "Image"},
        {"type": "Localization", "image": ".", "atlas": "words.png", "key": "egg"}]})";
    // Unlike "own", this one names no atlas, so its picture cannot be found until the resource
    // manager has loaded the shared sprites.
    catalog.files["shared.json"] = R"({"rect": {}, "components": [{"type": "Image"},
        {"type": "Localization", "image": ".", "key": "egg_TW"}]})";
    const auto own = Assets::Instantiate("own", nullptr), shared = Assets::Instantiate("shared", nullptr);
    // The Localization component disappears once its picture is set, so its absence is the sign to
    // wait for. From key "egg" it has found "egg_TW".
    StepUntil([&] { return own.IsDone() && shared.IsDone() && !own.Result()->Get<Localization>(); });
    EXPECT_EQ(own.Result()->Get<Image>()->GetSprite()->name, "egg_TW");
    EXPECT_FALSE(shared.Result()->Get<Image>()->GetSprite());

    SceneObject::Make("resources").Add<ResManager>().OnLoadAssets().Forget();
    StepUntil([&] { return !shared.Result()->Get<Localization>(); });
    EXPECT_EQ(shared.Result()->Get<Image>()->GetSprite()->name, "egg_TW");
}

TEST_F(TextsTest, Names) {
    EXPECT_FALSE(StringTool::CheckSymbols("寵物_Ab9"));
    for (const char* text : {"a b", "a!", "，", "😀"}) EXPECT_TRUE(StringTool::CheckSymbols(text)) << text;
    EXPECT_EQ(StringTool::RemoveRichText("<b>a</b> < b"), "a < b");
    // "0" counts as empty, and so does the wide ideographic space; "00" is a real text.
    for (const char* text : {"", "0", "  ", " 　"}) EXPECT_TRUE(IsInvalid(text));
    for (const char* text : {"00", "　蛋"}) EXPECT_TRUE(IsValid(text)) << text;
}

TEST_F(TextsTest, SettingsOfOlderVersionsAreTakenOver) {
    LocalRecord::Save("SHOW_GAMEPAD", 1);
    EXPECT_TRUE(PlayerSetting::Display::UseVirtualGamePad());
    EXPECT_TRUE(PlayerSetting::Display::HideUIWhenMoving());
    PlayerSetting::Display::SetHideUIWhenMoving(false);
    EXPECT_EQ(LocalRecord::Load<int>("MOVING_VIEW"), 1);
    PlayerSetting::Display::SetPetViewCount(25);
    EXPECT_EQ(LocalRecord::Load<int>(""), 10);
    // The first line of a name wins and its carriage return is dropped, so "name" gives 5. A name
    // without a value gives the default.
    LocalRecord::Save<std::string>("lines", "#c 1\nname 5\r\nname 6\nother");
    EXPECT_EQ(PlayerSetting::GetData("lines", "name", "d"), "5");
    EXPECT_EQ(PlayerSetting::GetData("lines", "other", "d"), "d");
}

TEST_F(TextsTest, APopupsDayBeginsAtFive) {
    SteppedTime time;
    time.Install();
    // The date is meant as Taipei time; taking off 8 × 3,600,000 ms turns it into Unix time. Sixty
    // seconds later it is 05:00 and the popup's new day begins.
    time.unixMilliseconds = DateTime::Of(2026, 5, 2, 4, 59).milliseconds - 8 * 3'600'000;
    PlayerSetting::Init();
    PlayerSetting::DailyPopup::SetAnnouncementHideToday(true);
    EXPECT_FALSE(PlayerSetting::DailyPopup::AnnouncementDailyPopup());
    time.Pass(60);
    EXPECT_TRUE(PlayerSetting::DailyPopup::AnnouncementDailyPopup());
    EXPECT_TRUE(PlayerSetting::DailyPopup::ConsumeLoginUiQueueSlot());
    EXPECT_FALSE(PlayerSetting::DailyPopup::ConsumeLoginUiQueueSlot());
}

}  // namespace
}  // namespace client
