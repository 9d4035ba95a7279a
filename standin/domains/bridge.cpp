#include "engine/base/random.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/neighbours.h"
#include "standin/domains/quests.h"
#include "standin/game.h"
#include "story/quests/quest_data.h"

// The festival of the magpies' bridge: a feather leads to somebody with a present, and the next one to a present alone.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

constexpr const char *festival = "EVENT024", *feather = "IT120404";
enum { Nothing = 1, Somebody, Present };

struct Bridge {
    std::string item;  ///< that waits for him; empty for none
    int amount = 0;
    int met = -1;  ///< who gives it, as his place among the neighbours; below 0 for nobody
    int steps = 0;
};

void Tell(Player& player) {
    const auto& bridge = player.Of<Bridge>();
    if (bridge.item.empty()) return player.Send<CEvent>(festival, Nothing, array());
    array found{bridge.item, bridge.amount};
    if (bridge.met < 0) return player.Send<CEvent>(festival, Present, found);
    const auto who = Neighbours().at(size_t(bridge.met));
    found.insert(found.end(), {boost::json::value(who.guid), boost::json::value(who.name), who.race, who.gender});
    for (const auto& part : who.look) found.push_back(boost::json::value(part));
    player.Send<CEvent>(festival, Somebody, found);
}

void Seek(Player& player, Bridge& bridge) {
    if (!bridge.item.empty() || !player.Pay(feather, 1)) return;
    const bool isSomebody = bridge.steps++ % 2 == 0;
    bridge.item = isSomebody ? "IT00503" : "IT00910";
    bridge.amount = 2;
    bridge.met = isSomebody ? engine::Random::Range(0, int(Neighbours().size())) : -1;
    using enum client::QuestType;
    CountQuests(player, Deed::Event, {int(U_EVENT024_1), int(U_EVENT024_2)});
    Tell(player);
}

void Claim(Player& player, Bridge& bridge) {
    if (bridge.item.empty()) return;
    const std::map<std::string, int> present{{std::exchange(bridge.item, ""), bridge.amount}};
    player.Reward(present);
    Tell(player);
}

}  // namespace

void AddBridge(Game& game) {
    game.AtBirth([](Player& player) {
        if (player.IsSettled()) player.Of<Bridge>() = {.item = "IT00910", .amount = 2};
    });
    game.AtLogin(Tell);
    game.On<SEvent>(festival, [](Player& player, const SEvent& request) {
        auto& bridge = player.Of<Bridge>();
        request.n == 0 ? Seek(player, bridge) : Claim(player, bridge);
    });
}

}  // namespace standin
