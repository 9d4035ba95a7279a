/*
 * Sends lines through the developer tools and checks where each takes effect. In the first test
 * the effect is read from the player's unlock data and from the requests the test server has
 * collected after a step. The second loads the console's template, writes to the log and counts
 * the rows that the console shows.
 */
#include "devtools/gm_tools.h"

#include "data/state/unlock_data.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/ui/label.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char *bag = "bag_main", *hatchery = "NC00002";

class GMToolsTest : public PlayerStateTest {
 protected:
    std::vector<std::string> Shown() {
        std::vector<std::string> ids;
        for (const char* id : {bag, hatchery})
            if (Player().unlockData->IsPlayIconUnlockAnimation(id)) ids.emplace_back(id);
        return ids;
    }
};

TEST_F(GMToolsTest, LinesGoToTheServerButForThoseOfTheClient) {
    const struct {
        const char* line;
        std::vector<std::string> sent, shown;
    } cases[] = {{"quit", {"SInput(quit)"}, {bag, hatchery}},
                 {"", {}, {bag, hatchery}},
                 {"client", {}, {bag, hatchery}},
                 {"client unlock bag_main", {}, {bag, hatchery}},
                 {"client unlock again bag_main", {}, {hatchery}},
                 {"client unlock reset NC00002", {}, {bag}},
                 {"client unlock resetall", {}, {}}};
    for (const auto& one : cases) {
        // The cases share one player, so each begins with both icons waiting for their animation.
        // What a case expects is the difference its own line makes.
        GMTools::SendCommandLine("client unlock all");
        GMTools::SendCommandLine(one.line);
        Step();
        EXPECT_EQ(server.TakeRequests(), one.sent) << one.line;
        EXPECT_EQ(Shown(), one.shown) << one.line;
    }
}

TEST_F(GMToolsTest, TheConsoleKeepsTheNewestLinesOfTheLog) {
    SceneObject::Make("scene").Add<GMTools>();
    Step();
    EXPECT_EQ(GMTools::Instance(), nullptr) << "the game's own never stays";

    const auto load = Assets::Instantiate("UI/SampleConsole", nullptr);
    ASSERT_TRUE(StepUntil([&] { return load.IsDone(); }));
    const auto& rows = *load.Result()->Find("Panel/Log/Content");
    for (int i = 0; i < 301; ++i) Log::Info("line {}", i);
    Step();
    Step();
    ASSERT_EQ(rows.ChildCount(), 300);
    EXPECT_EQ(rows.Child(0).Get<Label>()->Text(), "line 1");

    Finger().Tap("Clear");
    Step();
    Log::Info("after that");
    Step();
    EXPECT_LE(rows.ChildCount(), 2) << "the sound of the tap may be told, too";
}

}  // namespace
}  // namespace client
