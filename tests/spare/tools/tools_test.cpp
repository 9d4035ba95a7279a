/*
 * Checks a number of small tools that do not depend on each other: file helpers, an object pool,
 * delayed calls, names of enum members, power values, the version request and the item storage.
 * Each test stands alone; most run on the engine fixture, where time only passes through Step.
 */
#include <filesystem>
#include <fstream>

#include "spare/tools/delayed_calls.h"
#include "spare/tools/enum_extensions.h"
#include "spare/tools/io_utility.h"
#include "spare/tools/lsp.h"
#include "spare/tools/object_pool.h"
#include "spare/tools/power_calculator.h"
#include "spare/tools/storage_data.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

TEST_F(EngineTest, FilesGoWithTheirCompanions) {
    const auto folder = std::filesystem::temp_directory_path() / "io_utility_test";
    const auto write = [&](const char* name) {
        // An output stream does not create folders, so the parent has to be there first.
        std::filesystem::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << name;
    };
    for (const char* name : {"from/a.txt", "from/a.txt.meta", "from/b.txt", "from/sub/c.txt"}) write(name);
    IOUtility::CopyDirectory(folder / "from", folder / "to", ".meta");
    EXPECT_TRUE(std::filesystem::exists(folder / "to/sub/c.txt"));
    EXPECT_FALSE(std::filesystem::exists(folder / "to/a.txt.meta"));
    // Given a folder, DeleteFile leaves it and its files as they are.
    IOUtility::DeleteFile(folder / "to");
    EXPECT_TRUE(std::filesystem::exists(folder / "to/a.txt"));
    // Keeping a.txt keeps its companion a.txt.meta too, while everything else goes, subfolders
    // included.
    IOUtility::DeleteFilesExcept(folder / "from", {"a.txt"});
    EXPECT_TRUE(std::filesystem::exists(folder / "from/a.txt.meta"));
    EXPECT_FALSE(std::filesystem::exists(folder / "from/b.txt"));
    EXPECT_FALSE(std::filesystem::exists(folder / "from/sub"));
    std::filesystem::remove_all(folder);
}

TEST_F(EngineTest, PoolsHandOutWhatRestedLongest) {
    auto& pool = ObjctPoolUtility::Create(SceneObject::Make("Home"));
    pool.CreateCache("row", SceneObject::Make("Row"));
    auto &first = pool.Take("row"), &second = pool.Take("row", "Second");
    pool.EnQueue("row", first);
    // An object that is returned twice rests in the pool only once; otherwise the second Take
    // below would hand out first again.
    pool.EnQueue("row", first);
    pool.EnQueue("row", second);
    EXPECT_EQ(&pool.Take("row"), &first);
    EXPECT_EQ(&pool.Take("row"), &second);
    // Nothing rests in the pool now, so a new object is made and bears the name of its template.
    auto& third = pool.Take("row");
    EXPECT_EQ(third.Name(), "Row");
    pool.Collect("row");
    EXPECT_EQ(&pool.Take("row"), &third);
    // This also forgets the template, so Take has nothing to make a row from.
    pool.ClearAllCache();
    EXPECT_THROW(pool.Take("row"), std::out_of_range);
}

TEST_F(EngineTest, QueuedActionsRunInOrder) {
    auto& invoke = SceneObject::Make("Invoke").Add<UpdateInvoke>();
    std::string order;
    // The order of the calls decides, not the delays: "a" waits 0.2 and still comes before "b"
    // with 0.1. "c" is added while "b" runs and comes two steps later, even with a delay of 0.
    invoke.Invoke([&] { order += "a"; }, 0.2f);
    invoke.Invoke(
        [&] {
            order += "b";
            invoke.Invoke([&] { order += "c"; }, 0);
        },
        0.1f);
    Step(0.5);
    EXPECT_EQ(order, "");
    Step(0.5);
    EXPECT_EQ(order, "ab");
    Step(0.5);
    EXPECT_EQ(order, "ab");
    Step(0.5);
    EXPECT_EQ(order, "abc");
}

TEST_F(EngineTest, DelayHelperFiresSoManyTimes) {
    auto& helper = SceneObject::Make("Delay").Add<DelayHelper>();
    int fired = 0;
    helper.eventList.Add([&] { ++fired; });
    // Holds the number of calls after each half-second step. The first comes with step 0 and the
    // second with step 4, two seconds later; twenty steps leave room for a fifth, but the helper
    // stops at four and switches itself off.
    std::vector<int> seconds;
    for (int i = 0; i < 20; ++i) {
        Step(0.5);
        seconds.push_back(fired);
    }
    EXPECT_EQ(seconds[0], 1);
    EXPECT_EQ(seconds[3], 1);
    EXPECT_EQ(seconds[4], 2);
    EXPECT_EQ(fired, 4);
    EXPECT_FALSE(helper.IsSwitchedOn());
}

enum class Weather { Sun, Rain };
ENUM_NAMES(Weather, Sun, Rain)
std::string_view DescriptionOf(Weather weather) {
    // An empty text means that there is no description, and GetDescription then falls back on the
    // member's name.
    return weather == Weather::Rain ? "it rains" : "";
}

TEST(EnumExtensions, MembersWithoutDescriptionGoByTheirName) {
    EXPECT_EQ(EnumExtensions::GetDescription(Weather::Rain), "it rains");
    EXPECT_EQ(EnumExtensions::GetDescription(Weather::Sun), "Sun");
}

TEST(PowerCalculator, EquipmentCountsByItsAttack) {
    std::vector<int> basic(4), plus(17);
    EXPECT_EQ(PowerCalculator::CalCharacterPowerValue(basic, plus), 0);
    basic[0] = 10;
    EXPECT_EQ(PowerCalculator::CalEquipPowerValue(basic, plus), 5);
}

TEST_F(EngineTest, AVersionGoesOutAsItsThreeNumbers) {
    FakeServer server(LOGIN_SERVER_ID);
    LSP::MT_LVersion("1.2.300");
    // A version of two parts is not sent at all, so the server sees a single request.
    LSP::MT_LVersion("1.2");
    EXPECT_THAT(server.TakeRequests(), testing::ElementsAre("MT_LVersion(1, 2, 300)"));
}

TEST_F(PlayerStateTest, AStorageHoldsEachThingOnce) {
    StorageData storage;
    storage.AddItem("IT00910", 3);
    storage.AddItem("IT00701", 1);
    // Adding the same id again sets the amount to 5; it does not add up to 8. PT00001 is not taken
    // into the list, which therefore has two entries.
    storage.AddItem("IT00910", 5);
    storage.AddItem("PT00001", 1);
    EXPECT_EQ(storage.Items().AllItemList().size(), 2);
    EXPECT_EQ(storage.Items().GetAllItemByGid("IT00910")->amount, 5);
    // An amount of 0 takes the item out altogether.
    storage.DelItem("IT00910", 0);
    storage.DelItem("IT00701", 0);
    EXPECT_FALSE(storage.HasAnyItem());
}

}  // namespace
}  // namespace client
