#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/rows.h"

// Eggs that are cared for, and the creatures from them, which are trained and fed.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

struct Box {
    std::string egg;  // an item; empty once it has hatched
    Pet creature;
    int rounds = 0, feeds = 0, feedEvent = 0;
};

struct Hatchery {
    std::array<int, 8> unlocked{1, 1, 1};
    std::map<int, Box> boxes;  // what is in them, by number from 1
};

array RowOf(int number, const Box& box) {
    constexpr int mostRounds = 10, mostFeeds = 5, power = 900;
    if (!box.egg.empty()) return {number, box.egg, 0, 1};
    const Pet& creature = box.creature;
    array row{number,    creature.kind, box.rounds,          mostRounds, box.feeds,
              mostFeeds, box.feedEvent, creature.generation, power};
    for (size_t i = 0; i < 4; ++i)
        row.push_back(i < creature.skills.size() ? boost::json::value(creature.skills[i]) : "0");
    for (const int value : creature.values) row.push_back(value);
    return row;
}

}  // namespace

void AddHatchery(Game& game) {
    game.AtBirth([](Player& player) {
        auto& [unlocked, boxes] = player.Of<Hatchery>();
        if (player.start == Player::Start::Bare) {
            boxes = {{1, {.egg = "IT60001"}}, {2, {.egg = "IT60002"}}, {3, {.egg = "IT60003"}}};
            return;
        }
        boxes[1].creature = player.NewPet("PT00001");
        if (!player.IsSettled()) return;
        // One box in each state; the last open one is empty.
        unlocked = {1, 1, 1, 1, 1, 1, 1, 0};
        boxes[2] = {.egg = "IT00900"};
        boxes[3] = {.creature = player.NewPet("PT00002"), .rounds = 3};
        boxes[4] = {.creature = player.NewPet("PT00003"), .rounds = 10};
        boxes[5] = {.creature = player.NewPet("PT00004"), .rounds = 10, .feeds = 2, .feedEvent = 1};
        boxes[6] = {.creature = player.NewPet("PT00005"), .rounds = 10, .feeds = 5};
    });
    game.AtLogin([](Player& player) {
        const auto& [unlocked, boxes] = player.Of<Hatchery>();
        player.Send<CEggHatch>(3, unlocked);
        array rows;
        for (int number = 1; number <= int(unlocked.size()); ++number)
            if (const auto box = boxes.find(number); box != boxes.end())
                rows.push_back(RowOf(number, box->second));
            else
                rows.push_back(array{number, ""});
        player.Send<CEggHatch>(1, rows);
    });
}

}  // namespace standin
