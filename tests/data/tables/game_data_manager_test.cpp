/*
 * Loads the game's tables from a catalog of JSON texts held in memory and checks what the lookups
 * return afterwards. A test puts its texts in with Give and then calls Read, which steps frames
 * until the loading task is done; tables without a text count as missing. Rows are then reached by
 * key through Find, in order through Rows, or through a table's own manager. Broken texts, failing
 * loads and a second reading after an update are covered as well.
 */
#include "data/tables/game_data_manager.h"

#include "data/tables/creature_tables.h"
#include "data/tables/item_tables.h"
#include "data/tables/look_tables.h"
#include "data/tables/rows/battlefield_data.h"
#include "data/tables/rows/pet_base.h"
#include "data/tables/rows/pet_upgrade.h"
#include "data/tables/training_tables.h"
#include "data/tables/world_tables.h"
#include "engine/base/random.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/test_catalog.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class GameDataManagerTest : public EngineTest {
 protected:
    TestCatalog& catalog = TestCatalog::Install();

    void Read() {
        // Each report overwrites the one before, so `progress` ends up with the last count.
        const auto reading = Tables().ReadData([this](int done, int total) { progress = {done, total}; });
        StepUntil([&] { return reading.IsDone(); });
        reading.Result();
    }
    void Give(const std::string& table, std::string rows) { catalog.files["GameData/" + table + ".json"] = rows; }

    std::pair<int, int> progress;
};

TEST_F(GameDataManagerTest, LoadsEveryTableInOrderWhateverIsMissing) {
    // P1 comes twice. The later row takes the place of the first, so there are two rows and P1 is
    // still in front with rank 3. The unknown column does no harm.
    Give("pet_base", R"([{"pt_ID": "P1", "pt_rank": 2}, {"pt_ID": "P2"}, {"pt_ID": "P1", "pt_rank": 3, "new": []}])");
    Give("pet_upgrade", R"([{"id": "P1", "target_star": 12}])");
    Read();
    // Just two tables have a text here, yet all 107 are counted as done, so a missing one does not
    // stop the loading.
    EXPECT_EQ(progress, std::pair(107, 107));
    EXPECT_TRUE(Tables().DoneInitialize());
    EXPECT_EQ(catalog.reads.front(), "GameData/dialogue_data.json");
    EXPECT_EQ(catalog.reads.back(), "GameData/event_mating.json");
    EXPECT_EQ(Rows<pet_base>().size(), 2u);
    EXPECT_EQ(Rows<pet_base>()[0]->pt_rank, 3);
    EXPECT_EQ(Find<pet_base>("P1")->pt_rank, 3);
    EXPECT_EQ(Find<pet_base>("P3"), nullptr);
    // The key is made of two columns joined without a separator: P1 and 12 give P112.
    EXPECT_TRUE(Find<pet_upgrade>("P112"));
}

TEST_F(GameDataManagerTest, ReadsTheTablesOfAnUpdateAndLeavesTheOldRowsToWhoHoldsThem) {
    Give("pet_base", R"([{"pt_ID": "P1", "pt_rank": 2}])");
    Read();
    const auto* held = Find<pet_base>("P1");
    Give("pet_base", R"([{"pt_ID": "P2"}])");
    // A second Read without ReadAnew loads nothing, so P1 is still found although its text has
    // been replaced.
    Read();
    EXPECT_TRUE(Find<pet_base>("P1")) << "once is enough";
    Assets::ReadAnew();
    Read();
    EXPECT_TRUE(Find<pet_base>("P2"));
    EXPECT_FALSE(Find<pet_base>("P1"));
    // The pointer was taken before the update. Old rows have to stay alive for those who still
    // hold one, even when their key is no longer found.
    EXPECT_EQ(held->pt_rank, 2);
}

// A load that fails three times still succeeds on the fourth try; four failures are final and
// leave a line in the log.
TEST_F(GameDataManagerTest, WaitsForTheNewTriesOfAFailedLoad) {
    Give("dialogue_data", R"([{"dialog_group_id": "d"}])");
    Give("dialogue_txt_data", "[]");
    Give("dialogue_event_data", R"([{"event_id": "e"}])");
    catalog.failures["GameData/dialogue_data.json"] = 3;
    catalog.failures["GameData/dialogue_event_data.json"] = 4;
    LogRecorder log;
    Read();
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("讀取 GameData/dialogue_event_data 失敗")));
    EXPECT_THAT(log.lines, testing::Not(testing::Contains(HasSubstr("讀取 GameData/dialogue_data 失敗"))));
    // Three new tries for each of the two files give at least 6 cleanings of the cache.
    EXPECT_GE(catalog.cacheCleans, 6);
}

