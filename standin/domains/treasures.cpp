#include "standin/domains.h"
#include "standin/game.h"

// The treasures that creatures carry.
namespace standin {

void AddTreasures(Game& game) {
    game.AtBirth([](Player& player) {
        const int count = player.start == Player::Start::Rich ? 3000 : player.IsSettled() ? 4 : 0;
        for (int i = 0; i < count; ++i) {
            Treasure& treasure = player.treasures.emplace_back(player.NewTreasure(i % 2 ? "IT10002" : "IT10001"));
            treasure.birthday -= i;
            treasure.mark = i % 11;
            treasure.abilities = {{"NA001", i % 10 + 1}, {"NA002", 1}};
        }
    });
    game.AtLogin([](Player& player) {
        for (const Treasure& treasure : player.treasures) player.Tell(treasure);
    });
}

}  // namespace standin
