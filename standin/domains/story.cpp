#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// The main story, which only its own deeds move on.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

/// How often a step wants its deed done.
int NeededAt(int step) {
    static const std::map<int, int> counts{{5, 2},  {6, 2},  {15, 3}, {23, 3}, {28, 5}, {33, 8},
                                           {34, 3}, {35, 3}, {36, 3}, {38, 3}, {39, 10}};
    const auto count = counts.find(step);
    return count == counts.end() ? 1 : count->second;
}

}  // namespace

void AddStory(Game& game) {
    game.AtLogin([](Player& player) {
        constexpr int mainStory = 1, done = 0, reward = 100;
        const std::string id = fmt::format("PL{}", 10000 + player.step);
        const int needed = NeededAt(player.step);
        player.Send<CStoryline>(id, mainStory, id, id + "D", array{needed}, done, needed, "IT00002", reward);
    });
}

}  // namespace standin
