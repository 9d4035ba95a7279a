/*
 * Applies the server's packets about pets, treasures, soul beasts and teams to Player().
 * ListenToPets ties each packet to its handler. Teams and collections share the same objects, so a
 * change made in place shows in both, while a new object has to be swapped into the teams as well.
 * LoadTeam finds members by guid among those already known, so pets and treasures must have
 * arrived before the team that uses them.
 */
#include "core/value_extensions.h"
#include "data/state/packet_handlers.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/split_reader.h"
#include "game/pets/pet.h"
#include "game/pets/pet_spirit.h"
#include "game/pets/treasure.h"
#include "game/stages/sent_teams.h"

// The player's pets, treasures and soul beasts, and the teams that they are in.
namespace client {

namespace {

/// Teams hold their members: one that is sent anew keeps its places, one that is gone leaves them.
template <class Member, class Slots>
void ReplaceInTeams(Slots Team::*slots, const std::shared_ptr<Member>* old,
                    const std::shared_ptr<Member>& next = nullptr) {
    // Nothing was known under that guid, so no team needs a change.
    if (!old) return;
    // The new object comes from a packet without places, so it inherits them from the old one.
    // Without a next one, the slots become null.
    if (next) next->fields = (*old)->fields;
    for (const auto& [number, team] : Player().teams) std::ranges::replace((*team).*slots, *old, next);
}

void CPetAdd(const DataPacket::CPetAdd& packet) {
    auto& pets = Player().pets;
    Player().loginStream.Name(packet.guid);
    auto pet = std::make_shared<Pet>(packet);
    // A pet of an unknown kind is dropped before anything changes, so an older one with that guid
    // stays.
    if (!pet->data.Check()) return Log::Error("CPetAdd - {} is missing data.", packet.guid);
    // Has to come before PutLast: the teams are searched for the old object, which the collection
    // gives up for the new one.
    ReplaceInTeams(&Team::pets, pets.Find(packet.guid), pet);
    pets.PutLast(packet.guid, std::move(pet));
}

void CPetDel(const DataPacket::CPetDel& packet) {
    auto& pets = Player().pets;
    for (const auto& guid : Split(packet.guid, ',')) {
        // Teams first: once the guid is removed, Find has nothing to return and the teams would
        // keep the pet.
        ReplaceInTeams(&Team::pets, pets.Find(guid));
        pets.Remove(guid);
    }
}

void CPetTag(const DataPacket::CPetTag& packet) {
    if (auto* pet = Player().pets.Find(packet.petGuid)) (*pet)->tag = packet.tagIdx;
}

void CGemAdd(const DataPacket::CGemAdd& packet) {
    auto& treasures = Player().treasures;
    const auto treasure = std::make_shared<Treasure>(packet.data);
    if (!treasure->data) return;
    Player().loginStream.Name(treasure->guid);
    ReplaceInTeams(&Team::treasures, treasures.Find(treasure->guid), treasure);
    treasures.PutLast(treasure->guid, treasure);
}

void CGemUpdate(const DataPacket::CGemUpdate& packet) {
    auto& treasures = Player().treasures;
    Player().loginStream.Name(packet.guid);
    // Updates the known treasure itself, so teams that hold it need no replacement. Only an
    // unknown one is created below, and that one is in no team yet.
    if (auto* known = treasures.Find(packet.guid)) return (*known)->Update(packet.data);
    const auto treasure = std::make_shared<Treasure>(packet.guid, packet.itemId, packet.data);
    if (treasure->data) treasures.PutLast(packet.guid, treasure);
}

void CPetGemDestroy(const DataPacket::CPetGemDestroy& packet) {
    auto& treasures = Player().treasures;
    for (const auto& guid : Split(packet.guid, ',')) {
        ReplaceInTeams(&Team::treasures, treasures.Find(guid));
        treasures.Remove(guid);
    }
}

void CGemTag(const DataPacket::CGemTag& packet) {
    if (auto* treasure = Player().treasures.Find(packet.gemGuid)) (*treasure)->tag = packet.tagIdx;
}

void CSoulBeastAdd(const DataPacket::CSoulBeastAdd& packet) {
    const PetSpirit spirit{PetSpiritData(packet.beastId), packet.level, packet.intimacyLv, packet.intimacyExp,
                           packet.birthday};
    // Soul beasts are stored by the id of their kind, so there is one of each, and a new packet
    // takes the place of the old one.
    if (spirit.data.Check())
        Player().petSpirits.PutLast(spirit.data.Id(), std::make_shared<PetSpirit>(spirit));
    else
        Log::Error("CSoulBeastAdd - {} is missing data.", packet.beastId);
}

void CSoulBeast(const DataPacket::CSoulBeast& packet) {
    enum { LevelUp = 1, IncreaseIntimacy = 2 };
    // Checked before the beast is looked up, so an unknown command raises an error even for a
    // beast that the player doesn't have.
    if (packet.cmd != LevelUp && packet.cmd != IncreaseIntimacy)
        throw std::out_of_range(Format("CSoulBeast has no command {0}", packet.cmd));
    auto* spirit = Player().petSpirits.Find(packet.beastId);
    if (!spirit) return;
    const ArrayReader row(packet.data);
    // The same array means different things by command: one number for the level, or two for the
    // intimacy level and its experience.
    if (packet.cmd == LevelUp)
        row.ReadInto((*spirit)->level);
    else
        row.ReadInto((*spirit)->intimacyLv, (*spirit)->intimacyExp);
}

void LoadTeam(const boost::json::array& data) {
    // Places in the row, after the team's number at 0. Slot 0 takes its pet from place 1 and its
    // treasure from place 7, slot 1 from 2 and 8, and so on.
    constexpr size_t firstPet = 1, firstTreasure = 7, skill = 13, name = 14;
    auto& player = Player();
    const ArrayReader row(data);
    const int number = row.Get<int>(0);
    if (number < 1 || number > Pet::teamCount) throw std::out_of_range(Format("no team {0}", number));

    // All is read before the player's teams are touched, so a row with a bad value raises its
    // error and leaves the old team in place.
    std::array<std::string, Team::maxField> petGuids, treasureGuids;
    for (size_t slot = 0; slot < petGuids.size(); ++slot) {
        petGuids[slot] = row.Get<std::string>(firstPet + slot);
        treasureGuids[slot] = row.Get<std::string>(firstTreasure + slot);
    }
    const auto team = std::make_shared<Team>();
    team->type = number;
    // The name may be missing and is then empty; the other values are required.
    team->name = row.Get<std::string>(name, "");
    if (const auto* known = player.commanderSkills.Find(row.Get<std::string>(skill))) team->commanderSkill = *known;

    for (size_t slot = 0; slot < petGuids.size(); ++slot) {
        // A guid that is not found, such as an empty one, leaves the slot empty.
        if (const auto* pet = player.pets.Find(petGuids[slot])) team->pets[slot] = *pet;
        if (const auto* treasure = player.treasures.Find(treasureGuids[slot])) team->treasures[slot] = *treasure;
    }
    // The old members are unmarked before the new ones are marked. The other way round, a pet that
    // is in both would end up without its mark.
    if (auto* old = player.teams.Find(number)) (*old)->MarkMembers(false);
    team->MarkMembers(true);
    player.teams.PutLast(number, team);
    // Told last, when the new team can already be found under its number.
    player.sentTeams->OnAnswer(number);
}

void CPetParty(const DataPacket::CPetParty& packet) {
    const ArrayReader row(packet.data);
    switch (CPetPartyCmd(packet.cmd)) {
        case CPetPartyCmd::LoadTeamUse: {
            const int use = row.Get<int>(0), number = row.Get<int>(1);
            Player().teamUses[use] = number;
            return;
        }
        case CPetPartyCmd::LoadTeam:
            return LoadTeam(packet.data);
        case CPetPartyCmd::LoadTeamName: {
            // Read before the team is looked up, so a packet without a name raises an error even
            // for an unknown team.
            const auto name = row.Get<std::string>(1);
            if (auto* team = Player().teams.Find(row.Get<int>(0))) (*team)->name = name;
            return;
        }
    }
    // Reached only by a command that has no case above, as each case returns.
    throw std::out_of_range(Format("CPetParty has no command {0}", packet.cmd));
}

}  // namespace

void PacketHandlers::ListenToPets() {
    Listen(packets.CPetAdd, CPetAdd);
    Listen(packets.CPetDel, CPetDel);
    Listen(packets.CPetTag, CPetTag);
    Listen(packets.CGemAdd, CGemAdd);
    Listen(packets.CGemUpdate, CGemUpdate);
    Listen(packets.CPetGemDestroy, CPetGemDestroy);
    Listen(packets.CGemTag, CGemTag);
    Listen(packets.CSoulBeastAdd, CSoulBeastAdd);
    Listen(packets.CSoulBeast, CSoulBeast);
    Listen(packets.CPetParty, CPetParty);
}

}  // namespace client
