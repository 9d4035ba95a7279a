/*
 * Keeps the player's pets, treasures, soul beasts and teams in step with the server's packets.
 * ListenToCreatures registers one handler per packet type, and each changes the collections of
 * DataCenter. Teams share the pet and treasure objects with those collections, so replacing or
 * removing one must also reach the teams. LoadTeam looks members up by guid, so pets, treasures
 * and skills have to be known before the team that uses them.
 */
#include "app/common_services.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "game/pets/pet.h"
#include "game/pets/pet_spirit.h"
#include "game/pets/treasure.h"
#include "game/stages/team.h"

// The player's pets, treasures and soul beasts, and the teams that they are in.
namespace client {

namespace {

/// Teams hold their members: one that is sent anew keeps its places, one that is gone leaves them.
template <class Member, class Slots>
void ReplaceInTeams(const DataCenter& state, Slots Team::*slots, const std::shared_ptr<Member>* old,
                    const std::shared_ptr<Member>& next = nullptr) {
    // Null means that no member with this guid was known, so no team can need the change.
    if (!old) return;
    // The new object takes over the old one's `fields`, as the teams it is in stay the same.
    // Without `next`, the places become null.
    if (next) next->fields = (*old)->fields;
    for (const auto& [number, team] : state.teams) std::ranges::replace((*team).*slots, *old, next);
}

}  // namespace

void DataCenter::ListenToCreatures() {
    auto& packets = CommonServices::ClientManager();

    Listen(packets.CPetAdd, [this](const DataPacket::CPetAdd& packet) {
        auto pet = std::make_shared<Pet>(packet);
        // Leaves before anything is changed, so a pet already known by this guid stays.
        if (!pet->data.Check()) return Log::Error("CPetAdd - {} is missing data.", packet.guid);
        // Must come before PutLast: Find points at the stored entry, and the teams are searched
        // for the old object in it.
        ReplaceInTeams(*this, &Team::pets, pets.Find(packet.guid), pet);
        pets.PutLast(packet.guid, std::move(pet));
    });
    Listen(packets.CPetDel, [this](const DataPacket::CPetDel& packet) {
        // One packet can name several pets, as in "a,b". Teams let go of each before it is
        // removed, while the old object can still be found.
        for (const auto& guid : Split(packet.guid, ',')) {
            ReplaceInTeams(*this, &Team::pets, pets.Find(guid));
            pets.Remove(guid);
        }
    });
    Listen(packets.CPetTag, [this](const DataPacket::CPetTag& packet) {
        if (auto* pet = pets.Find(packet.petGuid)) (*pet)->tag = packet.tagIdx;
    });

    Listen(packets.CGemAdd, [this](const DataPacket::CGemAdd& packet) {
        const auto treasure = std::make_shared<Treasure>(packet.data);
        // Dropped without a log entry; a treasure known before stays.
        if (!treasure->data) return;
        ReplaceInTeams(*this, &Team::treasures, treasures.Find(treasure->guid), treasure);
        treasures.PutLast(treasure->guid, treasure);
    });
    Listen(packets.CGemUpdate, [this](const DataPacket::CGemUpdate& packet) {
        // Changes the known object in place, so teams that hold it see the new values and need no
        // replacement. An unknown guid is added as a new treasure instead.
        if (auto* known = treasures.Find(packet.guid)) return (*known)->Update(packet.data);
        const auto treasure = std::make_shared<Treasure>(packet.guid, packet.itemId, packet.data);
        if (treasure->data) treasures.PutLast(packet.guid, treasure);
    });
    Listen(packets.CPetGemDestroy, [this](const DataPacket::CPetGemDestroy& packet) {
        for (const auto& guid : Split(packet.guid, ',')) {
            ReplaceInTeams(*this, &Team::treasures, treasures.Find(guid));
            treasures.Remove(guid);
        }
    });
    Listen(packets.CGemTag, [this](const DataPacket::CGemTag& packet) {
        if (auto* treasure = treasures.Find(packet.gemGuid)) (*treasure)->tag = packet.tagIdx;
    });

    Listen(packets.CSoulBeastAdd, [this](const DataPacket::CSoulBeastAdd& packet) {
        // Stored under the id from its data, and a beast sent again replaces the old object. Teams
        // are not touched here.
        const PetSpirit spirit{PetSpiritData(packet.beastId), packet.level, packet.intimacyLv, packet.intimacyExp,
                               packet.birthday};
        if (spirit.data.Check())
            petSpirits.PutLast(spirit.data.Id(), std::make_shared<PetSpirit>(spirit));
        else
            Log::Error("CSoulBeastAdd - {} is missing data.", packet.beastId);
    });
    Listen(packets.CSoulBeast, [this](const DataPacket::CSoulBeast& packet) {
        enum { LevelUp = 1, IncreaseIntimacy = 2 };
        // Checked before the lookup, so an unknown command throws even for a beast that the player
        // does not have.
        if (packet.cmd != LevelUp && packet.cmd != IncreaseIntimacy)
            throw std::out_of_range(Format("CSoulBeast has no command {0}", packet.cmd));
        auto* spirit = petSpirits.Find(packet.beastId);
        if (!spirit) return;
        const ArrayReader row(packet.data);
        // The command decides what the row holds: the level alone, or intimacy level and
        // experience.
        if (packet.cmd == LevelUp)
            row.ReadInto((*spirit)->level);
        else
            row.ReadInto((*spirit)->intimacyLv, (*spirit)->intimacyExp);
    });

    Listen(packets.CPetParty, [this](const DataPacket::CPetParty& packet) {
        const ArrayReader row(packet.data);
        // Every case returns, so the throw below the switch is reached only by commands without a
        // case.
        switch (CPetPartyCmd(packet.cmd)) {
            case CPetPartyCmd::LoadTeamUse: {
                const int use = row.Get<int>(0), number = row.Get<int>(1);
                teamUses[use] = number;
                return;
            }
            case CPetPartyCmd::LoadTeam:
                return LoadTeam(packet.data);
            case CPetPartyCmd::LoadTeamName: {
                const auto name = row.Get<std::string>(1);
                if (auto* team = teams.Find(row.Get<int>(0))) (*team)->name = name;
                return;
            }
        }
        throw std::out_of_range(Format("CPetParty has no command {0}", packet.cmd));
    });
}

void DataCenter::LoadTeam(const boost::json::array& data) {
    // Cells of the row: 0 holds the team number, 1 to 6 the pets, 7 to 12 the treasures, 13 the
    // skill and 14 the name. Team::maxField may be at most 6, or the pets would run into the
    // treasures' cells.
    constexpr size_t firstPet = 1, firstTreasure = 7, skill = 13, name = 14;
    const ArrayReader row(data);
    const int number = row.Get<int>(0);
    // Team numbers start at 1; others throw before any team is changed.
    if (number < 1 || number > Pet::teamCount) throw std::out_of_range(Format("no team {0}", number));

    std::array<std::string, Team::maxField> petGuids, treasureGuids;
    for (size_t slot = 0; slot < petGuids.size(); ++slot) {
        petGuids[slot] = row.Get<std::string>(firstPet + slot);
        treasureGuids[slot] = row.Get<std::string>(firstTreasure + slot);
    }
    const auto team = std::make_shared<Team>();
    team->type = number;
    team->name = row.Get<std::string>(name, "");
    if (const auto* known = commanderSkills.Find(row.Get<std::string>(skill))) team->commanderSkill = *known;

    for (size_t slot = 0; slot < petGuids.size(); ++slot) {
        // A guid that is not known leaves its place empty, and a pet that arrives later does not
        // fill it.
        if (const auto* pet = pets.Find(petGuids[slot])) team->pets[slot] = *pet;
        if (const auto* treasure = treasures.Find(treasureGuids[slot])) team->treasures[slot] = *treasure;
    }
    // The old team is unmarked first: a pet in both teams would otherwise lose the mark that the
    // new team has just given it.
    if (auto* old = teams.Find(number)) (*old)->MarkMembers(false);
    team->MarkMembers(true);
    teams.PutLast(number, team);
}

}  // namespace client
