#include "standin/domains/residents.h"

#include "data/tables/rows/dialogue_event_data.h"
#include "data/tables/rows/dialogue_square.h"
#include "data/tables/rows/npc_data.h"
#include "engine/base/format.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/tables.h"
#include "world/maps/world_bosses.h"

// Who lives in the areas that one walks through, what they say, and what lies there to be taken along.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using boost::json::object;
using client::npc_data;
using enum client::ProtocolFunc::CMsgUIType;

namespace {

enum ShownAs { Resident = 1, Thing = 2, Creature = 3, OfTheStory = 4 };

/// She goes as soon as she was spoken to, and comes back after a while.
constexpr const char* echo = "NC00014";

/// What the player finds in them.
const std::map<std::string, const char*> things{{"NC00041", "IT00504"}, {"NC00042", "IT120014"}};

ShownAs KindOf(const npc_data& row) {
    if (row.npc_id == echo) return OfTheStory;
    return things.contains(row.npc_id) ? Thing : row.npc_model_id.starts_with("CH") ? Creature : Resident;
}

std::string GuidOf(const npc_data& row) {
    return "npc-" + row.npc_id;
}

void Show(const npc_data& row, Player& to) {
    const auto place = engine::Split(row.npc_position, ',');
    const auto at = [&](size_t i) { return engine::ToNumber<int>(place.at(i)).value_or(0); };
    constexpr int left = 0;
    // Mushrooms need a button; shells are for whoever walks over them.
    const bool isExclusive = row.npc_id == "NC00042";
    to.Send<CCharShowNPC>(row.npc_id, GuidOf(row), row.npc_id, at(0), at(1), at(2), left, int(KindOf(row)),
                          int(isExclusive));
}

/// Somebody is gone for a while.
void Leave(const npc_data& row, Player& player) {
    constexpr double while_ = 20;
    player.Send<CCharQuit>(GuidOf(row));
    player.After(while_, [row](Player& player) { Show(row, player); });
}

/// The nightmare and the bosses of the season's cup let the player into their stages; "NC10001" into the first of the
/// easy ones.
std::string StageOf(const std::string& npcId) {
    constexpr int gate = 10000, easy = 210005;
    if (npcId == "NC50007") return "SG801001";
    const int number = npcId.starts_with("NC100") ? std::stoi(npcId.substr(2)) - gate : 0;
    return number > 0 ? "SG" + std::to_string(easy + number) : std::string();
}

/// He opens what he stands for; else he has only a few words.
void Speak(const npc_data& row, Player& player) {
    const auto* words = Find(&client::dialogue_square::txt_id, row.npc_dialogs);
    if (!words) return player.Send<CMsgUI>(MSG_UI_POPUP, "…");
    const auto* offer = Find(&client::dialogue_event_data::event_id, words->event_options);
    if (!offer) return player.Send<CMsgUI>(MSG_UI_POPUP, "<" + words->content + ">");
    if (offer->event_func == "season_pve_main")  // he sails to the rainbow island
        return player.Send<CMsgUI>(MSG_UI_NPC, "enter_area", array{object{{"event_arg", "2"}}});
    player.Send<CMsgUI>(MSG_UI_NPC, offer->event_func);
}

void Answer(const npc_data& row, Player& player) {
    if (const auto thing = things.find(row.npc_id); thing != things.end()) {
        player.Add(thing->second, 1);
        player.Send<CMsgUI>(MSG_UI_ICON, std::string(thing->second) + " 1");
        return Leave(row, player);
    }
    for (const auto& boss : client::worldBosses)
        if (boss.npcId == row.npc_id)
            return player.Send<CMsgUI>(MSG_UI_NPC, "ui_world_boss", array{object{{"ep_id", boss.episodeId}}});
    if (const auto stage = StageOf(row.npc_id); !stage.empty())
        return player.Send<CMsgUI>(MSG_UI_NPC, "ui_stage", array{object{{"stage_id", stage}}});
    Speak(row, player);
    if (row.npc_id == echo) Leave(row, player);
}

}  // namespace

void ShowResidents(Player& player) {
    for (const auto& row : Table<npc_data>())
        if (row.area_id == player.area && client::IsValid(row.npc_model_id)) Show(row, player);
}

void AddResidents(Game& game) {
    for (const auto& row : Table<npc_data>())
        if (client::IsValid(row.npc_model_id))
            game.On<SLook>(row.npc_id, [row](Player& player, const SLook&) { Answer(row, player); });
}

}  // namespace standin
