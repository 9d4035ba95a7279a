/*
 * Tells a player which egg zones are open and lets him hunt there. Hunt needs a known zone and an
 * empty box in the hatchery, takes the pay for bait, picks a kind through NextFind, puts its egg
 * into the box and reports to client and quests. How often he hunted in a zone and what he saw
 * there is kept in Zones; that count alone decides whose turn it is and when there is an extra
 * find, so nothing depends on chance.
 */
#include "app/config.h"
#include "data/tables/rows/beast_base.h"
#include "data/tables/rows/egg_zone_base.h"
#include "data/tables/rows/pet_base.h"
#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/hatchery.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// Where eggs are looked for.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::CEggHuntCmd;

namespace {

struct Zone {  // as a player knows it
    int hunts = 0;
    // In the order in which they were first found, each kind once.
    std::vector<std::string> sighted;
};
using Zones = std::map<std::string, Zone>;

void TellSighted(Player& player, const std::string& zoneId) {
    array row{zoneId};
    // Asking for a zone creates its entry, so one that was merely looked at is later listed with 0
    // hunts.
    for (const auto& kind : player.Of<Zones>()[zoneId].sighted) row.emplace_back(kind);
    player.Send<CEggHunt>(CEggHuntCmd::ZoneBeasts, row);
}

/// Of three zones in each area the last one stays hidden. Whoever has settled knows half of the areas, the story opens
/// the others.
void TellOpenZones(Player& player) {
    array open;
    for (const auto& zone : Table<client::egg_zone_base>()) {
        const auto& step = zone.unlock_coefficient;  // "PL10014" is step 14
        // The first four characters are skipped and "014" is read as 14. A step that is not empty
        // must therefore have at least four characters.
        const bool isOpen =
            step.empty() || player.step >= std::atoi(step.c_str() + 4) || (player.IsSettled() && zone.sno <= 9);
        enum { Hidden = 3 };
        open.emplace_back(isOpen && zone.zone_type != Hidden ? 1 : 0);
    }
    player.Send<CEggHunt>(CEggHuntCmd::ZoneStates, open);
}

// The element stands with the beast to which the creature belongs; 0 when either row is missing.
int ElementOf(const std::string& kind) {
    const auto* pet = Find(&client::pet_base::pt_ID, kind);
    const auto* beast = pet ? Find(&client::beast_base::bt_ID, pet->bt_ID) : nullptr;
    return beast ? beast->pet_tag : 0;
}

/// Who lives there takes turns; bait leaves only those of its element, if there are any.
std::string NextFind(const client::egg_zone_base& zone, int hunts, int element) {
    auto kinds = engine::Split(zone.mob_group, ',');
    // Partition moves the matching kinds to the front and returns the rest. If that rest begins at
    // the very front nothing matched, and the whole list stays. With three kinds, two of them
    // matching, hunt 5 takes 5 % 2, the second one.
    const auto baited = std::ranges::partition(kinds, [&](const auto& kind) { return ElementOf(kind) == element; });
    if (baited.begin() != kinds.begin()) kinds.erase(baited.begin(), kinds.end());
    return kinds[size_t(hunts) % kinds.size()];
}

void Hunt(Player& player, const SEggHunt& request) {
    const auto* row = Find(&client::egg_zone_base::zone_id, request.zoneId);
    auto& hatchery = player.Of<Hatchery>();
    const int box = hatchery.EmptyBox();
    // Zone and box are checked before the bait is paid, so a hunt that cannot take place costs
    // nothing. Box 0 means that none is empty.
    if (!row || !box) return;
    if (const auto bait = DataOf(request);
        bait.Size() == 2 && !player.Pay(client::Config::EggZone::ProbailityItemId, bait.Get<int>(1)))
        return;

    auto& zone = player.Of<Zones>()[request.zoneId];
    // NextFind gets the count before this hunt; afterwards zone.hunts includes it. So the first,
    // third and fifth hunt in a zone bring the extra find below.
    const auto kind = NextFind(*row, zone.hunts++, request.element);
    if (std::ranges::find(zone.sighted, kind) == zone.sighted.end()) zone.sighted.push_back(kind);
    TellSighted(player, request.zoneId);

    const auto egg = EggOf(kind);
    hatchery.boxes[box] = {.egg = egg};
    TellBox(player, box);
    array found{egg, request.zoneId, zone.hunts};
    if (zone.hunts % 2 == 1) {  // something else lies in every second nest
        player.Add("IT120011", 2);
        found.push_back(array{"IT120011", 2});
    }
    player.Send<CEggHunt>(CEggHuntCmd::Result, found);
    CountQuests(player, Deed::Hunt);
    Count(player, 3);
    if (row->zone_id.starts_with("EZ03")) Count(player, 34);  // the marsh
    if (row->zone_id.starts_with("EZ04")) Count(player, 38);  // the volcano
}

}  // namespace

void AddEggZones(Game& game) {
    game.AtLogin(TellOpenZones);
    game.On<SClick>("egg_main", [](Player& player, const SClick&) {
        TellOpenZones(player);
        array hunts;
        for (const auto& [id, zone] : player.Of<Zones>()) {
            TellSighted(player, id);
            hunts.insert(hunts.end(), {id, zone.hunts});
        }
        player.Send<CEggHunt>(CEggHuntCmd::ZoneTimes, hunts);
    });
    game.On<SClick>("egg_zone", [](Player& player, const SClick& click) { TellSighted(player, click.args); });
    game.On<SEggHunt>(Hunt);
}

}  // namespace standin
