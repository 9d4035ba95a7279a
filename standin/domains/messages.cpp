#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// What a server shows by itself. To be looked at, each kind of message stands behind the gift code of its name; nothing
// is really given.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using boost::json::object;

void AddMessages(Game& game) {
    using enum client::ProtocolFunc::CMsgUIType;
    const auto on = [&game](const char* code, client::ProtocolFunc::CMsgUIType type, const char* text) {
        game.On<SGiftCard>(code, [type, text](Player& player, const SGiftCard&) { player.Send<CMsgUI>(type, text); });
    };
    on("", MSG_UI_POPUP, "<GIFT_UNKNOWN>");
    on("POPUP", MSG_UI_POPUP, "背包已滿 Your bag is full");
    on("MARQUEE", MSG_UI_MARQUEE, "<color=red>恭喜</color> Ada hatched an SS pet!");
    // What the client replies, and the texts, one on each line.
    on("TIP", MSG_UI_TIP, "read\n伺服器將於十分鐘後維護。The server will rest in ten minutes.");
    on("SURE", MSG_UI_SURE, "go\n出發 Go\nstay\n留下 Stay\n要前往島嶼嗎？ Sail to the island?");
    game.On<SGiftCard>("ICON", [](Player& player, const SGiftCard&) {
        player.Send<CMsgUI>(MSG_UI_ICON, "IT00002 500");
        player.Send<CMsgUI>(MSG_UI_ICON, "PT00002 1");
    });
    game.On<SGiftCard>("REWARD", [](Player& player, const SGiftCard&) {
        player.Send<CReward>(array{Money::coins, 500, "IT00700", 3, "IT00900", 1});
    });

    game.On<SGiftCard>("WORLDBOSS", [](Player& player, const SGiftCard&) {
        player.Send<CMsgUI>(MSG_UI_NPC, "ui_world_boss", array{object{{"ep_id", "EP02001"}}});
    });

    // Someone who is taken for a guide to the treasures, a story with a gift, and a chat that goes on with each reply.
    const auto talk = [&game](const char* code, const char* dialogue, const char* npc, array rewards) {
        game.On<SGiftCard>(code, [=](Player& player, const SGiftCard&) {
            player.Send<CMsgUI>(MSG_UI_NPC, dialogue, array{object{{"npc", npc}, {"CReward", rewards}}});
        });
    };
    talk("TALK", "DS00000601", "NC00001", {});
    talk("STORY", "DG000001", "NC00001", {Money::coins, 500});
    for (const char* feature : {"Nur_bag", "sync"})
        game.On<SClick>(feature,
                        [feature](Player& player, const SClick&) { player.Send<CMsgUI>(MSG_UI_NPC, feature); });
    const auto chat = [](const char* menu) {
        return [menu](Player& player, const auto&) { player.Send<CMsgUI>(MSG_UI_BASIC, menu); };
    };
    game.On<SGiftCard>("MENU", chat("2\nchat 2\n<CHAT1A>\nbye\n<CHAT1B>\nCHAT1"));
    game.On<SInput>("reply chat 2", chat("2\nchat 3\n<CHAT2A>\nbye\n<CHAT2B>\nCHAT2"));
    game.On<SInput>("reply chat 3", chat("1\nbye\n<CHAT2B>\nCHAT3"));

    // "LATE SFight" and so on: what may happen to the next request of a class.
    using enum Player::Mishap;
    for (const auto& [code, mishap] : std::map<std::string, Player::Mishap>{
             {"LATE", Late}, {"SILENT", Silent}, {"REFUSED", Refused}, {"CUT", Cut}, {"LOST", Lost}}) {
        const auto plan = [code, mishap](Player& player, const std::string& text) {
            player.mishaps[text.substr(std::min(text.size(), code.size() + 1))] = mishap;
        };
        game.On<SGiftCard>(code, [plan](Player& player, const SGiftCard& card) { plan(player, card.giftId); });
        game.On<SInput>(code, [plan](Player& player, const SInput& input) { plan(player, input.arg); });
    }

    game.On<SInput>("reply", [](Player& player, const SInput& input) {
        player.Send<CMsgUI>(MSG_UI_POPUP, "The server heard: " + input.arg.substr(6));
    });
    // "give IT00002 500" gives anything that has an id.
    game.On<SInput>("give", [](Player& player, const SInput& input) {
        const engine::SplitReader words(input.arg, ' ');
        player.Give(words.Text(1), words.Number(2, 1));
    });
    game.On<SInput>("quit", [](Player& player, const SInput&) { player.Cut(); });
}

}  // namespace standin
