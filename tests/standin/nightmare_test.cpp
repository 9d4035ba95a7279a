/*
 * Tries for a nightmare stage are bought and swept with SEvent, where 0 buys one and a higher
 * number sweeps that many. A fight is started with SFight and then carried on by a run of
 * SFightDemo packets.
 */
#include <gmock/gmock.h>

#include "net/mud_server_mgr.h"
#include "standin/domains/stages.h"
#include "standin/game.h"

namespace standin {
namespace {

using namespace DataPacket;

/// Whoever has two tries left today, and can buy two more.
class ServerOfNightmareTest : public testing::Test {
 protected:
    void Ask(int n) {
        SEvent request;
        request.event_id = "EVENT030";
        request.n = int16_t(n);
        game.Answer(player, request);
    }
    void Fight(const char* stage) {
        SFight wish;
        wish.sid = stage;
        game.Answer(player, wish);
        SFightDemo demo;
        for (int step = 0; step < 40; ++step) {
            demo.cmd = uint8_t(1 + step % 2);  // it was shown; choose for me
            game.Answer(player, demo);
        }
    }

    Game game;
    Player& player = game.PlayerOf("user-keeper");
};

TEST_F(ServerOfNightmareTest, SellsAFewTriesToBeSwept) {
    player.amounts["IT00002"] = 5000;
    // Only two of the three purchases go through, at 500 each.
    for (int i = 0; i < 3; ++i) Ask(0);
    EXPECT_EQ(player.Has("IT00002"), 4000);
    auto before = player.amounts;
    // With two tries bought there are four, so sweeping five is refused whole. Sweeping four uses
    // them up, and not even one is left.
    Ask(5);
    EXPECT_EQ(player.amounts, before);
    Ask(4);
    EXPECT_NE(player.amounts, before);
    before = player.amounts;
    Ask(1);
    EXPECT_EQ(player.amounts, before);
}

TEST_F(ServerOfNightmareTest, LetsTheStrongWin) {
    // Values this high leave no doubt about who wins.
    for (auto& pet : player.pets) pet.values.fill(9999);
    Fight("SG802001");
    EXPECT_TRUE(HasWon(player, "SG802001"));
}

}  // namespace
}  // namespace standin
