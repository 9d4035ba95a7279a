/*
 * Trains in one hatchery box until mostRounds is reached. While an offer is open, another Next
 * must leave box.rounds as it is, and Decide must raise it by one; a Next after the last round
 * must add no further result.
 */
#include <gmock/gmock.h>

#include "net/mud_server_mgr.h"
#include "standin/domains/hatchery.h"
#include "standin/game.h"

namespace standin {
namespace {

using namespace DataPacket;

TEST(ServerOfTrainingTest, AsksUntilTheRoundIsDecided) {
    Game game;
    auto& player = game.PlayerOf("user-settled");
    auto& box = player.Of<Hatchery>().boxes[1];
    const auto ask = [&](int cmd, client::Values data = {}) {
        SEggHatch packet;
        packet.cmd = uint8_t(cmd);
        packet.pos = 1;
        packet.data = std::move(data);
        game.Answer(player, packet);
    };
    enum { Next = 10, Decide = 11 };
    while (box.rounds < mostRounds) {
        const int before = box.rounds;
        ask(Next);
        // Without an offer there is nothing to decide, so the loop takes the count anew and asks
        // again.
        if (box.offer.empty()) continue;
        ask(Next);
        EXPECT_EQ(box.rounds, before) << "the choice is still open";
        ask(Decide, {1, 1});
        EXPECT_EQ(box.rounds, before + 1);
    }
    ask(Next);
    EXPECT_EQ(box.results.size(), size_t(mostRounds));
    EXPECT_EQ(box.gains[0], 48 + 60 - 18) << "a bowl, a duel that was won, and one that was lost";
}

}  // namespace
}  // namespace standin