TEST_F(GameDataManagerTest, ABrokenRowCostsOnlyItself) {
    // Of five entries three are bad: a category that is text, a row without its id and a bare
    // number. The rows a and c around them stay.
    Give("item_data", R"([{"IT_ID": "a", "IT_CATEGORY": 2}, {"IT_ID": "b", "IT_CATEGORY": "x"}, {"IT_CATEGORY": 2}, 5,
                          {"IT_ID": "c", "IT_CATEGORY": 2}])");
    Give("mating_group", R"([{"uid": 1, "groupid": "g", "pt_id": "p"}, {"uid": 2, "gro)");
    // An object where a list of rows is expected. The table stays empty and the loading goes on.
    Give("drop_data", "{}");
    Give("args", R"([{"args_id": "idle_time", "args_value": 90}])");
    LogRecorder log;
    Read();
    EXPECT_THAT(Table<ItemDataManager>().GetIds(2), ElementsAre("a", "c"));
    EXPECT_THAT(Table<mating_groupMgr>().MatingGroup["g"], testing::SizeIs(1)) << "the text breaks off after it";
    EXPECT_EQ(Table<ArgsManager>().IdleRewardMaxTime(), 90);
    // A missing argument throws and does not pass for a zero.
    EXPECT_THROW(Table<ArgsManager>().MaxSendHeart(), std::out_of_range);
    // Three bad item rows, the text that breaks off and the object in place of a list make five.
    EXPECT_GE(log.errors.size(), 5u);
}

TEST_F(GameDataManagerTest, SpecialLookups) {
    Give("animStateClip", R"([{"walk": {"stateName": "walk", "clipName": "B_walk", "eventAmount": {"step": 2}}}, {}])");
    Give("lastname_data",
         R"([{"LN_ID": 1, "LN_WORD": "a", "LN_WORD_COUNT": 1}, {"LN_ID": 2, "LN_WORD": "bc", "LN_WORD_COUNT": 2},
                              {"LN_ID": 3, "LN_WORD": "de", "LN_WORD_COUNT": 2}])");
    Give("guild_icon_data", R"([{"guild_id": 1, "type": 1}, {"guild_id": 2, "type": 2}])");
    Give("skill_base_active", R"([{"skill_id": "s", "skill_event_1": "s2"}, {"skill_id": "t", "skill_event_1": "0"}])");
    Give("battlefield_data", R"([{"battle_ground_id": "B", "battle_wave": 3}])");
    Read();
    EXPECT_EQ(Table<animStateClipMgr>().GetClipName("HB_Controller", "walk"), "B_walk");
    // A controller without a matching clip gets an empty name, not an exception.
    EXPECT_EQ(Table<animStateClipMgr>().GetClipName("HG_Controller", "walk"), "");
    // Fixes the next random number. Two names have the length 2, and 0.99 * 2 = 1.98 picks index
    // 1, which is "de".
    Random::Script({0.99});
    EXPECT_EQ(Table<lastname_dataMgr>().GetRandomName(2), "de");
    EXPECT_THROW(Table<lastname_dataMgr>().GetRandomName(9), std::out_of_range);
    const guild_icon_data* icon = nullptr;
    EXPECT_TRUE(Table<guild_icon_dataMgr>().TryGetData(2, GuildIconEntryType::Frame, icon));
    // Id 1 exists but has the type 1, so it is no match. A failed lookup also sets the pointer
    // back to null, so the icon found before cannot be mistaken for the result.
    EXPECT_FALSE(Table<guild_icon_dataMgr>().TryGetData(1, GuildIconEntryType::Frame, icon));
    EXPECT_EQ(icon, nullptr);
    // A "0" as the event means none, so only the skill s is entered.
    EXPECT_EQ(Table<SkillBaseActiveManager>().SuperiorSkillDic.size(), 1u);
    // The battle's id and its wave make up the key together.
    EXPECT_NE(Find<battlefield_data>("B", 3), nullptr);
}

}  // namespace
}  // namespace client
