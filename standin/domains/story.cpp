#include "standin/domains/story.h"

#include "engine/base/array_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// The main story, which only its own deeds move on.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

constexpr int lastStep = 40;
constexpr const char* reward = "IT00002";
constexpr int rewardAmount = 100;

struct Story {
    int count = 0;  ///< of the current step's deed
};

/// How often a step wants its deed done.
int NeededAt(int step) {
    static const std::map<int, int> counts{{5, 10}, {6, 2},  {15, 3}, {23, 3}, {28, 5}, {33, 8},
                                           {34, 3}, {35, 3}, {36, 3}, {38, 3}, {39, 10}};
    const auto count = counts.find(step);
    return count == counts.end() ? 1 : count->second;
}

std::string IdOf(int step) {
    return fmt::format("PL{}", 10000 + step);
}

void TellStep(Player& player) {
    constexpr int mainStory = 1;
    const std::string id = IdOf(player.step);
    const int needed = NeededAt(player.step);
    player.Send<CStoryline>(id, mainStory, id, id + "D", array{needed}, player.Of<Story>().count, needed, reward,
                            rewardAmount);
}

bool IsAt(const Player& player, const SStoryline& request) {
    return engine::ArrayReader(request.data.Json().as_array()).Get<std::string>(0) == IdOf(player.step);
}

/// The last step stays as it is, done.
void GoOn(Player& player, const SStoryline& request) {
    int& count = player.Of<Story>().count;
    if (!IsAt(player, request) || count < NeededAt(player.step) || player.step == lastStep) return;
    player.Give(reward, rewardAmount);
    player.Send<CReward>(array{reward, rewardAmount});
    player.Send<CStorylineUpdate>(IdOf(player.step), -1);
    ++player.step;
    count = 0;
    TellStep(player);
}

}  // namespace

void Count(Player& player, int step) {
    int& count = player.Of<Story>().count;
    if (player.step != step || count >= NeededAt(step)) return;
    player.Send<CStorylineUpdate>(IdOf(step), ++count);
}

void AddStory(Game& game) {
    game.AtBirth([](Player& player) {
        if (player.step == lastStep) player.Of<Story>().count = NeededAt(lastStep);
    });
    game.AtLogin(TellStep);
    enum { Ask = 1, Done = 2 };
    // A word on what there is to do. Whoever has read that he may ask has done so.
    game.On<SStoryline>(Ask, [](Player& player, const SStoryline& request) {
        if (IsAt(player, request))
            player.Send<CMsgUI>(client::ProtocolFunc::CMsgUIType::MSG_UI_TIP, "ok\n<" + IdOf(player.step) + "H>");
    });
    game.On<SInput>("reply ok", [](Player& player, const SInput&) {
        player.After(0.5, [](Player& player) { Count(player, 9); });
    });
    game.On<SStoryline>(Done, GoOn);
}

}  // namespace standin
