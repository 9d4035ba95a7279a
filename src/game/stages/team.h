#pragma once

#include "game/pets/pet.h"
#include "game/pets/skill.h"
#include "game/pets/treasure.h"

namespace client {

/// What a team is for; each use is bound to a team number.
enum class TeamUse {
    None = 0,
    Main = 1,
    Adventure = 2,
    Resource = 3,
    TowerInfinite = 4,
    TowerWater = 5,
    TowerFire = 6,
    TowerWind = 7,
    ArenaAttack = 8,
    Shuraba = 9,
    BossUnlimited = 10,
    Season = 100,
    ArenaDefense = 101,
};

/// Six pets in two rows of three, each with a treasure, and the player's skill. Slots count from 0, the marks on pets
/// and treasures from 1. A team index is the team's number less 1.
class Team {
 public:
    static constexpr int maxField = 6;

    std::array<std::shared_ptr<Pet>, maxField> pets;
    std::array<std::shared_ptr<Treasure>, maxField> treasures;
    std::shared_ptr<CommanderSkill> commanderSkill;
    int type = 0;      ///< its number, from 1
    std::string name;  ///< empty for the usual one

    std::string Name() const;
    int PetCount() const { return CountOf(pets); }
    int TreasureCount() const { return CountOf(treasures); }
    int Power() const;
    bool CheckIdenticalPets(const std::string& petId) const;
    /// Marks its members for the editor, or takes the marks away.
    void Select(bool isEdited);
    /// Writes down on each member which place it has in the team, or that it has left.
    void MarkMembers(bool areIn);
    std::shared_ptr<Team> Clone() const { return std::make_shared<Team>(*this); }
    bool Compare(const Team& other) const;

    /// -1 when there is none.
    int GetPetEmpty() const { return EmptyOf(pets); }
    int GetTreasureEmpty() const { return EmptyOf(treasures); }

    void AddPet(int slot, int teamIndex, const std::shared_ptr<Pet>& pet) { Add(pets, slot, teamIndex, pet); }
    void RemovePet(int slot, int teamIndex) { Remove(pets, slot, teamIndex); }
    void ChangePet(int a, int b, int teamIndex) { Change(pets, a, b, teamIndex); }
    void AddTreasure(int slot, int teamIndex, const std::shared_ptr<Treasure>& treasure) {
        Add(treasures, slot, teamIndex, treasure);
    }
    void RemoveTreasure(int slot, int teamIndex) { Remove(treasures, slot, teamIndex); }
    void ChangeTreasure(int a, int b, int teamIndex) { Change(treasures, a, b, teamIndex); }

 private:
    template <class Slots>
    static int CountOf(const Slots& slots) {
        return int(std::ranges::count_if(slots, [](const auto& member) { return member != nullptr; }));
    }
    template <class Slots>
    static int EmptyOf(const Slots& slots) {
        const auto free = std::ranges::find(slots, nullptr);
        return free == slots.end() ? -1 : int(free - slots.begin());
    }
    template <class Member>
    static void Mark(const std::shared_ptr<Member>& member, int teamIndex, int place) {
        if (member) member->field = member->fields.at(size_t(teamIndex)) = static_cast<uint8_t>(place);
    }
    template <class Slots, class Member>
    static void Add(Slots& slots, int slot, int teamIndex, const Member& member) {
        slots.at(size_t(slot)) = member;
        Mark(member, teamIndex, slot + 1);
    }
    template <class Slots>
    static void Remove(Slots& slots, int slot, int teamIndex) {
        Mark(std::exchange(slots.at(size_t(slot)), nullptr), teamIndex, 0);
    }
    template <class Slots>
    static void Change(Slots& slots, int a, int b, int teamIndex) {
        std::swap(slots.at(size_t(a)), slots.at(size_t(b)));
        Mark(slots[size_t(a)], teamIndex, a + 1);
        Mark(slots[size_t(b)], teamIndex, b + 1);
    }
};

/// What the player wishes of a team that is put together by itself; 0 means anything.
struct TeamPreference {
    int teamType = 0, element = 0, strategy = 0, damageType = 0;

    /// The role for each slot, as PetData::Type() has them.
    std::vector<int> GetTeamTypes() const;
    /// As PetData::SubType() has it.
    std::string GetDamageTypeText() const;
};

}  // namespace client
