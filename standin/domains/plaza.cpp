#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// The world to walk in and its map, and who answers at the houses of the player's village.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using boost::json::object;
using enum client::ProtocolFunc::CMsgUIType;

namespace {

struct Choice {
    const char *feature, *text;
};

/// Behind some doors there is more than one thing.
void OfferMenu(Game& game, const std::string& npc, const std::vector<Choice>& choices) {
    std::string menu = std::to_string(choices.size());
    for (const auto& [feature, text] : choices) {
        menu += fmt::format("\n{}\n<{}>", feature, text);
        game.On<SInput>(std::string("reply ") + feature, [feature = feature](Player& player, const SInput&) {
            player.Send<CMsgUI>(MSG_UI_NPC, feature);
        });
    }
    game.On<SLook>(
        npc, [menu = menu + "\n" + npc](Player& player, const SLook&) { player.Send<CMsgUI>(MSG_UI_FLOAT, menu); });
}

}  // namespace

void AddPlaza(Game& game) {
    game.AtLogin([](Player& player) {
        player.Send<CPropByte>(client::CPropByteType::RainbowMode, 1);
        if (player.IsSettled()) player.Send<CMiniMap>(1, 1);
    });
    // What opens where he knocks.
    const std::map<std::string, std::string> houses{
        {"NC99003", "quest_guide"},    {"NC99004", "egg_main"},     {"NC99005", "sync"},
        {"NC99006", "egg_hatch_main"}, {"NC99007", "ui_gene_main"}, {"NC99008", "idleincome"},
        {"NC99010", "level"},          {"NC99011", "ResourceMap"},  {"NC99009", "challenge_tower_main"}};
    for (const auto& [npc, feature] : houses)
        game.On<SLook>(npc, [feature](Player& player, const SLook&) { player.Send<CMsgUI>(MSG_UI_NPC, feature); });
    game.On<SLook>("NC99014", [](Player& player, const SLook&) {
        player.Send<CMsgUI>(MSG_UI_NPC, "ui_world_boss", array{object{{"ep_id", "EP02001"}}});
    });
    OfferMenu(game, "NC99001",
              {{"MallMain", "ui_mall"}, {"Avatar_store", "avatar_detailed"}, {"store_main", "ULNC00003"}});
    OfferMenu(game, "NC99002",
              {{"easy_mode", "SPVE_10031"}, {"hard_mode", "SPVE_10032"}, {"ui_rainbow_board", "SPVE_10008"}});
    OfferMenu(game, "NC99012", {{"ui_arena_main", "ULNC00014"}, {"ui_arena_board", "PP0001"}});
    OfferMenu(game, "NC99013", {{"ui_pvp_main", "versus_duels"}, {"ui_pvp_board", "PP0002"}});
    // Two of these choices open nothing, but lead to the island of the cup.
    for (const auto& [command, mode] : {std::pair("reply easy_mode", 1), {"reply hard_mode", 2}})
        game.On<SInput>(command, [mode](Player& player, const SInput&) {
            player.Send<CPropByte>(client::CPropByteType::RainbowMode, mode);
            player.Send<CMsgUI>(MSG_UI_NPC, "enter_area", array{object{{"event_arg", "2"}}});
        });
    // Taken to somebody, he stands before him at once, and is answered as if he had addressed him.
    game.On<SGoto>([](Player& player, const SGoto& to) {
        SClick fly;
        fly.uiId = "lobby_map";
        fly.args = to.npc_id;
        player.game.Answer(player, fly);
        SLook look;
        look.oid = to.npc_id;
        player.game.Answer(player, look);
    });
    game.On<SClick>("enter_area", [](Player& player, const SClick& click) { player.GoTo(click.args); });
    // Ready for the first scene, which the area brings up.
    enum { Ready = 2 };
    game.On<SSignal>(Ready, [](Player& player, const SSignal&) { player.GoTo("1"); });
}

}  // namespace standin
