#include "standin/domains/guilds.h"

#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/rows.h"

// The player's guild, and who else is in it.
namespace standin {

using namespace DataPacket;
using boost::json::array;

GuildSign SignOf(const std::string& guild) {
    if (guild == "guild-1") return {"Tides", 1, 101};
    if (guild == "guild-2") return {"燈籠", 3, 102};
    if (guild == "guild-3") return {"Early Birds", 5, 103};
    return {};
}

void AddGuilds(Game& game) {
    game.AtBirth([](Player& player) {
        if (player.start == Player::Start::Settled) player.guild = "guild-1";
    });
    game.AtLogin([](Player& player) {
        if (player.guild.empty()) return;
        using enum client::CQueryResultCmd;
        player.Send<CPropStr>(client::CPropStrType::Guild, player.guild);
        player.Send<CQueryResult>(GuildCard, array{"guild-1", "Tides", 1, 1, 1, 1, 3, 2, 30, 4, 500, "Welcome"});
        player.Send<CQueryResult>(GuildCardMember,
                                  Rows({array{"guild-1", "neighbour-1", "Wu", 1, 1, 4, Now(), 0, 80},
                                        array{"guild-1", player.guid, player.name, 1, 1, 1, Now(), 0, 20}}));
    });
}

}  // namespace standin
