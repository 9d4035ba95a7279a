#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// The world to walk in and its map, and who answers at the houses of the player's village.
namespace standin {

using namespace DataPacket;

void AddPlaza(Game& game) {
    game.AtLogin([](Player& player) {
        player.Send<CPropByte>(client::CPropByteType::RainbowMode, 1);
        if (player.IsSettled()) player.Send<CMiniMap>(1, 1);
    });
    // What opens where he knocks.
    const std::map<std::string, std::string> houses{
        {"NC99001", "MallMain"},    {"NC99003", "quest_guide"},          {"NC99004", "egg_main"},
        {"NC99005", "sync"},        {"NC99006", "egg_hatch_main"},       {"NC99007", "ui_gene_main"},
        {"NC99008", "idleincome"},  {"NC99009", "challenge_tower_main"}, {"NC99010", "level"},
        {"NC99011", "ResourceMap"}, {"NC99012", "ui_arena_main"}};
    for (const auto& [npc, feature] : houses)
        game.On<SLook>(npc, [feature](Player& player, const SLook&) {
            player.Send<CMsgUI>(client::ProtocolFunc::CMsgUIType::MSG_UI_NPC, feature);
        });
    game.On<SClick>("enter_area", [](Player& player, const SClick& click) {
        player.area = click.args;
        player.Send<CPropStr>(client::CPropStrType::Area, player.area);
    });
    // Ready for the first scene, which the area brings up.
    enum { Ready = 2 };
    game.On<SSignal>(Ready,
                     [](Player& player, const SSignal&) { player.Send<CPropStr>(client::CPropStrType::Area, "1"); });
}

}  // namespace standin
