#pragma once

#include <string>

namespace standin {

class Game;
class Player;

/// What everybody sees of a guild: its name, and what its emblem is made of.
struct GuildSign {
    std::string name;
    int icon = 0, frame = 0;
};

/// An empty one for who is in no guild.
GuildSign SignOf(Game& game, const std::string& guild);

/// Its guid; empty for who is in none.
std::string GuildOf(Game& game, const std::string& guid);

/// He looks for members, and finds one.
void FindMember(Player& player);

}  // namespace standin
