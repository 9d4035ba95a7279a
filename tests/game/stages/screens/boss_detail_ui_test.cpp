/*
 * Shows the screen of a boss and tries to fight him twice, before and after the server says that
 * he is there. Team, tries and unlocked story are set up first, so that his absence is what stops
 * the first tap.
 */
#include "core/time_tools.h"
#include "data/state/unlock_data.h"
#include "engine/ui/label.h"
#include "game/stages/episode.h"
#include "net/mud_client_mgr.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

struct BossDetailTest : PlayerStateTest {
    BossDetailTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {}
};

TEST_F(BossDetailTest, ABossIsFoughtWhileHeIsThere) {
    AddPet("pet-1", "PT00001", 100);
    // Names team 1 for this use; the next packet fills that team, with its number in the first
    // place and the pet in the second.
    Receive<DataPacket::CPetParty>(1, {int(TeamUse::BossUnlimited), 1});
    boost::json::array team(15, "0");
    team[0] = 1;
    team[1] = "pet-1";
    Receive<DataPacket::CPetParty>(2, team);
    DataPacket::CEpisodeStat tries;
    tries.epId = "EP02002";
    tries.timesLeft = 3;
    Receive(tries);
    Player().unlockData->SetUnlockIconAniList("NC00022");  // the story is that far

    const auto left = [] { return Scenes::Find("Tries")->Get<Label>()->Text(); };
    UI().Show(UIType::BossDetailUI, tries.epId).Forget();
    ASSERT_TRUE(Shows(UIType::BossDetailUI));
    Step();
    Finger().Tap("Battle");
    EXPECT_THAT(server.TakeRequests(), Not(Contains(HasSubstr("SFight")))) << "he is away";
    // The three tries have been received, but 0 is shown as long as he is away.
    EXPECT_EQ(left(), Text("stage_maze11", 0));
    const auto now = TimeHelper::GetCurrentServerTimestamp();
    // He came 9 seconds ago and stays for 3600 more. The open screen must follow this packet by
    // itself.
    Receive<DataPacket::CActivityCtl>(1, {tries.epId, 1, now - 9, now + 3600, now + 3600, boost::json::array()});
    EXPECT_EQ(left(), Text("stage_maze11", 3));
    Finger().Tap("Battle");
    Step();
    EXPECT_THAT(server.TakeRequests(), Contains(HasSubstr("SFight")));
}

}  // namespace
}  // namespace client
