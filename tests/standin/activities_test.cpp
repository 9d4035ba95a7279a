#include <gmock/gmock.h>

#include "net/mud_server_mgr.h"
#include "standin/domains/activities.h"
#include "standin/domains/story.h"
#include "standin/game.h"

namespace standin {
namespace {

class ActivitiesTest : public testing::Test {
 protected:
    template <class Packet>
    void Ask(const std::string& activityId, int value) {
        Packet packet;
        // The two packets name their last number differently, n or amount, so the overloads of
        // LastOf choose the field by the packet's type.
        std::tie(packet.event_id, LastOf(packet)) = std::pair(activityId, int16_t(value));
        game.Answer(player, packet);
    }
    static int16_t& LastOf(DataPacket::SEvent& packet) { return packet.n; }
    static int16_t& LastOf(DataPacket::SBuyBpExp& packet) { return packet.amount; }

    Game game;
    Player& player = game.PlayerOf("user-keeper");
};

TEST_F(ActivitiesTest, PaysForEachLevelOnce) {
    const int before = player.Has("IT00001");
    for (int i = 0; i < 2; ++i) Ask<DataPacket::SEvent>("EVENT015", 0);
    EXPECT_EQ(player.Has("IT00001"), before + 100);
    Ask<DataPacket::SEvent>("EVENT016", 0);
    EXPECT_EQ(player.Has("IT00001"), before + 100) << "he is not that far";
}

TEST_F(ActivitiesTest, SellsPointsForWhatTheyCost) {
    player.amounts["IT00001"] = 1000;
    // Fifty points cost 500, so 101 would cost 1010, more than the 1000 he has. None of the four
    // wrong amounts may change his money.
    for (const int wrong : {0, -5, 101, 32000}) Ask<DataPacket::SBuyBpExp>("EVENT005", wrong);
    EXPECT_EQ(player.Has("IT00001"), 1000);
    Ask<DataPacket::SBuyBpExp>("EVENT005", 50);
    EXPECT_EQ(player.Has("IT00001"), 500);
    const int keys = player.Has("IT00003");
    // The points just bought open this reward. It is claimed twice and paid once.
    for (int i = 0; i < 2; ++i) Ask<DataPacket::SEvent>("EVENT005", 0);
    EXPECT_EQ(player.Has("IT00003"), keys + 5) << "the third level";
}

TEST_F(ActivitiesTest, BeginWithThatStepOfTheStory) {
    auto& newcomer = game.PlayerOf("somebody");
    std::map<std::string, int> reward;
    // Before he reaches the step a bonus adds nothing, so the map he is given stays empty.
    AddBonus(newcomer, Given::Creature, 3, reward);
    EXPECT_TRUE(reward.empty());
    GoToStep(newcomer, 9);
    AddBonus(newcomer, Given::Creature, 3, reward);
    AddBonus(newcomer, Given::Treasure, 5, reward);
    AddBonus(newcomer, Given::Treasure, 1, reward);
    EXPECT_EQ(reward, (std::map<std::string, int>{{"IT00500", 2}, {"IT00015", 1}}));
    // A hundred searches run into the limits of the day, which add up to 50.
    for (int i = 0; i < 100; ++i) FindThings(newcomer, "EVENT020");
    EXPECT_EQ(FoundToday(newcomer, "EVENT020"), (boost::json::array{10, 10, 10, 10, 5, 5}));
    EXPECT_EQ(newcomer.Has("IT120301"), 10);
}

}  // namespace
}  // namespace standin
